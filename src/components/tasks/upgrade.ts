// The "升级" button: the next Vip grade, paid from the two subsidies; then a manager level; then shopping.
import { topManagerLevel, UpgradeFace } from '@/api/levels'
import { topGrade } from '@/api/tasks'
import type { TaskState } from './taskRecord'
import { openDialog } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { canPayGrade, gradePrice, type Tasks } from '@/rules/tasks'
import { submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

type SubsidyWord = '工资' | '收益'

export interface GradeWording {
  /** What the page calls the subsidies in the dialog, and in the toast when they are too low. */
  paidFrom: SubsidyWord
  lacking: SubsidyWord
  adSlot: string
}

const gradeDialog = () => import('./GradeOffer.vue')

export const gradeOf = (record: Tasks) => record.RecommendLevel ?? session.user.RecommendLevel

export const upgradeLabel = (record: Tasks) =>
  gradeOf(record) >= topGrade && (record.MemberLevel ?? session.user.MemberLevel) >= topManagerLevel
    ? '购物'
    : '升级'

async function offerGrade(tasks: TaskState, { paidFrom, lacking, adSlot }: GradeWording) {
  // The server charges for whichever grade comes next, so the price is never shown from an old record.
  if (!(await tasks.reload())) return showNone(tasks.problem)
  const { record } = tasks
  const grade = gradeOf(record) + 1
  if (grade > topGrade) return showNone('您已经获得平台终身分红权限')
  const text = `从您的${paidFrom}中扣除${gradePrice(record)}`
  if (!(await openDialog(gradeDialog, { grade, text, isBoss: !!record.DsIsBoss, adSlot }))) return
  if (!canPayGrade(record)) return showNone(`您的${lacking}不足以升级，请继续努力！`)

  const recover = async () => (await tasks.reload()) && gradeOf(tasks.record) >= grade
  const request = { Type: 1, UserId: session.user.Id } as const
  if (!(await submit('VipGradeInfo/AutoVipSelfMotion', request, { loading: '正在升级中', recover }))) return
  tasks.patch({ RecommendLevel: grade })
  session.patch({ RecommendLevel: grade })
  showNone('升级成功')
  await tasks.reload()
}

export async function upgrade(tasks: TaskState, wording: GradeWording) {
  if (gradeOf(tasks.record) < topGrade) await offerGrade(tasks, wording)
  else if (session.user.MemberLevel < topManagerLevel)
    openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop })
  else openPage('pages/xfshop/index')
}
