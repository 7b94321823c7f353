/*
 * Opens the package tab for several merchants and users and checks which level it shows and what
 * it asks of the server. Other pages steer the tab through `globalData`: `merchid` names the
 * merchant, and `shownPackage` asks for a level. Both are therefore set before the visit or the
 * retry that has to read them.
 */
import { expect, test } from 'vitest'
import { goBack, openPage } from '@/framework/navigation'
import { shareTo } from '@/phone/weixin'
import { globalData } from '@/utils/globalData'
import { arrives, gone, openApp, query, sees, sent, server, tap, until } from '~test/app'
import { calls, next } from '~test/phone'

const goods = 'ShopInfo/GetJoinShopInfo'
const shop = 'pages/xfshop/index'
async function goHome() {
  await tap('首页')
  await sees('全部分类')
}

test('the level that another page asks for is shown once, and stays on the way back from a package', async () => {
  await openApp('pages/index/index', { as: 101 })
  globalData.shownPackage = 2
  openPage(shop)
  await sees('甄选食品大礼包')
  // Back to 0 once used, so a later visit isn't sent to level 2 again. After goBack() it is the
  // tab itself that still knows its level.
  expect(globalData.shownPackage).toBe(0)
  expect(sent(goods)).toEqual([expect.objectContaining({ MerchId: 3, Level: 2, Type: 1, PageIndex: 1 })])

  await tap('甄选食品大礼包')
  await arrives('pagesOrder/goods/goods')
  expect(query()).toHaveProperty('id')
  goBack()
  await sees('甄选食品大礼包')
})

test('another merchant begins with his first level', async () => {
  await openApp('pages/index/index', { as: 101 })
  openPage(shop)
  await tap('复购套餐')
  await sees('焕颜精华护肤套餐')
  await goHome()
  globalData.merchid = 900
  openPage(shop)
  await sees('湖畔绿色生活套餐')
  await gone('焕颜精华护肤套餐')
  // The level chosen at the first merchant must not carry over: the request names level 1 again.
  expect(sent(goods).at(-1)).toMatchObject({ MerchId: 900, Level: 1, Type: 2 })
})

test('a level asked for while the connection is lost is shown at the next visit', async () => {
  await openApp('pages/index/index', { as: 101 })
  openPage(shop)
  await sees('绿色洗护套餐')
  await goHome()
  globalData.shownPackage = 3
  // Loses the categories of the second visit, so level 3 can't be shown yet. The request for it
  // has to outlast that visit and be met by the third.
  server.fails('ShopInfo/GetJoinShopCategory')
  openPage(shop)
  await until(() => expect(sent('ShopInfo/GetJoinShopCategory')).toHaveLength(2))
  await goHome()
  openPage(shop)
  await sees('焕颜精华护肤套餐')
})

test('a merchant without packages says so', async () => {
  await openApp('pages/index/index', { as: 101 })
  server.answers('ShopInfo/GetJoinShopCategory', '{"Result":true}')
  openPage(shop)
  await sees('这家店还没有大礼包')
})

test('a merchant is offered his own kind; a lost connection can be tried again', async () => {
  await openApp('pages/index/index', { as: 25 })
  server.fails('ShopInfo/GetJoinShopCategory')
  openPage(shop)
  // Set after the failed opening, so the retry has to read the merchant afresh. No goods were
  // asked for before it, which makes the first goods request the retry's.
  globalData.merchid = 3
  await tap('重新加载')
  await sees('绿色洗护套餐')
  expect(sent(goods)[0]).toMatchObject({ MerchId: 3, Type: 3 })
})

test('the tab shares an invitation to the scheme of its merchant', async () => {
  await openApp('pages/index/index', { as: 101 })
  globalData.merchid = 900
  openPage(shop)
  await tap('分享')
  next(shareTo, true)
  await tap('分享小程序给好友')
  // The invitation has to carry both the merchant on show (mid=900) and the user who shares it
  // (shareid=101).
  await until(() =>
    expect(calls(shareTo)[0]?.[1]).toMatchObject({
      path: '/pagesNewShop/index/index?mid=900&shareid=101',
      title: expect.stringMatching(/^我是.+邀请您加入zazo，一起创业！$/),
    }),
  )
})
