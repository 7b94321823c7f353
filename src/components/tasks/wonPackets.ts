// The red packets that the subsidy tab and the earn centre show for a sign-in and a clock-in.
import type { Credited } from './reward'
import { amountText } from '@/rules/money'
import { earnsSubsidy, inPoints, shownReward, type Tasks } from '@/rules/tasks'
import { showRedPacket } from '../dialogs'

export const showSignInPacket = ({ Join_balance }: Tasks) =>
  showRedPacket({ title: '恭喜您获得绿色积分', amount: 1, note: `当前绿色积分：${amountText(Join_balance)}` })

/** The amount is in the unit that held `before` the video, which may have completed the month's points. */
export function showClockInPacket({ Coin }: Credited, before: Tasks, now: Tasks) {
  const [title, note] = earnsSubsidy(before)
    ? ['恭喜您获得消费补贴', '消费补贴已添加到老板工资中']
    : ['恭喜您获得本月积分', `当前本月积分数量：${inPoints(now.XDevote_integral)}个`]
  return showRedPacket({ title, amount: shownReward(Coin ?? 0, before), note })
}
