// Endless animations would keep the phone busy under another page.
import { watch, type Ref } from 'vue'

/** They stop once the page above is painted, and go on when theirs is back. The returned function stops new ones. */
export function useStandStill(area: Readonly<Ref<HTMLElement | undefined>>, inFront: () => boolean) {
  const paused: Animation[] = []

  function stop() {
    if (inFront()) return
    for (const one of area.value?.getAnimations({ subtree: true }) ?? []) {
      if (one.playState !== 'running' || one.effect?.getComputedTiming().endTime !== Infinity) continue
      one.pause()
      paused.push(one)
    }
  }

  function goOn() {
    for (const one of paused.splice(0)) if (one.playState === 'paused') one.play()
  }

  watch(inFront, (shown, _before, onCleanup) => {
    const change = shown ? setTimeout(goOn) : setTimeout(stop, 100)
    onCleanup(() => clearTimeout(change))
  })
  return stop
}
