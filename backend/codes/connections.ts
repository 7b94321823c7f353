// Customers on the networks of WiFi codes, and what they bring to whoever holds the code.
import type { WifiCode } from '@/api/wifi'
import type { User } from '../account/userRecords'
import { byId, today, type Db } from '../core/db'
import { book } from '../wallet/ledger'
import { stickerOf } from './stickerRecords'
import { hostOf, type Connection } from './wifiRecords'

/** Start-up subsidy for one customer, in yuan. */
const reward = 0.1

/** A customer counts once a day. The code's holder and the store's owner are none. */
export function countConnection(db: Db, customer: User, codeId: number) {
  const code = byId(db.wifiCodes, codeId)
  const holder = code && byId(db.users, stickerOf(db, code.Sn)?.UserId ?? code.UserId)
  if (!holder || [holder.Id, hostOf(code)].includes(customer.Id)) return
  const [UserId, date] = [customer.Id, today(db)]
  if (db.wifiConnections.some((one) => one.code === codeId && one.UserId === UserId && one.date === date))
    return
  db.wifiConnections.push({ code: codeId, UserId, date, count: 1 })
  book(db, holder, 'ShareReward', reward, 'WIFI扫码奖励')
}

const total = (connections: Connection[]) => connections.reduce((sum, { count }) => sum + count, 0)

export function connectionsOf(db: Db, { Id }: WifiCode): Pick<WifiCode, 'YesterDay' | 'PinkTotal'> {
  const all = db.wifiConnections.filter(({ code }) => code === Id)
  return { YesterDay: total(all.filter(({ date }) => date === today(db))), PinkTotal: total(all) }
}
