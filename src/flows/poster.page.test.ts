/*
 * Draws real codes in a browser and reads their pixels back, so the checks rest on what a scanner
 * would see.
 */
import jsqr from 'jsqr'
import { expect, test } from 'vitest'
import { drawBarcode, drawQr } from './poster'

async function pixels(blob: Blob) {
  const picture = await createImageBitmap(blob)
  const pen = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
  pen.drawImage(picture, 0, 0)
  return pen.getImageData(0, 0, picture.width, picture.height)
}

// The logo's white ring hides modules in the middle, which error correction must make up for.
test.each([
  ['plain', {}],
  ['with a picture in the middle', { logo: '/static/logo.png' }],
  ['with a picture that is missing', { logo: '/static/none.png' }],
  ['in a coloured frame', { logo: '/static/logo.png', frame: ['#f27121', '#8a2387', '#1b82d2'] }],
])('a code %s can be scanned', async (_name, style) => {
  const link = 'https://shop.example/#/pagesOrder/goods/goods?id=88&shareid=101'
  const { data, width, height } = await pixels(await drawQr(link, { size: 250, ...style }))
  // With a frame the code shrinks to 250 - 2 * 16 = 218, and the border brings it back to 250.
  expect([width, height]).toEqual([250, 250])
  expect(jsqr(data, width, height)?.data).toBe(link)
})

test('bars stand for digits and letters; a text without them draws nothing', async () => {
  const { width, height } = await pixels(await drawBarcode('882600000038'))
  // Bars of 80 plus a margin of 10 above and below.
  expect(height).toBe(100)
  expect(width).toBeGreaterThan(200)
  await expect(drawBarcode('券码')).rejects.toThrow()
})
