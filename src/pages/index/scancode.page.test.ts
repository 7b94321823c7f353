import { expect, test } from 'vitest'
import { writeQuery } from '@/framework/address'
import { addFriend, joinGroup } from '@/phone/chat'
import { askPermission, permissionState } from '@/phone/permission'
import { scanCode } from '@/phone/scanner'
import { openMiniProgram } from '@/phone/weixin'
import { arrives, openApp, query, route, sees, sent, server, tap } from '~test/app'
import { calls, next } from '~test/phone'

const own = (page: string, values = {}) => `${location.origin}/#/${page}${writeQuery(values)}`
const chat = (subType: string, data: object) => JSON.stringify({ subType, data })

/** The merchant opens the scanner, and it reads `text`. */
async function scan(text: string) {
  await openApp('pages/index/index', { as: 25 })
  next(permissionState, 1)
  next(scanCode, text)
  await tap('更多')
  await tap('扫一扫')
}

test.each([
  ['a person of the chat', chat('userInfo', { user_id: 'im101' }), '已提交好友申请'],
  ['a group that is full', chat('groupInfo', { group_id: 'g1' }), '群已满'],
  ['the download page', own('pagesCell/index/down', { sid: 101 }), '请用微信扫码打开'],
  ['what is no code of an order', 'https://example.com/menu', '券码不存在'],
])('the scanner reads %s', async (_name, text, told) => {
  next(addFriend, undefined)
  next(joinGroup, '群已满')
  await scan(text)
  await sees(told)
  expect(route()).toBe('pages/index/index')
})

test('a friend is greeted in the chat, a goods and a store open', async () => {
  next(addFriend, '已经是好友')
  await scan(chat('userInfo', { user_id: 'im101' }))
  await arrives('pagesChat/chat/index')
  expect(query()).toEqual({ user_id: 'im101' })

  for (const link of [
    own('pagesOrder/goods/goods', { id: 1001 }),
    `${location.origin}/pagesOrder/goods/goods?id=1001`,
  ]) {
    await scan(link)
    await arrives('pagesOrder/goods/goods')
  }

  next(openMiniProgram, undefined)
  await scan(own('pagesCommission/userindex/index', { mid: 900 }))
  await expect.poll(() => calls(openMiniProgram)[0]?.[1]).toBe('/pagesCommission/userindex/index?mid=900')
})

test('a buyer shows his code: it is redeemed once, and its order opens', async () => {
  await openApp('pages/index/index', { as: 25 })
  const order = () => server.db.orders.find(({ OrderCode, MerchId }) => OrderCode && MerchId === 25)!
  await scan(order().OrderCode)
  await sees('该订单核销成功，点击确定查看订单详情')
  await tap('确定')
  await arrives('pagesOrder/sindex/item')
  expect(query()).toEqual({ osn: order().OrderSn, state: '1' })
  expect(sent('ShopInfo/GetMyCodeInfo')).toHaveLength(1)
})

test('without the camera nothing is scanned', async () => {
  await openApp('pages/index/index', { as: 101 })
  next(permissionState, 0)
  next(askPermission, 0, 500)
  await tap('更多')
  await tap('扫一扫')
  await sees('为了扫描商品二维码')
  await expect.poll(() => calls(askPermission)).toHaveLength(1)
  expect(calls(scanCode)).toHaveLength(0)
})
