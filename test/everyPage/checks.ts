// Opens pages under each behaviour of the server. The test files in this folder share the routes between them.
import { expect, onTestFinished, test, vi } from 'vitest'
import { homeRoute, isRoute, type Route } from '@/framework/routes'
import { overlay } from '@/framework/toast'
import { loadView } from '@/framework/views'
import { callCount, launch, route as inFront, server, settled, until, view } from '../app'
import { visits } from '../visits'

interface Behaviour {
  name: string
  begin?: () => void
  /** What becomes of a page's loads; absent where a page may read the reply as failed or as empty. */
  loads?: 'succeed' | 'fail' | 'are refused'
}

const behaviours: Behaviour[] = [
  { name: 'answers', loads: 'succeed' },
  { name: 'writes null', begin: () => server.writesNull('*'), loads: 'succeed' },
  { name: 'is lost', begin: () => server.fails('*'), loads: 'fail' },
  {
    name: 'sends an error page',
    begin: () => server.answers('*', '<h1>502 Bad Gateway</h1>'),
    loads: 'fail',
  },
  { name: 'refuses', begin: () => server.refuses('*', '系统繁忙'), loads: 'are refused' },
  { name: 'answers {}', begin: () => server.answers('*', '{}') },
  { name: 'answers a bare success', begin: () => server.answers('*', '{"Result":true}') },
]

const body = () => document.querySelector<HTMLElement>('.page:not(.covered) .page-body')!
const shown = (selector: string) =>
  [...body().querySelectorAll<HTMLElement>(selector)].filter((one) => one.checkVisibility())
const retryButton = () => shown('button').find(({ innerHTML }) => /重试|重新加载|重新查询/.test(innerHTML))

/** Collects uncaught errors and Vue's warnings until the test ends. */
function watchErrors(): string[] {
  const errors: string[] = []
  for (const level of ['error', 'warn'] as const) {
    const spy = vi.spyOn(console, level).mockImplementation((error: unknown) => {
      errors.push(String(error instanceof Error ? error.stack : error))
    })
    onTestFinished(() => spy.mockRestore())
  }
  const stop = new AbortController()
  addEventListener('error', ({ message }) => errors.push(message), stop)
  addEventListener('unhandledrejection', ({ reason }) => errors.push(String(reason?.stack ?? reason)), stop)
  onTestFinished(() => stop.abort())
  return errors
}

async function expectFinished() {
  await settled()
  await until(() => {
    expect(overlay.masks, 'a mask is left up').toEqual([])
    expect(shown('.spinner:not(.still), .van-loading').length, 'a spinner is left').toBe(0)
    expect(body().innerText.trim() || shown('img, video, iframe')[0], 'the page is blank').toBeTruthy()
  })
  expect(view(), 'a raw value shows').not.toMatch(/undefined|null|NaN|\[object|Invalid Date/)
}

async function check(route: Route, { begin, loads }: Behaviour) {
  const { as, query, offline, refusalIsFinal } = visits[route]
  await launch(route, { as, query, before: begin, stored: { phonePermissions: { location: 1 } } })
  await expectFinished()
  if (loads === 'succeed') {
    expect(inFront()).toBe(route)
    expect(retryButton()?.innerText, 'a load has failed').toBeUndefined()
  }
  const hasFailed = loads === 'fail' || (loads === 'are refused' && !refusalIsFinal)
  if (hasFailed && !offline) await expectRetryWorks()
}

async function expectRetryWorks() {
  await until(() => expect(retryButton(), `no way to try again in: ${view().slice(0, 200)}`).toBeDefined())
  const calls = callCount()
  server.recovers()
  retryButton()!.click()
  await until(() => expect(callCount(), 'trying again sends nothing').toBeGreaterThan(calls))
  await expectFinished()
}

/** Tests every fourth route, so that four files can run side by side. */
export function testQuarter(quarter: 0 | 1 | 2 | 3) {
  const routes = Object.keys(visits).filter(isRoute)
  test.each(routes.filter((_, index) => index % 4 === quarter))('%s never breaks', async (route) => {
    const errors = watchErrors()
    // With its code at hand the page is drawn at once. The home tab's comes with the app.
    if (route !== homeRoute) await loadView(route)
    for (const behaviour of behaviours) {
      await check(route, behaviour).catch((error: Error) => errors.push(error.message))
      expect(errors, `when the server ${behaviour.name}`).toEqual([])
    }
  })
}
