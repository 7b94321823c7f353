// The one way to the platform's backend.
import type { Answers, Path, Takes } from '@/api'
import type { Envelope } from '@/api/reply'
import { untested } from '@/api/untested'
import { announce } from '@/framework/events'
import { readStore } from '@/framework/store'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { readTime } from '@/rules/dates'
import { config } from './config'
import { request } from './request'

/** An answer, of whatever endpoint. */
export interface Reply extends Envelope {
  Result?: boolean
  failure?: undefined
}

/** In place of an answer. What else the server wrote is dropped: it fills in a refusal with defaults. */
export interface NoAnswer {
  /** "refused": the server said no. "broken": an error page; the call may have been carried out all the same. */
  failure: 'refused' | 'broken'
  Result: false
  Info: string
  Code?: string | number
}

declare const judged: unique symbol

/** How a call ended: with an answer, with why there is none, or with nothing at all. Only `send` can tell. */
export type Judged<R extends Reply = Reply> = (R & { [judged]: true }) | NoAnswer | undefined

/** The same for what a page loads, which may put several answers together. */
export type Settled<R extends Reply = Reply> = Judged<R> | R

/** An overloaded server leaves any field out. A bare number or text arrives in `value`. */
type Received<A> = Reply & (A extends object ? Partial<A> : { value?: A })

export type AnswerOf<P extends Path> = Received<Answers<P>>

export interface PostOptions {
  /** A mask with this text until the call has ended. */
  loading?: string
  /** No toast when the answer is lost: the caller finds out what became of the call. */
  quiet?: boolean
  /** For an endpoint that `untested` leaves to its callers: whether this one needs a true `Result`. */
  tested?: boolean
}

/** The one wording for a call that got no answer. */
export const networkLost = '网络连接失败，请稍后重试'

const mayBeDone = '没有收到结果，可能已经成功，请刷新确认后再试'

let clockAhead = 0

/** The server's time: the device's clock corrected by the last `ServerTime`. */
export const serverNow = () => Date.now() + clockAhead

/**
 * Sends one call. Resolves with the answer, with why the server gave none, or with `undefined` when nothing came back; never
 * throws. Where a mask was up and nothing came, a toast says so.
 */
export async function postUrl<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  { loading, quiet, tested }: PostOptions = {},
): Promise<Judged<AnswerOf<P>>> {
  const close = loading === undefined ? undefined : showLoading(loading)
  const reply = await send(path, data, tested)
  close?.()
  if (!reply && close && !quiet) showNone(networkLost)
  return reply as Judged<AnswerOf<P>>
}

interface SubmitOptions<R> extends Pick<PostOptions, 'loading' | 'tested'> {
  /** The toast for a refusal that brings no `Info`. */
  refused?: string
  /** How long that toast stays, in milliseconds. */
  duration?: number
  /** Whether an answer is a success; by default, every one is. */
  accepted?: (reply: R) => boolean
  /** The answer was lost: finds out whether the change was made all the same, see `lookFor`. */
  recover?: () => Promise<boolean | undefined>
  /** An earlier try may have made it, so that this one is refused: `recover` looks then, too. */
  isRepeatable?: boolean
  /** The toast where nothing could be looked up: what may have happened, and what to do now. */
  unsure?: string
}

/** Sends a change. Resolves with the answer only on success; a refusal or a lost answer shows its toast. */
export async function submit<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  options: SubmitOptions<AnswerOf<NoInfer<P>>> = {},
): Promise<AnswerOf<P> | undefined> {
  const { loading, tested } = options
  const reply = await postUrl(path, data, { loading, tested, quiet: true })
  return confirmed<AnswerOf<P>>(reply, options)
}

/**
 * The second half of `submit`, for a reply that the caller fetched itself. A recovered change
 * resolves with a success that has no payload.
 */
export async function confirmed<R extends Reply>(
  reply: Judged<R>,
  {
    refused = '操作没有成功，请重试',
    accepted = () => true,
    recover,
    isRepeatable,
    duration,
    unsure,
  }: SubmitOptions<NoInfer<R>> = {},
): Promise<R | undefined> {
  const answer = answerOf(reply)
  if (answer && accepted(answer)) return answer
  const lost = isLost(reply)
  const isDone = (lost || isRepeatable) && (recover ? await lookFor(recover) : undefined)
  if (isDone) return { Result: true } as R
  const doubt = unsure ?? (recover && mayBeDone)
  if (lost && isDone === undefined && doubt) showNone(doubt, longToast)
  else showNone(reply ? reply.Info || refused : networkLost, duration)
}

/** No answer, an error or a refusal. */
let failedCalls = 0

/**
 * Looks for what a call without an answer may have done. What isn't found is missing only if all could be read; else it stays
 * open: `undefined`.
 */
export async function lookFor(look: () => Promise<boolean | undefined>): Promise<boolean | undefined> {
  const before = failedCalls
  const found = await look()
  return found || failedCalls === before ? found : undefined
}

/** No answer, or an error page in its place: the call may have been carried out all the same. */
export const isLost = (reply: Settled): boolean => !reply || reply.failure === 'broken'

export const isRefused = (reply: Settled): boolean => reply?.failure === 'refused'

/** A refusal without a reason: who has no entries yet may get no more for a list. */
export const isBareNo = (reply: Settled): boolean => isRefused(reply) && !reply?.Info

/** What the server answered; `undefined` for a refusal or a lost answer. */
export const answerOf = <R extends Reply>(reply: Settled<R>): R | undefined =>
  reply?.failure ? undefined : reply

/**
 * The rows of a list; `null` when the server doesn't tell them, `undefined` when its answer is lost. Only a list that came,
 * be it empty, shows that something isn't there.
 */
export const rowsOf = <R extends Reply, Row>(
  reply: Settled<R>,
  pick: (reply: R) => Row[] | null | undefined,
): Row[] | null | undefined => {
  const answer = answerOf(reply)
  return isLost(reply) ? undefined : ((answer && pick(answer)) ?? null)
}

export const notLoaded = '内容没有加载出来，请重试'

/** The text for a load that failed: the server's reason, else a general one. */
export const problemText = (reply: Settled, refused = notLoaded) =>
  reply ? reply.Info || refused : networkLost

/** For whoever looks into a failure. It names nothing that was sent: passwords and keys are among it. */
function noteFailure(path: Path, status: number | string, Info = '') {
  failedCalls++
  console.warn('call failed:', path, status, Info)
}

async function send(path: Path, data: object, tested?: boolean): Promise<Settled> {
  const token = readStore(config.Token) ?? ''
  const answer = await request(path, data).catch(() => undefined)
  if (!answer) return void noteFailure(path, 'no answer')
  const { status, text } = answer
  const reply = parse(text)
  if (status === 401) announce('sessionEnded', token)
  const isReply = !!reply && (status < 400 || reply.Result === true)
  if (isReply && !saysNo(path, reply, tested)) {
    const time = readTime(reply.ServerTime ?? '').getTime()
    if (time > 0) clockAhead = time - Date.now()
    return reply
  }
  noteFailure(path, status, reply?.Info)
  // The server has no such call: to the page this is no answer.
  if (status === 404) return undefined
  return {
    failure: isReply || reply?.Result === false ? 'refused' : 'broken',
    Result: false,
    Info: reply?.Info || (isReply ? '' : '服务器开小差了，请稍后重试'),
    Code: reply?.Code,
  }
}

/** What a server writes where it has nothing to say. */
const isBlank = (value: unknown): boolean =>
  typeof value === 'object'
    ? Object.values(value ?? {}).every(isBlank)
    : !value || /^(\[]$|0001-)/.test(`${value}`)

/** Judged here alone, by what the endpoint promises. */
function saysNo(path: Path, { Result, Info, Code, ServerTime, ...fields }: Reply, tested?: boolean): boolean {
  const kind = tested ? undefined : (untested as Partial<Record<Path, string>>)[path]
  return !Result && (!kind || (kind !== 'info' && !!Info && isBlank(fields)))
}

/** `undefined` for a body that is empty or no JSON. */
function parse(text: string): Received<unknown> | undefined {
  try {
    const value: unknown = JSON.parse(text)
    return typeof value === 'object' ? (value ?? undefined) : { value }
  } catch {
    return undefined
  }
}
