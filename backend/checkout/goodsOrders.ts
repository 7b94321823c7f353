// Making an order of goods from what the buyer chose, at the shop's own prices.
import { BuyMode } from '@/api/goods'
import { byId, type Db } from '../core/db'
import { createOrder } from '../orders/orderBook'
import { addStock } from '../goods/goodsOptions'
import { isMenuLine, type CartLine } from '../goods/goodsRecords'
import type { Order, OrderLine, OrderPart } from '../orders/orderRecords'
import { fen, lineSums, total, yuan, type LineSums, type Wanted } from './orderSums'
import type { User } from '../account/userRecords'

export type Commission = Pick<OrderLine, 'AgentId1' | 'Commission1'>
/**
 * Amounts here are in fen, while orders and their parts hold yuan.
 */
type PricedLine = Wanted & LineSums

/**
 * `wanted` must have passed the limit and stock checks already. `commissions` pairs with it by
 * index, and a missing entry counts as no agent and 0.
 */
interface Purchase {
  address: Pick<Order, 'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Address'>
  ism: number
  wanted: Wanted[]
  /** Fen that consumption funds pay. */
  deduction?: number
  /** Each line's subsidy, and who gets it. */
  commissions?: (Commission | undefined)[]
  remarkFor?: (MerchId: number) => string
}

/**
 * Sums one shop's lines. Goods of 100 yuan with a discount of 5 and freight of 8 make a price of
 * 103; in voucher mode only the 8 remains, as vouchers pay for the goods.
 */
function partOf(MerchId: number, lines: PricedLine[], ism: number, Remark: string): OrderPart {
  const own = lines.filter(({ goods }) => goods.MerchId === MerchId)
  const price = total(own, (line) => line.price)
  const discount = total(own, (line) => line.discount)
  const freight = total(own, (line) => line.freight)
  return {
    MerchId,
    Price: yuan(ism === BuyMode.vouchers ? freight : price - discount + freight),
    GoodsPrice: yuan(price),
    DispatchPrice: yuan(freight),
    DiscountPrice: yuan(discount),
    Remark,
  }
}

/** The pieces leave the stock and the buyer's cart. */
export function orderGoods(db: Db, buyer: User, purchase: Purchase) {
  const { address, ism, wanted, deduction = 0, remarkFor = () => '' } = purchase
  // Freight is worked out line by line, so free-freight thresholds look at one line's count and
  // worth, not at the whole order.
  const lines = wanted.map((line) => ({ ...line, ...lineSums(db, buyer, ism, address.Province, line) }))
  // A Set keeps the order of first appearance, so the first line's shop gives the order its
  // `MerchId` and `Remark`.
  const merchants = [...new Set(wanted.map(({ goods }) => goods.MerchId))]
  const parts = merchants.map((MerchId) => partOf(MerchId, lines, ism, remarkFor(MerchId)))
  // Parts are turned back into fen before adding, which keeps sums like 0.1 + 0.2 exact.
  const sum = (kind: 'Price' | 'GoodsPrice' | 'DiscountPrice' | 'DispatchPrice') =>
    total(parts, (part) => fen(part[kind]))

  // The deduction lowers only the order's price: parts of 60 and 40 yuan with 5 deducted give 95,
  // and the parts still say 60 and 40.
  const order = createOrder(db, buyer, 'goods', {
    ...address,
    MerchId: merchants[0] ?? 0,
    ism,
    Price: yuan(sum('Price') - deduction),
    GoodsPrice: yuan(sum('GoodsPrice')),
    DispatchPrice: yuan(sum('DispatchPrice')),
    DiscountPrice: yuan(sum('DiscountPrice')),
    DeductCredit4: yuan(deduction),
    Remark: parts[0]?.Remark ?? '',
    lines: lines.map(({ goods, choice, OptionName, count, each, price, discount, memberPrice }, index) => ({
      GoodsId: goods.Id,
      MerchId: goods.MerchId,
      Title: goods.Title,
      Thumb: choice.picture || goods.Thumb,
      OptionName,
      Total: count,
      ProductPrice: yuan(each),
      MemberPrice: yuan(memberPrice),
      Price: yuan(price - discount),
      AgentId1: purchase.commissions?.[index]?.AgentId1 ?? 0,
      Commission1: purchase.commissions?.[index]?.Commission1 ?? 0,
      IsSeven: !!goods.IsSeven,
      DeliveryDay: goods.DeliveryDay,
      taken: goods.TotalCnf === 0 ? count : 0,
      cost: choice.CostPrice,
      gifts: {},
      refunded: false,
    })),
    parts: parts.length > 1 ? parts : [],
  })
  for (const line of order.lines) takeOut(db, buyer, line)
  return { order, lines, parts }
}

/**
 * `taken` is 0 unless `TotalCnf` is 0, and then the stock stays as it is. The buyer's cart lines
 * for this goods and option go either way, but menu lines stay.
 */
function takeOut(db: Db, buyer: User, { GoodsId, OptionName, taken }: OrderLine) {
  const goods = byId(db.goods, GoodsId)
  if (goods && taken) addStock(goods, OptionName, -taken)
  const isBought = (line: CartLine) =>
    line.UserId === buyer.Id && line.GoodsId === GoodsId && line.OptionId === OptionName && !isMenuLine(line)
  db.cart = db.cart.filter((line) => !isBought(line))
}
