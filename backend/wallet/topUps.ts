// Top-ups of the wallet, of consumption funds and of vouchers: an order each, credited when it is paid.
import { vouchersPerYuan } from '@/api/goods'
import type { Balances, User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { refuse, type Topic } from '../core/topic'
import { createOrder } from '../orders/orderBook'
import type { Order, OrderKind } from '../orders/orderRecords'
import { limitOf, sentAmount } from './amounts'
import { book } from './ledger'

/**
 * In yuan and inclusive: 99.99 is refused and 100 passes.
 */
const leastFunds = 100

/**
 * Creates the order and hands back its number; no balance changes until the order is settled.
 */
const ordered = (db: Db, user: User, kind: OrderKind, Price: number) => ({
  CommInfo: createOrder(db, user, kind, { Price }).OrderSn,
})

/** A top-up goes to the buyer, also when a friend has paid it. */
export const buyerOf = (db: Db, order: Order) => byId(db.users, order.UserId) ?? refuse('用户不存在')

/**
 * Makes the handler for one kind of order. With the default rate an order of 50 yuan adds 50;
 * vouchers multiply the price by vouchersPerYuan.
 */
const credit =
  (balance: keyof Balances, title: string, perYuan = 1) =>
  (db: Db, order: Order) =>
    book(db, buyerOf(db, order), balance, order.Price * perYuan, title)

/**
 * The keys under settled are the same kinds that the endpoints give their orders, so a new kind
 * needs an entry in both places.
 */
export const topUps: Topic = {
  endpoints: {
    'UserInfo/UpdateBalanceRechargeInfo': (db, user, { RechargeMoney }) =>
      ordered(db, user, 'walletTopUp', sentAmount(RechargeMoney, limitOf(user))),

    'UserInfo/UpdateFRechargeInfo': (db, user, { RechargeMoney }) => {
      // sentAmount turns the input into a checked number first, so the comparison with the minimum
      // works on that.
      const amount = sentAmount(RechargeMoney, limitOf(user))
      if (amount < leastFunds) refuse(`消费金充值${leastFunds}元起`)
      return ordered(db, user, 'fundsTopUp', amount)
    },

    'UserInfo/StoreLiQuanInfo': (db, user, { RechargeMoney }) =>
      ordered(db, user, 'vouchers', sentAmount(RechargeMoney)),
  },
  settled: {
    walletTopUp: credit('Credit_balance', '余额充值'),
    fundsTopUp: credit('Frozen_balance', '消费金充值'),
    vouchers: credit('MiaoShaCredit', '购买积分礼券', vouchersPerYuan),
  },
}
