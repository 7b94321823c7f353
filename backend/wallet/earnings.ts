// Commission income and a merchant's takings, worked out from the orders and the withdrawals.
import { OrderStatus } from '@/api/orders'
import { PayoutStatus } from '@/api/withdrawals'
import type { User } from '../account/userRecords'
import { round2, timeText, type Db } from '../core/db'
import type { Order, OrderKind } from '../orders/orderRecords'
import { commissionOf, merchantShare } from '../orders/orderViews'
import { sumOf, withdrawn, type Source } from './payoutRecords'

export const SettleDays = 1
export const dayLength = 86_400_000

export const isPaid = ({ Status }: Order) => Status > OrderStatus.due

export const isSettled = (db: Db, { Status, FinishTime }: Order) =>
  Status === OrderStatus.received && FinishTime <= timeText(db.now() - SettleDays * dayLength)

/** Other people's orders that name the user as agent; a buyer's own commission is paid as a subsidy. */
export const promotedBy = (db: Db, { Id }: User) =>
  db.orders.filter(
    (order) => order.lines[0]?.AgentId1 === Id && order.UserId !== Id && commissionOf(order) > 0,
  )

const salesKinds: OrderKind[] = ['goods', 'eggDispatch', 'catering', 'storePayment', 'cardTopUp']

/** What a member card paid has counted when the card was topped up; a shared order is paid out already. */
export const takenIn = (order: Order) =>
  order.shared ? 0 : Math.max(0, merchantShare(order) - (order.paidFrom.Merchbalance ?? 0))

function stages(db: Db, user: User, source: Source, orders: Order[], amountOf: (order: Order) => number) {
  const total = sumOf(orders.filter(isPaid), amountOf)
  const settled = sumOf(orders, (order) => (isSettled(db, order) ? amountOf(order) : 0))
  const taken = withdrawn(db, user, source)
  return {
    total,
    unsettled: round2(total - settled),
    /** Not withdrawn yet, settled or not. */
    owed: round2(total - taken),
    available: Math.max(0, round2(settled - taken)),
    applied: withdrawn(db, user, source, PayoutStatus.applied),
    approved: withdrawn(db, user, source, PayoutStatus.approved),
    paid: withdrawn(db, user, source, PayoutStatus.paid),
  }
}

export const incomeOf = (db: Db, user: User) => stages(db, user, 'income', promotedBy(db, user), commissionOf)

export function takingsOf(db: Db, merchant: User) {
  const sales = db.orders.filter(({ MerchId, kind }) => MerchId === merchant.Id && salesKinds.includes(kind))
  const takings = stages(db, merchant, 'takings', sales, takenIn)
  /** All income, with the shares that went straight into the merchant's balance. */
  const earned = round2(takings.total + sumOf(sales, ({ shared }) => shared))
  return { ...takings, earned }
}
