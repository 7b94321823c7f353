// An offer that the platform tells everybody who opens the home tab and takes such notices.
import { showNotice } from '@/phone/notices'
import { session } from '@/utils/session'

export interface Offer {
  Title?: string
  Content?: string
  Thumb?: string
  /** How its page opens. */
  Session_id?: string
  Page?: string
}

/** The kind of notices that it belongs to, among those that the user takes. */
const offers = /5/

export function tellOffer({ Title, Content, Thumb, Session_id = '', Page = '' }: Offer = {}) {
  if (!Title || !offers.test(session.user.Message)) return
  showNotice({
    title: Title,
    content: Content || '阅读分享，轻松创建团队！',
    icon: Thumb || '/static/logo.png',
    payload: { type: 'BenDi', price: 0, session_id: Session_id, page: Page },
  })
}
