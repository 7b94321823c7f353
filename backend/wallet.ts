// Balances with their ledgers.
import type { Topic } from './topic'
import { levelName } from './levels'

export const wallet: Topic = {
  endpoints: {
    'ShopInfo/GetShopMembercenter': (db, user) => {
      // Orders that the user has hidden drop out of all the counts below, the one of refunds
      // included.
      const orders = db.orders.filter(
        ({ UserId, hiddenFrom }) => UserId === user.Id && !hiddenFrom.includes(user.Id),
      )
      const count = (Status: number) => orders.filter((order) => order.Status === Status).length
      // The balances are spread first, so a named field below would win over a balance of the same
      // name. `IsBoss` needs both conditions: `JoinLevel` 2 without `IsJoin` is no boss.
      return {
        ...user.balances,
        UnPay: count(0),
        UnSend: count(1),
        UnReceived: count(2),
        Exchange: orders.filter(({ RefundState }) => RefundState === 1).length,
        IsJoin: user.IsJoin,
        IsBoss: user.IsJoin && user.JoinLevel >= 2,
        JoinLevel: user.JoinLevel,
        MemberLevel: user.MemberLevel,
        LevelName: levelName(user.MemberLevel),
      }
    },
  },
}
