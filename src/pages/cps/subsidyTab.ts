// The state of the subsidy tab: its two records, its task sheet and its shop dialog.
import { ProfileItem } from '@/api/account'
import { TaskView } from '@/api/tasks'
import { usePaidClockIns } from '@/components/tasks/dailyTasks'
import { useShopSetup } from '@/components/tasks/shopSetup'
import { sheetFigures, useTaskSheet } from '@/components/tasks/taskSheet'
import { useMemberRecord, useTaskRecord } from '@/components/tasks/taskRecord'
import { inPoints } from '@/rules/tasks'
import { postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { claims, customers, daily, myShop, selection, serverList, team } from './memberPanels'
import { parcels, partner, scheme, turnRegular } from './servicePanels'
import type { SubsidyPanel, SubsidyTab } from './tab'

/** A new shop lies where its owner lives. */
function placeShop() {
  const { Province: province, City: city, Area: town, Lon, Lat } = session.user
  // Not awaited, so saving the shop doesn't wait for its place. The user's `Area` is sent under
  // the name `town`.
  void postUrl('UserInfo/UpdateUserType', {
    ExtensionCode: session.account.ExtensionCode,
    Type: ProfileItem.shopArea,
    Value: JSON.stringify({ province, city, town, Lon, Lat }),
  })
}

/**
 * Amounts keep two decimals, so 2.5 shows as "2.50"; points are converted by `inPoints` first and
 * then shown without decimals.
 */
const figureStyle = {
  text: (amount: number) => amount.toFixed(2),
  points: (units: number) => inPoints(units).toFixed(0),
  counts: true,
}

export function useSubsidyTab(): SubsidyTab {
  const member = useMemberRecord()
  const tasks = useTaskRecord(TaskView.centre)

  // Both callbacks refer to things that must exist by the time they run, and `tab` is declared
  // only further down. `useTaskSheet` therefore mustn't call the second one straight away, or
  // reading `tab` would throw. The panels need the tab and the tab holds the sheet, and the
  // callback is what breaks this circle.
  const sheet = useTaskSheet<SubsidyPanel>(
    () => sheetFigures(member.record, tasks.record, figureStyle),
    () => ({
      claims: claims(tab),
      myShop: myShop(tab),
      selection: selection(tab),
      customers,
      activities: serverList('活动中心'),
      hotGoods: serverList('爆品推荐'),
      team: team(tab),
      daily: daily(tab),
      videos: { title: '视频补贴', ad: true, rows: () => [] },
      parcels: parcels(tab),
      scheme: scheme(tab),
      turnRegular: turnRegular(tab),
      partner: partner(tab),
    }),
  )

  // Comes after the sheet because cancelling the dialog closes it, and `sheet.close` is read right
  // here.
  const editShop = useShopSetup(member, {
    onSaved() {
      showNone('店铺设置成功')
      placeShop()
    },
    onCancel: sheet.close,
  })

  // The one object that panels, claims and shop actions share, so all of them work on the same two
  // records and the same sheet.
  const tab: SubsidyTab = { member, tasks, sheet, editShop, paidClockIns: usePaidClockIns() }
  return tab
}
