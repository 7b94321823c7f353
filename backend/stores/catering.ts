// Catering orders: checked against the cart and the menu, and priced here.
import type { CartDish } from '@/api/catering'
import { OrderClass, OrderSubtype } from '@/api/orders'
import { StoreStatus } from '@/api/stores'
import type { User } from '../account/userRecords'
import { userRecord } from '../account/users'
import { cashierOf, giftAt } from '../cashier/cashierRecords'
import { fen, shareOut, total, yuan } from '../checkout/orderSums'
import { openSigned } from '../checkout/signedOrders'
import { byId, type Db } from '../core/db'
import { number, record, records, text, type Fields } from '../core/fields'
import { refuse, type Topic } from '../core/topic'
import { giveLevel } from '../levels/levels'
import { createOrder } from '../orders/orderBook'
import type { OrderLine } from '../orders/orderRecords'
import { book } from '../wallet/ledger'
import { takeDish } from './dishStock'
import { cartAt, deliveryFee, emptyCart, storeOf } from './menu'
import { serviceOf } from './serviceRecords'

/**
 * The service setting that must be on for each order type. A type that is not listed here is
 * refused in checkService.
 */
const switches: Record<number, 'TangFood' | 'SelfTaking' | 'IsOutFood'> = {
  [OrderSubtype.dineIn]: 'TangFood',
  [OrderSubtype.pickUp]: 'SelfTaking',
  [OrderSubtype.delivery]: 'IsOutFood',
}

/** The cart's lines, if they are the ordered ones. An order empties the cart, so it can't be placed twice. */
function orderedDishes(db: Db, buyer: User, MerchId: number, sent: Fields[]) {
  if (!sent.length) refuse('请先选择商品')
  const changed = '购物车已有变动，请返回重新结算'
  const cart = cartAt(db, buyer, MerchId)
  // Equal counts come first: the loop below starts from the cart, so it would not notice an extra
  // line that was sent.
  if (cart.length !== sent.length) refuse(changed)
  for (const { Id, Title, OptionJson, shopCount, ProductPrice } of cart) {
    // One dish may stand in the cart with several options, so the id alone does not identify a
    // line.
    const line = sent.find((one) => number(one.GoodsId) === Id && text(one.OptionName) === OptionJson)
    if (!line || number(line.Total) !== shopCount) refuse(changed)
    // Compared in whole fen, so that rounding errors of decimal yuan don't count as a change of
    // price.
    if (fen(number(line.Price)) !== fen(ProductPrice)) refuse(`${Title}价格有变动，请返回重新结算`)
  }
  return cart
}

/**
 * A store manager's rebate in fen, shared out to the dishes, so that a refunded one takes back its own. It is worked out
 * on the whole meal.
 */
function rebatesOf(db: Db, buyer: User, cart: CartDish[], delivered: boolean): number[] {
  // One zero for each dish, because orderMeal reads the rebates by the index of the cart line.
  if (!buyer.IsShop) return cart.map(() => 0)
  const rate = userRecord(db, buyer).LevelInfo?.find(({ Id }) => Id === buyer.MemberLevel)?.Commission1 ?? 0
  const hundredths = cart.map(({ ProductPrice, CostPrice, shopCount }) => {
    const [price, cost] = [fen(ProductPrice) * shopCount, fen(CostPrice) * shopCount]
    // Hundredths of a fen, which keeps the percentages whole. Two wontons at 22 that cost 12 give
    // 15 × 4400 = 66,000 delivered, and 99 × 4400 − 100 × 2400 = 195,600 otherwise.
    return delivered ? 15 * price : 99 * price - 100 * cost
  })
  // The divisor undoes the hundredths and the percent of the rate: 195,600 × 50 / 10,000 = 978
  // fen. A dish sold at a loss lowers this total for the whole meal, but its own weight below is
  // 0.
  const rebate = Math.round((total(hundredths, (one) => one) * rate) / 10_000)
  return shareOut(
    Math.max(0, rebate),
    hundredths.map((one) => Math.max(0, one)),
  )
}

function checkService(db: Db, MerchId: number, head: Fields, goodsPrice: number) {
  const service = serviceOf(db, MerchId)
  const offered = switches[number(head.OrderType)]
  if (!offered || !service[offered]) refuse('本店暂不支持该用餐方式')
  // The address, the minimum and the fee matter for deliveries alone.
  if (offered !== 'IsOutFood') return
  if (!text(head.Address)) refuse('请填写配送收货地址')
  // The minimum is held against the dishes without the delivery fee.
  if (goodsPrice < fen(service.Delivery)) refuse(`满${service.Delivery}元起送`)
  if (fen(number(head.DispatchPrice)) !== fen(deliveryFee(db, MerchId)))
    refuse('配送费有变动，请返回重新结算')
}

function orderMeal(db: Db, buyer: User, head: Fields, sent: Fields[]) {
  const MerchId = number(head.MerchId)
  if (storeOf(db, MerchId).Status !== StoreStatus.open) refuse('本店暂停营业')
  const cart = orderedDishes(db, buyer, MerchId, sent)
  // The sum comes from the cart, which carries the menu's current prices; the amount that was sent
  // is merely compared with it.
  const price = total(cart, ({ ProductPrice, shopCount }) => fen(ProductPrice) * shopCount)
  if (fen(number(head.GoodsPrice)) !== price) refuse('账单金额有误')
  checkService(db, MerchId, head, price)

  const delivered = number(head.OrderType) === OrderSubtype.delivery
  const fee = delivered ? deliveryFee(db, MerchId) : 0
  const rebates = rebatesOf(db, buyer, cart, delivered)
  // ProductPrice is for one piece and Price for the whole line. The buyer is his own agent for the
  // rebate, and AgentId1 is 0 on a line that earns none.
  const lines = cart.map(
    ({ Id, Title, image, OptionJson, shopCount, ProductPrice, CostPrice }, index): OrderLine => ({
      GoodsId: Id,
      MerchId,
      Title,
      Thumb: image,
      OptionName: OptionJson ?? '',
      Total: shopCount,
      ProductPrice,
      MemberPrice: ProductPrice,
      Price: yuan(fen(ProductPrice) * shopCount),
      AgentId1: rebates[index] ? buyer.Id : 0,
      Commission1: yuan(rebates[index] ?? 0),
      IsSeven: false,
      DeliveryDay: '',
      taken: 0,
      cost: CostPrice,
      gifts: {},
      refunded: false,
    }),
  )
  // Stock is taken before the order is created, so a sold-out dish stops it here. It also sets
  // each line's taken count, which returnDish later puts back.
  for (const line of lines) takeDish(db, line)
  // cardGift is fixed now from the price without the fee, so a later change of the store's offer
  // does not alter what this order brings.
  const { OrderSn } = createOrder(db, buyer, 'catering', {
    MerchId,
    lines,
    MemberLevel: OrderClass.atStore,
    OrderType: number(head.OrderType),
    GoodsPrice: yuan(price),
    DispatchPrice: fee,
    Price: yuan(price + fen(fee)),
    cardGift: giftAt(yuan(price), cashierOf(db, MerchId)?.ConsumeFree),
    RealName: text(head.RealName) || buyer.NickName,
    Mobile: text(head.Mobile),
    Remark: text(head.Remark),
    ...(delivered && {
      Province: text(head.Province),
      City: text(head.City),
      Area: text(head.Area),
      Address: text(head.Street) + text(head.Address),
    }),
  })
  // Emptied last: a refusal further up leaves the cart for another try.
  emptyCart(db, buyer, MerchId)
  return OrderSn
}

export const catering: Topic = {
  endpoints: {
    'StoreInfo/CreateStoreBuyLogInfo': (db, user, request) => {
      const { json_Order, json_OrderChild } = openSigned(db, request, 'StoreBuyInfo')
      return { CommInfo: orderMeal(db, user, record(json_Order), records(json_OrderChild)) }
    },
  },
  settled: {
    catering(db, order, payer) {
      // The one who pays may be someone else; the gift and the level go to the buyer, and to the
      // payer just when the buyer's account is not found.
      const buyer = byId(db.users, order.UserId) ?? payer
      // An order that is not delivered gets a code with its id padded to eight digits: id 42 gives
      // 882600000042.
      if (order.OrderType !== OrderSubtype.delivery)
        order.OrderCode = `8826${String(order.Id).padStart(8, '0')}`
      const { MerchId, OrderSn, lines, cardGift = 0 } = order
      book(db, buyer, 'Merchbalance', cardGift, `订单${OrderSn}消费赠送`, { MerchId })
      // A dish that is refunded takes back its part.
      const gifts = shareOut(
        fen(cardGift),
        lines.map(({ Price }) => fen(Price)),
      )
      for (const [index, line] of lines.entries()) {
        // Noted before the dish is looked up, so that a line whose dish has since been deleted
        // still knows its part of the gift.
        line.gifts = { Merchbalance: yuan(gifts[index] ?? 0) }
        const dish = byId(db.storeGoods, line.GoodsId)
        if (!dish) continue
        dish.Sales += line.Total
        if (dish.IsVip) giveLevel(db, buyer, line)
      }
    },
  },
}
