// Loading the store, by its merchant or by a WiFi sticker.
import { watch } from 'vue'
import type { BasicInfo, StorePage, WifiInfo } from '@/api/storePage'
import type { WifiBanner } from '@/api/wifi'
import { useLoad } from '@/components/base/load'
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import { onShow, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { readList } from '@/rules/json'
import { globalData } from '@/utils/globalData'
import { answerOf, postUrl, type Reply, type Settled } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { StoreLink } from './storeLink'

export interface Store {
  MerchId: number
  /** The WiFi code's id; 0 without one. */
  Wid: number
  name: string
  info: BasicInfo
  wifi: Partial<WifiInfo>
  slides: WifiBanner[]
  /** The merchant's own, which may name any page. */
  ownSlides: boolean
}

export function useStore({ mid, sn, wid }: StoreLink) {
  const page = usePage()
  const UserId = session.user.Id

  const addWifi = onceInFront(() => openPage('pagesWifi/index/addwifi', { sn }, 'replace'))

  async function request(): Promise<Settled<Reply & Partial<StorePage>> | null> {
    if (mid) return postUrl('Public/UserInfo/GetWifiShouYeInfo', { MerchId: mid, UserId: String(UserId) })
    if (!sn) return null
    const reply = await postUrl('Public/UserInfo/GetWifiUserInfo', { sn, UserId })
    const isBlank = answerOf(reply)?.WifiInfo?.[0]?.UserId === 0
    if (isBlank) addWifi()
    return reply
  }

  const store = useLoad(request, ({ BasicInfo: info, WifiInfo, SlideInfo }): Store | undefined => {
    const wifi: Store['wifi'] = WifiInfo?.[0] ?? {}
    const MerchId = Number(mid ?? wifi.UserId)
    if (!info || !MerchId) return undefined
    const banners = readList<WifiBanner>(wifi.Banners ?? '')
    const ownSlides = banners.length > 0
    const slides = ownSlides ? banners : (SlideInfo ?? [])
    return { MerchId, Wid: Number(wid) || wifi.Id || 0, name: info.Name ?? '', info, wifi, slides, ownSlides }
  })

  // The zones that this page opens sell this merchant's goods.
  watch(
    () => store.data,
    (shown) => shown && top.value === page && (globalData.merchid = shown.MerchId),
  )
  // The balance changes at the cashier and with a top-up.
  onShow(() => {
    if (!store.data) return
    globalData.merchid = store.data.MerchId
    void store.reload()
  })
  return store
}
