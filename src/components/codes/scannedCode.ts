// Which car code an address of the contact page names.
import { readAddress, type Query } from '@/framework/address'

export interface ScannedCode {
  /** The request that finds the car. */
  lookUp: { scannum: string } | { Id?: string; Cid?: string }
  /** The code and the receiver of notices, mostly the owner; 0 where the address names none, as for a sticker. */
  Id: string | 0
  Cid: string | 0
}

/** A sticker's number, as it stands below its QR code: where no camera can read that, it is typed. */
export const isSerial = (text: string) => /^[\w-]+$/.test(text)

/**
 * The number in the text of a sticker's code. The server knows it as it is printed: a reserved character stays escaped there.
 * Throws where an escape is broken.
 */
export function printedNumber(text: string): string | undefined {
  const [, ...query] = text.split('?')
  const pieces = query.join('?').split('&')
  const value = pieces.map((piece) => piece.split('=')).findLast(([key]) => key === 'scannum')?.[1]
  return value && decodeURI(value)
}

/** The look-up names the receiver, too: the server refuses one who doesn't belong to the code. */
const byId = (Id?: string, Cid?: string): ScannedCode => ({
  lookUp: { Id, Cid },
  Id: Id || 0,
  Cid: Cid || 0,
})
const bySticker = (scannum: string): ScannedCode => ({ lookUp: { scannum }, Id: 0, Cid: 0 })

/** `undefined` when it names none. */
export function readScannedCode({
  scene = '',
  id,
  cid,
  shareid,
  q,
  scannum,
}: Query): ScannedCode | undefined {
  const [sceneId, sceneOwner] = scene.split('_')
  if (sceneOwner !== undefined) return byId(sceneId, sceneOwner)
  // A QR link that is followed in a browser names the owner only as its referrer.
  if (id) return byId(id, cid ?? shareid)
  const link = q ? readAddress(q).query : undefined
  const sticker = scannum || link?.scannum
  if (sticker && !link?.id) return bySticker(sticker)
  return link && byId(link.id, link.shareid)
}
