// What a bill at a cashier comes to: its subsidy, and what consumption funds pay of it.
import type { BillAmounts, EntityPayInfo } from '@/api/cashier'
import { percentOf, round2, subtract } from '@/rules/money'
import { readAmount } from '@/rules/typedAmount'
import { rateOf, readTiers, tierFor } from '@/rules/rateTiers'

/** As typed on the keypad. `exempt` is the part that earns no discount. */
export interface TypedBill {
  total: string
  exempt: string
}

export interface BillParts {
  total: number
  /** The total less the exempt part; negative while that part is too high. */
  eligible: number
}

const amountOf = (typed: string) => readAmount(typed) ?? 0

export function readBill(typed: TypedBill): BillParts {
  const total = round2(amountOf(typed.total))
  return { total, eligible: subtract(total, round2(amountOf(typed.exempt))) }
}

const tierShare = ({ eligible }: BillParts, list: string | null | undefined) =>
  eligible > 0 ? percentOf(eligible, rateOf(tierFor(eligible, readTiers(list)))) : 0

type Rates = Partial<Pick<EntityPayInfo, 'InCome' | 'DistriBution' | 'FrozenFree' | 'Frozen_balance'>>

/** What the merchant's distribution tiers give; not rounded. */
export const distributed = (bill: BillParts, { DistriBution }: Rates) => tierShare(bill, DistriBution)

/** Percent: the platform's part of the service fee, and what a payer outside the 柚商 scheme gets of the rest. */
const platformFee = 1
const outsiderShare = 70

/** What the payer earns; not rounded. A service fee takes the place of the tiers. */
export function subsidyOf(bill: BillParts, rates: Rates, isInScheme: boolean): number {
  const { InCome } = rates
  if (!InCome || bill.eligible <= 0) return distributed(bill, rates)
  const whole = percentOf(bill.eligible, Math.max(0, subtract(InCome, platformFee)))
  return isInScheme ? whole : percentOf(whole, outsiderShare)
}

/** What the payer's consumption funds can pay. */
export const payerFunds = (bill: BillParts, { FrozenFree, Frozen_balance = 0 }: Rates): number =>
  Math.max(0, Math.min(round2(tierShare(bill, FrozenFree)), Frozen_balance, bill.eligible))

/** The amounts that an order signs. */
export function billAmounts(typed: TypedBill, funds = 0): BillAmounts {
  const { total, eligible } = readBill(typed)
  return { OrderPrice: total, NoPrice: typed.exempt || 0, Money: eligible, PayMoner: subtract(total, funds) }
}
