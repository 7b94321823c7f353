/*
 * Checks the payment's transition table by running `next` once for each row of `cases`. A row
 * gives the state before, one happening and a short text of what must follow. The small builders
 * below make the states, all timed against one fixed `now`, so the age of a payment is exact. The
 * loop at the end turns the result of `next` into the same kind of text and compares the two. Rows
 * share no state, so their order matters only to a reader of the titles.
 */
import { expect, test, vi } from 'vitest'
import { next, noPayment, type Happening, type Moment, type PaymentState, type Says } from './paymentState'

// Hoisted above the imports, since a plain statement would run only after the imported modules had
// been evaluated, too late for any that reads `location` while loading.
vi.hoisted(() => vi.stubGlobal('location', new URL('https://localhost/')))

const minute = 60_000
const now = 1000 * minute

const made: PaymentState = { is: 'made', OrderSn: 'SH1', purpose: 'tea', time: now, used: [] }
const open: PaymentState = { ...made, is: 'open' }
/**
 * The last argument counts as the latest payment: a refusal of `used('balance', 'wechat')` drops
 * wechat and keeps balance. With `at` equal to `now`, a balance's call may still arrive.
 */
const used = (...by: PaymentState['used'][number]['by'][]): PaymentState => ({
  ...made,
  is: 'open',
  used: by.map((one) => ({ by: one, at: now })),
})
/**
 * Moves the order and its payments back together. The default of 20 minutes is past the 15 for
 * which an ending is still news, so a wechat payment that is still due on return gives "none"
 * instead of "notYet".
 */
const long = (state: PaymentState, minutes = 20): PaymentState => ({
  ...state,
  time: now - minutes * minute,
  used: state.used.map(({ by }) => ({ by, at: now - minutes * minute })),
})
/**
 * With 'payment' a settled order is told as "paidEarlier" at any age, with 'reload' only from 15
 * minutes on.
 */
const left = (state: PaymentState, resumes: PaymentState['resumes'] = 'payment') => ({ ...state, resumes })

const says = (what: Says, when: Moment) => ({ says: what, when })

/** What was there, what happens, and what follows: how it stands, what was used, and what the user is told. */
const cases: [string, PaymentState, Happening, follows: string][] = [
  ['a new order', noPayment, { order: 'SH1' }, 'made'],
  ['it is due', made, says('due', 'tap'), 'open: offer'],
  ['it costs nothing', made, says('settled', 'tap'), 'paid: needsNone'],
  ['it was cancelled', open, says('cancelled', 'before'), 'gone: cancelled'],
  ['a new one takes its time to show', made, says('hidden', 'tap'), 'made: hidden'],
  ['also to whoever orders', made, says('hidden', 'order'), 'made: hidden'],
  ['but not once it was shown', open, says('hidden', 'order'), 'open: unclear'],
  ['no answer', open, says('lost', 'tap'), 'open: lost'],

  ['a payment is sent', open, { sends: 'balance' }, 'open balance'],
  ['and succeeds', used('balance'), { answers: 'yes' }, 'paid balance: paid'],
  ['and is refused', used('balance'), { answers: 'no' }, 'open'],
  ['and gets no answer', used('balance'), { answers: 'nothing' }, 'open balance'],
  ['a refusal says nothing of an earlier one', used('balance', 'wechat'), { answers: 'no' }, 'open balance'],
  ['it may still arrive', used('balance'), says('due', 'after'), 'open balance'],
  ['it never will', long(used('balance')), says('due', 'before'), 'open'],
  ['the sum has changed', open, says('changed', 'before'), 'open: changed'],
  ['another tab was faster', open, says('elsewhere', 'before'), 'open: elsewhere'],
  ['a program claims too much', used('wechat'), says('due', 'claim'), 'open wechat: unconfirmed'],

  ['paid, but the answer was lost', used('alipay'), says('settled', 'after'), 'paid alipay: paid'],
  ['somebody else has paid', open, says('settled', 'before'), 'paid: paidByOther'],
  ['a friend has, when asked', used('delivery'), says('settled', 'tap'), 'paid: paidByOther'],
  ['it is told once', { ...used('wechat'), is: 'paid' }, says('settled', 'tap'), 'paid wechat: needsNone'],

  ['after a reload', left(used('wechat'), 'reload'), says('settled', 'return'), 'paid wechat: paid'],
  [
    'long after it',
    long(left(used('wechat'), 'reload')),
    says('settled', 'return'),
    'paid wechat: paidEarlier',
  ],
  ['on a later visit', left(used('wechat')), says('settled', 'return'), 'paid wechat: paidEarlier'],
  ['nothing has come yet', left(used('wechat')), says('due', 'return'), 'open wechat: notYet'],
  ['nothing has come for long', long(left(used('wechat'))), says('due', 'return'), 'none'],
  ['its order isn’t shown', left(used('wechat')), says('hidden', 'return'), 'open wechat: notFound'],
  ['nor to another tap', left(used('wechat')), says('hidden', 'order'), 'open wechat: unclear'],
  ['nor to the keypad', left(used('balance')), says('hidden', 'before'), 'open balance: hidden'],
  ['an unpaid order was paid since', left(made, 'order'), says('settled', 'tap'), 'paid: paidEarlier'],
  ['it isn’t shown any more', left(made, 'order'), says('hidden', 'order'), 'made: unclear'],

  ['another order, while money may go', used('balance'), says('due', 'change'), 'open balance: wait'],
  ['another order, and this isn’t shown', used('wechat'), says('hidden', 'change'), 'open wechat: unclear'],
  ['another order, and none will', used('wechat'), says('due', 'change'), 'none'],
  [
    'another order, but this is paid',
    used('balance'),
    says('settled', 'change'),
    'paid balance: paidEarlier',
  ],
]

test.each(cases)('%s', (_, before, what, follows) => {
  const [{ is, used }, verdict] = next(before, what, now)
  // An expected text without a colon therefore also asserts "goOn".
  const told = verdict === 'goOn' ? '' : `: ${verdict}`
  // A balance that answers yes gives "paid", "balance" and ": paid", so "paid balance: paid"; an
  // empty `used` leaves just the state's word.
  expect([is, ...used.map(({ by }) => by)].join(' ') + told).toBe(follows)
})
