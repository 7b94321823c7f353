// What the editor refuses, and what follows from a choice.
import { DispatchKind, GoodsKind } from '@/api/goods'
import type { ChosenCategory, SchemePackage, StoredGoods } from '@/api/goodsEditing'
import type { OptionMatrix, Typed } from '@/api/goodsSpecs'
import type { Check } from '@/rules/checks'
import { goodsLimits } from '@/rules/goods/goodsLimits'
import { firstWithoutStock, isFullyPriced } from '@/rules/goods/goodsOptions'
import { round2, subtract, times } from '@/rules/money'
import { lacksStock, readAmount } from '@/rules/typedAmount'
import type { GoodsForm } from './goodsForm'

/** An empty input counts as 0. */
export const numberOf = (value: unknown) => Number(value) || 0

/** A uniform freight is charged whatever the customer buys. */
export const losesFreeShipping = (form: GoodsForm): boolean =>
  form.DispatchType === DispatchKind.fixed &&
  !form.IsSendFree &&
  !!numberOf(form.DispatchPrice) &&
  !!(numberOf(form.Ednum) || numberOf(form.Edmoney))

/** Whether each of these pickers shows an entry. */
type Chosen = Record<'purchasing' | 'boutique' | 'template', boolean>

/**
 * The order is that of the messages: the editor's tests expect the first entry whose condition
 * holds. A new check belongs where its message should take precedence.
 */
export function saveChecks(form: GoodsForm, chosen: Chosen): Check[] {
  const price = numberOf(form.ProductPrice)
  const cost = numberOf(form.CostPrice)
  // With a price of 0, no vouchers at all would already reach 30% of it (0 >= 0), so the check for
  // a missing price has to stay ahead of that one.
  const vouchers = numberOf(form.GiveMiaoSha)
  // Serves as both condition and message below. It stays undefined without options, where `Total`
  // is checked instead.
  const withoutStock = form.HasOption ? firstWithoutStock(form.specs.matrix) : undefined
  // The limits differ at equality: `IsJoin` accepts a price of exactly three times the cost,
  // `IsJoinFl` refuses exactly five times. At a price of 100, a cost of 20 fails and 20.01 passes.
  return [
    [!String(form.Title).trim(), '请输入商品名称'],
    [!form.Thumburls.length, '请上传主图图片'],
    [form.HasOption && !isFullyPriced(form.specs.matrix), '请设置规格参数'],
    // The platform's limit is a third, although its text says a quarter.
    [form.IsJoin && price > times(cost, 3), '加盟选购商品不能超过2.5折'],
    [form.IsJoinFl && !chosen.purchasing, '请选择加盟采购分类'],
    [form.IsJoinFl && price >= times(cost, 5), '采购价不得超过2折'],
    [form.IsJinPin && !chosen.boutique, '请选择精品专区分类'],
    [form.IsNineStatrs && subtract(price, cost) < 100, '九星新零售商品价格请设置成100元以上'],
    [form.IsstatusTime && !(form.StatustimeStart && form.StatustimeEnd), '请设置上架时间'],
    [form.IsJoin && !price, '请先设置零售价格'],
    [form.IsJoin && !cost, '请先设置成本价格'],
    [form.Type === GoodsKind.livestock && !numberOf(form.RenDay), '请输入认养天数'],
    [!price, '请设置商品价格'],
    [vouchers >= times(price, 0.3), '赠送礼券数量不得超过30%'],
    [form.IsZengLQ && !vouchers, '请设置赠送礼券数量'],
    goodsLimits.cost(form),
    ...(form.HasOption ? form.specs.matrix.flat().map(goodsLimits.cost) : []),
    [!form.HasOption && lacksStock(form.Total), '请输入库存数量'],
    [withoutStock, withoutStock ?? ''],
    goodsLimits.count(form),
    goodsLimits.countInAll(form),
    [form.DispatchType === DispatchKind.template && !chosen.template, '请选择运费模板'],
    goodsLimits.period(form.StatustimeStart, form.StatustimeEnd),
  ]
}

export type TypedPrices = Pick<GoodsForm, 'ProductPrice' | 'MarketPrice' | 'CostPrice'>

/** Below the stored cost no goods can be sold, unless that was a mistake. */
export const lowestCost = ({ ShopGoods }: Partial<StoredGoods> = {}): number =>
  ShopGoods && !goodsLimits.cost(ShopGoods)[0] ? numberOf(ShopGoods.CostPrice) : 0

/** The same for each option, by its `paramsId`. */
export const lowestOptionCosts = (stored: OptionMatrix): Record<string, Typed> =>
  Object.fromEntries(
    stored.flatMap((row) =>
      row
        .filter((cell) => !goodsLimits.cost(cell)[0])
        .map(({ paramsId, CostPrice = 0 }) => [paramsId, CostPrice]),
    ),
  )

/** What the price dialog tests. */
export function priceChecks(typed: TypedPrices, leastCost: number): Check[] {
  // An empty input becomes "0", so a blank `MarketPrice` isn't taken for a malformed amount. Blank
  // price and cost have messages of their own.
  const amounts = Object.values(typed).map((value) => readAmount(String(value || 0)))
  // The test for malformed amounts comes before the comparisons, because `numberOf` turns "." into
  // 0 and a wrong message about the cost would appear instead.
  return [
    [!typed.ProductPrice, '请输入商品零售原价'],
    [!typed.CostPrice, '请输入商品成本价'],
    [amounts.includes(undefined), '请输入正确的金额'],
    [numberOf(typed.CostPrice) < leastCost, '设置的成本价低于初始成本'],
    goodsLimits.cost(typed),
  ]
}

/** Yuan that the platform keeps of every package. */
const packageFee = 20

/** The fields that change when the goods becomes a package of the 柚商 scheme. */
export function asPackage({ HasOption, specs }: GoodsForm, chosen: SchemePackage) {
  const { Level, Price, Commission1, Commission2, Commission3 } = chosen
  // What is left of the package's price after the given payouts and the fee, rounded to two
  // decimals.
  const rest = (...paidOut: number[]) => round2(subtract(Price, ...paidOut, packageFee))
  const tenth = (commission: number) => times(commission, 0.1)
  // The cost is what remains in the dearer of two ways of paying out. For a price of 299 and
  // commissions of 60, 30 and 120: 299 − 120 − 12 − 20 = 147 against 299 − 60 − 30 − 3 − 20 = 186,
  // so 147.
  const lowest = Math.min(
    rest(Commission3, tenth(Commission3)),
    rest(Commission1, Commission2, tenth(Commission2)),
  )
  const prices = { ProductPrice: Price, CostPrice: lowest }
  // Leaves `specs` out of the answer, so assigning it to the form keeps the specs there.
  if (!HasOption) return { ...prices, JoinLevel: Level }
  // With options, every cell gets the price and the lowest cost, here 299 and 147, while the
  // goods' own cost is 299 − 60 − 30 − 12 − 20 = 177. Rows and cells are copied, so the form
  // passed in isn't changed.
  return {
    JoinLevel: Level,
    ProductPrice: Price,
    CostPrice: rest(Commission1, Commission2, tenth(Commission3)),
    specs: { ...specs, matrix: specs.matrix.map((row) => row.map((cell) => ({ ...cell, ...prices }))) },
  }
}

/**
 * `as const` lets `Attributes` take its keys from this list: a pair added here extends both the
 * type and the text, and its first entry must be a field of the form.
 */
export const attributes = [
  ['IsRecommand', '推荐'],
  ['IsNew', '新品'],
  ['IsHot', '热卖'],
  ['IsSendFree', '包邮'],
  ['IsNodisCount', '不参与会员折扣'],
] as const
export type Attributes = Pick<GoodsForm, (typeof attributes)[number][0]>

/**
 * `flatMap` drops the empty array of a flag that is off, so no stray commas appear: new and free
 * of freight gives "新品,包邮".
 */
export const attributeText = (flags: Attributes) =>
  attributes.flatMap(([field, name]) => (flags[field] ? name : [])).join(',')

const mostCategories = 3

/**
 * Meant to be asked before `withCategory`, which tests nothing itself. `Number` is needed because
 * a stored id may be text, which would never equal the added one.
 */
export const categoryChecks = (Cates: ChosenCategory[], added: ChosenCategory): Check[] => [
  [Cates.length >= mostCategories, `最多添加${mostCategories}个`],
  [Cates.some(({ id }) => Number(id) === added.id), `${added.content}已经添加`],
]

/**
 * The list and its ids are always made together, so they can't disagree: categories 5 and 9 give
 * "5,9".
 */
const listed = (Cates: ChosenCategory[]) => ({ Cates, CatesIdList: Cates.map(({ id }) => id).join(',') })

/**
 * The category added last decides the three level fields, whatever came before it.
 */
export const withCategory = (Cates: ChosenCategory[], added: ChosenCategory) => ({
  ...listed([...Cates, added]),
  Pcate: added.mainId,
  Ccate: added.catecoryId,
  ThridCcates: added.id,
})

/** Without any category, the goods is free to go under another top category. */
export function withoutCategory({ Cates, Pcate }: GoodsForm, index: number) {
  // Removes by position and makes a new array; the form's own list stays as it is until the result
  // is assigned.
  const left = Cates.filter((_, at) => at !== index)
  return { ...listed(left), Pcate: left.length ? Pcate : 0 }
}
