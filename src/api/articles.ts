// Articles, agreements, and visits through somebody's share.
import type { Outcome, Paged, PageRequest } from './reply'

/** `TypeOne` of `ArticleInfo/GetPublishInfo`. */
export const ArticleKind = { news: 1, study: 2, school: 3 } as const
export type ArticleKind = (typeof ArticleKind)[keyof typeof ArticleKind]

/** `Type` of `ArticleInfo/GetPublishInfo`: all articles of the kind, or the category in `Id`. */
export const ArticleFilter = {
  all: 1,
  category: 2,
  /** The list of the pseudo-category with this `Id`. */
  special: -2,
} as const
export type ArticleFilter = (typeof ArticleFilter)[keyof typeof ArticleFilter]

/** Categories of the platform's own documents. */
export const NoticeCategory = { contracts: 7, sellingNotices: 16, officialNotices: 17 } as const
export type NoticeCategory = (typeof NoticeCategory)[keyof typeof NoticeCategory]

/** Article ids of agreements. */
export const AgreementId = { service: 132, privacyPolicy: 133, user: 2161, privacy: 2162 } as const
export type AgreementId = (typeof AgreementId)[keyof typeof AgreementId]

/** `Type` of `ArticleInfo/UpMoviesInfo`: what was visited. */
export const VisitKind = {
  ...ArticleKind,
  importedArticle: 4,
  parcelPage: 5,
  goods: 6,
  downloadPage: 7,
} as const
export type VisitKind = (typeof VisitKind)[keyof typeof VisitKind]

export interface Visit {
  Type: VisitKind
  /** The sharer. */
  ShareId: number
  Id?: number
  /** Names an imported article. */
  Article_Unique?: string
}

export interface PublishInfo {
  Id: number
  Article_Title: string
  Resp_Img?: string
  /** Names a WeChat article. */
  Article_Unique?: string
  /** The platform's own reader shows it. */
  IsContent?: boolean
  Article_Readnum_v?: number
}

export interface Agreement {
  Article_Title: string
  /** HTML */
  Article_Content: string
}

export interface ArticlesEndpoints {
  /** Logs a visit; may answer a card for a local notice. `ImUid` is the sharer's chat id. */
  'ArticleInfo/UpMoviesInfo': {
    takes: Visit & { UserId: number }
    answers: {
      Article_Title?: string
      Resp_Img?: string
      Content?: string
      Url?: string
      ImUid?: string
      Id?: number
    }
  }
  /** Pages the published articles of one kind. */
  'ArticleInfo/GetPublishInfo': {
    takes: PageRequest & {
      TypeOne: ArticleKind | `${ArticleKind}`
      Type: ArticleFilter | `${ArticleFilter}`
      Id: number | string
      Condition: string
      UserId?: number
      CategoryId?: number | string
    }
    answers: Outcome &
      Paged & {
        PublishInfo: PublishInfo[] | null
        CategoryInfo?: { Id: number; Category_Name: string }[] | null
      }
  }
  'Public/ArticleInfo/GetXieyiArticleInfo': {
    takes: { Id: string }
    answers: Outcome & { ArticleInfo: Agreement }
  }
}
