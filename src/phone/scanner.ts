// Reading QR and bar codes.
import { service, showView } from './standIn'

/** The browser's own reader; TypeScript has no types for it yet. */
interface BarcodeDetector {
  detect(source: ImageBitmap | HTMLVideoElement): Promise<{ rawValue: string }[]>
}
declare global {
  interface Window {
    BarcodeDetector?: new (options?: { formats: string[] }) => BarcodeDetector
  }
}

const formats = {
  qr: ['qr_code'],
  bar: ['code_128', 'ean_13', 'code_39'],
  any: ['qr_code', 'code_128', 'ean_13'],
}

export type CodeKind = keyof typeof formats

type Film = ImageBitmap | HTMLVideoElement
export type Reader = (source: Film) => Promise<string | undefined>

function ownReader(kind: CodeKind): Reader | undefined {
  const own = window.BarcodeDetector && new window.BarcodeDetector({ formats: formats[kind] })
  return own && (async (source) => (await own.detect(source).catch(() => []))[0]?.rawValue)
}

/** Reads the camera's picture; `undefined` where the browser can't read this kind: an iPhone's reads no bar codes. */
export const filmReader = (kind: CodeKind): Reader | undefined =>
  ownReader(kind) ?? (kind === 'bar' ? undefined : (film) => readQr(film, 640))

export const openScanner = service(
  'openScanner',
  (kind: CodeKind): Promise<string | undefined> =>
    showView(() => import('./sheets/Scanner.vue'), { kind }, { answer: undefined }),
  undefined,
)

/** The text of a code in a picture. */
export const readCode = service(
  'readCode',
  async (file: Blob): Promise<string | undefined> => {
    const picture = await createImageBitmap(file)
    return (await ownReader('any')?.(picture)) ?? readQr(picture, 1200)
  },
  undefined,
)

/** `enough` is the longer side in pixels: more detail only makes it slow. */
async function readQr(source: Film, enough: number): Promise<string | undefined> {
  const { default: decode } = await import('jsqr')
  const full =
    'videoWidth' in source ? [source.videoWidth, source.videoHeight] : [source.width, source.height]
  const scale = Math.min(1, enough / Math.max(...full))
  const [width = 0, height = 0] = full.map((side) => Math.round(side * scale))
  if (!width) return undefined
  const brush = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
  brush.drawImage(source, 0, 0, width, height)
  return decode(brush.getImageData(0, 0, width, height).data, width, height)?.data || undefined
}
