// The pages that edit specs, options and parameters exist under two sets of routes: store goods and online goods.
import type { OptionCell, OptionFields } from '@/api/goodsSpecs'
import { useGoBack } from '@/framework/onceInFront'
import { emit } from '@/framework/page'
import type { AppEvent, AppEvents } from '@/framework/events'

type Copied = (cell: OptionCell) => (keyof OptionFields)[]

/** An option from the wholesale marketplace keeps its supplier's stock. */
const copiedOnline: Copied = ({ specId }) =>
  specId
    ? ['ProductPrice', 'MarketPrice', 'CostPrice']
    : ['ProductPrice', 'MarketPrice', 'CostPrice', 'Stock']

const copiedInStore: Copied = () => [
  'Stock',
  'presellPrice',
  'ProductPrice',
  'MarketPrice',
  'CostPrice',
  'weight',
]

export const specEditors = {
  store: {
    values: 'pagesMember/addstroeshop/editGoodsSpec',
    matrix: 'pagesMember/addstroeshop/editGoodsOption',
    cell: 'pagesMember/addstroeshop/setGoodsOption',
    params: 'pagesMember/addstroeshop/editShopParam',
    copied: copiedInStore,
    copies: 'atOnce',
    cost: 'followsPrice',
    stock: 'menuStock',
  },
  online: {
    values: 'pagesMemberShop/addgoods/editGoodsSpec',
    matrix: 'pagesMemberShop/addgoods/editGoodsOption',
    cell: 'pagesMemberShop/addgoods/setGoodsOption',
    params: 'pagesMemberShop/addgoods/editShopParam',
    copied: copiedOnline,
    copies: 'onSave',
    cost: 'neverFalls',
    stock: 'stock',
  },
} as const

export type SpecEditor = (typeof specEditors)[keyof typeof specEditors]

/** Where the cost follows the price, what limits it; else `costs`, the JSON text of the least cost by `paramsId`. */
export type CostKeys = { max_ratio: number; costCap?: number } | { costs: string }

/** The names that a spec kind may have. */
export const kindNames =
  '颜色 尺寸 尺码 大小 重量 款式 版本 器型 材质 口味 色号 适用人群 容量 花型 地点 香型 货号 组合 成份 度数 运营商 属性 地区 套餐 类型 适用年龄 功效 品类 时间'.split(
    ' ',
  )

/** Hands the result to the opener and goes back, once: a second tap would close the opener too. */
export function useHandBack() {
  const leave = useGoBack()
  let done = false
  return <Event extends AppEvent>(event: Event, value: AppEvents[Event]) => {
    if (done) return
    done = true
    emit(event, value)
    leave()
  }
}

/** "颜色：红", and a second line where the option has a second kind. */
export const cellLines = (cell: OptionCell, colon: string): string[] => [
  cell.params1Title + colon + cell.params1Content.content,
  ...(cell.params2Content ? [cell.params2Title + colon + cell.params2Content.content] : []),
]
