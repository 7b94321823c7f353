/*
 * Drives the pay sheet by its buttons and messages in a running app, against a test server whose
 * data the tests read and change directly. Most tests put a bare page with one button over the app
 * through `openHost`; those about reloads use the page that tops up a member card. Answers that
 * fail, are held or are lost are set before the tap that meets them, since each is used up by the
 * next matching call. What counts in the end is the server's order, its ledger and the requests
 * sent, not only the text on the screen.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { openDialog } from '@/framework/ask'
import { usePayment, type PaymentOptions } from './payment'
import { writeStore } from '@/framework/store'
import { pay } from '@/phone/payment'
import { playSound } from '@/phone/sound'
import { openMiniProgram, shareTo } from '@/phone/weixin'
import { createOrder } from '~backend/orders/orderBook'
import { goBack, openPage } from '@/framework/navigation'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  query,
  reloadApp,
  sees,
  sent,
  server,
  tap,
  type,
  until,
  view,
} from '~test/app'
import { calls, hold, next } from '~test/phone'
import PayOrder from './payOrder.vue'

// One test moves `Date.now` forward by 75 seconds; without this the later ones would run on the
// shifted clock.
afterEach(() => vi.restoreAllMocks())

const user = () => server.user(101)
/**
 * Read anew at each call, so it moves on to the next order as soon as one is made. A test that
 * needs the earlier one keeps it in a variable first.
 */
const order = () => server.db.orders.at(-1)!
const wallet = 'UserInfo/GetBalancePayInfo'
const state = 'ShopInfo/GetMyOrderClickPayInfo'

/**
 * Each call makes another order. Given as `listed`, it therefore puts a fresh order behind every
 * tap.
 */
const makeOrder = () => createOrder(server.db, user(), 'goods', { Price: 30 }).OrderSn

/** A page whose button pays an order of 30 yuan: a listed one, or what `create` makes. */
async function openHost({ balance = 100, create, listed, ...options }: PaymentOptions & Host = {}) {
  await openApp('pagesMember/setting/setting', { as: 101 })
  user().balances.Credit_balance = balance
  // With `create` there is no order until the button is tapped. Otherwise one is made here, even
  // if `listed` then supplies others.
  const OrderSn = create ? '' : makeOrder()
  const setup = () => {
    const payment = usePayment({ Type: '5', ...options })
    const frame = { style: 'position: fixed; inset: 0; z-index: 1000; background: #fff' }
    // `create` is handed over uncalled, so the payment decides when an order is made, whereas
    // `listed` is called at each tap and gives a finished number.
    const button = () =>
      h('button', { onClick: () => payment.pay(create ?? listed?.() ?? OrderSn) }, '去付款')
    return () => h('div', frame, [button(), h(PayOrder, { payment })])
  }
  // The dialog is loaded like a dynamic import, so the component is wrapped in an object that
  // looks like a module. Nothing waits for the promise, and `openHost` returns at once.
  void openDialog(async () => ({ default: { setup }, [Symbol.toStringTag]: 'Module' }), {})
}
interface Host {
  balance?: number
  /** The order of the row that is tapped next. */
  listed?: () => string
  create?: () => Promise<string | undefined>
}

/** Paid once, from this much of the wallet. */
function expectPaid(fromWallet: number) {
  expect(order().Status).toBe(1)
  // Ledger rows are found by the order number in their title. Paying 30 twice would give [-30,
  // -30] and fail against [-30]; 0 demands that no row exists, as when WeChat pays everything.
  const rows = server.db.ledger.filter(({ Title }) => Title.includes(order().OrderSn))
  expect(rows.map(({ Money }) => Money)).toEqual(fromWallet ? [-fromWallet] : [])
}

test('the balance pays once: a wrong password is refused and tried again, then the success page opens', async () => {
  await openHost()
  await tap('去付款')
  await tap('余额支付')
  await tap('确认支付 ￥30')
  await enterPayPassword('111111')
  await sees('支付密码不正确')
  // The refused password must leave the order due, or the second entry would prove nothing.
  expect(order().Status).toBe(0)
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
  expect(query()).toEqual({ oid: order().OrderSn })
  expectPaid(30)
  expect(user().balances.Credit_balance).toBe(70)
})

/** On the page that tops up a member card. */
async function topUp() {
  await type('最低充值', '20')
  await tap('确认充值')
}
const topUps = () => server.db.orders.filter(({ kind }) => kind === 'cardTopUp')

test('after a reload in mid-payment the page first shows how it ended, and only then takes another', async () => {
  await openApp('pagesMember/smember/recharge', { as: 101, query: { mid: 900 } })
  const earlier = topUps().length
  const answer = await payUnheard()
  // The phone's answer is still held, so only the server can tell the reloaded page that this
  // order is paid.
  topUps().at(-1)!.Status = 3
  await reloadApp()
  await arrives('pagesCart/pay/paysuccess')
  expect(query()).toEqual({ oid: topUps().at(-1)!.OrderSn })
  answer()
  goBack()
  await topUp()
  await sees('请选择支付方式')
  // Two more than before: the one paid unheard and the new one. The sheet alone would not show
  // that the paid order was left behind.
  expect(topUps()).toHaveLength(earlier + 2)
})

/** Pays a new top-up from the member card's page; the page never learns that the payment arrived. */
async function payUnheard() {
  await topUp()
  // Held before the tap, as the payment starts with it. The returned function lets the answer go,
  // and the wait below makes sure that the phone was really asked before a test reloads.
  const answer = hold(pay, 'paid')
  await tap('确认支付')
  await until(() => expect(calls(pay)).toHaveLength(1))
  return answer
}

test('a payment that ended unheard is never shown as the success of the next one', async () => {
  const page = 'pagesMember/smember/recharge'
  await openApp(page, { as: 101, query: { mid: 900 } })
  const answer = await payUnheard()
  topUps().at(-1)!.Status = 3
  // Replacing the page drops the one that waits for the phone, so the page opened next knows of
  // the payment only from what was stored and what the server says.
  openPage('pagesMember/setting/setting', {}, 'replace')
  openPage(page, { mid: 900 })
  await sees('上次的订单已经支付成功')
  // The old success is told as a message, and the user stays on the page to order again.
  await arrives(page)
  answer()
})

test('a payment that may still arrive is remembered over several reloads', async () => {
  await openApp('pagesMember/smember/recharge', { as: 101, query: { mid: 900 } })
  const answer = await payUnheard()
  const asked = sent(state).length
  await reloadApp()
  // It has heard that the order is still due, and asks again.
  await until(() => expect(sent(state).length).toBeGreaterThan(asked + 1))
  // Paid only after the first reload, so the second one can find it only if the first did not
  // forget the payment.
  topUps().at(-1)!.Status = 3
  await reloadApp()
  await arrives('pagesCart/pay/paysuccess')
  answer()
})

// The last column counts all orders made, the first included: 1 means that the due order is taken
// up again, 2 that a new one was made.
test.each([
  ['due', '还没有收到上次的付款', () => {}, 1],
  ['cancelled', '上次的订单已经取消', () => (topUps().at(-1)!.Status = -1), 2],
  ['unknown to the server', '没有查到上次的付款', () => (topUps().at(-1)!.OrderSn = 'CR0'), 2],
])('an order that is %s after a reload is no trap', async (_, text, change, made) => {
  await openApp('pagesMember/smember/recharge', { as: 101, query: { mid: 900 } })
  const earlier = topUps().length
  await topUp()
  const answer = hold(pay, 'failed')
  await tap('确认支付')
  await until(() => expect(calls(pay)).toHaveLength(1))
  change()
  await reloadApp()
  await sees(text)
  await topUp()
  // Only an order that the server can't find needs the user's word before another is made; a
  // cancelled one is replaced without asking.
  if (text.startsWith('没有查到')) await tap('重新下单')
  await sees('请选择支付方式')
  expect(topUps()).toHaveLength(earlier + made)
  answer()
})

test('while an unanswered payment may still arrive, another amount is not paid beside it', async () => {
  let amount = 1
  const create = () => Promise.resolve(makeOrder())
  // `purpose` tells one purchase from another. Raising `amount` to 2 later makes the tap ask for
  // something else than the order that is still open.
  await openHost({ create, purpose: () => amount, methods: ['balance'] })
  await tap('去付款')
  const first = order()
  await tap('余额支付')
  await tap('确认支付 ￥30')
  server.fails(wallet)
  await enterPayPassword()
  await sees('没有收到支付结果')
  // A refusal of the second try says nothing about the first, which may still arrive. The payment
  // must therefore go on counting as open.
  await enterPayPassword('654321')
  await sees('支付密码不正确')
  await tap('关闭', 1)
  amount = 2
  await tap('关闭')
  await tap('去付款')
  await sees('上一笔付款还没有结果，请1分钟后再试')
  // Plays the first request arriving late: it goes straight to the server for the first order, so
  // the app can learn of it only by asking.
  server.call(wallet, { OrderId: first.OrderSn, Pwd: 'e10adc3949ba59abbe56e057f20f883e' }, 101)
  await tap('去付款')
  await sees('上次的订单已经支付成功')
  expect(order()).toBe(first)
  expectPaid(30)
})

test('while a balance may still pay an order that isn’t shown, nothing is ordered in its place', async () => {
  let [amount, made] = [1, 0]
  const create = async () => (made++, makeOrder())
  await openHost({ create, purpose: () => amount, methods: ['balance'] })
  await tap('去付款')
  await tap('余额支付')
  await tap('确认支付 ￥30')
  server.fails(wallet)
  await enterPayPassword()
  await sees('没有收到支付结果')
  await tap('关闭', 1)
  await tap('关闭')
  async function orderAgain() {
    server.refuses(state, '系统繁忙')
    await tap('去付款')
    await sees('订单可能还在，也可能已经支付')
    await tap('重新下单')
  }
  // The loop assigns the outer `amount` that `purpose` reads: 1 orders the same again, 2 something
  // else. Both have to wait.
  for (amount of [1, 2]) {
    await orderAgain()
    await sees('上一笔付款还没有结果，请1分钟后再试')
    await gone('订单可能还在')
  }
  expect(made).toBe(1)
  const now = Date.now()
  // `now` is taken before the spy, so the mock doesn't call itself. 75 seconds lie beyond the
  // minute that the message names.
  vi.spyOn(Date, 'now').mockImplementation(() => now + 75_000)
  await orderAgain()
  await sees('确认支付 ￥30')
  expect(made).toBe(2)
})

test('an order is made once, however often the button is tapped and the sheet closed', async () => {
  let made = 0
  const create = async () => {
    // The delay leaves time for the second click to fall while the first is still making its
    // order.
    await new Promise((resolve) => setTimeout(resolve, 100))
    made++
    return makeOrder()
  }
  await openHost({ create })
  const button = await sees('去付款')
  button.click()
  button.click()
  await sees('请选择支付方式')
  await tap('关闭')
  await gone('请选择支付方式')
  await tap('去付款')
  await sees('请选择支付方式')
  expect(made).toBe(1)
})

test("after one order's sheet was closed, a tap on another order pays that one", async () => {
  await openHost({ listed: makeOrder })
  await tap('去付款')
  await sees('请选择支付方式')
  const first = order()
  await tap('关闭')
  await gone('请选择支付方式')
  await tap('去付款')
  await tap('余额支付')
  await tap('确认支付')
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
  // `expectPaid` looks at the newest order only, so the first one is checked here by itself.
  expect(first.Status).toBe(0)
  expectPaid(30)
})

test("a mini program's report of success counts only with the server's confirmation", async () => {
  let paid = 0
  await openHost({ onPaid: () => paid++ })
  server.db.miniPay = true
  await tap('去付款')
  await sees('确认支付')
  next(openMiniProgram, 'wxpsuccess')
  // The mini program claims success while the look-up fails, so `onPaid` must not run yet. The
  // second tap finds the order paid without opening the mini program again.
  server.fails(state)
  await tap('确认支付')
  await sees('支付结果还没有确认')
  expect(paid).toBe(0)
  order().Status = 1
  await tap('确认支付')
  await until(() => expect(paid).toBe(1))
  expect(calls(openMiniProgram)).toHaveLength(1)
})

test('a payment given up on WeChat leaves the order due, and the next try pays it', async () => {
  await openHost()
  writeStore('iscellmp3', false) // the sound is no cue of the app's own actions
  await tap('去付款')
  next(pay, 'failed')
  await tap('确认支付')
  await sees('支付失败')
  await until(() => expect(calls(playSound)).toEqual([['/static/sound/quxiaofk.mp3']]))
  expect(sent('UserInfo/GetCancelPayInfo')).toEqual([{ OrderId: order().OrderSn }])
  expect(order().Status).toBe(0)
  await tap('确认支付')
  await tap('支付成功')
  await arrives('pagesCart/pay/paysuccess')
  expectPaid(0)
})

test('a balance never pays another amount than the user has read', async () => {
  await openHost()
  await tap('去付款')
  await tap('余额支付')
  // The price changes after the sheet has shown 30. The tap must be stopped before the keypad, and
  // the button then has to read 45.
  order().Price = 45
  await tap('确认支付 ￥30')
  await sees('订单金额有变动，请核对后再支付')
  await tap('确认支付 ￥45')
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
  expectPaid(45)
})

test('money that went although the answer was lost is found, not paid again', async () => {
  await openHost()
  await tap('去付款')
  await tap('余额支付')
  await tap('确认支付')
  await sees('请输入支付密码')
  // The server takes the money but its answer is lost. The look-up before the payment passes and
  // the one after it fails, so the app can't know yet; the next tap finds out.
  server.loses(wallet)
  server.passes(state)
  server.fails(state)
  await enterPayPassword()
  await sees('没有收到支付结果')
  await tap('关闭', 1)
  await tap('确认支付')
  await arrives('pagesCart/pay/paysuccess')
  expect(sent(wallet)).toHaveLength(1)
  expectPaid(30)
})

test('a payment whose answer was lost ends like any other, without a word of a failure', async () => {
  await openHost()
  await tap('去付款')
  await tap('余额支付')
  await tap('确认支付')
  await sees('请输入支付密码')
  server.loses(wallet)
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
  expect(view()).not.toContain('失败')
})

test('a balance that is too small pays a part, WeChat the rest', async () => {
  await openHost({ balance: 12.5 })
  await tap('去付款')
  await tap('余额不足')
  await sees('确认支付 ￥30')
  await tap('余额抵扣')
  await sees('还需要支付17.50元')
  await tap('确认支付 ￥17.5')
  await tap('支付成功')
  await arrives('pagesCart/pay/paysuccess')
  // 12.50 from the wallet and 17.50 by WeChat make 30, and only the first part stands in the
  // ledger.
  expectPaid(12.5)
})

test('what a friend pays while the sheet is open is not called the user’s own payment', async () => {
  await openHost()
  await tap('去付款')
  next(shareTo, true)
  await tap('找微信好友支付')
  await tap('发送给微信好友')
  await until(() => expect(calls(shareTo)).toHaveLength(1))
  expect(calls(shareTo)[0]![1].path).toContain(
    `/pagesCommission/pay/index?oid=${order().OrderSn}&shareid=101`,
  )
  // The friend's payment takes two calls in this order: the first makes the record that the second
  // reports as paid.
  const { Id } = server.user(104)
  server.call('UserInfo/GetWeChatPayInfo', { OrderId: order().OrderSn }, Id)
  server.call('Backstage/Paid', { order: server.db.payments.at(-1)!.id }, Id)
  await tap('余额支付')
  await tap('确认支付')
  await sees('已经支付，切勿重付')
  await gone('请选择支付方式')
  expect(sent(wallet)).toHaveLength(0)
})

test('in the mini program: back without paying the sheet stays, after paying it ends', async () => {
  await openHost()
  server.db.miniPay = true
  await tap('去付款')
  next(openMiniProgram, undefined)
  await tap('确认支付')
  // One look-up opened the sheet, the other followed the return. Waiting for it keeps the second
  // tap from coming too early.
  await until(() => expect(sent(state)).toHaveLength(2))
  await tap('确认支付')
  await tap('付款成功，返回')
  await arrives('pagesCart/pay/paysuccess')
  const path = `/pagesCommission/pay/index?oid=${order().OrderSn}&paytype=1&type=5`
  expect(calls(openMiniProgram).map((args) => args[1])).toEqual([path, path])
  expectPaid(0)
})

test('a page may pay from a balance and end in its own way', async () => {
  const log: string[] = []
  await openHost({
    methods: ['fbalance'],
    // `push` returns the new length: 1 > 1 stops the first try, 2 > 1 lets the second go on.
    before: () => log.push('asked') > 1,
    payFrom: { fbalance: async () => ({ Result: log.push('from fbalance') > 0 }) },
    onPaid: (method) => log.push(`paid by ${method}`),
  })
  await tap('去付款')
  await tap('消费金支付')
  await tap('确认支付')
  await until(() => expect(log).toEqual(['asked']))
  await tap('确认支付')
  await enterPayPassword()
  await gone('请选择支付方式')
  expect(log).toEqual(['asked', 'asked', 'from fbalance', 'paid by fbalance'])
})

test('an order that was cancelled while its sheet was open is offered no longer', async () => {
  await openHost()
  await tap('去付款')
  await sees('确认支付')
  order().Status = -1
  await tap('确认支付')
  await sees('订单已取消,请勿支付')
  await gone('请选择支付方式')
})

test.each([
  [-1, '订单已取消,请勿支付'],
  [1, '请勿重新支付'],
])('an order in state %i opens no sheet', async (Status, text) => {
  // `settled` replaces the message for a paid order only; a cancelled one keeps its own text, as
  // the first row shows.
  await openHost({ settled: '请勿重新支付' })
  order().Status = Status
  await tap('去付款')
  await sees(text)
  await gone('请选择支付方式')
})
