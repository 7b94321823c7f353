// The user's addresses, and the regions that they are in.
import type { NoFields, Outcome, Paged, PageRequest } from './reply'

/** A same-city address has coordinates. */
export const AddressKind = { ordinary: 0, sameCity: 1 } as const
export type AddressKind = (typeof AddressKind)[keyof typeof AddressKind]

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
  /** Always 0. */
  Sex: number
  /** Required for a same-city address. */
  Lon: number | ''
  Lat: number | ''
  Type: AddressKind
}

export interface AddressEndpoints {
  /** The tree of provinces, cities and districts, as JSON text. */
  'zadadoz/getcity': { takes: NoFields; answers: { Json: string } }
  'UserInfo/GetMemberAddress': {
    takes: PageRequest & { UserId: number; Type: AddressKind }
    answers: Paged & { MemberAddressInfo: MemberAddressInfo[] | null }
  }
  /** An empty `Id` adds an address. */
  'UserInfo/UpdateMemberAddress': {
    takes: Omit<MemberAddressInfo, 'Id'> & { Id: number | '' }
    answers: Outcome & { CommInfo?: string }
  }
  'UserInfo/DeleteMemberAddress': { takes: { Id: number }; answers: Outcome }
}
