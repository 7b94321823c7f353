// New orders arrive signed with the key that app and server share, and each one is taken once.
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import type { Db } from '../core/db'
import { isRecord, number, text, type Fields } from '../core/fields'
import { refuse } from '../core/topic'

const key = utf8ToBytes(import.meta.env.VITE_ORDER_SIGN_KEY || 'local-order-key')
const salt = import.meta.env.VITE_ORDER_SIGN_SALT || 'local-order-salt'

/** The app writes `exp` in Chinese time. */
const zone = 28_800

const hash = (content: string) => bytesToHex(sha256(utf8ToBytes(content)))

function decode(part: string): Uint8Array {
  const binary = atob(part.replace(/-/g, '+').replace(/_/g, '/'))
  return Uint8Array.from(binary, (sign) => sign.charCodeAt(0))
}

function claimsOf(token: string): Fields | undefined {
  const [header = '', payload = '', signature = ''] = token.split('.')
  try {
    const expected = hmac(sha256, key, utf8ToBytes(`${header}.${payload}`))
    if (bytesToHex(decode(signature)) !== bytesToHex(expected)) return undefined
    const claims: unknown = JSON.parse(new TextDecoder().decode(decode(payload)))
    return isRecord(claims) ? claims : undefined
  } catch {
    return undefined
  }
}

/** The claims of a signed order; a second order under the same `UUID` is refused. A waybill has no `exp`. */
export function openSigned(
  db: Db,
  request: Fields,
  tokenField: 'OrderInfo' | 'PayInfo' | 'StoreBuyInfo',
  { expires = true } = {},
): Fields {
  const [token, UUID] = [text(request[tokenField]), text(request.UUID)]
  const claims = claimsOf(token) ?? refuse('订单签名不正确')
  if (UUID.length < 8 || hash(hash(token + salt) + UUID.slice(-8)) !== request.SHA256Value)
    refuse('订单签名不正确')
  if (claims.jti !== undefined && claims.jti !== UUID) refuse('订单签名不正确')
  if (expires && (number(claims.exp) - zone) * 1000 <= db.now()) refuse('订单已过期，请重新提交')
  if (db.usedSignatures.includes(UUID)) refuse('订单已提交，请勿重复下单')
  db.usedSignatures.push(UUID)
  return claims
}
