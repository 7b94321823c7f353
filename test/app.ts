// The app in a test page, with the local backend inside it. A test reads as a user's visit:
//
//   await openApp('pagesMember/setting/setting', { as: 101 })
//   await tap('退出登录')
//   await sees('确定要退出账号吗？')
import contract from 'virtual:contract'
import { page, userEvent } from 'vitest/browser'
import { afterEach, expect, vi } from 'vitest'
import { nextTick, watch, type App } from 'vue'
import { createBackend } from '../backend'
import { byId } from '~backend/core/db'
import type { Path } from '@/api'
import { untested } from '@/api/untested'
import type { QueryOf } from '@/framework/query'
import type { Route } from '@/framework/routes'
import { writeQuery } from '@/framework/address'
import { listen, type AppEvent, type AppEvents } from '@/framework/events'
import { atRest } from '@/framework/history'
import { openPage } from '@/framework/navigation'
import { resetStack, top } from '@/framework/stack'
import type { StoreKey, StoreValue } from '@/framework/storeKeys'
import { reach, readingTime } from '@/framework/strayInput'
import { overlay } from '@/framework/toast'
import { viewOf } from '@/framework/views'
import type { Permission, PermissionState } from '@/phone/permission'
import { startApp } from '@/start'
import { config } from '@/utils/config'
import { resetGlobalData } from '@/utils/globalData'

type Backend = ReturnType<typeof createBackend>
/** An endpoint of the API, or one of the services beside it. */
type Address = Path | '*' | 'upload' | 'close-account' | `ocr${string}`
type Fault = {
  path: string
  kind: 'fails' | 'refuses' | 'answers' | 'passes' | 'loses' | 'breaks' | 'holds' | 'writesNull'
  info?: string
  status?: number
  released?: Promise<void>
}

/** How long something may take to show; a busy machine needs it. */
const patience = 40_000

let backend: Backend
let app: App | undefined
let faults: Fault[] = []
let posts: { path: string; data: Record<string, unknown> }[] = []

/** Calls under way; what a test leaves behind must not act in the next one. */
let underWay = 0
let started = 0

const realFetch = globalThis.fetch

globalThis.fetch = async (input, init) => {
  started++
  underWay++
  return answer(input, init).finally(() => underWay--)
}

// A call is under way until its body has been read.
const realText = Response.prototype.text
Response.prototype.text = function () {
  underWay++
  return realText.call(this).finally(() => underWay--)
}

const nullIfEmpty = (_key: string, value: unknown) =>
  value === '' || (Array.isArray(value) && !value.length) ? null : value

const isNothing = (value: unknown) => !value || (Array.isArray(value) && !value.length)

/** A value as a server fills it in when there is none. */
function blank(value: unknown): unknown {
  if (Array.isArray(value)) return []
  if (value && typeof value === 'object')
    return Object.fromEntries(Object.entries(value).map(([name, one]) => [name, blank(one)]))
  if (typeof value === 'string') return /^\d{4}-\d\d-\d\dT/.test(value) ? '0001-01-01T00:00:00' : ''
  return typeof value === 'number' ? 0 : typeof value === 'boolean' ? false : value
}

const lastGood = new Map<string, object>()

/**
 * A refusal has all fields of the last good reply, blanked. Where no page may count on `Result`, it is false beside good data,
 * and a list without entries comes as nothing at all.
 */
async function strictly(path: string, answer: Response): Promise<Response> {
  // The phone's stand-ins talk to the local backend alone.
  const isPlatforms = typeof contract[path] === 'object' && !path.startsWith('Backstage/')
  if (!isPlatforms || answer.status !== 200) return answer
  const { Result, Info, ServerTime, ...payload } = (await answer.json()) as Record<string, unknown>
  if (Result === false)
    return Response.json({ ...(blank(lastGood.get(path) ?? {}) as object), ...payload, Result, Info })
  lastGood.set(path, { ServerTime, ...payload })
  if ((untested as Record<string, string>)[path] !== 'fields')
    return Response.json({ Result, Info, ServerTime, ...payload })
  const values = Object.values(payload)
  if (values.some(Array.isArray) && values.every(isNothing)) return Response.json({ Result: false, Info: '' })
  return Response.json({ Result: false, Info, ServerTime, ...payload })
}

const answer: typeof fetch = async (input, init) => {
  const request = new Request(input, init)
  const { pathname } = new URL(request.url)
  const path = pathname.replace(/^\/(api|services)\//, '')
  if (!backend) return realFetch(input, init)
  if (pathname.startsWith('/pictures/')) return (await backend.answer(request)) ?? realFetch(input, init)
  if (path === pathname) return realFetch(input, init)
  // Chosen before anything is awaited: a fault that a test plans later is meant for a later call.
  const fault = faults.find((one) => one.path === path || one.path === '*')
  if (fault && fault.path !== '*') faults.splice(faults.indexOf(fault), 1)
  const isJson = request.headers.get('content-type')?.includes('json')
  const data = isJson && ((await request.clone().json()) as Record<string, unknown>)
  const isDone = !fault || ['passes', 'loses', 'holds', 'writesNull'].includes(fault.kind)
  const done = isDone && (await backend.answer(request))
  // Together with the backend's change: a test may wait for either and read the other at once.
  if (data) posts.push({ path, data })
  const refused = fault?.kind === 'refuses' && Response.json({ Result: false, Info: fault.info })
  const reply = done || refused
  const answer = reply ? await strictly(path, reply) : new Response('{}', { status: 404 })
  if (fault?.kind === 'fails') throw new TypeError('no network')
  if (fault?.kind === 'answers') return new Response(fault.info, { status: fault.status })
  if (fault?.kind === 'breaks') return Response.json({ Message: 'An error has occurred.' }, { status: 500 })
  if (fault?.kind === 'loses') throw new TypeError('no network')
  if (fault?.kind === 'writesNull')
    return new Response(JSON.stringify(await answer.json(), nullIfEmpty), answer)
  await fault?.released
  return answer
}

const pause = (ms = 0) => new Promise((resolve) => setTimeout(resolve, ms))

const held: (() => void)[] = []

/** Makes the next call of an endpoint end differently. */
export const server = {
  /** No answer: the network is gone. */
  fails: (path: Address) => void faults.push({ path, kind: 'fails' }),
  /** It is done, but the answer is lost. */
  loses: (path: Address) => void faults.push({ path, kind: 'loses' }),
  /** HTTP 500 with the platform's error record, and nothing is done. */
  breaks: (path: Address) => void faults.push({ path, kind: 'breaks' }),
  refuses: (path: Address, info: string) => void faults.push({ path, kind: 'refuses', info }),
  /** This text comes back, and nothing is done; "*" is every call from now on. */
  answers: (path: Address, text: string, status = 200) =>
    void faults.push({ path, kind: 'answers', info: text, status }),
  /** It is answered as usual, so that a fault planned after this one hits the second call. */
  passes: (path: Address) => void faults.push({ path, kind: 'passes' }),
  /** It is done at once, but the answer comes only when the returned function is called. */
  holds(path: Address): () => void {
    let release = () => {}
    faults.push({ path, kind: 'holds', released: new Promise((resolve) => (release = resolve)) })
    held.push(release)
    return release
  },
  /** It is done, and the reply has null for each empty text and list, as the platform often writes them. */
  writesNull: (path: Address) => void faults.push({ path, kind: 'writesNull' }),
  /** Every call from now on is answered as usual. */
  recovers: () => void (faults = []),
  get db() {
    return backend.db
  },
  /** What the backend holds of a user. */
  user: (id: number) => byId(backend.db.users, id)!,
  /** A call of another user, or what a test needs to have happened before. */
  call: <R = Record<string, unknown>>(path: Address, data: object, as?: number) =>
    backend.call(path, data, as === undefined ? '' : backend.tokenOf(as)) as R,
}

/** What the app has sent to an endpoint since it was opened, call by call. */
export const sent = (path: Address) => posts.filter((post) => post.path === path).map(({ data }) => data)

/** Grows with each call that the app makes. */
export const callCount = () => started

/** `phonePermissions` is the browser's stand-in for the phone. */
export type Stored = { [Key in StoreKey]?: StoreValue<Key> } & {
  phonePermissions?: Partial<Record<Permission, PermissionState>>
}

interface Visit {
  /** The signed-in account; nobody without it. */
  as?: number
  query?: QueryOf<Route> | ((backend: Backend) => QueryOf<Route>)
  /** The address is a link from outside; otherwise one of the app's own pages wrote it. */
  outside?: boolean
  /** Changes the backend before the app starts. */
  before?: (db: Backend['db'], backend: Backend) => void
  /** What an earlier run left in the device store. */
  stored?: Stored
}

/** Starts the app anew at a page, on a fresh backend. */
export async function openApp(route: Route, visit?: Visit) {
  await launch(route, visit)
  await opened()
}

/** Like `openApp`, but doesn't wait for the page to show a text. */
export async function launch(route: Route, { as, query = {}, outside, before, stored = {} }: Visit = {}) {
  await close()
  backend = createBackend(contract)
  before?.(backend.db, backend)
  localStorage.clear()
  sessionStorage.clear()
  const kept = { ...(as === undefined ? {} : backend.signedIn(as)), ...stored }
  for (const [key, value] of Object.entries(kept)) localStorage.setItem(key, JSON.stringify(value))
  start(route, typeof query === 'function' ? query(backend) : query, outside)
}

/** The title shows before the page's code has come. */
const opened = () =>
  vi.waitFor(() => {
    expect(viewOf(route()!)).toBeDefined()
    expect(front().textContent).not.toBe('')
  }, 60_000)

function start(route: Route, query: QueryOf<Route>, outside = false) {
  document.body.innerHTML = '<div id="app"></div>'
  history.replaceState(null, '', `#/${route}${writeQuery(query)}`)
  app = startApp({ trustAddress: !outside })
}

/** Starts the app again on the same backend and device store, as after a restart of the phone. */
export async function restartApp(route: Route = 'pages/index/index', query: QueryOf<Route> = {}) {
  app?.unmount()
  resetStack()
  resetGlobalData()
  start(route, query)
  await opened()
}

/** The browser's reload: the address and its history entry stay. */
export async function reloadApp() {
  await atRest()
  dispatchEvent(new Event('pagehide'))
  app?.unmount()
  resetStack()
  resetGlobalData()
  app = startApp()
  await opened()
}

async function close() {
  // A test that failed may not have let them go.
  for (const release of held.splice(0)) release()
  while (underWay) await pause(20)
  await pause(20)
  app?.unmount()
  app = undefined
  resetStack()
  resetGlobalData()
  Object.assign(overlay, { toast: undefined, masks: [] })
  said = []
  faults = []
  posts = []
}

// A move of the history that is still under way would reach the next test.
afterEach(() => atRest().then(close))

// -- what the user sees and does

/** The page in front. */
export const route = () => top.value?.route
export const query = () => top.value?.query

const outOfView = '.covered, .leaves'

const front = () => document.querySelector<HTMLElement>(`.page:not(${outOfView})`) ?? document.body

/** Everything in view: the page in front, toasts, masks and the sheets of the phone. */
const areas = () =>
  [...document.body.children]
    .flatMap((child) => (child.id === 'app' ? [...child.children] : [child]))
    .filter((area) => !area.matches(`${outOfView}, script`)) as HTMLElement[]

/** The panes beside the one that a swiper shows are out of view, too. */
const isSeen = (element: HTMLElement) =>
  element.checkVisibility({ visibilityProperty: true }) && !element.closest('[aria-hidden=true]')

const fold = (text: string | null | undefined) => (text ?? '').replace(/\s+/g, ' ').trim()

const fitting = (wanted: string | RegExp) => (text: string) =>
  typeof wanted === 'string' ? text.includes(wanted) : wanted.test(text)

/** The innermost visible elements with a text, the exact ones first, the topmost layer first. */
function find(wanted: string | RegExp): HTMLElement[] {
  const fits = fitting(wanted)
  const found = areas()
    .reverse()
    .flatMap((area) => [area, ...area.querySelectorAll<HTMLElement>('*')])
    .filter((element) => {
      const label = element.getAttribute('aria-label')
      if (!(label && fits(label)) && !fits(fold(element.textContent))) return false
      return ![...element.children].some((child) => fits(fold(child.textContent))) && isSeen(element)
    })
  const exact = found.filter((element) =>
    [fold(element.textContent), element.getAttribute('aria-label')].includes(String(wanted)),
  )
  return [...exact, ...found.filter((element) => !exact.includes(element))]
}

async function first(find: () => HTMLElement | undefined, name: string): Promise<HTMLElement> {
  return vi.waitFor(() => {
    const element = find()
    if (!element)
      throw new Error(
        `"${name}" is not to be seen. Toasts: ${said.join(', ')}. In view: ${view().slice(0, 1500)}`,
      )
    return element
  }, patience)
}

/** All visible text, for messages and broad checks. */
export const view = () =>
  areas()
    .map((area) => fold(area.innerText))
    .join(' | ')

let lastTap: { x: number; y: number } | undefined
document.addEventListener('click', ({ detail, x, y }) => detail && (lastTap = { x, y }), true)

/** Where the last tap has just opened something, a person reads before the next one; the app ignores a quicker one. */
async function read(element: HTMLElement) {
  const { left, right, top, bottom } = element.getBoundingClientRect()
  const { x, y } = lastTap ?? { x: NaN, y: NaN }
  const isNear = Math.hypot((left + right) / 2 - x, (top + bottom) / 2 - y) < 2 * reach
  // What lies below a bar at the edge, or outside a strip, is scrolled first, to anywhere.
  const isScrolled = top < 90 || bottom > innerHeight - 120 || left < 0 || right > innerWidth
  if (isNear || isScrolled) await pause(readingTime)
}

/** Taps what carries the text (or label); `nth` chooses among several. */
export async function tap(text: string | RegExp, nth = 0) {
  // Under a loading mask the page can't be tapped, and what the mask waits for may bring the text anew.
  const reachable = (element?: HTMLElement) =>
    element?.closest('.page') && document.querySelector('#app > .mask') ? undefined : element
  said = []
  const wanted = () => reachable(find(text)[nth])
  let element = await first(wanted, String(text))
  await read(element)
  const mark = only(element)
  // The page may draw it anew before the browser gets there.
  const timer = setInterval(() => {
    const successor = element.isConnected ? undefined : wanted()
    if (successor) only((element = successor))
  }, 50)
  const tellWhy = (error: Error) => {
    throw new Error(`"${text}" can't be tapped: ${error.message}\nIn view: ${view().slice(0, 1500)}`)
  }
  await userEvent
    .click(mark, { timeout: patience })
    .catch(tellWhy)
    .finally(() => clearInterval(timer))
}

/** The browser looks an element up by its role and name, which others may share: so it gets a mark of its own. */
function only(element: HTMLElement) {
  document.querySelector('[data-testid=wanted]')?.removeAttribute('data-testid')
  element.dataset.testid = 'wanted'
  return page.getByTestId('wanted')
}

/** Waits for the app's own steps first, then until it has followed or refused. */
async function step(by: 1 | -1) {
  await nextTick() // what has just opened may add a step
  await atRest()
  const moved = new Promise<PopStateEvent>((resolve) => addEventListener('popstate', resolve, { once: true }))
  history.go(by)
  const { state } = await moved
  await atRest()
  return state as unknown
}

/** The browser's buttons; they resolve with the state of the entry that they lead to. */
export const pressBack = () => step(-1)
export const pressForward = () => step(1)

/** On the keypad over a payment. */
export async function enterPayPassword(digits = '123456') {
  await sees('请输入支付密码')
  for (const digit of digits) await tap(digit)
}

/** The order stays unpaid. */
export async function closePaySheet() {
  await sees('请选择支付方式')
  await tap('关闭')
  await gone('请选择支付方式')
}

/** As quick as a finger. */
export async function doubleTap(text: string) {
  const element = await sees(text)
  await read(element)
  await userEvent.dblClick(only(element))
}

/** Two taps in the same tick. */
export async function tapTwice(text: string | RegExp, nth = 0) {
  const element = await first(() => find(text)[nth], String(text))
  element.click()
  element.click()
}

/** Pulls down on an element, or on what carries the text, and lets go. True if the spinner came into view. */
export async function pullDown(on: string | HTMLElement, ending: 'touchend' | 'touchcancel' = 'touchend') {
  const target = typeof on === 'string' ? await sees(on) : on
  const touch = (type: string, clientY?: number) => {
    const touches = clientY === undefined ? [] : [new Touch({ identifier: 1, target, clientY })]
    target.dispatchEvent(new TouchEvent(type, { touches, bubbles: true, cancelable: true }))
  }
  touch('touchstart', 200)
  touch('touchmove', 400)
  await pause()
  const followed = [...front().querySelectorAll('.pull')].some(({ clientHeight }) => clientHeight > 0)
  touch(ending)
  return followed
}

/** Types into the field with this placeholder or label, in place of what it held. */
export async function type(field: string, text: string) {
  const fits = (name: string | null | undefined) => name?.includes(field)
  // In tests Vant gives all its fields the same id, so that `labels` mixes them up.
  const labelOf = (input: HTMLElement) => input.closest('.van-field')?.querySelector('label')?.textContent
  const input = await first(() => {
    const inputs = areas()
      .reverse()
      .flatMap((area) => [...area.querySelectorAll<HTMLInputElement>('input, textarea')])
      .filter(isSeen)
    return (
      inputs.find((one) => [one.placeholder, one.ariaLabel, one.name].some(fits)) ??
      inputs.find((one) => fits(labelOf(one)))
    )
  }, field)
  await userEvent.fill(only(input), text)
}

/** The toasts since the last tap. A busy machine may look only when they have gone again. */
let said: string[] = []
watch(
  () => overlay.toast,
  (toast) => toast && said.push(toast.text),
  { flush: 'sync' },
)

/** Waits until a text is in view. */
export const sees = (text: string | RegExp) =>
  first(() => find(text)[0] ?? (said.some(fitting(text)) ? document.body : undefined), String(text))

/** Waits until a text has gone. */
export const gone = (text: string | RegExp) =>
  vi.waitFor(() => expect(find(text).length, `"${text}" is still to be seen`).toBe(0), patience)

/** Waits until a page is in front. */
export const arrives = (page: Route) => vi.waitFor(() => expect(route()).toBe(page), patience)

/** Waits until no call is under way and two frames in a row have started no other. */
export async function settled() {
  for (let quiet = 0; quiet < 2;) {
    const before = started
    await new Promise(requestAnimationFrame)
    quiet = underWay || started > before ? 0 : quiet + 1
  }
}

/** What a page that is opened for a pick hands back. */
export function pickedOn<R extends Route, Event extends AppEvent>(route: R, query: QueryOf<R>, event: Event) {
  const picked = new Promise<AppEvents[Event]>((resolve) => {
    const stop = listen(event, (value) => {
      stop()
      resolve(value)
    })
  })
  openPage(route, query)
  return picked
}

/** Waits until something holds. */
export const until = (check: () => unknown) => vi.waitFor(check, patience)

export const storedUnder = (key: 'Token' | 'ImToken' | 'UserData' | 'UserInfo' | StoreKey) =>
  JSON.parse(localStorage.getItem(String(config[key as keyof typeof config] ?? key)) || 'null') as unknown

/** Fills the sign-in form, which a test gets with `next(isInstalled, false)`. */
export async function signInHere(Id = 101) {
  await tap('登录即代表同意')
  await type('请输入手机号', String(13900000000 + Id))
  await type('请输入密码', 'yz123456')
  await tap('立即登录')
}
