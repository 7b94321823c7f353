// How egg records read in the basket and in the order list.
import { EggMove, EggOperation, EggStatus, EggTab, type EggOrder } from '@/api/farm'
import { times } from '@/rules/money'

type Texts = Record<number, string>
const { cancelled, open, done, returned, finished } = EggStatus

const titles: Texts = {
  [EggMove.collected]: '每日领取',
  [EggMove.sold]: '鸡蛋售卖',
  [EggMove.sent]: '鸡蛋打包发货',
}
/**
 * Moves without an entry above, purchases among them, keep the title that their record brings.
 */
export const moveTitle = ({ Type, Title }: Pick<EggOrder, 'Type' | 'Title'>) => titles[Type] ?? Title

export const isOutgoing = (Type: number) => Type === EggMove.sold || Type === EggMove.sent
/**
 * Expects a count without a sign: 40 sold eggs read "-40", 5 collected "+5", and 0 collected stays
 * "0".
 */
export const signedEggs = (Type: number, eggs: number) =>
  `${isOutgoing(Type) ? '-' : eggs > 0 ? '+' : ''}${eggs}`

/**
 * Shared by the basket and the order list, so a change shows in both; the list adds a text for
 * cancelled parcels.
 */
const parcelStates: Texts = { [open]: '待支付', [done]: '成功交付', [returned]: '取消退回' }

/** In the basket, by `EggMove`. */
export const moveStates: Record<number, Texts> = {
  [EggMove.bought]: { [open]: '购买中', [done]: '购买完成', [returned]: '取消购买' },
  [EggMove.sold]: { [open]: '出售中', [done]: '出售完成', [returned]: '取消出售' },
  [EggMove.sent]: parcelStates,
}

/** In the order list, by tab. */
export const orderStates: Record<EggTab, Texts> = {
  [EggTab.bought]: {
    [cancelled]: '已取消',
    [open]: '待付款',
    [done]: '已支付',
    [returned]: '已取消',
    [finished]: '已完成',
  },
  [EggTab.sold]: { [cancelled]: '已取消', [open]: '出售中', [done]: '出售完成', [returned]: '取消退回' },
  [EggTab.collected]: {},
  [EggTab.sent]: { ...parcelStates, [cancelled]: '已取消' },
}

const tabsByMove: Record<number, EggTab> = {
  [EggMove.collected]: EggTab.collected,
  [EggMove.sold]: EggTab.sold,
  [EggMove.sent]: EggTab.sent,
}
/**
 * Purchases have no entry in the table: they, and moves it doesn't know, land in the tab of bought
 * eggs.
 */
export const tabOf = (Type: number) => tabsByMove[Type] ?? EggTab.bought

/** "购买100个鸡蛋 实付款" with its yuan; `undefined` where no money moves. */
export function priceLine(tab: EggTab, { Status, Money, FinallyMoney, RecommendPrice }: EggOrder) {
  // `Money` counts eggs here, not yuan; the amount comes from the price per egg.
  const line = (text: string, eggs: number) => ({ text, amount: times(eggs, RecommendPrice) })
  // `FinallyMoney` is what is still unsold. With 100 eggs offered and 40 left, 60 are sold, which
  // makes 39 yuan at 0.65 each.
  const sold = Money - FinallyMoney
  // Compares the statuses as numbers, so the order of the values in `EggStatus` decides which
  // purchases show a price.
  if (tab === EggTab.bought && Status >= open) return line(`购买${Money}个鸡蛋 实付款`, Money)
  // A sale of which nothing has gone yet has no line, and neither have the other tabs.
  if (tab === EggTab.sold && sold > 0) return line(`已售${sold}个鸡蛋 实收款`, sold)
}

/**
 * A button on an order, the question that belongs to it, and the `EggOperation` it stands for.
 * Collected eggs and parcels have none, so a lookup by tab and status can come out as `undefined`
 * at either step.
 */
export interface Operation {
  Type: number
  button: string
  question: string
}

/** What can be done to an order, by its tab and status. */
export const operations: Partial<Record<EggTab, Record<number, Operation>>> = {
  [EggTab.bought]: {
    [open]: {
      Type: EggOperation.cancelPurchase,
      button: '取消购买',
      question: '确定要取消已经下单成功的订单吗？',
    },
    [cancelled]: {
      Type: EggOperation.deletePurchase,
      button: '删除',
      question: '确定要删除已经取消购买的订单吗？',
    },
  },
  [EggTab.sold]: {
    [open]: { Type: EggOperation.cancelSale, button: '取消出售', question: '确定要取消出售中的订单吗？' },
    [cancelled]: {
      Type: EggOperation.deleteSale,
      button: '删除',
      question: '确定要删除已经取消出售的订单吗？',
    },
  },
}
