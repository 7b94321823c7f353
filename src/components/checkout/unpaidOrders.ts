// Orders that were made and not paid yet, by what they are for. Whoever wants the same again goes on with the same order,
// also after a reload, in another tab, or on another page that sells it.
import { readStore, writeStore } from '@/framework/store'
import { ask } from '@/framework/ask'
import { emit } from '@/framework/page'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { askAboutHidden, loadPayable } from './payableOrder'
import type { CreateOrder } from './paymentOptions'

/** The server cancels an order that nobody pays, so only the latest ones matter. */
const most = 20

const place = () => `unpaid-${session.user.Id}`
const known = () => readStore<[purpose: string, OrderSn: string][]>(place()) ?? []

export const unpaidFor = (purpose: string) => known().find(([one]) => one === purpose)?.[1]

export function rememberUnpaid(purpose: string, OrderSn: string) {
  const others = known().filter(([one]) => one !== purpose)
  writeStore(place(), [...others, [purpose, OrderSn]].slice(-most))
}

/** For when the user knows how it ended. */
export function forgetUnpaid(OrderSn: string) {
  const orders = known()
  const left = orders.filter(([, one]) => one !== OrderSn)
  if (left.length < orders.length) writeStore(place(), left)
}

/**
 * The number of the order for it: the earlier one while it is due, or else what `create` makes. Where the earlier one was
 * paid meanwhile, perhaps by a friend, the user is asked whether he wants another.
 */
export async function orderOnce(purpose: string, create: CreateOrder): Promise<string | undefined> {
  const earlier = unpaidFor(purpose)
  if (earlier) {
    const { says, why } = await loadPayable(earlier, undefined, '正在下单')
    if (says === 'lost') return void showNone(why)
    if (says === 'due') return earlier
    if (says === 'hidden') {
      const choice = await askAboutHidden(why)
      if (!choice) return undefined
      if (choice === 'look') return orderOnce(purpose, create)
    }
    forgetUnpaid(earlier)
    if (says === 'settled') {
      emit('Aq', true)
      void session.refresh()
      const choices = { title: '上次的订单已经支付成功', ok: '再次购买', cancel: '不用了' }
      if (!(await ask('需要再买一份吗？', choices))) return undefined
    }
  }
  const OrderSn = await create()
  if (OrderSn) rememberUnpaid(purpose, OrderSn)
  return OrderSn
}
