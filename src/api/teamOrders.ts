// The orders of a user's team, and those that earn a commission.
import type { OrderDetail, OrderFilter, OrderLine, OrderPage } from './orders'
import type { Paged, PageRequest } from './reply'

/** `Type` of the commission list. */
export const CommissionFilter = {
  all: 1,
  inTrade: 2,
  cancelled: 3,
} as const
export type CommissionFilter = (typeof CommissionFilter)[keyof typeof CommissionFilter]

/** `SType` of the commission list. */
export const CommissionBusiness = {
  storeManager: 1,
  goods: 2,
  parcels: 3,
  stores: 4,
  packages: 5,
  farm: 6,
  partners: 7,
} as const
export type CommissionBusiness = (typeof CommissionBusiness)[keyof typeof CommissionBusiness]

/** A row of the commission list: an order joined with one of its lines. */
export interface TeamOrder
  extends
    Pick<OrderDetail, 'OrderSn' | 'Status' | 'Price' | 'CreateTime' | 'PayTime' | 'FinishTime'>,
    Pick<OrderLine, 'GoodsId' | 'Thumb' | 'Title' | 'AgentId1' | 'Commission1'> {
  MerchId: number
  NickName: string
  WeiXin: string
  /** The buyer's chat. */
  ImUid: string
  /** Hides the buyer. */
  Privacy: boolean
  Commission2: number
  /** The reward of the first or second level has been claimed. */
  IsLingqu1: boolean
  IsLingqu2: boolean
  /** Reward eggs of the first and second level. */
  JiDanNum1: number
  JiDanNum2: number
}

export interface TeamOrderEndpoints {
  /** With `SType` it answers `TeamOrderList`, without it heads and lines. */
  'ShopInfo/GetTeamOrderListInfo': {
    takes: PageRequest & { UserId: number } & (
        { Type: OrderFilter } | { Type: CommissionFilter; SType: CommissionBusiness }
      )
    answers: Paged & Partial<OrderPage> & { TeamOrderList?: TeamOrder[] | null }
  }
}
