// The country's provinces, cities and districts: fetched once, then kept on the device.
import { readRecord } from '@/rules/json'
import { readStore, writeStore } from '@/framework/store'
import { answerOf, postUrl } from '@/utils/httpClient'

interface Place {
  name: string
}
export interface Province extends Place {
  cityList?: (Place & { areaList?: Place[] })[]
}

const key = 'lotusAddressJson'

function readTree(text: string | undefined): Province[] | undefined {
  const tree = readRecord<Province[]>(text)
  return Array.isArray(tree) && tree[0]?.name ? tree : undefined
}

/** `undefined` when loading fails; an unreadable tree is never stored. */
export async function loadRegions(): Promise<Province[] | undefined> {
  const kept = readTree(readStore(key))
  if (kept) return kept
  const text = answerOf(await postUrl('zadadoz/getcity', {}))?.Json
  const tree = readTree(text)
  if (text && tree) writeStore(key, text)
  return tree
}
