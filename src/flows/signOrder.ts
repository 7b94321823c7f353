// Sending a new order, signed with the key that app and server share.
import { sign } from '@/rules/signature'
import { config } from '@/utils/config'
import { CreateGuid, postUrl, serverNow, type PostOptions, type Reply } from '@/utils/httpClient'

interface OrderClaims {
  /** The head and the lines; they travel as JSON texts. */
  json_Order: object
  json_OrderChild?: object[]
}

type TokenField = 'OrderInfo' | 'PayInfo' | 'StoreBuyInfo'

/** The server reads `exp` in Chinese time and grants two minutes, also to phones whose clock is slow. */
const expiry = () => Math.floor(Math.max(Date.now(), serverNow()) / 1000) + 28_800 + 120

function orderClaims({ json_Order, json_OrderChild }: OrderClaims, jti: string) {
  return {
    json_Order: JSON.stringify(json_Order),
    json_OrderChild: json_OrderChild && JSON.stringify(json_OrderChild),
    exp: expiry(),
    jti,
  }
}

/**
 * Signs and posts a new order. Claims without `json_Order` (a waybill) travel as they are.
 * Every call is a new order: who repeats it after a lost answer may order twice.
 */
export function signOrder<R extends object = Reply>(
  path: string,
  tokenField: TokenField,
  claims: OrderClaims | (Record<string, unknown> & { json_Order?: never }),
  extras: object = {},
  options?: PostOptions,
): Promise<R | undefined> {
  const jti = CreateGuid()
  const secrets = { key: config.OrderSignKey, salt: config.OrderSignSalt }
  const { token, ...proof } = sign(
    claims.json_Order ? orderClaims(claims as OrderClaims, jti) : claims,
    jti,
    secrets,
  )
  return postUrl<R>(path, { ...proof, [tokenField]: token, ...extras }, options)
}
