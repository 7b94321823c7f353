// Orders after the checkout: money, stock and states agree after every step of either side.
import { beforeEach, expect, test } from 'vitest'
import { EggMove, FarmView } from '@/api/farm'
import { MerchantOperation } from '@/api/merchantOrders'
import { OrderFilter, OrderOperation, PayType } from '@/api/orders'
import { RefundHandling } from '@/api/refunds'
import { RewardCode } from '@/api/tasks'
import { createBackend } from '../index'
import { createBill } from '../cashier/bills'
import { cashierOf } from '../cashier/cashierRecords'
import { byId, momentOf, round2 } from '../core/db'
import { addRecord } from '../farm/eggRecords'
import { membershipEnd, prolongMembership, promote } from '../levels/levels'
import { settle } from './orderBook'
import type { Order } from './orderRecords'
import { takingsOf } from '../wallet/earnings'
import { book, cardOf } from '../wallet/ledger'
import type { Fields } from '../core/fields'
import { boughtCount } from '../goods/goods'
import { optionOf } from '../goods/goodsOptions'
import { orderGoods } from '../checkout/goodsOrders'

/**
 * Drives the whole backend through the paths that pages call, as buyer 101, merchants 3 and 25 and
 * some other users, and checks what is left in the tables. Orders are mostly made by `order`,
 * which returns the stored record, so a test can read later changes on it or prepare a special
 * case by writing to it. Payment goes through the wallet path, or through `settle` where no
 * payment page is needed. Many tests take a snapshot first and expect the same balances and stock
 * after the last refund, so a fen or a piece lost on the way shows up. The steps within a test
 * build on each other and can't be reordered.
 */
type Answer = Fields & { Result: boolean; Info: string }

const Pwd = 'e10adc3949ba59abbe56e057f20f883e'
const place = { Province: '江苏省', City: '无锡市', Area: '滨湖区', Street: '', Address: '湖滨路1号' }
const address = { RealName: '林小柚', Mobile: '13900000101', ...place }

let backend: ReturnType<typeof createBackend>
beforeEach(() => {
  // A new backend for each test: balances, stock and orders that one test changes don't reach the
  // next.
  backend = createBackend()
})

/**
 * Looked up at every call, since `backend` is replaced before each test and a user kept from an
 * earlier one would belong to old tables.
 */
const buyer = () => byId(backend.db.users, 101)!
const goodsCalled = (name: string) => backend.db.goods.find(({ ShortTitle }) => ShortTitle === name)!
/**
 * The cast only suits most paths: `Profitsharing/OrderProfit`, for one, answers with a bare 0 or
 * 1.
 */
const call = (path: string, data: object, as = 101) => backend.call(path, data, backend.tokenOf(as)) as Answer
const operate = (Type: OrderOperation, OrderSn: string, as = 101, more = {}) =>
  call('ShopInfo/UpdateOrderOperateInfo', { Type, OrderSn, ...more }, as)
/**
 * Acts as merchant 3 unless told otherwise, while `operate` acts as the buyer. A refund through
 * `operate` therefore has to name the merchant.
 */
const handle = (Type: MerchantOperation, OrderSn: string, more = {}, as = 3) =>
  call('ShopInfo/MerchOrderHandle', { Type, OrderSn, ...more }, as)

/** Each goods by its short name, with "/" and an option where it has some. */
function order(...names: string[]) {
  // "免烫衬衫/白色M" gives the short name and the option "白色M". A name without "/" gives an empty
  // option, which is looked up in the same way.
  const wanted = names.map((name) => {
    const [ShortTitle = '', OptionName = ''] = name.split('/')
    const goods = goodsCalled(ShortTitle)
    return { goods, choice: optionOf(goods, OptionName)!, OptionName, count: 1 }
  })
  // Skips the checkout pages but not their bookkeeping: the goods leave the stock here, before any
  // payment.
  return orderGoods(backend.db, buyer(), { address, ism: 0, wanted }).order
}
const payFromWallet = (OrderSn: string) => call('UserInfo/GetBalancePayInfo', { OrderId: OrderSn, Pwd })

/** What a purchase moves, without the ledger rows. */
const holdings = () => ({
  balances: { ...buyer().balances },
  stock: backend.db.goods.map(({ Id, Total, Sales }) => [Id, Total, Sales]),
})
/**
 * The title has to match a button's title exactly, as it picks the action, and `id` is the order
 * number. The answer comes as a promise, so callers must await it before they look at the order.
 */
const atBackstage = (title: string, id: string) =>
  backend.answer(
    new Request('http://local/backstage', { method: 'POST', body: new URLSearchParams({ title, id }) }),
  )
const carrier = { Express: 'SF', ExpressCom: '顺丰速运', ExpressSn: 'SF1' }

test('a cancelled order gives its goods back; a paid one cannot be cancelled, nor anybody else’s', () => {
  const before = holdings()
  const { OrderSn } = order('明前毫茶')
  // User 102 is neither the buyer nor the seller.
  expect(operate(OrderOperation.cancel, OrderSn, 102)).toMatchObject({ Result: false })
  expect(operate(OrderOperation.cancel, OrderSn)).toMatchObject({ Result: true })
  expect(holdings()).toEqual(before)
  // If a second cancellation went through, the same pieces would go back into the stock twice.
  expect(operate(OrderOperation.cancel, OrderSn)).toMatchObject({ Result: false })

  const paid = order('明前毫茶')
  payFromWallet(paid.OrderSn)
  expect(operate(OrderOperation.cancel, paid.OrderSn)).toMatchObject({ Result: false })
  expect(paid.Status).toBe(1)
})

test('a refund returns money, stock and gifts, and happens once', () => {
  const before = holdings()
  const paid = order('淡水珍珠项链', '智能手环')
  payFromWallet(paid.OrderSn)
  // Gifts are credited at the payment and not at the receipt, so a refund before shipping already
  // has something to take back. Without this check the comparison with `before` would also pass if
  // no gifts had ever been given.
  expect(buyer().balances).toMatchObject({
    MiaoShaCredit: before.balances.MiaoShaCredit + 16.8,
    Frozen_balance: before.balances.Frozen_balance + 139,
  })
  // The buyer can't refund himself, nor can merchant 25, who didn't sell the goods. Only after
  // these two refusals does the seller's own call succeed.
  expect(operate(OrderOperation.refundAll, paid.OrderSn)).toMatchObject({ Result: false })
  expect(operate(OrderOperation.refundAll, paid.OrderSn, 25)).toMatchObject({ Result: false })
  expect(operate(OrderOperation.refundAll, paid.OrderSn, 3)).toMatchObject({ Result: true })
  expect(holdings()).toEqual(before)
  expect(paid).toMatchObject({ Status: -1, RefundState: 2 })
  expect(operate(OrderOperation.refundAll, paid.OrderSn, 3)).toMatchObject({ Result: false })
  // A request that comes after the refund has to fail as well, or the platform could approve money
  // for an order that has been paid back.
  const late = { OrderSn: paid.OrderSn, ApplyPrice: 1, Rtype: 0, Reason: '不想要了' }
  expect(call('ShopInfo/UpdateOrderRefundInfo', late)).toMatchObject({ Info: '订单已取消或退款' })
  expect(holdings()).toEqual(before)
})

test('a merchant who took his share at once gives it back with the refund', () => {
  const { db } = backend
  const merchant = byId(db.users, 3)!
  const before = merchant.balances.Merch_balance
  const received = order('明前毫茶', '每日坚果')
  const { OrderSn } = received
  // Gives the tea a commission of 9.6 yuan, which lowers the merchant's share until the tea is
  // refunded.
  Object.assign(received.lines[0]!, { AgentId1: 123, Commission1: 9.6 })
  settle(db, received, buyer(), PayType.wechat)
  handle(MerchantOperation.ship, OrderSn, carrier)
  operate(OrderOperation.receive, OrderSn)
  // Merchant 25 gets 0 as it isn't his order, the seller gets 1, and his second try gets 0 because
  // the share was already paid out.
  expect(call('Profitsharing/OrderProfit', { OrderSn, Type: 21 }, 25)).toBe(0)
  expect(call('Profitsharing/OrderProfit', { OrderSn, Type: 21 }, 3)).toBe(1)
  expect(call('Profitsharing/OrderProfit', { OrderSn, Type: 21 }, 3)).toBe(0)
  // 128 for the tea, 88 for the nuts and 12 for freight make 228, less 9.6 commission.
  expect(merchant.balances.Merch_balance).toBe(before + 218.4)
  const refundTea = () => operate(OrderOperation.refundLine, OrderSn, 3, { Id: goodsCalled('明前毫茶').Id })
  // After the tea's refund his share is 228 - 128 = 100, as the refunded line pays no commission
  // any more. He has to return 218.4 - 100 = 118.4, which a balance of 100 doesn't cover.
  merchant.balances.Merch_balance = 100
  expect(refundTea().Info).toContain('商家余额不足')
  // The refusal must come before anything is marked: a line that counted as refunded without its
  // money could not be refunded again.
  expect(received).toMatchObject({ refunded: 0, lines: [{ refunded: false }, { refunded: false }] })
  merchant.balances.Merch_balance = before + 218.4
  refundTea()
  expect(merchant.balances.Merch_balance).toBe(before + 100)
  operate(OrderOperation.refundAll, OrderSn, 3)
  expect(merchant.balances.Merch_balance).toBe(before)
})

test('what a level cost the merchant comes back with the refund, even if his share is all he has', () => {
  const { db } = backend
  const merchant = byId(db.users, 3)!
  // Starts him at zero, so that the share of this one order is all that he can give back.
  merchant.balances.Merch_balance = 0
  goodsCalled('明前毫茶').IsVip = 1
  const received = order('明前毫茶')
  const { OrderSn, Price } = received
  settle(db, received, buyer(), PayType.wechat)
  handle(MerchantOperation.ship, OrderSn, carrier)
  operate(OrderOperation.receive, OrderSn)
  call('Profitsharing/OrderProfit', { OrderSn, Type: 21 }, 3)
  // The share is booked as the full price and the level as a row of its own, which leaves him
  // Price - 38. The refund may only ask for that difference: if it claimed the full price from his
  // balance, it would be refused for want of 38 yuan.
  expect(db.ledger.slice(-2).map(({ Money }) => Money)).toEqual([Price, -38])
  expect(operate(OrderOperation.refundAll, OrderSn, 3)).toMatchObject({ Result: true })
  expect(merchant.balances.Merch_balance).toBe(0)
})

test('a refund takes back the level that the goods have brought, but no days that clock-ins have lent since', () => {
  const { db } = backend
  goodsCalled('明前毫茶').IsVip = 1
  // Makes the buyer somebody without a level, so that the level seen after the payment can only
  // come from the goods.
  Object.assign(buyer(), { MemberLevel: 0, AgentVipTime: '0001-01-01T00:00:00' })
  const paid = order('明前毫茶')
  settle(db, paid, buyer(), PayType.wechat)
  expect(buyer().MemberLevel).toBe(1)
  // Lends days after the purchase. The refund can't simply restore the old end date, or it would
  // wipe these out too.
  prolongMembership(db, buyer())
  operate(OrderOperation.refundAll, paid.OrderSn, 3)
  expect(buyer().MemberLevel).toBe(0)
  // Three lent days are left, counted from now. Two decimals allow for about seven minutes, more
  // than the test needs between the calls.
  expect((momentOf(membershipEnd(buyer())) - db.now()) / 86_400_000).toBeCloseTo(3, 2)
})

test.each(['the wallet', 'WeChat'])(
  'lines that %s paid go into the wallet, the last one with the freight',
  (source) => {
    const before = holdings()
    const paid = order('明前毫茶', '每日坚果')
    // So that what comes back is what the wallet had.
    if (source === 'WeChat') book(backend.db, buyer(), 'Credit_balance', -paid.Price, '提现')
    // `settle` marks the order as paid by WeChat without touching the wallet, so the booking above
    // stands in for the money that left, and both sources can expect the same numbers.
    if (source === 'WeChat') settle(backend.db, paid, buyer(), PayType.wechat)
    else payFromWallet(paid.OrderSn)
    const refund = (name: string) =>
      operate(OrderOperation.refundLine, paid.OrderSn, 3, { Id: goodsCalled(name).Id })
    expect(refund('明前毫茶')).toMatchObject({ Result: true })
    // The tea's 128 yuan are back. The nuts at 88 and the whole freight of 12 stay paid, as
    // something is still to be shipped.
    expect(buyer().balances.Credit_balance).toBe(before.balances.Credit_balance - 88 - 12)
    expect(refund('明前毫茶')).toMatchObject({ Result: false })
    // No line is left after this one, so it returns 88 + 12 and the snapshot matches again.
    expect(refund('每日坚果')).toMatchObject({ Result: true })
    expect(holdings()).toEqual(before)
  },
)

test('a member card pays only its own shop’s goods, and gets back what it paid', () => {
  const { db } = backend
  const card = () => cardOf(db, buyer(), 3).Merchbalance
  const pay = ({ OrderSn }: Order) => call('ShopInfo/GetMerchBalancePayInfo', { OrderSn, Pwd })
  // The `MerchId` tells which shop's card gets the money, as a buyer has a separate balance at
  // each.
  book(db, buyer(), 'Merchbalance', 500, '充值', { MerchId: 3 })
  const before = [buyer().balances.Credit_balance, card()]

  const elsewhere = db.goods.find(({ ShortTitle, MerchId }) => ShortTitle && MerchId === 25)!
  const both = order('明前毫茶', elsewhere.ShortTitle)
  // The payment page already shows the card as 0 for a mixed order, and paying with it anyway is
  // refused too.
  expect(call('ShopInfo/GetMyOrderClickPayInfo', both)).toMatchObject({ Merchbalance: 0 })
  expect(pay(both)).toMatchObject({ Result: false, Info: '会员卡只能支付本店商品' })

  const own = order('明前毫茶', '每日坚果')
  expect(pay(own)).toMatchObject({ Result: true })
  expect(card()).toBe(before[1]! - own.Price)
  handle(MerchantOperation.ship, own.OrderSn, carrier)
  operate(OrderOperation.receive, own.OrderSn)
  // The shop got this money when the card was topped up.
  expect(call('Profitsharing/OrderProfit', own, 3)).toBe(0)
  // Refunds line by line instead of at once, so that the freight has to find its way to the card
  // with the last line.
  for (const { GoodsId } of own.lines) operate(OrderOperation.refundLine, own.OrderSn, 3, { Id: GoodsId })
  // Comparing both balances shows that nothing went into the wallet instead of the card.
  expect([buyer().balances.Credit_balance, card()]).toEqual(before)
})

test('a refunded bill takes its gift off the member card again', () => {
  const { db } = backend
  const gift = () => cardOf(db, buyer(), 900).Merchbalance
  // The promise of 20 yuan is made with the bill, but the card gets it at the payment.
  const { OrderSn } = createBill(db, buyer(), cashierOf(db, 900)!, { total: 300, due: 300, subsidy: 0 })
  payFromWallet(OrderSn)
  expect(gift()).toBe(20)
  operate(OrderOperation.refundAll, OrderSn, 900)
  expect(gift()).toBe(0)
})

test('a line is paid back with what is left of the money; of two options the named one', async () => {
  const before = buyer().balances.Credit_balance
  const paid = order('免烫衬衫/白色M', '免烫衬衫/白色L', '明前毫茶')
  const { OrderSn, Price } = paid
  payFromWallet(OrderSn)
  // Asks for all but 50 yuan, so that after the approval less money is left than a shirt costs.
  call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice: Price - 50, Rtype: 0, Reason: '不想要了' })
  await atBackstage('同意退款', OrderSn)
  // Both shirts have the same goods Id, so the option has to decide. Without it the first shirt
  // would be the natural match, and the flags below would differ.
  operate(OrderOperation.refundLine, OrderSn, 3, { Id: goodsCalled('免烫衬衫').Id, OptionName: '白色L' })
  expect(paid.lines.map(({ refunded }) => refunded)).toEqual([false, true, false])
  // The shirt brings only the 50 yuan that were left, so the buyer has exactly what he started
  // with, though two lines still count as bought.
  expect(buyer().balances.Credit_balance).toBe(before)
  // Closing the order then finds nothing more to pay.
  operate(OrderOperation.refundAll, OrderSn, 3)
  expect(buyer().balances.Credit_balance).toBe(before)
})

test('the wallet’s part of a payment shows, and comes back with the whole order', async () => {
  const wallet = () => buyer().balances.Credit_balance
  const before = wallet()
  const { OrderSn, Price, GoodsPrice } = order('明前毫茶')
  // Of 134 yuan the wallet pays 20.5 and WeChat 113.5. `Backstage/Paid` then confirms the prepared
  // payment by its id.
  const { prepayid } = call('UserInfo/GetWeChatPayInfo', { OrderId: OrderSn, dikouprice: 20.5 })
  call('Backstage/Paid', { order: { prepayid } })
  // `Price` stays the whole sum, and `FrozenPrice` repeats the wallet's part as a negative number,
  // since the page adds it up.
  expect(call('ShopInfo/GetMyOrderDetailsInfo', { OrderSn })).toMatchObject({
    TotalOrderInfo: { Price, DeductCredit2: 20.5, FrozenPrice: -20.5 },
  })
  call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice: 10, Rtype: 0, Reason: '少发一包' })
  expect(call('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, 3)).toMatchObject({
    ShopOrder: { ApplyPrice: 10, Reason: '少发一包' },
  })
  await atBackstage('同意退款', OrderSn)
  // The 10 yuan come out of the part that WeChat paid, so the wallet hasn't moved yet.
  expect(wallet()).toBe(before - 20.5)
  // What is left can be asked for, the sums add up to it, and both sides read what came back.
  const left = { Price: Price - 10, GoodsPrice: GoodsPrice - 10, DeductCredit2: 20.5, RefundState: 0 }
  expect(call('ShopInfo/GetMyOrderDetailsInfo', { OrderSn })).toMatchObject({
    TotalOrderInfo: left,
    OrderGoodsInfo: [{ OptionName: '已退款10元' }],
  })
  expect(call('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, 3)).toMatchObject({
    ShopOrder: left,
    MerchShopGoodsListInfo: [{ Title: expect.stringMatching(/ 已退款10元$/) as string }],
  })
  // 124 yuan are still to be returned. The wallet gets its 20.5, and the ledger row below shows
  // that amount and not the full sum.
  operate(OrderOperation.refundAll, OrderSn, 3)
  expect(wallet()).toBe(before)
  expect(backend.db.ledger.at(-1)).toMatchObject({ UserId: 101, Money: 20.5, FinallyMoney: before })
})

test('refunded goods leave in no parcel; the last ones that wait send the order on its way', () => {
  const paid = order('明前毫茶', '每日坚果', '护眼台灯')
  const { OrderSn } = paid
  settle(backend.db, paid, buyer(), PayType.wechat)
  const refund = (name: string) =>
    operate(OrderOperation.refundLine, OrderSn, 3, { Id: goodsCalled(name).Id })
  const send = (GoodsIdList: string) =>
    handle(MerchantOperation.ship, OrderSn, { ...carrier, IsSubPackage: 1, GoodsIdList })
  refund('每日坚果')
  // The list has line numbers that count from 1, so "2" is the refunded nuts. One such line makes
  // the whole parcel fail, and the tea isn't sent either.
  expect(send('1,2')).toMatchObject({ Result: false })
  expect(send('1')).toMatchObject({ Result: true })
  refund('护眼台灯')
  // The number 1 from the page is index 0 in the parcel. The lamp was the last line to wait, and
  // with its refund the order counts as shipped though the merchant did nothing more.
  expect(paid).toMatchObject({ Status: 2, parcels: [{ lines: [0] }] })
})

test('exchanged goods bring their subsidy once', async () => {
  const subsidy = () => buyer().balances.SDevote_integral
  const before = subsidy()
  const paid = order('明前毫茶')
  const { OrderSn } = paid
  // Makes the buyer his own agent on this line, so that its commission of 5 yuan comes to him as a
  // subsidy when he receives the goods.
  Object.assign(paid.lines[0]!, { AgentId1: 101, Commission1: 5 })
  payFromWallet(OrderSn)
  // The buyer reads the note in the option's text, the merchant at the end of the title. The tea
  // has no option, so the buyer's text is the note alone.
  const bothRead = (text: string) => {
    expect(call('ShopInfo/GetMyOrderDetailsInfo', { OrderSn })).toMatchObject({
      OrderGoodsInfo: [{ OptionName: text }],
    })
    expect(call('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, 3)).toMatchObject({
      MerchShopGoodsListInfo: [{ Title: `${paid.lines[0]!.Title} ${text}`.trim() }],
    })
  }
  // The first round sends the order and the second the exchanged goods. The expected subsidy is
  // `before + 5` in both, so a second credit at the second receipt would fail.
  for (let sending = 0; sending < 2; sending++) {
    handle(MerchantOperation.ship, OrderSn, carrier)
    // The note shows only while the order waits to be sent. In the second round this checks that
    // it is gone once the new parcel has left.
    bothRead('')
    operate(OrderOperation.receive, OrderSn)
    expect(subsidy()).toBe(before + 5)
    call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice: 1, Rtype: 2, Reason: '破了' })
    await atBackstage('同意退款', OrderSn)
    expect(paid.Status).toBe(1)
    bothRead('换货：破了')
    // A request for money that is turned down must not remove the exchange agreed before it: the
    // note comes from the order's `exchange` and not from its latest request.
    call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice: 1, Rtype: 0, Reason: '不想要了' })
    await atBackstage('拒绝退款', OrderSn)
    bothRead('换货：破了')
  }
})

// The animal is excluded by its kind of goods, with `ism` at 0. The tea could normally be
// returned, and it is the `ism` of 3 that rules it out.
test.each([
  ['an adopted animal', '认养山羊', 0],
  ['goods of a selling zone', '明前毫茶', 3],
])('%s can’t be asked back, and the order says so beforehand', (_what, name, ism) => {
  const paid = Object.assign(order(name), { ism })
  const { OrderSn } = paid
  settle(backend.db, paid, buyer(), PayType.wechat)
  // Pages read the exclusion in two places: `IsNineStatrs` on the order and a missing `IsSeven` on
  // its lines.
  expect(call('ShopInfo/GetMyOrderDetailsInfo', { OrderSn })).toMatchObject({
    TotalOrderInfo: { IsNineStatrs: true },
    OrderGoodsInfo: [{ IsSeven: false }],
  })
  const application = { OrderSn, ApplyPrice: 1, Rtype: 0, Reason: '不想要了' }
  expect(call('ShopInfo/UpdateOrderRefundInfo', application)).toMatchObject({ Info: '该商品不支持退款' })
})

test('who paid for a friend gets the money, the buyer his consumption funds', () => {
  const { db } = backend
  const friend = byId(db.users, 105)!
  const paid = order('明前毫茶')
  // Turns 134 yuan into 114 in money and 20 from the funds. The 20 are only written on the order
  // and not taken from the balance, so the refund leaves the buyer with 20 more than at the start.
  Object.assign(paid, { Price: 114, DeductCredit4: 20, paidFrom: { Frozen_balance: 20 } })
  book(db, friend, 'Credit_balance', 200, '充值')
  const funds = buyer().balances.Frozen_balance
  expect(call('UserInfo/GetBalancePayInfo', { OrderId: paid.OrderSn, Pwd }, 105)).toMatchObject({
    Result: true,
  })
  // 200 - 114: the friend pays only the money part.
  expect(friend.balances.Credit_balance).toBe(86)
  operate(OrderOperation.refundAll, paid.OrderSn, 3)
  expect(friend.balances.Credit_balance).toBe(200)
  expect(buyer().balances.Frozen_balance).toBe(funds + 20)
})

test('one goods brings back its part of the consumption funds, and may be bought again', () => {
  const { db } = backend
  const before = holdings()
  // Taken before the order exists, so that its effect on the merchant's figures can be read off as
  // a difference.
  const takings = takingsOf(db, byId(db.users, 3)!).total
  const paid = order('明前毫茶', '每日坚果')
  const { OrderSn, lines } = paid
  // 21.6 is a tenth of the goods' 216 yuan. It is really booked here, unlike a mere note on the
  // order, because the last check compares all balances.
  book(db, buyer(), 'Frozen_balance', -21.6, '抵扣')
  Object.assign(paid, { Price: paid.Price - 21.6, DeductCredit4: 21.6, paidFrom: { Frozen_balance: 21.6 } })
  payFromWallet(OrderSn)
  const [tea, nuts] = lines.map(({ GoodsId }) => GoodsId)
  operate(OrderOperation.refundLine, OrderSn, 3, { Id: tea })
  // 128 yuan, of which the funds had paid a tenth.
  expect(buyer().balances).toMatchObject({
    Credit_balance: round2(before.balances.Credit_balance - 79.2 - 12),
    Frozen_balance: before.balances.Frozen_balance - 8.8,
  })
  // The order is still open with one line refunded, and is listed first. The empty object stands
  // for one more order that the backend starts with.
  const afterSales = call('ShopInfo/GetMyOrderListInfo', { Type: OrderFilter.afterSales })
  expect(afterSales).toMatchObject({ MyOrderListInfoMain: [{ OrderSn }, {}] })
  // A refunded line no longer counts as bought, so a limit per buyer has room for the tea again,
  // while the nuts still count.
  expect([tea, nuts].map((Id) => boughtCount(db, buyer(), Id!))).toEqual([0, 1])
  // 88 for the nuts and 12 for freight. The part that the funds paid counts as the merchant's
  // income too.
  expect(takingsOf(db, byId(db.users, 3)!).total).toBe(takings + 100)
  operate(OrderOperation.refundAll, OrderSn, 3)
  expect(holdings()).toEqual(before)
})

test('two shops’ refunds bring back every fen of what was paid as one', () => {
  const before = holdings()
  const paid = order('明前毫茶', '惠山油酥')
  // Half a fen of the deduction is left over for each shop.
  book(backend.db, buyer(), 'Frozen_balance', -0.43, '抵扣')
  // 172 yuan less 0.43. Sharing such an odd amount between two shops has to round, and the parts
  // must still add up to it.
  Object.assign(paid, { Price: 171.57, DeductCredit4: 0.43, paidFrom: { Frozen_balance: 0.43 } })
  payFromWallet(paid.OrderSn)
  operate(OrderOperation.refundAll, paid.OrderSn, 3)
  // The payment split the order in two. The first shop's part keeps the order number, and the
  // other shop's part is the newest order.
  operate(OrderOperation.refundAll, backend.db.orders.at(-1)!.OrderSn, 25)
  expect(holdings()).toEqual(before)
})

test.each([
  ['goes back with the last of the money', 0, [1, 1, 0]],
  ['stays given once it has left the basket', 1, [0, 0, 0]],
])('the egg that came with an order %s', (_what, eggs, baskets) => {
  const { db } = backend
  // Clears the records that the backend starts with, so that the basket counts nothing but this
  // order's egg.
  db.eggRecords = []
  promote(db, buyer(), 1)
  const paid = order('明前毫茶', '惠山油酥')
  payFromWallet(paid.OrderSn)
  // Selling the egg empties the basket before any refund. The refunds must then leave it at 0 and
  // not take it below.
  if (eggs) addRecord(db, buyer(), { Type: EggMove.sold, Title: '散养土鸡蛋', eggs })
  const shown = () => call('UserInfo/GetChiJiInfo', { EType: FarmView.basket }).LinQuNum
  const before = shown()
  operate(OrderOperation.refundAll, paid.OrderSn, 3)
  // With one shop refunded, part of the money is still paid, so the egg stays. It goes only with
  // the second shop's refund.
  const between = shown()
  operate(OrderOperation.refundAll, db.orders.at(-1)!.OrderSn, 25)
  expect([before, between, shown()]).toEqual(baskets)
})

test('a refund takes back the points that the order has brought to either side', () => {
  const points = () => [101, 3].map((Id) => byId(backend.db.users, Id)!.balances.Join_balance)
  const before = points()
  const paid = order('明前毫茶', '每日坚果')
  const { OrderSn, lines } = paid
  Object.assign(lines[0]!, { AgentId1: 123, Commission1: 9.6 })
  payFromWallet(OrderSn)
  // A claim takes three calls: the first opens it and gives a key, the second exchanges the key
  // for the signed text, and the third sends that text back to be credited.
  const claim = (Type: RewardCode, as: number) => {
    const { Key } = call('ShopInfo/GetExchangeInfo', { Type, RewardId: OrderSn }, as)
    const { Json } = call('ShopInfo/MiniOrderInfo', { Key }, as)
    call('ShopInfo/ExchangeCoin', JSON.parse(String(Json)) as object, as)
  }
  claim(RewardCode.order, 101)
  claim(RewardCode.merchantOrder, 3)
  // The buyer gets a point per yuan, 128 + 88 + 12 = 228. The merchant gets two per yuan of
  // commission, 2 × 9.6 = 19.2.
  expect(points()).toEqual([before[0]! + 228, before[1]! + 19.2])
  operate(OrderOperation.refundLine, OrderSn, 3, { Id: lines[0]!.GoodsId })
  // The buyer keeps points for the 100 yuan still paid. The commission was all on the tea, so the
  // merchant loses his 19.2 at once.
  expect(points()).toEqual([before[0]! + 100, before[1]])
  operate(OrderOperation.refundAll, OrderSn, 3)
  expect(points()).toEqual(before)
})

test('an order is shipped in parcels, taken back, shipped, tracked and received', () => {
  const paid = order('明前毫茶', '每日坚果')
  const { OrderSn } = paid
  // An unpaid order can't be shipped. The next refusal, after the payment, is for a merchant who
  // isn't the seller.
  expect(handle(MerchantOperation.ship, OrderSn, carrier)).toMatchObject({ Result: false })
  settle(backend.db, paid, buyer(), PayType.wechat)
  expect(handle(MerchantOperation.ship, OrderSn, carrier, 25)).toMatchObject({ Result: false })
  // The list comes as a plain number here and as text further down, and both must work. The order
  // stays at 1 since the tea still waits.
  handle(MerchantOperation.ship, OrderSn, { ...carrier, IsSubPackage: 1, GoodsIdList: 2 })
  expect(paid.Status).toBe(1)
  expect(call('ShopInfo/GetShopGoodsSendInfo', { OrderSn }, 3)).toMatchObject({
    ShopGoodsNoSendList: [{ Id: 1, Title: expect.stringContaining('毫茶') }],
    ShopGoodsSendOkList: [{ Id: 2 }],
  })
  // With a line not yet sent, the buyer can't confirm the receipt.
  expect(operate(OrderOperation.receive, OrderSn)).toMatchObject({ Result: false })
  handle(MerchantOperation.ship, OrderSn, { ...carrier, ExpressSn: 'SF2', IsSubPackage: 1, GoodsIdList: '1' })
  expect(paid.Status).toBe(2)
  // The suffix is the parcel's number within the order, so "-2" finds the second parcel and its
  // tracking number.
  expect(call('AliCallBack/ogisticsTraceInfo', { OrderSn: `${OrderSn}-2` })).toMatchObject({
    logisticsTrace: [{ logisticsBillNo: 'SF2' }],
  })
  // Takes back both parcels at once, and the order waits to be shipped as before.
  handle(MerchantOperation.cancelShipment, OrderSn)
  expect(paid).toMatchObject({ Status: 1, parcels: [] })
  // Without `IsSubPackage` everything that waits goes into one parcel, so the order can be
  // received right away.
  handle(MerchantOperation.ship, OrderSn, carrier)
  expect(operate(OrderOperation.receive, OrderSn)).toMatchObject({ Result: true })
  expect(paid.Status).toBe(3)
  // Deleting only hides the order from the buyer's list. The merchant still has to find it, which
  // the last line checks.
  expect(operate(OrderOperation.deleteForBuyer, OrderSn)).toMatchObject({ Result: true })
  const list = (path: string, as: number) =>
    JSON.stringify(call(path, { Type: 1, TypeTwo: 1, PageSize: 100 }, as))
  expect(list('ShopInfo/GetMyOrderListInfo', 101)).not.toContain(OrderSn)
  expect(list('BShopInfo/GetOrderCountInfo', 3)).toContain(OrderSn)
})

test('a new freight changes what is due and ends payments of the old amount', () => {
  const due = order('明前毫茶')
  // Prepared before the change, for the old sum of 134 yuan.
  const { prepayid } = call('UserInfo/GetWeChatPayInfo', { OrderId: due.OrderSn })
  expect(handle(MerchantOperation.changeFreight, due.OrderSn, { DispatchPrice: '-5' })).toMatchObject({
    Result: false,
  })
  expect(handle(MerchantOperation.changeFreight, due.OrderSn, { DispatchPrice: '10' })).toMatchObject({
    Result: true,
  })
  // The new freight replaces the old 6 yuan and is not added to it: 128 + 10 = 138.
  expect(due).toMatchObject({ Price: 138, DispatchPrice: 10 })
  // If the old payment still counted, the order would be paid with 4 yuan too little.
  expect(call('Backstage/Paid', { order: { prepayid } })).toMatchObject({ Result: false })
  expect(due.Status).toBe(0)
})

test('a refund request is decided by the platform; a part of the money leaves the order standing', async () => {
  const before = buyer().balances.Credit_balance
  const paid = order('明前毫茶')
  const { OrderSn } = paid
  payFromWallet(OrderSn)
  const ask = (ApplyPrice: number) =>
    call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice, Rtype: 0, Reason: '不想要了', Imgs: '' })
  // More than the 134 yuan paid can't be asked for. The refusal leaves no request behind, so the
  // next one can be made.
  expect(ask(500)).toMatchObject({ Result: false })
  expect(ask(34)).toMatchObject({ Result: true })
  expect(paid).toMatchObject({ Status: 1, RefundState: 1 })
  const refusal = { Result: false, Info: '买家已申请退款，请先处理' }
  // An open request blocks the shipping page as well as the shipping itself, so no goods leave
  // while their money may go back.
  expect(call('ShopInfo/GetShopGoodsSendInfo', { OrderSn }, 3)).toMatchObject(refusal)
  expect(handle(MerchantOperation.ship, OrderSn, carrier)).toMatchObject(refusal)
  await atBackstage('同意退款', OrderSn)
  expect(paid).toMatchObject({ Status: 1, RefundState: 0, refunded: 34 })
  // 134 paid and 34 returned. The order keeps state 1 and can now be shipped.
  expect(buyer().balances.Credit_balance).toBe(before - 100)
})

const { moneyOnly, exchange } = RefundHandling
// The order is 397 yuan: 128 for the tea, 88 for the nuts and 181 for the lamp with the freight.
// `left` is what the request still asks after the merchant's refunds, and is missing where they
// ended it. `approved` is all that came back after the decision: in the first row 88 + 30.5 =
// 118.5, in the second 216 + 181 = 397, since 210 is cut to 181. An exchange keeps its sum but
// pays nothing, so 88 remains.
test.each<[string, number, RefundHandling, string[], { left?: number; approved: number }]>([
  ['a part', 30.5, moneyOnly, ['每日坚果'], { left: 30.5, approved: 118.5 }],
  ['more than is left then', 210, moneyOnly, ['每日坚果', '明前毫茶'], { left: 181, approved: 397 }],
  ['all of it', 397, moneyOnly, ['每日坚果'], { left: 309, approved: 397 }],
  ['other goods instead', 397, exchange, ['每日坚果'], { left: 397, approved: 88 }],
  ['a part, and all is paid back', 30.5, moneyOnly, [], { approved: 397 }],
  ['other goods instead, and all is paid back', 397, exchange, [], { approved: 397 }],
])(
  'who asks for %s gets no more than was paid if the merchant pays back before the platform decides',
  async (_what, ApplyPrice, Rtype, names, { left, approved }) => {
    const before = buyer().balances.Credit_balance
    const paid = order('明前毫茶', '每日坚果', '护眼台灯')
    const { OrderSn, Price } = paid
    payFromWallet(OrderSn)
    call('ShopInfo/UpdateOrderRefundInfo', { OrderSn, ApplyPrice, Rtype, Reason: '不想要了' })
    for (const name of names) operate(OrderOperation.refundLine, OrderSn, 3, { Id: goodsCalled(name).Id })
    // No names means that the merchant pays back the whole order, which ends the request.
    if (!names.length) operate(OrderOperation.refundAll, OrderSn, 3)
    expect(paid.RefundState === 1 ? paid.refund?.ApplyPrice : undefined).toBe(left)
    const { Status } = paid
    await atBackstage('同意退款', OrderSn)
    // The wallet paid the full price, so adding it again leaves just what came back. Rounding
    // removes the error of adding fractions.
    expect(round2(buyer().balances.Credit_balance + Price - before)).toBe(approved)
    // An approval clicked after the request has ended must change nothing. An exchange carried out
    // then would put a closed order back among those to ship.
    if (!left) expect(paid.Status).toBe(Status)
  },
)

test('only the buyer sees the code, and the shop takes it once', () => {
  const coded = backend.db.orders.find(({ OrderCode }) => OrderCode)!
  const { OrderSn, OrderCode } = coded
  expect(call('ShopInfo/GetMyOrderDetailsInfo', { OrderSn })).toMatchObject({ TotalOrderInfo: { OrderCode } })
  // Even the shop that has to take the code sees it empty, so it can't redeem the order without
  // the buyer.
  expect(call('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, 25)).toMatchObject({
    ShopOrder: { OrderCode: '' },
  })
  // Merchant 3 can't take a code of shop 25, and his try doesn't use it up: it still works below.
  expect(call('ShopInfo/GetMyCodeInfo', { OrderCode }, 3)).toMatchObject({ Result: false })
  // Sets the state directly, as only the block on redeeming matters here and not how the request
  // came about.
  coded.RefundState = 1
  expect(call('ShopInfo/GetMyCodeInfo', { OrderCode }, 25)).toMatchObject({
    Info: '买家已申请退款，请先处理',
  })
  coded.RefundState = 0
  expect(call('ShopInfo/GetMyCodeInfo', { OrderCode }, 25)).toMatchObject({
    Result: true,
    Temp_Data: OrderSn,
  })
  expect(call('ShopInfo/GetMyCodeInfo', { OrderCode }, 25)).toMatchObject({ Info: '该券码已经核销' })
  // A refund that was decided on just before comes too late.
  const late = { Info: '该订单刚刚核销，请核对后再操作' }
  expect(operate(OrderOperation.refundAll, OrderSn, 25)).toMatchObject(late)
  const application = { OrderSn, ApplyPrice: 1, Rtype: 0, Reason: '不想要了' }
  expect(call('ShopInfo/UpdateOrderRefundInfo', application)).toMatchObject(late)
})

test('the reward of an order is credited once, with the signed claim unchanged', () => {
  const received = backend.db.orders.find(({ UserId, Status }) => UserId === 101 && Status === 3)!
  const points = buyer().balances.Join_balance
  const open = () => call('ShopInfo/GetExchangeInfo', { Type: 21, RewardId: received.OrderSn })
  // Both claims are opened while the reward is still free, as with two open pages. The second is
  // therefore properly signed and can only fail because the order has been credited.
  const [first, second] = [open(), open()]
  const signed = ({ Key }: Answer) =>
    JSON.parse(String(call('ShopInfo/MiniOrderInfo', { Key }).Json)) as object
  const exchange = (claim: object) => call('ShopInfo/ExchangeCoin', claim)
  // Changes one field of a signed claim. The refusal must not use the claim up, since the
  // unchanged one is accepted next.
  expect(exchange({ ...signed(first), OrderInfo: '{"Key":"x"}' })).toMatchObject({ Result: false })
  expect(exchange(signed(first))).toMatchObject({ Result: true, Coin: received.Price })
  expect(exchange(signed(first))).toMatchObject({ Result: false })
  expect(exchange(signed(second))).toMatchObject({ Result: false })
  // Opening the claim again still answers, now with an `EType` of 1 for a reward that was taken.
  expect(open()).toMatchObject({ EType: 1 })
  expect(buyer().balances.Join_balance).toBe(points + received.Price)
  // Nor does the buyer's inviter get it again.
  expect(call('ShopInfo/GetExchangeInfo', { Type: 21, RewardId: received.OrderSn }, 123)).toMatchObject({
    Info: '该订单的绿色积分已由他人领取',
  })
})

test('buyer and shops find their orders in the right tabs', () => {
  // Returns the states of the listed orders and not their titles. The buyer's list lies at the top
  // of the reply and the merchant's under `Data`, so both are merged before looking.
  const titles = (path: string, data: object, as = 101) => {
    const reply = call(path, { PageSize: '20', PageIndex: 1, ...data }, as)
    const { MyOrderListInfoMain, ShopOrderMainList } = { ...reply, ...(reply.Data as object) } as Record<
      string,
      Fields[]
    >
    return (MyOrderListInfoMain ?? ShopOrderMainList)!.map(({ Status }) => Status)
  }
  const mine = (Type: number) => titles('ShopInfo/GetMyOrderListInfo', { Type })
  expect(mine(2)).toEqual([0, 0])
  // Sets compare which states occur, whatever the number of orders in the tab.
  expect(new Set(mine(3))).toEqual(new Set([1]))
  expect(new Set(mine(4))).toEqual(new Set([2]))
  // The partner order stays 3: it has no points to claim.
  expect(new Set(mine(6))).toEqual(new Set([3, 4]))
  expect(mine(9)).toHaveLength(1)
  const shop = (TypeTwo: number) => titles('BShopInfo/GetOrderCountInfo', { TypeTwo }, 3)
  // The merchant's side shows 3 throughout: the 4 for an unclaimed reward exists only in the
  // buyer's view.
  expect(new Set(shop(5))).toEqual(new Set([3]))
  // A full page: there are at least as many orders as the page size of 20.
  expect(shop(1)).toHaveLength(20)
  // User 123 is an inviter of the buyer and so finds unpaid orders of his team, with the same
  // states as in the buyer's own tab.
  expect(titles('ShopInfo/GetTeamOrderListInfo', { Type: 2 }, 123)).toEqual([0, 0])
})
