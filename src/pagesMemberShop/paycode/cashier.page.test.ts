/*
 * Drives the cashier pages in the running app against a test server: paying a bill, collecting by
 * member code, showing codes and posters, and editing the cashier's settings. Tests open the app
 * as a given user, work it by the texts on screen, and then check the screen, the requests sent or
 * the server's records. What the scanner or album returns is queued with `next`, and lost, refused
 * or held answers are arranged on `server`, so both must be set before the tap that meets them.
 */
import { expect, test } from 'vitest'
import { PayType } from '@/api/orders'
import { cashierOf } from '~backend/cashier/cashierRecords'
import { settle } from '~backend/orders/orderBook'
import { writeToAlbum } from '@/phone/camera'
import { readCode, openScanner } from '@/phone/scanner'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import { calls, next } from '~test/phone'
import { openPage } from '@/framework/navigation'
import { networkLost } from '@/utils/httpClient'

const cashier = 'pagesMemberShop/paycode/payment'
const settings = 'ShopInfo/GetEntityBasicDateInfo'
const saveSettings = 'ShopInfo/UpdateEntityCashierBasicSetInfo'

/**
 * Taps one key per character, so deleting needs a `tap` of its own. Waiting for the keypad named
 * by `within` keeps the first digit from being tapped too early.
 */
async function keys(text: string, within = '金额键盘') {
  await sees(within)
  for (const key of text) await tap(key)
}
/**
 * Both keypads have digit keys, so the amount keypad must be gone before the password is typed.
 */
async function payPassword(digits = '123456') {
  await gone('金额键盘')
  await keys(digits, '请输入支付密码')
}
const bills = () => server.db.orders.filter(({ kind, MerchId }) => kind === 'storePayment' && MerchId === 25)
/**
 * A copy, so that balances noted before a payment don't change with the record.
 */
const balances = (Id: number) => ({ ...server.user(Id).balances })
const memberCode = (MerchId = 25) =>
  server.call<{ PaymentCode: string }>('PayInfo/PayObtain', { MerchId }, 101).PaymentCode

test('a bill with an exempt part and funds is ordered once and paid to the fen', async () => {
  await openApp(cashier, { as: 123, query: { mid: 25 }, outside: true })
  const before = balances(123)
  await keys('100')
  await tap('点击输入不参与优惠金额')
  await gone('金额键盘')
  await tap('请与服务员确认')
  await keys('30')
  await sees('赠送：3.5元')
  await tap('使用消费金')
  // Neither the double tap nor closing the choice of payment and tapping again may make a second
  // order.
  await tapTwice('付款')
  await sees('请选择支付方式')
  await tap('关闭')
  await tap('付款')
  await tap('余额支付')
  await tap(/^(确认|立即)支付/)
  await payPassword()
  await arrives('pagesCart/pay/paysuccess')
  // Of 100, 70 is eligible. Funds pay 10% of that, 7, which leaves 93; the subsidy of 3.5 is 5% of
  // it.
  expect(bills()).toMatchObject([{ OrderSn: query()?.oid, Price: 93, DeductCredit4: 7 }])
  expect(balances(123)).toMatchObject({
    Credit_balance: before.Credit_balance - 93,
    Frozen_balance: before.Frozen_balance - 7,
    SDevote_integral: before.SDevote_integral + 3.5,
  })
})

test('a total below its exempt part is not ordered, and one over the limit is cut', async () => {
  await openApp(cashier, { as: 101, query: { mid: 25 } })
  await keys('60000')
  await sees('支付金额超过5万,请重输')
  await tap('点击输入不参与优惠金额')
  await tap('请与服务员确认')
  await keys('9000')
  await tap('消费总额')
  // The 60000 was cut to 50000, so deleting one digit leaves 5000. That is below the exempt 9000,
  // the eligible part turns negative, and `check` stops the payment before an order is sent.
  await tap('删除')
  await tap('付款')
  await sees('不优惠金额大于消费金额')
  expect(sent('StoreInfo/Payment')).toEqual([])
})

test('a bill that funds cover wholly needs the right pay password', async () => {
  const FrozenFree = '[{"money":"1","persent":"100"}]'
  await openApp(cashier, {
    as: 101,
    query: { mid: 25 },
    before: (db) => Object.assign(cashierOf(db, 25)!, { FrozenFree }),
  })
  // The tier of 100% lets funds pay all 45, so `PayMoner` is 0 and the order goes out only with
  // the password. A wrong one is refused inside the dialog, which stays open for the next try.
  await keys('45')
  await tap('使用消费金')
  await tap('付款')
  await payPassword('111111')
  await sees('支付密码不正确')
  expect(bills()).toEqual([])
  await payPassword()
  await arrives('pagesCart/pay/paysuccess')
  expect(balances(101).Frozen_balance).toBe(755)
})

test('a bill that funds have paid unheard is not paid again without a question', async () => {
  const FrozenFree = '[{"money":"1","persent":"100"}]'
  await openApp(cashier, {
    as: 101,
    query: { mid: 25 },
    before: (db) => Object.assign(cashierOf(db, 25)!, { FrozenFree }),
  })
  await keys('500')
  await tap('使用消费金')
  await tap('付款')
  // Set only now because the order is sent with the password, not by the tap on 付款. The server
  // still books it: funds of 800 drop to 300, though the page never hears of it.
  server.loses('StoreInfo/Payment')
  await payPassword()
  await arrives('pagesOrder/index/index')
  await pressBack()
  await arrives(cashier)
  await sees(/300元/) // what the funds still hold pays a part
  await tap('付款')
  // With 300 left in the funds, 200 of the 500 would now be payable, so this is no longer a bill
  // that funds cover. The question still comes because the unclear order is remembered by
  // merchant, total and exempt part, not by what is left to pay.
  await sees('上次下单没有收到结果')
  await tap('查看订单')
  await arrives('pagesOrder/index/index')
  expect([bills().length, balances(101).Frozen_balance]).toEqual([1, 300])
})

test('a deduction that the merchant has lowered meanwhile is refused and shown anew', async () => {
  await openApp(cashier, { as: 101, query: { mid: 25 } })
  await keys('200')
  await tap('使用消费金')
  await sees('180元')
  // Changed behind the page's back: it still signs a deduction of 20, while 5% of 200 allows 10.
  // The refusal makes the page reload the cashier, which then shows 190.
  cashierOf(server.db, 25)!.FrozenFree = '[{"money":"100","persent":"5"}]'
  await tap('付款')
  await sees('优惠有变动')
  await sees('190元')
  expect(bills()).toEqual([])
})

test('a newcomer to the scheme names an inviter and gets the green package', async () => {
  await openApp(cashier, { as: 101, query: { mid: 900 } })
  await keys('300')
  await tap('付款')
  await type('邀请人的手机号/邀请码', '800000105')
  await sees('吴代理邀请您加入柚商')
  await tap('确定')
  await sees('本次消费可以免费获得绿色套餐一份')
  await tap('我知道了')
  // Giving the green package only puts it into the bill and shows a notice; `settlePackage`
  // returns false, so the order needs a second tap.
  await tap('付款')
  await sees('请选择支付方式')
  const order = server.db.orders.at(-1)!
  expect(order).toMatchObject({ Price: 300, subject: 1 })
  // Read after ordering and just before `settle`, so the difference is what settling alone adds.
  const before = balances(101).Join_balance
  settle(server.db, order, server.user(101), PayType.wechat)
  expect(balances(101).Join_balance).toBe(before + 1990)
})

test('a member code pays once, also when the answer is lost; a foreign one not at all', async () => {
  await openApp('pagesMemberShop/paycode/gethering', { as: 25, query: { mid: 25 } })
  const before = balances(101)
  await keys('80')
  await sees('支出补贴：4元')
  next(openScanner, memberCode(900))
  await tap('扫码收款')
  await tap('允许')
  await sees('这不是本店的会员码')

  // Kept in a constant because the same code is scanned twice: the first scan charges the member
  // though its answer is lost, the second must be turned down.
  const code = memberCode()
  next(openScanner, code)
  server.loses('StoreInfo/Receivables')
  await tap('扫码收款')
  await arrives('pagesOrder/sindex/index')
  await pressBack()
  await arrives('pagesMemberShop/paycode/gethering')
  next(openScanner, code)
  await tap('扫码收款')
  await sees('该付款码已经付款')
  expect(bills()).toHaveLength(1)
  expect(balances(101).Credit_balance).toBeCloseTo(before.Credit_balance - 80)

  // A canned success that carries no order number; the page must still report it and allow the
  // next collection.
  server.answers('StoreInfo/Receivables', JSON.stringify({ Result: true, Info: '会员卡已扣款' }))
  next(openScanner, memberCode())
  await tap('扫码收款')
  await sees('会员卡已扣款')
  await tap('继续收款')
  await keys('80')
  next(openScanner, memberCode())
  await tap('扫码收款')
  await sees('已收款￥80')
  await tap('查看订单')
  await arrives('pagesOrder/sindex/item')
  // The canned answer booked nothing, so the second bill is the one from the last scan.
  await sees(bills()[1]!.OrderSn)
})

test('a used member code gives way to the success page, though a renewal comes first', async () => {
  await openApp('pagesMemberShop/paycode/index', { as: 101, query: { mid: 25 } })
  await tap('[查看数字]')
  await sees(server.db.memberCodes[0]!.PaymentCode)
  const renewal = await sees('更新会员码')
  // An order number on the code marks it as used.
  server.db.memberCodes[0]!.OrderSn = server.db.orders.find(({ kind }) => kind === 'storePayment')!.OrderSn
  renewal.click() // at once: the page finds out by itself within three seconds
  await arrives('pagesCart/pay/paysuccess')
  // The one request is that of opening the page: renewing a used code must not fetch another.
  expect(sent('PayInfo/PayObtain')).toHaveLength(1)
})

test('a code without merchant is renewed for the one that the server names', async () => {
  await openApp('pagesMemberShop/paycode/index', { as: 101 })
  await sees('[查看数字]')
  server.db.memberCodes[0]!.MerchId = 25
  await tap('更新会员码')
  await until(() => expect(sent('PayInfo/PayObtain')).toMatchObject([{ MerchId: 0 }, { MerchId: 25 }]))
})

test('the saved poster holds the code of the open tab', async () => {
  await openApp('pagesMemberShop/paycode/payqrcode', { as: 900, query: { mtype: 1, mid: 25 }, outside: true })
  // Both links carry 900, the user who is signed in, and not the `mid` of 25 that the page was
  // opened with.
  for (const [tab, link] of [
    ['收款码', '#/pagesMemberShop/paycode/payment?mid=900'],
    ['实体码', '#/pagesCommission/userindex/index?mid=900&mtype=4'],
  ] as const) {
    await tap(tab)
    next(writeToAlbum, true)
    await tap(`保存我的${tab}`)
    if (tab === '收款码') await tap('允许')
    await tap('确定')
    expect(await readCode(calls(writeToAlbum).at(-1)![0])).toBe(server.db.host + link)
  }
})

test('a saved tier is what the next bill earns; a lost load offers no save', async () => {
  await openApp('pages/member/index', { as: 25 })
  server.fails(settings)
  openPage('pagesMember/smember/payset')
  await sees(networkLost)
  await gone('确认提交')
  await tap('重新加载')
  await tap('删除扫码分销500元')
  await tap('扫码分销')
  // A refused tier leaves the dialog open, so the next `add` can follow at once; after an accepted
  // one it must be opened again.
  const add = async (money: string, persent: string, shown: string) => {
    await type('输入100元的整数', money)
    await type('请输入赠送金额百分比', persent)
    await tap('确定')
    await sees(shown)
  }
  await add('300', '10', '分销金额必须大于500元')
  await add('1000', '21', '分销金额超过分账比例20%')
  await add('10000', '12', '消费满10000元*分销12%=分销金额1200元')
  // A mistyped threshold doesn't keep the right one out.
  await tap('删除扫码分销10000元')
  await tap('扫码分销')
  await add('1000', '12', '消费满1000元*分销12%=分销金额120元')
  // The tiers aren't saved yet, so they must come back from what the page has kept.
  await reloadApp()
  await tapTwice('确认提交')
  await sees('收银台设置成功')
  await arrives('pages/member/index')
  expect(sent(saveSettings)).toHaveLength(1)
  openPage('pagesMemberShop/paycode/gethering', { mid: 25 })
  await keys('1000')
  await sees('支出补贴：120元')
})

test('what was cleared and switched off outlasts a reload, and a second one while the record loads', async () => {
  await openApp('pagesMember/smember/payset', { as: 25 })
  await type('请输入收银台名称', '')
  await tap('收银状态', 1)
  await tap('删除扫码分销100元')
  // Holding the answer makes the second reload happen before the record has arrived, when the kept
  // input could be lost.
  const release = server.holds(settings)
  await reloadApp()
  await reloadApp()
  release()
  await tap('确认提交')
  // The complaint about the missing name proves that the late record didn't refill the cleared
  // field.
  await sees('请设置收银台名称')
  await type('请输入收银台名称', '小柚收银')
  await tap('确认提交')
  await sees('收银台设置成功')
  expect(sent(saveSettings)).toMatchObject([
    { Status: '0', Isopen_Commission: '1', MemberShip: expect.stringContaining('1000') },
  ])
})

test('a refused record leaves the form usable, and no save overwrites it unseen', async () => {
  await openApp('pages/member/index', { as: 25 })
  // A copy from before the edits, to show at the end that only the title and the added tier
  // differ.
  const record = { ...cashierOf(server.db, 25)! }
  server.refuses(settings, '系统繁忙')
  openPage('pagesMember/smember/payset')
  await type('请输入收银台名称', '小柚收银')
  await tap('充值赠送')
  await type('请输入充值金额', '2000')
  await type('充值赠送', '500')
  await tap('确定')
  server.refuses(settings, '系统繁忙')
  await reloadApp()
  await sees('充值满2000元')
  // Submitting reads the record again first, so a lost connection here stops the save.
  server.fails(settings)
  await tap('确认提交')
  await sees(networkLost)
  server.refuses(settings, '系统繁忙')
  await tap('确认提交')
  await sees('没有读取到原来的设置')
  await tap('取消')
  // This time the record is read, but it is new to the user, so the first tap only asks for a
  // check and sends nothing; the next one saves.
  await tap('确认提交')
  await sees('请核对后再提交')
  expect(sent(saveSettings)).toEqual([])
  await tap('确认提交')
  await sees('收银台设置成功')
  expect(sent(saveSettings)).toMatchObject([{ Id: record.Id }])
  const MemberShip = JSON.stringify([...JSON.parse(record.MemberShip), { money: '2000', persent: '500' }])
  expect(cashierOf(server.db, 25)).toEqual({ ...record, Title: '小柚收银', MemberShip })
})

test('a merchant without a cashier sets it up, and can then collect', async () => {
  await openApp('pagesMemberShop/paycode/gethering', { as: 3, query: { mid: 3 } })
  await sees('商家还没有开通收银台')
  server.refuses(settings, '您还没有收银台')
  server.refuses(settings, '您还没有收银台') // also when it is read again for the save
  await tap('收银台设置')
  await type('请输入收银台名称', '小柚收银')
  await tap('确认提交')
  await tap('提交')
  await arrives('pagesMemberShop/paycode/gethering')
  await sees('金额键盘')
})
