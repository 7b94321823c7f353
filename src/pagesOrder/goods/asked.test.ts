/*
 * Runs `readAsked` on queries of several forms with 7 as the fallback referrer, and compares just
 * the fields that a row names.
 */
import { expect, test } from 'vitest'
import { readAsked } from './asked'

/**
 * The 3 in the host is a number ahead of 88, so taking the first two numbers would give 3 and 88;
 * the keys have to win.
 */
const link = 'https://m3.example.com/#/pagesOrder/goods/goods?id=88&ism=2&shareid=99'

// 7 brought the user into the app.
test.each([
  ['the page’s own keys', { id: '88', ism: '7', shareid: '99' }, { Id: 88, ism: 7, shareid: 99 }],
  ['nobody named', { id: '88', ism: '' }, { Id: 88, ism: 0, shareid: 7 }],
  ['a shared card that names nobody', { id: '88', from: 'friend' }, { Id: 88, shareid: 0 }],
  ['a printed code', { scene: '88_99' }, { Id: 88, shareid: 99 }],
  ['a code without a sharer', { id: '88', scene: '5' }, { Id: 88, shareid: 7 }],
  ['a scanned link, whatever numbers it has', { q: link }, { Id: 88, ism: 2, shareid: 99 }],
  ['the same still encoded', { q: encodeURIComponent(link) }, { Id: 88, ism: 2, shareid: 99 }],
  ['a scanned text without keys', { q: 'goods/88/99' }, { Id: 88, shareid: 99 }],
])('which goods is asked for and who is credited: %s', (_, query, asked) =>
  expect(readAsked(query, 7)).toMatchObject(asked),
)
