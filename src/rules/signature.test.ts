/*
 * Checks the token and digest of an order against fixed values, byte for byte.
 */
import { expect, test } from 'vitest'
import { sign } from './signature'

const secrets = { key: '0123456789abcdef', salt: 'fedcba987654321' }
/**
 * Only its last eight characters, `deadbeef`, enter the digest: they are appended to the hex hash
 * of token and salt before the second hashing.
 */
const nonce = '00000000-0000-4000-8000-0000deadbeef'
/**
 * The encoded header is the same for all claims. Key order counts, in it and in the claims:
 * `JSON.stringify` keeps it, so reordered fields give another token and digest.
 */
const header = 'eyJhbGciOiJIUzI1NiIsInR5cCI6IkpXVCJ9'

// Tokens and digests as another program's HMAC and SHA-256 give them.
test.each([
  [
    'an order',
    { json_Order: '{"Price":29.9,"Remark":"请放门口~？"}', exp: 1777593720, jti: nonce },
    'eyJqc29uX09yZGVyIjoie1wiUHJpY2VcIjoyOS45LFwiUmVtYXJrXCI6XCLor7fmlL7pl6jlj6N-77yfXCJ9IiwiZXhwIjoxNzc3NTkzNzIwLCJqdGkiOiIwMDAwMDAwMC0wMDAwLTQwMDAtODAwMC0wMDAwZGVhZGJlZWYifQ.OhesrLBuOdeFBMpbJzU9Jfw2s7SnaO2SmZr1Wvr3gZo',
    'e68308ac31089a26baa8e7f149739a89ff2f134b910b0cb77bcb10465cc86246',
  ],
  [
    'a waybill, without claims of its own',
    { receiver: '林小柚', weight: 1 },
    'eyJyZWNlaXZlciI6Iuael-Wwj-afmiIsIndlaWdodCI6MX0.6-igcjcWbz2CHWWzT3GbGlsyAC5FdcIlLPIIGpk-E-Y',
    'c6e342afd455996acedd60d68ee417b83521e86dcd5f65bdc828ac6d62da18e9',
  ],
])('%s is signed', (_what, claims, token, SHA256Value) => {
  expect(sign(claims, nonce, secrets)).toEqual({ token: `${header}.${token}`, UUID: nonce, SHA256Value })
})
