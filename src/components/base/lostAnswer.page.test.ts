/*
 * Loses, holds or refuses the answers to calls that move money or change an account, then checks
 * what the user is told and that nothing goes out twice. Many transfer tests follow one path: the
 * call gets no answer, the look-ups fail for a moment, the server recovers, the clock is put
 * forward, and a tap on the query button finds out from the ledger what happened. The tests also
 * read and change the server's data directly, to book rows that resemble the transfer.
 */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { EggMove } from '@/api/farm'
import type { Path } from '@/api'
import { digest } from '@/rules/digest'
import { addRecord } from '~backend/farm/eggRecords'
import { book } from '~backend/wallet/ledger'
import { authorise, authoriseNumber } from '@/phone/accounts'
import { isInstalled } from '@/phone/apps'
import { readClipboard } from '@/phone/device'
import { openPage } from '@/framework/navigation'
import {
  arrives,
  enterPayPassword,
  openApp,
  pressBack,
  route,
  sees,
  sent,
  server,
  settled,
  signInHere,
  tap,
  type,
  until,
  view,
} from '~test/app'
import { next } from '~test/phone'

const trade = 'StoreInfo/GetOrderChuliInfo'
const ledger = 'UserInfo/GetRechargeDetailsInfo'
const own = 'UserInfo/GetZzUserInfo'
/**
 * The payee is user 123 and the balance 800, so a booked transfer of 50 leaves the 750 checked
 * further down.
 */
const query = { info: JSON.stringify({ Name: '陈店长', Mobile: '13900000123', LoginAuthId: 123 }), yue: 800 }
const user = () => server.user(101)

// Without this the clock moved by `waitLong` would carry over into the next test.
afterEach(() => vi.restoreAllMocks())

async function transfer() {
  await type('最低5元', '50')
  await tap('确认转账')
  await enterPayPassword()
}

/** After this the call can no longer arrive. */
function waitLong() {
  // The clock then stands still 75 seconds ahead, past the minute the user is told to wait. Only
  // Date.now is replaced, so timers keep their real pace.
  const now = Date.now()
  vi.spyOn(Date, 'now').mockImplementation(() => now + 75_000)
}

/** The next look succeeds, the one after it is lost. */
function failsLater(...paths: Path[]) {
  // The look that passes is the one taken before the money is sent. If it were lost, nothing would
  // be sent at all.
  for (const path of paths) {
    server.passes(path)
    server.fails(path)
  }
}

/** The transfer's answer is lost, and for the moment nothing can be looked up. */
async function transferUnheard(isBooked: boolean) {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  failsLater(ledger, own)
  // `loses` carries the call out and drops only the answer; after `fails` nothing is booked.
  if (isBooked) server.loses(trade)
  else server.fails(trade)
  await transfer()
  await sees('没有收到转账结果')
  server.recovers()
}

const spend = (amount: number, title: string) => book(server.db, user(), 'Frozen_balance', -amount, title)

test('a transfer is found however much was booked since', async () => {
  await transferUnheard(true)
  // All these rows are newer than the transfer, so the latest entries alone would not show it.
  for (let row = 0; row < 45; row++) spend(1, `支付订单GO${row}`)
  waitLong()
  await tap('查询转账结果')
  await sees(/转账成功|已经转出/)
  expect(sent(trade)).toHaveLength(1)
})

test('without a look at the ledger before it, no money is sent', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  // The ledger's answer is lost here, not refused. A refusal lets the transfer go out, as a test
  // below shows.
  server.fails(ledger)
  await transfer()
  await sees('转账没有成功，请重试')
  expect(sent(trade)).toHaveLength(0)
})

test('a payment of the same amount is not taken for the transfer', async () => {
  await transferUnheard(false)
  // Amount and account match and the row is newer than the attempt, so its title has to tell it
  // apart.
  spend(50, '支付订单GO1')
  waitLong()
  await tap('查询转账结果')
  await sees('没有查到这笔转账（50元），款项没有转出')
})

test('only the user can tell a transfer whose title says too little', async () => {
  await transferUnheard(false)
  // This sends 50 to user 104 instead of the page's 123, past the page. The app can't rule the row
  // out by itself, so it asks.
  server.call(trade, { Type: 5, PUserId: 104, Price: 50, Pwd: digest('123456') }, 101)
  waitLong()
  await tap('查询转账结果')
  await sees('转账给周合伙人 -50元')
  // Stepping back answers nothing, so the attempt stays open and can be queried again.
  await pressBack()
  await sees('查询转账结果')
  // Now two rows may be the transfer, and the newer is offered first. Only after a no to both is
  // the transfer called missing and the form offered again.
  spend(50, '赠送好友')
  await tap('查询转账结果')
  await sees('赠送好友 -50元')
  await tap('不是')
  await sees('转账给周合伙人 -50元')
  await tap('不是')
  await sees('没有查到这笔转账（50元），款项没有转出')
  await sees('确认转账')
})

test('a ledger that the server hides stops no transfer, but no second one goes out unasked', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  server.refuses(ledger, '系统维护中')
  server.loses(trade)
  await transfer()
  await sees('还没有查到结果，请1分钟后再查')
  server.recovers()
  waitLong()
  await tap('查询转账结果')
  await sees('上次转账没有收到结果，请先查看消费金明细，切勿重复转账')
  await tap('稍后查看')
  await sees('查询转账结果')
  await tap('查询转账结果')
  // Only this reply, that the user has looked for himself, ends the attempt; putting it off above
  // left it open.
  await tap('已经查看')
  await sees('我的消费金：750元')
  await sees('确认转账')
  expect(sent(trade)).toHaveLength(1)
})

test('whose session has ended is asked nothing before he has signed in again', async () => {
  await transferUnheard(true)
  waitLong()
  next(isInstalled, false)
  server.answers(ledger, '{"Result":false,"Info":"请先登录"}', 401)
  await tap('查询转账结果')
  await arrives('pagesMember/index/login')
  await settled()
  // That text belongs to the question put when the ledger is refused. An ended session must not be
  // taken for such a refusal.
  expect(view()).not.toContain('请先查看')
  await signInHere()
  await tap('查询转账结果')
  await sees('上一笔转账（50元）已经转出')
})

test('a payment of the same amount is not taken for a withdrawal', async () => {
  const fromWallet = 'UserInfo/UpdateMiniApplyCashLogInfo'
  await openApp('pagesMember/balance/index', { as: 123 })
  await tap('全额提现')
  await tap('提现请同意')
  await type('请输入提现金额', '100')
  await tap('确认提现')
  await sees('请输入支付密码')
  // Set up only now, since requests made while the page was loading could use up the single pass.
  failsLater('UserInfo/GetCommissionApplyLogInfo', 'UserInfo/GetApplyMiniCashInfo')
  server.fails(fromWallet)
  await enterPayPassword()
  await sees('切勿重复提现')
  book(server.db, server.user(123), 'Credit_balance', -100, '支付订单GO1')
  waitLong()
  await tap('查询提现结果')
  await sees('没有查到这笔提现（100元），款项没有转出')
})

test('a parcel of as many eggs is not taken for their sale', async () => {
  await openApp('pagesChi/sellstore/sellstore', { as: 101 })
  await type('输入售卖数量', '40')
  await tap('已阅读并同意')
  await tap('提交出售')
  // The list can be read once before the sale and then fails, so the lost sale can't be cleared up
  // at once.
  server.passes('UserInfo/GetJidanOrderlistInfo')
  server.fails('UserInfo/GetJidanOrderlistInfo')
  server.fails('UserInfo/GetSellJidanInfo')
  await tap('确定')
  await sees(/没有收到出售结果|还没有查到结果/)
  // As many eggs leave the basket as in the sale; only the kind of record and its title differ.
  addRecord(server.db, user(), { Type: EggMove.sent, Title: '鸡蛋打包发货', eggs: 40 })
  waitLong()
  await tap('查询出售结果')
  await sees('没有查到这笔出售（40个鸡蛋），鸡蛋还在篮子里')
})

test('a changed password whose answer is lost may have been changed, and the page says so', async () => {
  await openApp('pagesMember/member/setPwd', { as: 101 })
  await type('请输入原密码', 'yz123456')
  await type('请输入新密码', 'neu-12345')
  await type('请再输入新密码', 'neu-12345')
  // The server does change the password, so a message that the change failed would be wrong.
  server.loses('UserInfo/UpdatePwdInfo')
  await tap('确认')
  await sees('密码可能已经修改')
})

test('a mobile that may have been changed is not called unchanged while nothing can be looked up', async () => {
  await openApp('pagesMember/member/setMobile', { as: 101 })
  await type('请输入手机号码', '13611115555')
  await tap('获取验证码')
  await sees(/\d+s后重新发送/)
  await type('请输入手机验证码', '1234')
  await tap('支付密码')
  await sees('已输入0位')
  for (const digit of '123456') await tap(digit)
  server.loses('UserInfo/UpdateBindPhone')
  server.fails('UserInfo/GetAUserInfo')
  await tap('确认')
  await sees('手机号可能已经是13611115555')
  expect(user().Mobile).toBe('13611115555')
})

test('a newcomer whose mobile may have been bound is told so', async () => {
  await openApp('pages/index/index')
  await tap('登录即代表同意')
  next(authorise, { code: 'wx-new-7' })
  // The phone yields no number, so the newcomer types it in himself.
  next(authoriseNumber, 'unavailable')
  next(readClipboard, '')
  const profile = { Result: true, openid: 'wx-new-7', unionid: 'union-7', nickname: '小满', headimgurl: '' }
  server.db.authorised.push(profile.openid)
  server.answers('Login/GetAppOpenid', JSON.stringify(profile))
  await tap('微信一键登录')
  await arrives('pagesMember/index/bindmob')
  await type('请输入手机号', '13611114444')
  await tap('获取验证码')
  await sees(/\d+s后重新发送/)
  await type('4位验证码', '1234')
  await type('请输入推荐人邀请码/手机号', '13900000123')
  server.loses('Public/UserInfo/BindingPhone')
  await tap('确定')
  await sees('手机可能已经绑定')
})

test('a transfer that another tab has cleared up meanwhile is not offered again here', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  const realFetch = globalThis.fetch
  onTestFinished(() => void (globalThis.fetch = realFetch))
  // Every request still reaches the server. For the transfer, the stored attempt is removed after
  // the booking but before the page learns that the answer is lost.
  globalThis.fetch = async (input, init) => {
    const answer = await realFetch(input, init)
    if (!String(input).endsWith(trade)) return answer
    // The other tab finds it in the ledger, tells the user and forgets it.
    localStorage.removeItem('unanswered-101-transfer-5')
    // fetch rejects with a TypeError when the network fails, so the page sees an ordinary loss.
    throw new TypeError('no network')
  }
  await transfer()
  await sees('转账成功')
  expect(user().balances.Frozen_balance).toBe(750)
})

test('a late answer leaves open what another tab has sent since', async () => {
  await openApp('pagesMember/smember/frecharge', { as: 101, query })
  // `holds` keeps back only the answer: the balance falls to 750 before it is released.
  const answer = server.holds(trade)
  await transfer()
  await until(() => expect(user().balances.Frozen_balance).toBe(750))
  // The other tab has found the first one, and has had no answer to the next.
  const next = { sent: { Price: 30, PUserId: 123 }, before: [], sentAt: Date.now() }
  // The key is the one under which this page stored its own attempt, so the entry takes its place.
  localStorage.setItem('unanswered-101-transfer-5', JSON.stringify(next))
  answer()
  await sees('转账成功')
  openPage('pagesMember/smember/frecharge', query)
  // Had the late success cleared the newer entry as well, the page would offer a fresh transfer
  // here.
  await sees('查询转账结果')
})

test('a transfer that may still arrive is not called missing because another tab has sent one since', async () => {
  await transferUnheard(false)
  const next = { sent: { Price: 30, PUserId: 123 }, before: [], sentAt: Date.now() }
  localStorage.setItem('unanswered-101-transfer-5', JSON.stringify(next))
  // Without `waitLong` the first transfer may still be on its way, and the entry now in the store
  // says nothing about it.
  await tap('查询转账结果')
  await sees('还没有查到结果')
})

test('a page that asks for its transfer is told, even if another tab has forgotten it since', async () => {
  await transferUnheard(true)
  localStorage.removeItem('unanswered-101-transfer-5')
  // No wait is needed: the row is already in the ledger, and only a missing one leaves a doubt.
  await tap('查询转账结果')
  await sees('转账成功')
  expect(sent(trade)).toHaveLength(1)
})

// The first text of each case completes the test's title with what the page does once its change
// is confirmed. The two paths are the change, whose answer is lost, and the look-up that then
// confirms it.
test.each([
  [
    'closes',
    101,
    () => openPage('pagesMember/address/index', { info: JSON.stringify(server.db.addresses[0]) }),
    ['UserInfo/DeleteMemberAddress', 'UserInfo/GetMemberAddress'],
    '删除地址',
  ],
  [
    'replaces',
    102,
    async () => {
      openPage('pagesMember/member/setMsTuijian', { home: 1 })
      await type('请输入推荐人', '13900000123')
    },
    ['UserInfo/UpdateMsAgentIdInfo', 'UserInfo/GetZzUserInfo'],
    '绑定',
  ],
] as const)('a page that the user has left %s no other one', async (_, as, open, [change, look], button) => {
  await openApp('pagesMember/setting/setting', { as })
  await open()
  server.loses(change)
  // Holding the look-up keeps the page at work, so that the user can leave before the result is
  // known.
  const find = server.holds(look)
  await tap(button)
  await until(() => expect(sent(look)).toHaveLength(1))
  await pressBack()
  await arrives('pagesMember/setting/setting')
  find()
  // Gives a wrong step time to happen before the route is compared.
  await settled()
  expect(route()).toBe('pagesMember/setting/setting')
})
