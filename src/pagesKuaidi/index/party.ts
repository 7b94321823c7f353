// Sender and recipient: one record here, two sets of field names on the server.
import { AddressKind } from '@/api/addressBook'
import type { Coordinate, Parties, Warehouse } from '@/api/parcels'
import { fullAddress } from '@/components/account/addressBook'

export type Side = 'sender' | 'recipient'

/** Named like an entry of the address book. */
export interface Party extends Record<
  'RealName' | 'Mobile' | 'Province' | 'City' | 'Area' | 'Street' | 'Address',
  string
> {
  /** Of its entry in the address book, if it has one, and which book that is. */
  Id?: number
  Type: AddressKind
  /** The whole address in one line; empty while nobody is chosen. */
  whole: string
  Lat: Coordinate
  Lon: Coordinate
}

type Source = { [Field in Exclude<keyof Party, 'whole'>]?: Party[Field] | null }

export function partyOf(source: Source = {}): Party {
  const address = {
    Province: source.Province ?? '',
    City: source.City ?? '',
    Area: source.Area ?? '',
    Street: source.Street ?? '',
    Address: source.Address ?? '',
  }
  return {
    ...address,
    Id: source.Id ?? undefined,
    Type: source.Type ?? AddressKind.ordinary,
    RealName: source.RealName ?? '',
    Mobile: source.Mobile ?? '',
    whole: fullAddress(address, ' '),
    Lat: source.Lat ?? '',
    Lon: source.Lon ?? '',
  }
}

export const warehouseParty = (warehouse: Warehouse): Party =>
  partyOf({
    RealName: warehouse.sender,
    Mobile: warehouse.senderMobile,
    Province: warehouse.province,
    City: warehouse.city,
    Area: warehouse.county,
    Street: warehouse.town,
    Address: warehouse.location,
    Lat: warehouse.Lat,
    Lon: warehouse.Lon,
  })

export const partyFields = ({ sender, recipient }: Record<Side, Party>): Parties => ({
  sender: sender.RealName,
  senderMobile: sender.Mobile,
  senderProvince: sender.Province,
  senderCity: sender.City,
  senderCounty: sender.Area,
  senderTown: sender.Street,
  senderLocation: sender.Address,
  senderAddress: sender.whole,
  receiver: recipient.RealName,
  receiverMobile: recipient.Mobile,
  receiveProvince: recipient.Province,
  receiveCity: recipient.City,
  receiveCounty: recipient.Area,
  receiveTown: recipient.Street,
  receiveLocation: recipient.Address,
  receiveAddress: recipient.whole,
  senderLat: sender.Lat,
  senderLng: sender.Lon,
  receiveLat: recipient.Lat,
  receiveLgt: recipient.Lon,
})
