// The user's addresses, for every page that sends something somewhere.
import { AddressKind, ParcelSide, type MemberAddressInfo } from '@/api/addressBook'
import { openForResult } from '@/framework/navigation'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export const loadAddresses = (Type: AddressKind, PageIndex: number) =>
  postUrl('UserInfo/GetMemberAddress', {
    UserId: session.user.Id,
    Type,
    PageIndex,
    PageSize: 20,
  })

/** The whole address in one line; 上海市 is both province and city. */
export const fullAddress = (
  address: Pick<MemberAddressInfo, 'Province' | 'City' | 'Area' | 'Street' | 'Address'>,
  between = '',
) =>
  [...new Set([address.Province, address.City, address.Area, address.Street, address.Address])]
    .filter(Boolean)
    .join(between)

/** Lets the user choose an address from the book; `undefined` when none is chosen. */
export async function pickAddress({ sameCity = false } = {}): Promise<MemberAddressInfo | undefined> {
  const address = await openForResult(
    'pagesMember/address/list',
    {
      add: 1,
      type: sameCity ? AddressKind.sameCity : AddressKind.ordinary,
      sj: ParcelSide.recipient,
    },
    'Address',
  )
  return address && 'Id' in address ? address : undefined
}
