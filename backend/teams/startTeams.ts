// At the start: thirty members, who form the store managers' team of 104 and the 柚商 and selling teams of 106.
import { SchemeLevel } from '@/api/levels'
import { OrderOrigin, OrderStatus, PayType } from '@/api/orders'
import { addPerson } from '../account/startAccounts'
import type { User } from '../account/userRecords'
import { round2, timeNow, type Db } from '../core/db'
import { createOrder } from '../orders/orderBook'
import type { OrderKind } from '../orders/orderRecords'
import { serviceLine } from '../orders/serviceLine'
import { book } from '../wallet/ledger'

const firstId = 5001
const manager = 104
const leader = 106

/** In the order in which they registered, two days apart; the last one today. */
const names = (
  '王丽华 李建国 张晓燕 刘志强 杨秀英 黄俊杰 赵雅琴 徐海涛 朱婷婷 马文博 胡春梅 郭子轩 何静怡 高明远 罗佳慧 ' +
  '梁振宇 宋雨桐 唐国庆 韩梦瑶 冯家豪 曹玉兰 彭浩然 曾美玲 肖立新 田思琪 董伟民 袁小芳 潘嘉乐 蒋欣悦 蔡永康'
).split(' ')

/** From the member at this index on, the first ones are the inviters: these are their indexes. */
const firstIndirect = 22
const inviters = [0, 0, 0, 1, 1, 2, 3, 4]

/** Members take these in turn. */
const roles: Partial<User>[] = [
  { IsShop: true, MemberLevel: 3, RecommendLevel: 6, IsJoin: true, JoinLevel: SchemeLevel.leader },
  { IsShop: true, MemberLevel: 2, RecommendLevel: 3, IsJoin: true, JoinLevel: SchemeLevel.green },
  { IsShop: true, MemberLevel: 1, RecommendLevel: 1, RealName: '' },
  { IsJoin: true, JoinLevel: SchemeLevel.green, ImUid: '' },
  { RealName: '' },
]

/** What they buy in turn; the first member keeps the shop. */
const purchases: [kind: OrderKind, Title: string, Price: number, MerchId: number, OType: number][] = [
  ['goods', '阳山水蜜桃', 128, firstId, OrderOrigin.shop],
  ['storePayment', '到店付款', 86.5, firstId, OrderOrigin.shop],
  ['goods', '话费充值', 99.6, 0, OrderOrigin.phoneTopUp],
  ['waybill', '寄快递', 18, 0, OrderOrigin.shop],
]
const commissionRate = 0.1

/** Past orders are stored without bookings: their money moved before the ledgers begin. */
function addPastOrder(db: Db, buyer: User, turn: number, AgentId1: number) {
  const [kind, Title, Price, MerchId, OType] = purchases[turn % purchases.length]!
  const line = serviceLine(Title, Price, { MerchId, AgentId1, Commission1: round2(Price * commissionRate) })
  const paid = {
    Status: OrderStatus.received,
    PayType: PayType.wechat,
    payer: buyer.Id,
    PayTime: timeNow(db),
  }
  createOrder(db, buyer, kind, { ...paid, FinishTime: paid.PayTime, Price, MerchId, OType, lines: [line] })
}

const reviews: [Title: string, points: number][] = [
  ['月度考核达标', 200],
  ['按时确认收款', 20],
  ['订单超时未支付', -50],
  ['邀请队友奖励', 100],
]

export function startTeams(db: Db) {
  const { daysAhead } = db
  const members = names.map((NickName, index) => {
    db.daysAhead = daysAhead - 2 * (names.length - 1 - index)
    const inviter = inviters[index - firstIndirect]
    const above = inviter === undefined ? undefined : firstId + inviter
    const member = addPerson(db, {
      Id: firstId + index,
      NickName,
      RealName: NickName,
      AgentId: above ?? leader,
      BAgentId: above ?? manager,
      sellingAgent: above ?? leader,
      createTime: timeNow(db),
      ...roles[index % roles.length],
    })
    if (above) addPastOrder(db, member, index, above)
    return member
  })
  const shopkeeper = Object.assign(members[0]!, { ShopName: '丽华果园', WeiXin: 'wanglihua' })
  // Some of the early members have bought lately, two a day, through one another's links.
  for (let turn = 0; turn < 8; turn++) {
    db.daysAhead = daysAhead - Math.floor((7 - turn) / 2)
    addPastOrder(db, members[8 - turn]!, turn, firstId + ((9 - turn) % 7))
    const review = reviews[turn]
    if (review) book(db, shopkeeper, 'MiaoShaCredit', review[1], review[0])
  }
  db.daysAhead = daysAhead
}
