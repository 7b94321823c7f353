// Count-downs of the selling centre go by the server's time: the phone's may be wrong.
import { ref, watch } from 'vue'
import { every, onShow } from '@/framework/page'
import { day } from '@/rules/dates'
import { serverNow } from '@/utils/httpClient'

/** Ticks while the page is in front. */
export function useServerClock() {
  const now = ref(serverNow())
  const tick = () => (now.value = serverNow())
  every(250, tick)
  onShow(tick)
  return now
}

/** For figures that count for one day: runs when another one has begun under an open page. */
export function onNewDay(run: () => void) {
  const now = useServerClock()
  watch(() => day(now.value), run)
}
