// Inviting others: to the app, to open a shop, and into the 柚商 scheme.
import { OfferListType, teamContactsCid } from '@/api/home'
import { InvitationKind } from '@/api/invitations'
import { InviteEntry } from '@/api/subsidyTab'
import { ManagerList } from '@/api/teamLists'
import type { TaskEntry } from '@/components/tasks/taskSheet'
import { pasteIt, shareAt, webLink } from '@/components/links/share'
import { copyOffIos } from '@/components/tasks/shopSharing'
import { openPage } from '@/framework/navigation'
import { shareTo } from '@/phone/weixin'
import { publicName, selfInfo } from '@/rules/member'
import { inviteCode } from '@/rules/inviteCode'
import { config } from '@/utils/config'
import { fz } from '@/utils/clipboard'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import type { SubsidyTab } from './tab'

const copied = '复制成功，粘贴发给您的朋友'
export const myCode = () => String(inviteCode(session.user.Id))
const myName = () => session.user.RealName || publicName(session.user)

/**
 * The defaults are worked out at each call, so the code and the name are those of the user signed
 * in at that moment. `sid` matters beyond the page: `takeReferrer` in `ownLink.ts` finds it in a
 * copied link to this page.
 */
const downloadPage = (
  title = `${publicName(session.user)}邀请您来做创业，邀请码：${myCode()}`,
  image = config.ManagerInvitePicture,
) => ({ route: 'pagesCell/index/down', query: { sid: session.user.Id }, title, image }) as const

export async function inviteFriend() {
  // Copying is finished before the share begins, so the words are ready to paste once the chat is
  // open.
  await copyOffIos('点击下载，然后用微信一键登录，邀请一人奖励10元现金，速度来吧！！', copied)
  await shareAt('chat', downloadPage())
}

async function inviteByText() {
  const link = webLink('pagesCell/index/down', { sid: session.user.Id })
  const text = `点击链接，下载成功后用微信一键登录：${link}，邀请码：${myCode()}`
  // Where sharing is missing, the text goes to the clipboard with a hint to paste it. Otherwise
  // success is reported only if `shareTo` says so; a share that was given up stays silent.
  if (shareTo.missing) await fz(text, pasteIt)
  else if (await shareTo('chat', { kind: 'text', text })) showNone('分享成功')
}

/**
 * A function, so that the extension code is read when the list is opened and not when the grid is
 * built.
 */
const teamContacts = () => ({
  cid: teamContactsCid,
  BType: OfferListType.teamContacts,
  ExtensionCode: session.account.ExtensionCode,
})

/**
 * `copyCode` is left out because `runCode` answers it itself. Any other new code needs an entry
 * here before this compiles.
 */
export const invitationEntries = ({
  sheet,
}: SubsidyTab): Record<Exclude<InviteEntry, typeof InviteEntry.copyCode>, TaskEntry> => ({
  [InviteEntry.friends]: ['邀请好友', 'wechat', inviteFriend],
  [InviteEntry.moments]: ['转朋友圈', 'moments', () => shareAt('moments', downloadPage())],
  [InviteEntry.link]: ['微信链接', 'link', inviteByText],
  [InviteEntry.posters]: [
    '扫码海报',
    'poster',
    () => openPage('pagesMember/member/invite', { id: InvitationKind.manager }),
  ],
  [InviteEntry.invited]: ['邀请列表', 'team', () => sheet.show('team', { request: teamContacts() })],
})

export const copyMyCode = () => fz(myCode(), '邀请码复制成功')

/** A team leader sees the members; anybody else invites some. */
export async function openInvited(isLeader?: boolean) {
  const { user } = session
  if (isLeader)
    return openPage('pagesMember/mine/noteam', {
      id: user.Id,
      type: ManagerList.direct,
      info: selfInfo(user),
    })
  // An unknown `isLeader` counts as no and ends here too.
  await copyOffIos('点击链接，然后下载用微信一键登录，邀请领现金奖励10元！', copied)
  // Replaces both defaults of the download page: the title speaks of opening a shop, and the
  // picture is the user's own.
  await shareAt('chat', downloadPage(`${myName()}邀请您来开店，邀请奖励10元/人，赶紧来吧！`, user.Avatar))
}

/** The same in the 柚商 scheme. */
export async function openSchemeTeam(isLeader?: boolean) {
  if (isLeader) return openPage('pagesNewShop/mine/myteam')
  // The real name comes first; without one the public name stands in.
  const title = `${myName()}邀请您来柚商做老板，开启您的柚商市场！`
  await shareAt('chat', { route: 'pages/xfshop/index', title, image: session.user.Avatar })
}
