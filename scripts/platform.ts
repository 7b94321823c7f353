// Tells the code whether it runs beside the local backend or for a real platform.
import type { Plugin } from 'vite'
import { checkSettings } from './settings.ts'

export function platform(): Plugin {
  let isReal = false
  return {
    name: 'platform',
    config({ root = process.cwd(), base = '/' }, { mode }) {
      if (base !== '/')
        throw new Error('The app looks for its pictures at the root of its host: it takes no base.')
      isReal = checkSettings(root, mode)
      return { define: { __LOCAL__: !isReal } }
    },
    configResolved({ command, env, logger }) {
      if (command !== 'build') return
      logger.info(
        isReal
          ? `Building the app for the real platform at ${env.VITE_BASE_URL}`
          : 'Building the demo: no settings of a real platform were found',
      )
    },
  }
}
