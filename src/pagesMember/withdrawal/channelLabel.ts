import { PayoutChannel } from '@/api/withdrawals'
import { channelNames } from '@/rules/payout'

/** "支付宝提现" */
export const channelLabel = (channel: PayoutChannel) =>
  channel === PayoutChannel.personal ? '我的余额' : `${channelNames[channel]}提现`
