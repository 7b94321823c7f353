// Creating an order of any kind, and settling it once it is paid.
import { BuyMode } from '@/api/goods'
import { OrderClass, OrderOrigin, OrderStatus, OrderSubtype, PayType, RefundState } from '@/api/orders'
import type { User } from '../account/userRecords'
import { add, timeNow, type Db } from '../core/db'
import { refuse } from '../core/topic'
import { orderKinds, type Order, type OrderKind } from './orderRecords'

/** Creates an unpaid order. */
export function createOrder(
  db: Db,
  buyer: User,
  kind: OrderKind,
  fields: Partial<Order> & Pick<Order, 'Price'>,
): Order {
  const CreateTime = timeNow(db)
  const order = add(db.orders, {
    OrderSn: '',
    kind,
    UserId: buyer.Id,
    MerchId: 0,
    payer: 0,
    subject: 0,
    Status: OrderStatus.due,
    PayType: PayType.unpaid,
    RefundState: RefundState.none,
    OType: OrderOrigin.shop,
    OrderType: OrderSubtype.ordinary,
    MemberLevel: OrderClass.ordinary,
    ism: BuyMode.ordinary,
    GoodsPrice: fields.Price,
    DispatchPrice: 0,
    DiscountPrice: 0,
    DeductCredit4: 0,
    paidFrom: {},
    RealName: '',
    Mobile: '',
    Province: '',
    City: '',
    Area: '',
    Address: '',
    Remark: '',
    RemarkSaler: '',
    CloseReason: '',
    AliOrderSn: '',
    OrderCode: '',
    CreateTime,
    PayTime: '',
    FinishTime: '',
    lines: [],
    parts: [],
    paidWith: '',
    parcels: [],
    partsSent: 0,
    refund: null,
    refunded: 0,
    newAddress: null,
    urged: false,
    shared: 0,
    hiddenFrom: [],
    ...fields,
  })
  order.OrderSn ||=
    orderKinds[kind].letters + CreateTime.replace(/\D/g, '') + String(order.Id).padStart(4, '0')
  return order
}

/** The one place where an order stops being due; the money has been taken before. */
export function settle(db: Db, order: Order, payer: User, payType: number): void {
  if (order.Status !== OrderStatus.due)
    refuse(order.Status < OrderStatus.due ? '订单已取消' : '订单已经支付，切勿重付')
  const PayTime = timeNow(db)
  const Status = orderKinds[order.kind].paid
  Object.assign(order, {
    Status,
    PayType: payType,
    PayTime,
    payer: payer.Id,
    FinishTime: Status === OrderStatus.received ? PayTime : '',
  })
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== order.OrderSn)
  db.settled[order.kind]?.(db, order, payer)
  db.settled.any?.(db, order, payer)
}

/** An order with nothing left to pay, as vouchers or funds have paid it all, is settled at once. */
export function settleIfFree(db: Db, order: Order, buyer: User) {
  if (order.Price > 0) return
  settle(db, order, buyer, order.ism === BuyMode.vouchers ? PayType.vouchers : PayType.balance)
}
