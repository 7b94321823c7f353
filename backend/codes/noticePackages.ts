// The code owner's account: text messages and call minutes, the packages that add to them, the subsidy.
import type { CodeSubsidy, NoticePackage } from '@/api/codes'
import { LedgerKind } from '@/api/wallet'
import type { User } from '../account/userRecords'
import { byId, round2, timeText, type Db } from '../core/db'
import { refuse, type Topic } from '../core/topic'
import { mayClaimSubsidy } from '../tasks/dayRecords'
import { dayLength } from '../wallet/earnings'
import { book } from '../wallet/ledger'
import { buyerOf } from '../wallet/topUps'

/** Their Ids follow those of the manager levels, as one endpoint sells both. */
const chongzhi: NoticePackage[] = [
  { Id: 5, OriginalPrice: 5, DownCount: 20, PresentPrice: 10 },
  { Id: 6, OriginalPrice: 9.9, DownCount: 50, PresentPrice: 25 },
  { Id: 7, OriginalPrice: 19.9, DownCount: 120, PresentPrice: 60 },
  { Id: 8, OriginalPrice: 30, DownCount: 200, PresentPrice: 100 },
  { Id: 9, OriginalPrice: 50, DownCount: 360, PresentPrice: 180 },
  { Id: 10, OriginalPrice: 99, DownCount: 800, PresentPrice: 400 },
]

/**
 * Throws a refusal for an Id outside the list, so callers can use the result without a check.
 */
export const noticePackage = (Id: number) => byId(chongzhi, Id) ?? refuse('该套餐不存在')

/** What came into a ledger (`sign` 1) or left it (-1), on the days that begin with `period`. */
const moved = (db: Db, user: User, kind: number, sign: 1 | -1, period = '') =>
  round2(
    db.ledger
      .filter((row) => row.UserId === user.Id && row.Type === kind && row.CreateTime.startsWith(period))
      .reduce((sum, { Money }) => sum + Math.max(0, sign * Money), 0),
  )

/**
 * One day is taken off the clock and the text cut to its first 10 characters, the date, which
 * `moved` compares with the start of each row's time.
 */
export const earnedYesterday = (db: Db, user: User) =>
  moved(db, user, LedgerKind.startUpSubsidy, 1, timeText(db.now() - dayLength).slice(0, 10))

/**
 * `Commission_Total` is what has left the subsidy: with sign -1 a row of -5 counts as 5 and a row
 * of +5 as 0.
 */
export const subsidyOf = (db: Db, user: User): CodeSubsidy => ({
  ShareReward: user.balances.ShareReward,
  Commission_Total: moved(db, user, LedgerKind.startUpSubsidy, -1),
  IsJihuo: mayClaimSubsidy(db, user),
})

export const noticePackages: Topic = {
  endpoints: {
    'MoveCar/GetManager': (db, user) => ({
      ...subsidyOf(db, user),
      TelSurplusCount: user.balances.TelSurplusCount,
      SmsSurplusCount: user.balances.SmsSurplusCount,
      TelAllCount: moved(db, user, LedgerKind.noticeCalls, -1),
      SmsAllCount: moved(db, user, LedgerKind.noticeMessages, -1),
      yestyesterdayBill: earnedYesterday(db, user),
    }),
    'MoveCar/GetChongzhi': () => ({ chongzhi }),
  },
  settled: {
    // The order's subject is the package's Id. `DownCount` is the number of messages and
    // `PresentPrice`, despite its name, the call minutes: package 6 books 50 and 25.
    noticePackage(db, order) {
      const { DownCount, PresentPrice } = noticePackage(order.subject)
      // Both rows get the packages' own kind. The totals of used messages and minutes in
      // GetManager read other kinds and count only what left, so a purchase doesn't change them.
      const ledger = { Type: LedgerKind.noticePackages }
      book(db, buyerOf(db, order), 'SmsSurplusCount', DownCount, '通知套餐：短信（条）', ledger)
      book(db, buyerOf(db, order), 'TelSurplusCount', PresentPrice, '通知套餐：通话（分钟）', ledger)
    },
  },
}
