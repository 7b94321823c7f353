// From the chosen goods to an order: freight rules and balances for the checkout, then the signed order.
import { checkPayPassword } from './account'
import { book, byId, createOrder, settle, type Db } from './db'
import { number, record, records, text, type Fields } from './fields'
import { freightRule } from './freight'
import { boughtCount, cartCount, findGoods } from './goods'
import { isOnSale } from './goodsLists'
import { addStock, optionOf } from './goodsOptions'
import type { Goods } from './goodsRecords'
import type { Order, OrderPart } from './orderRecords'
import { buyModes, fen, lineSums, total, yuan, type LineSums, type Wanted } from './orderSums'
import { openSigned } from './signedOrders'
import { refuse, type Topic } from './topic'
import type { User } from './userRecords'

/**
 * Keeps the fields as sent beside the shop's own figures, because the subsidy check and
 * `orderLine` still read from them.
 */
type Line = Wanted & LineSums & { sent: Fields }

/**
 * Finds the shop's own goods and option for a sent line. The sent shop and price are only compared
 * with these; what goes on to the sums is `choice`, so a changed price ends the order instead of
 * entering it.
 */
function wantedLine(db: Db, sent: Fields): Wanted {
  const goods = findGoods(db, number(sent.GoodsId))
  if (!goods || !isOnSale(goods)) refuse('商品已经下架，请选择其他商品')
  const OptionName = text(sent.OptionName)
  const choice =
    optionOf(goods, OptionName) ?? refuse(`${goods.ShortTitle || goods.Title}没有该规格，请重新选择`)
  const count = number(sent.Total)
  // A fraction, zero or negative count stops here; a count of -1 would otherwise turn the line's
  // sums negative.
  if (!Number.isInteger(count) || count < 1) refuse('购买数量不正确')
  if (number(sent.MerchId) !== goods.MerchId || fen(number(sent.ProductPrice)) !== fen(choice.ProductPrice)) {
    refuse('商品价格有变动，请重新下单')
  }
  return { goods, choice, OptionName, OptionJson: text(sent.OptionJson), count }
}

function checkLimits(db: Db, buyer: User, lines: Wanted[]) {
  // The limits hold for a goods over all its lines: 2 of one option and 3 of another count as 5
  // against `MaxBuy`.
  for (const goods of new Set(lines.map((line) => line.goods))) {
    const same = lines.filter((line) => line.goods === goods)
    const count = total(same, (line) => line.count)
    const { Unit, MinBuy, MaxBuy, UserMaxBuy } = goods
    if (goods.IsJoinFl && !buyer.IsJoin) refuse('该商品为柚商福利商品，只限代理采购')
    // What the cart holds helps to reach the minimum: with `MinBuy` 3, ordering 1 passes while the
    // cart counts 2.
    if (count + cartCount(db, buyer, goods.Id) < MinBuy) refuse(`${MinBuy}${Unit}起购，请确定购买`)
    // A limit of 0 means none, here and for `UserMaxBuy`, which also counts earlier purchases.
    if (MaxBuy && count > MaxBuy) refuse(`每人限购${MaxBuy}${Unit}`)
    if (UserMaxBuy && count + boughtCount(db, buyer, goods.Id) > UserMaxBuy)
      refuse(`会员总限购${UserMaxBuy}${Unit}`)
    for (const { OptionName, choice } of same) {
      // Stock belongs to the option, and several lines may name the same one. With 5 in stock, two
      // lines of 3 ask for 6 and are refused.
      const asked = total(same, (line) => (line.OptionName === OptionName ? line.count : 0))
      if (asked > choice.Stock)
        refuse(`${goods.ShortTitle || goods.Title}库存不足，仅剩${choice.Stock}${Unit}`)
    }
  }
}

/** Refuses amounts that the shop's own records don't give. */
function expectAmount(what: string, sent: unknown, due: number) {
  // `due` is in fen while `sent` is in yuan, so the sent amount is converted before the
  // comparison.
  if (fen(number(sent)) !== due) refuse(`${what}有变动，应为${yuan(due)}，请重新下单`)
}

/** What each shop gets. */
function partOf(MerchId: number, lines: Line[], ism: number, Remark: string): OrderPart {
  const own = lines.filter(({ goods }) => goods.MerchId === MerchId)
  // The order of the kinds must match the names on the left, as the cast hides a mix-up from the
  // compiler.
  const [price, discount, freight] = (['price', 'discount', 'freight'] as const).map((kind) =>
    total(own, (line) => line[kind]),
  ) as [number, number, number]
  // Vouchers cover the goods, so only the freight stays in `Price`. Otherwise goods of 128 without
  // a discount and with a freight of 6 make 134.
  return {
    MerchId,
    Price: yuan(ism === buyModes.vouchers ? freight : price - discount + freight),
    GoodsPrice: yuan(price),
    DispatchPrice: yuan(freight),
    DiscountPrice: yuan(discount),
    Remark,
  }
}

function orderLine({
  goods,
  choice,
  OptionName,
  count,
  price,
  discount,
  sent,
}: Line): Order['lines'][number] {
  // `Price` is for the whole line after its discount, `ProductPrice` for one piece. `taken` notes
  // how many pieces leave the stock now; it is 0 unless `TotalCnf` is 0, and `takeFromShop` goes
  // by it.
  return {
    GoodsId: goods.Id,
    MerchId: goods.MerchId,
    Title: goods.Title,
    Thumb: choice.picture || goods.Thumb,
    OptionName,
    Total: count,
    ProductPrice: choice.ProductPrice,
    MemberPrice: number(sent.MemberPrice),
    Price: yuan(price - discount),
    AgentId1: number(sent.AgentId1),
    Commission1: number(sent.Commission1),
    IsSeven: !!goods.IsSeven,
    DeliveryDay: goods.DeliveryDay,
    taken: goods.TotalCnf === 0 ? count : 0,
  }
}

/** The subsidy of the whole order stands on every line. */
function checkSubsidy(lines: Line[]) {
  // A line is held against the order's sum, not its own share: if two lines have subsidies of 6.4
  // and 3, either may carry 0 or 9.4, or the like sum of the wholesale subsidies.
  const allowed = [0, total(lines, (line) => line.subsidy), total(lines, (line) => line.wholesaleSubsidy)]
  if (lines.some(({ sent }) => !allowed.includes(fen(number(sent.Commission1)))))
    refuse('消费补贴有变动，请重新下单')
}

function orderGoods(db: Db, buyer: User, head: Fields, sentLines: Fields[], ism: number): Order {
  const address = addressIn(head)
  // The province must be known by now, since `lineSums` takes it for each line.
  const lines: Line[] = sentLines.map((sent) => {
    const wanted = wantedLine(db, sent)
    return { ...wanted, ...lineSums(db, buyer, ism, address.Province, wanted), sent }
  })
  if (!lines.length) refuse('请先挑选商品')
  checkLimits(db, buyer, lines)
  checkSubsidy(lines)

  const remarks = records(head.MerchList)
  const remarkFor = (MerchId: number) =>
    text(remarks.find((part) => number(part.MerchId) === MerchId)?.Remark)
  // The set keeps the order of first appearance, so `parts[0]` is the shop of the first line,
  // which also gives the order its `MerchId` and `Remark`.
  const merchants = [...new Set(lines.map(({ goods }) => goods.MerchId))]
  const parts = merchants.map((MerchId) => partOf(MerchId, lines, ism, remarkFor(MerchId)))
  const sum = (kind: 'Price' | 'GoodsPrice' | 'DiscountPrice' | 'DispatchPrice') =>
    total(parts, (part) => fen(part[kind]))

  const deduction = fen(number(head.DeductCredit4))
  // A negative deduction would raise the amount due, and one above the lines' allowances would
  // take more than the goods permit.
  if (deduction < 0 || deduction > total(lines, (line) => line.allowance))
    refuse('消费金抵扣金额有变动，请重新下单')
  expectAmount('商品总计', head.GoodsPrice, sum('GoodsPrice'))
  expectAmount('会员优惠', head.DiscountPrice, sum('DiscountPrice'))
  // For example, goods of 88 less a discount of 16, plus a freight of 6, less a deduction of 6.56
  // leave 71.44 to pay.
  expectAmount('应付金额', head.Price, sum('Price') - deduction)

  // The checks above come first because from here on records change. `parts` is filled only when
  // several shops share the order.
  const order = createOrder(db, buyer, 'goods', {
    ...address,
    MerchId: parts[0]!.MerchId,
    ism,
    Price: yuan(sum('Price') - deduction),
    GoodsPrice: yuan(sum('GoodsPrice')),
    DispatchPrice: yuan(sum('DispatchPrice')),
    DiscountPrice: yuan(sum('DiscountPrice')),
    DeductCredit4: yuan(deduction),
    Remark: parts[0]!.Remark,
    lines: lines.map(orderLine),
    parts: parts.length > 1 ? parts : [],
  })
  takeFromShop(db, buyer, order)
  return order
}

/**
 * Street and detailed address may stay empty; the other fields are required.
 */
function addressIn(head: Fields) {
  const [RealName, Mobile] = [text(head.RealName), text(head.Mobile)]
  const [Province, City, Area] = [text(head.Province), text(head.City), text(head.Area)]
  if (!RealName || !Mobile) refuse('请先确定选择收货地址')
  if (!Province || !City || !Area) refuse('地址不完整，请重新选择')
  return { RealName, Mobile, Province, City, Area, Street: text(head.Street), Address: text(head.Address) }
}

/** The pieces leave the stock and the cart. */
function takeFromShop(db: Db, buyer: User, order: Order) {
  for (const { GoodsId, OptionName, taken } of order.lines) {
    const goods = byId<Goods>(db.goods, GoodsId)
    if (goods && taken) addStock(goods, OptionName, -taken)
    // The cart's `OptionId` holds the same text as the order's `OptionName`. The matching line
    // goes whole, even if fewer pieces were ordered than it held.
    db.cart = db.cart.filter(
      (line) => line.UserId !== buyer.Id || line.GoodsId !== GoodsId || line.OptionId !== OptionName,
    )
  }
}

/** Takes what vouchers and consumption funds pay at once; an order with nothing left to pay is settled. */
function payInAdvance(db: Db, buyer: User, order: Order, Pwd: unknown) {
  const { ism, OrderSn, DeductCredit4 } = order
  const take = (balance: 'MiaoShaCredit' | 'Frozen_balance', amount: number, title: string) => {
    // A zero amount leaves neither a booking nor an entry in `paidFrom`.
    if (!amount) return
    book(db, buyer, balance, -amount, `${title}${OrderSn}`)
    order.paidFrom[balance] = amount
  }
  take('Frozen_balance', DeductCredit4, '消费金抵扣订单')
  // Here the whole price comes from one balance, so the order is settled at once.
  if (ism === buyModes.sellingPoints) {
    take('MiaoShaCredit', order.Price, '兑换商品')
    return settle(db, order, buyer, 8)
  }
  // Only the goods are paid with vouchers. A freight above 0 leaves the order open at the next
  // line, to be paid later.
  if (ism === buyModes.vouchers) take('MiaoShaCredit', order.GoodsPrice, '礼券提货')
  if (order.Price > 0) return
  if (ism === buyModes.vouchers) checkPayPassword(buyer, Pwd)
  settle(db, order, buyer, ism === buyModes.vouchers ? 9 : 1)
}

export const checkout: Topic = {
  endpoints: {
    'ShopInfo/GetFirmOrderInfo': (db, user, { IdList }) => {
      // Repeated ids count once, and ids without goods vanish through the empty list.
      const goods = [...new Set(text(IdList).split(','))].flatMap((Id) => findGoods(db, Number(Id)) ?? [])
      const address = db.addresses.find(
        ({ UserId, Type, IsDefault }) => UserId === user.Id && Type === 0 && IsDefault,
      )
      return {
        FirmOrderInfo: goods.map((one) => freightRule(db, one)),
        AddressListInfo: address ?? null,
        Exchange_Rate: 10_000,
        isapp: db.miniPay,
        Credit_balance: user.balances.Credit_balance,
        Frozen_balance: user.balances.Frozen_balance,
        MiaoShaCredit: user.balances.MiaoShaCredit,
        PayPwdStatus: !!user.payPassword,
      }
    },

    'ShopInfo/GetBuyOrderInfo': (db, user, request) => {
      // Head and lines are read from the opened claims, not from the plain request; both arrive
      // there as JSON of their own.
      const claims = openSigned(db, request, 'OrderInfo')
      const head = record(claims.json_Order)
      const lines = records(claims.json_OrderChild)
      const order = orderGoods(db, user, head, lines, number(request.ism))
      payInAdvance(db, user, order, head.Pwd)
      return { CommInfo: order.OrderSn }
    },
  },
}
