// Hands one message to the chat service for each recipient, five a second.
import { ask } from '@/framework/ask'
import { onClose } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { myChatId, sendMessage, type OutgoingMessage } from '@/phone/chat'
import { config } from '@/utils/config'
import type { ChatRecipient } from './kinds'

export type Content = Pick<OutgoingMessage, 'type' | 'body'>

const spacing = 200

/** The points are spent by then, so a send goes on when its page is closed; only the mask ends. */
export function useSendToAll() {
  let closeMask = () => {}
  let closed = false
  onClose(() => {
    closed = true
    closeMask()
  })

  return async function sendToAll(content: Content, recipients: ChatRecipient[]) {
    if (!closed) closeMask = showLoading('正在发送')
    const failures = new Set<string>()

    async function send(recipient: ChatRecipient) {
      const sender = { from_uid: myChatId(), state: 0, appId: config.ChatAppId }
      const failure = await sendMessage({
        ...recipient,
        ...sender,
        ...content,
        client_create_time: Date.now(),
      })
      // One dialog for each reason, however many messages fail for it.
      if (failure === undefined || failures.has(failure)) return
      failures.add(failure)
      void ask(failure || '消息没有发出', { ok: '关闭', cancel: '' })
    }

    const sends = []
    for (const recipient of recipients) {
      await new Promise((resolve) => setTimeout(resolve, spacing))
      sends.push(send(recipient))
    }
    await Promise.all(sends)
    closeMask()
    if (!failures.size && recipients.some(({ group_id }) => group_id)) showNone('发送完毕')
  }
}
