/*
 * Checks that goods leave the list of favourites only once the server has dropped them, whether
 * that happens in the list itself or on the goods' own page. Both tests start from a single
 * favourite of user 101, so the empty-list text proves that the removal has reached the screen.
 */
import { test } from 'vitest'
import { arrives, gone, openApp, pressBack, sees, server, tap } from '~test/app'

const openWithOne = () =>
  openApp('pagesMember/collection/index', {
    as: 101,
    query: { type: 1 },
    before: (db) => {
      const [first] = db.goods
      const kept = { UserId: 101, ArticleType: 0, CreateTime: '2026-05-01T08:00:00' }
      db.favourites = [{ ...kept, kind: 'goods', Id: first!.Id }]
    },
  })

test('a refused removal keeps the goods in the list, an accepted one takes it off', async () => {
  await openWithOne()
  const { Title } = server.db.goods[0]!
  server.refuses('UserInfo/FollowArticleGoodsInfo', '稍后再试')
  await tap(`取消${Title}`)
  await sees('稍后再试')
  await sees(Title)
  await tap(`取消${Title}`)
  await gone(Title)
  await sees('暂时没有收藏的商品哦')
})

test('goods that are un-collected on their own page have left the list', async () => {
  await openWithOne()
  await tap(server.db.goods[0]!.Title)
  await arrives('pagesOrder/goods/goods')
  await tap('已收藏')
  await gone('已收藏')
  await pressBack()
  await sees('暂时没有收藏的商品哦')
})
