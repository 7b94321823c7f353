import { expect, test } from 'vitest'
import { PendingTask } from '@/api/pendingTask'
import { isInstalled, startMeeting, openLink } from '@/phone/apps'
import { chooseFiles } from '@/phone/camera'
import { showNotice } from '@/phone/notices'
import { pay } from '@/phone/payment'
import { askPermission } from '@/phone/permission'
import { watchVideo } from '@/phone/video'
import { openMiniProgram, shareTo } from '@/phone/weixin'
import { day } from '@/rules/dates'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { byId } from '~backend/core/db'
import {
  arrives,
  gone,
  openApp,
  query,
  sees,
  sent,
  server,
  storedUnder,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { calls, hold, next, picture } from '~test/phone'

const tab = 'pages/cps/index'
const zone = 'pagesCommission/fulizhuanqu/fulizhuanqu'

test('a sign-in left early can be tried again, and a double tap signs in once', async () => {
  await openApp(tab, { as: 123, query: { isad: PendingTask.signIn } })
  // Taken before signing in, so the expected total is one more than whatever the user starts with.
  const points = server.user(123).balances.Join_balance
  next(watchVideo, 'left')
  await tap('签到')
  await sees('中途退出，请重新观看！')
  next(watchVideo, 'ended')
  await tapTwice('签到')
  await sees(`当前绿色积分：${points + 1}`)
  await tap('确定领取')
  await tap('已签到')
  await sees('请明天再来签到')
  // Exactly one request may have gone out, which covers both the video left early and the double
  // tap. The log holds the day of the month without a leading zero and with a comma: on the 7th,
  // "07" becomes "7,".
  expect(sent('UserInfo/UpdateUserSignInfo')).toMatchObject([
    { SignLog: `${Number(day(Date.now()).slice(-2))},`, Type: 1 },
  ])
})

test('a clock-in that another page asked for runs once, and only a credited one is announced', async () => {
  await openApp('pages/index/index', { as: 123 })
  // Sets the task as another page would, and opening the tab then starts it. `lastVideo` is put to
  // 0 so that the wait between two clock-ins can't get in the way.
  async function askForClockIn() {
    Object.assign(globalData, { pendingTask: PendingTask.clockIn, lastVideo: 0 })
    next(watchVideo, 'ended')
    await tap('天天领补贴')
  }
  server.refuses('ShopInfo/ExchangeCoin', '活动太火爆')
  await askForClockIn()
  await sees('领取失败：活动太火爆')
  expect(view()).not.toContain('恭喜')
  await tap('关闭')
  await tap('首页')
  await askForClockIn()
  await sees('当前本月积分数量：2000个')
  // The task is used up, and 0.2 is the gain of a single clock-in, so the refused attempt added
  // nothing.
  expect([globalData.pendingTask, server.user(123).monthPoints]).toEqual([0, 0.2])
})

test('the clock-in notice opens the task centre from its own tab, and only once', async () => {
  await openApp('pages/index/index', { as: 123 })
  Object.assign(globalData, { pendingTask: PendingTask.clockIn, lastVideo: 0 })
  // The video is left early on purpose: the notice comes with the start of a clock-in, not with
  // its success.
  next(watchVideo, 'left')
  await tap('天天领补贴')
  ;(await sees('完成打卡奖励消费积分+0.2')).click() // a notice goes by itself
  await arrives('pagesCart/cps/cps')
  // The stored panel code is back at 0, so a later visit won't open the panel again.
  expect(storedUnder('butie')).toBe(0)
})

test('each new notice of the server shows, and shows once', async () => {
  await openApp('pages/index/index', { as: 123 })
  // The first title comes twice in a row to stand for a notice already shown, and the third is
  // new.
  for (const Title of ['晚八点开播', '晚八点开播', '新课上线']) {
    server.answers('UserInfo/GetTaskInfo', JSON.stringify({ Result: true, TuiSong: { Title } }))
    await tap('天天领补贴')
    await until(() => expect(calls(showNotice).at(-1)?.[0].title).toBe(Title))
    await tap('首页')
  }
  // This count is the real proof. In the second round the check inside the loop already holds
  // through the first notice, so it can't notice a repeat.
  expect(calls(showNotice)).toHaveLength(2)
})

test('both claims move their money; a refused one stays open, a lost answer is found out', async () => {
  // 13 month points are just enough for the consumption claim.
  await openApp(tab, { as: 123, before: (db) => void (byId(db.users, 123)!.monthPoints = 13) })
  await tap('创业补贴')
  server.refuses('ShopInfo/GetLinquXiaoInfo', '系统维护中')
  next(watchVideo, 'ended')
  await tap('领取收益')
  await sees('系统维护中')
  // The answer is lost on its way back, yet the app must still find out that the claim went
  // through and report success.
  server.loses('ShopInfo/GetButieInfo')
  next(watchVideo, 'ended')
  await tap('领消费金')
  await sees('领取成功,请到消费金中查看明细')
  await sees('168.88')
  // The refused claim is made again, which shows that the refusal didn't mark it as taken.
  next(watchVideo, 'ended')
  await tap('领取收益')
  await sees('领取成功,请到余额中查看明细')
  expect(server.user(123).balances).toMatchObject({ ShareReward: 168.88, SDevote_integral: 13 })
  // Anchored at both ends, so the figure must be exactly 13 beside its label and not part of a
  // longer number.
  await sees(/^13\s*消费补贴$/)
})

test('a stored code opens its panel once; a failed list can be loaded again, an empty one says so', async () => {
  await openApp('pages/index/index', { as: 101, stored: { butie: '6' } })
  await tap('天天领补贴')
  await sees('话费九五折')
  // The code is cleared once used, and the list was asked for a single time.
  await until(() => expect([storedUnder('butie'), sent('Rovozoz/haojingke').length]).toEqual([0, 1]))
  await tap('关闭')
  server.fails('Public/UserInfo/GetCatListInfo')
  await tap('爆品推荐')
  await sees('网络连接失败')
  // Rows of the panel opened before mustn't stay behind under the error.
  expect(view()).not.toContain('话费九五折')
  await tap('重新加载')
  await sees('爆款零食')
  await tap('关闭')
  // A reply with a false `Result` counts as an empty list, in contrast to the failed connection
  // above, which offers a reload.
  server.answers('Public/UserInfo/GetCatListInfo', '{"Result":false}')
  await tap('爆品推荐')
  await sees('暂无活动')
})

test('entering a shop leads through its name and logo, then to turning regular', async () => {
  // The logo is there from the start, so only the name can hold up the dialog.
  await openApp(tab, { as: 101, before: (db) => void (byId(db.users, 101)!.ShopLogo = '/static/logo.png') })
  await tap('我的小店')
  await tap('开设店铺')
  await tap('确认')
  await sees('请输入店铺名称')
  // The apostrophe checks that the name reaches the server unchanged.
  await type('请输入店铺名称', "柚's小店")
  await tap('确认')
  await sees('店铺设置成功')
  expect(server.user(101).ShopName).toBe("柚's小店")
  // The user now has a shop but hasn't joined, so the same button leads to the next missing step.
  await tap('进入店铺')
  await sees('请先选择转正成为正式店长')
  await sees('卖出一单(新手去开单)')
})

test('the boutique tier is paid in the mini program where the server says so', async () => {
  await openApp(tab, { as: 101, before: (db) => void (db.miniPay = true) })
  await tap('立即转正')
  next(openMiniProgram, 'wxpsuccess')
  // Index 1 takes the second button of that name; the first belongs to the 38-yuan tier.
  await tap('去开通', 1)
  await tap('确定开通')
  await sees('微信支付成功')
  expect(calls(openMiniProgram)[0]?.[1]).toMatch(/pay\/index\?oid=HY\d+&paytype=1&type=1$/)
  // The row goes once the tier is owned, so the tab has taken in the payment made outside the app.
  await gone('开通精品选货')
})

test.each([
  [38, '1'],
  [99, undefined],
])('the 38-yuan tier, billed at %d, opens its payment with the method %s', async (Amount, paytype) => {
  await openApp(tab, { as: 101 })
  // With the agreed amount the payment starts by itself, so its outcome is prepared. With a bill
  // of 99 no payment may start, and none is prepared.
  if (paytype) hold(pay, 'failed')
  else server.answers('ShopInfo/GetMyOrderClickPayInfo', JSON.stringify({ Result: true, Amount }))
  await tap('立即转正')
  await tap('去开通')
  await tap('确定开通')
  await arrives('pagesCommission/pay/index')
  expect(query()?.paytype).toBe(paytype)
  // Waits for the page to have loaded, because a count of zero payments would otherwise hold
  // before the page had a chance to start one.
  await sees('订单编号')
  await until(() => expect(calls(pay)).toHaveLength(paytype ? 1 : 0))
})

test('after a payment the tab lies open again', async () => {
  await openApp(tab, { as: 101 })
  next(pay, 'paid')
  await tap('立即转正')
  await tap('去开通')
  await tap('确定开通')
  await sees('支付成功')
  await tap('知道了')
  await tap('返回')
  await arrives(tab)
  await sees('创业补贴')
  // The panel that led to the payment must be closed, not merely covered.
  expect(view()).not.toContain('卖出一单')
})

test('a double tap opens one shop dialog; a failed logo can be chosen again', async () => {
  await openApp(tab, { as: 101 })
  // Permission and picture are both lined up before the tap, in the order in which the phone is
  // asked for them.
  async function chooseLogo() {
    next(askPermission, 1)
    next(chooseFiles, [picture()])
    await tap('店铺头像')
  }
  await tapTwice('设置店铺')
  await type('请输入店铺名称', '小柚的店')
  server.refuses('UserInfo/GetQiNiuUploadToken', '上传太频繁')
  await chooseLogo()
  await sees('上传太频繁')
  // Confirming after the failed upload must ask for the logo, so a picture that never arrived
  // doesn't count as chosen.
  await tap('确认')
  await sees('请上传店铺头像')
  await chooseLogo()
  await until(() => expect(sent('UserInfo/GetQiNiuUploadToken')).toHaveLength(2))
  // Confirming while the upload still runs would come too early, so the spinner has to be gone
  // first.
  await until(() => expect(document.querySelector('form .van-loading')).toBeNull())
  await tap('确认')
  await sees('店铺设置成功')
  expect(server.user(101).ShopLogo).toMatch(/wx\/shop\/800000101\/[\w-]+\.jpg$/)
  // Had the double tap opened two dialogs, the text of the second would still be here.
  expect(view()).not.toContain('用于展示您的小店信息')
})

test('a double tap shares one invitation; a shop is shared only with its link', async () => {
  await openApp(tab, { as: 123 })
  next(shareTo, true)
  await tapTwice('转朋友圈')
  await sees('分享成功')
  await tap('我的小店')
  server.refuses('WeChatWeb/GetUrlLink', '今日链接已用完')
  await tap('分享小店')
  await sees('今日链接已用完')
  next(shareTo, true)
  await tap('分享小店')
  // The list must match in full: one share from the double tap and one of the shop. The attempt
  // whose link was refused shared nothing.
  await until(() =>
    expect(calls(shareTo)).toMatchObject([
      [
        'moments',
        { title: '陈店长邀请您来做创业，邀请码：800000123', link: expect.stringContaining('down?sid=123') },
      ],
      ['chat', { kind: 'card', path: expect.stringContaining('userindex/index?mid=123&mtype=0') }],
    ]),
  )
})

test('an administrator creates the meeting; without the meeting app its market page opens', async () => {
  await openApp(tab, { as: 1, query: { isad: PendingTask.signIn } })
  await sees('暂未创建')
  expect(view()).not.toContain('进会议')
  await tapTwice('建会议')
  next(startMeeting, '会议已结束')
  await tap('进会议')
  await sees('会议已结束')
  // Read only now, since the meeting exists in the database only after the button has created it.
  const { MeetId, Meetinglink } = server.db.meeting
  next(isInstalled, false)
  next(openLink, undefined)
  await tap('进会议')
  await until(() => expect(calls(openLink)).toEqual([[config.MeetingAppMarketLink]]))
  // Still a single start: without the meeting app the second tap opens the market link instead.
  // Both taps are reported to the server all the same, as the next check shows.
  expect(calls(startMeeting)).toEqual([[MeetId, Meetinglink]])
  await until(() => expect(sent('Awork/ComeinMeeting')).toHaveLength(2))
  expect(sent('Awork/CreateMeeting')).toHaveLength(1)
})

test('the merchant centre is for merchants alone', async () => {
  // Asking for the shop in the query isn't enough for a user who is no merchant.
  await openApp(tab, { as: 101, query: { shop: 1 } })
  await sees('申请开店')
  expect(view()).not.toContain('商家中心')

  await openApp(tab, { as: 900 })
  await tap('商家中心')
  await sees('送12礼券')
  expect(view()).not.toMatch(/送[\d.]+补贴/) // without a level nobody earns one
  await tap('退换货')
  await arrives('pagesOrder/sindex/index')
  expect(query()).toEqual({ state: '5' })
})

test('the welfare zone spaces its clock-ins, and its shop needs a description', async () => {
  await openApp(zone, { as: 123 })
  await tap('打卡补贴')
  globalData.lastVideo = 0
  next(watchVideo, 'ended')
  await tap('打卡')
  await sees('打卡成功')
  await sees('1/5')
  // A time one minute ahead makes sure that the wait is still running, however slowly the test
  // gets here.
  globalData.lastVideo = Date.now() + 60_000
  await tap('打卡')
  await sees(/再等\d+秒再打卡/)
  await tap('关闭')

  await tap('陈姐优选')
  // The description is still empty, so confirming has to ask for it before anything is saved.
  await tap('确认')
  await sees('请输入店铺介绍')
  await type('输入小店介绍', '天天有好货')
  await tap('确认')
  await until(() => expect(server.user(123).Describe).toBe('天天有好货'))
})
