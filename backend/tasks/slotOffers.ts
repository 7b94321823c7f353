// What the earn centre promises with the offer at the end of a task slot, to whoever takes it on that day.
import { slotRewards } from '@/api/tasks'
import type { User } from '../account/userRecords'
import { today, type Db } from '../core/db'
import { book } from '../wallet/ledger'
import { earnSubsidy } from './dayRecords'

/** The digits of each slot's steps: its video, its mini program's points and its sign-in. */
const steps: Record<keyof typeof slotRewards, [video: string, points: string, signIn: string]> = {
  parcels: ['2', '5', '6'],
  cinema: ['3', '1', '7'],
  startUp: ['4', '3', '4'],
  taxi: ['5', '2', '3'],
}

/** Each offer once a day; `date`: when it was taken. */
export function rewardOffer(db: Db, user: User, offer: keyof typeof slotRewards, date = today(db)) {
  const [video, points, signIn] = steps[offer]
  const day = db.days.find((one) => one.UserId === user.Id && one.date === date)
  if (!day?.LingquLog.includes(video) || day.offersTaken?.includes(offer)) return
  if (!day.MiniLingquLog.includes(points) || !day.QiandaoLog.includes(signIn)) return
  ;(day.offersTaken ??= []).push(offer)
  const title = '打卡创业任务奖励'
  if (offer === 'startUp') book(db, user, 'ShareReward', slotRewards.startUp, title)
  else earnSubsidy(db, user, slotRewards[offer], title)
}
