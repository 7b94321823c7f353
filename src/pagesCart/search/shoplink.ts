import type { ShopGoodsInfo } from '@/rules/goodsRecords'

/** The goods that a page asked for, as a chat message carries it. */
export function shoplink(goods: ShopGoodsInfo, shareid: number) {
  const { Title, Thumb, Id, ProductPrice, CostPrice, MarketPrice, Sales } = goods
  const { IsAliGoods, IsJinPin, IsHot, IsNew, IsSendFree, IsVip, IsJoin } = goods
  return {
    ...{ title: Title, thumb: Thumb, goodsid: Id, shareid },
    ...{ ProductPrice, CostPrice, MarketPrice, Sales },
    ...{ IsAliGoods, IsJinPin, IsHot, IsNew, IsSendFree, IsVip, IsJoin },
  }
}
