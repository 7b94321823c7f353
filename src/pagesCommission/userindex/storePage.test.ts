/*
 * Checks which store the page's query names, and which key wins when several are present.
 */
import { expect, test } from 'vitest'
import { readStoreLink } from './storeLink'

const link = 'https://shop.example/#/pagesCommission/userindex/index'

test.each([
  [
    { mid: '5', mtype: '4' },
    { mid: '5', mtype: '4' },
  ],
  [{ scene: '12_5' }, { mid: '5', wid: '12' }],
  [{ scene: '12' }, {}],
  [{ sn: 'w1' }, { sn: 'w1' }],
  [{ q: `${link}?sn=w1&mid=5` }, { sn: 'w1' }],
  [{ q: encodeURIComponent(`${link}?mid=5&mtype=4`) }, { mid: '5', mtype: '4' }],
  [{ q: '%E0' }, {}],
])('the query %o names %o', (query, store) => {
  // `toEqual` ignores keys that are undefined, so a missing `wid` need not be listed. The
  // malformed escape `%E0` must give an empty link and not throw.
  expect(readStoreLink(query)).toEqual(store)
})
