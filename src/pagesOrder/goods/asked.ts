// Reads the goods page's query: the goods, the buy mode and the referrer.
import { BuyMode } from '@/api/goods'
import { readAddress } from '@/framework/address'
import type { GoodsDetail } from '@/api/goods'
import { knownCode } from '@/framework/codes'
import { referrerId } from '@/rules/inviteCode'

export interface Asked extends Pick<GoodsDetail, 'ism' | 'ismorder' | 'shareid' | 'from'> {
  Id: number
}
type Query = Partial<Record<'id' | 'ism' | 'ismorder' | 'shareid' | 'scene' | 'q' | 'from', string>>

/** A scanned link names goods and referrer by key; texts without keys by their first two numbers. */
function readScanned(q: string): Query {
  const link = /%3[AF]/i.test(q) ? (readAddress(`?q=${q}`).query.q ?? q) : q
  const { query } = readAddress(link)
  if (query.id) return query
  const [id, shareid] = link.match(/\d+/g) ?? []
  return { id, shareid }
}

/** `referrer`: who brought the user into the app; links that name somebody else win. */
export function readAsked(query: Query, referrer: number): Asked {
  const [scene, sceneShare] = query.scene?.includes('_') ? query.scene.split('_') : []
  const scanned = query.q ? readScanned(query.q) : {}
  const { from = '' } = query
  return {
    Id: Number(scanned.id ?? scene ?? query.id) || 0,
    ism: knownCode(BuyMode, scanned.ism ?? query.ism, BuyMode.ordinary),
    ismorder: query.ismorder || undefined,
    shareid: referrerId(scanned.shareid ?? sceneShare ?? query.shareid ?? (from === 'friend' ? 0 : referrer)),
    from,
  }
}
