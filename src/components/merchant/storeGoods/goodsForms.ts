// What tells the form of a store goods from that of a selling goods.
import { GoodsFamily } from '@/api/storeGoods'
import type { Check } from '@/rules/checks'
import {
  blurCostPrice,
  cappedCostTyped,
  cappedPriceTyped,
  sellingCostCap,
  sellingPriceChecks,
  storeCostTyped,
  storePriceChecks,
  storePriceTyped,
  type PriceChange,
  type StoreGoodsPrices,
  type Seller,
} from '@/rules/goods/storeGoodsPrices'
import type { GoodsValues } from './goodsRecord'

/**
 * `applyRule` in `useStoreGoodsForm` calls such a rule with the form's values and the seller,
 * copies the returned fields into the form and shows the returned `toast`. The rule must therefore
 * leave out a field that is to stay as it is.
 */
export type PriceRule = (prices: StoreGoodsPrices, seller: Seller) => PriceChange
type Switch = 'IsVip' | 'IsNineStatrs' | 'IsJoin' | 'Cash' | 'Invoice' | 'Status'

export interface GoodsFormKind {
  route: 'pagesMember/addstroeshop/addstroeshop' | 'pagesCell/addcellshop/addcellshop'
  save: 'StoreInfo/CashierGoods' | 'StoreInfo/CellGoods'
  IsCell: GoodsFamily
  /** In the page's title. */
  name: string
  /** The fields that only this kind has. */
  defaults: Partial<GoodsValues>
  placeholders: Record<'GoodsSn' | 'ProductSn' | 'CostPrice', string>
  switches: [field: Switch, label: string, note?: string][]
  /** Percent of the price that the cost may reach; with it, every user may type the cost. */
  costCap?: number
  /**
   * Besides following the typing, this fills a missing cost for a merchant who can't type one:
   * `withCost` calls it with `CostPrice` 0 and keeps the options as they were if no cost comes
   * back.
   */
  priceTyped: PriceRule
  costTyped: PriceRule
  /**
   * Optional, since `applyRule` takes an undefined rule and then changes nothing.
   */
  costLeft?: PriceRule
  /**
   * These follow the form's own checks of name, picture and options.
   */
  priceChecks: (goods: GoodsValues, seller: Seller) => Check[]
}

/** By `CellgoryId`, from 1. */
export const zoneNames = ['初级专场(100元)', '中级专场(198元)', '高级专场(499元)']

/**
 * Shared by both kinds; the store form lists its own four switches before them.
 */
const saleSwitches: GoodsFormKind['switches'] = [
  ['Invoice', '发　票：'],
  ['Status', '商品上架：'],
]

export const goodsForms: Record<'store' | 'selling', GoodsFormKind> = {
  store: {
    route: 'pagesMember/addstroeshop/addstroeshop',
    save: 'StoreInfo/CashierGoods',
    IsCell: GoodsFamily.store,
    name: '实体商品',
    defaults: { NocomMission: 1, BuyLevels: '[]' },
    placeholders: {
      GoodsSn: '请输入编码(适用商超扫描记录库存)',
      ProductSn: '请输入编码(适用商超扫描支付)',
      CostPrice: '请输入商品成本价格(实体商家16%佣金)',
    },
    switches: [
      ['IsVip', '赠初级店长：', '根据实际情况扣除38元/人'],
      ['IsNineStatrs', '七曜创业：'],
      ['IsJoin', '加盟商品：'],
      ['Cash', '货到付款：'],
      ...saleSwitches,
    ],
    priceTyped: storePriceTyped,
    costTyped: storeCostTyped,
    costLeft: blurCostPrice,
    priceChecks: storePriceChecks,
  },
  selling: {
    route: 'pagesCell/addcellshop/addcellshop',
    save: 'StoreInfo/CellGoods',
    IsCell: GoodsFamily.selling,
    name: '抢购商品',
    defaults: { CellgoryId: 1 },
    placeholders: {
      GoodsSn: '请输入编码',
      ProductSn: '请输入编码',
      CostPrice: `请输入商品成本价格(抢拍商品不能超过${sellingCostCap}%)`,
    },
    switches: saleSwitches,
    costCap: sellingCostCap,
    // The cap comes from the constant and not from the seller, so the second argument is dropped.
    // It has to equal `costCap`, which lets the merchant type the cost at all.
    priceTyped: (prices) => cappedPriceTyped(prices, sellingCostCap),
    costTyped: (prices) => cappedCostTyped(prices, sellingCostCap),
    priceChecks: sellingPriceChecks,
  },
}
