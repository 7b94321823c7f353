/*
 * Drives the payment page of one order from a fresh app against the test server, as its buyer or
 * as a friend with a shared link. `open` seeds the wallet and the order, the taps walk through the
 * dialogs, and the checks read both the server's order and the WeChat requests that were sent.
 * Between them the cases settle when a payment may start by itself, when a question must come
 * first and what happens if the order changes meanwhile.
 */
import { expect, test } from 'vitest'
import { createOrder } from '~backend/orders/orderBook'
import { arrives, gone, openApp, restartApp, route, sees, sent, server, tap, until } from '~test/app'

const buyer = 101
const friend = 104
const oid = 'SH20260501080309'

/** Opens the page on an order of 30 yuan; its buyer has 12.5 in the wallet. */
const open = (as: number, query = {}, before = () => {}, outside = false) =>
  openApp('pagesCommission/pay/index', {
    as,
    outside,
    query: { oid, own: outside ? undefined : 1, ...query },
    // The order exists before the case's own `before` runs, so a case can rename the buyer or make
    // a request fail, and the page's first load already meets it.
    before: (db) => {
      const owner = db.users.find(({ Id }) => Id === buyer)!
      owner.balances.Credit_balance = 12.5
      createOrder(db, owner, 'goods', { OrderSn: oid, Price: 30 })
      before()
    },
  })
/**
 * Looks the order up again at each call, so a check sees the server's present state and not an
 * earlier copy.
 */
const order = () => server.db.orders.find(({ OrderSn }) => OrderSn === oid)!
/**
 * The length of this list tells how often a WeChat payment was started; empty means that nothing
 * was asked of WeChat yet.
 */
const weixin = () => sent('UserInfo/GetWeChatPayInfo')

// An empty nickname gives the general word 好友, with or without `shareid` in the link.
test.each([
  ['林小柚', '林小柚', { shareid: buyer }],
  ['', '好友', { shareid: buyer }],
  ['', '好友', {}],
])('a friend of "%s" is asked first, then pays the order', async (NickName, name, query) => {
  const before = () => void (server.user(buyer).NickName = NickName)
  await open(friend, query, before, true)
  await sees(`${name}请您帮忙支付`)
  await tap('确认支付')
  await sees(`确定要帮${name}支付该笔订单吗？`)
  await tap('取消')
  // Refusing the question must leave no payment request behind; the second round then confirms it.
  expect(weixin()).toHaveLength(0)
  await tap('确认支付')
  await tap('确定')
  await tap('支付成功')
  await arrives('pagesCart/pay/paysuccess')
  expect(order()).toMatchObject({ Status: 1, payer: friend })
  expect(weixin()).toMatchObject([{ Type: '5', OrderId: oid, dikouprice: 0, MerchId: order().MerchId }])
})

// `shareid` equals the viewer here, yet the order belongs to the buyer. The page has to ask,
// because the link's word alone proves nothing about the owner.
test('a link that pretends to be the user’s own is not paid without a question', async () => {
  await open(friend, { shareid: friend }, () => void (server.user(buyer).NickName = ''), true)
  await tap('确认支付')
  await sees(/确定这是您自己的订单吗/)
  await tap('取消')
  expect(weixin()).toHaveLength(0)
})

// `own` together with `paytype` 1 and no deduction is the case that needs no tap on 确认支付. Compare
// the next table, where a link or a deduction makes the page wait.
test('opened by an own page to pay by WeChat it starts at once, and stays when that is done', async () => {
  await open(buyer, { paytype: 1 })
  await tap('支付成功')
  await tap('知道了')
  await sees('订单已支付')
  expect(route()).toBe('pagesCommission/pay/index')
  expect(order()).toMatchObject({ Status: 1 })
})

// The last column is the deduction that really applies. A wish of 20 is cut to the balance of
// 12.5, so the button says 17.5 and the wallet ends at 0; 0.01 leaves 29.99 to pay.
test.each([
  ['a link', true, { paytype: 1, shareid: buyer }, 0],
  ['a link with a deduction', true, { paytype: 1, shareid: buyer, dkprice: 0.01 }, 0.01],
  ['a deduction above the balance', false, { paytype: 1, dkprice: 20 }, 12.5],
])('%s shows its sums and waits for a tap', async (_what, outside, query, dikouprice) => {
  await open(buyer, query, undefined, outside)
  const button = `确认支付 ￥${30 - dikouprice}`
  await sees(button)
  if (dikouprice) await sees(new RegExp(`先用余额抵扣.${dikouprice}`))
  expect(weixin()).toEqual([])
  await tap(button)
  // A page opened from outside puts its question before the payment, an own page does not.
  if (outside) await tap('确定')
  await tap('支付成功')
  await until(() => expect(order().Status).toBe(1))
  expect(weixin()).toMatchObject([{ dikouprice }])
  expect(server.user(buyer).balances.Credit_balance).toBe(12.5 - dikouprice)
})

test('an abandoned payment is cancelled, and the order loaded again without a second start', async () => {
  await open(buyer, { paytype: 1 })
  await sees('放弃支付')
  // The answer is held back so that the balance can change while the cancellation is under way.
  // Set it before the tap, or the request would be answered at once.
  const answer = server.holds('UserInfo/GetCancelPayInfo')
  await tap('放弃支付')
  await until(() => expect(sent('UserInfo/GetCancelPayInfo')).toHaveLength(1))
  // The platform gives a deducted balance back with the cancellation.
  server.user(buyer).balances.Credit_balance = 20
  answer()
  // 20 can show up only if the order was loaded again after the cancellation, since the page
  // started with 12.5.
  await sees(/当前余额：.20/)
  await tap('余额抵扣')
  await tap('余额支付')
  await sees('您的余额不足')
  // 30 less the new balance of 20 leaves 10 for WeChat.
  await sees('确认支付 ￥10')
  // The query still says `paytype` 1 after the reload, but the one request from the first start
  // must stay the only one.
  expect(weixin()).toHaveLength(1)
})

test('what another friend has paid meanwhile is not offered again', async () => {
  await open(friend)
  await sees('确认支付')
  order().Status = 1
  await restartApp('pagesCommission/pay/index', { oid })
  await sees('订单已支付')
  await gone('确认支付')
})

test('what the buyer pays while his friend looks at it is not called the friend’s payment', async () => {
  await open(friend, { shareid: buyer }, undefined, true)
  await sees('确认支付 ￥30')
  // The page still shows the unpaid order while the server already has it paid, so the refusal has
  // to come after the tap. The route check then proves that the friend is not sent to the success
  // page.
  order().Status = 1
  await tap('确认支付')
  await tap('确定')
  await sees('已经支付，切勿重付')
  await sees('订单已支付')
  expect(route()).toBe('pagesCommission/pay/index')
})

test('without an answer the order can be loaded again', async () => {
  await open(buyer, {}, () => server.fails('ShopInfo/GetMyOrderClickPayInfo'))
  await tap('重新加载')
  await sees('确认支付')
})
