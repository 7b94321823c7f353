// What an address form saves, and that it is in the book once, also after a lost answer.
import type { AddressFields, AddressKind, MemberAddressInfo } from '@/api/addressBook'
import { findInBook, isSameAddress } from '@/components/account/addressBook'
import { useAttempt } from '@/components/base/attempt'
import { streetOf } from '@/components/forms/askAddress'
import { emit } from '@/framework/page'
import { showLoading, showNone } from '@/framework/toast'
import { networkLost, submit } from '@/utils/httpClient'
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

const loading = '正在保存'

/** Resolves with the saved address, whose `Id` may be unknown; `undefined`, after a toast, when it wasn't saved. */
export function useSaveAddress(Type: AddressKind) {
  const attempt = useAttempt<true>('address')

  return async function save({ Id, IsDefault, ...form }: EditedAddress) {
    const fields = fieldsOf(form)
    const findSaved = () => {
      const close = showLoading(loading)
      return findInBook(Type, (row) => isSameAddress(row, fields)).finally(close)
    }
    const earlier = !Id && attempt.unanswered() ? await findSaved() : null
    // It may be in the book already, and nobody could tell.
    if (earlier === undefined) return void showNone(networkLost)
    let savedId = Id || earlier?.Id
    if (!Id) attempt.remember(true)
    const reply = await submit(
      'UserInfo/UpdateMemberAddress',
      {
        Id: savedId || '',
        UserId: session.user.Id,
        ...fields,
        // The first one in the book is the default without being asked.
        IsDefault: IsDefault || (earlier?.IsDefault ?? 0),
        Sex: 0,
        Type,
      },
      {
        loading,
        async recover() {
          const saved = Id ? undefined : await findSaved()
          savedId ||= saved?.Id
          return !!saved && (!IsDefault || !!saved.IsDefault)
        },
      },
    )
    // After a lost answer the book may have it all the same.
    if (!reply) return void emit('As', true)
    attempt.forget()
    return { ...fields, Type, Id: savedId || (await findSaved())?.Id, isNew: !Id }
  }
}
