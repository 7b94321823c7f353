// The rules of the menu page: cart changes, options, and the texts of its header and bottom bar.
import { ServiceMode, type CartDish, type MenuDish, type MerchStoreBasicInfo } from '@/api/catering'
import type { GoodsOption } from '@/api/goods'
import type { Typed } from '@/api/goodsSpecs'
import type { Point } from '@/phone/location'
import { readList } from '@/rules/json'
import { amountText, subtract, yuanText } from '@/rules/money'
import { dishStock } from '@/rules/typedAmount'
import { countOf, type ChosenDish } from '../dishes'

/** One piece more or less. */
export interface Change {
  dish: ChosenDish
  by: 1 | -1
}

/** A dish without options has one line, whatever its `OptionJson` says. */
const isLineOf = (dish: ChosenDish) => (line: ChosenDish) =>
  line.Id === dish.Id && (line.OptionName ?? '') === (dish.OptionName ?? '')

export const countIn = (lines: ChosenDish[], dish: ChosenDish) => lines.find(isLineOf(dish))?.shopCount ?? 0

/** The cart after a change; a line goes with its last piece. */
export function changed(lines: ChosenDish[], { dish, by }: Change): ChosenDish[] {
  const isIt = isLineOf(dish)
  return (lines.some(isIt) ? lines : [...lines, { ...dish, shopCount: 0 }])
    .map((line) => (isIt(line) ? { ...line, shopCount: line.shopCount + by } : line))
    .filter(({ shopCount }) => shopCount > 0)
}

/** The cells of a dish's option matrix; none for a plain dish. */
export const optionsOf = ({ HasOption, GoodsOption }: MenuDish): GoodsOption[] =>
  HasOption ? readList<GoodsOption[]>(GoodsOption).flat() : []

function piecesOf(stock: Typed | null | undefined): number {
  const pieces = Number(dishStock(stock))
  return pieces < 0 ? Infinity : pieces
}

/** A line of the cart doesn't tell, but `shortage` does. */
export const isSoldOut = ({ Total }: Pick<ChosenDish, 'Total'>): boolean => piecesOf(Total) === 0

/** "红豆蛋糕仅剩3份" for the first dish of which `lines` hold more than there is. */
export function shortage(lines: ChosenDish[], dishes: MenuDish[]): string | undefined {
  for (const dish of dishes) {
    const ordered = lines.filter(({ Id }) => Id === dish.Id)
    const stocks = optionsOf(dish).map(({ paramsId, Stock }) => ({
      name: `${dish.Title}（${paramsId}）`,
      held: ordered.filter(({ OptionName }) => OptionName === paramsId),
      left: piecesOf(Stock),
    }))
    stocks.push({ name: dish.Title, held: ordered, left: piecesOf(dish.Total) })
    const short = stocks.find(({ held, left }) => countOf(held) > left)
    if (short) return short.name + (short.left ? `仅剩${short.left}份` : '已售罄')
  }
}

export const withOption = (
  dish: MenuDish,
  { paramsId, ProductPrice, CostPrice, Stock }: GoodsOption,
): ChosenDish => ({
  ...dish,
  ProductPrice: Number(ProductPrice),
  CostPrice: Number(CostPrice),
  OptionJson: paramsId,
  OptionName: paramsId,
  Total: isSoldOut(dish) ? dish.Total : Stock,
})

/** A cart line as the server sent it, with the name of its option. */
export function readLine(line: CartDish, dishes: MenuDish[]): ChosenDish {
  const hasOptions = dishes.some((dish) => dish.Id === line.Id && optionsOf(dish).length)
  return { ...line, shopCount: Number(line.shopCount), OptionName: (hasOptions && line.OptionJson) || '' }
}

export function feeText(
  { BoxPrice, DeliveryFree, DeliveryCost }: MerchStoreBasicInfo,
  mode: ServiceMode,
): string {
  const box = Number(BoxPrice) > 0 && `餐盒费${yuanText(BoxPrice)}`
  const charged = mode === ServiceMode.delivery && !DeliveryFree && Number(DeliveryCost) > 0
  return [box, charged && `配送费${yuanText(DeliveryCost)}`].filter(Boolean).join(',')
}

export const checkoutText = (amount: number, minimum: number): string =>
  amount > 0 && amount < minimum ? `还差${amountText(subtract(minimum, amount))}元` : '去结算'

const earthRadius = 6378.137

/** Kilometres between two points, cut to one decimal. */
export function kilometres(a: Point, b: Point): number {
  const radians = (degrees: number) => (degrees * Math.PI) / 180
  const haversine = (degrees: number) => Math.sin(radians(degrees) / 2) ** 2
  const across = Math.cos(radians(a.latitude)) * Math.cos(radians(b.latitude))
  const arc = haversine(a.latitude - b.latitude) + across * haversine(a.longitude - b.longitude)
  const decimetres = Math.round(2 * Math.asin(Math.sqrt(arc)) * earthRadius * 10_000)
  return Math.floor(decimetres / 1000) / 10
}
