// What differs between the two feeds of a merchant: the package zone `newShop` and the selling home `cellPage`.
import { BuyMode, type ShopGoodsInfo } from '@/api/goods'
import { SearchTab } from '@/api/goodsLists'
import { ZoneHome } from '@/api/levels'
import { defaultMerchId } from '@/api/knownMerchants'
import { offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import { session } from '@/utils/session'

export interface ZoneFeedKind {
  Type: ZoneHome
  /** The queries of the search page and of the goods page. */
  search: { ism: BuyMode; type: SearchTab }
  goods: { ism?: BuyMode }
  /** The shop's name replaces the page's title. */
  showsShopName: (MerchId: number) => boolean
  /** `isMember`: the user is in the merchant's scheme. */
  card: (goods: ShopGoodsInfo, isMember: boolean) => GoodsCardTexts
}

export const newShop: ZoneFeedKind = {
  Type: ZoneHome.packages,
  search: { ism: BuyMode.ordinary, type: SearchTab.packages },
  goods: {},
  showsShopName: (MerchId) => MerchId !== defaultMerchId,
  card: (goods) => offerCard(goods, session.buyer),
}

export const cellPage: ZoneFeedKind = {
  Type: ZoneHome.selling,
  search: { ism: BuyMode.sellingPoints, type: SearchTab.goods },
  goods: { ism: BuyMode.ordinary },
  showsShopName: () => true,
  card: (goods, isMember) => ({
    ...offerCard(goods, session.buyer),
    tags: [isMember ? '分享加入' : '加入消费商'],
  }),
}
