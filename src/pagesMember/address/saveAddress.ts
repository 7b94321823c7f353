// What an address form saves, and that it is in the book once, also after a lost answer.
import type { AddressFields, AddressKind, MemberAddressInfo } from '@/api/addressBook'
import { findInBook, isSameAddress } from '@/components/account/addressBook'
import { useAttempt } from '@/components/base/attempt'
import { streetOf } from '@/components/forms/askAddress'
import { submit } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface EditedAddress extends AddressFields {
  /** Empty for a new one. */
  Id: number | ''
  IsDefault: MemberAddressInfo['IsDefault']
}

/** Of a detail that the server takes. */
export const shortest = 3

/** What a save sends, and what the page that asked gets. Many type the region once more. */
export function fieldsOf(form: AddressFields): AddressFields {
  const { RealName, Mobile, Province, City, Area, Street, Lon, Lat } = form
  const detail = streetOf({ province: Province, city: City, district: Area, address: form.Address })
  const Address = detail.startsWith(Street) ? detail.slice(Street.length).trim() : ''
  const place = Address.length < shortest ? { Street: '', Address: detail } : { Street, Address }
  return { RealName: RealName.trim(), Mobile, Province, City, Area, ...place, Lon, Lat }
}

/** Resolves with the saved address, whose `Id` may be unknown; `undefined`, after a toast, when it wasn't saved. */
export function useSaveAddress(Type: AddressKind) {
  const attempt = useAttempt<true>('address')

  return async function save({ Id, IsDefault, ...form }: EditedAddress) {
    const fields = fieldsOf(form)
    const findSaved = async () => (await findInBook(Type, (row) => isSameAddress(row, fields)))?.Id
    let savedId = Id || (attempt.unanswered() && (await findSaved()))
    if (!Id) attempt.remember(true)
    const reply = await submit(
      'UserInfo/UpdateMemberAddress',
      { Id: savedId || '', UserId: session.user.Id, ...fields, IsDefault, Sex: 0, Type },
      {
        loading: '正在保存',
        recover: async () => !Id && !!(savedId = await findSaved()),
      },
    )
    if (!reply) return undefined
    attempt.forget()
    return { ...fields, Id: savedId || Number(reply.CommInfo) || undefined }
  }
}
