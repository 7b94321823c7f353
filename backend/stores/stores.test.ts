/*
 * Checks distances, store lists and the adding of stores, mostly through the backend's endpoints
 * as a client would call them. A new backend is made before each test, so a store or service added
 * in one test is not there in the next. Calls carry a token only when a user id is given.
 */
import { beforeEach, expect, test } from 'vitest'
import { MerchantType } from '@/api/merchant'
import { createBackend } from '../index'
import { signInReply } from '../account/signIn'
import { serviceOf } from './serviceRecords'
import { distance } from './stores'

type Card = { Id: number; StoreName: string; NewDistance: number; MerchId: number; MerchType: number }
interface Cards {
  Result: boolean
  Info: string
  TotalPage: number
  MerchStoreListInfo: Card[]
}

let backend: ReturnType<typeof createBackend>
beforeEach(() => (backend = createBackend()))

/**
 * The token comes from the real sign-in reply, so the user must exist in the test data.
 */
const tokenOf = (id: number) =>
  signInReply(
    backend.db,
    backend.db.users.find(({ Id }) => Id === id)!,
  ).Token
const call = (path: string, data: object, as?: number) =>
  backend.call(path, data, as ? tokenOf(as) : '') as unknown as Cards

// A thousandth of a degree of latitude is about 111 m. Eastwards it shrinks by the cosine of
// 31.56°, about 0.852, which leaves 95 m.
test.each([
  ['the same point', { Lat: 31.562127, Lng: 120.266982 }, 0],
  ['a thousandth of a degree north', { Lat: 31.563127, Lng: 120.266982 }, 111],
  ['a thousandth of a degree east', { Lat: 31.562127, Lng: 120.267982 }, 95],
  ['Beijing', { Lat: 39.9097, Lng: 116.4113 }, 993_000],
])('%s is as far away as on a map', (_name, to, metres) => {
  const measured = distance({ Lat: 31.562127, Lng: 120.266982 }, to)
  // One percent of leeway, so 0 m must be met exactly and Beijing within 9,930 m.
  expect(Math.abs(measured - metres)).toBeLessThanOrEqual(metres / 100)
})

test('a category lists the stores of one city, the nearest first, each on one page only', () => {
  const request = { MainCategoryId: 1, StoreCity: '无锡市', Lat: 31.57, Lng: 120.3, PageSize: '20' }
  const pages = [1, 2].map((PageIndex) => call('StoreInfo/GetMerchStoreListInfo', { ...request, PageIndex }))
  const cards = pages.flatMap((page) => page.MerchStoreListInfo)
  expect(pages[0]!.TotalPage).toBe(2)
  // 25 different ids over two pages of 20 prove that no store is repeated or lost between the
  // pages.
  expect(new Set(cards.map(({ Id }) => Id)).size).toBe(25)
  expect(cards).toEqual(cards.toSorted((a, b) => a.NewDistance - b.NewDistance))
})

test('a card leads to the menu of whoever takes orders, also of an online merchant', () => {
  // A function, because the type must be asked for again after the service has changed.
  const typeOfFarm = () =>
    call('StoreInfo/GetSearchStoreListInfo', { Condition: '澄露' }).MerchStoreListInfo[0]!.MerchType
  expect(typeOfFarm()).toBe(MerchantType.factory)
  backend.db.storeServices.push({ ...serviceOf(backend.db, 38615), SelfTaking: true })
  expect(typeOfFarm()).toBe(MerchantType.store)
})

test('a place from the map is added once, by somebody signed in, and can then be found', () => {
  const place = { PoisId: 'B1', StoreName: '湖滨小馆', Lat: 31.5622, Lng: 120.267, Tel: '0510-85810001' }
  expect(call('StoreInfo/AddShopStore', place).Result).toBe(false)
  expect(call('StoreInfo/AddShopStore', place, 123).Result).toBe(true)
  expect(call('StoreInfo/AddShopStore', place, 104).Info).toBe('该门店已经添加过了')
  const found = call('StoreInfo/GetSearchStoreListInfo', { Condition: '湖滨小馆' }).MerchStoreListInfo
  // The search sends no position, so the distance runs from the default centre: about 8.1 m north
  // and 1.7 m east, rounded to 8. The merchant is the platform's id, as nobody has claimed the
  // store.
  expect(found).toMatchObject([{ MerchId: 1, NewDistance: 8 }])
})
