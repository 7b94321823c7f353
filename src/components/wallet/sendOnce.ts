// Sending money so that a lost answer cannot make it go out twice, also after leaving the page.
import { reactive, ref } from 'vue'
import { confirmationPauses } from '@/components/payment/payment'
import { onShow } from '@/framework/page'
import { readStore, removeStore, writeStore } from '@/framework/store'
import { showLoading, showNone } from '@/framework/toast'
import { isLost, type Reply } from '@/utils/httpClient'

interface Options<Sent> {
  /** The store key of what has no answer yet. Pages with the same key wait for each other. */
  key: string
  /** "转账", "提现" */
  verb: string
  /** "50元" */
  amountOf: (sent: Sent) => string
  /** How the toasts say that it went out, and that it didn't; by default they speak of money. */
  outcomes?: [booked: string, missing: string]
  /** Asks the server's records; `undefined` when they can't be read. */
  isBooked: (sent: Sent) => Promise<boolean | undefined>
  /** Runs when a lost answer was cleared up with no success to report: the page's figures may be old. */
  onFoundOut: () => unknown
}

const longToast = 4000

/** By key: the last request, which may outlive its page. */
const requests = new Map<string, Promise<unknown>>()

/** `Sent` is what is needed to find the payment in the records later; it is stored as JSON. */
export function useSendOnce<Sent>(options: Options<Sent>) {
  const { key, verb, amountOf, isBooked, onFoundOut } = options
  const [wentOut, stayed] = options.outcomes ?? ['已经转出', '款项没有转出']
  const stored = () => readStore<Sent>(key)
  /** While true, the page calls `findOut` in place of `send`. */
  const unanswered = ref(!!stored())
  onShow(() => (unanswered.value = !!stored()))
  /** The JSON text of what this page sent last. */
  let sentHere = ''

  /** The server may still be at work, so "no" counts only after some pauses. */
  async function wasBooked(sent: Sent, [pause, ...later] = confirmationPauses): Promise<boolean | undefined> {
    const booked = await isBooked(sent)
    if (booked !== false || !pause) return booked
    await new Promise((resolve) => setTimeout(resolve, pause))
    return wasBooked(sent, later)
  }

  /** True when what this page sent was booked; otherwise a toast shows its state. */
  async function findOut(): Promise<boolean> {
    const sent = stored()
    unanswered.value = !!sent
    if (!sent) return false
    const close = showLoading(`正在查询${verb}结果`)
    await requests.get(key)
    const booked = await wasBooked(sent)
    close()
    if (booked === undefined) {
      showNone(`没有收到${verb}结果，请恢复网络后查询，切勿重复${verb}`, longToast)
      return false
    }
    unanswered.value = false
    removeStore(key)
    // What another page sent is not what this one shows, so it is no success of this page.
    const isOwn = JSON.stringify(sent) === sentHere
    if (booked && isOwn) return true
    const which = `${isOwn ? '这' : '上一'}笔${verb}（${amountOf(sent)}）`
    showNone(booked ? `${which}${wentOut}，请勿重复${verb}` : `没有查到${which}，${stayed}`, longToast)
    void onFoundOut()
    return false
  }

  /** The reply when it was booked (a bare one after a lost answer); otherwise a toast says why not. */
  async function send(sent: Sent, post: () => Promise<Reply | undefined>): Promise<Reply | undefined> {
    // Another browser tab may have sent something meanwhile.
    if (stored()) return void (await findOut())
    writeStore(key, sent)
    sentHere = JSON.stringify(sent)
    const request = post()
    requests.set(key, request)
    const reply = await request
    if (isLost(reply)) return (await findOut()) ? { Result: true } : undefined
    removeStore(key)
    if (reply?.Result) return reply
    showNone(reply?.Info || `${verb}没有成功，请重试`)
  }

  return reactive({ unanswered, send, findOut })
}
