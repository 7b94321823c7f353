// Chat and push notices of the signed-in user. Nothing on the first screen needs their code.
import { countUnread } from '@/components/chat/unread'
import { listen } from '@/framework/events'
import { nextTurn } from '@/framework/frame'
import { readStore } from '@/framework/store'
import { signInChat, signOutChat } from '@/phone/chat'
import { clearNotices } from '@/phone/notices'
import { config } from '@/utils/config'
import { startPush } from '@/utils/push'
import { session } from '@/utils/session'

listen('userLeft', () => {
  signOutChat()
  clearNotices()
})

/** Each in a frame of its own, as long as it `isWanted`. */
export async function startServices(isWanted: () => boolean) {
  const record = readStore(config.ImToken)
  if (record) {
    const { NickName, Avatar } = session.user
    void signInChat(record, { nickname: NickName, avatar: Avatar }).then(countUnread)
  }
  await nextTurn()
  if (isWanted()) void startPush(session.user)
}
