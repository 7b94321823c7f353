// At the start, store manager 123 has commissions and the default merchant takings; both have withdrawn before.
import { defaultMerchId } from '@/api/knownMerchants'
import { PayoutChannel, PayoutStatus } from '@/api/withdrawals'
import { certify } from '../account/startAccounts'
import type { User } from '../account/userRecords'
import { add, byId, round2, timeText, type Db } from '../core/db'
import { dayLength } from './earnings'
import { book } from './ledger'
import type { Source } from './payoutRecords'

/**
 * The position gives each value its meaning, and makePayee unpacks the tuple in this order.
 */
type Earlier = [
  daysAgo: number,
  source: Source,
  Type: PayoutChannel,
  amount: number,
  fee: number,
  Status: number,
]

const { own, wechat, alipay, bank } = PayoutChannel
const { paid, refused, approved, applied } = PayoutStatus

/**
 * Oldest first, as records made later are appended. The fees are 3 percent, such as 0.6 on 20.
 */
const ofManager: Earlier[] = [
  [21, 'income', wechat, 10, 0.3, paid],
  [9, 'income', bank, 20, 0.6, refused],
  [2, 'income', alipay, 5, 0.15, applied],
]
/**
 * Used twice, and both must agree: as the takings already moved, and as the amount booked to the
 * merchant's balance below.
 */
const settledIntoBalance = 600
const ofMerchant: Earlier[] = [
  [30, 'takings', own, settledIntoBalance, 0, paid],
  [12, 'takings', wechat, 150, 1.5, refused],
  [3, 'takings', alipay, 100, 1, approved],
]

function makePayee(db: Db, user: User, RealName: string, idNumber: string, earlier: Earlier[]) {
  // withdraw refuses a user who isn't certified or has no account bound, so both are set for later
  // withdrawals too.
  certify(user, RealName, idNumber)
  user.MerchAlipayBind = JSON.stringify({ alipayId: user.Mobile, name: RealName })
  // The rows are added directly, without withdraw, so they can have past times and finished
  // states. Nothing is booked here.
  for (const [daysAgo, source, Type, Commission, DeductionMoney, Status] of earlier) {
    add(db.withdrawals, {
      userId: user.Id,
      source,
      tier: 0,
      Type,
      ApplyTime: timeText(db.now() - daysAgo * dayLength),
      Commission,
      Commission_Pay: round2(Commission - DeductionMoney),
      DeductionMoney,
      Status,
    })
  }
}

/**
 * Needs the users and the orders to be in place already.
 */
export function startPayouts(db: Db) {
  const manager = byId(db.users, 123)!
  const merchant = byId(db.users, defaultMerchId)!
  for (const { UserId, Price, lines } of db.orders) {
    // The orders of buyer 107 become the manager's source of commission. All their lines name the
    // agent, but the first alone has the commission for the whole order: at a Price of 200 that is
    // 30.
    if (UserId !== 107) continue
    for (const line of lines) line.AgentId1 = manager.Id
    if (lines[0]) lines[0].Commission1 = round2(Price * 0.15)
  }
  makePayee(db, manager, '陈雅琴', '320211198506123421', ofManager)
  makePayee(db, merchant, '许嘉宁', '320211198209251312', ofMerchant)
  // The other half of the paid takings row: it puts the 600 into the balance and its ledger.
  book(db, merchant, 'Merch_balance', settledIntoBalance, '订单收入转入')
}
