// Making users, finding them, and the record that the app keeps of the signed-in one.
import type { UserInfo } from '@/api/account'
import { MerchantType } from '@/api/merchant'
import { ReviewState } from '@/api/onboarding'
import { byId, timeNow, type Db } from '../core/db'
import { outgoing } from '../core/fields'
import { levelName, memberLevels, membershipEnd, schemeLevels } from '../levels/levels'
import type { User } from './userRecords'

export const inviteCodeBase = 800_000_000

/** Without an `Id` in `fields`, the user gets the next free one. */
export function createUser(db: Db, fields: Partial<User> = {}): User {
  const Id = fields.Id ?? Math.max(100_000, ...db.users.map((user) => user.Id)) + 1
  const user: User = {
    Id,
    ExtensionCode: `yz${Id}`,
    Mobile: '',
    NickName: '',
    Avatar: '',
    RealName: '',
    WeiXin: '',
    BirthDate: '',
    Province: '',
    City: '',
    Area: '',
    Address: '',
    Lat: 0,
    Lon: 0,
    ShopName: '',
    ShopLogo: '',
    Describe: '',
    Company: '',
    CompanyId: 0,
    Terminal: 5,
    ImUid: `im${Id}`,
    OpenId: '',
    Unionid: '',
    AliPayOpenId: '',
    AUnionid: '',
    DUnionid: '',
    KOpenId: '',
    Workuserid: '',
    CertifiCation: false,
    MerchAlipayBind: '',
    MerchCash: '',
    PubNumberSubscribe: false,
    Privacy: false,
    Message: '[0,1,2,3,4,5,6,7]',
    AgentId: 0,
    BAgentId: 0,
    IsShop: false,
    MemberLevel: 0,
    RecommendLevel: 0,
    AgentVipTime: '0001-01-01T00:00:00',
    IsJoin: false,
    JoinLevel: 0,
    IsJinPin: false,
    IsBusiness: false,
    BusinessStatus: ReviewState.none,
    MerchType: MerchantType.none,
    max_ratio: 0,
    IsAdmin: false,
    IsZhubo: false,
    IsBlack: false,
    password: '',
    payPassword: '',
    balances: {
      Credit_balance: 0,
      Frozen_balance: 0,
      Credit_integral: 0,
      Join_balance: 0,
      Merch_balance: 0,
      ShareReward: 0,
      SDevote_integral: 0,
      MiaoShaCredit: 0,
      SmsSurplusCount: 0,
      TelSurplusCount: 0,
    },
    monthPoints: 0,
    pointsMonth: '',
    farmPoints: 0,
    farmOwner: false,
    sellingAgent: 0,
    schemeAgents: {},
    pushId: '',
    createTime: timeNow(db),
    ...fields,
  }
  db.users.push(user)
  return user
}

export const byMobile = (db: Db, mobile: string) =>
  mobile ? db.users.find((user) => user.Mobile === mobile) : undefined

/** A person by what users type: an invitation code or a mobile. */
export function findPerson(db: Db, typed: string): User | undefined {
  return /^8\d{8}$/.test(typed) ? byId(db.users, Number(typed) - inviteCodeBase) : byMobile(db, typed)
}

/** Who earns from the user's orders: the user, if a store manager, then the inviters above. */
function agentsOf(db: Db, user: User): UserInfo['AgentThreeLevel'] {
  const first = user.IsShop ? user : byId(db.users, user.AgentId)
  const second = first && byId(db.users, first.AgentId)
  return {
    AgentId1: first?.Id ?? 0,
    AgentId1_MemberLevel: first?.MemberLevel ?? 0,
    AgentId2: second?.Id ?? 0,
    AgentId3: second?.AgentId ?? 0,
  }
}

/** The user as every page of the app reads it: without passwords and balances. */
export function userRecord(db: Db, user: User): UserInfo {
  return {
    ...outgoing(user),
    AgentVipTime: membershipEnd(user),
    max_ratio: user.max_ratio,
    AgentAvatar: byId(db.users, user.AgentId)?.Avatar ?? '',
    AgentThreeLevel: agentsOf(db, user),
    Webhost: db.host,
    PwdStatus: !!user.password,
    PayPwdStatus: !!user.payPassword,
    LevelInfo: memberLevels,
    LevelName: levelName(user.MemberLevel),
    JoinInfo: schemeLevels,
  }
}
