// What a top-up brings that was paid in the partner's plugin of the mini program.
import type { User } from '../account/userRecords'
import type { Db } from '../core/db'
import { book } from '../wallet/ledger'

const plugin = (
  import.meta.env.VITE_TOP_UP_PLUGIN || 'plugin-private://wx0000000000000001/pages/recharge/index'
).replace(/pages\/.*/, '')

const subsidy = 0.5
/** The partner's stand-in always sells 100 yuan of credit, for phones and power at a discount. */
const paid = { discounted: 95, other: 100 }

export const isTopUp = (path: string) => path.startsWith(plugin)

export function rewardTopUp(db: Db, user: User, path: string) {
  const title = '生活充值赠送'
  book(db, user, 'SDevote_integral', subsidy, title)
  // As many green points as were paid.
  book(db, user, 'Join_balance', path.includes('/recharge/') ? paid.other : paid.discounted, title)
}
