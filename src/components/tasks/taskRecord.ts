// The two records of the task pages: the user's day, and the user's shop and team.
import { reactive, shallowRef, watch } from 'vue'
import { TaskView, type MemberRecord } from '@/api/tasks'
import type { Tasks } from '@/rules/tasks'
import { answerOf, hasPayload, postUrl, problemText, type Reply } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { showOwnNotice } from '@/utils/ownNotices'
import { session } from '@/utils/session'

/** `record` is empty until the first reply; a failed load keeps it, and a late reply is dropped. */
function useKeptRecord<Fields extends object>(request: () => Promise<(Reply & Fields) | undefined>) {
  const record = shallowRef<Partial<Fields>>({})
  const loaded = shallowRef(false)
  const problem = shallowRef('')
  let newest = Promise.resolve(false)

  /** True when the record is up to date. */
  function reload(): Promise<boolean> {
    const mine: Promise<boolean> = request().then((reply) => {
      if (mine !== newest) return newest
      const answer = answerOf(reply)
      const arrived = !!answer && hasPayload(answer)
      problem.value = arrived ? '' : problemText(reply)
      if (arrived) [record.value, loaded.value] = [answer, true]
      return arrived
    })
    return (newest = mine)
  }

  /** For a tap that depends on the record: false, after a toast, when there is none. */
  async function ready(): Promise<boolean> {
    if (!loaded.value && !(await reload())) showNone(problem.value)
    return loaded.value
  }

  /** Changes fields that the server has confirmed. */
  const patch = (fields: Partial<Fields>) => void (record.value = { ...record.value, ...fields })

  return reactive({ record, loaded, problem, reload, ready, patch })
}

export type TaskState = ReturnType<typeof useTaskRecord>
export type MemberState = ReturnType<typeof useMemberRecord>

/** The page calls `reload`, mostly from `onShow`. */
export const useTaskRecord = (EType: TaskView, MerchId?: number) =>
  useKeptRecord<Tasks>(() =>
    postUrl('UserInfo/GetTaskInfo', {
      UserId: session.user.Id,
      EType,
      MerchId,
      IsApp: EType === TaskView.centre || undefined,
    }),
  )

export const useMemberRecord = () =>
  useKeptRecord<Partial<MemberRecord>>(() =>
    postUrl('Public/UserInfo/GetYaoQing', { Id: 1, UserId: session.user.Id }),
  )

/** The kind of these notices in the user's `Message`. */
const taskNotices = '5'

/** Posts each new notice that the server sends along with the task record, if the user accepts it. */
export const useTaskNotices = (tasks: TaskState) =>
  watch(
    () => JSON.stringify(tasks.record.TuiSong),
    () => postNotice(tasks.record),
  )

function postNotice({ TuiSong }: Tasks) {
  if (!TuiSong || !session.user.Message.includes(taskNotices)) return
  const title = TuiSong.Title ?? ''
  showOwnNotice({
    title,
    content: TuiSong.Content || '阅读分享，轻松创建团队！',
    icon: TuiSong.Thumb || '/static/logo.png',
    payload: {
      title,
      type: 'BenDi',
      price: 0,
      session_id: TuiSong.Session_id ?? '',
      page: TuiSong.Page ?? '',
    },
  })
}
