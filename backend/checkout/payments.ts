// Paying an order of any kind: from a balance at once; by WeChat or Alipay prepared here and reported by the phone.
import { goodsPurchaseType, type BuySuccess } from '@/api/checkout'
import { OrderStatus, PayType } from '@/api/orders'
import { checkPayPassword } from '../account/account'
import { byId, round2, type Db } from '../core/db'
import { settle } from '../orders/orderBook'
import { book, cardOf } from '../wallet/ledger'
import { isRecord, number, text } from '../core/fields'
import { levelName } from '../levels/levels'
import type { Order, OrderKind } from '../orders/orderRecords'
import { fen, total, yuan } from './orderSums'
import { noResult, refuse, type Topic } from '../core/topic'
import type { Balances, User } from '../account/userRecords'

type Wallet = keyof Pick<Balances, 'Credit_balance' | 'Frozen_balance'> | 'Merchbalance'

/** Balances that may pay a top-up; any other order takes them all. */
const topUps: Partial<Record<OrderKind, Wallet[]>> = {
  walletTopUp: [],
  fundsTopUp: ['Credit_balance'],
  cardTopUp: ['Credit_balance'],
  vouchers: ['Credit_balance'],
}

/** An order by its number; the overweight difference of a waybill has its own. */
export const orderOf = (db: Db, OrderSn: unknown): Order =>
  db.orders.find((order) => order.OrderSn === text(OrderSn)) ?? refuse('订单不存在')

/** The other shops' orders that were paid together with this one. */
export const paidAlong = (db: Db, { OrderSn }: Order) =>
  db.orders.filter(({ paidWith }) => paidWith === OrderSn)

/** Until its overweight difference is paid, a waybill's own number counts as due again. */
const dueDifference = (db: Db, { Id }: Order) =>
  db.orders.find(
    ({ kind, subject, Status }) => kind === 'overweight' && subject === Id && Status === OrderStatus.due,
  )

/** Refuses an order that hasn't been paid, or whose money has gone back. */
export function mustBePaid({ Status }: Order) {
  if (Status < OrderStatus.due) refuse('订单已取消或退款')
  if (Status === OrderStatus.due) refuse('订单尚未支付')
}

function dueOrder(db: Db, OrderSn: unknown): Order {
  const order = orderOf(db, OrderSn)
  if (order.Status < OrderStatus.due) refuse('订单已取消,请勿支付')
  if (order.Status > OrderStatus.due) refuse('订单已经支付，切勿重付')
  return order
}

/** A member card pays only its own shop's goods, so none for an order over several shops. */
const cardFor = (db: Db, payer: User, { MerchId, parts }: Order) =>
  parts.length ? 0 : cardOf(db, payer, MerchId).Merchbalance

function payFrom(db: Db, payer: User, balance: Wallet, OrderSn: unknown, Pwd: unknown) {
  const order = dueOrder(db, OrderSn)
  checkPayPassword(payer, Pwd)
  if (balance === 'Merchbalance' && order.parts.length) refuse('会员卡只能支付本店商品')
  if (!(topUps[order.kind] ?? [balance]).includes(balance)) refuse('该订单不支持此支付方式')
  book(db, payer, balance, -order.Price, `支付订单${order.OrderSn}`, { MerchId: order.MerchId })
  order.paidFrom[balance] = round2((order.paidFrom[balance] ?? 0) + order.Price)
  settle(db, order, payer, balance === 'Merchbalance' ? PayType.memberCard : PayType.balance)
}

/** For WeChat or Alipay. No money moves yet; the id goes into the order that the app hands to the phone. */
export function preparePayment(
  db: Db,
  payer: User,
  order: Order,
  PayType: Db['payments'][number]['PayType'],
  dikouprice = 0,
): string {
  if (order.Status !== OrderStatus.due) refuse('订单已经支付，切勿重付')
  if (dikouprice < 0 || dikouprice > order.Price) refuse('抵扣金额不正确')
  db.payments = db.payments.filter(({ OrderSn, UserId }) => OrderSn !== order.OrderSn || UserId !== payer.Id)
  const id = `pay${db.now().toString(36)}${order.Id}`
  const amount = round2(order.Price - dikouprice)
  db.payments.push({ id, OrderSn: order.OrderSn, UserId: payer.Id, PayType, amount, dikouprice })
  return id
}

/** Any `Type` below `goodsPurchaseType` reports a membership. */
const membershipType = 1

/** An order of a store manager's level reports the membership; any other order, the payment. */
function successOf(db: Db, order: Order, viewer: User): BuySuccess {
  const buyer = byId(db.users, order.UserId) ?? viewer
  const { PayType, PayTime, OrderSn } = order
  const Price = yuan(total([order, ...paidAlong(db, order)], ({ Price }) => fen(Price)))
  if (order.kind !== 'level') {
    const body = order.lines[0]?.Title ?? ''
    // The page calls it the viewer's own, who may have paid for a friend.
    const LevelName = levelName(viewer.MemberLevel)
    return {
      Type: goodsPurchaseType,
      body,
      GoodsBuySuccessInfo: { Price, LevelName, PayType, OrderSn, PayTime },
    }
  }
  const LevelName = levelName(buyer.MemberLevel)
  const MemberDescription = `恭喜您成为${LevelName}/n店长权益已经生效/n可在会员中心查看权益说明`
  return {
    Type: membershipType,
    body: LevelName,
    MemberBuySuccessInfo: { Price, LevelName, MemberDescription },
  }
}

export const payments: Topic = {
  endpoints: {
    /** An order's payment state and the payer's balances; anybody may pay it. */
    'ShopInfo/GetMyOrderClickPayInfo': (db, user, { OrderSn }) => {
      const named = orderOf(db, OrderSn)
      const order = dueDifference(db, named) ?? named
      return {
        Status: order.Status,
        Amount: order.Price,
        Balance: user.balances.Credit_balance,
        Merchbalance: cardFor(db, user, order),
        Frozen_balance: user.balances.Frozen_balance,
        PayPwdStatus: !!user.payPassword,
        IsMiniPay: db.miniPay,
        MerchId: order.MerchId,
        Temp_Data: order.UserId === user.Id ? '' : (byId(db.users, order.UserId)?.NickName ?? ''),
      }
    },

    'UserInfo/GetBalancePayInfo': (db, user, { OrderId, Pwd }) =>
      payFrom(db, user, 'Credit_balance', OrderId, Pwd),
    'UserInfo/GetFBalancePayInfo': (db, user, { OrderId, Pwd }) =>
      payFrom(db, user, 'Frozen_balance', OrderId, Pwd),
    'ShopInfo/GetMerchBalancePayInfo': (db, user, { OrderSn, Pwd }) =>
      payFrom(db, user, 'Merchbalance', OrderSn, Pwd),

    'UserInfo/GetWeChatPayInfo': (db, user, { OrderId, dikouprice }) => ({
      prepayid: preparePayment(db, user, dueOrder(db, OrderId), PayType.wechat, number(dikouprice)),
      appid: 'wx0000000000000000',
      partnerid: '1900000001',
      wx_package: 'Sign=WXPay',
      noncestr: db.now().toString(36),
      timestamp: String(Math.floor(db.now() / 1000)),
      sign: 'LOCAL',
    }),

    'UserInfo/GetAliPayInfo': (db, user, { OrderId, dikouprice }) => {
      const order = dueOrder(db, OrderId)
      const id = preparePayment(db, user, order, PayType.alipay, number(dikouprice))
      const total = db.payments.find((payment) => payment.id === id)?.amount
      return { Temp_Data: `method=alipay.trade.app.pay&out_trade_no=${id}&total_amount=${total}&sign=LOCAL` }
    },

    'UserInfo/GetCancelPayInfo': (db, user, { OrderId }) => {
      db.payments = db.payments.filter(
        ({ OrderSn, UserId }) => OrderSn !== text(OrderId) || UserId !== user.Id,
      )
      return noResult({})
    },

    'UserInfo/GetMemberBuySuccess': (db, user, { OrderId }) => {
      const order = orderOf(db, OrderId)
      const collector = order.kind === 'storePayment' ? order.MerchId : 0
      if (![order.UserId, order.payer, collector].includes(user.Id)) refuse('订单不存在')
      mustBePaid(order)
      return successOf(db, order, user)
    },

    /** `order`: WeChat's record with `prepayid`, or Alipay's order text. */
    'Backstage/Paid': (db, user, { order }) => {
      const named = isRecord(order) ? text(order.prepayid) : text(order)
      const payment =
        db.payments.find(({ id, UserId }) => UserId === user.Id && named.includes(id)) ??
        refuse('支付已失效，请重新支付')
      payOutside(db, user, payment.OrderSn)
    },
  },
}

/** The payment came in: takes the wallet's part and settles the order. */
function payOutside(db: Db, payer: User, OrderSn: string) {
  const payment =
    db.payments.find((one) => one.OrderSn === OrderSn && one.UserId === payer.Id) ??
    refuse('支付已失效，请重新支付')
  const order = db.orders.find((one) => one.OrderSn === OrderSn) ?? refuse('订单不存在')
  if (payment.dikouprice) {
    book(db, payer, 'Credit_balance', -payment.dikouprice, `订单${OrderSn}余额抵扣`)
    order.paidFrom.Credit_balance = (order.paidFrom.Credit_balance ?? 0) + payment.dikouprice
  }
  settle(db, order, payer, payment.PayType)
}
