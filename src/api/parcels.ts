// Sending parcels: quotes, waybills, warehouses and the help centre.
import type { NoFields, Outcome } from './reply'
import type { Signed } from './signedOrders'

/** `channelTag`: the kind of carriers that are asked. */
export const CarrierKind = { express: '智能', station: '驿站', heavy: '重货' } as const
export type CarrierKind = (typeof CarrierKind)[keyof typeof CarrierKind]

/** A waybill's `Status`. Every value above `paid` means that the carrier has the parcel. */
export const WaybillStatus = { refunded: -1, due: 0, paid: 1, collected: 2 } as const

/** A waybill's `typeCode`. Empty before the carrier knows of it; sometimes sent as a number. */
export const Progress = {
  exception: '0',
  awaitingPickup: '1',
  inTransit: '2',
  signedFor: '3',
  refused: '4',
  cancelled: '99',
} as const

/** `diffStatus`: whether an overweight difference is to be paid. */
export const Difference = { none: 0, due: 1 } as const

/** `type` of the parcel page: the forms for three kinds of carriers, the user's waybills, the freight query. */
export const ParcelTab = { pickup: 1, station: 2, heavy: 3, waybills: 4, freight: 5 } as const
export type ParcelTab = (typeof ParcelTab)[keyof typeof ParcelTab]

/** `Type` of `zadadoz/searchorder`. */
export const WaybillTab = {
  all: 1,
  awaitingPickup: 2,
  inTransit: 3,
  signedFor: 4,
  cancelled: 5,
  differenceDue: 6,
} as const
export type WaybillTab = (typeof WaybillTab)[keyof typeof WaybillTab]

/** `Type` of `zadadoz/helpkuaidi`. */
export const HelpTopic = { parcels: 20, scheme: 21, stores: 22, selling: 23, openingShop: 28 } as const
export type HelpTopic = (typeof HelpTopic)[keyof typeof HelpTopic]

/** The `code` of a successful `CodedReply`. */
export const codeOfSuccess = 1

/** The highest value that can be insured, in yuan. */
export const mostInsured = 20_000

/** In place of `Result`; `result` is the payload as JSON text. */
export interface CodedReply {
  code: string | number
  result: string
}

export type Coordinate = number | string

type AddressPart = 'Province' | 'City' | 'County' | 'Town' | 'Location' | 'Address'

/** `Town` is the street, `Location` the rest of the address, `Address` the whole of it as one text. */
export type Parties = Record<
  'sender' | 'senderMobile' | 'receiver' | 'receiverMobile' | `${'sender' | 'receive'}${AddressPart}`,
  string
> &
  Record<'senderLat' | 'senderLng' | 'receiveLat' | 'receiveLgt', Coordinate>

/** Centimetres; 0 is not given. */
export type Dimensions = Record<'vloumLong' | 'vloumWidth' | 'vloumHeight', number>

/** Everything that a quote depends on. */
export interface Shipment extends Parties, Dimensions {
  channelTag: CarrierKind
  /** Kilograms. */
  weight: number
  packageCount: number
}

/** Amounts are the carrier's own, in yuan for one package. */
export interface CarrierQuote {
  channelId: string
  /** The carrier's name. */
  tagType: string
  channelLogoUrl: string
  totalFreight: number
  /** For each kilogram after the first. */
  priceMore: number
  /** The list price. */
  originalPrice: number
  allowInsured: boolean
  /** Notes on sending with this carrier, as HTML. */
  channelExplain?: string
  channel: string
}

export interface KuaidiLevelInfo {
  /** The user has ordered before, so the first-order discount is used up. */
  KuaiDiSD: boolean
  /** Waybills won by sharing, and their target. */
  KuaiDiNum: number
  UpKuaiDiNum: number
  LevelName: string
  /** A promotion to show as a notice. */
  Article_Title?: string
  Resp_Img?: string
  Content?: string
  Url?: string
}

export interface WaybillClaims extends Shipment {
  LoginAuthId: number
  ShareId: number
  channelId: string
  tagType: string
  itemName: string
  senderCompany: ''
  receiveCompany: ''
  /** The insurance premium. */
  insured: number
  pickupStartTime: string | null
  pickupStopTime: string | null
  billRemark: string
  /** The total. */
  Price: number
  Costprice: number
  Markuprice: number
  /** The member benefit. */
  VipPrice: number
  priceMore: number
  waybill: ''
  third_logistics_id: ''
  third_logistics_name: ''
  distance: ''
  /** The shop order that this parcel ships. */
  SOrderSn: string
}

/** A row of the list. */
export interface Waybill {
  Id: number
  /** The order that pays it. */
  OrderSn: string
  /** The carrier's number; may be empty. */
  waybill: string
  /** The platform's number. */
  shopbill: string
  channelId: string
  tagType: string
  /** A `WaybillStatus`. */
  Status: number
  /** A `Progress`. */
  typeCode: string | number | null
  /** A `Difference`. */
  diffStatus: number
  diffPrice: number
  diffOrderSn: string
  Price: number
  /** What it earns: consumption subsidy, in yuan. */
  VipPrice: number
  /** Its points were claimed. */
  Islinqu: boolean
  sender: string
  senderCity: string
  receiver: string
  receiveCity: string
  courierName: string
  courierPhone: string
  /** The carrier's remark. */
  comments: string
  createTime: string
  pickupStartTime: string | null
}

export interface WaybillDetail
  extends
    Omit<Waybill, 'diffOrderSn' | 'Islinqu' | 'senderCity' | 'receiveCity' | 'pickupStartTime'>,
    Dimensions,
    Pick<Parties, 'senderMobile' | 'senderAddress' | 'receiverMobile' | 'receiveAddress'> {
  /** Why the order failed at the carrier. */
  closereason: string
  is_repay: boolean
  repay_status: string
  repay_remark: string
  repay_time: string
  /** The state in words. */
  type: string
  itemName: string
  packageCount: number
  weight: number
  /** As measured at the station. */
  realWeight: number
  volume: number
  /** The weight that is charged. */
  calWeight: number
  /** Here the declared value; the premium is `freightInsured`. */
  insured: number
  freightInsured: number
  /** The packing fee. */
  freightHaocai: number
  changeBillFreight: number
  /** Paid beside `Price`. */
  DeductCredit: number
  billRemark: string
}

export interface TrackStep {
  time: string
  desc: string
}

/** `sender` and `senderMobile` are the warehouse's contact, who receives. */
export interface Warehouse {
  id: number
  sender: string
  senderMobile: string
  province: string
  city: string
  county: string
  town?: string | null
  location: string
  Lat: Coordinate
  Lon: Coordinate
}

export interface ParcelsEndpoints {
  'zadadoz/getkuaidilevel': { takes: { UserId: number; Shareid: number }; answers: KuaidiLevelInfo }
  /** `result`: a list of `CarrierQuote`. */
  'zadadoz/checkinsert': { takes: Shipment & { insured: number; billRemark?: string }; answers: CodedReply }
  /** `Json` is the new order's number. */
  'zadadoz/insertorder': {
    takes: Signed<'OrderInfo'>
    signs: WaybillClaims
    answers: Outcome & { Json: string }
  }
  'zadadoz/searchorder': {
    takes: { Type: WaybillTab; UserId: number; PageIndex: number; Condition: string }
    answers: Outcome & { KuaidiInfo: Waybill[] | null }
  }
  /** `guiji`: the `TrackStep`s as JSON text, the oldest first. */
  'zadadoz/chakanorder': {
    takes: Record<'Id' | 'waybill' | 'shopbill', string>
    answers: Outcome & { Kuaidiorder: WaybillDetail[] | null; guiji: string | null }
  }
  /** Cancels a waybill. */
  'zadadoz/chexiaokddan': {
    takes: Pick<Waybill, 'Id' | 'waybill' | 'shopbill'> & { UserId: number; closereason: string }
    answers: Outcome
  }
  /** `result`: a list of `Warehouse`. */
  'zadadoz/getadress': { takes: NoFields; answers: CodedReply }
  'zadadoz/helpkuaidi': {
    takes: { Type: number | string }
    answers: Outcome & { helptext: { Id: number; Article_Title: string }[] | null }
  }
}
