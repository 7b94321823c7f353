// What each button of a card does.
import { OrderOperation } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { TradeSide, type TradeOrder } from '@/api/trades'
import { LedgerKind } from '@/api/wallet'
import { showPictures } from '@/components/dialogs'
import { changeOrder } from '@/components/orders/changeOrder'
import { claimReward } from '@/components/tasks/reward'
import { ask, openDialog } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { emit, noMultipleClicks, useQuery } from '@/framework/page'
import { shareTo } from '@/phone/weixin'
import { amountText, round2 } from '@/rules/money'
import { fz } from '@/utils/clipboard'
import { showNone } from '@/framework/toast'
import { sellingAgreements, remind } from '../agreements'
import { useTerms } from '../confirmTerms'
import { openFundsGoods } from '../hints'
import { consignment, consignmentLines, isSplit } from './consignment'
import { isFinished, runStep, steps } from './tradeActions'
import { isOrder, type Button, type TradeEntry } from './tradeTexts'

/**
 * Imported only when the dialog is opened.
 */
const pointsGained = () => import('@/components/tasks/PointsGained.vue')

/** The user's package, from the last list reply. */
interface Membership {
  /** The zones' owner; 0 before the first reply. */
  MerchId: number
  IsJoin: boolean
  /**
   * Compared with an order's `Cainum` before shipping for points.
   */
  JoinLevel: number
}

/**
 * A `MerchId` of 0 is turned into undefined, so that 0 isn't passed on as a merchant.
 */
export async function offerPackages(question: string, { MerchId }: Membership) {
  if (await remind(question)) openPage('pagesNewShop/upgrade/list', { mid: MerchId || undefined })
}

/**
 * The page gets the order as JSON in its query, thus a copy as it was at the tap: later changes to
 * the list's entry don't reach it.
 */
const openOrder = (order: TradeOrder) =>
  openPage('pagesCell/orderlist/item', { o: JSON.stringify(order), type: TradeSide.bought })

/**
 * Runs the wrapped action only for an order with a picture; otherwise a toast says that there is
 * none.
 */
const withProof =
  (use: (picture: string) => unknown) =>
  ({ PingZheng }: TradeOrder) =>
    PingZheng ? use(PingZheng) : showNone('该订单没有支付凭证')

/**
 * `member` is read at the tap, not here. The caller must therefore update this same object when a
 * list reply comes; replacing it would leave the buttons with the old package.
 */
export function useTradeButtons(member: Membership) {
  const confirmTerms = useTerms()
  let cameForReward = useQuery('pagesCell/orderlist/index').isad === '1'

  // Shows the terms, then compares the funds with the fees, and only then runs the step. The
  // dialog and the check both rest on `consignment`, so the member agrees to the same figures that
  // are tested.
  async function consign(order: TradeOrder) {
    const splits = isSplit(order)
    const confirmed = await confirmTerms({
      title: splits ? '拆开代售' : '加量代售',
      figures: consignmentLines(order),
      agreement: splits ? sellingAgreements.split : sellingAgreements.consignment,
      ok: '确定上架',
    })
    if (!confirmed) return
    const { fees } = consignment(order)
    // Funds equal to the fees are enough: 6.83 covers 6.83. The balance comes from the loaded
    // order and may be out of date, so `runStep` still handles a shortage that the server reports.
    if (round2(order.BFrozen_balance) >= fees)
      return runStep(splits ? steps.split(order) : steps.consign(order))
    // A split lacking funds leads to the recharge page, any other order to the goods that bring
    // funds.
    if (splits) {
      showNone(`上架需支出：${fees}元费用`)
      openPage('pagesMember/balance/fecharge', {}, 'replace')
    } else {
      showNone(`消费金不足，请先购买充值：${fees}元`)
      openFundsGoods('消费金用于秒杀带货和上架时使用，当前消费金不足请先购买充值！')
    }
  }

  async function claim(order: TradeOrder) {
    if (!(await ask(`看完广告，可以获得${amountText(order.Price)}个绿色积分`, { title: '领取绿色积分' })))
      return showNone('看视频才能领取绿色积分')
    // Marked as claimed before the reward is settled, and set by the result afterwards, so a
    // broken-off attempt can be repeated. This changes the list's own entry.
    order.Islinqu = true
    // The toast would cover the overlay's title.
    const texts = { left: '中途退出，无法领取金币！', ...(cameForReward && { credited: '' }) }
    const credited = await claimReward(RewardCode.redPacket, { RewardId: order.OrderSn, texts })
    order.Islinqu = !!credited
    emit('Aq', true)
    if (!credited || !cameForReward) return
    // Cleared after the first credited reward, so the dialog comes once for each visit; a failed
    // attempt leaves it set.
    cameForReward = false
    await openDialog(pointsGained, { title: '领取成功，金币到账', points: credited.Coin ?? 0, unit: '' })
  }

  // A button without an entry here does nothing, because the lookup below is optional.
  const onOrders: Partial<Record<Button, (order: TradeOrder) => unknown>> = {
    open: openOrder,
    pay: openOrder,
    pickUp: openOrder,
    consign,
    claim,
    cancel: (order) => runStep(steps.cancel(order)),
    confirmPayment: (order) => runStep(steps.confirmPayment(order)),
    // Needs both a joined member and a high enough level: level 2 doesn't do for a `Cainum` of 3,
    // and the packages are offered instead.
    shipForPoints: (order) =>
      member.IsJoin && member.JoinLevel >= order.Cainum
        ? runStep(steps.shipForPoints(order))
        : offerPackages(
            '本订单需要更高的套餐才可以兑换现金，套餐越大兑换现金比例越高，点击确定开通对应的套餐服务！',
            member,
          ),
    // Hands over the check itself, not its result, so the list can be looked at after the change.
    receive: ({ OrderSn }) => changeOrder(OrderOperation.receive, OrderSn, {}, isFinished(OrderSn)),
    report: (order) => openPage('pagesCell/orderlist/report', { info: JSON.stringify(order) }),
    ledger: () => openPage('pagesMember/recharge/index', { type: LedgerKind.wallet }),
    copyWeChat: ({ WxZhanghao }) => fz(WxZhanghao, '微信号码复制成功'),
    viewProof: withProof((picture) => showPictures([picture])),
    sendProof: withProof((picture) => {
      // Where sharing isn't available, the picture is opened so that the member can save and send
      // it by hand.
      if (shareTo.missing) {
        showNone('请长按保存凭证，再发给卖家')
        return showPictures([picture])
      }
      showNone('请转发支付凭证给卖家')
      return shareTo('chat', { kind: 'picture', picture })
    }),
  }

  // One guard around all the buttons, so a second tap is held off even when it falls on another
  // button or card.
  return noMultipleClicks((does: Button, entry: TradeEntry) => {
    // These four go straight to their step, as they can concern a listing. The rest need an order,
    // and for a listing they do nothing.
    if (does === 'destroy' || does === 'takeOffSale' || does === 'putOnSale' || does === 'turnIntoPoints')
      return runStep(steps[does](entry))
    return isOrder(entry) && onOrders[does]?.(entry)
  })
}
