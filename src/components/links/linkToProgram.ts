import { UrlLinkKind } from '@/api/teams'
import { showError } from '@/framework/toast'
import { answerOf, postUrl } from '@/utils/httpClient'

/** The link that opens a page of the mini program. Empty after a failure's toast. */
export async function linkToProgram(page: { path: string; query: string }, loading: string): Promise<string> {
  const request = { Type: '2', leix: UrlLinkKind.withQuery, ...page } as const
  const answer = answerOf(await postUrl('WeChatWeb/GetUrlLink', request, { loading, quiet: true }))
  const link = answer?.openlink ?? ''
  if (!link) showError('链接获取失败')
  return link
}
