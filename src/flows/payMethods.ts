// The ways to pay an order, as rows: what each asks of the server and of the phone.
import type { Reply } from '@/utils/httpClient'

/** How an order stands, and what the payer holds. */
export interface ClickPayInfo extends Reply {
  /** 0 due, above 0 settled, -1 cancelled. */
  Status: number
  Amount: number
  Balance: number
  /** On the member card of the order's merchant. */
  Merchbalance: number
  /** Consumption funds. */
  Frozen_balance: number
  PayPwdStatus: boolean
  /** WeChat and Alipay are paid in the platform's mini program. */
  IsMiniPay: boolean
  MerchId: number
}

interface WalletRow {
  name: string
  /** Told when it is too small. */
  short: string
  held: 'Balance' | 'Frozen_balance' | 'Merchbalance'
  /** What the keypad is titled, and the mask while it pays. */
  title: string
  paying: string
  path: string
  orderField: 'OrderId' | 'OrderSn'
}

/** Balances: paid with the pay password. */
export const wallets: Record<'balance' | 'fbalance' | 'merchbalance', WalletRow> = {
  balance: {
    name: '余额',
    short: '余额不足',
    held: 'Balance',
    title: '余额支付',
    paying: '余额支付中',
    path: 'UserInfo/GetBalancePayInfo',
    orderField: 'OrderId',
  },
  fbalance: {
    name: '消费金',
    short: '消费金余额不足',
    held: 'Frozen_balance',
    title: '消费金支付',
    paying: '消费金支付中',
    path: 'UserInfo/GetFBalancePayInfo',
    orderField: 'OrderId',
  },
  merchbalance: {
    name: '会员卡余额',
    short: '会员卡余额不足',
    held: 'Merchbalance',
    title: '余额支付',
    paying: '商家余额支付中',
    path: 'ShopInfo/GetMerchBalancePayInfo',
    orderField: 'OrderSn',
  },
}

/** The phone's payment services; see `payByService`. */
export const services = {
  wechat: { name: '微信支付', paysRest: true },
  alipay: { name: '支付宝支付', paysRest: true },
  /** Instalments always pay the whole. */
  bankpay: { name: '花呗分期支付', paysRest: false },
}

export type Wallet = keyof typeof wallets
export type Service = keyof typeof services
/** "delivery" asks a WeChat friend to pay. */
export type PayMethod = Wallet | Service | 'delivery'

export const isWallet = (method: PayMethod): method is Wallet => method in wallets
export const isService = (method: PayMethod): method is Service => method in services
