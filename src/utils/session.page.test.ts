/*
 * Plays visits in which a session ends or another user takes over, then checks which page opens
 * and what `session` and the device store hold. Each visit begins with `openApp`, which brings a
 * fresh backend and refills the store, so an ended token or a held reply has to be planned after
 * it. The helpers end a session or swap accounts by calling `session` directly, while the tests
 * about pages go through the sign-in form.
 */
import { expect, test } from 'vitest'
import { isInstalled } from '@/phone/apps'
import { restartApp } from '@/phone/device'
import { atRest } from '@/framework/history'
import { openPage } from '@/framework/navigation'
import {
  arrives,
  openApp,
  pressBack,
  pressForward,
  query,
  reloadApp,
  restartApp as restart,
  route,
  sees,
  server,
  signInHere,
  storedUnder,
  tap,
  type,
  until,
} from '~test/app'
import { calls, next } from '~test/phone'
import { signInReply } from '~backend/account/signIn'
import { config } from './config'
import { postUrl } from './httpClient'
import { session } from './session'

const weixin = 'pagesMember/member/setWeiXin'

test.each([
  ['its user', 101, weixin, { name: 'mine' }],
  ['nobody else', 123, 'pages/member/index', {}],
] as const)('a page that waits for a new session opens for %s', async (_who, user, page, keys) => {
  // Without this answer the login page doesn't offer the form that `signInHere` fills.
  next(isInstalled, false)
  // `stored` is laid over what the backend gives for a signed-in 101, so his record stands beside
  // a token that has ended.
  await openApp(weixin, {
    as: 101,
    query: { name: 'mine' },
    stored: { [config.Token]: '101.ended' },
  })
  await sees('登录已失效，请重新登录')
  await arrives('pagesMember/index/login')
  expect(storedUnder('Token')).toBeFalsy()

  await signInHere(user)
  await arrives(page)
  expect(query()).toEqual(keys)
})

/**
 * `push` returns the new length, 1 or more, so what follows `endSession() &&` runs.
 */
const endSession = () => server.db.endedTokens.push(session.account.Token)
/** As another tab leaves the device store; a phone may also have emptied it. */
function signOutElsewhere() {
  // `""` is an empty text in JSON: `restore` then finds neither user nor token, just as after
  // `forget`.
  for (const key of [config.Token, config.UserData, config.UserInfo]) localStorage.setItem(key, '""')
  return reloadApp()
}

test.each<[string, () => unknown]>([
  ['the session has ended', () => endSession() && session.refresh()],
  ['it has ended while the phone had closed the app', () => endSession() && reloadApp()],
  ['another tab has signed out', signOutElsewhere],
])('whoever signs in again in the middle of an order goes on with it: %s', async (_why, end) => {
  next(isInstalled, false)
  await openApp('pagesStore/index/index', { as: 101, query: { mid: 25, key: 1 } })
  await tap('添加三鲜大馄饨')
  await tap('去结算')
  await tap('同城配送')
  await type('请输入备注', '不要葱')
  const [home] = server.db.addresses.filter(({ UserId, Type }) => UserId === 101 && Type === 1)
  server.db.addresses.push({ ...home!, Id: 9001, Address: '外婆家5号' })
  await tap(home!.Address)
  await sees(/外婆家5号/)
  void end()
  await arrives('pagesMember/index/login')
  await signInHere()

  await arrives('pagesMember/address/list')
  await tap(/外婆家5号/)
  await arrives('pagesStore/preview/preview')
  await sees(/外婆家5号/)
  // What a field holds is not part of its text content, so `sees` can't find the remark and the
  // value is read directly.
  expect(document.querySelector<HTMLInputElement>('[placeholder=请输入备注]')?.value).toBe('不要葱')
  await pressBack()
  await arrives('pagesStore/index/index')
})

test('a shared page opens for a user whose session has ended', async () => {
  await openApp('pagesOrder/goods/goods', {
    as: 101,
    query: { id: 1004, shareid: 123 },
    stored: { [config.Token]: '101.ended' },
  })
  await sees('中长款双排扣风衣')
  // The route is the expected one from the start, so it says something only after the token has
  // gone: the page is then open for a visitor.
  await until(() => expect(storedUnder('Token')).toBeFalsy())
  expect(route()).toBe('pagesOrder/goods/goods')
})

test('what another tab changes in the user holds here; another user starts the app anew', async () => {
  await openApp('pagesMember/member/index', { as: 101 })
  // A browser sends `storage` only to documents other than the one that wrote, so the event is
  // dispatched by hand.
  const fromOtherTab = (fields: object) => {
    const user = { ...(storedUnder('UserInfo') as object), ...fields }
    localStorage.setItem(config.UserInfo, JSON.stringify(user))
    dispatchEvent(new StorageEvent('storage', { key: config.UserInfo }))
  }
  next(restartApp, undefined)
  fromOtherTab({ NickName: '小林' })
  expect(session.user.NickName).toBe('小林')
  expect(calls(restartApp)).toHaveLength(0)
  fromOtherTab({ Id: 123 })
  await until(() => expect(calls(restartApp)).toHaveLength(1))
})

async function signInAs(Id: number) {
  const account = { ...session.account, ...signInReply(server.db, server.user(Id)) }
  expect(await session.signIn(account, 0)).toBe(true)
}

/** Signs the user out and account 123 in. */
function changeUser() {
  session.leave()
  return signInAs(123)
}

async function expire() {
  endSession()
  await session.refresh()
}
const expireAndRestart = () => expire().then(() => restart())

/** His own sign-in record may be all that tells whose the rest of the store is. */
function loseOwner() {
  // With neither `UserInfo` nor `ownerId` in the store `findOwner` gives 0, which is not 101, so
  // even his own sign-in clears the registration.
  for (const key of [config.Token, config.UserInfo]) localStorage.removeItem(key)
  return restart()
}

// When a session expires, `forget` notes 101 as `ownerId`. The next sign-in compares: 101 keeps
// the registration, 123 clears it. `leave` clears it at once.
test.each<[string, () => unknown, number, boolean]>([
  ['is there when its user signs in again', expire, 101, true],
  ['is there for him also after a restart', expireAndRestart, 101, true],
  ['goes when another user signs in', expire, 123, false],
  ['goes for another user also after a restart', expireAndRestart, 123, false],
  ['goes at a sign-out', () => session.leave(), 101, false],
  ['goes when nobody knows whose it is', loseOwner, 101, false],
])('a begun registration %s', async (_when, end, user, stays) => {
  await openApp('pagesMember/setting/setting', {
    as: 101,
    stored: { twoStepModel_c3: { LegalidNo: '320211199003074525' }, wifiSettings: { Id: 3 } },
  })
  await end()
  await signInAs(user)
  expect([!!storedUnder('twoStepModel_c3'), !!storedUnder('wifiSettings')]).toEqual([stays, stays])
})

test("the browser's buttons and a reload open the former user's pages without what they held", async () => {
  await openApp('pages/index/index', { as: 101 })
  openPage(weixin, { name: 'mine' })
  await atRest()
  await changeUser()
  await atRest()
  await pressForward()
  await arrives(weixin)
  expect(query()).toEqual({})
  await reloadApp()
  expect([route(), query()]).toEqual([weixin, {}])
})

test('a late refresh of the former user does not replace the new one', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // The hold catches a single call, that of the refresh; the one that `signIn` makes to the same
  // endpoint passes. `finally` releases the reply even if the sign-in fails.
  const answer = server.holds('UserInfo/GetAUserInfo')
  const late = session.refresh()
  await changeUser().finally(answer)
  // `refresh` noted the token of 101 before it asked. The state now has that of 123, so the reply
  // is dropped.
  expect(await late).toBe(false)
  expect(session.user.Id).toBe(123)
  expect(storedUnder('UserInfo')).toMatchObject({ Id: 123 })
})

test('a late "not signed in" for the former token does not end the new session', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // This has to come before the call: the backend works out its answer at once, and only the
  // delivery is held back.
  server.db.endedTokens.push(session.account.Token)
  const answer = server.holds('UserInfo/GetMiaoShaInfo')
  const late = postUrl('UserInfo/GetMiaoShaInfo', { UserId: 101, Id: 0 })
  await changeUser().finally(answer)
  expect(await late).toMatchObject({ Info: '请先登录' })
  expect(session.user.Id).toBe(123)
})

test('sign-out leaves nothing that signs in again, and no traces for the next user but what waits for this one', async () => {
  await openApp('pagesMember/setting/setting', {
    as: 101,
    query: { shareid: 104 },
    stored: { searchList: ['生日礼物'], MerchId: 104, 'unpaid-101': [['level', 'ME1']], IsCAMERA: 1 },
  })
  expect(storedUnder('shareid')).toBe(104)
  await tap('退出登录')
  await tap('确定')
  await arrives('pagesMember/index/login')
  for (const key of ['Token', 'ImToken', 'UserData', 'UserInfo', 'shareid', 'searchList', 'MerchId'] as const)
    expect(storedUnder(key), key).toBeFalsy()
  // `session.account` falls back to the user's own `OpenId`, so an empty text means that both have
  // gone.
  expect(session.account.Openid).toBe('')
  expect([storedUnder('unpaid-101'), storedUnder('IsCAMERA')]).toEqual([[['level', 'ME1']], 1])
})
