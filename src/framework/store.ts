// The device store: each key by its own name, each value as JSON text.

/** Values that a full or blocked `localStorage` refused; kept in memory until the app closes. */
const untaken = new Map<string, string>()

/** The value of a key; `undefined` when it is empty or unreadable (it is not removed then). */
export function readStore<T>(key: string): T | undefined {
  try {
    const text = untaken.get(key) ?? localStorage.getItem(key)
    return text ? ((JSON.parse(text) as T | null) ?? undefined) : undefined
  } catch {
    return undefined
  }
}

export function writeStore(key: string, value: unknown) {
  const text = JSON.stringify(value)
  untaken.delete(key)
  try {
    localStorage.setItem(key, text)
  } catch (error) {
    // That must not stop what the user is doing.
    console.warn('device store', key, error)
    untaken.set(key, text)
  }
}

export function removeStore(key: string) {
  untaken.delete(key)
  try {
    localStorage.removeItem(key)
  } catch {
    // a blocked store has nothing to remove
  }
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
