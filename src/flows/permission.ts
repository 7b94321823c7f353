// Asking for what only the user can allow: why it is needed, the system's question, the way to the settings.
import { ask, openDialog } from '@/framework/ask'
import { readStore, writeStore } from '@/framework/store'
import { openLink } from '@/phone/apps'
import { askPermission, openSettings, permissionState, type PermissionState } from '@/phone/permission'
import { globalData } from '@/utils/globalData'
import { showNone } from '@/utils/httpClient'

/** `memo`: 1 once granted, -1 after a refusal; it only picks the way of asking. */
const kinds = {
  camera: { memo: 'IsCAMERA', title: '相机和相册权限', refused: '请到我的设置中开启相机和相册权限' },
  album: { memo: 'IsCAMERA', title: '相机和相册权限', refused: '请到我的设置中开启相机和相册权限' },
  location: { memo: 'LOCATION', title: '位置权限', refused: '' },
  phone: { memo: 'CALLPHONE', title: '电话拨打权限', refused: '请设置应用拨打电话权限' },
}
type Kind = keyof typeof kinds

const dayAndHour = 25 * 3_600_000
const permissionNote = () => import('./PermissionNote.vue')

/**
 * True when the app may use it. `why` is the sentence that the user reads. Who refused the position is asked
 * again only after a day, unless he has just tapped something that needs it (`tapped`).
 */
export async function allowed(
  kind: Kind,
  why: string,
  { tapped = kind !== 'location' } = {},
): Promise<boolean> {
  // iOS asks by itself when the app uses the service.
  if (globalData.isIpx) return true
  const { memo, title, refused } = kinds[kind]
  let state = await permissionState(kind)
  if (state !== 1) {
    const before = readStore<number>(memo) === -1
    if (before && !tapped && !isLongAgo()) return false
    if (before && !(await ask(why, { title, ok: '去设置' }))) return false
    state = state === -1 ? await changeInSettings(kind) : await explainAndAsk(kind, title, why)
  }
  writeStore(memo, state === 1 ? 1 : -1)
  if (state === 1) return true
  if (kind === 'location') writeStore('LOCATIONTIME', Date.now())
  showNone(refused)
  return false
}

const isLongAgo = () => Date.now() - (readStore<number>('LOCATIONTIME') ?? Infinity) >= dayAndHour

async function changeInSettings(kind: Kind): Promise<PermissionState> {
  await openSettings('permissions')
  return permissionState(kind)
}

/** The reason stands above the page as long as the system's question is up. */
async function explainAndAsk(kind: Kind, title: string, why: string): Promise<PermissionState> {
  const answer = askPermission(kind)
  void openDialog(permissionNote, { title, why, until: answer })
  return answer
}

/** Calls a number. */
export async function dial(number: string): Promise<void> {
  if (await allowed('phone', '为了呼叫电话，请点确定允许使用电话拨打权限！')) await openLink(`tel:${number}`)
}
