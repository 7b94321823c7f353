// The five tier lists as the cashier settings show them, and what a new step has to meet.
import type { RateTier, TierList } from '@/api/cashier'
import type { Check } from '@/rules/checks'
import { add, amountText, percentOf } from '@/rules/money'
import { readAmount } from '@/rules/typedAmount'
import { rateOf } from '@/rules/rateTiers'

type Field = [label: string, placeholder: string]

interface TierTexts {
  title: string
  threshold: Field
  rate: Field
  note: string
  /** How the toast for a low threshold names it. */
  amountName: string
  line: (money: number, persent: number) => string
}

const shareText = (money: number, persent: number) => amountText(percentOf(money, persent))

export const tierTexts: Record<TierList, TierTexts> = {
  DistriBution: {
    title: '扫码分销',
    threshold: ['消费金额', '输入100元的整数'],
    rate: ['分销利润', '请输入赠送金额百分比'],
    note: '注意：此设置只对扫码时分销有效',
    amountName: '分销金额',
    line: (money, persent) => `消费满${money}元*分销${persent}%=分销金额${shareText(money, persent)}元`,
  },
  MemberShip: {
    title: '充值赠送',
    threshold: ['充值金额', '请输入充值金额'],
    rate: ['充值赠送', '请输入赠送金额'],
    note: '注：消费同时还返佣金，分销保证金不小于100元',
    amountName: '充值金额',
    line: (money, gift) => `充值满${money}元+赠送${gift}元=总共到账${add(money, gift)}元`,
  },
  ConsumeFree: {
    title: '消费赠送',
    threshold: ['消费金额', '请输入消费金额'],
    rate: ['消费赠送', '请输入赠送金额'],
    note: '注：消费100元会员，则赠送10元',
    amountName: '消费金额',
    line: (money, gift) => `会员消费满${money}元，赠送${gift}元`,
  },
  FrozenFree: {
    title: '消费金抵扣',
    threshold: ['消费金额', '请输入100元的整数'],
    rate: ['消费抵扣', '请输入抵扣的百分比'],
    note: '注：抵扣金额以绿色积分形式返给商家',
    amountName: '消费金额',
    line: (money, persent) => `消费满${money}元*储值抵扣${persent}%=抵扣金额${shareText(money, persent)}元`,
  },
  JoinFree: {
    title: '创业补贴抵扣',
    threshold: ['消费金额', '请输入100元的整数'],
    rate: ['补贴抵扣', '请输入抵扣的百分比'],
    note: '注：促进商家锁客引流以绿色积分形式返还',
    amountName: '消费金额',
    line: (money, persent) => `消费满${money}元*基金抵扣${persent}%=抵扣金额${shareText(money, persent)}元`,
  },
}

export const tierLine = (list: TierList, step: RateTier) =>
  tierTexts[list].line(Number(step.money), rateOf(step))

/** `bar` is the highest threshold that the list has had; `maxRatio` limits the distribution. */
export const stepChecks = (list: TierList, step: RateTier, bar: number, maxRatio: number): Check[] => [
  [(readAmount(String(step.money)) ?? 0) <= bar, `${tierTexts[list].amountName}必须大于${bar}元`],
  [list === 'DistriBution' && rateOf(step) > maxRatio, `分销金额超过分账比例${maxRatio}%`],
]

/** The steps of a list with those that were typed meanwhile, which count where both have the same threshold. */
export function joinTiers(stored: RateTier[], typed: RateTier[]): RateTier[] {
  const isTyped = ({ money }: RateTier) => typed.some((step) => Number(step.money) === Number(money))
  const steps = [...stored.filter((step) => !isTyped(step)), ...typed]
  return steps.sort((a, b) => Number(a.money) - Number(b.money))
}
