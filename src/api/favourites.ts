// The goods and articles that a user has collected or shared.
import type { Flag } from './goods'
import type { MaybeOutcome, Outcome, PageRequest, Paged } from './reply'

/** `Type` of `UserInfo/FollowArticleGoodsInfo`. */
export const FollowAction = {
  shareGoods: 0,
  collectGoods: 1,
  collectArticle: 2,
  uncollectGoods: 3,
  uncollectArticle: 4,
} as const
export type FollowAction = (typeof FollowAction)[keyof typeof FollowAction]

/** `Type` of `UserInfo/GetGoodsArticleInfo`. */
export const FavouriteList = { sharedGoods: 0, goods: 1, articles: 2 } as const
export type FavouriteList = (typeof FavouriteList)[keyof typeof FavouriteList]

export interface GoodsFollowInfo {
  GoodsId: number
  Thumb: string
  Title: string
  CreateTime: string
  GoodsType: number
  ProductPrice: number
  CostPrice: number
  IsJoin?: Flag
  IsNineStatrs?: Flag
  /** Recommended goods cost the `FreePrice`. */
  IsRecommend?: Flag
  FreePrice?: number
}

export interface ArticleFollowInfo {
  /** Names the article where `ArticleId` is missing. */
  Id?: number
  ArticleId: number
  Article_Title: string
  Resp_Img: string
  Readnum: number
}

export interface FavouriteEndpoints {
  /** Collects or un-collects a goods or an article, or logs the share of a goods. */
  'UserInfo/FollowArticleGoodsInfo': {
    takes: { Type: FollowAction; UserId: number } & (
      | { GoodsId: number | string; OpenId: string; Mobile: string; Price: string }
      | { ArticleId: number | string; ArticleType: number | string }
    )
    answers: Outcome
  }
  'UserInfo/GetGoodsArticleInfo': {
    takes: PageRequest & { Type: FavouriteList | `${FavouriteList}`; Condition: string; UserId: number }
    answers: MaybeOutcome &
      Paged & {
        GoodsFollowInfo?: GoodsFollowInfo[] | null
        ArticleFollowInfo?: ArticleFollowInfo[] | null
      }
  }
  /** Takes goods off the list of shared ones. */
  'UserInfo/DeleteFollowInfo': {
    takes: { Type: typeof FavouriteList.sharedGoods; UserId: number; IdList: string }
    answers: Outcome
  }
}
