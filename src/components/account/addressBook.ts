// The user's addresses, for every page that sends something somewhere.
import { computed, reactive, ref, watch } from 'vue'
import { AddressKind, ParcelSide, type AddressFields, type MemberAddressInfo } from '@/api/addressBook'
import { ask } from '@/framework/ask'
import { keepValue, onShow, usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { longToast, overlay, showNone } from '@/framework/toast'
import { usePick } from '@/framework/usePick'
import { answerOf, postUrl, rowsOf } from '@/utils/httpClient'
import { session } from '@/utils/session'

const pageSize = 20

export const loadAddresses = (Type: AddressKind, PageIndex: number) =>
  postUrl('UserInfo/GetMemberAddress', {
    UserId: session.user.Id,
    Type,
    PageIndex,
    PageSize: pageSize,
  })

type Place = Pick<AddressFields, 'Province' | 'City' | 'Area' | 'Address'> & { Street?: string }

/** In the list of regions 省直辖县 and 重庆's 县 stand in a city's place, but are none. */
const noCity = /直辖|^县$/

/** The whole address in one line; 上海市 is both province and city. */
export const fullAddress = ({ Province, City, Area, Street, Address }: Place, between = '') =>
  [...new Set([Province, noCity.test(City) ? '' : City, Area, Street, Address])].filter(Boolean).join(between)

interface ChosenAddress {
  sameCity?: boolean
  /** The address that counts until the user picks one. */
  usual?: () => MemberAddressInfo | null | undefined
}

/** Where a page sends something. The book may have changed meanwhile, here or on another phone. */
export function useChosenAddress({ sameCity = false, usual }: ChosenAddress = {}) {
  const page = usePage()
  const picked = ref<MemberAddressInfo>()
  keepValue('address', picked)
  const Type = sameCity ? AddressKind.sameCity : AddressKind.ordinary
  /** The usual address has taken the place of a deleted one, which a quick tap may have missed. */
  let isReplaced = false
  const pick = usePick({
    Address(address) {
      if (!('Id' in address)) return
      picked.value = address
      isReplaced = false
      if (address.Id === goneId.value) goneId.value = 0
    },
  })
  /** Deleted, though the page may still hold it as the usual one. */
  const goneId = ref(0)
  const current = computed(() => {
    const address = picked.value ?? usual?.() ?? undefined
    return address?.Id === goneId.value ? undefined : address
  })
  // What the user has seen stays, whatever becomes the default on another phone.
  watch(current, (shown) => (picked.value ??= shown), { immediate: true })

  /** Whether the book still has the address as the user sees it; if not, the page shows what there is now. */
  async function look(): Promise<'same' | keyof typeof changes> {
    const shown = current.value
    const stored = shown?.Id ? await findInBook(Type, ({ Id }) => Id === shown.Id) : undefined
    if (!shown || stored === undefined || current.value !== shown || isSameAddress(stored, shown))
      return 'same'
    if (!stored) goneId.value = shown.Id
    picked.value = stored ?? undefined
    return stored ? 'changed' : 'gone'
  }
  onShow(async () => {
    if (!picked.value || (await look()) !== 'gone') return
    isReplaced = true
    showNone(changes.gone, longToast)
  })

  /** Asked before anything is sent there; false once the user has read that the address is another one now. */
  async function isStillTrue(): Promise<boolean> {
    const shown = current.value
    const found = isReplaced ? 'gone' : await look()
    if (isReplaced) overlay.toast = undefined // the question says it again
    isReplaced = false
    const now = current.value
    if (top.value !== page) return false // the session has ended, and the sign-in is in front
    // The look at the page's return may have corrected it meanwhile.
    if (found === 'same' && (now === shown || (now && shown && isSameAddress(now, shown)))) return true
    await ask(changes[found === 'gone' ? 'gone' : 'changed'], { ok: '知道了', cancel: '' })
    return false
  }

  return reactive({
    current,
    isStillTrue,
    choose: () => pick('pagesMember/address/list', { add: 1, type: Type, sj: ParcelSide.recipient }),
  })
}

const changes = {
  changed: '收货地址已更新，请核对后再提交',
  gone: '所选的收货地址已被删除，请核对收货地址',
}

export const isSameAddress = (stored: AddressFields | null, shown: AddressFields) =>
  !!stored &&
  (['RealName', 'Mobile'] as const).every((field) => stored[field] === shown[field]) &&
  fullAddress(stored) === fullAddress(shown)

/** More pages than anybody has: a server that sends the same one for ever must not hold up an order. */
const mostPages = 20

/** `null` when the book has no such address; `undefined` when it can't be read. */
export async function findInBook(
  Type: AddressKind,
  isMeant: (address: MemberAddressInfo) => boolean,
): Promise<MemberAddressInfo | null | undefined> {
  for (let page = 1; page <= mostPages; page++) {
    const reply = await loadAddresses(Type, page)
    const rows = rowsOf(reply, ({ MemberAddressInfo }) => MemberAddressInfo)
    if (!rows) return undefined
    const found = rows.find(isMeant)
    if (found || rows.length < pageSize || page === answerOf(reply)?.TotalPage) return found ?? null
  }
  return undefined
}
