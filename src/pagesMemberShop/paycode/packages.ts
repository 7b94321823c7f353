// Packages of the 柚商 scheme that a merchant gives with a bill, and what has to be settled before paying.
import type { PackageTile as Package } from '@/api/account'
import type { EntityPayInfo } from '@/api/cashier'
import { greenSalesNeeded, inviterNeededFrom, SchemeLevel } from '@/api/levels'
import type { BillParts } from './bill'

export type ChosenPackage = Pick<Package, 'Id' | 'Price'>

export const greenPackage = { Id: SchemeLevel.green, Price: 199 }

/** From this amount on, the payer has to choose. */
const choiceFrom = 499

interface Standing {
  cashier: Partial<Pick<EntityPayInfo, 'IsJoin' | 'UIsJoin' | 'IsLvse' | 'LvseNum'>>
  offered: readonly ChosenPackage[]
  chosen: ChosenPackage | undefined
  hasInviter: boolean
}

/** What stops a confirmation: a missing inviter, or one of the `notices`. */
export function obstacle({ total, eligible }: BillParts, { cashier, offered, chosen, hasInviter }: Standing) {
  const { IsJoin, UIsJoin, IsLvse, LvseNum = 0 } = cashier
  if (!IsJoin) return undefined
  if (!UIsJoin && total >= inviterNeededFrom && !hasInviter) return 'inviter'
  // Without a package that the bill reaches, this notice would never let the payer through.
  const canChoose = offered.some(({ Price = 0 }) => Price <= eligible)
  if (!chosen && eligible >= choiceFrom && canChoose) return 'choose'
  if (!IsLvse && !chosen && eligible >= greenPackage.Price && eligible < choiceFrom) return 'greenGiven'
  if (IsLvse && LvseNum < greenSalesNeeded && chosen?.Id === greenPackage.Id) return 'greenRefused'
}

export const notices = {
  choose: `\u3000\u3000本次消费柚栈赠送柚商套餐，请选择相应的套餐，然后进行支付。

套餐优势：
1、获得套餐10倍绿色积分
2、介绍新朋友到本店消费获得套餐奖励
3、介绍3个朋友可以享董事分红

如果觉得本店服务好，技术好，产品好，一定要转介绍给您身边的朋友！
柚栈消费套餐：让您从省钱-->免费-->赚钱
感谢您使用柚栈！`,

  greenGiven: `\u3000\u3000本次消费可以免费获得绿色套餐一份，请选择，如果不选择则代表放弃相应套餐权限。

套餐优势：
1、获得套餐1990个绿色积分
2、介绍新朋友到本店消费获得绿色套餐奖励
3、介绍3个朋友可以享柚商绿色分红

如果觉得本店服务好，技术好，产品好，一定要转介绍给您身边的朋友！
商家服务，你省钱-->免费-->赚钱
感谢您使用柚栈！`,

  greenRefused: `\u3000\u3000本次消费无法赠送绿色套餐：
1、未完成介绍3个新顾客消费
2、完成后可享绿色套餐分红奖励
3、完成后绿色套餐无限赠送

本店消费优势：
1、介绍新朋友，柚栈奖励推荐奖励
2、朋友任何消费，柚栈均给您发奖励
3、欢迎您成为本店代理

注意：本店与柚栈战略合作，柚栈用户消费赠送套餐，转介绍可以获得柚栈推广奖励`,
}
