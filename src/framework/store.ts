// The device store: each key by its own name, each value as JSON text.
import { keptKeys, keysIn, readKept, removeKept, writeKept } from '@/phone/kept'
import type { StoreKey, StoreValue } from './storeKeys'

/** The value of a key; `undefined` when it is empty or unreadable (it is not removed then). */
export function readStore<Key extends StoreKey>(key: Key): StoreValue<Key> | undefined {
  try {
    return (JSON.parse(readKept(key) || 'null') as StoreValue<Key> | null) ?? undefined
  } catch {
    return undefined
  }
}

export const writeStore = <Key extends StoreKey>(key: Key, value: StoreValue<Key>) =>
  writeKept(key, JSON.stringify(value))

export const removeStore: (key: StoreKey) => void = removeKept

/** Removes all that a list of `storeKeys.ts` names. */
export function clearStore(list: object) {
  const named = RegExp(`^(${Object.keys(list).join('|').replace(/#/g, '\\d.*')})$`)
  for (const key of keptKeys()) if (named.test(key)) removeKept(key)
}

/** What only a reload keeps: each tab of a browser has its own. */
export const readTabStore = (key: string) => {
  try {
    return sessionStorage.getItem(key) ?? undefined
  } catch {
    return undefined
  }
}

export function writeTabStore(key: string, text: string) {
  try {
    sessionStorage.setItem(key, text)
  } catch {
    // a blocked store keeps nothing
  }
}

export function removeTabStore(key: string) {
  try {
    sessionStorage.removeItem(key)
  } catch {
    // a blocked store has nothing to remove
  }
}

export function clearTabStore(prefix: string) {
  for (const key of keysIn(() => sessionStorage)) if (key.startsWith(prefix)) removeTabStore(key)
}

/** A switch of the settings page: on until the user turned it off. */
export function isSwitchOn(key: 'tuijian' | 'iscellmp3'): boolean {
  const stored = readStore(key)
  if (stored === undefined) writeStore(key, true)
  return stored ?? true
}
