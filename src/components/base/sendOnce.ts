// Sending what must not happen twice: a payment, a new record. After a lost answer nothing more is sent until the
// server's records show what became of it, or until the call can no longer arrive.
import { computed, reactive, shallowRef } from 'vue'
import { ask } from '@/framework/ask'
import { onShow } from '@/framework/page'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { answerOf, confirmed, isLost, networkLost, type Judged, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { askAgain, isTooLate } from './askAgain'
import { useAttempt } from './attempt'
import { findSent, verdictOn, type AttemptState } from './serverRecords'

interface Options<Sent, Id> {
  /** "转账", "保存" */
  verb: string
  /** The text of the mask while it is sent. */
  loading: string
  /**
   * The entries that look like what is sent, see `rowsOf`. Asked before the sending, and after a lost answer with what they
   * were `before`: what is new then is what was sent.
   */
  records: (sent: Sent, before?: Id[]) => Promise<Id[] | null | undefined>
  /** `records` tell a state, such as a reservation: where it is already reached, nothing is sent. */
  isState?: true
  /** Asked where a record that was found may be something else; `undefined` leaves it open. */
  recognise?: (Id: Id) => Promise<boolean | undefined>
  /** The record that the page edits, if any: a change may go out again, so it needs no records. */
  edited?: Id | '' | null
  /** For money: remembers it in the device store, beyond the page and a reload. Pages with the same key wait for each other. */
  key?: string
  /** "50元", for what can't be changed afterwards. Without it, what was typed since goes out as a change. */
  name?: (sent: Sent) => string
  /** Where the user can look, too: "消费金明细" */
  showsIn?: string
  /** How toasts say that it was done, and that it wasn't; by default they speak of money. */
  outcomes?: [done: string, missing: string]
  /** The toast for a refusal that brings no `Info`. */
  refused?: string
  /** How long that toast stays, in milliseconds. */
  duration?: number
  /** Runs when there is no success to report, as after a refusal: the page's figures may be old. */
  lookAgain?: () => unknown
}

/** A success: with the reply, or after a lost answer with what the records show. */
interface Done<Id, R> {
  Id?: Id
  reply?: R
}

interface Attempt<Sent, Id> {
  sent: Sent
  /** `null` when the server didn't tell them. */
  before: Id[] | null
  /** By the device's clock. */
  sentAt: number
}

/** By their place in the store: the last request, which may outlive its page. */
const requests = new Map<string, Promise<unknown>>()
/** When the attempts were sent whose end this tab knows. */
const ended = new Set<number>()

/** `Sent` is what tells it from others in the records; it is kept as JSON. */
export function useSendOnce<Sent, Id extends string | number>(options: Options<Sent, Id>) {
  const { key, verb, loading, records, recognise, name, showsIn, lookAgain } = options
  const { outcomes = ['已经转出', '款项没有转出'], duration } = options
  const failed = `${verb}没有成功，请重试`
  /** The user may sign in while the page is open. */
  const place = () => `unanswered-${session.user.Id}-${key}` as const
  const last = useAttempt<Attempt<Sent, Id>>(key ? place : verb)
  /** What takes every further change, until one has succeeded. */
  let made = options.edited || undefined

  /** What this page has to find out and tell, even if another tab has done so and forgotten it. */
  const pending = shallowRef<Attempt<Sent, Id>>()
  function latest() {
    if (!pending.value || ended.has(pending.value.sentAt)) pending.value = last.unanswered()
    return pending.value
  }
  latest()
  if (key) onShow(latest)

  function forget(attempt: Attempt<Sent, Id>, isSuccess?: boolean) {
    ended.add(attempt.sentAt)
    // Another tab may have sent one since, which stays open.
    if (isLatest(attempt)) last.forget(isSuccess)
    latest()
  }
  const isLatest = ({ sentAt }: Attempt<Sent, Id>) => last.unanswered()?.sentAt === sentAt

  /** It stays open until the user says that he has looked. */
  async function letUserLook(attempt: Attempt<Sent, Id>) {
    if (!session.signedIn) return
    const text = `上次${verb}没有收到结果，请先查看${showsIn ?? '记录'}，切勿重复${verb}`
    if (!(await ask(text, { ok: '已经查看', cancel: '稍后查看' }))) return
    forget(attempt)
    void lookAgain?.()
  }

  /** What the records show of it; `unsure` when the user has left open whether one of them is it. */
  async function lookUp(attempt: Attempt<Sent, Id>): Promise<AttemptState<Id> | 'unsure'> {
    const { sent, before, sentAt } = attempt
    const close = showLoading(`正在查询${verb}结果`)
    if (key) await requests.get(place())
    // Another page may have had its answer meanwhile.
    const isOver = !last.unanswered() || (await isTooLate(sentAt))
    const finding = before
      ? await askAgain(
          async () => findSent(before, await records(sent, before)),
          (found) => isOver || found !== 'missing',
        )
      : 'untold'
    close()
    const verdict = verdictOn(finding, isOver)
    const isIt = typeof verdict === 'string' || !recognise || (await recognise(verdict.Id))
    // The next look leaves out what it is not.
    if (isIt === false) return lookUp(attempt)
    return isIt ? verdict : 'unsure'
  }

  // A page with a `key` offers to ask; on the others the same button first asks, then sends.
  const openTexts = {
    open: key
      ? `还没有查到结果，请1分钟后再查${showsIn ? `，或查看${showsIn}` : ''}`
      : `还没有收到${verb}结果，请1分钟后再试`,
    unread: name ? `没有收到${verb}结果，请恢复网络后查询，切勿重复${verb}` : networkLost,
  }

  /** The success that the records show, or `missing`; `undefined`, after a toast, while that is open. */
  async function clearUp(attempt: Attempt<Sent, Id>): Promise<{ Id: Id } | 'missing' | undefined> {
    const verdict = await lookUp(attempt)
    if (verdict === 'unsure') return undefined
    if (verdict === 'untold') return void (await letUserLook(attempt))
    if (verdict === 'open' || verdict === 'unread') return void showNone(openTexts[verdict], longToast)
    forget(attempt, verdict !== 'missing')
    return verdict
  }

  function tell(isDone: boolean, sent: Sent, which = '上一') {
    const what = `${which}笔${verb}（${name?.(sent)}）`
    const text = isDone ? `${what}${outcomes[0]}，请勿重复${verb}` : `没有查到${what}，${outcomes[1]}`
    showNone(name ? text : failed, longToast)
    void lookAgain?.()
  }

  /** A success only for what this page sent; otherwise a toast tells how it stands. */
  async function findOut(): Promise<Done<Id, never> | undefined> {
    const attempt = latest()
    if (!attempt) return undefined
    const isOwn = last.isOwn(attempt)
    const found = await clearUp(attempt)
    if (!found || (found !== 'missing' && isOwn)) return found
    tell(found !== 'missing', attempt.sent, isOwn ? '这' : undefined)
  }

  /** `post` gets the record that it changes, if there is one. Without a success, a toast has said why. */
  async function send<R extends Reply>(
    sent: Sent,
    post: (Id?: Id) => Promise<Judged<R>>,
  ): Promise<Done<Id, R> | undefined> {
    const earlier = latest()
    if (earlier) {
      const isSame = last.isOwn(earlier) && JSON.stringify(earlier.sent) === JSON.stringify(sent)
      const found = await clearUp(earlier)
      if (!found) return undefined
      if (found !== 'missing') {
        if (isSame) return found
        if (name) return void tell(true, earlier.sent)
        made = found.Id
      }
    }

    const close = showLoading(loading)
    const before = made === undefined ? await records(sent) : undefined
    if (made === undefined && before === undefined) {
      close()
      return void showNone(failed)
    }
    if (options.isState && before?.length) {
      close()
      return void tell(true, sent)
    }
    const attempt = before !== undefined && last.remember({ sent, before, sentAt: Date.now() })
    const request = post(made)
    if (key) requests.set(place(), request)
    const reply = await request
    close()
    if (attempt && isLost(reply)) {
      pending.value = attempt
      return findOut()
    }
    if (attempt) forget(attempt, !!answerOf(reply))
    const accepted = await confirmed(reply, { refused: options.refused ?? failed, duration })
    if (accepted) {
      const Id = made
      // What the same page sends next is another record.
      made = options.edited || undefined
      return { Id, reply: accepted }
    }
    void lookAgain?.()
  }

  return reactive({
    /** While true, the page only offers `findOut`. */
    unanswered: computed(() => !!pending.value),
    send,
    findOut,
  })
}
