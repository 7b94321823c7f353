// Ordering food at a store: its menu, the cart there, and the signed order.
import type { MemberAddressInfo } from './addressBook'
import type { Flag } from './goods'
import type { MerchantType } from './merchant'
import type { OrderSubtype } from './orders'
import type { Outcome } from './reply'
import type { LineKind, Signed } from './signedOrders'
import type { CashierGoods, CategoryName } from './storeGoods'

/** `key` in the query of the menu and the order page. */
export const ServiceMode = { dineIn: 0, pickup: 1, delivery: 2 } as const
export type ServiceMode = (typeof ServiceMode)[keyof typeof ServiceMode]

/** `GoodsType` of a cart line from a store's menu. */
export const menuGoodsType = 6

/** `Type` of `StoreInfo/DeleteStoreCartInfo`. */
export const wholeCart = 1

/** The store offers dine-in, pickup, delivery. */
export type ServiceSwitches = Record<'TangFood' | 'SelfTaking' | 'IsOutFood', Flag>

/** Merchants type these in, so they may arrive as text. */
type Numeric = number | string | null

interface StorePlace {
  StoreName: string
  Address: string
  Lat: Numeric
  Lng: Numeric
}

export interface MerchStoreBasicInfo extends StorePlace, ServiceSwitches {
  ShopName: string
  /** The minimum order in yuan. */
  Delivery: Numeric
  DeliveryFree: Flag
  DeliveryCost: Numeric
  /** The box fee; the menu shows it, but no order carries it. */
  BoxPrice: Numeric
  /** 0 for a store that belongs to no brand. */
  BrandId: number
}

/** A line of the cart at a store. `Id` is the dish's; the prices are those of the chosen option. */
export interface CartDish extends Pick<
  CashierGoods,
  'Id' | 'Title' | 'image' | 'CategoryId' | 'Content' | 'ProductPrice' | 'CostPrice'
> {
  /** The count. */
  shopCount: number
  /** Goes back with every cart change. For a dish with options, the `paramsId` of the chosen one. */
  OptionJson: string | null
}

export type MenuDish = CartDish & Pick<CashierGoods, 'HasOption' | 'GoodsOption' | 'Total'>

export interface StoreFoodInfo extends StorePlace {
  Tel: string
  SaleStartTime: string | null
  SaleCloseTime: string | null
  /** 0 where delivery is free. */
  DeliveryCost: Numeric
}

export type DeliveryAddress = Pick<
  MemberAddressInfo,
  'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Street' | 'Address'
>

/** The address that a store proposes; township and detail are one text. */
export type ProposedAddress = Pick<DeliveryAddress, 'RealName' | 'Mobile' | 'Address'>

type Numbers<Name extends string> = Record<Name, number>

export interface StoreOrderHead
  extends
    DeliveryAddress,
    Numbers<'OldDispatchPrice' | 'LunchBox' | 'DeductCredit1' | 'DeductCredit2' | 'PayType' | 'Status'>,
    Numbers<'Isverify' | 'IsNineStatrs' | 'IsvirtualSend' | 'IsPackage' | 'MealNum' | 'TableNum'> {
  OrderType: OrderSubtype
  UserId: number
  MerchId: string
  AgentId: number
  GoodsPrice: number
  /** The store's delivery fee, in every mode; only a delivery is charged it. */
  DispatchPrice: number
  /** Includes the delivery fee for store managers only. The server works out what is due. */
  Price: number
  /** The store's position. */
  Lat: Numeric
  Lng: Numeric
  /** Delivery time and pickup time, "HH:MM". */
  SdTime: string
  ZtTime: string
  /** The phone left for a pickup. */
  YlMobile: string
  TablewareNum: number
  Remark: string
}

/** Prices and commissions are those of one piece. */
export interface StoreOrderLine
  extends
    Numbers<`${'AgentId' | 'Commission' | 'IsFinishShare'}${1 | 2 | 3}`>,
    Numbers<'Price' | 'ProductPrice' | 'MemberPrice' | 'glodPrice' | 'remarchPrice'> {
  GoodsId: number
  MerchId: string
  IsMemberLevel: typeof LineKind.catering
  OptionJson: string
  OptionName: string
  Total: number
}

export interface StoreOrderClaims {
  json_Order: StoreOrderHead
  json_OrderChild: StoreOrderLine[]
}

interface AtStore {
  MerchId: string
  UserId: number
}

export interface CateringEndpoints {
  /** The store's settings, its menu, and the user's cart there. */
  'StoreInfo/GetMerchStoreDetailsInfo': {
    takes: AtStore & { MerchType: MerchantType }
    answers: Outcome & {
      MerchStoreBasicInfo: MerchStoreBasicInfo | null
      FirstCategoryInfo: CategoryName[] | null
      MerchStoreGoodsInfo: MenuDish[] | null
      MerchCartGoodsInfo: CartDish[] | null
    }
  }
  'StoreInfo/DeleteStoreCartInfo': { takes: AtStore & { Type: typeof wholeCart }; answers: object }
  /** The store for the order page, and an address to deliver to. */
  'StoreInfo/GetStoreFirmOrderInfo': {
    takes: AtStore
    answers: {
      StoreFoodInfo: StoreFoodInfo | null
      AddressInfo?: ProposedAddress | null
    }
  }
  /** Places the order; `CommInfo` is its number. */
  'StoreInfo/CreateStoreBuyLogInfo': {
    takes: Signed<'StoreBuyInfo'>
    signs: StoreOrderClaims
    answers: Outcome & { CommInfo: string }
  }
}
