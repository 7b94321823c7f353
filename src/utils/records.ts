// The records of the signed-in user. Names are the platform's.

export interface LevelRates {
  /** The `MemberLevel` that it belongs to. */
  Id: number
  LevelName: string
  /** Percents. */
  Commission1: number
  Commission2: number
  Commission3: number
}

export interface SchemeLevel {
  Id: number
  LevelName: string
  Level?: number
  Price?: number
}

/** The user as every page reads it; kept under `config.UserInfo`. */
export interface UserInfo {
  Id: number
  /** The referrer; 0 none, 1 the platform. */
  AgentId: number
  AgentAvatar: string
  AgentThreeLevel: {
    AgentId1: number
    AgentId1_MemberLevel: number
    AgentId2: number
    AgentId3: number
  } | null
  /** 0 while no store manager has taken the user in. */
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
  /** The notice kinds taken, as digits. */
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
  JoinInfo: SchemeLevel[]
  /** Merchant. */
  IsBusiness: boolean
  MerchType: number
  max_ratio: number
  IsAdmin: boolean
  IsZhubo: boolean
}

/** What the sign-in answered; kept under `config.UserData` until the next one. */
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

/** The user of a signed-out device: nobody, with plain prices. */
export const nobody: UserInfo = {
  Id: 0,
  AgentId: 0,
  AgentAvatar: '',
  AgentThreeLevel: null,
  BAgentId: 0,
  Unionid: '',
  OpenId: '',
  AliPayOpenId: '',
  ImUid: '',
  Webhost: '',
  Terminal: 0,
  NickName: '',
  Avatar: '',
  RealName: '',
  Mobile: '',
  BirthDate: '',
  Province: '',
  City: '',
  Area: '',
  Address: '',
  Lat: 0,
  Lon: 0,
  ShopName: '',
  ShopLogo: '',
  Company: '',
  CompanyId: 0,
  BusinessStatus: 0,
  PwdStatus: false,
  PayPwdStatus: false,
  CertifiCation: false,
  MerchAlipayBind: '',
  MerchCash: '',
  PubNumberSubscribe: false,
  Privacy: false,
  Message: '',
  IsShop: false,
  MemberLevel: 0,
  LevelInfo: [],
  LevelName: '',
  RecommendLevel: 0,
  AgentVipTime: '',
  IsJoin: false,
  JoinLevel: 0,
  JoinInfo: [],
  IsBusiness: false,
  MerchType: 0,
  max_ratio: 0,
  IsAdmin: false,
  IsZhubo: false,
}
