/*
 * Plays through a merchant's start against a whole backend: applying, being approved, saving a
 * store and paying the fee. Requests go through `call` with the token of a chosen user, while
 * approval and some preparations reach into `backend.db` directly. Each test gets a new backend,
 * so none depends on what another has saved.
 */
import { beforeEach, expect, test } from 'vitest'
import { microMerchant } from '@/api/merchantCentre'
import { createBackend } from '../index'
import { applications } from './applications'

let backend: ReturnType<typeof createBackend>
beforeEach(() => (backend = createBackend()))

const call = (path: string, data: object, as: number) =>
  backend.call(path, data, backend.tokenOf(as)) as Record<string, unknown>

const [hotpot, noodles, sichuanHotpot, fruit] = [102, 104, 10201, 301]
const cateList = (...ids: number[]) => JSON.stringify(ids.map((catecoryId) => ({ catecoryId })))
const store = {
  Id: 0,
  StoreName: '林记火锅',
  Address: '湖滨路1号',
  MainCategoryId: 1,
  CateList: cateList(noodles, sichuanHotpot),
  InCome: 16,
  SelfTaking: 1,
}
/**
 * Starts from a valid store and overrides single fields, so a refusal can be traced to the field
 * that was changed.
 */
const save = (change: object, as: number) =>
  call('StoreInfo/UpdateMerchStoreInfo', { ...store, ...change }, as)

test('an approved applicant opens one store, which is listed under each of its categories', () => {
  const application = {
    Type: 0,
    MerchType: 1,
    UserName: '林',
    ShopName: '林记',
    Cbtel: '13900000101',
    Iagree: 1,
  }
  const apply = () =>
    call('ShopInfo/InsertMemberMerchInfo', { ...application, Identityimgj: 'a', Identityimgb: 'b' }, 101)
  expect(apply().Result).toBe(true)
  // The second attempt fails because the first is now in review. That is not yet enough to open a
  // store either.
  expect(apply().Result).toBe(false)
  expect(save({}, 101).Info).toBe('请先申请成为商家')

  applications.backstage?.find(({ title }) => title === '通过商家申请')?.run(backend.db, '101')
  // `MerchType` was sent as 1, but an application of type 0 is a micro shop, and the centre
  // reports that instead. It is also why no licence was needed.
  expect(call('ShopInfo/GetShopCountInfo', {}, 101).Type).toBe(microMerchant)
  save({}, 101)
  // 102 was not among the categories sent; the store is found there through 10201.
  for (const CategoryId of [noodles, hotpot]) {
    const listed = call('StoreInfo/GetMerchStoreListInfo', { CategoryId, Condition: '林记' }, 123)
    expect(listed.MerchStoreListInfo).toMatchObject([{ MerchId: 101, StoreName: '林记火锅' }])
  }
  expect(call('Public/UserInfo/GetWifiShouYeInfo', { MerchId: 101 }, 123).BasicInfo).toMatchObject({
    Address: '湖滨路1号',
    SelfTaking: true,
    IsOutFood: false,
  })
})

test.each([
  [{ Id: 2 }, '只能修改自己的门店'],
  [{ InCome: 15 }, '服务费率不正确'],
  [{ CateList: cateList(noodles, fruit) }, '门店分类不正确'],
  [{ DeliveryCost: -1 }, '金额不正确'],
])('%o is refused', (change, Info) => {
  expect(save(change, 25).Info).toBe(Info)
  // The refused request carried another store name, so finding the old one shows that nothing was
  // written.
  expect(call('StoreInfo/GetStoreInfo', {}, 25).StoreInfo).toMatchObject({ StoreName: '阿婆手工馄饨' })
})

test('a member of the scheme keeps an older rate, and changes it only to one of today', () => {
  Object.assign(
    backend.db.users.find(({ Id }) => Id === 25)!,
    { IsJoin: true },
  )
  const own = backend.db.stores.find(({ MerchId }) => MerchId === 25)!
  // Set directly in the record, as saving a rate of 3 would be refused unless the store already
  // had it.
  own.InCome = 3
  const saveRate = (InCome: number) => save({ Id: own.Id, InCome }, 25).Info
  // The order matters: 3 passes while it is the store's own rate, but after the change to 6 it is
  // no longer accepted.
  expect([saveRate(3), saveRate(4), saveRate(6), saveRate(3)]).toEqual([
    undefined,
    '服务费率不正确',
    undefined,
    '服务费率不正确',
  ])
})

test('asking again for the fee order brings the unpaid one', () => {
  const order = () => call('VipGradeInfo/BaoJoinSelfMotion', { GoodsId: 1633 }, 101).OrderSn
  const first = order()
  expect(first).toMatch(/^HY/)
  expect(order()).toBe(first)
})
