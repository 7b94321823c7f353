// The scanner of the home tab, and what it does with the text of a code.
import { CardOf } from '@/api/invitations'
import { MerchantType } from '@/api/merchant'
import { befriend, enterGroup } from '@/components/chat/joinChat'
import { allowed } from '@/components/device/permission'
import { visitPage } from '@/components/links/miniProgram'
import { redeemCode } from '@/components/orders/redeemCode'
import { knownCode } from '@/framework/codes'
import { openPage } from '@/framework/navigation'
import { readRecord } from '@/rules/json'
import { openScanner } from '@/phone/scanner'
import { showNone } from '@/framework/toast'
import { isPlatformLink, readScannedLink } from './scannedLink'

const why =
  '为了扫描商品二维码，收款码，车主码，WIFI码，宠物码等识别二维码及访问相册中的二维码，为了更好的服务您，请先允许打开相机和访问相册权限！'

export async function scancode(): Promise<void> {
  if (!(await allowed('camera', why))) return
  const text = await openScanner('qr')
  if (text) await openScannedCode(text)
}

/** A code of the chat service: a person, or a group. */
interface ChatCode {
  subType: string
  data?: { group_id?: string; user_id?: string }
}

async function openChatCode(text: string) {
  const { subType, data } = readRecord<ChatCode>(text) ?? {}
  if (subType === 'groupInfo' && data?.group_id) await enterGroup(data.group_id)
  else if (data?.user_id) await befriend(data.user_id)
}

function openInvitation(text: string) {
  const link = readScannedLink(text)
  if (link?.route === 'pagesChat/join/join')
    openPage(link.route, { type: knownCode(CardOf, link.query.type), data: link.query.data })
}

/** Only these four pages can be scanned, each with its own keys; any other link does nothing. */
function openPlatformLink(text: string) {
  const link = readScannedLink(text)
  const { mid, mtype, sid, sn } = link?.query ?? {}
  switch (link?.route) {
    case 'pagesMemberShop/paycode/payment':
      return openPage(link.route, { mid })
    case 'pagesCommission/userindex/index':
      return visitPage(link.route, { mid, mtype: knownCode(MerchantType, mtype), sn })
    case 'pagesMemberShop/index/index':
      return openPage(link.route, { sid })
    case 'pagesCell/index/down':
      return showNone('请用微信扫码打开')
  }
}

/** The first entry that matches the text handles it. */
const kinds: [fits: (text: string) => boolean, open: (text: string) => unknown][] = [
  // The link of a business card holds such JSON too, in its query.
  [(text) => text.includes('"subType"') && !!readRecord(text), openChatCode],
  [(text) => text.includes('joingroup'), openInvitation],
  [isPlatformLink, openPlatformLink],
  // Any other text is taken as the verification code that a buyer shows at the store.
  [() => true, redeemCode],
]

export const openScannedCode = async (text: string): Promise<void> =>
  void (await kinds.find(([fits]) => fits(text))![1](text))
