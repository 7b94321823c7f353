/*
 * Opens the parcel tracking page in the running app, as user 101, and compares what it shows with
 * orders taken from the test server's database. Failures and phone answers are set up before the
 * step that meets them. The last test comes in through `clickexp`, which tries the outside page
 * before the app's own.
 */
import { beforeEach, expect, test } from 'vitest'
import { clickexp } from '@/components/orders/trackParcel'
import { openPage } from '@/framework/navigation'
import { writeClipboard } from '@/phone/device'
import { openProgramPage } from '@/phone/weixin'
import { arrives, openApp, query, sees, server, tap, view } from '~test/app'
import { calls, next } from '~test/phone'

/**
 * The index serves as the hour, so the steps run from 00:00 to 02:00, oldest first; the page has
 * to turn them round.
 */
const steps = ['商家已发货', '到达转运中心', '正在派送'].map((remark, hour) => ({
  acceptTime: `2026-05-01T0${hour}:00:00`,
  remark,
}))
/**
 * Relies on the test data holding an order of user 101 with this status.
 */
const mine = (Status: number) =>
  server.db.orders.find((order) => order.UserId === 101 && order.Status === Status)!
const track = (sn: string) => openPage('pagesMember/wuliuchaxun/wuliuchaxun', { sn })

beforeEach(() => openApp('pagesMember/setting/setting', { as: 101 }))

test('the newest step stands first, and the number can be copied', async () => {
  const { OrderSn, parcels } = mine(2)
  Object.assign(parcels[0]!, { ExpressSn: 'SF99', steps })
  server.fails('AliCallBack/ogisticsTraceInfo')
  track(OrderSn)
  await tap('重新加载')
  await sees('正在派送')
  expect(view()).toMatch(/02:00:00 正在派送 2026-05-01 01:00:00 到达转运中心 2026-05-01 00:00:00 商家已发货/)
  next(writeClipboard, true)
  await tap('复制')
  await sees('物流单号复制成功')
  expect(calls(writeClipboard)).toEqual([['SF99']])
})

test('an order that is still at the merchant says so', async () => {
  track(mine(1).OrderSn)
  await sees('商家还没有发货，暂无物流信息')
})

test.each([
  ['YZPY', 'youzhengguonei'],
  ['ZT', ''],
])('the outside page gets the carrier %s as "%s"; without it the own one opens', async (Express, com) => {
  await clickexp({ OrderSn: 'DH1', Express, ExpressSn: 'YZ1', ShopName: '柚&栈', RealName: '林小柚' })
  const [path] = calls(openProgramPage)[0]!
  const { searchParams } = new URL(path)
  expect(Object.fromEntries(searchParams)).toEqual({
    num: 'YZ1',
    appName: '柚&栈',
    return: '0',
    rss: '0',
    com,
    name: '林小柚',
  })
  // No answer was prepared for `openProgramPage`, and the app's own page follows with the order
  // number alone.
  await arrives('pagesMember/wuliuchaxun/wuliuchaxun')
  expect(query()).toEqual({ sn: 'DH1' })
})
