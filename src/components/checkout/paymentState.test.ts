import { expect, test, vi } from 'vitest'
import { next, noPayment, type Happening, type Moment, type PaymentState, type Says } from './paymentState'

vi.hoisted(() => vi.stubGlobal('location', new URL('https://localhost/')))

const minute = 60_000
const now = 1000 * minute

const made: PaymentState = { is: 'made', OrderSn: 'SH1', purpose: 'tea', time: now, used: [] }
const offered: PaymentState = { ...made, is: 'offered' }
const used = (...by: PaymentState['used'][number]['by'][]): PaymentState => ({
  ...made,
  is: 'unknown',
  used: by.map((one) => ({ by: one, at: now })),
})
const long = (state: PaymentState, minutes = 20): PaymentState => ({
  ...state,
  time: now - minutes * minute,
  used: state.used.map(({ by }) => ({ by, at: now - minutes * minute })),
})
const left = (state: PaymentState, resumes: PaymentState['resumes'] = 'payment') => ({ ...state, resumes })

const says = (what: Says, when: Moment) => ({ says: what, when })

/** What was there, what happens, and what follows: how it stands, what was used, and what the user is told. */
const cases: [string, PaymentState, Happening, follows: string][] = [
  ['a new order', noPayment, { order: 'SH1' }, 'made'],
  ['it is due', made, says('due', 'tap'), 'offered: offer'],
  ['it costs nothing', made, says('settled', 'tap'), 'paid: needsNone'],
  ['it was cancelled', offered, says('cancelled', 'before'), 'gone: cancelled'],
  ['a new one takes its time to show', made, says('hidden', 'tap'), 'made: hidden'],
  ['neither does it for who orders', made, says('hidden', 'order'), 'made: hidden'],
  ['once shown, it isn’t refused for that', offered, says('hidden', 'order'), 'offered: unclear'],
  ['no answer', offered, says('lost', 'tap'), 'offered: lost'],

  ['a payment is sent', offered, { sends: 'balance' }, 'sent balance'],
  ['and succeeds', used('balance'), { answers: 'yes' }, 'paid balance: paid'],
  ['and is refused', used('balance'), { answers: 'no' }, 'offered'],
  ['and gets no answer', used('balance'), { answers: 'nothing' }, 'unknown balance'],
  [
    'a refusal says nothing of an earlier one',
    used('balance', 'wechat'),
    { answers: 'no' },
    'unknown balance',
  ],
  ['it may still arrive', used('balance'), says('due', 'after'), 'unknown balance'],
  ['it never will', long(used('balance')), says('due', 'before'), 'offered'],
  ['the sum has changed', offered, says('changed', 'before'), 'offered: changed'],
  ['another tab was faster', offered, says('elsewhere', 'before'), 'offered: elsewhere'],
  ['a program claims too much', used('wechat'), says('due', 'claim'), 'unknown wechat: unconfirmed'],

  ['paid, but the answer was lost', used('alipay'), says('settled', 'after'), 'paid alipay: paid'],
  ['somebody else has paid', offered, says('settled', 'before'), 'paid: paidByOther'],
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
  ['nothing has come yet', left(used('wechat')), says('due', 'return'), 'unknown wechat: notYet'],
  ['nothing has come for long', long(left(used('wechat'))), says('due', 'return'), 'none'],
  ['its order isn’t shown', left(used('wechat')), says('hidden', 'return'), 'unknown wechat: notFound'],
  ['nor to another tap', left(used('wechat')), says('hidden', 'order'), 'unknown wechat: unclear'],
  ['nor to the keypad', left(used('balance')), says('hidden', 'before'), 'unknown balance: hidden'],
  ['an unpaid order was paid since', left(made, 'order'), says('settled', 'tap'), 'paid: paidEarlier'],
  ['it isn’t shown any more', left(made, 'order'), says('hidden', 'order'), 'made: unclear'],

  ['another order, while money may go', used('balance'), says('due', 'change'), 'unknown balance: wait'],
  [
    'another order, and this isn’t shown',
    used('wechat'),
    says('hidden', 'change'),
    'unknown wechat: unclear',
  ],
  ['another order, and none will', used('wechat'), says('due', 'change'), 'none'],
  [
    'another order, but this is paid',
    used('balance'),
    says('settled', 'change'),
    'paid balance: paidEarlier',
  ],
]

test.each(cases)('%s', (_, before, what, follows) => {
  const [{ is, used }, told] = next(before, what, now)
  expect([is, ...used.map(({ by }) => by)].join(' ') + (told ? `: ${told}` : '')).toBe(follows)
})

test.each([
  [{ askedAt: now }, [{ by: 'balance', at: now }]],
  [{}, [{ by: 'wechat', at: now }]],
])('what phones have stored before is read: %o', (more, used) => {
  const old = { OrderSn: 'CR1', purpose: 'card', time: now, ...more }
  const [after] = next(noPayment, { left: old }, now)
  expect(after).toEqual({
    is: 'unknown',
    OrderSn: 'CR1',
    purpose: 'card',
    time: now,
    used,
    resumes: 'payment',
  })
})
