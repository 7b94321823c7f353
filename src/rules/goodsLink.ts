// The record of a goods that travels in a chat message of the kind "shoplink".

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

export type LinkedGoods = { Id: number; Title: string; Thumb: string } & Partial<
  Record<(typeof copied)[number], unknown>
>

interface GoodsLink extends Partial<Record<(typeof copied)[number], unknown>> {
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
