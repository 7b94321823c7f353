// The build as others meet it: sites that open or frame it, a server with a newer one, a server that has it in a subfolder.
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Browser, type Page } from 'playwright-core'
import { build, preview, type PreviewServer } from 'vite'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { findBrowser } from './browser'

/**
 * One build, one server and one browser serve all the tests. Each test opens a page of its own and
 * changes answers by routes in that page, so the files in `folder` have to stay as they were
 * built.
 */
let folder: string
let server: PreviewServer
let browser: Browser
let app: string

beforeAll(async () => {
  // Emptied, as Vitest's own value would make the config take this for a test run.
  vi.stubEnv('VITEST', '')
  vi.stubEnv('NODE_ENV', 'production')
  folder = await mkdtemp(join(tmpdir(), 'served-'))
  // The folder lies outside the project, where Vite empties nothing unless told to.
  await build({ logLevel: 'silent', build: { outDir: folder, emptyOutDir: true } })
  // Port 0 lets the system pick a free one, so the address is known only once the server runs.
  server = await preview({ build: { outDir: folder }, preview: { port: 0, strictPort: false } })
  app = server.resolvedUrls!.local[0]!
  browser = await chromium.launch(await findBrowser())
}, 600_000)

// The folder goes last, since the server delivers from it until it is closed.
afterAll(async () => {
  vi.unstubAllEnvs()
  await browser.close()
  await server.close()
  await rm(folder, { recursive: true })
})

/**
 * The route answers inside the browser, so the host needn't exist. The page still has another
 * origin than the app, which is what the test needs.
 */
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
  // Runs before the page's own scripts, so refusals during the start are recorded too.
  await page.addInitScript(() => {
    const refused: string[] = Object.assign(globalThis, { refused: [] }).refused
    addEventListener('securitypolicyviolation', ({ blockedURI }) => refused.push(blockedURI))
  })
  const refused = () => page.evaluate('refused')
  await page.goto(`${app}#/pagesMember/member/agreement?id=1`)
  await page.locator('.rich-text').waitFor()
  expect(await refused()).toEqual([])
  // The picture can't load, so its `onerror` would run and empty the list if the policy let it.
  // The single entry 'inline' therefore shows that the handler was refused and that the refusal
  // was noticed.
  await page.evaluate(() =>
    document.body.insertAdjacentHTML('beforeend', '<img src="x:" onerror="refused = []">'),
  )
  await expect.poll(refused).toEqual(['inline'])
})

test('another site can neither frame the app nor replace it in the window that it opened', async () => {
  // The browser puts an error page into a frame whose content forbids framing, and its address
  // tells so.
  const page = await openElsewhere(`<iframe src="${app}"></iframe>`)
  await expect.poll(() => page.frames().at(-1)!.url()).toMatch(/^chrome-error:/)
  // Waiting begins before the window opens, or the event could be missed.
  const opened = page.waitForEvent('popup')
  // `void` keeps `evaluate` from sending a window back; the opener holds on to it in a global for
  // the check below.
  await page.evaluate((address) => void Object.assign(globalThis, { held: open(address) }), app)
  await (await opened).locator('.page').waitFor()
  // The app has just been seen in its window, yet the opener finds it closed:
  // `Cross-Origin-Opener-Policy` has cut the tie between them.
  expect(await page.evaluate('held.closed')).toBe(true)
})

/**
 * Expects the app at its sign-in page and ends on the home tab, once that shows its content.
 */
async function signIn(page: Page) {
  await page.getByText('其他登录').click()
  await page.getByLabel('使用本机号码登录').check()
  await page.getByRole('combobox').selectOption({ label: '123 店长' })
  await page.getByRole('button', { name: '本机号码一键登录' }).click()
  await page.getByText('首页').click()
  await page.getByText('女装').waitFor()
}

// Each row names what is tapped, by its text or label, and, where the target lies behind the
// sign-in, the step that leads there.
test.each([
  ['a page', '《隐私协议》'],
  ["a phone's sheet", '其他登录'],
  ['a dialog', '更多', signIn],
  ['a part of the home tab', '女装', signIn],
])('after a release, a tap that needs %s tells of the new version and loads it', async (_, name, before?) => {
  const page = await browser.newPage()
  await page.goto(app)
  await page.getByText('其他登录').waitFor()
  await before?.(page)
  // The same page with other names for its first files, as a newer build would have.
  const newer = (await readFile(join(folder, 'index.html'), 'utf8')).replaceAll(
    '/assets/index-',
    '/assets/newer-',
  )
  // From here on the old files are gone, as after a release; what the page has already loaded
  // keeps working.
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  // Answered within the page: on a busy machine the app would give up a request that takes the long way.
  await page.evaluate((html) => {
    // Only the app's question for its own page gets the newer one; other calls go on to the real
    // `fetch`.
    const send = fetch
    globalThis.fetch = async (address, options) =>
      address === location.pathname ? new Response(html) : send(address, options)
  }, newer)
  // `exact` keeps longer texts out, and `first` is needed because a click on several matches
  // fails.
  await page
    .getByText(name, { exact: true })
    .or(page.getByLabel(name, { exact: true }))
    .first()
    .click()
  await page.getByText('有新版本').first().waitFor()
  // The assets still answer 404, so the reloaded page can't start; that its document was loaded
  // anew is enough.
  const loaded = page.waitForEvent('domcontentloaded')
  await page.getByRole('button', { name: '重新加载' }).first().click()
  await loaded
})

test('the start makes no Error: for its stack the browser would read the first file again', async () => {
  const page = await browser.newPage()
  await page.goto(app)
  await signIn(page)
  // Added after the sign-in, so it takes effect with the reload and records nothing of what came
  // before.
  await page.addInitScript(() => {
    const made: string[] = Object.assign(globalThis, { made: [] }).made
    // Notes the message and hands back a real Error, so the app goes on as usual and a failure
    // shows which ones were made.
    const make = (real: ErrorConstructor, [message]: string[]) => {
      made.push(message!)
      return new real(message)
    }
    // The build writes it without `new`.
    globalThis.Error = new Proxy(Error, { construct: make, apply: (real, _, given) => make(real, given) })
  })
  await page.reload()
  await page.getByText('女装').waitFor()
  expect(await page.evaluate('made')).toEqual([])
})

test('in a subfolder the app says why it does not open', async () => {
  // The built page is delivered one folder down while everything below /assets/ answers 404, so
  // the explanation has to appear without the app's files.
  const page = await browser.newPage()
  const body = await readFile(join(folder, 'index.html'))
  await page.route(`${app}shop/`, (route) => route.fulfill({ contentType: 'text/html', body }))
  await page.route('**/assets/**', (route) => route.fulfill({ status: 404 }))
  await page.goto(`${app}shop/`)
  await page.getByText('根目录').waitFor()
})
