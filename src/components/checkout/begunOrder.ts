// The order that a page has made and not yet seen paid. The same again goes on with it, and once a payment for it was sent,
// neither a reload nor a phone that ends the app while WeChat is in front leads to a second one.
import { shallowRef } from 'vue'
import { useAttempt } from '@/components/base/attempt'
import { usePage } from '@/framework/page'
import { digest } from '@/rules/digest'
import { isLost, type Reply } from '@/utils/httpClient'
import { longestWay } from '@/utils/request'
import { session } from '@/utils/session'
import { forgetUnpaid, rememberUnpaid, unpaidFor } from './unpaidOrders'

interface BegunOrder {
  OrderSn: string
  /** A digest of what it is for. */
  purpose: string
  /** When it was made, by the device's clock. */
  time: number
  /** When a balance was last asked to pay it without an answer. Phones have stored it under this name. */
  askedAt?: number
}

/** Milliseconds after which even a reloaded page tells in a toast how its payment ended. */
const stillNews = 15 * 60_000

/** Without `purposeOf` there never is one. */
export function useBegunOrder(purposeOf?: () => unknown) {
  const { route, query, isReopened } = usePage()
  /** `mid` names the merchant whose page it is. */
  const place = () => ['payment', session.user.Id, route, query.mid].join('-')
  const payment = useAttempt<BegunOrder>(place)
  /** Left by an earlier visit or another tab, which hasn't learned how its payment ended. */
  let leftOver = purposeOf && payment.unanswered()
  const order = shallowRef(leftOver)
  let recalled: string | undefined

  /** Of what the server would get for an order now. */
  const purpose = () => digest(JSON.stringify(purposeOf?.() ?? ''))
  const isFor = (purpose: string) => order.value?.purpose === purpose
  const isLeftOver = () => !!leftOver && order.value === leftOver
  const isNews = () => !!order.value && Date.now() - order.value.time < stillNews

  function remember(OrderSn: string, purpose: string) {
    order.value = { OrderSn, purpose, time: Date.now() }
    rememberUnpaid(place() + purpose, OrderSn)
  }

  /** The number of an unpaid order for it, so that nobody who comes back to it leaves a second one. */
  const recall = (purpose: string) => (recalled = unpaidFor(place() + purpose))
  const isRecalled = () => !!recalled && recalled === order.value?.OrderSn

  /** The payment that another tab has sent since. */
  function elsewhere(): BegunOrder | undefined {
    const latest = purposeOf && payment.unanswered()
    return latest?.OrderSn === order.value?.OrderSn ? undefined : latest
  }

  /** Goes on with that one; resolves with its number. */
  function takeOver(): string | undefined {
    const latest = elsewhere()
    if (latest) order.value = leftOver = latest
    return latest?.OrderSn
  }

  /** A payment for it was sent, and its end isn't known. Another page may have begun one since. */
  const isUnanswered = () => !!order.value && payment.unanswered()?.OrderSn === order.value.OrderSn

  /** A balance was asked to pay it and hasn't answered: the call may still arrive. */
  const mayArrive = () => Math.abs(Date.now() - (order.value?.askedAt ?? 0)) < longestWay

  /** For when a payment is sent. */
  function rememberPayment(askedAt = order.value?.askedAt) {
    if (order.value) payment.remember(Object.assign(order.value, { askedAt }))
  }

  /** For when it is known how that ended. */
  function forgetPayment() {
    if (isUnanswered()) payment.forget()
  }

  /** Sends a call that pays from a balance. */
  async function sendFromBalance(send: () => Promise<Reply | undefined>) {
    const earlier = order.value?.askedAt
    const isFirst = !isUnanswered()
    rememberPayment(Date.now())
    const reply = await send()
    if (isLost(reply)) return reply
    // A refusal, as of a wrong password or an ended session, says nothing about an earlier call.
    if (order.value) order.value.askedAt = earlier
    if (isFirst && !reply?.Result) forgetPayment()
    return reply
  }

  /** The user wants something else, and may come back to it. */
  function setAside() {
    forgetPayment()
    order.value = undefined
  }

  /** The user knows how it ended: the next tap may make a new one. */
  function forget() {
    if (order.value) forgetUnpaid(order.value.OrderSn)
    setAside()
  }

  return {
    order,
    purpose,
    isFor,
    isLeftOver,
    isNews,
    /** On a page that was opened anew, a success page could be taken for that of a new purchase. */
    isEarlier: () => isLeftOver() && !(isReopened && isNews()),
    remember,
    recall,
    isRecalled,
    elsewhere,
    takeOver,
    setAside,
    forget,
    isUnanswered,
    mayArrive,
    rememberPayment,
    forgetPayment,
    sendFromBalance,
  }
}
