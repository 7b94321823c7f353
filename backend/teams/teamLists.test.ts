/*
 * Runs the team endpoints on a whole backend and mostly compares figures that separate pages work
 * out for themselves. start creates a new backend, and ask calls a path as the given user; tests
 * that need to alter users, orders or the day do so through the returned `db`. Several expected
 * numbers rest on the starting data, above all on the thirty members of startTeams, so a change to
 * their dates, roles or purchases can change the results here.
 */
import { expect, test } from 'vitest'
import type { Answers, Path, Takes } from '@/api'
import { CentreCall } from '@/api/memberCentres'
import { OrderFilter } from '@/api/orders'
import { ManagerList, Period, Ranking, SellingList, wholeTeam } from '@/api/teamLists'
import { createUser } from '../account/users'
import { byId } from '../core/db'
import { createBackend } from '../index'

function start() {
  const { call, tokenOf, db } = createBackend()
  // The path fixes the types of both request and answer, so a wrong field fails at type checking.
  const ask = <P extends Path>(as: number, path: P, data: Takes<P>) =>
    call(path, data, tokenOf(as)) as Answers<P>
  return { ask, db }
}
/**
 * Large enough for the thirty starting members, so that the rows of one page can be compared with
 * a total.
 */
const firstPage = { PageIndex: 1, PageSize: 100 }

test('each counter of the store managers is the length of the list that it opens', () => {
  const { ask } = start()
  const summary = ask(104, 'StoreInfo/GetShopMyteamInfo', { UserId: 104 })
  for (const [field, Type] of [
    ['SurplusParentCount', ManagerList.direct],
    ['JoineParentCount', ManagerList.bosses],
    ['TempParentCount', ManagerList.managers],
    ['DianParentCount', ManagerList.onlineBuyers],
    ['KuaiParentCount', ManagerList.parcelSenders],
    ['ShiParentCount', ManagerList.storeCustomers],
  ] as const) {
    // Without this a counter of 0 and an empty list would agree and prove nothing.
    expect(summary[field], field).toBeGreaterThan(0)
    const { Myteam } = ask(104, 'StoreInfo/GetShopNoteamInfo', { UserId: 104, Type, ...firstPage })
    expect(Myteam, field).toHaveLength(summary[field]!)
  }
})

test('who registers through a link counts alike on the pages of team, tasks and visitors', () => {
  const { ask, db } = start()
  // Only `AgentId` is given. managerInviter falls back to it when `BAgentId` is empty, which is
  // how a plain link counts in the managers' team.
  createUser(db, { AgentId: 123 })
  expect([
    ask(123, 'StoreInfo/GetShopMyteamInfo', { UserId: 123 }).SurplusParentCount,
    ask(123, 'Public/UserInfo/GetYaoQing', { Id: 1, UserId: 123 }).JoinNum,
    ask(123, 'ArticleInfo/GetWebHumanBankInfo', { UserId: 123 }).TeamCount,
  ]).toEqual([3, 3, 3])
})

test('the order badges of the centres count only what their lists show', () => {
  const { call, tokenOf } = createBackend()
  const centre = { Type: '1', EType: CentreCall.refresh, MerchId: 3 }
  const badges = (as: number, path: Path) => call(path, centre, tokenOf(as))
  const lengths = (as: number, path: 'ShopInfo/GetMyOrderListInfo' | 'ShopInfo/GetTeamOrderListInfo') => {
    const length = (Type: number) =>
      (call(path, { Type, ...firstPage }, tokenOf(as)) as Answers<'ShopInfo/GetMyOrderListInfo'>)
        .MyOrderListInfoMain!.length
    return {
      UnPay: length(OrderFilter.due),
      UnSend: length(OrderFilter.toShip),
      UnReceived: length(OrderFilter.toReceive),
    }
  }
  // 101 also has open trades and waybills, which have lists of their own.
  const own = lengths(101, 'ShopInfo/GetMyOrderListInfo')
  // toMatchObject ignores the other fields of the page and compares just the three badges.
  expect(badges(101, 'ShopInfo/GetShopMembercenter')).toMatchObject(own)
  // This page has a single badge, which has to equal the sum of the three lists.
  expect(badges(101, 'StoreInfo/GetCellMembercenter')).toMatchObject({
    BShnum: own.UnPay + own.UnSend + own.UnReceived,
  })
  // Here the badges stand for the orders of the team, so they are compared with the team's list
  // and not with the user's own.
  expect(badges(123, 'ShopInfo/GetMiniMembercenter')).toMatchObject(
    lengths(123, 'ShopInfo/GetTeamOrderListInfo'),
  )
})

test('periods count by calendar days, and a new referrer shows in that team alone', () => {
  const { ask, db } = start()
  const registered = () =>
    Object.values(Period).map(
      (Type) => ask(106, 'StoreInfo/GetTeamtongjiInfo', { UserId: 106, Type }).AgentCount,
    )
  // Members registered 0, 2, 4 and so on days ago. Today holds one, the week (0 to 6 days ago)
  // holds four, and the month (0 to 29 days ago) holds fifteen.
  expect(registered()).toEqual([1, 4, 15])
  db.daysAhead++
  // A day later the ages are 1, 3, 5 and so on: none today, three within 6 days, and still fifteen
  // up to 29 days.
  expect(registered()).toEqual([0, 3, 15])

  // The code belongs to member 5001, whom 106 invited directly, so 101 arrives in the team of 106
  // at the second step.
  ask(101, 'UserInfo/UpdateMsAgentIdInfo', { Type: 1, UserId: 101, Id: '800005001' })
  const indirect = ask(106, 'StoreInfo/GetNoteamInfo', { UserId: 106, Type: SellingList.indirect })
  expect(indirect.Myteam).toContainEqual(expect.objectContaining({ LoginAuthId: 101, AgentLevel: 3 }))
  expect(ask(106, 'StoreInfo/GetMydetailInfo', { UserId: 101 }).Result).toBe(true)
  // Only `sellingAgent` has changed, so the brand team of 106 still does not contain 101.
  expect(ask(106, 'StoreInfo/GetYozMydetailInfo', { UserId: 101 }).Result).toBe(false)
})

test('nobody looks upwards, and a ring of inviters ends', () => {
  const { ask, db } = start()
  expect(ask(5001, 'StoreInfo/GetMydetailInfo', { UserId: 106 }).Result).toBe(false)
  // Closes a ring: 106 invited 5001, who now counts as the inviter of 106. The walk has to end,
  // and the owner must not turn up among the thirty members.
  byId(db.users, 106)!.sellingAgent = 5001
  expect(ask(106, 'StoreInfo/GetNoteamInfo', { UserId: 106, Type: wholeTeam }).Myteam).toHaveLength(30)
})

test("a member's income is the commissions of paid orders, in the detail and in the ranking", () => {
  const { ask, db } = start()
  const income = () => ask(104, 'StoreInfo/GetShopMydetailInfo', { UserId: 5004 }).AllPrice
  // 12.8 and 9.96 from two buyers
  expect(income()).toBe(22.76)
  const { CoinRankInfo } = ask(104, 'UserInfo/GetCoinRankInfo', {
    UserId: 104,
    Type: Ranking.total,
    ...firstPage,
  })
  expect(CoinRankInfo).toContainEqual(expect.objectContaining({ NickName: '刘志强', Credit_integral: 22.76 }))
  // This order brought 12.8, a tenth of 128. With status -1 it no longer counts as paid, so only
  // the 9.96 is left.
  db.orders.find(({ lines, Price }) => lines[0]?.AgentId1 === 5004 && Price === 128)!.Status = -1
  expect(income()).toBe(9.96)
})
