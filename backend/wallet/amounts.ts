// The amounts that users send for top-ups and transfers.
import { amountLimits } from '@/api/wallet'
import type { User } from '../account/userRecords'
import { round2 } from '../core/db'
import { number } from '../core/fields'
import { refuse } from '../core/topic'

/** Above 0, in whole fen, and at most `limit`. */
export function sentAmount(value: unknown, limit = Number.MAX_SAFE_INTEGER): number {
  const amount = number(value)
  if (amount <= 0 || amount !== round2(amount)) refuse('金额不正确')
  if (amount > limit) refuse(`单笔金额不能超过${limit}元`)
  return amount
}

export const limitOf = (user: User) => (user.IsJoin ? amountLimits.scheme : amountLimits.other)
