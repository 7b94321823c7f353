// An offer that the platform tells everybody who opens the home tab and takes such notices.
import type { HomeReply } from '@/flows/homeCalls'
import { showNotice } from '@/phone/notices'
import { session } from '@/utils/session'

/** The kind of notices that it belongs to, among those that the user takes. */
const offers = /5/

export function tellOffer(offer: HomeReply['TuiSong']) {
  const { Title, Content, Thumb, Session_id = '', Page = '' } = offer ?? {}
  if (!Title || !offers.test(session.user.Message)) return
  showNotice({
    title: Title,
    content: Content || '阅读分享，轻松创建团队！',
    icon: Thumb || '/static/logo.png',
    payload: { type: 'BenDi', price: 0, session_id: Session_id, page: Page },
  })
}
