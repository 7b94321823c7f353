// Offers of the wholesale marketplace: searched along with the goods, and imported as goods on a tap.
import type { WholesaleOffer } from '@/api/goodsLists'
import { platformId } from '@/api/knownMerchants'
import { answerOf, postUrl, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** Empty when the marketplace has nothing or can't be reached. */
export async function searchWholesale(Condition: string): Promise<WholesaleOffer[]> {
  const reply = await postUrl('AliCallBack/GetSearchAliIndexShopGoodsInfo', {
    Condition,
    PageSize: '20',
    PageIndex: 1,
    UserId: session.user.Id || undefined,
    offerIds: '',
  })
  return answerOf(reply)?.ShopGoodsInfo ?? []
}

/** A merchant who searches for a large number means an offer to import. */
export const isOfferNumber = (text: string) => session.user.IsBusiness && Number(text) > 1_000_000

/** The owner of imported goods: the importing merchant, else the platform. */
const owner = () => (session.user.IsBusiness ? session.user.Id : platformId)

/** Resolves with the id of the imported goods; a failure shows a toast and gives `undefined`. */
export async function importOffer(offerId: string, Sales: number): Promise<number | undefined> {
  const reply = await submit(
    'AliCallBack/ProductInfo',
    { offerId, MerchId: owner(), Pcate: '', ThridCcates: '', Sales },
    { loading: '正在打开商品', refused: '商品没有打开，请重试' },
  )
  return reply?.Id
}

/** The goods id to open for a card; an offer is imported first. */
export async function goodsOf(found: WholesaleOffer): Promise<number | undefined> {
  if (found.IsAdd !== false) return found.Id || found.GoodsId
  const Id = await importOffer(found.OfferId ?? '', found.Sales)
  if (!Id) return undefined
  Object.assign(found, { Id, MerchId: owner(), IsAdd: true })
  if (session.user.IsBusiness) showNone('商品添加成功，请修改商品参数')
  return Id
}
