// Notices from the server and the app's own.
import type { Notice } from '@/api/backstage'
import { keepPermission, keptPermissions } from './permission'
import { instantService, service } from './standIn'

export type { Notice }

type Handler = (notice: Notice, tapped: boolean) => void

let handler: Handler | undefined
let channel: BroadcastChannel | undefined
let banners: Promise<typeof import('./sheets/banners')> | undefined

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
    localStorage.getItem(key) ??
    [...crypto.getRandomValues(new Uint32Array(4))].map((part) => part.toString(16)).join('')
  localStorage.setItem(key, id)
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
    : async (handle: Handler) => void (handler = handle),
  undefined,
)

export const showNotice = instantService((notice: Notice): void => {
  banners ??= import('./sheets/banners')
  void banners.then(async ({ showBanner }) => {
    if (await showBanner(notice)) handler?.(notice, true)
  })
})

export const turnNotices = instantService((on: boolean): void => keepPermission('notices', on ? 1 : 0))

/** Removes all notices and the app icon's badge. */
export const clearNotices = instantService((): void => {
  void banners?.then(({ clearBanners }) => clearBanners())
})
