/*
 * Drives the task centre, the feed, the group sender and the help list by simulated taps against a
 * backend in the same process, and checks the texts on screen along with the balances, messages
 * and requests that result. Helpers bring the app to a starting point: an open task centre, one
 * watched slot, or a group sender with a friend chosen. What the phone answers (`next`) and what
 * the server refuses, fails or loses is set before the tap that meets it. Where an answer is lost
 * or a button tapped twice, balances and message lists show that nothing was paid or sent twice.
 */
import { expect, test } from 'vitest'
import { byId } from '~backend/core/db'
import { dayOf } from '~backend/tasks/dayRecords'
import { arrives, gone, openApp, sees, sent, server, tap, tapTwice, type, until } from '~test/app'
import { calls, next } from '~test/phone'
import { authorise } from '@/phone/accounts'
import { startMeeting } from '@/phone/apps'
import { writeClipboard } from '@/phone/device'
import { playSound } from '@/phone/sound'
import { watchVideo } from '@/phone/video'
import { globalData } from '@/utils/globalData'
import { session } from '@/utils/session'

/**
 * `monthPoints` counts in tens of thousands: 13.1 is shown as 131000. Waiting for the wage line
 * keeps later taps from hitting a page that has not loaded.
 */
async function openCentre(monthPoints = 0) {
  const before = (db: typeof server.db) =>
    void (db.users.find(({ Id }) => Id === 101)!.monthPoints = monthPoints)
  await openApp('pagesCart/cps/cps', { as: 101, before })
  await sees(/员工工资：-?\d/)
}

async function watchSlot(index: number, outcome: 'ended' | 'left' = 'ended') {
  // Dates the last video a minute back, so that watches in quick succession count as spaced apart.
  globalData.lastVideo = Date.now() - 60_000
  next(watchVideo, outcome)
  // The label depends on what the user earns. A slot past its video shows another label, so
  // `index` counts just the slots whose video is still open.
  await tap(/^领取(积分|补贴)$/, index)
  await tapTwice('打开红包')
}

test('a slot pays once, only for a whole video, and moves on to its next step', async () => {
  await openCentre(12.9)
  await watchSlot(0, 'left')
  await sees('中途退出，请重新观看！')
  server.refuses('ShopInfo/ExchangeCoin', '活动太火爆')
  await watchSlot(0)
  await sees('领取失败：活动太火爆')

  // Neither the abandoned video nor the refused claim moved the slot on, so index 0 still finds
  // it.
  await watchSlot(0)
  // This video completes the month's points, and still counts as points.
  await sees('当前本月积分数量：131000个')
  await sees(/^2000$/)
  await tap('确定领取')
  // 12.9 and one reward of 2000 points make 13.1; a second payment from the double tap would make
  // 13.3.
  expect(server.user(101).monthPoints).toBe(13.1)

  const points = server.user(101).balances.Join_balance
  next(watchVideo, 'ended')
  await tap('APP签到')
  await sees(`当前绿色积分：${points + 1}`)
  await tap('确定领取')
  await tap('柚商积分')
  await tap('任务完成，返回')
  await sees('微信签到')
})

test('the short-video steps bind the account first and end in the offer', async () => {
  await openCentre()
  await watchSlot(3)
  await tap('确定领取')
  // This `state` is not the one the request was made with, so the code must be dropped. The single
  // login counted at the end shows that it never reached the server.
  next(authorise, { code: 'douyin-new-1', state: 'of another request' })
  await tap('抖音积分')
  await sees('授权失败，请重试')
  await tap('抖音积分')
  await tap('同意授权')
  await tap('任务完成，返回')
  await tap('抖音签到')
  await tap('任务完成，返回')
  await tap('创业赚补贴')
  await sees('参加店长创业')
  expect(sent('Login/douyinLogin')).toHaveLength(1)
})

test('the offer of taxi coupons opens the taxi panel of the subsidy tab', async () => {
  // The fifth slot's chain looks for 5 in `LingquLog`, 2 in `MiniLingquLog` and 3 in `QiandaoLog`.
  // With these present no step is open, and the slot shows its offer.
  const done = { LingquLog: '5', MiniLingquLog: '2', QiandaoLog: '3' }
  const before = (db: typeof server.db) => void Object.assign(dayOf(db, byId(db.users, 101)!), done)
  await openApp('pagesCart/cps/cps', { as: 101, before })
  await tap('打车领券补贴')
  await tap('我要领打车券')
  await arrives('pages/cps/index')
  await sees('打车立减券')
})

test('a grade whose answer is lost is paid once', async () => {
  await openApp('pagesCart/cps/cps', {
    as: 123,
    before: (db) => void (db.users.find(({ Id }) => Id === 123)!.balances.ShareReward = 100),
  })
  await tap('升级')
  // The server carries the upgrade out and just its answer is lost. The balance of 70 shows one
  // charge of 30, in spite of the double tap.
  server.loses('VipGradeInfo/AutoVipSelfMotion')
  await tapTwice('立刻升级')
  await sees('升级成功')
  await sees('Vip.3')
  expect(server.user(123).balances.ShareReward).toBe(70)

  // The record can't be read either: the next tap only asks what became of it, and pays for no further grade.
  await tap('升级')
  await sees('从您的工资中扣除40')
  server.loses('VipGradeInfo/AutoVipSelfMotion')
  // Lets one read of the record through, so that the failure falls on the read after it.
  server.passes('UserInfo/GetTaskInfo')
  server.fails('UserInfo/GetTaskInfo')
  await tap('立刻升级')
  await sees('切勿重复升级')
  await tap('升级')
  await sees('Vip.4')
  expect(server.user(123).balances.ShareReward).toBe(30)
})

test('a grade that another phone has taken meanwhile is not exceeded', async () => {
  await openApp('pagesCart/cps/cps', {
    as: 123,
    before: (db) => void (db.users.find(({ Id }) => Id === 123)!.balances.ShareReward = 100),
  })
  await tap('升级')
  await sees('从您的工资中扣除30')
  // The other phone upgrades after this page has named its price of 30. Had the tap still bought a
  // grade, the next one at 40 would leave 30 instead of 70.
  server.call('VipGradeInfo/AutoVipSelfMotion', { Type: 1 }, 123)
  await tap('立刻升级')
  await sees('您已经是Vip.3')
  expect(server.user(123).balances.ShareReward).toBe(70)
})

test('a grade whose answer was lost hides none that another phone has taken since', async () => {
  const upgrade = 'VipGradeInfo/AutoVipSelfMotion'
  await openApp('pagesCart/cps/cps', {
    as: 123,
    before: (db) => void (db.users.find(({ Id }) => Id === 123)!.balances.ShareReward = 100),
  })
  await tap('升级')
  server.loses(upgrade)
  server.passes('UserInfo/GetTaskInfo')
  server.fails('UserInfo/GetTaskInfo')
  await tap('立刻升级')
  await sees('切勿重复升级')
  server.call(upgrade, { Type: 1 }, 123)
  await tap('升级')
  await sees('升级成功')
  // The lost upgrade led to grade 3 and the other phone's to 4. The session must take the grade
  // from the server's record, not from the upgrade it was waiting for.
  expect(session.user.RecommendLevel).toBe(4)
})

test('the feed watch is claimed at its end, also when its start was not registered', async () => {
  await openApp('pagesCart/adpage/adpage', { as: 101 })
  const points = server.user(101).balances.Join_balance
  await sees('600/600')
  globalData.feedSecondsLeft = 1
  // Fails one call, the one at the start. The app asks again at the end, and that key earns the 2
  // points.
  server.fails('ShopInfo/GetExchangeInfo')
  await tap('播放')
  await sees('请明天再来观看')
  expect(server.user(101).balances.Join_balance).toBe(points + 2)
  expect(sent('ShopInfo/ExchangeCoin')).toHaveLength(1)
})

test('a feed watch that the server refuses is no lost network', async () => {
  await openApp('pagesCart/adpage/adpage', { as: 101 })
  await sees('600/600')
  globalData.feedSecondsLeft = 1
  // Two refusals, one for the start and one for the second attempt at the end; with just one, the
  // claim would go through as in the test before.
  for (const info of ['活动太火爆', '活动太火爆']) server.refuses('ShopInfo/GetExchangeInfo', info)
  await tap('播放')
  await sees('请明天再来观看')
  expect(sent('ShopInfo/ExchangeCoin')).toEqual([])
})

test('a meeting without a link starts the meeting app all the same, with its number copied', async () => {
  const meeting = { MeetId: '123456789', Meetingid: '', Meetinglink: '' }
  await openApp('pagesCart/cps/cps', { as: 101, before: (db) => void (db.meeting = meeting) })
  next(startMeeting, undefined)
  await tap(/^会$/)
  await until(() => expect(calls(startMeeting)).toEqual([['123456789', '']]))
  expect(calls(writeClipboard)).toEqual([['腾讯会议号码#：123456789']])
})

async function openAssistant() {
  await openApp('pagesCart/qunfa/qunfa', { as: 101 })
  await tap('请选择')
  await arrives('pagesChat/contacts/index')
  await tap(server.user(123).NickName)
  await tap(/^(完成|确定)/)
  await sees('已选择1个')
}

const messagesToFriend = () => server.db.chatMessages.filter(({ to_uid }) => to_uid === 'im123')

test('a group send spends points only on a text that passed, and survives a lost answer', async () => {
  await openAssistant()
  await type('请输入群发消息内容', '帮忙刷单')
  await tap('确认发送')
  await sees('内容不能包含“刷单”')
  await type('请输入群发消息内容', '今晚八点开团')
  // The points are spent although the answer is lost, so the message must still go out.
  // `toMatchObject` also compares the length of the list, so a second message from the double tap
  // would fail here.
  server.loses('UserInfo/GetAddQunfaNum')
  await tapTwice('确认发送')
  await until(() => expect(messagesToFriend()).toMatchObject([{ type: 'text', body: '今晚八点开团' }]))
  // 50 less one receiver: the refused text cost nothing. The video then adds 20.
  await sees('今日剩余量：49')
  await gone('正在发送')

  next(watchVideo, 'ended')
  await tap('免费领取')
  await sees('今日剩余量：69')
  await tap('免费领取')
  await sees(/请再等\d+秒再领取/)
})

test('a card must be picked; a pasted invitation goes out as a meeting card', async () => {
  await openAssistant()
  await tap('消息类型')
  await tap('商品')
  await tap('确认发送')
  await sees('请选择商品')
  await tap('消息类型')
  await tap('会议')
  await type(
    '复制邀请',
    '会议主题：周会\n会议时间：5/1 20:00\n点击链接入会：https://meet.example/1\n#腾讯会议：123-456',
  )
  await tap('确认发送')
  const body = { title: '周会', meettime: '5/1 20:00', meeturl: 'https://meet.example/1', meetnum: '123-456' }
  await until(() => expect(messagesToFriend()).toMatchObject([{ type: 'meetlink', body }]))
  // One request for the whole test: the attempt without a picked card spent no points.
  expect(sent('UserInfo/GetAddQunfaNum')).toHaveLength(1)
})

test('an article goes to a team, also when the quota did not load and its answer is lost', async () => {
  await openApp('pagesCart/qunfa/qunfa', { as: 123 })
  await tap('消息类型')
  await tap('文章')
  await tap('选择文章')
  await tap('发送该文章链接', 0)
  await tap('接收对象')
  await tap('我的直推')
  await tap('请选择')
  // Waits for the team list; selecting all before it has arrived could select nobody.
  await sees('林小柚')
  await tap('全选')
  // Another phone has spent points, and the reload on coming back fails.
  server.call('UserInfo/GetAddQunfaNum', { ExtensionCode: '', Type: 0, Num: 10 }, 123)
  server.fails('UserInfo/GetQunfaNum')
  await tap('完成')
  await sees('已选择2个')
  server.loses('UserInfo/GetAddQunfaNum')
  await tap('确认发送')
  // 50 less the other phone's 10 and two receivers. The page missed the 10 when its reload failed,
  // so counting down from its own figure would show 48.
  await sees('今日剩余量：38')
  const articles = () => server.db.chatMessages.filter(({ type }) => type === 'newslink')
  await until(() => expect(articles().map(({ to_uid }) => to_uid)).toEqual(['im101', 'im107']))
})

test('a help entry is read aloud while voice is on; only administrators change its clip', async () => {
  await openApp('pagesCart/faq/index', { as: 101, query: { type: 2 } })
  await tap('每天可以打卡几次？')
  await sees('视频看完才算打卡成功')
  await tap('语音课件设置')
  await tap('关闭语音课件')
  // The question now stands on the page more than once; tapping its second occurrence folds the
  // answer away.
  await tap('每天可以打卡几次？', 1)
  await gone('视频看完才算打卡成功')
  expect(calls(playSound)).toHaveLength(1)

  const remove = (as: number) =>
    server.call('ArticleInfo/DeleteNewKejian', { Type: '2', Id: 9200 }, as).Result
  // The refused call has to come first: after the administrator's there would be no clip left to
  // refuse.
  expect([remove(101), remove(1)]).toEqual([false, true])
})
