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

const place = () => `unpaid-${session.user.Id}` as const
const known = () => readStore(place()) ?? []

export const unpaidFor = (purpose: string) => known().find(([one]) => one === purpose)?.[1]

export function rememberUnpaid(purpose: string, OrderSn: string) {
  const others = known().filter(([one]) => one !== purpose)
  writeStore(place(), [...others.slice(1 - most), [purpose, OrderSn]])
}

/** For when the user knows how it ended. */
export function forgetUnpaid(OrderSn: string) {
  const orders = known()
  const left = orders.filter(([, one]) => one !== OrderSn)
  if (left.length < orders.length) writeStore(place(), left)
}

/** The order of before was paid meanwhile, perhaps by a friend. */
async function wantsAnother(earlier: string): Promise<boolean> {
  forgetUnpaid(earlier)
  emit('Aq', true)
  void session.refresh()
  const choices = { title: '上次的订单已经支付成功', ok: '再次购买', cancel: '不用了' }
  return !!(await ask('需要再买一份吗？', choices))
}

/** What follows for whoever wants the same again: he goes on with the earlier order, looks again, orders anew, or stops. */
async function decide(earlier: string): Promise<'goOn' | 'look' | 'order' | 'stop'> {
  const { says, why } = await loadPayable(earlier, undefined, '正在下单')
  switch (says) {
    case 'due':
      return 'goOn'
    case 'settled':
      return (await wantsAnother(earlier)) ? 'order' : 'stop'
    case 'cancelled':
      return 'order'
    case 'hidden':
      return askAboutHidden(why)
    case 'lost':
      showNone(why)
      return 'stop'
  }
}

/** The number of the order for it: the earlier one while it is due, or else what `create` makes. */
export async function orderOnce(purpose: string, create: CreateOrder): Promise<string | undefined> {
  const earlier = unpaidFor(purpose)
  const choice = earlier ? await decide(earlier) : 'order'
  if (choice === 'look') return orderOnce(purpose, create)
  if (choice !== 'order') return choice === 'goOn' ? earlier : undefined
  if (earlier) forgetUnpaid(earlier)
  const OrderSn = await create()
  if (OrderSn) rememberUnpaid(purpose, OrderSn)
  return OrderSn
}
