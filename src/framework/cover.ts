// The phone's views over the app, such as its map or its scanner: a step back is theirs, and moves no page.
import { shallowReactive } from 'vue'

/** What each does on a step back, the latest last. */
export const covers = shallowReactive<(() => void)[]>([])

/** Until the returned function is called, a step back only runs `onBack`. */
export function cover(onBack: () => void): () => void {
  covers.push(onBack)
  return () => void covers.splice(covers.indexOf(onBack), 1)
}
