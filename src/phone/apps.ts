// Other apps of the phone.
import { report } from './start'
import { askForTap, askSheet, instantService, service, type Failure } from './standIn'

const unsafe = /^(javascript|data|blob|file|vbscript):/i

/** Only during a tap, not after a pause or an answer of the server: then a button asks for a new one. */
async function openWindow(address: string) {
  // With `noopener` as a feature it would not tell whether it opened.
  const open = () => {
    const opened = window.open(address, '_blank')
    if (opened) opened.opener = null
    return !!opened
  }
  if (open()) return
  if ((await askForTap('打开网页', '打开')) && !open()) location.assign(address)
}

/**
 * A web address, `tel:`, `market:` or the scheme of another app. `inPlace` takes the app's own window, for pages that
 * lead out of the browser anyway: that needs no tap.
 */
export const openLink = service(
  'openLink',
  async (link: string, { inPlace = false } = {}): Promise<Failure> => {
    const address = link.trim()
    if (unsafe.test(address) || !/^[a-z][\w+.-]*:/i.test(address)) return '无法打开这个链接'
    if (address.startsWith('tel:') && /Android|iPhone/.test(navigator.userAgent)) {
      location.href = address
      return undefined
    }
    if (!/^https?:/i.test(address)) return openOtherApp(address)
    if (inPlace) location.assign(address)
    else await openWindow(address)
    return undefined
  },
  '',
)

/** The apps with a mini program of the platform, by their scheme. */
const taskPrograms: Record<string, string> = { snssdk2329: 'douyin', baiduboxapp: 'baidu' }

async function askAboutApp(address: string): Promise<Failure> {
  const program = taskPrograms[address.replace(/:.*/, '')]
  const outcomes: [string, Failure][] = [
    ['已打开，返回', undefined],
    ['没有安装', 'No Activity found to handle Intent'],
  ]
  if (program) outcomes.unshift(['任务完成，返回', 'psuccess'])
  const outcome = await askSheet({ title: '打开其他应用', lines: [address], outcomes })
  if (!program || outcome !== 'psuccess') return outcome
  await report('Backstage/Program', { program, path: address.slice(address.indexOf('pages/')), outcome })
  return undefined
}

const openOtherApp = service(
  'openOtherApp',
  __LOCAL__
    ? (address: string): Promise<Failure> =>
        address.startsWith('tel:')
          ? askSheet<Failure>({
              title: '拨打电话',
              lines: [address.slice(4)],
              outcomes: [['挂断，返回', undefined]],
            })
          : askAboutApp(address)
    : async (address: string) => void location.assign(address),
  '',
  { leaves: true },
)

export const isInstalled = service(
  'isInstalled',
  async (_app: 'weixin' | 'meeting'): Promise<boolean> => true,
  false,
)

const meetingApp = 'wemeet://'

/** Inside WeChat Work `id` counts, else `link` starts the meeting app; without one it just opens, for a copied number. */
export const startMeeting = service(
  'startMeeting',
  __LOCAL__
    ? (id: string, link: string): Promise<Failure> =>
        askSheet<Failure>({
          title: '会议',
          lines: [
            ['会议号', id],
            ['链接', link],
          ],
          outcomes: [
            ['已参会，返回', undefined],
            ['进不去', '会议暂时无法加入'],
          ],
        })
    : (_id: string, link: string) => openLink(link || meetingApp),
  '',
  { leaves: true },
)

/** The `yoshop://` link that brought the app to the front, once. A browser takes it from `?link=`. */
export const takeLink = instantService((): string => {
  const address = new URL(location.href)
  const link = address.searchParams.get('link')
  if (link === null) return ''
  // Left in the address, it would open its page again at each reload.
  address.searchParams.delete('link')
  history.replaceState(history.state, '', address)
  return link
})
