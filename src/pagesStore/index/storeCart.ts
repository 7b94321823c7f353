// A store's menu with the user's cart, which the server keeps. Taps show at once; their requests go
// out one after the other, and the store is loaded again when the last one has been answered.
import { computed, reactive, ref } from 'vue'
import { menuGoodsType, wholeCart } from '@/api/catering'
import { CartChange } from '@/api/checkout'
import { MerchantType } from '@/api/merchant'
import { useLoad } from '@/components/base/load'
import { onShow } from '@/framework/page'
import { showNone } from '@/framework/toast'
import { confirmed, isLost, postUrl, type AnswerOf } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { ChosenDish } from '../dishes'
import { changed, countIn, readLine, shortage, type Change } from './menu'

type Step = Change | 'clear'

const applied = (lines: ChosenDish[], step: Step) => (step === 'clear' ? [] : changed(lines, step))

function readMenu(reply: AnswerOf<'StoreInfo/GetMerchStoreDetailsInfo'>) {
  const store = reply.MerchStoreBasicInfo
  if (!store) return undefined
  const dishes = reply.MerchStoreGoodsInfo ?? []
  const lines = (reply.MerchCartGoodsInfo ?? []).map((line) => readLine(line, dishes))
  return { store, dishes, lines, categories: reply.FirstCategoryInfo ?? [] }
}

export type StoreCart = ReturnType<typeof useStoreCart>

export function useStoreCart(MerchId: string) {
  const { Id: UserId, MemberLevel } = session.user
  const menu = useLoad(
    () => postUrl('StoreInfo/GetMerchStoreDetailsInfo', { MerchId, UserId, MerchType: MerchantType.store }),
    readMenu,
  )
  const waiting = ref<Step[]>([])
  const held = () => menu.data?.lines ?? []

  function post(step: Step) {
    if (step === 'clear')
      return postUrl('StoreInfo/DeleteStoreCartInfo', { Type: wholeCart, MerchId, UserId })
    const { dish, by } = step
    return postUrl('ShopInfo/UpdateCartInfo', {
      GoodsType: menuGoodsType,
      Type: by > 0 ? CartChange.add : CartChange.setCount,
      Total: by > 0 ? 1 : Math.max(0, countIn(held(), dish) - 1),
      GoodsId: dish.Id,
      OptionJson: dish.OptionJson ?? '',
      OptionId: dish.OptionName ?? '',
      MarketPrice: dish.CostPrice,
      MerchId: Number(MerchId),
      UserId,
      MemberLevel,
      NewOptionJson: '',
      NewOptionId: '',
      Selected: '',
      SelectedAdd: '',
      IsNewStore: '',
      weight: 0,
    })
  }

  async function send(step: Step): Promise<boolean> {
    const reply = await post(step)
    const done = !!(await confirmed(reply))
    if (done && menu.data) menu.data.lines = applied(held(), step)
    // After a lost answer the counts that later steps build on are unknown.
    waiting.value = isLost(reply) ? [] : waiting.value.slice(1)
    return done
  }

  async function work(): Promise<boolean> {
    let allDone = true
    do {
      while (waiting.value[0]) allDone = (await send(waiting.value[0])) && allDone
      await menu.reload()
    } while (waiting.value.length)
    return allDone && (menu.state === 'ready' || menu.refused)
  }

  let running: Promise<boolean> | undefined
  /** True when every change was made and the server has answered. A failure has shown its toast. */
  const synchronise = () => (running ??= work().finally(() => (running = undefined)))

  function queue(step: Step) {
    waiting.value.push(step)
    void synchronise()
  }

  onShow(() => menu.state === 'loading' || synchronise())

  const lines = computed(() => waiting.value.reduce(applied, held()))

  function addSub(dish: ChosenDish, by: Change['by']) {
    const itself = menu.data?.dishes.filter(({ Id }) => Id === dish.Id) ?? []
    const problem = by > 0 && shortage(changed(lines.value, { dish, by }), itself)
    if (problem) showNone(problem)
    else queue({ dish, by })
  }

  return reactive({
    menu,
    lines,
    changing: computed(() => waiting.value.length > 0),
    addSub,
    clear: () => queue('clear'),
    synchronise,
    /** What the order would be refused for: others may have bought meanwhile. */
    shortage: () => shortage(lines.value, menu.data?.dishes ?? []),
  })
}
