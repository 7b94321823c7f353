// What a real platform's users meet in a browser, which has no label printer, no album and no map.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { writeToAlbum } from '@/phone/camera'
import { writeClipboard } from '@/phone/device'
import { askPermission } from '@/phone/permission'
import { gone, openApp, sees, tap } from '~test/app'
import { calls, next } from '~test/phone'

test('a code is saved among the browser’s downloads, and printing isn’t offered', async () => {
  await openApp('pagesWifi/index/list', { as: 900 })
  await sees('管理')
  // The missing button is looked for only after 管理 has appeared: on a page that hasn't drawn its
  // codes yet, the check would pass for nothing.
  expect(document.querySelector('[aria-label="打印"]')).toBeNull()
  await tap('管理')
  await tap('保存图片')
  await sees('WIFI码 - 保存')
  await gone('小程序码 - 打印')
  next(askPermission, 1)
  next(writeToAlbum, true)
  await tap('WIFI码 - 保存')
  await sees('图片已保存到浏览器的“下载”里')
})

test('a store’s address can be copied where no map opens', async () => {
  await openApp('pagesCommission/userindex/index', { as: 101, query: { mid: 900 } })
  await tap('导航本店')
  next(writeClipboard, true)
  await tap('复制地址')
  await sees('地址复制成功')
  // One call with one argument: a second copy, or anything written besides the address, would fail
  // here.
  expect(calls(writeClipboard)).toEqual([['建筑路119号']])
})
