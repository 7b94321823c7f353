// The three grids of the welfare zone.
import { OfferListType, TaskList, teamContactsCid } from '@/api/home'
import { InvitationKind } from '@/api/invitations'
import type { TaskEntry } from '@/components/tasks/taskSheet'
import { visitPage } from '@/components/links/miniProgram'
import { openEntry } from '@/components/links/openEntry'
import { openPage } from '@/framework/navigation'
import { notify } from '@/utils/push'
import { session } from '@/utils/session'
import { inviteByLink, inviteOnQq, inviteOnWeChat } from './sharing'
import type { WelfarePanel, WelfareZone } from './zone'

/**
 * Returns the tap's handler, so nothing is requested while the grids are built. The cid alone
 * tells one of these lists from another; the BType is the same for them all.
 */
const listed =
  ({ sheet }: WelfareZone, panel: WelfarePanel, cid: number) =>
  () =>
    sheet.show(panel, { request: { cid, BType: OfferListType.offers } })

/** Opens a panel that shows the task record: its prices and limits must not start at 0. */
export const withTasks =
  ({ sheet, tasks }: WelfareZone, panel: WelfarePanel) =>
  async () => {
    // Read before ready(), which may load the record itself. A record that was there already is
    // shown at once and refreshed behind the open panel; one that has just been loaded isn't
    // fetched a second time.
    const { loaded } = tasks
    if (!(await tasks.ready())) return
    sheet.show(panel)
    if (loaded) void tasks.reload()
  }

/**
 * Differs from the other listed panels in its BType and in sending the user's ExtensionCode, which
 * is read at the tap and so belongs to the account of that moment.
 */
function openTeam({ sheet }: WelfareZone) {
  const { ExtensionCode } = session.account
  sheet.show('team', { request: { cid: teamContactsCid, BType: OfferListType.teamContacts, ExtensionCode } })
}

/**
 * The tap and the notice lead to different pages: the tap opens the manager page, the notice the
 * index page of the same package.
 */
function openCarCodes() {
  openPage('pagesMovecode/manager/manager')
  notify({
    title: '挪车码帮您解决所有爱车问题',
    content: '保护个人隐私，锁定用户，确保爱车安全，点击领取！',
    icon: '/static/center/nuoche.png',
    route: 'pagesMovecode/index/index',
  })
}

/**
 * The visit isn't awaited, so the notice is posted without waiting for the page to open.
 */
function openWifiCodes() {
  void visitPage('pagesWifi/index/index')
  notify({
    title: 'WIFI码锁粉赚补贴',
    content: '打印WIFI码，给用户推送活动一键搞定，还有商家等全套功能！',
    icon: '/static/center/WIFI.png',
    route: 'pagesWifi/index/index',
  })
}

/** By the sections that show them. */
export const zoneEntries = (zone: WelfareZone): Record<'invitations' | 'shop' | 'startUp', TaskEntry[]> => ({
  invitations: [
    ['微信推广', 'wechat', () => inviteOnWeChat(zone)],
    ['QQ推广', 'qq', inviteOnQq],
    ['微信链接', 'link', () => inviteByLink()],
    ['扫码海报', 'poster', () => openPage('pagesMember/member/invite', { id: InvitationKind.manager })],
    ['我的团队', 'invite', () => openTeam(zone)],
  ],
  shop: [
    ['爆品推荐', 'hot', listed(zone, 'hotGoods', TaskList.hotGoods)],
    ['活动中心', 'activity', listed(zone, 'activities', TaskList.activities)],
    ['我的顾客', 'customers', () => zone.sheet.show('customers')],
    ['小店选货', 'basket', () => zone.sheet.show('selection')],
    ['分享小店', 'shop', () => zone.sheet.show('myShop')],
  ],
  startUp: [
    ['打卡补贴', 'clockIn', withTasks(zone, 'daily')],
    ['视频补贴', 'video', withTasks(zone, 'videos')],
    ['快递补贴', 'parcel', () => zone.sheet.show('parcels')],
    ['充值补贴', 'phone', () => zone.sheet.show('topUps')],
    ['柚商补贴', 'boutique', withTasks(zone, 'scheme')],
    ['美团红包', 'takeaway', listed(zone, 'meituan', TaskList.meituan)],
    ['饿了么', 'scooter', listed(zone, 'eleme', TaskList.eleme)],
    ['电影票', 'film', () => openEntry({ Detail: 'plugin://mayi-movie/index' })],
    ['车主补贴', 'car', openCarCodes],
    ['WIFI补贴', 'wifi', openWifiCodes],
  ],
})
