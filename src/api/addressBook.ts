// The user's addresses, and the regions that they are in.
import type { NoFields, Outcome, Paged, PageRequest } from './reply'

/** A same-city address has coordinates, unless it was typed by somebody who isn't there. */
export const AddressKind = { ordinary: 0, sameCity: 1 } as const
export type AddressKind = (typeof AddressKind)[keyof typeof AddressKind]

/** `sj` of the address pages: whose address of a parcel is asked for. */
export const ParcelSide = { sender: 0, recipient: 1 } as const
export type ParcelSide = (typeof ParcelSide)[keyof typeof ParcelSide]

/** What is filled in for an address. */
export interface AddressFields {
  RealName: string
  Mobile: string
  Province: string
  City: string
  Area: string
  Street: string
  Address: string
  Lon: number | ''
  Lat: number | ''
}

export interface MemberAddressInfo extends AddressFields {
  Id: number
  UserId: number
  IsDefault: number | boolean
  /** Always 0. */
  Sex: number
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
    answers: Outcome
  }
  'UserInfo/DeleteMemberAddress': { takes: { Id: number }; answers: Outcome }
}
