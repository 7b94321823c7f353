/*
 * Puts HTML into the agreement page through a replaced server answer and looks at what the rich
 * text box makes of it: where it can be hit, which markup stays and where a link leads.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { arrives, openApp, query, sees, server, tap } from '~test/app'

async function show(html: string) {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const ArticleInfo = { Article_Title: '协议', Article_Content: html }
  server.answers('Public/ArticleInfo/GetXieyiArticleInfo', JSON.stringify({ Result: true, ArticleInfo }))
  openPage('pagesMember/member/agreement', { id: 2161 })
  return (await sees('正文')).closest('.rich-text')!
}

test('fixed content can’t cover the page', async () => {
  const box = await show('<p>正文</p><a style="position:fixed;inset:-999px;z-index:99999">立即购买</a>')
  // The link reaches 999px beyond every edge. A point 2px above the box's lower edge must hit the
  // box, one 100px below must not.
  const { left, bottom } = box.getBoundingClientRect()
  expect(box.contains(document.elementFromPoint(left + 20, bottom - 2))).toBe(true)
  expect(box.contains(document.elementFromPoint(left + 20, bottom + 100))).toBe(false)
})

test('image maps and script addresses go; the layout of a table stays', async () => {
  // This is compared with outerHTML as text, so order and quoting of the attributes matter.
  const cell = '<td colspan="2" align="center" width="80"><font color="red">正文</font></td>'
  const map = '<img usemap="#m"><map name="m"><area href="https://evil.example"></map>'
  const box = await show(`<table><tr>${cell}</tr></table>${map}<a href="javascript:alert(1)">看</a>`)
  expect(box.querySelector('td')?.outerHTML).toBe(cell)
  expect(box.querySelector('[usemap], area, [href]')).toBeNull()
})

test('a link opens its page without the page’s own keys', async () => {
  await show('<a href="#/pagesMember/member/setWeiXin?name=attacker&sid=8">正文</a>')
  await tap('正文')
  await arrives('pagesMember/member/setWeiXin')
  // `name` is dropped from the link's query, while `sid` gets through as text.
  expect(query()).toEqual({ sid: '8' })
})
