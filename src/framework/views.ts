// Loads the code of pages.
import { shallowReactive, type Component } from 'vue'
import { afterOpening, userRests } from './frame'
import { isRoute, type Route } from './routes'

/** Pages whose code has arrived; they open at once. */
const views = shallowReactive(new Map<Route, Component>())

export const viewOf = (route: Route) => views.get(route)
/** For the page whose code is part of the app's first file. */
export const keepView = (route: Route, view: Component) => void views.set(route, view)

export async function loadView(route: Route) {
  if (views.has(route)) return
  // This table names the files of every page, so it stays out of the first file.
  const { default: loaders } = await import('virtual:page-loaders')
  views.set(route, (await loaders[route]!()).default)
}

/**
 * Asked when code didn't come: does the server answer, and still with the version that runs here? A new release takes
 * the files of the old one away. Chromium remembers a failed import, so only a reload helps, once the server answers.
 */
export async function serverVersion(): Promise<'unreachable' | 'same' | 'newer'> {
  const answer = fetch(location.pathname, { cache: 'no-store' })
    .then((page) => (page.ok ? page.text() : undefined))
    .catch(() => undefined)
  const silence = new Promise<undefined>((resolve) => setTimeout(resolve, 5000))
  const page = await Promise.race([answer, silence])
  if (page === undefined) return 'unreachable'
  const start = document.querySelector('script[src]')?.getAttribute('src') ?? ''
  return page.includes(start) ? 'same' : 'newer'
}

/** For pages, their parts and dialogs; a button beside it reloads. */
export const newVersion = '柚栈有新版本了，重新加载后就能打开'

export const isServerReachable = async () => (await serverVersion()) !== 'unreachable'

/** Puts a package's files into the browser's cache. Running them, and applying their styles, would cost frames. */
async function download(name: string) {
  if (import.meta.env.DEV) return // only the build lists them
  const files: string[] = await (await fetch(`${import.meta.env.BASE_URL}assets/${name}.json`)).json()
  for (const file of files) {
    await userRests(1500) // who goes from page to page waits for no file of another
    await (await fetch(import.meta.env.BASE_URL + file)).blob()
  }
}

const preloaded = new Set<string>()

/** Makes pages ready to open at once, and downloads packages: in the background, one by one and once. */
export async function preload(wanted: readonly string[]) {
  // Waited for in here: a caller's function would hold its closed page for as long.
  await afterOpening()
  for (const name of wanted) {
    if (preloaded.has(name)) continue
    preloaded.add(name)
    await userRests()
    // Offline the import would fail, and the browser might remember that.
    if (!navigator.onLine) return void preloaded.delete(name)
    await (isRoute(name) ? loadView(name) : download(name)).catch(() => {}) // tried again when the page opens
  }
}
