/*
 * Measures a page's floating button in a narrow viewport, at rest and after a synthetic drag.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { nextTick } from 'vue'
import { openApp, sees, until } from '~test/app'

test('it keeps to the edge above the bar at the foot, clear of the values; dragged away, it goes to the nearer edge', async () => {
  await page.viewport(320, 568)
  try {
    await openApp('pagesKuaidi/index/index', { as: 101 })
    const button = (await sees(/^分享给好友$/)).closest('button')!
    const floating = button.getBoundingClientRect()
    const bar = (await sees('立即下单')).getBoundingClientRect()
    // The viewport is 320 wide, so a right edge at 314 leaves the gap of 6.
    expect(320 - floating.right).toBe(6)
    expect((await sees('请选择')).getBoundingClientRect().right).toBeLessThanOrEqual(floating.left)
    expect(floating.bottom).toBeLessThan(bar.top)
    expect(bar.top - floating.bottom).toBeLessThan(80)
    const finger = { bubbles: true, pointerId: 1 }
    // The dispatched events belong to no real pointer, and capturing an unknown pointer id throws.
    button.setPointerCapture = () => {}
    // Object.entries keeps the written order: down at 280, a move to 100, up there. Those 180
    // pixels bring the button nearer to the left edge.
    for (const [type, clientX] of Object.entries({ pointerdown: 280, pointermove: 100, pointerup: 100 })) {
      button.dispatchEvent(new PointerEvent(type, { ...finger, clientX, clientY: floating.top }))
      await nextTick()
    }
    await until(() => expect(button.getBoundingClientRect().left).toBe(6))
  } finally {
    await page.viewport(375, 812)
  }
})
