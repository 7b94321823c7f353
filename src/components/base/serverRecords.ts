// What the server's records say of something that was sent and not answered.

import type { Paged } from '@/api/reply'
import { answerOf, rowsOf, type Reply, type Settled } from '@/utils/httpClient'

/** The record that was made; `missing` when none was, `untold` when the server doesn't tell, `unread` when it didn't answer. */
type Finding<Id> = { Id: Id } | 'missing' | 'untold' | 'unread'

/** Some records have nothing but their time, so two of them may be alike. */
function without<Id>(known: Id[], ids: Id[]): Id[] {
  const left = [...known]
  return ids.filter((one) => {
    const at = left.indexOf(one)
    if (at >= 0) left.splice(at, 1)
    return at < 0
  })
}

/** Compares the records from before the sending with those of now. */
export function findSent<Id>(before: Id[], now: Id[] | null | undefined): Finding<Id> {
  if (!now) return now === null ? 'untold' : 'unread'
  const [Id] = without(before, now)
  return Id === undefined ? 'missing' : { Id }
}

/** What that says of an attempt; `open` while its call may still arrive. */
export type AttemptState<Id> = Finding<Id> | 'open'

/** `isOver`: the call can no longer arrive, or its end is known. Only then does it count that the records lack it. */
export const verdictOn = <Id>(finding: Finding<Id>, isOver: boolean): AttemptState<Id> =>
  !isOver && (finding === 'missing' || finding === 'untold') ? 'open' : finding

interface Book<Row, R extends Reply> {
  load: (PageIndex: number) => Promise<Settled<R>>
  entriesOf: (reply: R) => Row[] | null | undefined
  idOf: (row: Row) => string
  /** It is the very thing that was sent: its kind, its amount, and whom it names. */
  isIt: (row: Row) => boolean
}

/**
 * The records of `useSendOnce` where a list grows at its top. Before the sending that is its first page. Afterwards it is
 * read back to the rows of that page, however many have come since: only then can something be called missing.
 */
export async function readBack<Row, R extends Reply & Partial<Paged>>(
  { load, entriesOf, idOf, isIt }: Book<Row, R>,
  before?: string[],
) {
  const found: string[] = []
  for (let PageIndex = 1; ; PageIndex++) {
    const reply = await load(PageIndex)
    const rows = rowsOf(reply, entriesOf)
    if (!rows) return rows
    const ids = rows.map(idOf)
    if (!before) return ids
    // The list only grows: an empty one then is no list, but what some servers send with a "no".
    if (before.length && !ids.length && PageIndex === 1) return null
    const since = without(before, ids)
    found.push(
      ...rows
        .filter(isIt)
        .map(idOf)
        .filter((one) => since.includes(one)),
    )
    const isThere =
      since.length < ids.length || !ids.length || PageIndex >= (answerOf(reply)?.TotalPage ?? Infinity)
    if (isThere) return [...before, ...found]
  }
}
