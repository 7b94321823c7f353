// A visit through somebody's share: the server logs it and may answer with a card for a notice.
import type { Visit } from '@/api/articles'
import { showNotice } from '@/phone/notices'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export async function logVisit(visit: Visit) {
  const reply = await postUrl('ArticleInfo/UpMoviesInfo', { UserId: session.user.Id, ...visit })
  if (reply?.Article_Title) {
    showNotice({
      title: reply.Article_Title,
      content: reply.Content || '阅读分享，轻松创建团队！',
      icon: reply.Resp_Img,
      payload: { session_id: '100001', page: reply.Url ?? '', type: 'BenDi', price: 0 },
    })
  }
  return reply
}
