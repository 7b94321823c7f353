// Everybody at the start: mobile 13900000000 + Id, password yz123456, pay password 123456.
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { AddressKind } from '@/api/addressBook'
import { defaultMerchId, platformId } from '@/api/knownMerchants'
import { MerchantType } from '@/api/merchant'
import { ReviewState } from '@/api/onboarding'
import { add, timeText, type Db } from '../core/db'
import { book } from '../wallet/ledger'
import { picture } from '../host/pictures'
import type { Balances, User } from './userRecords'
import { createUser } from './users'

/**
 * Fills a new database with a fixed set of users, the wallet history of two of them and the
 * addresses of one. startAccounts first creates each row of the people table through addPerson,
 * because the later steps look up users 101 and 123 by Id and rely on finding them. startBuyer
 * then certifies user 101 and books past wallet rows while db.daysAhead is moved back, and last
 * the earnings of user 123 are booked. Amounts go through book instead of being written into the
 * user's balances here.
 */
const digest = (typed: string) => bytesToHex(md5(utf8ToBytes(typed)))
const password = digest('yz123456')
const payPassword = digest('123456')

const region = { Province: '江苏省', City: '无锡市', Area: '滨湖区', Address: '湖滨路1号' }
const merchant = {
  IsBusiness: true,
  BusinessStatus: ReviewState.opened,
  max_ratio: 20,
  Lon: 120.266982,
  Lat: 31.562127,
}
/**
 * Spread before a row's own fields, so a row can still replace a part: user 105 sets AgentId to
 * 106 but keeps BAgentId at platformId.
 */
const manager = { IsShop: true, AgentId: platformId, BAgentId: platformId }

/**
 * Id and NickName are required because addPerson builds the mobile, the WeChat ids and the avatar
 * from them; a row states other fields just where they differ from the defaults.
 */
type Person = Partial<User> & { Id: number; NickName: string }

/**
 * Inviters are plain Ids that createUser does not look up, so a row may name a later one, as 105
 * does with 106.
 */
const people: Person[] = [
  {
    Id: platformId,
    NickName: '柚栈官方',
    IsAdmin: true,
    IsZhubo: true,
    ...merchant,
    MerchType: MerchantType.online,
    ShopName: '柚栈自营',
  },
  {
    Id: defaultMerchId,
    NickName: '柚见生活',
    ...merchant,
    MerchType: MerchantType.online,
    ShopName: '柚见生活馆',
    ...manager,
  },
  { Id: 25, NickName: '阿婆馄饨', ...merchant, MerchType: MerchantType.store, ShopName: '阿婆手工馄饨' },
  {
    Id: 900,
    NickName: '湖畔小店',
    ...merchant,
    MerchType: MerchantType.store,
    ShopName: '湖畔便利店',
    ...manager,
  },
  { Id: 38615, NickName: '澄露农场', ...merchant, MerchType: MerchantType.factory, ShopName: '澄露生态农场' },
  { Id: 123, NickName: '陈店长', ...manager, MemberLevel: 1, RecommendLevel: 2, ShopName: '陈姐优选' },
  { Id: 101, NickName: '林小柚', RealName: '林小柚', AgentId: 123, BAgentId: 123, WeiXin: 'linxiaoyou' },
  { Id: 102, NickName: '小满', Mobile: '', password: '', payPassword: '' },
  { Id: 104, NickName: '周合伙人', ...manager, MemberLevel: 4, RecommendLevel: 9, ShopName: '周周严选' },
  { Id: 105, NickName: '吴代理', ...manager, AgentId: 106, IsJoin: true, JoinLevel: 1, RecommendLevel: 1 },
  { Id: 106, NickName: '郑团长', ...manager, IsJoin: true, JoinLevel: 2, RecommendLevel: 5 },
  { Id: 107, NickName: '孙先生', AgentId: 123, BAgentId: 123, BusinessStatus: ReviewState.rejected },
  { Id: 108, NickName: '已关闭的账号', IsBlack: true },
]

const identityOf = (ReanName: string, NameNumber: string) => ({
  ReanName,
  NameNumber,
  SfzAdd: '江苏省无锡市滨湖区湖滨路1号',
  SfzZmimg: picture('card', '身份证人头面'),
  SfzGhimg: picture('card', '身份证国徽面'),
  SfzYxq: '20360501',
})

/**
 * Changes the given user in place and returns the same object, setting the name, the flag and the
 * identity together so that they agree.
 */
export const certify = (user: User, RealName: string, idNumber: string) =>
  Object.assign(user, { RealName, CertifiCation: true, identity: identityOf(RealName, idNumber) })

/** How the buyer came to each balance. */
const buyerBalances: [keyof Balances, amount: number, title: string][] = [
  ['Credit_balance', 2000, '余额充值'],
  ['Frozen_balance', 800, '消费金充值'],
  ['Credit_integral', 520, '每日任务'],
  ['Join_balance', 1288, '购物获得绿色积分'],
  ['ShareReward', 66.6, '创业补贴'],
  ['SDevote_integral', 28.8, '消费补贴'],
  ['MiaoShaCredit', 3000, '购买积分礼券'],
  ['SmsSurplusCount', 20, '通知套餐'],
  ['TelSurplusCount', 30, '通知套餐'],
]
/** What the store manager has earned. */
const managerBalances: typeof buyerBalances = [
  ['Credit_balance', 12_888.5, '推广佣金'],
  ['Frozen_balance', 320, '创业补贴转入'],
  ['Join_balance', 5666, '团队订单奖励'],
  ['ShareReward', 188.88, '创业补贴'],
  ['SDevote_integral', 36.5, '消费补贴'],
]
/** What came and went in the wallet, day after day since. */
const walletDays: [amount: number, title: string][] = [
  [-36.8, '购买商品'],
  [12.5, '推广佣金'],
  [-9.9, '门店消费'],
  [20, '订单退款'],
]

/**
 * The order of the spreads decides: general values first, then the region, then the person's own
 * fields. Id 101 gets the mobile 13900000101, while 102 keeps its empty mobile and passwords
 * because they come last. An Id must be unused, since createUser takes it as given. A MemberLevel
 * above 0 gets a membership end 300 days ahead; otherwise the year 0001 stands for none.
 */
export function addPerson(db: Db, person: Person): User {
  const { Id, NickName, ShopName } = person
  return createUser(db, {
    Mobile: String(13_900_000_000 + Id),
    password,
    payPassword,
    OpenId: `wx-${Id}`,
    Unionid: `union-wx-${Id}`,
    Avatar: picture('avatar', NickName),
    ShopLogo: ShopName ? picture('store', ShopName) : '',
    AgentVipTime: person.MemberLevel ? timeText(db.now() + 300 * 86_400_000) : '0001-01-01T00:00:00',
    PubNumberSubscribe: Id !== 102,
    createTime: timeText(db.now() - 90 * 86_400_000),
    ...region,
    ...person,
  })
}

export function startAccounts(db: Db) {
  for (const person of people) addPerson(db, person)
  startBuyer(db)
  const manager = db.users.find(({ Id }) => Id === 123)!
  // Runs after startBuyer has put db.daysAhead back to 0, so these rows are not booked in the
  // shifted past.
  for (const [balance, amount, title] of managerBalances) book(db, manager, balance, amount, title)
}

function startBuyer(db: Db) {
  const buyer = db.users.find(({ Id }) => Id === 101)!
  certify(buyer, '林小柚', '320211199003074525')
  Object.assign(buyer, {
    BirthDate: '1990-03-07',
    AliPayOpenId: 'ali-101',
    AUnionid: 'ali-101',
    MerchAlipayBind: JSON.stringify({ alipayId: '13900000101', name: '林小柚' }),
    MerchCash: JSON.stringify({
      BankName: '中国工商银行',
      Id: '',
      RealName: '林小柚',
      BankId: '',
      BankCard: '6222021103012345678',
    }),
  })
  // The opening balances are booked at day -46, which is still after the account's createTime, 90
  // days back.
  db.daysAhead = -46
  for (const [balance, amount, title] of buyerBalances) book(db, buyer, balance, amount, title)
  // The increment comes before the test, so the first row is booked at -45 and the last at -2.
  // That makes 44 rows, eleven rounds of walletDays at -14.2 each, or -156.2 in total against the
  // 2000 booked at the start.
  for (let day = 0; ++db.daysAhead < -1; day++) {
    const [amount, title] = walletDays[day % walletDays.length]!
    book(db, buyer, 'Credit_balance', amount, title)
  }
  // The loop ends with the shift at -1, so it has to be cleared for whatever runs next.
  db.daysAhead = 0

  const place = { UserId: 101, RealName: '林小柚', Mobile: buyer.Mobile, Sex: 0, ...region }
  // Address comes after the spread of place and so replaces the street line that region brought
  // in.
  const home = { ...place, Street: '蠡湖街道', Address: '湖滨路1号柚香苑3幢502室', IsDefault: 1 }
  add(db.addresses, { ...home, Lon: '', Lat: '', Type: AddressKind.ordinary })
  add(db.addresses, {
    ...place,
    Street: '',
    Address: '梁溪路28号',
    IsDefault: 0,
    Lon: '',
    Lat: '',
    Type: AddressKind.ordinary,
  })
  // Default as well, next to home: the two have different address kinds, and each kind has its own
  // default here.
  const office = { ...place, Street: '太湖街道', Address: '金融一街8号国联金融大厦12楼', IsDefault: 1 }
  add(db.addresses, { ...office, Lon: 120.30193, Lat: 31.49121, Type: AddressKind.sameCity })
}
