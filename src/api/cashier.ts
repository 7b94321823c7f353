// Paying in a store: the cashier, collecting by member code, and the merchant's cashier settings.
import type { Flag } from './goods'
import type { Outcome } from './reply'
import type { LineKind, Signed } from './signedOrders'

/** One step of a tier list. `persent` is a percentage or a gift in yuan, depending on the list. */
export interface RateTier {
  /** The threshold in yuan. */
  money: string | number
  persent: string | number
}

/** A merchant's tier lists. Each travels as the JSON text of a `RateTier[]`, with rising thresholds. */
export const tierLists = [
  'DistriBution', // percent of a bill that the payer earns
  'MemberShip', // gift in yuan for a top-up of the member card
  'ConsumeFree', // gift in yuan for a member's bill
  'FrozenFree', // percent of a bill that consumption funds may pay
  'JoinFree', // percent of a bill that the start-up subsidy may pay
] as const
export type TierList = (typeof tierLists)[number]

/** The highest bill, in yuan. */
export const billLimit = 50_000

/** A merchant's cashier, with the balances of the user who pays. */
export interface EntityPayInfo extends Record<'DistriBution' | 'FrozenFree' | 'ConsumeFree', string | null> {
  Title: string
  /** Coins per yuan. */
  Exchange_Rate: number
  Credit_balance: number
  Frozen_balance: number
  MiaoShaCredit: number
  Credit_integral: number
  /** The merchant takes part in distribution. */
  Isopen_Commission: Flag
  /** The service fee in percent; above 0 it sets the subsidy in place of `DistriBution`. */
  InCome: number
  /** The merchant gives packages of the 柚商 scheme with payments. */
  IsJoin: Flag
  /** The payer is a member of that scheme. */
  UIsJoin: Flag
  /** The payer holds the green package, and has introduced `LvseNum` customers. */
  IsLvse: Flag
  LvseNum: number
  /** The merchant takes part in the boutique zone. */
  IsJinPin: Flag
}

/** The amounts of a bill as both kinds of order carry them. */
export interface BillAmounts {
  OrderPrice: number
  /** The part that earns no discount, as it was typed. */
  NoPrice: number | string
  /** The rest. */
  Money: number
  /** Left to pay after consumption funds. */
  PayMoner: number
}

/** `OrderType` of a cashier order: how the payer came to the cashier. */
export const CashierEntry = { code: 0, storePage: 1 } as const
export type CashierEntry = (typeof CashierEntry)[keyof typeof CashierEntry]

/** `mtype` of the page with a merchant's codes: those of the shop alone, or with the collection code. */
export const ShopCodes = { shop: 0, withCollection: 1 } as const
export type ShopCodes = (typeof ShopCodes)[keyof typeof ShopCodes]

export interface CashierPayOrder
  extends BillAmounts, Record<`${'AgentId' | 'Commission'}${1 | 2 | 3}`, number> {
  /** The digest of the pay password where nothing is left to pay, else empty. */
  Pwd: string
  PayType: number
  ShopName: string
  Deduction: 0
  DeductCredit1: 0
  Exchange_Rate: number
  /** The `Id` of the chosen package; 0 is none. */
  JoinLevel: number
  /** The inviter into the merchant's scheme; 0 is none. */
  AgentId: number
  MerchId: number
  OrderType: (typeof CashierEntry)[keyof typeof CashierEntry]
  UserId: number
}

export interface CollectionOrder extends BillAmounts {
  /** The scanned text of the customer's code. */
  authCode: string
  IsMemberLevel: typeof LineKind.collection
  ShopName: string
  MerchId: number
}

/** `Type` of `StoreInfo/Receivables`. */
export const collectByCode = 4

/** `CodeSuccess` of a member code. */
export const PayCodeState = { unused: 0, used: 1 } as const

export interface MemberCode {
  PaymentCode: string
  Credit_balance: number
  Credit_integral: number
  Merchbalance: number
  Frozen_balance: number
  OrderSn: string
  PayPrice: number
}

/** `Status`: the cashier takes payments. `IsJifenQuan`: points exchange. The others as in `EntityPayInfo`. */
export const cashierSwitches = ['Status', 'Isopen_Commission', 'IsJoin', 'IsJinPin', 'IsJifenQuan'] as const
export type CashierSwitch = (typeof cashierSwitches)[number]

type CashierTexts = Record<'Title' | 'MerchName' | 'ManageTel' | TierList, string>

export interface EntityBasicDateInfo extends CashierTexts, Record<CashierSwitch, Flag> {
  Id: number
  /** The member gift in yuan. */
  GiftAmount: number
}

export interface CashierEndpoints {
  'StoreInfo/GetEntityPayInfo': {
    takes: { MerchId: number | string; UserId: number; Type?: number | string }
    answers: Outcome & EntityPayInfo
  }
  /** Creates a cashier order; `CommInfo` is its number. */
  'StoreInfo/Payment': {
    takes: Signed<'PayInfo'>
    signs: { json_Order: CashierPayOrder }
    answers: Outcome & { CommInfo: string }
  }
  /** Charges the owner of a member code; `Temp_Data` is the number of the paid order. */
  'StoreInfo/Receivables': {
    takes: Signed<'PayInfo'> & { Type: typeof collectByCode }
    signs: { json_Order: CollectionOrder }
    answers: Outcome & { Temp_Data: string }
  }
  /** Issues a new member code, which ends the last one. `MerchId` 0: valid at any merchant. */
  'PayInfo/PayObtain': { takes: { UserId: number; MerchId: number }; answers: Outcome & MemberCode }
  /** Whether the user's current code has been used, and for which order. */
  'PayInfo/PayGain': {
    takes: { UserId: number }
    answers: Outcome & { CodeSuccess: number; CodePass: number; OrderSn: string; MerchId: number }
  }
  /** The merchant's own cashier; `null` before it is set up. */
  'ShopInfo/GetEntityBasicDateInfo': {
    takes: { MerchId: number }
    answers: Outcome & {
      EntityBasicDateInfo: EntityBasicDateInfo | null
      /** The merchant has an own payment account, whose distribution needs `profit_sharing`. */
      IsMerchPay: boolean
      profit_sharing: boolean
      /** The highest percent of a distribution step; 0 while split payments are not opened. */
      max_ratio: number
    }
  }
  /** Writes the whole record; an empty `Id` creates it. */
  'ShopInfo/UpdateEntityCashierBasicSetInfo': {
    takes: CashierTexts &
      Record<CashierSwitch, '0' | '1'> & {
        Id: number | ''
        UserId: string
        GiftAmount: string
        Invoice: '0'
        level: '1'
        Printer_Status: '0'
      }
    answers: Outcome
  }
}
