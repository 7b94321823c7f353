// A bill as the order that the server takes: a head with a part for each shop, and the lines.
import { BuyMode } from '@/api/goods'
import {
  LineKind,
  type GoodsOrderClaims,
  type GoodsOrderHead,
  type GoodsOrderLine,
  type GoodsOrderPart,
} from '@/api/signedOrders'
import type { MemberAddressInfo } from '@/api/addressBook'
import { amountDue, type Bill, type ShopBill } from '@/rules/bill'
import { add, percentOf, round2, subtract, times } from '@/rules/money'
import { ratesOf, type Buyer } from '@/rules/goods/offer'
import type { Purchase } from '@/rules/purchase'

/**
 * What orderRecord and its helpers read. The bill must have been made for the same ism and buyer
 * as given here, because its sums are combined with choices that are made again from these two.
 */
interface Checkout {
  ism: BuyMode
  buyer: Buyer
  purchase: Pick<Purchase, 'shareid' | 'IsAliGoods'>
  bill: Bill
  address: MemberAddressInfo
  /** What consumption funds pay. */
  dikouPrice: number
  /** The buyer's message to each shop, by merchant. */
  remarks: Record<number, string>
  /**
   * Goes into the head unchanged; no amount is converted with it here.
   */
  Exchange_Rate: number
  /** Digest of the pay password; empty where none is asked for. */
  Pwd: string
}

/**
 * Also turns undefined into 0, which is what the optional reads of a first line give when the bill
 * has no lines.
 */
const flag = (value: unknown) => (value ? 1 : 0)

/**
 * Takes its sums from the finished bill and recalculates no price or freight. The head's Price
 * comes from amountDue, as does the sum shown before an order exists, so both agree as long as
 * they get the same bill, ism and dikouPrice.
 */
export function orderRecord(checkout: Checkout): GoodsOrderClaims {
  const { ism, buyer, purchase, bill, address, dikouPrice, Exchange_Rate, Pwd } = checkout
  // IsCloudGood and IsNineStatrs of the whole order follow this one line, the first of the first
  // shop; later lines don't count.
  const [first] = bill.shops.flatMap(({ lines }) => lines)
  const json_Order: GoodsOrderHead = {
    Pwd,
    AgentId: purchase.shareid || 0,
    City: address.City,
    DiscountPrice: Math.max(0, bill.AllCostPrice),
    Isverify: 1,
    IsJoin: 0,
    Province: address.Province,
    Exchange_Rate,
    Price: amountDue(bill, ism, dikouPrice),
    UserId: buyer.Id,
    IsCloudGood: flag(first?.line.IsRecommend),
    Area: address.Area,
    Address: address.Address,
    DeductCredit1: 0,
    DeductCredit2: 0,
    DeductCredit3: 0,
    DeductCredit4: dikouPrice,
    IsNineStatrs: flag(first?.line.IsNineStatrs),
    IsvirtualSend: 0,
    Mobile: address.Mobile,
    IsPackage: 1,
    RealName: address.RealName,
    GoodsPrice: bill.AllPrice,
    Street: address.Street,
    MerchList: bill.shops.map((shop) => shopPart(shop, checkout)),
  }
  return { json_Order, json_OrderChild: orderLines(checkout) }
}

/**
 * With AllProductPrice 100, added 10 and allTemple 8, GoodsPrice is 90 and Price 98. When vouchers
 * pay, Price is the freight of 8 alone and the shop's AllPrice moves to DeductPrice.
 */
function shopPart(shop: ShopBill, { ism, dikouPrice, remarks }: Checkout): GoodsOrderPart {
  const { allTemple, AllCostPrice, AllPrice, AllProductPrice, added } = shop
  // Needs at least one line in the shop, and takes the merchant of the first for all of them.
  const { MerchId } = shop.lines[0]!.line
  const GoodsPrice = subtract(AllProductPrice, added)
  return {
    DispatchPrice: allTemple,
    OldDispatchPrice: 0,
    TaskDiscountPrice: 0,
    LotteryDiscountPrice: 0,
    DiscountPrice: Math.max(0, AllCostPrice),
    DeductPrice: ism === BuyMode.vouchers ? AllPrice : 0,
    DeductCredit1: 0,
    DeductCredit2: 0,
    DeductCredit3: 0,
    DeductCredit4: dikouPrice,
    DeductEnough: 0,
    MerchDeductEnough: 0,
    CouponPrice: 0,
    IsDiscountPrice: 0,
    BuyAgainPrice: 0,
    SeckillDiscountPrice: 0,
    Price: ism === BuyMode.vouchers ? allTemple : add(GoodsPrice, allTemple),
    GoodsPrice,
    IsPackage: 1,
    Isverify: 1,
    IsvirtualSend: 0,
    Remark: remarks[MerchId] ?? '',
    MerchId,
  }
}

/** `IsMemberLevel` of a line by its `GoodsType`; other types keep their number. */
const lineKinds: Record<number, number> = {
  1: LineKind.goodsType1,
  2: LineKind.goodsType2,
  3: LineKind.goodsType3,
}

/**
 * Flattens the shops into one list in the bill's order. A line's MerchId is what still ties it to
 * its shop's part in MerchList.
 */
function orderLines({ ism, buyer, purchase, bill }: Checkout): GoodsOrderLine[] {
  const withVouchers = ism === BuyMode.vouchers
  const { Commission3: wholesaleRate } = ratesOf(buyer)
  return bill.shops
    .flatMap(({ lines }) => lines)
    .map(({ line, agent, each, memberPrice, discount, isTripled, AllPrice }) => {
      const { GoodsType, NewProductPrice: P, NewCostPrice: C, Total } = line
      // Per piece, not per line: P 50 and C 30 give 20 whatever Total is. A tripled line sends
      // three times that, 60, as ActualPrice.
      const margin = subtract(P, C)
      const IsMemberLevel = lineKinds[GoodsType] ?? GoodsType
      // IsJoin goes first and gives a flat 20, whatever the margin or Total. Otherwise only
      // IsAliGoods earns: a margin of 20 at a rate of 10 percent for 3 pieces gives 2 × 3 = 6.
      // Rounding comes after the multiplication, so that fractions of a cent aren't lost on each
      // piece.
      const ownCommission = line.IsJoin
        ? 20
        : purchase.IsAliGoods
          ? round2(times(percentOf(margin, wholesaleRate), Total))
          : 0
      // isTripled outranks vouchers in the choice of Price. AgentId1 and Commission1 depend on
      // ButiePrice of the whole bill, not on anything of the line, and both are 0 with vouchers.
      return {
        GoodsId: line.GoodsId,
        IsMemberLevel,
        Price: isTripled ? AllPrice : withVouchers ? each : P,
        ActualPrice: isTripled ? round2(times(3, margin)) : margin,
        OptionJson: line.OptionJson,
        OptionName: line.OptionId,
        Total,
        MerchId: line.MerchId,
        GoodsDiscountPrice: withVouchers || IsMemberLevel !== LineKind.goodsType2 ? 0 : discount,
        AgentId1: withVouchers || bill.ButiePrice <= 0 ? 0 : agent,
        Commission1: withVouchers ? 0 : bill.ButiePrice,
        IsFinishShare1: 1,
        AgentId2: 0,
        Commission2: 0,
        IsFinishShare2: 1,
        AgentId3: 0,
        Commission3: 0,
        IsFinishShare3: 1,
        Commission4: withVouchers ? 0 : ownCommission,
        ProductPrice: P,
        MemberPrice: memberPrice,
        glodPrice: 0,
        remarchPrice: 0,
      }
    })
}
