// Tokens name their user and are signed, so that they outlive a restart.
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { byId, type Db } from '../core/db'
import type { User } from './userRecords'

/**
 * Issues sign-in tokens of the form Id.issue.signature and turns them back into users; both
 * directions use sign, which also makes the key for text messages.
 */
const secret = utf8ToBytes('local-backend')

export const sign = (text: string) => bytesToHex(hmac(sha256, secret, utf8ToBytes(text))).slice(0, 32)

export function createToken(db: Db, { Id }: User): string {
  const name = `${Id}.${db.now().toString(36)}`
  return `${name}.${sign(name)}`
}

export function userOfToken(db: Db, token: string): User | undefined {
  const [Id = '', issue, signature] = token.split('.')
  // With fewer than three parts the signature is undefined and cannot equal the computed string.
  if (signature !== sign(`${Id}.${issue}`) || db.endedTokens.includes(token)) return undefined
  const user = byId(db.users, Number(Id))
  return user?.IsBlack ? undefined : user
}
