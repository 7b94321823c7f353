// Codes and posters drawn as pictures. What draws codes is fetched when the first one is needed.
import { onScopeDispose, ref, watch } from 'vue'
import { allowed } from '@/flows/permission'
import { writeToAlbum } from '@/phone/camera'
import { downloadFile } from '@/phone/files'

interface QrStyle {
  size: number
  /** How much may be covered or damaged: a quarter, or nearly a third. */
  level?: 'Q' | 'H'
  /** White around it, of the size. */
  margin?: number
  /** Address of a picture for the middle; one that can't be read is left out. */
  logo?: string
  /** Colours of a border, from the left to the right. */
  frame?: string[]
}

const border = 16

export async function drawQr(
  text: string,
  { size, level = 'Q', margin = 5, logo, frame }: QrStyle,
): Promise<Blob> {
  const { default: qrcode } = await import('qrcode')
  const canvas = document.createElement('canvas')
  const pen = canvas.getContext('2d')!
  const width = frame ? size - 2 * border : size
  const dots = qrcode.create(text, { errorCorrectionLevel: level }).modules.size
  await qrcode.toCanvas(canvas, text, {
    width,
    errorCorrectionLevel: level,
    margin: (margin * dots) / (width - 2 * margin), // in dots, as the package counts
  })
  if (frame) drawFrame(pen, size, frame)
  const picture = logo ? await loadPicture(logo) : undefined
  if (picture) drawLogo(pen, size, picture)
  return toBlob(canvas)
}

/** Digits and letters as bars, for the scanners of tills. */
export async function drawBarcode(text: string): Promise<Blob> {
  const { default: barcode } = await import('jsbarcode')
  const canvas = document.createElement('canvas')
  barcode(canvas, text, { format: 'CODE128', width: 2, height: 80, margin: 10, displayValue: false })
  return toBlob(canvas)
}

/** Nothing when it can't be had: a picture that is only shown, not handed over, would lock the canvas. */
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

const toBlob = (canvas: HTMLCanvasElement, type?: string, quality?: number): Promise<Blob> =>
  new Promise((resolve, reject) =>
    canvas.toBlob(
      (blob) => (blob ? resolve(blob) : reject(new Error('the drawing is too large'))),
      type,
      quality,
    ),
  )

/** Drawn in order; a text stands on `y`, and is squeezed into its `width`. */
export type Step = { x: number; y: number } & (
  | { fill: string; width: number; height: number }
  | { text: string; size: number; color: string; width?: number; centred?: boolean; bold?: boolean }
  | { picture: string | Blob; width: number; height: number; cover?: boolean }
)

/** A JPEG, `fineness` dots to each point; nothing when one of its pictures can't be had. */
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
  steps.forEach((step, place) => {
    const picture = pictures[place]
    if ('fill' in step) {
      pen.fillStyle = step.fill
      pen.fillRect(step.x, step.y, step.width, step.height)
    } else if ('text' in step) drawText(pen, step)
    else if (picture) drawPicture(pen, picture, step)
  })
  return toBlob(canvas, 'image/jpeg', quality)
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

/** With `cover` it keeps its proportions and fills the place, else it is stretched into it. */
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

export const mayUseAlbum = () => allowed('album', '存储权限(保存视频到相册)')

/** True only when the picture is in the album. */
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
  pen.roundRect(0, 0, size, size, 5)
  pen.fill()
  pen.globalAlpha = 1
  pen.drawImage(code, border, border)
}

/** Round, in a white ring, on a fifth of the width. */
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
  const place = { x: middle - radius, y: middle - radius, width: 2 * radius, height: 2 * radius }
  drawPicture(pen, picture, { ...place, cover: true })
}

/** The address of a drawing for an `img`; drawn again when what `draw` reads has changed. */
export function useDrawing(draw: () => Promise<Blob> | undefined) {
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
      // A text that the code has no signs for has no picture.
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
