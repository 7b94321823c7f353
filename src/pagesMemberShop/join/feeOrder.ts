// The order for the yearly merchant fee, which names the applicant's inviter.
import { defaultMerchId } from '@/api/knownMerchants'
import { merchantFee } from '@/api/onboarding'
import { orderNumber } from '@/components/checkout/newOrder'
import { memberKey } from '@/rules/member'
import { inviteCode } from '@/rules/inviteCode'
import { answerOf, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** `invitation` is a code, a mobile or empty; `AgentId` stands in when the server finds nobody under it. */
export async function createFeeOrder(invitation: string, AgentId: number): Promise<string | undefined> {
  const key = memberKey(invitation)
  if (invitation && !key) return void showNone('请输入正确邀请号码')
  const UserId = session.user.Id
  const loading = '正在下单'
  const bound =
    key &&
    (await postUrl(
      'UserInfo/GetJoinUserInfo',
      { UserId, ExtensionCode: '', Mobile: '', ...key, MerchId: defaultMerchId },
      { loading },
    ))
  if (key && !bound) return undefined
  const reply = await postUrl(
    'VipGradeInfo/BaoJoinSelfMotion',
    {
      SMobile: invitation,
      MerchId: answerOf(bound)?.Id || AgentId,
      IsJoin: 1,
      GoodsId: merchantFee.GoodsId,
      BMobile: inviteCode(UserId),
    },
    { loading },
  )
  return orderNumber(reply, 'OrderSn')
}
