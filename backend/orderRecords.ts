// One table for the orders of every kind. What only one kind has (a waybill, eggs) stands in its own table
// and names the order by `OrderSn`.
import type { OrderLine as SentLine } from '@/rules/orderRecords'
import type { Balances } from './userRecords'

/** `letters` begin the number, where pages look for them; `paid` is the state after paying: 1 to ship, 3 done. */
export const orderKinds = {
  goods: { letters: 'SH', paid: 1 },
  eggDispatch: { letters: 'NC', paid: 1 },
  catering: { letters: 'ME', paid: 1 },
  storePayment: { letters: 'FK', paid: 3 },
  trade: { letters: 'DH', paid: 1 },
  waybill: { letters: 'KD', paid: 1 },
  walletTopUp: { letters: 'CR', paid: 3 },
  fundsTopUp: { letters: 'FR', paid: 3 },
  cardTopUp: { letters: 'CK', paid: 3 },
  vouchers: { letters: 'LQ', paid: 3 },
  level: { letters: 'HY', paid: 3 },
  boutiqueTier: { letters: 'HY', paid: 3 },
  merchantFee: { letters: 'HY', paid: 3 },
  eggShares: { letters: 'NC', paid: 3 },
  eggs: { letters: 'JD', paid: 3 },
}
export type OrderKind = keyof typeof orderKinds

/** What a line gets only when it goes out. */
type Added = 'OrderSn' | 'OfferId' | 'Commission2' | 'Commission3' | 'Commission4'

/** The whole order's `Commission1` stands on every line: count it once. */
export interface OrderLine extends Omit<SentLine, Added> {
  /** Whose goods it is: an order over several shops becomes one a shop when it is paid. */
  MerchId: number
  DeliveryDay: string
  /** Pieces that it took out of the stock. */
  taken: number
  /** What one piece cost the merchant. */
  cost: number
  /** Given with it once it was paid; it goes back with the goods. */
  gifts: Pick<Balances, 'MiaoShaCredit' | 'Frozen_balance'>
  /** Paid back alone. */
  refunded: boolean
}

/** A refund that the buyer asked for. */
export interface RefundRequest {
  ApplyPrice: number
  /** 0 money only, 1 with return, 2 exchange. */
  Rtype: number
  Reason: string
  Imgs: string
}

export type Recipient = Pick<Order, 'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Address'>

/** One shop's share of an order over several. */
export interface OrderPart {
  MerchId: number
  Price: number
  GoodsPrice: number
  DispatchPrice: number
  DiscountPrice: number
  Remark: string
}

export interface Parcel {
  /** The carrier's code; "ZT" is fetched at the store. */
  Express: string
  ExpressCom: string
  ExpressSn: string
  /** Indexes of the order's lines. */
  lines: number[]
  /** Where it was, the oldest first. */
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
  /** What it is about, where no line says it: a level, a package, a listing. */
  subject: number

  Status: number
  PayType: number
  RefundState: number
  /** 0 and 1 the platform's shops, from 2 on partner services. */
  OType: number
  OrderType: number
  MemberLevel: number
  ism: number

  /** What is or was to pay. */
  Price: number
  GoodsPrice: number
  DispatchPrice: number
  DiscountPrice: number
  /** Taken off from consumption funds. */
  DeductCredit4: number
  /** What each balance gave, for paying back. */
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
  /** Shown at the store to fetch what was ordered. */
  OrderCode: string

  CreateTime: string
  PayTime: string
  FinishTime: string

  lines: OrderLine[]
  /** Empty unless it is still to be paid and goes to several shops. */
  parts: OrderPart[]
  /** Then each shop gets an order, and the others name the one whose number was paid. */
  paidWith: string
  parcels: Parcel[]
  refund: RefundRequest | null
  /** Paid back so far. */
  refunded: number
  /** An address that waits for the merchant's yes. */
  newAddress: Recipient | null
  /** The buyer asked to have it shipped at last. */
  urged: boolean
  /** Yuan that the merchant got at once, before he applied for his income. */
  shared: number
  /** Users who deleted it from their lists. */
  hiddenFrom: number[]
}

/** A payment by WeChat or Alipay under way. */
export interface PreparedPayment {
  id: string
  OrderSn: string
  UserId: number
  PayType: number
  amount: number
  /** The part that the wallet gives. */
  dikouprice: number
}

export const orderTables = () => ({
  orders: [] as Order[],
  payments: [] as PreparedPayment[],
  /** `UUID`s of the signed orders that were taken. */
  usedSignatures: [] as string[],
})
