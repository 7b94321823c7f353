// A merchant's tier lists: reading them, and which step applies to an amount.
import type { RateTier } from '@/api/cashier'
import { readList } from './json'

/** The steps in a list's JSON text; none when it is missing or unreadable. */
export const readTiers = (text: string | null | undefined): RateTier[] =>
  readList<RateTier>(text).filter((step) => typeof step === 'object' && 'money' in step)

/** A step's `persent` as a number; 0 when it is empty, or without a step. */
export const rateOf = (tier: RateTier | undefined): number => Number(tier?.persent) || 0

const reached = (amount: number, tiers: readonly RateTier[]) =>
  tiers.findLast(({ money }) => Number(money) <= amount)

/** The step for a bill: below the first threshold, the first step applies. */
export const tierFor = (amount: number, tiers: readonly RateTier[]): RateTier | undefined =>
  reached(amount, tiers) ?? tiers[0]

/** The gift in yuan for a top-up: none below the first threshold. */
export const giftFor = (amount: number, tiers: readonly RateTier[]): number => rateOf(reached(amount, tiers))
