// Tells the code whether it runs beside the local backend, and checks the settings for a real platform.
import { readFileSync } from 'node:fs'
import { loadEnv, type Plugin } from 'vite'

/** The settings that `.env.example` doesn't comment out. */
const needed = readFileSync(new URL('../.env.example', import.meta.url), 'utf8').match(/^VITE_\w+/gm) ?? []

export function platform(): Plugin {
  return {
    name: 'platform',
    config({ root = process.cwd() }, { mode }) {
      const settings = loadEnv(mode, root)
      const missing = needed.filter((name) => !settings[name])
      const isLocal = missing.length === needed.length
      if (missing.length && !isLocal) {
        throw new Error(`A build for a real platform also needs ${missing.join(', ')}: see .env.example.`)
      }
      return { define: { __LOCAL__: isLocal } }
    },
  }
}
