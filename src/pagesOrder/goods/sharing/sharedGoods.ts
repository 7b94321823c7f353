// The figures and texts of a share: the sharer's price, the text around the link, the expected subsidy.
import type { ShopGoods } from '@/api/goods'
import { lowestOffer, type LowestOffer } from '@/rules/goods/goodsOffer'
import { readList } from '@/rules/json'
import { amountText } from '@/rules/money'
import { nobody } from '@/rules/nobody'
import { sharersSubsidy, type Levelled } from '@/rules/goods/offer'
import { priceText } from '@/rules/goods/offerTexts'

export type SharedGoods = ShopGoods

/** The pictures, each once; the first goes on the poster. */
export function picturesOf({ Thumb, Thumburls }: Pick<SharedGoods, 'Thumb' | 'Thumburls'>): string[] {
  const all = [...new Set(readList<string>(Thumburls))]
  return all.length ? all : [Thumb]
}

/** What the friend pays and gets, who has no level. */
const friendsOffer = (goods: SharedGoods): LowestOffer => lowestOffer({ goods }, nobody)

/** "￥75", and "￥75起" where other options cost more. */
export function friendsPrice(goods: SharedGoods, per = ''): string {
  const { offer, isFrom } = friendsOffer(goods)
  return priceText(offer) + per + (isFrom ? '起' : '')
}

const rule = '—'.repeat(8)

export function shareText(goods: SharedGoods, link: string): string {
  const { vouchers } = friendsOffer(goods).offer.gifts
  const gift = vouchers > 0 ? [`赠送礼券：${amountText(vouchers)}`] : []
  return [goods.Title, rule, `特价${friendsPrice(goods, '元')}`, ...gift, rule, `点击查看：${link}`].join(
    '\n',
  )
}

/** What the sharer may expect of a sale at the friend's price; 0 where there is nothing to earn. */
export function subsidyEstimate(goods: SharedGoods, sharer: Levelled): number {
  const { ProductPrice, CostPrice } = friendsOffer(goods).option ?? goods
  return sharersSubsidy({ ...goods, ProductPrice, CostPrice }, sharer)
}
