/*
 * Checks top-ups, transfers, withdrawals, member cards and level purchases by calling a whole
 * backend the way the app does, by path and token. Small helpers place and pay the orders, while
 * the assertions mostly read users, cards and ledger straight from `backend.db`. An order is
 * placed first and paid in a second call, so tests can look at the state between the two. Some
 * tests write to user records directly to set up a case, which books no ledger row.
 */
import { beforeEach, expect, test } from 'vitest'
import { TradeAction } from '@/api/selling'
import { PayoutChannel } from '@/api/withdrawals'
import { byId, round2 } from '../core/db'
import { createBackend } from '../index'
import { dayOf } from '../tasks/dayRecords'
import { cardOf } from './ledger'
import { payouts } from './payouts'

let backend: ReturnType<typeof createBackend>
// A new backend for each test keeps balances and orders of one test out of the next. The helpers
// read the variable when they are called, so they follow the replacement.
beforeEach(() => (backend = createBackend()))

/**
 * Gives the record itself, not a copy: assigning to its fields changes what the backend sees. A
 * balance has to be read into a variable before a call if it is compared afterwards.
 */
const user = (Id: number) => byId(backend.db.users, Id)!
const call = (path: string, data: object, as = 101) =>
  backend.call(path, data, backend.tokenOf(as)) as {
    Result: boolean
    Info: string
    CommInfo: string
    Temp_Data_One: string
  }
/**
 * Sends the payer's own current password, so a refusal comes from the order or the balance and not
 * from the password.
 */
const payFromWallet = (OrderId: string, as = 101) =>
  call('UserInfo/GetBalancePayInfo', { OrderId, Pwd: user(as).payPassword }, as)
const payInProgram = (path: string, as = 101) =>
  call('Backstage/Program', { path, outcome: 'wxpsuccess' }, as)
/**
 * A transfer of 10 from 101 to 123 unless told otherwise. `fields` is spread last so that a test
 * can replace any part, the password too.
 */
const transfer = (fields: object, as = 101) =>
  call(
    'StoreInfo/GetOrderChuliInfo',
    { Type: TradeAction.transferBalance, PUserId: 123, Price: 10, Pwd: user(as).payPassword, ...fields },
    as,
  )

const withdraw = (CanCashCommission: number, as: number) =>
  call(
    'UserInfo/UpdateMiniApplyCashLogInfo',
    { Type: PayoutChannel.wechat, MType: 0, CanCashCommission, Pwd: user(as).payPassword },
    as,
  )

// The last number is the expected gain for paying 100.07: the same amount for the two balances,
// ten times as much, 1000.7, for `MiaoShaCredit`.
test.each([
  ['UserInfo/UpdateBalanceRechargeInfo', 'Credit_balance', 100.07],
  ['UserInfo/UpdateFRechargeInfo', 'Frozen_balance', 100.07],
  ['UserInfo/StoreLiQuanInfo', 'MiaoShaCredit', 1000.7],
] as const)('%s credits the buyer once, also when a friend pays', (path, balance, gain) => {
  const before = user(101).balances[balance]
  const { CommInfo } = call(path, { RechargeMoney: '100.07' })
  expect(user(101).balances[balance]).toBe(before)
  // User 123 pays the order of 101 first, then 101 pays the same one. The gain may appear once and
  // has to land with 101, who placed it.
  payInProgram(CommInfo, 123)
  payInProgram(CommInfo)
  expect(user(101).balances[balance]).toBe(round2(before + gain))
})

test('a card top-up brings the bonus of its tier, and a package only when it covers the price', () => {
  const path = 'UserInfo/StoreMerberRechargeInfo'
  // Set directly, so that the wallet can pay the 2000 below.
  user(101).balances.Credit_balance = 5000
  // 10 does not cover the package of `JoinLevel` 1, so no order comes about. 2000 does, and its
  // bonus of 200 makes 2200 on the card.
  expect(call(path, { MerchId: 900, RechargeMoney: 10, JoinLevel: 1 }).Result).toBe(false)
  payFromWallet(call(path, { MerchId: 900, RechargeMoney: 2000, JoinLevel: 1 }).CommInfo)
  expect(cardOf(backend.db, user(101), 900)).toMatchObject({ Merchbalance: 2200, JoinLevel: 1 })
})

// Each row spoils one field of a transfer that is otherwise in order. 10.555 is not in whole fen,
// 5000.01 is just above the limit, and 4000 is within it and so gets as far as the balance check.
test.each([
  [{ Pwd: 'wrong' }, '支付密码不正确'],
  [{ Price: -100 }, '金额不正确'],
  [{ Price: 10.555 }, '金额不正确'],
  [{ Price: 4.5 }, '余额转账不得少于5元'],
  [{ Price: 5000.01 }, '单笔金额不能超过5000元'],
  [{ Price: 4000 }, '余额不足'],
  [{ PUserId: 101 }, '不能转账给自己'],
  [{ PUserId: 777 }, '收款用户不存在'],
])('a transfer with %j is refused and books nothing', (fields, Info) => {
  const rows = backend.db.ledger.length
  expect(transfer(fields)).toMatchObject({ Result: false, Info })
  expect(backend.db.ledger).toHaveLength(rows)
})

test('after a long mixed sequence every balance is the sum of its ledger', () => {
  const people = [101, 123, 104]
  const kinds = [TradeAction.transferFunds, TradeAction.transferBalance, TradeAction.transferVouchers]
  for (const Id of people) Object.assign(user(Id), { CertifiCation: true, IsJoin: true, OpenId: 'bound' })
  // Withdrawals that are there from the start are counted, so that the slice below holds only
  // those of this test.
  const earlier = backend.db.withdrawals.length
  const accepted = Array.from({ length: 60 }, (_, step) => {
    // Three people take turns while the five actions rotate, so each person meets each action
    // within 15 steps. Amounts grow from 100.01 by 7.13 a step, to 520.68 at step 59, which gives
    // the rounding uneven fen to deal with.
    const [as, PUserId, amount] = [people[step % 3]!, people[(step + 1) % 3], round2(100.01 + step * 7.13)]
    const order = (path: string) => call(path, { RechargeMoney: amount, MerchId: 900 }, as).CommInfo
    // Nine extra withdrawals, at steps 0, 7 and so on to 56. Their results are not counted in
    // `accepted`.
    if (step % 7 === 0) withdraw(amount, as)
    // The actions are wrapped in functions so that only the chosen one runs; otherwise every step
    // would place all the orders.
    return [
      () => payInProgram(order('UserInfo/UpdateBalanceRechargeInfo'), as),
      () => payFromWallet(order('UserInfo/UpdateFRechargeInfo'), as),
      () => payFromWallet(order('UserInfo/StoreLiQuanInfo'), as),
      () => payFromWallet(order('UserInfo/StoreMerberRechargeInfo'), as),
      () => transfer({ Type: kinds[Math.floor(step / 15) % 3], PUserId, Price: amount }, as),
    ][step % 5]!().Result
  })
  // Without this floor the sums could agree merely because nearly everything was refused.
  expect(accepted.filter(Boolean).length).toBeGreaterThan(40)
  const applied = backend.db.withdrawals.slice(earlier)
  expect(applied.length).toBeGreaterThan(3)
  const refusal = payouts.backstage!.find(({ title }) => title === '拒绝提现')!
  // The sums have to hold after refused payouts as well, so three are turned down before
  // comparing.
  for (const { Id } of applied.slice(0, 3)) refusal.run(backend.db, String(Id))

  for (const Id of people) {
    const sum = (kind: number) =>
      round2(
        backend.db.ledger.reduce(
          (sum, row) => sum + (row.UserId === Id && row.Type === kind ? row.Money : 0),
          0,
        ),
      )
    // Added up over all merchants, because the ledger rows of kind 7 are not told apart by
    // `MerchId` here either.
    const onCards = backend.db.cards.reduce(
      (sum, card) => sum + (card.UserId === Id ? card.Merchbalance : 0),
      0,
    )
    expect(user(Id).balances).toMatchObject({
      Credit_balance: sum(5),
      Frozen_balance: sum(2),
      MiaoShaCredit: sum(19),
    })
    expect(round2(onCards)).toBe(sum(7))
  }
})

test('invitations and check-ins each earn one level and are used up by it', () => {
  for (const Id of [104, 105, 106]) user(Id).BAgentId = 101
  // Three invited people leave 7 missing for level 2, but they are enough for level 1 in the next
  // call.
  expect(call('UserInfo/CheckUpgradeCommission', { LevelId: 2, UserNum: 3 }).Info).toBe('还差7人就可以升级了')
  call('UserInfo/CheckUpgradeCommission', { LevelId: 1, UserNum: 3 })
  dayOf(backend.db, user(101)).clockIns = [200, 100]
  call('UserInfo/DakaUpgradeCommission', {})
  // The first call has used up the check-ins, so a second one must fail. `MemberLevel` 2 below is
  // one level from the invitations and one from the check-ins.
  expect(call('UserInfo/DakaUpgradeCommission', {}).Result).toBe(false)
  expect(call('UserInfo/GetMemberLevelInfo', {})).toMatchObject({
    MemberLevel: 2,
    UserNum: 0,
    RecommendLevelNum: 1,
  })
})

test('an unpaid order for a level that is held meanwhile takes no money; one for a higher level does', () => {
  user(101).balances.Credit_balance = 1000
  const order = (LevelId: number) => call('UserInfo/UpgradeCommission', { LevelId }).Temp_Data_One
  // All four orders are placed before any is paid, so each was valid when it was made.
  const [lower, same, paid, higher] = [order(1), order(2), order(2), order(3)]
  // Started before `paid` goes through, to check that a payment already under way is refused too
  // once the level is held.
  const prepared = call('UserInfo/GetWeChatPayInfo', { OrderId: same, dikouprice: 10 })
  payFromWallet(paid)
  expect(payFromWallet(lower).Result).toBe(false)
  expect(call('UserInfo/GetAliPayInfo', { OrderId: same }).Result).toBe(false)
  expect(call('Backstage/Paid', { order: prepared }).Result).toBe(false)
  // 1000 less 701 leaves 299 as the whole charge: the three refused attempts took nothing.
  expect(user(101).balances.Credit_balance).toBe(701)
  expect(payFromWallet(higher).Result).toBe(true)
})
