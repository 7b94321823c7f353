// From a buy button to the checkout: the chosen option and count, and what has to be agreed to.
import { computed, reactive, ref } from 'vue'
import { findMember } from '@/components/dialogs'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks, useEvent } from '@/framework/page'
import { specKinds, type GoodsDetail } from '@/rules/goodsRecords'
import { countLimits, findOption, goodsPurchase, holdCount, readOptions, type Option } from '@/rules/purchase'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { mayAct } from './actions'
import { agreements, type Agreement } from './agreements'
import { useCartEntry } from './cartEntry'

export type Buying = ReturnType<typeof useBuying>

export function useBuying(detail: GoodsDetail) {
  const { goods } = detail
  const kinds = specKinds(goods)
  const options = readOptions(goods)

  const isBuy = ref(false)
  /** The order mode that the last buy button has set: what the checkout gets as its `ism`. */
  const bism = ref(0)
  const agreed = reactive({ agreecell: false, agreejoin: false })

  const chosen = ref(kinds.map(({ values }) => values[0]?.content ?? ''))
  const option = computed(() => findOption(options, chosen.value))

  const wanted = ref(goods.MinBuy)
  const limits = computed(() => countLimits(detail, option.value))
  /** The wanted count, as far as the limits allow it now. */
  const buynumber = computed(() => holdCount(wanted.value, limits.value))

  /** The chosen values with another one of this kind. */
  const changed = (kind: number, value: string) =>
    chosen.value.map((old, index) => (index === kind ? value : old))

  function choose(kind: number, value: string) {
    const before = buynumber.value
    chosen.value = changed(kind, value)
    if (buynumber.value < before && option.value?.Stock) showNone(limits.value.tooMany)
  }

  /** Whether an option with this value, the other kind left as it is, can be bought. */
  const inStock = (kind: number, value: string) => !!findOption(options, changed(kind, value))?.Stock

  /** What can be bought now; nothing, and the reason told, when that is less than the least count. */
  function takeOption(): Option | undefined {
    if (option.value && limits.value.most >= limits.value.least) return option.value
    showNone(limits.value.tooMany)
  }

  const { isjiesuan, putIntoCart } = useCartEntry(detail)

  async function AddCart() {
    const bought = takeOption()
    if (bought) await putIntoCart(bought, buynumber.value)
  }

  // -- the way to the checkout

  const tell = (text: string, ok?: string) => ask(text, { title: '温馨提示', ok })

  /** The next tap finds it agreed. */
  async function agree(what: Agreement, text: string) {
    agreed[what] = !!(await tell(text, '同意协议'))
  }

  async function bindReferrer(): Promise<boolean> {
    const { MerchId } = goods
    const { Id: UserId } = session.user
    return findMember({
      title: '输入邀请人手机号/邀请码',
      placeholder: '邀请人的手机号/邀请码',
      invites: '邀请您加入消费商',
      find: (key) => postUrl('UserInfo/GetAgentUserInfo', { UserId, ...key, MerchId }),
      async take(key) {
        const reply = await postUrl<Reply & { Id?: number }>(
          'UserInfo/GetJoinUserInfo',
          { UserId, ...key, MerchId },
          { loading: '请稍候' },
        )
        if (reply?.Result) detail.shareid = reply.Id ?? detail.shareid
        else showNone(reply && (reply.Info || '绑定没有成功，请重试'))
        return !!reply?.Result
      },
    })
  }

  /** The order mode of each button: 1 the footer's main one, 3 to 5 those of the buy modes 1 to 3. */
  const modes: Record<number, number> = { 1: [4, 5].includes(detail.ism) ? detail.ism : 0, 3: 1, 4: 2, 5: 3 }

  async function go(code: number): Promise<unknown> {
    const { user } = session
    if (bism.value === 3 && !agreed.agreecell) return agree('agreecell', agreements.topUp)
    bism.value = modes[code] ?? bism.value
    if (code === 0 && !agreed.agreecell) {
      if (goods.Type === 5) return agree('agreecell', agreements.livestock(goods.RenDay))
      if (detail.ism === 2) return agree('agreecell', agreements.vouchers)
    }
    if (goods.IsJoin && goods.JoinLevel === 1 && detail.IsLvse && detail.LvseNum < 3) {
      showNone('未完成推荐3个绿色套餐伙伴，不支持重复购买绿色套餐')
      const sell = await tell('未完成销售3个绿色套餐，不支持重复购买绿色套餐，点击确定去销售！', '去销售')
      return sell && openPage('pagesOrder/shopgoods/index', { type: 5 })
    }
    if (goods.IsJoin && code === 2) {
      if (!agreed.agreejoin) return agree('agreejoin', agreements.join)
      isBuy.value = false
      return (detail.IsJoin || (await bindReferrer())) && go(0)
    }
    if (goods.IsJoinFl && !user.IsJoin) {
      const join = await tell('该商品为柚商福利商品，只限代理采购，点击确定，开通柚商代理权限')
      return join && openPage('pagesNewShop/vipshop/vipshop', { type: 2 })
    }
    if (goods.Status === 0 && !user.IsAdmin) return showNone('商品已经下架，请选择其他商品')
    if (!mayAct(detail)) return
    if (code !== 0 && code !== 2) return void (isBuy.value = true)

    if (!option.value?.Stock) return showNone(limits.value.tooMany)
    if (isjiesuan.value) return openPage('pagesCart/cartshop/index')
    const bought = takeOption()
    if (!bought) return
    const a = JSON.stringify(goodsPurchase(detail, bought, buynumber.value, user.Id))
    openPage('pagesCart/order/create', { ism: bism.value, ismorder: detail.ismorder, a })
  }

  function cancelBuy() {
    isBuy.value = false
    bism.value = 0
  }
  // Who comes back from a paid order isn't led into the next one.
  useEvent('Aq', cancelBuy)

  // One at a time, whichever button it is.
  const once = noMultipleClicks((action: () => unknown) => action())

  return reactive({
    ...{ kinds, chosen, option, limits, buynumber, isBuy, bism, isjiesuan, agreed },
    ...{ choose, inStock, cancelBuy },
    numberFixedDigit: (count: number) => (wanted.value = count),
    AddCart: () => once(AddCart),
    BuyShop: (code: number) => once(() => go(code)),
  })
}
