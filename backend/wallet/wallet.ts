// Balances with their ledgers.
import type { Topic } from '../core/topic'
import { levelName } from '../levels/levels'
import { boughtBy } from '../orders/orders'
import { countByState } from '../orders/orderViews'

export const wallet: Topic = {
  endpoints: {
    'ShopInfo/GetShopMembercenter': (db, user) => {
      // Later keys win over equal ones from the two spreads. IsBoss needs both: a JoinLevel of 2
      // without IsJoin gives false.
      return {
        ...user.balances,
        ...countByState(boughtBy(db, user)),
        IsJoin: user.IsJoin,
        IsBoss: user.IsJoin && user.JoinLevel >= 2,
        JoinLevel: user.JoinLevel,
        MemberLevel: user.MemberLevel,
        LevelName: levelName(user.MemberLevel),
      }
    },
  },
}
