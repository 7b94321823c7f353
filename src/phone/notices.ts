// Notices from the server and the app's own.
import type { Notice } from '@/api/backstage'
import { readKept, writeKept } from './kept'
import { keepPermission, keptPermissions } from './permission'
import { instantService, instead, service } from './standIn'

export type { Notice }

type Handler = (notice: Notice, tapped: boolean) => void

let handler: Handler | undefined
let channel: BroadcastChannel | undefined
let banners: Promise<typeof import('./sheets/banners') | undefined> | undefined

/** A banner that can't be drawn must not look like a failure of what it tells. */
function loadBanners() {
  banners ??= import('./sheets/banners').catch((error: unknown) => {
    console.error('banners', error)
    banners = undefined // the next notice tries again
    return undefined
  })
  return banners
}

/** For a notice that names no page. */
const noTarget = { session_id: '', page: '' }

/** `tapped`: in the phone's own list, while the app was away. */
export function arrive(notice: Notice, tapped = false): void {
  if (keptPermissions().notices !== 1) return
  const payload = { ...noTarget, ...notice.payload }
  handler?.({ ...notice, title: notice.title ?? '', payload }, tapped)
}

/** The client id stays the same on a device. */
function clientId(): string {
  const key = 'phonePushId'
  const id =
    readKept(key) ?? [...crypto.getRandomValues(new Uint32Array(4))].map((part) => part.toString(16)).join('')
  writeKept(key, id)
  return id
}

/**
 * Hands over each arrival and each tap once, to the latest `handle`; answers the push client id.
 * `ownSound` sets up the notice channel with the app's own sound, /static/sound/pushsound.mp3.
 */
export const startNotices = service(
  'startNotices',
  __LOCAL__
    ? async (handle: Handler, _ownSound: boolean): Promise<string | undefined> => {
        handler = handle
        if (!channel) {
          channel = new BroadcastChannel('notices')
          channel.onmessage = ({ data }: MessageEvent<Notice>) => arrive(data)
        }
        return clientId()
      }
    : instead('消息推送', async (handle: Handler) => void (handler = handle)),
  undefined,
)

export const showNotice = instantService((notice: Notice): void => {
  void loadBanners().then(async (loaded) => {
    if (await loaded?.showBanner(notice)) handler?.(notice, true)
  })
})

export const turnNotices = instantService((on: boolean): void => keepPermission('notices', on ? 1 : 0))

/** Removes all notices and the app icon's badge. */
export const clearNotices = instantService((): void => {
  void banners?.then((loaded) => loaded?.clearBanners())
})
