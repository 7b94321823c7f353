/*
 * Runs payments through the real shop, top-up, level, package and parcel pages, where an order can
 * change, be paid, be cancelled or vanish on the server while the app isn't looking. Reloads,
 * restarts and a second copy of a page stand for the ways in which an app loses track of a
 * payment. The tests alter the server's data directly, then tap again and check whether the old
 * order is taken up, a new one is made or the user is asked. Counts of orders and requests, taken
 * before and after, prove that nothing was ordered or paid twice.
 */
import { expect, test } from 'vitest'
import { PayType } from '@/api/orders'
import { goBack, openPage } from '@/framework/navigation'
import { isInstalled } from '@/phone/apps'
import { pay } from '@/phone/payment'
import { settle } from '~backend/orders/orderBook'
import { cancel } from '~backend/orders/refunds'
import {
  arrives,
  closePaySheet,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  restartApp,
  sees,
  sent,
  server,
  settled,
  signInHere,
  tap,
  type,
  until,
  view,
} from '~test/app'
import { calls, hold, next } from '~test/phone'

/**
 * Filters the server's list at each call, so a count must be stored before the step that it is
 * compared with.
 */
const ordersOf = (kind: string) => server.db.orders.filter((order) => order.kind === kind)
const newest = () => server.db.orders.at(-1)!

// 1 -- the keypad says 22, the merchant raises the freight while it is open

test('what the server says of the order while the keypad is open is read before it is paid', async () => {
  await openApp('pagesStore/index/index', { as: 101, query: { mid: 25, key: 1 } })
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  await tap('立即支付')
  await tap('余额支付')
  await tap('确认支付 ￥22')
  await sees('请输入支付密码')
  // The look-up between password and payment is refused, and nothing may be paid on a guess. The
  // keypad stays open, so the password can be entered again straight away.
  server.refuses('ShopInfo/GetMyOrderClickPayInfo', '系统繁忙')
  await enterPayPassword()
  await sees('系统繁忙')
  newest().Price = 115
  await enterPayPassword()
  await sees('订单金额有变动，请核对后再支付')
  // The right password was given twice, yet the order is still due: 115 is not the 22 that the
  // user agreed to.
  expect(newest().Status).toBe(0)
  await sees('确认支付 ￥115')
})

// 2 -- the page shows one order and pays another

/** A payment that was sent and never answered: the app is gone while WeChat is in front. */
async function payUnheard() {
  await tap('微信支付')
  // The answer stays open until the test lets it go, so the app is restarted without ever having
  // heard how the payment ended.
  const answer = hold(pay, 'failed')
  await tap('确认支付')
  await until(() => expect(calls(pay)).toHaveLength(1))
  return answer
}

test('dishes that are picked up are another order than the same ones delivered', async () => {
  const menu = { mid: 25, key: 1 } as const
  async function openOrder() {
    await tap('添加三鲜大馄饨')
    await tap('去结算')
    await arrives('pagesStore/preview/preview')
  }
  await openApp('pagesStore/index/index', { as: 101, query: menu })
  await openOrder()
  // Only the first order is switched to delivery. After the restart the same dish is ordered
  // without this tap, which makes it a pick-up.
  await tap('同城配送')
  await tap('立即支付')
  const answer = await payUnheard()
  const delivery = newest()
  await restartApp('pagesStore/index/index', menu)
  await openOrder()
  await sees('还没有收到上次的付款')
  // The button may read either way, so the pattern takes both, but nothing longer that merely
  // contains them.
  await tap(/^(立即|继续)支付$/)
  await sees('请选择支付方式')
  expect([delivery, newest()]).toMatchObject([{ OrderType: 1 }, { OrderType: 2 }])
  answer()
})

/** The order's own success surely is on the screen. */
const heard = () => new Promise((resolve) => setTimeout(resolve, 1000))

test('a corrected address makes another parcel of eggs', async () => {
  await openApp('pagesChi/dispatch/dispatch', { as: 101 })
  await tap('确定下单')
  const answer = await payUnheard()
  await heard()
  const address = server.db.addresses.find(({ UserId, IsDefault }) => UserId === 101 && IsDefault)!
  // Changed on the server behind the app's back. The restart makes the page load the new address,
  // and with it the parcel is no longer the one ordered before.
  address.Address = '新地址99号'
  await restartApp('pagesChi/dispatch/dispatch')
  await sees(/新地址99号/)
  await sees('还没有收到上次的付款')
  await tap('确定下单')
  await sees('请选择支付方式')
  expect(newest().Address).toContain('新地址99号')
  answer()
})

// 3 -- cancelled, and ordered again

test.each([
  [
    'eggs',
    async () => {
      await openApp('pagesChi/buystore/buystore', { as: 101 })
      await type('输入购买数量', '60')
      await tap('已阅读并同意')
    },
    '提交购买',
  ],
  ['eggDispatch', () => openApp('pagesChi/dispatch/dispatch', { as: 101 }), '确定下单'],
] as const)('%s: what was cancelled is ordered anew by the first tap', async (kind, open, button) => {
  await open()
  const earlier = ordersOf(kind).length
  await tap(button)
  await closePaySheet()
  // Cancelled on the server only; the page isn't told and has to find out by the next tap, without
  // a question to the user.
  cancel(server.db, newest(), '')
  await tap(button)
  await sees('请选择支付方式')
  // Two more: the cancelled order stays in the list beside its replacement.
  expect(ordersOf(kind)).toHaveLength(earlier + 2)
  expect(newest().Status).toBe(0)
})

const topUpPage = 'pagesMember/smember/recharge'
const store = { mid: 900 }

async function topUp(amount: string) {
  await type('最低充值', amount)
  await tap('确认充值')
}

async function openSheet(amount: string) {
  await topUp(amount)
  await sees('请选择支付方式')
}

/** The same page once more shares nothing with the first but the device store, as in another tab. */
async function openSecondTab() {
  // Opened on top, so the first page stays alive underneath with its own sheet. The wait ends once
  // exactly one page is covered.
  openPage(topUpPage, store)
  await until(() => expect(document.querySelectorAll('.page.covered')).toHaveLength(1))
}

async function closeSecondTab() {
  goBack()
  await until(() => expect(document.querySelectorAll('.page')).toHaveLength(1))
}

async function askPassword() {
  await tap('余额支付')
  await tap('确认支付')
  await sees('请输入支付密码')
}

test('the sheet of one tab pays nothing while the payment of another has no end', async () => {
  await openApp(topUpPage, { as: 101, query: store })
  await openSheet('20')
  await openSecondTab()
  await openSheet('30')
  await askPassword()
  // The money is taken but the answer lost. The look-up before the payment passes and the one
  // after it fails, which leaves this tab without a result.
  server.loses('UserInfo/GetBalancePayInfo')
  server.passes('ShopInfo/GetMyOrderClickPayInfo')
  server.fails('ShopInfo/GetMyOrderClickPayInfo')
  await enterPayPassword()
  await sees('没有收到支付结果，重试不会重复扣款')
  // Another try that isn't even sent says nothing of the first.
  server.fails('ShopInfo/GetMyOrderClickPayInfo')
  await enterPayPassword()
  await sees('没有收到支付结果，重试不会重复扣款')
  await pressBack()
  // Back in the first tab, whose sheet still shows the order of 20. It must notice the payment of
  // 30 that the other tab has sent.
  await closeSecondTab()
  await tap('余额支付')
  await tap('确认支付')
  await sees('上次的订单已经支付成功')
  // One request in all: the second password entry stopped at its failed look-up, and the first tab
  // sent nothing.
  expect(sent('UserInfo/GetBalancePayInfo')).toHaveLength(1)
})

test('what another tab has sent for the same order holds up the next one', async () => {
  await openApp(topUpPage, { as: 101, query: store })
  await openSheet('20')
  await openSecondTab()
  // The same amount as in the first tab, so both sheets stand for one order.
  await openSheet('20')
  await askPassword()
  server.fails('UserInfo/GetBalancePayInfo')
  await enterPayPassword()
  await sees('没有收到支付结果，重试不会重复扣款')
  await pressBack()
  await closeSecondTab()
  // Opening the keypad here and leaving it again sends nothing. It must not wipe out what the
  // other tab has noted about its unanswered payment, or the order of 30 would get through.
  await askPassword()
  await pressBack()
  await closePaySheet()
  await topUp('30')
  await sees('上一笔付款还没有结果，请1分钟后再试')
})

test('a level has one unpaid order, whichever page sells it, also after a reload', async () => {
  const earlier = () => ordersOf('level').length
  await openApp('pagesCommission/joinvip/index', { as: 101 })
  const before = earlier()
  await tap('点击开通店长')
  await tap('立即购买')
  await sees('请选择支付方式')
  await restartApp('pagesNewShop/vipshop/vipshop', { type: 1 })
  await tap('去开通')
  await tap('立即开通')
  await sees('请选择支付方式')
  // The level is sold by two pages, and the restart lies between them. One more order than before
  // means that the second page took up the first one's.
  expect(earlier()).toBe(before + 1)
})

test('whoever comes back to a level goes on with its unpaid order', async () => {
  const page = 'pagesCommission/joinvip/index'
  await openApp(page, { as: 101 })
  const earlier = ordersOf('level').length
  await tap('点击开通店长')
  async function orderAndClose() {
    await tap('立即购买')
    await sees('请选择支付方式')
    await tap('关闭', 1)
    await gone('请选择支付方式')
  }
  await orderAndClose()
  await tap('中级店长')
  await orderAndClose()
  // Replacing the page throws away its memory, so the unpaid orders must be found again by the
  // page that is opened next.
  openPage('pagesMember/setting/setting', {}, 'replace')
  await sees('退出登录')
  openPage(page)
  await arrives(page)
  await gone('退出登录')
  await tap('点击开通店长')
  await tap('立即购买')
  await sees('请选择支付方式')
  // One order for each of the two levels; the third purchase repeats the first level and adds
  // none.
  expect(ordersOf('level')).toHaveLength(earlier + 2)
})

test('who buys a second package, the first being paid elsewhere, reads that and gets an order of its own', async () => {
  const page = 'pagesMovecode/recharge/recharge'
  await openApp(page, { as: 101 })
  const earlier = ordersOf('noticePackage').length
  await tap('立即充值')
  await arrives('pagesCommission/pay/index')
  await sees(/确认支付/) // else this page already tells it
  // Another user pays on the server, so this app has sent no payment of its own and learns of it
  // only when the package is ordered again.
  settle(server.db, newest(), server.user(105), PayType.balance)
  await restartApp(page)
  await tap('立即充值')
  await sees('上次的订单已经支付成功')
  // Still a single order: the second is made only when the user confirms with the button below.
  expect(ordersOf('noticePackage')).toHaveLength(earlier + 1)
  await tap('再次购买')
  await arrives('pagesCommission/pay/index')
  expect(ordersOf('noticePackage')).toHaveLength(earlier + 2)
  expect(newest().Status).toBe(0)
})

test.each([
  ['pagesMovecode/recharge/recharge', ['立即充值']],
  ['pagesCommission/joinvip/index', ['点击开通店长', '立即购买']],
] as const)('on %s, what was deleted is ordered anew once the user says so', async (page, buttons) => {
  async function order() {
    for (const button of buttons) await tap(button)
    await sees(/确认支付/)
  }
  await openApp(page, { as: 101 })
  await order()
  // Removes the newest order, the one just made. The app still remembers its number, but the
  // server can't show it any more.
  server.db.orders.pop()
  const left = server.db.orders.length
  await restartApp(page)
  for (const button of buttons) await tap(button)
  await sees('订单可能还在，也可能已经支付')
  await tap('重新下单')
  await sees(/确认支付/)
  // `left` was counted after the deletion, so one more is the replacement alone.
  expect(server.db.orders).toHaveLength(left + 1)
  expect(newest().Status).toBe(0)
})

// A refused look-up tells nothing of the order

const isUnclear = '订单可能还在，也可能已经支付'

test.each([
  ['eggDispatch', 'pagesChi/dispatch/dispatch', {}, () => tap('确定下单')],
  ['cardTopUp', topUpPage, store, () => topUp('20')],
  ['noticePackage', 'pagesMovecode/recharge/recharge', {}, () => tap('立即充值')],
] as const)('%s: who orders again after a refused look-up is asked', async (kind, page, query, order) => {
  await openApp(page, { as: 101, query })
  await order()
  await sees(/确认支付/)
  const { length } = ordersOf(kind)
  await heard()
  await restartApp(page, query)
  // One refusal is for the order tap and one for the first new look-up. The second look-up gets
  // through and shows the order.
  for (let i = 0; i < 2; i++) server.refuses('ShopInfo/GetMyOrderClickPayInfo', '系统繁忙')
  await order()
  await sees('系统繁忙')
  await sees(isUnclear)
  await tap('重新查询')
  await sees(isUnclear)
  await tap('重新查询')
  await sees(/确认支付/)
  // However often the user looks again, no order is added. That happens only on choosing to order
  // anew.
  expect(ordersOf(kind)).toHaveLength(length)
})

test('a payment whose order isn’t shown stays known, to who orders the same and to who orders something else', async () => {
  const earlier = ordersOf('cardTopUp').length
  await openApp(topUpPage, { as: 101, query: store })
  await openSheet('20')
  const answer = await payUnheard()
  await restartApp(topUpPage, store)
  await sees('还没有收到上次的付款')
  // 20 asks for the same top-up again, 30 for another one. Leaving the question with the back
  // button must neither order nor forget the payment in both cases.
  for (const amount of ['20', '30']) {
    server.refuses('ShopInfo/GetMyOrderClickPayInfo', '系统繁忙')
    await topUp(amount)
    await sees(isUnclear)
    await pressBack()
    await gone(isUnclear)
  }
  // `newest` is still the top-up of 20, as the loop has made none. Its success is then told even
  // to somebody who wants 30.
  newest().Status = 3
  await topUp('30')
  await sees('上次的订单已经支付成功')
  expect(ordersOf('cardTopUp')).toHaveLength(earlier + 1)
  answer()
})

test('an egg parcel can be changed while the server doesn’t show its order', async () => {
  await openApp('pagesChi/dispatch/dispatch', { as: 101 })
  await tap('确定下单')
  const answer = await payUnheard()
  await heard()
  const { length } = ordersOf('eggDispatch')
  // Set before the restart, because the page already looks the order up while it opens. The same
  // refusal is set once more for the tap further down.
  server.refuses('ShopInfo/GetMyOrderClickPayInfo', '系统繁忙')
  await restartApp('pagesChi/dispatch/dispatch')
  await sees('没有查到上次的付款')
  await tap('礼盒包装')
  await sees(/包装￥?6/)
  server.refuses('ShopInfo/GetMyOrderClickPayInfo', '系统繁忙')
  await tap('确定下单')
  await sees(isUnclear)
  await pressBack()
  expect(ordersOf('eggDispatch')).toHaveLength(length)
  answer()
})

// 4 -- a second tab, or phone

test('a top-up that a second tab has paid meanwhile is not paid again', async () => {
  await openApp(topUpPage, { as: 101, query: store })
  const earlier = ordersOf('cardTopUp').length
  await sees('确认充值')
  await openSecondTab()
  // Both pages are ready before either has an order, so the first can't have read anything about
  // the payment when it was opened.
  await sees('确认充值')
  await topUp('20')
  const answer = hold(pay, 'paid')
  await tap('确认支付')
  await until(() => expect(calls(pay)).toHaveLength(1))
  // Paid while the phone's answer is held: the first page must ask the server about the order that
  // the second one made.
  newest().Status = 3
  await closeSecondTab()
  await topUp('20')
  await sees('上次的订单已经支付成功')
  expect(ordersOf('cardTopUp')).toHaveLength(earlier + 1)
  answer()
})

test('a form whose order a friend has paid meanwhile gives way to that order', async () => {
  await openApp('pagesStore/index/index', { as: 101, query: { mid: 25, key: 1 } })
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  await tap('立即支付')
  await tap('余额支付')
  // The sheet is already open with the balance chosen, so only the look-up after the next tap can
  // reveal that the order is paid.
  settle(server.db, newest(), server.user(105), PayType.balance)
  await tap('确认支付 ￥22')
  await sees('已经支付，切勿重付')
  await arrives('pagesOrder/index/item')
  await sees(newest().OrderSn)
  expect(sent('UserInfo/GetBalancePayInfo')).toHaveLength(0)
})

test('a bill is not called paid because an equal one was, on another phone', async () => {
  const shop = { mid: 900 }
  async function order() {
    await sees('金额键盘')
    for (const key of '12') await tap(key)
    await tap('付款')
  }
  await openApp('pagesMemberShop/paycode/payment', { as: 101, query: shop })
  await order()
  await closePaySheet()
  // Paid by the same user, but without this app, which still knows the order as unpaid.
  settle(server.db, newest(), server.user(101), PayType.balance)
  await restartApp('pagesMemberShop/paycode/payment', shop)
  await order()
  await sees('上次的订单已经支付成功')
  // The first tap only reported the earlier bill. This one makes a new order of 12, equal in
  // amount but still due.
  await tap('付款')
  await sees('请选择支付方式')
  expect(newest()).toMatchObject({ Price: 12, Status: 0 })
})

// 5 -- the session ends with the payment

test('who has to sign in again is asked nothing about an order that the server then hides', async () => {
  next(isInstalled, false)
  await openApp(topUpPage, { as: 101, query: store })
  await openSheet('20')
  const { length } = ordersOf('cardTopUp')
  await restartApp(topUpPage, store)
  // A refusal with status 401 ends the session, so the missing order says nothing about whether it
  // exists.
  server.answers('ShopInfo/GetMyOrderClickPayInfo', '{"Result":false,"Info":"请先登录"}', 401)
  await topUp('20')
  await arrives('pagesMember/index/login')
  // Waits until the app has come to rest, or the question could still turn up after the check that
  // it isn't there.
  await settled()
  expect(view()).not.toContain(isUnclear)
  await signInHere()
  await arrives(topUpPage)
  await topUp('20')
  await sees(/确认支付/)
  // After signing in, the same order is taken up again instead of a second one being made.
  expect(ordersOf('cardTopUp')).toHaveLength(length)
})

test('a payment that an ended session has refused holds up no later one', async () => {
  async function order() {
    await tap('添加三鲜大馄饨')
    await tap('去结算')
    await arrives('pagesStore/preview/preview')
  }
  next(isInstalled, false)
  await openApp('pagesStore/index/index', { as: 101, query: { mid: 25, key: 1 } })
  await order()
  await tap('立即支付')
  await tap('余额支付')
  await tap('确认支付 ￥22')
  await sees('请输入支付密码')
  // The payment itself is refused for want of a session. That is a clear answer, unlike a lost
  // one, so it leaves nothing to wait for.
  server.answers('UserInfo/GetBalancePayInfo', '{"Result":false,"Info":"请先登录"}', 401)
  await enterPayPassword()
  await arrives('pagesMember/index/login')
  await signInHere()
  await arrives('pagesOrder/index/item')
  await pressBack()
  await order()
  // Delivery makes this another order than the refused one. It would be held up if that payment
  // still counted as open.
  await tap('同城配送')
  await tap('立即支付')
  await sees('请选择支付方式')
})
