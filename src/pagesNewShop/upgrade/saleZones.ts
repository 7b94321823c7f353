// What differs between the zones whose goods stand in sale categories.
import type { ShopGoodsInfo } from '@/api/goods'
import { SaleZone, ZoneGoods } from '@/api/levels'
import type { GoodsCardTexts } from '@/rules/goodsCard'
import { amountText } from '@/rules/money'
import { memberPrice, type Viewer } from '@/rules/price'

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

export function saleCard(goods: ShopGoodsInfo, viewer: Viewer): GoodsCardTexts {
  const { Thumb, Title, GiveFrozen, FrozenFree } = goods
  const tags = []
  if (GiveFrozen) tags.push(`送${GiveFrozen}个消费金`)
  if (FrozenFree) tags.push(`抵扣${FrozenFree}%消费金`)
  return { Thumb, Title, price: amountText(memberPrice(goods, viewer, { addMarket: true })), tags, sold: '' }
}
