// Who looked at what, through whose share.
import type { VisitKind } from '@/api/articles'

export interface Visit {
  Id: number
  UserId: number
  /** The sharer. */
  ShareId: number
  Type: VisitKind
  /** Of the article or the goods. */
  contentId: number
  CreateTime: string
}

export const visitTables = () => ({
  visits: [] as Visit[],
})
