// The stock of a dish and of its options. An order takes from it at once; cancelling or a refund puts it back.
import { unlimitedStock } from '@/api/storeGoods'
import { byId, type Db } from '../core/db'
import { number, text, type Fields } from '../core/fields'
import { refuse } from '../core/topic'
import type { StoreGoods } from '../merchant/storeGoodsRecords'
import type { Order, OrderLine } from '../orders/orderRecords'

/** A negative count takes pieces out. */
function addStock(dish: StoreGoods, option: string, count: number) {
  function after(stock: number, name: string) {
    if (stock === unlimitedStock) return stock
    return stock + count < 0 ? refuse(`${name}库存不足，仅剩${stock}份`) : stock + count
  }

  dish.Total = after(dish.Total, dish.Title)
  if (!option) return
  const matrix = JSON.parse(dish.GoodsOption || '[]') as Fields[][]
  const cell = matrix.flat().find(({ paramsId }) => paramsId === option)
  if (!cell) return
  cell.Stock = after(text(cell.Stock) ? number(cell.Stock) : unlimitedStock, `${dish.Title}（${option}）`)
  dish.GoodsOption = JSON.stringify(matrix)
}

export function takeDish(db: Db, line: OrderLine) {
  addStock(byId(db.storeGoods, line.GoodsId) ?? refuse('商品不存在'), line.OptionName, -line.Total)
  line.taken = line.Total
}

export function returnDish(db: Db, order: Order, line: OrderLine) {
  const dish = byId(db.storeGoods, line.GoodsId)
  if (!dish) return
  addStock(dish, line.OptionName, line.taken)
  if (order.PayTime) dish.Sales = Math.max(0, dish.Sales - line.Total)
}
