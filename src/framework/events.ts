// App-wide events: a page that finished something tells whoever waits for it.

type Listener = (value: unknown) => void
const listeners = new Map<string, Set<Listener>>()

export function emit(event: string, value?: unknown) {
  for (const listener of [...(listeners.get(event) ?? [])]) listener(value)
}

/** Pages use `useEvent`, which ends with the page. */
export function listen(event: string, listener: Listener): () => void {
  const all = listeners.get(event) ?? new Set()
  listeners.set(event, all.add(listener))
  return () => void all.delete(listener)
}
