// What a waybill's state is called and what may be done with it, in the parcel page's tab and on the plain list page.
import { Difference, Progress, WaybillStatus, WaybillTab, type Waybill } from '@/api/parcels'

/**
 * The five fields that the rules below read, so a caller may pass any object that has them instead
 * of a whole waybill.
 */
type WaybillState = Pick<Waybill, 'Status' | 'typeCode' | 'diffStatus' | 'diffPrice' | 'Islinqu'>
export type WaybillAction = 'share' | 'again' | 'pay' | 'cancel' | 'points' | 'help'

/**
 * Both faces below fill this shape. The arrays keep their order, so moving a row moves the tab,
 * label or button.
 */
export interface ListFace {
  tabs: [text: string, tab: WaybillTab][]
  labels: (waybill: WaybillState) => string[]
  buttons: (waybill: WaybillState, isAdmin: boolean) => { text: string; action: WaybillAction }[]
}

const { refunded, due, paid } = WaybillStatus

/**
 * Compared as text because the code may come as a number; a missing one becomes '' instead of
 * 'undefined' or 'null'.
 */
export const progressOf = ({ typeCode }: Pick<Waybill, 'typeCode'>) => String(typeCode ?? '')
export const hasFailed = (waybill: WaybillState) =>
  waybill.Status === paid && progressOf(waybill) === Progress.exception
export const owesDifference = ({ diffStatus, diffPrice }: Pick<Waybill, 'diffStatus' | 'diffPrice'>) =>
  diffStatus === Difference.due && diffPrice > 0
/**
 * A missing code turns into NaN or 0 here, and neither is above 0, so such a waybill counts as not
 * yet with a carrier.
 */
const isWithCarrier = ({ typeCode }: WaybillState) => Number(typeCode) > 0
const ends: string[] = [Progress.signedFor, Progress.refused, Progress.cancelled]
const isOver = (waybill: WaybillState) => ends.includes(progressOf(waybill))

const underWay: Record<string, string> = {
  [Progress.awaitingPickup]: '等待快递员揽收',
  [Progress.inTransit]: '快递运输中',
  [Progress.signedFor]: '快递已签收',
}

/**
 * Drops the `false` of a condition that failed and the `undefined` of a progress without a text.
 */
const texts = (candidates: (string | false | undefined)[]) =>
  candidates.filter((text) => typeof text === 'string')
const offered = (rows: [shown: boolean, text: string, action: WaybillAction][]) =>
  rows.filter(([shown]) => shown).map(([, text, action]) => ({ text, action }))

const progressTabs: ListFace['tabs'] = [
  ['待揽件', WaybillTab.awaitingPickup],
  ['运输中', WaybillTab.inTransit],
  ['已签收', WaybillTab.signedFor],
]

export const fullFace: ListFace = {
  tabs: [['全部', WaybillTab.all], ['补差价', WaybillTab.differenceDue], ...progressTabs],

  // The conditions are independent, so one waybill can carry several labels: a signed-for parcel
  // with a difference due shows both '续重费用待支付' and '快递已签收'.
  labels(waybill) {
    const { Status } = waybill
    const progress = progressOf(waybill)
    return texts([
      Status === due && '订单待支付',
      owesDifference(waybill) && '续重费用待支付',
      Status >= paid && progress === Progress.cancelled && '已取消退款待退款',
      Status === refunded && progress === Progress.cancelled && '已取消完成退款',
      hasFailed(waybill) && '订单异常联系客服',
      underWay[progress],
      Status >= paid && progress === Progress.refused && '快递已拒收待退款',
      Status === refunded && progress === Progress.refused && '快递已拒收已退款',
    ])
  },

  buttons(waybill, isAdmin) {
    const { Status, diffStatus, Islinqu } = waybill
    // Unlike `owesDifference`, this ignores the price: a due difference of 0 has no label, yet
    // still hides '再来一单' and '领取积分'.
    const isOverweight = diffStatus === Difference.due
    // A paid waybill without a positive code counts as uncollected too. The row for 'cancel' also
    // asks `isOver`, because an unpaid waybill may already have been cancelled.
    const isUncollected =
      Status === due ||
      progressOf(waybill) === Progress.awaitingPickup ||
      (Status === paid && !isWithCarrier(waybill))
    return offered([
      [isWithCarrier(waybill), '通知收件人', 'share'],
      [!isOverweight, '再来一单', 'again'],
      [Status === due, '立即支付', 'pay'],
      [isUncollected && !isOver(waybill), '撤销运单', 'cancel'],
      [Status > paid && !isOverweight && !Islinqu, '领取积分', 'points'],
      [Status > paid && isOverweight && isAdmin, '超重处理', 'pay'],
      [Status > paid && isOverweight, '支付差价', 'pay'],
      [true, '帮助', 'help'],
    ])
  },
}

const plainLabels: Record<string, string> = {
  ...underWay,
  [Progress.refused]: '快递已拒收退款',
  [Progress.cancelled]: '已取消退款',
}

export const plainFace: ListFace = {
  tabs: [['全部', WaybillTab.all], ...progressTabs, ['已取消', WaybillTab.cancelled]],
  // An unlisted progress finds no text and yields an empty list.
  labels: (waybill) => texts([plainLabels[progressOf(waybill)]]),
  buttons: (waybill) =>
    isWithCarrier(waybill)
      ? offered([
          [true, '通知收件人', 'share'],
          [true, '再来一单', 'again'],
          [true, '撤销运单', 'cancel'],
          [true, '帮助', 'help'],
        ])
      : [],
}

/** Outside these hours, the way to the help centre begins with the working hours. */
export const isServiceHour = (hour: number) => hour >= 9 && hour < 20
