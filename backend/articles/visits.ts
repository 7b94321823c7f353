// Visits through somebody's share: logged for the sharer, with a card of what was opened.
import { VisitKind } from '@/api/articles'
import { add, byId, timeNow, type Db } from '../core/db'
import { number } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { noResult, type Topic } from '../core/topic'

/** The visited article or goods as a card; other pages have none. */
function cardOf(db: Db, Type: number, Id: number) {
  if (Type === VisitKind.goods) {
    const goods = findGoods(db, Id)
    return (
      goods && { Article_Title: goods.Title, Resp_Img: goods.Thumb, Url: `/pagesOrder/goods/goods?id=${Id}` }
    )
  }
  const article = byId(db.articles, Id)
  return article && { Article_Title: article.Article_Title, Resp_Img: article.Resp_Img }
}

export const visits: Topic = {
  endpoints: {
    'ArticleInfo/UpMoviesInfo': (db, user, request) => {
      const [ShareId, Type, Id] = [number(request.ShareId), number(request.Type), number(request.Id)]
      const sharer = byId(db.users, ShareId)
      if (sharer && sharer !== user) {
        add(db.visits, { UserId: user.Id, ShareId, Type, contentId: Id, CreateTime: timeNow(db) })
      }
      const Content = sharer ? `${sharer.NickName}分享给您的好内容` : ''
      return noResult({ ...cardOf(db, Type, Id), Content, ImUid: sharer?.ImUid ?? '', Id })
    },
  },
}
