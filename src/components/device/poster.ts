// Codes and posters drawn as pictures. The code libraries are loaded on first use.
import { onScopeDispose, ref, watch } from 'vue'
import { missingCode } from '@/framework/ask'
import { allowed } from './permission'
import { writeToAlbum } from '@/phone/camera'
import { downloadFile } from '@/phone/files'

interface QrStyle {
  size: number
  /** Error correction level: Q restores 25%, H 30%. */
  level?: 'Q' | 'H'
  /** The white margin in pixels, included in `size`. */
  margin?: number
  /** URL of a logo for the centre; left out when it fails to load. */
  logo?: string
  /** Colours of a border, from the left to the right. */
  frame?: string[]
}

const border = 16

export async function drawQr(
  text: string,
  { size, level = 'Q', margin = 5, logo, frame }: QrStyle,
): Promise<Blob> {
  const { default: qrcode } = await import('qrcode').catch(missingCode)
  const canvas = document.createElement('canvas')
  const pen = canvas.getContext('2d')!
  const width = frame ? size - 2 * border : size
  const dots = qrcode.create(text, { errorCorrectionLevel: level }).modules.size
  await qrcode.toCanvas(canvas, text, {
    width,
    errorCorrectionLevel: level,
    margin: (margin * dots) / (width - 2 * margin), // the library counts it in modules
  })
  if (frame) drawFrame(pen, size, frame)
  const picture = logo ? await loadPicture(logo) : undefined
  if (picture) drawLogo(pen, size, picture)
  return toBlob(canvas)
}

/** Digits and letters as bars, for the scanners of tills. */
export async function drawBarcode(text: string): Promise<Blob> {
  const { default: barcode } = await import('jsbarcode').catch(missingCode)
  const canvas = document.createElement('canvas')
  barcode(canvas, text, { format: 'CODE128', width: 2, height: 80, margin: 10, displayValue: false })
  return toBlob(canvas)
}

/** `undefined` when it fails to load. Downloaded first, as a cross-origin image would taint the canvas. */
async function loadPicture(source: string | Blob): Promise<HTMLImageElement | undefined> {
  const file = typeof source === 'string' ? await downloadFile(source) : source
  if (!file) return undefined
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  const ready = await picture.decode().then(
    () => true,
    () => false,
  )
  URL.revokeObjectURL(picture.src)
  return ready ? picture : undefined
}

/** Not `canvas.toBlob`: that waits for idle time, which on a busy phone takes seconds. */
function toBlob(canvas: HTMLCanvasElement, type = 'image/png', quality?: number): Blob {
  const encoded = canvas.toDataURL(type, quality).split(',')[1]
  if (!encoded) throw new Error('the drawing is too large')
  const text = atob(encoded)
  return new Blob([new Uint8Array(text.length).map((_, index) => text.charCodeAt(index))], { type })
}

/** Drawn in order; a text has its baseline at `y`, and is squeezed into its `width`. */
export type Step = { x: number; y: number } & (
  | { fill: string; width: number; height: number }
  | { text: string; size: number; color: string; width?: number; centred?: boolean; bold?: boolean }
  | { picture: string | Blob; width: number; height: number; cover?: boolean }
)

/** A JPEG, `fineness` pixels per point; `undefined` when one of its pictures fails to load. */
export async function drawPoster(
  width: number,
  height: number,
  steps: Step[],
  { fineness = 3, quality = 0.92 } = {},
): Promise<Blob | undefined> {
  const pictures = await Promise.all(steps.map((step) => 'picture' in step && loadPicture(step.picture)))
  if (pictures.includes(undefined)) return undefined
  const canvas = document.createElement('canvas')
  canvas.width = width * fineness
  canvas.height = height * fineness
  const pen = canvas.getContext('2d')!
  pen.scale(fineness, fineness)
  pen.imageSmoothingQuality = 'high'
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, width, height)
  steps.forEach((step, index) => {
    const picture = pictures[index]
    if ('fill' in step) {
      pen.fillStyle = step.fill
      pen.fillRect(step.x, step.y, step.width, step.height)
    } else if ('text' in step) drawText(pen, { ...step, width: step.width ?? roomFor(step, width) })
    else if (picture) drawPicture(pen, picture, step)
  })
  return toBlob(canvas, 'image/jpeg', quality)
}

/** The width that a text has up to the poster's margin; a longer one is squeezed into it. */
function roomFor({ x, centred }: Extract<Step, { text: string }>, posterWidth: number) {
  const margin = 8
  const toRight = posterWidth - margin - x
  return centred ? 2 * Math.min(x - margin, toRight) : toRight
}

function drawText(
  pen: CanvasRenderingContext2D,
  { text, x, y, size, color, width, centred, bold }: Extract<Step, { text: string }>,
) {
  pen.font = `${bold ? 'bold ' : ''}${size}px ${getComputedStyle(document.body).fontFamily}`
  pen.fillStyle = color
  pen.textAlign = centred ? 'center' : 'left'
  pen.fillText(text, x, y, width)
}

/** With `cover` it keeps its proportions and fills the box, else it is stretched into it. */
function drawPicture(
  pen: CanvasRenderingContext2D,
  picture: HTMLImageElement,
  { x, y, width, height, cover }: { x: number; y: number; width: number; height: number; cover?: boolean },
) {
  const [full, high] = [picture.naturalWidth, picture.naturalHeight]
  const scale = Math.max(width / full, height / high)
  const [seenWidth, seenHeight] = cover ? [width / scale, height / scale] : [full, high]
  const [left, top] = [(full - seenWidth) / 2, (high - seenHeight) / 2]
  pen.drawImage(picture, left, top, seenWidth, seenHeight, x, y, width, height)
}

export const mayUseAlbum = (file = '图片') => allowed('album', `存储权限(保存${file}到相册)`)

export const savedText = writeToAlbum.missing ? '图片已保存到浏览器的“下载”里' : '图片已成功保存到相册'

/** True only when the picture is saved. */
export async function saveToAlbum(file: string | Blob): Promise<boolean> {
  if (!(await mayUseAlbum())) return false
  const held = typeof file === 'string' ? await downloadFile(file) : file
  return !!held && writeToAlbum(held)
}

function drawFrame(pen: CanvasRenderingContext2D, size: number, colours: string[]) {
  const code = pen.canvas.cloneNode() as HTMLCanvasElement
  code.getContext('2d')!.drawImage(pen.canvas, 0, 0)
  pen.canvas.width = pen.canvas.height = size
  const fade = pen.createLinearGradient(0, 0, size, 0)
  colours.forEach((colour, index) => fade.addColorStop(index / Math.max(1, colours.length - 1), colour))
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, size, size)
  pen.globalAlpha = 0.6
  pen.fillStyle = fade
  traceRoundedSquare(pen, size, 5)
  pen.fill()
  pen.globalAlpha = 1
  pen.drawImage(code, border, border)
}

/** The canvas has its own call for this only from iOS 16 and WebView 99 on. */
function traceRoundedSquare(pen: CanvasRenderingContext2D, size: number, radius: number) {
  pen.beginPath()
  pen.moveTo(radius, 0)
  pen.arcTo(size, 0, size, size, radius)
  pen.arcTo(size, size, 0, size, radius)
  pen.arcTo(0, size, 0, 0, radius)
  pen.arcTo(0, 0, size, 0, radius)
  pen.closePath()
}

/** A round logo in a white ring, a fifth of the code's width. */
function drawLogo(pen: CanvasRenderingContext2D, size: number, picture: HTMLImageElement) {
  const radius = size / 10
  const middle = size / 2
  const circle = (width: number) => {
    pen.beginPath()
    pen.arc(middle, middle, width, 0, 2 * Math.PI)
  }
  circle(radius * 1.15)
  pen.fillStyle = '#fff'
  pen.fill()
  circle(radius)
  pen.clip()
  const box = { x: middle - radius, y: middle - radius, width: 2 * radius, height: 2 * radius }
  drawPicture(pen, picture, { ...box, cover: true })
}

/** An object URL of a drawing; redrawn when a reactive value that `draw` reads changes. */
export function useDrawing(draw: () => Promise<Blob | undefined> | undefined) {
  const address = ref('')
  let turn = 0
  const show = (blob?: Blob) => {
    if (address.value) URL.revokeObjectURL(address.value)
    address.value = blob ? URL.createObjectURL(blob) : ''
  }
  watch(
    draw,
    async (drawing) => {
      const mine = ++turn
      // A text that the code cannot encode gives no picture.
      const blob = await drawing?.catch(() => undefined)
      if (mine === turn) show(blob)
    },
    { immediate: true },
  )
  onScopeDispose(() => {
    turn++
    show()
  })
  return address
}
