// Articles of every kind.

export interface Article {
  Id: number
  /** 1 news, 2 study, 3 business school, 4 agreement. */
  Type: number
  CategoryId: number
  UserId: number
  Article_Title: string
  /** HTML */
  Article_Content: string
  Resp_Img: string
  Readnum: number
  CreateTime: string
}

export const articleTables = () => ({
  articles: [] as Article[],
})
