// From a buy button to the checkout: the chosen option and count, and the checks on the way.
import { computed, reactive, ref } from 'vue'
import { bindInviter } from '@/components/cashier/bindInviter'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { keep, noMultipleClicks, useEvent } from '@/framework/page'
import { BuyMode, GoodsKind, GoodsStatus, type GoodsDetail } from '@/api/goods'
import { ListKind } from '@/api/goodsLists'
import { greenSalesNeeded, SchemeLevel, UpgradeFace } from '@/api/levels'
import { specKinds } from '@/rules/goods/specKinds'
import {
  countLimits,
  findOption,
  goodsPurchase,
  holdCount,
  isAvailable,
  readOptions,
  type Option,
} from '@/rules/purchase'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { mayAct } from './actions'
import { goodsAgreements, type AgreementKey } from './agreements'
import { useCartEntry } from './cartEntry'

export type Buying = ReturnType<typeof useBuying>

export function useBuying(detail: GoodsDetail) {
  const { goods } = detail
  const kinds = specKinds(goods)
  const options = readOptions(goods)

  /** The option picker is open. */
  const pickerOpen = ref(false)
  /** The order mode, which the checkout gets as its `ism`. The footer's buy button sets it. */
  const orderMode = ref<BuyMode>(BuyMode.ordinary)
  const agreed = reactive({ agreecell: false, agreejoin: false })

  const chosen = ref(kinds.map(({ values }) => values[0]?.content ?? ''))
  const option = computed(() => findOption(options, chosen.value))

  const wanted = ref(goods.MinBuy)
  keep(
    'choice',
    () => ({ values: chosen.value, count: wanted.value }),
    ({ values, count }) => {
      wanted.value = count
      if (findOption(options, values)) chosen.value = values
    },
  )
  const limits = computed(() => countLimits(detail, option.value))
  /** The wanted count, as far as the limits allow it now. */
  const buynumber = computed(() => holdCount(wanted.value, limits.value))

  /** The chosen values, with that of one spec kind replaced. */
  const changed = (kind: number, value: string) =>
    chosen.value.map((old, index) => (index === kind ? value : old))

  function choose(kind: number, value: string) {
    const before = buynumber.value
    chosen.value = changed(kind, value)
    if (buynumber.value < before && option.value?.Stock) showNone(limits.value.tooMany)
  }

  /** Whether an option with this value, the other kind left as it is, can be bought. */
  const inStock = (kind: number, value: string) =>
    isAvailable(goods, findOption(options, changed(kind, value)))

  /** The chosen option; `undefined`, after a toast, when even the minimum count can't be bought. */
  function takeOption(): Option | undefined {
    if (option.value && limits.value.most >= limits.value.least) return option.value
    showNone(limits.value.tooMany)
  }

  const { isInCart, putIntoCart } = useCartEntry(detail)

  async function AddCart() {
    const bought = takeOption()
    if (bought) await putIntoCart(bought, buynumber.value)
  }

  // -- the way to the checkout

  const askUser = (text: string, ok?: string) => ask(text, { title: '温馨提示', ok })

  /** Shows an agreement. Accepting it ends the tap too: the user taps again to go on. */
  async function agree(what: AgreementKey, text: string) {
    agreed[what] = !!(await askUser(text, '同意协议'))
  }

  async function bindReferrer(): Promise<boolean> {
    const inviter = await bindInviter(goods.MerchId, '邀请您加入消费商')
    if (inviter) detail.shareid = inviter
    return inviter !== undefined
  }

  /** False, after a dialog, for a second green package whose holder has not sold enough of them. */
  async function passesGreenRule(): Promise<boolean> {
    const isGreen = goods.IsJoin && goods.JoinLevel === SchemeLevel.green
    if (!isGreen || !detail.IsLvse || detail.LvseNum >= greenSalesNeeded) return true
    showNone('未完成推荐3个绿色套餐伙伴，不支持重复购买绿色套餐')
    const sell = await askUser('未完成销售3个绿色套餐，不支持重复购买绿色套餐，点击确定去销售！', '去销售')
    if (sell) openPage('pagesOrder/shopgoods/index', { type: ListKind.greenPackages })
    return false
  }

  /** False, after a dialog, a toast or a redirect, when this viewer can't buy this goods. */
  async function mayBuy(): Promise<boolean> {
    const { IsJoin, IsAdmin } = session.user
    if (!(await passesGreenRule())) return false
    if (goods.IsJoinFl && !IsJoin) {
      const join = await askUser('该商品为柚商福利商品，只限代理采购，点击确定，开通柚商代理权限')
      if (join) openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.scheme })
      return false
    }
    if (goods.Status === GoodsStatus.offSale && !IsAdmin) {
      showNone('商品已经下架，请选择其他商品')
      return false
    }
    return mayAct(detail)
  }

  /** The footer's buy button. */
  async function openSheet() {
    orderMode.value = detail.ism === BuyMode.purchasing ? BuyMode.ordinary : detail.ism
    if (await mayBuy()) pickerOpen.value = true
  }

  /** The sheet's main button. */
  async function confirmChoice() {
    if (orderMode.value === BuyMode.topUp && !agreed.agreecell)
      return agree('agreecell', goodsAgreements.topUp)
    if (goods.IsJoin) {
      if (!(await passesGreenRule())) return
      if (!agreed.agreejoin) return agree('agreejoin', goodsAgreements.join)
      pickerOpen.value = false
      if (!detail.IsJoin && !(await bindReferrer())) return
    }
    if (!agreed.agreecell) {
      if (goods.Type === GoodsKind.livestock)
        return agree('agreecell', goodsAgreements.livestock(goods.RenDay))
      if (detail.ism === BuyMode.vouchers) return agree('agreecell', goodsAgreements.vouchers)
    }
    if (await mayBuy()) openCheckout()
  }

  function openCheckout() {
    if (!option.value?.Stock) return showNone(limits.value.tooMany)
    if (isInCart.value) return openPage('pagesCart/cartshop/index')
    const bought = takeOption()
    if (!bought) return
    const a = JSON.stringify(goodsPurchase(detail, bought, buynumber.value, session.user.Id))
    openPage('pagesCart/order/create', { ism: orderMode.value, ismorder: detail.ismorder, a })
  }

  function cancelBuy() {
    pickerOpen.value = false
    orderMode.value = BuyMode.ordinary
  }
  // The sheet is closed when the user comes back from an order.
  useEvent('Aq', cancelBuy)

  // One at a time, whichever button it is.
  const once = noMultipleClicks((action: () => unknown) => action())

  return reactive({
    kinds,
    chosen,
    option,
    limits,
    buynumber,
    pickerOpen,
    orderMode,
    isInCart,
    agreed,
    choose,
    inStock,
    cancelBuy,
    setCount: (count: number) => (wanted.value = count),
    AddCart: () => once(AddCart),
    openSheet: () => once(openSheet),
    confirmChoice: () => once(confirmChoice),
  })
}
