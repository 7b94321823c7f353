// Purchases of the shops' own goods, as their pages and the cart make them.
import type { createBackend } from '~backend/index'
import type { GoodsDetail } from '@/api/goods'
import { cartPurchase, goodsPurchase, readOptions, type Purchase } from '@/rules/purchase'

export type Backend = ReturnType<typeof createBackend>

/** In the first option that has so many pieces. */
export function fromPage({ db, call, tokenOf }: Backend, name: string, count = 1): Purchase {
  const { Id } = db.goods.find(({ ShortTitle }) => ShortTitle === name)!
  const reply = call('ShopInfo/GetShopGoodsDetails', { Id }, tokenOf(101)) as Record<string, unknown>
  const { ShopGoods: goods, ShopGoodsChild: child, ShopGoodsSpec: specs } = reply
  const detail = { goods, child, specs, shareid: 0 } as GoodsDetail
  const option = readOptions(detail.goods).find(({ Stock }) => Stock >= count)!
  return goodsPurchase(detail, option, count, 101)
}

export function fromCart(backend: Backend, wanted: [name: string, count: number][]): Purchase {
  const shops = wanted.flatMap(([name, count]) => fromPage(backend, name, count).shopList)
  const lines = shops.flatMap(({ cartList }) => cartList.map((line) => ({ ...line, Selected: 1 })))
  const known = new Map(shops.map((shop) => [shop.MerchId, shop]))
  return cartPurchase(lines, [...known.values()], 101, 0)
}
