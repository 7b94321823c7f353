// The merchant's counters, profile and customers.
import type { Outcome, Paged, PageRequest } from './reply'

/** `Type` of the counters for a micro merchant (小微商家), who has no cashier and no physical store. */
export const microMerchant = 0

/** `Type` of `ShopInfo/GetMyCustomerBuyListInfo`. */
export const CustomerKind = { all: 1, members: 3 } as const

export interface ShopCounts {
  TodayDealCount: number
  TodayDealPrice: number
  Merch_balance: number
  CustomerNum: number
  /** The cashier is open. */
  CStatus: boolean
  /** The start-up subsidy that a claim pays today. */
  ShareReward: number
  IsJoin: boolean
  IsBoss: boolean
  LevelName: string | null
  /** The kind of merchant; see `microMerchant`. */
  Type: number
  /** The percent of fee sharing (分账); 0 until it is opened. */
  max_ratio: number
}

export interface ShopOrderCounts {
  UnPay: number
  UnSend: number
  UnReceived: number
  /** After-sales. */
  Exchange: number
  /** The user has clocked in today. */
  IsJihuo: boolean
  MiaoShaCredit: number
}

export interface MerchantProfile {
  ShopLogo: string | null
  ShopName: string | null
  /** The shop's contact mobile. */
  Cbtel: string | null
  /** The shop's customer-service account on WeChat; empty while it has none. */
  open_kfid: string | null
  /** Fee sharing in percent, on WeChat and on Alipay. */
  max_ratio: number
  Alipay_ratio: number
}

/** What every list of people has. */
export interface ListedPerson {
  Id: number
  Avatar: string | null
  RealName: string | null
  NickName: string | null
  LevelName: string | null
  Mobile: string | null
  /** Last online. */
  LastTime: string | null
  /** 0 or missing: not followed. */
  IsFollow?: number
  ImId: string | null
}

export interface Customer extends ListedPerson {
  IsShop: boolean
  /** When the customer joined, and last bought; shown as they come. */
  BuyDate: string | null
  RecentBuyDate: string | null
  /** The member card's balance at this merchant. */
  Credit_balance: number
}

export interface Teammate extends ListedPerson {
  Remarks: string | null
}

type PeopleRequest = PageRequest & { Condition: string; Type: number; UserId: number }

interface TeammateList {
  takes: PeopleRequest
  answers: Outcome & Paged & { MyDisciplesInfo: Teammate[] | null }
}

/** `Type` of `UserInfo/GetMyJoinUserInfo`. */
export const ShopTeammates = { managers: 0, directAgents: 1, furtherAgents: 2, bosses: 3 } as const

/** `Type` of `UserInfo/GetMyDisciplesInfo`. */
export const Teammates = { direct: 1, further: 2, temporary: 3 } as const

interface ServiceAccountChange {
  takes: { name: string; media_id: string }
  answers: Outcome
}

export interface MerchantCentreEndpoints {
  'ShopInfo/GetShopCountInfo': { takes: { MerchId: number; EType: 2 }; answers: Outcome & ShopCounts }
  'ShopInfo/GetOrderNumInfo': { takes: { Type: 3; UserId: number }; answers: Outcome & ShopOrderCounts }
  'StoreInfo/GetMerchInfo': { takes: { ExtensionCode: string }; answers: Outcome & MerchantProfile }
  /** Sets up the shop's customer-service account. */
  'WeChatWeb/AddKefu': ServiceAccountChange
  /** Renames it. */
  'WeChatWeb/XiuKefu': ServiceAccountChange
  'ShopInfo/GetMyCustomerBuyListInfo': {
    takes: PeopleRequest
    answers: Outcome & Paged & { MyCustomerBuyListInfo: Customer[] | null }
  }
  /** Those who joined the 柚商 scheme under the user. */
  'UserInfo/GetMyJoinUserInfo': TeammateList
  /** Those whom the user invited. */
  'UserInfo/GetMyDisciplesInfo': TeammateList
}
