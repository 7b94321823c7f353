// Changing one item of the signed-in user's profile.
import type { Takes } from '@/api'
import { ProfileItem, type UserInfo } from '@/api/account'
import { askNumber } from '@/phone/accounts'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { AlipayAccount, BankAccount } from './payoutAccount'

interface Place {
  province: string
  city: string
  town: string
}

/** The value that `saveProfile` takes for each item. */
interface ProfileValues {
  [ProfileItem.avatar]: string
  [ProfileItem.nickname]: string
  [ProfileItem.ownMobile]: undefined
  [ProfileItem.alipayAccount]: AlipayAccount
  /** "1990-01-31" */
  [ProfileItem.birthday]: string
  [ProfileItem.region]: Place & { address: string }
  [ProfileItem.bankAccount]: BankAccount
  [ProfileItem.storeManager]: undefined
  [ProfileItem.sellingTeamWithMobile]: undefined
  [ProfileItem.sellingTeam]: undefined
  [ProfileItem.shop]: { ShopName: string; ShopLogo: string; Describe?: string }
  [ProfileItem.shopArea]: Place & { Lon: number; Lat: number }
  [ProfileItem.weixinId]: string
  [ProfileItem.privacy]: boolean
  [ProfileItem.noticeKinds]: number[]
}
type ProfileType = keyof ProfileValues
type WriteBack = {
  [Type in ProfileType]?: (value: ProfileValues[Type], info: string) => Partial<UserInfo>
}

/** What changes in the user record once the server has accepted it. */
const writeBack: WriteBack = {
  [ProfileItem.avatar]: (Avatar) => ({ Avatar }),
  [ProfileItem.nickname]: (NickName) => ({ NickName }),
  [ProfileItem.ownMobile]: (_, Mobile) => ({ Mobile }),
  [ProfileItem.alipayAccount]: (account) => ({ MerchAlipayBind: JSON.stringify(account) }),
  [ProfileItem.birthday]: (BirthDate) => ({ BirthDate }),
  [ProfileItem.region]: ({ province, city, town }) => ({ Province: province, City: city, Area: town }),
  [ProfileItem.bankAccount]: (account) => ({ MerchCash: JSON.stringify(account) }),
  [ProfileItem.storeManager]: () => ({ IsShop: true }),
  [ProfileItem.shop]: ({ ShopName, ShopLogo }) => ({ ShopName, ShopLogo }),
  [ProfileItem.privacy]: (Privacy) => ({ Privacy }),
  [ProfileItem.noticeKinds]: (kinds) => ({ Message: JSON.stringify(kinds) }),
}

/** The toast for a refusal without `Info`. */
const refusals: Partial<Record<ProfileItem, string>> = {
  [ProfileItem.storeManager]: '店长申请失败',
  [ProfileItem.sellingTeamWithMobile]: '秒杀带货申请失败',
  [ProfileItem.sellingTeam]: '秒杀带货申请失败',
}

/** The platform's own notation for records: single quotes, so those in a value are escaped. */
const quoted = (fields: Record<string, string>) =>
  `{${Object.entries(fields)
    .map(([name, value]) => `'${name}':'${value.replace(/[\\']/g, '\\$&')}'`)
    .join(',')}}`

type SentValue = Takes<'UserInfo/UpdateUserType'>['Value']

function outgoing(value: ProfileValues[ProfileType]): SentValue {
  if (typeof value === 'boolean') return Number(value)
  if (typeof value !== 'object') return value
  return 'ShopName' in value ? shopValue(value) : JSON.stringify(value)
}

/** With a description the shop is sent as a record, without one as text. */
const shopValue = ({ ShopName, ShopLogo, Describe }: ProfileValues[typeof ProfileItem.shop]) =>
  Describe === undefined ? quoted({ ShopName, ShopLogo }) : { ShopName, ShopLogo, Describe }

const send = (Type: ProfileItem, Value?: SentValue, AgentId?: number | string) =>
  submit(
    'UserInfo/UpdateUserType',
    { ExtensionCode: session.account.ExtensionCode, Type, Value, AgentId },
    {
      loading: '正在保存',
      refused: refusals[Type] ?? '保存失败，请重试',
      recover: async () => Type === ProfileItem.storeManager && session.shows(({ IsShop }) => IsShop),
    },
  )

async function sendOwnNumber(Type: ProfileItem, AgentId?: number | string) {
  const Code = await askNumber()
  return Code ? send(Type, quoted({ Code, Type: '1' }), AgentId) : undefined
}

/** Saves one item, then changes it in the session. False after a failure, which shows its toast. */
export async function saveProfile<Type extends ProfileType>(
  Type: Type,
  Value?: ProfileValues[Type],
  AgentId?: number | string,
): Promise<boolean> {
  const reply = await (Type === ProfileItem.ownMobile || Type === ProfileItem.sellingTeamWithMobile
    ? sendOwnNumber(Type, AgentId)
    : send(Type, outgoing(Value), AgentId))
  if (!reply) return false
  session.patch(writeBack[Type]?.(Value as ProfileValues[Type], reply.Info ?? '') ?? {})
  return true
}

/** Binds the phone's own number. False after a failure; `undefined` when the user declines. */
export async function bindOwnMobile(): Promise<boolean | undefined> {
  const Code = await askNumber()
  if (!Code) return undefined
  const reply = await send(ProfileItem.ownMobile, quoted({ Code, Type: '1' }))
  if (reply) session.patch({ Mobile: reply.Info ?? '' })
  return !!reply
}

/** The phone's own number, for the mobile field of a form. */
export const ownMobile = async (): Promise<string | undefined> =>
  (await sendOwnNumber(ProfileItem.readOwnMobile))?.Info
