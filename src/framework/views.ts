// Loads the code of pages.
import { shallowReactive, type Component } from 'vue'
import { isRoute, routes, type Route } from './routes'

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

const preloaded = new Set<readonly string[]>()

let lastInput = 0
for (const type of ['scroll', 'pointerdown']) {
  addEventListener(type, () => (lastInput = Date.now()), { capture: true, passive: true })
}

/** Resolves a moment after the last scroll or touch: a page's code and styles cost a frame when they arrive. */
async function userRests() {
  do await new Promise((resolve) => setTimeout(resolve, 100))
  while (Date.now() - lastInput < 300)
}

/** Fetches the code of pages in the background, one by one and once; `wanted` are packages or routes. */
export async function preload(wanted: readonly string[]) {
  if (preloaded.has(wanted)) return
  preloaded.add(wanted)
  const all = Object.keys(routes).filter(isRoute)
  for (const route of wanted.flatMap((name) => all.filter((one) => `${one}/`.startsWith(`${name}/`)))) {
    await userRests()
    await loadView(route).catch(() => {}) // tried again when the page opens
  }
}
