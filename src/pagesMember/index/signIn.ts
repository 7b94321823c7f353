// The ways into an account, and where a signed-in user goes first.
import { platformReferrer, type UserData } from '@/api/account'
import { AgreementId } from '@/api/articles'
import { appClient, noAccountYet, SignInWay, type SignInReply } from '@/api/signIn'
import { isReferrerOld, startSession } from '@/components/account/startSession'
import { openPage } from '@/framework/navigation'
import { reopen } from '@/framework/reopen'
import { noMultipleClicks } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { authorise, authoriseNumber } from '@/phone/accounts'
import { readClipboard } from '@/phone/device'
import { digest } from '@/rules/digest'
import { isInviteCode } from '@/rules/member'
import { referrerId } from '@/rules/inviteCode'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { answerOf, isLost, postUrl, problemText, submit } from '@/utils/httpClient'
import { setReferrer } from '@/utils/referrer'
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

/** A new account may have the platform's stand-in, but no name yet. */
const isInvited = ({ AgentId = 0, NickName }: { AgentId?: number; NickName?: string }) =>
  AgentId > platformReferrer || (AgentId === platformReferrer && !!NickName)

/** Stores the session and opens the user's first page. */
async function enter(account: UserData, user: Parameters<typeof isInvited>[0]) {
  const [isOld, invited] = [isReferrerOld(), isInvited(user)]
  // A sharer of an earlier launch invites only whom nobody has invited, and earns nothing on a store manager's purchases.
  if (!(await session.signIn(account, isOld && invited ? 0 : globalData.shareid))) return
  if (isOld && (invited || session.user.IsShop)) setReferrer(0)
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

/** By mobile with password or code. Resolves with the text of a refusal, which the form shows. */
export function signInByMobile(mobile: string, { password = '', code = '' }): Promise<string | undefined> {
  return masked(async () => {
    const reply = await postUrl('Login/UserLoginFromMobile', {
      Mobile: mobile,
      Pwd: digest(password),
      Code: code,
      Type: code ? SignInWay.code : SignInWay.password,
      AppType: appClient,
    })
    if (isLost(reply)) return void showNone(problemText(reply))
    const answer = answerOf(reply)
    if (!answer) return problemText(reply, signInFailed)
    const { Id, NickName, AgentId } = answer
    await enter(accountOf(answer, { Id, NickName, AgentId }), answer)
  })
}

export function signInByWeixin(): Promise<void> {
  return masked(async () => {
    const given = await authorise('weixin')
    if (typeof given === 'string') return showNone('微信登录授权失败')
    const profile = await submit(
      'Login/GetAppOpenid',
      { Code: given.code, AppType: appClient },
      { refused: '微信登录授权失败', accepted: ({ openid }) => !!openid },
    )
    if (!profile) return
    const { openid = '', unionid = '', nickname = '', headimgurl = '' } = profile
    const reply = await submit(
      'Login/UserLoginFromWechat',
      { OpenId: openid, Unionid: unionid, NickName: nickname, Avatar: headimgurl, AppType: appClient },
      { refused: signInFailed },
    )
    if (!reply) return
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
    await enter(accountOf(reply, {}), { AgentId: reply.AgentId, NickName: nickname })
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
    const { accessToken: AccessToken, openid: Openid } = given
    const reply = await submit('Login/MobileLogin', { AccessToken, Openid }, { refused: signInFailed })
    if (!reply) return
    if (reply.IsBlack) return openPage('pagesMember/black/index', {}, 'relaunch')
    const { Result: _, Info: __, ...fields } = reply
    await enter(accountOf(reply, { ...fields, payList: [{ type: 'wechat' }], IsTypeWA: 1 }), reply)
  })
  return false
}
