// Which store the page's query names.
import { decode, readAddress } from '@/framework/address'

type Keys = Partial<Record<'scene' | 'mid' | 'wid' | 'mtype' | 'sn' | 'q', string>>

export interface StoreLink {
  /** The merchant, or the number of a WiFi sticker. */
  mid?: string
  sn?: string
  /** The WiFi code's id. */
  wid?: string
  /** The merchant's `MerchType`. */
  mtype?: string
}

/** A scanned link (`q`) overrides the plain keys, and those override a mini-program code (`scene`). */
export function readStoreLink({ scene = '', q = '', sn, mid, wid, mtype }: Keys): StoreLink {
  const scanned = readAddress(q.includes('?') ? q : decode(q)).query
  if (scanned.sn || sn) return { sn: scanned.sn || sn }
  if (scanned.mid) return { mid: scanned.mid, wid: scanned.wid, mtype: scanned.mtype }
  if (mid) return { mid, wid, mtype }
  const [code, merchant] = scene.split('_')
  return merchant ? { mid: merchant, wid: code } : {}
}
