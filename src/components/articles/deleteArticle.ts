// An administrator takes an article off the lists of its kind.
import type { ContentKind } from '@/api/articles'
import { showNone, submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

export async function deleteArticle(
  Type: ContentKind,
  article: { IdList: string } | { Article_Unique: string },
) {
  if (await submit('ArticleInfo/DeleteArticleListInfo', { Type, UserId: session.user.Id, ...article }))
    showNone('删除成功')
}
