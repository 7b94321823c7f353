// Visits through somebody's share: logged for the sharer, with a card of what was opened.
import { dramaKind, VisitKind } from '@/api/articles'
import { add, byId, timeNow, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { noResult, refuse, type Topic } from '../core/topic'
import { byUnique } from './articleRecords'

/** The visited article or goods as a card; other pages have none. */
export function cardOf(db: Db, Type: number, Id: number) {
  // Goods are settled first, since their Id must not be looked up among the articles. If the goods
  // is not found, no card is made.
  if (Type === VisitKind.goods) {
    const goods = findGoods(db, Id)
    return (
      goods && { Article_Title: goods.Title, Resp_Img: goods.Thumb, Url: `/pagesOrder/goods/goods?id=${Id}` }
    )
  }
  const article = Type <= VisitKind.importedArticle ? byId(db.articles, Id) : undefined
  if (!article) return undefined
  const { Article_Title, Resp_Img, Article_Unique } = article
  // An article with a unique key opens by that key, any other by its number. Both paths already
  // hold a query, so the type can follow with “&”.
  const page = Article_Unique
    ? `pagesMemberShop/wechat/wechat?unique=${Article_Unique}`
    : `pagesMember/news/index?newsid=${Id}`
  return { Article_Title, Resp_Img, Url: `/${page}&type=${Type}` }
}

export const visits: Topic = {
  endpoints: {
    'ArticleInfo/UpMoviesInfo': (db, user, request) => {
      // An article found by its unique key decides the Id, whatever number the request carries, so
      // the log refers to the stored record.
      const imported = byUnique(db, text(request.Article_Unique))
      const ShareId = number(request.ShareId)
      const Id = imported?.Id ?? number(request.Id)
      // An unknown kind is refused here, before any count or log is changed.
      const Type =
        Object.values(VisitKind).find((kind) => kind === number(request.Type)) ?? refuse('内容不存在')
      if (imported) imported.Readnum++
      if (imported?.Type === dramaKind) {
        // The drama moves to the front of the list, and the user's older entry for it is dropped,
        // so each user has it once.
        const others = db.watchedDramas.filter((seen) => seen.UserId !== user.Id || seen.Id !== Id)
        db.watchedDramas = [{ UserId: user.Id, Id }, ...others]
      }
      const sharer = byId(db.users, ShareId)
      // Opening one's own share or naming an unknown sharer logs nothing, but the request is still
      // answered.
      if (sharer && sharer !== user) {
        add(db.visits, { UserId: user.Id, ShareId, Type, contentId: Id, CreateTime: timeNow(db) })
      }
      const Content = sharer ? `${sharer.NickName}分享给您的好内容` : ''
      // Spreading a missing card adds no fields, so such a page gets only Content, ImUid and Id.
      return noResult({ ...cardOf(db, Type, Id), Content, ImUid: sharer?.ImUid ?? '', Id })
    },
  },
}
