// The /backstage actions on goods orders: the platform decides, the merchant ships, the courier delivers.
import { OrderStatus, RefundState } from '@/api/orders'
import { RefundHandling } from '@/api/refunds'
import { timeNow, type Db } from '../core/db'
import { ship } from './orderChanges'
import type { Order } from './orderRecords'
import { askedAddress, refundable } from './orderViews'
import { orderOf } from '../checkout/payments'
import { endRequest, exchange, payBack, refundAll, requestOf } from './refunds'
import { refuse, type Topic } from '../core/topic'

/**
 * Lists the buttons of the /backstage page for refund requests, address changes, shipping and
 * delivery. In each action `cases` finds the orders that it applies to as `{ id, about }` pairs,
 * where `id` is the order number, and `run` gets that number back and looks the order up again.
 * The state of the order links the two halves: once `run` has changed it, the order drops out of
 * the list. Money and parcels are left to the functions of refunds and orderChanges, while
 * addresses and tracking steps are written here directly.
 */
export const orderStaff: Topic = {
  backstage: [
    {
      group: '平台',
      title: '同意退款',
      cases: (db) => askedRefunds(db),
      run: (db, id) => approveRefund(db, orderOf(db, id)),
    },
    {
      group: '平台',
      title: '拒绝退款',
      cases: (db) => askedRefunds(db),
      run: (db, id) => {
        const order = orderOf(db, id)
        requestOf(order)
        endRequest(order)
      },
    },
    {
      group: '平台',
      title: '同意改地址',
      cases: (db) => askedAddresses(db),
      run: (db, id) => {
        const order = orderOf(db, id)
        // Both sources are evaluated before anything is copied, so the address fields reach the
        // order although the same call then sets `newAddress` to null.
        Object.assign(order, order.newAddress, { newAddress: null })
      },
    },
    {
      group: '平台',
      title: '拒绝改地址',
      cases: (db) => askedAddresses(db),
      run: (db, id) => void (orderOf(db, id).newAddress = null),
    },
    {
      group: '商家、快递员',
      title: '发货',
      // Orders with an `OrderCode` are left out because their goods are handed over at the store
      // against that code.
      cases: (db) =>
        db.orders
          .filter(
            (order) =>
              (order.kind === 'goods' || order.kind === 'eggDispatch') &&
              order.Status === OrderStatus.paid &&
              order.RefundState !== RefundState.requested &&
              !order.OrderCode,
          )
          .map(about),
      run: (db, id) =>
        ship(db, orderOf(db, id), {
          Express: 'SF',
          ExpressCom: '顺丰速运',
          ExpressSn: `SF${db.now()}`,
          IsSubPackage: 0,
        }),
    },
    {
      group: '商家、快递员',
      title: '运送包裹',
      cases: (db) =>
        db.orders
          .filter(
            (order) => order.Status === OrderStatus.shipped && nextStep(order) && !hasWaybill(db, order),
          )
          .map(about),
      run: (db, id) => {
        const order = orderOf(db, id)
        // The remark comes from the first parcel's progress and is added to every parcel of the
        // order, so they move in step.
        const remark = nextStep(order) ?? refuse('包裹已经签收')
        for (const { steps } of order.parcels) steps.push({ acceptTime: timeNow(db), remark })
      },
    },
  ],
}

const about = ({ OrderSn, lines, urged }: Order) => ({
  id: OrderSn,
  about: `${OrderSn} ${lines[0]?.Title ?? ''}${urged ? '（买家催发货）' : ''}`,
})

const askedRefunds = (db: Db) =>
  db.orders
    .filter((order) => order.RefundState === RefundState.requested)
    .map(({ OrderSn, refund }) => ({
      id: OrderSn,
      about: `${OrderSn} ${refund?.Reason} ￥${refund?.ApplyPrice}`,
    }))

const askedAddresses = (db: Db) =>
  db.orders.flatMap((order) => {
    const address = askedAddress(order)
    return address ? { id: order.OrderSn, about: `${order.OrderSn} ${Object.values(address).join(' ')}` } : []
  })

/** An exchange ships the order again; after a partial refund it goes on, and the buyer may ask for the rest. */
function approveRefund(db: Db, order: Order) {
  const refund = requestOf(order)
  // Of 134 yuan with 34 asked for, 34 is paid back, the request ends and 100 can still be
  // refunded.
  if (refund.Rtype === RefundHandling.exchange) exchange(db, order)
  else if (refund.ApplyPrice >= refundable(order)) refundAll(db, order)
  else {
    payBack(db, order, refund.ApplyPrice)
    endRequest(order)
  }
}

/** Such a parcel moves with its waybill, by the courier's own actions. */
const hasWaybill = (db: Db, { parcels }: Order) =>
  db.waybills.some(({ waybill }) => waybill === parcels[0]?.ExpressSn)

const journey = ['快件已到达【无锡转运中心】', '快件正在派送，请保持电话畅通', '快件已签收，感谢使用']
/**
 * A parcel with one step gets the first remark. With four steps the index is 3, and without a
 * parcel it is -1: both give undefined, which keeps the order off the list.
 */
const nextStep = ({ parcels }: Order): string | undefined => journey[(parcels[0]?.steps.length ?? 0) - 1]
