// The build as others meet it: sites that open or frame it, a server with a newer one, a server that has it in a subfolder.
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Browser } from 'playwright-core'
import { build, preview, type PreviewServer } from 'vite'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { findBrowser } from './browser'

let folder: string
let server: PreviewServer
let browser: Browser
let app: string

beforeAll(async () => {
  vi.stubEnv('VITEST', '')
  vi.stubEnv('NODE_ENV', 'production')
  folder = await mkdtemp(join(tmpdir(), 'served-'))
  await build({ logLevel: 'silent', build: { outDir: folder, emptyOutDir: true } })
  server = await preview({ build: { outDir: folder }, preview: { port: 0, strictPort: false } })
  app = server.resolvedUrls!.local[0]!
  browser = await chromium.launch(await findBrowser())
}, 600_000)

afterAll(async () => {
  vi.unstubAllEnvs()
  await browser.close()
  await server.close()
  await rm(folder, { recursive: true })
})

async function openElsewhere(html: string) {
  const page = await browser.newPage()
  await page.route('http://elsewhere.test/', (route) =>
    route.fulfill({ contentType: 'text/html', body: html }),
  )
  await page.goto('http://elsewhere.test/')
  return page
}

test('the page runs its own scripts and no others', async () => {
  const page = await browser.newPage()
  await page.addInitScript(() => {
    const refused: string[] = Object.assign(globalThis, { refused: [] }).refused
    addEventListener('securitypolicyviolation', ({ blockedURI }) => refused.push(blockedURI))
  })
  const refused = () => page.evaluate('refused')
  await page.goto(`${app}#/pagesMember/member/agreement?id=1`)
  await page.locator('.rich-text').waitFor()
  expect(await refused()).toEqual([])
  await page.evaluate(() =>
    document.body.insertAdjacentHTML('beforeend', '<img src="x:" onerror="refused = []">'),
  )
  await expect.poll(refused).toEqual(['inline'])
})

test('another site can neither frame the app nor replace it in the window that it opened', async () => {
  const page = await openElsewhere(`<iframe src="${app}"></iframe>`)
  await expect.poll(() => page.frames().at(-1)!.url()).toMatch(/^chrome-error:/)
  const opened = page.waitForEvent('popup')
  await page.evaluate((address) => void Object.assign(globalThis, { held: open(address) }), app)
  await (await opened).locator('.page').waitFor()
  expect(await page.evaluate('held.closed')).toBe(true)
})

test('after a release an open page says that there is a new version', async () => {
  const page = await browser.newPage()
  await page.goto(app)
  await page.getByText('其他登录').waitFor()
  const newer = (await readFile(join(folder, 'index.html'), 'utf8')).replaceAll(
    '/assets/index-',
    '/assets/newer-',
  )
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await page.route(app, (route) => route.fulfill({ contentType: 'text/html', body: newer }))
  await page.getByText('《隐私协议》').click()
  await page.getByText('有新版本').waitFor()
})

test('in a subfolder the app says why it does not open', async () => {
  const page = await browser.newPage()
  const body = await readFile(join(folder, 'index.html'))
  await page.route(`${app}shop/`, (route) => route.fulfill({ contentType: 'text/html', body }))
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await page.goto(`${app}shop/`)
  await page.getByText('根目录').waitFor()
})
