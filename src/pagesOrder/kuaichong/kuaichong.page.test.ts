/*
 * Shares the page to a friend and checks that the card leads to the download page with the
 * sharer's id.
 */
import { expect, test } from 'vitest'
import { shareTo } from '@/phone/weixin'
import { openApp, tap, until } from '~test/app'
import { calls, next } from '~test/phone'

test('the share brings the sharer a download', async () => {
  await openApp('pagesOrder/kuaichong/kuaichong', { as: 101 })
  next(shareTo, true)
  await tap('分享')
  await tap('分享小程序给好友')
  await until(() => expect(calls(shareTo)).toHaveLength(1))
  const [[, card] = []] = calls(shareTo)
  expect(card).toMatchObject({ kind: 'card', title: '这里鸡蛋市场价只要5毛钱，点击购买' })
  // The sid is the signed-in user, 101, so the download can be traced to the sharer.
  expect(card?.path).toMatch(/^\/pagesCell\/index\/down\?.*sid=101/)
})
