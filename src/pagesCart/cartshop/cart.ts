// The cart as the server holds it, and the user's changes on their way there.
import { computed, reactive, ref } from 'vue'
import { CartAction, CartChange, type CartLine, type Shop } from '@/api/checkout'
import { BuyMode } from '@/api/goods'
import { cartPurchase } from '@/rules/purchase'
import { globalData } from '@/utils/globalData'
import { answerOf, isBareNo, postUrl, submit, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { billOf, lineBill } from '@/rules/bill'
import { earnsSubsidies } from '@/rules/goods/offer'
import { lookUpWholesale, markWholesale, withWholesale } from './wholesale'

/** The checkout's terms, without freight: that needs the address. */
const terms = () => ({ ism: BuyMode.ordinary, buyer: session.user, rules: [], Province: '' })

/** Price, discount and subsidy of a line as the checkout works them out for it alone. */
export const rowBill = (line: CartLine) => lineBill(withWholesale(line), globalData.shareid, terms())

const learnSubsidy = (lines: CartLine[]) => earnsSubsidies(session.user) && lookUpWholesale(lines)

/** The most pieces of a line; other options of the same goods count against `MaxBuy` too. */
function mostOf(line: CartLine, lines: CartLine[]): number {
  const others = lines.filter((other) => other !== line && other.GoodsId === line.GoodsId)
  const left = others.reduce((rest, { Total }) => rest - Total, line.MaxBuy || Infinity)
  return Math.max(1, Math.min(line.GTotal, left))
}

/** Resolves with the reply only when the server took the change. */
type Change = () => Promise<Settled>

export function useCart() {
  const lines = ref<CartLine[]>([])
  const shops = ref<Shop[]>([])
  /** "failed": what is shown may differ from what the server holds. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')

  /** Queued calls, by what they change: of several changes to one thing only the last is sent. */
  const waiting = new Map<string, Change>()
  let unread = false
  let working: Promise<boolean> | undefined

  /** Sends one change after the other, then reads the cart if needed. False when a change got lost. */
  async function work(): Promise<boolean> {
    let kept = true
    while (waiting.size || unread) {
      const [next] = waiting
      if (!next) {
        unread = false
        await read()
        continue
      }
      const [key, call] = next
      waiting.delete(key)
      if (await call()) continue
      waiting.clear()
      unread = true
      kept = false
    }
    return kept
  }

  const start = () => (working ??= work().finally(() => (working = undefined)))

  function reload() {
    unread = true
    return start()
  }

  async function read() {
    const reply = await postUrl('ShopInfo/GetCartInfo', { UserId: session.user.Id })
    const cart = answerOf(reply)
    // Who has put nothing into it yet may get no more than a "no".
    const isEmpty = isBareNo(reply) && !lines.value.length
    if (waiting.size)
      unread = true // changed meanwhile: this reply is older
    else if (!cart && !isEmpty) {
      showNone(reply?.Info)
      state.value = 'failed'
    } else {
      lines.value = cart?.CartInfo?.CartInfoChild ?? []
      shops.value = cart?.CartInfo?.CartInfoMain ?? []
      for (const line of lines.value) {
        line.Total = Math.max(1, Math.min(line.Total, mostOf(line, lines.value)))
        line.Selected &&= line.GTotal > 0
      }
      state.value = 'ready'
      learnSubsidy(lines.value)
    }
  }

  function send(key: string, change: Change) {
    waiting.set(key, change)
    void start()
  }

  function sendAction(Type: CartAction, IdList: string, Selected: 0 | 1) {
    const request = { UserId: session.user.Id, Type, Selected, IdList }
    send(`action ${Type} ${IdList}`, () =>
      submit('ShopInfo/DeleteCartInfo', request, { accepted: ({ Result }) => Result !== false }),
    )
  }

  /** What goes to the checkout, and its sums. The marks may be those that an earlier user has looked up. */
  const purchase = computed(() => {
    const marked = earnsSubsidies(session.user) ? markWholesale(lines.value) : lines.value
    return cartPurchase(marked, shops.value, session.user.Id, globalData.shareid)
  })
  const bill = computed(() => billOf(purchase.value, terms()))

  const inStock = computed(() => lines.value.filter(({ GTotal }) => GTotal > 0))
  const allChecked = computed(() => !!inStock.value.length && inStock.value.every(({ Selected }) => Selected))

  function select(line: CartLine) {
    line.Selected = !line.Selected
    learnSubsidy(lines.value)
    sendAction(CartAction.select, String(line.Id), line.Selected ? 1 : 0)
  }

  /** Not sent: the next load brings the server's selection back. */
  function selectAll() {
    const Selected = !allChecked.value
    for (const line of inStock.value) line.Selected = Selected
    learnSubsidy(lines.value)
  }

  function setCount(line: CartLine, Total: number) {
    line.Total = Total
    const { Id, GoodsId, MerchId, GoodsType, weight, OptionJson } = line
    send(`count ${Id}`, () =>
      submit(
        'ShopInfo/UpdateCartInfo',
        {
          Type: CartChange.setCount,
          UserId: session.user.Id,
          GoodsId,
          MerchId,
          GoodsType,
          weight,
          OptionJson,
          Total,
          MemberLevel: session.user.MemberLevel,
          OptionId: '',
          MarketPrice: '',
          IsNewStore: '',
          Selected: '',
          SelectedAdd: '',
          NewOptionJson: '',
          NewOptionId: '',
        },
        { tested: true },
      ),
    )
  }

  function remove(gone: CartLine[]) {
    const IdList = gone.map(({ Id }) => Id).join()
    lines.value = lines.value.filter((line) => !gone.includes(line))
    sendAction(CartAction.remove, IdList, 0)
  }

  /** Waits for changes under way; false when the cart isn't as the user left it. */
  async function settled(): Promise<boolean> {
    if (state.value === 'failed') await reload()
    return (!working || (await working)) && state.value === 'ready'
  }

  return reactive({
    lines,
    shops,
    state,
    allChecked,
    purchase,
    bill,
    mostOf: (line: CartLine) => mostOf(line, lines.value),
    reload,
    select,
    selectAll,
    setCount,
    remove,
    settled,
  })
}
