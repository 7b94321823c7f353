// The merchant whose package pages are shown.
import { defaultMerchId } from '@/api/knownMerchants'
import { readStore, writeStore } from '@/framework/store'

const isId = (value: number) => Number.isInteger(value) && value > 0

/** The query's `mid`, which is remembered for the other package pages; else the remembered one. */
export function zoneMerchant(mid: string | undefined): number {
  if (isId(Number(mid))) writeStore('MerchId', Number(mid))
  const stored = Number(readStore('MerchId'))
  return isId(stored) ? stored : defaultMerchId
}
