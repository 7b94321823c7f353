/*
 * Checks the rules that keep money and records consistent: bookings, payments that mix wallet and
 * outside money, and the rollback of a refused step. The first three tests each build a fresh
 * backend and change its records directly before calling the functions. The last one needs no
 * backend and tries `remember` on a plain object.
 */
import { expect, test } from 'vitest'
import { createBackend } from '../index'
import { byId, remember } from './db'
import { createOrder, settle } from '../orders/orderBook'
import { book } from '../wallet/ledger'
import { preparePayment } from '../checkout/payments'

function start() {
  const backend = createBackend()
  const buyer = byId(backend.db.users, 101)!
  return {
    ...backend,
    buyer,
    // Goes through the backend's own `call`, so a refusal comes back as a reply with `Result`
    // false instead of an exception.
    pay: (order: unknown) => backend.call('Backstage/Paid', { order }, backend.tokenOf(101)),
  }
}

test('a balance moves only with its ledger row, to the fen, never below 0', () => {
  const { db, buyer } = start()
  buyer.balances.Credit_balance = 0.3
  book(db, buyer, 'Credit_balance', -0.1, '购买')
  // Plain subtraction of 0.1 from 0.3 leaves 0.19999999999999998; the exact 0.2 shows that the
  // result is rounded to fen.
  expect(buyer.balances.Credit_balance).toBe(0.2)
  expect(db.ledger.at(-1)).toMatchObject({ UserId: 101, Type: 5, Money: -0.1, FinallyMoney: 0.2 })
  const rows = db.ledger.length
  expect(() => book(db, buyer, 'Credit_balance', -0.21, '购买')).toThrow('余额不足')
  // NaN needs its own check, since NaN < 0 is false and would slip past the test for a negative
  // balance.
  expect(() => book(db, buyer, 'Credit_balance', NaN, '购买')).toThrow()
  expect(db.ledger).toHaveLength(rows)
})

test('an order is paid once, its wallet part included', () => {
  const { db, buyer, pay } = start()
  buyer.balances.Credit_balance = 30
  const order = createOrder(db, buyer, 'goods', { Price: 100 })
  const prepayid = preparePayment(db, buyer, order, 21, 30)
  // Preparing a payment takes nothing yet; the 30 leave the wallet only when it is paid.
  expect(buyer.balances.Credit_balance).toBe(30)
  expect(pay({ prepayid })).toMatchObject({ Result: true })
  expect(order).toMatchObject({ Status: 1, PayType: 21, payer: 101, paidFrom: { Credit_balance: 30 } })
  expect(pay({ prepayid })).toMatchObject({ Result: false })
  expect(() => settle(db, order, buyer, 1)).toThrow('订单已经支付')
  expect(buyer.balances.Credit_balance).toBe(0)
})

test('a payment whose wallet part is gone by now fails and leaves the order due', () => {
  const { db, buyer, pay } = start()
  const order = createOrder(db, buyer, 'goods', { Price: 100 })
  const id = preparePayment(db, buyer, order, 22, 30)
  // The wallet held enough for neither moment by accident: 30 are planned, 5 are there, and the
  // other 70 of the 100 come from outside.
  buyer.balances.Credit_balance = 5
  expect(pay(`out_trade_no=${id}&total=70`)).toMatchObject({ Result: false, Info: '余额不足' })
  expect(order.Status).toBe(0)
})

test('what a refused step changed comes back, in the same records', () => {
  const kept = { rows: [{ Id: 1, tags: ['a'] }], byName: { a: 1 } as Record<string, number>, count: 1 }
  const [row] = kept.rows
  const bringBack = remember(kept)
  row!.tags.push('b')
  // Takes the first row out of the list altogether, so bringing it back needs the old object and
  // not just its old values.
  kept.rows.splice(0, 1, { Id: 2, tags: [] })
  kept.byName.b = 2
  delete kept.byName.a
  kept.count = 2
  bringBack()
  expect(kept).toEqual({ rows: [{ Id: 1, tags: ['a'] }], byName: { a: 1 }, count: 1 })
  // `toEqual` would accept a copy; `toBe` proves that references held elsewhere still point to the
  // live row.
  expect(kept.rows[0]).toBe(row)
})
