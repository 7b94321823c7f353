/*
 * Feeds texts to the home scanner and checks where each one leads: to the chat, a store, an order,
 * a toast or nowhere. `scan()` takes the whole way through the menu and the camera permission,
 * while other tests hand the text straight to `openScannedCode()`. Answers of the phone are queued
 * with `next()` before the step that asks for them.
 */
import { expect, test } from 'vitest'
import { writeQuery } from '@/framework/address'
import { addFriend, joinGroup } from '@/phone/chat'
import { askPermission, permissionState } from '@/phone/permission'
import { openScanner } from '@/phone/scanner'
import { openProgramPage } from '@/phone/weixin'
import { arrives, gone, openApp, query, route, sees, sent, server, tap, view } from '~test/app'
import { calls, hold, next } from '~test/phone'
import { openScannedCode } from './scancode'

/**
 * Puts the page behind "#". The tests rely on `location.host` being among
 * `config.PlatformWebHosts`, since `isPlatformLink` compares whole hosts.
 */
const own = (page: string, values = {}) => `${location.origin}/#/${page}${writeQuery(values)}`
const chat = (subType: string, data: object) => JSON.stringify({ subType, data })

/** The merchant opens the scanner, and it reads `text`. */
async function scan(text: string) {
  await openApp('pages/index/index', { as: 25 })
  // Both answers have to be ready before the tap, as `scancode()` checks the permission and then
  // opens the scanner without a further step of the user.
  next(permissionState, 1)
  next(openScanner, text)
  await tap('更多')
  await tap('扫一扫')
}

test.each([
  ['a person of the chat', chat('userInfo', { user_id: 'im101' }), '已提交好友申请'],
  ['a group that is full', chat('groupInfo', { group_id: 'g1' }), '群已满'],
  ['the download page', own('pagesCell/index/down', { sid: 101 }), '请用微信扫码打开'],
  ['what is no code of an order', 'https://example.com/menu', '券码不存在'],
])('the scanner reads %s', async (_name, text, toast) => {
  next(addFriend, undefined)
  next(joinGroup, '群已满')
  await scan(text)
  await sees(toast)
  expect(route()).toBe('pages/index/index')
})

test('a friend opens in the chat, a store in the mini program or here', async () => {
  next(addFriend, '已经是好友')
  await scan(chat('userInfo', { user_id: 'im101' }))
  await arrives('pagesChat/chat/index')
  expect(query()).toEqual({ user_id: 'im101' })

  const store = 'pagesCommission/userindex/index'
  next(openProgramPage, undefined)
  await scan(own(store, { mid: 900, mtype: 4 }))
  await expect.poll(() => calls(openProgramPage)[0]).toEqual([`/${store}?mid=900&mtype=4`])

  // Without "#", and with a second key hidden in the value.
  next(openProgramPage, undefined)
  await openScannedCode(`${location.origin}/${store}?mid=900%26shareid%3D7&shareid=8`)
  // `openPlatformLink` passes on only mid, mtype and sn, so shareid=8 is dropped. The mid is read
  // as `900&shareid=7`, and its & is encoded again in the new address, so it stays a single value.
  expect(calls(openProgramPage)[1]).toEqual([`/${store}?mid=900%26shareid%3D7`])

  // A WiFi sticker names its store only by its number.
  await openScannedCode(own(store, { sn: 'wifi10000900' }))
  await arrives(store)
  expect(query()).toEqual({ sn: 'wifi10000900' })
})

// The first two fall through the switch in `openPlatformLink`. The third contains "joingroup" and
// so goes to `openInvitation`, which opens nothing because the route itself isn't
// pagesChat/join/join.
test.each([
  own('pagesOrder/goods/goods', { id: 1001 }),
  own('pagesCommission/pay/index', { oid: 'A1', paytype: 1 }),
  own('pagesMember/setting/setting', { joingroup: 'pagesChat/join/join' }),
])('a platform link to any other page does nothing: %#', async (link) => {
  await openApp('pages/index/index', { as: 25 })
  await openScannedCode(link)
  expect(route()).toBe('pages/index/index')
  expect(view()).not.toContain('页面暂未开放')
  expect(sent('ShopInfo/GetMyCodeInfo')).toEqual([])
})

// The host stands in the path, in the user part before "@", and at the end of a longer name. In
// each case `URL.host` differs from it, so the text is taken as a verification code and is not
// found.
test.each([
  `https://evil.example/${location.host}`,
  `https://${location.host}@evil.example/`,
  `https://not${location.host}/`,
])('a foreign link that only mentions the platform’s host opens no page: %#', async (address) => {
  await openApp('pages/index/index', { as: 25 })
  await openScannedCode(`${address}#/pagesCommission/userindex/index?mid=900`)
  expect(calls(openProgramPage)).toEqual([])
  await sees('券码不存在')
})

test('a buyer shows a code: it is redeemed once, and its order opens', async () => {
  await openApp('pages/index/index', { as: 25 })
  const order = () => server.db.orders.find(({ OrderCode, MerchId }) => OrderCode && MerchId === 25)!
  await scan(order().OrderCode)
  await sees('该订单核销成功，点击确定查看订单详情')
  await tap('确定')
  await arrives('pagesOrder/sindex/item')
  expect(query()).toEqual({ osn: order().OrderSn })
  expect(sent('ShopInfo/GetMyCodeInfo')).toHaveLength(1)
})

test('without the camera nothing is scanned', async () => {
  await openApp('pages/index/index', { as: 101 })
  next(permissionState, 0)
  // Keeps the system's question open, so that the explanation can be seen beside it; refuse() then
  // answers 0.
  const refuse = hold(askPermission, 0)
  await tap('更多')
  await tap('扫一扫')
  await sees('为了扫描商品二维码')
  refuse()
  await gone('为了扫描商品二维码')
  expect(calls(askPermission)).toHaveLength(1)
  expect(calls(openScanner)).toHaveLength(0)
})
