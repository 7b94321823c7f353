// Articles, agreements, and visits through somebody's share.
import type { MaybeOutcome, Outcome, PageRequest, Paged } from './reply'

/** `TypeOne` of `ArticleInfo/GetPublishInfo`. */
export const ArticleKind = { news: 1, study: 2, school: 3 } as const
export type ArticleKind = (typeof ArticleKind)[keyof typeof ArticleKind]

/** The kind of short dramas, and of a WeChat article whose link names no kind. */
export const dramaKind = 4
export type ContentKind = ArticleKind | typeof dramaKind

/** The category 推荐 of the dramas; a search sends `anyCategory`. */
export const recommendedDramas = 47
export const anyCategory = 0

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
export const AgreementId = {
  service: 132,
  application: 134,
  privacyPolicy: 133,
  managerRules: 135,
  consignment: 2138,
  flashSalePayment: 2139,
  sellerRules: 2140,
  user: 2161,
  privacy: 2162,
} as const
export type AgreementId = (typeof AgreementId)[keyof typeof AgreementId]

/** `Type` of `ArticleInfo/UpMoviesInfo`: what was visited. */
export const VisitKind = {
  ...ArticleKind,
  importedArticle: dramaKind,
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

/** `Type` of `ArticleInfo/GetHumanBankListInfo`. */
export const RadarList = { today: 1, all: 2, team: 3 } as const
export type RadarList = (typeof RadarList)[keyof typeof RadarList]

export interface RadarCounts {
  TodayLookCount: number
  LookMeCount: number
  /** The store-manager team, the 柚商 team, and the user's circle. */
  TeamCount: number
  TrainCount: number
  FormalCount: number
  ConsultationCount: number
}

export interface RadarPerson {
  Avatar: string | null
  NickName: string | null
  RealName: string | null
  /** The last visit; of a team member, the registration. */
  CreateTime: string
}

/** One visitor of one shared page. */
export interface HumanBankListInfo extends RadarPerson {
  UserId: number
  Mobile: string | null
  ImUid: string
  Article_Title: string | null
  /** 0 for a first visit. */
  VisitCount: number
  /** A `VisitKind`. */
  ArticleType: VisitKind
  /** Of the article or the goods. */
  ArticleId: number
  Article_Unique: string | null
  IsContent: boolean
}

/** An article of the feeds. Other lists tell less of theirs. */
export interface PublishInfo {
  Id: number
  Article_Title: string
  Resp_Img?: string
  /** Names a WeChat article. */
  Article_Unique?: string
  /** The platform's own reader shows it. */
  IsContent?: boolean
  /** The read count as search results show it, and as all other lists do. */
  Article_Readnum_v?: number
  FinalReadnum?: number
  create_time?: string
}

type Listed<Fields extends keyof PublishInfo> = Pick<PublishInfo, 'Article_Title' | 'Resp_Img' | Fields>

export interface ArticleCategory {
  Id: number | string
  Category_Name: string
}

/** `TypeName` is its label in the panel of all categories. */
type DramaCategory = ArticleCategory & { TypeName: string }

export interface ArticleInfo {
  Article_Title: string
  Resp_Img: string | null
  /** HTML, possibly a whole page. */
  Article_Content: string | null
  IsFollowArticle: boolean
  /** The `MemberLevel` that the full text needs. */
  Article_Visit_Commission_Level: number | null
  /** The media id of a voice recording. */
  Mp3_Content: string | null
}

/** The card of the member through whose share an article was reached. */
export interface VisitUserInfo extends Record<
  'Avatar' | 'NickName' | 'RealName' | 'Position' | 'Mobile' | 'WeiXin' | 'ImUid',
  string | null
> {
  /** Every reader sees the contact in full. */
  IsVip: boolean
}

interface ArticleReading {
  /** `Code` is a new random id for each request. */
  takes: { UserId: number; Id: number | string; Code: string; ShareId: number }
  answers: {
    ArticleInfo: ArticleInfo | null
    VisitUserInfo: VisitUserInfo | null
    /** Related articles. */
    NewArticleInfo: Listed<'Id'>[] | null
  }
}

type ArticlePage<Row> = Outcome & Paged & { PublishInfo: Row[] | null }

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
  'ArticleInfo/GetWebHumanBankInfo': { takes: { UserId: number }; answers: MaybeOutcome & RadarCounts }
  /** Pages the visitors of the user's shares, or the team. `Condition` is a name or nickname. */
  'ArticleInfo/GetHumanBankListInfo': {
    takes: PageRequest & { Type: RadarList; UserId: number; Condition: string }
    answers: Outcome &
      Paged & { HumanBankListInfo?: HumanBankListInfo[] | null; TeamUserInfo?: RadarPerson[] | null }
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
    answers: ArticlePage<PublishInfo> & { CategoryInfo?: ArticleCategory[] | null }
  }
  /** Pages the short dramas; `MylishInfo` holds those that the user watched last. */
  'ArticleInfo/GetPubmoviesInfo': {
    takes: PageRequest & { UserId: number; Condition: string; CategoryId: string }
    answers: ArticlePage<Listed<'Article_Unique' | 'FinalReadnum' | 'create_time'>> & {
      CategoryInfo?: DramaCategory[] | null
      MylishInfo: Listed<'Article_Unique'>[] | null
    }
  }
  /** Pages the study articles that match a text. */
  'ArticleInfo/GetCardNewsStudyInfo': {
    takes: PageRequest & { Type: 1; Article_Status: 1; UserId: number; VuserId: number; Condition: string }
    answers: ArticlePage<Listed<'Id' | 'FinalReadnum'>>
  }
  'Public/ArticleInfo/GetNewsArticleInfo': ArticleReading
  'Public/ArticleInfo/GetStudyArticleInfo': ArticleReading
  'Public/ArticleInfo/GetBusinessSchoolArticleInfo': ArticleReading
  /** For administrators; `IdList` holds one `Id`. */
  'ArticleInfo/DeleteArticleListInfo': {
    takes: { Type: ContentKind; UserId: number } & ({ IdList: string } | { Article_Unique: string })
    answers: Outcome
  }
  /** Adds the WeChat article at `Url` to a feed. `Info` has a text on success, too. */
  'WeChatWeb/ParseWeChatArticle': {
    takes: { UserId: number; Url: string; Type: ContentKind; CategoryId: string }
    answers: Outcome
  }
  'Public/ArticleInfo/GetXieyiArticleInfo': {
    takes: { Id: string }
    answers: Outcome & { ArticleInfo: Agreement }
  }
}
