// The user's farm state, which keeps the basket count of all farm pages up to date.
import { watch } from 'vue'
import type { Takes } from '@/api'
import { FarmView, type EggFarmState } from '@/api/farm'
import { useLoad, type Load } from '@/components/base/load'
import { onShow } from '@/framework/page'
import { globalData } from '@/utils/globalData'
import { postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

export type StatePath = 'UserInfo/GetChiJiInfo' | 'UserInfo/GetYozShuiInfo'
export type Farm = Load<Partial<EggFarmState>>

/** Runs each time the page comes back to the front, but not when it opens. */
function onReturn(run: () => unknown) {
  let opened = false
  onShow(() => {
    if (opened) void run()
    opened = true
  })
}

/** Loads now and on every return: any other farm page may have moved eggs. */
export function useFarmState(
  request: Omit<Takes<StatePath>, 'UserId'> = { EType: FarmView.home },
  path: StatePath = 'UserInfo/GetChiJiInfo',
): Farm {
  // The water farm's state lacks the figures of the basket, which nobody reads there.
  const call = path as 'UserInfo/GetChiJiInfo'
  const farm = useLoad(() => postUrl(call, { UserId: session.user.Id, ...request }))
  watch(
    () => farm.data,
    (state) => (globalData.eggnum = state?.LinQuNum ?? globalData.eggnum),
    { flush: 'sync' },
  )
  onReturn(farm.reload)
  return farm
}

/** The state for a tap that depends on it; `undefined`, after a toast, when it can't be loaded. */
export async function loadedState(farm: Farm) {
  if (!farm.data) await farm.reload()
  if (!farm.data) showNone(farm.problem)
  return farm.data
}
