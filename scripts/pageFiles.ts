// Makes `virtual:page-loaders` from the route table: an import of each route's file. A missing file fails the build.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** Its code is part of the app's first file. */
const homeRoute = 'pages/index/index'

const name = 'virtual:page-loaders'
const resolved = `\0${name}`

export function pageFiles(): Plugin {
  let tableFile = ''

  // Read as text: an import would restart the dev server with each change of the table.
  function readRoutes(): string[] {
    const keys = readFileSync(tableFile, 'utf8').matchAll(/^ {2}'(pages[^']*)': \{/gm)
    return [...keys].map(([, route]) => route!)
  }

  return {
    name: 'page-files',
    configResolved: ({ root }) => void (tableFile = join(root, 'src/framework/routes.ts')),
    resolveId: (id) => (id === name ? resolved : undefined),
    load(id) {
      if (id !== resolved) return undefined
      const lazy = readRoutes().filter((route) => route !== homeRoute)
      return `export default {${lazy.map((route) => `'${route}': () => import('/src/${route}.vue')`).join(',\n')}}`
    },
    configureServer({ watcher, moduleGraph }) {
      watcher.on('change', (file) => {
        const module = file === tableFile && moduleGraph.getModuleById(resolved)
        if (module) moduleGraph.invalidateModule(module)
      })
    },
  }
}
