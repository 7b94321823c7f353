// What an invited person reads about the selling team.
import type { SellingRewards } from '@/api/invitations'
import { amountText, times } from '@/rules/money'

/**
 * A missing or non-numeric fraction counts as 0, so the text can't show NaN. A fraction of 0.05 is
 * multiplied to 5 and reads 5%.
 */
const percent = (fraction?: number) => `${amountText(times(Number(fraction) || 0, 100))}%`

/**
 * Any reward may be absent: minutes that are null or undefined read as 0.
 */
export function commissionLines(rewards: Partial<SellingRewards>): string[] {
  const { PaymenTime, PaymenPrice, TimeOut, NoTimeOutPrice } = rewards
  const forSpeed = (unit: string) =>
    `${PaymenTime ?? 0}分钟内支付奖励${amountText(PaymenPrice)}${unit}，` +
    `${TimeOut ?? 0}分钟内上架销售奖励${amountText(NoTimeOutPrice)}${unit}`
  return [
    '1、绑定手机号，注册成为柚栈带货店长',
    `2、邀请伙伴可获得直推现金奖励${percent(rewards.Commission)}`,
    `3、非V9会员${forSpeed('成长点')}`,
    `4、V9会员${forSpeed('消费金')}`,
    `5、商品加量上架后获得${percent(rewards.CostPrice)}销售奖励`,
  ]
}

export const cautions = [
  '1、加入秒杀带货需保证法定年龄满18周岁-75周岁之间',
  '2、秒杀带货有一定的经济能力者参与，秒杀商品不支持退货及退款，不得违规宣传包括擅自以官方名义宣传、发布不实信息，不得煽动其他成员参与秒杀带货从事不合规合法行为、其最终解释权归柚栈所有。',
  '3、加入秒杀带货时需阅读秒杀支付协议和代售协议、店长经营规范',
  '4、秒杀带货是柚栈推出的一款新开微商带货销售系统，参与秒杀推广即可轻松成就您的事业！',
]

export const welcome = {
  title: '恭喜成为带货达人',
  button: '关注公众号进入秒杀带货',
  text: [
    '每天可带货0.5-1件商品',
    '每天带货利润25-72元',
    '一次邀请终身锁定带货伙伴',
    '带货达人新人补贴10元',
    '关注公众号下载带货应用工具',
    '更多福利请关注公众号：柚栈',
  ].join('\n'),
}
