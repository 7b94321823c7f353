import { expect, test } from 'vitest'
import { top } from '@/framework/stack'
import { openApp, sees, until } from '~test/app'

test('it moves off a button that is scrolled below it', async () => {
  await openApp('pagesOrder/goods/goods', { as: 101, query: { id: 1001 } })
  const shop = await sees('进店逛逛')
  const floating = await sees(/^联系客服$/)
  const boxOf = (element: Element) => element.getBoundingClientRect()
  const home = boxOf(floating)
  top.value!.scroller!.scrollTop += boxOf(shop).top - home.top
  expect(boxOf(shop).bottom).toBeGreaterThan(boxOf(floating).top)
  await until(() => expect(boxOf(floating).bottom).toBeLessThanOrEqual(boxOf(shop).top))
})
