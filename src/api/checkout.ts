// Cart, new orders of goods, and paying an order of any kind.
import type { MemberAddressInfo } from './addressBook'
import type { Flag, FreightRule } from './goods'
import type { MerchantType } from './merchant'
import type { MaybeOutcome, Outcome } from './reply'
import type { GoodsOrderClaims, Signed } from './signedOrders'

// -- the cart

/** `Type` of `ShopInfo/UpdateCartInfo`. */
export const CartChange = { add: 1, setCount: 2 } as const
export type CartChange = (typeof CartChange)[keyof typeof CartChange]

/** `Type` of `ShopInfo/DeleteCartInfo`. */
export const CartAction = { remove: 2, select: 3 } as const
export type CartAction = (typeof CartAction)[keyof typeof CartAction]

/** A line of a purchase. Prices are of one piece, the chosen option's where there are options. */
export interface PurchaseLine {
  GoodsId: number
  /** The line kind that cart and order carry. */
  GoodsType: number
  MerchId: number
  Title: string
  Thumb: string
  /** The kind of goods. */
  Type: number
  NocomMission: number
  /** The chosen values as one text, shown and sent; empty without options. */
  OptionId: string
  OptionJson: string
  /** The count. */
  Total: number
  /** Percent that consumption funds may pay. */
  FrozenFree: number
  NewProductPrice: number
  NewCostPrice: number
  NewMarketPrice: number
  /** Grams of one piece. */
  NewWeight: number
  IsJinPin: Flag
  IsJoin: Flag
  IsJoinZero: Flag
  IsNineStatrs: Flag
  IsRecommend: Flag
  /** The goods' own exchange flag: it keeps its plain price in every buy mode. */
  ism: Flag
}

export interface CartLine extends PurchaseLine {
  Id: number
  /** Selected for the checkout. */
  Selected: Flag
  /** Pieces in stock. */
  GTotal: number
  /** Limits of one order; 0 is none. */
  MinBuy: number
  MaxBuy: number
  weight: number
}

export interface Shop {
  MerchId: number
  ShopLogo: string
  ShopName: string
  MerchType?: MerchantType
}

// -- the checkout

/** `Exchange_Rate` of an order where the server names none. */
export const defaultExchangeRate = 10_000

// -- paying

/**
 * `Type` of a WeChat or Alipay payment: what the order is for. An order of a store manager's level or
 * of a package sends that level's number or `Id` instead, and a catering order sends none.
 */
export const PayKind = {
  /** Gift vouchers, a member card, or the upgrade for choice goods. */
  credits: 1,
  goods: 5,
  cashier: 13,
  merchantFee: 20,
  /** The balance, or consumption funds. */
  topUp: 22,
  waybill: 23,
  eggSubscription: 27,
  eggs: 28,
  eggDispatch: 29,
} as const
export type PayKind = (typeof PayKind)[keyof typeof PayKind]

/** `paytype` in the query of the payment page. */
export const PayPageMethod = { wechat: 1, alipay: 2 } as const
export type PayPageMethod = (typeof PayPageMethod)[keyof typeof PayPageMethod]

/** An order's payment state, and the payer's balances. */
export interface ClickPayInfo {
  /** An `OrderStatus`. */
  Status: number
  /** Yuan that are due. */
  Amount: number
  Balance: number
  /** On the member card of the order's merchant. */
  Merchbalance: number
  /** Consumption funds. */
  Frozen_balance: number
  PayPwdStatus: boolean
  /** WeChat and Alipay are paid in the platform's mini program. */
  IsMiniPay: boolean
  MerchId: number
  /** The buyer's nickname when somebody else asks; empty for the buyer. */
  Temp_Data: string
  IsJoin?: Flag
  NinePrice?: number
  IsNineStatrs?: Flag
  IsRecommend?: Flag
  MemberShip?: Flag
}

interface ServicePayment {
  /** A `PayKind`, or a level's number; as a number or as text. */
  Type?: number | string
  OrderId: string
  /** `AppType` of the sign-in record. */
  PayType: number
  OpenId: string | null | undefined
  /** Yuan that the balance pays. */
  dikouprice?: number
}

/** `Pwd` is the MD5 digest of the pay password. */
interface WalletPayment {
  UserId: number
  Pwd: string
}

/** From this `Type` of `BuySuccess` on it reports goods; below it, a membership. */
export const goodsPurchaseType = 5

export interface BoughtInfo {
  Price: number
  LevelName: string | null
}

/** Either record may be missing, or both. */
export interface BuySuccess {
  Type: number
  body?: string | null
  MemberBuySuccessInfo?:
    | (BoughtInfo & {
        /** Its lines are separated by the two characters "/n". */
        MemberDescription?: string | null
        /** When the membership ends. */
        AgentVipTime?: string | null
      })
    | null
  GoodsBuySuccessInfo?:
    (BoughtInfo & { PayType: number; OrderSn?: string | null; PayTime?: string | null }) | null
}

export interface CheckoutEndpoints {
  'ShopInfo/GetCartInfo': {
    takes: { UserId: number }
    answers: Outcome & { CartInfo: { CartInfoChild: CartLine[] | null; CartInfoMain: Shop[] | null } | null }
  }
  /** Adds to a line or sets its count. A caller sends '' for the fields that it has no use for. */
  'ShopInfo/UpdateCartInfo': {
    takes: {
      Type: CartChange
      UserId: number
      GoodsId: number
      MerchId: number
      Total: number
      GoodsType: number
      weight: number
      OptionJson: string
      OptionId: string
      MarketPrice: number | ''
      MemberLevel: number
      Selected: 1 | ''
      SelectedAdd: 1 | ''
      IsNewStore: number | ''
      NewOptionJson?: string
      NewOptionId?: string
      PUserId?: number
      POrderSn?: string
    }
    answers: MaybeOutcome
  }
  /** Deletes the lines of `IdList` (joined by ","), or selects or unselects one. */
  'ShopInfo/DeleteCartInfo': {
    takes: { UserId: number; Type: CartAction; IdList: string; Selected: 0 | 1 }
    answers: object
  }

  /** Freight rules, default address and balances for the checkout. The lists are joined by ",". */
  'ShopInfo/GetFirmOrderInfo': {
    takes: {
      UserId: number
      IdList: string | number
      BuyNumList: string | number
      OptionIdList: string
      ordergoodsid?: 0
      invite?: 0
    }
    answers: {
      FirmOrderInfo: FreightRule[] | null
      /** The default address. */
      AddressListInfo: MemberAddressInfo | null
      Exchange_Rate: number
      /** As `IsMiniPay` of `ClickPayInfo`. */
      isapp: boolean
      /** The balances come only beside an address. */
      Credit_balance?: number
      Frozen_balance?: number
      MiaoShaCredit?: number
      PayPwdStatus?: boolean
    }
  }
  /** Places an order of goods; `CommInfo` is its number. */
  'ShopInfo/GetBuyOrderInfo': {
    takes: Signed<'OrderInfo'> & { ism: number; ismorder: string }
    signs: GoodsOrderClaims
    answers: Outcome & { CommInfo: string }
  }

  'ShopInfo/GetMyOrderClickPayInfo': {
    takes: { UserId: number; OrderSn: string }
    answers: Outcome & ClickPayInfo
  }
  /** Pays from the balance. */
  'UserInfo/GetBalancePayInfo': { takes: WalletPayment & { OrderId: string }; answers: Outcome }
  /** Pays from consumption funds. */
  'UserInfo/GetFBalancePayInfo': { takes: WalletPayment & { OrderId: string }; answers: Outcome }
  /** Pays from the member card. */
  'ShopInfo/GetMerchBalancePayInfo': { takes: WalletPayment & { OrderSn: string }; answers: Outcome }
  /** Prepares the order that the phone hands to WeChat Pay. */
  'UserInfo/GetWeChatPayInfo': {
    takes: ServicePayment & { MerchId?: number }
    answers: Outcome &
      Record<'appid' | 'partnerid' | 'prepayid' | 'wx_package' | 'noncestr' | 'timestamp' | 'sign', string>
  }
  /** `Temp_Data` is the signed order text for Alipay. */
  'UserInfo/GetAliPayInfo': {
    takes: ServicePayment & { IsAlipayWeb?: number }
    answers: Outcome & { Temp_Data: string }
  }
  /** Cancels a prepared payment; the order stays due. */
  'UserInfo/GetCancelPayInfo': { takes: { OrderId: string }; answers: object }
  /** What a paid order was for. `Result` may also be the number 1. */
  'UserInfo/GetMemberBuySuccess': { takes: { OrderId: string }; answers: Outcome & BuySuccess }
}
