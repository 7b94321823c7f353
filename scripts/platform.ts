// Tells the code whether it runs beside the local backend or for a real platform.
import type { Plugin } from 'vite'
import { checkSettings } from './settings.ts'

export function platform(): Plugin {
  return {
    name: 'platform',
    config({ root = process.cwd(), base = '/' }, { mode }) {
      if (base !== '/')
        throw new Error('The app looks for its pictures at the root of its host: it takes no base.')
      return { define: { __LOCAL__: !checkSettings(root, mode) } }
    },
  }
}
