// The cart as the server holds it, and the user's changes on their way there.
import { computed, reactive, ref } from 'vue'
import type { Flag } from '@/rules/goodsRecords'
import { cartPurchase, type PurchaseLine, type Shop } from '@/rules/purchase'
import { globalData } from '@/utils/globalData'
import { postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { billLine, billOf } from '../order/checkout'

export interface CartLine extends PurchaseLine {
  Id: number
  /** Chosen for the checkout. */
  Selected: Flag
  /** Pieces in stock. */
  GTotal: number
  MinBuy: number
  MaxBuy: number
  weight: number
}

type CartReply = Reply & { CartInfo?: { CartInfoChild?: CartLine[]; CartInfoMain?: Shop[] } }

/** What is known of the checkout: freight comes with the address. */
const terms = () => ({ ism: 0, buyer: session.user, rules: [], Province: '' })

/** Price, discount and subsidy of a line as the checkout works them out. */
export const lineBill = (line: CartLine) => billLine(line, terms(), false)

/** The most pieces of a line; other options of the same goods count against `MaxBuy` too. */
function mostOf(line: CartLine, lines: CartLine[]): number {
  const others = lines.filter((other) => other !== line && other.GoodsId === line.GoodsId)
  const left = others.reduce((rest, { Total }) => rest - Total, line.MaxBuy || Infinity)
  return Math.max(1, Math.min(line.GTotal, left))
}

export function useCart() {
  const lines = ref<CartLine[]>([])
  const shops = ref<Shop[]>([])
  /** "failed": what is shown may differ from what the server holds. */
  const state = ref<'loading' | 'ready' | 'failed'>('loading')

  /** Calls that wait, one for each thing that was changed: of several changes only the last one goes out. */
  const waiting = new Map<string, [path: string, data: object]>()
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
      const reply = await postUrl(...call)
      if (reply?.Result) continue
      showNone(reply ? reply.Info || '修改没有成功' : '网络连接失败，请稍后重试')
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
    const reply = await postUrl<CartReply>('ShopInfo/GetCartInfo', { UserId: session.user.Id })
    if (waiting.size)
      unread = true // changed meanwhile: this reply is older
    else if (!reply?.Result) {
      showNone(reply?.Info)
      state.value = 'failed'
    } else {
      lines.value = reply.CartInfo?.CartInfoChild ?? []
      shops.value = reply.CartInfo?.CartInfoMain ?? []
      for (const line of lines.value) {
        line.Total = Math.max(1, Math.min(line.Total, mostOf(line, lines.value)))
        line.Selected &&= line.GTotal > 0
      }
      state.value = 'ready'
    }
  }

  function send(key: string, path: string, data: object) {
    waiting.set(key, [path, { UserId: session.user.Id, ...data }])
    void start()
  }

  /** What goes to the checkout, and its sums. */
  const purchase = computed(() => cartPurchase(lines.value, shops.value, session.user.Id, globalData.shareid))
  const bill = computed(() => billOf(purchase.value, terms()))

  const inStock = computed(() => lines.value.filter(({ GTotal }) => GTotal > 0))
  const allChecked = computed(() => !!inStock.value.length && inStock.value.every(({ Selected }) => Selected))

  function select(line: CartLine) {
    line.Selected = !line.Selected
    const Selected = line.Selected ? 1 : 0
    send(`mark ${line.Id}`, 'ShopInfo/DeleteCartInfo', { Type: 3, Selected, IdList: String(line.Id) })
  }

  /** Stays on this page: the next reading brings the server's marks back. */
  function selectAll() {
    const Selected = !allChecked.value
    for (const line of inStock.value) line.Selected = Selected
  }

  function setCount(line: CartLine, Total: number) {
    line.Total = Total
    const { Id, GoodsId, MerchId, GoodsType, weight, OptionJson } = line
    send(`count ${Id}`, 'ShopInfo/UpdateCartInfo', {
      ...{ Type: 2, GoodsId, MerchId, GoodsType, weight, OptionJson, Total },
      ...{ MemberLevel: session.user.MemberLevel, OptionId: '', MarketPrice: '', IsNewStore: '' },
      ...{ Selected: '', SelectedAdd: '', NewOptionJson: '', NewOptionId: '' },
    })
  }

  function remove(gone: CartLine[]) {
    const IdList = gone.map(({ Id }) => Id).join()
    lines.value = lines.value.filter((line) => !gone.includes(line))
    send(`delete ${IdList}`, 'ShopInfo/DeleteCartInfo', { Type: 2, Selected: 0, IdList })
  }

  /** Waits for changes under way; false when the cart isn't as the user left it. */
  async function settled(): Promise<boolean> {
    if (state.value === 'failed') await reload()
    return (!working || (await working)) && state.value === 'ready'
  }

  return reactive({
    ...{ lines, shops, state, allChecked, purchase, bill },
    mostOf: (line: CartLine) => mostOf(line, lines.value),
    ...{ reload, select, selectAll, setCount, remove, settled },
  })
}
