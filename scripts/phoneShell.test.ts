/*
 * Builds a very small app against a throwaway shell folder and runs the result, so that the choice
 * between the shell's modules and the browser's shows in real output. `buildApp` writes the
 * modules and an entry, builds them with the plugin and imports the bundle. One test looks at what
 * that bundle exports, the other expects the plugin to refuse wrong folders and names.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import vue from '@vitejs/plugin-vue'
import { build } from 'vite'
import { expect, onTestFinished, test } from 'vitest'
import { createSSRApp, type Component } from 'vue'
import { renderToString } from 'vue/server-renderer'
import { phoneShell } from './phoneShell'

/**
 * Both import the browser's module of the same name, which has to reach `src/phone` and not the
 * importing file itself. The local `readDevice` wins over the one that `export *` brings along.
 */
const shellFiles = {
  'device.ts': `
    export * from '@/phone/device'
    export const readDevice = async () => ({ system: 'ios' })`,
  'WebView.vue': `
    <script setup lang="ts">import Browser from '@/phone/WebView.vue'</script>
    <template><main><Browser address="" /></main></template>`,
}

/**
 * The shell has no permission module, so that one has to stay the browser's.
 */
const app = `
  export { readDevice, vibrate } from '@/phone/device'
  export { askPermission } from '@/phone/permission'
  export { default as WebView } from '@/phone/WebView.vue'`

/**
 * `others` adds modules to the shell or replaces the usual ones; `folder` is a subfolder to hand
 * to the plugin in place of the shell itself.
 */
async function buildApp(others: Record<string, string> = {}, folder = '') {
  // Below node_modules, so that the built file finds the packages that it still imports, such as
  // Vue.
  const shell = mkdtempSync(resolve('node_modules/shell-'))
  onTestFinished(() => rmSync(shell, { recursive: true }))
  for (const [name, code] of Object.entries({ ...shellFiles, ...others, 'app.ts': app })) {
    writeFileSync(join(shell, name), code)
  }
  // With the default '' this is the shell's own folder, which `recursive` accepts although it
  // exists.
  mkdirSync(join(shell, folder), { recursive: true })
  // Without the project's config file, the alias and `__LOCAL__` have to be given here.
  await build({
    configFile: false,
    logLevel: 'error',
    plugins: [
      vue({ template: { compilerOptions: { isCustomElement: (tag) => tag.startsWith('i-') } } }),
      phoneShell(join(shell, folder)),
    ],
    resolve: { alias: { '@': resolve('src') } },
    define: { __LOCAL__: true },
    build: { ssr: join(shell, 'app.ts'), outDir: join(shell, 'built'), copyPublicDir: false },
  })
  return import(join(shell, 'built/app.js')) as Promise<
    typeof import('@/phone/device') & typeof import('@/phone/permission') & { WebView: Component }
  >
}

test("everybody gets the shell's modules, which may build on the browser's", async () => {
  const { readDevice, vibrate, askPermission, WebView } = await buildApp()
  expect(await readDevice()).toEqual({ system: 'ios' })
  // The shell's device module doesn't define `vibrate`, so it can only come through `export *`.
  expect(vibrate).toBeTypeOf('function')
  // It reads './device' beside itself, and asks nobody on iOS.
  expect(await askPermission('camera')).toBe(1)
  // `<main>` is the shell's, the `div` in it the browser's, which got an empty address.
  expect(await renderToString(createSSRApp(WebView))).toMatch(/^<main><div class="web".*这个网页无法打开/)
})

test('a shell whose folder or module has a wrong name builds nothing', async () => {
  // Thrown by the call itself, before any build, hence the arrow function.
  expect(() => phoneShell('phone/andriod')).toThrow('phone/andriod')
  // The usual modules are used here, so only the idle one is at fault.
  await expect(buildApp({ 'devise.ts': '' })).rejects.toThrow('Nothing uses devise.ts')
  // The subfolder is empty: nothing in it is idle, and the second check of `generateBundle` has to
  // catch it.
  await expect(buildApp({}, 'one-level-off')).rejects.toThrow('has no module for the app')
})
