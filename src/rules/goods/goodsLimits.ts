// Numbers that contradict each other. Every editor of a merchant refuses them before the save: customers would pay for
// the mistake.
import type { Typed } from '@/api/goodsSpecs'
import type { Check } from '../checks'
import { costsMoreThanPrice } from './storeGoodsPrices'

type Prices = Partial<Record<'ProductPrice' | 'CostPrice', Typed | null>>

/** How many pieces one may buy: at least, at most at a time, and in all. A limit of 0 is none. */
type BuyLimits = Record<'MinBuy' | 'MaxBuy' | 'UserMaxBuy', Typed | undefined>

const isAbove = (count: Typed | undefined, limit: Typed | undefined) =>
  Number(limit) > 0 && Number(count) > Number(limit)

export const goodsLimits = {
  cost: ({ ProductPrice, CostPrice }: Prices): Check => [
    costsMoreThanPrice({ ProductPrice: ProductPrice ?? 0, CostPrice: CostPrice ?? 0 }),
    '成本价不能大于零售价',
  ],
  count: ({ MinBuy, MaxBuy }: BuyLimits): Check => [isAbove(MinBuy, MaxBuy), '单次最少购不能大于单次最多购'],
  countInAll: ({ MinBuy, UserMaxBuy }: BuyLimits): Check => [
    isAbove(MinBuy, UserMaxBuy),
    '单次最少购不能大于会员总限购',
  ],
  /** Both as "2026-05-01 08:03". */
  period: (start: string | null, end: string | null): Check => [
    !!start && !!end && end <= start,
    '结束时间必须晚于开始时间',
  ],
}
