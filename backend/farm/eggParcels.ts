// Eggs of the basket sent home: they leave it with the order, and return if that is cancelled.
import { EggMove, eggParcel, farmMerchant, packings } from '@/api/farm'
import type { Recipient } from '@/api/orders'
import type { User } from '../account/userRecords'
import { round2, type Db } from '../core/db'
import { number, records, type Fields } from '../core/fields'
import { refuse } from '../core/topic'
import { createOrder } from '../orders/orderBook'
import { addRecord, basketOf, countIn, eggLine } from './eggRecords'

/** The freight is taken as sent; the rest of the price has to be a packing's fee. */
export function orderEggParcel(db: Db, user: User, head: Fields, [line]: Fields[], address: Recipient) {
  const eggs = countIn(line?.Total)
  if (eggs > basketOf(db, user)) refuse(`拥有鸡蛋数量不够${eggs}个`)
  const Price = round2(number(head.Price))
  const DispatchPrice = round2(number(records(head.MerchList)[0]?.DispatchPrice))
  const packing = packings.find(({ fee }) => fee === round2(Price - DispatchPrice))
  if (!packing || DispatchPrice < 0) refuse('应付金额有变动，请重新下单')
  const order = createOrder(db, user, 'eggDispatch', {
    ...address,
    MerchId: farmMerchant,
    ism: eggParcel.ism,
    Price,
    GoodsPrice: packing.fee,
    DispatchPrice,
    lines: [eggLine(db, `农场鸡蛋${eggs}枚 ${packing.name}`, 1, packing.fee)],
  })
  addRecord(db, user, { LogNo: order.OrderSn, Type: EggMove.sent, Title: '鸡蛋打包发货', eggs })
  return order
}
