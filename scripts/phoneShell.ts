// Lets a phone shell bring its own modules: each takes the place of the one of the same name in `src/phone`.
import { existsSync } from 'node:fs'
import { join, relative, resolve } from 'node:path'
import type { Plugin } from 'vite'

/** Without a folder the browser's modules stay. */
export function phoneShell(folder: string | undefined): Plugin | undefined {
  if (!folder) return undefined
  const shell = resolve(folder)
  let browser = ''
  return {
    name: 'phone-shell',
    enforce: 'pre',
    configResolved: ({ root }) => void (browser = join(root, 'src/phone')),
    async resolveId(source, importer, options) {
      // Only the file tells: `@/phone/device` is `./device` to its neighbours.
      const found = await this.resolve(source, importer, options)
      const name = found && relative(browser, found.id)
      if (!name || name.startsWith('..')) return found
      const own = join(shell, name)
      // The shell's module itself gets the browser's; a component imports it from its script, `MapView.vue?vue...`.
      return own !== importer?.replace(/\?.*/, '') && existsSync(own) ? own : found
    },
  }
}
