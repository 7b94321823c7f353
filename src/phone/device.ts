// The device itself.
import { version } from '../../package.json'
import { askSheet, instantService, notHere, service, type Failure } from './standIn'

export interface Device {
  system: 'android' | 'ios'
  systemVersion: string
  brand: string
  model: string
  /** "wxwork" inside WeChat Work. */
  hostName: string
  packageName: string
  versionName: string
  versionCode: number
}

const unknown: Device = {
  system: 'android',
  systemVersion: '',
  brand: '',
  model: '',
  hostName: '',
  packageName: 'com.youzhan.app',
  versionName: version,
  versionCode: Number(version.replaceAll('.', '')),
}

function describe(): Device {
  const agent = navigator.userAgent
  const apple = /iPhone|iPad|Macintosh/.exec(agent)?.[0]
  const android = /Android ([\d.]+); ([^;)]+)/.exec(agent)
  return {
    ...unknown,
    system: apple ? 'ios' : 'android',
    systemVersion: (apple ? /OS (?:X )?([\d_]+)/.exec(agent)?.[1]?.replaceAll('_', '.') : android?.[1]) ?? '',
    brand: apple ? 'Apple' : 'Android',
    model: apple ?? android?.[2] ?? navigator.platform,
    hostName: /wxwork/i.test(agent) ? 'wxwork' : '',
  }
}

export const readDevice = service('readDevice', async (): Promise<Device> => describe(), unknown)

/**
 * Browsers let a copy begin only during a tap: a text that a server still has to send is handed over as a promise. An
 * empty one copies nothing.
 */
export const writeClipboard = service(
  'writeClipboard',
  async (text: string | Promise<string>): Promise<boolean> => {
    try {
      if (typeof text === 'string') await navigator.clipboard.writeText(text)
      else await navigator.clipboard.write([new ClipboardItem({ 'text/plain': asFile(text) })])
      return true
    } catch {
      const known = await text
      return !!known && copyBySelection(known)
    }
  },
  false,
)

/** An empty text must not take the place of what the user has copied before. */
function asFile(text: Promise<string>): Promise<Blob> {
  const file = text.then((known) => {
    if (!known) throw new Error('nothing to copy')
    return new Blob([known], { type: 'text/plain' })
  })
  file.catch(() => {}) // a browser that refuses the copy doesn't look at it
  return file
}

/** For pages on plain HTTP, where browsers have no clipboard. */
function copyBySelection(text: string): boolean {
  const field = document.body.appendChild(document.createElement('textarea'))
  field.value = text
  field.style.cssText = 'position:fixed;opacity:0'
  field.select()
  const copied = document.execCommand('copy')
  field.remove()
  return copied
}

/** How long a browser's own question may keep the page waiting. */
const patience = 5000

/** An empty text when refused. */
export const readClipboard = service(
  'readClipboard',
  async (): Promise<string> =>
    Promise.race([
      navigator.clipboard?.readText().catch(() => '') ?? '',
      new Promise<string>((resolve) => setTimeout(resolve, patience, '')),
    ]),
  '',
)

/** The short tick of a key. */
export const vibrate = instantService((): void => {
  navigator.vibrate?.(15)
})

/** In bytes. */
export const cacheSize = service(
  'cacheSize',
  async (): Promise<number> => (await navigator.storage?.estimate())?.usage ?? 0,
  0,
)

/** Empties the caches; the device store stays. */
export const clearCache = service(
  'clearCache',
  async (): Promise<void> => {
    if (!('caches' in window)) return
    await Promise.all((await caches.keys()).map((name) => caches.delete(name)))
  },
  undefined,
)

/** Only a package with this app's name and signer. */
export const installUpdate = service(
  'installUpdate',
  __LOCAL__
    ? (file: Blob): Promise<Failure> =>
        askSheet<Failure>({
          title: '安装新版本',
          lines: [['安装包', `${(file.size / 1024 / 1024).toFixed(1)} MB`]],
          outcomes: [
            ['安装成功', undefined],
            ['取消安装', '安装已取消'],
            ['签名不符', '安装包不是官方版本，已停止安装'],
          ],
        })
    : notHere('安装更新', ''),
  '',
  { leaves: true },
)

/** At the home tab. The history entry stays the app's own, so this counts as a reload, not as a launch from outside. */
export const restartApp = instantService((): void => {
  history.replaceState(history.state, '', location.pathname)
  location.reload()
})
