// The user's member code: renewed every minute, and watched until a merchant has used it.
import { PayCodeState } from '@/api/cashier'
import { useLoad } from '@/components/base/load'
import { openPage } from '@/framework/navigation'
import { onceInFront } from '@/framework/onceInFront'
import { every, noMultipleClicks, onPullDown, onShow } from '@/framework/page'
import { answerOf, notLoaded, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

const renewEvery = 60_000
const askEvery = 3000

export function useMemberCode(mid: number) {
  /** Renewals follow the merchant that the server names. */
  let MerchId = mid
  const openSuccess = onceInFront((oid?: string) => openPage('pagesCart/pay/paysuccess', { oid }, 'replace'))
  const UserId = session.user.Id
  const code = useLoad(
    () => postUrl('PayInfo/PayObtain', { UserId, MerchId }),
    (reply) => (reply.PaymentCode ? reply : undefined),
    notLoaded,
  )

  /** Once the code has paid a bill, the page gives way to the success page. */
  async function isUsed(): Promise<boolean> {
    const state = code.data && answerOf(await postUrl('PayInfo/PayGain', { UserId }))
    MerchId = state?.MerchId ?? MerchId
    if (state?.CodeSuccess !== PayCodeState.used) return false
    openSuccess(state.OrderSn)
    return true
  }

  /** The server reports only on the newest code, so it is asked about the old one first. */
  const renew = noMultipleClicks(async () => {
    if (code.state !== 'loading' && !(await isUsed())) await code.reload()
  })
  const watchCode = noMultipleClicks(isUsed)

  every(askEvery, () => void watchCode())
  every(renewEvery, () => void renew())
  // A covered page doesn't renew its code.
  onShow(renew)
  onPullDown(renew)

  return { code, renew }
}
