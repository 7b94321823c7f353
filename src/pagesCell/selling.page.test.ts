/*
 * Drives the selling pages as a user would, by taps and visible texts, against a backend that runs
 * in the test and whose data can be read and changed directly. A typical test prepares the
 * database in "before", opens a page, disturbs a call by losing, failing, holding or refusing its
 * answer, and then checks the text, the calls sent and the funds. Much of it is about money being
 * taken once: a step whose answer is missing has to be looked up and not simply sent again. The
 * order of the steps matters, since a disturbance has to be set up before the tap that triggers
 * the call. Acts of another phone or of a late server are played by calling the backend directly,
 * which doesn't count among the calls sent by the app.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { TradeAction } from '@/api/selling'
import { zones } from '@/api/sellingZones'
import { BoughtTab, ListingStatus, SoldTab, TradeSide, TradeStatus, type TradeOrder } from '@/api/trades'
import { openPage } from '@/framework/navigation'
import { momentOn } from '@/rules/calendar'
import { day } from '@/rules/dates'
import { serverNow } from '@/utils/httpClient'
import type { Db } from '~backend/core/db'
import { beginCycle, standingOf } from '~backend/selling/standing'
import { openTrade, userOf } from '~backend/selling/trades'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  query,
  route,
  sees,
  sent,
  server,
  settled,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'

// Date.now is replaced in one of the tests; without this the shifted clock would leak into those
// that follow.
afterEach(() => vi.restoreAllMocks())

const action = 'StoreInfo/GetOrderChuliInfo'
const readZones = 'StoreInfo/GetIndexzhuanquInfo'
const Pwd = 'e10adc3949ba59abbe56e057f20f883e'
/**
 * User 101 holds 800 at the start, which the sums below build on: 790 after a deposit of 10, 700
 * after an order of 100.
 */
const funds = () => server.user(101).balances.Frozen_balance

/**
 * What user 101 could still grab in zone 1. It reads the database anew at each call, so a listing
 * that was just taken is gone from the next result.
 */
const offered = () =>
  server.db.listings.filter(({ zone, seller, taken }) => zone === 1 && seller !== 101 && !taken)

/** The server's clock stands at this hour of tomorrow, whatever the phone's says. */
const memberAt = (hour: number) => (db: Db) => {
  userOf(db, 101).IsJoin = true
  // The shift is a fraction of days. For hour 11 the target is 35 × 60 = 2100 minutes after
  // today's midnight; if it is 15:00 now, that is 20 hours ahead, or about 0.83.
  db.daysAhead = (momentOn(Date.now(), (24 + hour) * 60) - Date.now()) / 86_400_000
}

/**
 * The limit per day is 1 and one order is placed, so the limit is reached exactly. The clock has
 * to be moved first, or the order would belong to another day.
 */
function atDaysLimit(db: Db) {
  memberAt(11)(db)
  db.zones[0]!.Chujixgnum = 1
  openTrade(db, userOf(db, 101), db.listings[0]!)
}

/** The app knows the server's day before: a new one would load the zones again, at any moment. */
async function openZones(before: (db: Db) => void) {
  await openApp('pages/index/index', { as: 101, before })
  await until(() => expect(day(serverNow())).toBe(day(server.db.now())))
  openPage('pagesCell/besell/besell')
}

test('a reservation and a grab count once, though both answers are lost', async () => {
  await openApp('pagesCell/besell/besell', {
    as: 101,
    before(db) {
      memberAt(11)(db)
      // The title contains "&" and "=". Put into an address without encoding, it would add a
      // second type parameter and spoil the query checked below.
      db.zones[0]!.Chujititle = 'A&type=3'
    },
  })
  await tap('点击预约')
  await tap('支付预约')
  await tap('不同意')
  // Refusing the agreement must not have sent the deposit.
  expect(sent('StoreInfo/GetKouquyyprice')).toEqual([])
  await tap(/^同意$/)
  server.loses('StoreInfo/GetKouquyyprice')
  // Two quick taps on top of a lost answer: either could lead to a second deposit, and 790 shows
  // that 10 was taken once.
  await tapTwice('支付预约')
  await arrives('pagesCell/besell/list')
  expect([query(), funds()]).toMatchObject([{ type: '1', title: 'A&type=3', yuyue: '1' }, 790])

  server.loses('StoreInfo/GetQianGouInfo')
  await tapTwice('立即下单')
  await sees('下单成功')
  expect(sent('StoreInfo/GetQianGouInfo')).toHaveLength(1)
})

test('a reservation that got no answer before the page was reloaded is told there', async () => {
  // Hides the imported helper of the same name within this test. It is what the app had noted
  // about the reservation when it was sent.
  const sent = { zone: zones[0], title: '学习区' }
  await openApp('pagesCell/besell/besell', {
    as: 101,
    before(db, backend) {
      // The reservation exists on the server before the page opens, while the stored note below
      // still counts it as unanswered. That is the state after a reload in the middle of the call.
      memberAt(11)(db)
      backend.call('StoreInfo/GetKouquyyprice', { MerchId: 1, Type: 1 }, backend.tokenOf(101))
    },
    stored: { 'unanswered-101-zone-预约': { sent, before: [], sentAt: Date.now() } },
  })
  await sees('上一笔预约（学习区）已经成功，请勿重复预约')
})

test('who steps back while the deposit is looked at once more stays, and comes to the list', async () => {
  await openApp('pages/index/index', { as: 101, before: memberAt(11) })
  openPage('pagesCell/besell/besell')
  await tap('点击预约')
  await tap(/^同意$/)
  // From here the answer about the zones is kept back until load() is called, so the step back
  // falls surely into the time of the check.
  const load = server.holds(readZones)
  await tap('支付预约')
  await pressBack()
  // The page has to be still there; leaving it now would lose the way to the list while the
  // deposit may yet be taken.
  expect(route()).toBe('pagesCell/besell/besell')
  load()
  await arrives('pagesCell/besell/list')
})

test('a listing is destroyed by its own number, without that of an order', async () => {
  await openApp('pagesCell/orderlist/index', {
    as: 1,
    query: { bsid: TradeSide.sold, state: SoldTab.off },
  })
  await tap(/^销毁$/)
  await tap('确定销毁')
  await sees('成功销毁该商品')
  // toEqual compares the whole request, so an OrderSn with a value would fail it.
  expect(sent(action)).toEqual([{ UserId: 1, Type: TradeAction.destroy, PayType: expect.any(Number) }])
})

// The first column completes the title, the second decides what happens to the next reading of the
// zones, and the third is the text the user then gets.
test.each([
  ['', () => {}, '预约金额有变动，请核对后再预约'],
  [', and then refused to be read', () => server.refuses(readZones, '系统繁忙'), '系统繁忙'],
  [', and then lost', () => server.fails(readZones), '预约没有成功，请重试'],
])('a deposit that is raised while the user agrees to it%s is not taken', async (_, ends, told) => {
  await openZones(memberAt(11))
  const before = funds()
  await tap('点击预约')
  await tap(/^同意$/)
  // Changed behind the page's back, after it has shown the old price and the user has agreed to
  // that.
  server.db.zones[0]!.Chujiyyprice = 60
  ends()
  await tap('支付预约')
  await sees(told)
  expect(funds()).toBe(before)
  // Until the zones were read once more, the page takes no tap.
  await until(() => expect(sent(readZones)).toHaveLength(3))
  await tap('点击预约')
  // The page now asks for the raised deposit, which shows that it didn't keep the old one.
  await sees(/60/)
})

// The second column is an index into the offered listings: 1 is the second of them, -1 the last.
// The third row has its own text because the list can't be read either.
test.each([
  ['an equal listing', 1, '网络连接失败'],
  ['another listing', -1, '网络连接失败'],
  ['an equal listing, gone from a list that is lost,', 1, '可能已经下单'],
])('%s that another phone has grabbed is not taken for an order of this one', async (_, at, told) => {
  await openApp('pagesCell/besell/list', {
    as: 101,
    query: { type: 1, mid: 1, stime: '09:30', etime: '21:00' },
    before: memberAt(11),
  })
  await sees('立即下单')
  server.fails('StoreInfo/GetQianGouInfo')
  // The table has no column for this, so the expected text marks the row in which the lookup fails
  // too.
  if (told === '可能已经下单') server.fails('StoreInfo/GetCellShopGoodsInfo')
  // The order is booked for the same user but not by this page, so the list of orders alone could
  // mislead it into claiming success.
  openTrade(server.db, server.user(101), offered().at(at)!)
  await tap('立即下单')
  await sees(told)
  expect(view()).not.toContain('下单成功')
})

test('a grab that the server books late is told', async () => {
  await openApp('pagesCell/besell/list', {
    as: 101,
    query: { type: 1, mid: 1, stime: '09:30', etime: '21:00' },
    before: memberAt(11),
  })
  await sees('立即下单')
  // Counted before the tap. A higher count later means that the page has looked at the listings
  // again since.
  const loads = sent('StoreInfo/GetCellShopGoodsInfo').length
  server.fails('StoreInfo/GetQianGouInfo')
  await tap('立即下单')
  await until(() => expect(sent('StoreInfo/GetCellShopGoodsInfo').length).toBeGreaterThan(loads))
  // Booked only after that first look, which therefore found nothing: the success told below must
  // come from a later one.
  openTrade(server.db, server.user(101), offered()[0]!)
  await sees('下单成功')
})

/** The second zone awaits its restart. */
function atRestart(db: Db) {
  memberAt(11)(db)
  // The cycle is begun before the order is opened, as the order is meant to belong to it.
  beginCycle(db, 101, { MerchId: 1, zone: 2 })
  const listing = db.listings.find(({ zone, seller }) => zone === 2 && seller !== 101)!
  openTrade(db, userOf(db, 101), listing)
  db.zones[0]!.AllZhongjixgnum = 2
}

test('a reservation and a restart that the server carries out late take their funds once', async () => {
  await openApp('pagesCell/besell/besell', { as: 101, before: atRestart })
  const late = '还没有查到结果，请1分钟后再查'
  server.fails(action)
  await tap('重启带货')
  await tap('确定重启')
  await sees(late)
  // Waits until the toast has left, so that a later sight of the same text can't be the old one.
  await gone(late)
  // Carries out what the failed call had asked for, without the app hearing of it.
  server.call(action, { Type: TradeAction.restartZone, PayType: 2 }, 101)
  await tap('重启带货')
  await tap('确定重启')
  await sees('带货系统重启成功')

  const deposit = 'StoreInfo/GetKouquyyprice'
  server.fails(deposit)
  await tap('点击预约')
  await tap(/^同意$/)
  await tap('支付预约')
  await sees(late)
  await gone(late)
  server.call(deposit, { MerchId: 1, Type: 1 }, 101)
  // The agreement isn't asked for a second time, so the tap on it is missing here.
  await tap('点击预约')
  await tap('支付预约')
  await arrives('pagesCell/besell/list')
  // One call each although both were tapped twice. The funds fit that: 800 - 200 for the restart -
  // 10 for the deposit = 590.
  expect([sent(action).length, sent(deposit).length, funds()]).toEqual([1, 1, 590])
})

// Each row gives the name, the call, what the other phone sends, the taps of this one and the text
// it ends with. The const assertion lets texts and patterns stand side by side in the taps.
test.each([
  [
    '重启',
    action,
    { Type: TradeAction.restartZone, PayType: 2 },
    ['重启带货', '确定重启'],
    '上一笔重启（200元专区）已经成功，请勿重复重启',
  ],
  [
    '预约',
    'StoreInfo/GetKouquyyprice',
    { MerchId: 1, Type: 1 },
    ['点击预约', /^同意$/, '支付预约'],
    '上一笔预约（100元专区）已经成功，请勿重复预约',
  ],
] as const)('what another phone has done since isn’t sent again: %s', async (_, path, done, taps, told) => {
  await openZones(atRestart)
  // The page has to have loaded its state before the other phone acts; otherwise it would open
  // with the new state and offer no such button.
  await sees(taps[0])
  server.call(path, done, 101)
  for (const text of taps) await tap(text)
  await sees(told)
  // What the other phone did went straight to the backend, so an empty list means that the app
  // itself has sent nothing.
  expect(sent(path)).toEqual([])
})

test('a cycle that lacks an order again was not restarted, and the server says so', async () => {
  await openZones((db) => {
    atRestart(db)
    const listings = db.listings.filter(({ zone, seller }) => zone === 2 && seller !== 101)
    // atRestart has opened one order against a limit of 2. Two more make three, and with the limit
    // at 4 the restart is due again, until the cancellation below takes one away.
    for (let more = 0; more < 2; more++) openTrade(db, userOf(db, 101), listings.at(-1)!)
    db.zones[0]!.AllZhongjixgnum = 4
  })
  await sees('重启带货')
  const { OrderSn } = server.db.trades.at(-1)!
  server.call(action, { Type: TradeAction.cancel, OrderSn }, 101)
  await tap('重启带货')
  await tap('确定重启')
  await sees('本轮带货还不需要重启')
  // Unlike the case before, the call does go out: the page can't tell by itself, and the refusal
  // comes from the server.
  expect(sent(action)).toHaveLength(1)
})

test('at the day’s limit the zone page asks for no deposit and names the next start', async () => {
  await openApp('pagesCell/besell/besell', { as: 101, before: atDaysLimit })
  await sees(/明天秒杀时间\s*09:30:00/)
  await tap('点击预约')
  await sees('本场限购满1件，请去支付')
  // The tap has to end with the hint about the limit and must not lead on to the deposit.
  expect(view()).not.toContain('支付消费金')
})

test('on the next morning an open zone page goes by the new day', async () => {
  await openApp('pagesCell/besell/besell', { as: 101, before: atDaysLimit })
  await sees('明天秒杀时间')
  // Moves the server by a whole day while the page stays open; the app learns of it from the next
  // answer.
  server.db.daysAhead++
  await tap('充值消费金') // any call tells the time
  await sees('当前余额')
  await pressBack()
  await tap('点击预约')
  await sees('支付消费金')
})

test('who has reserved enters, whatever the count of the cycle says', async () => {
  await openApp('pagesCell/besell/besell', {
    as: 101,
    before(db) {
      memberAt(11)(db)
      // Sets the limit to what has been bought already, so by the count alone the cycle is full.
      // The reservation added next must outweigh that.
      db.zones[0]!.AllChujixgnum = standingOf(db, userOf(db, 101), db.zones[0]!, zones[0]).boughtInCycle
      db.reservations.push({ MerchId: 1, zone: 1, UserId: 101, date: day(db.now()) })
    },
  })
  await tap('进去带货')
  await arrives('pagesCell/besell/list')
})

test('the last order of a cycle takes no deposit while every listing is too big for it', async () => {
  await openApp('pagesCell/besell/besell', {
    as: 101,
    before(db) {
      memberAt(11)(db)
      // One above what has been bought, which leaves room for exactly one more order: the last of
      // the cycle.
      db.zones[0]!.AllChujixgnum = standingOf(db, userOf(db, 101), db.zones[0]!, zones[0]).boughtInCycle + 1
      for (const listing of db.listings) listing.SNumber = 2
    },
  })
  await tap('点击预约')
  await sees('单为提货单，目前没有不超过1.5件的商品')
  expect(view()).not.toContain('支付消费金')
  // Exactly 1.5 is enough, as the limit is "not more than 1.5". The find leaves out the user's own
  // and taken listings, which he couldn't order.
  server.db.listings.find(({ zone, seller, taken }) => zone === 1 && seller !== 101 && !taken)!.SNumber = 1.5
  await tap('点击预约')
  await sees('支付消费金')
})

test('before the start a zone without listings is reserved, not sold out', async () => {
  await openApp('pagesCell/besell/besell', {
    as: 101,
    before(db) {
      // At 8 o'clock the sale hasn't begun, and with all listings taken the zone looks the same to
      // a careless check as one that is sold out.
      memberAt(8)(db)
      for (const listing of db.listings) listing.taken = true
    },
  })
  await sees('开始倒计时')
  await tap('点击预约')
  await tap(/^同意$/)
  await tap('支付预约')
  await arrives('pagesCell/besell/list')
  await sees('开始倒计时')
  expect(view()).not.toContain('带货结束')
  await pressBack()
  await tap('已预约')
  // The pattern leaves the minutes open and fixes only the hour.
  await sees(/采购还未开始，请09:\d\d准时来采购/)
})

test('before the start a reserved user sees the listings but orders nothing', async () => {
  await openApp('pagesCell/besell/list', {
    as: 101,
    query: { type: 1, mid: 1, stime: '09:30', etime: '21:00' },
    before(db) {
      memberAt(6)(db)
      const date = day(db.now())
      db.reservations.push({ MerchId: 1, zone: 1, UserId: 101, date })
    },
  })
  await tap('还未开始')
  // The time told is 08:00, although the address says 09:30.
  await sees('带货时间还未开始，请08:00来准时采购')
  expect(sent('StoreInfo/GetQianGouInfo')).toEqual([])
})

test('an order is paid from the funds after the agreement, then consigned', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101 })
  const { OrderSn } = server.db.trades.at(-1)!
  await tap('立即支付')
  await tap('确认支付')
  await tap('确认支付 ￥100')
  await tap(/^同意$/)
  await tap('确认支付 ￥100')
  // Set after the agreement and right before the password, so the answer that gets lost is the one
  // to the payment.
  server.loses(action)
  await enterPayPassword()
  await sees('余额支付成功，点击待销售加量代售上架商品！')
  await arrives('pagesCell/orderlist/index')
  expect(funds()).toBe(700)

  // The seller's confirmation comes from user 1 through the backend, so the two calls counted at
  // the end are the payment and the consignment.
  server.call(action, { Type: TradeAction.confirmPayment, OrderSn }, 1)
  await tap('待上架')
  await tap(/^加量上架$/)
  await tap('上架即代表同意允许商品')
  server.loses(action)
  await tapTwice('确定上架')
  await sees('商品成功上架')
  // 700 after the payment less a fee of 31.2 leaves 668.8. A consignment sent twice would show in
  // both numbers.
  expect([sent(action).length, funds()]).toEqual([2, 668.8])
})

// Columns: user, side, tab, button, confirming button and the text of success. Each row is a step
// that the server carries out while its answer is dropped.
test.each([
  [101, TradeSide.bought, BoughtTab.due, '取消订单', '确定', '订单取消成功'],
  [101, TradeSide.bought, BoughtTab.toConsign, '确认收货', '确定', '成功确认收货'],
  [101, TradeSide.bought, BoughtTab.shipForPoints, '积分抢发', '确定发货', '积分发货成功'],
  [101, TradeSide.sold, SoldTab.trading, '确定收款', '确定', '收款成功'],
  [101, TradeSide.sold, SoldTab.onSale, '立即提货', '确定提货', '积分兑换成功'],
  [1, TradeSide.sold, SoldTab.onSale, '下架', '确定下架', '成功下架该商品'],
  [1, TradeSide.sold, SoldTab.off, '上架', '确定上架', '成功上架该商品'],
  [1, TradeSide.sold, SoldTab.off, '销毁', '确定销毁', '成功销毁该商品'],
  [1, TradeSide.sold, SoldTab.finished, '销毁', '确定销毁', '成功销毁该商品'],
])(
  'what was done counts though its answer is lost: %i %i %i %s',
  async (as, bsid, state, button, ok, done) => {
    await openApp('pagesCell/orderlist/index', {
      as,
      query: { bsid, state },
      before(db) {
        Object.assign(userOf(db, 101), { IsJoin: true, JoinLevel: 2 })
        userOf(db, 101).balances.Join_balance = 1000
      },
    })
    // The receipt of goods goes to another call than the other steps, and the loss has to be set
    // on the call in use.
    server.loses(button === '确认收货' ? 'ShopInfo/UpdateOrderOperateInfo' : action)
    // Anchored at both ends, as the texts contain one another: "销毁" would also match "确定销毁", and
    // "确定" would match "确定收款".
    await tap(new RegExp(`^${button}$`))
    await tap(new RegExp(`^${ok}$`))
    await sees(done)
  },
)

test('a seller reads what his sale has earned', async () => {
  await openApp('pagesCell/orderlist/index', {
    as: 101,
    query: { bsid: TradeSide.sold, state: SoldTab.finished },
  })
  await sees('销售利润：20元')
})

test('a listing that an administrator has destroyed is not taken for one that was picked up', async () => {
  await openApp('pagesCell/orderlist/index', {
    as: 101,
    query: { bsid: TradeSide.sold, state: SoldTab.onSale },
  })
  await tap('立即提货')
  // The status changes while the question is open. The listing is no longer on sale either way, so
  // its absence alone mustn't count as a successful pick-up.
  for (const listing of server.db.listings) listing.Status = ListingStatus.destroyed
  await tap('确定提货')
  await sees('商品状态已变化，请刷新后再试')
})

test('an order that is overdue by the server’s clock is cancelled with one call', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101, before: memberAt(11) })
  await tap('立即支付')
  await sees('订单已取消')
  // With the server at 11 o'clock tomorrow the hour to pay is long over. Nobody taps cancel; the
  // open page does it by itself.
  expect([sent(action).length, server.db.trades.at(-1)!.Status]).toEqual([1, TradeStatus.cancelled])
})

test('a cancellation that was carried out unheard is seen in the list', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101, before: memberAt(11) })
  server.loses(action)
  await tap('立即支付')
  // The call has to be out and its loss dealt with before the clock is moved, or the pause would
  // not have begun yet.
  await until(() => expect(sent(action)).toHaveLength(1))
  await settled()
  // Keeps the real function; calling Date.now inside its own replacement would recurse without
  // end.
  const now = Date.now
  // 11 seconds are just over the pause of 10 after which the page tries again.
  vi.spyOn(Date, 'now').mockImplementation(() => now() + 11_000)
  await sees('订单已取消')
  // The second attempt finds the order among the cancelled ones and sends no further cancellation.
  expect(sent(action)).toHaveLength(1)
})

test.each([
  ['that another phone has paid since is left alone', true],
  ['behind twenty younger ones is cancelled', false],
])('an overdue order %s', async (_, isPaid) => {
  const lists = 'StoreInfo/GetStoreMyOrderListInfo'
  await openApp('pages/index/index', {
    as: 101,
    before(db) {
      memberAt(11)(db)
      // Twenty younger orders fill a page of twenty, which pushes the one in question to page 2. A
      // search that stops at the first page would miss it.
      for (let younger = 0; younger < 20; younger++) openTrade(db, userOf(db, 101), db.listings[0]!)
    },
  })
  // The request counts its tabs one higher than BoughtTab does.
  const due = { SType: TradeSide.bought, Type: BoughtTab.due + 1, PageSize: '20', PageIndex: 2 }
  const [order] = server.call<{ OrderList: TradeOrder[] }>(lists, due, 101).OrderList
  const { OrderSn } = order!
  // Paid after the copy was taken, so the page is opened below with an order that still says it is
  // due.
  if (isPaid) server.call(action, { Type: TradeAction.payFromFunds, OrderSn, Pwd }, 101)
  openPage('pagesCell/orderlist/item', { o: JSON.stringify(order) })
  if (!isPaid) return void (await sees('订单已取消'))
  // Waits until the page has asked for the list, as it has to do before it may cancel.
  await until(() => expect(sent(lists)).not.toEqual([]))
  await tap('确认支付')
  await sees('已经支付，切勿重付')
  // No cancellation and no second payment: the payment above was made directly on the backend and
  // isn't counted.
  expect(sent(action)).toEqual([])
})

test('a fast clock ends no order: the list has the server’s time', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101 })
  await sees('立即支付')
  // It leaves the app's clock a day fast, like a wrong phone clock after a reload.
  const ServerTime = new Date(Date.now() + 86_400_000)
  server.answers('StoreInfo/GetCellyuedidan', JSON.stringify({ Result: true, ServerTime }))
  const lists = sent('StoreInfo/GetStoreMyOrderListInfo').length
  await tap('立即支付')
  await until(() => expect(sent('StoreInfo/GetStoreMyOrderListInfo').length).toBeGreaterThan(lists))
  // The countdown still runs, which means that the list's answer has put the clock right again.
  await sees(/^等待付款 \(/)
  expect(sent(action)).toEqual([])
})

test('the day’s last order is paid by WeChat, and the toast says so', async () => {
  await openApp('pagesCell/besell/list', {
    as: 101,
    query: { type: 1, mid: 1, stime: '09:30', etime: '21:00' },
    before(db) {
      memberAt(11)(db)
      db.zones[0]!.Chujixgnum = 1
    },
  })
  await tap('立即下单')
  await sees('本场带货数量已满，请到我的界面支付')
  openPage('pagesCell/orderlist/index')
  await tap('立即支付')
  await tap('确认支付')
  await tap('微信支付')
  await tap('我同意')
  await tap('确认支付 ￥')
  // Keeps back the listings that the page underneath may still ask for, so that their answer
  // arrives after the toast of the payment.
  const answerList = server.holds('StoreInfo/GetCellShopGoodsInfo')
  await tap(/^支付成功$/)
  await sees('微信支付成功，点击待销售')
  answerList()
  await gone('微信支付成功，点击待销售')
  // The late answer must not bring back the older hint about the limit once the toast is gone.
  expect(view()).not.toContain('本场带货数量已满')
  expect(server.db.trades.at(-1)!.Status).toBe(TradeStatus.paid)
  expect(sent('UserInfo/GetWeChatPayInfo')[0]).not.toHaveProperty('MerchId')
})

test('a pick-up needs an address and sends all of it', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101, query: { bsid: 0, state: 1 } })
  await tap('立即提货')
  await tap('确认提货')
  // The first tap comes without an address and must be stopped before anything is sent.
  expect(sent(action)).toEqual([])
  await tap('添加收货地址')
  await tap('梁溪路28号')
  // The button's text changes once an address is chosen; confirming before that would meet the
  // same refusal again.
  await sees('修改收货地址')
  await tap('确认提货')
  await sees('提货成功，请等商家发货')
  // City stands for the parts that the user didn't tap on himself: the request carries the whole
  // address and not just the line shown.
  expect(sent(action)).toMatchObject([{ Type: TradeAction.pickUp, City: '无锡市', Address: '梁溪路28号' }])
})

test('after its pick-up an order is opened from its card, with the parcel', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101, query: { bsid: 0, state: 1 } })
  await tap('待收货')
  await sees('物流单号')
  await sees('确认收货')
})

test('the defaults of a refusal make nobody a non-member', async () => {
  await openApp('pagesCell/orderlist/index', { as: 101, before: memberAt(11) })
  await sees('立即支付')
  // Refused after the user was already shown as a member, so the answer could overwrite good data.
  server.refuses('StoreInfo/GetStoreMyOrderListInfo', '')
  await tap('已完成')
  await sees('暂无订单')
  // The tab has to lead to the orders as before, in spite of the refusal in between.
  await tap('抢发货')
  await sees('积分抢发')
})

test('the owner saves his zones; a refused save keeps the page', async () => {
  await openApp('pagesCell/specialarea/specialarea', { as: 1 })
  // Emptying a field makes the save fail on the page. The entry that follows would be impossible
  // if the page had closed.
  await type('输入初级每场每人限购次数', '')
  await tap('确定保存')
  await sees('请输入初级每场每人限购次数')
  await type('输入初级每场每人限购次数', '5')
  await tap('确定保存')
  // Checks fields of other levels too, since the save must not drop what the user didn't touch. An
  // array is compared with its length, so exactly one zone is expected.
  await until(() =>
    expect(server.db.zones).toMatchObject([{ Chujixgnum: 5, Iszhongji: 1, Gaojiyyprice: 50 }]),
  )
})
