// A waybill holds what its order does not: the parcel, the carrier and the way so far.
import type { TrackStep, Waybill, WaybillDetail } from '@/api/parcels'

/** Worked out from the orders and claims for each reply. */
type Derived =
  | 'Status'
  | 'Price'
  | 'diffStatus'
  | 'DeductCredit'
  | 'Islinqu'
  | 'type'
  | 'is_repay'
  | `repay_${'status' | 'remark' | 'time'}`

/** What the list and the detail tell of a waybill. */
export type WaybillView = Waybill & WaybillDetail

export interface WaybillRecord extends Omit<WaybillView, Derived> {
  typeCode: string
  owner: number
  /** Who shared the parcel page with the owner. */
  referrer: number
  /** The owner's shop order that the parcel ships; "" for none. */
  shopOrder: string
  /** Yuan for each kilogram over the declared weight. */
  pricePerKg: number
  /** For the owner, once the parcel is collected. */
  eggs: number
  track: TrackStep[]
}

export const waybillTables = () => ({ waybills: [] as WaybillRecord[] })
