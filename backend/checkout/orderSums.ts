// What an order of goods costs, worked out from the shop's own records in whole fen: nothing of the app is trusted.
import { BuyMode } from '@/api/goods'
import type { Db } from '../core/db'
import { freightOf } from './freight'
import type { Choice } from '../goods/goodsOptions'
import { isSubsidised, type Goods } from '../goods/goodsRecords'
import { memberLevels } from '../levels/levels'
import type { User } from '../account/userRecords'

export interface Wanted {
  goods: Goods
  choice: Choice
  OptionName: string
  count: number
}

export const fen = (yuan: number) => Math.round(Number((yuan * 100).toPrecision(15)))
export const yuan = (amount: number) => amount / 100

/** The nearest whole number, halves up. */
const part = (amount: number, of: number) => Math.floor((2 * amount + of) / (2 * of))

const ratesOf = ({ MemberLevel }: User) =>
  memberLevels.find(({ Id }) => Id === MemberLevel) ?? { Commission1: 0, Commission2: 0 }

/** One line's amounts in fen; in vouchers where these pay. */
export function lineSums(
  db: Db,
  buyer: User,
  ism: number,
  Province: string,
  { goods, choice, count }: Wanted,
) {
  const { Commission1: discountRate, Commission2: subsidyRate } = ratesOf(buyer)
  const [P, C, M] = [fen(choice.ProductPrice), fen(choice.CostPrice), fen(choice.MarketPrice)]
  const margin = P - C
  // A hundred times the price of all pieces for members.
  const memberPrice = (100 * P - margin * discountRate) * count
  const tripled = ism === BuyMode.sellingPoints && !goods.ism
  const withVouchers = ism === BuyMode.vouchers
  const each = P + (goods.IsJinPin && !withVouchers ? M : 0)
  const ordinary = ism === BuyMode.ordinary

  const price = tripled ? part(3 * memberPrice, 100) : (withVouchers ? 10 : 1) * each * count
  const discounted = (ordinary || ism === BuyMode.repurchase) && buyer.IsShop && !goods.IsJoin
  const subsidyWith = (fifthOf: number) =>
    ordinary && isSubsidised(goods) ? part((margin * subsidyRate + 20 * fifthOf) * count, 100) : 0
  // Wholesale goods add a fifth of their cost. Cart lines don't tell them, so an order may sign the subsidy without that.
  const subsidy = subsidyWith(goods.IsAliGoods ? C : 0)
  const plainSubsidy = subsidyWith(0)
  const fromFunds = ordinary && buyer.IsShop && !goods.IsJoin ? goods.FrozenFree : 0

  return {
    price,
    /** In money, of one piece before any discount. */
    each,
    /** Of one piece. */
    memberPrice: part(memberPrice, 100 * count),
    discount: discounted ? part(margin * discountRate * count, 100) : 0,
    /** What the app signs, with wholesale goods told apart or not. Only somebody with a level earns it. */
    subsidy,
    plainSubsidy,
    earned: subsidyRate ? subsidy : 0,
    /** The most that consumption funds may pay. */
    allowance: part((memberPrice - 100 * plainSubsidy) * fromFunds, 10_000),
    freight: freightOf(db, goods, {
      count,
      weight: choice.weight * count,
      worth: P * count,
      Province,
      factor: tripled ? 2 : 1,
    }),
  }
}
export type LineSums = ReturnType<typeof lineSums>

export const total = <T>(rows: T[], amount: (row: T, index: number) => number) =>
  rows.reduce((sum, row, index) => sum + amount(row, index), 0)

/** Shares out a whole amount by weight; the shares add up to it exactly. */
export function shareOut(amount: number, weights: number[]): number[] {
  const all = total(weights, (weight) => weight) || 1
  let passed = 0
  let given = 0
  return weights.map((weight, index) => {
    passed += weight
    const upToHere = index === weights.length - 1 ? amount : Math.round((amount * passed) / all)
    const share = upToHere - given
    given = upToHere
    return share
  })
}
