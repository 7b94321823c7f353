// The scanner of the home tab, and what it does with the text of a code.
import { allowed } from '@/flows/device/permission'
import { visitMiniProgram } from '@/flows/links/miniProgram'
import { redeemCode } from '@/flows/orders/redeemCode'
import { writeQuery } from '@/framework/address'
import { openPage } from '@/framework/navigation'
import { readRecord } from '@/framework/page'
import { addFriend, joinGroup } from '@/phone/chat'
import { scanCode } from '@/phone/scanner'
import { showNone } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { isPlatformLink, readScannedLink } from './scannedLink'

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
  const link = readScannedLink(text)
  if (link?.route === 'pagesChat/join/join')
    openPage(link.route, { type: link.query.type, data: link.query.data })
}

/** Only these four pages can be scanned, each with its one key; any other link does nothing. */
function openPlatformLink(text: string) {
  const link = readScannedLink(text)
  const { mid, sid } = link?.query ?? {}
  switch (link?.route) {
    case 'pagesMemberShop/paycode/payment':
      return openPage(link.route, { mid })
    case 'pagesCommission/userindex/index':
      return visitMiniProgram(`/${link.route}${writeQuery({ mid })}`)
    case 'pagesMemberShop/index/index':
      return openPage(link.route, { sid })
    case 'pagesCell/index/down':
      return showNone('请用微信扫码打开')
  }
}

/** Any other text is taken as the verification code that a buyer shows at the store. */
const redeem = async (text: string) => showNone(await redeemCode(text))

/** The first entry that matches the text handles it. */
const kinds: [fits: (text: string) => boolean, open: (text: string) => unknown][] = [
  [(text) => text.includes('"subType"'), openChatCode],
  [(text) => text.includes('joingroup'), openInvitation],
  [isPlatformLink, openPlatformLink],
  [() => true, redeem],
]

export const scancodesus = async (text: string): Promise<void> =>
  void (await kinds.find(([fits]) => fits(text))![1](text))
