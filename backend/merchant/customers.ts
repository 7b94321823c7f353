// Who looked at a shop's goods and who bought there, for the merchant's customer list.
import { CustomerList } from '@/api/merchant'
import { byId, timeNow, timeText, type Db } from '../core/db'
import { number } from '../core/fields'
import { findGoods } from '../goods/findGoods'
import { page, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

interface Look {
  UserId: number
  GoodsId: number
  MerchId: number
  CreateTime: string
}

/** The platform's date for "none". */
const never = '0001-01-01T00:00:00'

export const customerTables = () => ({
  looks: [] as Look[],
})

/** Keeps one entry per customer, goods and day, with the latest time. */
export function noteLook(db: Db, { Id: UserId }: User, GoodsId: number, CreateTime = timeNow(db)) {
  // Looks at unknown goods, at goods without a merchant and at one's own goods are not recorded.
  const MerchId = findGoods(db, GoodsId)?.MerchId
  if (!MerchId || MerchId === UserId) return
  // The first ten characters are the date, so a second look on the same day replaces the first,
  // while one on the next day is a new entry.
  const isSame = (look: Look) =>
    look.UserId === UserId &&
    look.GoodsId === GoodsId &&
    look.CreateTime.slice(0, 10) === CreateTime.slice(0, 10)
  // Removing the old entry and pushing the new one also moves it to the end. `db.looks` becomes a
  // new array here, so read it from `db` again after a call.
  db.looks = db.looks.filter((look) => !isSame(look))
  db.looks.push({ UserId, GoodsId, MerchId, CreateTime })
}

const looksAt = (db: Db, merchant: User) =>
  db.looks
    .filter(({ MerchId }) => MerchId === merchant.Id)
    .map(({ UserId, GoodsId, CreateTime }) => {
      // Goods that are no longer found still give an entry, with an empty title and picture.
      const { Title = '', Thumb = '' } = findGoods(db, GoodsId) ?? {}
      const LastTime = byId(db.users, UserId)?.lastSignIn ?? never
      return { UserId, GoodsId, CreateTime, Title, Thumb, LastTime }
    })

/** One entry for each goods of a paid order. */
function purchasesAt(db: Db, merchant: User) {
  // An empty `PayTime` marks an order that has not been paid.
  const paid = db.orders.filter(({ MerchId, PayTime }) => MerchId === merchant.Id && PayTime)
  // Finds the customer's last paid order at this shop by its place in `db.orders`, so that list
  // has to be in order of time.
  const lastOf = (UserId: number) => paid.findLast((order) => order.UserId === UserId)?.PayTime ?? never
  return paid.flatMap(({ UserId, PayTime, lines }) =>
    lines.map(({ GoodsId, Title, Thumb }) => ({
      UserId,
      GoodsId,
      Title,
      Thumb,
      CreateTime: PayTime,
      LastTime: lastOf(UserId),
    })),
  )
}

export const customers: Topic = {
  endpoints: {
    'ShopInfo/GetBuyListInfo': (db, user, request) => {
      const found = number(request.Type) === CustomerList.buyers ? purchasesAt(db, user) : looksAt(db, user)
      // Newest first. Comparing the times as text works because they run from the year down to the
      // second.
      found.sort((a, b) => (a.CreateTime < b.CreateTime ? 1 : -1))
      const { rows, TotalPage } = page(found, request)
      const BuyListInfoModel = rows.map(({ UserId, ...entry }) => {
        // The name falls back from `RealName` to `NickName` and then to an anonymous one, which
        // also covers a user who is not found.
        const { Avatar = '', RealName, NickName } = byId(db.users, UserId) ?? {}
        return { ...entry, Avatar, RealName: RealName || NickName || '匿名用户' }
      })
      return { TotalPage, BuyListInfoModel }
    },
  },

  // Seeds thirty looks, five hours apart, shared in turn between the shops 3 and 25. The first
  // lies 30 × 5 = 150 hours back and the last 5 hours. They go through `noteLook`, so the rule of
  // one entry per day holds for them as well.
  start(db) {
    const shelves = [3, 25].map((MerchId) => db.goods.filter((goods) => goods.MerchId === MerchId))
    const visitors = [101, 102, 123, 105, 106].flatMap((Id) => byId(db.users, Id) ?? [])
    for (let index = 0; index < 30; index++) {
      const shelf = shelves[index % shelves.length]!
      // For an empty shelf the remainder is `NaN` and `goods` undefined, which the check below
      // skips.
      const goods = shelf[(index * 7) % shelf.length]
      const time = timeText(db.now() - (30 - index) * 5 * 3_600_000)
      if (goods) noteLook(db, visitors[index % visitors.length]!, goods.Id, time)
    }
  },
}
