/*
 * Drives the order list and the detail page as a buyer, and checks both the screen and the orders
 * in the test server's database. Many tests open the list first and change an order behind its
 * back, so that the page shows old data when the user acts. Others lose, hold or replace a reply.
 * The list is expected to catch up when the user returns to it, and a double tap to count once.
 */
import { expect, test } from 'vitest'
import { atRest } from '@/framework/history'
import { openPage } from '@/framework/navigation'
import { pay } from '@/phone/payment'
import { watchVideo } from '@/phone/video'
import { openMiniProgram } from '@/phone/weixin'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  route,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  until,
  view,
} from '~test/app'
import { calls, next } from '~test/phone'

const list = 'ShopInfo/GetMyOrderListInfo'
const change = 'ShopInfo/UpdateOrderOperateInfo'

/**
 * The orders of user 101 in the order of the database. The list shows the last of them first, so
 * tests that tap the top card take at(-1) or reverse.
 */
const mine = (Status: number, kind = 'goods') =>
  server.db.orders.filter((order) => order.UserId === 101 && order.Status === Status && order.kind === kind)
/**
 * States 1 to 4 are tabs and one higher than the Status they list: state 1 holds Status 0, the
 * unpaid orders. State 0 mixes them all.
 */
const openList = (state: number, query = {}) =>
  openApp('pagesOrder/index/index', { as: 101, query: { state, ...query } })

/**
 * The success page lays an offer to watch a video over itself, which has to be closed before the
 * way back can be tapped.
 */
async function goBackFromSuccess() {
  await arrives('pagesCart/pay/paysuccess')
  await sees('看视频领绿色积分')
  await tap('关闭')
  await tap('返回')
  await arrives('pagesOrder/index/index')
}

test('an order is paid from the list once: the sheet closes and the order leaves the tab', async () => {
  await openList(1)
  // Two orders are unpaid; the second in the database is the top card, which the first tap below
  // reaches.
  const [, order] = mine(0)
  await sees(order!.OrderSn)
  await tapTwice('去付款')
  await tap('余额支付')
  await tap('确认支付')
  await enterPayPassword()
  await goBackFromSuccess()
  expect(order).toMatchObject({ Status: 1, PayType: 1 })
  // The button was tapped twice, yet only one payment was made.
  expect(sent('UserInfo/GetBalancePayInfo')).toHaveLength(1)
  await gone(order!.OrderSn)
  await gone('请选择支付方式')
  expect(mine(0)).toHaveLength(1)
})

test('who paid in the mini program finds the list as it is now, and no word of points', async () => {
  await openList(1)
  // Switched on after the list was read, so the payment sheet is the first to learn that the mini
  // program takes the payment.
  server.db.miniPay = true
  await tap('去付款')
  next(openMiniProgram, undefined)
  await tap('确认支付')
  await until(() => expect(sent('ShopInfo/GetMyOrderClickPayInfo')).toHaveLength(2))
  // The first trip to the mini program paid nothing, so the sheet is still open for another try.
  await sees('请选择支付方式')
  await tap('确认支付')
  await tap('付款成功，返回')
  await goBackFromSuccess()
  // The app's own payment is never called on this way.
  expect(calls(pay)).toHaveLength(0)
  await gone('请选择支付方式')
  expect(view()).not.toContain('成功领取绿色积分')
  expect(view().match(/去付款/g)).toHaveLength(1)
})

test('cancelling gives the goods back, also when its answer is lost', async () => {
  await openList(1)
  // Reversed to match the screen: first is the top card, second the one that moves up once it is
  // gone.
  const [first, second] = mine(0).reverse()
  const goods = server.db.goods.find(({ Id }) => Id === first!.lines[0]!.GoodsId)!
  const stock = goods.Total
  await tap('取消订单')
  await sees('确定要取消订单吗？')
  await tap('取消')
  expect(sent(change)).toHaveLength(0)
  await tap('取消订单')
  await tap('确定')
  await sees('订单取消成功')
  await gone(first!.OrderSn)
  // The cancelled pieces return to the stock: with 50 left and 2 ordered, it shows 52 again.
  expect(goods.Total).toBe(stock + first!.lines[0]!.Total)
  expect(sent(change)).toEqual([{ Type: 1, OrderSn: first!.OrderSn, Id: 0, CloseReason: '小程序点击取消' }])

  // The server cancels the second order, but its answer never arrives. The page still has to
  // report success.
  server.loses(change)
  await tap('取消订单')
  await tap('确定')
  await sees('这里还没有订单')
  await sees('订单取消成功')
  expect(second!.Status).toBe(-1)
})

test('an order that was paid elsewhere cannot be cancelled: its card stays and shows that it is paid', async () => {
  await openList(1)
  const order = mine(0).at(-1)!
  await sees(order.OrderSn)
  // Paid behind the page's back: the card still offers to pay and to cancel.
  order.Status = 1
  await tap('取消订单')
  await tap('确定')
  await sees('订单已经支付，不能取消')
  // One of the two pay buttons disappears, which shows that the card was read again.
  await until(() => expect(view().match(/去付款/g)).toHaveLength(1))
  await sees(order.OrderSn)
  expect(order.Status).toBe(1)
})

test('points are claimed once; a video left early takes the mark back', async () => {
  await openList(4, { isad: 1, price: 87 })
  const points = () => server.db.users.find(({ Id }) => Id === 101)!.balances.Join_balance
  const before = points()
  // The first video is left before its end, so no points are given and the order can be claimed
  // again.
  next(watchVideo, 'left')
  await tap('领取积分')
  await tap('确定')
  await sees('中途退出，无法领取绿色积分！')
  next(watchVideo, 'ended')
  await tapTwice('领取积分')
  await tap('确定')
  await sees('87个绿色积分')
  await tap('知道了')
  // The double tap leads to one exchange only, and the aborted attempt sent none.
  await until(() => expect(sent('ShopInfo/ExchangeCoin')).toHaveLength(1))
  // The request names the order it claims for, so the test needn't know which card was tapped.
  const claimed = server.db.orders.find(
    ({ OrderSn }) => OrderSn === sent('ShopInfo/GetExchangeInfo')[0]!.RewardId,
  )!
  expect(points()).toBe(before + claimed.Price)
})

test('receiving an order on its page is seen in the list behind it', async () => {
  await openList(3)
  const order = mine(2).at(-1)!
  await tap(order.lines[0]!.Title)
  await arrives('pagesOrder/index/item')
  await sees('卖家已发货')
  await tap('确认收货')
  await tap('确定')
  await sees('成功确认收货')
  await sees('交易完成')
  expect(order.Status).toBe(3)
  await tap('返回')
  await arrives('pagesOrder/index/index')
  await gone(order.OrderSn)
})

test('who goes back while an order is being deleted leaves its page once', async () => {
  await openList(0)
  const [order] = mine(-1)
  await tap(order!.lines[0]!.Title)
  await arrives('pagesOrder/index/item')
  // The reply to the deletion is held, so that the user can go back while it is under way.
  const answer = server.holds(change)
  await tap('删除订单')
  await tap('确定')
  await sees('正在删除')
  await pressBack()
  answer()
  await gone(order!.OrderSn)
  // Waits until the history has settled. A second step back, made by the late reply, would show
  // only then.
  await atRest()
  expect(route()).toBe('pagesOrder/index/index')
})

test('orders that arrive without a word of success, or without their goods, are shown', async () => {
  await openList(0)
  await sees('去付款')
  const [order] = mine(0)
  // Result is false and the goods are null, but the order itself is there. It has to be shown,
  // with 0 pieces.
  const reply = { Result: false, TotalPage: 1, MyOrderListInfoMain: [order], MyOrderListChildInfo: null }
  server.answers(list, JSON.stringify(reply))
  await tap('待付款')
  await sees(/共0件商品/)
  await sees(order!.OrderSn)
})

test.each([
  ['pagesOrder/index/item', 'ShopInfo/GetMyOrderDetailsInfo'],
  ['pagesOrder/sindex/item', 'ShopInfo/GetOrderDetailsByMerch'],
] as const)('%s says so when the answer holds no order', async (page, path) => {
  const reply = { Result: true, TotalOrderInfo: null, ShopOrder: null }
  // The reply has to be in place before the page opens, since the page asks for its order at once.
  const before = () => server.answers(path, JSON.stringify(reply))
  await openApp(page, { as: 101, query: { osn: 'SH1' }, before })
  await sees('没有找到该订单')
})

test('an error page in place of an answer is no success', async () => {
  await openList(1)
  // HTML where JSON is expected must end in an error message, not in a cancelled order.
  server.answers(change, '<html>Bad Gateway</html>')
  await tap('取消订单')
  await tap('确定')
  await sees('服务器开小差了')
})

test('a team’s leader pays the order of a member only once he has read whose it is', async () => {
  const query = { osn: '' }
  // User 123 opens an unpaid order of user 101.
  await openApp('pagesOrder/index/item', {
    as: 123,
    query,
    // The number is known only once the database is filled, so it is put into the same query
    // object just before the page opens.
    before: (db) => void (query.osn = db.orders.find((one) => one.UserId === 101 && !one.Status)!.OrderSn),
  })
  async function confirm() {
    await tap(/^确认支付/)
    await sees('确定要帮林小柚支付该笔订单吗？')
  }
  await tap('去付款')
  await tap('余额支付')
  await confirm()
  await tap('取消')
  await confirm()
  // The first question was cancelled and the second is still open, so no password may be asked for
  // yet.
  expect(view()).not.toContain('请输入支付密码')
  await tap('确定')
  await sees('请输入支付密码')
})

test('every parcel of an order is seen and followed, also before the last one has left', async () => {
  const query = { osn: '' }
  // Picks a paid order with one parcel already sent although its Status is still 1.
  const before: NonNullable<Parameters<typeof openApp>[1]>['before'] = (db) =>
    void (query.osn = db.orders.find(({ Status, parcels }) => Status === 1 && parcels[0])!.OrderSn)
  await openApp('pagesOrder/index/item', { as: 101, query, before })
  const order = mine(1).find(({ OrderSn }) => OrderSn === query.osn)!
  const numbers = [order.parcels[0]!.ExpressSn, 'ZTO9']
  await sees(`物流单号 ${numbers[0]}`)
  const parcel = { Express: 'ZTO', ExpressCom: '中通快递', ExpressSn: numbers[1] }
  // The merchant sends the second parcel while the page shows only one.
  server.call('ShopInfo/MerchOrderHandle', { Type: 2, OrderSn: order.OrderSn, ...parcel }, 3)
  // Leaving for another page and coming back makes the order page read the order again.
  await openPage('pagesMember/setting/setting')
  await tap('返回')
  await tap('共2个包裹')
  await arrives('pagesMember/wuliuchaxun/wuliuchaxun')
  for (const number of numbers) await sees(number)
})

test('after a part of the money came back, the rest can be asked for', async () => {
  await openList(2)
  const order = mine(1).at(-1)!
  order.refunded = 10
  await tap(order.lines[0]!.Title)
  await tap('申请退款')
  await tap('确定')
  // The 10 yuan that came back are taken off: an order of 88 would leave 78.
  await sees(`您可退款的最大金额为${order.Price - 10}`)
})

test('goods that are on their way can be asked back from the list', async () => {
  await openList(3)
  const order = mine(2).at(-1)!
  await sees(order.OrderSn)
  await tap('申请退款')
  await tap('确定')
  await tap('确认申请')
  await sees('成功提交申请')
  // Asking for the money back leaves the Status at 2; only RefundState changes.
  expect(order).toMatchObject({ Status: 2, RefundState: 1 })
  await sees('查看进度')
})

test('who has asked for the money back is shown no code to fetch the goods with', async () => {
  await openList(2)
  const order = mine(1).find(({ OrderCode }) => OrderCode)!
  await sees('查看券码')
  // The list still shows the button, because the refund was asked for after it was read. The code
  // page has to find out by itself.
  order.RefundState = 1
  await tap('查看券码')
  await sees('退款申请处理中，券码暂时不能使用')
  await tap('返回')
  // On the way back the list has caught up, and the button is gone.
  await gone('查看券码')
})

test('what the seller did meanwhile is seen on the way back', async () => {
  await openList(2)
  const order = mine(1)[0]!
  await tap(order.lines[0]!.Title)
  await sees('买家已付款')
  order.Status = 2
  await tap('返回')
  await arrives('pagesOrder/index/index')
  await gone(order.OrderSn)
})

test('a strip of pictures is named by its goods and opens the order, whose freight may be free', async () => {
  await openList(0)
  // An order with several lines is shown as a strip of pictures, which carries the titles joined
  // by 、 as its name.
  const order = mine(2).find(({ lines }) => lines.length > 1)!
  Object.assign(order, { OType: 1, DispatchPrice: 0 })
  await tap('待收货')
  await tap(`查看订单：${order.lines.map(({ Title }) => Title).join('、')}`)
  await arrives('pagesOrder/index/item')
  await sees(/运费\s*包邮/)
})

test('the seller is urged only after the promised time', async () => {
  await openList(2)
  // The two ends of the paid orders: the first has waited past the promised time, the last has
  // not.
  const [late, early] = [mine(1)[0]!, mine(1).at(-1)!]
  await tap(early.lines[0]!.Title)
  await tap('催发货')
  await sees('小时后再进行催促')
  // The refusal is decided in the page, without asking the server.
  expect(sent('ShopInfo/UrgentDeliveryInfo')).toHaveLength(0)
  await tap('返回')
  await arrives('pagesOrder/index/index')
  await tap(late.lines[0]!.Title)
  await tap('催发货')
  await sees('已经向卖家发起发货请求')
  expect(late.urged).toBe(true)
})

// The subsidy belongs to the user in AgentId1. It is shown when that is the buyer, 101, and hidden
// when it is someone else.
test.each([
  [101, true],
  [123, false],
])('a subsidy for user %i is promised to the buyer: %s', async (AgentId1, promised) => {
  await openApp('pagesOrder/index/index', {
    as: 101,
    before(db) {
      for (const { lines } of db.orders) Object.assign(lines[0] ?? {}, { AgentId1, Commission1: 6.4 })
    },
  })
  await sees('实付款')
  expect(view().includes('消费补贴 +6.4个')).toBe(promised)
})
