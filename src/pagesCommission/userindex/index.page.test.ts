/*
 * Plays the store page through the test app, with the phone's answers queued by `next` and the
 * server's replies lost, refused or replaced where a case needs it. The longest case follows a
 * WiFi sticker from the video to the daily coins, and its steps build on each other, so their
 * order matters. The others cover a failed connection, the slides' links, quick double taps,
 * unknown stores and adding places from the map.
 */
import { expect, test } from 'vitest'
import { arrives, openApp, query, sees, sent, server, tap, tapTwice } from '~test/app'
import { calls, next } from '~test/phone'
import type { StorePage } from '@/api/storePage'
import { openPage } from '@/framework/navigation'
import { writeClipboard } from '@/phone/device'
import { watchVideo } from '@/phone/video'
import { connectWifi, isWifiOn } from '@/phone/wifi'
import { globalData } from '@/utils/globalData'

const route = 'pagesCommission/userindex/index'
/**
 * Searched anew at each call, since the viewer's card at this store changes during the test.
 */
const card = () => server.db.cards.find(({ UserId, MerchId }) => UserId === 101 && MerchId === 900)

/**
 * Queues what the phone will answer and then taps through the offer and its dialog. `failure` is
 * the phone's code, and 0 means connected.
 */
async function connect(video: 'ended' | 'left' | 'failed', failure = 0) {
  next(isWifiOn, true)
  next(watchVideo, video)
  // After a video that was left, no connection is tried, so an answer queued for it would be left
  // over for a later call.
  if (video !== 'left') next(connectWifi, failure)
  await tap('点击连接商家无线WIFI')
  await tap('立即连接')
}

test('a sticker opens its store: video, connection, red packet, then the coins once a day', async () => {
  await openApp(route, { as: 101, outside: true, query: { sn: 'wifi10000900' } })
  await connect('left')
  await sees('中途退出，无法连接WIFI！')
  // The merchant is remembered as soon as the store is shown, even though the connection was never
  // tried.
  expect([globalData.merchid, calls(connectWifi)]).toEqual([900, []])

  await connect('ended')
  // The answer gets lost, so the page must find out by reloading that the packet was given. One
  // request in spite of two taps shows that it was not simply sent again.
  server.loses('StoreInfo/GetMerchBusinessAct')
  await tapTwice('点击领取新人红包')
  await sees('领取成功，当前余额5元')
  expect(calls(connectWifi)).toEqual([['HuPan-Guest', 'hupan8888']])
  expect(sent('StoreInfo/GetMerchBusinessAct')).toHaveLength(1)

  next(watchVideo, 'ended')
  // The three rounds follow from each other: the video for the WiFi was just watched, so the first
  // comes too soon, the second earns the coins and the third meets the daily limit.
  for (const outcome of [/再等\d+秒再连接/, '成功领取', '请明天再来领取']) {
    await tap('打卡领取本店红包币')
    await tap('立即领取')
    await sees(outcome)
    // Clears the waiting time between rewards, which would otherwise stop the next round before
    // the server is asked.
    globalData.lastReward = 0
  }
  expect(card()).toMatchObject({ Merchbalance: 5, Devote_integral: 5 })
})

// A video that fails to play is not the viewer's doing and does not bar the way, unlike one that
// was left. Code 12002 then shows its own text and leads to the password.
test('without a video the connection is tried all the same; when it fails, the password is copied', async () => {
  await openApp(route, { as: 101, query: { mid: 900 } })
  await connect('failed', 12002)
  await sees('Wi-Fi 密码错误')
  next(writeClipboard, true)
  await tap('WiFi连接异常 · 点击手动连接')
  await sees('Wi-Fi密码复制成功')
  expect(calls(writeClipboard)).toEqual([['hupan8888']])
})

// The same link is used twice: among the platform's slides it keeps `name`, among the merchant's
// own banners it arrives without it.
test.each([
  ['the platform’s slides', '', { name: 'mine' }],
  ['a merchant’s own banners', 'Banners', {}],
])('%s open their page with the keys that are due to them', async (_, field, kept) => {
  // The app starts on another page so that the changed reply is in place before the store page
  // loads.
  await openApp('pages/member/index', { as: 101 })
  const load = 'Public/UserInfo/GetWifiShouYeInfo'
  const slides = [{ Thumb: 'a.png', Detail: '/pagesMember/member/setWeiXin?name=mine' }]
  const { WifiInfo, ...store } = server.call<StorePage>(load, { MerchId: 900, UserId: '101' })
  // Without a field name `Banners` is an empty text, and the page falls back to `SlideInfo`.
  const wifi = { ...WifiInfo![0], Banners: field && JSON.stringify(slides) }
  server.answers(load, JSON.stringify({ ...store, WifiInfo: [wifi], SlideInfo: slides }))
  openPage(route, { mid: 900 })
  await tap('查看活动')
  await arrives('pagesMember/member/setWeiXin')
  expect(query()).toEqual(kept)
})

test('two quick taps follow once', async () => {
  await openApp(route, { as: 123, query: { mid: 25, mtype: 4 } })
  await tapTwice('关注本店')
  await sees('已经关注')
  expect(sent('UserInfo/UpdateFollowOrRemarks')).toMatchObject([{ Type: 1, BeUserId: 25 }])
})

test.each([
  [{ mid: 987_654 }, '没有找到这家店铺'],
  [{ sn: 'unknown' }, '没有找到这个WiFi码'],
])('%o says that there is no such store', async (query, text) => {
  await openApp(route, { as: 101, query })
  await sees(text)
})

test('adding all places of the map counts only the accepted ones', async () => {
  const query = { kw: '中餐厅', latitude: 31.5621, longitude: 120.2669 }
  await openApp('pagesCommission/gaodepoi/gaodepoi', { as: 123, query })
  await sees('湖滨小馆')
  server.refuses('StoreInfo/AddShopStore', '不能添加')
  await tap('一键添加')
  await sees(/^3个门店成功添加/)
  // Four places were sent and one was refused, hence the count of 3 above.
  expect(sent('StoreInfo/AddShopStore')).toHaveLength(4)
})
