// The three invitations: their texts, and the pages that their codes, shares and links lead to.
import { InvitationKind } from '@/api/invitations'
import { EntryFee } from '@/api/onboarding'
import { linkToProgram } from '@/components/links/linkToProgram'
import { shareAt, webLink } from '@/components/links/share'
import { shareTo } from '@/phone/weixin'
import { publicName } from '@/rules/member'
import { inviteCode } from '@/rules/inviteCode'
import { config } from '@/utils/config'
import { fz } from '@/utils/clipboard'
import { session } from '@/utils/session'

interface Invitation {
  title: string
  heading: string
  button: string
  section: string
  lead: string
  steps: string[]
  /** The last line; `official`: the posters carry a code of the official account. */
  outcome: (official: boolean) => string
  /**
   * These are functions because the invitations are built once, when the module loads. The
   * member's id and name are read from the session at each call.
   */
  pageLink: () => string
  share: () => Promise<unknown>
  copy: () => Promise<unknown>
}

const downloadLink = () => webLink('pagesCell/index/down', { sid: session.user.Id })

const shareDownload = (target: 'chat' | 'card', title: string, image = '/static/banner/kdshare.jpg') =>
  shareAt(target, { route: 'pagesCell/index/down', query: { sid: session.user.Id }, title, image })

/** Copies a link to this page of the mini program, and offers it to a WeChat chat. */
async function copyProgramLink(path: string) {
  // The link is made once and used twice: the pending promise goes to the clipboard helper, and
  // its result is awaited again below for the chat. For member 123 the query is `tshop=1&sid=123`.
  const making = linkToProgram({ path, query: `tshop=1&sid=${session.user.Id}` }, '请稍等')
  // An empty link is passed on as it is, so the sales text is never built around a missing
  // address.
  const offer = (link: string) =>
    link && `点击加入店长：\n${link}\n\n寄快递5元起，充话费95折，充电费95折，充完还送消费补贴/鸡蛋`
  await fz(making.then(offer), '链接复制成功')
  const link = await making
  // Without a link there is nothing to send, and where sharing is missing the copied text has to
  // do.
  if (!link || shareTo.missing) return
  const text = `柚栈加入店长链接：${link}\n\n注册好，点击下方链接下载柚栈：\n${config.AppMarketLink}`
  await shareTo('chat', { kind: 'text', text })
}

const manager: Invitation = {
  title: '柚栈邀请函',
  heading: '邀请店长海报',
  button: '邀请好友',
  section: '邀请店长',
  lead: '邀请店长步骤:',
  steps: ['打开首页点击：邀请海报', '邀请好友/扫码海报/复制链接'],
  // A code of the official account makes the scanner follow it first, so the closing line explains
  // that step instead of the reward.
  outcome: (official) =>
    official ? '扫描二维码关注公众号，然后点击下载链接！' : '成功加入店长，即成功获得奖励',
  pageLink: downloadLink,
  share: () =>
    shareDownload(
      'chat',
      `${publicName(session.user)}邀请您来做创业，邀请码：${inviteCode(session.user.Id)}`,
    ),
  copy: () => copyProgramLink('pagesMember/joinshop/index'),
}

const selling: Invitation = {
  title: '带货邀请函',
  heading: '邀请带货海报',
  button: '邀请带货',
  section: '邀请奖励',
  lead: '成为带货达人要求',
  steps: ['通过带货专区采购商品参与带货', '然后支付相应数量商品成本费用上架销售'],
  // Empty text: this invitation has no closing line, with or without the official account.
  outcome: () => '',
  pageLink: downloadLink,
  // Shared as a card, whereas the other two invitations go to a chat.
  share: () => shareDownload('card', `${publicName(session.user)}邀请您一起带货赚钱，天天秒天天赚！`),
  copy: () => fz(`${downloadLink()}，寄快递5折，充话费95折，充电费95折，充完还送消费补贴`, '链接复制成功'),
}

const merchant: Invitation = {
  title: '商家入驻邀请函',
  heading: '邀请开店海报',
  button: '邀请开店',
  section: '邀请开店',
  lead: '邀请开店步骤:',
  steps: ['打开商家中心后台：邀请开店', '邀请开店/扫码海报/复制链接'],
  outcome: () => '开通店铺即成功获得奖励',
  // Here the poster's code leads straight to the shop's entry form. The share below still sends
  // people to the download page, so the two targets differ on purpose of use: a change to one does
  // not reach the other.
  pageLink: () => webLink('pagesMemberShop/join/index', { tshop: EntryFee.free, sid: session.user.Id }),
  share() {
    // Prefers the certified name, and falls back to the public one for a member without it.
    const title = `${session.user.RealName || publicName(session.user)}邀请您来开店，开启您的店铺顾客无限裂变！`
    return shareDownload('chat', title, '/static/banner/shopshare.jpg')
  },
  copy: () => copyProgramLink('pagesMemberShop/join/index'),
}

/** Any unknown `id` is the merchant invitation. */
export const invitationOf = (id: string) =>
  id === InvitationKind.manager ? manager : id === InvitationKind.selling ? selling : merchant
