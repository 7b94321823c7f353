/*
 * Checks the page for sharing a goods: its poster, the saving of pictures, the card that is sent
 * and the copied text. The phone's functions are replaced by recorded calls whose results are
 * queued with `next`, and what was handed to them is examined afterwards. Small drawn pictures and
 * a missing one stand in for the goods' own, so the poster's colours and its failure are
 * predictable.
 */
import { expect, test, vi } from 'vitest'
import { openPage } from '@/framework/navigation'
import { writeToAlbum } from '@/phone/camera'
import { writeClipboard } from '@/phone/device'
import { readCode } from '@/phone/scanner'
import { shareTo } from '@/phone/weixin'
import { gone, openApp, sees, sent, server, tap, until } from '~test/app'
import { calls, next } from '~test/phone'

const Id = 1027
const link = `${location.origin}/#/pagesOrder/goods/goods?id=${Id}&shareid=123`
const manager = 123
/**
 * Wider than high, so the poster has to crop it to fill its square.
 */
const red = `data:image/svg+xml,${encodeURIComponent('<svg xmlns="http://www.w3.org/2000/svg" width="90" height="60"><path fill="red" d="M0 0h90v60H0z"/></svg>')}`

/** Gives the goods these pictures. */
const withPictures = (pictures: string[]) => (db: typeof server.db) => {
  db.goods.find((one) => one.Id === Id)!.Thumburls = JSON.stringify(pictures)
}

const open = (as: number, pictures?: string[]) =>
  openApp('pagesOrder/goods/sharegoods', {
    as,
    query: { id: Id },
    before: pictures && withPictures(pictures),
  })

async function openMoments(pictures?: string[]) {
  await open(manager, pictures)
  await tap('分享朋友圈')
}

/**
 * Reads one pixel as red, green, blue and opacity in steps of 16, which hides small losses from
 * compression: 248 to 255 all become 16, and 0 to 7 become 0.
 */
async function colourAt(file: Blob, x: number, y: number) {
  const picture = await createImageBitmap(file)
  const pen = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
  pen.drawImage(picture, 0, 0)
  return [...pen.getImageData(x, y, 1, 1).data].map((part) => Math.round(part / 16))
}

test('the poster shows the picture and the price, and its code opens the goods for the sharer', async () => {
  // The spy still draws, so the poster is complete while its texts are recorded; they could not be
  // read back from the pixels.
  const written = vi.spyOn(CanvasRenderingContext2D.prototype, 'fillText')
  await openMoments([red])
  next(shareTo, true)
  await tap('一键发圈')
  await sees('分享成功')

  const [[target, { picture } = {}] = []] = calls(shareTo)
  expect(target).toBe('moments')
  expect(picture).toBeInstanceOf(Blob)
  // Decodes the code from the finished image, which also proves that its frame and logo leave it
  // readable.
  expect(await readCode(picture as Blob)).toBe(link)
  expect(await colourAt(picture as Blob, 500, 500)).toEqual([16, 0, 0, 16])
  expect(written.mock.calls.map(([text]) => text)).toContain('特价￥118')
  expect(server.db.favourites[0]).toMatchObject({ kind: 'shared', Id, UserId: manager })
})

test('a picture that can not be had leaves the rest usable', async () => {
  // The missing picture comes first because the poster is drawn with the first one.
  await openMoments(['/services/gone.png', red])
  await sees('海报生成失败')
  await tap('一键发圈')
  await sees('请点击海报重试')
  expect(calls(shareTo)).toHaveLength(0)
})

test('saving succeeds only when every chosen picture is in the album', async () => {
  await openMoments([red, '/services/gone.png', '/pictures/goods/a.svg'])
  // One result for each write that is expected, the poster and one picture; the missing picture
  // never gets as far as the album.
  for (const saved of [true, true]) next(writeToAlbum, saved)
  await tap('点击下载商品图片')
  await tap('允许')
  await sees('1张图片保存失败')

  // Takes the missing picture out of the choice, after which the same two writes count as a full
  // success.
  await tap('图片2')
  for (const saved of [true, true]) next(writeToAlbum, saved)
  await tap('点击下载商品图片')
  await sees('保存成功')
  expect(calls(writeToAlbum).map(([file]) => file.type)).toEqual([
    ...['image/jpeg', 'image/svg+xml'],
    ...['image/jpeg', 'image/svg+xml'],
  ])
})

test('the chosen picture is on the card that is sent', async () => {
  await open(manager)
  await tap('图片2')
  next(shareTo, true)
  await tap('分享链接')
  await until(() => expect(calls(shareTo)).toHaveLength(1))
  const [[target, shared] = []] = calls(shareTo)
  expect([target, shared?.kind]).toEqual(['chat', 'page'])
  expect(shared?.picture).toContain('-2.svg')
  expect(shared?.link).toContain(`id=${Id}`)
})

test('the text is copied once its link is there', async () => {
  await open(manager)
  server.refuses('WeChatWeb/GetUrlLink', '链接获取失败')
  await tap('复制链接')
  await sees('链接获取失败')

  next(writeClipboard, true)
  await tap('复制链接')
  await sees('文案复制成功')
  // The clipboard is handed its text as a promise, before the link has come, so each recorded
  // argument is awaited. The refused attempt resolves to an empty text.
  const [nothing, text = ''] = await Promise.all(calls(writeClipboard).map(([copied]) => copied))
  expect(nothing).toBe('')
  expect(text.split('\n')).toHaveLength(5)
  expect(text).toContain('特价￥118元')
  expect(text).toContain(`点击查看：${link}`)
  expect(sent('WeChatWeb/GetUrlLink')).toHaveLength(2)
})

test('who may not share yet is sent to a store manager, but may send the page', async () => {
  await open(102)
  next(shareTo, true)
  await tap('分享链接')
  await until(() => expect(calls(shareTo)).toHaveLength(1))
  // Sending the page copies a text as well, so the count is 1 before the refused tap and must
  // still be 1 after it.
  await until(() => expect(calls(writeClipboard)).toHaveLength(1))
  await tap('复制链接')
  await sees('请先加入店长')
  expect(calls(writeClipboard)).toHaveLength(1)
})

test('a goods that does not load can be asked for again', async () => {
  await openApp('pagesOrder/kuaichong/kuaichong', { as: manager })
  // Set only once another page is open, so that the failure meets the request of the page opened
  // next.
  server.fails('ShopInfo/GetShareShopGoods')
  openPage('pagesOrder/goods/sharegoods', { id: Id })
  await tap('重新加载')
  await sees('分享链接')
  await gone('重新加载')
})
