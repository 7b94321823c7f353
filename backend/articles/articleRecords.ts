// Articles of every kind.
import { ArticleKind, dramaKind, recommendedDramas, type ContentKind, type PublishInfo } from '@/api/articles'
import type { Db } from '../core/db'

export interface Article {
  Id: number
  Type: ContentKind
  CategoryId: number
  UserId: number
  Article_Title: string
  /** HTML */
  Article_Content: string
  Resp_Img: string
  Readnum: number
  CreateTime: string
  /** Names a WeChat article; empty for the platform's own. */
  Article_Unique?: string
  Mp3_Content?: string
  /** The `MemberLevel` that the full text needs. */
  level?: number
}

/** The categories of each kind's feed, as `Id` and name. */
export const feedCategories: Record<number, [Id: number, name: string][]> = {
  [ArticleKind.news]: [
    [21, '时令养生'],
    [22, '家常厨房'],
    [23, '生活窍门'],
    [24, '亲子萌宠'],
  ],
  [ArticleKind.study]: [
    [31, '电商系统'],
    [32, '积分补贴'],
    [33, 'dive'],
  ],
  [ArticleKind.school]: [
    [41, '新手入门'],
    [42, '店长课堂'],
    [43, '团队管理'],
    [44, '群发助手'],
    [45, '门店经营'],
    [46, '农场指南'],
  ],
  [dramaKind]: [
    [recommendedDramas, '推荐'],
    [48, '都市'],
    [49, '乡村'],
    [50, '古装'],
    [51, '家庭'],
  ],
}

type Dated = Pick<Article, 'Id' | 'CreateTime'>
export const newestFirst = (a: Dated, b: Dated) => b.CreateTime.localeCompare(a.CreateTime) || b.Id - a.Id

/** The articles of a kind's feed, newest first. Notices belong to no feed. */
export const feedOf = (db: Db, kind: number) =>
  db.articles
    .filter(
      ({ Type, CategoryId }) => Type === kind && feedCategories[kind]?.some(([Id]) => Id === CategoryId),
    )
    .sort(newestFirst)

export const byUnique = (db: Db, unique: string) =>
  unique ? db.articles.find(({ Article_Unique }) => Article_Unique === unique) : undefined

export const listed = ({
  Id,
  Article_Title,
  Resp_Img,
  Article_Unique = '',
  Readnum,
  CreateTime,
}: Article): PublishInfo => ({
  Id,
  Article_Title,
  Resp_Img,
  Article_Unique,
  IsContent: !Article_Unique,
  Article_Readnum_v: Readnum,
  FinalReadnum: Readnum,
  create_time: CreateTime.slice(0, 10),
})

export const articleTables = () => ({
  articles: [] as Article[],
  /** The dramas that users opened, the latest first. */
  watchedDramas: [] as { UserId: number; Id: number }[],
})
