// Opens every page as a real platform's users have it in a browser: no page may wait for a phone's service
// that isn't there, and no form may need one.
import '../browserOnly'
import { expect, test } from 'vitest'
import { homeRoute, isRoute, type Route } from '@/framework/routes'
import { top } from '@/framework/stack'
import { overlay } from '@/framework/toast'
import { loadView } from '@/framework/views'
import { settled, until } from '../app'
import { visits } from '../visits'
import { above, expectFinished, expectNoExcuse, open, seen, shown, watchErrors } from './checks'

/** Taps, and waits until the page can be used again: a notice below a loading mask would lock it for good. */
async function tap(button: HTMLElement) {
  overlay.toast = undefined
  button.click()
  await settled()
  await until(() => expect(seen('#app > .mask').length, `"${button.innerText}" leaves a mask up`).toBe(0))
}

/** The fields that are filled by a tap, and the buttons beside fields. */
const pickers = () =>
  shown('.van-field').flatMap((field) => {
    const input = field.querySelector<HTMLInputElement>('input, textarea')
    const isFilled = !input?.readOnly || input.value !== ''
    return isFilled ? [...field.querySelectorAll<HTMLElement>('button')] : [field]
  })

async function checkPickers(route: Route) {
  for (let index = 0; index < pickers().length; index++) {
    const field = pickers()[index]!
    const name = field.innerText
    await tap(field)
    expectNoExcuse(`the field "${name}"`)
    if (top.value?.route !== route || above().length) await open(route)
    await expectFinished()
  }
}

/** The buttons that send a form, or that a page is for. */
const mainButtons = () => shown('[type=submit], .van-button--primary, .bottom-bar button').slice(0, 4)

async function checkButtons(route: Route) {
  for (const button of mainButtons()) {
    await tap(button)
    if (top.value?.route !== route || above().some((one) => !one.matches('.toast'))) return
  }
}

test.each(Object.keys(visits).filter(isRoute))('%s needs no phone', async (route) => {
  const errors = watchErrors()
  if (route !== homeRoute) await loadView(route)
  await open(route)
  await expectFinished()
  expectNoExcuse('the page opens with it')
  await checkPickers(route)
  await checkButtons(route)
  expect(errors).toEqual([])
})
