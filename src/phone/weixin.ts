// Sharing, mini programs and customer service chats.
import { openLink } from './apps'
import { readDevice, type Device } from './device'
import { report, settings } from './start'
import { notHere, askSheet, service, type Failure } from './standIn'

interface Shared {
  kind: 'text' | 'page' | 'picture' | 'card'
  title?: string
  text?: string
  /** For a card: what readers without programs open. */
  link?: string
  picture?: string | Blob
  /** For a card: the page in the platform's own program. */
  path?: string
}

const targets = {
  chat: '发送给微信好友',
  moments: '分享到微信朋友圈',
  favourites: '收藏到微信',
  qq: '发送给 QQ 好友',
}

/** True when the service confirms with "share:ok". */
export const shareTo = service(
  'shareTo',
  __LOCAL__
    ? (target: keyof typeof targets, what: Shared): Promise<boolean> =>
        askSheet({
          title: targets[target],
          picture: what.picture,
          lines: [...new Set([what.title ?? '', what.text ?? '']), ['页面', what.path], ['链接', what.link]],
          outcomes: [
            ['分享成功', true],
            ['取消分享', false],
          ],
        })
    : notHere('微信分享', false),
  false,
  { leaves: true },
)

/** What a program hands back to the app; "missing": not installed. */
type ProgramOutcome = 'wxpsuccess' | 'psuccess' | 'oksuccess' | 'missing' | undefined

function programName(program: string): string {
  const names: [id: string | undefined, name: string][] = [
    [settings.MiniProgramOriginalId, '柚栈小程序'],
    [settings.SiblingMiniProgramOriginalId, '柚栈精选小程序'],
    [settings.ChatMiniProgramOriginalId, '柚栈聊天小程序'],
    [settings.MeituanMiniProgramOriginalId, '美团小程序'],
    [settings.ElemeMiniProgramOriginalId, '饿了么小程序'],
    ['alipay', '支付宝小程序'],
    ['qq', 'QQ 小程序'],
  ]
  return names.find(([id]) => id === program)?.[1] ?? '微信小程序'
}

/** Other apps than WeChat open their programs by a link. */
export function programLink(program: string, page: string, system: Device['system']): string | undefined {
  if (program === 'qq') return `${settings.QQMiniProgramLink}?s=${encodeURIComponent(page)}`
  if (program !== 'alipay') return undefined
  const scheme = system === 'android' ? 'alipays' : 'alipay'
  return `${scheme}://platformapi/startapp?appId=${settings.AlipayMiniProgramAppId}&page=${page}`
}

/** Settles when the app is in front again. */
export const openMiniProgram = service(
  'openMiniProgram',
  __LOCAL__
    ? async (program: string, path?: string): Promise<ProgramOutcome> => {
        const outcome = await askSheet<ProgramOutcome>({
          title: programName(program),
          lines: [
            ['小程序', program],
            ['页面', path],
            ['链接', programLink(program, path ?? '', (await readDevice()).system)],
          ],
          outcomes: [
            ['付款成功，返回', 'wxpsuccess'],
            ['任务完成，返回', 'psuccess'],
            ['金币到手，返回', 'oksuccess'],
            ['直接返回', undefined],
            ['没有安装', 'missing'],
          ],
        })
        await report('Backstage/Program', { program, path, outcome })
        return outcome
      }
    : notHere('小程序', 'missing'),
  undefined,
  { leaves: true },
)

/** The platform's own mini program at a page that the app has, too; "missing" in a browser, where the app's does as well. */
export const openProgramPage = service(
  'openProgramPage',
  async (_path: string): Promise<ProgramOutcome> => 'missing',
  'missing',
)

export const openServiceChat = service(
  'openServiceChat',
  __LOCAL__
    ? (corpId: string, link: string): Promise<Failure> =>
        askSheet({
          title: '微信客服',
          lines: [
            ['企业', corpId],
            ['链接', link],
          ],
          outcomes: [
            ['聊完返回', undefined],
            ['打不开', '客服暂时无法接通'],
          ],
        })
    : (_corpId: string, link: string) => openLink(link),
  '',
  { leaves: true },
)
