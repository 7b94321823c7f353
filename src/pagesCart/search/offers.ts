// Offers of the wholesale marketplace: found among the goods, and made into goods when somebody wants one.
import type { ShopGoodsInfo } from '@/rules/goodsRecords'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export type FoundGoods = ShopGoodsInfo & {
  /** Only on offers: false until goods were made of it. */
  IsAdd?: boolean
  OfferId?: string
  MerchId?: number
}
export type FoundReply = Reply & { ShopGoodsInfo?: FoundGoods[] }

/** None when the marketplace has nothing or can't be reached. */
export async function findOffers(Condition: string): Promise<FoundGoods[]> {
  const reply = await postUrl<FoundReply>('AliCallBack/GetSearchAliIndexShopGoodsInfo', {
    ...{ Condition, PageSize: '20', PageIndex: 1, UserId: session.user.Id || undefined, offerIds: '' },
  })
  return (reply?.Result && reply.ShopGoodsInfo) || []
}

/** A merchant imports by number what is no ordinary search. */
export const isOfferNumber = (text: string) => session.user.IsBusiness && Number(text) > 1_000_000

/** Who owns the goods made of an offer: the merchant who wants them, else the platform. */
const owner = () => (session.user.IsBusiness ? session.user.Id : 1)

/** The id of the goods made of the offer; nothing, and the user is told, when there are none. */
export async function importOffer(offerId: string, Sales: number): Promise<number | undefined> {
  const reply = await postUrl<Reply & { Id?: number }>(
    'AliCallBack/ProductInfo',
    { offerId, MerchId: owner(), Pcate: '', ThridCcates: '', Sales },
    { loading: '正在打开商品' },
  )
  if (reply?.Result) return reply.Id
  showNone(reply && (reply.Info || '商品没有打开，请重试'))
}

/** The id under which a found goods opens; an offer becomes goods first. */
export async function goodsOf(found: FoundGoods): Promise<number | undefined> {
  if (found.IsAdd !== false) return found.Id || found.GoodsId
  const Id = await importOffer(found.OfferId ?? '', found.Sales)
  if (!Id) return undefined
  Object.assign(found, { Id, MerchId: owner(), IsAdd: true })
  if (session.user.IsBusiness) showNone('商品添加成功，请修改商品参数')
  return Id
}
