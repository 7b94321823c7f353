// Keyboard and screen reader follow what comes up, and are back where they were when it has closed.
import { nextTick, watch, type Ref } from 'vue'

/** Back in one of these, the phone would bring its keyboard up again. */
const fields = 'input, textarea, select'

export function useFocus(area: Ref<HTMLElement | undefined>, inFront: () => boolean) {
  let last: HTMLElement | undefined
  const active = () => {
    const element = document.activeElement as HTMLElement | null
    return element && area.value?.contains(element) ? element : undefined
  }
  watch(
    inFront,
    async (shown) => {
      if (!shown) return void (last = active())
      await nextTick()
      if (active()) return
      const target = last?.isConnected && !last.matches(fields) ? last : area.value
      target?.focus({ preventScroll: true })
    },
    { immediate: true },
  )
}
