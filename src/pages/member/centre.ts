// The user's balances and order counts, as the server counts them.
import { ref } from 'vue'
import type { CentreRecord } from '@/api/wallet'
import { defaultMerchId } from '@/api/knownMerchants'
import { latest } from '@/framework/page'
import { answerOf, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export function useMemberCentre() {
  const centre = ref<Partial<CentreRecord>>()
  const failed = ref(false)

  const read = latest(async () => ({
    reply: await postUrl('ShopInfo/GetShopMembercenter', {
      Type: '1',
      UserId: session.user.Id,
      EType: 2,
      MerchId: defaultMerchId,
    }),
  }))

  /** What is known stays on show until the reply is there. False when it fails. */
  async function refresh(): Promise<boolean> {
    const newest = await read()
    if (!newest) return true // a later one is under way
    const answer = answerOf(newest.reply)
    centre.value = answer ?? centre.value
    failed.value = !answer
    return !!answer
  }

  return { centre, failed, refresh }
}
