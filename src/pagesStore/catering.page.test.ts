/*
 * Drives the catering menu, order and payment pages by their visible texts, as user 101 in store
 * 25, against a test server whose database the tests read and change directly. Most tests disturb
 * one step: an answer is held, refused or lost, the clock moves on, or a record changes behind the
 * page's back. They then look at what the screen says and, where orders are at stake, at the
 * requests sent or the orders stored. The server's state has to be changed before the tap that
 * should run into it.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  arrives,
  closePaySheet,
  enterPayPassword,
  gone,
  openApp,
  reloadApp,
  restartApp,
  sees,
  sent,
  server,
  settled,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import { goBack } from '@/framework/navigation'
import { findPosition } from '@/phone/location'
import { askPermission } from '@/phone/permission'
import { momentOn } from '@/rules/calendar'
import { dayLength } from '@/rules/dates'
import { cancel } from '~backend/orders/refunds'
import { next } from '~test/phone'

// Runs after a failed test as well, so that a moved clock doesn't reach the next one.
afterEach(() => void vi.useRealTimers())

const create = 'StoreInfo/CreateStoreBuyLogInfo'
const meals = () => server.db.orders.filter(({ kind }) => kind === 'catering')
const openMenu = () => openApp('pagesStore/index/index', { as: 101, query: { mid: 25, key: 1 } })

/**
 * Leaves one dish of ￥22 on the order page, ready to be paid.
 */
async function openOrder() {
  await openMenu()
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  await sees('立即支付')
}

test('quick taps on a slow line all reach the order, which is paid once and reaches the merchant', async () => {
  await openMenu()
  // The first cart change stays unanswered until the checkout has been tapped, so the later taps
  // pile up behind it. Six double taps add 12 pieces and one takes 2 away, which leaves the 10
  // expected below.
  const answer = server.holds('ShopInfo/UpdateCartInfo')
  for (let pair = 0; pair < 6; pair++) await tapTwice('添加玉兰饼')
  await tapTwice('减少玉兰饼')
  await tap('红汤拌馄饨选规格')
  await tap('添加红汤拌馄饨', 1)
  await tap('去结算')
  answer()
  await arrives('pagesStore/preview/preview')
  await sees('x10')

  await tapTwice('立即支付')
  await tap('余额支付')
  await tap('确认支付 ￥63')
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
  expect(meals()).toMatchObject([
    { MerchId: 25, Status: 1, Price: 63, OrderType: 2, lines: [{ Total: 10 }, { OptionName: '微辣' }] },
  ])
  expect(meals()[0]?.OrderCode).not.toBe('')

  // The double tap on the pay button made a single request.
  expect(sent(create)).toHaveLength(1)
  goBack()
  await arrives('pagesStore/index/index')
  await gone('减少玉兰饼')
})

test('a refused change leaves the screen, and the bag can be emptied', async () => {
  await openMenu()
  await tap('添加玉兰饼')
  await sees('还差15.5元')
  // Permission is answered, but no position comes back, so the switch to delivery can't go through
  // and the missing amount stays on the screen.
  next(askPermission, 1)
  next(findPosition, undefined)
  await tap('外送')
  await sees('还差15.5元')
  server.refuses('ShopInfo/UpdateCartInfo', '已售完')
  await tap('添加鸡汤小馄饨')
  await sees('已售完')
  await gone('减少鸡汤小馄饨')
  await tap('购物车')
  await tap('清空购物车')
  await gone('已选商品')
  // The screen may be ahead of the server, so the database is polled.
  await until(() =>
    expect(server.db.cart.filter(({ MerchId, GoodsType }) => MerchId === 25 && GoodsType === 6)).toEqual([]),
  )
})

test('no meal is ordered for a time that has gone by while the page lay there', async () => {
  // Not at the full hour: the server's clock, read in whole seconds, may still be in the minute before.
  const at = (hour: number) => vi.setSystemTime(momentOn(Date.now(), hour * 60 + 0.5))
  // Timers stay real: only the date stands still, and waiting goes on as usual.
  vi.useFakeTimers({ toFake: ['Date'] })
  // 12 * 60 + 0.5 is half a minute past twelve, for which 13:00 is proposed; at 15 the proposal
  // becomes 16:00. The first tap then only corrects the time, and the second one orders.
  at(12)
  await openOrder()
  await sees('13:00')
  await settled() // a late answer would bring the old time
  at(15)
  await tap('立即支付')
  await sees('自提时间已过，已改为16:00，请核对后再提交')
  expect(sent(create)).toHaveLength(0)
  await tap('立即支付')
  await sees('确认支付 ￥22')
})

test('a meal whose order was cancelled is not ordered anew for a time that has gone by', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(momentOn(Date.now(), 12 * 60 + 0.5))
  await openOrder()
  await tap('立即支付')
  await closePaySheet()
  vi.setSystemTime(momentOn(Date.now(), 15 * 60 + 0.5))
  // The order still exists here, so paying on is fine although its time has passed. Once it is
  // cancelled, going on would need a new order, and the time counts again.
  await tap('继续支付')
  await closePaySheet()
  cancel(server.db, meals()[0]!, '')
  await tap('继续支付')
  await sees('自提时间已过，已改为16:00，请核对后再提交')
  expect(sent(create)).toHaveLength(1)
})

test('nor for the same time of the day before', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const early = momentOn(Date.now(), 5 * 60 + 0.5)
  vi.setSystemTime(early)
  await openOrder()
  await tap('立即支付')
  await closePaySheet()
  // Exactly one day later the clock shows the same time, and the proposal reads 06:30 again.
  // Comparing the hour alone would let yesterday's time through.
  vi.setSystemTime(early + dayLength)
  cancel(server.db, meals()[0]!, '')
  await tap('继续支付')
  await sees('自提时间已过，已改为06:30，请核对后再提交')
  expect(sent(create)).toHaveLength(1)
})

test('the same meal on another morning is another order', async () => {
  vi.useFakeTimers({ toFake: ['Date'] })
  const early = momentOn(Date.now(), 5 * 60 + 0.5)
  vi.setSystemTime(early)
  await openMenu()
  // Days after the first morning, and the orders there should be by then: the second round finds
  // the first one's order again even after a restart, the third makes a new one.
  for (const [days, made] of [
    [0, 1],
    [0, 1],
    [1, 2],
  ] as const) {
    vi.setSystemTime(early + days * dayLength)
    server.db.cart.length = 0 // who goes on with an order leaves the dish there
    await restartApp('pagesStore/index/index', { mid: 25, key: 1 })
    await tap('添加三鲜大馄饨')
    await tap('去结算')
    await sees('06:30')
    await tap('立即支付')
    await closePaySheet()
    expect(meals()).toHaveLength(made)
  }
})

test('nothing is ordered to a proposed address that was corrected on another phone', async () => {
  await openOrder()
  await tap('同城配送')
  const [entry] = server.db.addresses.filter(({ UserId, Type }) => UserId === 101 && Type === 1)
  await sees(entry!.Address)
  await settled()
  // Changed only after the page has settled, so the page still holds the old number when the pay
  // button is tapped.
  entry!.Mobile = '13711112222'
  await tap('立即支付')
  await sees('收货地址已更新，请核对后再提交')
  await tap('知道了')
  await sees(/13711112222/)
  expect(sent(create)).toHaveLength(0)
})

test('a proposed address counts also where the book can’t be read', async () => {
  await openMenu()
  server.fails('UserInfo/GetMemberAddress')
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  await tap('同城配送')
  await tap('立即支付')
  await sees(/确认支付/)
})

test('a quick order on a slow line goes out once, with the phone number that its page shows', async () => {
  await openMenu()
  const [entry] = server.db.addresses.filter(({ UserId, Type }) => UserId === 101 && Type === 1)
  entry!.Mobile = '13711112222'
  const answer = server.holds('UserInfo/GetMemberAddress')
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  // Released by a timer, so that the pay button is tapped while the address book is still on its
  // way.
  setTimeout(answer, 1000)
  await tap('立即支付')
  await sees('确认支付 ￥22')
  await settled()
  await tap('关闭')
  await tap('继续支付')
  await sees('确认支付 ￥22')
  // The list must match in length, too: closing the sheet and paying on made no second order.
  expect(meals()).toMatchObject([{ Mobile: '13711112222' }])
})

test('a minimum order counts only where the store delivers', async () => {
  const service = () => server.db.storeServices.find(({ MerchId }) => MerchId === 25)
  await openMenu()
  await tap('添加玉兰饼')
  await sees('还差15.5元')
  Object.assign(service() ?? {}, { IsOutFood: false })
  await reloadApp()
  await sees('去结算')
})

test('a menu stays, and its dishes can be ordered, when the cart is refused once', async () => {
  await openMenu()
  await tap('添加三鲜大馄饨')
  await settled()
  // Set after the menu has settled, so that the refusal meets the request that follows the
  // checkout.
  server.refuses('StoreInfo/GetMerchStoreDetailsInfo', '')
  await tap('去结算')
  await sees('x1')
})

test('a delivery fee that is refused once is asked for again, not left out', async () => {
  await openMenu()
  await tap('添加三鲜大馄饨')
  server.refuses('StoreInfo/GetStoreFirmOrderInfo', '')
  await tap('去结算')
  await tap('重新加载')
  await tap('同城配送')
  // ￥4 more than the dish alone: the fee is in.
  await sees('小计 ￥26')
})

test('a failed pay preparation makes no second order', async () => {
  await openOrder()
  // The order has been made by then, and only the step after it fails.
  server.fails('ShopInfo/GetMyOrderClickPayInfo')
  await tap('立即支付')
  await sees('网络连接失败')
  await tap('继续支付')
  await sees('确认支付 ￥22')
  expect(sent(create)).toHaveLength(1)
})

test('nor does a lost answer', async () => {
  await openOrder()
  server.loses(create)
  await tap('立即支付')
  await arrives('pagesOrder/index/index')
  goBack()
  await tap('立即支付')
  await sees('购物车已有变动')
  expect(meals()).toHaveLength(1)
})

test('a reload leads to the order that has emptied the cart', async () => {
  await openOrder()
  // The page is reloaded before it learns of its order, so it can only lead to the list. In the
  // second half the answer has come, and the reload leads to the order itself.
  const answer = server.holds(create)
  await tap('立即支付')
  await sees('正在生成订单')
  await reloadApp()
  await arrives('pagesOrder/index/index')
  answer()

  await openOrder()
  await tap('立即支付')
  await sees('确认支付 ￥22')
  await reloadApp()
  await arrives('pagesOrder/index/item')
  await tap('去付款')
  await sees('确认支付 ￥22')
})

test('a reload keeps how the food is served, and the remark', async () => {
  await openMenu()
  await tap('店消')
  await reloadApp()
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  await sees('营业时间')
  await tap('到店自取')
  await type('请输入备注', '少放葱')
  await reloadApp()
  // Tapped right after the reload: pickup and remark must come from what was kept.
  await tap('立即支付')
  await until(() => expect(meals()).toMatchObject([{ OrderType: 2, Remark: '少放葱' }]))
})

test('what is sold out can be neither counted up nor ordered', async () => {
  await openApp('pagesStore/index/index', {
    as: 101,
    query: { mid: 25 },
    before: (db) => Object.assign(db.storeGoods.find(({ Title }) => Title === '玉兰饼') ?? {}, { Total: 0 }),
  })
  await sees('已售罄')
  await gone('添加玉兰饼')
})

test('a cart holds no more than there is, also when others buy meanwhile', async () => {
  const stock = (Total: number) =>
    Object.assign(server.db.storeGoods.find(({ Title }) => Title === '玉兰饼') ?? {}, { Total })
  await openMenu()
  stock(2)
  await reloadApp()
  for (let pieces = 0; pieces < 3; pieces++) await tap('添加玉兰饼')
  await sees('玉兰饼仅剩2份')
  await settled()
  // The third tap was stopped on the page and sent nothing.
  expect(sent('ShopInfo/UpdateCartInfo')).toHaveLength(2)
  stock(1)
  // One piece left 15.5 missing and two leave 11, so this text also shows that both are in the
  // cart.
  await tap('还差11元')
  await sees('玉兰饼仅剩1份')
})

test('a link brings no dishes, and an empty order is not sent', async () => {
  // The dish travels in the link alone; the cart has none, so nothing may be ordered.
  const info = JSON.stringify([{ Id: 700_001, Title: '馄饨', ProductPrice: 1, CostPrice: 1, shopCount: 1 }])
  await openApp('pagesStore/preview/preview', { as: 101, outside: true, query: { mid: 25, info } })
  await tap('立即支付')
  await sees('账单金额有误')
  expect(sent(create)).toEqual([])
})
