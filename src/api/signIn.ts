// Signing in and out, SMS codes, and accounts of other services.
import type { MaybeOutcome, Outcome } from './reply'

/** `AppType`: the kind of client. */
export const appClient = 1

/** What an SMS code is for. `none`: the user has not asked for one on this visit. */
export const SmsKind = {
  none: -1,
  unclear: 0,
  bind: 1,
  register: 2,
  password: 3,
  payPassword: 4,
  signIn: 6,
} as const
export type SmsKind = (typeof SmsKind)[keyof typeof SmsKind]

/** `Info` of `IsMobileExistence` and `IsVerifCodeCorrect`. */
export const CheckAnswer = { no: '0', yes: '1' } as const
export type CheckAnswer = (typeof CheckAnswer)[keyof typeof CheckAnswer]

/** `Info` of `IsMobileBind`: what a mobile is bound to already. */
export const MobileBinding = { free: '0', weixin: '1', alipay: '2' } as const
export type MobileBinding = (typeof MobileBinding)[keyof typeof MobileBinding]

/** `Type` of `Login/UserLoginFromMobile`. */
export const SignInWay = { password: 1, code: 2 } as const
export type SignInWay = (typeof SignInWay)[keyof typeof SignInWay]

/** `Type` of `BindingPhone`: by SMS code, or by the operator's one-click authorisation. */
export const BindingWay = { code: '0', oneClick: '3' } as const
export type BindingWay = (typeof BindingWay)[keyof typeof BindingWay]

/** `Type` of `ResetLoginPwd`. */
export const ResetPassword = { signIn: 0, pay: 1 } as const
export type ResetPassword = (typeof ResetPassword)[keyof typeof ResetPassword]

/** `TipsCode` of a WeChat sign-in that has no account yet. */
export const noAccountYet = '1'

/** `Type` of `Login/GetAppOpenid` that also binds the WeChat account to the signed-in user. */
export const bindWeixin = 1

export interface SignInReply {
  Id: number
  AgentId: number
  ExtensionCode: string
  Token: string
  /** JSON text for the chat service's sign-in. */
  ImToken: string
  Unionid: string
  IsAd: boolean
}

/** The one-click sign-in also tells the state of the account. */
export interface OneClickReply extends SignInReply {
  Openid: string
  NickName: string
  Status: number
  IsBlack: boolean
  TipsCode: string
  AgentVipTime: string
  CompanyId: number
  Company: string
  WeiXin: string
  Mobile: string
  RecommendLevel: number
  MemberLevel: number
  IsVip: boolean
}

interface WeixinIdentity {
  OpenId: string
  Unionid: string
  NickName: string
  Avatar: string
}

/** Every `Pwd` is an MD5 digest in hex, unless its comment says otherwise. */
export interface SignInEndpoints {
  /** `Info` is a `CheckAnswer`; `SendMsg` needs the `Key`. */
  'Public/UserInfo/IsMobileExistence': { takes: { Mobile: string }; answers: { Info: string; Key: string } }
  /** `Info` is a `MobileBinding`; `SendMsg` needs the `Key`. */
  'Public/UserInfo/IsMobileBind': {
    takes: { Type: typeof SmsKind.bind; Mobile: string }
    answers: { Info: string; Key: string }
  }
  /** Sends an SMS code. */
  'Public/UserInfo/SendMsg': { takes: { PhoneNumber: string; Type: SmsKind; Key: string }; answers: Outcome }
  /** `Info` is a `CheckAnswer`. */
  'Public/UserInfo/IsVerifCodeCorrect': {
    takes: { Mobile: string; Code: string; Type: SmsKind }
    answers: MaybeOutcome & { Info: string }
  }
  /** Binds the first mobile, and the inviter with it. */
  'Public/UserInfo/BindingPhone': {
    takes: WeixinIdentity & {
      Type: BindingWay
      PhoneNumber: string
      /** The SMS code, or the operator's access token. */
      Code: string
      /** Empty, or the operator's open id. */
      Pwd: string
      AgentId: number
    }
    answers: Outcome
  }
  'Public/UserInfo/ResetLoginPwd': {
    takes: { Mobile: string; Code: string; Type: ResetPassword; Pwd: string }
    answers: Outcome
  }

  'Login/UserLoginFromMobile': {
    takes: { Mobile: string; Pwd: string; Code: string; Type: SignInWay; AppType: typeof appClient }
    answers: Outcome & SignInReply & { OpenId: string; NickName: string }
  }
  /** The WeChat profile behind an authorisation code. */
  'Login/GetAppOpenid': {
    takes: { Code: string; AppType: typeof appClient; Type?: typeof bindWeixin; Mobile?: string }
    answers: MaybeOutcome & { openid: string; unionid: string; headimgurl: string; nickname: string }
  }
  /** With `noAccountYet` there are no tokens. */
  'Login/UserLoginFromWechat': {
    takes: WeixinIdentity & { AppType: typeof appClient }
    answers: Outcome & Partial<SignInReply> & { TipsCode: string; OpenId: string }
  }
  /** One-click sign-in with the phone's own number. */
  'Login/MobileLogin': { takes: { AccessToken: string; Openid: string }; answers: Outcome & OneClickReply }
  /** Registers the device for push notices. */
  'Login/UserLoginCid': {
    takes: {
      LoginAuthId: number
      brand: string
      osName: string
      osVersion: string
      MobileToken: string
      MobileModel: string
    }
    answers: unknown
  }
  'UserInfo/GetLoginOut': { takes: { UserId: number }; answers: Outcome }

  /** Binds the Alipay account for withdrawals. */
  'Login/AliPayTiXian': { takes: { AuthCode: string; ExtensionCode: string }; answers: Outcome }
  /** Binds the 抖音 account. */
  'Login/douyinLogin': { takes: { Code: string; ExtensionCode: string }; answers: Outcome }
  /** Binds the WeChat Work account. */
  'Login/GetWorkUserid': { takes: { ExtensionCode: string; Code: string }; answers: Outcome }
}
