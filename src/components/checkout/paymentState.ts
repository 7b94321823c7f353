// Where a payment stands, and what follows from whatever happens to it: one value, and one table. `usePayment` carries out
// what they say; `keptPayment` keeps the value while nobody knows how it ended.
import { longestWay } from '@/utils/request'
import { isWallet, type PayMethod } from './payMethods'

export interface PaymentState {
  /**
   * - "none": there is no order.
   * - "made": there is one; the server hasn't said yet how it stands.
   * - "offered": it is due, and nothing has been sent for it.
   * - "sent": the last of `used` is paying it now.
   * - "unknown": one of `used` may have paid it.
   * - "paid": by the last of `used`; by somebody else where that is empty.
   * - "gone": it was cancelled or deleted.
   */
  is: 'none' | 'made' | 'offered' | 'sent' | 'unknown' | 'paid' | 'gone'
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

/** As phones have stored it before. */
interface OldState extends Pick<PaymentState, 'OrderSn' | 'purpose' | 'time'> {
  used?: undefined
  /** When a balance was last asked to pay it without an answer. */
  askedAt?: number
}
export type KeptState = PaymentState | OldState

/**
 * What the server says of the order. It is also due where it "changed" to another sum than the user has read, and where
 * another tab has sent a payment "elsewhere".
 */
export type Says = 'due' | 'changed' | 'elsewhere' | 'settled' | 'cancelled' | 'hidden' | 'lost'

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

const untold = { hidden: 'hidden', lost: 'lost' } as const

/** Where nothing stands, the payment just goes on. Of a settled order `whoPaid` tells. */
const table: Record<Moment, Partial<Record<Says, Told>>> = {
  tap: { due: 'offer', cancelled: 'cancelled', ...untold },
  order: { due: 'offer', cancelled: 'cancelled', hidden: 'unclear', lost: 'lost' },
  return: { due: 'notYet', cancelled: 'cancelledEarlier', hidden: 'notFound', lost: 'lost' },
  change: { due: 'wait', hidden: 'unclear', lost: 'lost' },
  before: { changed: 'changed', elsewhere: 'elsewhere', cancelled: 'cancelled', ...untold },
  after: { cancelled: 'cancelled', ...untold },
  claim: { due: 'unconfirmed', cancelled: 'unconfirmed', hidden: 'unconfirmed', lost: 'unconfirmed' },
}

export type Happening =
  /** An order is there: a new one, a listed one, or an unpaid one of before. */
  | { order: string; purpose?: string; isResumed?: boolean }
  /** A payment without an answer was left here before a reload, on an earlier visit, or in another tab. */
  | { left: KeptState; byReload?: boolean }
  | { sends: PayMethod }
  | { answers: 'yes' | 'no' | 'nothing' }
  | { says: Says; when: Moment }
  /** The user knows how it ended, or wants something else. */
  | 'over'

/** The payment, for the ways to pay it. Both resolve with what the user is to be told, if anything. */
export interface PaymentSteps {
  happens: (what: Happening) => Told | undefined
  /** Asks the server how the order stands. */
  look: (when: 'before' | 'after' | 'claim', loading?: string) => Promise<Told | undefined>
  /** Why the server didn't tell that. */
  why: () => string
}

/** As far as anybody knows, the order is still to be paid. */
export const isStillOpen = (told?: Told) => !told || told === 'lost' || told === 'hidden'

/** Milliseconds after which even a reloaded page tells in a toast how its payment ended. */
const stillNews = 15 * 60_000

export function next(state: PaymentState, what: Happening, now = Date.now()): [PaymentState, told?: Told] {
  const { used } = state
  if (what === 'over') return [noPayment]
  if ('order' in what) {
    const { order: OrderSn, purpose = '', isResumed } = what
    return [{ is: 'made', OrderSn, purpose, time: now, used: [], resumes: isResumed ? 'order' : undefined }]
  }
  if ('left' in what) {
    const { OrderSn, purpose, time, ...left } = what.left
    const { askedAt } = left as OldState
    const sent = left.used ?? [{ by: askedAt ? 'balance' : 'wechat', at: askedAt ?? time }]
    const resumes = what.byReload ? 'reload' : 'payment'
    return [{ is: 'unknown', OrderSn, purpose, time, used: sent, resumes }]
  }
  if ('sends' in what) return [{ ...state, is: 'sent', used: [...used, { by: what.sends, at: now }] }]
  if ('says' in what) return asked(state, what.says, what.when, now)
  if (what.answers === 'yes') return [{ ...state, is: 'paid', used: used.slice(-1) }, 'paid']
  // A refusal, as of a wrong password or an ended session, says nothing of what was used before.
  return [open(state, what.answers === 'no' ? used.slice(0, -1) : used)]
}

const open = (state: PaymentState, used: PaymentState['used']): PaymentState => ({
  ...state,
  is: used.length ? 'unknown' : 'offered',
  used,
})

/** A balance was asked to pay it and hasn't answered: the call may still arrive. */
const mayArrive = ({ by, at }: PaymentState['used'][number], now: number) =>
  isWallet(by) && Math.abs(now - at) < longestWay

function asked(state: PaymentState, says: Says, when: Moment, now: number): [PaymentState, told?: Told] {
  const told = table[when][says]
  if (says === 'settled')
    return [{ ...state, is: 'paid', used: ownPayment(state) }, whoPaid(state, when, now)]
  // A new order may take its time to show.
  if (says === 'hidden' && when === 'order' && state.is === 'made' && !state.resumes) return [state, 'hidden']
  // A refusal tells nothing: the order, and what was used to pay it, stay known.
  if (says === 'lost' || says === 'hidden' || when === 'claim') return [state, told]
  if (says === 'cancelled') return [{ ...state, is: 'gone' }, told]

  // What hasn't arrived by now never will.
  const used = state.used.filter((one) => !isWallet(one.by) || mayArrive(one, now))
  const isAwaited = used.some((one) => mayArrive(one, now))
  const isNews = when === 'return' && now - state.time < stillNews
  if ((when === 'return' || when === 'change') && !isAwaited && !isNews) return [noPayment]
  return [
    { ...open(state, used), resumes: told === 'offer' && state.resumes ? 'order' : state.resumes },
    told,
  ]
}

/** A friend's payment is not the user's. */
const ownPayment = ({ used }: PaymentState) => used.filter(({ by }) => by !== 'delivery').slice(-1)

/** Only what this payment has used may be named as the user's own. */
function whoPaid(state: PaymentState, when: Moment, now: number): Told {
  const { is, resumes, time } = state
  // On a page that was opened anew, a success page could be taken for that of a new purchase.
  const isEarlier = resumes === 'payment' || (resumes === 'reload' && now - time >= stillNews)
  if (isEarlier || when === 'change' || (resumes && is === 'made')) return 'paidEarlier'
  if (is === 'made' || is === 'paid') return 'needsNone'
  return ownPayment(state).length ? 'paid' : 'paidByOther'
}
