import { expect, test } from 'vitest'
import { readAddress, writeQuery } from './address'

const url = 'https://meet.example/j?id=1&sign=a%2Fb'

test.each([
  [writeQuery({ url, id: 7 }), { url, id: '7' }],
  [`?id=7&url=${url}`, { url, id: '7' }],
  [`?vid=${url}`, { vid: url }],
  [`?url=%22${url}%22`, { url: JSON.stringify(url) }],
  [`?url=%22${url}%22&title=%E6%9F%9A&shareid=5`, { url: JSON.stringify(url), title: '柚', shareid: '5' }],
])('a web address arrives whole in %s', (text, query) => {
  expect(readAddress(`#/pagesMemberShop/wechat/wechat${text}`).query).toEqual(query)
})

test('on other pages the referrer behind an unencoded address is kept', () => {
  const { query } = readAddress('#/pagesMember/addweixin/addweixin?url=https://img.example/a.png&shareid=123')
  expect(query).toEqual({ url: 'https://img.example/a.png', shareid: '123' })
})
