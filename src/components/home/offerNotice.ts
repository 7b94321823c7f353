// The notification that the server may send along with the home content.
import type { HomeNotice } from '@/api/home'
import { takesOffers } from '@/rules/noticeKinds'
import { showOwnNotice } from '@/utils/ownNotices'
import { session } from '@/utils/session'

/**
 * Shows nothing without a title or when `takesOffers` turns the user down. An empty text or
 * picture gets its default too, whereas `Session_id` and `Page` get theirs only when undefined.
 */
export function showOfferNotice(offer: HomeNotice | null | undefined) {
  const { Title, Content, Thumb, Session_id = '', Page = '' } = offer ?? {}
  if (!Title || !takesOffers(session.user)) return
  showOwnNotice({
    title: Title,
    content: Content || '阅读分享，轻松创建团队！',
    icon: Thumb || '/static/logo.png',
    payload: { title: Title, type: 'BenDi', price: 0, session_id: Session_id, page: Page },
  })
}
