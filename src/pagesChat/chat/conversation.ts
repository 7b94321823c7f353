// One conversation: its history, and the user's messages that are still being sent.
import { computed, reactive, ref } from 'vue'
import { every, keep, noMultipleClicks, onShow } from '@/framework/page'
import { readChat, sendMessage, type ChatReplies, type StoredMessage } from '@/phone/chat'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export interface ChatLine extends Pick<
  StoredMessage,
  'type' | 'body' | 'from_uid' | 'create_time' | 'client_create_time'
> {
  /** Set on the user's own message until it appears in the history. */
  state?: 'sending' | 'sent' | 'failed'
  /** Uploads a picture and resolves with its address. */
  upload?: () => Promise<string | undefined>
}

/** By user and conversation; failed messages are still there when the user comes back. */
const drafts = reactive<Record<string, ChatLine[]>>({})

export function useConversation(id: string) {
  const talk = ref<ChatReplies['read']>()
  const failed = ref(false)
  const place = `${session.user.Id} ${id}`
  const own = computed({
    get: () => drafts[place] ?? [],
    set: (lines) => (drafts[place] = lines),
  })

  // A picture that wasn't uploaded doesn't outlast the app.
  keep(
    'unsent',
    () => own.value.filter(({ state, upload }) => state !== 'sent' && !upload),
    (kept) => {
      if (!own.value.length) own.value = kept.map((line) => ({ ...line, state: 'failed' }))
    },
  )

  const refresh = noMultipleClicks(async () => {
    const reply = await readChat(id)
    failed.value = !reply && !talk.value
    if (!reply) return
    talk.value = reply
    const arrived = new Set(reply.messages.map((message) => message.client_create_time))
    own.value = own.value.filter((line) => !arrived.has(line.client_create_time))
  })
  onShow(refresh)
  every(3000, refresh)

  /** Safe to repeat: the service ignores a second message with the same `client_create_time`. */
  async function deliver(line: ChatLine) {
    if (line.state === 'sent') return
    line.state = 'sending'
    if (line.upload) {
      const address = await line.upload()
      if (!address) return void (line.state = 'failed')
      Object.assign(line, { body: address, upload: undefined })
    }
    const { type, body, client_create_time } = line
    const { conversation_id = '', group_id = '', user_id: to_uid = '' } = talk.value?.chat ?? {}
    const message = { type, body, client_create_time, conversation_id, group_id, to_uid }
    const problem = await sendMessage(message)
    line.state = problem === undefined ? 'sent' : 'failed'
    if (problem === undefined) void refresh()
    else showNone(problem || '发送失败，请重试')
  }

  function send(type: string, body: unknown, upload?: ChatLine['upload']) {
    const now = Math.max(Date.now(), (own.value.at(-1)?.client_create_time ?? 0) + 1)
    const from_uid = session.user.ImUid
    own.value = [
      ...own.value,
      { type, body, from_uid, create_time: now, client_create_time: now, state: 'sending', upload },
    ]
    void deliver(own.value.at(-1)!)
  }

  return reactive({
    chat: computed(() => talk.value?.chat),
    people: computed(() => talk.value?.people ?? []),
    lines: computed<ChatLine[]>(() => [...(talk.value?.messages ?? []), ...own.value]),
    failed,
    refresh,
    send,
    sendAgain: deliver,
  })
}
