/*
 * Plays whole user journeys through the backend's endpoints: daily tasks and claims, invitations,
 * level purchases, leader wages, mini program visits and the boutique tier. Each test builds its
 * own backend with `start`, calls endpoints by path under a user's token, and then compares
 * replies or the user's live record. The starting accounts already hold money, so most checks
 * measure the change from a figure read beforehand. Time stands still unless a test moves
 * `clock.time`, which is how the change of day and month is reached.
 */
import { expect, test } from 'vitest'
import { ProfileItem, type UserInfo } from '@/api/account'
import { RewardCode, type TaskRecord } from '@/api/tasks'
import { addPerson } from '../account/startAccounts'
import { byId, momentOf, round2 } from '../core/db'
import { createBackend } from '../index'
import { createOrder, settle } from '../orders/orderBook'
import { dayOf } from './dayRecords'

type Reply = TaskRecord &
  Record<'Key' | 'Json' | 'Temp_Data_One', string> & { Result: boolean; EType: number }

/**
 * `user` is the backend's own record, not a snapshot: tests write to it to set up a case and read
 * later bookings from it.
 */
function start(Id: number) {
  const backend = createBackend()
  const call = (path: string, data = {}) => backend.call(path, data, backend.tokenOf(Id)) as Reply
  const clock = { time: momentOf('2030-05-05T09:00') }
  // The time is looked up at each call, so changing `clock.time` later moves the whole backend
  // along.
  backend.db.now = () => clock.time
  return { backend, call, clock, user: byId(backend.db.users, Id)! }
}

test('a whole day: sign-in, five clock-ins, both claims and the grade, each once', () => {
  const { call, clock, user } = start(123)
  // A copy, because the live balances change during the test.
  const before = { ...user.balances }
  // Five clock-ins at 0.2 add 1, which makes 13.6 and passes the threshold of 13 for the
  // consumption subsidy.
  user.monthPoints = 12.6
  // The elements run from left to right, so the second result is that of the repeated call.
  const twice = (path: string) => [call(path).Result, call(path).Result]

  expect(twice('UserInfo/UpdateUserSignInfo')).toEqual([true, false])
  for (const Complete of [1, 2, 3, 4, 5]) {
    // Each round depends on the one before it: the Key fetches the Json, and the Json is what the
    // exchange takes as its request.
    const { Key } = call('ShopInfo/GetExchangeInfo', { Type: RewardCode.clockIn, RewardId: `r${Complete}` })
    call(
      'ShopInfo/ExchangeCoin',
      JSON.parse(call('ShopInfo/MiniOrderInfo', { Key, Complete }).Json) as object,
    )
  }
  expect(call('ShopInfo/GetExchangeInfo', { Type: RewardCode.clockIn }).EType).toBe(1)
  expect(call('ShopInfo/GetExchangeInfo', { Type: RewardCode.task }).EType).toBe(0)
  // Claimed before the upgrade on purpose of the figures: at grade 2 the daily limit is 20, at
  // grade 3 it would be 30.
  expect(twice('ShopInfo/GetButieInfo')).toEqual([true, false])
  expect(twice('ShopInfo/GetLinquXiaoInfo')).toEqual([true, false])
  call('VipGradeInfo/AutoVipSelfMotion')

  // Grade 3 cost 10 * 3 = 30, all of it from ShareReward, so SDevote_integral still shows the 13
  // that the consumption claim left.
  expect(call('UserInfo/GetTaskInfo')).toMatchObject({
    SignLog: '5,',
    LingquLog: '0,1,2,3,4,5',
    IsRenwu: true,
    XDevote_integral: 13,
    SDevote_integral: 13,
    ShareReward: 138.88,
    Join_balance: before.Join_balance + 1,
    RecommendLevel: 3,
  })
  expect(user.balances.Frozen_balance - before.Frozen_balance).toBe(20)
  // The five clock-ins added 1 and 13 had to stay behind; the rest moved to Credit_balance.
  expect(user.balances.Credit_balance - before.Credit_balance).toBeCloseTo(before.SDevote_integral + 1 - 13)

  clock.time += 86_400_000
  // The next day starts with fresh marks, while the sign-in of the 5th stays in the log because
  // the month is the same.
  expect(call('UserInfo/GetTaskInfo')).toMatchObject({
    SignLog: '5,',
    IsSign: false,
    ReuwuNum: 0,
    Islinqu: false,
    XDevote_integral: 13,
  })

  clock.time = momentOf('2030-06-01T00:00')
  // The month's points end with the month, but the balance they were booked to keeps its 13.
  expect(call('UserInfo/GetTaskInfo')).toMatchObject({ XDevote_integral: 0, SDevote_integral: 13 })
})

test('the figure of the subsidy pages is the balance of the ledger', () => {
  const { call, user } = start(123)
  // The endpoint takes the month's points off the balance; adding them back, as here, must give
  // the ledger's figure.
  const shown = () => {
    const { SDevote_integral, XDevote_integral } = call('Public/UserInfo/GetYaoQing')
    return SDevote_integral + XDevote_integral
  }
  const before = shown()
  const { Key } = call('ShopInfo/GetExchangeInfo', { Type: RewardCode.clockIn, RewardId: 'r' })
  call('ShopInfo/ExchangeCoin', JSON.parse(call('ShopInfo/MiniOrderInfo', { Key }).Json) as object)
  expect([shown() - before, shown()]).toEqual([expect.closeTo(0.2), user.balances.SDevote_integral])
  // A grade was paid from the month's points.
  Object.assign(user, { monthPoints: 13, balances: { ...user.balances, SDevote_integral: 3 } })
  expect(shown()).toBe(3)
})

test('the first five invited friends bring both subsidies, the next one green points', () => {
  const { backend, user } = start(900)
  const balances = () => {
    const { SDevote_integral, ShareReward, Join_balance } = user.balances
    return [SDevote_integral, ShareReward, Join_balance]
  }
  const before = balances()
  // The friends join one after another, and each row holds the total gained so far, not the gain
  // from that friend alone. Odd ones name the inviter first, even ones go straight to store
  // manager, and both ways must count once.
  const after = [1, 2, 3, 4, 5, 6].map((count) => {
    const friend = addPerson(backend.db, { Id: 70_000 + count, NickName: `好友${count}` })
    const join = (path: string, data: object) => backend.call(path, data, backend.tokenOf(friend.Id))
    // Naming the inviter and then becoming a store manager is one invitation.
    if (count % 2) join('UserInfo/UpdateAgentIdInfo', { Id: '800000900' })
    join('UserInfo/UpdateUserType', { Type: ProfileItem.storeManager, Value: '', AgentId: 900 })
    return balances().map((balance, index) => round2(balance - before[index]!))
  })
  // The fifth friend brings the totals to 5 * 5 = 25 and 5 * 10 = 50. The sixth leaves them there
  // and adds 10 to Join_balance.
  expect([after[0], after[4], after[5]]).toEqual([
    [5, 10, 0],
    [25, 50, 0],
    [25, 50, 10],
  ])
})

test('a friend who buys a level brings the promised subsidies, and counts as invited', () => {
  const { backend, call, user: inviter } = start(101)
  const leader = byId(backend.db.users, 123)!
  const subsidies = () => [inviter, leader].map(({ balances }) => balances.SDevote_integral)
  const before = subsidies()
  const friend = addPerson(backend.db, { Id: 70_001, NickName: '好友', AgentId: 101 })
  // Gives the friend something to pay with, since the order below is paid from the balance.
  friend.balances.Credit_balance = 38
  const asFriend = (path: string, data: object) =>
    backend.call(path, data, backend.tokenOf(friend.Id)) as Reply
  const OrderId = asFriend('UserInfo/UpgradeCommission', { LevelId: 1 }).Temp_Data_One
  expect(asFriend('UserInfo/GetBalancePayInfo', { OrderId, Pwd: friend.payPassword }).Result).toBe(true)
  // 10 for the level and 5 for a first friend; 8 for the leader above.
  expect(subsidies().map((now, index) => round2(now - before[index]!))).toEqual([15, 8])
  expect(call('UserInfo/GetMemberLevelInfo')).toMatchObject({ UserNum: 1 })
})

test('a leader earns a wage for each member who buys in a month, once', () => {
  const { backend, user: buyer } = start(101)
  const leader = byId(backend.db.users, 123)!
  const before = leader.balances.SDevote_integral
  // Both orders are settled at the same frozen time, so they fall in one month: the total stays at
  // 9.88 after the second instead of doubling.
  const earned = [1, 2].map(() => {
    settle(backend.db, createOrder(backend.db, buyer, 'storePayment', { Price: 1 }), buyer, 1)
    return round2(leader.balances.SDevote_integral - before)
  })
  expect(earned).toEqual([9.88, 9.88])
})

test.each([
  ['a newcomer', 102, 3],
  ['a shop without a level', 105, 3],
  ['a store manager', 123, 303],
])('a clock-in in the mini program pays %s, and moves only the end of the membership', (_who, Id, days) => {
  const { call, clock, user } = start(Id)
  // Replaces the fixed 2030 date with the present, read once, so that the days left are counted
  // from a single moment.
  clock.time = Date.now()
  const read = () => (call('UserInfo/GetAUserInfo') as Reply & { UserInfo: [UserInfo] }).UserInfo[0]
  const before = read()
  call('Backstage/Program', { program: 'gh_own', path: '/pages/cps/index?isad=1', outcome: 'psuccess' })
  expect(user.monthPoints).toBe(0.2)
  const { AgentVipTime } = read()
  // Two digits allow a difference of 0.005 days, about seven minutes.
  expect((momentOf(AgentVipTime) - clock.time) / 86_400_000).toBeCloseTo(days, 2)
  // Levels, rates and prices stay those of what the user owns.
  expect(read()).toEqual({ ...before, AgentVipTime })
  for (const path of ['UserInfo/GetTaskInfo', 'UserInfo/GetMemberLevelInfo'])
    expect(call(path)).toMatchObject({ AgentVipTime, RecommendLevelNum: 1 })
})

test('the offer at the end of a task slot pays once a day, and only whoever finished the slot', () => {
  const { backend, call, user } = start(101)
  const buyTicket = () => {
    call('Backstage/Program', { program: 'gh_own', path: '/pages/cps/index?butie=8', outcome: 'wxpsuccess' })
    return user.monthPoints
  }
  const before = buyTicket()
  // These digits complete the cinema slot: video 3, points 1 and sign-in 7. The ticket before had
  // none of them and paid nothing, the next one pays 1, and the third finds the offer taken.
  Object.assign(dayOf(backend.db, user), { LingquLog: '03', MiniLingquLog: '01', QiandaoLog: '07' })
  expect([before, buyTicket(), buyTicket()]).toEqual([0, 1, 1])
})

test('a top-up at the partner brings what the welfare zone says', () => {
  const { call, user } = start(101)
  const { SDevote_integral, Join_balance } = user.balances
  const visit = (page: string, outcome: string) =>
    call('Backstage/Program', {
      program: 'gh_own',
      path: `plugin-private://wx0000000000000001/pages/${page}/index?uid=101`,
      outcome,
    })
  visit('index', 'psuccess')
  visit('index', 'wxpsuccess')
  visit('recharge', 'wxpsuccess')
  expect(user.balances.SDevote_integral - SDevote_integral).toBeCloseTo(1)
  expect(user.balances.Join_balance - Join_balance).toBeCloseTo(95 + 100)
})

test('the boutique tier has one order, and gives its gifts once that is paid', () => {
  const { call, user } = start(101)
  const { Join_balance, Credit_balance } = user.balances
  const OrderId = call('UserInfo/UpgradeJinPin').Temp_Data_One
  // The first order is still due, so asking again returns it; the tier stays closed until the
  // payment below.
  expect(call('UserInfo/UpgradeJinPin').Temp_Data_One).toBe(OrderId)
  expect(user.IsJinPin).toBe(false)
  call('UserInfo/GetBalancePayInfo', { OrderId, Pwd: user.payPassword })
  expect(user).toMatchObject({
    IsJinPin: true,
    RecommendLevel: 2,
    balances: { Join_balance: Join_balance + 1000 },
  })
  expect(Credit_balance - user.balances.Credit_balance).toBeCloseTo(100)
  expect(call('UserInfo/UpgradeJinPin').Result).toBe(false)
})
