// Who looked at a shop's goods and who bought there, as the merchant reads it.
import { byId, timeNow, timeText, type Db } from './db'
import { number } from './fields'
import { findGoods } from './goods'
import { page, type Topic } from './topic'
import type { User } from './userRecords'

interface Look {
  UserId: number
  GoodsId: number
  MerchId: number
  CreateTime: string
}

export const customerTables = () => ({
  looks: [] as Look[],
})

/** Once a day for each customer and goods, with the latest time. */
export function noteLook(db: Db, { Id: UserId }: User, GoodsId: number, CreateTime = timeNow(db)) {
  // Unknown goods give undefined and goods without a merchant 0; neither is noted, nor is a
  // merchant's look at the own goods.
  const MerchId = findGoods(db, GoodsId)?.MerchId
  if (!MerchId || MerchId === UserId) return
  const isSame = (look: Look) =>
    look.UserId === UserId &&
    look.GoodsId === GoodsId &&
    look.CreateTime.slice(0, 10) === CreateTime.slice(0, 10)
  // Replaces the array instead of changing it, so callers must read `db.looks` afresh. A second
  // look on the same day drops the first and goes to the end with its later time.
  db.looks = db.looks.filter((look) => !isSame(look))
  db.looks.push({ UserId, GoodsId, MerchId, CreateTime })
}

const looksAt = (db: Db, merchant: User) =>
  db.looks
    .filter(({ MerchId }) => MerchId === merchant.Id)
    .map(({ UserId, GoodsId, CreateTime }) => {
      const { Title = '', Thumb = '' } = findGoods(db, GoodsId) ?? {}
      // Serves for a user who is gone or has no sign-in noted, so the field always holds a time.
      const LastTime = byId(db.users, UserId)?.lastSignIn ?? '0001-01-01T00:00:00'
      return { UserId, GoodsId, CreateTime, Title, Thumb, LastTime }
    })

/** One entry for each goods of a paid order. */
function purchasesAt(db: Db, merchant: User) {
  // An unpaid order has an empty `PayTime` and drops out here.
  const paid = db.orders.filter(({ MerchId, PayTime }) => MerchId === merchant.Id && PayTime)
  // For buyers `LastTime` is the payment time of their paid order standing last in the table; for
  // lookers it is their last sign-in.
  const lastOf = (UserId: number) => paid.findLast((order) => order.UserId === UserId)?.PayTime
  return paid.flatMap(({ UserId, PayTime, lines }) =>
    lines.map(({ GoodsId, Title, Thumb }) => ({
      ...{ UserId, GoodsId, Title, Thumb, CreateTime: PayTime },
      LastTime: lastOf(UserId),
    })),
  )
}

export const customers: Topic = {
  endpoints: {
    /** `Type` 1: who looked; 2: who bought. */
    'ShopInfo/GetBuyListInfo': (db, user, request) => {
      const found = number(request.Type) === 2 ? purchasesAt(db, user) : looksAt(db, user)
      // Times share one fixed format, so comparing them as text sorts by time, newest first. It
      // must come before `page`, and it sorts a fresh list, not the table.
      found.sort((a, b) => (a.CreateTime < b.CreateTime ? 1 : -1))
      const { rows, TotalPage } = page(found, request)
      const BuyListInfoModel = rows.map(({ UserId, ...entry }) => {
        const { Avatar = '', RealName, NickName } = byId(db.users, UserId) ?? {}
        // An empty `RealName` must fall through to the nickname, which `??` would not do.
        return { ...entry, Avatar, RealName: RealName || NickName || '匿名用户' }
      })
      return { TotalPage, BuyListInfoModel }
    },
  },

  start(db) {
    const shelves = [3, 25].map((MerchId) => db.goods.filter((goods) => goods.MerchId === MerchId))
    // `flatMap` with an empty list drops numbers that have no user.
    const visitors = [101, 102, 123, 105, 106].flatMap((Id) => byId(db.users, Id) ?? [])
    for (let index = 0; index < 30; index++) {
      const shelf = shelves[index % shelves.length]!
      const goods = shelf[(index * 7) % shelf.length]
      // Runs from 150 hours ago at index 0 to 5 hours ago at index 29, so looks are added oldest
      // first.
      const time = timeText(db.now() - (30 - index) * 5 * 3_600_000)
      // An empty shelf makes the remainder NaN and `goods` undefined, and that round is skipped.
      if (goods) noteLook(db, visitors[index % visitors.length]!, goods.Id, time)
    }
  },
}
