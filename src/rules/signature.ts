// The form in which new orders travel: a token of the order's claims, and a digest over it.
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

interface Secrets {
  key: string
  salt: string
}

const hex = (text: string) => bytesToHex(sha256(utf8ToBytes(text)))

const base64url = (bytes: Uint8Array) =>
  btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))
    .replace(/\+/g, '-')
    .replace(/\//g, '_')
    .replace(/=+$/, '')

/** A JSON Web Token, HS256. */
function tokenOf(claims: object, key: string): string {
  const [header, payload] = [{ alg: 'HS256', typ: 'JWT' }, claims].map((part) =>
    base64url(utf8ToBytes(JSON.stringify(part))),
  )
  const signed = `${header}.${payload}`
  return `${signed}.${base64url(hmac(sha256, utf8ToBytes(key), utf8ToBytes(signed)))}`
}

/** `UUID` is a nonce: its last 8 characters go into the digest. */
export function sign(claims: object, UUID: string, { key, salt }: Secrets) {
  const token = tokenOf(claims, key)
  return { token, UUID, SHA256Value: hex(hex(token + salt) + UUID.slice(-8)) }
}
