// The merchants' cashiers with their tier lists, and the codes that members show to pay.
import type { CashierSwitch, EntityBasicDateInfo } from '@/api/cashier'
import type { Db } from '../core/db'
import { number, records } from '../core/fields'

export interface Cashier extends Omit<EntityBasicDateInfo, CashierSwitch>, Record<CashierSwitch, boolean> {
  MerchId: number
}

/** Each user has at most one. */
interface IssuedCode {
  UserId: number
  /** 0: valid at any merchant. */
  MerchId: number
  PaymentCode: string
  issuedAt: number
  /** The order that it paid; empty while it is unused. */
  OrderSn: string
}

export const cashierTables = () => ({
  cashiers: [] as Cashier[],
  memberCodes: [] as IssuedCode[],
})

export const cashierOf = (db: Db, MerchId: number): Cashier | undefined =>
  db.cashiers.find((cashier) => cashier.MerchId === MerchId)

/** The steps of a tier list's JSON text, as numbers. */
export const tiersIn = (list: unknown) =>
  records(list).map(({ money, persent }) => ({ money: number(money), persent: number(persent) }))

const reached = (amount: number, list: unknown) => tiersIn(list).findLast(({ money }) => money <= amount)

/** The percentage for a bill; below the first threshold, that of the first step. */
export const rateAt = (amount: number, list: unknown): number =>
  (reached(amount, list) ?? tiersIn(list)[0])?.persent ?? 0

/** The gift in yuan; none below the first threshold. */
export const giftAt = (amount: number, list: unknown): number => reached(amount, list)?.persent ?? 0
