// Count-downs of the selling centre go by the server's time: the phone's may be wrong.
import { ref } from 'vue'
import { every, onShow } from '@/framework/page'
import { serverNow } from '@/utils/httpClient'

/** Ticks while the page is in front. */
export function useServerClock() {
  const now = ref(serverNow())
  const tick = () => (now.value = serverNow())
  every(250, tick)
  onShow(tick)
  return now
}
