// Text messages with a code. None is really sent: /backstage shows them, and every code is 1234.
import type { Db } from '../core/db'
import { text } from '../core/fields'
import { sign } from './tokens'
import { refuse } from '../core/topic'

const code = '1234'
const lifetime = 30 * 60_000

export const isMobile = (typed: string) => /^1[3-9]\d{9}$/.test(typed)

/** Given out by the look-up of a mobile; without it no message goes there. */
export const smsKey = (mobile: string) => sign(`sms ${mobile}`)

function sendMessage(db: Db, Mobile: string, content: string, sentCode = '') {
  db.messages.unshift({ Mobile, code: sentCode, text: content, time: db.now() })
}

export const sendCode = (db: Db, mobile: string) =>
  sendMessage(db, mobile, `【柚栈】验证码 ${code}，30分钟内有效，请勿告诉他人。`, code)

export const codeSent = (db: Db, mobile: string, typed: string) =>
  !!typed &&
  db.messages.some((sent) => sent.Mobile === mobile && sent.code === typed && db.now() - sent.time < lifetime)

/** A code can be used once. */
export function useCode(db: Db, mobile: string, typed: string) {
  if (!codeSent(db, mobile, typed)) refuse('验证码不正确或已失效')
  for (const sent of db.messages) if (sent.Mobile === mobile) sent.code = ''
}

/** The mobile behind a one-click token. In a browser the token holds the mobile or the user's Id. */
export function numberBehind(token: unknown): string {
  const digits = text(token).replace(/\D/g, '')
  return digits && digits.length < 11 ? String(13_900_000_000 + Number(digits)) : digits
}
