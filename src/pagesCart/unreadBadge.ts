import { ref } from 'vue'
import { onShow } from '@/framework/page'
import { readStore } from '@/framework/store'

/** The number of unread messages for `menulist`, read anew each time the page shows. */
export function useUnreadBadge() {
  const nnum = ref(0)
  onShow(() => (nnum.value = Number(readStore('nnum')) || 0))
  return nnum
}
