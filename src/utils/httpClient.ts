// The one way to the platform's backend, and the small services that nearly every page uses.
import { emit } from '@/framework/events'
import { readStore } from '@/framework/store'
import { showLoading, showToast } from '@/framework/toast'
import { writeClipboard } from '@/phone/device'
import { config } from './config'
import { request } from './request'

/** What every reply may carry beside the fields of its call. */
export interface Reply {
  Result?: boolean
  Info?: string
  TotalPage?: number
  Temp_Data?: string
  Temp_Data_One?: string
  CommInfo?: string
  Code?: string | number
  ServerTime?: string
}

export interface PostOptions {
  /** A mask with this text until the call has ended. */
  loading?: string
  /** The caller finds out itself what became of a call without an answer. */
  quiet?: boolean
}

let clockAhead = 0

/** The server's time: the device's clock set by the last reply that told it. */
export const serverNow = () => Date.now() + clockAhead

/**
 * Sends one call. Resolves with the reply, whatever its `Result`, or with nothing when none
 * came; never throws. Where a mask was up and no answer came, the user is told.
 */
export async function postUrl<R extends object = Reply>(
  path: string,
  data: object = {},
  { loading, quiet }: PostOptions = {},
): Promise<R | undefined> {
  const close = loading === undefined ? undefined : showLoading(loading)
  const reply = await send(path, data)
  close?.()
  if (reply === undefined && close && !quiet) showNone('网络连接失败，请稍后重试')
  return reply as R | undefined
}

async function send(path: string, data: object): Promise<unknown> {
  const token = readStore<string>(config.Token) ?? ''
  try {
    const { status, text } = await request(path, data)
    const reply = parse(text)
    // The server has no such call: to the page this is no answer.
    if (status === 404 && !isTrue(reply)) return undefined
    setClock(reply)
    if (status === 401) emit('sessionEnded', token)
    return reply
  } catch {
    return undefined
  }
}

const unreadable: Reply = { Result: false, Info: '服务器开小差了，请稍后重试' }

/** A body that is empty or no JSON arrives as its text and reads as a refusal. */
function parse(text: string): unknown {
  try {
    const reply: unknown = JSON.parse(text)
    if (reply !== null) return reply
  } catch {
    // told by the refusal
  }
  return Object.assign(Object(text), unreadable)
}

/** No answer, or the error page of something on the way: what was asked may have been done all the same. */
export const isLost = (reply: Reply | undefined): reply is undefined => !reply || reply instanceof String

const isTrue = (reply: unknown) => (reply as Reply | undefined)?.Result === true

function setClock(reply: unknown) {
  const time = Date.parse((reply as Reply).ServerTime ?? '')
  if (time) clockAhead = time - Date.now()
}

/** A toast without icon. */
export const showNone = (text: string | undefined, duration = 2500) => {
  if (text) showToast(text, { duration })
}

/** Copies a text and says so. */
export async function fz(text: string, toast = '成功啦') {
  showNone((await writeClipboard(text)) ? toast : '复制失败，请长按文字复制')
}

/** A random id: of rewards, one-time codes, signed orders. */
export function CreateGuid(): string {
  const bytes = crypto.getRandomValues(new Uint8Array(16))
  bytes[6] = (bytes[6]! & 0x0f) | 0x40
  bytes[8] = (bytes[8]! & 0x3f) | 0x80
  const hex = [...bytes].map((byte) => byte.toString(16).padStart(2, '0')).join('')
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5')
}
