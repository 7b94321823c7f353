// Showing a store in the phone's map app.
import { openMap } from '@/phone/location'
import { pointOf, type Positioned } from '@/rules/stores'
import { showNone } from '@/framework/toast'

export function showOnMap(name: string, store: Positioned & { Address: string | null }) {
  const point = pointOf(store)
  if (point) openMap({ ...point, name, address: store.Address ?? '' })
  else showNone('这家店还没有标注位置')
}
