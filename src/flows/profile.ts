// Changing one item of the signed-in user's profile.
import { askNumber } from '@/phone/accounts'
import { postUrl, showNone } from '@/utils/httpClient'
import type { UserInfo } from '@/utils/records'
import { session } from '@/utils/session'
import type { AlipayAccount, BankAccount } from './payoutAccount'

interface Place {
  province: string
  city: string
  town: string
}

/** What each `Type` takes. */
interface ProfileValues {
  /** Avatar. */
  1: string
  /** Nickname. */
  2: string
  /** The phone's own number, which the phone is asked for. */
  3: undefined
  /** Alipay account for payouts. */
  7: AlipayAccount
  /** Birthday, "1990-01-31". */
  8: string
  /** Region. */
  9: Place & { address: string }
  /** Bank account for payouts. */
  11: BankAccount
  /** Becoming a store manager under `AgentId`. */
  13: undefined
  /** Joining the selling team of `AgentId` with the phone's own number. */
  15: undefined
  /** Joining the selling team of `AgentId`. */
  16: undefined
  /** Shop name and logo. */
  17: { ShopName: string; ShopLogo: string; Describe?: string }
  /** Where the shop is. */
  22: Place & { Lon: number; Lat: number }
  /** WeChat id. */
  24: string
  /** The privacy switch. */
  25: boolean
  /** The notice kinds that are on. */
  26: number[]
}
type ProfileType = keyof ProfileValues
type WriteBack = {
  [Type in ProfileType]?: (value: ProfileValues[Type], info: string) => Partial<UserInfo>
}

/** What changes in the user record once the server has accepted it. */
const writeBack: WriteBack = {
  1: (Avatar) => ({ Avatar }),
  2: (NickName) => ({ NickName }),
  3: (_, Mobile) => ({ Mobile }),
  7: (account) => ({ MerchAlipayBind: JSON.stringify(account) }),
  8: (BirthDate) => ({ BirthDate }),
  9: ({ province, city, town }) => ({ Province: province, City: city, Area: town }),
  11: (account) => ({ MerchCash: JSON.stringify(account) }),
  13: () => ({ IsShop: true }),
  17: ({ ShopName, ShopLogo }) => ({ ShopName, ShopLogo }),
  25: (Privacy) => ({ Privacy }),
  26: (kinds) => ({ Message: JSON.stringify(kinds) }),
}

/** Said in place of the server's reason. */
const refusals: Partial<Record<number, string>> = {
  13: '店长申请失败',
  15: '秒杀带货申请失败',
  16: '秒杀带货申请失败',
}

/** The platform's own notation for records: single quotes, so those in a value are escaped. */
const quoted = (fields: Record<string, string>) =>
  `{${Object.entries(fields)
    .map(([name, value]) => `'${name}':'${value.replace(/[\\']/g, '\\$&')}'`)
    .join(',')}}`

function outgoing(value: unknown): unknown {
  if (typeof value === 'boolean') return Number(value)
  return typeof value === 'object' ? JSON.stringify(value) : value
}

/** A shop with its description travels as a record, without it as text. */
const shopValue = ({ ShopName, ShopLogo, Describe }: ProfileValues[17]) =>
  Describe === undefined ? quoted({ ShopName, ShopLogo }) : { ShopName, ShopLogo, Describe }

async function send(Type: number, Value?: unknown, AgentId?: number | string) {
  const { ExtensionCode } = session.account
  const reply = await postUrl(
    'UserInfo/UpdateUserType',
    { ExtensionCode, Type, Value, AgentId },
    { loading: '正在保存' },
  )
  if (reply && !reply.Result) showNone(refusals[Type] ?? (reply.Info || '保存失败，请重试'))
  return reply?.Result ? reply : undefined
}

async function sendOwnNumber(Type: number, AgentId?: number | string) {
  const Code = await askNumber()
  return Code ? send(Type, quoted({ Code, Type: '1' }), AgentId) : undefined
}

/** Saves one item, then changes it in the session. A refusal is told; false: nothing has changed. */
export async function saveProfile<Type extends ProfileType>(
  Type: Type,
  Value?: ProfileValues[Type],
  AgentId?: number | string,
): Promise<boolean> {
  const reply = await (Type === 3 || Type === 15
    ? sendOwnNumber(Type, AgentId)
    : send(Type, Type === 17 ? shopValue(Value as ProfileValues[17]) : outgoing(Value), AgentId))
  if (!reply) return false
  session.patch(writeBack[Type]?.(Value as ProfileValues[Type], reply.Info ?? '') ?? {})
  return true
}

/** The phone's own number, for the mobile field of a form. */
export const ownMobile = async (): Promise<string | undefined> => (await sendOwnNumber(10))?.Info
