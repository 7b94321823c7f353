// Puts `src/ahead.ts` into the built page itself, so that it runs before any file of the app has arrived.
import { build, type Plugin, type ResolvedConfig, type Rolldown } from 'vite'

export function askAhead(): Plugin {
  let app: ResolvedConfig
  return {
    name: 'ask-ahead',
    apply: 'build',
    configResolved: (config) => void (app = config),
    transformIndexHtml: {
      // Before the styles are named: a script behind them waits for them.
      order: 'pre',
      async handler() {
        const { root, mode, define, resolve } = app
        const { output } = (await build({
          root,
          mode,
          define,
          configFile: false,
          logLevel: 'warn',
          resolve: { alias: resolve.alias },
          build: {
            write: false,
            target: app.build.target,
            modulePreload: false,
            rolldownOptions: { input: 'src/ahead.ts', output: { format: 'iife' } },
          },
        })) as Rolldown.RolldownOutput
        return [{ tag: 'script', children: output[0].code, injectTo: 'head' }]
      },
    },
  }
}
