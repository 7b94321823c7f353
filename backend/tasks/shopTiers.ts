// The boutique tier, which opens the boutique goods to a shop.
import { OrderStatus } from '@/api/orders'
import { noResult, refuse, type Topic } from '../core/topic'
import { serviceLine } from '../orders/serviceLine'
import { createOrder } from '../orders/orderBook'
import { book } from '../wallet/ledger'
import { buyerOf } from '../wallet/topUps'

const Price = 100
const gift = { points: 1000, grade: 2 }

/**
 * The endpoint only hands out an order number; the tier itself starts in `settled`. A due order is
 * used again, so two calls before payment give the same OrderSn and leave one order.
 */
export const shopTiers: Topic = {
  endpoints: {
    'UserInfo/UpgradeJinPin': (db, user) => {
      if (user.IsJinPin) refuse('您已经开通精品选货')
      const order =
        db.orders.find(
          ({ kind, UserId, Status }) =>
            kind === 'boutiqueTier' && UserId === user.Id && Status === OrderStatus.due,
        ) ?? createOrder(db, user, 'boutiqueTier', { Price, lines: [serviceLine('精品选货', Price)] })
      return noResult({ Temp_Data_One: order.OrderSn })
    },
  },
  settled: {
    boutiqueTier(db, order) {
      const buyer = buyerOf(db, order)
      buyer.IsJinPin = true
      // A higher grade is kept: a buyer at 0 rises to 2, one at 3 stays at 3.
      buyer.RecommendLevel = Math.max(buyer.RecommendLevel, gift.grade)
      book(db, buyer, 'Join_balance', gift.points, '开通精品选货')
    },
  },
}
