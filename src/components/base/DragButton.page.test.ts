import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { top } from '@/framework/stack'
import { openApp, sees, until } from '~test/app'

const boxOf = (element: Element) => element.getBoundingClientRect()

function covers(floating: Element, element: Element) {
  const [one, other] = [boxOf(floating), boxOf(element)]
  const isBeside = one.right <= other.left || one.left >= other.right
  return !isBeside && one.bottom > other.top && one.top < other.bottom
}

test('it moves off a button that is scrolled below it', async () => {
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: 1001 } })
  const shop = await sees('进店逛逛')
  const floating = await sees(/^联系客服$/)
  top.value!.scroller!.scrollTop += boxOf(shop).top - boxOf(floating).top
  expect(covers(floating, shop)).toBe(true)
  await until(() => expect(covers(floating, shop)).toBe(false))
})

test('on a small phone it covers neither the value nor the arrow of a row', async () => {
  await page.viewport(320, 568)
  try {
    await openApp('pagesKuaidi/index/index', { as: 101 })
    const row = (await sees('预约取件时间')).closest('.van-cell')!
    const floating = await sees(/^分享给好友$/)
    const ends = [...row.parentElement!.querySelectorAll('.van-cell__value span, .van-cell__right-icon')]
    expect(ends.length).toBeGreaterThan(4)
    expect(ends.some((end) => covers(floating, end))).toBe(true)
    await until(() => expect(ends.some((end) => covers(floating, end))).toBe(false))
  } finally {
    await page.viewport(375, 812)
  }
})
