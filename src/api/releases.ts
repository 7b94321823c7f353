// The app's newest release and the splash advertisement.
import type { Outcome } from './reply'

/** `Type` of `GetUpdateCode`: the phone app's releases. */
export const appReleases = 2

/** Nobody can go on without a mandatory update. */
export const UpgradeType = { optional: 1, mandatory: 2 } as const
export type UpgradeType = (typeof UpgradeType)[keyof typeof UpgradeType]

/** `IosVCode`, which despite its name says where Android gets an update. */
export const UpdateSource = { download: 0, market: 1 } as const
export type UpdateSource = (typeof UpdateSource)[keyof typeof UpdateSource]

/** The `AdType` of a picture; any other is a video. */
export const pictureAd = 1

export interface Release {
  /** The newest version code for Android and for iOS. */
  VersionCode: number
  IosCode: number
  VersionName: string
  NewFeature: string
  ApkUrl: string
  IosUrl: string
  UpgradeType: number
  /** An `UpdateSource`. */
  IosVCode: number
  /** Users who are up to date see the splash advertisement. */
  IsAd: boolean
}

export interface SplashAd {
  AdType: number
  /** The picture or video. */
  AdSCUrl: string
  /** The page that it opens. */
  Adurl: string
}

export interface ReleaseEndpoints {
  /** The newest release, the splash advertisement, and two flags of the day's tasks. */
  'Public/UserInfo/GetUpdateCode': {
    takes: { Type: typeof appReleases; UserId: number; Versioncode?: number }
    answers: Outcome & Release & SplashAd & { IsRenwu: boolean; IsMyFriend: boolean }
  }
}
