// A visit through somebody's share: the server notes it and may answer with a card for a notice.
import { showNotice } from '@/phone/notices'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface Visit {
  /** 1 to 3 articles, 4 an imported article, 5 the parcel page, 6 goods, 7 the download page. */
  Type: number
  /** The sharer. */
  ShareId: number
  Id?: number
  Article_Unique?: string
}

type VisitReply = Reply & {
  Article_Title?: string
  Resp_Img?: string
  Content?: string
  Url?: string
  ImUid?: string
  Id?: number
}

export async function logVisit(visit: Visit): Promise<VisitReply | undefined> {
  const reply = await postUrl<VisitReply>('ArticleInfo/UpMoviesInfo', { UserId: session.user.Id, ...visit })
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
