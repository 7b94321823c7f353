// A parcel of eggs from the choice to its payment. The eggs leave the basket with the order, so it is made once.
import { computed, reactive, ref } from 'vue'
import type { MemberAddressInfo } from '@/api/addressBook'
import { PayKind } from '@/api/checkout'
import { eggParcel, EggTab, FarmView, packings } from '@/api/farm'
import { OrderTab } from '@/api/orders'
import type { GoodsOrderClaims } from '@/api/signedOrders'
import { useChosenAddress } from '@/components/account/addressBook'
import { useLoad } from '@/components/base/load'
import { passes } from '@/components/base/passes'
import { loadedState, useFarmState } from '@/components/farm/farmState'
import { usePayment } from '@/components/checkout/payment'
import { signOrder } from '@/components/checkout/signOrder'
import { useOrderPage, useSuccessPage } from '@/components/checkout/successPage'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import { keepValue } from '@/framework/page'
import { add, round2 } from '@/rules/money'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { notify } from '@/utils/push'
import { session } from '@/utils/session'
import { playClip } from '@/utils/voice'
import { eggFreight } from '../eggRules'
import { useEggsOut } from '../eggTrade'
import { parcelOrder } from './parcelOrder'

/**
 * `min` is also the count that the form starts with and the one that the delivery entry is asked
 * for.
 */
export const parcelSizes = { min: 40, max: 60, step: 20 }

/** The delivery entry with the goods' area template. Without either, the freight would come out as 0. */
async function loadDelivery() {
  const [UserId, Id] = [session.user.Id, eggParcel.GoodsId]
  // Neither request needs the other's answer, so they run side by side.
  const [goods, firm] = await Promise.all([
    postUrl('ShopInfo/GetShopGoodsDetails', { UserId, ShareId: 0, Id }),
    postUrl('ShopInfo/GetFirmOrderInfo', {
      UserId,
      IdList: Id,
      BuyNumList: parcelSizes.min,
      OptionIdList: '',
    }),
  ])
  // An empty or failed answer is handed on as it is, the goods' before the delivery's, so that the
  // loader sees the failure instead of a half-filled merge.
  if (!goods || goods.failure) return goods
  if (!firm || firm.failure) return firm
  // Where both answers have a field of the same name, the delivery's wins.
  return { ...goods, ...firm }
}

/**
 * Runs when the order stands but the freight is still due, which is why the texts ask for payment.
 */
function announce() {
  void playClip('cell/tishoptz')
  notify({
    title: '鸡蛋提货成功，请支付运费',
    content: '本次鸡蛋提货成功，请点击订单运费，农场好为您实时安排发货',
    icon: config.FarmNoticeIcon,
    route: 'pagesChi/orderlist/orderlist',
    query: { type: EggTab.sent },
  })
}

export function useParcel() {
  const farm = useFarmState({ EType: FarmView.dispatch })
  const delivery = useLoad(
    loadDelivery,
    ({ FirmOrderInfo, ShopGoodsChild, AddressListInfo: address }) => {
      // The request names one kind of goods, so the first entry is the one that counts.
      const entry = FirmOrderInfo?.[0]
      return entry && ShopGoodsChild && { rule: { ...entry, Areas: ShopGoodsChild.Areas ?? '' }, address }
    },
    '暂时不能发货，请稍后再试',
  )
  const out = useEggsOut(farm, EggTab.sent, '发货', '已经下单，请在我的订单中支付运费')

  const eggs = ref(parcelSizes.min)
  const packingFee = ref<number>(packings[0].fee)
  keepValue('eggs', eggs)
  keepValue('packingFee', packingFee)
  const recipient = useChosenAddress({ usual: () => delivery.data?.address })
  const address = computed(() => recipient.current)
  // Is 0 until the delivery has loaded. Without an address the province is empty, so the figure
  // isn't final before one is chosen.
  const freight = computed(() =>
    delivery.data ? eggFreight(delivery.data.rule, eggs.value, address.value?.Province ?? '') : 0,
  )
  // What is paid in money: a packing fee of 2 and a freight of 18 make 20. The eggs themselves add
  // nothing.
  const total = computed(() => round2(add(packingFee.value, freight.value)))

  // Builds the claims afresh from the present choices at each call, and gives no claims while
  // there is no address. The packing fee goes in only as part of `Price`.
  const claimsNow = () =>
    address.value &&
    parcelOrder({
      UserId: session.user.Id,
      eggs: eggs.value,
      address: address.value,
      freight: freight.value,
      Price: total.value,
    })

  const openSuccessPage = useSuccessPage()
  const payment = usePayment({
    Type: PayKind.eggDispatch,
    purpose: claimsNow,
    // Nothing is ordered of what the basket lacks, so there is nothing to be paid either.
    price: () => (eggs.value > globalData.eggnum ? 0 : total.value),
    methods: ['balance', 'delivery'],
    // There is nothing left to do in the form.
    onPaid: () => openSuccessPage(payment.OrderSn),
    onPaidByOther: useOrderPage(),
  })

  const openOrders = onceInFront(() => openPage('pagesOrder/index/index', { state: OrderTab.due }, 'replace'))
  /** The answer with the order's number was lost: the order list knows it. */
  function payInOrderList(): undefined {
    // Returns no number, so `order` hands the payment nothing to pay here and the user goes on in
    // the order list.
    openOrders()
    showNone('鸡蛋提货成功，请支付运费')
  }

  // Resolves with the order's number for the payment, or with `undefined` when this page has
  // nothing to pay. The tests run from the basket to the address, and the eggs are sent for last,
  // because that step can't simply be repeated.
  async function order(to?: MemberAddressInfo, claims?: GoodsOrderClaims): Promise<string | undefined> {
    // An earlier sending whose answer was lost is settled first. Even if no order is found, this
    // call ends here and doesn't send a new one.
    if (out.unanswered) return (await out.findOut()) ? payInOrderList() : undefined
    const count = eggs.value
    if (!(await loadedState(farm))) return
    // Stands before the questions about the address, so that nobody picks one for a parcel that
    // the basket can't fill.
    if (!passes([[count > globalData.eggnum, `拥有鸡蛋数量不够${count}个`]])) return
    if (!to || !claims) {
      // Choosing an address doesn't continue the order; the user has to submit again with the new
      // claims.
      if (await ask('请先确定选择收货地址', { ok: '选择地址', cancel: '考虑考虑' })) recipient.choose()
      return
    }
    if (!passes([[!to.Province || !to.City || !to.Area, '地址不完整，请重新选择']])) return
    if (!(await recipient.isStillTrue())) return

    const extras = { ism: eggParcel.ism, ismorder: '' }
    // `count` goes along because a lost order is looked for among the records by its number of
    // eggs.
    const done = await out.send(count, () =>
      signOrder('ShopInfo/GetBuyOrderInfo', 'OrderInfo', claims, extras),
    )
    if (!done) return
    announce()
    // A success without an order number still means that the eggs have left the basket, so the
    // order list takes over instead of a second try.
    return done.reply?.CommInfo || payInOrderList()
  }

  function submit() {
    // Address and claims are taken together at the press. `order` waits several times before it
    // sends, and must sign what was shown when the user agreed.
    const [to, claims] = [address.value, claimsNow()]
    return payment.pay(() => order(to, claims))
  }

  // `reactive` unwraps the refs, so the page reads and writes `eggs` and `packingFee` without
  // `.value`.
  return reactive({
    delivery,
    payment,
    eggs,
    packingFee,
    address,
    freight,
    total,
    unanswered: computed(() => out.unanswered),
    /** The order stands, or may: nothing can be chosen anew. */
    fixed: computed(() => payment.isBegun || payment.pay.busy || out.unanswered),
    chooseAddress: recipient.choose,
    submit,
  })
}
