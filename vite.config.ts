import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { VantResolver } from '@vant/auto-import-resolver'
import { playwright } from '@vitest/browser-playwright'
import IconsResolver from 'unplugin-icons/resolver'
import Icons from 'unplugin-icons/vite'
import Components from 'unplugin-vue-components/vite'
import { defineConfig } from 'vitest/config'
import manifest from './package.json' with { type: 'json' }
import { askAhead } from './scripts/askAhead.ts'
import { findBrowser } from './scripts/browser.ts'
import { localBackend } from './scripts/localBackend.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const port = Number(process.env.PORT) || 5173

const browser = process.env.VITEST ? await findBrowser() : {}

// Made ready before the first page asks, not by a reload in the middle of it.
const ready = Object.keys(manifest.dependencies).flatMap((name) => {
  if (name === 'vant') return ['vant/es', 'vant/es/*/style/index']
  if (name === '@noble/hashes') return ['hmac', 'legacy', 'sha2', 'utils'].map((part) => `${name}/${part}.js`)
  return name
})

export default defineConfig({
  plugins: [
    vue(),
    Components({
      dirs: ['src/components'],
      dts: 'components.d.ts',
      resolvers: [VantResolver(), IconsResolver({ prefix: 'i', enabledCollections: ['ri'] })],
    }),
    Icons({ scale: 1.2 }),
    localBackend(),
    askAhead(),
  ],
  // No component here is written that way; what Vue keeps for it costs a start.
  define: { __VUE_OPTIONS_API__: false },
  resolve: { alias: { '@': folder('src'), '~backend': folder('backend'), '~test': folder('test') } },
  // Test runs side by side look for a free port of their own.
  server: { port, strictPort: !process.env.VITEST, host: '127.0.0.1' },
  optimizeDeps: { include: ready, noDiscovery: true },
  preview: { port, strictPort: true, host: '127.0.0.1' },
  build: { target: 'es2022', chunkSizeWarningLimit: 900 },
  test: {
    projects: [
      {
        extends: true,
        test: { name: 'rules', include: ['**/*.test.ts'], exclude: ['**/*.page.test.ts', 'node_modules'] },
      },
      {
        extends: true,
        test: {
          name: 'pages',
          include: ['**/*.page.test.ts'],
          exclude: ['node_modules'],
          testTimeout: 30_000,
          browser: {
            enabled: true,
            headless: true,
            screenshotFailures: false,
            viewport: { width: 375, height: 812 },
            provider: playwright({ launchOptions: browser }),
            instances: [{ browser: 'chromium' }],
          },
        },
      },
    ],
  },
})
