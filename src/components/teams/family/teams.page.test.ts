/*
 * Runs the team pages and member centres as a user would, tapping visible texts against a test
 * server whose data and replies each test can alter. Results are read from the screen, the route
 * and the requests sent. Several tests hold back or fail a reply, or tap twice, to prove that late
 * answers, missing figures and repeated taps do no harm. `openApp` comes first in each test, since
 * it sets the member and, through `before`, the data.
 */
import { expect, test } from 'vitest'
import { ManagerList } from '@/api/teamLists'
import { openPage } from '@/framework/navigation'
import { dayOf } from '~backend/tasks/dayRecords'
import {
  arrives,
  gone,
  openApp,
  pickedOn,
  query,
  route,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  until,
  view,
} from '~test/app'

test("the overview leads to a member's detail and on to that member's own team", async () => {
  await openApp('pagesNewShop/mine/myteam', {
    as: 106,
    // The name travels to the next pages as JSON in the query key `info`, where a bare & or %
    // would break the query.
    before: (db) => void (db.users.find(({ Id }) => Id === 5001)!.RealName = '王&100%'),
  })
  await tap('柚商合伙人')
  await sees('老板总数')
  await tap('个人详情')
  await sees('王&100%的个人详情')
  await sees('郑团长(800000106)')
  await tap('团队管理')
  await sees('王&100%的团队')
  await sees('曾美玲')
  // The team was opened without a kind, which has to reach the server as type 0 with the other
  // member's Id.
  expect(sent('StoreInfo/GetYozNoteamInfo').at(-1)).toMatchObject({ UserId: 5001, Type: 0 })
  expect(view()).not.toContain('李建国')
})

test('the figures on show belong to the period that was chosen last', async () => {
  await openApp('pagesCell/mine/myteam', { as: 106 })
  await sees('1 注册人数')
  // The reply for 七日内 is held while 30日内 is chosen and answered with 15. Once released it belongs
  // to an older turn, so it must not replace the 15.
  const release = server.holds('StoreInfo/GetTeamtongjiInfo')
  await tap('今日')
  await tap('七日内')
  await sees('-- 注册人数')
  await gone('七日内')
  await tap('7日内')
  await tap('30日内')
  await sees('15 注册人数')
  release()

  // The active members have a period of their own: their failure clears their rows but leaves the
  // statistics at 15.
  server.fails('StoreInfo/GetTeamHuoyueInfo')
  await gone('七日内')
  await tap('今日')
  await tap('七日内')
  await sees('网络连接失败')
  expect(view()).not.toContain('个人详情')
  expect(view()).toContain('15 注册人数')
})

// A "no" without a reason counts as an empty list; only a refusal with `Info` shows its own text.
test.each([
  ['a period without anybody', { Result: true }, '这段时间还没有活跃的成员'],
  ['a "no" without a reason', { Result: false, Myteam: null }, '这段时间还没有活跃的成员'],
  ['a refusal', { Result: false, Info: '查询太频繁', Myteam: [] }, '查询太频繁'],
])('active members: %s', async (_, reply, shown) => {
  await openApp('pagesCell/mine/myteam', { as: 106 })
  await sees('活跃会员')
  server.answers('StoreInfo/GetTeamHuoyueInfo', JSON.stringify(reply))
  // The statistics have a 今日 too, ahead of this one.
  await tap('今日', 1)
  await tap('七日内')
  await sees(shown)
})

test('picks outlast a change of the kind, and only members with a chat id are handed over', async () => {
  await openApp('pagesCell/kaohelog/kaohelog', { as: 104 })
  const picked = pickedOn('pagesMember/mine/noteam', { type: ManagerList.direct, im: 1 }, 'selectlist')
  await tap('选择李建国')
  await tap('快递粉丝')
  await gone('王丽华')
  await tap('开店粉丝')
  await sees('王丽华')
  // 李建国 was picked under another kind and still counts.
  await sees('已选1人')
  await tap('快递粉丝')
  await gone('王丽华')
  await sees('未开通聊天')
  // Ticks only members with a chat id in the kind on show, and adds them to the earlier pick.
  await tap('全选')
  // The second tap must do nothing; another step back would leave the page that waits for the
  // picks.
  await tapTwice('完成')
  const ids = (await picked)!.map(({ _id }) => _id)
  expect(ids).toContain('im5002')
  expect(ids.length).toBeGreaterThan(1)
  expect(ids).not.toContain('')
  await arrives('pagesCell/kaohelog/kaohelog')
})

test('200 picks are handed over, 201 are not', async () => {
  await openApp('pagesCell/kaohelog/kaohelog', { as: 104 })
  // Picks are keyed by `LoginAuthId`, so 201 distinct Ids are needed to get past the limit.
  const Myteam = Array.from({ length: 201 }, (_, n) => ({
    LoginAuthId: n + 1,
    Name: `第${n}位`,
    ImUid: `im${n}`,
  }))
  server.answers('StoreInfo/GetShopNoteamInfo', JSON.stringify({ Result: true, TotalPage: 1, Myteam }))
  const picked = pickedOn('pagesMember/mine/noteam', { im: 1 }, 'selectlist')
  await sees('第0位')
  await tap('全选')
  await tap('完成')
  await sees('每次发送最多200条')
  // The refusal leaves the picks in place, so unticking one of the 201 is enough to finish.
  await tap('选择第0位')
  await tap('完成')
  expect(await picked).toHaveLength(200)
})

test('a member whose figures did not arrive is not sent to buy a package or a level', async () => {
  await openApp('pagesCell/kaohelog/kaohelog', { as: 105 })
  // Unknown figures read -- rather than 0, and a tap that depends on them must not lead away from
  // the page.
  server.fails('StoreInfo/GetCellMembercenter')
  openPage('pagesCell/mine/mine')
  await sees('今日补贴奖励：-- 元')
  await tap('抢发货')
  await sees('请稍后再试')
  await tap('提升店长')
  await sees('今日补贴奖励：0 元')
  expect(route()).toBe('pagesCell/mine/mine')
})

test('a store manager’s detail shows the consumption subsidy', async () => {
  await openApp('pagesMember/mine/mydetail', { as: 123 })
  await sees(`消费补贴：${server.user(123).balances.SDevote_integral}`)
})

test('a link cannot name whose detail is shown', async () => {
  const info = JSON.stringify({ Name: '假', LoginAuthId: 5001, Mobile: '1' })
  await openApp('pagesCell/mine/mydetail', { as: 106, query: { info }, outside: true })
  await sees('(自己)')
  // The `info` of an outside link names 5001, yet the request carries the signed-in member's own
  // Id.
  expect(sent('StoreInfo/GetMydetailInfo')).toEqual([{ UserId: 106 }])
})

test('the selling centre names the subsidy that a claim brings today, and claims it once', async () => {
  await openApp('pagesCell/mine/mine', {
    as: 123,
    before: (db) =>
      void (dayOf(
        db,
        db.users.find(({ Id }) => Id === 123)!,
      ).clockIns = [1, 0]),
  })
  await sees('今日补贴奖励：20 元')
  const funds = server.user(123).balances.Frozen_balance
  await tapTwice('领取补贴')
  await sees('领取成功,请到个人中心查看')
  await sees('今日补贴奖励：0 元')
  // The balance rises by 20 once although the button was tapped twice; `toBeCloseTo` allows for
  // decimal rounding.
  expect(server.user(123).balances.Frozen_balance).toBeCloseTo(funds + 20)
  expect(sent('ShopInfo/GetButieInfo')).toHaveLength(1)
})

test('shipping for points takes a package and 100 points', async () => {
  await openApp('pagesCell/mine/mine', { as: 105 })
  await sees('绑定带货推荐人')
  await tap('抢发货')
  await sees('您的带货积分小于100个')
  await tap('确定')
  await until(() => expect(query()).toEqual({ bsid: '1', is: 'true', state: '0' }))

  await openApp('pagesCell/mine/mine')
  await sees('登录/注册')
  await tap('抢发货')
  await sees('您还未加入消费商')
  // Signed out, `reload` returns before it reads the figures.
  expect(sent('StoreInfo/GetCellMembercenter')).toEqual([])
})

test.each([
  ['outside the scheme', 123, '初级店长', false],
  ['in the scheme', 106, '实习店长', true],
])('a tutor %s', async (_name, BAgentId, level, wearsBadge) => {
  // Only the tutor of member 101 differs between the two cases.
  const before = (db: typeof server.db) => void (db.users.find(({ Id }) => Id === 101)!.BAgentId = BAgentId)
  await openApp('pagesMember/mine/myteams', { as: 101, before })
  await sees(level)
  expect(/柚商(代理|团长)/.test(view())).toBe(wearsBadge)
})
