// What the invitation into the selling team promises: for quick payments and listings, for sales, and to the inviter.
import type { SellingRewards } from '@/api/invitations'
import { topGrade } from '@/api/tasks'
import type { User } from '../account/userRecords'
import { byId, momentOf, type Db } from '../core/db'
import type { Order } from '../orders/orderRecords'
import { book } from '../wallet/ledger'

export const sellingRewards: SellingRewards = {
  PaymenTime: 10,
  PaymenPrice: 2,
  TimeOut: 30,
  NoTimeOutPrice: 1,
  Commission: 0.1,
  CostPrice: 0.05,
}

/** In yuan of start-up subsidy. */
const welcomeGift = 10

export const welcomeSeller = (db: Db, user: User) =>
  book(db, user, 'ShareReward', welcomeGift, '带货达人新人补贴')

function rewardSpeed(db: Db, user: User, since: string, minutes: number, amount: number, title: string) {
  if (db.now() - momentOf(since) > minutes * 60_000) return
  book(db, user, user.RecommendLevel >= topGrade ? 'Frozen_balance' : 'Join_balance', amount, title)
}

/** `confirmed`: when the seller had the money, and the buyer could list the goods. */
export const rewardListing = (db: Db, buyer: User, confirmed: string) =>
  rewardSpeed(db, buyer, confirmed, sellingRewards.TimeOut, sellingRewards.NoTimeOutPrice, '快速上架奖励')

export function rewardTrade(db: Db, { subject, Price, CreateTime }: Order, buyer: User) {
  rewardSpeed(db, buyer, CreateTime, sellingRewards.PaymenTime, sellingRewards.PaymenPrice, '快速支付奖励')
  const listing = byId(db.listings, subject)
  const seller = listing?.ANumber && byId(db.users, listing.seller)
  if (!seller) return
  book(db, seller, 'Credit_balance', Price * sellingRewards.CostPrice, '加量上架销售奖励')
  const inviter = byId(db.users, seller.sellingAgent)
  if (inviter) book(db, inviter, 'Credit_balance', listing.profit * sellingRewards.Commission, '直推带货奖励')
}
