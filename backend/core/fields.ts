// A request's fields, read as what they should be: the app sends numbers also as text.
export type Fields = Record<string, unknown>

export const text = (value: unknown): string =>
  typeof value === 'string' ? value.trim() : typeof value === 'number' ? String(value) : ''

/** 0 for what is no number. */
export const number = (value: unknown): number => Number(text(value)) || 0

export const flag = (value: unknown): boolean => value === true || value === 'true' || number(value) === 1

export const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** A record, sent as such or as JSON text; {} when it is neither. */
export function record(value: unknown): Fields {
  const read = parsed(value)
  return isRecord(read) ? read : {}
}

/** A list of records, sent as such or as JSON text. */
export function records(value: unknown): Fields[] {
  const read = parsed(value)
  return Array.isArray(read) ? read.filter(isRecord) : []
}

export function parsed(value: unknown): unknown {
  if (typeof value !== 'string') return value
  try {
    return JSON.parse(value)
  } catch {
    return undefined
  }
}

type Outgoing<T> = { [K in keyof T as K extends Capitalize<string & K> ? K : never]: T[K] }

/** The platform's fields of a stored record: those with a capital. The others stay in the backend. */
export const outgoing = <T extends object>(stored: T): Outgoing<T> =>
  Object.fromEntries(Object.entries(stored).filter(([name]) => /^[A-Z]/.test(name))) as Outgoing<T>
