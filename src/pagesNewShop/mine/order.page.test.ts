/*
 * Runs a team leader's order list as user 123, over orders placed by others. It checks the
 * earnings shown on an order, the points claimed after a video, and deleting an order. Expected
 * values are taken from the server's data, so texts and stored state are compared with each other.
 */
import { expect, test } from 'vitest'
import { watchVideo } from '@/phone/video'
import { boughtBy } from '~backend/orders/orders'
import { arrives, gone, openApp, sees, sent, server, tap, until, view } from '~test/app'
import { next } from '~test/phone'

const openList = (state: number) => openApp('pagesNewShop/mine/order', { as: 123, query: { state } })

test('a team leader reads what each goods earns, and claims the points of one order', async () => {
  await openApp('pagesNewShop/mine/order', {
    as: 123,
    query: { state: 2 },
    before(db) {
      // Edited before the app opens, so the first list already credits user 123 with the 12.5 that
      // is looked for below.
      const { lines } = db.orders.find(({ lines, Status }) => lines.length === 2 && Status === 1)!
      Object.assign(lines[0]!, { AgentId1: 123, Commission1: 12.5 })
    },
  })
  await sees('消费补贴 +12.5个')
  // Nobody can claim them before the goods are received.
  await sees(/^绿色积分 \+/)
  expect(view()).not.toMatch(/看视频领积分|确定发货|取消订单|去付款/)

  await tap('待评价')
  await until(() => expect(sent('ShopInfo/GetTeamOrderListInfo').at(-1)).toMatchObject({ Type: 6 }))
  const order = boughtBy(server.db, server.user(101)).find(({ Status, OType }) => Status === 3 && !OType)!
  // Reads the balance anew at each call; the snapshot must be taken before the video is watched.
  const points = () => server.user(123).balances.Join_balance
  const before = points()
  await sees(`绿色积分 +${order.Price}个`)
  next(watchVideo, 'ended')
  await tap('看视频领积分')
  await sees(`看完广告，可以获得${order.Price}个绿色积分`)
  await tap('确定')
  await until(() => expect(points()).toBe(before + order.Price))
})

test('a cancelled order is deleted for the leader alone; a tap on the goods opens the order', async () => {
  await openList(9) // no such tab, so the first one opens
  const cancelled = server.db.orders.find(({ Status }) => Status === -1)!
  await tap('删除订单')
  await tap('确定')
  await sees('订单删除成功')
  await gone(cancelled.OrderSn)
  // The order itself remains on the server, hidden from the leader and nobody else.
  expect(cancelled.hiddenFrom).toEqual([123])
  await tap(
    server.db.orders.findLast(({ UserId, kind }) => UserId === 101 && kind === 'goods')!.lines[0]!.Title,
  )
  await arrives('pagesOrder/index/item')
  await sees('联系商家')
  expect(view()).not.toMatch(/取消订单|去付款/)
})
