// Signing in and binding accounts of other services.
import { notHere, service, showView } from './standIn'

const names = { weixin: '微信', alipay: '支付宝', douyin: '抖音', wxwork: '企业微信' }

export type Account = keyof typeof names
export type Authorised = { code: string; state?: string } | 'cancelled' | 'failed' | 'missing'

/** People that the local backend knows. */
export const knownPeople: [id: number, role: string][] = [
  [101, '买家'],
  [102, '新人'],
  [123, '店长'],
  [104, '合伙店长'],
  [105, '柚商代理'],
  [900, '门店商家'],
  [3, '网店商家'],
  [1, '管理员'],
]

/** The code of an account that nobody has used yet. */
export const newCode = (account: Account) =>
  `${account === 'weixin' ? 'wx' : account}-new-${crypto.getRandomValues(new Uint32Array(1))[0]}`

/** A `state` comes back with the code, so that the caller can tell that it answers its own request. */
export const authorise = service(
  'authorise',
  __LOCAL__
    ? (account: Account, state?: string): Promise<Authorised> =>
        showView(
          () => import('./sheets/AccountSheet.vue'),
          { account, name: names[account], state },
          { answer: 'cancelled' },
        )
    : notHere('第三方账号授权', 'cancelled'),
  'failed',
  { leaves: true },
)

/** The operator's full-screen view for signing in with the phone's own number. */
export interface NumberView {
  main: string
  second: string
  ticked: boolean
  privacy: (string | { title: string; link: string })[]
}

export type NumberOutcome = { accessToken: string; openid: string } | 'left' | 'unavailable'

export const authoriseNumber = service(
  'authoriseNumber',
  __LOCAL__
    ? (view: NumberView): Promise<NumberOutcome> =>
        showView(() => import('./sheets/NumberSignIn.vue'), { view }, { answer: 'left' })
    : async () => 'unavailable' as const,
  'unavailable',
)

/** The one-time code of "getPhoneNumber:ok". */
export const askNumber = service(
  'askNumber',
  __LOCAL__
    ? (): Promise<string | undefined> =>
        showView(() => import('./sheets/NumberSheet.vue'), {}, { answer: undefined })
    : notHere('获取本机号码', undefined),
  undefined,
)
