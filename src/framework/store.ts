// The device store: each key by its own name, each value as JSON text.
import { readKept, removeKept, writeKept } from '@/phone/kept'

/** The value of a key; `undefined` when it is empty or unreadable (it is not removed then). */
export function readStore<T>(key: string): T | undefined {
  try {
    return (JSON.parse(readKept(key) || 'null') as T | null) ?? undefined
  } catch {
    return undefined
  }
}

export const writeStore = (key: string, value: unknown) => writeKept(key, JSON.stringify(value))

export const removeStore = removeKept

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
  try {
    for (const key of Object.keys(sessionStorage)) if (key.startsWith(prefix)) removeTabStore(key)
  } catch {
    // a blocked store has nothing to remove
  }
}

/** A switch of the settings page: on until the user turned it off. */
export function isSwitchOn(key: 'tuijian' | 'iscellmp3'): boolean {
  const stored = readStore<boolean>(key)
  if (stored === undefined) writeStore(key, true)
  return stored ?? true
}
