// The ways to pay an order, as rows: what each asks of the server and of the phone.
import type { WeixinOrder } from '@/phone/payment'
import type { Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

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
    held: 'Balance',
    title: '余额支付',
    paying: '余额支付中',
    path: 'UserInfo/GetBalancePayInfo',
    orderField: 'OrderId',
  },
  fbalance: {
    name: '消费金',
    held: 'Frozen_balance',
    title: '消费金支付',
    paying: '消费金支付中',
    path: 'UserInfo/GetFBalancePayInfo',
    orderField: 'OrderId',
  },
  merchbalance: {
    name: '会员余额',
    held: 'Merchbalance',
    title: '余额支付',
    paying: '商家余额支付中',
    path: 'ShopInfo/GetMerchBalancePayInfo',
    orderField: 'OrderSn',
  },
}

/** What the server has prepared for the phone's payment service. */
export interface PreparedOrder extends Reply, Omit<WeixinOrder, 'package'> {
  wx_package: string
}

interface ServiceRow {
  name: string
  path: string
  payer: () => object
  order: (reply: PreparedOrder) => WeixinOrder | string
  /** Its code in the platform's mini programs. Without one it is always paid here, and in full. */
  paytype?: 1 | 2
}

const alipay = {
  path: 'UserInfo/GetAliPayInfo',
  payer: () => ({ OpenId: session.user.AliPayOpenId, IsAlipayWeb: session.account.IsAlipayWeb }),
  order: ({ Temp_Data = '' }: PreparedOrder) => Temp_Data,
}

export const services: Record<'wechat' | 'alipay' | 'bankpay', ServiceRow> = {
  wechat: {
    name: '微信支付',
    path: 'UserInfo/GetWeChatPayInfo',
    payer: () => ({ OpenId: session.account.Openid }),
    order: ({ appid, noncestr, wx_package, partnerid, prepayid, timestamp, sign }) => {
      return { appid, noncestr, package: wx_package, partnerid, prepayid, timestamp, sign }
    },
    paytype: 1,
  },
  alipay: { name: '支付宝支付', ...alipay, paytype: 2 },
  bankpay: { name: '花呗分期支付', ...alipay },
}

export type Wallet = keyof typeof wallets
export type Service = keyof typeof services
/** "delivery" asks a WeChat friend to pay. */
export type PayMethod = Wallet | Service | 'delivery'

export const isWallet = (method: PayMethod): method is Wallet => method in wallets
export const isService = (method: PayMethod): method is Service => method in services
