// Store-manager levels, upgrade packages and their zones.
import type { ShopGoodsInfo } from './goods'
import type { MenuEntry } from './home'
import type { MaybeOutcome, Outcome, PageRequest, Paged } from './reply'
import type { RewardNotice } from './selling'

/** `Level` of a package of the 柚商 scheme, and `JoinLevel` of its goods and its holders. */
export const SchemeLevel = { none: 0, green: 1, leader: 2, repurchase: 3 } as const

/** A user outside the scheme names an inviter before paying this many yuan to a merchant in it. */
export const inviterNeededFrom = 199

/** A holder of the green package sells this many before buying another. */
export const greenSalesNeeded = 3

/** `Type` of `ShopInfo/GetJoinShopInfo`: who is asking, and in which shop. */
export const PackageAudience = { defaultShop: 1, otherShop: 2, merchant: 3 } as const
export type PackageAudience = (typeof PackageAudience)[keyof typeof PackageAudience]

/** `Type` of `ShopInfo/GetSaleCategoryInfo`. */
export const SaleZone = { boutique: 5, purchasing: 6, gifts: 7 } as const
export type SaleZone = (typeof SaleZone)[keyof typeof SaleZone]

/** `Type` of `ShopInfo/GetFlJoinShopInfo`, which numbers the zones differently. */
export const ZoneGoods = { boutique: 2, purchasing: 3 } as const
export type ZoneGoods = (typeof ZoneGoods)[keyof typeof ZoneGoods]

/** A level of a merchant's 柚商 scheme. Amounts are in yuan. */
export interface JoinLevelInfo {
  Id: number
  /** Its goods carry this number as their `JoinLevel`. */
  Level: number
  LevelName: string
  LevelImage: string
  Price: number
  OriginalPrice: number
  /** Reward for a team leader's second and later sales. */
  Commission0: number
  /** Reward for an agent's first two sales. */
  Commission1: number
  /** The team leader's reward for each sale of an agent. */
  Commission2: number
  /** Reward for a team leader's first sale. */
  Commission3: number
  /** Consumption and dividend of the green (绿色) package. */
  LvsePrice: number
  LvseAddPrice: number
  /** Consumption and income of the package. */
  ShopPrice: number
  ShopAddPrice: number
  /** Repurchase income of the green package. */
  PayCommission: number
}

/** The card of a goods in a sale zone. */
export interface ZoneGoodsInfo extends ShopGoodsInfo {
  /** Consumption funds given with a purchase, and the percentage of the price that they may pay. */
  GiveFrozen?: number
  FrozenFree?: number
}

export type JoinPackage = Pick<ShopGoodsInfo, 'Id' | 'Thumb' | 'Title' | 'ProductPrice'> & {
  JoinLevel: number
}

export interface SaleCategory {
  Id: number
  /** The name that is shown. */
  Brand_Name: string
  LevelName: string
}

/** `MemberLevel` of 合伙店长, the highest store manager. */
export const topManagerLevel = 4

/** A store-manager level for sale. */
export interface MemberLevelInfo {
  LevelName: string
  /** The former price, in spite of its name. */
  PresentPrice: number
  /** The price now, and also the number of check-ins that earn the level. */
  OriginalPrice: number
  /** The number of invited store managers that earn the level. */
  DownCount: number
  /** Percent. */
  Commission1: number
}

export interface ManagerStanding {
  /** Level 1 first. */
  MemberLevelInfo: MemberLevelInfo[] | null
  MemberLevel: number
  RecommendLevel: number
  /** Invited store managers, and check-ins, that no upgrade has used up yet. */
  UserNum: number
  RecommendLevelNum: number
  /** When the membership ends. */
  AgentVipTime: string
}

/** The query key `type` of the upgrade page, and `Type` of `UserInfo/GetChuanYeInfo`. */
export const UpgradeFace = { all: 0, shop: 1, scheme: 2, boutique: 3 } as const
export type UpgradeFace = (typeof UpgradeFace)[keyof typeof UpgradeFace]

/** `Id` of the merchant's shop among the levels: below it are the store managers, above it the boutique levels. */
export const merchantLevel = 5

/** The goods that pay a merchant's yearly fee and open the shop. iOS may not sell a service, so there the fee is bundled with physical goods. */
export const MerchantShopGoods = { android: 1633, ios: 507968 } as const

/** Green points for joining the 柚商 scheme with a package, whatever it costs. */
export const joiningPoints = 10_000

/** A level of the upgrade page. Amounts are in yuan. */
export interface UpgradeLevel {
  Id: number
  LevelName: string
  LevelImage: string
  OriginalPrice: number
  /** Fees paid and income, as the card shows them. */
  PayNum: number
  PayCommission: number
  /** Fee paid and income at this level, and when the user took it. */
  LevelPrice: number
  LevelAddPrice: number
  Leveltime: string | null
}

export interface UpgradeStanding {
  /** `Id` of the user's level, and of the user's package; 0 for none. */
  AJoinLevel: number
  BJoinLevel: number
  LevelInfo: UpgradeLevel[] | null
  /** The first entry also carries the user's totals of all packages. */
  JoinLevelInfo: JoinLevelInfo[] | null
  /** 柚商 points. */
  NPrice: number
  /** Direct members of the e-commerce team, and members of the 柚商 team. */
  ZhiTuiNum: number
  JoinZNum: number
  /** The user's rank as a shop, and in the 柚商 scheme. */
  shopname: string | null
  joinname: string | null
}

/** `Type` of `Public/UserInfo/GetCellShouYeInfo`. */
export const ZoneHome = { selling: 0, packages: 1 } as const
export type ZoneHome = (typeof ZoneHome)[keyof typeof ZoneHome]

export interface LevelsEndpoints {
  'UserInfo/GetChuanYeInfo': { takes: { Id: 1; Type: UpgradeFace; UserId: number }; answers: UpgradeStanding }
  /** What a merchant's package zone or selling home shows above its goods. */
  'Public/UserInfo/GetCellShouYeInfo': {
    takes: { MerchId: number; UserId?: number; Type: ZoneHome }
    answers: {
      SlideInfo: (Omit<MenuEntry, 'Title' | 'Color'> & { Colour: string | null })[] | null
      MiniNavInfo: Omit<MenuEntry, 'Color'>[] | null
      TanMu: RewardNotice[] | null
      /** The user is in this merchant's scheme. */
      IsJoin: boolean
      ShopName: string | null
    }
  }

  'UserInfo/GetMemberLevelInfo': { takes: { UserId: number }; answers: Outcome & ManagerStanding }
  /** Creates the order of a manager level (1 to 4) or a notice package; `Temp_Data_One` is its number. */
  'UserInfo/UpgradeCommission': {
    takes: { UserId: number; LevelId: number }
    answers: MaybeOutcome & { Temp_Data_One: string }
  }
  /** Upgrades for `UserNum` invited store managers. */
  'UserInfo/CheckUpgradeCommission': {
    takes: { UserId: number; LevelId: number; UserNum: number }
    answers: Outcome
  }
  /** Upgrades by one level for check-ins. */
  'UserInfo/DakaUpgradeCommission': { takes: { UserId: number }; answers: Outcome }

  /** The levels of a merchant's scheme, and the user's standing in it. */
  'ShopInfo/GetJoinShopCategory': {
    takes: { MerchId: number; UserId: number }
    answers: {
      JoinLevelInfo: JoinLevelInfo[] | null
      IsJoin: boolean
      /** The user is a team leader. */
      IsBoss: boolean
      JoinLevel: number
      /** The user holds the green package, and has sold `LvseNum` of them. */
      IsLvse: boolean
      LvseNum: number
    }
  }
  /** The packages of one level; all of them when no page is asked for. */
  'ShopInfo/GetJoinShopInfo': {
    takes: Partial<PageRequest> & { MerchId: number; UserId: number; Level: number; Type: PackageAudience }
    answers: Paged & { JoinShopInfo: JoinPackage[] | null }
  }
  'ShopInfo/GetSaleCategoryInfo': {
    takes: { Type: SaleZone }
    answers: { SaleCategoryInfo: SaleCategory[] | null }
  }
  /** All goods of a zone's category. `Level` is the category's `Id`, `Condition` a search text. */
  'ShopInfo/GetFlJoinShopInfo': {
    takes: { MerchId: number; UserId: number; Type: ZoneGoods; Level: number; Condition?: string }
    answers: { JoinShopInfo: ZoneGoodsInfo[] | null }
  }
}
