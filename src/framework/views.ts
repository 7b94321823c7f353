// Loads the code of pages.
import { shallowReactive, type Component } from 'vue'
import { userRests } from './frame'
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

/** Chromium remembers a failed import until the app is loaded again; a reload helps only once the server answers. */
export function isServerReachable(): Promise<boolean> {
  const answer = fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).then(({ ok }) => ok)
  const silence = new Promise<boolean>((resolve) => setTimeout(resolve, 5000, false))
  return Promise.race([answer.catch(() => false), silence])
}

/** Puts a package's files into the browser's cache. Running them, and applying their styles, would cost frames. */
async function download(name: string) {
  if (import.meta.env.DEV) return // only the build lists them
  const files: string[] = await (await fetch(`${import.meta.env.BASE_URL}assets/${name}.json`)).json()
  for (const file of files) {
    await userRests()
    await (await fetch(import.meta.env.BASE_URL + file)).blob()
  }
}

const preloaded = new Set<string>()

/** Makes pages ready to open at once, and downloads packages: in the background, one by one and once. */
export async function preload(wanted: readonly string[]) {
  for (const name of wanted) {
    if (preloaded.has(name)) continue
    preloaded.add(name)
    await userRests()
    // Offline the import would fail, and the browser might remember that.
    if (!navigator.onLine) return void preloaded.delete(name)
    await (isRoute(name) ? loadView(name) : download(name)).catch(() => {}) // tried again when the page opens
  }
}
