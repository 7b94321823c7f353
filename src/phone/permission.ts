// What the user allows the app; the answers are kept like a phone keeps them.
import { readDevice } from './device'
import { readKept, writeKept } from './kept'
import { settings } from './start'
import { askSheet, service, showView } from './standIn'

export type Permission = 'camera' | 'location' | 'phone' | 'album' | 'notices'
/** Granted, not granted, refused for good. */
export type PermissionState = 1 | 0 | -1

export const permissionNames: Record<Permission, string> = {
  camera: '相机',
  location: '位置信息',
  phone: '拨打电话',
  album: '相册',
  notices: '通知',
}

const storeKey = 'phonePermissions'

export function keptPermissions(): Record<Permission, PermissionState> {
  const first = { camera: 0, location: 0, phone: 0, album: 0, notices: 1 } as const
  try {
    return { ...first, ...JSON.parse(readKept(storeKey) ?? '{}') }
  } catch {
    return first
  }
}

export function keepPermission(name: Permission, state: PermissionState): void {
  writeKept(storeKey, JSON.stringify({ ...keptPermissions(), [name]: state }))
}

export const permissionState = service(
  'permissionState',
  async (name: Permission): Promise<PermissionState> => keptPermissions()[name],
  0,
)

/** iOS answers 1: it asks by itself when the app uses the service. */
export const askPermission = service(
  'askPermission',
  async (name: Permission): Promise<PermissionState> => {
    const kept = keptPermissions()[name]
    if (kept !== 0) return kept
    if ((await readDevice()).system === 'ios') return 1
    if (!__LOCAL__) {
      keepPermission(name, 1) // the browser asks by itself, too
      return 1
    }
    const answer = await askSheet<PermissionState>({
      title: '权限申请',
      lines: [`允许“柚栈”使用${permissionNames[name]}吗？`],
      outcomes: [
        ['允许', 1],
        ['拒绝', 0],
        ['拒绝且不再询问', -1],
      ],
    })
    keepPermission(name, answer)
    return answer
  },
  0,
)

/** Settles when the user is back. */
export const openSettings = service(
  'openSettings',
  __LOCAL__
    ? (page: 'permissions' | 'notices'): Promise<void> =>
        showView(() => import('./sheets/PermissionSettings.vue'), { page }, { answer: undefined })
    : async () => void (await settings.explain?.('请在浏览器的网站设置中更改权限')),
  undefined,
  { leaves: true },
)
