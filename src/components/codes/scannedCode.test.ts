/*
 * Feeds page queries to readScannedCode and compares the whole result, whether the code comes from
 * a scene, plain ids, a link in q or a sticker number.
 */
import { expect, test } from 'vitest'
import type { Query } from '@/framework/address'
import { readScannedCode } from './scannedCode'

const link = 'https://shop.example/#/pagesMovecode/index/index'

// toEqual ignores undefined properties, so the empty lookUp of the broken escape also matches one
// whose Id and Cid are undefined.
test.each<[Query, object | undefined]>([
  [{}, undefined],
  [{ scene: '12' }, undefined],
  [{ scene: '12_34' }, { lookUp: { Id: '12', Cid: '34' }, Id: '12', Cid: '34' }],
  [
    { id: '1', cid: '2', shareid: '3' },
    { lookUp: { Id: '1', Cid: '2' }, Id: '1', Cid: '2' },
  ],
  [
    { id: '1', shareid: '3' },
    { lookUp: { Id: '1', Cid: '3' }, Id: '1', Cid: '3' },
  ],
  [{ q: `${link}?id=1&shareid=3` }, { lookUp: { Id: '1', Cid: '3' }, Id: '1', Cid: '3' }],
  [{ q: '%E0%A4%' }, { lookUp: {}, Id: 0, Cid: 0 }],
  [{ scannum: 'car1' }, { lookUp: { scannum: 'car1' }, Id: 0, Cid: 0 }],
  [{ q: `${link}?scannum=car1` }, { lookUp: { scannum: 'car1' }, Id: 0, Cid: 0 }],
])('%o names %o', (query, code) => expect(readScannedCode(query)).toEqual(code))
