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

export const ownReader = (kind: CodeKind): BarcodeDetector | undefined =>
  window.BarcodeDetector && new window.BarcodeDetector({ formats: formats[kind] })

export const scanCode = service(
  'scanCode',
  (kind: CodeKind): Promise<string | undefined> => showView(() => import('./sheets/Scanner.vue'), { kind }),
  undefined,
)

/** The text of a code in a picture. */
export const readCode = service(
  'readCode',
  async (file: Blob): Promise<string | undefined> => {
    const picture = await createImageBitmap(file)
    const found = await ownReader('any')
      ?.detect(picture)
      .catch(() => [])
    return found?.[0]?.rawValue ?? readQr(picture)
  },
  undefined,
)

/** More detail than this only makes it slow. */
const enough = 1200

async function readQr(picture: ImageBitmap): Promise<string | undefined> {
  const { default: decode } = await import('jsqr')
  const scale = Math.min(1, enough / Math.max(picture.width, picture.height))
  const width = Math.round(picture.width * scale)
  const height = Math.round(picture.height * scale)
  const brush = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
  brush.drawImage(picture, 0, 0, width, height)
  return decode(brush.getImageData(0, 0, width, height).data, width, height)?.data || undefined
}
