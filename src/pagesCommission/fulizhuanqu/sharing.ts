// The welfare zone's invitations, and its contacts in WeChat Work.
import { visitPage } from '@/components/links/miniProgram'
import { linkToProgram } from '@/components/links/linkToProgram'
import { shareAt } from '@/components/links/share'
import { copyOffIos, shareShop } from '@/components/tasks/shopSharing'
import { ask } from '@/framework/ask'
import { showNone } from '@/framework/toast'
import { shareTo } from '@/phone/weixin'
import { publicName } from '@/rules/member'
import { inviteCode } from '@/rules/inviteCode'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { submit } from '@/utils/httpClient'
import { fz } from '@/utils/clipboard'
import { session } from '@/utils/session'
import type { WelfareZone } from './zone'

const download = config.AppDownloadLink
const joinPage = 'pagesMember/joinshop/index'

/** Here the mobile serves as invitation code. */
export const mobileAsCode = () => session.user.Mobile || String(inviteCode(session.user.Id))

/**
 * The user's own name goes first; without a RealName the public name takes its place. The id in
 * the query tells the join page who invited.
 */
function shareInvitation() {
  const { Id, RealName } = session.user
  const title = `${RealName || publicName(session.user)}邀请您加入店长,加入店长成长计划开店！`
  return shareAt('card', { route: joinPage, query: { sid: Id }, title, image: config.ManagerInvitePicture })
}

/**
 * The text is dealt with before the card is shared, since sharing leads out of the page. A missing
 * reward is written as 0.
 */
export async function inviteOnWeChat({ member }: WelfareZone) {
  const reward = member.record.YaoqinDeveotePrice ?? 0
  await copyOffIos(
    `点击链接，然后加入店长，老板奖励${reward}元，柚栈App下载链接：${download}`,
    '链接复制成功，到微信中转发',
  )
  await shareInvitation()
}

export async function inviteOnQq() {
  const text = `下载柚栈APP领补贴：${download}，选择微信登录，邀请码填写：${mobileAsCode()}`
  const toast = '链接复制成功，到QQ中转发'
  // Without a way to share, copying the text is all that can be done, so it ends here.
  if (shareTo.missing) return fz(text, toast)
  await copyOffIos(text, toast)
  // On iOS the message consists of the code alone; elsewhere a title and the download link go with
  // it.
  const more = globalData.isIOS ? {} : { title: '柚栈注册下载', link: download }
  await shareTo('qq', { kind: 'text', text: mobileAsCode(), ...more })
}

/** `why` takes the place of the toast about the copied link. */
export async function inviteByLink(why = '链接复制成功') {
  // The link is made once and used twice. `fz` gets the promise and not the finished text, so
  // copying starts before the link exists; the second use waits for it below.
  const making = linkToProgram({ path: joinPage, query: `sid=${session.user.Id}` }, '正在生成链接')
  // An empty link stays empty here, so no sentence with a gap in front is offered for copying.
  const offer = (link: string) => link && `${link}，点击链接，然后加入店长，下载柚栈App领补贴：${download}`
  await fz(making.then(offer), why)
  const link = await making
  if (!link || shareTo.missing) return
  await shareTo('chat', { kind: 'text', text: `柚栈加入店长链接：${link}，注册好，下载柚栈App：${download}` })
}

export function shareStorefront({ member }: WelfareZone) {
  const { TShopName, ShopLogo } = member.record
  const title = `这是我的微信商城：${TShopName ?? ''}，有什么需要请直接呼我`
  const query = { sid: session.user.Id }
  return shareShop(
    { route: 'pagesMemberShop/index/index', query, title, image: ShopLogo ?? '' },
    '我的小店地址：',
    '小店地址复制成功',
  )
}

/** False for a user outside the platform's WeChat Work, who is offered the way in. */
async function isInWork({ sheet }: WelfareZone): Promise<boolean> {
  // Relies on the list behind the team panel: while that isn't loaded, the user counts as being
  // outside.
  if (sheet.listOf('team')?.Workuserid) return true
  const text = '请加入企业：柚栈，并登录企业微信，然后再点击开通企业微信号'
  if (await ask(text, { title: '温馨提示', ok: '前往添加', cancel: '暂时不加' }))
    await visitPage('pagesMember/addqiyeweixin/addqiyeweixin')
  // Also false after the visit to the joining page, so the user has to tap again once he has
  // joined.
  return false
}

const me = () => ({ ExtensionCode: session.account.ExtensionCode })
const opening = { loading: '正在开通' }

/**
 * Stops without a message of its own if the request brings no reply. After a success the contact's
 * link is copied first and the usual invitation is shared next.
 */
export async function openWorkContact(zone: WelfareZone) {
  if (!(await isInWork(zone))) return
  const reply = await submit('Awork/AddContactWay', me(), { ...opening, tested: true })
  if (!reply) return
  await copyOffIos(`我的企业微信二维码：${reply.openlink ?? ''}`, '微信二维码复制成功')
  await shareInvitation()
}

export async function openWorkGroup(zone: WelfareZone) {
  // The order of the conditions matters: nothing is submitted for a user outside, and success is
  // told only after an accepted request.
  if ((await isInWork(zone)) && (await submit('Awork/AddJoinway', me(), opening))) showNone('开通成功')
}
