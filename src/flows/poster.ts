// Codes drawn as pictures. What draws them is fetched when the first one is needed.
import { onScopeDispose, ref, watch } from 'vue'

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
  const dots = qrcode.create(text, { errorCorrectionLevel: level }).modules.size
  await qrcode.toCanvas(canvas, text, {
    width: size,
    errorCorrectionLevel: level,
    margin: (margin * dots) / (size - 2 * margin), // in dots, as the package counts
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

/** Nothing when it can't be read, or only in a way that would lock the canvas. */
export function loadPicture(address: string): Promise<HTMLImageElement | undefined> {
  return new Promise((resolve) => {
    const picture = new Image()
    picture.crossOrigin = 'anonymous'
    picture.onload = () => resolve(picture)
    picture.onerror = () => resolve(undefined)
    picture.src = address
  })
}

const toBlob = (canvas: HTMLCanvasElement): Promise<Blob> =>
  new Promise((resolve, reject) =>
    canvas.toBlob((blob) => (blob ? resolve(blob) : reject(new Error('the drawing is too large')))),
  )

function drawFrame(pen: CanvasRenderingContext2D, size: number, colours: string[]) {
  const code = pen.canvas.cloneNode() as HTMLCanvasElement
  code.getContext('2d')!.drawImage(pen.canvas, 0, 0)
  const fade = pen.createLinearGradient(0, 0, size, 0)
  colours.forEach((colour, index) => fade.addColorStop(index / Math.max(1, colours.length - 1), colour))
  pen.fillStyle = '#fff'
  pen.fillRect(0, 0, size, size)
  pen.globalAlpha = 0.6
  pen.fillStyle = fade
  pen.fillRect(0, 0, size, size)
  pen.globalAlpha = 1
  pen.drawImage(code, border, border, size - 2 * border, size - 2 * border)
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
  // The middle of a picture that isn't square.
  const side = Math.min(picture.naturalWidth, picture.naturalHeight) || 1
  const [left, top] = [(picture.naturalWidth - side) / 2, (picture.naturalHeight - side) / 2]
  pen.drawImage(picture, left, top, side, side, middle - radius, middle - radius, 2 * radius, 2 * radius)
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
