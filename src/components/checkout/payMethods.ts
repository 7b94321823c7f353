// The ways to pay an order, as rows: what each asks of the server and of the phone.
import { pay } from '@/phone/payment'
import { postUrl, type PostOptions, type Settled } from '@/utils/httpClient'

interface WalletPayment {
  UserId: number
  Pwd: string
}

interface WalletRow {
  /** In the list of ways to pay: as one of them, and when it is too small. */
  names: [pays: string, lacks: string]
  /** The toast when it is too small. */
  short: string
  held: 'Balance' | 'Frozen_balance' | 'Merchbalance'
  /** The keypad's title, and the loading text while it pays. */
  title: string
  paying: string
  post: (order: string, payer: WalletPayment, options: PostOptions) => Promise<Settled>
}

/** Balances: paid with the pay password. */
export const wallets: Record<'balance' | 'fbalance' | 'merchbalance', WalletRow> = {
  balance: {
    names: ['余额支付', '余额不足'],
    short: '余额不足',
    held: 'Balance',
    title: '余额支付',
    paying: '余额支付中',
    post: (OrderId, payer, options) => postUrl('UserInfo/GetBalancePayInfo', { ...payer, OrderId }, options),
  },
  fbalance: {
    names: ['消费金支付', '消费金不足'],
    short: '消费金余额不足',
    held: 'Frozen_balance',
    title: '消费金支付',
    paying: '消费金支付中',
    post: (OrderId, payer, options) => postUrl('UserInfo/GetFBalancePayInfo', { ...payer, OrderId }, options),
  },
  merchbalance: {
    names: ['会员支付', '会员余额不足'],
    short: '会员卡余额不足',
    held: 'Merchbalance',
    title: '余额支付',
    paying: '商家余额支付中',
    post: (OrderSn, payer, options) =>
      postUrl('ShopInfo/GetMerchBalancePayInfo', { ...payer, OrderSn }, options),
  },
}

/** The phone's payment services; see `payByService`. */
export const payServices = {
  wechat: { name: '微信支付', paysRest: true },
  alipay: { name: '支付宝支付', paysRest: true },
  /** Instalments always pay the whole. */
  bankpay: { name: '花呗分期支付', paysRest: false },
}

export type Wallet = keyof typeof wallets
export type Service = keyof typeof payServices
/** "delivery" asks a WeChat friend to pay. */
export type PayMethod = Wallet | Service | 'delivery'

export const isWallet = (method: PayMethod): method is Wallet => method in wallets
export const isService = (method: PayMethod): method is Service => method in payServices
/** Only what works here is offered. */
export const worksHere = (method: PayMethod) => !isService(method) || !pay.missing
