/*
 * Drives the parcel page as a customer would, by tapping and typing what is on the screen, then
 * checks the texts shown, the requests sent and the test server's data. The form helpers build on
 * each other: one describes the parcel, the next adds the carrier, and the wallet helper finishes
 * a payment sheet that is already open. New waybills are recognised by the recipient's name, which
 * reaches the form through the page's query. Server faults and phone answers are queued, so they
 * have to be set before the tap that uses them.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { PayType } from '@/api/orders'
import { goBack } from '@/framework/navigation'
import { overlay } from '@/framework/toast'
import { isInstalled } from '@/phone/apps'
import { findPosition } from '@/phone/location'
import { watchVideo } from '@/phone/video'
import { momentOn } from '@/rules/calendar'
import { settle } from '~backend/orders/orderBook'
import { cancel } from '~backend/orders/refunds'
import {
  arrives,
  closePaySheet,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  sees,
  sent,
  server,
  settled,
  signInHere,
  storedUnder,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import { calls, next } from '~test/phone'

// Undone after each test, even a failed one, so that a faked date can't reach the next test.
afterEach(() => void vi.useRealTimers())

const buyer = 101
const level = 'zadadoz/getkuaidilevel'
/**
 * The keys double as query parameters of the page. The province differs from the sender's, which
 * makes the parcel an interprovincial one.
 */
const recipient = {
  RealName: '钱多多',
  Mobile: '13800001111',
  Province: '浙江省',
  City: '杭州市',
  Area: '西湖区',
  Address: '文三路1号',
}
/**
 * Read from the database at every call, so the same expression can be checked before and after a
 * step.
 */
const newWaybills = () => server.db.waybills.filter(({ receiver }) => receiver === recipient.RealName)
const wallet = () => server.user(buyer).balances.Credit_balance

/** One kilogram to another province by 顺丰: 16.8 yuan. */
async function fillForm() {
  await describeParcel()
  await tap('快递公司')
  await tap('顺丰')
  // Waits until the sheet has closed, or the next tap could meet it still open.
  await gone('选择快递公司')
}

/**
 * Stops before a carrier is chosen, for tests that look at the quotes themselves. `before` is
 * handed to `openApp` to prepare the server.
 */
async function describeParcel(before?: () => void) {
  const query = { jkd: 1, ...recipient, OrderSn: 'SH1' }
  await openApp('pagesKuaidi/index/index', { as: buyer, query, before })
  await tap('地址簿')
  await arrives('pagesMember/address/list')
  // Relies on the buyer having an address in 江苏省 in the test data.
  await tap(
    server.db.addresses.find(({ UserId, Province }) => UserId === buyer && Province === '江苏省')!.Address,
  )
  await tap('物品信息')
  await tap('文件')
  await type('请输入', '1')
  await tap('确定')
}

/**
 * Needs the payment sheet to be open, and ends on the success page; a test that goes on with the
 * form has to go back first.
 */
async function payFromWallet() {
  await tap('余额支付')
  await tap('确认支付')
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
}

test('a parcel follows the correction and the deletion of its own entry in the address book, not of another', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer })
  await tap('地址簿')
  await tap('梁溪路28号')
  // In the first row another entry than the chosen one is corrected, so the sender stays as it
  // was. In the second the sender's own entry changes, and the sender has to follow although the
  // book was opened from the recipient's side.
  for (const [side, entry, corrected, shown] of [
    [0, 0, '柚香苑4幢', '梁溪路28号'],
    [1, 1, '梁溪路30号', '梁溪路30号'], // the sender's, in the book that was opened for the recipient
  ] as const) {
    await tap('地址簿', side)
    await tap('编辑林小柚', entry)
    await type('请输入详细地址', corrected)
    await tap('保存')
    await arrives('pagesMember/address/list')
    await pressBack()
    await arrives('pagesKuaidi/index/index')
    await sees(shown)
  }
  await tap('地址簿')
  await tap('编辑林小柚', 1)
  // The correction is reported as a network problem, yet the form must show 梁溪路32号 afterwards: it
  // can't depend on the answer to the save.
  server.loses('UserInfo/UpdateMemberAddress')
  await type('请输入详细地址', '梁溪路32号')
  await tap('保存')
  await sees(/网络/)
  await pressBack()
  await pressBack()
  await sees('梁溪路32号')
  await tap('地址簿')
  await tap('编辑林小柚', 1)
  await tap('删除地址')
  await arrives('pagesMember/address/list')
  await pressBack()
  // With its entry deleted the sender is empty again, and the side shows its prompt.
  await sees('寄件信息')
})

test('an address that is made in the book fills the side that it was opened for', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { jkd: 1, ...recipient } })
  await tap('地址簿')
  await tap('新建寄件地址')
  await type('试试粘贴', '赵一鸣 13800002222 江苏省无锡市梁溪区中山路1号')
  await tap('识别')
  await tap('保存')
  await arrives('pagesMember/address/list')
  await pressBack()
  await sees(/赵一鸣.*中山路1号/)
  await sees(/钱多多/)
})

test('a parcel keeps its same-city address while the other address book changes', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 2 } })
  const region = { province: '江苏省', city: '无锡市', district: '滨湖区', latitude: 31.5, longitude: 120.2 }
  const here = { ...region, name: '', address: '', street: '太湖大道100号' }
  // Queued a second time below, since both the opening of the tab and '定位' look up a position.
  next(findPosition, here)
  await tap('去开通位置')
  await tap('允许')
  await tap('收件信息')
  next(findPosition, here)
  await tap('定位')
  await tap('新建同城地址', 1)
  await sees(/太湖大道100号/)
  await tap('地址簿', 1)
  await tap('编辑林小柚')
  await tap('删除地址')
  await arrives('pagesMember/address/list')
  await pressBack()
  // The address is on the screen already, so without this wait the check could pass before a late
  // change had removed it.
  await settled()
  await sees(/太湖大道100号/)
})

test('an insured parcel is ordered once and paid once', async () => {
  await fillForm()
  const before = wallet()
  await tap('保价')
  await type('实际货物价值', '1000')
  await tap(/^保价$/, 1)
  // The premium of 7 is added to the freight of 16.8, which makes the 23.8 that leave the wallet
  // below.
  await sees('价值1000元，保费7元')
  // Two quick taps must still give a single waybill.
  await tapTwice('立即下单')
  await payFromWallet()
  expect(newWaybills()).toMatchObject([{ freightInsured: 7, typeCode: '1' }])
  expect(wallet()).toBeCloseTo(before - 23.8)
  goBack()
  // After the payment the old choice of carrier no longer counts, so this tap is stopped before it
  // can order the same parcel again.
  await tap('立即下单')
  await sees('请重新选择快递公司')
  expect(newWaybills()).toHaveLength(1)
})

test('carriers, details, order and freight query name one price, and its parts add up to it', async () => {
  await describeParcel(() => void server.db.waybills.splice(0)) // so this is the first order
  await tap('快递公司')
  await sees(/运费 ￥14\.56\s*原价30\.55/)
  await tap('顺丰')
  await gone('选择快递公司')
  await tap('保价')
  await type('实际货物价值', '1000')
  await tap(/^保价$/, 1)
  await tap('明细')
  // 30.55 - 13.75 - 2.24 = 14.56, the price in the carrier list; the premium of 7 makes it 21.56.
  await sees(/运费原价\s*￥30\.55\s*平台折扣\s*-￥13\.75\s*首单优惠\s*-￥2\.24\s*保价费\s*￥7/)
  await sees('￥21.56')
  await tap('明细')
  await gone('运费明细')
  await tap('查运费')
  await tap('查快递')
  await sees(/运费 ￥14\.56\s*原价30\.55\s*会员价\s*￥14\.46/)
})

test.each([
  ['lost', () => server.fails(level), '没有获取到价格'],
  ['refused', () => server.refuses(level, '系统繁忙'), '系统繁忙'],
])('no price is quoted while it is %s whether the first-order discount applies', async (_, miss, told) => {
  // The fault is set twice because the level is asked for twice: when the page opens, and again
  // together with the prices as long as it is unknown. The third request succeeds, and the quote
  // is 16.8, without the first-order discount.
  await describeParcel(miss)
  miss()
  await tap('快递公司')
  await sees(told)
  await tap('快递公司')
  await tap('顺丰')
  await sees('16.8')
})

// A refusal without a message counts as an answer here, unlike the lost and refused ones above. No
// earlier order is known from it, so the discount applies.
test('a new customer, of whom the server has nothing to tell, is quoted the first-order price', async () => {
  await describeParcel(() => server.answers(level, '{"Result":false}'))
  await tap('快递公司')
  await sees(/运费 ￥14\.56/)
})

test('a parcel that changed after its quote is not ordered', async () => {
  await fillForm()
  await tap('物品信息')
  // The size belongs to the terms of a quote, so changing it after the choice makes the chosen
  // carrier invalid.
  await type('长(CM)', '80')
  await tap('关闭')
  await tap('立即下单')
  await sees('请重新选择快递公司')
  expect(sent('zadadoz/insertorder')).toEqual([])
})

test('a parcel whose order was cancelled is not ordered anew for a pickup that is over', async () => {
  // Only the date is faked. Real timers keep running, as the waits of the page and of the test
  // need them.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(momentOn(Date.now(), 8 * 60))
  await fillForm()
  await tap('预约取件时间')
  await tap('09:00-11:00')
  await tap('立即下单')
  await closePaySheet()
  vi.setSystemTime(momentOn(Date.now(), 12 * 60))
  // At 12:00 the pickup from 09:00 has begun, but the waybill exists and can still be paid. Only
  // when its order is cancelled would a new one be needed, and that is refused for the passed
  // time.
  await tap('继续支付')
  await closePaySheet()
  const [order] = server.db.orders.filter(({ OrderSn }) => OrderSn === newWaybills()[0]!.OrderSn)
  cancel(server.db, order!, '')
  await tap('继续支付')
  await sees('预约时间已过，请重新选择取件时间')
  expect(newWaybills()).toHaveLength(1)
})

test('a parcel that a friend has paid is not ordered again by the next tap', async () => {
  await fillForm()
  await tap('立即下单')
  await tap('余额支付')
  const [order] = server.db.orders.filter(({ OrderSn }) => OrderSn === newWaybills()[0]!.OrderSn)
  // Another user pays while the sheet is open, so the page learns of it only when the buyer
  // confirms.
  settle(server.db, order!, server.user(105), PayType.balance)
  await tap('确认支付')
  await sees('已经支付，切勿重付')
  await tap('立即下单')
  await sees('请重新选择快递公司')
  expect(newWaybills()).toHaveLength(1)
})

test('a lost answer leads to the same waybill, and an edit drops its payment', async () => {
  await fillForm()
  // The waybill is made but its answer is lost, and the lookup that follows fails as well. The
  // second tap must find that waybill instead of sending another, hence the count of one.
  server.loses('zadadoz/insertorder')
  server.passes('zadadoz/searchorder')
  server.fails('zadadoz/searchorder')
  await tap('立即下单')
  await sees('没有收到下单结果')
  await tap('立即下单')
  await sees('请选择支付方式')
  expect(newWaybills()).toHaveLength(1)
  await tap('关闭')
  await gone('请选择支付方式')
  await sees('继续支付')
  await tap('备注')
  await type('捎句话', '带文件封')
  await tap('确定')
  // The remark is part of the order, so the button no longer offers to pay the waybill made
  // without it.
  await sees('立即下单')
})

test('a tap on the open tab leaves the unpaid waybill to its list', async () => {
  await fillForm()
  await tap('立即下单')
  await sees('请选择支付方式')
  await tap('关闭')
  await sees('继续支付')
  await tap('寄快递(上门)')
  await sees('请到查运单处支付')
  await tap('立即下单')
  await sees('请选择支付方式')
  // Two are right here: the first waybill was left to the list, and the form then orders a new
  // one.
  expect(newWaybills()).toHaveLength(2)
})

test('a lost order is found although the server’s clock is hours behind', async () => {
  await fillForm()
  // Three hours behind, the creation time looks far too old beside the device's clock. The waybill
  // is found because its age by the server's clock is compared with the time since sending.
  server.db.now = () => Date.now() - 3 * 3_600_000
  server.loses('zadadoz/insertorder')
  await tap('立即下单')
  await sees('请选择支付方式')
  expect(newWaybills()).toHaveLength(1)
})

test('a payment in the mini program leads to the list, from the form and from the list itself', async () => {
  await fillForm()
  server.db.miniPay = true
  // The first round orders and pays from the form and ends in the list; the second starts there
  // with a waybill that is still unpaid.
  for (const button of ['立即下单', '立即支付']) {
    await tap(button)
    await tap('确认支付')
    await tap('付款成功，返回')
    await tap('查看订单')
    await gone('支付成功')
    expect(overlay.toast).toBeUndefined() // nothing is left to be paid
  }
  await sees('等待快递员揽收')
  await gone('订单待支付')
})

test('points count as claimed only after the whole video', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 4 } })
  await tap('已签收')
  await gone('快递运输中')
  const points = () => server.user(buyer).balances.Join_balance
  const before = points()
  // Leaving the video early must neither credit points nor use up the claim: the second round
  // needs the button again, and the sum below allows for one credit.
  for (const [outcome, toast] of [
    ['left', '中途退出，无法领取绿色积分！'],
    ['ended', '已经领取'],
  ] as const) {
    next(watchVideo, outcome)
    await tap('领取积分')
    await tap('确定')
    await sees(toast)
  }
  await gone('领取积分')
  expect(points()).toBeCloseTo(before + 17.47) // the waybill's price
})

test('the station tab asks for the location until it is granted, and takes the sender’s region from it', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 2 } })
  await tap('去开通位置')
  await tap('拒绝')
  // A refusal is remembered as -1, and tapping again must still be able to ask.
  await until(() => expect(storedUnder('LOCATION')).toBe(-1))
  const region = { province: '江苏省', city: '无锡市', district: '滨湖区' }
  next(findPosition, { ...region, name: '', address: '', street: '', latitude: 31.5, longitude: 120.2 })
  await tap('去开通位置')
  await tap('允许')
  // Exactly one lookup, so the refused attempt made none. It is awaited because the freight query
  // takes its region from the result.
  await until(() => expect(calls(findPosition)).toHaveLength(1))
  await tap('查运费')
  await sees('江苏省-无锡市-滨湖区')
})

test.each(['地址簿', '收件信息', '立即下单'])(
  'a visitor who taps "%s" signs in, and is back on the filled form',
  async (button) => {
    next(isInstalled, false)
    await openApp('pagesKuaidi/index/index', { query: { type: 3, shareid: 123 }, outside: true })
    await tap('收件信息')
    await tap(/无锡仓/)
    await tap('物品信息')
    await tap('文件')
    await type('请输入', '2')
    await tap('确定')
    // The recipient's side is already filled with the warehouse, so this case taps the side that
    // is still empty.
    await tap(button === '收件信息' ? '寄件信息' : button)
    await arrives('pagesMember/index/login')
    await signInHere()
    await arrives('pagesKuaidi/index/index')
    await sees('文件/2公斤')
    await sees(/无锡仓/)
  },
)

test('a refused order keeps the form', async () => {
  await fillForm()
  server.refuses('zadadoz/insertorder', '请先补缴差价')
  await tap('立即下单')
  await sees('请先补缴差价')
  // The refusal leads to the list, whose tabs show here. Back on the form, the order goes through
  // without anything being entered or chosen again.
  await sees('待揽件')
  await tap('寄快递(上门)')
  await tap('立即下单')
  await sees('请选择支付方式')
})

test('an overweight difference is asked under the waybill and paid under its own number', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 4 } })
  const { OrderSn, diffOrderSn, diffPrice } = server.db.waybills.find((one) => one.diffPrice)!
  const before = wallet()
  await tap('补差价')
  // Waits for the filtered list, so that the next tap can't hit a waybill from the list before it.
  await gone('订单待支付')
  await tap('支付差价')
  await payFromWallet()
  // The payment state is asked with the waybill's number, while the wallet is charged under that
  // of the difference.
  expect(sent('ShopInfo/GetMyOrderClickPayInfo')[0]).toMatchObject({ OrderSn })
  expect(sent('UserInfo/GetBalancePayInfo')).toMatchObject([{ OrderId: diffOrderSn }])
  expect(wallet()).toBeCloseTo(before - diffPrice)
  goBack()
  await sees('暂无运单')
})

test('a parcel that is weighed again after the list was loaded is paid only once its new price shows', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 4 } })
  const waybill = server.db.waybills.find((one) => one.diffPrice)!
  await tap('补差价')
  await gone('订单待支付')
  await sees('支付差价')
  // A copy with its own number and price stands in for the second weighing; the earlier order
  // stays in the database, so paying that one would be noticed.
  const again = { ...server.db.orders.find(({ OrderSn }) => OrderSn === waybill.diffOrderSn)! }
  server.db.orders.push(Object.assign(again, { Id: 99_001, OrderSn: 'KD99001', Price: 77 }))
  Object.assign(waybill, { diffPrice: 77, diffOrderSn: again.OrderSn })
  // The first tap only reports the change; the sheet opens at the second, with 77 as the amount.
  await tap('支付差价')
  await sees('差价有变动，请核对后再支付')
  await tap('支付差价')
  await sees('确认支付 ￥77')
  await payFromWallet()
  expect(sent('UserInfo/GetBalancePayInfo')).toMatchObject([{ OrderId: 'KD99001' }])
})

test('a payment state without an amount asks for the price of the waybill', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 4 } })
  const { Price } = server.db.orders.find(({ kind, Status }) => kind === 'waybill' && Status === 0)!
  // This answer says unpaid but names no price, so the amount has to come from the waybill.
  server.answers('ShopInfo/GetMyOrderClickPayInfo', '{"Result":true,"Status":0}')
  await tap('立即支付')
  await sees(`确认支付 ￥${Price}`)
})

test('a cancellation whose answer is lost still ends in the list', async () => {
  await openApp('pagesKuaidi/index/index', { as: buyer, query: { type: 4 } })
  await tap('撤销运单')
  await tap('重复下单了')
  server.loses('zadadoz/chexiaokddan')
  await tapTwice('确定取消')
  await sees('订单取消成功')
  // Matching against an array also checks its length: two taps on the button and a lost answer
  // must still leave one request.
  await until(() => expect(sent('zadadoz/chexiaokddan')).toMatchObject([{ closereason: '重复下单了' }]))
  await sees('已取消完成退款')
  await gone('订单待支付')
})
