/*
 * Runs start addresses through `readAddress` and `readLaunch` and compares the `shareid` and
 * `merchid` that come out.
 */
import { expect, test } from 'vitest'
import { readAddress } from './framework/address'
import { readLaunch } from './launch'

const payment = 'pagesMemberShop/paycode/payment'
const storefront = 'pagesMemberShop/index/index'
const merchantTab = 'pages/xfshop/index'
/**
 * Encoded whole, so that the link's own "&" doesn't split the outer query.
 */
const link = (query: string) => encodeURIComponent(`https://shop.example/#/x?${query}`)

// The path and the carrying parameter decide which name wins: on the storefront, `sid=3&shareid=4`
// gives 4 through `q`, but 3 through `qrCode`.
test.each([
  ['?shareid=7&merchid=12', '', { shareid: '7', merchid: '12' }],
  ['?scene=12_345', '', { shareid: '345' }],
  ['?scene=345', '', { shareid: '345' }],
  ['?shareid=7&sid=8', '', { shareid: '8' }],
  [`?q=${link('mid=3&shareid=4')}`, payment, { shareid: '3' }],
  [`?q=${link('sid=4')}`, '', { shareid: '4' }],
  [`?q=${link('sid=4')}`, merchantTab, { shareid: undefined }],
  [`?qrCode=${link('sid=4')}`, merchantTab, { shareid: '4' }],
  [`?q=${link('sid=3&shareid=4')}`, storefront, { shareid: '4' }],
  [`?qrCode=${link('sid=3&shareid=4')}`, storefront, { shareid: '3' }],
  [`?custom_params=${encodeURIComponent('{"shareid":"9","merchid":25}')}`, '', { shareid: '9', merchid: 25 }],
  ['?shareid=7&custom_params=%7Bbroken', '', { shareid: '7' }],
  ['?shareid=%E0%A4&merchid=5', '', { shareid: '%E0%A4', merchid: '5' }],
])('%s', (address, path, source) => {
  // A row without `merchid` expects none; the spread comes last, so a row can override that.
  expect(readLaunch({ path, query: readAddress(address).query })).toEqual({ merchid: undefined, ...source })
})
