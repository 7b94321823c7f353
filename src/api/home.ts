// The home feed: banners, menus, live rooms and partners' offers. `components/links` opens what they link to.
import type { NoFields, PageRequest } from './reply'

/** How a partner's offer is opened: `BType` of a jump item, `Color` of a best seller. */
export const LinkKind = {
  /** An activity, resolved by the platform's mini program. */
  activity: 1,
  /** A web address that takes the user's id at its end. */
  webPage: 2,
  /** An activity in the partner's mini program. */
  programActivity: 3,
  /** A plugin page that takes the user's id at its end. */
  plugin: 4,
  /** A path in the partner's mini program that takes the user's id at its end. */
  program: 5,
  /** The web page of an activity. */
  webActivity: 6,
  /** A mini-program path or web address in which "001" stands for the user's `ExtensionCode`. */
  withCode: 7,
  /** Best sellers only: `Link` is the `cid` of a list of offers. */
  offerList: 8,
} as const
export type LinkKind = (typeof LinkKind)[keyof typeof LinkKind]

/** `BType` of a jump item of the subsidy tab whose `plugin` is a page of the app. */
export const PageLinkKind = { ownTeam: 8, tab: 9, page: 10 } as const

/** `cid` of the lists that the task sheets show. */
export const TaskList = {
  meituan: 7,
  eleme: 8,
  activities: 9,
  hotGoods: 10,
  customers: 12,
  selection: 13,
  myShop: 14,
  scheme: 16,
  stores: 23,
} as const

/** A banner, a menu entry or a best seller. */
export interface MenuEntry {
  Title: string
  Thumb: string
  /** A route with its query, a plugin address or a keyword; for some best sellers a mini program's id. */
  Detail?: string | null
  /** An activity id, an address, a path or a category index. */
  Link?: string | null
  /** Best sellers only: a `LinkKind`, usually as text. */
  Color?: string | number | null
}

/** A partner's offer. `BType` says which of the link fields applies. */
export interface JumpItem {
  act_name: string
  act_logo: string
  /** A one-line description. */
  act_wenan?: string
  /** The text and the style of its button. */
  act_desc?: string
  act_bg?: string
  /** A `LinkKind` up to `withCode`; on the subsidy tab also a `PageLinkKind`. */
  BType: number
  actid?: string
  weburl?: string
  /** The partner's mini program and a path in it. */
  wxghid?: string
  wxpath?: string
  plugin?: string
  /** Only in the selling centre's lists. */
  wxappid?: string
  AType?: number
}

/** `BType` of `Public/UserInfo/GetCatListInfo`. */
export const OfferListType = { teamContacts: 0, offers: 1 } as const
export type OfferListType = (typeof OfferListType)[keyof typeof OfferListType]

/** The `cid` whose reply also carries the team's WeChat Work contacts. */
export const teamContactsCid = 11

/** The endpoints that make the server fetch the user's orders from a partner. */
export const PartnerOrders = {
  topUps: 'Rovozoz/haojingke',
  cinema: 'Rovozoz/haojingkemovie',
  food: 'Rovozoz/haojingkedcorder',
  nearby: 'Rovozoz/haojingkenearorder',
  shopping: 'Rovozoz/pingtaohuodong',
} as const
export type PartnerOrders = (typeof PartnerOrders)[keyof typeof PartnerOrders]

export const LiveStatus = { onAir: 101, announced: 102, replay: 103 } as const
export type LiveStatus = (typeof LiveStatus)[keyof typeof LiveStatus]

export interface LiveRoom {
  roomid: number
  /** The cover picture. */
  feeds_img: string
  goods?: { cover_img: string; url?: string }[] | null
  goodsnum: number
  /** A `LiveStatus`; the live service has further ones. */
  live_status: number
  /** Viewers. */
  look_num: number | null
  /** Seconds since 1970. */
  start_time: number
}

/** A notification that the server asks the app to show. */
export interface HomeNotice {
  Title?: string
  Content?: string
  Thumb?: string
  Session_id?: string
  Page?: string
}

type OrderRefreshes = Record<PartnerOrders, { takes: { uid: number }; answers: unknown }>

export interface HomeEndpoints extends OrderRefreshes {
  /** Banners, menu and best sellers of the home feed. */
  'Public/UserInfo/GetMiniShouYeInfo': {
    takes: { MerchId: number; UserId?: number; IsApp: boolean; Type: 1 }
    answers: {
      SlideInfo: MenuEntry[] | null
      MiniNavInfo: MenuEntry[] | null
      MiniBestSellers: MenuEntry[] | null
      TuiSong: HomeNotice | null
    }
  }
  /** The live rooms of the home feed and the store page. */
  'Public/UserInfo/getliveinfo': { takes: NoFields; answers: { RoomInfo: LiveRoom[] | null } }
  /** The rooms of the live-rooms page. */
  'WeChatWeb/getliveinfo': {
    takes: PageRequest & { Condition: string }
    answers: { RoomInfo: LiveRoom[] | null }
  }
  /** One list of partners' offers, chosen by `cid`. */
  'Public/UserInfo/GetCatListInfo': {
    takes: { cid: number | string; BType: OfferListType; UserId?: number; ExtensionCode?: string }
    answers: {
      CatInfo: JumpItem[] | null
      // Only for `teamContactsCid`.
      Workuserid?: string
      WorkQrcode?: string
      WorkQunQrcode?: string
      cWorkuserid?: string
      cWorkQrcode?: string
      cWorkQunQrcode?: string
    }
  }
  /** Where a partner's activity leads. `extend_id` is the user's id. */
  'Rovozoz/haojingkelianjie': {
    takes: { actid: string | number; extend_id: number }
    answers: { we_app_info?: { app_id?: string; path?: string; wxghid?: string } | null; url?: string }
  }
}
