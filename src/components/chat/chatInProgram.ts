// Chatting with somebody in the chat mini program.
import { visitMiniProgram } from '@/components/links/miniProgram'
import { writeQuery } from '@/framework/address'
import { openMiniProgram } from '@/phone/weixin'
import { showNone, showSuccess } from '@/framework/toast'
import { config } from '@/utils/config'

/**
 * The second argument is a pair of toast texts, for success and failure. A missing `ImId` is
 * passed on as an empty `sendId`.
 */
export async function chatInProgram(
  ImId: string | null | undefined,
  [opened, failed] = ['连接队友成功', '连接队友失败'],
) {
  if (openMiniProgram.missing) return showNone(openMiniProgram.missing)
  const path = `pages/chat/index${writeQuery({ sendId: ImId ?? '' })}`
  // Only `missing` brings the failure text; any other outcome is told as success.
  if ((await visitMiniProgram(path, config.ChatMiniProgramOriginalId)) === 'missing') showNone(failed)
  else showSuccess(opened)
}
