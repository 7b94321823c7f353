// What counts for one day, such as what was used up today, on a page that stays open over midnight.
import { showNone } from '@/framework/toast'
import { day } from '@/rules/dates'
import { serverNow } from '@/utils/httpClient'
import type { Load } from './load'

/** For a tap that depends on the day: what was loaded today; `undefined`, after a toast, when that can't be read. */
export async function readToday<Data>(load: Load<Data>): Promise<Data | undefined> {
  // The page may load again meanwhile, which drops the answer that this one waits for.
  while (day(load.loadedAt) !== day(serverNow())) {
    await load.reload()
    if (load.state === 'failed') return void showNone(load.problem)
  }
  return load.data
}
