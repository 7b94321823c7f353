// The ways into an account and out of it: password, text message, WeChat, the phone's own number.
import {
  BindingWay,
  bindWeixin,
  CheckAnswer,
  MobileBinding,
  noAccountYet,
  ResetPassword,
  SignInWay,
  SmsKind,
} from '@/api/signIn'
import { platformReferrer } from '@/api/account'
import type { ChatSignIn } from '@/api/chat'
import { byId, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { membershipEnd } from '../levels/levels'
import { codeSent, isMobile, numberBehind, sendCode, smsKey, useCode } from './sms'
import { createToken } from './tokens'
import { noResult, open, refuse, type Sent, type Topic } from '../core/topic'
import type { User } from './userRecords'
import { byMobile, createUser, userRecord } from './users'

const md5OfEmptyText = 'd41d8cd98f00b204e9800998ecf8427e'
/**
 * Uppercase hex doesn't pass. Refusing the digest of an empty text keeps an empty entry from
 * becoming a password.
 */
export const isDigest = (value: string) => /^[0-9a-f]{32}$/.test(value) && value !== md5OfEmptyText

/**
 * Makes the reply shared by the ways of signing in, and records the time. It doesn't refuse a
 * blocked account but leaves both tokens empty; callers that want a refusal go through enter.
 */
export function signInReply(db: Db, user: User) {
  user.lastSignIn = timeNow(db)
  const chat: ChatSignIn = { user_id: user.ImUid }
  const { Id, ExtensionCode, NickName, AgentId, OpenId, Unionid, IsBlack } = user
  const { CompanyId, Company, WeiXin, Mobile, RecommendLevel, MemberLevel } = user
  return {
    Id,
    ExtensionCode,
    NickName,
    AgentId,
    OpenId,
    Openid: OpenId,
    Unionid,
    IsBlack,
    AgentVipTime: membershipEnd(user),
    CompanyId,
    Company,
    WeiXin,
    Mobile,
    RecommendLevel,
    MemberLevel,
    Status: 1,
    TipsCode: '0',
    IsAd: false,
    IsVip: RecommendLevel > 0,
    Token: IsBlack ? '' : createToken(db, user),
    ImToken: IsBlack ? '' : JSON.stringify(chat),
  }
}

function enter(db: Db, user: User) {
  // Stops before signInReply, so a blocked account gets no new lastSignIn.
  if (user.IsBlack) refuse('账号已经注销或被关闭', { IsBlack: true })
  return signInReply(db, user)
}

function signInByMobile(db: Db, request: Sent<'Login/UserLoginFromMobile'>) {
  const mobile = text(request.Mobile)
  const known = byMobile(db, mobile)
  if (number(request.Type) === SignInWay.code) {
    // Must pass before createUser below, or a wrong code would leave a new account behind.
    useCode(db, mobile, text(request.Code))
    return enter(db, known ?? createUser(db, { Mobile: mobile }))
  }
  if (!known) refuse('手机号不存在！')
  // Asked separately, so that an unset password is never compared with what was sent.
  if (!known.password) refuse('还没有设置登录密码，请用验证码登录')
  if (known.password !== text(request.Pwd)) refuse('密码错误，请重新输入')
  return enter(db, known)
}

/** The platform stands in only until somebody has invited the user. */
export const hasInviter = ({ AgentId }: User) => AgentId > platformReferrer

/** Sets the inviter of a user who may choose one. */
export function setInviter(db: Db, user: User, AgentId: number) {
  // An Id of 0 or less means that no inviter was named: nothing changes and nothing is refused.
  if (AgentId <= 0) return
  if (AgentId === user.Id) refuse('推荐人不能为自己')
  if (!byId(db.users, AgentId)) refuse('邀请人不存在')
  user.AgentId = AgentId
}

/** Gives a mobile to the signed-in user, or to a WeChat account that has just been authorised. */
function bindMobile(db: Db, signedIn: User | undefined, request: Sent<'Public/UserInfo/BindingPhone'>) {
  const oneClick = text(request.Type) === BindingWay.oneClick
  const Mobile = oneClick ? numberBehind(request.Code) : text(request.PhoneNumber)
  if (!isMobile(Mobile)) refuse('请输入正确的手机号')
  // With one click the number comes from the phone's own code; a typed number has to be proved by
  // a text message.
  if (!oneClick) useCode(db, Mobile, text(request.Code))

  const OpenId = text(request.OpenId)
  const holder = byMobile(db, Mobile)
  if (signedIn) {
    if (holder && holder !== signedIn) refuse('该手机号已注册，请更换手机号')
    signedIn.Mobile = Mobile
    // May still refuse after Mobile has been written; the call as a whole is then undone, as the
    // tests expect.
    return setInviter(db, signedIn, number(request.AgentId))
  }
  // The open id must have gone through authoriseWeixin before, since the request could name any
  // text.
  if (!db.authorised.includes(OpenId)) refuse('微信授权已失效，请重新登录')
  if (db.users.some((user) => user.OpenId === OpenId)) refuse('该微信已有账号，请先登录')
  // An account that has this mobile but no WeChat account is joined to it; one that has both is
  // refused, so its link isn't replaced.
  if (holder?.OpenId) refuse('该手机号已注册绑定微信,请更换手机号')
  const user = holder ?? createUser(db, { Mobile })
  user.OpenId = OpenId
  user.Unionid = text(request.Unionid)
  // Name and picture from WeChat fill gaps and don't replace what an existing account has chosen.
  user.NickName ||= text(request.NickName)
  user.Avatar ||= text(request.Avatar)
  if (!hasInviter(user)) setInviter(db, user, number(request.AgentId))
}

/** In a browser, the authorisation code is the open id of the chosen WeChat account. */
function authoriseWeixin(db: Db, user: User | undefined, request: Sent<'Login/GetAppOpenid'>) {
  const openid = text(request.Code)
  if (!openid) refuse('微信登录授权失败')
  const owner = db.users.find(({ OpenId }) => OpenId === openid)
  // An unknown account gets a union id made from its open id: wx-new gives union-wx-new.
  const unionid = owner?.Unionid ?? `union-${openid}`
  if (number(request.Type) === bindWeixin) {
    if (!user) refuse('请先登录')
    // One's own WeChat account may be bound again; one that belongs to another user may not.
    if (owner && owner !== user) refuse('该微信已绑定其他账号')
    Object.assign(user, { OpenId: openid, Unionid: unionid })
  }
  // Remembers the open id for bindMobile and UserLoginFromWechat, which refuse ids that aren't
  // listed. The test keeps it from being listed twice.
  if (!db.authorised.includes(openid)) db.authorised.push(openid)
  return {
    openid,
    unionid,
    nickname: owner?.NickName || '微信用户',
    headimgurl: owner?.Avatar || '/pictures/avatar/微信用户.svg',
  }
}

export const signIn: Topic = {
  endpoints: {
    'Public/UserInfo/IsMobileExistence': open((db, _user, { Mobile }) =>
      noResult({
        Info: byMobile(db, text(Mobile)) ? CheckAnswer.yes : CheckAnswer.no,
        Key: smsKey(text(Mobile)),
      }),
    ),
    'Public/UserInfo/IsMobileBind': open((db, _user, { Mobile }) => {
      const holder = byMobile(db, text(Mobile))
      // WeChat is asked about first, so an account bound to both answers with WeChat.
      const Info = holder?.OpenId
        ? MobileBinding.weixin
        : holder?.AUnionid
          ? MobileBinding.alipay
          : MobileBinding.free
      return noResult({ Info, Key: smsKey(text(Mobile)) })
    }),
    'Public/UserInfo/SendMsg': open((db, _user, { PhoneNumber, Key, Type }) => {
      const mobile = text(PhoneNumber)
      if (!isMobile(mobile)) refuse('请输入正确的手机号')
      // The key is computed from the mobile, so one obtained for another number doesn't fit.
      if (text(Key) !== smsKey(mobile)) refuse('请重新获取验证码')
      // A reset needs an existing account. Other kinds let an unknown mobile through, because
      // signing in by code can create the account.
      const forReset = number(Type) === SmsKind.password || number(Type) === SmsKind.payPassword
      if (forReset && !byMobile(db, mobile)) refuse('手机号不存在')
      sendCode(db, mobile)
    }),
    'Public/UserInfo/IsVerifCodeCorrect': open((db, _user, { Mobile, Code }) => ({
      Info: codeSent(db, text(Mobile), text(Code)) ? CheckAnswer.yes : CheckAnswer.no,
    })),
    'Public/UserInfo/BindingPhone': open(bindMobile),
    'Public/UserInfo/ResetLoginPwd': open((db, _user, { Mobile, Code, Type, Pwd }) => {
      const user = byMobile(db, text(Mobile)) ?? refuse('手机号不存在')
      // Tested before useCode, so an unacceptable password is refused without touching the code.
      if (!isDigest(text(Pwd))) refuse('请输入新密码')
      useCode(db, user.Mobile, text(Code))
      user[number(Type) === ResetPassword.pay ? 'payPassword' : 'password'] = text(Pwd)
    }),

    'Login/UserLoginFromMobile': open((db, _user, request) => signInByMobile(db, request)),
    'Login/GetAppOpenid': open(authoriseWeixin),
    'Login/UserLoginFromWechat': open((db, _user, request) => {
      const OpenId = text(request.OpenId)
      if (!db.authorised.includes(OpenId)) refuse('微信授权已失效，请重新登录')
      const user = db.users.find((one) => one.OpenId === OpenId)
      // An authorised WeChat account without a user isn't an error: the reply sends the app on to
      // BindingPhone with the same open id.
      return user ? enter(db, user) : { TipsCode: noAccountYet, Id: 0, AgentId: 0, OpenId }
    }),
    // A blocked account gets its answer too: the app shows it a page of its own.
    'Login/MobileLogin': open((db, _user, { AccessToken }) => {
      const Mobile = numberBehind(AccessToken)
      if (!isMobile(Mobile)) refuse('获取本机号码失败，请用验证码登录')
      // Calls signInReply directly, not enter, so a blocked account isn't refused; its reply has
      // empty tokens.
      return signInReply(db, byMobile(db, Mobile) ?? createUser(db, { Mobile }))
    }),
    'Login/UserLoginCid': (_db, user, { MobileToken }) => {
      user.pushId = text(MobileToken)
      return {}
    },

    'Login/AliPayTiXian': (db, user, { AuthCode }) => {
      bindOutside(db, user, 'AUnionid', text(AuthCode))
      // Copied after bindOutside has accepted the account, so both fields name the same one.
      user.AliPayOpenId = user.AUnionid
    },
    'Login/douyinLogin': (db, user, { Code }) => bindOutside(db, user, 'DUnionid', text(Code)),
    'Login/GetWorkUserid': (db, user, { Code }) => bindOutside(db, user, 'Workuserid', text(Code)),

    'UserInfo/GetAUserInfo': (db, user, { Shareid }) => {
      const inviter = number(Shareid)
      // An unsuitable Shareid is passed over silently, not refused, since the profile has to be
      // answered in any case. A real inviter is never replaced here.
      if (!hasInviter(user) && inviter !== user.Id && byId(db.users, inviter)) user.AgentId = inviter
      return noResult({ UserInfo: [userRecord(db, user)], TipsCode: '0' })
    },
    // Also succeeds for a token that has ended already.
    'UserInfo/GetLoginOut': open((db, _user, _request, token) => {
      // Ending a token means listing it here; a second sign-out finds it listed and adds nothing.
      if (!db.endedTokens.includes(token)) db.endedTokens.push(token)
    }),
  },
}

function bindOutside(db: Db, user: User, field: 'AUnionid' | 'DUnionid' | 'Workuserid', account: string) {
  if (!account) refuse('授权失败，请重试')
  // Leaves out the user himself, so binding the same account again succeeds.
  if (db.users.some((other) => other !== user && other[field] === account)) refuse('该账号已绑定其他用户')
  user[field] = account
}
