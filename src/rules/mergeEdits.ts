// A record that goes out whole must not undo what others have changed since it was loaded.
import type { OptionCell, OptionMatrix } from '@/api/goodsSpecs'

const hasParts = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null

const isMatrix = (value: unknown): value is OptionMatrix =>
  Array.isArray(value) && value.some((row) => Array.isArray(row) && hasParts(row[0]) && 'paramsId' in row[0])

/** The record as it is `now`, with what was changed between `start` and `edited`. */
export function mergeEdits<Value>(edited: Value, start: unknown, now: unknown): Value
export function mergeEdits(edited: unknown, start: unknown, now: unknown): unknown {
  if (JSON.stringify(edited) === JSON.stringify(start)) return now
  if (isMatrix(edited) && isMatrix(start) && isMatrix(now)) return mergeOptions(edited, start, now)
  if (!hasParts(edited) || !hasParts(start) || !hasParts(now)) return edited
  const merged = (key: string) => mergeEdits(edited[key], start[key], now[key])
  if (!Array.isArray(edited)) return Object.fromEntries(Object.keys(edited).map((key) => [key, merged(key)]))
  // Entries can be told apart by their place only while none was added or removed.
  const isSameLength = edited.length === start.length && edited.length === now.length
  return isSameLength ? Object.keys(edited).map(merged) : edited
}

/** An option is known by its name wherever it stands, and a renamed one by its place. */
function mergeOptions(edited: OptionMatrix, start: OptionMatrix, now: OptionMatrix): OptionMatrix {
  const named = (matrix: OptionMatrix, name: string) =>
    matrix.flat().find(({ paramsId }) => paramsId === name)
  function merged(cell: OptionCell, inPlace?: OptionCell) {
    const isRenamed = inPlace && !named(edited, inPlace.paramsId)
    const old = named(start, cell.paramsId) ?? (isRenamed ? inPlace : undefined)
    const current = old && named(now, old.paramsId)
    return current ? mergeEdits(cell, old, current) : cell
  }
  return edited.map((row, at) => row.map((cell, column) => merged(cell, start[at]?.[column])))
}
