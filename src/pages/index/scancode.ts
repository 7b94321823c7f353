// The scanner of the home tab, and what it does with the text of a code.
import { allowed } from '@/flows/permission'
import { visitMiniProgram } from '@/flows/miniProgram'
import { redeemCode } from '@/flows/redeemCode'
import { getQuery, openPage, readLink } from '@/framework/navigation'
import { readRecord } from '@/framework/page'
import { addFriend, joinGroup } from '@/phone/chat'
import { scanCode } from '@/phone/scanner'
import { config } from '@/utils/config'
import { showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'

const why =
  '为了扫描商品二维码，收款码，车主码，WIFI码，宠物码等识别二维码及访问相册中的二维码，为了更好的服务您，请先允许打开相机和访问相册权限！'

export async function scancode(): Promise<void> {
  if (!(await allowed('camera', why))) return
  const text = await scanCode('qr')
  if (text) await scancodesus(text)
}

/** A code of the chat service: a person, or a group. */
interface ChatCode {
  subType: string
  data?: { group_id?: string; user_id?: string }
}

async function openChatCode(text: string) {
  const { subType, data } = readRecord<ChatCode>(text) ?? {}
  if (subType === 'groupInfo' && data?.group_id) {
    const failure = await joinGroup(data.group_id, [session.user.ImUid])
    if (failure !== undefined) return showNone(failure || '请求加群失败')
    openPage('pagesChat/chat/index', { conversation_id: data.group_id })
  } else if (data?.user_id) {
    const failure = await addFriend(data.user_id, '扫码添加好友')
    if (failure === '已经是好友') openPage('pagesChat/chat/index', { user_id: data.user_id })
    else showNone(failure === undefined ? '已提交好友申请' : failure || '请求加好友失败')
  }
}

function openInvitation(text: string) {
  const { type, data } = getQuery(text)
  if (text.includes('pagesChat/join/join')) openPage('pagesChat/join/join', { type, data })
}

/** The app's own pages; stores are shown by the mini program, the download page only there. */
function openLink(text: string) {
  // Some codes name the page right behind the host, without "#".
  const link = readLink(text) ?? readLink(text.replace(/^https?:\/\/[^/]+/i, ''))
  if (link?.route === 'pagesCommission/userindex/index')
    void visitMiniProgram(`/${link.route}?mid=${link.query.mid}`)
  else if (link?.route === 'pagesCell/index/down') showNone('请用微信扫码打开')
  else if (link) openPage(link.route, link.query)
}

/** Whatever else: the code of an order that a buyer shows at the store. */
const redeem = async (text: string) => showNone(await redeemCode(text))

/** The first that fits the text opens it. */
const kinds: [fits: (text: string) => boolean, open: (text: string) => unknown][] = [
  [(text) => text.includes('"subType"'), openChatCode],
  [(text) => text.includes('joingroup'), openInvitation],
  [(text) => config.PlatformWebHosts.some((host) => text.includes(host)), openLink],
  [() => true, redeem],
]

export const scancodesus = async (text: string): Promise<void> =>
  void (await kinds.find(([fits]) => fits(text))![1](text))
