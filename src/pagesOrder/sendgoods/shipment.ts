// How goods leave the shop: with a carrier, all or some of them, or fetched by the buyer.
import type { Carrier } from '@/api/orders'
import type { Check } from '@/rules/checks'

/** What the merchant filled in. Carrier and number stay what they were while the buyer fetches the goods. */
export interface Shipment {
  way: 'whole' | 'split' | 'pickUp'
  carrier?: Carrier
  ExpressSn: string
  /** Lines of a split order that go now. */
  picked: number[]
}

const pickUp = '到店自提'

/** The shipment as the server keeps it. */
export function shipmentRecord({ way, carrier, ExpressSn, picked }: Shipment) {
  if (way === 'pickUp') return { Express: 'ZT', ExpressCom: pickUp, ExpressSn: pickUp }
  const parcel = {
    Express: carrier?.Express ?? '',
    ExpressCom: carrier?.Name ?? '',
    ExpressSn: ExpressSn.trim(),
  }
  if (way === 'whole') return parcel
  // A single line goes as its number.
  return { ...parcel, IsSubPackage: 1, GoodsIdList: picked.length > 1 ? picked.join(',') : (picked[0] ?? '') }
}

export const shipmentChecks = (shipment: Shipment): Check[] => {
  const { ExpressCom, ExpressSn } = shipmentRecord(shipment)
  return [
    [!ExpressCom, '请选择快递公司'],
    [!ExpressSn, '请输入单号'],
  ]
}
