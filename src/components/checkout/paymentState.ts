// Where a payment stands, and what follows from whatever happens to it: one value, and one table. `usePayment` carries out
// what they say; `keptPayment` keeps the value while nobody knows how it ended.
//
//   none → made → open → paid
//                   ↘ gone
//
// An order is "made", the server shows that it is due, and one of `used` pays it, or it is cancelled. Both ends may also be
// found at the first look, and whatever the server calls due is "open" again. A payment that an earlier visit or another tab
// has left begins as "open", an unpaid order as "made". It all goes back to "none" once it is "over", or nothing more can come
// of an earlier payment.
import { longestWay } from '@/utils/request'
import { isWallet, type PayMethod } from './payMethods'

export interface PaymentState {
  /**
   * - "none": there is no order.
   * - "made": there is one; the server hasn't said yet how it stands.
   * - "open": it is to be paid, as far as anybody knows; one of `used` may have done it.
   * - "paid": by the last of `used`; by somebody else where that is empty.
   * - "gone": it was cancelled.
   */
  is: 'none' | 'made' | 'open' | 'paid' | 'gone'
  OrderSn: string
  /** A digest of what the order is for. */
  purpose: string
  /** When it was made, by the device's clock, as `at` is. */
  time: number
  /** What was asked to pay it and hasn't said how that ended. */
  used: { by: PayMethod; at: number }[]
  /** What the user has come back to: an unpaid order, or a payment whose end he doesn't know. */
  resumes?: 'order' | 'payment' | 'reload'
}

export const noPayment: PaymentState = { is: 'none', OrderSn: '', purpose: '', time: 0, used: [] }

/** What the server says of an order. */
export type Shown = 'due' | 'settled' | 'cancelled' | 'hidden' | 'lost'

/**
 * It is also due where it "changed" to another sum than the user has read, and where another tab has sent a payment
 * "elsewhere".
 */
export type Says = Shown | 'changed' | 'elsewhere'

/** When it was asked. */
export type Moment =
  /** The user taps the button that pays an order. */
  | 'tap'
  /** He taps the one that orders something, and there is an order for it. */
  | 'order'
  /** He comes back to a payment without an answer, or another tab has sent one. */
  | 'return'
  /** He orders something else while the end of a payment isn't known. */
  | 'change'
  /** Money is about to move. */
  | 'before'
  /** A way to pay has refused, failed or not answered. */
  | 'after'
  /** A mini program claims that it was paid. */
  | 'claim'

/** What the user is told; `usePayment` has the words. */
export type Told =
  | 'offer'
  | 'changed'
  | 'elsewhere'
  | 'paid'
  | 'paidByOther'
  | 'paidEarlier'
  | 'needsNone'
  | 'cancelled'
  | 'cancelledEarlier'
  | 'notYet'
  | 'wait'
  | 'unconfirmed'
  | 'hidden'
  | 'unclear'
  | 'notFound'
  | 'lost'

/** There is nothing to tell, and what the user wants goes on. Only this word lets money move. */
export type Verdict = Told | 'goOn'

const stillDue = <Word extends Verdict>(word: Word) => ({ due: word, changed: word, elsewhere: word })
const settled = 'whoPaid'

/** `whoPaid` finds the word for a settled order. */
const table: Record<Moment, Record<Says, Verdict | typeof settled>> = {
  tap: { ...stillDue('offer'), settled, cancelled: 'cancelled', hidden: 'hidden', lost: 'lost' },
  order: { ...stillDue('offer'), settled, cancelled: 'cancelled', hidden: 'unclear', lost: 'lost' },
  return: { ...stillDue('notYet'), settled, cancelled: 'cancelledEarlier', hidden: 'notFound', lost: 'lost' },
  change: { ...stillDue('wait'), settled, cancelled: 'goOn', hidden: 'unclear', lost: 'lost' },
  before: {
    due: 'goOn',
    changed: 'changed',
    elsewhere: 'elsewhere',
    settled,
    cancelled: 'cancelled',
    hidden: 'hidden',
    lost: 'lost',
  },
  after: { ...stillDue('goOn'), settled, cancelled: 'cancelled', hidden: 'hidden', lost: 'lost' },
  claim: {
    ...stillDue('unconfirmed'),
    settled,
    cancelled: 'unconfirmed',
    hidden: 'unconfirmed',
    lost: 'unconfirmed',
  },
}

export type Happening =
  /** An order is there: a new one, a listed one, or an unpaid one of before. */
  | { order: string; purpose?: string; isResumed?: boolean }
  /** A payment without an answer was left here before a reload, on an earlier visit, or in another tab. */
  | { left: PaymentState; byReload?: boolean }
  | { sends: PayMethod }
  | { answers: 'yes' | 'no' | 'nothing' }
  | { says: Says; when: Moment }
  /** The user knows how it ended, or wants something else. */
  | 'over'

/** The payment, for the ways to pay it. */
export interface PaymentSteps {
  happens: (what: Happening) => Verdict
  /** Asks the server how the order stands. */
  look: (when: 'before' | 'after' | 'claim', loading?: string) => Promise<Verdict>
  /** Why the server didn't tell that. */
  why: () => string
}

/** As far as anybody knows, the order is still to be paid. */
export const isStillOpen = (verdict: Verdict) => ['goOn', 'lost', 'hidden'].includes(verdict)

/** Milliseconds after which even a reloaded page tells in a toast how its payment ended. */
const stillNews = 15 * 60_000

export function next(state: PaymentState, what: Happening, now = Date.now()): [PaymentState, Verdict] {
  const { used } = state
  if (what === 'over') return [noPayment, 'goOn']
  if ('order' in what) {
    const { order: OrderSn, purpose = '', isResumed } = what
    const resumes = isResumed ? 'order' : undefined
    return [{ is: 'made', OrderSn, purpose, time: now, used: [], resumes }, 'goOn']
  }
  if ('left' in what)
    return [{ ...what.left, is: 'open', resumes: what.byReload ? 'reload' : 'payment' }, 'goOn']
  if ('sends' in what) return [{ ...state, is: 'open', used: [...used, { by: what.sends, at: now }] }, 'goOn']
  if ('says' in what) return asked(state, what.says, what.when, now)
  if (what.answers === 'yes') return [{ ...state, is: 'paid', used: used.slice(-1) }, 'paid']
  // A refusal, as of a wrong password or an ended session, says nothing of what was used before.
  return [{ ...state, is: 'open', used: what.answers === 'no' ? used.slice(0, -1) : used }, 'goOn']
}

/** A balance was asked to pay it and hasn't answered: the call may still arrive. */
const mayArrive = ({ by, at }: PaymentState['used'][number], now: number) =>
  isWallet(by) && Math.abs(now - at) < longestWay

function asked(state: PaymentState, says: Says, when: Moment, now: number): [PaymentState, Verdict] {
  const word = table[when][says]
  const verdict = word === settled ? whoPaid(state, when, now) : word
  const { is, resumes } = state
  switch (says) {
    case 'settled':
      return [{ ...state, is: 'paid', used: ownPayment(state) }, verdict]
    case 'cancelled':
      return [when === 'claim' ? state : { ...state, is: 'gone' }, verdict]
    case 'hidden':
      // A new order may take its time to show.
      return [state, when === 'order' && is === 'made' && !resumes ? 'hidden' : verdict]
    case 'lost':
      // The order, and what was used to pay it, stay known.
      return [state, verdict]
    case 'due':
    case 'changed':
    case 'elsewhere':
      return when === 'claim' ? [state, verdict] : due(state, when, verdict, now)
  }
}

function due(state: PaymentState, when: Moment, verdict: Verdict, now: number): [PaymentState, Verdict] {
  // What hasn't arrived by now never will.
  const used = state.used.filter((one) => !isWallet(one.by) || mayArrive(one, now))
  const isAwaited = used.some((one) => mayArrive(one, now))
  const isNews = when === 'return' && now - state.time < stillNews
  if ((when === 'return' || when === 'change') && !isAwaited && !isNews) return [noPayment, 'goOn']
  const resumes = verdict === 'offer' && state.resumes ? 'order' : state.resumes
  // Each state is named: money may move from here.
  switch (state.is) {
    case 'none':
    case 'made':
    case 'open':
    case 'paid':
    case 'gone':
      return [{ ...state, is: 'open', used, resumes }, verdict]
  }
}

/** A friend's payment is not the user's. */
const ownPayment = ({ used }: PaymentState) => used.filter(({ by }) => by !== 'delivery').slice(-1)

/** Only what this payment has used may be named as the user's own. */
function whoPaid(state: PaymentState, when: Moment, now: number): Told {
  const { is, resumes, time } = state
  // On a page that was opened anew, a success page could be taken for that of a new purchase.
  const isEarlier = resumes === 'payment' || (resumes === 'reload' && now - time >= stillNews)
  if (isEarlier || when === 'change') return 'paidEarlier'
  switch (is) {
    case 'made':
      return resumes ? 'paidEarlier' : 'needsNone'
    case 'paid':
      return 'needsNone'
    case 'none':
    case 'open':
    case 'gone':
      return ownPayment(state).length ? 'paid' : 'paidByOther'
  }
}
