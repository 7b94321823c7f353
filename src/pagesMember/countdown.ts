/*
 * Counts seconds down towards a fixed end time instead of subtracting one per tick, so delayed
 * ticks can't make the count drift.
 */
import { computed, onScopeDispose, ref } from 'vue'

/** Seconds left; a new start replaces the running count. */
export function useCountdown() {
  const left = ref(0)
  let end = 0
  let timer = 0
  const stop = () => {
    clearInterval(timer)
    left.value = 0
  }
  const start = (seconds: number) => {
    clearInterval(timer)
    end = Date.now() + seconds * 1000
    left.value = seconds
    timer = window.setInterval(() => {
      // Rounds up, so 1200 ms left reads as 2 and 0 appears only when the end is reached; a tick
      // that comes late would go below zero without the max.
      left.value = Math.max(0, Math.ceil((end - Date.now()) / 1000))
      if (!left.value) clearInterval(timer)
    }, 250)
  }
  onScopeDispose(stop)
  return { left: computed(() => left.value), start, stop }
}
