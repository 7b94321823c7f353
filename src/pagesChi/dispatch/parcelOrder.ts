// A parcel of eggs as the order that the server takes.
import type { MemberAddressInfo } from '@/api/addressBook'
import { eggParcel, farmMerchant as MerchId } from '@/api/farm'
import { LineKind, type GoodsOrderClaims } from '@/api/signedOrders'
import { times } from '@/rules/money'

interface Parcel {
  UserId: number
  eggs: number
  address: MemberAddressInfo
  freight: number
  /** Packing and freight. */
  Price: number
}

/**
 * `zero('A', 'B')` gives `{ A: 0, B: 0 }`. The type parameter keeps the literal names, so the
 * compiler knows which fields are filled.
 */
const zero = <Name extends string>(...names: Name[]) =>
  Object.fromEntries(names.map((name) => [name, 0])) as Record<Name, number>

/**
 * Keeps the eggs' worth apart from what is paid. For 40 eggs with a freight of 18 and packing of
 * 2, `Price` is 20 and `DispatchPrice` 18, while 40 times `worthPerEgg` stands in the order's
 * `GoodsPrice`.
 */
export function parcelOrder({ UserId, eggs, address, freight, Price }: Parcel): GoodsOrderClaims {
  const { RealName, Mobile, Province, City, Area, Street, Address } = address
  const { GoodsId, worthPerEgg } = eggParcel
  // Goes into the order and its one merchant part alike, so `Price` can't differ between the two.
  const common = {
    ...zero(
      'DiscountPrice',
      'DeductCredit1',
      'DeductCredit2',
      'DeductCredit3',
      'DeductCredit4',
      'IsvirtualSend',
    ),
    IsPackage: 1,
    Isverify: 1,
    Price,
  }
  // Here `GoodsPrice` is 0, unlike in the order itself, which carries the eggs' worth.
  const part = {
    ...common,
    ...zero(
      'OldDispatchPrice',
      'TaskDiscountPrice',
      'LotteryDiscountPrice',
      'SeckillDiscountPrice',
      'DeductPrice',
    ),
    ...zero(
      'DeductEnough',
      'MerchDeductEnough',
      'CouponPrice',
      'IsDiscountPrice',
      'BuyAgainPrice',
      'GoodsPrice',
    ),
    DispatchPrice: freight,
    Remark: '',
    MerchId,
  }
  // Picks the fields by name, so anything else that the address record holds stays out of the
  // claims.
  const recipient = { RealName, Mobile, Province, City, Area, Street, Address }
  // The order has one part and one line; the line's `Total` counts eggs, and its three prices are
  // per egg.
  return {
    json_Order: {
      ...common,
      ...recipient,
      ...zero('AgentId', 'IsJoin', 'Exchange_Rate', 'IsCloudGood', 'IsNineStatrs'),
      UserId,
      GoodsPrice: times(eggs, worthPerEgg),
      MerchList: [part],
    },
    json_OrderChild: [
      {
        ...zero(
          'AgentId1',
          'AgentId2',
          'AgentId3',
          'Commission1',
          'Commission2',
          'Commission3',
          'Commission4',
        ),
        ...zero('GoodsDiscountPrice', 'glodPrice', 'remarchPrice'),
        GoodsId,
        MerchId,
        IsMemberLevel: LineKind.eggDispatch,
        OptionJson: '',
        OptionName: '',
        Total: eggs,
        Price: worthPerEgg,
        ProductPrice: worthPerEgg,
        MemberPrice: worthPerEgg,
        IsFinishShare1: 1,
        IsFinishShare2: 1,
        IsFinishShare3: 1,
      },
    ],
  }
}
