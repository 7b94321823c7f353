// Showing a store in the phone's map app; where no map can open, its address is there to copy.
import { ask } from '@/framework/ask'
import { showNone } from '@/framework/toast'
import { choosePlace, openMap } from '@/phone/location'
import { pointOf, type Positioned } from '@/rules/stores'
import { fz } from '@/utils/clipboard'

export async function showOnMap(name: string, store: Positioned & { Address: string | null }) {
  const address = store.Address ?? ''
  const point = pointOf(store)
  if (choosePlace.missing && address) {
    const text = `${address}\n网页版不能导航，可复制地址到地图 App 中查找`
    if (await ask(text, { title: name, ok: '复制地址' })) await fz(address, '地址复制成功')
  } else if (point) openMap({ ...point, name, address })
  else showNone('这家店还没有标注位置')
}
