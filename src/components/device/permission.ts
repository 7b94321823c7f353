// Asking for what only the user can allow: why it is needed, the system's question, the way to the settings.
import { ask, openDialog } from '@/framework/ask'
import { readStore, writeStore } from '@/framework/store'
import { openLink } from '@/phone/apps'
import { askPermission, openSettings, permissionState, type PermissionState } from '@/phone/permission'
import { globalData } from '@/utils/globalData'
import { showNone } from '@/framework/toast'

const granted = 1
const refusedForGood = -1
/** The memo of any refusal. */
const refusal = -1

const pictures = {
  memo: 'IsCAMERA',
  title: '相机和相册权限',
  settings: '设置相机权限',
  refused: '请到我的设置中开启相机和相册权限',
} as const
/**
 * `memo` is the storage key of the last answer, `settings` the label of the button that opens the system's
 * settings, and `refused` the toast when the system won't ask again.
 */
const kinds = {
  camera: pictures,
  album: { memo: 'IsCAMERA', title: '需要下列权限才可以正常保存', settings: '前往开启', refused: '' },
  location: { memo: 'LOCATION', title: '位置请求权限', settings: '我去设置', refused: '' },
  phone: { memo: 'CALLPHONE', title: '电话拨打权限', settings: '确定', refused: '请设置应用拨打电话权限' },
  /** The camera without the album. */
  scanner: {
    memo: 'IsCAMERA',
    title: '摄像头权限',
    settings: '去设置',
    refused: '请到设置中打开摄像头权限',
  },
} as const
type Kind = keyof typeof kinds

const permissionOf = (kind: Kind) => (kind === 'scanner' ? 'camera' : kind)

const permissionNote = () => import('./PermissionNote.vue')

/**
 * True when the app may use it. `why` is the sentence that the user reads. Pages ask for the position by
 * themselves, so a refusal holds for a day, unless the user has `tapped` something that needs it.
 */
export async function allowed(
  kind: Kind,
  why: string,
  {
    tapped = kind !== 'location',
    settings = kinds[kind].settings,
  }: { tapped?: boolean; settings?: string } = {},
): Promise<boolean> {
  // iOS asks by itself when the app uses the service.
  if (globalData.isIOS) return true
  let state = await permissionState(permissionOf(kind))
  if (state !== granted) {
    if (!tapped && refusedLately(kind)) return false
    state =
      state === refusedForGood ? await changeInSettings(kind, why, settings) : await explainAndAsk(kind, why)
  }
  writeStore(kinds[kind].memo, state === granted ? granted : refusal)
  if (state !== granted && kind === 'location') writeStore('LOCATIONTIME', Date.now())
  return state === granted
}

/** More than 24 whole hours must have passed. */
const patience = 25 * 3_600_000

const refusedLately = (kind: Kind) =>
  readStore(kinds[kind].memo) === refusal && Date.now() - (readStore('LOCATIONTIME') ?? Infinity) < patience

async function changeInSettings(kind: Kind, why: string, settings: string): Promise<PermissionState> {
  const { title } = kinds[kind]
  if (!(await ask(why, { title, ok: settings }))) return refusedForGood
  await openSettings('permissions')
  return permissionState(permissionOf(kind))
}

/** The explanation is shown while the system's prompt is open. */
async function explainAndAsk(kind: Kind, why: string): Promise<PermissionState> {
  const { title, refused } = kinds[kind]
  const answer = askPermission(permissionOf(kind))
  void openDialog(permissionNote, { title, why, until: answer })
  if ((await answer) === refusedForGood) showNone(refused)
  return answer
}

/** Calls a number. */
export async function dial(number: string): Promise<void> {
  if (await allowed('phone', '为了呼叫电话，请点确定允许使用电话拨打权限！')) await openLink(`tel:${number}`)
}
