/*
 * Covers the merchant's centre and the pages reached from it: refused entries, the daily subsidy,
 * the cashier, the service account and the customers. Each test shapes the server's data before
 * the app opens, then steers single answers by endpoint. Several lose or refuse an answer and
 * count the requests afterwards, because repeating a claim or a creation would do it twice.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { cashierOf } from '~backend/cashier/cashierRecords'
import { dayOf } from '~backend/tasks/dayRecords'
import { arrives, gone, openApp, pressBack, query, sees, sent, server, tap, tapTwice, type } from '~test/app'

const merchant = 900

/**
 * The changes are written into the merchant's own record in the database, so a test names only the
 * fields that differ from the usual merchant.
 */
const openCentre = (changes: object = {}) =>
  openApp('pagesMember/index/index', {
    as: merchant,
    before(db) {
      const user = Object.assign(
        db.users.find(({ Id }) => Id === merchant)!,
        changes,
      )
      user.balances.ShareReward = 12.34
      dayOf(db, user).clockIns = [1, 0]
    },
  })

test.each([
  [{ MerchType: 0 }, '我要收款', '小微商家不支持收款业务'],
  [{ MerchType: 0 }, '实体店铺', '小微商家不支持实体店铺功能'],
  [{ max_ratio: 0 }, '商家二维码', '开通分账权限后方可使用收款业务'],
  [{}, '抢售店铺', '此商铺不对外开放'],
])('a merchant with %o who taps %s reads why not', async (changes, entry, refusal) => {
  await openCentre(changes)
  // Waits for the loaded figures first: with counters that have not loaded, a tap asks for them
  // again instead of refusing.
  await sees('店长今日补贴：10 元')
  await tap(entry)
  await sees(refusal)
})

test('a merchant whose counters did not load is refused nothing: the tap asks for them again', async () => {
  await openApp('pages/member/index', { as: merchant })
  // Set only after the member page has opened, so that the failure meets the request of the
  // centre.
  server.fails('ShopInfo/GetShopCountInfo')
  openPage('pagesMember/index/index')
  await sees('店铺数据没有加载出来')
  await tap('我要收款')
  await arrives('pagesMemberShop/paycode/gethering')
})

test('the subsidy is claimed once, though the answer is lost, and is not offered again that day', async () => {
  await openCentre({ IsJoin: true, JoinLevel: 1 })
  // Read before the claim, since the balance must grow by exactly one subsidy of 10 despite the
  // double tap and the lost answer.
  const before = server.user(merchant).balances.Frozen_balance
  server.loses('ShopInfo/GetButieInfo')
  await tapTwice('领取补贴')
  await sees('领取成功')
  await sees('邀请开店')
  await gone(/店长今日补贴/)
  expect(sent('ShopInfo/GetButieInfo')).toHaveLength(1)
  expect(server.user(merchant).balances.Frozen_balance).toBe(before + 10)
})

test('outside the scheme the card leads to the service fee, without a referrer that the reply lacks', async () => {
  await openCentre()
  server.answers('UserInfo/GetMiniAgentTeacher', '{}')
  await tap('开通店铺')
  await tap('确定')
  await arrives('pagesOrder/goods/goods')
  // toEqual rather than toMatchObject, so an extra referrer key in the query would fail the test.
  expect(query()).toEqual({ id: '1633' })
})

test('a closed cashier leads to its settings, and coming back reads the recommendations again', async () => {
  await openApp('pagesMember/index/index', {
    as: 25,
    before: (db) => void (cashierOf(db, 25)!.Status = false),
  })
  await sees('已售')
  await gone('--')
  await tap('商家二维码')
  await arrives('pagesMember/smember/payset')
  // Replaced while the settings are open: the new title can appear only if the page asks again on
  // return.
  server.answers(
    'Public/ShopInfo/GetShopGoodsInfo',
    JSON.stringify({
      TotalPage: 1,
      ShopGoodsInfo: [{ Id: 1, Title: '新到春茶', ProductPrice: 9, CostPrice: 9 }],
    }),
  )
  await pressBack()
  await sees('新到春茶')
})

test('the service account is made once, although the answer is lost, and then renamed', async () => {
  await openApp('pagesMember/smember/index', { as: merchant })
  server.loses('WeChatWeb/AddKefu')
  // The first round is cancelled and must send nothing, the second creates the account although
  // its answer is lost, and the third finds the row already offering a rename.
  for (const [row, button] of [
    ['添加客服', '取消'],
    ['添加客服', '确认'],
    ['修改客服名称', '确认'],
  ] as const) {
    await tap(row)
    await type('请输入客服昵称', '小湖')
    await tap(button)
  }
  await sees('客服修改成功')
  expect(sent('WeChatWeb/AddKefu')).toEqual([{ name: '小湖', media_id: '' }])
})

test('a service account that is answered by a text alone is not made twice', async () => {
  await openApp('pagesMember/smember/index', { as: merchant })
  await tap('添加客服')
  await type('请输入客服昵称', '小湖')
  server.answers('WeChatWeb/AddKefu', '{"Info":"客服添加成功"}')
  // The answers queue up in order: one read of the shop goes through as usual, and the next
  // reports the new account.
  server.passes('StoreInfo/GetMerchInfo')
  server.answers('StoreInfo/GetMerchInfo', '{"Result":true,"open_kfid":"wk900"}')
  await tap('确认')
  await sees('客服添加成功')
  await gone('用于展示客服信息')
  expect(sent('WeChatWeb/AddKefu')).toHaveLength(1)
})

test('a customer counts as followed only once the server has agreed', async () => {
  await openApp('pagesMember/gukeguanli/gukeguanli', { as: 3 })
  server.refuses('UserInfo/UpdateFollowOrRemarks', '操作太频繁')
  await tap('+关注')
  await sees('操作太频繁')
  await tap('+关注')
  await sees('已关注')
  // Type 1 both times shows that the refused tap did not flip the state; otherwise the second tap
  // would have asked for the opposite.
  expect(sent('UserInfo/UpdateFollowOrRemarks').map(({ Type }) => Type)).toEqual([1, 1])
})
