/*
 * Both tests open whole pages and wait for what the screen shows: one compares measured boxes once
 * a paged list is scrolled to its end, the other follows a search that finds nothing and its
 * clearing.
 */
import { expect, test } from 'vitest'
import { gone, openApp, sees, tap, type, until } from '~test/app'

const box = (selector: string) => [...document.querySelectorAll(selector)].at(-1)!.getBoundingClientRect()

test('the last row can be scrolled clear of the button back to the top', async () => {
  await openApp('pagesMember/recharge/index', { as: 101, query: { type: 5 } })
  const body = document.querySelector('.page-body')!
  // Each try scrolls again, since rows that arrive make the body taller than the last scroll
  // reached.
  await until(() => {
    body.scrollTop = body.scrollHeight
    expect(document.querySelector('.slide-top')).not.toBeNull()
    expect(document.querySelector('.page-body')!.textContent).toMatch('没有更多了')
  })
  await until(() => {
    body.scrollTop = body.scrollHeight
    expect(box('.paged-list > :not(.list-end)').bottom).toBeLessThanOrEqual(box('.slide-top').top)
  })
})

test('emptying the field after a search shows the whole list again', async () => {
  await openApp('pagesKuaidi/find/find', { as: 101 })
  await sees('李晓梅')
  await type('请输入运单号查询', '没有这个单号')
  await tap('搜索')
  await sees('暂无运单')
  await tap('清空')
  await sees('李晓梅')
  await gone('暂无运单')
})
