// The gift of the offer of the day. The earn centre promises it, so the books remember to whom.
import type { User } from '../account/userRecords'
import { round2, type Db } from '../core/db'
import type { Goods } from '../goods/goodsRecords'
import { memberLevels } from '../levels/levels'
import type { Order, OrderLine } from '../orders/orderRecords'
import { dayOf } from './dayRecords'

export const promiseOffer = (db: Db, user: User, { Id }: Goods) =>
  void (dayOf(db, user).offered ??= []).push(Id)

/** Consumption subsidy, less what the buyer earns from the line anyway. */
export function offerGift(db: Db, order: Order, buyer: User, goods: Goods, line: OrderLine): number {
  const wasPromised = db.days.some(
    ({ UserId, date, offered }) =>
      UserId === buyer.Id && offered?.includes(goods.Id) && order.CreateTime.startsWith(date),
  )
  if (!wasPromised) return 0
  const rate = memberLevels.find(({ Id }) => Id === buyer.MemberLevel)?.Commission2 ?? 0
  const { ProductPrice, CostPrice } = goods
  const gift = (((ProductPrice - CostPrice) * rate) / 100 + CostPrice / 5) * line.Total
  return Math.max(0, round2(gift - (line.AgentId1 === buyer.Id ? line.Commission1 : 0)))
}
