// The selling centre. Its one endpoint for trade actions also carries the transfers between members.
import type { Outcome } from './reply'

/** `Type` of `StoreInfo/GetOrderChuliInfo`. */
export const TradeAction = {
  cancel: 0,
  payFromFunds: 1,
  /** The seller confirms that the buyer's money has arrived. */
  confirmPayment: 2,
  consign: 3,
  pickUp: 4,
  transferFunds: 5,
  consignSplit: 6,
  /** Turns a listing into selling points, with which its goods are picked up. */
  turnIntoPoints: 7,
  report: 8,
  transferBalance: 9,
  restartZone: 10,
  takeOffSale: 11,
  putOnSale: 12,
  destroy: 13,
  shipForPoints: 14,
  transferVouchers: 15,
} as const
export type TradeAction = (typeof TradeAction)[keyof typeof TradeAction]

/** `Type` of a reward notice. */
export const RewardKind = { newcomer: 1, selling: 2, consumerMerchant: 3 } as const

/** A member's reward, as the ticker announces it. */
export interface RewardNotice {
  Avatar: string
  RealName: string
  /** A `RewardKind`; an unknown one counts as selling. */
  Type: number
  /** In yuan. */
  Price: number
}

/** `PayType` of a report. */
export const ReportReason = { unreachable: 1, wrongAmount: 2, nothingReceived: 3 } as const
export type ReportReason = (typeof ReportReason)[keyof typeof ReportReason]

/** `Code` of a consignment that the consumption funds don't cover. */
export const fundsShortCode = '22100'

interface OnOrder {
  OrderSn: string
}

/** A listing has no order number: `OrderSn` is its `Id`. */
interface OnListing {
  OrderSn: number | string
}

export type PickUpAddress = Record<
  'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Street' | 'Address',
  string
>

/** `PUserId` receives `Price`; `Pwd` is the digest of the pay password. */
interface Transfer {
  PUserId: number
  Pwd: string
  Price: number | string
}

/** What each action takes besides `UserId` and `Type`. `PayType` is never a pay method here. */
export interface TradeFields {
  [TradeAction.cancel]: OnOrder
  [TradeAction.payFromFunds]: OnOrder & { PayType: 0; Pwd: string }
  [TradeAction.confirmPayment]: OnOrder
  [TradeAction.consign]: OnOrder
  [TradeAction.pickUp]: OnOrder & PickUpAddress
  [TradeAction.consignSplit]: OnOrder & { PayType: 2 }
  [TradeAction.turnIntoPoints]: OnListing
  [TradeAction.report]: OnOrder & { PayType: ReportReason }
  /** `PayType` is the zone, 1 to 3. */
  [TradeAction.restartZone]: { PayType: number }
  [TradeAction.takeOffSale]: OnListing
  [TradeAction.putOnSale]: OnListing
  /** `PayType` is the record's `Id`; a listing has no `OrderSn`. */
  [TradeAction.destroy]: Partial<OnOrder> & { PayType: number }
  [TradeAction.shipForPoints]: OnOrder
  [TradeAction.transferFunds]: Transfer
  [TradeAction.transferBalance]: Transfer
  [TradeAction.transferVouchers]: Transfer
}

export type TransferAction = (typeof TradeAction)['transferFunds' | 'transferBalance' | 'transferVouchers']

/** The `info` of the transfer pages. */
export interface TransferRecipient {
  Name: string
  Mobile: string
  /** The user's `Id`. */
  LoginAuthId: number
}

export interface SellingEndpoints {
  'StoreInfo/GetOrderChuliInfo': {
    takes: { [Type in TradeAction]: { UserId: number; Type: Type } & TradeFields[Type] }[TradeAction]
    answers: Outcome
  }
}
