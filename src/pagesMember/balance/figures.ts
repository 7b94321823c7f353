// The four pages that each show one subsidy or points balance.
import type { Component } from 'vue'
import CoinIcon from '~icons/ri/money-cny-circle-fill'
import GiftIcon from '~icons/ri/gift-fill'
import LeafIcon from '~icons/ri/leaf-fill'
import RocketIcon from '~icons/ri/rocket-2-fill'
import { LedgerKind, type Subsidies } from '@/api/wallet'
import type { Target } from '@/framework/query'
import { dailyRelease } from '@/rules/tasks'

/**
 * What one page needs to draw its balance. `heading` is a function because some headings contain
 * numbers, and it must cope with balances that are still unknown; only `RecommendLevel` is
 * required.
 */
export interface SubsidyFigure {
  name: string
  icon: Component
  field: keyof Subsidies
  heading: (known: Partial<Subsidies> & { RecommendLevel: number }) => string
  left: [text: string, target: Target]
  claim: string
  ledger: LedgerKind
}

/**
 * The condition serves twice, as the beginning of the link's text and as the query of the news
 * list, so a changed wording also changes what the list is asked for.
 */
const help = (condition: string): SubsidyFigure['left'] => [
  `${condition}帮助`,
  ['pagesMember/news/list', { condition }],
]

/**
 * `satisfies` checks each entry but keeps the exact keys in the type, so a misspelt page name is a
 * type error.
 */
export const figures = {
  startUpSubsidy: {
    name: '创业补贴',
    icon: RocketIcon,
    field: 'ShareReward',
    // At level 0 nothing is released, and the heading ends after the unit. Above it, the daily
    // amount follows, such as 20元.
    heading: ({ RecommendLevel }) =>
      `创业补贴（个）${RecommendLevel > 0 ? `- 每天释放领取${dailyRelease(RecommendLevel)}元消费金` : ''}`,
    left: help('创业补贴'),
    claim: '领取消费金',
    ledger: LedgerKind.startUpSubsidy,
  },
  consumptionSubsidy: {
    name: '消费补贴',
    icon: GiftIcon,
    field: 'SDevote_integral',
    // Shows 0 until the month's figure is known.
    heading: ({ XDevote_integral }) => `消费补贴（个）- 本月消费补贴：${XDevote_integral ?? 0}个`,
    left: help('消费补贴'),
    claim: '领取消费收益',
    ledger: LedgerKind.consumptionSubsidy,
  },
  funds: {
    name: '消费金',
    icon: CoinIcon,
    field: 'Frozen_balance',
    heading: () => '消费金（元）- 可以在平台复购大礼包及生活用品',
    left: ['购买大礼包', ['pagesNewShop/index/index']],
    claim: '领取消费金',
    ledger: LedgerKind.funds,
  },
  greenPoints: {
    name: '绿色积分',
    icon: LeafIcon,
    field: 'Join_balance',
    heading: () => '绿色积分（个）- 消费多少元，可以领取多少个绿色积分',
    left: help('绿色积分'),
    claim: '领取消费金',
    ledger: LedgerKind.greenPoints,
  },
} satisfies Record<string, SubsidyFigure>
