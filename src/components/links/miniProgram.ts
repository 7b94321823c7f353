// Opening WeChat mini programs. Only the caller gets the result when the user returns.
import { writeQuery } from '@/framework/address'
import { openPage } from '@/framework/navigation'
import type { QueryOf } from '@/framework/query'
import type { Route } from '@/framework/routes'
import { openMiniProgram, openProgramPage } from '@/phone/weixin'
import { config } from '@/utils/config'

type ProgramAnswer = Awaited<ReturnType<typeof openMiniProgram>>

/** `path` is a page of the program; `program` defaults to the platform's own. */
export const visitMiniProgram = (path = '', program = config.MiniProgramOriginalId): Promise<ProgramAnswer> =>
  openMiniProgram(program, path)

/** A page that the platform's mini program and the app both have: here it opens where the program can't. */
export async function visitPage<R extends Route>(route: R, query: NoInfer<QueryOf<R>> = {}): Promise<void> {
  const answer = await openProgramPage(`/${route}${writeQuery(query)}`)
  if (answer === 'missing') openPage(route, query)
}

/** The page that asks the user to follow the official account. */
export const followAccount = () => visitPage('pagesMember/index/pubsubscribe')
