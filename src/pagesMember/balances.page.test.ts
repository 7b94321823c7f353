/*
 * These tests drive whole pages for topping up, transferring and buying levels against a simulated
 * server, and then compare three things: what the member sees, which requests went out and what
 * the server has booked. Many of them make an answer get lost or come late, because the rule
 * behind most of the money pages is that nothing is paid or sent twice while the outcome is
 * unknown. Simulated phone functions are given their answers with `next` before the tap that needs
 * them, and `calls` tells how often they ran.
 */
import { expect, test } from 'vitest'
import { goBack, openPage } from '@/framework/navigation'
import { pay } from '@/phone/payment'
import { openMiniProgram } from '@/phone/weixin'
import {
  arrives,
  enterPayPassword,
  gone,
  openApp,
  query,
  reloadApp,
  restartApp,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { calls, next } from '~test/phone'

/**
 * Looked up on the server at each call, so an assertion reads the balance as it is then, not as
 * the page shows it.
 */
const balances = (Id = 101) => server.user(Id).balances
/**
 * In the order of sending; the length of the list also proves that no further order was made.
 */
const amountsSent = (path: Parameters<typeof sent>[0]) => sent(path).map(({ RechargeMoney }) => RechargeMoney)

test('a subsidy page leads to its ledger; coins are read from their own fields', async () => {
  await openApp('pagesMember/balance/cybt', { as: 123 })
  await sees('创业补贴（个）- 每天释放领取20元消费金')
  await tap('创业补贴明细')
  await sees('补贴奖励 188.88')
  await openApp('pagesMember/recharge/index', { as: 101, query: { type: 3 } })
  await sees('我的金币 520')
})

test('a wallet top-up takes up its unpaid order only for the same amount', async () => {
  const path = 'UserInfo/UpdateBalanceRechargeInfo'
  await openApp('pagesMember/balance/recharge', { as: 101 })
  // The number is taken before any payment, so the later comparison doesn't depend on the test
  // data.
  const before = balances().Credit_balance
  await type('最低充值', '49.99')
  await tap('确认充值')
  await sees('充值金额必须大于50元')
  await type('最低充值', '6000')
  await sees('余额限充5000元')
  // Two rounds with the same amount and no payment: the payment program opens each time, but the
  // second round must reuse the first order.
  for (const visits of [1, 2]) {
    next(openMiniProgram, undefined)
    await tap('确认充值')
    await until(() => expect(calls(openMiniProgram)).toHaveLength(visits))
  }
  // Another amount needs a new order, and it is rounded to whole cents: 62.346 becomes 62.35.
  await type('最低充值', '62.346')
  await tap('确认充值')
  await tap('付款成功，返回')
  await sees('支付成功')
  // Three confirmations, two orders: 5000 once for both visits, cut down from the typed 6000, then
  // 62.35.
  expect(amountsSent(path)).toEqual([5000, 62.35])
  expect(balances().Credit_balance).toBeCloseTo(before + 62.35)
})

test('a top-up that was paid but not confirmed is not paid again by another method', async () => {
  await openApp('pagesMember/balance/recharge', { as: 101 })
  await type('最低充值', '60')
  await tap('确认充值')
  await sees('付款成功，返回')
  // The payment is made, but the answer that would confirm it gets lost, so the app cannot know
  // the result.
  server.loses('ShopInfo/GetMyOrderClickPayInfo')
  await tap('付款成功，返回')
  await sees('支付结果还没有确认')
  await tap('充值方式')
  await tap('支付宝充值')
  await tap('确认充值')
  await sees('支付成功')
  // A second order here would mean that the member pays twice. Confirming with Alipay must first
  // find the paid order.
  expect(amountsSent('UserInfo/UpdateBalanceRechargeInfo')).toEqual([60])
})

test('a refused Alipay order is shown and never handed to the phone', async () => {
  await openApp('pagesMember/sbalance/recharge', { as: 101 })
  await type('最低充值', '0.01')
  await tap('充值方式')
  await tap('支付宝充值')
  // Set after the page is ready, so that the refusal meets the order and not the opening of the
  // page.
  server.refuses('UserInfo/GetAliPayInfo', '支付宝维护中')
  await tap('确认充值')
  await sees('支付宝维护中')
  expect(calls(pay)).toEqual([])
})

test('consumption funds are bought from the wallet after the warning is accepted', async () => {
  await openApp('pagesMember/balance/fecharge', { as: 101 })
  await sees('当前余额')
  // More than the wallet holds. The first confirmation brings up the agreement, and only the one
  // after it reaches the check of the balance.
  await type('最低充值', '4000')
  await tap('确认充值')
  await tap('同意协议')
  await tap('确认充值')
  await sees('余额不足，请更换支付方式')
  await type('最低充值', '100')
  // A double tap must lead to one purchase, which the single amount below proves.
  await tapTwice('确认充值')
  await enterPayPassword()
  await sees('支付成功')
  expect(amountsSent('UserInfo/UpdateFRechargeInfo')).toEqual([100])
  // 800 before and 100 bought.
  expect(balances().Frozen_balance).toBe(900)
})

test('a card top-up shows its bonus, drops a package that the amount no longer covers, and asks for an inviter', async () => {
  await openApp('pagesMember/smember/recharge', { as: 101, query: { mid: 900 } })
  // Enough for the package that is chosen next; the smaller amounts typed afterwards no longer
  // are, and must take the choice back.
  await type('最低充值', '2000')
  await tap('柚商代理')
  await type('最低充值', '10')
  await type('最低充值', '199')
  // The bonus is added on top: 199 + 10 = 209.
  await sees('充值199元，赠送10元，实际到账209元')
  await tap('确认充值')
  await type('邀请人的手机号', '800000105')
  await sees('吴代理邀请您加入柚商')
  await tap('确定')
  await sees('请选择支付方式')
  // `JoinLevel` 0 shows that the package was really dropped from the request and not just from the
  // screen.
  expect(sent('UserInfo/StoreMerberRechargeInfo')).toMatchObject([{ RechargeMoney: 199, JoinLevel: 0 }])
})

test('the storefront of a merchant without a cashier leads to a card top-up', async () => {
  await openApp('pagesMemberShop/index/index', { as: 101, query: { sid: 3 } })
  await tap('加入会员')
  await sees('商家名称：柚见生活馆')
  await type('最低充值', '50')
  await tap('确认充值')
  await sees('请选择支付方式')
})

const trade = 'StoreInfo/GetOrderChuliInfo'
const info = JSON.stringify({ Name: '陈店长', Mobile: '13900000123', LoginAuthId: 123 })

test("vouchers go to the member who was looked up, out of the sender's own count", async () => {
  await openApp('pagesMember/sbalance/jifencharge', { as: 101 })
  await tap('积分礼券转账')
  await type('手机号/邀请码', '13900000123')
  await sees('陈店长')
  await tap('确定')
  await sees('我的积分礼券：3000个')
  for (const [typed, toast] of [
    ['-5', '请输入转账数量'],
    ['10.555', '最多只能输入两位小数'],
    ['', '请输入转账数量'],
  ] as const) {
    // None of the three may reach the server; the check at the end, which finds only the transfer
    // of 20, covers this too.
    await type('礼券数量', typed)
    await tap('确认转账')
    await sees(toast)
  }
  await type('礼券数量', '20')
  // Two taps, one transfer: 3000 − 20 leaves 2980, whereas a second one would leave 2960.
  await tapTwice('确认转账')
  await sees(/^积分礼券转账给.+ 20个$/)
  await enterPayPassword()
  await arrives('pagesMember/sbalance/jifencharge')
  await sees('2980')
  expect(sent(trade)).toMatchObject([{ Type: 15, PUserId: 123, Price: 20 }])
})

/** It is booked, but neither its answer nor the look at the ledger arrives. */
function loseTransfer() {
  // The ledger answers one request and fails the next. The first read notes the rows from before
  // the transfer, and the second is the look for the new one, so the two lines must stay in this
  // order.
  server.loses(trade)
  server.passes('UserInfo/GetRechargeDetailsInfo')
  server.fails('UserInfo/GetRechargeDetailsInfo')
}

test('a transfer without an answer is looked up in the ledger before another can be sent', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query: { info, yue: 800 } })
  // An earlier transfer of the same amount must not pass for the new one.
  server.call(trade, { Type: 5, PUserId: 123, Price: 50, Pwd: server.user(101).payPassword }, 101)
  await type('最低5元', '50')
  loseTransfer()
  await tap('确认转账')
  await enterPayPassword()
  await sees('切勿重复转账')
  await tap('查询转账结果')
  await sees('转账成功')
  // 800 less the earlier 50 and the new 50. A repeated transfer would leave 650, and mistaking the
  // earlier one for the new would show success without a proper look.
  expect(balances().Frozen_balance).toBe(700)
})

test('a transfer that the server books late is not reported as failed', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query: { info, yue: 800 } })
  await type('最低5元', '50')
  // Unlike a lost answer, this request is not booked at first, so an early look at the ledger
  // finds nothing.
  server.fails(trade)
  await tap('确认转账')
  await enterPayPassword()
  // Waits for a further look at the ledger, so that the booking comes after one that was in vain.
  await until(() => expect(sent('UserInfo/GetRechargeDetailsInfo').length).toBeGreaterThan(1))
  // Sends the page's own request again, for the late booking must match in recipient and amount.
  // The page then finds it without another tap.
  server.call(trade, sent(trade)[0]!, 101)
  await sees('转账成功')
})

test('where the ledger is refused, a transfer without an answer stays open', async () => {
  // Hides the imported `sent` within this test. Together with `before` it forms the note that a
  // transfer leaves behind until its result is known.
  const sent = { Price: 50, PUserId: 123 }
  const before = ['2026-01-01T00:00:00 800']
  // The note is planted in the storage, under a key with the member's Id and the transfer's type,
  // as if an earlier visit had left it.
  await openApp('pagesMember/smember/frecharge', {
    as: 101,
    query: { info, yue: 800 },
    stored: { 'unanswered-101-transfer-5': { sent, before, sentAt: 0 } },
  })
  // A refusal says nothing about the transfer, so the page may report neither success nor failure
  // and has to keep its warning.
  server.refuses('UserInfo/GetRechargeDetailsInfo', '')
  await tap('查询转账结果')
  await sees('请先查看消费金明细，切勿重复转账')
})

test('leaving the page does not forget a transfer without an answer', async () => {
  const page = 'pagesMember/smember/frecharge'
  await openApp('pagesMember/balance/xfj', { as: 101 })
  openPage(page, { info, yue: 800 })
  await type('最低5元', '50')
  loseTransfer()
  await tap('确认转账')
  await enterPayPassword()
  await sees('切勿重复转账')
  // The open transfer must outlive the page. If it were kept only there, the next visit would
  // offer a fresh transfer and the money could go out twice.
  goBack()
  await arrives('pagesMember/balance/xfj')
  openPage(page, { info, yue: 800 })
  await tap('查询转账结果')
  await sees('上一笔转账（50元）已经转出')
  await sees('我的消费金：750元')
  // Asking for the result is a look at the ledger; it never sends the transfer again.
  expect(sent(trade)).toHaveLength(1)
})

test('a reloaded transfer page shows what the sender has by now', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query: { info, yue: 800 } })
  await sees('我的消费金：800元')
  // Booked behind the page's back, as from another phone. The query still says 800 after the
  // reload, so 750 can only come from the server.
  server.call(trade, { Type: 5, PUserId: 123, Price: 50, Pwd: server.user(101).payPassword }, 101)
  await reloadApp()
  await sees('我的消费金：750元')
})

test('a link from outside cannot name the recipient of a transfer', async () => {
  // The same `info` is accepted when the app itself opens a transfer page. From outside it is
  // ignored, or a link could put a stranger in the recipient's place.
  await openApp('pagesMember/smember/yrecharge', { as: 101, query: { info }, outside: true })
  await sees('请先选择要转账的用户')
})

test('the card centre follows a merchant and lists only cards with money on its second tab', async () => {
  await openApp('pagesMember/hykcenter/hykcenter', { as: 101 })
  await sees(/充值满\d+元，赠送\d+元/)
  await tap('已关注')
  await sees('取消关注')
  expect(sent('UserInfo/UpdateFollowOrRemarks')).toMatchObject([{ Type: 3 }])
  await tap('我的会员卡')
  await sees('68.5')
  // A card without money is left out of the second tab, so the shop's name must not appear
  // anywhere in the view.
  expect(view()).not.toContain('湖畔便利店')
})

test('another level makes another order, and that one is paid', async () => {
  await openApp('pagesCommission/joinvip/index', { as: 101 })
  await tap('点击开通店长')
  await tap('立即购买')
  await sees('确认支付 ￥38')
  await tap('关闭', 1)
  await gone('请选择支付方式')
  // The order for 38 is still unpaid at this point. Changing the level must not take it up again,
  // or the member would pay for the wrong one.
  await tap('中级店长')
  await tap('立即购买')
  await tap('余额支付')
  await tap('确认支付 ￥299')
  await enterPayPassword()
  await arrives('pagesCart/pay/paysuccess')
  expect(query()?.oid).toMatch(/^HY/)
  // Checked on the server, since the success page alone doesn't prove which level was bought.
  expect(server.user(101).MemberLevel).toBe(2)
})

test('a store manager whose year has ended renews the level that is held', async () => {
  await openApp('pagesCommission/joinvip/index', {
    as: 123,
    // Makes the membership expired and turns a paid order into the purchase of level 1 for 38, so
    // there is a fee to measure the earnings against.
    before(db) {
      db.users.find(({ Id }) => Id === 123)!.AgentVipTime = '2020-01-01T00:00:00'
      // The level was paid for: it is due again once it has earned its fee ten times.
      Object.assign(
        db.orders.find(({ UserId, PayTime }) => UserId === 123 && PayTime)!,
        {
          kind: 'level',
          subject: 1,
          Price: 38,
        },
      )
    },
  })
  await tap('提升店长权限')
  await sees('会员时间过期，请提升店长权限')
  await tap('立即购买')
  // The fee of 38 has not been earned ten times yet, so the next level is offered.
  await sees('确认支付 ￥299')
  // Ten times the fee is 380, so 400 on a single line is enough, however many lines this member
  // has.
  for (const line of server.db.orders.flatMap(({ lines }) => lines))
    if (line.AgentId1 === 123) line.Commission1 = 400
  // The app starts again, so that it works from the changed commissions and not from what it read
  // before.
  await restartApp('pagesCommission/joinvip/index')
  await tap('提升店长权限')
  await tap('立即购买')
  await sees('确认支付 ￥38')
})

test('an upgrade for invitations whose answer is lost still shows the new level', async () => {
  await openApp('pagesCommission/joinvip/index', {
    as: 101,
    // Three shop owners are made the member's invitees, which is enough for the first level.
    before: (db) =>
      db.users
        .filter(({ IsShop }) => IsShop)
        .slice(0, 3)
        .forEach((user) => (user.BAgentId = 101)),
  })
  await tap('点击开通店长')
  await tap('邀请升级')
  // The server carries out the upgrade, but its answer doesn't arrive; the page has to find the
  // new level by looking it up.
  server.loses('UserInfo/CheckUpgradeCommission')
  await tap('确定开通')
  await sees('恭喜您！店长升级成功')
  await sees('会员到期日期')
  // The same button now stands for the following level. The message about missing people shows
  // that the page counts from the new level and doesn't repeat the old upgrade.
  await tap('确定开通')
  await sees('还差10人就可以升级了')
})
