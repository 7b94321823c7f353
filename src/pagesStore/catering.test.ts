/*
 * Checks the rules behind the menu and the order as tables, each row pairing inputs with the
 * expected text, amount or time. The current time is passed in as an argument, so no row depends
 * on when the tests run.
 */
import { expect, test } from 'vitest'
import { ServiceMode, type MerchStoreBasicInfo } from '@/api/catering'
import { readTime } from '@/rules/dates'
import { rebate, sumsOf, type ChosenDish } from './dishes'
import { checkoutText, feeText, kilometres } from './index/menu'
import { earliestTime, storeOrder, timesAhead } from './preview/storeOrder'

const { dineIn, pickup, delivery } = ServiceMode

const dish = (ProductPrice: number, CostPrice: number, shopCount = 1): ChosenDish => ({
  Id: 7,
  Title: '馄饨',
  image: '',
  CategoryId: 1,
  Content: '',
  OptionJson: '',
  ProductPrice,
  CostPrice,
  shopCount,
})

// Pickup: 20 - 12 less 1% of the price (0.2) is 7.8, half of it 3.9. Delivery ignores the cost:
// 15% of 20 is 3, half 1.5. The last row stays negative; hiding such an amount is left to
// `shownRebate`.
test.each([
  [dish(20, 12), pickup, 3.9],
  [dish(20, 12), delivery, 1.5],
  [dish(20, 12, 3), dineIn, 11.7],
  [dish(10, 9.95), dineIn, -0.03],
])('the rebate at 50%%: %#', (line, mode, amount) => {
  expect(rebate(sumsOf([line]), 50, mode)).toBe(amount)
})

// Reaching the minimum exactly is enough, and an amount of 0 names no shortfall.
test.each([
  [28.5, 30, '还差1.5元'],
  [19.9, 20, '还差0.1元'],
  [30, 30, '去结算'],
  [0, 30, '去结算'],
])('%d of at least %d reads %s', (amount, minimum, text) => {
  expect(checkoutText(amount, minimum)).toBe(text)
})

test.each([
  [{ BoxPrice: '2', DeliveryCost: '5' }, delivery, '餐盒费￥2,配送费￥5'],
  [{ BoxPrice: 2, DeliveryCost: 5 }, pickup, '餐盒费￥2'],
  [{ BoxPrice: 0, DeliveryCost: 5, DeliveryFree: true }, delivery, ''],
])('the fee line: %#', (store, mode, text) => {
  expect(feeText(store as MerchStoreBasicInfo, mode)).toBe(text)
})

// Tenths are cut, but only after rounding to whole decimetres: 11.99999 km is 119999.9, becomes
// 120000 and shows 12, not 11.9.
test.each([
  [0.96, 0.9],
  [12.00003, 12],
  [11.99999, 12],
])('%d km show as %d', (km, shown) => {
  // Inverts arc = radius × angle along a meridian, so the radius must equal the one in
  // `kilometres`.
  const north = { latitude: 31 + (km / 6378.137) * (180 / Math.PI), longitude: 120 }
  expect(kilometres({ latitude: 31, longitude: 120 }, north)).toBe(shown)
})

test.each([
  ['09:05', '06:30', '21:00', '10:05'],
  ['23:40', null, null, '00:40'],
  ['23:40', '17:00', '02:00', '00:40'],
  ['20:30', '06:30', '21:00', '21:00'], // it closes within the hour
  ['22:00', '06:30', '21:00', '06:30'],
  ['03:00', '17:00', '02:00', '17:00'],
])('at %s, a store open from %s to %s serves at %s', (now, SaleStartTime, SaleCloseTime, time) => {
  const hours = { SaleStartTime, SaleCloseTime }
  expect(earliestTime(readTime(`2026-01-01 ${now}`).getTime(), hours)).toBe(time)
})

// A time below the clock at its choosing means the next day: 06:30 chosen at 11:45 still holds at
// 23:00. It lapses a full minute late, so 12:45 survives at 12:45.
test.each([
  ['12:45', '2026-01-01 12:45', '12:45'],
  ['12:45', '2026-01-01 13:15', '14:15'],
  ['06:30', '2026-01-01 23:00', '06:30'], // the next morning
  ['06:30', '2026-01-02 09:00', '10:00'],
])('a meal for %s, chosen at 11:45 and ordered at %s, is for %s', (chosen, now, SdTime) => {
  const at = (time: string) => readTime(time).getTime()
  const times = { ZtTime: chosen, SdTime: chosen, timesCheckedAt: at('2026-01-01 11:45') }
  expect(timesAhead(times, { SaleStartTime: null, SaleCloseTime: null }, at(now))).toMatchObject({ SdTime })
})

// `Commission1` is for one piece, though `Total` is 3: delivered, 15% of 19.9 is 2.985, half
// rounds to 1.49; dine-in, 19.9 - 12 - 0.199 is 7.701, giving 3.85.
test.each([
  [false, delivery, { OrderType: 1, Price: 59.7, Address: '1号' }, 0],
  [true, delivery, { OrderType: 1, Price: 64.8, Address: '1号' }, 1.49],
  [true, dineIn, { OrderType: 3, Price: 59.7, Address: '' }, 3.85],
  [false, pickup, { OrderType: 2, Price: 59.7, Address: '' }, 0],
])('3 x 19.9 for a manager: %s, in mode %d', (IsShop, mode, head, Commission1) => {
  const address = { RealName: '', Mobile: '1', Province: '', City: '', Area: '', Street: '', Address: '1号' }
  const wishes = { mode, address, ZtTime: '', SdTime: '', remark: '', tablewareNum: 0 }
  const LevelInfo = [{ Id: 1, Commission1: 50, Commission2: 20, Commission3: 10 }]
  const { json_Order, json_OrderChild } = storeOrder(
    { MerchId: '25', store: { Lat: 1, Lng: 1, DeliveryCost: '5.1' }, lines: [dish(19.9, 12, 3)], wishes },
    { Id: 1, IsShop, MemberLevel: 1, LevelInfo, AgentThreeLevel: null },
  )
  // `tablewareNum` 0 goes out as 1, and the fee's string as a number.
  expect(json_Order).toMatchObject({ ...head, GoodsPrice: 59.7, DispatchPrice: 5.1, TablewareNum: 1 })
  expect(json_OrderChild).toMatchObject([{ Price: 19.9, Total: 3, Commission1 }])
})
