import { rmSync } from 'node:fs'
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
import { chunks } from './scripts/chunks.ts'
import { contractForTests } from './scripts/contract.ts'
import { localBackend } from './scripts/localBackend.ts'
import { pageFiles } from './scripts/pageFiles.ts'
import { pageHeaders, pagePolicy } from './scripts/pagePolicy.ts'
import { phoneShell } from './scripts/phoneShell.ts'
import { platform } from './scripts/platform.ts'

const folder = (path: string) => fileURLToPath(new URL(path, import.meta.url))
const port = Number(process.env.PORT) || 5173

const browser = process.env.VITEST ? await findBrowser() : {}

// Test runs side by side would replace each other's prebundled packages.
const testCache = process.env.VITEST && folder(`node_modules/.cache/tests-${process.pid}`)
if (testCache) process.once('exit', () => rmSync(testCache, { recursive: true, force: true }))

// Every test file loads the app anew, in a frame. In a single run its files don't change, so the browser may keep them.
const testHeaders: Record<string, string> = process.argv.includes('run')
  ? { 'Cache-Control': 'max-age=3600' }
  : {}
const headers = process.env.VITEST ? testHeaders : pageHeaders

// Made ready before the first page asks, not by a reload in the middle of it.
const ready = Object.keys(manifest.dependencies).flatMap((name) => {
  if (name === 'vant') return ['vant/es', 'vant/es/*/style/index']
  if (name === '@noble/hashes') return ['hmac', 'legacy', 'sha2', 'utils'].map((part) => `${name}/${part}.js`)
  return name
})

export default defineConfig({
  cacheDir: testCache,
  plugins: [
    vue(),
    Components({
      dirs: ['src/components'],
      dts: false, // scripts/componentTypes.js writes them before the type check
      resolvers: [VantResolver(), IconsResolver({ prefix: 'i', enabledCollections: ['ri'] })],
    }),
    Icons({ scale: 1.2 }),
    localBackend(),
    contractForTests(),
    askAhead(),
    pageFiles(),
    chunks(),
    pagePolicy(),
    platform(),
    phoneShell(process.env.PHONE_SHELL),
    {
      name: 'workers',
      // Vitest itself doesn't hand `--maxWorkers` on to browser tests, which then open a page for nearly every core.
      configureVitest: ({ vitest, project }) => void (project.config.maxWorkers ??= vitest.config.maxWorkers),
    },
  ],
  // No component here is written that way; what Vue keeps for it costs a start.
  define: { __VUE_OPTIONS_API__: false },
  resolve: { alias: { '@': folder('src'), '~backend': folder('backend'), '~test': folder('test') } },
  // Test runs side by side look for a free port of their own.
  server: { port, strictPort: !process.env.VITEST, host: '127.0.0.1', headers },
  optimizeDeps: { include: ready, noDiscovery: true },
  preview: { port, strictPort: true, host: '127.0.0.1', headers: pageHeaders },
  build: {
    target: ['ios15.4', 'chrome97'],
    chunkSizeWarningLimit: 900,
    license: { fileName: 'licences.md' },
    modulePreload: { polyfill: false }, // older iPhones then preload by another name
  },
  test: {
    // Only a test that hangs should reach these, however busy the machine is.
    testTimeout: 120_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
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
