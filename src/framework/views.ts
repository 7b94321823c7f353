// Loads the code of pages.
import missingPages from 'virtual:missing-pages'
import { shallowReactive, type Component } from 'vue'
import { isRoute, routes, type Route } from './routes'

/** Pages whose code has arrived; they open at once. */
const views = shallowReactive(new Map<Route, Component>())

export const isBuilt = (route: Route) => !missingPages.includes(route)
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

/** Fetches the code of pages in the background, once; `wanted` are packages or routes. */
export function preload(wanted: readonly string[]) {
  if (preloaded.has(wanted)) return
  preloaded.add(wanted)
  for (const route of Object.keys(routes).filter(isRoute)) {
    if (isBuilt(route) && wanted.some((name) => route === name || route.startsWith(name + '/'))) {
      loadView(route).catch(() => {}) // tried again when the page opens
    }
  }
}
