/*
 * Tests the import of links, deletion and the counting of visits by calling endpoints by path, as
 * the app does. Each test gets its own backend from start, whose call passes the token of the user
 * Id given last.
 */
import { expect, test } from 'vitest'
import { createBackend } from '..'

function start() {
  const backend = createBackend()
  const call = (path: string, data: object, as: number) => backend.call(path, data, backend.tokenOf(as))
  return { db: backend.db, call }
}

// The last link has a good host and form; it is refused because drama-1 is already published.
test.each([
  ['https://mp.weixin.qq.com/s/Ab_1?scene=2', true],
  ['https://mp.weixin.qq.com.evil.example/s/Ab_1', false],
  ['https://evil.example/?https://mp.weixin.qq.com/s/Ab_1', false],
  ['https://mp.weixin.qq.com/s/drama-1', false],
])('the import of %s is accepted: %s', (Url, Result) => {
  expect(start().call('WeChatWeb/ParseWeChatArticle', { Url, Type: 1, CategoryId: '0' }, 101)).toMatchObject({
    Result,
  })
})

test('only an administrator deletes, and only what the request names', () => {
  const { db, call } = start()
  const count = db.articles.length
  const remove = (data: object, as: number) =>
    call('ArticleInfo/DeleteArticleListInfo', { UserId: 1, ...data }, as)
  expect(remove({ IdList: '1' }, 101)).toMatchObject({ Result: false })
  // An empty Article_Unique must match nothing, although the platform's own articles have none.
  expect(remove({ Article_Unique: '' }, 1)).toMatchObject({ Result: false })
  expect(remove({ IdList: '1' }, 1)).toMatchObject({ Result: true })
  expect(db.articles).toHaveLength(count - 1)
})

test("a visitor's repeated visits are one row of the sharer's radar; own visits are none", () => {
  const { call } = start()
  // User 106 is the sharer here, so the third visit must leave no row.
  for (const as of [107, 107, 106])
    call('ArticleInfo/UpMoviesInfo', { ShareId: 106, Type: 4, Article_Unique: 'drama-1' }, as)
  expect(call('ArticleInfo/GetHumanBankListInfo', { Type: 2 }, 106)).toMatchObject({
    HumanBankListInfo: [{ UserId: 107, VisitCount: 2, Article_Unique: 'drama-1', IsContent: false }],
  })
})
