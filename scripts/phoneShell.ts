// Lets a phone shell bring its own modules: each takes the place of the one of the same name in `src/phone`.
import { existsSync, readdirSync, realpathSync } from 'node:fs'
import { join, relative, resolve } from 'node:path'
import type { Plugin } from 'vite'

/** Without a folder the browser's modules stay. */
export function phoneShell(folder: string | undefined): Plugin | undefined {
  if (!folder) return undefined
  if (!existsSync(folder))
    throw new Error(`PHONE_SHELL names a folder that doesn't exist: ${resolve(folder)}`)
  const shell = realpathSync(folder)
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
    generateBundle() {
      const used = new Set(this.getModuleIds())
      const idle = readdirSync(shell).filter(
        (name) => /(?<!\.d|\.test)\.(ts|vue)$/.test(name) && !used.has(join(shell, name)),
      )
      // A misspelt name would leave the browser's module in the app.
      if (idle.length)
        this.error(`Nothing uses ${idle.join(', ')} of ${shell}: src/phone has no module of that name.`)
      if (!readdirSync(shell).some((name) => used.has(join(shell, name))))
        this.error(`${shell} has no module for the app, so none of the phone's services would work.`)
    },
  }
}
