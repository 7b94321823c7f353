// A member shows a code, the merchant scans it: the bill is paid at once, from the member card or the wallet.
import { PayCodeState } from '@/api/cashier'
import { PayType } from '@/api/orders'
import { openSigned } from '../checkout/signedOrders'
import { byId, type Db } from '../core/db'
import { number, record, text, type Fields } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { settle } from '../orders/orderBook'
import { book, cardOf } from '../wallet/ledger'
import { createBill, distributed, openCashier, readBill } from './bills'

/** Milliseconds; the app renews a code every minute. */
const lifetime = 120_000

/** Who collects on /backstage when a code names no merchant. */
const sampleMerchant = 900

/**
 * Draws one random number for each digit and keeps its last decimal place, so leading zeros are
 * possible and the result has to stay text.
 */
const randomDigits = (count: number) =>
  [...crypto.getRandomValues(new Uint32Array(count))].map((value) => value % 10).join('')

/** Returns the number of the paid order. */
function collect(db: Db, MerchId: number, signed: Fields): string {
  // The checks on bill, code and balance all come before createBill, so a refusal by them leaves
  // no order and no booking.
  const cashier = openCashier(db, MerchId)
  const { total, eligible } = readBill(signed)
  // No consumption funds apply here, so the amount to pay must equal the total.
  if (number(signed.PayMoner) !== total) refuse('消费金额不正确')
  const code =
    db.memberCodes.find(({ PaymentCode }) => PaymentCode === text(signed.authCode)) ??
    refuse('付款码无效，请顾客刷新后重试')
  if (code.OrderSn) refuse('该付款码已经付款，请勿重复收款')
  // A renewal replaces the old code, so this age matters when the app has stopped renewing. At
  // exactly 120 seconds the code still works.
  if (db.now() - code.issuedAt > lifetime) refuse('付款码已过期，请顾客刷新后重试')
  if (code.MerchId && code.MerchId !== MerchId) refuse('这不是本店的会员码')
  if (code.UserId === MerchId) refuse('不能向自己收款')

  const payer = byId(db.users, code.UserId) ?? refuse('用户不存在')
  // The card pays only if it covers the whole bill; amounts are not split. With 30 on the card and
  // 100 in the wallet, a bill of 50 comes from the wallet.
  const byCard = cardOf(db, payer, MerchId).Merchbalance >= total
  if (!byCard && payer.balances.Credit_balance < total) refuse('顾客余额不足')
  const order = createBill(db, payer, cashier, { total, due: total, subsidy: distributed(cashier, eligible) })
  const balance = byCard ? 'Merchbalance' : 'Credit_balance'
  // The money is taken and noted in paidFrom before settle runs. The merchant's id tells whose
  // card is meant.
  book(db, payer, balance, -total, `支付订单${order.OrderSn}`, { MerchId })
  order.paidFrom[balance] = total
  settle(db, order, payer, byCard ? PayType.memberCard : PayType.balance)
  // The order number marks the code as used, which blocks a second collection and tells PayGain
  // that it was paid. MerchId is filled in for codes that were valid anywhere.
  Object.assign(code, { MerchId, OrderSn: order.OrderSn })
  return order.OrderSn
}

export const memberCodes: Topic = {
  endpoints: {
    'PayInfo/PayObtain': (db, user, request) => {
      const MerchId = number(request.MerchId)
      const PaymentCode = `66${randomDigits(16)}`
      // The user's earlier code goes first, paid or not, which keeps one code for each user.
      db.memberCodes = db.memberCodes.filter(({ UserId }) => UserId !== user.Id)
      db.memberCodes.push({ UserId: user.Id, MerchId, PaymentCode, issuedAt: db.now(), OrderSn: '' })
      const { Credit_balance, Credit_integral, Frozen_balance } = user.balances
      // Without a merchant this is 0 and no card is looked up.
      const Merchbalance = MerchId && cardOf(db, user, MerchId).Merchbalance
      return {
        PaymentCode,
        Credit_balance,
        Credit_integral,
        Frozen_balance,
        Merchbalance,
        OrderSn: '',
        PayPrice: 0,
      }
    },

    'PayInfo/PayGain': (db, user) => {
      // A paid code stays in the table with its order number until the user asks for a new one, so
      // the app can ask repeatedly.
      const { OrderSn, MerchId } =
        db.memberCodes.find(({ UserId }) => UserId === user.Id) ?? refuse('还没有会员码')
      return { CodeSuccess: OrderSn ? PayCodeState.used : PayCodeState.unused, CodePass: 0, OrderSn, MerchId }
    },

    'StoreInfo/Receivables': (db, user, request) => {
      const signed = record(openSigned(db, request, 'PayInfo').json_Order)
      // The merchant named in the signed data must be the user who sends it, since the payment
      // goes to that cashier.
      if (number(signed.MerchId) !== user.Id) refuse('只能为自己的店铺收款')
      return { Info: '收款成功', Temp_Data: collect(db, user.Id, signed) }
    },
  },

  backstage: [
    {
      group: '商家、快递员',
      title: '扫会员码收款10元',
      // Only codes that have not been paid are offered.
      cases: (db) =>
        db.memberCodes
          .filter(({ OrderSn }) => !OrderSn)
          .map(({ PaymentCode, UserId }) => ({
            id: PaymentCode,
            about: `用户${UserId}的会员码 ${PaymentCode}`,
          })),
      run(db, authCode) {
        // A code valid anywhere has MerchId 0, so “||” below turns both 0 and a missing code into
        // the sample merchant.
        const MerchId = db.memberCodes.find(({ PaymentCode }) => PaymentCode === authCode)?.MerchId
        collect(db, MerchId || sampleMerchant, { authCode, OrderPrice: 10, PayMoner: 10 })
      },
    },
  ],
}
