// A merchant's cashier, for the pages on which a bill is typed.
import { watchEffect } from 'vue'
import { useLoad } from '@/components/base/load'
import { setTitle, usePage } from '@/framework/page'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** The load is "empty" without a merchant. The page takes the cashier's name as its title. */
export function loadCashier(MerchId: number, Type?: number | string) {
  const page = usePage()
  const load = useLoad(async () =>
    MerchId ? postUrl('StoreInfo/GetEntityPayInfo', { MerchId, UserId: session.user.Id, Type }) : null,
  )
  watchEffect(() => load.data?.Title && setTitle(`${load.data.Title}-收银台`, page))
  return load
}
