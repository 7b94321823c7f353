/*
 * Drives the goods page in the running app against a test server, from opening it to the cart, the
 * checkout and back. A test prepares the server's records or its next answer, taps what a user
 * would tap, and then checks the texts shown, the requests sent or the records changed. Answers
 * can be held back to look at the page while it waits. The lists of sent requests start anew with
 * each opened app, while the recorded phone calls run on through a test.
 */
import { expect, test } from 'vitest'
import type { Db } from '~backend/core/db'
import { newGoods } from '~backend/goods/goodsRecords'
import type { Answers } from '@/api'
import { shareTo } from '@/phone/weixin'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  route,
  sees,
  sent,
  server,
  settled,
  tap,
  until,
  view,
} from '~test/app'
import clip from '~test/clip.webm'
import { calls, next } from '~test/phone'

const dress = 1001
const packageGoods = 1058
/**
 * Without `as` the page is opened by a visitor who is not signed in.
 */
const open = (id: number, as?: number, more = {}) =>
  openApp('pagesOrder/goods/goods', { as, query: { id, ...more } })

test('a goods can be read before its answer; the page before it stays as it was', async () => {
  await open(dress, 123)
  await sees('相关推荐')
  // Held from here on, so the next page has to draw its title and price from what the tapped card
  // already knew.
  const answer = server.holds('ShopInfo/GetShopGoodsDetails')
  await tap('方领泡泡袖棉麻衬衫 通勤百搭')
  await sees('方领泡泡袖棉麻衬衫 通勤百搭')
  // What a store manager pays, not what the card's goods costs.
  await sees('72')
  // Buying needs the full answer, so the button must be missing until the hold is released.
  expect(view()).not.toContain('立即购买')
  answer()
  await sees('立即购买')
  await tap('返回')
  await sees('法式碎花雪纺连衣裙 收腰显瘦中长款')
  // One request for each of the two goods: going back shows the first page again without a third.
  expect(sent('ShopInfo/GetShopGoodsDetails')).toHaveLength(2)
})

test.each([
  [0, true],
  [3, false],
  [4, false],
  [5, false],
  [7, true],
])(
  'in mode %i a return within seven days is promised only where an order can be sent back',
  async (ism, may) => {
    await open(dress, 101, { ism })
    await sees('正品保障')
    expect(view().includes('7天退换货')).toBe(may)
  },
)

test('each goods page shows the goods that was tapped, also after a reload', async () => {
  await open(dress, 101)
  for (const title of ['60支长绒棉四件套', '法式碎花雪纺连衣裙']) {
    await sees('立即购买')
    await tap('返回')
    const answer = server.holds('ShopInfo/GetShopGoodsDetails')
    await tap(title)
    await arrives('pagesOrder/goods/goods')
    await sees(title)
    expect(view()).not.toContain('立即购买')
    answer()
  }
  await sees('立即购买')
  // Every opening asks for its own goods, and the second visit to the dress asks again instead of
  // using the earlier answer.
  expect(sent('ShopInfo/GetShopGoodsDetails').map(({ Id }) => Id)).toEqual([dress, 1050, dress])
  await reloadApp()
  await sees('立即购买')
  await sees('法式碎花雪纺连衣裙')
})

test('a lost connection and a missing goods end in words and a way on', async () => {
  await openApp('pagesOrder/goods/goods', {
    as: 101,
    query: { id: dress },
    // The failure is used up by the first request, so the reload button gets a real answer.
    before: () => server.fails('ShopInfo/GetShopGoodsDetails'),
  })
  await sees('网络连接失败，请稍后重试')
  await tap('重新加载')
  await sees('立即购买')
  await open(99999, 101)
  await sees('商品不存在或已删除')
})

test('defaults in place of a goods are none, and can’t be bought', async () => {
  // Both records are present but have an `Id` of 0, so their mere presence must not count as a
  // goods; `loadGoods` looks at the `Id`.
  const nothing = { ShopGoods: { Id: 0, Title: '', ProductPrice: 0 }, ShopGoodsChild: { Id: 0 } }
  const answer = JSON.stringify({ Result: false, Info: '', ...nothing })
  const before = () => server.answers('ShopInfo/GetShopGoodsDetails', answer)
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: dress }, before })
  await sees('商品不存在或已删除')
})

test('a visitor with a scanned link sees plain prices and is led to what needs an account', async () => {
  // The scanned link arrives whole in `q`, so the goods and the sharer have to be read out of its
  // text.
  const q = `https://m3.example.com/#/pagesOrder/goods/goods?id=${dress}&ism=0&shareid=123`
  await openApp('pagesOrder/goods/goods', { query: { q } })
  await sees('立即购买')
  // A visitor's request goes to the public address and carries no `UserId`.
  expect(sent('Public/ShopInfo/GetShareShopGoodsDetails')).toEqual([{ ShareId: 123, Id: dress }])
  await tap('立即开店')
  await arrives('pagesMember/index/login')

  await open(dress, undefined, { from: 'friend' })
  await tap('收藏')
  await sees('点击右下角前往小程序')
  expect(route()).toBe('pagesOrder/goods/goods')
})

test('a video plays in the place of its picture until it is paused, not while its timeline is moved', async () => {
  await openApp('pagesOrder/goods/goods', {
    as: 101,
    query: { id: dress },
    before: (db) =>
      Object.assign(
        db.goods.find(({ Id }) => Id === dress)!,
        { Video: clip, Thumburls: '[]' }, // the pictures of others turn by themselves
      ),
  })
  await tap('播放视频')
  await gone('播放视频')
  const video = document.querySelector('video')!
  await until(() => expect(video.currentTime).toBeGreaterThan(0))
  // The listener is in place before the position changes, so the event can't be missed.
  const moved = new Promise((resolve) => video.addEventListener('seeked', resolve, { once: true }))
  // Pausing and moving at once imitates a dragged timeline: the page must not take this pause for
  // the end of watching and bring the picture back.
  video.pause()
  video.currentTime = 5
  await moved
  expect(video.checkVisibility()).toBe(true)
  await video.play()
  await tap('购物车')
  await arrives('pagesCart/cartshop/index')
  // Opening another page has to stop the video, although its page stays beneath and is returned
  // to.
  expect(video.paused).toBe(true)
  await pressBack()
  await sees('播放视频')
})

test('collecting is sent once a tap and shows what the server did', async () => {
  await open(dress, 101)
  // Only the next request is refused, so the second tap gets through.
  server.refuses('UserInfo/FollowArticleGoodsInfo', '收藏已满')
  await tap('收藏')
  await sees('收藏已满')
  await tap('收藏')
  await sees('已收藏')
  expect(server.db.favourites).toContainEqual(
    expect.objectContaining({ UserId: 101, Id: dress, kind: 'goods' }),
  )
  await tap('已收藏')
  await gone('已收藏')
  // The refused attempt and the successful one both ask to add, with type 1. Had the page marked
  // the goods as collected after the refusal, the second would have been a 3.
  expect(sent('UserInfo/FollowArticleGoodsInfo').map(({ Type }) => Type)).toEqual([1, 1, 3])
})

test('a share is noted when it went out; packages are shared by members of the scheme', async () => {
  await open(dress, 101)
  // The first share is reported as not sent and the second as sent, so two taps may leave only one
  // request.
  next(shareTo, false)
  await tap('分享')
  next(shareTo, true)
  await tap('分享')
  await sees('分享成功')
  expect(sent('UserInfo/FollowArticleGoodsInfo')).toHaveLength(1)
  const [, card] = calls(shareTo)[0]!
  expect(card).toMatchObject({ kind: 'card', path: expect.stringContaining('shareid=101') })

  await open(packageGoods, 101)
  await tap('分享加盟')
  await sees(/您还未成为消费商/)
  // Still the two calls from the dress: the package was stopped before anything was handed to the
  // phone.
  expect(calls(shareTo)).toHaveLength(2)
})

test('who came through a share is noted, one’s own is not', async () => {
  await open(dress, 101, { shareid: 123 })
  await until(() =>
    expect(sent('ArticleInfo/UpMoviesInfo')).toMatchObject([{ ShareId: 123, Type: 6, Id: dress }]),
  )
  await open(dress, 123, { shareid: 123 })
  // Waits for the loaded page first, since an empty list would prove nothing before that.
  await sees('立即购买')
  expect(sent('ArticleInfo/UpMoviesInfo')).toEqual([])
})

test('only the merchant and administrators find the tools for the goods', async () => {
  await open(dress, 101)
  await tap('立即购买')
  await sees('数量')
  expect(view()).not.toContain('删除商品')

  await open(dress, 3)
  await tap('立即购买')
  // A refusal has to leave the button in place, because the same one is tapped again below.
  server.refuses('BShopInfo/OperationGoodsListInfo', '商品正在参加活动')
  await tap('删除商品')
  await sees('商品正在参加活动')
  await tap('删除商品')
  await sees('删除成功')
  // The record stays and only its status changes, which is why the goods can still be opened for
  // editing afterwards.
  expect(server.db.goods.find(({ Id }) => Id === dress)?.Status).toBe(4)
  await tap('修改商品')
  expect(query()).toMatchObject({ id: String(dress) })
})

test('a merchant is asked before a goods goes for good, or gets the supplier’s price back', async () => {
  // Asks the test server directly for one supplier offer, so that the expected price comes from
  // its data and isn't written down here.
  const [offer] = server.call<Answers<'AliCallBack/GetSearchAliIndexShopGoodsInfo'>>(
    'AliCallBack/GetSearchAliIndexShopGoodsInfo',
    { Condition: '养生壶', PageIndex: 1, PageSize: 1 },
  ).ShopGoodsInfo!
  const { OfferId, ProductPrice } = offer!
  const own = { Id: 7001, MerchId: 900, Title: '自己的养生壶', ProductPrice: 333, CreateTime: '' }
  // The goods starts with status 4, the one a first deletion leaves, so its button now offers the
  // final one. Its own title and the price of 333 differ from the offer, which makes the update
  // visible.
  const before = (db: Db) => void db.goods.push(newGoods({ ...own, IsAliGoods: true, OfferId, Status: 4 }))
  await openApp('pagesOrder/goods/goods', { as: 900, query: { id: 7001 }, before })
  await tap('立即购买')
  await tap('彻底删除')
  await sees('删除后无法恢复')
  await tap('取消')
  await tap('同步更新')
  await sees(/全部同步更新/)
  // Opening the question must not send anything yet; only the confirmation does.
  expect(sent('AliCallBack/ProductInfo')).toEqual([])
  await tap('确定')
  await sees(`¥${ProductPrice}`)
  expect(view()).not.toContain('自己的养生壶')
  // The cancelled deletion has sent nothing either.
  expect(sent('BShopInfo/OperationGoodsListInfo')).toEqual([])
})

test('no freight is shown before the right one, and the video brings as many points as will be paid', async () => {
  const wontons = { id: 1024 }
  const answers: (() => void)[] = []
  // The hold is set before the page opens, and its release is kept for later, so the page can be
  // seen without a freight answer.
  const before = () => void answers.push(server.holds('ShopInfo/GetFirmOrderInfo'))
  await openApp('pagesOrder/goods/goods', { as: 101, query: wontons, before })
  await sees('看视频领积分')
  expect(view()).not.toMatch(/快递费|包邮/)
  answers.forEach((answer) => answer())
  // This fee is part of the points below: 2 × 36 + 15 = 87.
  await sees('快递费：15元')
  // Two bags at least, at 36 each.
  await sees('看视频领87积分')

  // A visitor has no address and gets no freight rule from the checkout, so picking a region leads
  // to a general text here.
  await openApp('pagesOrder/goods/goods', { query: wontons })
  await tap('配送')
  await tap('新疆维吾尔自治区')
  await tap('乌鲁木齐市')
  await tap('天山区')
  await tap('确定')
  await sees('快递费按重量或件数计算')
})

test.each([
  [
    'before its sale',
    { IsstatusTime: 1, StatustimeStart: '2999-01-01 08:00' },
    '2999-01-01 08:00开售',
    '还没有开售',
  ],
  ['for another level', { BuyLevels: '[{"id":2,"levelName":"中级店长"}]' }, '限中级店长购买', '仅限中级店长'],
])('a goods says at once that it isn’t sold %s, and the server decides', async (_, terms, limit, refusal) => {
  const before = (db: Db) =>
    void Object.assign(
      db.goods.find(({ Id }) => Id === dress)!,
      terms,
    )
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: dress }, before })
  await sees(limit)
  await tap('立即购买')
  // The index counts from 0, so this is the second button of that name, the one in the opened
  // sheet.
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  // The page lets the buyer come this far in spite of the notice; the refusal is the server's
  // answer to paying.
  await tap('立即支付')
  await sees(refusal)
})

test('the freight is that to the address of the checkout', async () => {
  const before = (db: Db) =>
    void Object.assign(
      db.addresses.find(({ UserId, IsDefault }) => UserId === 101 && IsDefault)!,
      {
        Province: '西藏自治区',
        City: '拉萨市',
      },
    )
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: 1026 }, before })
  await sees('快递费：20元')
  await tap('立即购买')
  // The second piece raises the freight from 20 to 30, and the checkout must name the same sum as
  // the sheet.
  await tap('增加')
  await sees('运费30元')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  await sees(/运费总计\s*30元/)

  // The address changes while the checkout is open, so the page has to ask for the freight again
  // when it is shown.
  server.db.addresses.find(({ UserId, IsDefault }) => UserId === 101 && IsDefault)!.Province = '江苏省'
  await pressBack()
  await sees('快递费：6元')
})

test('another region is saved and changes the freight', async () => {
  await open(1026, 101)
  await sees('快递费：6元')
  await tap('配送')
  await tap('新疆维吾尔自治区')
  await tap('乌鲁木齐市')
  await tap('天山区')
  await tap('确定')
  await sees('快递费：20元')
  const buyer = server.db.users.find(({ Id }) => Id === 101)
  await until(() => expect(buyer?.Province).toBe('新疆维吾尔自治区'))
  await tap('进店逛逛')
  await arrives('pagesMemberShop/index/index')
  // Returning may load the freight again, and its answer brings the default address. `loadFreight`
  // must then keep the picked region, or the fee would fall back to 6.
  await pressBack()
  await settled()
  await sees('快递费：20元')
})
