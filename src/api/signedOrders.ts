// New orders travel signed. Such an endpoint takes `Signed`, and names the claims of its token in `signs`.

export type TokenField = 'OrderInfo' | 'PayInfo' | 'StoreBuyInfo'

/** The token under the endpoint's own field name, a nonce, and a digest over both. */
export type Signed<Field extends TokenField> = Record<Field | 'UUID' | 'SHA256Value', string>

/** `IsMemberLevel`: the kind of an order line. Goods of any other `GoodsType` keep that number. */
export const LineKind = {
  goodsType2: 0,
  goodsType3: 2,
  goodsType1: 3,
  collection: 5,
  catering: 7,
  eggDispatch: 23,
} as const

type Numbers<Name extends string> = Record<Name, number>

/** `DeductCredit4` is what consumption funds pay of the whole order; the others are 0. */
type Deductions = Numbers<`DeductCredit${1 | 2 | 3 | 4}`>

type Switches = Numbers<'IsPackage' | 'Isverify' | 'IsvirtualSend'>

/** One shop's part of an order. */
export interface GoodsOrderPart
  extends
    Deductions,
    Switches,
    Numbers<'OldDispatchPrice' | 'TaskDiscountPrice' | 'LotteryDiscountPrice' | 'SeckillDiscountPrice'>,
    Numbers<'DeductEnough' | 'MerchDeductEnough' | 'CouponPrice' | 'IsDiscountPrice' | 'BuyAgainPrice'> {
  MerchId: number
  Price: number
  /** After the member discount. */
  GoodsPrice: number
  /** Freight. */
  DispatchPrice: number
  DiscountPrice: number
  /** Gift vouchers that pay the goods. */
  DeductPrice: number
  Remark: string
}

export interface GoodsOrderHead
  extends
    Deductions,
    Switches,
    Numbers<'IsJoin' | 'IsCloudGood' | 'IsNineStatrs'>,
    Record<'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Street' | 'Address', string> {
  /** MD5 digest of the pay password; empty where none is asked for. */
  Pwd?: string
  UserId: number
  /** The referrer; 0 is none. */
  AgentId: number
  /** Left to pay in money. */
  Price: number
  /** Before the member discount. */
  GoodsPrice: number
  DiscountPrice: number
  Exchange_Rate: number
  MerchList: GoodsOrderPart[]
}

export interface GoodsOrderLine
  extends
    Numbers<`${'AgentId' | 'Commission' | 'IsFinishShare'}${1 | 2 | 3}`>,
    Numbers<'Commission4' | 'glodPrice' | 'remarchPrice'> {
  GoodsId: number
  MerchId: number
  /** A `LineKind`. */
  IsMemberLevel: number
  OptionJson: string
  OptionName: string
  Total: number
  Price: number
  ProductPrice: number
  MemberPrice: number
  /** The margin of one piece. */
  ActualPrice?: number
  GoodsDiscountPrice: number
}

export interface GoodsOrderClaims {
  json_Order: GoodsOrderHead
  json_OrderChild: GoodsOrderLine[]
}
