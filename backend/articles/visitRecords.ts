// Who looked at what, through whose share.

export interface Visit {
  Id: number
  UserId: number
  /** The sharer. */
  ShareId: number
  /** A `VisitKind`. */
  Type: number
  /** Of the article or the goods. */
  contentId: number
  CreateTime: string
}

export const visitTables = () => ({
  visits: [] as Visit[],
})
