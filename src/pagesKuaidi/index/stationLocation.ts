// The station tab fills the sender's region from the device's position.
import { reactive, ref } from 'vue'
import { allowed } from '@/components/device/permission'
import { readStore } from '@/framework/store'
import { findPosition } from '@/phone/location'
import { globalData } from '@/utils/globalData'
import type { Party } from './party'

export const locationReason = '获取您的位置，查找您周边的快递驿站/公司，就近寄价格更便宜！'
const granted = 1

export function useStationLocation(isOpen: () => boolean, sender: () => Party) {
  /** The dialog that asks for the permission is open. */
  const asking = ref(false)

  async function locate() {
    const mayRead = globalData.isIOS || readStore('LOCATION') === granted
    const place = mayRead ? await findPosition() : undefined
    if (!isOpen()) return
    asking.value = !place
    const party = sender()
    if (!place || party.whole) return // a chosen address is not mixed with the position
    Object.assign(party, { Lat: place.latitude, Lon: place.longitude })
    if (place.province)
      Object.assign(party, { Province: place.province, City: place.city, Area: place.district })
  }

  async function askPermission() {
    asking.value = false
    await allowed('location', locationReason, { tapped: true })
    await locate()
  }

  return reactive({ asking, locate, askPermission })
}
