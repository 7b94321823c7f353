// Specs of goods and the options that they make, as the JSON strings of the goods record.
import type { Goods } from './goodsRecords'

/** What is bought: the goods itself, or one of its options. */
export interface Choice {
  ProductPrice: number
  CostPrice: number
  MarketPrice: number
  Stock: number
  /** Grams. */
  weight: number
  picture: string
}

const matrixOf = (goods: Goods) => JSON.parse(goods.GoodsOption) as Option[][]

/** The goods with the option called `OptionId`; `undefined` when it has no such option. */
export function optionOf(goods: Goods, OptionId: string): Choice | undefined {
  const { ProductPrice, CostPrice, MarketPrice, ProductWeight, Total, HasOption } = goods
  if (!HasOption) {
    if (OptionId) return undefined
    return { ProductPrice, CostPrice, MarketPrice, Stock: Total, weight: ProductWeight, picture: '' }
  }
  const option = matrixOf(goods)
    .flat()
    .find(({ paramsId }) => paramsId === OptionId)
  // Editors send numbers as text, and leave out what was not typed.
  return (
    option && {
      ProductPrice: Number(option.ProductPrice),
      CostPrice: Number(option.CostPrice),
      MarketPrice: Number(option.MarketPrice ?? 0),
      Stock: Number(option.Stock ?? 0),
      weight: Number(option.weight ?? 0),
      picture: pictureOf(option.params2Content) || pictureOf(option.params1Content),
    }
  )
}

const pictureOf = (content = '{}') => (JSON.parse(content) as { url?: string }).url ?? ''

/** The stock of all options together. */
export const stockOfOptions = (goods: Goods) =>
  matrixOf(goods)
    .flat()
    .reduce((sum, { Stock }) => sum + Number(Stock ?? 0), 0)

/** Puts pieces into the stock; a negative count takes them out. */
export function addStock(goods: Goods, OptionId: string, count: number) {
  goods.Total = Math.max(0, goods.Total + count)
  if (!goods.HasOption) return
  const matrix = matrixOf(goods)
  const option = matrix.flat().find(({ paramsId }) => paramsId === OptionId)
  if (option) option.Stock = Math.max(0, Number(option.Stock ?? 0) + count)
  goods.GoodsOption = JSON.stringify(matrix)
}

/** A kind of spec and its values. */
export type SpecKind = [kind: string, values: string[]]

interface Option {
  paramsId: string
  params1Title: string
  params1Content: string
  params2Title?: string
  params2Content?: string
  ProductPrice: number
  CostPrice: number
  MarketPrice: number
  Stock: number
  weight: number
  presellPrice: number
  goodsSn: string
  productSn: string
  specId: string
}

const item = (content: string) => JSON.stringify({ content, url: '' })

type Priced = Pick<Goods, 'ProductPrice' | 'CostPrice' | 'MarketPrice' | 'ProductWeight' | 'Total'>

/** The matrix of options: a row for each value of the first kind; the goods' stock is shared out evenly. */
export function optionTexts(goods: Priced, [first, second]: [SpecKind, SpecKind?]) {
  const kinds = second ? [first, second] : [first]
  const values = kinds.map(([, all]) => all)
  const [firstValues = [], secondValues = ['']] = values
  const Stock = Math.ceil(goods.Total / (firstValues.length * secondValues.length))
  const { ProductPrice, CostPrice, MarketPrice, ProductWeight: weight } = goods

  const option = (one: string, two: string): Option => ({
    paramsId: one + two,
    params1Title: first[0],
    params1Content: item(one),
    ...(second && { params2Title: second[0], params2Content: item(two) }),
    ProductPrice,
    CostPrice,
    MarketPrice,
    Stock,
    weight,
    presellPrice: 0,
    goodsSn: '',
    productSn: '',
    specId: '',
  })
  const rows = firstValues.map((one) => secondValues.map((two) => option(one, two)))

  const specs = kinds.flatMap(([Title], index) =>
    (values[index] ?? []).map((value) => ({ Title, SpecItem: item(value), displayorder: index + 1 })),
  )
  return {
    HasOption: 1,
    Total: Stock * rows.flat().length,
    ShopGoodsSpec: JSON.stringify(specs),
    GoodsOption: JSON.stringify(rows),
  }
}
