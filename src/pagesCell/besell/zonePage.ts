// What the zone page loads and does: entering a zone, reserving it, restarting its cycle.
import { computed, ref, watch } from 'vue'
import { TradeAction } from '@/api/selling'
import { platformId } from '@/api/knownMerchants'
import { useLoad } from '@/components/base/load'
import { useSendOnce } from '@/components/base/sendOnce'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks, useEvent, useQuery } from '@/framework/page'
import { writeStore } from '@/framework/store'
import { day } from '@/rules/dates'
import { amountText, round2, subtract } from '@/rules/money'
import { config } from '@/utils/config'
import { postUrl, serverNow, type NoAnswer } from '@/utils/httpClient'
import { showLoading, showNone } from '@/framework/toast'
import { notify } from '@/utils/push'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { sellingAgreements, remind } from '../agreements'
import { useTerms } from '../confirmTerms'
import { notifyOfTopUp, notifyOfZones, openFundsGoods } from '../hints'
import { onNewDay } from '../serverClock'
import { reservationHint, WindowState } from './buyingWindow'
import { limitReached } from './grabLimits'
import { hasGoodsFor } from './listings'
import { isFirst, zoneCards, type ZoneFigures } from './zoneCards'

interface Charge extends Pick<ZoneFigures, 'zone' | 'title'> {
  /** For what the server tells of today alone. */
  date?: string
  /** How many were bought in the cycle that a restart ends. */
  count?: number
}

const refusal = (Info: string): NoAnswer => ({ failure: 'refused', Result: false, Info })

export function useZonePage() {
  const MerchId = ref(Number(useQuery('pagesCell/besell/besell').mid) || platformId)
  const UserId = session.user.Id
  const confirmTerms = useTerms()

  const load = useLoad(() => postUrl('StoreInfo/GetIndexzhuanquInfo', { UserId, MerchId: MerchId.value }))
  /** The moment that the cards show. */
  const shownAt = ref(0)
  watch(
    () => load.data,
    (reply) => {
      shownAt.value = serverNow()
      MerchId.value = reply?.MerchId || MerchId.value
      // Other pages show the group's banner from the device store.
      if (!reply?.ZhuanquInfo?.QqKey) return
      writeStore('QqKey', reply.ZhuanquInfo.QqKey)
      writeStore('Qqimg', reply.ZhuanquInfo.Qqimg)
    },
    { flush: 'sync' },
  )
  useEvent('ReSuc', load.reload)
  useEvent('Aq', load.reload)
  onNewDay(load.reload)

  const cards = computed(() => (load.data ? zoneCards(load.data, shownAt.value) : []))
  const funds = computed(() => round2(load.data?.Frozen_balance ?? 0))
  const isOwner = computed(() => UserId === MerchId.value)

  /** What a zone takes funds for; its card shows whether that was done. */
  function useCharge(verb: string, isDone: (card: ZoneFigures, sent: Charge) => boolean) {
    const once = useSendOnce({
      key: `zone-${verb}`,
      verb,
      loading: `正在${verb}`,
      name: ({ title }: Charge) => title,
      showsIn: '消费金明细',
      outcomes: ['已经成功', '没有扣款'],
      isState: true,
      async records(sent) {
        const { zone, date } = sent
        await load.reload()
        if (load.state !== 'ready') return load.refused ? null : undefined
        if (!load.data?.ZhuanquInfo || (date && date !== day(serverNow()))) return null
        return cards.value.some((card) => card.zone.Type === zone.Type && isDone(card, sent))
          ? [zone.Type]
          : []
      },
    })
    // The page may have been reloaded before an answer came, and no button here asks for it.
    void once.findOut()
    return once
  }
  const reservation = useCharge('预约', ({ reserved }) => reserved)
  // The count begins anew. An order that is cancelled takes away only one.
  const restarting = useCharge(
    '重启',
    ({ boughtInCycle: now, cycleLimit }, { count = cycleLimit - 1 }) =>
      now < count && (now === 0 || now < count - 1),
  )

  const listOf = ({ lead, reserved, zone, title, start, end }: ZoneFigures) => ({
    yyt: lead,
    yuyue: Number(reserved),
    mid: MerchId.value,
    type: zone.Type,
    title,
    stime: start,
    etime: end,
  })
  const openList = (card: ZoneFigures) => openPage('pagesCell/besell/list', listOf(card))

  /** False, after saying why, for a user without the package and for a closed zone. */
  async function admits({ isOpen }: ZoneFigures, evenClosed = session.user.IsAdmin): Promise<boolean> {
    if (!load.data?.IsJoin) {
      const offer = '请先购买199套餐柚栈消费商，然后再预约带货，带货既省钱又赚钱，甚至免费吃！'
      if (await remind(offer, { ok: '去购买' })) openPage('pagesNewShop/upgrade/list')
      return false
    }
    if (!isOpen && !evenClosed) showNone('暂未开放，敬请期待！')
    return isOpen || evenClosed
  }

  async function enter(card: ZoneFigures) {
    const hasStarted = card.window.state !== WindowState.notStarted
    if (isOwner.value || session.user.IsAdmin) return openList(card)
    const { dailyLimit: xgnum, boughtToday: buynum, cycleLimit: allxgnum, boughtInCycle: allbuynum } = card
    // Who has reserved enters whatever the cycle's count says.
    const limit =
      !(card.reserved && card.mayBuyMore) && limitReached({ xgnum, buynum, allxgnum, allbuynum }, 0)
    if (limit) return showNone(limit.toast)
    if (!card.reserved) return (await hasGoodsFor(card, MerchId.value)) && reserve(card)
    if (hasStarted) return openList(card)
    const { start } = card.window
    showNone(isFirst(card) ? `采购还未开始，请${start}准时来采购` : `秒杀还未开始，请${start}来准时抢购`)
    void playClip('cell/caigoukaishitixing')
    notifyOfZones(`请${start}来采购商品`, `带货达人，采购时间还未开始，请${start}来准时采购`)
  }

  async function reserve(card: ZoneFigures) {
    const { deposit, zone } = card
    const confirmed = await confirmTerms({
      title: '支付消费金',
      amount: deposit,
      note: `(当前消费金：${amountText(funds.value)})`,
      agreement: sellingAgreements.reservation,
      ok: '支付预约',
      cancel: '暂不预约',
    })
    if (!confirmed) return
    if (deposit > funds.value) return offerFunds(deposit)
    const request = { UserId, MerchId: MerchId.value, Type: zone.Type }
    const sent = { zone, title: card.title, date: day(serverNow()) }
    const reserved = await reservation.send(sent, async () => {
      // The zones were just loaded again: the owner may have changed what the user has agreed to.
      const now = cards.value.find((one) => one.zone === zone)
      if (load.state !== 'ready') return refusal(load.problem)
      if (now?.deposit !== deposit) return refusal('预约金额有变动，请核对后再预约')
      return postUrl('StoreInfo/GetKouquyyprice', request)
    })
    // A refusal may mean that the card is out of date, as after a reservation on another page.
    if (!reserved) return load.reload()
    if (load.data && reserved.reply) {
      Object.assign(load.data, { [`Is${zone.key}`]: 1, Frozen_balance: subtract(funds.value, deposit) })
      shownAt.value = serverNow()
    }
    const title = `${card.title}预约成功`
    showNone(title)
    void playClip('cell/yuyuechenggong')
    const query = listOf({ ...card, reserved: true })
    notify({
      title,
      content: `预约成功，${reservationHint(serverNow(), card, card)}，数量有限售完为止！`,
      icon: config.CellNoticeIcon,
      route: 'pagesCell/besell/list',
      query,
    })
    openPage('pagesCell/besell/list', query)
  }

  async function offerFunds(deposit: number) {
    const next = '充值成功后，然后点击预约，进入列表下单即可！'
    notifyOfTopUp(`消费金不足${deposit}个，请先充值`, next, config.CellNoticeIcon)
    const text = `消费金不足${deposit}个,点击充值消费金按钮，充值完成后再点击预约！`
    if (await remind(text, { ok: '去购买' })) openFundsGoods()
  }

  async function restart(card: ZoneFigures) {
    const { Type, restartCost } = card.zone
    if (funds.value < restartCost) {
      const short = `消费金不足${restartCost}元`
      showNone(`${short}，请充值消费金`)
      notifyOfTopUp(`${short}，请点击充值消费金`, `当前${short}，请点击充值消费金！`)
      return openPage('pagesMember/balance/fecharge')
    }
    const question = `第${card.cycleLimit}单重启带货系统，点击确定重启，支付${restartCost}个消费金重启，重启后带货总共数量为0，开启新一轮带货服务！`
    if (!(await remind(question, { ok: '确定重启', cancel: '考虑一下' }))) return
    const request = { UserId, Type: TradeAction.restartZone, PayType: Type }
    const { zone, title, boughtInCycle: count } = card
    const restarted = await restarting.send({ zone, title, count }, () =>
      postUrl('StoreInfo/GetOrderChuliInfo', request),
    )
    if (!restarted) return load.reload()
    showNone('带货系统重启成功')
    void playClip('cell/jifengduihuan')
    await load.reload()
  }

  async function tapButton(card: ZoneFigures) {
    if (card.mustRestart) await restart(card)
    else if (await admits(card)) await enter(card)
  }

  /** The pictures of the later zones open their lists without a reservation. */
  async function tapPicture(card: ZoneFigures) {
    if (!(await admits(card, isFirst(card) && session.user.IsAdmin))) return
    if (!card.mustRestart) return isFirst(card) ? enter(card) : openList(card)
    showNone('点击重启带货，然后再点预约进入带货！')
    await restart(card)
  }

  /** The zone as it stands today: a phone that has slept overnight may have missed the reload. */
  async function today(card: ZoneFigures) {
    if (day(shownAt.value) === day(serverNow())) return card
    const close = showLoading() // nobody leaves the page meanwhile
    await load.reload()
    close()
    return load.state === 'ready' ? cards.value.find(({ zone }) => zone === card.zone) : undefined
  }

  const tap = noMultipleClicks(async (tapped: ZoneFigures, where: 'button' | 'picture') => {
    const card = await today(tapped)
    return card && (where === 'button' ? tapButton(card) : tapPicture(card))
  })

  return { load, cards, funds, isOwner, tap }
}
