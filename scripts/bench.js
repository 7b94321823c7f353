// Measures what users feel, on the production build: the start, a goods page opened and left, a long list.
// Prints medians. The processor is slowed four times, the start also has a phone's network.
import { createHash } from 'node:crypto'
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { build, createServer, preview } from 'vite'

/**
 * Odd, so that the median is a value really measured: of 7 sorted results the one at index 3.
 */
const runs = 7
const goodsPage = '[data-route="pagesOrder/goods/goods"]:not(.covered)'
/**
 * The pane that is shown, and also the element that scrolls: `scroll` and `loadLongList` set its
 * `scrollTop`.
 */
const category = '[data-route="pages/index/index"]:not(.covered) .pane[aria-hidden="false"]'
const card = `${category} .goods-card`

/**
 * `toSorted` copies, so the results keep the order in which they were measured.
 */
const median = (values) => values.toSorted((a, b) => a - b)[Math.floor(values.length / 2)]

const folder = await mkdtemp(join(tmpdir(), 'bench-'))
await build({ logLevel: 'warn', build: { outDir: folder, emptyOutDir: true } })
const server = await preview({ build: { outDir: folder }, preview: { port: 0, strictPort: false } })
/**
 * Port 0 takes any free port, so the address is known only now. It ends in the slash that `post`
 * needs before `api/`.
 */
const address = server.resolvedUrls.local[0]
// The loader stays open until `findBrowser` has imported the packaged browser.
const loader = await createServer({
  configFile: false,
  server: { middlewareMode: true, ws: false, watch: null },
  optimizeDeps: { noDiscovery: true },
})
const { findBrowser } = await loader.ssrLoadModule('/scripts/browser.ts')
const browser = await chromium.launch(await findBrowser())
await loader.close()

/** Runs in the page: `painted` settles when there is such an element on the screen. */
function measuring() {
  // Settles with `performance.now()`, which counts from the start of the navigation: `coldStart`
  // takes it as it is, `awaitTap` subtracts the time of the tap. It has no time limit, so a
  // selector that never matches leaves it pending.
  window.painted = (selector) =>
    new Promise((resolve) => {
      const look = () => {
        // What a frame puts off runs when that frame has been painted.
        if (document.querySelector(selector)) setTimeout(() => resolve(performance.now()))
        else requestAnimationFrame(look)
      }
      requestAnimationFrame(look)
    })
  window.middleOf = (selector) => {
    const { x, y, width, height } = document.querySelector(selector).getBoundingClientRect()
    return [x + width / 2, y + height / 2]
  }
  // Has to be called before the tap. The click's `timeStamp` runs on the same clock as
  // `performance.now()`, so a click at 5000 and a paint at 5062 give 62. The promise waits on
  // `window`, so that this call can return before the tap is made.
  window.awaitTap = (selector) => {
    window.afterTap = new Promise((resolve) => {
      const tapped = ({ timeStamp }) => resolve(window.painted(selector).then((time) => time - timeStamp))
      addEventListener('click', tapped, { once: true, capture: true })
    })
  }
}

async function post(path, data, Token = '') {
  const headers = { 'Content-Type': 'application/json', Token }
  const reply = await fetch(`${address}api/${path}`, { method: 'POST', headers, body: JSON.stringify(data) })
  return reply.json()
}

/** The device store of a signed-in user, under the keys of `src/utils/config.ts`. */
async function signIn() {
  const Pwd = createHash('md5').update('yz123456').digest('hex')
  const account = await post('Login/UserLoginFromMobile', { Mobile: '13900000101', Pwd, Code: '', Type: 1 })
  // The second request needs the token and the code that the login answers.
  const { ExtensionCode, Token, ImToken } = account
  const { UserInfo } = await post('UserInfo/GetAUserInfo', { ExtensionCode }, Token)
  const kept = { YOZSTALL: Token, YOZSTALLIM: ImToken, WXUSERDATA: account, WXUSERAllDATA: UserInfo[0] }
  // Playwright's form of a stored state: a list of names and string values for each origin.
  const localStorage = Object.entries(kept).map(([name, value]) => ({ name, value: JSON.stringify(value) }))
  return { cookies: [], origins: [{ origin: new URL(address).origin, localStorage }] }
}

/**
 * Gives back a page that hasn't gone anywhere yet, so that callers can add listeners and routes
 * before `goto`. Each call makes a new context with an empty cache, which is what makes
 * `coldStart` cold.
 */
async function openHome(storageState, throttled) {
  const context = await browser.newContext({
    storageState,
    viewport: { width: 375, height: 812 },
    hasTouch: true,
  })
  const page = await context.newPage()
  const devtools = await context.newCDPSession(page)
  await page.addInitScript(measuring)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: 4 })
  if (throttled) {
    await devtools.send('Network.enable')
    // 9 Mbit/s in the bytes per second that DevTools expects: 1,179,648.
    const speed = (9 * 1024 * 1024) / 8
    await devtools.send('Network.emulateNetworkConditions', {
      offline: false,
      latency: 60,
      downloadThroughput: speed,
      uploadThroughput: speed,
    })
  }
  return { context, page, devtools }
}

async function coldStart(storageState) {
  const { context, page, devtools } = await openHome(storageState, true)
  const code = new Set()
  let bytes = 0
  // The kind of a file is known when its response begins, its size on the wire only when it ends,
  // so the two events are joined by `requestId`.
  devtools.on('Network.responseReceived', ({ requestId, type }) => {
    if (type === 'Script' || type === 'Stylesheet') code.add(requestId)
  })
  devtools.on('Network.loadingFinished', ({ requestId, encodedDataLength }) => {
    if (code.has(requestId)) bytes += encodedDataLength
  })
  // Waits only for the first of the document, so that the page itself notes the paint and not this
  // script after a full load.
  await page.goto(address, { waitUntil: 'commit' })
  const painted = await page.evaluate((card) => window.painted(card), card)
  // Read right after the paint: code that finishes loading later isn't counted.
  const kilobytes = bytes / 1000
  await context.close()
  return { kilobytes, painted }
}

/** Milliseconds from a tap on one element until another can be seen. */
async function tap(page, element, wanted) {
  // A locator would bring its own code into the page, which would count.
  const middle = await page.evaluate((selector) => window.middleOf(selector), element)
  await page.evaluate((selector) => window.awaitTap(selector), wanted)
  await page.touchscreen.tap(...middle)
  return page.evaluate(() => window.afterTap)
}

/**
 * Starts and ends on the list with a card in view, so it can be repeated without a reload. The
 * pauses are outside both times and keep work left from one step out of the next.
 */
async function visit(page) {
  const opened = await tap(page, card, `${goodsPage} h1`)
  await page.evaluate((selector) => window.painted(selector), `${goodsPage} footer`)
  await page.waitForTimeout(700)
  const left = await tap(page, `${goodsPage} [aria-label="返回"]`, card)
  await page.waitForTimeout(300)
  return { opened, left }
}

async function heap(devtools) {
  await devtools.send('HeapProfiler.enable')
  // Garbage is collected first, so that the figure holds what is still referenced and not what
  // merely awaits collection.
  for (let round = 0; round < 3; round++) await devtools.send('HeapProfiler.collectGarbage')
  return (await devtools.send('Runtime.getHeapUsage')).usedSize / 1000
}

/** Frames a second and the longest frame, while the list moves from `top` at the speed of a fling. */
const scroll = ([category, top]) =>
  new Promise((resolve) => {
    // Runs in the page and sees nothing of this file, so the selector and the start come as the
    // single argument that `evaluate` passes.
    const area = document.querySelector(category)
    const times = []
    const move = (now) => {
      times.push(now)
      const time = now - times[0]
      // Three pixels a millisecond, 9,000 in all. The position follows the clock, so a late frame
      // makes a longer jump and not a slower scroll.
      area.scrollTop = top + time * 3
      if (time < 3000) return requestAnimationFrame(move)
      // `slice(1)` shifts the list by one, so each time meets the one before it: frames at 0, 16
      // and 50 give gaps of 16 and 34, thus 40 frames a second.
      const gaps = times.slice(1).map((one, index) => one - times[index])
      resolve({ speed: (gaps.length / time) * 1000, longest: Math.max(...gaps) })
    }
    requestAnimationFrame(move)
  })

/** The home feed from its top, with 2,000 goods in its first reply. */
async function flingHome(storageState) {
  const { context, page } = await openHome(storageState, false)
  await page.route('**/GetMiniIndexShopGoodsInfo', async (route) => {
    const reply = await (await route.fetch()).json()
    const own = reply.ShopGoodsInfo
    // Repeats the goods of the real reply in turn, each under an `Id` of its own.
    const ShopGoodsInfo = Array.from({ length: 2000 }, (_, index) => ({
      ...own[index % own.length],
      Id: index + 1,
    }))
    await route.fulfill({ json: { ...reply, TotalPage: 1, ShopGoodsInfo } })
  })
  await page.goto(address)
  await page.evaluate((card) => window.painted(card), card)
  await page.waitForTimeout(1000)
  const result = await page.evaluate(scroll, [category, 0])
  await context.close()
  return result
}

async function openCategory(page, name) {
  await page.getByRole('tab', { name }).tap()
  await page.locator(card).first().waitFor()
  await page.waitForTimeout(1000)
}

async function loadLongList(page) {
  await openCategory(page, '百货')
  await page.locator(category).getByRole('button', { name: '全部商品' }).tap()
  await page.evaluate(async (category) => {
    const area = document.querySelector(category)
    // Two in a row, each row some 280 high.
    while (area.scrollHeight < 1000 * 270) {
      // Jumps to the end until the list is 270,000 pixels high: at 280 a row some 964 rows, or
      // about 1,930 cards.
      area.scrollTop = area.scrollHeight
      await new Promise((resolve) => setTimeout(resolve, 30))
    }
  }, category)
}

async function repeat(measure) {
  const results = []
  // One after another, since runs side by side would compete for the processor.
  for (let run = 0; run < runs; run++) results.push(await measure())
  return results
}

try {
  const state = await signIn()
  const starts = await repeat(() => coldStart(state))
  const flings = await repeat(() => flingHome(state))
  const { page, devtools } = await openHome(state, false)
  await page.goto(address)
  await openCategory(page, '女装')
  // The first visit brings the code of the pages that may follow.
  await visit(page)
  await page.waitForTimeout(3000)

  // Taken after a first visit, so that code and data loaded once don't count as growth.
  const before = await heap(devtools)
  const visits = await repeat(() => visit(page))
  // Goes on from the 7 measured visits to 50. The next 50 then show whether the heap still grows
  // once caches are filled.
  for (let more = runs; more < 50; more++) await visit(page)
  const after = await heap(devtools)
  for (let more = 0; more < 50; more++) await visit(page)
  const later = await heap(devtools)

  await loadLongList(page)
  const speeds = await repeat(() => page.evaluate(scroll, [category, 2000]))

  // Name, measured value and goal. The goals are only printed beside the results; more is better
  // for frames a second, less for the rest.
  const rows = [
    [
      'scripts and styles until the first goods card, kB gzip',
      median(starts.map((one) => one.kilobytes)),
      80,
    ],
    ['first goods card painted, cold cache, ms', median(starts.map((one) => one.painted)), 900],
    ['tap on a card until the goods page can be read, ms', median(visits.map((one) => one.opened)), 80],
    ['back until the grid can be read, ms', median(visits.map((one) => one.left)), 60],
    ['flinging the home feed from its top, frames a second', median(flings.map((one) => one.speed)), 54],
    ['its longest frame, ms', median(flings.map((one) => one.longest)), 50],
    ['scrolling 2,000 cards of a category, frames a second', median(speeds.map((one) => one.speed)), 58],
    ['heap kept after 50 visits to a goods page, kB', after - before, 600],
    ['heap added by 50 more visits, kB', later - after, 0],
  ]
  console.table(
    Object.fromEntries(rows.map(([name, value, goal]) => [name, { measured: Math.round(value), goal }])),
  )
} finally {
  await browser.close()
  // Open keep-alive connections would hold up `close`. The folder goes last, as the server reads
  // from it.
  server.httpServer.closeAllConnections()
  await server.close()
  await rm(folder, { recursive: true })
}
