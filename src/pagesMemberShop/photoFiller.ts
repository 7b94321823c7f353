// A document's photo fills a form.

/** What photos have filled in, by field. */
export type Filled = Record<string, unknown>

const valuesOf = (record: object): Record<string, unknown> => Object.fromEntries(Object.entries(record))

/**
 * Takes over what a photo says, except where somebody has typed something else since `start` or the last photo. `own` are the
 * fields that tell whose document it is: they take it in any case. Where it tells nothing for one of them, only what an earlier
 * photo has `filled` in goes.
 */
export function photoFiller<Form extends object>(form: Form, filled: Filled, start: Partial<Form> = {}) {
  return (read: Partial<Form>, own: string[] = Object.keys(read)) => {
    const [now, before] = [valuesOf(form), valuesOf(start)]
    const isFilled = (name: string) => now[name] === filled[name]
    const isTyped = (name: string) => now[name] && now[name] !== before[name] && !isFilled(name)
    const former = own.filter((name) => now[name] && isFilled(name)).map((name) => [name, ''])
    const told = Object.entries(read).filter(([, text]) => text !== undefined)
    const taken = told.filter(([name]) => own.includes(name) || !isTyped(name))
    const changes = Object.fromEntries([...former, ...taken])
    Object.assign(form, changes)
    Object.assign(filled, changes)
  }
}
