// The user's addresses, for every page that sends something somewhere.
import { openForResult } from '@/framework/navigation'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** An address as the server keeps it. */
export interface MemberAddressInfo {
  Id: number
  UserId: number
  RealName: string
  Mobile: string
  Province: string
  City: string
  Area: string
  Street: string
  Address: string
  IsDefault: number | boolean
  Sex: number
  /** Required for a same-city address. */
  Lon: number | ''
  Lat: number | ''
  /** 0 ordinary, 1 same-city. */
  Type: number
}

export const loadAddresses = (Type: number, PageIndex: number) =>
  postUrl<Reply & { MemberAddressInfo: MemberAddressInfo[] }>('UserInfo/GetMemberAddress', {
    UserId: session.user.Id,
    Type,
    PageIndex,
    PageSize: 20,
  })

/** The whole address in one line. */
export const fullAddress = (
  address: Pick<MemberAddressInfo, 'Province' | 'City' | 'Area' | 'Street' | 'Address'>,
  between = '',
) =>
  [address.Province, address.City, address.Area, address.Street, address.Address]
    .filter(Boolean)
    .join(between)

interface Wish {
  sameCity?: boolean
  /** Sender addresses are worded so; they lie in the same book. */
  sender?: boolean
}

/** Lets the user choose an address from the book; nothing when he just comes back. */
export const pickAddress = ({ sameCity, sender }: Wish = {}) =>
  openForResult<MemberAddressInfo>(
    'pagesMember/address/list',
    { add: 1, type: sameCity ? 1 : 0, sj: sender ? 0 : 1 },
    'Address',
  )
