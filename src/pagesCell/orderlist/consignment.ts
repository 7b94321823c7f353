// The figures of selling an order on: with an added quantity, or at the last stage split.
import {
  splitProfits,
  splitStage,
  splitTerms,
  TradeStatus,
  type ConsignmentTerms,
  type TradeOrder,
} from '@/api/trades'
import { add, amountText, round2, subtract, times } from '@/rules/money'

type Consigned = ConsignmentTerms & Pick<TradeOrder, 'GoodsPrice' | 'SNumber'>

/**
 * The tests have a split at an `ANumber` of 1 and none at 0.5.
 */
export const isSplit = ({ ANumber }: Pick<TradeOrder, 'ANumber'>) => ANumber >= splitStage

/**
 * Cost and profit share the price of the added pieces: with `uppencent` 0.6, 10 yuan and 0.5
 * added, 3 is cost and 2 is profit. The tax is taken from the profit, and the fees are cost plus
 * tax.
 */
export function consignment(order: Consigned) {
  const { GoodsPrice, SNumber, ANumber, uppencent } = order
  // A split has fixed figures, whatever the price or quantity.
  if (isSplit(order)) return { ...splitTerms, added: 0, fees: add(splitTerms.cost, splitTerms.tax) }
  // An order still at its initial quantity gets `uponenum`; a later one gets its last addition
  // plus `uptwonum`, such as 0.5 + 0.05.
  const added = SNumber === order.InitialQuantity ? order.uponenum : add(ANumber, order.uptwonum)
  const quantity = add(SNumber, added)
  // Each amount is rounded before it is used further, so the fees equal the sum of the amounts
  // shown.
  const cost = round2(times(GoodsPrice, added, uppencent))
  const profit = round2(times(GoodsPrice, added, subtract(1, uppencent)))
  const tax = round2(times(profit, order.ShuiDianPrice))
  return {
    added,
    quantity,
    value: round2(times(GoodsPrice, quantity)),
    cost,
    profit,
    tax,
    fees: add(cost, tax),
  }
}

/**
 * A split's profit depends on its zone, and a zone without an entry gives an empty text.
 */
export function profitText(order: Consigned & Pick<TradeOrder, 'Status' | 'CellgoryId'>): string {
  const { GoodsPrice, ANumber, uponenum, uptwonum, uppencent } = order
  // Unlike the dialog, this goes by `ANumber` alone, whatever quantity was bought.
  const added = ANumber ? add(ANumber, uptwonum) : uponenum
  if (!isSplit(order)) return `${amountText(times(GoodsPrice, added, subtract(1, uppencent)))}元`
  if (order.Status === TradeStatus.confirmed) return '请先上架'
  const profit = splitProfits[order.CellgoryId]
  return profit ? `${amountText(profit)}元` : ''
}

type Line = [name: string, value: string]

/** The two groups of lines in the dialog. */
export function consignmentLines(order: Consigned & Pick<TradeOrder, 'BFrozen_balance'>): Line[][] {
  const { added, quantity, value, profit, tax, cost } = consignment(order)
  const yuan = (name: string, amount: number): Line => [name, `${amountText(amount)}元`]
  // A split adds nothing, so only its own quantity is listed.
  const sizes: Line[] = isSplit(order)
    ? [['商品数量：', amountText(order.SNumber)]]
    : [['增加数量：', amountText(added)], ['代售数量：', amountText(quantity)], yuan('商品售价：', value)]
  return [
    [yuan('商品价格：', order.GoodsPrice), ...sizes, yuan('销售利润：', profit)],
    [yuan('销售税点：', tax), yuan('产品成本：', cost), yuan('当前消费金：', order.BFrozen_balance)],
  ]
}
