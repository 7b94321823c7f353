/*
 * Draws codes on a real canvas, decodes each Blob back into pixels, and checks its size, the text
 * that a QR reader finds and the colour of single points.
 */
import jsqr from 'jsqr'
import { expect, onTestFinished, test } from 'vitest'
import { drawBarcode, drawQr } from './poster'

async function pixels(blob: Blob) {
  const picture = await createImageBitmap(blob)
  const pen = new OffscreenCanvas(picture.width, picture.height).getContext('2d')!
  pen.drawImage(picture, 0, 0)
  return pen.getImageData(0, 0, picture.width, picture.height)
}

test.each([
  ['plain', {}],
  ['with a picture in the middle', { logo: '/static/logo.png' }],
  ['with a picture that is missing', { logo: '/static/none.png' }],
  ['in a coloured frame', { logo: '/static/logo.png', frame: ['#f27121', '#8a2387', '#1b82d2'] }],
])('a code %s can be scanned', async (_name, style) => {
  const link = 'https://shop.example/#/pagesOrder/goods/goods?id=88&shareid=101'
  const { data, width, height } = await pixels(await drawQr(link, { size: 250, ...style }))
  expect([width, height]).toEqual([250, 250])
  expect(jsqr(data, width, height)?.data).toBe(link)
})

test('the frame is drawn on a phone whose canvas has no roundRect', async () => {
  const { prototype } = CanvasRenderingContext2D
  const native = Object.getOwnPropertyDescriptor(prototype, 'roundRect')!
  Reflect.deleteProperty(prototype, 'roundRect')
  // The prototype is shared by later tests, so the method returns even when an expectation fails.
  onTestFinished(() => void Object.defineProperty(prototype, 'roundRect', native))
  const { data } = await pixels(await drawQr('88', { size: 250, frame: ['#f00'] }))
  // Four bytes a pixel, row by row, green second: (125, 0) is at 501.
  const green = (x: number, y: number) => data[(y * 250 + x) * 4 + 1]
  // The corners lie outside the rounding and stay white; on the edges, red at 0.6 over white
  // leaves green at 0.4 * 255 = 102.
  expect([green(0, 0), green(249, 249)]).toEqual([255, 255])
  for (const edge of [green(125, 0), green(249, 125), green(125, 249), green(0, 125)])
    expect(edge).toBeLessThan(128)
})

test('bars stand for digits and letters; a text without them draws nothing', async () => {
  const { width, height } = await pixels(await drawBarcode('882600000038'))
  // Bars of 80 plus a margin of 10 above and below.
  expect(height).toBe(100)
  expect(width).toBeGreaterThan(200)
  await expect(drawBarcode('券码')).rejects.toThrow()
})
