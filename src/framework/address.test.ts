/*
 * A round trip through `writeQuery` and `readAddress`: `%2F` travels as `%252F` and must be
 * decoded only once.
 */
import { expect, test } from 'vitest'
import { readAddress, writeQuery } from './address'

test('a web address arrives whole, between other keys', () => {
  const query = { url: 'https://meet.example/j?id=1&sign=a%2Fb#top', title: '柚', id: '7' }
  expect(readAddress(`#/pagesMemberShop/wechat/wechat${writeQuery(query)}`).query).toEqual(query)
})
