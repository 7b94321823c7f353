// Leaving a page once its answer has come.
import { goBack } from './navigation'
import { usePage } from './page'
import { top } from './stack'

/**
 * For a move that follows an answer, such as `goBack`. Where another page was opened over this one meanwhile, the move waits
 * until that is closed; a page that the user has left makes none.
 */
export function onceInFront<Args extends unknown[]>(move: (...args: Args) => unknown, page = usePage()) {
  return (...args: Args): void => {
    const run = () => {
      page.onShow.delete(run)
      if (page === top.value) move(...args)
    }
    if (page === top.value) run()
    else page.onShow.add(run)
  }
}

/** Goes back once the answer has come. */
export const useGoBack = () => onceInFront(goBack)
