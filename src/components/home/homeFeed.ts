// Fetches the home feed: its content (banners, menu, best sellers), its goods and its live rooms.
import { markRaw, shallowRef } from 'vue'
import type { LiveRoom } from '@/api/home'
import { usePagedList } from '@/components/lists/pagedList'
import { postUrl, type ReplyOf } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { contentCall, goodsCall } from './homeCalls'
import { showOfferNotice } from './offerNotice'

export function useHomeFeed() {
  /** `undefined` until it has loaded. */
  const content = shallowRef<ReplyOf<'Public/UserInfo/GetMiniShouYeInfo'>>()
  const rooms = shallowRef<LiveRoom[]>([])
  const goods = usePagedList(
    undefined,
    (_, PageIndex) => postUrl(...goodsCall(PageIndex)),
    (reply) => reply.ShopGoodsInfo?.map(markRaw),
  )

  async function loadHome() {
    const reply = await postUrl(...contentCall(session.user.Id))
    if (!reply?.MiniNavInfo && !reply?.SlideInfo) return
    content.value = reply
    showOfferNotice(reply.TuiSong)
  }

  async function getLiveList() {
    const reply = await postUrl('Public/UserInfo/getliveinfo', {})
    if (reply) rooms.value = reply.RoomInfo ?? []
  }

  return { content, goods, rooms, loadHome, getLiveList }
}
