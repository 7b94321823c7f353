// What a page tells `usePayment`.
import type { MaybeRefOrGetter } from 'vue'
import type { ClickPayInfo } from '@/api/checkout'
import type { Settled } from '@/utils/httpClient'
import type { PayOffer } from './payChoice'
import type { PayMethod, Service, Wallet } from './payMethods'

export interface Owed {
  Amount: number
  onOrder?: string
}

export interface PaymentOptions {
  /** A `PayKind`, or a level's number; sent unchanged. */
  Type?: MaybeRefOrGetter<number | string | undefined>
  /** What the server gets for a new order: an amount, a level, its claims. The same again goes on with the same order. */
  purpose?: () => unknown
  /** What a new order will cost, in yuan, where the page knows. */
  price?: () => number
  /** The merchant of a new order, whose member card may pay it. */
  shop?: () => number | undefined
  /** How the sum that is due is rounded; by default to the fen. */
  round?: (amount: number) => number
  /** Where its payment shows: top-ups stand in no order list. */
  showsIn?: string
  /** Offered beside the sign-in's methods. A balance named in a list is left out while it is empty. */
  methods?: PayOffer
  /** The toast, or the action, for an order that is already settled. */
  settled?: string | ((order: ClickPayInfo) => unknown)
  /** What follows the user's own payment, in place of the success page. It reads the order's number before it waits. */
  onPaid?: (method: PayMethod) => unknown
  /** What follows the toast where somebody else has paid it while it was offered. */
  onPaidByOther?: (OrderSn: string) => unknown
  /** Asked before each payment; false leaves everything as it was. */
  before?: (order: ClickPayInfo) => boolean | Promise<boolean>
  /** Replaces the toast for a balance that is too small. */
  onShort?: () => void
  /** The page's own calls, by the balance that each pays from. */
  payFrom?: Partial<Record<Wallet, (Pwd: string) => Promise<Settled>>>
  /**
   * What is due where the order's state has no amount. A surcharge has its state under the number of the original
   * order, whose amount is another one. Asked before each payment; `undefined`, after a toast, stops it.
   */
  owed?: () => Owed | Promise<Owed | undefined>
  /** This is the page that mini programs and friends open: it never hands over to a mini program. */
  isPayPage?: boolean
  /** The services that are paid in the platform's mini program, whatever `IsMiniPay` says. */
  inProgram?: Service[]
  /** A WeChat payment names the order's merchant, as it does on the pay page. */
  namesMerchant?: boolean
}

/**
 * Creates the order and resolves with its number; `undefined` after it has shown why there is none. What it sends is the
 * `purpose` at the tap, so a page that asks anything in between works it out before.
 */
export type CreateOrder = () => Promise<string | undefined>

/** `askPayPassword`, which the sheet brings along. */
export type AskPassword = (request: {
  title: string
  amount: number
  check: (Pwd: string) => Promise<string | undefined>
}) => Promise<string | undefined>
