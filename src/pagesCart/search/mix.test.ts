/*
 * Checks `mix` on bare prices: unsorted offers lead, sorted ones merge.
 */
import { expect, test } from 'vitest'
import type { WholesaleOffer } from '@/api/goodsLists'
import { mix } from './mix'

const at = (...prices: number[]) => prices.map((ProductPrice) => ({ ProductPrice }) as WholesaleOffer)
const prices = (goods: WholesaleOffer[]) => goods.map(({ ProductPrice }) => ProductPrice)

test('offers lead the list, and in a list by price each stands where its price belongs', () => {
  const offers = at(30, 8, 90)
  expect(prices(mix(offers, at(5, 20), '1', false).shown)).toEqual([30, 8, 90, 5, 20])

  // With 20 as the page's last price, 8 is due at once, while 30 and 90 wait in `left` for the
  // next call. As the last page, that call releases them both.
  const first = mix(offers, at(5, 20), '3', false)
  expect(prices(first.shown)).toEqual([5, 8, 20])
  const last = mix(first.left, at(25, 40), '3', true)
  expect(prices(last.shown)).toEqual([25, 30, 40, 90])
  expect(prices(mix(offers, [], '4', true).shown)).toEqual([90, 30, 8])
})
