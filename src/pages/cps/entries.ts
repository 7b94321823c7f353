// The grids of the start-up centre, and the codes by which other pages and notices open their entries.
import { PartnerOrders, TaskList } from '@/api/home'
import { UpgradeFace } from '@/api/levels'
import { InviteEntry, ShopEntry, StartUpEntry } from '@/api/subsidyTab'
import { PendingTask } from '@/api/pendingTask'
import { linkedTask } from '@/components/tasks/linkedTask'
import type { IconName } from '@/components/tasks/taskIcons'
import type { TaskEntry } from '@/components/tasks/taskSheet'
import { openEntry } from '@/components/links/openEntry'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import type { ArrivedQuery } from '@/framework/query'
import { top } from '@/framework/stack'
import { readStore, writeStore } from '@/framework/store'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { copyMyCode, invitationEntries } from './invitations'
import { clockInNow } from './rewards'
import { offerList, visitProgram, type SubsidyPanel, type SubsidyTab } from './tab'

/**
 * The first call binds the entry to its tab and list; the function it returns runs at the tap. So
 * each tap makes a fresh request, and building a grid asks for nothing.
 */
const listed = (tab: SubsidyTab, panel: SubsidyPanel, cid: number) => () =>
  tab.sheet.show(panel, { request: offerList(cid) })

/**
 * An entry is a title, an icon and an action, in that order; `runCode` relies on the action being
 * third. The record type demands an entry for every code.
 */
export const shopEntries = (tab: SubsidyTab): Record<ShopEntry, TaskEntry> => ({
  [ShopEntry.hotGoods]: ['爆品推荐', 'hot', listed(tab, 'hotGoods', TaskList.hotGoods)],
  [ShopEntry.activities]: ['活动中心', 'activity', listed(tab, 'activities', TaskList.activities)],
  [ShopEntry.customers]: ['我的顾客', 'customers', listed(tab, 'customers', TaskList.customers)],
  [ShopEntry.selection]: ['小店选货', 'basket', listed(tab, 'selection', TaskList.selection)],
  [ShopEntry.myShop]: ['我的小店', 'shop', listed(tab, 'myShop', TaskList.myShop)],
})

/**
 * Building the grid runs none of its actions, so `runCode` can build it anew just to pick one.
 */
export function startUpEntries(tab: SubsidyTab): Record<StartUpEntry, TaskEntry> {
  /** `orders`: the server is asked to fetch the user's orders of that kind. */
  const partner = (title: string, icon: IconName, cid: number, orders?: PartnerOrders): TaskEntry => [
    title,
    icon,
    () => {
      // The partners share one panel, so the title has to go along with the request.
      tab.sheet.show('partner', { title, request: offerList(cid) })
      // Nobody waits for this call, so the panel opens without it. 优惠打车 names no kind of orders
      // and sends nothing.
      if (orders) void postUrl(orders, { uid: session.user.Id })
    },
  ]
  const openShop = () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop })
  return {
    [StartUpEntry.clockIn]: ['打卡创业', 'clockIn', () => openPage('pagesCart/cps/cps')],
    [StartUpEntry.openShop]: ['开店创业', 'rocket', openShop],
    [StartUpEntry.parcels]: ['快递创业', 'parcel', () => tab.sheet.show('parcels')],
    [StartUpEntry.scheme]: ['zaza', 'boutique', listed(tab, 'scheme', TaskList.scheme)],
    [StartUpEntry.stores]: partner('实体创业', 'store', TaskList.stores),
    [StartUpEntry.topUps]: partner('话费充值', 'phone', 3, PartnerOrders.topUps),
    [StartUpEntry.cinema]: partner('电影门票', 'film', 4, PartnerOrders.cinema),
    [StartUpEntry.taxi]: partner('优惠打车', 'taxi', 2),
    [StartUpEntry.meituan]: partner('美团外卖', 'takeaway', 21, PartnerOrders.food),
    [StartUpEntry.eleme]: partner('饿了么', 'scooter', 22, PartnerOrders.food),
    [StartUpEntry.pinduoduo]: partner('拼多多', 'bargain', 5, PartnerOrders.shopping),
    [StartUpEntry.taobao]: partner('淘宝天猫', 'taobao', 20, PartnerOrders.shopping),
    [StartUpEntry.jingdong]: partner('京东购物', 'bag', 19, PartnerOrders.shopping),
    [StartUpEntry.meals]: partner('聚合点餐', 'meal', 1, PartnerOrders.food),
    [StartUpEntry.travel]: partner('旅游门票', 'travel', 6, PartnerOrders.nearby),
  }
}

/**
 * The order counts when several codes are stored: `takeCodes` closes the sheet before each, so
 * with `butie` and `tuan` both set, the panel of `tuan` is the one that stays.
 */
const codeKeys = ['butie', 'dian', 'tuan'] as const
type CodeKey = (typeof codeKeys)[number]

function runCode(tab: SubsidyTab, key: CodeKey, code: number) {
  // The grid of invitations has no entry for this code, so it is handled before the lookup.
  if (key === 'tuan' && code === InviteEntry.copyCode) return void copyMyCode()
  const grid = { butie: startUpEntries, dian: shopEntries, tuan: invitationEntries }[key]
  const entries: Record<number, TaskEntry> = grid(tab)
  // An unknown code finds no entry and does nothing. The same goes for a key that the link lacks:
  // `Number(undefined)` is NaN.
  entries[code]?.[2]()
}

/** Links made for the mini program name a partner's plugin by these two `butie` codes. */
function openPlugin(tab: SubsidyTab, butie?: string, type = '') {
  if (butie === '8') openEntry({ Detail: 'plugin://mayi-movie/index' })
  // Only code 4 with type 1 or 2 gives a page. The address passed on as `index` has `butie=4` but
  // no type, so it opens no plugin when followed here.
  const page = butie === '4' && { 1: config.TopUpPluginPage, 2: 'plugin://mayi-ordering/all' }[type]
  if (page)
    void visitProgram(
      tab,
      `${page}?apikey=${config.PartnerApiKey}&uid=${session.user.Id}&index=/pages/cps/index?butie=4`,
    )
}

/**
 * Codes in a link are run directly, while `takeCodes` handles the stored ones. For `isad` only the
 * panel opens; the task is left in `globalData`, where `takeCodes` looks for it.
 */
export function followQuery(tab: SubsidyTab, query: ArrivedQuery<'pages/cps/index'>) {
  for (const key of codeKeys) runCode(tab, key, Number(query[key]))
  openPlugin(tab, query.butie, query.type)
  if (!query.isad) return
  globalData.pendingTask = linkedTask(query.isad) ?? PendingTask.none
  tab.sheet.show('daily')
}

/** A stored code counts once. */
function takeCode(key: CodeKey | 'isad'): number {
  // A missing or unreadable code becomes 0. A negative one is cleared as well, but `takeCodes`
  // passes over it.
  const code = Number(readStore(key)) || 0
  if (code) writeStore(key, 0)
  return code
}

/** Acts on what other pages left for the tab; `loading` is the load of this show. */
export async function takeCodes(tab: SubsidyTab, loading: Promise<unknown>) {
  const { sheet } = tab
  const pending = globalData.pendingTask
  // Cleared before the first wait, so that another show of the tab during the load doesn't act on
  // the same task again.
  globalData.pendingTask = PendingTask.none
  let clockIn = pending === PendingTask.clockIn

  // `claims` leaves an open sheet to the panel that follows; `claimsAlone` closes it first. Both
  // end at the claims below.
  if (pending === PendingTask.claimsAlone) sheet.close()
  for (const key of codeKeys) {
    const code = takeCode(key)
    if (code <= 0) continue
    sheet.close()
    runCode(tab, key, code)
    // The stored `isad` is taken only together with a `butie` code; without one it stays in the
    // store.
    if (key === 'butie' && takeCode('isad') > 0) clockIn = true
  }
  if (pending === PendingTask.claims || pending === PendingTask.claimsAlone) sheet.show('claims')
  if (pending === PendingTask.videos) sheet.show('videos')
  if (pending === PendingTask.clockIn || pending === 'clockInOffer') sheet.show('daily')

  // Has to be read before the wait, to be compared with the page in front after it.
  const front = top.value
  await loading
  // No video for a user who has gone elsewhere meanwhile.
  if (top.value !== front) return
  // After noon the panel has no clock-in to tap.
  if (pending === 'clockInOffer') clockIn = !!(await ask('看完视频即可打卡，现在开始吗？', { ok: '去打卡' }))
  // Comes last because it needs the load finished. For an offer the user's answer has replaced
  // what was decided above, so a no also cancels a clock-in asked for by the stored `isad`.
  if (clockIn) await clockInNow(tab)
}
