// What the user enters about a parcel, the chosen quote, and the waybill that results from both.
import { computed, reactive, ref, watch, type InjectionKey } from 'vue'
import type { Takes } from '@/api'
import {
  CarrierKind,
  type CarrierQuote,
  type KuaidiLevelInfo,
  type Shipment,
  type WaybillClaims,
} from '@/api/parcels'
import { announceCard } from '@/components/articles/logVisit'
import { passes } from '@/components/base/passes'
import { useEvent } from '@/framework/page'
import { postUrl, problemText, answerOf, serverNow } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { listIn } from '../codedReply'
import { partyFields, partyOf } from './party'
import { hasBegun, type PickupSlot } from './pickupSlots'
import { noAmounts, priceQuote, totalOf, type Parcel } from './quote'

type ParcelForm = ReturnType<typeof useParcelForm>
export const parcelFormKey: InjectionKey<ParcelForm> = Symbol('parcelForm')

/** `SOrderSn` is the shop order that the parcel ships. */
export function useParcelForm(referrer: number, SOrderSn: string) {
  const kind = ref<CarrierKind>(CarrierKind.express)
  const parties = reactive({ sender: partyOf(), recipient: partyOf() })
  const goods = reactive({ itemName: '', weight: 0, packageCount: 1 })
  const size = reactive({ vloumLong: 0, vloumWidth: 0, vloumHeight: 0 })
  const insurance = ref({ price: 0, invalue: 0 })
  const slot = ref<PickupSlot>()
  const remark = ref('')
  const agreed = ref(true)

  const level = ref<Partial<KuaidiLevelInfo>>()
  /** False until the server has told the level as it is now: the one on show may be older. */
  let isLevelKnown = false
  async function loadLevel() {
    isLevelKnown = false
    const reply = await postUrl('zadadoz/getkuaidilevel', { UserId: session.user.Id, Shareid: referrer })
    const known = answerOf(reply)
    if (!known) return reply
    if (!level.value) announceCard(known)
    level.value = known
    isLevelKnown = true
    return reply
  }
  watch(() => session.user.Id, loadLevel, { immediate: true }) // a visitor signs in by binding a phone
  useEvent('Aq', loadLevel) // a payment ends the first-order discount
  useEvent('closedd', loadLevel)

  const shipment = computed((): Shipment => {
    const { weight, packageCount } = goods
    return { channelTag: kind.value, ...partyFields(parties), weight, packageCount, ...size }
  })
  const isFirstOrder = computed(() => !level.value?.KuaiDiSD)
  /** A price holds only while this stays the same. */
  const terms = computed(() => JSON.stringify([shipment.value, isFirstOrder.value]))

  const quotes = ref<CarrierQuote[]>([])
  const carrier = ref<CarrierQuote>()
  const amounts = ref(noAmounts)
  const total = computed(() => totalOf(amounts.value, insurance.value.price))
  let quotedFor = ''
  let chosenFor = ''

  /** `undefined`, after a toast, when there are no prices to be had. */
  async function fetchQuotes(request: Takes<'zadadoz/checkinsert'>) {
    const [reply, levelReply] = await Promise.all([
      postUrl('zadadoz/checkinsert', request, { loading: '正在获取价格', quiet: true }),
      isLevelKnown ? undefined : loadLevel(),
    ])
    const found = listIn<CarrierQuote>(answerOf(reply))
    // Without the level everybody would be quoted the first-order discount.
    if (found && isLevelKnown) return found
    const problem = '没有获取到价格，请稍后重试'
    showNone(found ? levelReply?.Info || problem : problemText(reply, problem))
    return undefined
  }

  const amountsOf = (quote: CarrierQuote, parcel: Parcel = goods) =>
    priceQuote(quote, parcel, isFirstOrder.value)

  /** True when there are new quotes to choose from. */
  async function askQuotes(): Promise<boolean> {
    const mayAsk = passes([
      [!goods.weight, '请先填写物品信息'],
      [!parties.sender.Province, '请选择寄件人信息'],
      [!parties.recipient.Province, '请选择收件人信息'],
      [kind.value === CarrierKind.station, '敬请关注，近期上线，驿站同盟'],
    ])
    if (!mayAsk) return false
    const found = await fetchQuotes({ ...shipment.value, insured: insurance.value.price })
    if (!found) return false
    quotes.value = found
    quotedFor = terms.value
    insurance.value.price = 0
    return true
  }

  function choose(quote: CarrierQuote) {
    carrier.value = quote
    amounts.value = amountsOf(quote)
    chosenFor = quotedFor
  }

  /** The amounts stay visible, but a carrier must be chosen again. */
  const withdrawChoice = () => void (chosenFor = '')

  /** For another tab, whose carriers differ. */
  function startOver() {
    const { Lat, Lon } = parties.sender
    parties.sender = partyOf({ Lat, Lon })
    carrier.value = undefined
    amounts.value = noAmounts
    insurance.value.price = 0
  }

  function isComplete(): boolean {
    const isStation = kind.value === CarrierKind.station
    return passes([
      [!agreed.value, '请先同意隐私协议'],
      [!isStation && !carrier.value, '请选择快递公司'],
      [isStation && chosenFor, '请选择同城快递'],
      // Quotes are only asked for a parcel with a weight and both parties, so this covers them too.
      [chosenFor !== terms.value, '请重新选择快递公司'],
      [!goods.itemName, '请填写物品信息'],
      [slot.value && hasBegun(slot.value, serverNow()), '预约时间已过，请重新选择取件时间'],
    ])
  }

  /** What a page that opens again starts with; prices are asked for anew. */
  const typed = () => ({ parties, goods, size, slot: slot.value, remark: remark.value, agreed: agreed.value })
  function restore(earlier: Partial<ReturnType<typeof typed>>) {
    Object.assign(parties, earlier.parties)
    Object.assign(goods, earlier.goods)
    Object.assign(size, earlier.size)
    slot.value = earlier.slot
    remark.value = earlier.remark ?? ''
    agreed.value = earlier.agreed ?? true
  }

  const claims = computed((): WaybillClaims => ({
    LoginAuthId: session.user.Id,
    ShareId: referrer,
    channelId: carrier.value?.channelId ?? '',
    ...shipment.value,
    itemName: goods.itemName,
    senderCompany: '',
    receiveCompany: '',
    insured: insurance.value.price,
    pickupStartTime: slot.value?.sendStartTime ?? null,
    pickupStopTime: slot.value?.sendEndTime ?? null,
    billRemark: remark.value,
    Price: total.value,
    Costprice: amounts.value.Costprice,
    Markuprice: amounts.value.Markuprice,
    VipPrice: amounts.value.VipPrice,
    tagType: carrier.value?.tagType ?? '',
    waybill: '',
    third_logistics_id: '',
    third_logistics_name: '',
    distance: '',
    SOrderSn,
    priceMore: amounts.value.priceMore,
  }))

  return reactive({
    kind,
    parties,
    goods,
    size,
    insurance,
    slot,
    remark,
    agreed,
    level,
    quotes,
    carrier,
    amounts,
    total,
    claims,
    loadLevel,
    fetchQuotes,
    amountsOf,
    askQuotes,
    choose,
    withdrawChoice,
    startOver,
    typed,
    restore,
    isComplete,
  })
}
