// What a purchase brings beside its own gifts: to the buyer, and to the people above who brought him.
import { EggMove } from '@/api/farm'
import { levelBenefits } from '@/api/levelBenefits'
import { merchantLevel, MerchantShopGoods } from '@/api/levels'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import type { Topic } from '../core/topic'
import { addRecord } from '../farm/eggRecords'
import type { Order } from '../orders/orderRecords'
import { rewardTrade } from '../selling/joinRewards'
import { managers } from '../teams/families'
import { book } from '../wallet/ledger'
import { placeInTeam } from './invitationRewards'
import { topUps } from './rewards'
import { rewardOffer } from './slotOffers'

/** Consumption subsidy for the leader of a team, for each member who buys something in a month. */
const monthlyWage = 9.88

const isPurchase = ({ kind }: Order) => !topUps.includes(kind)
const monthOf = ({ PayTime }: Order) => PayTime.slice(0, 'YYYY-MM'.length)

/** Whoever invited the user, if that one leads a team. */
function leaderOf(db: Db, user: User): User | undefined {
  const inviter = byId(db.users, managers.inviterOf(user))
  return inviter && managers.isBoss(inviter, db) ? inviter : undefined
}

function payWage(db: Db, order: Order, buyer: User) {
  const leader = leaderOf(db, buyer)
  const isFirst = db.orders
    .filter((other) => other !== order && other.paidWith !== order.OrderSn && other.UserId === buyer.Id)
    .every((other) => !isPurchase(other) || monthOf(other) !== monthOf(order))
  if (leader && isFirst) book(db, leader, 'SDevote_integral', monthlyWage, `员工${buyer.NickName}本月消费`)
}

const isShopFee = ({ kind, lines }: Order) =>
  kind === 'merchantFee' ||
  lines.some(({ GoodsId }) => Object.values<number>(MerchantShopGoods).includes(GoodsId))

/** For a level or a merchant's shop. The buyer counts as invited from then on. */
function rewardInviters(db: Db, buyer: User, level: number) {
  const [direct, leading] = levelBenefits[level] ?? [0, 0]
  const inviter = placeInTeam(db, buyer)
  if (!inviter) return
  const title = `${buyer.NickName || '好友'}开通店长`
  book(db, inviter, 'SDevote_integral', direct, title)
  const leader = leaderOf(db, inviter)
  if (leader) book(db, leader, 'SDevote_integral', leading, title)
}

export const purchaseRewards: Topic = {
  settled: {
    any(db, order) {
      const buyer = byId(db.users, order.UserId)
      if (!buyer || !isPurchase(order)) return
      payWage(db, order, buyer)
      if (order.kind === 'trade') rewardTrade(db, order, buyer)
      if (order.kind === 'level') rewardInviters(db, buyer, order.subject)
      else if (isShopFee(order)) rewardInviters(db, buyer, merchantLevel)
      if (order.kind !== 'goods') return
      const egg = { LogNo: order.OrderSn, Type: EggMove.gift, Title: '自购赠送', eggs: 1 }
      if (buyer.MemberLevel) addRecord(db, buyer, egg)
      if (order.lines.some(({ GoodsId }) => byId(db.goods, GoodsId)?.IsJoin))
        rewardOffer(db, buyer, 'startUp', order.CreateTime.slice(0, 10))
    },
  },
}
