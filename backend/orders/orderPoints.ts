// Green points that videos bring for an order. A refund takes them back with the money that they were for.
import { OrderStatus } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { byId, round2, type Db } from '../core/db'
import { book } from '../wallet/ledger'
import type { Order } from './orderRecords'
import { commissionOf, refundable } from './orderViews'

/** What the merchant and the agent get; everybody else gets a point for each yuan. */
const forCommission: Partial<Record<number, number>> = {
  [RewardCode.merchantOrder]: 2,
  [RewardCode.commissionOrder]: 1,
}

export function pointsFor(order: Order, code: number): number {
  if (order.Status === OrderStatus.cancelled) return 0
  const each = forCommission[code]
  return each ? each * commissionOf(order) : refundable(order)
}

/** As far as the balance still covers it. */
export function returnPoints(db: Db, order: Order) {
  const title = `订单${order.OrderSn}退回奖励`
  for (const claim of db.claims) {
    const { RewardId, Type, UserId, points = 0 } = claim
    const user = byId(db.users, UserId)
    const left = pointsFor(order, Type)
    if (RewardId !== order.OrderSn || !user || points <= left) continue
    claim.points = left
    book(db, user, 'Join_balance', -Math.min(round2(points - left), user.balances.Join_balance), title)
  }
}
