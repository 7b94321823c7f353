// The user's balances and order counts, as the server counts them.
import { ref } from 'vue'
import type { CentreRecord } from '@/api/wallet'
import { defaultMerchId } from '@/api/knownMerchants'
import { latest } from '@/framework/page'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export function useMemberCentre() {
  const centre = ref<Partial<CentreRecord>>()
  const failed = ref(false)

  const read = latest(() =>
    postUrl('ShopInfo/GetShopMembercenter', {
      Type: '1',
      UserId: session.user.Id,
      EType: 2,
      MerchId: defaultMerchId,
    }),
  )

  /** What is known stays on show until the reply is there. False when it fails. */
  async function refresh(): Promise<boolean> {
    const reply = await read()
    if (reply?.Result) centre.value = reply
    failed.value = !reply?.Result
    return !failed.value
  }

  return { centre, failed, refresh }
}
