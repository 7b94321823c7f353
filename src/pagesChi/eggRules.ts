// What the farm's forms test before they send, and the freight of a parcel of eggs.
import type { FreightRule } from '@/api/goods'
import { eggParcel, eggPrice, eggShare, mostEggsPerPurchase } from '@/api/farm'
import type { Check } from '@/rules/checks'
import { areaOf } from '@/rules/freight'
import { add, times } from '@/rules/money'

/** What `EggAmountForm` asks for. The count stays as typed; the number box also writes texts. */
export interface EggAmount {
  count: string
  price: number | string
  agreed: boolean
}

export const blankAmount = (): EggAmount => ({ count: '', price: eggPrice.usual, agreed: false })

const countChecks = (count: string, missing: string): Check[] => [
  [!(Number(count) > 0), missing],
  [!/^\d+$/.test(count), '数量必须是整数'],
]

const { lowest, highest } = eggPrice
export const priceCheck = ({ price }: EggAmount): Check => [
  !(Number(price) >= lowest && Number(price) <= highest),
  `价格须在${lowest}元到${highest}元之间`,
]

export const subscriptionChecks = ({ count, agreed }: EggAmount): Check[] => [
  [!agreed, '请先阅读农场协议'],
  [Number(count) > eggShare.mostPerOrder, `每次订购数量不得超过${eggShare.mostPerOrder}份`],
  ...countChecks(count, '请输入订购数量'),
]

export const saleChecks = (amount: EggAmount, basket: number): Check[] => [
  [!amount.agreed, '请先阅读鸡蛋出售协议'],
  ...countChecks(amount.count, '请输入售卖数量'),
  [Number(amount.count) > basket, '售卖鸡蛋数量不足'],
  priceCheck(amount),
]

export const purchaseChecks = ({ count, agreed }: EggAmount, onOffer = Infinity): Check[] => [
  [!agreed, '请先阅读鸡蛋购买协议'],
  ...countChecks(count, '请输入鸡蛋购买数量'),
  [Number(count) > onOffer, `最多只能购买${onOffer}枚`],
  [Number(count) > mostEggsPerPurchase, `购买鸡蛋总数不得超过${mostEggsPerPurchase}枚`],
]

const eggsPerBox = 30

export type EggFreightRule = Omit<FreightRule, 'GoodsId' | 'Ednum'>

/** Unlike other goods, a parcel of eggs never costs more than two units, and templates give whole yuan. */
export function eggFreight(rule: EggFreightRule, eggs: number, Province: string): number {
  if (rule.Type) return times(rule.DispatchPrice, eggs === eggsPerBox ? 1 : 2)
  if (rule.IsSendFree || (rule.EnoughFree && times(eggs, eggParcel.worthPerEgg) >= rule.EnoughOrder)) return 0
  const area = areaOf(rule.Areas, Province)
  if (!area) return 0
  const isHeavy = area.cityName?.includes(Province)
    ? eggs * eggParcel.gramsPerEgg > 1000
    : eggs !== eggsPerBox
  const twoUnits = rule.CalculateType ? eggs > 1 : isHeavy
  return Math.trunc(add(Number(area.firstMoney), twoUnits ? Number(area.addMoney) : 0))
}
