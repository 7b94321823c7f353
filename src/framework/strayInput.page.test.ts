import { expect, test } from 'vitest'
import { openApp, sees, tap, until } from '~test/app'
import { ask } from './ask'
import { readingTime } from './strayInput'

/** As iPhones send it: the second tap of two has a `detail` of 1, too. */
function tapAt({ left, top, width, height }: DOMRect) {
  const [clientX, clientY] = [left + width / 2, top + height / 2]
  const click = new MouseEvent('click', { clientX, clientY, detail: 1, bubbles: true, cancelable: true })
  document.elementFromPoint(clientX, clientY)!.dispatchEvent(click)
}
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

test('a double tap does not answer the question that it opens', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  let answer: unknown
  const question = () => void ask('确认收货？').then((given) => (answer = given))
  question()
  const place = (await sees('确定')).getBoundingClientRect()
  await pause(readingTime)
  tapAt(place)
  await until(() => expect(answer).toBe(true))

  answer = 'none yet'
  const opener = Object.assign(document.createElement('button'), { onclick: question })
  opener.style.cssText = `position: fixed; inset: 0`
  document.querySelector('.page:not(.covered)')!.append(opener)
  await pause(readingTime)
  tapAt(place)
  await sees('确认收货？')
  tapAt(place)
  await pause(50)
  tapAt(place)
  await pause(readingTime + 50)
  expect(answer).toBe('none yet')
  tapAt(place)
  await until(() => expect(answer).toBe(true))
})

test('who goes on tapping gets through after a second', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  let answer: unknown
  const opener = Object.assign(document.createElement('button'), {
    onclick: () => void ask('确认收货？').then((given) => (answer = given)),
  })
  opener.style.cssText = `position: fixed; inset: 0`
  document.querySelector('.page:not(.covered)')!.append(opener)
  opener.click()
  const place = (await sees('确定')).getBoundingClientRect()
  await tap('取消')
  await pause(readingTime)
  tapAt(place)
  const start = performance.now()
  while (answer !== true && performance.now() - start < 5000) {
    await pause(readingTime / 4)
    tapAt(place)
  }
  expect(performance.now() - start).toBeGreaterThan(readingTime)
  expect(answer).toBe(true)
})

test('where nothing opens, neighbouring keys can be typed as fast as one likes', async () => {
  await openApp('pagesMemberShop/paycode/payment', { as: 101, query: { mid: 25 } })
  for (const digit of '148') tapAt((await sees(new RegExp(`^${digit}$`))).getBoundingClientRect())
  await sees(/148/)
})
