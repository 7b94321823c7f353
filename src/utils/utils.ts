// Small requests to the phone and the device store.
import { readStore, writeStore } from '@/framework/store'

/** What stands under a key; rejects when there is nothing. */
export async function getCache<T>(key: string): Promise<T> {
  const value = readStore<T>(key)
  if (value === undefined) throw new Error(`nothing stored under ${key}`)
  return value
}

export async function setCache(key: string, value: unknown): Promise<void> {
  writeStore(key, value)
}
