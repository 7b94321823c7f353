// What is done to trade orders and listings: one row for each action, and one runner.
import type { Takes } from '@/api'
import { BuyMode } from '@/api/goods'
import { fundsShortCode, TradeAction, type TradeFields } from '@/api/selling'
import { BoughtTab, SoldTab, TradeSide, TradeStatus, type SaleListing, type TradeOrder } from '@/api/trades'
import { LedgerKind } from '@/api/wallet'
import { askAgain } from '@/components/base/askAgain'
import { openPage } from '@/framework/navigation'
import { emit } from '@/framework/page'
import { secondsSince } from '@/rules/calendar'
import { amountText } from '@/rules/money'
import { answerOf, confirmed, isLost, isRefused, postUrl, rowsOf, serverNow } from '@/utils/httpClient'
import { showLoading, showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { remind } from '../agreements'
import { notifyOfZones, openFundsGoods } from '../hints'
import { loadTrades } from '../loadTrades'
import { isOrder, type TradeEntry } from './tradeTexts'

/**
 * A union with one member for each action, so that a request can only carry the fields that belong
 * to its own `Type`.
 */
type Request = { [Type in TradeAction]: { Type: Type } & TradeFields[Type] }[TradeAction]

/**
 * A row of `steps` only describes an action; nothing is asked or sent until `runStep` gets it.
 */
interface Step {
  /** Asked first; without it the caller has asked. */
  question?: [text: string, buttons?: { ok: string; cancel: string }]
  request: Request
  toast: string
  cue?: string
  afterwards?: () => void
  /** Whether the lists show it as done: for a lost answer, and for a refusal of what was done already. */
  isDone: () => Promise<boolean | undefined>
}

/** Looks on a tab for the entry with these values; `undefined` when the server doesn't tell. */
export const bought = (tab: BoughtTab, wanted: Partial<TradeOrder>) => isListed(TradeSide.bought, tab, wanted)
/**
 * Like `bought`, this gives a function to call later, since the look must happen after the
 * request.
 */
const sold = (tab: SoldTab, wanted: Partial<TradeOrder>) => isListed(TradeSide.sold, tab, wanted)

/**
 * Looks at the first page only, which holds 20 entries, so an entry further down counts as not
 * found. Whether `wanted` names an `OrderSn` decides which of the reply's two lists is searched:
 * orders with it, listings without.
 */
const isListed = (SType: TradeSide, tab: BoughtTab | SoldTab, wanted: Partial<TradeOrder>) => async () => {
  const entries = rowsOf(
    await loadTrades(SType, tab),
    ({ OrderList, Myshop }): Partial<TradeOrder>[] | undefined => (wanted.OrderSn ? OrderList : Myshop),
  )
  const fields = Object.keys(wanted) as (keyof TradeOrder)[]
  // All wanted fields must be strictly equal in the same entry, so an order that is on the tab
  // with another status doesn't count. Without rows the result stays undefined, which is not the
  // same as false.
  return entries?.some((entry) => fields.every((field) => entry[field] === wanted[field]))
}

/** An administrator may destroy a listing, too: only its owner's pick-up brings selling points. */
async function broughtPoints() {
  // Only the first row of the points ledger is judged: it must be a gain and less than 90 seconds
  // old. The age is measured by the server's time, so a wrong clock on the device doesn't matter.
  const request = { UserId: session.user.Id, Type: String(LedgerKind.sellingPoints) } as const
  const reply = await postUrl('UserInfo/GetRechargeDetailsInfo', { ...request, PageSize: '20', PageIndex: 1 })
  const last = answerOf(reply)?.RechargeDetailsInfo?.[0]
  return !!last && last.Money > 0 && secondsSince(last.CreateTime, serverNow()) < 90
}

/** Received, or consigned again. */
export const isFinished = (OrderSn: string) =>
  bought(BoughtTab.finished, { OrderSn, Status: TradeStatus.finished })

const thinkOr = (ok: string) => ({ ok, cancel: '考虑一下' })
/**
 * Shared by both ways of consigning, which differ in the request alone.
 */
const listed = (OrderSn: string) => ({
  toast: '商品成功上架',
  cue: 'shangjiasuccess',
  isDone: isFinished(OrderSn),
})

/**
 * `satisfies` checks each row as a `Step` maker but keeps its own parameter type, so a caller
 * can't pass a listing where an order is needed.
 */
export const steps = {
  cancel: ({ OrderSn }: TradeOrder) => ({
    question: ['取消订单，当日下单次数减少1次，本轮下单总数也减少1次哦'],
    request: { Type: TradeAction.cancel, OrderSn },
    toast: '订单取消成功',
    cue: 'quxiaodingdan',
    afterwards: () =>
      notifyOfZones(`订单${OrderSn}取消成功`, '本次订单已经取消，本轮销售总数增加1，总收益减少1单'),
    isDone: bought(BoughtTab.finished, { OrderSn, Status: TradeStatus.cancelled }),
  }),
  confirmPayment: ({ OrderSn }: TradeOrder) => ({
    question: ['请核实是否已经收到货款资金，如已收到请60分钟审核确定，奖励2个成长点！'],
    request: { Type: TradeAction.confirmPayment, OrderSn },
    toast: '收款成功',
    isDone: sold(SoldTab.finished, { OrderSn, Status: TradeStatus.confirmed }),
  }),
  // Has no question, because `consign` in the buttons has already shown the terms; the same goes
  // for `split`.
  consign: ({ OrderSn }: TradeOrder) => ({
    request: { Type: TradeAction.consign, OrderSn },
    ...listed(OrderSn),
  }),
  split: ({ OrderSn }: TradeOrder) => ({
    request: { Type: TradeAction.consignSplit, OrderSn, PayType: 2 },
    ...listed(OrderSn),
  }),
  // Being on the tab proves nothing here: the order counts as shipped only when its `PayUserId` is
  // this user.
  shipForPoints: ({ OrderSn, Price }: TradeOrder) => ({
    question: [
      `本订单需要扣除${amountText(Price)}个带货积分，完成发货预计返还50-100%现金，根据实际支出结算，如有疑义请点取消发货`,
      { ok: '确定发货', cancel: '取消发货' },
    ],
    request: { Type: TradeAction.shipForPoints, OrderSn },
    toast: '积分发货成功',
    isDone: bought(BoughtTab.shipForPoints, { OrderSn, PayUserId: session.user.Id }),
  }),
  // Takes an order or a listing. The entry's `Id` goes out as `PayType` in both cases, and
  // `OrderSn` is filled for an order only. An order is then looked for among the finished ones by
  // status, a listing on the tab of destroyed ones by `Id`.
  destroy: (entry: TradeEntry) => ({
    question: [
      '请您确定要销毁该商品吗？销毁按购买时的消费金返还！一旦销毁该商品不可再进行销售！',
      thinkOr('确定销毁'),
    ],
    request: {
      Type: TradeAction.destroy,
      OrderSn: isOrder(entry) ? entry.OrderSn : undefined,
      PayType: entry.Id,
    },
    toast: '成功销毁该商品',
    isDone: isOrder(entry)
      ? sold(SoldTab.finished, { OrderSn: entry.OrderSn, Status: TradeStatus.destroyed })
      : sold(SoldTab.destroyed, { Id: entry.Id }),
  }),
  // A listing has its `Id` sent in the `OrderSn` field, here and in the two rows below.
  takeOffSale: ({ Id }: SaleListing) => ({
    question: ['请您确定是否需要下架该商品？下架后根据店铺行情再上架该商品', thinkOr('确定下架')],
    request: { Type: TradeAction.takeOffSale, OrderSn: Id },
    toast: '成功下架该商品',
    isDone: sold(SoldTab.off, { Id }),
  }),
  putOnSale: ({ Id }: SaleListing) => ({
    question: ['请您确定是否需要上架该商品？上架后即可开始进行销售！', thinkOr('确定上架')],
    request: { Type: TradeAction.putOnSale, OrderSn: Id },
    toast: '成功上架该商品',
    isDone: sold(SoldTab.onSale, { Id }),
  }),
  // A `GoodsId` of 0 marks goods that can't be ordered online, so the question then speaks of an
  // exchange for points only.
  turnIntoPoints: ({ Id, GoodsId }: SaleListing) => ({
    question: GoodsId
      ? [
          '您确定要提货该商品吗？点击确定提货系统自动兑换成积分，然后进入下单进行提货，提货时请注意选择商品数量，并完成订单提交！带货积分=购买时消费金+上架费',
          thinkOr('确定提货'),
        ]
      : [
          '该商品由商家自供，不能在线下单提货，只能兑换成积分，兑换后不再出售。带货积分=购买时消费金+上架费',
          thinkOr('确定兑换'),
        ],
    request: { Type: TradeAction.turnIntoPoints, OrderSn: Id },
    toast: '积分兑换成功',
    cue: 'jifengduihuan',
    // Tested here as well, because `openTradedGoods` would answer a 0 with a toast over the one
    // that reports success.
    afterwards: () => GoodsId && openTradedGoods(GoodsId),
    // The ledger is asked only when the listing is found among the destroyed ones.
    isDone: async () => (await sold(SoldTab.destroyed, { Id })()) && (await broughtPoints()),
  }),
} satisfies Record<string, (entry: never) => Step>

export function openTradedGoods(id: number) {
  if (id) openPage('pagesOrder/goods/goods', { ism: BuyMode.vouchers, id })
  else showNone('商家自供商品')
}

/**
 * Asks, sends, settles whether it was done, then reports. Declining the question ends it before
 * anything is sent. The loading notice stays up through the checks of the lists, which may take
 * several requests.
 */
export async function runStep({ question, request, toast, cue, afterwards, isDone }: Step) {
  if (question && !(await remind(...question))) return
  const sent: Takes<'StoreInfo/GetOrderChuliInfo'> = { UserId: session.user.Id, ...request }
  const close = showLoading('正在处理')
  const reply = await postUrl('StoreInfo/GetOrderChuliInfo', sent)
  // Compared as text, so a code sent as a number matches too. A shortage has to be told apart
  // before `confirmed`, since it needs an offer to buy funds and not a look at the lists.
  const isShort = isRefused(reply) && String(reply?.Code) === fundsShortCode
  // A look that finds the action done is accepted. One that doesn't is accepted after a refusal
  // but not after a lost answer, where the server may still be at work.
  const recover = () => askAgain(isDone, (found) => !!found || !isLost(reply))
  const done = !isShort && (await confirmed(reply, { isRepeatable: true, recover }))
  close()
  // Also after a refusal or a lost answer, so that the list shows what the server has.
  emit('Aq', true)
  // A shortage gets its own question and neither toast nor sound. An action that wasn't done adds
  // no message here.
  if (isShort) {
    if (await remind('消费金不足，无法上架。点击确定进行消费充值！')) openFundsGoods()
  } else if (done) {
    showNone(toast)
    if (cue) void playClip(`cell/${cue}`)
    afterwards?.()
  }
}
