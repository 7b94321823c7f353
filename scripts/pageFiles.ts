// Finds the file of each route in the route table and makes two modules of them:
// `virtual:page-loaders`, which is large and fetched late, and the short `virtual:missing-pages`.
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Plugin } from 'vite'

/** Its code is part of the app's first file. */
const homeRoute = 'pages/index/index'

export function pageFiles(): Plugin {
  let root = ''
  const tableFile = () => join(root, 'src/framework/routes.ts')
  const hasFile = (route: string) => existsSync(join(root, `src/${route}.vue`))

  // Read as text: an import would restart the dev server with each change of the table.
  function readRoutes(): string[] {
    const keys = readFileSync(tableFile(), 'utf8').matchAll(/^ {2}'(pages[^']*)': \{/gm)
    return [...keys].map(([, route]) => route!)
  }

  const sources: Record<string, () => string> = {
    '\0virtual:page-loaders'() {
      const lazy = readRoutes().filter((route) => route !== homeRoute && hasFile(route))
      return `export default {${lazy.map((route) => `'${route}': () => import('/src/${route}.vue')`).join(',\n')}}`
    },
    '\0virtual:missing-pages': () =>
      `export default ${JSON.stringify(readRoutes().filter((route) => !hasFile(route)))}`,
  }

  return {
    name: 'page-files',
    configResolved: (config) => void (root = config.root),
    resolveId: (id) => (Object.hasOwn(sources, `\0${id}`) ? `\0${id}` : undefined),
    load: (id) => (Object.hasOwn(sources, id) ? sources[id]!() : undefined),
    configureServer({ watcher, moduleGraph }) {
      watcher.on('all', (event, file) => {
        if (file !== tableFile() && (event === 'change' || !file.endsWith('.vue'))) return
        for (const id of Object.keys(sources)) {
          const module = moduleGraph.getModuleById(id)
          if (module) moduleGraph.invalidateModule(module)
        }
      })
    },
  }
}
