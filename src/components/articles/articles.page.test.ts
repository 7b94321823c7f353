/*
 * Runs the article feed, the reader and the page for outside links against a test server, with the
 * phone's functions answered in advance through `next`. An answer has to be queued before the tap
 * or page opening that uses it. Requests are counted as well as texts, because a doubled or
 * needless call would not show on the screen.
 */
import { expect, test } from 'vitest'
import { listen } from '@/framework/events'
import { adReady } from '@/phone/video'
import { openMiniProgram, shareTo } from '@/phone/weixin'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { calls, next } from '~test/phone'

const feed = 'pagesNewDetail/index/index'
const reader = 'pagesMember/news/index'
const weChatReader = 'pagesMemberShop/wechat/wechat'

test("a shared article logs the visit, and a refused favourite isn't shown as kept", async () => {
  next(adReady, false)
  await openApp(reader, { as: 104, query: { newsid: 2, shareid: 123 }, outside: true })
  await sees('好友推荐')
  await until(() =>
    expect(sent('ArticleInfo/UpMoviesInfo')).toEqual([{ UserId: 104, ShareId: 123, Type: 3, Id: 2 }]),
  )

  next(adReady, false)
  await openApp(reader, { as: 104, query: { newsid: 2, type: 1 } })
  server.refuses('UserInfo/FollowArticleGoodsInfo', '收藏已满')
  await tap('收藏文章')
  await sees('收藏已满')
  await tapTwice('收藏文章')
  await sees('取消收藏')
  // One refused request and one for the double tap make two; a third would mean that the second
  // tap got through as well.
  expect(sent('UserInfo/FollowArticleGoodsInfo')).toHaveLength(2)
})

test('a deleted article is gone from the feed that one steps back to', async () => {
  next(adReady, false)
  await openApp(feed, { as: 1 })
  await tap('一杯柚子茶')
  await until(() => expect(document.title).toContain('一杯柚子茶'))
  await tap('关闭') // the red packet
  await tap('删除文章')
  await sees('删除成功')
  await pressBack()
  await arrives(feed)
  await gone('一杯柚子茶')
})

test('an article above the own level opens after the task in the mini program', async () => {
  next(adReady, false)
  // `before` changes the data ahead of the page's first request, so the reader meets the locked
  // article from the start.
  await openApp(reader, { as: 123, query: { newsid: 2 }, before: (db) => void (db.articles[1]!.level = 3) })
  await tap('阅读全文')
  await sees('阅读本文需要开通《高级店长》')
  await tap('打卡创业解锁')
  next(openMiniProgram, 'psuccess')
  await tap('打开红包')
  await sees('恭喜您获得红包积分')
  await gone('阅读全文')
})

test('a search result is behind the red packet for a non-member, and opens only after the task', async () => {
  await openApp(feed, { as: 101 })
  await type('输入引流文章名称', '溏心蛋')
  await tap('搜索')
  await gone('一杯柚子茶')
  // The first round ends without success and must leave the user on the feed, where the second
  // round taps the same result again. Only 'psuccess' opens the reader.
  for (const outcome of [undefined, 'psuccess'] as const) {
    await tap('溏心蛋到底')
    next(openMiniProgram, outcome)
    await tap('打开红包')
  }
  await arrives(reader)
  expect(calls(openMiniProgram)).toHaveLength(2)
  expect(query()).toEqual({ newsid: '6', type: '1' })
})

test('a late search reply does not cover the category chosen meanwhile', async () => {
  await openApp(feed, { as: 123 })
  await sees('生活窍门')
  // Holding the reply makes the search finish after the category was chosen, the order in which a
  // stale result could overwrite the newer list.
  const release = server.holds('ArticleInfo/GetPublishInfo')
  await type('输入引流文章名称', '溏心蛋')
  await tap('搜索')
  await tap('生活窍门')
  release()
  await sees('阳台养花')
  // Only the visible pane counts, since a hidden one may still hold the search result.
  expect(document.querySelector('.pane[aria-hidden=false]')?.textContent).not.toContain('溏心蛋')
})

test('pick mode hands the article over instead of opening it', async () => {
  await openApp(feed, { as: 123, query: { type: 1, im: 1 } })
  const picked: unknown[] = []
  const stop = listen('newslink', ({ newslink }) => picked.push(newslink))
  await tap('发送该文章链接')
  stop()
  expect(picked).toMatchObject([{ newsid: 1, ArticleType: 1, shareid: 123 }])
  // No request for the article shows that the reader was not opened besides the hand-over.
  expect(sent('Public/ArticleInfo/GetNewsArticleInfo')).toEqual([])
})

test('an upgrade whose answer is lost is paid once and reported as done', async () => {
  await openApp(feed, { as: 123 })
  await tap('升级')
  await sees('从您的工资中扣除30')
  server.loses('VipGradeInfo/AutoVipSelfMotion')
  await tapTwice('立刻升级')
  await sees('升级成功')
  await sees('Vip.3')
  // One charge of 30 leaves 158.88; a second, from the double tap or a retry after the lost
  // answer, would leave 128.88.
  expect(server.user(123).balances.ShareReward).toBe(158.88)
})

test('an outside address is shared whole, and a script is not shown', async () => {
  // The `&c=2` shows whether the address survives being carried inside the page's own query.
  const link = 'https://shop.example/a?b=1&c=2'
  await openApp(weChatReader, { as: 1, query: { url: JSON.stringify(link) } })
  await sees('shop.example')
  await tap('分享')
  await sees('分享到微信收藏')
  // User 1 can delete articles in the feed test above, so the missing button is due to the outside
  // page, not to the user's rights.
  expect(view()).not.toContain('删除内容')
  next(shareTo, true)
  await tap('分享到微信好友')
  await sees('分享成功')
  expect(calls(shareTo)[0]?.[1]).toMatchObject({ link, title: '柚栈链接分享' })

  await openApp(weChatReader, { query: { url: JSON.stringify('javascript:alert(1)') } })
  await sees('这个网页无法打开')
})
