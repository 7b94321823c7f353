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
  for (const key of ['q', 'qrCode'] as const)
    if (query[key]) shareid = sharerOf(query[key], sharerKeys[key][path])
  if (query.custom_params) {
    const custom = readCustom(query.custom_params)
    if (custom) {
      shareid = custom.shareid
      merchid = custom.merchid || merchid
    }
  }
  return { shareid, merchid }
}

/** The one query key that names the sharer in a page's QR codes, by how the code came: as its address or as its text. */
const sharerKeys: Record<'q' | 'qrCode', Record<string, string>> = {
  q: {
    'pagesMemberShop/paycode/payment': 'mid',
    'pagesMovecode/index/index': 'shareid',
    'pages/xfshop/index': 'shareid',
  },
  qrCode: {
    'pagesMemberShop/paycode/payment': 'mid',
    'pagesMovecode/index/index': 'shareid',
    'pagesMemberShop/index/index': 'sid',
  },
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
