/*
 * Follows a merchant through his customer lists: a buyer's visit made on the test server shows up
 * in the other tab, and the goods are then shared to a chat.
 */
import { expect, test } from 'vitest'
import { shareTo } from '@/phone/weixin'
import { openApp, sees, sent, server, tap, until, view } from '~test/app'
import { calls, next } from '~test/phone'

test('the merchant reads who has just looked at his goods, who bought, and shares them', async () => {
  await openApp('pagesOrder/gukechaxun/gukechaxun', { as: 3, query: { type: 2 } })
  await sees('最近成交：')
  const goods = server.db.goods.find(({ MerchId }) => MerchId === 3)!
  // User 102 opens the goods' details, which makes the visit that the tab has to list.
  server.call('ShopInfo/GetShopGoodsDetails', { Id: goods.Id }, 102)
  server.user(102).lastSignIn = '2026-03-01T08:30:00'
  await tap('浏览顾客', 1)
  await sees('最近登录：2026-03-01 08:30:00')
  expect(view()).toMatch(new RegExp(`访问时间：\\S+ \\S+ ${goods.Title} 小满`))

  next(shareTo, true)
  await tap('分享到微信')
  await until(() => expect(calls(shareTo)).toHaveLength(1))
  expect(calls(shareTo)[0]).toMatchObject(['chat', { title: goods.Title }])
  expect(calls(shareTo)[0]![1].link).toMatch(new RegExp(`#/pagesOrder/goods/goods\\?id=${goods.Id}$`))
  // The page first loads the type from its query, 2, and the tapped tab then loads type 1.
  expect(sent('ShopInfo/GetBuyListInfo').map(({ Type }) => Type)).toEqual([2, 1])
})
