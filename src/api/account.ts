// The signed-in user: profile, passwords, certification and uploads.
import type { MerchantType } from './merchant'
import type { MaybeOutcome, Outcome } from './reply'
import type { SignInEndpoints } from './signIn'

/** The `AgentId` of users whom nobody else has referred. */
export const platformReferrer = 1

export interface LevelRates {
  /** The `MemberLevel` that it belongs to. */
  Id: number
  LevelName: string
  /** Percents. */
  Commission1: number
  Commission2: number
  Commission3: number
}

export interface PackageTile {
  Id: number
  LevelName: string
  Level?: number
  Price?: number
}

/** The user as every page reads it; kept under `config.UserInfo`. */
export interface UserInfo {
  Id: number
  /** The referrer; 0 for none. */
  AgentId: number
  AgentAvatar: string
  AgentThreeLevel: {
    AgentId1: number
    AgentId1_MemberLevel: number
    AgentId2: number
    AgentId3: number
  } | null
  /** The store manager whose team the user has joined; 0 for none. */
  BAgentId: number
  Unionid: string
  OpenId: string
  AliPayOpenId: string
  /** The user on the chat service. */
  ImUid: string
  /** Base address of the web build, ending in "/". */
  Webhost: string
  /** Only from sign-in to the first refresh. */
  TipsCode?: string
  Terminal: number

  NickName: string
  Avatar: string
  RealName: string
  Mobile: string
  BirthDate: string
  Province: string
  City: string
  Area: string
  Address: string
  Lat: number
  Lon: number
  ShopName: string
  ShopLogo: string
  Company: string
  CompanyId: number
  BusinessStatus: number

  PwdStatus: boolean
  PayPwdStatus: boolean
  CertifiCation: boolean
  MerchAlipayBind: string
  MerchCash: string
  PubNumberSubscribe: boolean
  Privacy: boolean
  /** The subscribed notice kinds, as the JSON text of a list. */
  Message: string

  /** Store manager. */
  IsShop: boolean
  MemberLevel: number
  LevelInfo: LevelRates[]
  LevelName: string
  RecommendLevel: number
  AgentVipTime: string
  /** Member of the 柚商 scheme. */
  IsJoin: boolean
  JoinLevel: number
  JoinInfo: PackageTile[]
  /** Merchant. */
  IsBusiness: boolean
  MerchType: MerchantType
  max_ratio: number
  IsAdmin: boolean
  IsZhubo: boolean
}

/** What the sign-in answered; kept under `config.UserData` until the sign-out. */
export interface UserData {
  /** The key that names the user in profile writes and refreshes. */
  ExtensionCode: string
  Token: string
  ImToken: string
  Openid: string
  Unionid: string
  IsAd?: boolean
  payList: { type: string }[]
  payment: string
  AppType: number
  IsAlipayWeb?: number
  /** 1 after a one-click sign-in. */
  IsTypeWA?: number
  Id?: number
  NickName?: string
  AgentId?: number
  Status?: number
  IsBlack?: boolean
  TipsCode?: string
  AgentVipTime?: string
  CompanyId?: number
  Company?: string
  WeiXin?: string
  Mobile?: string
  RecommendLevel?: number
  MemberLevel?: number
  IsVip?: boolean
  ShareIndexLogo?: string
  RealName?: string
}

/** The user as the profile page reads it. The ids of other services are empty while they are not bound. */
export interface MsUserInfo extends Pick<
  UserInfo,
  | 'Id'
  | 'Avatar'
  | 'NickName'
  | 'Mobile'
  | 'PwdStatus'
  | 'PayPwdStatus'
  | 'CertifiCation'
  | 'MerchAlipayBind'
  | 'BirthDate'
  | 'Province'
  | 'City'
  | 'Area'
  | 'Unionid'
> {
  WeiXin: string
  /** 抖音 */
  DUnionid: string
  /** 快手 */
  KOpenId: string
  /** Alipay */
  AUnionid: string
  /** WeChat Work */
  Workuserid: string
}

/** `Type` of `UserInfo/UpdateUserType`: the item that is written. */
export const ProfileItem = {
  avatar: 1,
  nickname: 2,
  /** The phone's own number becomes the user's mobile. */
  ownMobile: 3,
  alipayAccount: 7,
  birthday: 8,
  region: 9,
  /** Writes nothing: answers the phone's own number, for a form. */
  readOwnMobile: 10,
  bankAccount: 11,
  /** Becomes a store manager in the team of `AgentId`. */
  storeManager: 13,
  /** Joins the selling team of `AgentId` with the phone's own number. */
  sellingTeamWithMobile: 15,
  sellingTeam: 16,
  /** Shop name and logo. */
  shop: 17,
  shopArea: 22,
  weixinId: 24,
  privacy: 25,
  noticeKinds: 26,
} as const
export type ProfileItem = (typeof ProfileItem)[keyof typeof ProfileItem]

/** `Type` of `UserInfo/UpdatePwdInfo`. */
export const PasswordChange = { setSignIn: 1, changeSignIn: 2, setPay: 3, changePay: 4 } as const
export type PasswordChange = (typeof PasswordChange)[keyof typeof PasswordChange]

/** A certified identity. `Sfz` is the ID card. */
export interface Identity {
  /** The real name; the spelling is the platform's. */
  ReanName: string
  NameNumber: string
  SfzAdd: string
  /** Photos of the portrait side and of the emblem side. */
  SfzZmimg: string
  SfzGhimg: string
  /** The expiry date. */
  SfzYxq: string
}

/** Every `Pwd` and `OldPwd` is an MD5 digest in hex. */
export interface AccountEndpoints extends SignInEndpoints {
  /** The user record is the first entry. `Shareid` is the referrer, sent at sign-in. */
  'UserInfo/GetAUserInfo': {
    takes: { ExtensionCode: string; Shareid?: number | string }
    answers: { UserInfo: UserInfo[] | null; TipsCode: string }
  }
  /** The profile. `Id` is the profile page's `type`. */
  'UserInfo/GetMiaoShaInfo': {
    takes: { UserId: number; Id: number }
    answers: MaybeOutcome & { MsUserInfo: MsUserInfo }
  }
  /** Writes one item of the profile; `saveProfile` knows the form of each `Value`. */
  'UserInfo/UpdateUserType': {
    takes: {
      ExtensionCode: string
      Type: ProfileItem
      Value?: string | number | { ShopName: string; ShopLogo: string; Describe: string }
      AgentId?: number | string
    }
    answers: Outcome
  }
  'UserInfo/UpdatePwdInfo': {
    takes: { UserId: number; Type: PasswordChange; Pwd: string; OldPwd?: string }
    answers: Outcome
  }
  /** Changes the mobile; `Pwd` is the pay password. */
  'UserInfo/UpdateBindPhone': {
    takes: { UserId: number; PhoneNumber: string; Code: string; Pwd: string; Type: 0 }
    answers: Outcome
  }
  /** Real-name certification. */
  'UserInfo/AddIdentityInfo': { takes: Identity & { ExtensionCode: string; Type: 1 }; answers: Outcome }
  'UserInfo/GetRealNameListInfo': {
    takes: { ExtensionCode: string }
    answers: Outcome & { RealNameListInfo: Pick<Identity, 'ReanName' | 'NameNumber'>[] | null }
  }

  /** `Temp_Data` is the upload token, `Bucket_Url` the start of the public addresses. */
  'UserInfo/GetQiNiuUploadToken': {
    takes: { Bucket: string; Type: '1' }
    answers: Outcome & { Temp_Data: string; Bucket_Url: string }
  }
  'UserInfo/DeleteQiniuImgInfo': {
    takes: { Bucket: string; BucketUrl: string; Url: string }
    answers: Outcome
  }
  /** The token for the OCR and text-review service. */
  'ArticleInfo/GetYozBaiduToken': { takes: { UserId: number }; answers: Outcome & { access_token: string } }
}
