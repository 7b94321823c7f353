// One table for the orders of every kind. What only one kind has (a waybill, eggs) has its own table
// and refers to the order by `OrderSn`.
import { OrderStatus, type OrderLine as SentLine, type Recipient } from '@/api/orders'
import type { RefundApplication } from '@/api/refunds'
import type { Balances, User } from '../account/userRecords'

/** `letters` begin the number, where pages look for them; `paid` is the state after paying. */
export const orderKinds = {
  goods: { letters: 'SH', paid: OrderStatus.paid },
  eggDispatch: { letters: 'NC', paid: OrderStatus.paid },
  catering: { letters: 'ME', paid: OrderStatus.paid },
  storePayment: { letters: 'FK', paid: OrderStatus.received },
  trade: { letters: 'DH', paid: OrderStatus.paid },
  waybill: { letters: 'KD', paid: OrderStatus.paid },
  /** What a waybill costs more after weighing; its `subject` is the waybill's order. */
  overweight: { letters: 'KD', paid: OrderStatus.received },
  walletTopUp: { letters: 'CR', paid: OrderStatus.received },
  fundsTopUp: { letters: 'FR', paid: OrderStatus.received },
  cardTopUp: { letters: 'CK', paid: OrderStatus.received },
  vouchers: { letters: 'LQ', paid: OrderStatus.received },
  level: { letters: 'HY', paid: OrderStatus.received },
  noticePackage: { letters: 'HY', paid: OrderStatus.received },
  boutiqueTier: { letters: 'HY', paid: OrderStatus.received },
  merchantFee: { letters: 'HY', paid: OrderStatus.received },
  eggShares: { letters: 'NC', paid: OrderStatus.received },
  eggs: { letters: 'JD', paid: OrderStatus.received },
}
export type OrderKind = keyof typeof orderKinds

/** Fields that are added only in replies. */
type Added = 'OrderSn' | 'OfferId' | 'Single_RefundState' | 'Commission2' | 'Commission3' | 'Commission4'

export interface OrderLine extends Omit<SentLine, Added> {
  /** The seller. An order from several shops is split into one per shop when it is paid. */
  MerchId: number
  DeliveryDay: string
  /** Pieces taken from the stock. */
  taken: number
  /** What one piece cost the merchant. */
  cost: number
  /** Credited at the payment, and taken back at a refund. */
  gifts: Partial<
    Pick<Balances, 'MiaoShaCredit' | 'Frozen_balance' | 'Join_balance' | 'SDevote_integral'> & {
      Merchbalance: number
    }
  >
  /** Of a goods that came with a store manager's level: what its buyer was before. */
  standingBefore?: Pick<User, 'IsShop' | 'MemberLevel' | 'AgentVipTime' | 'lentUntil'>
  /** This line was refunded. */
  refunded: boolean
}

/** One shop's share of an order over several. */
export interface OrderPart {
  MerchId: number
  Price: number
  GoodsPrice: number
  DispatchPrice: number
  DiscountPrice: number
  Remark: string
}

interface Parcel {
  /** Counts on through an order: a parcel that was taken back leaves its number to no other. */
  part: number
  /** The carrier's code, or `pickUpCarrier`. */
  Express: string
  ExpressCom: string
  ExpressSn: string
  /** Indexes of the order's lines. */
  lines: number[]
  /** Tracking steps, the oldest first. */
  steps: { acceptTime: string; remark: string }[]
}

export interface Order {
  Id: number
  OrderSn: string
  kind: OrderKind
  /** The buyer. */
  UserId: number
  MerchId: number
  /** Who paid, when it is paid. */
  payer: number
  /** The Id of what was bought, for orders without lines: a level, a package, a listing. */
  subject: number

  Status: number
  PayType: number
  RefundState: number
  /** An `OrderOrigin`. */
  OType: number
  OrderType: number
  MemberLevel: number
  ism: number

  /** Yuan due or paid. */
  Price: number
  GoodsPrice: number
  DispatchPrice: number
  DiscountPrice: number
  /** Deducted from consumption funds. */
  DeductCredit4: number
  /** What each balance paid, for refunds. */
  paidFrom: Partial<Balances & { Merchbalance: number }>

  RealName: string
  Mobile: string
  Province: string
  City: string
  Area: string
  Address: string
  Remark: string
  RemarkSaler: string
  CloseReason: string
  /** The number under which a wholesale supplier ships it. */
  AliOrderSn: string
  /** The verification code that the buyer shows at the store. */
  OrderCode: string

  CreateTime: string
  PayTime: string
  FinishTime: string

  lines: OrderLine[]
  /** What the store has promised for the buyer's member card when the order was made, in yuan. */
  cardGift?: number
  /** Empty unless the order is unpaid and from several shops. */
  parts: OrderPart[]
  /** After the split into one order per shop: the order number under which it was paid. */
  paidWith: string
  parcels: Parcel[]
  /** How many parcels were sent, with those that were taken back. */
  partsSent: number
  refund: RefundApplication | null
  /** What the buyer wants of an exchange that was agreed to. */
  exchange?: string
  /** Yuan refunded so far. */
  refunded: number
  /** A change of address that awaits review. */
  newAddress: Recipient | null
  /** The buyer has urged the seller to ship. */
  urged: boolean
  /** Yuan already paid to the merchant by profit sharing. */
  shared: number
  /** Users who deleted it from their lists. */
  hiddenFrom: number[]
}

/** A payment by WeChat or Alipay under way. */
interface PreparedPayment {
  id: string
  OrderSn: string
  UserId: number
  PayType: number
  amount: number
  /** The part that the wallet pays. */
  dikouprice: number
}

export const orderTables = () => ({
  orders: [] as Order[],
  payments: [] as PreparedPayment[],
  /** `UUID`s of the signed orders that were taken. */
  usedSignatures: [] as string[],
})
