// Fetches the home feed: its content (banners, menu, best sellers), its goods and its live rooms.
import { markRaw, ref, shallowRef, type Component } from 'vue'
import type { LiveRoom } from '@/api/home'
import { afterOpening } from '@/framework/frame'
import { usePagedList } from '@/components/lists/pagedList'
import { answerOf, postUrl, type AnswerOf } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { contentCall, goodsCall } from './homeCalls'

export function useHomeFeed() {
  /** `undefined` until it has loaded. */
  const content = shallowRef<AnswerOf<'Public/UserInfo/GetMiniShouYeInfo'>>()
  const isContentDue = ref(false)
  const rooms = shallowRef<LiveRoom[]>([])
  /** The first screen ends above them, so their code comes with the first rooms. */
  const LiveRooms = shallowRef<Component>()
  const goods = usePagedList(
    undefined,
    (_, PageIndex) => postUrl(...goodsCall(PageIndex)),
    (reply) => reply.ShopGoodsInfo?.map(markRaw),
  )

  async function loadHome() {
    isContentDue.value = true
    const answer = answerOf(await postUrl(...contentCall(session.user.Id)))
    isContentDue.value = false
    if (!answer) return
    content.value = answer
    const offer = answer.TuiSong
    if (!offer) return
    const notice = afterOpening().then(() => import('./offerNotice'))
    void notice.then(({ showOfferNotice }) => showOfferNotice(offer))
  }

  async function getLiveList() {
    const answer = answerOf(await postUrl('Public/UserInfo/getliveinfo', {}))
    const found = answer?.RoomInfo ?? []
    if (found.length) LiveRooms.value ??= (await import('./LiveRooms.vue')).default
    if (answer) rooms.value = found
  }

  return { content, isContentDue, goods, rooms, LiveRooms, loadHome, getLiveList }
}
