/*
 * Runs the success page in the test app against the local backend and checks what it shows and
 * what it credits. Orders are put into the database before the page opens, usually settled
 * already, and the page finds them by the oid in its query. Scripted video endings and server
 * replies have to be set before the step that uses them up. Rewards are checked by the balance in
 * the database as well as by the text on screen.
 */
import { PayType } from '@/api/orders'
import { expect, test } from 'vitest'
import { watchVideo } from '@/phone/video'
import { createOrder, settle } from '~backend/orders/orderBook'
import type { OrderKind } from '~backend/orders/orderRecords'
import { arrives, openApp, query, reloadApp, sees, sent, server, settled, tap, until, view } from '~test/app'
import { calls, next } from '~test/phone'

/** Opens the page of an order of 29.9 yuan that has just been paid by WeChat. */
const open = (kind: OrderKind, oid: string, before = () => {}) =>
  openApp('pagesCart/pay/paysuccess', {
    as: 101,
    query: { oid },
    // The extra before comes last, so replies scripted there take effect after the order is
    // settled and before the page can ask.
    before: (db) => {
      const buyer = db.users.find(({ Id }) => Id === 101)!
      // Gives the newest waybill the order's number, so that the order has a waybill to belong to.
      if (kind === 'waybill') db.waybills.at(-1)!.OrderSn = oid
      settle(db, createOrder(db, buyer, kind, { OrderSn: oid, Price: 29.9 }), buyer, PayType.wechat)
      before()
    },
  })

/**
 * A function, because the balance must be read afresh before and after the claim.
 */
const points = () => server.db.users.find(({ Id }) => Id === 101)!.balances.Join_balance

// The third value is the Type that the claim must carry for this kind of order; the same Type and
// RewardId then look the reward up on the server.
test.each([
  ['goods', 'SH1', 21],
  ['waybill', 'KD1', 24],
] as const)('the reward of a %s order is credited once for a whole video', async (kind, oid, Type) => {
  await open(kind, oid)
  // Read after the page has opened, so that nothing credited while settling is counted as the
  // reward.
  const before = points()
  await sees('+29.9')
  next(watchVideo, 'ended')
  await tap('立即领取')
  await tap('开心收下')
  await sees('已到账')
  expect(points()).toBeCloseTo(before + 29.9)
  expect(sent('ShopInfo/MiniOrderInfo')).toMatchObject([{ Type, RewardId: oid, UserId: 101 }])
  expect(server.call('ShopInfo/GetExchangeInfo', { Type, RewardId: oid }, 101)).toMatchObject({ EType: 1 })
  // Opening again proves that the credited state comes from the server and not from the page's
  // memory.
  await reloadApp()
  await sees('已到账')
  // Without this wait the button could be missing merely because the page is still loading.
  await settled()
  expect(view()).not.toContain('立即领取')
})

// Either request of the claim may be the one that fails. The balance must rise by 29.9 once; a
// repeat that credited twice would make it 59.8 and fail the test.
test.each(['ShopInfo/MiniOrderInfo', 'ShopInfo/ExchangeCoin'] as const)(
  'a watched video earns its reward although %s gets no answer at first',
  async (path) => {
    await open('goods', 'SH1')
    const before = points()
    next(watchVideo, 'ended')
    server.fails(path)
    await tap('立即领取')
    await tap('开心收下')
    await sees('已到账')
    expect(points()).toBeCloseTo(before + 29.9)
  },
)

// Checks the requests too: leaving the video must stop the claim before anything is sent.
test('a video that was left early earns nothing', async () => {
  await open('goods', 'SH1')
  const before = points()
  next(watchVideo, 'left')
  await tap('立即领取')
  await sees('中途退出，无法完成任务！')
  expect(sent('ShopInfo/MiniOrderInfo')).toHaveLength(0)
  expect(points()).toBe(before)
})

test('a payment of which the server hears late is not reported as missing', async () => {
  let pay = () => {}
  await openApp('pagesCart/pay/paysuccess', {
    as: 101,
    query: { oid: 'ME1' },
    // Leaves the order unpaid and keeps the settling in pay, so that the test decides when the
    // server hears of the payment.
    before: (db) => {
      const buyer = db.users.find(({ Id }) => Id === 101)!
      const order = createOrder(db, buyer, 'catering', { OrderSn: 'ME1', Price: 29.9 })
      pay = () => settle(db, order, buyer, PayType.wechat)
    },
  })
  // The first query has to be out before the payment arrives; otherwise the page would simply find
  // a paid order.
  await until(() => expect(sent('UserInfo/GetMemberBuySuccess')).toHaveLength(1))
  expect(view()).not.toMatch(/尚未支付|订单支付成功/)
  pay()
  await sees('￥29.9')
})

test('without an answer no success is claimed, and the user can ask again', async () => {
  await open('catering', 'ME1', () => server.fails('UserInfo/GetMemberBuySuccess'))
  await sees('点击重新查询')
  expect(view()).not.toContain('订单支付成功')
  await tap('点击重新查询')
  await sees('订单支付成功')
})

// Two such replies are queued, so asking a second time brings no record either. The reward must
// still be offered, but no amount paid may be shown.
test.each([true, false])('a paid waybill without records (Result %s) offers its reward', async (Result) => {
  const noRecords = () => server.answers('UserInfo/GetMemberBuySuccess', JSON.stringify({ Result }))
  await open('waybill', 'KD1', () => [noRecords(), noRecords()])
  next(watchVideo, 'ended')
  await tap('立即领取')
  await sees('+29.9')
  expect(view()).toContain('订单支付成功')
  expect(view()).not.toContain('实付金额')
})

// The reply is set once the page is open, so that the claim meets it. No video may start before
// the claim is accepted, or the user would watch for nothing.
test('a claim answered by an error page plays no video', async () => {
  await open('goods', 'SH1')
  server.answers('ShopInfo/GetExchangeInfo', '{"Message":"An error has occurred."}')
  await tap('立即领取')
  await sees('操作没有成功')
  expect(calls(watchVideo)).toHaveLength(0)
})

// The nulls must neither break the page nor hide the two fields that are filled, the price and the
// way of payment.
test('what the server leaves empty stays empty', async () => {
  const GoodsBuySuccessInfo = { Price: 29.9, LevelName: null, PayType: 21, OrderSn: null, PayTime: null }
  const reply = JSON.stringify({ Result: true, Type: 5, body: null, GoodsBuySuccessInfo })
  await openApp('pagesCart/pay/paysuccess', {
    as: 101,
    query: { oid: 'ME1' },
    before: () => server.answers('UserInfo/GetMemberBuySuccess', reply),
  })
  await sees('微信支付')
  await sees('￥29.9')
})

test('a paid order shows when, how and what was paid, and the points that its list offers later', async () => {
  await open('catering', 'ME1')
  await sees('￥29.9')
  await sees('微信支付')
  await sees(/^\d{4}-\d\d-\d\d \d\d:\d\d$/)
  await sees(/奖励绿色积分：\s*29.9个/)
  expect(view()).not.toContain('看视频领绿色积分')
})

test('a top-up earns no points', async () => {
  await open('walletTopUp', 'CR1')
  await sees('￥29.9')
  expect(view()).not.toContain('绿色积分')
})

// User 101 places the order and user 105 pays and opens the page. For goods a dialog covers the
// page first and has to be closed; for catering there is none.
test.each([
  ['catering', 'ME1', false],
  ['goods', 'SH1', true],
] as const)(
  'who has paid a friend’s %s order reads nothing of him, and of points only those that he can claim',
  async (kind, oid, earns) => {
    await openApp('pagesCart/pay/paysuccess', {
      as: 105,
      query: { oid },
      before(db) {
        const user = (id: number) => db.users.find(({ Id }) => Id === id)!
        const order = createOrder(db, user(101), kind, { OrderSn: oid, Price: 29.9 })
        settle(db, order, user(105), PayType.wechat)
      },
    })
    if (earns) await tap('关闭')
    await sees('￥29.9')
    // The check below also expects text to be absent, which means something only after loading has
    // ended.
    await settled()
    expect(view().includes('奖励绿色积分')).toBe(earns)
    await tap('查看订单')
    await arrives('pagesOrder/index/index')
    expect(query()).toEqual({ state: '0' })
  },
)
