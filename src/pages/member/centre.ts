// The user's balances and order counts, as the server counts them.
import { ref } from 'vue'
import { latest } from '@/framework/page'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface MemberCentre extends Reply {
  UnPay: number
  UnSend: number
  UnReceived: number
  Exchange: number

  Join_balance: number
  ShareReward: number
  SDevote_integral: number
  Frozen_balance: number
  Credit_balance: number

  IsJoin: boolean
  IsBoss: boolean
  JoinLevel: number
  MemberLevel: number
  LevelName: string
}

export function useMemberCentre() {
  const centre = ref<MemberCentre>()
  const failed = ref(false)

  /** The platform's own shop. */
  const MerchId = 3
  const read = latest(() =>
    postUrl<MemberCentre>('ShopInfo/GetShopMembercenter', {
      Type: '1',
      UserId: session.user.Id,
      EType: 2,
      MerchId,
    }),
  )

  /** Reads both records again; what is known stays until they are there. False: one didn't come. */
  async function refresh(): Promise<boolean> {
    const [known, reply] = await Promise.all([session.refresh(), read()])
    if (reply?.Result) centre.value = reply
    failed.value = !reply?.Result
    return known && !failed.value
  }

  return { centre, failed, refresh }
}
