// The listings of one zone with its buying window, and the grab order.
import { computed, shallowRef } from 'vue'
import { zones, type CellShopGoodsInfo, type ZoneListCounts } from '@/api/sellingZones'
import { platformId } from '@/api/knownMerchants'
import { askAgain } from '@/components/base/askAgain'
import { useAttempt } from '@/components/base/attempt'
import { usePagedList } from '@/components/lists/pagedList'
import { signOrder } from '@/components/checkout/signOrder'
import { emit, latest, noMultipleClicks, setTitle, useEvent, usePage, useQuery } from '@/framework/page'
import { top } from '@/framework/stack'
import { confirmed, isLost, rowsOf, serverNow } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { notifyOfOrders, notifyOfZones, openUnpaid } from '../hints'
import { onNewDay } from '../serverClock'
import { dayEnd, earlyStart, listWindow, WindowState, type BuyingWindow } from './buyingWindow'
import { isPickUpNext, limitReached } from './grabLimits'
import { wasGrabbed, type Grab } from './lastGrab'
import { loadListings } from './listings'
import { defaultLead } from './zoneCards'

/** An empty list may come without them: then no limit is known. */
const noCounts: ZoneListCounts = {
  xgnum: Infinity,
  buynum: 0,
  allxgnum: Infinity,
  allbuynum: 0,
  AllTotal: 0,
  yuyue: 0,
  QqKey: '',
}

/** Milliseconds after a grab in which a tap is dropped: it would hit the listing that has moved up. */
const doubleTap = 500

export function useZoneList() {
  const page = usePage()
  const query = useQuery('pagesCell/besell/list')
  const { type, mid, title, yyt, stime = earlyStart, etime = dayEnd }: typeof query = query.type ? query : {}
  const { Id: UserId, IsAdmin } = session.user
  const MerchId = mid || platformId
  const Type = type ?? zones[0].Type
  const start = IsAdmin || UserId === Number(MerchId) ? earlyStart : stime
  const lead = Number(yyt ?? defaultLead) || 0
  if (title) setTitle(title)

  const counts = shallowRef(noCounts)
  /** `undefined` until the first reply. */
  const window = shallowRef<BuyingWindow>()
  const isSelling = computed(
    () => window.value?.state === WindowState.open || window.value?.state === WindowState.leftovers,
  )

  const request = latest((PageIndex: number) => loadListings(MerchId, Type, PageIndex))
  /** The listings of the last reply, also while none is shown; `undefined` when none came. */
  let offered: number[] | undefined

  async function loadPage(PageIndex: number) {
    const reply = await request(PageIndex)
    offered = rowsOf(reply, ({ CellShopGoodsInfo }) => CellShopGoodsInfo)?.map(({ Id }) => Id)
    if (!reply || reply.failure) return reply
    counts.value = { ...noCounts, yuyue: Number(query.yuyue) || 0, ...reply }
    const { AllTotal, xgnum, allxgnum, yuyue, buynum, allbuynum } = counts.value
    const { why, ...now } = listWindow(
      serverNow(),
      { start, end: etime, lead, left: AllTotal, dailyLimit: xgnum, cycleLimit: allxgnum },
      { reserved: !!yuyue, boughtToday: buynum, boughtInCycle: allbuynum },
      IsAdmin,
    )
    window.value = now
    // The list also reloads under the order pages, whose toasts it must not replace.
    if (top.value === page) showNone(why)
    await tellLastGrab() // before anything is offered again
    const isShown = isSelling.value || IsAdmin || (yuyue && buynum < xgnum)
    return isShown ? reply : { ...reply, CellShopGoodsInfo: [] }
  }
  const list = usePagedList(
    0,
    (_, PageIndex) => loadPage(PageIndex),
    (reply) => reply.CellShopGoodsInfo,
  )
  void list.reload()
  useEvent('Aq', () => grab.busy || list.reload())
  onNewDay(list.reload)

  const refresh = noMultipleClicks(async () => {
    await list.reload()
    if (list.state === 'failed' || isSelling.value || IsAdmin) return
    showNone(window.value?.state === WindowState.over ? '请明天再来带货' : '还未开始')
  })

  /** False, after saying why, before the start and at a limit. */
  function mayGrab({ SNumber }: CellShopGoodsInfo): boolean {
    if (window.value?.state === WindowState.notStarted) {
      const { start } = window.value
      showNone(`带货时间还未开始，请${start}来准时采购`)
      notifyOfZones(`请${start}来采购商品`, `带货采购时间还未开始，请${start}来准时采购`)
      return false
    }
    const limit = limitReached(counts.value, SNumber)
    if (!limit) return true
    showNone(limit.toast)
    notifyOfOrders(...limit.notice)
    if (limit.toOrders) openUnpaid()
    return false
  }

  function tellGrabbed({ isPickUp }: Grab) {
    showNone('下单成功')
    void playClip('cell/xiadanchenggong')
    const next = isPickUp
      ? `第${counts.value.allxgnum}单为提货单`
      : '每天采购，然后加量上架商品，进行二次销售，其销售利润归您所有！'
    notifyOfOrders('下单成功，点击去支付', next)
  }

  /** A grab that has no answer yet: after a reload the unpaid orders show whether it was made. */
  const attempt = useAttempt<Grab>(() => `grab-${UserId}-${Type}`)
  /** Several listings may be alike, and an order doesn't name its own: what is still offered was not grabbed. */
  const isOrdered = async (last: Grab) => offered && !offered.includes(last.Id) && wasGrabbed(last)
  async function tellLastGrab() {
    const last = attempt.unanswered()
    if (!last?.sentAt || grab.busy) return
    attempt.forget()
    if (await isOrdered(last)) tellGrabbed(last)
  }

  const grab = noMultipleClicks(async (listing: CellShopGoodsInfo) => {
    if (!IsAdmin && !mayGrab(listing)) return
    const json_Order = { UserId, MerchId, Id: listing.Id, Type }
    const isPickUp = isPickUpNext(counts.value)
    const sent: Grab = { ...listing, Type: Number(Type), sentAt: serverNow(), isPickUp }
    attempt.remember(sent)
    const reply = await signOrder('StoreInfo/GetQianGouInfo', 'OrderInfo', { json_Order }, {})
    const unsure = '没有收到结果，可能已经下单。请先查看待支付的订单'
    async function look() {
      await list.reload()
      return isOrdered(sent)
    }
    if (await confirmed(reply, { recover: () => askAgain(look, Boolean), unsure })) tellGrabbed(sent)
    attempt.forget()
    emit('Aq', true)
    // Also after a refusal: somebody else may have taken the listing.
    if (!isLost(reply)) await list.reload()
    await new Promise((resolve) => setTimeout(resolve, doubleTap))
  })

  return { list, counts, window, isSelling, refresh, grab }
}
