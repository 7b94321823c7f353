// A shipment: the whole order or some of its lines by a carrier, or a pick-up at the store.
import type { Carrier, SentGoods } from '@/api/merchantOrders'
import { OrderStatus, pickUpCarrier, pickUpName } from '@/api/orders'
import type { Check } from '@/rules/checks'
import type { AnswerOf } from '@/utils/httpClient'
import type { OperationFields } from '../merchantOrder'

/** The form's values. Carrier and number are kept while pick-up is switched on. */
export interface ShipmentForm {
  way: 'whole' | 'split' | 'pickUp'
  carrier?: Carrier
  ExpressSn: string
  /** The `Id`s of the lines in this parcel of a split shipment. */
  picked: number[]
}

/** Handed over in the store. */
export const pickUpRecord: OperationFields = {
  Express: pickUpCarrier,
  ExpressCom: pickUpName,
  ExpressSn: pickUpName,
}

/** The fields that are sent for a shipment. */
export function shipmentRecord({ way, carrier, ExpressSn, picked }: ShipmentForm): OperationFields {
  if (way === 'pickUp') return pickUpRecord
  const parcel = {
    Express: carrier?.Express ?? '',
    ExpressCom: carrier?.Name ?? '',
    ExpressSn: ExpressSn.trim(),
  }
  if (way === 'whole') return parcel
  // A single `Id` is sent as a number.
  return { ...parcel, IsSubPackage: 1, GoodsIdList: picked.length > 1 ? picked.join(',') : (picked[0] ?? '') }
}

export const shipmentChecks = (shipment: ShipmentForm): Check[] => {
  const { ExpressCom, ExpressSn } = shipmentRecord(shipment)
  return [
    [!ExpressCom, '请选择快递公司'],
    [!ExpressSn, '请输入单号'],
  ]
}

/** Whether the order has a parcel of this number with these goods. A refunded order keeps its parcels. */
export function hasParcel(
  { ShopOrder, MerchSendTypeListInfo }: AnswerOf<'ShopInfo/GetOrderDetailsByMerch'>,
  ExpressSn: string | undefined,
  goods: SentGoods[],
): boolean {
  if (!ShopOrder || ShopOrder.Status < OrderStatus.paid) return false
  if (!ShopOrder.SendType) return ShopOrder.ExpressSn === ExpressSn
  return !!MerchSendTypeListInfo?.some(
    (parcel) =>
      parcel.ExpressSn === ExpressSn &&
      goods.every(({ Title }) => parcel.SendTypeGoodsList.some((sent) => sent.Title === Title)),
  )
}
