// Settles the phone's services in page tests, in place of their sheets, and tells what pages asked of them.
import { beforeEach } from 'vitest'
import { rehearsal } from '@/phone/standIn'
import type { Notice } from '@/phone/notices'
import { arrive } from '@/phone/notices'

type Service<Args extends unknown[], Result> = (...args: Args) => Result

/** Milliseconds, or a promise with which the test itself ends the call. */
type Delay = number | Promise<unknown>

let planned: { service: unknown; result: unknown; delay: Delay }[] = []
let made: { service: unknown; args: unknown[] }[] = []

beforeEach(() => {
  planned = []
  made = []
})

rehearsal.called = (service, args) => {
  made.push({ service, args })
  const plan = planned.find((one) => one.service === service)
  if (!plan) return undefined
  planned.splice(planned.indexOf(plan), 1)
  const { result, delay } = plan
  const ready = typeof delay === 'number' ? new Promise((resolve) => setTimeout(resolve, delay)) : delay
  return { result, ready: ready.then(() => {}) }
}

/** Ends the next call of a service so, after `delay` ms. */
export function next<Args extends unknown[], Result>(
  service: Service<Args, Result>,
  result: NoInfer<Awaited<Result>>,
  delay: Delay = 0,
): void {
  planned.push({ service, result, delay })
}

/** Like `next`, but the call stays pending until the test calls the returned function. */
export function hold<Args extends unknown[], Result>(
  service: Service<Args, Result>,
  result: NoInfer<Awaited<Result>>,
): () => void {
  let release = () => {}
  next<Args, Result>(service, result, new Promise<void>((resolve) => (release = resolve)))
  return release
}

/** What pages handed to a service in this test, call by call. */
export const calls = <Args extends unknown[], Result>(service: Service<Args, Result>): Args[] =>
  made.filter((call) => call.service === service).map((call) => call.args as Args)

/** A notice from the server; `tapped` in the phone's own list while the app was away. */
export const noticeArrives = (notice: Notice, tapped = false): void => arrive(notice, tapped)

/** A picture from the album: `name` can be read in the file, `width` is still there once it is drawn anew. */
export const picture = (name = 'photo', width = 8): File =>
  new File([`<svg id="${name}" xmlns="http://www.w3.org/2000/svg" width="${width}" height="8"/>`], name, {
    type: 'image/svg+xml',
  })
