// The ways into an account, and where a signed-in user goes first.
import { startSession } from '@/App'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks } from '@/framework/page'
import { isBuilt, takeHeldBack } from '@/framework/stack'
import { showLoading } from '@/framework/toast'
import { authorise, authoriseNumber } from '@/phone/accounts'
import { readClipboard } from '@/phone/device'
import { digest } from '@/rules/digest'
import { isInviteCode, referrerId } from '@/rules/member'
import { isLost, postUrl, showNone, type Reply } from '@/utils/httpClient'
import type { UserData } from '@/utils/records'
import { session } from '@/utils/session'

type SignInReply = Reply & Partial<UserData> & { OpenId?: string; TipsCode?: string }

const both = [{ type: 'wechat' }, { type: 'alipay' }]

/** What stays of a sign-in; `own` says what its way in adds. */
function accountOf(reply: SignInReply, own: Partial<UserData>): UserData {
  return {
    ExtensionCode: reply.ExtensionCode ?? '',
    Token: reply.Token ?? '',
    ImToken: reply.ImToken ?? '',
    Openid: reply.OpenId ?? reply.Openid ?? '',
    Unionid: reply.Unionid ?? '',
    IsAd: reply.IsAd,
    payList: both,
    payment: 'wxpay',
    AppType: 1,
    IsAlipayWeb: 0,
    ...own,
  }
}

/** Keeps the session and leads the user on. */
async function enter(account: UserData, shareid: number) {
  if (!(await session.signIn(account, shareid))) return
  startSession()
  if (session.needMobile()) await goOn()
}

/** To what the user was on the way to, or the team that he is invited to. The mine tab would ask for the mobile again. */
export const goOn = noMultipleClicks(async () => {
  const { Mobile } = session.user
  const inviter = Mobile ? await findInviter() : 0
  openPage(Mobile ? 'pages/member/index' : 'pages/index/index')
  const page = takeHeldBack()
  if (page) openPage(page.route, page.query)
  else if (inviter && isBuilt('pagesMember/joinshop/index')) {
    openPage('pagesMember/joinshop/index', { sid: inviter })
  }
})

/** Whose store-manager team the user is invited to: the referrer's, or that of a copied code. */
async function findInviter(): Promise<number> {
  const { AgentId, IsShop, Id } = session.user
  if (AgentId > 0) return IsShop || AgentId === 1 ? 0 : AgentId
  const copied = (await readClipboard()).trim()
  const inviter = isInviteCode(copied) ? referrerId(copied) : 0
  return inviter === Id ? 0 : inviter
}

/** Runs a sign-in under its mask, however that ends. */
async function masked<T>(run: () => Promise<T>): Promise<T> {
  const close = showLoading('登录中')
  try {
    return await run()
  } finally {
    close()
  }
}

/** Sends a sign-in. Nothing comes back when there was no answer, or the account is blocked: nothing of it is kept. */
async function ask<R extends Reply = SignInReply>(path: string, data: object): Promise<R | undefined> {
  const reply = await postUrl<R & { IsBlack?: boolean }>(path, data)
  if (isLost(reply)) return void showNone('网络连接失败，请稍后重试')
  if (!reply.IsBlack) return reply
  openPage('pagesMember/black/index', {}, 'relaunch')
}

/** By mobile with password or code. Answers the server's refusal. */
export function signInByMobile(
  mobile: string,
  { password = '', code = '' },
  shareid: number,
): Promise<string | undefined> {
  return masked(async () => {
    const reply = await ask('Login/UserLoginFromMobile', {
      Mobile: mobile,
      Pwd: digest(password),
      Code: code,
      Type: code ? 2 : 1,
      AppType: 1,
    })
    if (!reply) return
    if (!reply.Result) return reply.Info || '登录失败，请重试'
    const { Id, NickName, AgentId } = reply
    await enter(accountOf(reply, { Id, NickName, AgentId }), shareid)
  })
}

interface WeixinProfile {
  openid: string
  unionid: string
  headimgurl: string
  nickname: string
}

export function signInByWeixin(shareid: number): Promise<void> {
  return masked(async () => {
    const given = await authorise('weixin')
    if (typeof given === 'string') return showNone('微信登录授权失败')
    const profile = await ask<Reply & WeixinProfile>('Login/GetAppOpenid', {
      Code: given.code,
      AppType: 1,
    })
    if (!profile) return
    if (!profile.openid) return showNone(profile.Info || '微信登录授权失败')
    const reply = await ask('Login/UserLoginFromWechat', {
      OpenId: profile.openid,
      Unionid: profile.unionid,
      NickName: profile.nickname,
      Avatar: profile.headimgurl,
      AppType: 1,
    })
    if (!reply) return
    if (!reply.Result) return showNone(reply.Info || '登录失败，请重试')
    if (String(reply.TipsCode) === '1') {
      return openPage('pagesMember/index/bindmob', {
        id: reply.Id,
        shareid: reply.AgentId,
        uid: profile.unionid,
        oid: profile.openid,
        ava: profile.headimgurl,
        nik: profile.nickname,
      })
    }
    await enter(accountOf(reply, {}), shareid)
  })
}

const agreement = (title: string, id: number) => ({
  title,
  link: `${location.origin}/#/pagesMember/member/agreement?id=${id}`,
})

/** With the phone's own number, in the operator's full-screen view. */
export async function signInByNumber(shareid: number): Promise<void> {
  const given = await authoriseNumber({
    main: '本机号码一键登录',
    second: '获取验证码登录',
    ticked: false,
    privacy: [
      '我已阅读并同意',
      agreement('柚栈用户协议', 2161),
      agreement('隐私协议', 2162),
      '并使用本机号码登录',
    ],
  })
  if (given === 'unavailable') return
  if (given === 'left') return showNone('请使用手机验证码登陆')
  await masked(async () => {
    const reply = await ask('Login/MobileLogin', {
      AccessToken: given.accessToken,
      Openid: given.openid,
    })
    if (!reply) return
    if (!reply.Result) return showNone(reply.Info || '登录失败，请重试')
    const { Result: _, Info: __, ...fields } = reply
    await enter(accountOf(reply, { ...fields, payList: [{ type: 'wechat' }], IsTypeWA: 1 }), shareid)
  })
}
