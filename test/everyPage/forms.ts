// Fills and sends forms as a real platform's users have them in a browser: the position is refused, and there is
// no map, no scanner and no key for reading photos.
import '../browserOnly'
import { expect, onTestFinished, test, vi } from 'vitest'
import { watch } from 'vue'
import type { Path } from '@/api'
import { homeRoute, type Route } from '@/framework/routes'
import { overlay } from '@/framework/toast'
import { loadView } from '@/framework/views'
import { chooseFiles } from '@/phone/camera'
import { gone, type launch, sees, sent, server, settled, tap, type, until } from '../app'
import { next } from '../phone'
import { above, excuse, open, seen, watchErrors } from './checks'

/** What is tapped (`nth` among those with this text), what is typed into which field, or several steps. */
export type Step =
  | string
  | RegExp
  | readonly [text: string | RegExp, nth: number]
  | readonly [field: string, typed: string]
  | (() => Promise<unknown>)

async function take(step: Step) {
  if (typeof step === 'function') await step()
  else if (typeof step === 'string' || step instanceof RegExp) await tap(step)
  else if (typeof step[1] === 'number') await tap(step[0], step[1])
  else await type(String(step[0]), step[1])
}

/** Picks a region in the picker that a tap on this field opens, perhaps above another form with a "确定". */
export const region =
  (field: string, above = 0) =>
  async () => {
    await tap(field)
    for (const name of ['浙江省', '杭州市', '西湖区']) (await sees(new RegExp(`^${name}$`))).click()
    await tap('确定', above)
    await gone('选择地区')
  }

/** Types the address that a tap on this field asks for, since there is no map. */
export const address = (field: string) => async () => {
  await tap(field)
  await sees('填写地址')
  await region('所在地区', 1)()
  await type('街道、门牌号等', '文三路1号')
  await tap('确定')
  await gone('填写地址')
}

// Sheets come up at once, so that nobody waits for them at each step.
document.documentElement.style.setProperty('--van-duration-base', '0s')

const picture = new File([await (await fetch('/static/logo.png')).blob()], 'photo.png', { type: 'image/png' })

/** Chooses a picture at the first place that has none. */
export const photo =
  (button = '添加图片') =>
  async () => {
    next(chooseFiles, [picture])
    await tap(button)
    await settled()
  }

export const payPassword = async () => {
  await sees('已输入0位')
  for (const digit of '123456') (await sees(new RegExp(`^${digit}$`))).click()
}

/** Pays the order that has been made from the wallet. */
export const pay: Step[] = ['余额支付', /^确认支付/, payPassword]

/** Without it no photo is read. The app asks again with each photo. */
function withholdKey() {
  for (let asked = 0; asked < 4; asked++) server.answers('ArticleInfo/GetYozBaiduToken', '{"Result":true}')
}

/** The texts of all toasts until the test ends. */
function listen(): string[] {
  const texts: string[] = []
  onTestFinished(
    watch(
      () => overlay.toast?.text ?? '',
      (text) => void texts.push(text),
      { flush: 'sync' },
    ),
  )
  return texts
}

const refusalsOf = (path: Path) =>
  vi.mocked(console.warn).mock.calls.filter(([text, called]) => text === 'call failed:' && called === path)

const notices = () => above().flatMap((one) => (one.matches('.toast') ? [] : one.innerText))

/** A page, the call that sends its form, the steps up to there, and what differs from the page's usual visit. */
type Form = [route: Route, sends: Path, steps: Step[], visit?: Parameters<typeof launch>[1]]

export const testForms = (forms: Form[]) =>
  test.each(forms)('%s sends %s', async (route, sends, steps, visit) => {
    const errors = watchErrors()
    const toasts = listen()
    if (route !== homeRoute) await loadView(route)
    await open(route, { begin: withholdKey }, visit)
    for (const step of steps) await take(step)
    await until(() => expect(sent(sends), `nothing is sent, the toasts say "${toasts}"`).not.toEqual([]))
    await settled()
    expect(refusalsOf(sends)).toEqual([])
    await until(() => expect(seen('#app > .mask').length, 'a mask stays').toBe(0))
    await until(() => expect(notices(), 'a notice stays').toEqual([]))
    expect(toasts.join()).not.toContain(excuse)
    expect(errors).toEqual([])
  })
