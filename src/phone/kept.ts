// The device's store of texts. What a full or blocked one refuses stays in memory until the app closes.

const untaken = new Map<string, string>()

export function readKept(key: string): string | undefined {
  try {
    return untaken.get(key) ?? localStorage.getItem(key) ?? undefined
  } catch {
    return untaken.get(key)
  }
}

export function writeKept(key: string, text: string): void {
  untaken.delete(key)
  try {
    localStorage.setItem(key, text)
  } catch (error) {
    // That must not stop what the user is doing.
    console.warn('device store', key, error)
    untaken.set(key, text)
  }
}

/** A blocked store has none. */
export function keysIn(store: () => Storage): string[] {
  try {
    return Object.keys(store())
  } catch {
    return []
  }
}

export const keptKeys = () => [...untaken.keys(), ...keysIn(() => localStorage)]

export function removeKept(key: string): void {
  untaken.delete(key)
  try {
    localStorage.removeItem(key)
  } catch {
    // a blocked store has nothing to remove
  }
}
