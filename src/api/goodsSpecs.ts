// Specs, options and parameters of a goods as its editors hold them: the inner JSON texts are parsed.
import type { SpecItem } from './goods'

/** A number from the server, or the text that was typed. */
export type Typed = number | string

/** One value of a spec kind. */
export interface SpecValue {
  /** The kind: 颜色, 尺码. */
  Title: string
  SpecItem: SpecItem
  /** 1 or 2: the number of the kind. */
  displayorder: number
}

/** What the merchant enters for one option; a new cell has none of it. */
export interface OptionFields {
  Stock?: Typed
  presellPrice?: Typed
  ProductPrice?: Typed
  MarketPrice?: Typed
  CostPrice?: Typed
  goodsSn?: string
  /** The barcode. */
  productSn?: string
  weight?: Typed
}

export interface OptionCell extends OptionFields {
  params1Title: string
  params1Content: SpecItem
  params2Title?: string
  params2Content?: SpecItem
  /** The values' texts one after the other: 红XL. */
  paramsId: string
  /** Set only by the server, for goods from the wholesale marketplace. */
  specId?: string
}

/** A row for each value of the first kind, a cell for each value of the second. */
export type OptionMatrix = OptionCell[][]

export interface GoodsParam {
  title: string
  content: string
}
