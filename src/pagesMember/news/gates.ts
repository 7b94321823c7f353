// What the article reader holds back until the user qualifies: the full text, and the member's contact.
import { computed, ref } from 'vue'
import type { ArticleKind, VisitUserInfo } from '@/api/articles'
import { TaskView } from '@/api/tasks'
import { offerTask, taskMerchant } from '@/components/articles/offerTask'
import { offerInterstitial } from '@/components/articles/interstitial'
import { openManagerOffer } from '@/components/articles/openArticle'
import { dial } from '@/components/device/permission'
import { useTaskRecord } from '@/components/tasks/taskRecord'
import { ask, openDialog } from '@/framework/ask'
import { openPage, signInFirst } from '@/framework/navigation'
import { noMultipleClicks, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { openMiniProgram } from '@/phone/weixin'
import { didBothTasks } from '@/rules/articles'
import { earnsSubsidy } from '@/rules/tasks'
import { fz } from '@/utils/clipboard'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { contactOf, mayContact, type Channel } from './articleRules'

/**
 * The dynamic import loads the dialog's code only when it is opened.
 */
const contactDialog = () => import('./ContactDialog.vue')

export function useGates(kind: ArticleKind, referrer: number) {
  const page = usePage()
  const tasks = useTaskRecord(TaskView.other, taskMerchant)
  // Follows the task record, so a reload that brings both tasks as done opens the gates without
  // further steps.
  const unlocked = computed(() => didBothTasks(tasks.record))
  const showsAll = ref(false)

  const offerPacket = noMultipleClicks(async (purpose?: string) => {
    // Nothing is revealed or toasted unless the task was carried out. The final reload isn't
    // awaited, so the text shows at once.
    if (!(await offerTask(tasks, purpose))) return
    showsAll.value = true
    showNone(earnsSubsidy(tasks.record) ? '恭喜您获得补贴' : '恭喜您获得红包积分')
    void tasks.reload()
  })

  /** A user who is no member is greeted with the red packet, once. */
  let greeted = !!openMiniProgram.missing
  // The reload comes first because the conditions after it read the fresh record. The page check
  // comes after the wait, since the user may have opened another page meanwhile. Where
  // `openMiniProgram.missing` is set, `greeted` starts true and the packet isn't offered here.
  async function loadTasks() {
    if (
      !(await tasks.reload()) ||
      greeted ||
      unlocked.value ||
      tasks.record.MemberLevel !== 0 ||
      page !== top.value
    )
      return
    // Set before the wait, so that a second run while the packet is open doesn't offer it again.
    greeted = true
    await offerPacket()
  }
  if (session.signedIn) void loadTasks()
  void offerInterstitial(loadTasks)

  /** `level` is the member level that the article needs. */
  async function readAll(level: number) {
    if (!session.signedIn) return signInFirst()
    if (!session.needMobile(referrer)) return
    const { MemberLevel, LevelInfo } = session.user
    // Either way in is enough: a member level of at least `level`, or the tasks done.
    if (MemberLevel >= level || unlocked.value) return void (showsAll.value = true)
    const name = LevelInfo.findLast(({ Id }) => Id === level)?.LevelName ?? '初级店长'
    const text = `阅读本文需要开通《${name}》，一次开通，终身免费，请点击开通${name}！`
    const title = '温馨提醒'
    if (openMiniProgram.missing) return (await ask(text, { title, ok: `开通${name}` })) && openManagerOffer()
    const byTask = await ask(text, { title, ok: '打卡创业解锁', cancel: `开通${name}` })
    // Only an explicit `false`, the cancel button, leads to the paid offer. An answer that is
    // neither true nor false does nothing.
    if (byTask === false) openManagerOffer()
    else if (byTask && (await tasks.ready())) await offerPacket('阅读全文')
  }

  async function contact(channel: Channel, card: Partial<VisitUserInfo>) {
    // Computed, so the open dialog changes its texts when `unlocked` changes. The values are read
    // again after it closes, for the same reason.
    const shown = computed(() => contactOf(channel, card, kind, unlocked.value))
    if (!(await openDialog(contactDialog, { texts: () => shown.value }))) return
    const { value, text } = shown.value
    if (!session.signedIn) signInFirst()
    else if (!session.user.Mobile) {
      showNone('请先绑定您的手机号')
      openPage('pagesMember/member/setMobile')
    } else if (!unlocked.value && !mayContact(channel, session.user)) openManagerOffer()
    else if (!value) showNone(text)
    else await (channel === 'phone' ? dial(value) : fz(value, '微信号码复制成功'))
  }

  return { showsAll, readAll, contact }
}
