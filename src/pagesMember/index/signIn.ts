// The ways into an account, and where a signed-in user goes first.
import { platformReferrer, type UserData } from '@/api/account'
import { AgreementId } from '@/api/articles'
import { appClient, noAccountYet, SignInWay, type SignInReply } from '@/api/signIn'
import { startSession } from '@/components/account/startSession'
import { openPage } from '@/framework/navigation'
import { reopen } from '@/framework/reopen'
import { noMultipleClicks } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { authorise, authoriseNumber } from '@/phone/accounts'
import { readClipboard } from '@/phone/device'
import { digest } from '@/rules/digest'
import { isInviteCode, referrerId } from '@/rules/member'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { confirmed, isLost, networkLost, postUrl, problemText, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export const signInFailed = '登录失败，请重试'

const both = [{ type: 'wechat' }, { type: 'alipay' }]

/** The sign-in record; `own` has the fields that only this way of signing in adds. */
function accountOf(reply: Partial<SignInReply> & { OpenId?: string }, own: Partial<UserData>): UserData {
  return {
    ExtensionCode: reply.ExtensionCode ?? '',
    Token: reply.Token ?? '',
    ImToken: reply.ImToken ?? '',
    Openid: reply.OpenId ?? '',
    Unionid: reply.Unionid ?? '',
    IsAd: reply.IsAd,
    payList: both,
    payment: 'wxpay',
    AppType: appClient,
    IsAlipayWeb: 0,
    ...own,
  }
}

/** Stores the session and opens the user's first page. */
async function enter(account: UserData) {
  if (!(await session.signIn(account, globalData.shareid))) return
  startSession()
  if (session.needMobile()) await goOn()
}

/**
 * Opens the page that waited for the sign-in, else that of the inviter's team. Without a mobile the tab
 * below is home, since the mine tab would ask for the mobile again.
 */
export const goOn = noMultipleClicks(async () => {
  const { Mobile } = session.user
  const inviter = Mobile ? await findInviter() : 0
  // Anew: somebody else may have been signed in until now.
  openPage(Mobile ? 'pages/member/index' : 'pages/index/index', {}, 'relaunch')
  if (!reopen() && inviter) openPage('pagesMember/joinshop/index', { sid: inviter })
})

/** Whose store-manager team the user is invited to: the referrer's, or that of a copied code. */
async function findInviter(): Promise<number> {
  const { AgentId, IsShop, Id } = session.user
  if (AgentId > 0) return IsShop || AgentId === platformReferrer ? 0 : AgentId
  const copied = (await readClipboard()).trim()
  const inviter = isInviteCode(copied) ? referrerId(copied) : 0
  return inviter === Id ? 0 : inviter
}

/** Runs a sign-in under a loading mask. */
async function masked<T>(run: () => Promise<T>): Promise<T> {
  const close = showLoading('登录中')
  try {
    return await run()
  } finally {
    close()
  }
}

/** `undefined` for a lost answer, which shows its toast. */
const received = <R extends Reply>(reply: R | undefined): R | undefined =>
  isLost(reply) ? void showNone(networkLost) : reply

/** By mobile with password or code. Resolves with the text of a refusal, which the form shows. */
export function signInByMobile(mobile: string, { password = '', code = '' }): Promise<string | undefined> {
  return masked(async () => {
    const reply = received(
      await postUrl('Login/UserLoginFromMobile', {
        Mobile: mobile,
        Pwd: digest(password),
        Code: code,
        Type: code ? SignInWay.code : SignInWay.password,
        AppType: appClient,
      }),
    )
    if (!reply) return
    if (!reply.Result) return problemText(reply, signInFailed)
    const { Id, NickName, AgentId } = reply
    await enter(accountOf(reply, { Id, NickName, AgentId }))
  })
}

export function signInByWeixin(): Promise<void> {
  return masked(async () => {
    const given = await authorise('weixin')
    if (typeof given === 'string') return showNone('微信登录授权失败')
    const profile = received(
      await postUrl('Login/GetAppOpenid', {
        Code: given.code,
        AppType: appClient,
      }),
    )
    if (!profile) return
    const { openid, unionid = '', nickname = '', headimgurl = '' } = profile
    if (!openid) return showNone(problemText(profile, '微信登录授权失败'))
    const reply = received(
      await postUrl('Login/UserLoginFromWechat', {
        OpenId: openid,
        Unionid: unionid,
        NickName: nickname,
        Avatar: headimgurl,
        AppType: appClient,
      }),
    )
    if (!reply || !(await confirmed(reply, { refused: signInFailed }))) return
    if (String(reply.TipsCode) === noAccountYet) {
      return openPage('pagesMember/index/bindmob', {
        id: reply.Id,
        shareid: reply.AgentId || globalData.shareid || platformReferrer,
        uid: unionid,
        oid: openid,
        ava: headimgurl,
        nik: nickname,
      })
    }
    await enter(accountOf(reply, {}))
  })
}

const agreement = (title: string, id: number) => ({
  title,
  link: `${config.WebHome}#/pagesMember/member/agreement?id=${id}`,
})

/** With the phone's own number, in the operator's full-screen view. True when the user wants a code instead. */
export async function signInByNumber(): Promise<boolean> {
  const given = await authoriseNumber({
    main: '本机号码一键登录',
    second: '获取验证码登录',
    ticked: false,
    privacy: [
      '我已阅读并同意',
      agreement('柚栈用户协议', AgreementId.user),
      agreement('隐私协议', AgreementId.privacy),
      '并使用本机号码登录',
    ],
  })
  if (given === 'left') showNone('请使用手机验证码登录')
  if (typeof given === 'string') return given === 'left'
  await masked(async () => {
    const reply = received(
      await postUrl('Login/MobileLogin', {
        AccessToken: given.accessToken,
        Openid: given.openid,
      }),
    )
    if (reply?.IsBlack) return openPage('pagesMember/black/index', {}, 'relaunch')
    if (!reply || !(await confirmed(reply, { refused: signInFailed }))) return
    const { Result: _, Info: __, ...fields } = reply
    await enter(accountOf(reply, { ...fields, payList: [{ type: 'wechat' }], IsTypeWA: 1 }))
  })
  return false
}
