// Goods that the user shared or collected, and collected articles.
import { FavouriteList, FollowAction } from '@/api/favourites'
import { byId, timeNow } from '../core/db'
import { number, outgoing, text } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { page, refuse, type Topic } from '../core/topic'
import type { Favourite } from './userRecords'

/** What `FollowArticleGoodsInfo` does by `Type`. */
const actions: Record<number, { kind: Favourite['kind']; undo?: true }> = {
  [FollowAction.shareGoods]: { kind: 'shared' },
  [FollowAction.collectGoods]: { kind: 'goods' },
  [FollowAction.collectArticle]: { kind: 'article' },
  [FollowAction.uncollectGoods]: { kind: 'goods', undo: true },
  [FollowAction.uncollectArticle]: { kind: 'article', undo: true },
}
/**
 * The numbers here are those of the list request and have nothing to do with the action numbers
 * above.
 */
const lists: Record<number, Favourite['kind']> = {
  [FavouriteList.sharedGoods]: 'shared',
  [FavouriteList.goods]: 'goods',
  [FavouriteList.articles]: 'article',
}

export const favourites: Topic = {
  endpoints: {
    'UserInfo/FollowArticleGoodsInfo': (db, user, request) => {
      const { kind, undo } = actions[number(request.Type)] ?? refuse('不支持的操作')
      // Goods and articles are numbered separately, so kind has to go with the Id in every
      // comparison.
      const Id = number(kind === 'article' ? request.ArticleId : request.GoodsId)
      // Removes the entry in both cases: for undo that is the whole work, for adding it prevents a
      // duplicate and lets the entry move to the front.
      db.favourites = db.favourites.filter(
        (kept) => kept.UserId !== user.Id || kept.kind !== kind || kept.Id !== Id,
      )
      // Returns before the test for existence, so goods or articles that are gone can still be
      // uncollected.
      if (undo) return
      if (!(kind === 'article' ? byId(db.articles, Id) : findGoods(db, Id))) refuse('内容已下架')
      const ArticleType = number(request.ArticleType)
      // Put at the front, so the lists below come out newest first without sorting.
      db.favourites.unshift({ UserId: user.Id, kind, Id, ArticleType, CreateTime: timeNow(db) })
    },

    'UserInfo/GetGoodsArticleInfo': (db, user, request) => {
      // An unknown Type gives no kind, which matches no entry; the answer is then an empty goods
      // list.
      const kind = lists[number(request.Type)]
      const own = db.favourites.filter((kept) => kept.UserId === user.Id && kept.kind === kind)
      if (kind === 'article') {
        // An empty array from flatMap drops an article that no longer exists, before the pages are
        // counted.
        const articles = own.flatMap(({ Id }) => byId(db.articles, Id) ?? [])
        // An empty Condition is part of any title, so it filters nothing out.
        const found = articles.filter(({ Article_Title }) => Article_Title.includes(text(request.Condition)))
        const { rows, TotalPage } = page(found, request)
        return { ArticleFollowInfo: rows.map((row) => ({ ...row, ArticleId: row.Id })), TotalPage }
      }
      // Skips goods that findGoods doesn't find. CreateTime is set after the spread, so it tells
      // when the user kept the goods, not a time of the goods themselves.
      const goods = own.flatMap(({ Id, CreateTime }) => {
        const kept = findGoods(db, Id)
        return kept ? { ...outgoing(kept), GoodsId: Id, CreateTime } : []
      })
      const { rows, TotalPage } = page(goods, request)
      return { GoodsFollowInfo: rows, TotalPage }
    },

    'UserInfo/DeleteFollowInfo': (db, user, { IdList }) => {
      // A text like 12,15 becomes the numbers 12 and 15. Entries for shared goods alone are
      // removed; collected goods with the same Id stay.
      const gone = text(IdList).split(',').map(Number)
      db.favourites = db.favourites.filter(
        ({ UserId, kind, Id }) => UserId !== user.Id || kind !== 'shared' || !gone.includes(Id),
      )
    },
  },
}
