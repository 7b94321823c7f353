// Sound and video of a page end when another page covers it.
import { watch, type Ref } from 'vue'
import { usePage } from '@/framework/page'
import { top } from '@/framework/stack'

export function pauseWhenCovered(player: Readonly<Ref<HTMLMediaElement | null>>) {
  const page = usePage()
  watch(top, (shown) => shown !== page && player.value?.pause())
}
