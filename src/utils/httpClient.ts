// The one way to the platform's backend.
import type { Answers, Path, Takes } from '@/api'
import type { Envelope, Outcome } from '@/api/reply'
import { announce } from '@/framework/events'
import { readStore } from '@/framework/store'
import { longToast, showLoading, showNone } from '@/framework/toast'
import { readTime } from '@/rules/dates'
import { config } from './config'
import { request } from './request'

/** What every reply has, whatever its endpoint. */
export interface Reply extends Envelope {
  Result?: boolean
  /** Set here for an error page in place of a reply: the call may have been carried out all the same. */
  unreadable?: true
}

/** A refusal or an overloaded server leaves any field out. A bare number or text arrives in `value`. */
type Received<A> = Reply & (A extends object ? Partial<A> : { value?: A })

export type ReplyOf<P extends Path> = Received<Answers<P>>

export interface PostOptions {
  /** A mask with this text until the call has ended. */
  loading?: string
  /** No toast when the answer is lost: the caller finds out what became of the call. */
  quiet?: boolean
}

/** The one wording for a call that got no answer. */
export const networkLost = '网络连接失败，请稍后重试'

const mayBeDone = '没有收到结果，可能已经成功，请刷新确认后再试'

let clockAhead = 0

/** The server's time: the device's clock corrected by the last `ServerTime`. */
export const serverNow = () => Date.now() + clockAhead

/**
 * Sends one call. Resolves with the reply, whatever its `Result`, or with `undefined` when none
 * came; never throws. Where a mask was up and no answer came, a toast says so.
 */
export async function postUrl<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  { loading, quiet }: PostOptions = {},
): Promise<ReplyOf<P> | undefined> {
  const close = loading === undefined ? undefined : showLoading(loading)
  const reply = await send(path, data)
  close?.()
  if (!reply && close && !quiet) showNone(networkLost)
  return reply as ReplyOf<P> | undefined
}

interface SubmitOptions<R> {
  /** A mask with this text until the call has ended. */
  loading?: string
  /** The toast for a refusal that brings no `Info`. */
  refused?: string
  /** How long that toast stays, in milliseconds. */
  duration?: number
  /** Whether a reply is a success; by default, whether its `Result` is true. */
  accepted?: (reply: R) => boolean
  /** The answer was lost: finds out whether the change was made all the same, see `lookFor`. */
  recover?: () => Promise<boolean | undefined>
  /** An earlier try may have made it, so that this one is refused: `recover` looks then, too. */
  isRepeatable?: boolean
  /** The toast where nothing could be looked up: what may have happened, and what to do now. */
  unsure?: string
}

/** An endpoint without `Result` needs `accepted`. */
type SubmitArguments<P extends Path> =
  Answers<P> extends Outcome
    ? [options?: SubmitOptions<ReplyOf<P>>]
    : [options: SubmitOptions<ReplyOf<P>> & Required<Pick<SubmitOptions<ReplyOf<P>>, 'accepted'>>]

/** Sends a change. Resolves with the reply only on success; a refusal or a lost answer shows its toast. */
export async function submit<P extends Path>(
  path: P,
  data: Takes<NoInfer<P>>,
  ...[options]: SubmitArguments<NoInfer<P>>
): Promise<ReplyOf<P> | undefined> {
  return confirmed(await postUrl(path, data, { loading: options?.loading, quiet: true }), options)
}

/**
 * The second half of `submit`, for a reply that the caller fetched itself. A recovered change
 * resolves with a success that has no payload.
 */
export async function confirmed<R extends Reply>(
  reply: R | undefined,
  {
    refused = '操作没有成功，请重试',
    accepted = hasSucceeded,
    recover,
    isRepeatable,
    duration,
    unsure,
  }: SubmitOptions<NoInfer<R>> = {},
): Promise<R | undefined> {
  if (reply && !reply.unreadable && accepted(reply)) return reply
  const lost = isLost(reply)
  const isDone = (lost || isRepeatable) && (recover ? await lookFor(recover) : undefined)
  if (isDone) return { Result: true } as R
  const doubt = unsure ?? (recover && mayBeDone)
  if (lost && isDone === undefined && doubt) showNone(doubt, longToast)
  else showNone(reply ? reply.Info || refused : networkLost, duration)
}

const hasSucceeded = (reply: Reply) => !!reply.Result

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
export const isLost = (reply: Reply | undefined): boolean => !reply || !!reply.unreadable

const envelope = new Set(['Result', 'Info', 'Code', 'ServerTime'])

/** A server may fill in a refusal's fields, also those of a record in it, with defaults such as 0 or an empty list. */
const isEmpty = (value: unknown): boolean =>
  !value || (typeof value === 'object' && Object.values(value).every(isEmpty))

/**
 * The server said no. `Result` alone doesn't tell: beside a payload it may be anything, and an empty list may come as a bare
 * `Result` false. A refusal has a reason, and beside it at most empty fields.
 */
export const isRefused = (reply: Reply | undefined): boolean =>
  reply?.Result === false &&
  !!reply.Info &&
  !reply.unreadable &&
  Object.entries(reply).every(([name, value]) => envelope.has(name) || isEmpty(value))

/** What the server answered; `undefined` for a refusal or a lost answer. */
export const answerOf = <R extends Reply>(reply: R | undefined): R | undefined =>
  isLost(reply) || isRefused(reply) ? undefined : reply

/** Whether a reply brings anything at all. */
export const hasPayload = (reply: Reply): boolean =>
  Object.entries(reply).some(([name, value]) => !envelope.has(name) && value !== null && value !== undefined)

/** An answer that is itself the record: one that brings nothing isn't there. */
export function recordOf<R extends Reply>(reply: R | undefined): R | undefined {
  const answer = answerOf(reply)
  return answer && hasPayload(answer) ? answer : undefined
}

/** The rows of a list; `null` when the server refuses to tell them, `undefined` when its answer is lost. */
export const rowsOf = <R extends Reply, Row>(
  reply: R | undefined,
  pick: (reply: R) => Row[] | null | undefined,
): Row[] | null | undefined => {
  if (isLost(reply)) return undefined
  return isRefused(reply) ? null : (pick(reply!) ?? [])
}

export const notLoaded = '内容没有加载出来，请重试'

/** The text for a load that failed: the server's reason, else a general one. */
export const problemText = (reply: Reply | undefined, refused = notLoaded) =>
  reply ? reply.Info || refused : networkLost

/** For whoever looks into a failure. It names nothing that was sent: passwords and keys are among it. */
function noteFailure(path: Path, status: number | string, Info = '') {
  failedCalls++
  console.warn('call failed:', path, status, Info)
}

async function send(path: Path, data: object): Promise<Reply | undefined> {
  const token = readStore<string>(config.Token) ?? ''
  const answer = await request(path, data).catch(() => undefined)
  if (!answer) return void noteFailure(path, 'no answer')
  const { status, text } = answer
  const reply = parse(text)
  if (!reply || status >= 400 || isRefused(reply)) noteFailure(path, status, reply?.Info)
  const time = readTime(reply?.ServerTime ?? '').getTime()
  if (time) clockAhead = time - Date.now()
  if (status === 401) announce('sessionEnded', token)
  if (reply && (status < 400 || reply.Result === true)) return reply
  // The server has no such call: to the page this is no answer.
  if (status === 404) return undefined
  const failure = { Result: false, Info: reply?.Info || '服务器开小差了，请稍后重试' }
  return reply?.Result === false ? { ...reply, ...failure } : { ...failure, unreadable: true }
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
