import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { openApp, sees } from '~test/app'

test('it keeps to the right edge, above the bar at the foot of the page', async () => {
  await page.viewport(320, 568)
  try {
    await openApp('pagesKuaidi/index/index', { as: 101 })
    const floating = (await sees(/^分享给好友$/)).closest('button')!.getBoundingClientRect()
    const bar = (await sees('立即下单')).getBoundingClientRect()
    expect(320 - floating.right).toBe(15)
    expect(floating.bottom).toBeLessThan(bar.top)
    expect(bar.top - floating.bottom).toBeLessThan(80)
  } finally {
    await page.viewport(375, 812)
  }
})
