// An administrator takes an article off the lists of its kind.
import type { ContentKind } from '@/api/articles'
import { emit } from '@/framework/page'
import { submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export async function deleteArticle(
  Type: ContentKind,
  article: { IdList: string } | { Article_Unique: string },
) {
  if (await submit('ArticleInfo/DeleteArticleListInfo', { Type, UserId: session.user.Id, ...article }))
    showNone('删除成功')
  emit('articleChanged', true)
}
