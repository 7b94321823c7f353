// A customer pays a bill at a merchant's cashier. The signed amounts are worked out again from the tiers.
import { billLimit } from '@/api/cashier'
import { SchemeLevel } from '@/api/levels'
import { PayType } from '@/api/orders'
import { checkPayPassword } from '../account/account'
import type { User } from '../account/userRecords'
import { openSigned } from '../checkout/signedOrders'
import { byId, round2, type Db } from '../core/db'
import { number, record, type Fields } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { schemeLevels } from '../levels/levels'
import { greenSales, joinLevelAt, openJoinLevel } from '../levels/scheme'
import { createOrder, settle } from '../orders/orderBook'
import type { Order } from '../orders/orderRecords'
import { serviceLine } from '../orders/serviceLine'
import { receive } from '../orders/refunds'
import { book } from '../wallet/ledger'
import { cashierOf, giftAt, rateAt, type Cashier } from './cashierRecords'

/**
 * Both ways of paying, by bill and by member code, come through here, so a paused cashier stops
 * them alike.
 */
export function openCashier(db: Db, MerchId: unknown): Cashier {
  const cashier = cashierOf(db, number(MerchId)) ?? refuse('商家还没有开通收银台')
  return cashier.Status ? cashier : refuse('商家已暂停收款')
}

/** `eligible`: the part that earns discounts. */
export function readBill(signed: Fields) {
  // Rounded before they are compared, so the limits and the difference work on the same amounts
  // that are booked.
  const [total, exempt] = [round2(number(signed.OrderPrice)), round2(number(signed.NoPrice))]
  if (total <= 0 || total > billLimit) refuse('消费金额不正确')
  if (exempt < 0 || exempt > total) refuse('不优惠金额大于消费金额')
  // A bill of 100 with 30 exempt leaves 70 that earns discounts.
  return { total, eligible: round2(total - exempt) }
}

const percent = (amount: number, rate: number) => round2((amount * rate) / 100)

/** A merchant's own distribution takes the place of the service fee. */
const serviceFee = (db: Db, { MerchId, Isopen_Commission }: Cashier) =>
  Isopen_Commission ? 0 : (db.stores.find((store) => store.MerchId === MerchId)?.InCome ?? 0)

/**
 * The eligible amount picks the tier and is also what the rate applies to: with steps of 5% from
 * 100 and 8% from 500, 600 gives 48. Below 100 the first step still counts, so 50 gives 2.5.
 */
export const distributed = ({ Isopen_Commission, DistriBution }: Cashier, eligible: number) =>
  Isopen_Commission ? percent(eligible, rateAt(eligible, DistriBution)) : 0

/**
 * Cashiers with IsJoin or IsJinPin give no subsidy. With a service fee, one point less than the
 * fee is passed on, in full to joined payers and at 70% to others: a fee of 6 on 200 gives 10 or
 * 7. Without a fee, payers with a member level get the merchant's distribution.
 */
function subsidyOf(db: Db, cashier: Cashier, payer: User, eligible: number): number {
  if (cashier.IsJoin || cashier.IsJinPin) return 0
  const fee = serviceFee(db, cashier)
  if (fee > 0) return percent(eligible, (fee - 1) * (payer.IsJoin ? 1 : 0.7))
  return payer.MemberLevel > 0 ? distributed(cashier, eligible) : 0
}

/**
 * total is the bill before consumption funds, due what is left to pay after them. Without a
 * JoinLevel no package comes with the bill.
 */
interface Bill {
  total: number
  due: number
  subsidy: number
  JoinLevel?: number
}

/**
 * The payer is entered as AgentId1 of the line, so the subsidy is a commission to the payer. The
 * order keeps both total and due because storePayment later gets the funds from their difference.
 * The gift is chosen by the whole total, exempt part included.
 */
export function createBill(db: Db, payer: User, { MerchId, Title, ConsumeFree }: Cashier, bill: Bill): Order {
  const { total, due, subsidy, JoinLevel = 0 } = bill
  const line = serviceLine(Title, total, {
    MerchId,
    Thumb: byId(db.users, MerchId)?.ShopLogo ?? '',
    Price: due,
    AgentId1: payer.Id,
    Commission1: subsidy,
  })
  return createOrder(db, payer, 'storePayment', {
    MerchId,
    Price: due,
    GoodsPrice: total,
    subject: JoinLevel,
    lines: [line],
    cardGift: giftAt(total, ConsumeFree),
  })
}

/** The level of the package that comes with a bill; 0 is none. */
export function packageLevel(cashier: Pick<Cashier, 'IsJoin'>, Id: number, eligible: number): number {
  // The request names a package by Id, while the order keeps its Level, so the two must not be
  // mixed up.
  if (!Id) return 0
  const chosen = schemeLevels.find((level) => level.Id === Id)
  if (!cashier.IsJoin || !chosen) refuse('本店不赠送该套餐')
  // The exempt part does not count towards the package's price.
  return eligible < chosen.Price ? refuse('支付金额不足赠送套餐') : chosen.Level
}

export const bills: Topic = {
  endpoints: {
    'StoreInfo/GetEntityPayInfo': (db, user, request) => {
      const cashier = openCashier(db, request.MerchId)
      const { MerchId, Title, Isopen_Commission, IsJoin, IsJinPin, DistriBution, FrozenFree, ConsumeFree } =
        cashier
      const { Credit_balance, Frozen_balance, MiaoShaCredit, Credit_integral } = user.balances
      // Membership is asked for at this merchant, not in general. It fills both UIsJoin and
      // IsLvse.
      const isMember = joinLevelAt(db, user, MerchId) > SchemeLevel.none
      return {
        Title,
        Exchange_Rate: 100,
        Credit_balance,
        Frozen_balance,
        MiaoShaCredit,
        Credit_integral,
        Isopen_Commission,
        InCome: serviceFee(db, cashier),
        DistriBution,
        FrozenFree,
        ConsumeFree,
        IsJoin,
        IsJinPin,
        UIsJoin: isMember,
        IsLvse: isMember,
        LvseNum: greenSales(db, user, MerchId),
      }
    },

    'StoreInfo/Payment': (db, user, request) => {
      const signed = record(openSigned(db, request, 'PayInfo').json_Order)
      const cashier = openCashier(db, signed.MerchId)
      const { total, eligible } = readBill(signed)
      // Funds are capped by the tier's share, the payer's balance and the eligible part. With 200
      // eligible at 10% the share is 20, and a balance of 15 lowers it to 15.
      const allowed = percent(eligible, rateAt(eligible, cashier.FrozenFree))
      const funds = Math.min(user.balances.Frozen_balance, allowed, eligible)
      const due = number(signed.PayMoner)
      // Only two amounts are accepted: the full total, when no funds are used, or the total less
      // all usable funds. If the balance or the tiers changed in the meantime, the customer has to
      // check again.
      if (due !== total && due !== round2(total - funds)) refuse('优惠有变动，请核对金额后再支付')
      const JoinLevel = packageLevel(cashier, number(signed.JoinLevel), eligible)
      const subsidy = subsidyOf(db, cashier, user, eligible)
      const order = createBill(db, user, cashier, { total, due, subsidy, JoinLevel })
      // When funds cover the whole bill there is nothing left to pay, so the password is checked
      // and the order settled within this request.
      if (due === 0) {
        checkPayPassword(user, signed.Pwd)
        settle(db, order, user, PayType.balance)
      }
      return { CommInfo: order.OrderSn }
    },
  },

  settled: {
    storePayment(db, order) {
      const { OrderSn, MerchId, GoodsPrice, subject: JoinLevel, cardGift: Merchbalance = 0 } = order
      const buyer = byId(db.users, order.UserId) ?? refuse('用户不存在')
      // Full price less the amount due: 200 and 185 give 15. Orders from member codes have both
      // equal and so use no funds.
      const funds = round2(GoodsPrice - order.Price)
      // The balance is checked again because it may have fallen since the order was created.
      if (funds > buyer.balances.Frozen_balance) refuse('消费金余额不足，请重新下单')
      book(db, buyer, 'Frozen_balance', -funds, `订单${OrderSn}消费金抵扣`)
      order.DeductCredit4 = funds
      // Added to what paidFrom already holds, and left out when no funds were used.
      if (funds) order.paidFrom.Frozen_balance = round2((order.paidFrom.Frozen_balance ?? 0) + funds)
      // The cashier has promised ten times the package's price.
      const Join_balance = 10 * (schemeLevels.find(({ Level }) => Level === JoinLevel)?.Price ?? 0)
      // This gift is booked with the MerchId because it belongs to the card of this one merchant.
      book(db, buyer, 'Merchbalance', Merchbalance, `订单${OrderSn}消费赠送`, { MerchId })
      book(db, buyer, 'Join_balance', Join_balance, `订单${OrderSn}赠送套餐`)
      // The order keeps a note of what was given with it. Both amounts are set even when they are
      // 0.
      for (const line of order.lines) line.gifts = { Merchbalance, Join_balance }
      if (JoinLevel) openJoinLevel(db, buyer, { MerchId, JoinLevel })
      // Nothing is shipped, so the order is received as soon as it is paid. This comes last, when
      // the gifts are already on the lines.
      receive(db, order)
    },
  },
}
