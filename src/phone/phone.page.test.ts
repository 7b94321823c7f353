/*
 * Runs the phone services in a real browser page and checks what a user or a calling page would
 * notice: buttons, banners, pixels, camera tracks and sound. Sheets and the scanner are started
 * without waiting, operated through the page, and only then awaited, because they settle after the
 * tap. Pictures, film and sound clips are made on the spot, so their right results are known
 * beforehand. `events` is shared by the tests and records backend reports and `resume` in the
 * order in which they happen.
 */
import { toCanvas, toDataURL } from 'qrcode'
import { beforeEach, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { calls, next } from '~test/phone'
import { toGcj02 } from './coordinates'
import { startNotices, showNotice, type Notice } from './notices'
import { pay, type WeixinOrder } from './payment'
import { cropPicture, photoWithoutPlace } from './redraw'
import { openScanner, readCode } from './scanner'
import { playSound } from './sound'
import { startPhone } from './start'
import { openMiniProgram } from './weixin'

/**
 * `exact` keeps a short name from also matching a longer one that contains it.
 */
const tap = (name: string) => page.getByRole('button', { name, exact: true }).click()

const order: WeixinOrder = {
  appid: 'wx1',
  noncestr: 'n',
  package: 'Sign=WXPay',
  partnerid: '16',
  prepayid: 'wx20',
  timestamp: '1',
  sign: 's',
}

/**
 * The listener stays for the whole run and pushes into this one array, so it is emptied in place
 * before each test.
 */
const events: string[] = []
document.addEventListener('resume', () => events.push('resume'))

// An empty store also brings the permissions back to their first values, where notices are
// allowed; `arrive` drops notices otherwise.
beforeEach(() => {
  events.length = 0
  localStorage.clear()
})

type Reported = { Result: boolean } | undefined

/**
 * The path is noted before the reply is asked for, so a report that fails still shows up in
 * `events`.
 */
const answers = (reply: () => Reported | Promise<Reported>) =>
  startPhone({
    report: async (path) => {
      events.push(path)
      return reply()
    },
  })

// The last row would be accepted by the backend, yet must fail without any report: the missing
// path proves that giving up never gets that far.
test.each([
  ['支付成功', () => ({ Result: true }), 'paid', ['Backstage/Paid', 'resume']],
  ['支付成功', () => ({ Result: false }), 'failed', ['Backstage/Paid', 'resume']],
  ['支付成功', () => Promise.reject(new Error('gone')), 'failed', ['Backstage/Paid', 'resume']],
  ['放弃支付', () => ({ Result: true }), 'failed', ['resume']],
])('a payment that ends with %s, case %#', async (button, reply, outcome, happened) => {
  answers(reply)
  const paid = pay(order)
  await tap(button)
  expect(await paid).toBe(outcome)
  expect(events).toEqual(happened)
  expect(document.querySelector('[role=dialog]')).toBeNull()
})

test('a test settles calls in their order, without a sheet', async () => {
  // Answers are used up in the order they are queued: the first call gets 'psuccess', the second
  // `undefined`.
  next(openMiniProgram, 'psuccess', 50)
  next(openMiniProgram, undefined)
  expect(await openMiniProgram('gh_own', '/a')).toBe('psuccess')
  expect(await openMiniProgram('gh_own')).toBeUndefined()
  expect(calls(openMiniProgram)).toEqual([['gh_own', '/a'], ['gh_own']])
})

test('a notice is handed over once when it arrives and once when it is tapped', async () => {
  const notice: Notice = {
    title: '您有新的订单',
    content: '请发货',
    payload: { session_id: '100001', page: '/a' },
  }
  const heard: [string, boolean][] = []
  // The name tells the two registrations apart. Only an arrival shows a banner; showing one on a
  // tap as well would leave a banner behind and break the last check.
  const handle = (name: string) => (given: Notice, tapped: boolean) => {
    heard.push([name, tapped])
    if (!tapped) showNotice(given)
  }
  // The second start replaces the handler but keeps the open channel, and reads the same client id
  // back from the store.
  const client = await startNotices(handle('launch'), false)
  expect(await startNotices(handle('sign-in'), false)).toBe(client)

  // A channel object doesn't receive its own messages, so the notice is sent through a second one
  // of the same name.
  new BroadcastChannel('notices').postMessage(notice)
  const banner = page.getByText('请发货')
  await expect.element(banner).toBeVisible()
  // Here and at once, since it goes by itself: what lies in its middle takes the tap.
  const { x, y, width, height } = banner.element().getBoundingClientRect()
  ;(document.elementFromPoint(x + width / 2, y + height / 2) as HTMLElement).click()
  await expect.poll(() => heard).toHaveLength(2)
  // One entry of each kind, both from the later handler; a channel opened twice would add a second
  // arrival.
  expect(heard).toEqual([
    ['sign-in', false],
    ['sign-in', true],
  ])
  await expect.element(page.getByText('请发货')).not.toBeInTheDocument()
})

/** Red with a green middle. */
async function striped(width: number, height: number): Promise<File> {
  const canvas = Object.assign(document.createElement('canvas'), { width, height })
  const brush = canvas.getContext('2d')!
  brush.fillStyle = '#f00'
  brush.fillRect(0, 0, width, height)
  brush.fillStyle = '#0f0'
  // A square as high as the picture: at 900 by 300 it covers x from 300 to 600.
  brush.fillRect((width - height) / 2, 0, height, height)
  return new File([await new Promise<Blob>((done) => canvas.toBlob((blob) => done(blob!)))], 'a.b.png')
}

test('a cut picture has the asked size and shows the middle', async () => {
  // The scale is the larger of 400/900 and 400/300, so the picture is drawn 1200 by 400 and starts
  // at -400. The green square then fills the cut exactly.
  const cut = await cropPicture(await striped(900, 300), { width: 400, height: 400 })
  const picture = await createImageBitmap(cut)
  expect([cut.name, cut.type, picture.width, picture.height]).toEqual(['a.b.jpg', 'image/jpeg', 400, 400])
  const brush = new OffscreenCanvas(400, 400).getContext('2d')!
  brush.drawImage(picture, 0, 0)
  // Close to both edges, but a few pixels inside, where smoothing doesn't mix in red; the bounds
  // are loose because JPEG alters colours.
  for (const x of [8, 200, 391]) {
    const [red, green] = brush.getImageData(x, 200, 1, 1).data
    expect(red! < 60 && green! > 200, `at ${x}`).toBe(true)
  }
})

/** As a phone that is held upright saves it: lying on its side, with the turn and more about it in front. */
async function photo(): Promise<Blob> {
  const canvas = Object.assign(document.createElement('canvas'), { width: 60, height: 40 })
  const jpeg = await new Promise<Blob>((done) => canvas.toBlob((blob) => done(blob!), 'image/jpeg'))
  const turn = [1, 0, 0x12, 1, 3, 0, 1, 0, 0, 0, 6, 0, 0, 0, 0, 0, 0, 0]
  // The 34 counts its own two bytes, the 14 of the text and the 18 of `turn`; it has to change
  // along with them.
  const about = [0xff, 0xe1, 0, 34, ...new TextEncoder().encode('Exif\0\0II*\0\b\0\0\0'), ...turn]
  // The first two bytes mark the start of a JPEG and must stay in front.
  return new Blob([jpeg.slice(0, 2), new Uint8Array(about), jpeg.slice(2)], { type: 'image/jpeg' })
}

test('a photo for others keeps its turn and loses what the camera wrote into it', async () => {
  const file = await photo()
  // Without this check, the one below could pass on a photo that never held the text.
  expect(await file.text()).toContain('Exif')
  const drawn = (await photoWithoutPlace(file))!
  expect(await drawn.text()).not.toContain('Exif')
  const { width, height } = await createImageBitmap(drawn)
  // The pixels are stored as 60 by 40, so swapped sides show that the turn was applied to the
  // drawing itself.
  expect([width, height]).toEqual([40, 60])
  // A format that this browser can't draw would keep it.
  expect(await photoWithoutPlace(new Blob(['heic'], { type: 'image/heic' }))).toBeUndefined()
})

test('a QR code is read back from a picture, also from a large one', async () => {
  const text = 'https://example.com/#/pagesOrder/goods/goods?id=88&name=柚子'
  for (const width of [250, 3000]) {
    // `fetch` also reads data URLs, which makes it a short way to a Blob.
    const picture = await (await fetch(await toDataURL(text, { width }))).blob()
    expect(await readCode(picture)).toBe(text)
  }
  expect(await readCode(await striped(300, 100))).toBeUndefined()
})

test('a browser without a reader of its own reads the code in the camera’s film; a refused camera is named', async () => {
  // Hides the browser's own reader even where there is one, so that the other way of reading is
  // tested.
  vi.stubGlobal('BarcodeDetector', undefined)
  const camera = vi.spyOn(navigator.mediaDevices, 'getUserMedia')
  // Holds for one call only; the second scanner gets the film instead.
  camera.mockRejectedValueOnce(new DOMException('', 'NotAllowedError'))
  const refused = openScanner('qr')
  await expect.element(page.getByText('没有使用相机的权限')).toBeVisible()
  await tap('取消')
  expect(await refused).toBeUndefined()

  const screen = await toCanvas('car-1', { width: 300 })
  const film = screen.captureStream(10)
  // A captured canvas yields a frame only when something is drawn on it. One pixel in the blank
  // margin is enough and leaves the code readable.
  const redrawing = setInterval(() => screen.getContext('2d')!.fillRect(0, 0, 1, 1), 50)
  camera.mockResolvedValueOnce(film)
  expect(await openScanner('qr')).toBe('car-1')
  clearInterval(redrawing)
  // The scanner must stop the track after reading, or the camera would stay on.
  expect(film.getTracks().map(({ readyState }) => readyState)).toEqual(['ended'])
  vi.unstubAllGlobals()
  camera.mockRestore()
})

/** Silence. */
function clip(seconds: number): string {
  // One byte per sample at 8000 samples a second: `clip(0.1)` has 800 bytes of sound behind the 44
  // of the header.
  const size = seconds * 8000
  const bytes = new DataView(new ArrayBuffer(44 + size))
  const write = (at: number, text: string) =>
    [...text].forEach((c, i) => bytes.setUint8(at + i, c.charCodeAt(0)))
  write(0, 'RIFF')
  // The size of all that follows this field: the whole file less its first 8 bytes.
  bytes.setUint32(4, 36 + size, true)
  write(8, 'WAVEfmt ')
  for (const [at, value] of [
    [16, 16],
    [24, 8000],
    [28, 8000],
  ] as const)
    bytes.setUint32(at, value, true)
  for (const [at, value] of [
    [20, 1],
    [22, 1],
    [32, 1],
    [34, 8],
  ] as const)
    bytes.setUint16(at, value, true)
  write(36, 'data')
  bytes.setUint32(40, size, true)
  // Samples of 8 bits are unsigned, so silence is the midpoint 128, not 0.
  for (let at = 44; at < 44 + size; at++) bytes.setUint8(at, 128)
  return URL.createObjectURL(new Blob([bytes], { type: 'audio/wav' }))
}

test('the latest sound wins, and the earlier one says that it was not heard', async () => {
  document.body.append(Object.assign(document.createElement('button'), { textContent: '开始' }))
  await tap('开始') // browsers are silent before the first tap
  // Not awaited: its ten seconds must still be running when the next sound starts.
  const earlier = playSound([clip(5), clip(5)])
  expect(await playSound([clip(0.1), clip(0.1)])).toBe(true)
  expect(await earlier).toBe(false)
})

test('positions of the satellites move onto the map', () => {
  const { latitude, longitude } = toGcj02({ latitude: 31.1774276, longitude: 121.5272106 })
  // Five digits allow an error of 0.000005 degrees, about half a metre, while the shift itself is
  // some 0.002 degrees south and 0.004 east.
  expect(latitude).toBeCloseTo(31.175304, 5)
  expect(longitude).toBeCloseTo(121.531542, 5)
})
