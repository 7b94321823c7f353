/*
 * Runs the withdrawal pages in the whole app against a test server, and checks both what the user
 * reads and what the server was sent and booked. Most tests open a page as a numbered user, fill
 * in or tap through the form, enter the pay password and then compare toasts, requests and
 * balances. Server faults and the outcomes of videos and advertisements are set up before the tap
 * that meets them, so the order of those lines matters. The main concern is that money goes out
 * once, even when answers are lost, late or overtaken by a reload.
 */
import { afterEach, expect, test, vi } from 'vitest'
import type { Path } from '@/api'
import { OrderOperation } from '@/api/orders'
import { goBack, openPage } from '@/framework/navigation'
import { showInterstitial, watchVideo } from '@/phone/video'
import { dayLength } from '@/rules/dates'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  pressBack,
  reloadApp,
  sees,
  sent,
  server,
  settled,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import { next } from '~test/phone'

const fromWallet = 'UserInfo/UpdateMiniApplyCashLogInfo'
const records = 'UserInfo/GetCommissionApplyLogInfo'
/**
 * Taken from the server's own data, so a page that merely shows the right figure isn't enough.
 */
const balance = (Id: number) => server.user(Id).balances.Credit_balance

// `passDay` replaces the clock; without this the tests after it would run a day ahead.
afterEach(() => void vi.useRealTimers())

async function passDay() {
  await settled() // a late answer would bring the old time
  const now = Date.now()
  // Only `Date` is faked, so timeouts in the app and in the test helpers still run.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.setSystemTime(now + dayLength)
}

/**
 * Leaves the form ready for 确认提现, with the terms agreed to. The outcome of the advertisement is
 * set here because one follows an accepted application.
 */
async function fillWalletForm(amount: string) {
  await openApp('pagesMember/balance/index', { as: 123 })
  await tap('全额提现')
  await tap('提现请同意')
  await type('请输入提现金额', amount)
  next(showInterstitial, undefined)
}

test('the wallet: only the amount on screen goes out, once, and the balance page follows', async () => {
  await fillWalletForm('300')
  await tap('提现手续费')
  // 30 is below the minimum of 50 and is refused. The fee shown next and the requests below belong
  // to 300, so the refused figure must not reach the server.
  await type('请输入提现金额', '30')
  await tap('确认提现')
  await sees('提现金额不少于50元')
  await sees('提现费用：30元')
  await tap('确认提现')
  await enterPayPassword('654321')
  await sees('支付密码不正确')
  // Two quick taps meet a single keypad, so they may add just one request to the one with the
  // wrong password.
  await tapTwice('确认提现')
  await enterPayPassword()
  await sees('可提现金额：￥12588.5')
  // The first entry is the attempt with the wrong password, the second the one that was booked:
  // 12888.5 - 300 = 12588.5.
  expect(sent(fromWallet)).toMatchObject([{ CanCashCommission: 300 }, { CanCashCommission: 300, Type: 2 }])
  expect(balance(123)).toBe(12_588.5)
  goBack()
  await arrives('pagesMember/balance/index')
  await sees(/^12588.5$/)
})

test('of a refused amount no part stays behind in the field', async () => {
  await fillWalletForm('1300')
  // Had the field kept the beginning of the refused 13000, the second tap would apply for that.
  // The fee of 0 and the complaint about the minimum show that it is empty.
  await type('请输入提现金额', '13000')
  await tap('确认提现')
  await sees('余额不足')
  await sees('提现费用：0元')
  await tap('确认提现')
  await sees('每笔提现不得少于50元')
})

test('where the records are refused, a withdrawal without an answer stays open', async () => {
  // Starts with an application already stored as unanswered, as after a reload. The text in
  // `before` has the form that `idOf` builds: time, channel and amount of a record that was there
  // before the sending, so it can't be taken for this one.
  await openApp('pagesMember/balance/withdraw', {
    as: 123,
    stored: {
      'unanswered-123-withdrawal': {
        sent: { applicant: 1, amount: 100, channel: 2 },
        before: ['2026-01-01T00:00:00 2 50'],
        sentAt: 0,
      },
    },
  })
  // Refused records prove neither success nor failure, so the user is sent to the list and warned
  // against a second application.
  server.refuses(records, '')
  await tap('查询提现结果')
  await sees('请先查看提现明细，切勿重复提现')
})

/** The application is booked, but neither its answer nor the look at balance and records arrives. */
async function withdrawUnanswered(
  button = '确认提现',
  path: Path = fromWallet,
  source: Path = 'UserInfo/GetApplyMiniCashInfo',
) {
  await tap(button)
  await sees('请输入支付密码')
  // Set only once the keypad is open, so that the loss hits the application and not the loading of
  // the page.
  server.loses(path)
  for (const read of [records, source] as const) {
    // Passing comes before failing: a look made before the sending still succeeds, and the one
    // after it fails, which leaves the outcome unknown.
    server.passes(read)
    server.fails(read)
  }
  await enterPayPassword()
  await sees('切勿重复提现')
}

test('after a lost answer nothing is sent until it is known what became of it', async () => {
  await fillWalletForm('100')
  await withdrawUnanswered()
  // The button has changed its text because an application is open; this tap only asks what became
  // of it and sends nothing.
  await tap('查询提现结果')
  await sees('提现申请已提交')
  await sees('可提现金额：￥12788.5')
  // One request and one deduction, 12888.5 - 100, show that clearing up the doubt did not apply
  // again.
  expect(sent(fromWallet)).toHaveLength(1)
  expect(balance(123)).toBe(12_788.5)
})

test('leaving the form does not forget a withdrawal without an answer', async () => {
  await fillWalletForm('100')
  await withdrawUnanswered()
  goBack()
  await arrives('pagesMember/balance/index')
  // Another button than the one that sent it must also clear up the open application first. The
  // toast names the earlier 100元, since this page did not send it itself.
  await tap('无提现门槛')
  await sees('上一笔提现（100元）已经提交')
  await tap('全额提现')
  await sees('确认提现')
  expect(sent(fromWallet)).toHaveLength(1)
})

test.each([
  [
    'pagesCommission/tixiansl/tixiansl',
    123,
    '我要立即提现',
    'UserInfo/UpdateApplyCashLogInfo',
    'UserInfo/GetCommissionStatementInfo',
  ],
  [
    'pagesMemberShop/tixiansj/tixiansj',
    3,
    '我要立即结算',
    'ShopInfo/UpdateSubmitSettleInfo',
    'ShopInfo/GetMerchApplyInfo',
  ],
] as const)(
  '%s: what became of it is told also where nothing is left',
  async (page, as, button, path, source) => {
    // These pages withdraw all of a source, so the booked application leaves nothing. The open
    // application must be looked up before the amount is checked, or the user would only hear that
    // there is nothing to withdraw.
    await openApp(page, { as })
    await tap(button)
    await sees('详细说明：')
    await withdrawUnanswered('立即提现', path, source)
    server.recovers()
    // The reload drops everything in memory, so the notice can only come from what was stored.
    await reloadApp()
    await pressBack()
    await arrives(page)
    await tap(button)
    await sees('已经提交，请勿重复提现')
    expect(sent(path)).toHaveLength(1)
  },
)

test('income that a refund has lowered meanwhile can be withdrawn at the second try', async () => {
  await openApp('pagesCommission/tixiansl/tixiansl', { as: 123 })
  await tap('我要立即提现')
  await sees('￥75.9')
  // An order of somebody else whose commission goes to user 123; refunding it takes that
  // commission back while the page still shows the old sum.
  const { OrderSn, MerchId } = server.db.orders.find(
    ({ UserId, lines }) => UserId !== 123 && lines[0]?.AgentId1 === 123,
  )!
  server.call('ShopInfo/UpdateOrderOperateInfo', { OrderSn, Type: OrderOperation.refundAll }, MerchId)
  await tap('立即提现')
  await enterPayPassword()
  // The refusal makes the page read its figures again: 75.9 has become 60.75, and the second try
  // applies for that.
  await sees('可提现余额不足')
  await sees('￥60.75')
  await tap('立即提现')
  await enterPayPassword()
  await sees('￥0')
  // The income is paid into the wallet: 12888.5 + 60.75 = 12949.25.
  expect(balance(123)).toBe(12_949.25)
})

test('a balance that the server leaves out is asked for again, not shown as none', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // A failed reply without a text must lead to the offer to load again, not to a balance of 0.
  server.answers('UserInfo/GetApplyMiniCashInfo', '{"Result":false,"Info":""}')
  openPage('pagesMember/balance/index')
  await tap('重新加载')
  await sees('账户余额')
})

test('a withdrawal that the server books late is not reported as failed', async () => {
  await fillWalletForm('100')
  await tap('确认提现')
  // The request fails without being booked; the test books it by hand further down.
  server.fails(fromWallet)
  await enterPayPassword()
  // Waits until the records were read more than once, so the page has already looked in vain
  // before the booking appears. Taking the first "not there" as final would report a failure here.
  await until(() => expect(sent(records).length).toBeGreaterThan(1))
  server.call(fromWallet, sent(fromWallet)[0]!, 123)
  await sees('提现申请已提交')
})

test('a daily tier needs its whole video, and pays once', async () => {
  await openApp('pagesMember/balance/index', { as: 101 })
  const before = balance(101)
  // A video left early pays nothing and leaves the tier open, so the same button works again
  // below.
  next(watchVideo, 'left')
  await tap('无提现门槛')
  await tap('确定')
  await sees('中途退出，不能提现哦！')
  next(watchVideo, 'ended')
  next(showInterstitial, undefined)
  await tap('无提现门槛')
  await tap('确定')
  await enterPayPassword()
  await tap('今日已提现')
  await sees('请明天再来')
  // A single request proves both that the video left early sent nothing and that the tap on 今日已提现
  // did not either.
  expect(sent(fromWallet)).toMatchObject([{ MType: 1, CanCashCommission: 0.3 }])
  // Compared loosely, because subtracting 0.3 is not exact in floating point.
  expect(balance(101)).toBeCloseTo(before - 0.3)
})

test.each([
  ['pagesMember/balance/index', { IsMiniTx: true }, '小程序打卡', '请明天再来'],
  ['pagesMember/balance/withdraw', { IWeiCount: 4, WeiCount: 3 }, '确认提现', '每日限提3次'],
] as const)(
  '%s: over midnight, what was used up yesterday is open again',
  async (page, used, button, refusal) => {
    await openApp('pagesMember/setting/setting', { as: 123 })
    // The real terms are kept and only the used-up part is laid over them, so nothing else can
    // cause the refusal.
    const terms = server.call('UserInfo/GetApplyMiniCashInfo', {}, 123)
    server.answers('UserInfo/GetApplyMiniCashInfo', JSON.stringify({ ...terms, ...used }))
    openPage(page)
    if (button === '确认提现') {
      await type('请输入提现金额', '300')
      await tap('提现请同意')
    }
    await tap(button)
    await sees(refusal)
    // The page stays open over the change of day; the same button must go by the new date without
    // a reload.
    await passDay()
    await tap(button)
    await sees(/小程序打卡任务|请输入支付密码/)
  },
)

test("a merchant's held-back part stays, also at a second application", async () => {
  await openApp('pagesMember/sbalance/index', { as: 3 })
  await tap(/^余额提现$/)
  await tap('全部提现')
  await tap('提现请同意')
  next(showInterstitial, undefined)
  await tap('确认提现')
  await enterPayPassword()
  // Of the balance 500 could be withdrawn and 100 is held back; the application takes the 500 and
  // must not touch the 100, even when the user confirms again.
  await sees('可提现金额：￥0,不可提现：￥100')
  await tap('确认提现')
  await sees('余额不足')
  // The fee is taken out of the amount: 500 - 5 = 495 are paid out. One entry also shows that the
  // second tap sent nothing.
  expect(sent('ShopInfo/UpdateMiniSubmitSettleInfo')).toMatchObject([
    { CanCashCommission: 500, DeductionMoney: 5, Realmoney: 495, Alipay: '13900000003' },
  ])
})

test('who has opened another page before the answer finds the new balance, also after a reload there', async () => {
  await openApp('pagesMember/sbalance/index', { as: 3 })
  await tap(/^余额提现$/)
  await type('请输入提现金额', '300')
  await tap('提现请同意')
  next(showInterstitial, undefined)
  // Holds the answer back until `answer()` is called, so that the user can move to another page in
  // between.
  const answer = server.holds('ShopInfo/UpdateMiniSubmitSettleInfo')
  await tap('确认提现')
  await enterPayPassword()
  await sees('正在申请提现')
  openPage('pagesMember/setting/setting')
  answer()
  await sees('提现申请已提交')
  await reloadApp()
  // Going back after a reload builds the form anew, so 500 - 300 = 200 must come from the server
  // and not from figures kept since it was opened.
  goBack()
  await sees('可提现金额：￥200,不可提现：￥100')
  await reloadApp()
  await sees('可提现金额：￥200,不可提现：￥100')
})

test('a withdrawal to a bank card that isn’t on file opens its form, not the keypad', async () => {
  await openApp('pagesMember/sbalance/index', { as: 3 })
  await tap(/^余额提现$/)
  await type('请输入提现金额', '10')
  await tap('提现方式')
  await tap('银行卡提现')
  await tap('提现请同意')
  await tap('确认提现')
  await arrives('pagesMember/member/payName')
  await sees('请先绑定银行卡')
  goBack()
  // The form still holds the 10元 after coming back, as its fee of 0.1元 shows.
  await sees('提现费用：0.1元')
})

test.each([
  ['pagesCommission/tixiansl/tixiansl', 123, '我要立即提现', 'UserInfo/UpdateApplyCashLogInfo'],
  ['pagesMemberShop/tixiansj/tixiansj', 3, '我要立即结算', 'ShopInfo/UpdateSubmitSettleInfo'],
] as const)('%s: the same income is applied for once', async (overview, as, button, path) => {
  await openApp(overview, { as })
  await tap(button)
  await sees('详细说明：')
  await tap('立即提现')
  await enterPayPassword()
  await sees('提现成功，已到账')
  // The page is still open with nothing left to withdraw, so the second tap must stop at the check
  // of the amount.
  await tap('立即提现')
  await sees('提现金额必须大于0')
  expect(sent(path)).toMatchObject([{ Type: 0 }])
  goBack()
  // One pattern serves both overviews, which name the sum differently.
  await sees(/^可提现(收益|订单收入) ?0元$/)
})

test.each([
  ['pagesCommission/tixianle/tixianle', { CanCashCommission: 50 }, 123, '￥75.9'],
  ['pagesMemberShop/tixiansjle/tixiansjle', { CanSettleIncome: 50 }, 3, '￥1514.36'],
  ['pagesMember/sbalance/withdraw', { money: 9999, price: 100 }, 3, '可提现金额：￥500'],
] as const)(
  '%s: a reload brings back what is left, not what the address says',
  async (page, query, as, left) => {
    await openApp(page, { as, query })
    // Without waiting for the page to load, the text would be missing for the wrong reason.
    await settled()
    await gone(left)
    // Only a reload makes the address outdated: 50 was right when the opener handed it on, but
    // part of it may have been withdrawn since.
    await reloadApp()
    await sees(left)
  },
)

test.each([
  ['pagesCommission/tixianle/tixianle', 123, { CanCashCommission: 50 }, 'UserInfo/UpdateApplyCashLogInfo'],
  ['pagesMemberShop/tixiansjle/tixiansjle', 3, { CanSettleIncome: 100 }, 'ShopInfo/UpdateSubmitSettleInfo'],
  ['pagesMember/sbalance/withdraw', 3, { money: 600 }, 'ShopInfo/UpdateMiniSubmitSettleInfo'],
] as const)('%s: the account goes out as another phone has changed it', async (page, as, query, path) => {
  await openApp('pagesMember/setting/setting', { as })
  // Changed after the app has started, so the phone still holds the old account.
  server.user(as).MerchAlipayBind = JSON.stringify({ alipayId: 'new@pay.cn', name: '王五' })
  // The fresh user record is held back until the keypad is open. The account must therefore be
  // read when the application is sent, not when the button is tapped.
  const late = server.holds('UserInfo/GetAUserInfo')
  openPage(page, query)
  await arrives(page)
  // Only the merchant's balance page has a field and terms to agree to; the other two withdraw
  // everything.
  if ('money' in query) {
    await type('请输入提现金额', '300')
    await tap('提现请同意')
  }
  await tap(/^(立即|确认)提现$/)
  await sees('请输入支付密码')
  late()
  await settled()
  await enterPayPassword()
  await until(() => expect(sent(path)).toHaveLength(1))
  expect(sent(path)).toMatchObject([{ Alipay: expect.stringContaining('new@pay.cn') }])
})

test("a link can't name the amount", async () => {
  // Opened from outside, the form gives way to the balance page, so the 9999 in the address is
  // never offered.
  await openApp('pagesMember/sbalance/withdraw', { as: 3, query: { money: 9999 }, outside: true })
  await arrives('pagesMember/sbalance/index')
})

test('the records list the withdrawals of the chosen state', async () => {
  await openApp('pagesMemberShop/tixianmx/tixianmx', { as: 3 })
  // Seen first, so that its absence below is due to the chosen state and not to a list still
  // loading.
  await sees('已结算')
  await tap('待打款')
  await gone('已结算')
  await sees('+99')
})

test('the points of a commission order can be claimed again after a video left early, then never', async () => {
  await openApp('pagesCommission/orderlist/index', { as: 123 })
  await sees('暂无相关订单')
  await tap('电商订单')
  for (const [outcome, toast] of [
    ['left', '中途退出'],
    ['ended', '成功领取'],
  ] as const) {
    // The first round leaves the video and must not use up the claim; the second watches it to the
    // end.
    next(watchVideo, outcome)
    await tap('领取绿色积分', 2)
    await tap('确定')
    await sees(toast)
  }
  // No video is prepared for this tap: the refusal comes without one.
  await tap('领取绿色积分', 2)
  await sees('已经领取，勿重复领取')
})
