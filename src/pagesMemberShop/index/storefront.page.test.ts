/*
 * Walks through the storefront in the running app and checks both what the viewer sees and which
 * requests reach the test server. Each test opens the app anew with its own viewer and query.
 * Faults are arranged on `server` before the tap that meets them.
 */
import { expect, onTestFinished, test } from 'vitest'
import { listen } from '@/framework/events'
import { openPage } from '@/framework/navigation'
import { arrives, openApp, sees, sent, server, tap, type, until } from '~test/app'

const storefront = 'pagesMemberShop/index/index'
/**
 * Looks at the latest request for a first page, so that following pages loaded meanwhile don't
 * disturb it.
 */
const lastAsked = (fields: object) =>
  until(() =>
    expect(sent('ShopInfo/GetShopGoodsInfo').findLast(({ PageIndex }) => PageIndex === 1)).toMatchObject(
      fields,
    ),
  )

test('a visitor sorts, searches and picks a category', async () => {
  await openApp(storefront, { query: { sid: 3 }, outside: true })
  await tap('宝贝')
  // A second tap on 销量 turns 7 into 8. After 价格 it starts at 7 again, not where it was left.
  for (const [order, Type] of [
    ['销量', 7],
    ['销量', 8],
    ['销量', 7],
    ['价格', 9],
    ['销量', 7],
  ] as const) {
    await tap(order)
    await lastAsked({ Type, SortId: Type })
  }
  await type('请输入关键词', '桃')
  await tap('搜索')
  await tap('分类')
  await sees('水蜜桃')
  await tap('粮油零食')
  const CatesId = server.db.shopCategories.find(({ CateName }) => CateName === '粮油零食')?.Id
  await lastAsked({ Type: 5, CatesId, Condition: '桃' })
  // The categories must be loaded before the first request of this tab; otherwise one with
  // category 0 would have gone out.
  expect(sent('ShopInfo/GetShopGoodsInfo')).not.toContainEqual(
    expect.objectContaining({ Type: 5, CatesId: 0 }),
  )
  await tap('未关注')
  await sees('请先登录')
})

test('following changes only when the server agrees', async () => {
  await openApp(storefront, { as: 123, query: { sid: 3 } })
  // Holds for one request, so the second tap below succeeds.
  server.refuses('UserInfo/UpdateFollowOrRemarks', '稍后再试')
  await tap('未关注')
  await sees('稍后再试')
  await tap('未关注')
  await sees('店铺关注成功')
  await sees('已关注')
})

test('in pick mode a card hands its goods back to the opener', async () => {
  await openApp('pages/member/index', { as: 3 })
  const picked: unknown[] = []
  // What `listen` returns runs when the test ends, so the listener doesn't outlive it.
  onTestFinished(listen('shoplink', (goods) => picked.push(goods)))
  openPage(storefront, { sid: 3, im: 1 })
  await tap('发送该商品链接')
  await arrives('pages/member/index')
  expect(picked).toMatchObject([{ shoplink: { shareid: 3 } }])
})

test('a shop that a friend shared names the prices of its viewer', async () => {
  const query = { sid: 3, from: 'friend', shareid: 102 }
  await openApp(storefront, { as: 123, query, outside: true })
  await sees('省12.45元')
})
