// Sending a new order, signed with the key that app and server share.
import type { Endpoints, Path, Takes } from '@/api'
import type { Signed, TokenField } from '@/api/signedOrders'
import { sign } from '@/rules/signature'
import { orderSecrets } from '@/utils/config'
import { postUrl, serverNow, type AnswerOf, type Judged, type PostOptions } from '@/utils/httpClient'
import { CreateGuid } from '@/utils/guid'

/** The endpoints whose entry in `src/api` has `signs`. */
type SignedPath = { [P in Path]: Endpoints[P] extends { signs: object } ? P : never }[Path]

const chineseTimeOffset = 28_800
const secondsToLive = 120

/** The server reads `exp` in Chinese time. Its own clock counts where the phone's is slow. */
const expiry = () => Math.floor(Math.max(Date.now(), serverNow()) / 1000) + chineseTimeOffset + secondsToLive

/** Head and lines travel as JSON texts. Claims without a head (a waybill) travel as they are. */
function tokenClaims(claims: object, jti: string): object {
  if (!('json_Order' in claims)) return claims
  return {
    json_Order: JSON.stringify(claims.json_Order),
    json_OrderChild: 'json_OrderChild' in claims ? JSON.stringify(claims.json_OrderChild) : undefined,
    exp: expiry(),
    jti,
  }
}

/**
 * Signs and posts a new order; the path decides the token field, the claims, the extras and the reply.
 * Every call is a new order: repeating it after a lost answer may order twice.
 */
export function signOrder<P extends SignedPath>(
  path: P,
  tokenField: TokenField & keyof Takes<NoInfer<P>>,
  claims: Endpoints[NoInfer<P>]['signs'],
  extras: Omit<Takes<NoInfer<P>>, keyof Signed<TokenField>>,
  options?: PostOptions,
): Promise<Judged<AnswerOf<P>>> {
  const jti = CreateGuid()
  const { token, ...proof } = sign(tokenClaims(claims, jti), jti, orderSecrets)
  const request: object = { ...proof, [tokenField]: token, ...extras }
  // The compiler cannot follow a computed key.
  return postUrl(path, request as Takes<P>, options)
}
