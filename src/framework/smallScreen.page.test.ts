// A small phone, and one held sideways: what the user needs next is in view.
import { page } from 'vitest/browser'
import { afterEach, expect, test } from 'vitest'
import { openApp, sees, tap, until } from '~test/app'

// The size outlasts a test, so without this the next one would start on the small screen. The
// promise is returned so that the runner waits for it.
afterEach(() => page.viewport(375, 812))

/**
 * Covered pages stay in the document, so the first match may belong to a hidden one. Despite the
 * `!`, the result is undefined while nothing matches.
 */
const visible = (selector: string) =>
  [...document.querySelectorAll<HTMLElement>(selector)].find((one) => one.checkVisibility())!

/** Nothing lies over it, and no edge cuts it off. */
function isWhole(element: HTMLElement) {
  const { left, right, top, bottom } = element.getBoundingClientRect()
  // For a box from 100 to 140 it probes 102 and 138 on the middle line. Outside the viewport
  // `elementFromPoint` gives null, which `contains` answers with false; a child of the element
  // counts as the element.
  return [top + 2, bottom - 2].every((y) =>
    element.contains(document.elementFromPoint((left + right) / 2, y)),
  )
}

test('the tick that was missed comes into view with the reminder', async () => {
  await page.viewport(320, 240)
  await openApp('pagesMember/index/login')
  await sees('微信一键登录')
  // Looked up before the tap, so that the check below is about this very tick.
  const tick = visible('[role=checkbox]')
  await tap('微信一键登录')
  await sees('请先同意协议')
  await until(() => expect(isWhole(tick)).toBe(true))
})

test.each([
  ['pagesMember/balance/withdraw', 'input'],
  ['pagesMovecode/addCar/addCar', 'input[type=tel]'],
  ['pagesChi/addChi/addChi', 'input'],
] as const)('on a phone held sideways the field of %s stays above the keyboard', async (route, selector) => {
  // No real keyboard opens here; the low viewport leaves only the little height that one would.
  await page.viewport(667, 180)
  // None of the three routes has the `guest` flag, so without a user the sign-in page would open
  // instead.
  await openApp(route, { as: 101 })
  await until(() => expect(visible(selector)).toBeDefined())
  visible(selector).focus()
  // Looked up anew at each try, in case the page has rendered another element meanwhile.
  await until(() => expect(isWhole(visible(selector))).toBe(true))
})
