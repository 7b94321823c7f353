// The device store: each key by its own name, each value as JSON text.

/** What stands under a key; nothing when it is empty or can't be read (it then stays as it is). */
export function readStore<T>(key: string): T | undefined {
  try {
    const text = localStorage.getItem(key)
    return text ? ((JSON.parse(text) as T | null) ?? undefined) : undefined
  } catch {
    return undefined
  }
}

export function writeStore(key: string, value: unknown) {
  try {
    localStorage.setItem(key, JSON.stringify(value))
  } catch (error) {
    // A full or forbidden store must not stop what the user is doing.
    console.warn('device store', key, error)
  }
}

export const removeStore = (key: string) => localStorage.removeItem(key)

/** A switch of the settings page: on until the user turned it off. */
export function isSwitchOn(key: 'tuijian' | 'iscellmp3'): boolean {
  const stored = readStore<boolean>(key)
  if (stored === undefined) writeStore(key, true)
  return stored ?? true
}
