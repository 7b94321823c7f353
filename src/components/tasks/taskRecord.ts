// The two records of the task pages: the user's day, and the user's shop and team.
import { reactive, shallowRef, watch } from 'vue'
import { TaskView, type MemberRecord } from '@/api/tasks'
import { takesOffers } from '@/rules/noticeKinds'
import { halfDayOf, type Tasks } from '@/rules/tasks'
import { answerOf, postUrl, problemText, serverNow, type Reply, type Settled } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { showOwnNotice } from '@/utils/ownNotices'
import { session } from '@/utils/session'

/** `record` is empty until the first reply; a failed load keeps it, and a late reply is dropped. */
function useKeptRecord<Fields extends object>(request: () => Promise<Settled<Reply & Fields>>) {
  const record = shallowRef<Partial<Fields>>({})
  const loaded = shallowRef(false)
  const problem = shallowRef('')
  /** When the record was loaded: what was used up then is open again in the next half day. */
  let halfDay = ''
  let newest = Promise.resolve(false)

  /** True when the record is up to date. */
  function reload(): Promise<boolean> {
    const mine: Promise<boolean> = request().then((reply) => {
      if (mine !== newest) return newest
      const answer = answerOf(reply)
      problem.value = answer ? '' : problemText(reply)
      if (!answer) return false
      record.value = answer
      loaded.value = true
      halfDay = halfDayOf(serverNow())
      return true
    })
    return (newest = mine)
  }

  /** For a tap that depends on the record: false, after a toast, when there is none of this half day. */
  async function ready(): Promise<boolean> {
    const isReady = halfDay === halfDayOf(serverNow()) || (await reload())
    if (!isReady) showNone(problem.value)
    return isReady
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

/** Posts each new notice that the server sends along with the task record, if the user accepts it. */
export const useTaskNotices = (tasks: TaskState) =>
  watch(
    () => JSON.stringify(tasks.record.TuiSong),
    () => postNotice(tasks.record),
  )

function postNotice({ TuiSong }: Tasks) {
  if (!TuiSong || !takesOffers(session.user)) return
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
