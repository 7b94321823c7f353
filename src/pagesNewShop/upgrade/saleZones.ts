// What differs between the zones whose goods stand in sale categories.
import { SaleZone, ZoneGoods, type ZoneGoodsInfo } from '@/api/levels'
import { offerCard, type GoodsCardTexts } from '@/rules/goods/goodsCard'
import type { Buyer } from '@/rules/goods/offer'

export interface SaleZoneKind {
  title: string
  categories: SaleZone
  goods: ZoneGoods
  hasSearch: boolean
}

export const boutique: SaleZoneKind = {
  title: '精品互联商城',
  categories: SaleZone.boutique,
  goods: ZoneGoods.boutique,
  hasSearch: true,
}

export const purchasing: SaleZoneKind = {
  title: '柚商采购专区',
  categories: SaleZone.purchasing,
  goods: ZoneGoods.purchasing,
  hasSearch: false,
}

/** Consumption funds pay a part for store managers only. */
export function saleCard(goods: ZoneGoodsInfo, viewer: Buyer): GoodsCardTexts {
  const card = offerCard(goods, viewer)
  const paidByFunds = goods.FrozenFree && viewer.IsShop ? [`抵扣${goods.FrozenFree}%消费金`] : []
  return { ...card, tags: [...card.tags, ...paidByFunds], sold: '', mark: undefined }
}
