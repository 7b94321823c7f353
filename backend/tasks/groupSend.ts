// The daily quota of the group-send assistant.
import { QuotaChange } from '@/api/assistant'
import type { User } from '../account/userRecords'
import type { Db } from '../core/db'
import { number } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { dayOf } from './dayRecords'

const dailyQuota = 50
const pointsPerVideo = 20

/**
 * A quota of 0 stays 0, since only a missing one falls back to 50.
 */
const quotaOf = (db: Db, user: User) => dayOf(db, user).sendQuota ?? dailyQuota

export const groupSend: Topic = {
  endpoints: {
    'UserInfo/GetQunfaNum': (db, user) => ({
      Publish: quotaOf(db, user),
      Credit_balance: user.balances.Credit_balance,
    }),

    'UserInfo/GetAddQunfaNum': (db, user, { Type, Num }) => {
      const earns = number(Type) === QuotaChange.earn
      const points = earns ? pointsPerVideo : number(Num)
      // Negative numbers must stop here, because subtracting one would raise the quota.
      if (!Number.isInteger(points) || points < 1) refuse('请选择接收对象')
      // From 50, sending to 30 leaves 20, and a video then makes it 40. The reply carries the
      // points moved, not what is left.
      const left = quotaOf(db, user) + (earns ? points : -points)
      if (left < 0) refuse('今日剩余量不足，请先免费领取')
      dayOf(db, user).sendQuota = left
      return { Publish: points }
    },
  },
}
