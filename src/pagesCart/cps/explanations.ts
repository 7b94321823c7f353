// How the earn centre explains bosses, employees and wages.
import { showMessage } from '@/components/dialogs'

/**
 * The heading is shown in bold, with the lines below it. They go into HTML as they stand, so a
 * literal "<" or "&" would have to be written as an entity.
 */
type Section = [heading: string, ...lines: string[]]

const invitationRewards = (use: string): Section => [
  '邀请奖励',
  '前5位好友每位奖励10元，之后每位奖励10个绿色积分。',
  use,
]
const upgradeRewards = invitationRewards('工资可用于升级VIP和开通店长权益。')

/**
 * `satisfies` checks the shape but keeps the exact keys, from which `explain` takes its permitted
 * topics.
 */
const explanations = {
  boss: [
    '老板说明',
    [
      '老板任务',
      '1、邀请2位新员工，成为电商团长。',
      '2、再邀请1位伙伴，即可开店。',
      '3、教员工学习新手教程，每天领取积分。',
    ],
    ['工资来源', '1、每有一位员工打工，平台就给老板发放工资。', '2、本月积分达到13万，老板每天可领取工资。'],
    upgradeRewards,
  ],
  employee: [
    '员工说明',
    ['成为老板', '邀请2位伙伴注册，即可成为老板。'],
    [
      '员工收入',
      '1、邀请1位伙伴奖励10元，可将VIP等级从0级升到1级。',
      '2、每天打卡获得积分。',
      '3、每天领取积分，为柚栈生态建设贡献一份力量。',
    ],
    upgradeRewards,
  ],
  becomingBoss: [
    '老板说明',
    ['成为老板', '邀请2位伙伴即可成为老板，再邀请的1位就是您的第一位员工。老板享有浮动工资。'],
    [
      '工资来源',
      '1、每位在柚栈创业的员工，平台每月发放9.88元。',
      '2、本月积分达到13万，老板每天可提取工资。',
      '3、老板通过购物和打卡获得本月积分。',
    ],
    invitationRewards('老板工资可用于开通初级店长和网店。'),
  ],
  claiming: [
    '领取说明',
    ['领取条件', '邀请2位伙伴成为电商团长后，即可领取工资。'],
    [
      '工资来源',
      '寄快递、打车、看电影、购物、线上线下收款、付款码、商家入驻、合伙店长及其商品。',
      '快去邀请好友吧！',
    ],
  ],
} satisfies Record<string, [title: string, ...Section[]]>

/**
 * Splits off the title and turns each further section into one paragraph: a heading with two lines
 * becomes the bold heading and both lines, parted by `<br>`. The message isn't awaited.
 */
export function explain(topic: keyof typeof explanations) {
  const [title, ...sections] = explanations[topic]
  const html = sections
    .map(([heading, ...lines]) => `<p><b>${heading}</b><br>${lines.join('<br>')}</p>`)
    .join('')
  void showMessage({ title, html, button: '我明白了' })
}
