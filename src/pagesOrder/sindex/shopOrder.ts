// What only the seller reads of an order.
import { add, round2, times } from '@/rules/money'
import { isKind, type OrderDetail, type OrderHead, type OrderLine } from '@/rules/order'
import type { Reply } from '@/utils/httpClient'

const strangers: Record<number, string> = { 22: '支付宝用户', 25: '小程序用户' }
export const buyerName = ({ NickName, PayType }: OrderHead) => NickName || strangers[PayType] || '匿名用户'

type Commissions = Pick<OrderHead, 'Commission1' | 'Commission2' | 'Commission3' | 'Commission4'>

/** Green points for an order, or for its lines: twice the commissions that it paid. */
export function pointsOf(...paid: Commissions[]): number {
  const commissions = paid.flatMap((one) => [
    one.Commission1,
    one.Commission2,
    one.Commission3,
    one.Commission4,
  ])
  return times(2, round2(add(...commissions.map((amount) => Number(amount) || 0))))
}

export interface ShopOrder extends OrderDetail {
  MerchId: number
  /** The buyer's phone number. */
  MemberMobile: string
  /** 0: everything left in one parcel. */
  SendType: number
  OrderCost: number
  /** What is left of the amount after cost and commissions. */
  AllOrderCost: number
  /** What the merchant can have paid out at once. */
  ProfitAmount: number
}

export interface ShopOrderLine extends OrderLine {
  IsJoin: boolean
  /** Other than 0: paid back. */
  Single_RefundState: number
}

/** One of several parcels of an order. */
export interface Parcel {
  /** Its own number, under which it is followed. */
  OrderSn: string
  ExpressCom: string
  ExpressSn: string
  SendTypeGoodsList: Pick<OrderLine, 'Thumb' | 'Title'>[]
}

export interface ShopOrderReply extends Reply {
  ShopOrder: ShopOrder
  MerchShopGoodsListInfo: ShopOrderLine[]
  MerchSendTypeListInfo: Parcel[]
}

/** Paid goods can be paid back; level packages never, wholesale goods by the platform alone. */
export const mayRefund = (
  { Status, IsJoin, IsAliGoods }: Pick<OrderHead, 'Status' | 'IsJoin' | 'IsAliGoods'>,
  line: Pick<ShopOrderLine, 'IsJoin'> | undefined,
  isAdmin: boolean,
) => Status >= 1 && Status <= 3 && !IsJoin && (IsAliGoods ? isAdmin : !line?.IsJoin)

export const mayRefundLine = (order: ShopOrder, line: ShopOrderLine, isAdmin: boolean) =>
  !line.Single_RefundState && !isKind(order, 'FK') && mayRefund(order, line, isAdmin)
