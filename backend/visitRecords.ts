// Who looked at what, through whose share.

export interface Visit {
  Id: number
  UserId: number
  /** The sharer. */
  ShareId: number
  /** 1 to 3 articles, 4 an imported one, 5 the parcel page, 6 goods, 7 the download page. */
  Type: number
  /** Of the article or the goods. */
  contentId: number
  CreateTime: string
}

export const visitTables = () => ({
  visits: [] as Visit[],
})
