// Drawing only what is near the window of a scroll area.
import { onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { nextTurn, painted, userRests } from '@/framework/frame'
import { areaAround } from './listScroll'

/**
 * Far enough that a batch is drawn, with its pictures, before a quick scroll reaches it, and that a short scroll draws
 * nothing: a tap often follows it.
 */
const onceOpen = 2400
/** A page that opens first draws little more than its window. The rest waits this long, or for a scroll. */
const atFirst = 100
const opening = 500

interface Batch {
  near: Ref<boolean>
  wanted: boolean
}
const batches = new WeakMap<Element, Batch>()

type Watcher = Pick<IntersectionObserver, 'observe' | 'unobserve'>
/** One for each scroll area. */
const watchers = new WeakMap<Element, Watcher>()

function watchArea(root: Element): Watcher {
  let isWide = false
  /** Batches out of reach. They go when another one is drawn: one change of the page in place of two. */
  const left = new Set<Batch>()

  /** One batch a frame. */
  async function draw(batch: Batch) {
    await nextTurn()
    batch.near.value = batch.wanted
    for (const one of left) one.near.value = false
    left.clear()
  }

  function moved(batch: Batch, isNear: boolean) {
    batch.wanted = isNear
    // What the page starts with stays, though it may lie beyond the first reach.
    if (!isNear) return void (isWide && left.add(batch))
    left.delete(batch)
    if (!batch.near.value) void draw(batch)
  }

  const boxes = new Set<Element>()
  const observe = (margin: number) =>
    new IntersectionObserver(
      (moves) => {
        for (const { target, isIntersecting } of moves) moved(batches.get(target)!, isIntersecting)
      },
      { root, rootMargin: `${margin}px 0px` },
    )
  let observer = observe(atFirst)
  function widen() {
    if (isWide) return
    isWide = true
    observer.disconnect()
    observer = observe(onceOpen)
    for (const box of boxes) observer.observe(box)
  }
  root.addEventListener('scroll', widen, { once: true, passive: true })
  setTimeout(() => userRests().then(widen), opening)

  const watcher: Watcher = {
    observe(box) {
      boxes.add(box)
      observer.observe(box)
    },
    unobserve(box) {
      boxes.delete(box)
      observer.unobserve(box)
    },
  }
  watchers.set(root, watcher)
  return watcher
}

/**
 * Whether an element is in or near the window of its scroll area; its height must not depend on that.
 * `atOnce` is for what the page starts with: the others follow within a few frames.
 */
export function useNearWindow(
  element: Readonly<Ref<HTMLElement | null>>,
  atOnce = false,
): Readonly<Ref<boolean>> {
  const batch: Batch = { near: ref(atOnce), wanted: atOnce }
  let stop = () => {}
  onMounted(async () => {
    // Looking for the scroll area costs nothing once the page is laid out.
    await painted()
    const box = element.value
    if (!box) return
    const area = areaAround(box)
    const watcher = watchers.get(area) ?? watchArea(area)
    batches.set(box, batch)
    watcher.observe(box)
    stop = () => watcher.unobserve(box)
  })
  onBeforeUnmount(() => stop())
  return batch.near
}
