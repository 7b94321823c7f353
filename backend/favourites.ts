// Goods that the user shared or collected, and collected articles.
import { byId, timeNow } from './db'
import { number, outgoing, text } from './fields'
import { findGoods } from './goods'
import { page, refuse, type Topic } from './topic'
import type { Favourite } from './userRecords'

/** What `FollowArticleGoodsInfo` does by `Type`. */
const actions: Record<number, { kind: Favourite['kind']; undo?: true }> = {
  0: { kind: 'shared' },
  1: { kind: 'goods' },
  2: { kind: 'article' },
  3: { kind: 'goods', undo: true },
  4: { kind: 'article', undo: true },
}
/**
 * The position here is the `Type` of `GetGoodsArticleInfo`, and it agrees with the kinds that
 * `actions` stores for 0, 1 and 2, so the order must stay. Another number gives no kind, and no
 * favourite matches it.
 */
const lists = ['shared', 'goods', 'article'] as const

export const favourites: Topic = {
  endpoints: {
    'UserInfo/FollowArticleGoodsInfo': (db, user, request) => {
      const { kind, undo } = actions[number(request.Type)] ?? refuse('不支持的操作')
      const Id = number(kind === 'article' ? request.ArticleId : request.GoodsId)
      // Drops an earlier entry of the same user, kind and id. An undo needs nothing more;
      // otherwise the entry returns at the front below, so repeating moves it up instead of
      // doubling it.
      db.favourites = db.favourites.filter(
        (kept) => kept.UserId !== user.Id || kept.kind !== kind || kept.Id !== Id,
      )
      // Leaving before the lookup lets users remove favourites whose goods or article no longer
      // exists.
      if (undo) return
      if (!(kind === 'article' ? byId(db.articles, Id) : findGoods(db, Id))) refuse('内容已下架')
      const ArticleType = number(request.ArticleType)
      db.favourites.unshift({ UserId: user.Id, kind, Id, ArticleType, CreateTime: timeNow(db) })
    },

    'UserInfo/GetGoodsArticleInfo': (db, user, request) => {
      const kind = lists[number(request.Type)]
      const own = db.favourites.filter((kept) => kept.UserId === user.Id && kept.kind === kind)
      if (kind === 'article') {
        // Missing articles go before paging, so `TotalPage` counts only rows that can be shown.
        const articles = own.flatMap(({ Id }) => byId(db.articles, Id) ?? [])
        const found = articles.filter(({ Article_Title }) => Article_Title.includes(text(request.Condition)))
        const { rows, TotalPage } = page(found, request)
        return { ArticleFollowInfo: rows.map((row) => ({ ...row, ArticleId: row.Id })), TotalPage }
      }
      // `CreateTime` comes after the spread, so the row carries the time of collecting, not the
      // goods' own.
      const goods = own.flatMap(({ Id, CreateTime }) => {
        const kept = findGoods(db, Id)
        return kept ? { ...outgoing(kept), GoodsId: Id, CreateTime } : []
      })
      const { rows, TotalPage } = page(goods, request)
      return { GoodsFollowInfo: rows, TotalPage }
    },

    'UserInfo/DeleteFollowInfo': (db, user, { IdList }) => {
      const gone = text(IdList).split(',').map(Number)
      // Only shared goods go; a collected goods with the same id stays.
      db.favourites = db.favourites.filter(
        ({ UserId, kind, Id }) => UserId !== user.Id || kind !== 'shared' || !gone.includes(Id),
      )
    },
  },
}
