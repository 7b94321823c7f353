// A merchant's cashier, for the pages on which a bill is typed.
import { watchEffect } from 'vue'
import { useLoad } from '@/components/base/load'
import { setTitle, usePage } from '@/framework/page'
import { notLoaded, postUrl, recordOf, type ReplyOf } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** The load is "empty" without a merchant. The page takes the cashier's name as its title. */
export function loadCashier(MerchId: number, Type?: number | string) {
  const page = usePage()
  const load = useLoad(
    async (): Promise<ReplyOf<'StoreInfo/GetEntityPayInfo'> | undefined> =>
      MerchId ? postUrl('StoreInfo/GetEntityPayInfo', { MerchId, UserId: session.user.Id, Type }) : {},
    recordOf,
    MerchId ? notLoaded : undefined,
  )
  watchEffect(() => load.data?.Title && setTitle(`${load.data.Title}-收银台`, page))
  return load
}
