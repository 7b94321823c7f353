// Commission income and a merchant's takings, worked out from the orders and the withdrawals.
import { OrderStatus } from '@/api/orders'
import { PayoutStatus } from '@/api/withdrawals'
import type { User } from '../account/userRecords'
import { byId, round2, timeText, type Db } from '../core/db'
import type { Order, OrderKind } from '../orders/orderRecords'
import { commissionOf, payableShare } from '../orders/orderViews'
import { sumOf, withdrawn, type Source } from './payoutRecords'

export const SettleDays = 1
export const dayLength = 86_400_000

export const isPaid = ({ Status }: Order) => Status > OrderStatus.due

const isReceived = ({ Status }: Order) => Status === OrderStatus.received

export const isSettled = (db: Db, order: Order) =>
  isReceived(order) && order.FinishTime <= timeText(db.now() - SettleDays * dayLength)

const promisedCommission = ({ lines }: Order) => sumOf(lines, ({ Commission1 }) => Commission1)

/**
 * Other people's orders that name the user as agent, also those whose commission a refund has taken back; a buyer's own
 * commission is paid as a subsidy.
 */
export const recommendedBy = (db: Db, { Id }: User) =>
  db.orders.filter(
    (order) => order.lines[0]?.AgentId1 === Id && order.UserId !== Id && promisedCommission(order) > 0,
  )

/** Those that still bring a commission. */
export const promotedBy = (db: Db, user: User) =>
  recommendedBy(db, user).filter((order) => commissionOf(order) > 0)

/** What a cancelled order or a refund has taken from the agent. */
export const lostCommission = (order: Order) =>
  round2(promisedCommission(order) - (order.Status === OrderStatus.cancelled ? 0 : commissionOf(order)))

const salesKinds: OrderKind[] = ['goods', 'eggDispatch', 'catering', 'storePayment', 'cardTopUp']

/** A shared order is paid out already. */
const takenIn = (order: Order) => (order.shared ? 0 : payableShare(order))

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

const salesOf = (db: Db, { Id }: User) =>
  db.orders.filter(({ MerchId, kind }) => MerchId === Id && salesKinds.includes(kind))

export function takingsOf(db: Db, merchant: User) {
  const sales = salesOf(db, merchant)
  const takings = stages(db, merchant, 'takings', sales, takenIn)
  /** All income, with the shares that went straight into the merchant's balance. */
  const earned = round2(takings.total + sumOf(sales, ({ shared }) => shared))
  return { ...takings, earned }
}

/** What profit sharing pays for an order now: nothing once its share has left with a withdrawal of the takings. */
export function shareNow(db: Db, order: Order): number {
  const merchant = byId(db.users, order.MerchId)
  if (!merchant || !isReceived(order)) return 0
  const received = sumOf(salesOf(db, merchant).filter(isReceived), takenIn)
  const isThere = takenIn(order) <= round2(received - withdrawn(db, merchant, 'takings'))
  return isThere ? Math.max(0, takenIn(order)) : 0
}
