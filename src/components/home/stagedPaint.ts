// Renders a long page in two steps, so that its first screen does not wait for the rest.
import { ref } from 'vue'
import { nextTurn } from '@/framework/frame'

export function useStagedPaint() {
  const stage = ref<'skeleton' | 'firstScreen' | 'all'>('skeleton')

  /**
   * Shows the skeleton until `loading` ends, then the first screen, and the rest in a later frame. What is painted stays,
   * also when it loads again: the user may have scrolled.
   */
  async function paintAfter(loading: Promise<unknown>) {
    await loading
    if (stage.value !== 'skeleton') return
    stage.value = 'firstScreen'
    await nextTurn()
    stage.value = 'all'
  }

  return { stage, paintAfter }
}
