// Sending the user to a mini program: who sent him gets the answer when he is back, nobody else.
import { openMiniProgram } from '@/phone/weixin'
import { config } from '@/utils/config'

type ProgramAnswer = Awaited<ReturnType<typeof openMiniProgram>>

/** `path` is a page of the program; without `program` it is the platform's own one. */
export const visitMiniProgram = (path = '', program = config.MiniProgramOriginalId): Promise<ProgramAnswer> =>
  openMiniProgram(program, path)

/** The official account: its page in the own program asks to follow it. */
export const followAccount = () => visitMiniProgram('/pagesMember/index/pubsubscribe')
