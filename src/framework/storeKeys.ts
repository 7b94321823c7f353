// All that the app keeps in the device store: whom each key belongs to, and the type of its value. A "#" at the end of a name
// stands for an Id or a code, after which more may follow a "-". The browser's stand-ins for the phone keep theirs beside
// these, under names that begin with "phone".
import type { UserData, UserInfo } from '@/api/account'
import type { BankEntry } from '@/api/onboarding'
import type { InviteEntry, ShopEntry } from '@/api/subsidyTab'
import type { WifiCode } from '@/api/wifi'
import type { Place, Point } from '@/phone/location'

/** Only for the compiler. */
const holds = <Value = never>(): Value | undefined => undefined

/** The sign-in itself, emptied when it ends. Other tabs follow when the user record changes: it is the last. */
export const ofSession = {
  WXUSERDATA: holds<UserData>(),
  YOZSTALL: holds<string>(), // the API token
  YOZSTALLIM: holds<string>(), // what signs the chat in
  WXUSERAllDATA: holds<UserInfo & { TipsCode?: string }>(),
}

/** Goes when the user signs out, when his session ends, and when another user signs in. */
export const ofUser = {
  searchList: holds<string[]>(), // searches for goods
  searchstroeList: holds<string[]>(), // searches for stores
  MerchId: holds<number>(), // the merchant of the package pages
  QqKey: holds<string>(), // the QQ group of a zone's owner, and its picture
  Qqimg: holds<string>(),
  nnum: holds<number>(), // unread messages
  // What the subsidy tab is to open; 0 once it has.
  butie: holds<string | number>(),
  isad: holds<string | number>(),
  dian: holds<ShopEntry | 0>(),
  tuan: holds<InviteEntry | 0>(),
  noticeMark: holds<string>(), // tells the app's own notices from others
}

/** The user's application for a shop. Goes once it is sent. */
export const ofApplication = {
  // The steps, by the company's kind. Their pages know the fields.
  'oneStepModel#': holds<object>(),
  'twoStepModel#': holds<object>(),
  'twoStepModel_c#': holds<object>(),
  'threeStepModel#': holds<object>(),
  // The bank and the branch of the personal account, then of the corporate one.
  bank: holds<BankEntry>(),
  paybank: holds<BankEntry>(),
  p_bank: holds<BankEntry>(),
  p_paybank: holds<BankEntry>(),
}

/** Outlasts a session that has ended. Goes when the user signs out, and when another one signs in. */
export const ofOwner = {
  ...ofApplication,
  wifiSettings: holds<Pick<WifiCode, 'Id'> & Partial<WifiCode>>(), // as last saved
  unsureDeletions: holds<string[]>(), // pictures whose deletion got no answer
  ownerId: holds<number>(), // whose all this is, for when nobody is signed in
}

/** Has no answer yet, or isn't paid: waits for the return of the user whose Id the key names. */
export const ofReturn = {
  'unpaid-#': holds<[purpose: string, OrderSn: string][]>(),
  // What was sent, as `useAttempt` remembers it.
  'unanswered-#': holds<unknown>(),
  'payment-#': holds<unknown>(),
  'grab-#': holds<unknown>(),
} satisfies Record<`${string}-#`, unknown>

/** Stays, whoever uses the phone. */
export const ofDevice = {
  shareid: holds<number>(), // who brought the user here: `setReferrer` changes it, also at the sign-out
  tuijian: holds<boolean>(), // recommendations
  iscellmp3: holds<boolean>(), // the short cues of money and orders
  // The last answer to each permission: 1 granted, -1 refused.
  IsCAMERA: holds<number>(),
  CALLPHONE: holds<number>(),
  LOCATION: holds<number>(),
  LOCATIONTIME: holds<number>(), // when it was refused
  storeCity: holds<Pick<Place, 'province' | 'city'> & Point & { picked?: string }>(),
  lotusAddressJson: holds<string>(), // the country's regions
  WechatTime: holds<number>(), // when the last interstitial advertisement was shown
  unipush_id: holds<string>(), // the address of this device for notices
  // For other readers of the device store: the platform code, and the newest release for iPhones.
  '1': holds<string>(),
  IosCode: holds<number>(),
}

type Table = typeof ofSession & typeof ofUser & typeof ofOwner & typeof ofReturn & typeof ofDevice
type Name = keyof Table
type KeyOf<N> = N extends `${infer Start}#` ? `${Start}${number}` | `${Start}${number}-${string}` : N

/** Every key, or those of a name. */
export type StoreKey<N extends Name = Name> = KeyOf<N>
export type StoreValue<Key extends StoreKey> = {
  [N in Name]: Key extends KeyOf<N> ? Exclude<Table[N], undefined> : never
}[Name]
