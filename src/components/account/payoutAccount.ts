// The withdrawal accounts, as the user record keeps them.
import { readRecord } from '@/rules/json'
import { session } from '@/utils/session'

export interface AlipayAccount {
  alipayId: string
  /** The holder. */
  name: string
}

export interface BankAccount {
  BankName: string
  Id: string
  RealName: string
  BankId: string
  BankCard: string
}

/** Some servers hand the text out URL-escaped. */
function read<T>(text: string): T | undefined {
  try {
    return readRecord<T>(text) ?? readRecord<T>(decodeURIComponent(text))
  } catch {
    return undefined // a broken escape: counts as no account
  }
}

export const alipayAccount = () => read<AlipayAccount>(session.user.MerchAlipayBind)
export const bankAccount = () => read<BankAccount>(session.user.MerchCash)
