/*
 * Plays user 101 through the farm's pages: collecting the day's egg, selling, buying, parcels, the
 * order list and subscriptions. Each test opens one page against a test server, arranges how the
 * next video or request turns out, taps buttons by their visible text, and then checks the screen,
 * the server's data or the requests it was sent. An arrangement has to come before the tap that
 * uses it. Most sums start from a basket of 120 eggs.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  arrives,
  gone,
  openApp,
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
import { next } from '~test/phone'
import { byId } from '~backend/core/db'
import { addRecord, basketOf } from '~backend/farm/eggRecords'
import { EggMove, EggOperation, EggTab } from '@/api/farm'
import { watchVideo } from '@/phone/video'
import { openMiniProgram } from '@/phone/weixin'
import { dayLength } from '@/rules/dates'

// The midnight test moves Date a day ahead; without this reset the tests after it would run at
// that time too.
afterEach(() => void vi.useRealTimers())

const sale = { Type: EggMove.sold, Title: '鸡蛋售卖', eggs: 30, price: 0.65 }
const basket = () => basketOf(server.db, server.user(101))

test("the day's egg needs the whole video, and a bubble goes once its task is done", async () => {
  await openApp('pagesChi/index/index', { as: 101 })
  await sees('已攒 120')
  next(watchVideo, 'left')
  await tap('点击领取鸡蛋')
  await sees('中途退出，请重新观看！')
  next(watchVideo, 'ended')
  await tapTwice('点击领取鸡蛋')
  await sees('已攒 121')
  // One request in all: the video that was left sent none, and the double tap after the finished
  // one sent no second.
  expect(sent('UserInfo/GetNongLinQuInfo')).toHaveLength(1)

  next(openMiniProgram, 'psuccess')
  server.call('Backstage/Program', { path: '/pages/cps/index?isad=7&type=1', outcome: 'psuccess' }, 101)
  await tap('饲料10克')
  await tap('看视频领取')
  await gone('饲料10克')
})

test("over midnight, yesterday's egg doesn't stand for today's", async () => {
  await openApp('pagesChi/index/index', { as: 101 })
  async function collect() {
    next(watchVideo, 'ended')
    await tap('小鸡')
  }
  await collect()
  await sees('已攒 121')
  await settled() // a late answer would bring the old time
  const now = Date.now()
  // Only Date is replaced. Timers such as setTimeout stay real, so whatever waits on them still
  // goes on.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(now + dayLength)
  await collect()
  await sees('已攒 122')
})

test('a sale whose answer is lost is found in the orders, not sent again', async () => {
  await openApp('pagesChi/sellstore/sellstore', { as: 101 })
  await type('输入售卖数量', '30')
  await tap('已阅读并同意')
  // Just the answer is lost, the sale itself is booked: the basket falls from 120 to 90 further
  // down, and a second sale would have taken it to 60.
  server.loses('UserInfo/GetSellJidanInfo')
  await tap('提交出售')
  await tap('确定')
  await arrives('pagesChi/orderlist/orderlist')
  expect(basket()).toBe(90)
  await sees('0.65元/枚')
  server.loses('ShopInfo/UpdateJdOrderInfo')
  await tap('取消出售')
  await tap('确定')
  await sees('订单取消成功')
  expect(basket()).toBe(120)
  await settled()
  const { LogNo } = server.db.eggRecords.at(-1)!
  server.loses('ShopInfo/UpdateJdOrderInfo')
  await tap('删除')
  await tap('确定')
  await sees('订单取消成功')
  // The text before it is the same for a cancellation and a deletion, so only the vanished number
  // proves that the order was deleted.
  await gone(LogNo)
})

test.each([
  ['a deletion that never arrives', '删除', '网络连接失败'],
  ['a cancellation that arrives late', '取消出售', '订单取消成功'],
])('%s is looked for in its own tab, whichever is open by then', async (_, button, told) => {
  const operate = 'ShopInfo/UpdateJdOrderInfo'
  await openApp('pagesChi/orderlist/orderlist', {
    as: 101,
    query: { type: EggTab.sold },
    // The deletion row needs a sale that is already cancelled, the cancellation row one that still
    // stands.
    before: (db) => void addRecord(db, byId(db.users, 101)!, { ...sale, cancelled: button === '删除' }),
  })
  server.fails(operate)
  await tap(button)
  // Holds back the answer to the order list until look() is called, which leaves time to change
  // the tab while the page is still looking for the outcome.
  const look = server.holds('UserInfo/GetJidanOrderlistInfo')
  await tap('确定')
  await tap('我购买的')
  const OrderSn = server.db.eggRecords.at(-1)!.LogNo
  // The late cancellation reaches the server before the held list is released, so the page finds
  // it done. The deletion is never carried out, so that row ends with the network error.
  if (button !== '删除') server.call(operate, { Type: EggOperation.cancelSale, OrderSn }, 101)
  look()
  await sees(told)
})

test('a farm state without its counts still opens the farm', async () => {
  await openApp('pagesChi/index/index', {
    as: 101,
    before: () => server.answers('UserInfo/GetChiJiInfo', '{"Result":false,"DayLinNum":1,"JidanNum":365}'),
  })
  await sees('点击领取鸡蛋')
})

test('among the collected eggs a parcel shows its other count first', async () => {
  const sent = { LogNo: 'DL1', Type: 4, Status: 1, CreateTime: '2026-05-01', Money: 40, FinallyMoney: 35 }
  await openApp('pagesChi/orderlist/orderlist', {
    as: 101,
    query: { type: EggTab.collected },
    before: () => server.answers('UserInfo/GetJidanOrderlistInfo', JSON.stringify({ marketList: [sent] })),
  })
  await sees('鸡蛋打包发货')
  // Compares the whole text and not two separate pieces, because the order is the point:
  // FinallyMoney 35 comes before Money 40.
  expect(view()).toContain('-35 -40')
})

test('a parcel is ordered once, also when its payment could not be opened', async () => {
  await openApp('pagesChi/dispatch/dispatch', { as: 101 })
  await tap('礼盒包装')
  server.refuses('ShopInfo/GetMyOrderClickPayInfo', '系统繁忙')
  await tapTwice('确定下单')
  await sees('系统繁忙')
  await tap('确定下单')
  await sees('请选择支付方式')
  // Three taps, one order: the double tap counts once, and the tap after the refused payment goes
  // on with the order already made.
  expect(sent('ShopInfo/GetBuyOrderInfo')).toHaveLength(1)
  expect(server.db.orders.at(-1)).toMatchObject({ kind: 'eggDispatch', Price: 17, DispatchPrice: 11 })
  // 40 of the 120 eggs went into the parcel; a second order would have taken 40 more.
  expect(basket()).toBe(80)
})

test('buying from an offer makes one order at its price', async () => {
  await openApp('pagesChi/market/market', { as: 101 })
  await tap('立即购买')
  await type('输入购买数量', '60')
  await tap('已阅读并同意')
  // 60 eggs at 0.58 make 34.8, so the odd 34.8005 shows that the page prints the amount it was
  // answered and not its own product.
  server.answers('ShopInfo/GetMyOrderClickPayInfo', '{"Result":true,"Status":0,"Amount":34.8005}')
  await tapTwice('提交购买')
  await sees('￥34.8005')
  // toMatchObject on an array also checks its length, so a second purchase from the double tap
  // would fail here.
  await until(() => expect(sent('UserInfo/GetBuyJidanInfo')).toMatchObject([{ Num: '60', Price: 0.58 }]))
})

test('who is refused the state of a farm that he hasn’t yet can begin one', async () => {
  const refuse = () => server.refuses('UserInfo/GetChiJiInfo', '您还没有农场')
  await openApp('pagesChi/addChi/addChi', { as: 101, before: refuse })
  await type('输入订购数量', '2')
  await tap('已阅读并同意')
  // Arranged a second time, so that asking for the state again after the tap is refused like the
  // first time.
  refuse()
  await tap('支付400元完成订购')
  await sees('陈店长-邀请您加入消费商')
})

test('a subscription names the inviter that the user confirmed', async () => {
  await openApp('pagesChi/addChi/addChi', { as: 101 })
  await type('输入订购数量', '2')
  await tap('已阅读并同意')
  await tap('支付400元完成订购')
  await sees('陈店长-邀请您加入消费商')
  await tap('确定')
  await sees('请选择支付方式')
  expect(sent('UserInfo/GetJoinNongInfo')).toEqual([{ UserId: 101, ShareId: 123, Num: '2' }])

  // Somebody else is named before it is paid.
  await tap('关闭')
  await gone('请选择支付方式')
  await tap('支付400元完成订购')
  await type('邀请人的手机号/邀请码', '13900000104')
  await sees(/周合伙人/)
  await tap('确定')
  await sees('请选择支付方式')
  // The first request stays in the list; the changed inviter has to bring a second one with the
  // new ShareId.
  expect(sent('UserInfo/GetJoinNongInfo')).toMatchObject([{ ShareId: 123 }, { ShareId: 104 }])
})
