// Who is signed in: one reactive record that every page reads, kept in the device store.
import { computed, reactive, readonly } from 'vue'
import type { UserData, UserInfo } from '@/api/account'
import { appClient } from '@/api/signIn'
import { announce } from '@/framework/events'
import { forgetPages } from '@/framework/memory'
import { openPage, signInAgain, signInFirst } from '@/framework/navigation'
import { keepPages } from '@/framework/picks'
import { clearStore, readStore, writeStore } from '@/framework/store'
import { ofApplication, ofOwner, ofSession, ofUser } from '@/framework/storeKeys'
import { restartApp } from '@/phone/device'
import { writeKept } from '@/phone/kept'
import { nobody } from '@/rules/nobody'
import type { Buyer } from '@/rules/goods/offer'
import { config } from './config'
import { globalData, resetGlobalData } from './globalData'
import { answerOf, postUrl, problemText, submit } from './httpClient'
import { showNone } from '@/framework/toast'
import { setReferrer } from './referrer'

const noAccount: UserData = {
  ExtensionCode: '',
  Token: '',
  ImToken: '',
  Openid: '',
  Unionid: '',
  payList: [],
  payment: '',
  AppType: appClient,
}

const state = reactive({ token: '', user: { ...nobody }, account: { ...noAccount } })

/** WeChat may have been bound since the sign-in; the user record knows. */
const account = computed((): Readonly<UserData> => ({
  ...state.account,
  Openid: state.account.Openid || state.user.OpenId,
}))

/** A field that the server sends as null gets its default: an empty text or list. */
function completed(user: Partial<UserInfo> = {}): UserInfo {
  const given = Object.entries(user).filter(([, value]) => value !== null)
  return { ...nobody, ...Object.fromEntries(given) }
}

/** Reads what an earlier run left; a token without its user counts as signed out. */
function restore() {
  const user = readStore(config.UserInfo)
  state.token = (user?.Id && readStore(config.Token)) || ''
  state.user = completed(state.token ? user : undefined)
  state.account = { ...noAccount, ...readStore(config.UserData) }
}

const buyer = computed((): Readonly<UserInfo & Buyer> => {
  const { shareid } = globalData
  return shareid > 0 ? { ...state.user, shareid } : state.user
})

let patches = 0

/** Changes fields of the user that the server has confirmed. */
function patch(fields: Partial<UserInfo>) {
  patches++
  Object.assign(state.user, fields)
  writeStore(config.UserInfo, state.user)
}

/** For a change whose answer got lost: whether the user's own record shows it; `undefined` when that can't be read. */
async function shows(change: (user: UserInfo) => boolean): Promise<boolean | undefined> {
  return (await refresh()) ? change(state.user) : undefined
}

/** Reads the user again from the server; false when no user came, or the session has changed meanwhile. */
async function refresh(): Promise<boolean> {
  const { token, account } = state
  const before = patches
  const reply = await postUrl('UserInfo/GetAUserInfo', { ExtensionCode: account.ExtensionCode })
  const user = answerOf(reply)?.UserInfo?.[0]
  if (!user?.Id || state.token !== token) return false
  // This reply is older than a patch that was made meanwhile.
  if (patches !== before) return refresh()
  state.user = completed(user)
  writeStore(config.UserInfo, state.user)
  return true
}

/**
 * Stores the sign-in record and loads its user. When no user comes, the record and the tokens are
 * removed again and a toast says so.
 */
async function signIn(account: UserData, shareid: number): Promise<boolean> {
  writeStore(config.UserData, account)
  writeStore(config.Token, account.Token)
  writeStore(config.ImToken, account.ImToken)
  const reply = await postUrl('UserInfo/GetAUserInfo', {
    ExtensionCode: account.ExtensionCode,
    Shareid: shareid,
  })
  const answer = answerOf(reply)
  const user = answer?.UserInfo?.[0]
  if (!user?.Id) {
    forget()
    showNone(problemText(reply, '登录没有完成，请重试'))
    return false
  }
  if (state.user.Id && state.user.Id !== user.Id) forgetTraces()
  if (findOwner() !== user.Id) clearStore(ofOwner)
  // `TipsCode` is for other readers of the device store.
  writeStore(config.UserInfo, { ...user, TipsCode: answer?.TipsCode })
  restore()
  return true
}

/** For once the application is sent: the server has it all now, ID and card numbers. */
export const forgetRegistration = () => clearStore(ofApplication)

/** Whose `ofOwner` is. The store knows better than this tab: another one may have changed the user. */
const findOwner = () => readStore(config.UserInfo)?.Id || readStore('ownerId') || 0

/** The next user of this device finds nothing of the former one. */
function forgetTraces() {
  clearStore(ofUser)
  forgetPages()
  announce('userLeft', true)
  const { isIOS, hostName, place, shareid } = globalData
  Object.assign(resetGlobalData(), { isIOS, hostName, place, shareid })
}

/** The sign-in record goes too: its `Openid` is enough to sign in again. Other readers of the store expect empty texts. */
function forget() {
  const owner = findOwner()
  for (const key in ofSession) writeKept(key, '""')
  writeStore('ownerId', owner)
  restore()
}

/** Ends the session on the server, then here. A refusal keeps the user signed in. */
async function signOut(): Promise<void> {
  const options = { loading: '正在退出', refused: '退出失败，请重试' }
  if (await submit('UserInfo/GetLoginOut', { UserId: state.user.Id }, options)) leave()
}

/** For an account whose session the server has ended already. */
function leave() {
  forget()
  forgetTraces()
  clearStore(ofOwner)
  // The next user of this device must not inherit the referrer.
  setReferrer(0)
  openPage('pagesMember/index/login', {}, 'relaunch')
}

/**
 * The server has ended the session of this token; a late reply to an earlier token changes nothing.
 * A page for visitors reopens signed out; any other page reopens after the sign-in.
 */
function renew(token: unknown) {
  if (!state.token || token !== state.token) return
  forget()
  forgetTraces()
  showNone('登录已失效，请重新登录')
  signInAgain()
}

/** Another page of the browser changed the user, or signed in or out: this one follows. */
function follow() {
  const { Id } = state.user
  restore()
  if (state.user.Id === Id) return
  if (Id && state.user.Id) return restartApp()
  // Signed out, or in again: the page in front waits for its user.
  keepPages()
  location.reload()
}

/** True when a mobile is bound; else opens the page that binds one. A visitor signs in first. */
function needMobile(sharer = state.user.AgentId): boolean {
  if (state.user.Mobile) return true
  if (!state.token) {
    signInFirst()
    return false
  }
  const { Id, Unionid, OpenId, Avatar, NickName } = state.user
  openPage('pagesMember/index/bindmob', {
    id: Id,
    shareid: sharer,
    uid: Unionid,
    oid: OpenId,
    ava: Avatar,
    nik: NickName,
  })
  return false
}

export const session = {
  get signedIn() {
    return !!state.token
  },
  /** The signed-in user; `nobody`, with `Id` 0, for a visitor. */
  get user() {
    return readonly(state.user) as Readonly<UserInfo>
  },
  /** The same for the prices and gifts of a list: who brought him here earns the subsidy of what he buys. */
  get buyer() {
    return buyer.value
  },
  get account() {
    return account.value
  },
  restore,
  patch,
  refresh,
  shows,
  signIn,
  signOut,
  leave,
  renew,
  follow,
  needMobile,
}
