// The grids of the start-up centre, and the codes by which other pages and notices open their entries.
import { PartnerOrders, TaskList } from '@/api/home'
import { PendingTask } from '@/api/tasks'
import type { IconName } from '@/components/tasks/taskIcons'
import type { TaskEntry } from '@/components/tasks/taskSheet'
import { openEntry } from '@/components/links/openEntry'
import { openPage } from '@/framework/navigation'
import { top } from '@/framework/stack'
import { readStore, writeStore } from '@/framework/store'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { invitationActions } from './invitations'
import { clockInNow } from './rewards'
import { offerList, visitProgram, type PanelName, type Tab } from './tab'

const listed = (tab: Tab, panel: PanelName, cid: number) => () =>
  tab.sheet.show(panel, { request: offerList(cid) })

/** In the order of the codes `dian`, from 1. */
export const shopEntries = (tab: Tab): TaskEntry[] => [
  ['爆品推荐', 'hot', listed(tab, 'hotGoods', TaskList.hotGoods)],
  ['活动中心', 'activity', listed(tab, 'activities', TaskList.activities)],
  ['我的顾客', 'customers', listed(tab, 'customers', TaskList.customers)],
  ['小店选货', 'basket', listed(tab, 'selection', TaskList.selection)],
  ['我的小店', 'shop', listed(tab, 'myShop', TaskList.myShop)],
]

/** `orders`: the server is asked to fetch the user's orders of that kind. */
const partners: [text: string, icon: IconName, cid: number, orders?: PartnerOrders][] = [
  ['实体创业', 'store', TaskList.stores],
  ['话费充值', 'phone', 3, PartnerOrders.topUps],
  ['电影门票', 'film', 4, PartnerOrders.cinema],
  ['优惠打车', 'taxi', 2],
  ['美团外卖', 'takeaway', 21, PartnerOrders.food],
  ['饿了么', 'scooter', 22, PartnerOrders.food],
  ['拼多多', 'bargain', 5, PartnerOrders.shopping],
  ['淘宝天猫', 'taobao', 20, PartnerOrders.shopping],
  ['京东购物', 'bag', 19, PartnerOrders.shopping],
  ['聚合点餐', 'meal', 1, PartnerOrders.food],
  ['旅游门票', 'travel', 6, PartnerOrders.nearby],
]

/** In the order of the codes `butie`, from 1. */
export const startUpEntries = (tab: Tab): TaskEntry[] => [
  ['打卡创业', 'clockIn', () => openPage('pagesCart/cps/cps')],
  ['开店创业', 'rocket', () => openPage('pagesNewShop/vipshop/vipshop', { type: 1 })],
  ['快递创业', 'parcel', () => tab.sheet.show('parcels')],
  ['zaza', 'boutique', listed(tab, 'scheme', TaskList.scheme)],
  ...partners.map(([title, icon, cid, orders]): TaskEntry => [
    title,
    icon,
    () => {
      tab.sheet.show('partner', { title, request: offerList(cid) })
      if (orders) void postUrl(orders, { uid: session.user.Id })
    },
  ]),
]

const codeKeys = ['butie', 'dian', 'tuan'] as const
type CodeKey = (typeof codeKeys)[number]

function runCode(tab: Tab, key: CodeKey, code: number) {
  if (key === 'tuan') invitationActions(tab)[code - 1]?.()
  else (key === 'butie' ? startUpEntries : shopEntries)(tab)[code - 1]?.[2]()
}

/** Links made for the mini program name a partner's plugin by these two `butie` codes. */
function openPlugin(tab: Tab, butie?: string, type = '') {
  if (butie === '8') openEntry({ Title: '', Thumb: '', Detail: 'plugin://mayi-movie/index' })
  const page = butie === '4' && { 1: config.TopUpPluginPage, 2: 'plugin://mayi-ordering/all' }[type]
  if (page)
    void visitProgram(
      tab,
      `${page}?apikey=${config.PartnerApiKey}&uid=${session.user.Id}&index=/pages/cps/index?butie=4`,
    )
}

export function followQuery(tab: Tab, query: Partial<Record<CodeKey | 'type' | 'isad', string>>) {
  for (const key of codeKeys) runCode(tab, key, Number(query[key]))
  openPlugin(tab, query.butie, query.type)
  if (!query.isad) return
  globalData.pendingTask = Number(query.isad)
  tab.sheet.show('daily')
}

/** A stored code counts once. */
function takeCode(key: CodeKey | 'isad'): number {
  const code = Number(readStore(key)) || 0
  if (code) writeStore(key, 0)
  return code
}

/** Acts on what other pages left for the tab; `loading` is the load of this show. */
export async function takeCodes(tab: Tab, loading: Promise<unknown>) {
  const { sheet } = tab
  const pending = globalData.pendingTask
  globalData.pendingTask = PendingTask.none
  let clockIn = pending === PendingTask.clockIn

  if (pending === PendingTask.claimsAlone) sheet.close()
  for (const key of codeKeys) {
    const code = takeCode(key)
    if (code <= 0) continue
    sheet.close()
    runCode(tab, key, code)
    if (key === 'butie' && takeCode('isad') > 0) clockIn = true
  }
  if (pending === PendingTask.claims || pending === PendingTask.claimsAlone) sheet.show('claims')
  if (pending === PendingTask.videos) sheet.show('videos')
  if (pending === PendingTask.clockIn) sheet.show('daily')

  const front = top.value
  await loading
  // No video for a user who has gone elsewhere meanwhile.
  if (clockIn && top.value === front) await clockInNow(tab)
}
