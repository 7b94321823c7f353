// What the user did in a mini program: paid an order, followed the official account, finished a task.
import { feedTask } from '@/api/farm'
import { OrderStatus, PayType } from '@/api/orders'
import { clockInsEachHalfDay } from '@/api/tasks'
import { dayOf } from '../tasks/dayRecords'
import { isTopUp, rewardTopUp } from '../tasks/partnerTopUps'
import { rewardAllClockIns, rewardClockIn } from '../tasks/rewards'
import { rewardOffer } from '../tasks/slotOffers'
import { settle } from '../orders/orderBook'
import { number, text } from '../core/fields'
import { feedInProgram } from '../farm/hens'
import type { Topic } from '../core/topic'

const own = import.meta.env.VITE_MINI_PROGRAM || 'gh_own'
const second = import.meta.env.VITE_SIBLING_PROGRAM || 'gh_sibling'

/** The digits that a mini program's task adds to the day's points log and check-in log. */
const digits: Record<string, { points: string; signIn: string }> = {
  [own]: { points: '1', signIn: '2' },
  [second]: { points: '6', signIn: '7' },
  qq: { points: '5', signIn: '6' },
  douyin: { points: '3', signIn: '4' },
  baidu: { points: '2', signIn: '3' },
}

export const programs: Topic = {
  endpoints: {
    'Backstage/Program': (db, user, request) => {
      const [program, path, outcome] = [text(request.program), text(request.path), text(request.outcome)]
      if (!['wxpsuccess', 'psuccess', 'oksuccess'].includes(outcome)) return
      const order = db.orders.find(
        ({ OrderSn, Status }) => Status === OrderStatus.due && path.includes(OrderSn),
      )
      if (order) return settle(db, order, user, PayType.miniProgram)
      if (path.includes('pubsubscribe')) user.PubNumberSubscribe = true
      if (outcome === 'wxpsuccess' && isTopUp(path)) return rewardTopUp(db, user, path)

      const query = new URLSearchParams(path.split('?')[1])
      if (outcome === 'wxpsuccess' && query.get('butie') === '8') rewardOffer(db, user, 'cinema')
      // Of the partners' coupons, the taxi panel has its own.
      if (program === 'gh_partner') rewardOffer(db, user, 'taxi')
      const task = query.get('isad')
      if (number(task) === feedTask) return feedInProgram(db, user, number(query.get('type')))
      const digit = digits[program]
      if (!task || !digit) return
      const day = dayOf(db, user)
      const [log, done] =
        task === '3' ? (['QiandaoLog', digit.signIn] as const) : (['MiniLingquLog', digit.points] as const)
      const isFirst = !day[log].includes(done)
      if (isFirst) day[log] += done
      if (log === 'QiandaoLog') return
      // The own program has as many clock-ins as a half day of the app, each other one a single clock-in.
      if (program === own ? day.MiJihuo < clockInsEachHalfDay : isFirst) rewardClockIn(db, user)
      if (program !== own || day.MiJihuo >= clockInsEachHalfDay) return
      if (++day.MiJihuo === clockInsEachHalfDay) rewardAllClockIns(db, user)
    },
  },
}
