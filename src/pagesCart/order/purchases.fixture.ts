// Purchases of the shops' own goods, as their pages and the cart make them.
import type { createBackend } from '~backend/index'
import { userRecord } from '~backend/account/users'
import { byId } from '~backend/core/db'
import type { MemberAddressInfo } from '@/api/addressBook'
import type { BuyMode, GoodsDetail } from '@/api/goods'
import { billOf, fundsFor } from '@/rules/bill'
import type { FreightRule } from '@/rules/freight'
import { sign } from '@/rules/signature'
import { orderRecord } from './orderRecord'
import { cartPurchase, goodsPurchase, readOptions, type Purchase } from '@/rules/purchase'

/**
 * Derived from createBackend, so the helpers below follow its shape without a second declaration.
 */
export type Backend = ReturnType<typeof createBackend>

/** In the first option that has so many pieces. */
export function fromPage({ db, call, tokenOf }: Backend, name: string, count = 1): Purchase {
  // The name must equal a ShortTitle in the backend's goods; an unknown one throws here.
  const { Id } = db.goods.find(({ ShortTitle }) => ShortTitle === name)!
  // Asked as user 101, who is also the user given to goodsPurchase, whichever buyer later sends
  // the order.
  const reply = call('ShopInfo/GetShopGoodsDetails', { Id }, tokenOf(101)) as Record<string, unknown>
  const { ShopGoods: goods, ShopGoodsChild: child, ShopGoodsSpec: specs } = reply
  const detail = { goods, child, specs, shareid: 0 } as GoodsDetail
  // Some option must have at least count pieces in stock, since the exclamation mark checks
  // nothing when the test runs.
  const option = readOptions(detail.goods).find(({ Stock }) => Stock >= count)!
  return goodsPurchase(detail, option, count, 101)
}

/**
 * Sends each wanted item through fromPage, then marks its lines as selected. Two goods of one shop
 * bring that shop twice; the Map by MerchId keeps one entry, while both lines survive because they
 * were collected before.
 */
export function fromCart(backend: Backend, wanted: [name: string, count: number][]): Purchase {
  const shops = wanted.flatMap(([name, count]) => fromPage(backend, name, count).shopList)
  const lines = shops.flatMap(({ cartList }) => cartList.map((line) => ({ ...line, Selected: 1 })))
  const known = new Map(shops.map((shop) => [shop.MerchId, shop]))
  return cartPurchase(lines, [...known.values()], 101, 0)
}

/**
 * The cast lets the fixture leave out the other fields of an address. Province also decides the
 * freight in sendOrder.
 */
export const address = {
  RealName: '林小柚',
  Mobile: '13900000101',
  Province: '江苏省',
  City: '无锡市',
  Area: '滨湖区',
  Street: '',
  Address: '湖滨路1号',
} as MemberAddressInfo

/** Digest of everybody's pay password. */
export const Pwd = 'e10adc3949ba59abbe56e057f20f883e'

/**
 * Shared by all calls in this module, so that two orders with equal contents are still signed with
 * different texts: order number 1, order number 2.
 */
let orders = 0

/** Orders as the checkout does; `funds` is what the buyer lets consumption funds pay at most. */
export function sendOrder(
  { db, call, tokenOf }: Backend,
  purchase: Purchase,
  ism: BuyMode,
  buyerId = 101,
  funds = 0,
): { CommInfo?: string; Info?: string } {
  // Both requests go out with the token of buyerId, so the freight rules and the order belong to
  // the same user.
  const post = <R>(path: string, data: object) => call(path, data, tokenOf(buyerId)) as R
  const buyer = userRecord(db, byId(db.users, buyerId)!)
  const { FirmOrderInfo: rules } = post<{ FirmOrderInfo: FreightRule[] }>(
    'ShopInfo/GetFirmOrderInfo',
    purchase,
  )
  const bill = billOf(purchase, { ism, buyer, rules, Province: address.Province })
  const dikouPrice = fundsFor(bill, buyer, funds)
  const record = { ism, buyer, purchase, bill, address, dikouPrice, remarks: {}, Exchange_Rate: 1, Pwd }
  const { json_Order, json_OrderChild } = orderRecord(record)
  // The two records travel as JSON strings inside the signed claims. exp counts seconds, hence the
  // division by 1000, and lies 28,920 seconds (8 hours 2 minutes) after the backend's own clock.
  const claims = {
    json_Order: JSON.stringify(json_Order),
    json_OrderChild: JSON.stringify(json_OrderChild),
    exp: Math.floor(db.now() / 1000) + 28_920,
  }
  // The token is sent under the name OrderInfo; whatever else sign returns goes beside it under
  // its own name.
  const { token, ...proof } = sign(claims, `order number ${++orders}`, {
    key: 'local-order-key',
    salt: 'local-order-salt',
  })
  return post('ShopInfo/GetBuyOrderInfo', { ...proof, OrderInfo: token, ism })
}
