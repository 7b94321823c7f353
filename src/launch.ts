// Who brought the user here and for which merchant, as the launch says it.
import type { Source } from '@/components/account/startSession'
import { readAddress, type Query } from './framework/address'

export interface Launch {
  path: string
  query: Query
}

/** Each later key overrides the earlier ones. */
export function readLaunch({ path, query }: Launch): Source {
  let { merchid } = query
  let shareid: string | undefined = query.shareid ?? '0'
  if (query.scene) shareid = query.scene.split('_')[1] ?? query.scene
  for (const key of ['from_id', 'uid', 'movieuid', 'sid'] as const) shareid = query[key] ?? shareid
  const key = sharerKeys[path]
  if (query.q) shareid = sharerOf(query.q, path === 'pages/xfshop/index' ? 'shareid' : key)
  if (query.qrCode) shareid = sharerOf(query.qrCode, path === 'pagesMemberShop/index/index' ? 'sid' : key)
  if (query.custom_params) {
    const custom = readCustom(query.custom_params)
    if (custom) {
      shareid = custom.shareid
      merchid = custom.merchid || merchid
    }
  }
  return { shareid, merchid }
}

/** The query key that names the sharer in a page's QR codes. */
const sharerKeys: Record<string, string> = {
  'pagesMemberShop/paycode/payment': 'mid',
  'pagesMovecode/index/index': 'shareid',
}

function sharerOf(link: string, key?: string): string | undefined {
  const { query } = readAddress(link)
  return key ? query[key] : (query.shareid ?? query.sid)
}

/** Unreadable parameters are skipped; the start goes on. */
function readCustom(text: string): Source | undefined {
  // The query has decoded them once; some senders encode twice.
  for (const json of [text, readAddress(`?value=${text}`).query.value ?? '']) {
    try {
      const value: unknown = JSON.parse(json)
      if (typeof value === 'object' && value) return value
    } catch {
      // not JSON in this form
    }
  }
}
