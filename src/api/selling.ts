// The selling centre. Its one endpoint for trade actions also carries the transfers between members.
import type { Outcome } from './reply'

/** `Type` of `StoreInfo/GetOrderChuliInfo`. */
export const TradeAction = {
  transferFunds: 5,
  transferBalance: 9,
  transferVouchers: 15,
} as const
export type TradeAction = (typeof TradeAction)[keyof typeof TradeAction]

/** `PUserId` receives `Price`; `Pwd` is the digest of the pay password. */
interface Transfer {
  PUserId: number
  Pwd: string
  Price: number | string
}

/** What each action takes besides `UserId` and `Type`. */
export interface TradeFields {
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
