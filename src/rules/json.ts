// Reads JSON that came as text: in a field of a record, a query key, the clipboard.

/** An object or list; `undefined` when it is neither. */
export function readRecord<T>(text: string | undefined | null): T | undefined {
  try {
    const value: unknown = JSON.parse(text || 'null')
    return typeof value === 'object' && value !== null ? (value as T) : undefined
  } catch {
    return undefined
  }
}

/** Empty when it is missing or no list; `null` is no entry. */
export function readList<T>(text: string | undefined | null): T[] {
  const list = readRecord<T[]>(text)
  return Array.isArray(list) ? list.filter((one) => one !== null) : []
}
