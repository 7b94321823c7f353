// The goods of a purchase as their shops sell them now.
import { purchaseLine, readOptions, type CheckoutLine, type PurchaseShop } from '@/rules/purchase'
import { answerOf, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

const loadGoods = async (Id: number) =>
  answerOf(await postUrl('ShopInfo/GetShopGoodsDetails', { UserId: session.user.Id, ShareId: 0, Id }))

/** What can't be read, or is sold no more, stays as it was: the server says so when it is ordered. */
export async function atCurrentPrices(shopList: PurchaseShop[]): Promise<PurchaseShop[]> {
  const ids = new Set(shopList.flatMap(({ cartList }) => cartList.map(({ GoodsId }) => GoodsId)))
  const loaded = new Map(await Promise.all([...ids].map(async (Id) => [Id, await loadGoods(Id)] as const)))

  function current(line: CheckoutLine): CheckoutLine {
    const { ShopGoods: goods, ShopGoodsChild: child, ShopGoodsSpec: specs } = loaded.get(line.GoodsId) ?? {}
    const option = goods?.Id && readOptions(goods).find(({ paramsId }) => paramsId === line.OptionId)
    if (!option || !child) return line
    return {
      ...line,
      ...purchaseLine({ goods, child, specs: specs ?? [] }, option, line.Total),
      Thumb: line.Thumb,
    }
  }
  return shopList.map((shop) => ({ ...shop, cartList: shop.cartList.map(current) }))
}
