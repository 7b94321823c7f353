// The record of a goods that travels in a chat message of the kind "shoplink".
import type { ShopGoodsInfo } from '@/api/goods'
import { offerOf, type Buyer } from './offer'

const copied = [
  'IsAliGoods',
  'ProductPrice',
  'CostPrice',
  'MarketPrice',
  'IsJinPin',
  'Sales',
  'IsHot',
  'IsNew',
  'IsSendFree',
  'IsVip',
  'IsJoin',
] as const

type Copied = Partial<Pick<ShopGoodsInfo, (typeof copied)[number]>>

export type LinkedGoods = { Id: number; Title: string; Thumb: string } & Copied

export interface GoodsLink extends Copied {
  title: string
  thumb: string
  goodsid: number
  shareid: number
}

/** `shareid`: the user who sends it. */
export const goodsLink = (goods: LinkedGoods, shareid: number): GoodsLink => ({
  title: goods.Title,
  thumb: goods.Thumb,
  goodsid: goods.Id,
  shareid,
  ...Object.fromEntries(copied.map((field) => [field, goods[field]])),
})

/** What the linked goods costs whoever reads the message. */
export const linkedPrice = (
  { ProductPrice = 0, CostPrice = ProductPrice, ...goods }: Copied,
  reader: Buyer,
): number => offerOf({ Id: 0, ...goods, ProductPrice, CostPrice }, reader).price
