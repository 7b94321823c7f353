// Which ways to pay an order are offered, and which one the user has chosen.
import type { ClickPayInfo } from '@/api/checkout'
import { computed, ref, type Ref } from 'vue'
import { round2, subtract } from '@/rules/money'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import {
  isService,
  isWallet,
  payServices,
  wallets,
  worksHere,
  type PayMethod,
  type Wallet,
} from './payMethods'

/** Methods by name, or a function that decides by itself; `only` also replaces the sign-in's methods. */
export type PayOffer = PayMethod[] | ((order: ClickPayInfo) => PayMethod[]) | { only: PayMethod[] }

/** A service that can pay what the balance leaves. */
const paysRest = (method: PayMethod) => isService(method) && payServices[method].paysRest

/** `tooSmall` replaces the toast for a balance that cannot pay the order; `round` is how its sum is rounded. */
export function usePayChoice(
  order: Ref<ClickPayInfo | undefined>,
  offer: PayOffer = ['balance', 'delivery'],
  tooSmall?: () => void,
  round = round2,
) {
  const chosen = ref<PayMethod>('wechat')
  /** The balance pays its part, a service the rest. */
  const deducts = ref(false)
  const mostDeducted = ref(Infinity)

  const due = computed(() => round(order.value?.Amount ?? 0))
  const held = (wallet: Wallet) => order.value?.[wallets[wallet].held] ?? 0
  const isShort = (method: PayMethod) => isWallet(method) && held(method) < due.value
  /** The platform offers the other balances only beside the plain one. */
  const isHeld = (method: PayMethod) => !isWallet(method) || (held('balance') > 0 && held(method) > 0)

  const methods = computed((): PayMethod[] => {
    if (!order.value) return []
    if ('only' in offer) return offer.only.filter(worksHere)
    const always = session.account.payList.map(({ type }) => type as PayMethod)
    const added = typeof offer === 'function' ? offer(order.value) : offer.filter(isHeld)
    return [...new Set([...always, ...added])].filter(worksHere)
  })

  const canDeduct = computed(() => {
    const offered = methods.value
    return offered.includes('balance') && held('balance') > 0 && isShort('balance') && offered.some(paysRest)
  })
  /** What the balance would pay with the switch on. */
  const deductible = computed(() => Math.min(held('balance'), mostDeducted.value))
  const deduction = computed(() => (deducts.value && canDeduct.value ? deductible.value : 0))
  /** What the chosen method is to pay. */
  const amount = computed(() => subtract(due.value, deduction.value))

  function choose(method: PayMethod) {
    if (!worksHere(method)) return
    chosen.value = method
    if (!paysRest(method)) deducts.value = false
  }

  /** False, with a toast, when a balance is too small. */
  function covers(method: PayMethod): boolean {
    if (!isWallet(method) || !isShort(method)) return true
    if (tooSmall) tooSmall()
    else showNone(wallets[method].short)
    return false
  }

  function deduct(on: boolean) {
    deducts.value = on
    if (on && !paysRest(chosen.value)) chosen.value = methods.value.find(paysRest)!
  }

  /** Switches the deduction on, for no more than this sum. */
  function deductUpTo(sum: number) {
    mostDeducted.value = round2(sum)
    deduct(true)
  }

  /** A balance that is offered covers it. */
  const hasEnough = () => methods.value.some((method) => isWallet(method) && !isShort(method))

  /** When the sheet opens: keeps the earlier choice if it can still pay, else takes the first that can. */
  function chooseUsable() {
    const usable = methods.value.filter((method) => !isShort(method))
    if (!usable.includes(chosen.value)) choose(usable[0] ?? methods.value[0] ?? 'wechat')
  }

  return {
    chosen,
    due,
    held,
    isShort,
    methods,
    canDeduct,
    deductible,
    deduction,
    amount,
    choose,
    covers,
    deduct,
    deductUpTo,
    hasEnough,
    chooseUsable,
  }
}
