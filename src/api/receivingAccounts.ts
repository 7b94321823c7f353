// The accounts into which buyers of the selling centre pay a seller directly.
import type { Outcome } from './reply'

/** `Type` of `StoreInfo/GetCellSetpaybankInfo`. */
export const ReceivingKind = { alipay: '1', weixin: '2', bank: '3' } as const
export type ReceivingKind = (typeof ReceivingKind)[keyof typeof ReceivingKind]

/** For each kind: the switch that offers it to buyers, and the fields that travel as `val1` to `val4`. */
export const receivingFields = {
  [ReceivingKind.alipay]: { offered: 'IsZfb', values: ['ZfbName', 'ZfbZhanghao', 'ZfbMobile', 'ZfbImg'] },
  [ReceivingKind.weixin]: { offered: 'IsWx', values: ['WxName', 'WxZhanghao', 'WxMobile', 'WxImg'] },
  // The bank with its branch, the holder, the card number, the mobile.
  [ReceivingKind.bank]: { offered: 'IsBank', values: ['BankKhh', 'BankKhm', 'BankCard', 'BankMobile'] },
} as const

export const isReceivingKind = (text: string): text is ReceivingKind => Object.hasOwn(receivingFields, text)

type Fields = (typeof receivingFields)[ReceivingKind]
export type ReceivingText = Fields['values'][number]

/** "Zfb" is Alipay, "Zhanghao" an account id, "Img" the picture of a receiving code. */
export type CellpaybankInfo = Partial<
  Record<ReceivingText, string | null> & Record<Fields['offered'], boolean>
>

export interface ReceivingAccountEndpoints {
  'StoreInfo/GetCellpaybankInfo': {
    takes: { UserId: number }
    answers: Outcome & CellpaybankInfo & { payPwdStatus: boolean }
  }
  /** Saves one account. `Pwd` is the digest of the pay password; `open` is 1 or 0. */
  'StoreInfo/GetCellSetpaybankInfo': {
    takes: { UserId: number; Type: ReceivingKind; Pwd: string; open: number } & Record<
      `val${1 | 2 | 3 | 4}`,
      string
    >
    answers: Outcome
  }
}
