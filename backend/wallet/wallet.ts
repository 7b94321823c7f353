// Balances with their ledgers.
import { OrderStatus, RefundState } from '@/api/orders'
import type { Topic } from '../core/topic'
import { levelName } from '../levels/levels'

export const wallet: Topic = {
  endpoints: {
    'ShopInfo/GetShopMembercenter': (db, user) => {
      const orders = db.orders.filter(
        ({ UserId, hiddenFrom }) => UserId === user.Id && !hiddenFrom.includes(user.Id),
      )
      const count = (Status: number) => orders.filter((order) => order.Status === Status).length
      return {
        ...user.balances,
        UnPay: count(OrderStatus.due),
        UnSend: count(OrderStatus.paid),
        UnReceived: count(OrderStatus.shipped),
        Exchange: orders.filter((order) => order.RefundState === RefundState.requested).length,
        IsJoin: user.IsJoin,
        IsBoss: user.IsJoin && user.JoinLevel >= 2,
        JoinLevel: user.JoinLevel,
        MemberLevel: user.MemberLevel,
        LevelName: levelName(user.MemberLevel),
      }
    },
  },
}
