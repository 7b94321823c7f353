// A record that goes out whole must not undo what others have changed since it was loaded.

const hasParts = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

/** The record as it is `now`, with what was changed between `start` and `edited`. */
export function mergeEdits<Value>(edited: Value, start: unknown, now: unknown): Value
export function mergeEdits(edited: unknown, start: unknown, now: unknown): unknown {
  if (JSON.stringify(edited) === JSON.stringify(start)) return now
  if (!hasParts(edited) || !hasParts(start) || !hasParts(now)) return edited
  const merged = (key: string) => mergeEdits(edited[key], start[key], now[key])
  if (!Array.isArray(edited)) return Object.fromEntries(Object.keys(edited).map((key) => [key, merged(key)]))
  if (now.length !== start.length) return edited
  if (edited.length === start.length) return Object.keys(edited).map(merged)
  // Once some were added or removed, the records that were left alone are known by their text.
  const texts = Object.values(start).map((entry) => JSON.stringify(entry))
  return edited.map((entry: unknown) => {
    const current = now[texts.indexOf(JSON.stringify(entry))]
    return hasParts(current) ? current : entry
  })
}
