// What the panels and actions of the subsidy tab work with.
import { OfferListType } from '@/api/home'
import type { CommonPanel, TaskPage } from '@/components/tasks/taskSheet'
import { visitMiniProgram } from '@/components/links/miniProgram'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export type SubsidyPanel = CommonPanel | 'turnRegular' | 'partner'
export type SubsidyTab = TaskPage<SubsidyPanel>

export const offerList = (cid: number) => ({
  cid,
  BType: OfferListType.offers,
  UserId: session.user.Id,
  ExtensionCode: session.account.ExtensionCode,
})

/** Opens the platform's mini program and says what the user has finished there. */
export const visitProgram = async (tab: SubsidyTab, path: string) =>
  endVisit(tab, await visitMiniProgram(path))

/** `outcome`: what a mini program has handed back. */
export function endVisit({ sheet }: SubsidyTab, outcome: unknown) {
  if (outcome === 'psuccess') showNone('小程序打卡成功')
  if (outcome !== 'wxpsuccess') return
  showNone('微信支付成功')
  sheet.close()
}
