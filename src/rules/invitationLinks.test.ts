/*
 * Covers the expiry day of a code, the escaping of query values and the matching of links by host
 * and path.
 */
import { expect, test } from 'vitest'
import { codeExpiry, escapeValue, isLinkAt } from './invitationLinks'

// Both rows span 30 days; the leap day of 2024 makes the end one day earlier.
test.each([
  ['2025-01-31T23:59:00', '2025年03月02日'],
  ['2024-01-31 08:00:00', '2024年03月01日'],
])('a code made on %s is valid until %s', (made, end) => expect(codeExpiry(made)).toBe(end))

test.each([
  ['{"name":"林 小柚","a":"/b.png"}', '{"name":"林 小柚","a":"/b.png"}'],
  ['A&B=100%+#1', 'A%26B%3D100%25%2B%231'],
])('%s stands in a query as %s', (value, escaped) => expect(escapeValue(value)).toBe(escaped))

// Text before an @ is user info, not the host, and a link without a scheme doesn't parse, which
// counts as false.
test.each([
  ['https://work.example/gm/12', true],
  ['https://work.example/kfid/gm', false],
  ['https://evil.example/work.example/gm/12', false],
  ['https://work.example@evil.example/gm/12', false],
  ['https://notwork.example/gm/12', false],
  ['work.example/gm/12', false],
])('%s is a group link: %s', (link, known) => expect(isLinkAt(link, 'work.example', ['/gm'])).toBe(known))
