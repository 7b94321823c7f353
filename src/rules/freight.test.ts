/*
 * Runs `freightOf` on one template that each case overrides in part, so a row names just what
 * differs. The first table prices a parcel for a known province, once and doubled; the last one
 * covers what can be told before the province or the way of counting is known.
 */
import { expect, test } from 'vitest'
import { freightOf, type FreightRule } from './freight'

const area = (cityName: string | null, firstMoney: number | string, addMoney: number | string) => ({
  cityName,
  firstMoney,
  addMoney,
})
/**
 * Prices come as numbers and as texts, since `freightOf` has to convert both before it adds them.
 */
const Areas = JSON.stringify([area('江苏省,浙江省', 10, '5'), area('全国', '20', 8)])
const template: FreightRule = {
  GoodsId: 7,
  Type: false,
  DispatchPrice: 0,
  IsSendFree: false,
  EnoughFree: false,
  EnoughOrder: 0,
  Ednum: 0,
  CalculateType: true,
  Areas,
}
const fixed = { Type: true, DispatchPrice: 8 }
const byWeight = { CalculateType: false, Areas: JSON.stringify([area('江苏省', 10, 4)]) }

// By weight, 2.6 kg is 1.6 further kilograms: 10 + 1.6 × 4 = 16.4, dropped to 16. Doubled first it
// is 32.8, which gives 32. A fixed price counts full kilograms instead, at least one: 2.4 kg costs
// 2 × 8 = 16.
test.each<
  [what: string, Partial<FreightRule>, count: number, kilograms: number, once: number, doubled: number]
>([
  ['one price up to two kilograms', fixed, 1, 1.5, 8, 16],
  ['one price a full kilogram', fixed, 1, 2.4, 16, 32],
  ['one price for less', fixed, 1, 0.9, 8, 16],
  ['the first piece', {}, 1, 1, 10, 20],
  ['further pieces', {}, 3, 1, 20, 40],
  ['further kilograms', byWeight, 1, 2.5, 16, 32],
  ['a fraction, dropped after doubling', byWeight, 1, 2.6, 16, 32],
  ['less than a kilogram', byWeight, 1, 0.8, 10, 20],
  ['always free', { IsSendFree: 1 }, 1, 1, 0, 0],
  ['free from three pieces', { Ednum: 3 }, 3, 1, 0, 0],
  ['not yet three pieces', { Ednum: 3 }, 2, 1, 15, 30],
  ['free from exactly that worth', { EnoughFree: true, EnoughOrder: 99 }, 1, 1, 0, 0],
  [
    'an area without a name',
    { Areas: JSON.stringify([area(null, 1, 1), area('江苏省', 10, 5)]) },
    1,
    1,
    10,
    20,
  ],
  ['no area for the place', { Areas: JSON.stringify([area('海南省', 30, 9)]) }, 1, 1, 0, 0],
])('%s', (_, rule, count, kilograms, once, doubled) => {
  // `grams` is the weight of the whole parcel, so three pieces with 1 kilogram weigh 1 kilogram
  // together.
  const parcel = { count, grams: kilograms * 1000, worth: 99 }
  const cost = (factor: number) => freightOf({ ...template, ...rule }, parcel, '江苏省', factor)
  expect([cost(1), cost(2)]).toEqual([once, doubled])
})

test('another province pays the price of the rest of the country', () => {
  const parcel = { count: 1, grams: 500, worth: 99 }
  expect(freightOf(template, parcel, '海南省')).toBe(20)
})

const unsaid = { CalculateType: undefined }
// Without `CalculateType` a price is named only if pieces and kilograms give the same further
// units. One piece of 500 g has 0 of both; two pieces have 1 further piece but 0 further
// kilograms.
test.each<[what: string, Partial<FreightRule>, count: number, Province: string, freight?: number]>([
  ['a template without the province', {}, 1, '', undefined],
  ['a fixed price without it', fixed, 1, '', 8],
  ['a free goods without it', { Ednum: 1 }, 1, '', 0],
  ['one light piece, whatever the template counts', unsaid, 1, '江苏省', 10],
  ['two, which may be one kilogram', unsaid, 2, '江苏省', undefined],
])('no freight is named before it is certain: %s', (_, rule, count, Province, freight) => {
  const parcel = { count, grams: 500 * count, worth: 99 }
  expect(freightOf({ ...template, ...rule }, parcel, Province)).toBe(freight)
})
