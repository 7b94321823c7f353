// Opening WeChat mini programs. Only the caller gets the result when the user returns.
import { openMiniProgram } from '@/phone/weixin'
import { config } from '@/utils/config'

type ProgramAnswer = Awaited<ReturnType<typeof openMiniProgram>>

/** `path` is a page of the program; `program` defaults to the platform's own. */
export const visitMiniProgram = (path = '', program = config.MiniProgramOriginalId): Promise<ProgramAnswer> =>
  openMiniProgram(program, path)

/** Opens the mini program's page that asks the user to follow the official account. */
export const followAccount = () => visitMiniProgram('/pagesMember/index/pubsubscribe')
