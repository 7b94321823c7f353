// A waybill in each state for the buyer.
import { PayType } from '@/api/orders'
import { CarrierKind } from '@/api/parcels'
import { orderOf } from '../checkout/payments'
import { byId, type Db } from '../core/db'
import { settle } from '../orders/orderBook'
import { collect, collectOverweight, deliver } from './couriers'
import type { WaybillRecord } from './waybillRecords'
import { cancelWaybill, createWaybill, priceOf } from './waybills'

type Step = (db: Db, waybill: WaybillRecord) => void

const buyerId = 101
const hour = 3_600_000

/**
 * Pays the order that belongs to the waybill, found by its number; the waybill itself is not
 * passed to `settle`.
 */
const pay: Step = (db, { OrderSn, owner }) =>
  settle(db, orderOf(db, OrderSn), byId(db.users, owner)!, PayType.wechat)
const withdraw: Step = (db, waybill) => cancelWaybill(db, waybill, '重复下单了')

const rows: [
  hoursAgo: number,
  carrier: string,
  item: string,
  receiver: string,
  address: string,
  steps: Step[],
][] = [
  [200, 'YT', '衣服', '李晓梅', '浙江省 杭州市 西湖区 文三路90号', [pay, withdraw]],
  [150, 'SF', '文件', '赵立新', '北京市 北京市 朝阳区 建国路88号', [pay, collect, deliver]],
  [70, 'JDV', '食品', '孙玉兰', '四川省 成都市 武侯区 科华北路62号', [pay, collectOverweight]],
  [50, 'YT', '日用品', '李晓梅', '浙江省 杭州市 西湖区 文三路90号', [pay, collect]],
  [26, 'SF', '数码产品', '吴海涛', '广东省 深圳市 南山区 科苑路15号', [pay]],
  [25, 'STO', '衣服', '郑小雨', '江苏省 南京市 鼓楼区 中山北路30号', []],
]

/**
 * `past` copies the `Db` object but shares its arrays, so records pushed through a copy reach the
 * real tables. A table replaced on the copy would be lost. The real clock is not touched and needs
 * no restoring.
 */
export function startWaybills(db: Db) {
  const buyer = byId(db.users, buyerId)!
  for (const [hoursAgo, channelId, itemName, receiver, receiveAddress, steps] of rows) {
    /** The same tables, with the clock turned back. */
    const past = (hoursLater: number): Db => ({ ...db, now: () => db.now() - (hoursAgo - hoursLater) * hour })
    // The first two parts are province and city, which is why the address in Beijing names the
    // city twice.
    const [receiveProvince, receiveCity] = receiveAddress.split(' ')
    // Kept without a price, since `priceOf` works that out from these same fields. The receivers'
    // numbers differ because the ages of the rows do.
    const claims = {
      channelTag: CarrierKind.express,
      channelId,
      itemName,
      weight: 2,
      packageCount: 1,
      sender: buyer.NickName,
      senderMobile: buyer.Mobile,
      senderProvince: '江苏省',
      senderCity: '无锡市',
      senderAddress: '江苏省 无锡市 滨湖区 梁溪路51号',
      receiver,
      receiverMobile: String(13_900_007_000 + hoursAgo),
      receiveProvince,
      receiveCity,
      receiveAddress,
    }
    const waybill = createWaybill(past(0), buyer, { ...claims, Price: priceOf(db, buyer, claims).Price })
    // Steps are 20 hours apart: the parcel of 150 hours ago is paid at once, collected 130 and
    // delivered 110 hours ago. A row needs an age above 20 hours for each step after the first, or
    // the last ones would lie in the future.
    steps.forEach((step, index) => step(past(index * 20), waybill))
  }
}
