// What the browser's stand-ins keep on the device; where its store is full or forbidden, until the app closes.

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
  } catch {
    untaken.set(key, text)
  }
}
