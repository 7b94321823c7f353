// Who is signed in: one reactive record that every page reads, kept in the device store.
import { reactive, readonly } from 'vue'
import { openPage, signInFirst } from '@/framework/navigation'
import { isTab, top } from '@/framework/stack'
import { readStore, writeStore } from '@/framework/store'
import { signOutChat } from '@/phone/chat'
import { restartApp } from '@/phone/device'
import { config } from './config'
import { globalData } from './globalData'
import { postUrl, showNone, type Reply } from './httpClient'
import { nobody, type UserData, type UserInfo } from './records'

const noAccount: UserData = {
  ...{ ExtensionCode: '', Token: '', ImToken: '', Openid: '', Unionid: '' },
  ...{ payList: [], payment: '', AppType: 1 },
}

const state = reactive({ token: '', user: { ...nobody }, account: { ...noAccount } })

/** A field that the server leaves empty reads as that of nobody: an empty text or list. */
function completed(user: Partial<UserInfo> = {}): UserInfo {
  const told = Object.entries(user).filter(([, value]) => value !== null)
  return { ...nobody, ...Object.fromEntries(told) }
}

/** Reads what an earlier run left; a token without its user counts as signed out. */
function restore() {
  const user = readStore<UserInfo>(config.UserInfo)
  state.token = (user?.Id && readStore<string>(config.Token)) || ''
  state.user = completed(state.token ? user : undefined)
  state.account = { ...noAccount, ...readStore<UserData>(config.UserData) }
}

let patches = 0

/** Changes fields of the user that the server has confirmed. */
function patch(fields: Partial<UserInfo>) {
  patches++
  Object.assign(state.user, fields)
  writeStore(config.UserInfo, state.user)
}

/** For a change whose answer got lost: whether the user's own record shows it. */
async function shows(change: (user: UserInfo) => boolean): Promise<boolean> {
  await refresh()
  return change(state.user)
}

type UserReply = Reply & { UserInfo?: UserInfo[] }

/** Reads the user again from the server; false when that gave none. */
async function refresh(): Promise<boolean> {
  const { token, account } = state
  const before = patches
  const reply = await postUrl<UserReply>('UserInfo/GetAUserInfo', { ExtensionCode: account.ExtensionCode })
  const user = reply?.UserInfo?.[0]
  if (!user?.Id || state.token !== token) return false
  // What was changed meanwhile is missing in this answer.
  if (patches !== before) return refresh()
  state.user = completed(user)
  writeStore(config.UserInfo, state.user)
  return true
}

/**
 * Keeps what a sign-in answered and reads its user. Without a user nobody is signed in:
 * the token goes again, the old state stays empty, and the user is told.
 */
async function signIn(account: UserData, shareid: number): Promise<boolean> {
  writeStore(config.UserData, account)
  writeStore(config.Token, account.Token)
  writeStore(config.ImToken, account.ImToken)
  const reply = await postUrl<UserReply & { TipsCode?: string }>('UserInfo/GetAUserInfo', {
    ExtensionCode: account.ExtensionCode,
    Shareid: shareid,
  })
  const user = reply?.UserInfo?.[0]
  if (!user?.Id) {
    forget()
    showNone(reply?.Info || '登录没有完成，请检查网络后重试')
    return false
  }
  writeStore(config.UserInfo, { ...user, TipsCode: reply?.TipsCode })
  restore()
  return true
}

function forget() {
  writeStore(config.Token, '')
  writeStore(config.UserInfo, '')
  globalData.merchid = 0
  globalData.shareid = 0
  restore()
}

/** Ends the session on the server, then here. A refusal keeps the user signed in. */
async function signOut(): Promise<void> {
  const reply = await postUrl('UserInfo/GetLoginOut', { UserId: state.user.Id }, { loading: '正在退出' })
  if (reply && !reply.Result) showNone(reply.Info || '退出失败，请重试')
  if (reply?.Result) leave()
}

/** For an account whose session the server has ended already. */
function leave() {
  forget()
  signOutChat()
  openPage('pagesMember/index/login', {}, 'relaunch')
}

/**
 * The server has ended the session of this token. What visitors may see opens again as theirs;
 * to all else the user comes back after signing in.
 */
function renew(token: unknown) {
  if (!state.token || token !== state.token) return
  forget()
  signOutChat()
  showNone('登录已失效，请重新登录')
  const page = top.value
  if (page && !isTab(page.route)) openPage(page.route, page.query, 'relaunch')
  else signInFirst()
}

/** Another tab of the browser changed the user, or signed in or out: this one goes along. */
function follow({ key }: StorageEvent) {
  if (key !== config.UserInfo) return
  const { Id } = state.user
  restore()
  if (state.user.Id !== Id) restartApp()
}

/** True when a mobile is bound; else opens the page that binds one. */
function needMobile(sharer = state.user.AgentId): boolean {
  if (state.user.Mobile) return true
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
  /** The signed-in user; `Id` 0 and plain rights for a visitor. */
  get user() {
    return readonly(state.user) as Readonly<UserInfo>
  },
  get account() {
    return readonly(state.account) as Readonly<UserData>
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
