/*
 * Drives the checkout by taps and typed text against a simulated server, and compares what the
 * screen shows with the requests sent, the orders placed and the balances left. Purchases are
 * built from the goods in `shelf`, a backend of its own, while `server.db` is the database that
 * the app under test changes. A test first prepares that database or bends the server's next
 * answers, then acts. Many cases ask whether an order can be made twice, or go unnoticed, when an
 * answer is refused, late or lost, so the sequence of server commands and taps is part of what
 * they check.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { isInstalled } from '@/phone/apps'
import { createBackend } from '~backend/index'
import { add, byId, type Db } from '~backend/core/db'
import { promote } from '~backend/levels/levels'
import { cardOf } from '~backend/wallet/ledger'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  sees,
  sent,
  server,
  settled,
  signInHere,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import type { Purchase } from '@/rules/purchase'
import { session } from '@/utils/session'
import { next } from '~test/phone'
import { fromCart, fromPage } from './purchases.fixture'

const submission = 'ShopInfo/GetBuyOrderInfo'
const shelf = createBackend()

/**
 * `before` gets the server's database to change before the page opens; later changes go through
 * `server.db` and so reach a page that already shows older values.
 */
interface Visit {
  ism?: number
  before?: (db: Db) => void
}

/**
 * The whole purchase travels in the query as JSON. Two openings with the same purchase thus carry
 * the same text, which the tests about repeated orders build on.
 */
const openCheckout = (purchase: Purchase, { ism = 0, before }: Visit = {}) =>
  openApp('pagesCart/order/create', { as: 101, query: { ism, a: JSON.stringify(purchase) }, before })

/**
 * The default is evaluated at each call, so it finds the user in the server of the running test.
 * Inside a `before` callback the database has to be handed in.
 */
const buyer = (db = server.db) => byId(db.users, 101)!
/**
 * A copy, because the payment changes the live record and a comparison of before and after would
 * otherwise compare it with itself.
 */
const balances = () => ({ ...buyer().balances })
/**
 * Orders count as placed when their Id lies above those that a fresh backend starts with, so the
 * seeded orders don't disturb the counts.
 */
const placed = () => server.db.orders.filter(({ Id }) => Id > lastOrder)
const order = () => placed()[0]!
const lastOrder = Math.max(...shelf.db.orders.map(({ Id }) => Id))

test('from the goods to the paid order: one amount everywhere, the wallet falls by it once', async () => {
  const { Id } = shelf.db.goods.find(({ ShortTitle }) => ShortTitle === '明前毫茶')!
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: Id } })
  await tap('立即购买')
  await type('数量', '2')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  // Two pieces at 128 and 6 for freight make 262. The anchored pattern wants the amount as the
  // whole text, not as a part of a longer one.
  await sees(/^¥262$/)
  await type('选填', '请用纸盒装')
  const { Credit_balance: before } = balances()
  // The second tap must not make a second order, which the count of placed orders shows below.
  await tapTwice('立即支付')
  await tap('余额支付')
  await tap('确认支付 ￥262')
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')

  expect(placed()).toHaveLength(1)
  expect(order()).toMatchObject({ Status: 1, Price: 262, Remark: '请用纸盒装' })
  expect(balances().Credit_balance).toBe(before - 262)
  // The ledger titles contain the order number. Exactly one entry of -262 proves that the wallet
  // was charged once, which the balance alone wouldn't tell from a charge and a correction.
  const entries = server.db.ledger.filter(({ Title }) => Title.includes(order().OrderSn))
  expect(entries).toMatchObject([{ Money: -262 }])
  await tap('关闭')
  await tap('返回')
  await arrives('pagesOrder/goods/goods')
})

test('a double tap on the button that led here places no order', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  await sees('实付')
  // Clicked directly in the DOM as soon as the total appears, since this stands for the second
  // half of a double tap made on the page before. It must have no effect, yet the button has to be
  // usable afterwards.
  document.querySelector<HTMLElement>('footer .van-button')!.click()
  await sees('立即支付')
  expect(sent(submission)).toHaveLength(0)
})

test('another address changes the freight at once and leaves all else', async () => {
  const far = {
    RealName: '李雷',
    Mobile: '13812345678',
    Province: '西藏自治区',
    City: '拉萨市',
    Area: '城关区',
  }
  // The far address is a copy of the first one with its own name and place. It isn't the default,
  // so the checkout opens with the home address and its lower freight.
  const before = (db: Db) => {
    const [home] = db.addresses
    add(db.addresses, { ...home!, ...far, Street: '', Address: '北京中路1号', IsDefault: 0 })
  }
  await openCheckout(fromPage(shelf, '五常大米', 2), { before })
  await sees(/^¥145$/)
  await type('选填', '周末送')
  await tap(/林小柚/)
  await tap(/李雷/)
  await arrives('pagesCart/order/create')
  // The goods stay at 138, two at 69. Freight rises from 7 to 30, which takes the total from 145
  // to 168.
  await sees(/^¥168$/)

  // Corrected in the book, but not picked again.
  await tap(/李雷/)
  await tap('编辑李雷')
  await type('详细地址', '北京中路99号')
  await tap('保存')
  await arrives('pagesMember/address/list')
  // Going back without a choice must still bring the corrected street to the checkout, and from
  // there into the order.
  await pressBack()
  await sees('北京中路99号')
  await tap('立即支付')
  await sees('确认支付 ￥168')
  expect(order()).toMatchObject({ Price: 168, DispatchPrice: 30, Province: '西藏自治区', Remark: '周末送' })
  expect(order().Address).toBe('北京中路99号')
})

test('without an address only the freight that depends on it is still to come', async () => {
  const purchase = fromCart(shelf, [
    ['五常大米', 1],
    ['每日坚果', 1],
  ])
  // Emptied in place, so the user has no address at all when the page opens.
  await openCheckout(purchase, { before: (db) => (db.addresses.length = 0) })
  await sees('运费选择地址后计算')
  await sees(/运费总计\s*6元/)
  // Rice at 69 and nuts at 88 make 157, and the 6 of freight that is known already makes 163. Only
  // the part that depends on the destination is missing.
  await sees(/^¥163$/)
})

test('a manager pays a part from consumption funds, whatever is switched before', async () => {
  const purchase = fromCart(shelf, [
    ['每日坚果', 2],
    ['惠山油酥', 1],
  ])
  await openCheckout(purchase, { before: (db) => promote(db, buyer(db), 1) })
  await sees(/^¥182$/)
  // An odd number of switches, so the funds are on when the order is sent: 182 - 13.12 = 168.88.
  // Going through 182 again shows that the deduction neither sticks nor adds up.
  for (const total of ['168.88', '182', '168.88']) {
    await tap('消费金抵扣')
    await sees(total)
  }
  const { Frozen_balance: funds } = balances()
  await tap('立即支付')
  await sees('确认支付 ￥168.88')
  expect(order()).toMatchObject({ Price: 168.88, DiscountPrice: 38, DeductCredit4: 13.12 })
  expect(balances().Frozen_balance).toBe(funds - 13.12)
})

test('consumption funds may pay it all: then it is paid at once', async () => {
  // The goods are looked up inside the function because it is applied to two databases, the one
  // the purchase is built from and the one the server uses. Both must agree on the terms.
  const change = (db: Db) => {
    const nuts = db.goods.find(({ ShortTitle }) => ShortTitle === '每日坚果')!
    // Nuts cost a manager 88 - 16 = 72. With `IsJoinZero` no subsidy is taken off what the funds
    // may pay, so at 100 percent they cover 72, and without freight nothing remains to be paid in
    // money.
    Object.assign(nuts, { FrozenFree: 100, IsSendFree: 1, IsJoinZero: 1 })
    promote(db, buyer(db), 1)
  }
  // A backend of its own, because changing `shelf` would alter the goods for the other tests too.
  const changed = createBackend()
  change(changed.db)
  await openCheckout(fromPage(changed, '每日坚果'), { before: change })
  await tap('消费金抵扣')
  await sees(/^¥0$/)
  await tap('立即支付')
  await arrives('pagesCart/pay/paysuccess')
  expect(placed()).toMatchObject([{ Status: 1, Price: 0, DeductCredit4: 72 }])
})

test('a refused order keeps what was entered; an order that exists is never sent again', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  await type('选填', '不要袋子')
  server.refuses(submission, '库存不足')
  await tap('立即支付')
  await sees('库存不足')
  await tap('立即支付')
  await sees('请选择支付方式')
  await tap('关闭')
  await gone('请选择支付方式')
  await tap('继续支付')
  await sees('请选择支付方式')
  // One refused and one accepted request. Closing the payment sheet and continuing sends nothing
  // new.
  expect(sent(submission)).toHaveLength(2)
  expect(placed()).toMatchObject([{ Remark: '不要袋子' }])
})

test('an amount that the server sends as text is paid as it stands', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  // Both amounts are texts with two decimals, and the rest has to come out as a number: 134 - 12.5
  // = 121.5.
  const state = { Result: true, Status: 0, Amount: '134.00', Balance: '12.50' }
  server.answers('ShopInfo/GetMyOrderClickPayInfo', JSON.stringify(state))
  await tap('立即支付')
  await tap('余额抵扣')
  await sees('确认支付 ￥121.5')
  await sees('继续支付')
})

test('a goods that became dearer on the way is refused, and then stands so here and on its page', async () => {
  const { Id } = shelf.db.goods.find(({ ShortTitle }) => ShortTitle === '明前毫茶')!
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: Id } })
  await tap('立即购买')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  // The price changes on the server after the checkout has taken over the old one. The first tap
  // is refused and brings the new total, 150 + 6 = 156; the second one orders at that price.
  byId(server.db.goods, Id)!.ProductPrice = 150
  await tap('立即支付')
  await sees('请重新下单')
  await sees(/^¥156$/)
  await tap('立即支付')
  await sees('确认支付 ￥156')
  expect(placed()).toMatchObject([{ GoodsPrice: 150, Price: 156 }])
  await tap('关闭')
  await tap('返回')
  await sees('150')
})

test('who has risen to another level gets its price with the next tap', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  await sees(/^¥134$/)
  promote(server.db, buyer(), 1)
  await tap('立即支付')
  await sees('有变动，请重新下单')
  // The member discount of 24 brings 134 down to 110. The user sees the new amount before anything
  // is ordered at it, though it is lower.
  await sees(/^¥110$/)
  await tap('立即支付')
  await sees('确认支付 ￥110')
})

test('an order whose answer got lost is sent again only by a user who has been warned', async () => {
  const purchase = fromPage(shelf, '明前毫茶')
  await openCheckout(purchase)
  // The server carries out the request and only its answer is lost: one order exists below while
  // the page knows of none.
  server.loses(submission)
  await tap('立即支付')
  await sees('没有收到下单结果')
  // From the orders he comes back by the goods page.
  openPage('pagesCart/order/create', { ism: 0, a: JSON.stringify(purchase) })
  await arrives('pagesCart/order/create')
  await tap('立即支付')
  // The page was opened anew, so the warning has to come from something remembered outside of it.
  // Until the user confirms, the count of orders stays at one.
  await sees('订单可能已经生成')
  expect(placed()).toHaveLength(1)
  await tap('重新下单')
  await sees('请选择支付方式')
  expect(placed()).toHaveLength(2)
})

/**
 * One record shared by the tests below, so that each new opening is recognisably the same
 * purchase.
 */
const tea = fromPage(shelf, '明前毫茶')
/**
 * Ends with the tap and leaves open what follows, as the callers expect a warning in some cases
 * and the payment sheet in others.
 */
async function buyTeaAgain() {
  openPage('pagesCart/order/create', { ism: 0, a: JSON.stringify(tea) })
  await settled()
  await tap('立即支付')
}

test('whoever may think that there is no order, or that it is unpaid, is warned before he makes it again', async () => {
  await openCheckout(tea)
  // The order itself succeeds here; only the question about how it can be paid fails. The user
  // sees an error and may well believe that nothing was ordered.
  server.fails('ShopInfo/GetMyOrderClickPayInfo')
  await tap('立即支付')
  await sees('网络连接失败')
  server.recovers()
  await buyTeaAgain()
  await sees('如果还没有，请1分钟后再看')
  // One step back closes the warning, the other leaves the second checkout for the one that made
  // the order.
  await pressBack()
  await pressBack()
  // The page that made it shows it after all.
  await tap('继续支付')
  await sees('请选择支付方式')
  await pressBack()
  await buyTeaAgain()
  // No warning this time, because the payment sheet has shown the user that the first order
  // exists. Buying again is then his intention.
  await sees('请选择支付方式')
  expect(placed()).toHaveLength(2)

  await tap('余额支付')
  await tap('确认支付')
  // The payment is carried out but its answer is lost. Of the questions about its state the next
  // one passes and the one after it fails, so the page can't find out how the payment ended.
  server.loses('UserInfo/GetBalancePayInfo')
  server.passes('ShopInfo/GetMyOrderClickPayInfo')
  server.fails('ShopInfo/GetMyOrderClickPayInfo')
  await enterPayPassword()
  await sees('没有收到支付结果')
  await buyTeaAgain()
  await sees('订单可能已经生成')
  expect(placed()).toHaveLength(2)
})

test('who has seen the order after a reload, or in the list, buys the same again without a warning', async () => {
  await openCheckout(tea)
  server.fails('ShopInfo/GetMyOrderClickPayInfo')
  await tap('立即支付')
  await sees('网络连接失败')
  await reloadApp()
  await arrives('pagesOrder/index/item')
  await sees('去付款')
  await buyTeaAgain()
  // Waits for the order itself, because the payment question still fails and no sheet appears that
  // could be waited for.
  await until(() => expect(placed()).toHaveLength(2))
  await settled()

  server.recovers()
  // The second order is seen only in this list, which must lift the warning just as the page of a
  // single order did before.
  openPage('pagesOrder/index/index', { state: 0 })
  await sees('我的订单')
  await settled()
  await buyTeaAgain()
  await sees('请选择支付方式')
  expect(placed()).toHaveLength(3)
})

test('nor does an error page on the way say that there is no order', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  // An answer that isn't the server's own JSON doesn't say whether the order was made. It has to
  // be treated like a lost answer, not like a refusal.
  server.answers(submission, '<h1>504 Gateway Time-out</h1>')
  await tap('立即支付')
  await sees('没有收到下单结果')
  await pressBack()
  await arrives('pagesCart/order/create')
  await tap('立即支付')
  await tap('查看订单')
  await arrives('pagesOrder/index/index')
  expect(sent(submission)).toHaveLength(1)
})

test('a reload offers no second order: it leads to the first, or to where that will be', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  server.refuses(submission, '库存不足')
  await tap('立即支付')
  await sees('库存不足')
  // A refusal is a definite answer, so the checkout survives this reload and may order. After the
  // accepted order the same reload leads to that order instead.
  await reloadApp()
  await tap('立即支付')
  await sees('确认支付 ￥134')
  await reloadApp()
  await arrives('pagesOrder/index/item')
  await tap('去付款')
  await sees('确认支付 ￥134')

  await openCheckout(fromPage(shelf, '明前毫茶'))
  // Held back until the end, so that the reload falls into the time when the order is sent but its
  // number isn't known. All the page can offer then is the list of orders.
  const answer = server.holds(submission)
  await tap('立即支付')
  await sees('正在下单中')
  await reloadApp()
  await arrives('pagesOrder/index/index')
  await sees('没有收到下单结果')
  answer()
})

test('nor does it after another page was open over the checkout when the answer came', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  const answer = server.holds(submission)
  await tap('立即支付')
  await sees('正在下单中')
  openPage('pagesMember/setting/setting') // as a tapped notice does
  answer()
  await gone('正在下单中')
  await settled()
  // The payment sheet waits for the return to the checkout and doesn't open over the other page.
  await pressBack()
  await sees('确认支付 ￥134')
  await reloadApp()
  await arrives('pagesOrder/index/item')
})

test('nor does a sign-in, wherever the session has ended', async () => {
  next(isInstalled, false)
  await openCheckout(fromPage(shelf, '明前毫茶'))
  // The session ends before the order is accepted, so after the sign-in the checkout comes back
  // and can order. The second sign-in below happens with an order in place and has to lead to it.
  server.answers(submission, '{"Result":false,"Info":"请先登录"}', 401)
  await tap('立即支付')
  await arrives('pagesMember/index/login')
  await signInHere()
  await arrives('pagesCart/order/create')
  await tap('立即支付')
  await sees('确认支付 ￥134')
  next(isInstalled, false)
  server.db.endedTokens.push(session.account.Token)
  // Not awaited, as what counts is the login page to which the ended token leads.
  void session.refresh()
  await arrives('pagesMember/index/login')
  await signInHere()
  await arrives('pagesOrder/index/item')
  await tap('去付款')
  await sees('确认支付 ￥134')
})

test('who turns back while the order is on its way still learns of it', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  const answer = server.holds(submission)
  await tap('立即支付')
  await sees('正在下单中')
  await pressBack()
  answer()
  await sees('确认支付 ￥134')
  expect(placed()).toHaveLength(1)
})

test('vouchers fetch goods once, with the pay password', async () => {
  await openCheckout(fromPage(shelf, '阳山水蜜桃'), { ism: 2 })
  await sees('共1件商品，共计：1180积分')
  const { MiaoShaCredit: vouchers } = balances()
  await tap('立即提货')
  // Closing the password prompt must leave the order unsent; the request goes out only once the
  // password is entered.
  await tap('关闭')
  expect(sent(submission)).toHaveLength(0)
  await tap('立即提货')
  await enterPayPassword()
  await sees('商品提货成功')
  // `GoodsPrice` is in vouchers, `Price` in money. Vouchers pay the goods and only freight would
  // be due in money, which is 0 here.
  expect(placed()).toMatchObject([{ Status: 1, GoodsPrice: 1180, Price: 0 }])
  expect(balances().MiaoShaCredit).toBe(vouchers - 1180)
})

test('selling points pay at once, as far as there are enough', async () => {
  // Eight pieces at three times 128 come to 3072 before freight, more than the 3000 points there
  // are.
  await openCheckout(fromPage(shelf, '明前毫茶', 8), { ism: 1 })
  await tap('立即兑换')
  await sees('带货积分/消费金不足，当前：3000个')
  expect(sent(submission)).toHaveLength(0)

  await openCheckout(fromPage(shelf, '明前毫茶', 2), { ism: 1 })
  // Two pieces at three times 128 make 768, and the freight of 6 counts double: 780. That leaves
  // 3000 - 780 = 2220.
  await sees(/^780积分礼券$/)
  await tap('立即兑换')
  await enterPayPassword()
  await sees('带货积分兑换成功')
  expect(placed()).toMatchObject([{ Status: 1, Price: 780 }])
  expect(balances().MiaoShaCredit).toBe(2220)
  // The notice leads to the tab that lists the order.
  ;(await sees('商品兑换成功，请注意查收')).click() // it goes by itself
  await arrives('pagesOrder/index/index')
  await sees(placed()[0]!.OrderSn)
})

test('without an address the user is led to the book, and nothing is sent', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'), { before: (db) => (db.addresses = []) })
  await sees('请选择收货地址')
  await tap('立即支付')
  await tap('选择地址')
  await arrives('pagesMember/address/list')
  expect(query()).toMatchObject({ add: '1' })
  expect(sent(submission)).toHaveLength(0)
})

test('nothing is ordered while freight and balances are not known', async () => {
  await openCheckout(fromPage(shelf, '明前毫茶'))
  await tap(/林小柚/)
  await arrives('pagesMember/address/list')
  // The return from the address book asks for freight and balances again. While that answer is
  // missing the amounts may be out of date, so the button must send nothing, whether the request
  // failed or was refused.
  server.fails('ShopInfo/GetFirmOrderInfo')
  await pressBack()
  await sees('运费和余额没有更新')
  server.refuses('ShopInfo/GetFirmOrderInfo', '系统繁忙')
  await tap('点击重试')
  await sees('系统繁忙，点击重试')
  await tapTwice('立即支付')
  expect(sent(submission)).toHaveLength(0)
  await tap('点击重试')
  await gone('点击重试')
  await tap('立即支付')
  await sees('确认支付 ￥134')
})

test('a link from outside orders nothing: its record is dropped', async () => {
  const a = JSON.stringify(fromPage(shelf, '明前毫茶'))
  // Opened without `openCheckout` because the link has to count as coming from outside. Not even
  // the freight is asked for, so the purchase in the link is never used.
  await openApp('pagesCart/order/create', { as: 101, query: { a }, outside: true })
  await sees('没有要结算的商品')
  expect(sent('ShopInfo/GetFirmOrderInfo')).toEqual([])
})

test('a phone whose clock is ten minutes slow can order', async () => {
  // The server's clock is put ten minutes ahead, which to the server looks the same as a phone
  // that is slow.
  const before = (db: Db) => void (db.now = () => Date.now() + 600_000)
  await openCheckout(fromPage(shelf, '明前毫茶'), { before })
  await tap('立即支付')
  await sees('请选择支付方式')
  expect(placed()).toHaveLength(1)
})

test('the address that was picked stays after a reload of either page, and gets the parcel', async () => {
  const before = (db: Db) => {
    const [home] = db.addresses
    // With two more addresses, 李雷 is neither the default nor the last one added, so only the
    // remembered choice can bring him back.
    for (const RealName of ['李雷', '韩梅梅']) add(db.addresses, { ...home!, RealName, IsDefault: 0 })
  }
  await openCheckout(fromPage(shelf, '五常大米'), { before })
  await tap('林小柚')
  await reloadApp() // in the address book
  await tap('李雷')
  await sees('立即支付')
  await type('选填', '放门口')
  await reloadApp() // at the checkout
  await sees('李雷')
  await tap('立即支付')
  await sees('余额支付')
  expect(order()).toMatchObject({ RealName: '李雷', Remark: '放门口' })
})

test('an address that is corrected while the order is checked waits for another tap', async () => {
  const book = 'UserInfo/GetMemberAddress'
  const before = (db: Db) => void add(db.addresses, { ...db.addresses[0]!, RealName: '李雷', IsDefault: 0 })
  await openCheckout(fromPage(shelf, '五常大米'), { before })
  await tap('林小柚')
  await tap('李雷')
  await sees('立即支付')
  openPage('pagesMember/setting/setting')
  await sees('清除缓存')
  server.db.addresses.find(({ RealName }) => RealName === '李雷')!.Address = '梁溪路99号'
  // Two requests for the same book are held, one for each release function: the first is made on
  // the return, the second by the tap on the button.
  const releaseLook = server.holds(book) // at the return to the checkout
  const releaseCheck = server.holds(book)
  await pressBack()
  await sees('立即支付')
  const looks = sent(book).length
  await tap('立即支付')
  // Both requests must be under way before the first is released. The corrected address then
  // appears after the tap but before the check ends, so the check finds no difference to the page,
  // though the user tapped with the old address in view.
  await until(() => expect(sent(book)).toHaveLength(looks + 1))
  releaseLook()
  await sees(/梁溪路99号/)
  releaseCheck()
  await sees('收货地址已更新，请核对后再提交')
  await tap('知道了')
  expect(sent(submission)).toHaveLength(0)
})

test('an address that takes the place of a deleted one waits for another tap', async () => {
  const before = (db: Db) => void add(db.addresses, { ...db.addresses[0]!, RealName: '李雷', IsDefault: 0 })
  await openCheckout(fromPage(shelf, '五常大米'), { before })
  await tap('林小柚')
  await tap('李雷')
  await sees('立即支付')
  server.db.addresses = server.db.addresses.filter(({ RealName }) => RealName !== '李雷')
  await reloadApp()
  await sees('林小柚')
  // The fallback to the default address isn't the user's choice. The first tap only brings a
  // notice, and the next one orders.
  await tap('立即支付')
  await tap('知道了')
  expect(sent(submission)).toHaveLength(0)
  await tap('立即支付')
  await sees('余额支付')
  expect(order().RealName).toBe('林小柚')
})

test('nothing is sent to an address that was deleted or changed on another phone', async () => {
  const before = (db: Db) => void add(db.addresses, { ...db.addresses[0]!, RealName: '李雷', IsDefault: 0 })
  await openCheckout(fromPage(shelf, '五常大米'), { before })
  await tap('林小柚')
  await tap('李雷')
  await sees('立即支付')
  const picked = server.db.addresses.find(({ RealName }) => RealName === '李雷')!
  // `picked` is the record in the server's database, so this acts like a change made on another
  // phone while the checkout still shows the old street.
  picked.Address = '梁溪路99号'
  await tap('立即支付')
  await sees('收货地址已更新，请核对后再提交')
  await tap('知道了')
  await sees(/梁溪路99号/)
  server.db.addresses.splice(server.db.addresses.indexOf(picked), 1)
  await tap('立即支付')
  await sees('所选的收货地址已被删除，请核对收货地址')
  await tap('知道了')
  await sees('林小柚')
  expect(sent(submission)).toHaveLength(0)
})

test('what another tab has ordered from the cart is ordered again only when the user says so', async () => {
  const purchase = fromCart(shelf, [['每日坚果', 2]])
  const [line] = purchase.shopList[0]!.cartList
  // Ties the line to the cart record with the same Id below, which the page looks up before it
  // orders.
  line!.Id = 7
  const kept = { Id: 7, UserId: 101, Selected: 1, CreateTime: '' }
  const { GoodsId, MerchId, GoodsType, OptionId, OptionJson, Total } = line!
  const before = (db: Db) =>
    void db.cart.push({ ...kept, GoodsId, MerchId, GoodsType, OptionId, OptionJson, Total })
  await openCheckout(purchase, { before })
  await sees('立即支付')
  // The other tab's order has emptied the cart. The page can't tell whether the goods were bought
  // or just removed, so it asks before it sends anything.
  server.db.cart.length = 0
  await tap('立即支付')
  await sees('商品已不在购物车中')
  expect(sent(submission)).toHaveLength(0)
  await tap('重新下单')
  await sees(/^确认支付/)
  expect(sent(submission)).toHaveLength(1)
})

test('the address stays as it is while an order from the cart is on its way', async () => {
  const purchase = fromCart(shelf, [['每日坚果', 2]])
  purchase.shopList[0]!.cartList[0]!.Id = 7
  await openCheckout(purchase)
  const address = (await sees('林小柚')).closest('button')!
  // No cart record 7 was put in, so the check ends with a question. While it is held, the click on
  // the address must do nothing, or the order could go to a place chosen halfway.
  const answer = server.holds('ShopInfo/GetCartInfo')
  await tap('立即支付')
  await until(() => expect(sent('ShopInfo/GetCartInfo')).toHaveLength(1))
  address.click()
  answer()
  await tap('重新下单')
  await sees(/^确认支付/)
  expect(order().RealName).toBe('林小柚')
})

test('the member card of a shop pays, though goods of another lie in the cart', async () => {
  const purchase = fromCart(shelf, [
    ['每日坚果', 2],
    ['惠山油酥', 1],
  ])
  const [shop, other] = purchase.shopList
  // The other shop stays in the purchase with an empty list. It must not count as a second shop,
  // which would rule out paying with the card of the first.
  other!.cartList = []
  const before = (db: Db) => void (cardOf(db, buyer(db), shop!.MerchId).Merchbalance = 500)
  await openCheckout(purchase, { before })
  await tap('立即支付')
  await sees('会员支付')
})
