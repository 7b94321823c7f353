/*
 * Plays the merchant in the order list and on the detail page, while `server.call` lets the buyer
 * or a second phone act in between. The tests follow one pattern: take an order from `server.db`,
 * tap an operation, disturb the call or the order, then compare the page, the requests in `sent`
 * and the stored order. Money and status are asserted on the server's records, so a wrong message
 * and a wrong booking are told apart. The cases with `server.loses` check that work which was done
 * isn't repeated or reported as failed.
 */
import { expect, test } from 'vitest'
import { showNotice } from '@/phone/notices'
import { askPermission } from '@/phone/permission'
import { openScanner } from '@/phone/scanner'
import { watchVideo } from '@/phone/video'
import {
  arrives,
  gone,
  openApp,
  route,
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

const list = 'BShopInfo/GetOrderCountInfo'
const handle = 'ShopInfo/MerchOrderHandle'
const change = 'ShopInfo/UpdateOrderOperateInfo'
const Pwd = 'e10adc3949ba59abbe56e057f20f883e'

/**
 * Newest first, as in the list, so `[0]` is the order whose button a plain `tap` hits. `filter`
 * makes a new array, so reversing it leaves the database's order alone.
 */
const soldBy = (MerchId: number, Status: number) =>
  server.db.orders.filter((order) => order.MerchId === MerchId && order.Status === Status).reverse()
const userOf = (id: number) => server.db.users.find(({ Id }) => Id === id)!
const openList = (state: number, as = 3) => openApp('pagesOrder/sindex/index', { as, query: { state } })
/**
 * What buyer 101 gets for the order, read through the server and not from the record, so it also
 * shows that the buyer's side follows.
 */
const buyersView = (OrderSn: string) =>
  server.call<{ TotalOrderInfo: object }>('ShopInfo/GetMyOrderDetailsInfo', { OrderSn }, 101).TotalOrderInfo

/** Opens an unpaid order of buyer 101 after paying it from the wallet. */
async function openPaidOrder() {
  // Opened before the payment, so the list doesn't hold the order yet. Going to another tab and
  // back below makes it appear.
  await openList(2)
  const [order] = soldBy(3, 0)
  const { OrderSn } = order!
  server.call('UserInfo/GetBalancePayInfo', { OrderId: OrderSn, Pwd }, 101)
  expect(order!.Status).toBe(1)
  await tap('待收货')
  await tap('待发货')
  await tap(order!.lines[0]!.Title)
  await arrives('pagesOrder/sindex/item')
  await sees('订单退款')
  return order!
}

test('what is shipped the buyer sees on its way; taken back, it waits again', async () => {
  await openList(2, 25)
  // An order without `OrderCode`, that is without a code for the buyer to show in the store, is
  // one that takes a carrier and a number.
  const order = soldBy(25, 1).find(({ OrderCode }) => !OrderCode)!
  await tap('确定发货')
  await arrives('pagesOrder/sendgoods/sendgoods')
  await tap('快递公司：')
  await tap('中通快递')
  await type('请输入快递单号', 'ZTO7788')
  await tap('确认发货', 1)
  await arrives('pagesOrder/sindex/index')
  await sees('发货成功')
  await gone(order.OrderSn)
  expect(sent(handle)).toHaveLength(1)
  expect(buyersView(order.OrderSn)).toMatchObject({ Status: 2, ExpressSn: 'ZTO7788' })

  await tap('待收货')
  await tap('取消发货')
  await sees(/确定要取消发货吗？快递单号会清除/)
  await tap('取消')
  // Still the one request of the shipment: declining the question sends nothing.
  expect(sent(handle)).toHaveLength(1)
  await tap('取消发货')
  await tap('确定')
  await gone(order.OrderSn)
  expect(buyersView(order.OrderSn)).toMatchObject({ Status: 1, ExpressSn: '' })
  // All 17 fields of the form are sent for taking back too, although the operation needs little
  // more than its type and the order number.
  expect(Object.keys(sent(handle)[1]!)).toHaveLength(17)
  expect(sent(handle)[1]).toMatchObject({ Type: 3, OrderSn: order.OrderSn, CloseReason: '' })
})

test('a new freight is what the buyer has to pay, to the fen', async () => {
  await openList(1)
  const [order] = soldBy(3, 0)
  // The goods' part of the price has to stay the same; the freight alone changes, so 15.5 must
  // give exactly `goods + 15.5`.
  const goods = order!.Price - order!.DispatchPrice
  await tap('修改运费')
  await type('请输入运费', '15.5')
  // The order tells that the freight was taken: a second sending could come after the payment.
  server.loses(handle)
  await tap('确定')
  await sees(`￥${goods + 15.5}`)
  expect(sent(handle)).toMatchObject([{ Type: 6, DispatchPrice: '15.5' }])
  expect(buyersView(order!.OrderSn)).toMatchObject({ Price: goods + 15.5, DispatchPrice: 15.5 })
  await tap('修改运费')
  // An empty field means no freight: it is sent as an empty string, and the price falls back to
  // the goods alone.
  await type('请输入运费', '')
  await tap('确定')
  await until(() => expect(order!.Price).toBe(goods))
  expect(sent(handle)).toMatchObject([{}, { Type: 6, DispatchPrice: '' }])
})

test('a merchant without a pay password sets it before he chooses how to pay', async () => {
  // Filled in by `before`, once the database exists; the page is opened with the same object
  // afterwards.
  const query = { osn: '' }
  await openApp('pagesOrder/sindex/item', {
    as: 3,
    query,
    before(db) {
      query.osn = db.orders.find(({ MerchId, Status }) => MerchId === 3 && Status === 0)!.OrderSn
      // Without a pay password the page must ask for one twice and go on to the choice of payment
      // by itself.
      db.users.find(({ Id }) => Id === 3)!.payPassword = ''
    },
  })
  await tap('去付款')
  await sees('设置支付密码')
  expect(view()).not.toContain('请选择支付方式')
  for (const prompt of ['请输入6位支付密码', '请再输入一次']) {
    await sees(prompt)
    for (const digit of '246802') await tap(digit)
  }
  await sees('请选择支付方式')
})

const askForRefund = (OrderSn: string) =>
  server.call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, Rtype: 0, ApplyPrice: 1, Reason: '不想要了' }, 101)
const payFor = (OrderId: string) => server.call('UserInfo/GetBalancePayInfo', { OrderId, Pwd }, 101)
const receive = (OrderSn: string) => server.call(change, { Type: 2, OrderSn }, 101)
const cancel = (OrderSn: string) => server.call(change, { Type: 1, OrderSn }, 101)

// Each case opens a dialog, lets the buyer act on the same order while it is open, and then
// confirms. `goOn` is the text that confirms: a reason for cancelling, the button elsewhere.
test.each([
  {
    does: '取消订单',
    state: 1,
    meanwhile: payFor,
    goOn: '卖家缺货',
    why: '订单已经支付，不能取消',
    now: '待发货',
  },
  {
    does: '修改运费',
    state: 1,
    meanwhile: payFor,
    goOn: '确定',
    why: '订单已经支付，不能修改运费',
    now: '待发货',
  },
  {
    does: '修改运费',
    state: 1,
    meanwhile: cancel,
    goOn: '确定',
    why: '订单已取消，不能修改运费',
    now: '已取消',
  },
  {
    does: '取消发货',
    state: 3,
    meanwhile: receive,
    goOn: '确定',
    why: '买家已确认收货，不能取消发货',
    now: '已完成',
  },
])(
  'who is too late for $does reads why, and the card stays with what the buyer did',
  async ({ does, state, meanwhile, goOn, why, now }) => {
    await openList(state)
    // Tab 1 lists unpaid orders, which have `Status` 0, and tab 3 the shipped ones with `Status`
    // 2.
    const { OrderSn } = soldBy(3, state === 1 ? 0 : 2)[0]!
    await tap(does)
    await sees(goOn)
    meanwhile(OrderSn)
    await tap(goOn)
    await sees(why)
    // The card is looked up by its number after the refusal: it must still be in the tab, now with
    // the new status, so that the merchant sees what happened to it.
    const card = (await sees(OrderSn)).closest('.order-card')!
    await until(() => expect(card.querySelector('header b')!.textContent).toBe(now))
  },
)

test('cancelling asks for the reason and gives the goods back; its lost answer is no failure', async () => {
  await openList(1)
  const [order] = soldBy(3, 0)
  // The cancelling takes place, and only its answer is missing. `cancelOrder` passes a lookup for
  // the cancelled status, which turns the lost answer into a success.
  server.loses(handle)
  await tap('取消订单')
  await tap('卖家缺货')
  await sees('这里还没有订单')
  expect(view()).not.toContain('网络连接失败')
  expect(order).toMatchObject({ Status: -1, CloseReason: '卖家缺货' })
  await tap('全部')
  await tap('删除订单')
  await tap('确定')
  await sees('订单删除成功')
  await gone(order!.OrderSn)
  // Deleting removes the order from the merchant's list; the buyer can still read it.
  expect(buyersView(order!.OrderSn)).toMatchObject({ Status: -1 })
})

test('the whole order is paid back once, to where the money came from', async () => {
  const order = await openPaidOrder()
  const wallet = () => userOf(101).balances.Credit_balance
  const before = wallet()
  // First a plain refusal: its text is shown, no money moves, and the button can be used again.
  server.refuses(change, '退款通道繁忙')
  await tap('订单退款')
  await sees('该订单资金原路退回到用户支付渠道中')
  await tap('确定')
  await sees('退款通道繁忙')
  expect(wallet()).toBe(before)

  server.loses(change)
  // A double tap together with a lost answer is the likeliest way to pay twice.
  await tapTwice('订单退款')
  await tap('确定')
  await sees('退款成功')
  await gone('订单退款')
  expect(wallet()).toBe(before + order.Price)
  // One refused and one lost request. A third would mean that the double tap or the lookup had
  // sent the refund again.
  expect(sent(change)).toHaveLength(2)
  await tap('返回')
  await gone(order.OrderSn)
})

test('a refund that may have been made is not called failed while nothing can be looked up', async () => {
  await openPaidOrder()
  const read = 'ShopInfo/GetOrderDetailsByMerch'
  // The order is read before the question and after it, then three times to find the refund.
  Array.from({ length: 2 }).forEach(() => server.passes(read))
  Array.from({ length: 3 }).forEach(() => server.fails(read))
  server.loses(change)
  await tap('订单退款')
  await tap('确定')
  // Neither success nor failure is known, so the message claims neither and asks for a fresh look.
  await sees('订单可能已经变更，请刷新查看后再决定')
})

test('goods that were fetched while their refund was being decided are not paid back', async () => {
  const query = { osn: '' }
  await openApp('pagesOrder/sindex/item', {
    as: 25,
    query,
    before: (db) => void (query.osn = db.orders.find(({ OrderCode }) => OrderCode)!.OrderSn),
  })
  const order = server.db.orders.find(({ OrderSn }) => OrderSn === query.osn)!
  await tap('订单退款')
  await sees('该订单资金原路退回到用户支付渠道中')
  // The store takes the buyer's code while the question stands. The order must therefore be read
  // again after the answer, not just before the question.
  server.call('ShopInfo/GetMyCodeInfo', { OrderCode: order.OrderCode }, 25)
  await tap('确定')
  await sees(/订单状态刚刚变化，没有退款/)
  await sees('交易完成')
  // The refund was stopped on the page: no request left, and the order counts as completed with
  // nothing paid back.
  expect(sent(change)).toEqual([])
  expect(order).toMatchObject({ Status: 3, refunded: 0 })
})

const ofTwoGoods = (db: typeof server.db) =>
  db.orders.find(({ lines, Status }) => lines.length === 2 && Status === 1)!

// The first two cases change the order before the tap, so the question must not even appear; in
// the third it is open already, and the confirmation must lead to nothing.
test.each([
  ['an order', 'before its refund is tapped', '订单退款'],
  ['a goods', 'before its refund is tapped', '退款'],
  ['a goods', 'while the question stands', '退款'],
])('%s that another phone has paid back %s is not paid back again', async (what, when, button) => {
  await openApp('pagesOrder/sindex/item', {
    as: 3,
    // A function, because the order number has to be looked up in the database of this run.
    query: ({ db }) => ({ osn: ofTwoGoods(db).OrderSn }),
  })
  const order = ofTwoGoods(server.db)
  function payBack() {
    if (what === 'an order') order.Status = -1
    // The platform may leave the order's sum as it was.
    else order.lines[0]!.refunded = true
  }
  await sees('订单退款')
  if (when.startsWith('before')) payBack()
  // Anchored at both ends, since a plain 退款 is also part of the button 订单退款.
  await tap(new RegExp(`^${button}$`))
  if (when.startsWith('while')) {
    await sees('部分退款资金到用户余额中')
    payBack()
    await tap('确定')
  }
  await sees('订单状态刚刚变化，没有退款，请核对后再操作')
  expect(view()).not.toContain('您确定')
  expect(sent(change)).toEqual([])
})

// Either a finished refund or a mere request for one is enough to stop the parcel.
test.each([
  ['was paid back', (OrderSn: string) => server.call(change, { Type: 11, OrderSn }, 3)],
  ['is to be paid back', askForRefund],
])('no parcel is begun for an order that %s since the page was read', async (_, meanwhile) => {
  const { OrderSn } = await openPaidOrder()
  meanwhile(OrderSn)
  await tap('一键寄件')
  await sees('订单状态刚刚变化，请核对后再发货')
  expect(route()).toBe('pagesOrder/sindex/item')
})

test('no parcel is begun for an address that the buyer has just asked to change, or that can’t be read', async () => {
  const order = await openPaidOrder()
  // The order in the open page is older than this request, so the warning shows that it is read
  // again on the tap.
  order.newAddress = { ...order, Address: '湖滨路2号' }
  await tap('一键寄件')
  await sees(/新的收货地址还在审核/)
  await tap('暂不发货')
  // An address that can't be read is treated like a doubtful one: the page stays where it is.
  server.fails('ShopInfo/GetOrderDetailsByMerch')
  await tap('一键寄件')
  await sees('网络连接失败')
  expect(route()).toBe('pagesOrder/sindex/item')
})

test('two goods in one parcel are taken back without a word of other parcels', async () => {
  await openList(3)
  const order = soldBy(3, 2).find(({ lines }) => lines.length > 1)!
  // Several cards have the same button, so the right one is found through the order number.
  const card = (await sees(order.OrderSn)).closest('.order-card')!
  ;[...card.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('取消发货'))!.click()
  // Anchored at the end: with more than one parcel `cancelShipment` would add its sentence about
  // all parcels. Two lines alone don't mean two parcels, hence the count from the server.
  await sees(/^确定要取消发货吗？快递单号会清除$/)
})

test('who is asked for a part of the money reads that, and can pay all of it back', async () => {
  const order = await openPaidOrder()
  const ask = (fields: object) =>
    server.call('ShopInfo/UpdateOrderRefundInfo', { OrderSn: order.OrderSn, Rtype: 0, ...fields }, 101)
  // A request for the full price needs no warning, so the question begins as usual and just names
  // the request.
  ask({ ApplyPrice: order.Price, Reason: '不想要了' })
  // The page was open before.
  await tap('订单退款')
  await sees(/^您确定要退款吗/)
  await sees(`买家申请退款￥${order.Price}`)
  await sees('同意请点“订单退款”')
  await tap('取消')

  // Clears the first request so that the buyer can make a second one for the same order.
  order.RefundState = 0
  ask({ ApplyPrice: 10, Reason: '袖口开线' })
  await tap('订单退款')
  await sees('原因：袖口开线')
  // The button pays back everything even if 10 was asked for, so this must stand before the
  // question itself.
  await sees(new RegExp(`^买家申请退款￥10，“订单退款”会退回全部￥${order.Price}。您确定要退款吗`))
  await tap('确定')
  await sees('退款成功')
  // The full price went back, not the 10 that the buyer asked for.
  expect(order).toMatchObject({ Status: -1, refunded: order.Price })
})

test('one goods of several is paid back to the wallet, and both sides read which', async () => {
  const query = { osn: '' }
  await openApp('pagesOrder/sindex/item', {
    as: 3,
    query,
    before(db) {
      const found = ofTwoGoods(db)
      query.osn = found.OrderSn
      // Two pieces of the line, so that the question has to name the quantity: the refund covers
      // the line, not one piece.
      found.lines[1]!.Total = 2
    },
  })
  const order = server.db.orders.find(({ OrderSn }) => OrderSn === query.osn)!
  const before = userOf(101).balances.Credit_balance
  await tap('退款', 1)
  await sees('您确定要申请这一商品（共2件）退款吗？部分退款资金到用户余额中')
  server.loses(change)
  await tap('确定')
  await sees('退款成功')
  await sees('已退款')
  const { GoodsId, OptionName } = order.lines[1]!
  // `Id` and `OptionName` together name the line. The single request also shows that the lost
  // answer led to a lookup and not to a second refund.
  expect(sent(change)).toEqual([{ Type: 10, OrderSn: order.OrderSn, Id: GoodsId, OptionName, Mobile: 'yz3' }])
  expect(userOf(101).balances.Credit_balance).toBe(before + 89)
  // Counts the buttons that still offer a refund: the lookarounds leave out 订单退款, 已退款 and 退款成功.
  // One is left, that of the other line.
  expect(view().match(/(?<!订单|已)退款(?!成功)/g)).toHaveLength(1)
})

test('a goods paid with the member card is paid back to it, and the merchant reads so', async () => {
  const query = { osn: '' }
  await openApp('pagesOrder/sindex/item', {
    as: 3,
    query,
    before(db) {
      const order = ofTwoGoods(db)
      // The way of payment decides which balance the question names; the other test of this button
      // reads the wallet.
      order.PayType = 4
      query.osn = order.OrderSn
    },
  })
  await tap('退款', 1)
  await sees('部分退款资金到用户会员卡余额中')
})

test('the buyer’s code is taken once', async () => {
  await openApp('pagesOrder/sindex/index', {
    as: 25,
    query: { state: 2 },
    before(db) {
      const waiting = db.orders.filter(({ MerchId, Status }) => MerchId === 25 && Status === 1)
      // Applied to all waiting orders of the store, so the one with the code is among them.
      for (const order of waiting) Object.assign(order, { MemberLevel: 7, OrderType: 2 })
    },
  })
  const order = soldBy(25, 1).find(({ OrderCode }) => OrderCode)!
  next(askPermission, 1)
  next(openScanner, order.OrderCode)
  await tap('核销验证')
  await sees('该订单核销成功，点击确定查看订单详情')
  await tap('确定')
  await arrives('pagesOrder/sindex/item')
  await sees('交易完成')
  expect(buyersView(order.OrderSn)).toMatchObject({ Status: 4 })
  await tap('返回')
  await gone(order.OrderSn)
  // The same code is scanned once more; the phone's answers are used up one by one and have to be
  // queued again.
  next(askPermission, 1)
  next(openScanner, order.OrderCode)
  await tap('核销验证')
  await sees('该券码已经核销')
  // The waiting order without a code is untouched by both scans.
  expect(soldBy(25, 1)).toHaveLength(1)
})

test('one parcel of several gets the right number, and the others keep theirs', async () => {
  const query = { osn: '' }
  await openApp('pagesOrder/sindex/item', {
    as: 3,
    query,
    before(db, backend) {
      // An order that is partly shipped: one parcel exists, yet `Status` is still 1. The call
      // below sends the rest as a second parcel, so there are two to choose from.
      const { OrderSn } = db.orders.find(({ Status, parcels }) => Status === 1 && parcels[0])!
      query.osn = OrderSn
      const parcel = { Express: 'SF', ExpressCom: '顺丰速运', ExpressSn: 'SF02' }
      backend.call(handle, { Type: 2, OrderSn, ...parcel }, backend.tokenOf(3))
    },
  })
  const order = server.db.orders.find(({ OrderSn }) => OrderSn === query.osn)!
  const [first] = order.parcels
  // `correctParcel` then has to see that the parcel is gone from the order, and only on success
  // does it open the shipping page.
  server.loses(handle)
  await tap('取消发货', 1)
  await sees(/单号SF02会清除，其他包裹不变/)
  await tap('确定')
  await arrives('pagesOrder/sendgoods/sendgoods')
  expect(order).toMatchObject({ Status: 1, parcels: [first] })
  await tap('快递公司：')
  await tap('中通快递')
  await type('快递单号', 'ZTO77')
  await tap('确认发货', 1)
  await arrives('pagesOrder/sindex/item')
  await sees('物流单号 ZTO77')
  // The new parcel takes just the line that was freed.
  expect(order).toMatchObject({ Status: 2, parcels: [first, { ExpressSn: 'ZTO77', lines: [1] }] })
})

test('a meal that was eaten in the store is finished without an address or a carrier', async () => {
  // No address at all: a shipping form would have nothing to fill in, so the button must lead to a
  // question instead.
  const atTable = {
    kind: 'catering',
    MemberLevel: 7,
    OrderType: 3,
    Province: '',
    City: '',
    Area: '',
    Address: '',
  }
  await openApp('pagesOrder/sindex/index', {
    as: 25,
    query: { state: 2 },
    before: (db) =>
      void Object.assign(
        db.orders.find(({ MerchId, OrderCode }) => MerchId === 25 && OrderCode)!,
        atTable,
      ),
  })
  const meal = soldBy(25, 1).find(({ kind }) => kind === 'catering')!
  const card = (await sees(meal.OrderSn)).closest('.order-card')!
  ;[...card.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('确定发货'))!.click()
  await sees(/确定完成该订单吗/)
  await tap('确定')
  await gone(meal.OrderSn)
  // The meal skips the state of being on its way and is completed at once, although the request is
  // a shipment with the pick-up record.
  expect(meal.Status).toBe(3)
})

test('a share of the money is paid out once', async () => {
  await openList(4)
  const [order] = soldBy(3, 3)
  const before = userOf(3).balances.Merch_balance
  await tap(order!.lines[0]!.Title)
  // The share is booked without an answer, and the button is tapped twice: the balance must still
  // grow by the price once, with a single request.
  server.loses('Profitsharing/OrderProfit')
  await tapTwice('确定分账')
  await sees(`分账成功，到账${order!.Price}元`)
  await gone('确定分账')
  expect(userOf(3).balances.Merch_balance).toBe(before + order!.Price)
  expect(sent('Profitsharing/OrderProfit')).toEqual([{ OrderSn: order!.OrderSn, Type: 21 }])
})

test('the shop claims its points for an order with commissions; the notice names what was credited', async () => {
  await openList(4)
  const order = soldBy(3, 3).find(({ lines }) => lines[0]!.Commission1)!
  // The shop gets double the first commission in points: a commission of 5 would give 10.
  const points = order.lines[0]!.Commission1 * 2
  // The points depend on the advertisement being watched to its end, which the phone reports here.
  next(watchVideo, 'ended')
  await tap('领取积分')
  await sees(`看完广告，可以获得${points}个绿色积分`)
  await tap('确定')
  await sees('成功领取')
  expect(userOf(3).balances.Join_balance).toBe(points)
  expect(calls(showNotice)[0]?.[0]).toMatchObject({
    title: '商家绿色积分领取成功',
    content: `成功领取${points}个绿色积分，当前绿色积分数量：${points}个`,
    payload: { page: '/pagesMember/recharge/index?type=6' },
  })
})

test('the platform notes the number under which a supplier ships wholesale goods', async () => {
  await openApp('pagesOrder/sindex/index', {
    as: 1,
    query: { state: 2 },
    before(db) {
      const order = db.orders.find(({ MerchId, Status }) => MerchId === 3 && Status === 1)!
      // Moves an order of merchant 3 to user 1 and marks its goods as wholesale, which makes the
      // button for the supplier's number appear.
      order.MerchId = 1
      db.goods.find(({ Id }) => Id === order.lines[0]!.GoodsId)!.IsAliGoods = true
    },
  })
  await tap('代发订单号')
  await type('请输入阿里订单号', 'AL20260001')
  await tap('确定')
  await until(() => expect(soldBy(1, 1)[0]!.AliOrderSn).toBe('AL20260001'))
  // The number travels in `Remark`, while the field `AliOrderSn` stays empty; the order stores it
  // under `AliOrderSn` all the same.
  expect(sent(handle)).toMatchObject([{ Type: 10, Remark: 'AL20260001', AliOrderSn: '' }])
})

test('a remark far down the list keeps the place; words are searched when they are complete', async () => {
  await openList(0)
  // Index 30 is the 31st newest order, far enough down to need the second page.
  const late = server.db.orders.filter(({ MerchId }) => MerchId === 3).reverse()[30]!
  await sees(soldBy(3, 0)[0]!.OrderSn)
  document.querySelector('.page:not(.covered) .paged-list > .end')!.scrollIntoView()
  const card = (await sees(late.OrderSn)).closest<HTMLElement>('.order-card')!
  card.scrollIntoView()
  ;[...card.querySelectorAll('button')].find(({ textContent }) => textContent?.includes('备注'))!.click()
  await type('请输入50字以内', '老顾客，多送一包')
  await tap('确定')
  await until(() => expect(late.RemarkSaler).toBe('老顾客，多送一包'))
  // After the change both loaded pages are read again, not just the first. Otherwise the card
  // would drop out and the place in the list be lost.
  await until(() => expect(sent(list).map(({ PageIndex }) => PageIndex)).toEqual([1, 2, 1, 2]))
  await sees(late.OrderSn)

  await type('商户名称/收件人/快递单号', '林小柚')
  await gone(late.OrderSn)
  // Typing alone sends nothing: the count stays at the four requests from before until the search
  // is tapped.
  expect(sent(list)).toHaveLength(4)
  // Holds the answer back until `answer()` is called, so that the time in between can be examined:
  // the old cards must not pass for results of the new search.
  const answer = server.holds(list)
  await tap('搜索')
  await sees('正在加载')
  expect(view()).not.toContain(late.OrderSn)
  answer()
  await sees(soldBy(3, 0)[0]!.OrderSn)
  await tap('已完成')
  // Changing the tab keeps the words and starts at page 1 again.
  await until(() =>
    expect(sent(list).at(-1)).toMatchObject({ TypeTwo: 5, Condition: '林小柚', PageIndex: 1 }),
  )
})
