// A visit through somebody's share: the server logs it and may answer with a card for a notice.
import type { Visit } from '@/api/articles'
import { answerOf, postUrl } from '@/utils/httpClient'
import { showOwnNotice } from '@/utils/ownNotices'
import { session } from '@/utils/session'

export async function logVisit(visit: Visit) {
  const answer = answerOf(await postUrl('ArticleInfo/UpMoviesInfo', { UserId: session.user.Id, ...visit }))
  if (answer) announceCard(answer)
  return answer
}

/** Shows a reply's card, if it has one, as a local notice that opens its `Url`. */
export function announceCard(
  card: Partial<Record<'Article_Title' | 'Content' | 'Resp_Img' | 'Url', string>>,
) {
  if (!card.Article_Title) return
  showOwnNotice({
    title: card.Article_Title,
    content: card.Content || '阅读分享，轻松创建团队！',
    icon: card.Resp_Img,
    payload: {
      title: card.Article_Title,
      session_id: '100001',
      page: card.Url ?? '',
      type: 'BenDi',
      price: 0,
    },
  })
}
