// The "升级" button: the next Vip grade, paid from the two subsidies; then a manager level; then shopping.
import { topManagerLevel, UpgradeFace } from '@/api/levels'
import { topGrade } from '@/api/tasks'
import { useSendOnce } from '@/components/base/sendOnce'
import type { TaskState } from './taskRecord'
import { openDialog } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { canPayGrade, gradePrice, type Tasks } from '@/rules/tasks'
import { postUrl } from '@/utils/httpClient'
import { showLoading, showNone } from '@/framework/toast'
import { session } from '@/utils/session'

type SubsidyWord = '工资' | '收益'

export interface GradeWording {
  /** What the page calls the subsidies in the dialog, and in the toast when they are too low. */
  paidFrom: SubsidyWord
  lacking: SubsidyWord
  adSlot: string
}

const gradeDialog = () => import('./GradeOffer.vue')
const loading = '正在升级中'

export const gradeOf = (record: Tasks) => record.RecommendLevel ?? session.user.RecommendLevel

export const upgradeLabel = (record: Tasks) =>
  gradeOf(record) >= topGrade && (record.MemberLevel ?? session.user.MemberLevel) >= topManagerLevel
    ? '购物'
    : '升级'

/** The returned function is the button's tap; call it under `noMultipleClicks`. */
export function useUpgrade(tasks: TaskState, { paidFrom, lacking, adSlot }: GradeWording) {
  // The server charges for whichever grade comes next, so a second request would pay for a second grade.
  const once = useSendOnce({
    key: 'grade',
    verb: '升级',
    loading,
    name: (grade: number) => `Vip.${grade}`,
    outcomes: ['已经完成', '没有扣款'],
    async records(grade, before?: number[]) {
      // Before the sending the record has just been loaded.
      if (before && !(await tasks.reload())) return undefined
      return gradeOf(tasks.record) >= grade ? [grade] : []
    },
    lookAgain: () => session.patch({ RecommendLevel: gradeOf(tasks.record) }),
  })
  // The page may have been reloaded before an answer came.
  void once.findOut()

  function finish(grade: number) {
    // After a lost answer, another phone may have gone further.
    const RecommendLevel = Math.max(grade, gradeOf(tasks.record))
    tasks.patch({ RecommendLevel })
    session.patch({ RecommendLevel })
    showNone('升级成功')
    return tasks.reload()
  }

  async function offerGrade() {
    // The server charges for whichever grade comes next, so the price is never shown from an old record.
    if (!(await tasks.reload())) return showNone(tasks.problem)
    const { record } = tasks
    const grade = gradeOf(record) + 1
    if (grade > topGrade) return showNone('您已经获得平台终身分红权限')
    const text = `从您的${paidFrom}中扣除${gradePrice(record)}`
    if (!(await openDialog(gradeDialog, { grade, text, isBoss: !!record.DsIsBoss, adSlot }))) return
    if (!canPayGrade(record)) return showNone(`您的${lacking}不足以升级，请继续努力！`)

    // Another phone may have taken this grade meanwhile, and the next one costs more.
    const close = showLoading(loading)
    const isUpToDate = await tasks.reload()
    close()
    if (!isUpToDate) return showNone(tasks.problem)
    const held = gradeOf(tasks.record)
    if (held >= grade) return showNone(`您已经是Vip.${held}，请核对后再升级`)
    const request = { Type: 1, UserId: session.user.Id } as const
    if (await once.send(grade, () => postUrl('VipGradeInfo/AutoVipSelfMotion', request))) await finish(grade)
  }

  return async () => {
    if (once.unanswered) {
      const found = await once.findOut()
      if (found) await finish(found.Id!)
    } else if (gradeOf(tasks.record) < topGrade) await offerGrade()
    else if (session.user.MemberLevel < topManagerLevel)
      openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop })
    else openPage('pages/xfshop/index')
  }
}
