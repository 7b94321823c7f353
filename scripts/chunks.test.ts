/*
 * Makes one production build in memory and checks how it is cut into files. `beforeAll` fills
 * `files` and `scripts`, and the tests only read them, so their order doesn't matter.
 */
import { gzipSync } from 'node:zlib'
import { build, type Rolldown } from 'vite'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'

const files = new Map<string, string>()
let scripts: Rolldown.OutputChunk[]

beforeAll(async () => {
  // Vitest sets both variables itself, so they have to be replaced before `build` reads the
  // config.
  vi.stubEnv('VITEST', '')
  vi.stubEnv('NODE_ENV', 'production')
  const { output } = (await build({ logLevel: 'silent', build: { write: false } })) as Rolldown.RolldownOutput
  for (const file of output) files.set(file.fileName, file.type === 'chunk' ? file.code : String(file.source))
  scripts = output.filter((file) => file.type === 'chunk')
}, 600_000)

afterAll(() => vi.unstubAllEnvs())

/**
 * Module ids are full paths, so the end of one is enough to find the script that holds a page.
 */
const scriptOf = (page: string) => scripts.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(page)))!

// Vitest loads Vue's compiler as for development, so this counts some 90 bytes more than `npm run build` writes.
test('the start is the page, one script and one style sheet, within 82 kB', () => {
  // The set counts a file once even if the HTML names it twice.
  const named = [...new Set(files.get('index.html')!.match(/assets\/[\w.-]+/g))]
  expect(named).toHaveLength(2)
  const bytes = ['index.html', ...named].reduce((sum, name) => sum + gzipSync(files.get(name)!).length, 0)
  expect(bytes).toBeLessThanOrEqual(82_000)
})

test("the goods page opens without Vant's styles", () => {
  const { imports } = scriptOf('pagesOrder/goods/goods.vue')
  expect(imports.filter((name) => /controls|style/.test(name))).toEqual([])
})

test("a package's list names the built files of its pages", () => {
  const listed: string[] = JSON.parse(files.get('assets/pagesCart.json')!)
  // Names without a built file are left over, so a failure shows them.
  expect(listed.filter((name) => !files.has(name))).toEqual([])
  const { fileName, viteMetadata } = scriptOf('pagesCart/order/create.vue')
  expect(listed).toEqual(expect.arrayContaining([fileName, ...viteMetadata!.importedCss]))
})
