// Money that leaves, and the ledgers after everything that moves money.
import { beforeEach, expect, test } from 'vitest'
import { PromotedFilter } from '@/api/income'
import { OrderOperation, OrderStatus } from '@/api/orders'
import { TradeAction } from '@/api/selling'
import { LedgerKind } from '@/api/wallet'
import { DailyTier, PayoutChannel, PayoutStatus } from '@/api/withdrawals'
import { byId, round2 } from '../core/db'
import type { Fields } from '../core/fields'
import { createBackend } from '../index'
import { incomeOf, takingsOf } from './earnings'
import { sumOf } from './payoutRecords'
import { payouts } from './payouts'

const { own, alipay, bank, personal } = PayoutChannel
/**
 * The endpoint that withdraws from each source.
 */
const paths = {
  wallet: 'UserInfo/UpdateMiniApplyCashLogInfo',
  merchantBalance: 'ShopInfo/UpdateMiniSubmitSettleInfo',
  income: 'UserInfo/UpdateApplyCashLogInfo',
  takings: 'ShopInfo/UpdateSubmitSettleInfo',
}
type Source = keyof typeof paths

/**
 * Made anew before each test, so no test sees another's bookings. The helpers read it when they
 * are called.
 */
let backend: ReturnType<typeof createBackend>
beforeEach(() => {
  backend = createBackend()
})

const user = (Id: number) => byId(backend.db.users, Id)!
/**
 * Sends the right payment password unless data brings its own Pwd, which wins because it is spread
 * later.
 */
const call = (path: string, data: object, as: number) =>
  backend.call(path, { Pwd: user(as).payPassword, ...data }, backend.tokenOf(as)) as Fields
/**
 * Goes to Alipay by default; more can replace the Type or add fields such as MType.
 */
const withdraw = (source: Source, as: number, CanCashCommission: unknown, more: Fields = {}) =>
  call(paths[source], { Type: alipay, CanCashCommission, ...more }, as)
/**
 * Runs a staff action directly, without an endpoint, so a refusal is thrown here instead of coming
 * back as a Result of false.
 */
const staff = (title: string, Id: number) =>
  payouts.backstage!.find((action) => action.title === title)!.run(backend.db, String(Id))
const newest = () => backend.db.withdrawals.at(-1)!

/**
 * What the tests compare before and after. The two balances are stored, while income and takings
 * are worked out anew on each call.
 */
const held: Record<Source, (Id: number) => number> = {
  wallet: (Id) => user(Id).balances.Credit_balance,
  merchantBalance: (Id) => user(Id).balances.Merch_balance,
  income: (Id) => incomeOf(backend.db, user(Id)).available,
  takings: (Id) => takingsOf(backend.db, user(Id)).available,
}

// Source, user, amount and expected fee. The fees follow the rates of 10 percent for the wallet, 3
// for income and 1 for the merchant's sources.
test.each<[Source, number, number, number]>([
  ['wallet', 123, 100.05, 10.01],
  ['merchantBalance', 3, 200, 2],
  ['income', 123, 10, 0.3],
  ['takings', 3, 100, 1],
])('%s: a withdrawal lowers it, and a refused one comes back once', (source, as, amount, fee) => {
  const before = held[source](as)
  // The request claims a fee of 0, and the next check but one shows that the claim is ignored.
  expect(withdraw(source, as, amount, { DeductionMoney: 0 })).toMatchObject({ Result: true })
  expect(held[source](as)).toBe(round2(before - amount))
  expect(newest()).toMatchObject({ DeductionMoney: fee, Commission_Pay: round2(amount - fee) })
  staff('拒绝提现', newest().Id)
  // The second refusal must throw, and the sum after it must equal the first one, so the money has
  // come back exactly once.
  expect(() => staff('拒绝提现', newest().Id)).toThrow('已经处理')
  expect(held[source](as)).toBe(before)
})

// Expected message, source, user, amount and extra fields. Each row passes the checks that come
// before the one it is meant to hit: 500.01 fails because 100 of the merchant's 600 stays as a
// deposit.
test.each<[string, Source, number, unknown, Fields?]>([
  ['支付密码不正确', 'wallet', 123, 100, { Pwd: 'x' }],
  ['金额不正确', 'wallet', 123, -100],
  ['金额不正确', 'wallet', 123, 100.001],
  ['单笔金额不能超过5000元', 'wallet', 123, 5001],
  ['请先绑定银行卡', 'wallet', 123, 100, { Type: bank }],
  ['该提现方式暂未开放', 'wallet', 123, 100, { Type: own }],
  ['非会员不支持提现', 'wallet', 101, 100],
  ['金额不正确', 'wallet', 101, 100, { MType: DailyTier.free }],
  ['请先完成任务', 'wallet', 101, 1, { MType: DailyTier.video }],
  ['可提现余额不足', 'merchantBalance', 3, 500.01],
  ['可提现余额不足', 'income', 123, 4000],
  ['请先完成实名认证', 'takings', 900, 100],
])('refused with %s: %s of %d, %s', (Info, source, as, amount, more) => {
  // The ledger and the withdrawals are compared as text, to show that a refusal leaves no trace in
  // either.
  const before = JSON.stringify([backend.db.ledger, backend.db.withdrawals])
  expect(withdraw(source, as, amount, more)).toMatchObject({ Result: false, Info })
  expect(JSON.stringify([backend.db.ledger, backend.db.withdrawals])).toBe(before)
})

test('a tier pays once a day', () => {
  // The first call uses up the free tier and the second is refused; moving the backend on by a day
  // opens it again.
  const take = () => withdraw('wallet', 101, 0.3, { MType: DailyTier.free }).Result
  expect([take(), take()]).toEqual([true, false])
  backend.db.daysAhead++
  expect(take()).toBe(true)
})

test('an agent who loses a commission by a refund still sees the order, and how much it was', () => {
  const statement = () => call('UserInfo/GetCommissionStatementInfo', {}, 123)
  const before = statement()
  // An order that 123 earns on as agent but hasn't bought, so the commission comes from someone
  // else's purchase.
  const { OrderSn, MerchId, lines } = backend.db.orders.find(
    ({ UserId, lines }) => UserId !== 123 && lines[0]?.AgentId1 === 123,
  )!
  // Read before the refund, since afterwards the commission of the line is expected to be 0.
  const lost = lines[0]!.Commission1
  call('ShopInfo/UpdateOrderOperateInfo', { OrderSn, Type: OrderOperation.refundAll }, MerchId)
  expect(statement()).toMatchObject({
    TotalIncome: round2(Number(before.TotalIncome) - lost),
    InvalidCommission: lost,
  })
  const request = { Type: PromotedFilter.disputed, PageIndex: 1, PageSize: 20 }
  expect(call('UserInfo/GetGoodsCommissionDetailInfo', request, 123).CommissionDetailInfo).toMatchObject([
    { GoodsId: lines[0]!.GoodsId, Status: OrderStatus.cancelled, Commission: 0 },
  ])
})

test('withdrawn takings come out neither again nor as the share of an order', () => {
  // Channel own has no limit and no daily count, so all takings can go at once. The second attempt
  // fails because nothing is left.
  const all = held.takings(3)
  expect(withdraw('takings', 3, all, { Type: own }).Result).toBe(true)
  expect(withdraw('takings', 3, all, { Type: own }).Result).toBe(false)
  const { OrderSn } = backend.db.orders.find(
    ({ MerchId, Status }) => MerchId === 3 && Status === OrderStatus.received,
  )!
  // 0 means that no share was paid out: the order's money has already gone with the withdrawal.
  expect(call('Profitsharing/OrderProfit', { OrderSn }, 3)).toBe(0)
})

test("taking an order's share at once leaves the merchant's total income as it was", () => {
  const { Merch_Total } = call('ShopInfo/GetMiniFundSettleInfo', {}, 3)
  const { OrderSn } = backend.db.orders.find(
    ({ MerchId, Status }) => MerchId === 3 && Status === OrderStatus.received,
  )!
  // Here nothing was withdrawn before, so the share is paid and the call returns 1. Merch_Total is
  // what was earned, and paying it out mustn't change it.
  expect(call('Profitsharing/OrderProfit', { OrderSn }, 3)).toBe(1)
  expect(call('ShopInfo/GetMiniFundSettleInfo', {}, 3)).toMatchObject({ Merch_Total })
})

test('after a long mixed sequence every balance equals its ledger, and no money is made or lost', () => {
  const { db } = backend
  // The fixed seed makes each run take the same steps, so a failure can be repeated. The products
  // stay far below 2 to the power of 53 and are therefore exact.
  let seed = 7
  const random = (below: number) => (seed = (seed * 48_271) % 2_147_483_647) % below
  const oneOf = <T>(choices: T[]) => choices[random(choices.length)]!
  const people = [3, 101, 123]
  // One draw in eight gives an unusual input: negative, zero, three decimals, very large or text.
  // The others lie between 0 and 199.99.
  const amount = () => (random(8) ? random(20_000) / 100 : oneOf([-5, 0, 1.005, 99_999, 'abc']))
  const password = () => (random(10) ? {} : { Pwd: 'wrong' })

  let paidIn = 0
  function topUp(as: number) {
    const RechargeMoney = amount()
    const path = oneOf(['UserInfo/UpdateBalanceRechargeInfo', 'UserInfo/UpdateFRechargeInfo'])
    const OrderId = call(path, { RechargeMoney }, as).CommInfo
    const order = call('UserInfo/GetWeChatPayInfo', { OrderId }, as)
    // The same payment is reported twice. A top-up succeeds here when the first report is accepted
    // and the second is not, so a double credit would show.
    const [paid, paidAgain] = [1, 2].map(() => call('Backstage/Paid', { order }, as).Result)
    // Counts money from outside just when it was accepted; the final balance check depends on this
    // sum.
    if (paid) paidIn += Number(RechargeMoney)
    return paid && !paidAgain
  }
  function transfer(as: number) {
    const Type = oneOf([TradeAction.transferBalance, TradeAction.transferFunds, TradeAction.transferVouchers])
    const request = { Type, PUserId: oneOf(people), Price: amount(), ...password() }
    return call('StoreInfo/GetOrderChuliInfo', request, as).Result
  }
  function takeOut(as: number) {
    const source = oneOf<Source>(['wallet', 'merchantBalance', 'income', 'takings'])
    // Alipay is listed twice so that half of the attempts leave the platform and give staff
    // something to decide.
    return withdraw(source, as, amount(), { Type: oneOf([own, personal, alipay, alipay]), ...password() })
      .Result
  }
  function decide() {
    const action = oneOf(payouts.backstage!)
    // Takes the oldest waiting case. When there is none the day moves on, which also frees the
    // daily limits.
    const [first] = action.cases(db)
    if (first) action.run(db, String(first.id))
    else db.daysAhead++
    return !!first
  }

  /** On the platform or paid out from it; top-ups are the only way in. */
  const allMoney = () =>
    round2(
      sumOf(
        db.users,
        ({ balances }) => balances.Credit_balance + balances.Frozen_balance + balances.Merch_balance,
      ) +
        sumOf(db.users, (one) => incomeOf(db, one).owed + takingsOf(db, one).owed) +
        sumOf(db.withdrawals, ({ Type, Status, Commission }) =>
          Type !== own && Type !== personal && Status >= PayoutStatus.applied ? Commission : 0,
        ),
    )
  // The starting data already holds money, so the end is compared with this and not with 0.
  const before = allMoney()

  const outcomes = new Set<string>()
  for (let count = 0; count < 400; count++) {
    // takeOut fills three of the six places, so about half of the steps are withdrawals.
    const step = oneOf([topUp, transfer, takeOut, takeOut, takeOut, decide])
    outcomes.add(`${step.name} ${!!step(oneOf(people))}`)
  }
  // Four kinds of step with two outcomes each make 8. Fewer would mean that the sequence had
  // skipped a case and proved less.
  expect(outcomes.size, 'each kind of step both succeeded and failed').toBe(8)
  // Makes sure that at least one refused or failed withdrawal was booked back on the way.
  expect(db.ledger.some(({ Title }) => Title === '提现退回')).toBe(true)
  expect(allMoney()).toBe(round2(before + paidIn))

  const ledgers = [
    ['Credit_balance', LedgerKind.wallet],
    ['Frozen_balance', LedgerKind.funds],
    ['Credit_integral', LedgerKind.coins],
    ['Join_balance', LedgerKind.greenPoints],
    ['Merch_balance', LedgerKind.merchant],
    ['ShareReward', LedgerKind.startUpSubsidy],
    ['SDevote_integral', LedgerKind.consumptionSubsidy],
    ['MiaoShaCredit', LedgerKind.vouchers],
  ] as const
  for (const { Id, balances } of db.users) {
    for (const [balance, kind] of ledgers) {
      const rows = db.ledger.filter(({ UserId, Type }) => UserId === Id && Type === kind)
      // Two readings of one ledger: the sum of its entries and the running balance in the last
      // one. Without rows both are 0, so a balance set without booking fails the test.
      const sums = [sumOf(rows, ({ Money }) => Money), rows.at(-1)?.FinallyMoney ?? 0]
      expect(sums, `${balance} of ${Id}`).toEqual([balances[balance], balances[balance]])
    }
  }
}, 120_000)
