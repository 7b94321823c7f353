// From the chosen goods to an order: freight rules and balances for the checkout, then the signed order.
import { AddressKind } from '@/api/addressBook'
import { defaultExchangeRate } from '@/api/checkout'
import { eggParcel } from '@/api/farm'
import { PayType } from '@/api/orders'
import { BuyMode } from '@/api/goods'
import { checkPayPassword } from '../account/account'
import { byId, timeNow, type Db } from '../core/db'
import { settle, settleIfFree } from '../orders/orderBook'
import { book } from '../wallet/ledger'
import { number, record, records, text, type Fields } from '../core/fields'
import { orderEggParcel } from '../farm/eggParcels'
import { freightRule } from './freight'
import { boughtCount, cartCount } from '../goods/goods'
import { findGoods } from '../goods/findGoods'
import { isOnSale } from '../goods/goodsLists'
import { optionOf } from '../goods/goodsOptions'
import type { Goods } from '../goods/goodsRecords'
import { orderGoods, type Commission } from './goodsOrders'
import type { Order } from '../orders/orderRecords'
import { fen, lineSums, total, yuan, type Wanted } from './orderSums'
import { memberLevels } from '../levels/levels'
import { mustSellFirst, packageCommission } from '../levels/scheme'
import { openSigned } from './signedOrders'
import { noResult, refuse, type Topic } from '../core/topic'
import type { User } from '../account/userRecords'

/**
 * Looks the goods and option up in the shop's records, so later sums use those prices; the sent
 * price is only compared. Anything but a whole count of at least 1 is refused.
 */
function wantedLine(db: Db, sent: Fields): Wanted {
  const goods = findGoods(db, number(sent.GoodsId))
  if (!goods || !isOnSale(goods)) refuse('商品已经下架，请选择其他商品')
  if (goods.Id === eggParcel.GoodsId) refuse('农场鸡蛋请从鸡蛋篮提货')
  const OptionName = text(sent.OptionName)
  const choice =
    optionOf(goods, OptionName) ?? refuse(`${goods.ShortTitle || goods.Title}没有该规格，请重新选择`)
  const count = number(sent.Total)
  if (!Number.isInteger(count) || count < 1) refuse('购买数量不正确')
  // Prices are compared in whole fen, so float noise can't cause a refusal: 19.9 * 100 falls just
  // short of 1990 but still becomes 1990.
  if (number(sent.MerchId) !== goods.MerchId || fen(number(sent.ProductPrice)) !== fen(choice.ProductPrice)) {
    refuse('商品价格有变动，请重新下单')
  }
  return { goods, choice, OptionName, count }
}

/** The sale times of a goods, and the levels that may buy it. */
function checkTerms(db: Db, buyer: User, goods: Goods) {
  const { IsstatusTime, StatustimeStart, StatustimeEnd } = goods
  const minute = timeNow(db).slice(0, 16)
  // Both sides become text like 2030-05-01T09:30, which sorts in time order. The start and end
  // minutes themselves still sell.
  const minuteOf = (time: string) => time.replace(' ', 'T').slice(0, 16)
  if (IsstatusTime && StatustimeStart && minute < minuteOf(StatustimeStart)) refuse('该商品还没有开售')
  if (IsstatusTime && StatustimeEnd && minute > minuteOf(StatustimeEnd)) refuse('该商品已经停售')
  // An entry without `ischeck` counts as chosen; only an explicit false drops it. If none are
  // left, the level check below is skipped.
  const levels = records(goods.BuyLevels).filter(({ ischeck }) => ischeck !== false)
  const isAllowed = (level: number) => levels.some(({ id }) => number(id) === level)
  // All levels that the editor offers together mean everybody.
  if (levels.length && !isAllowed(buyer.MemberLevel) && !memberLevels.every(({ Id }) => isAllowed(Id)))
    refuse(`该商品仅限${levels.map(({ levelName }) => text(levelName)).join('、')}购买`)
}

/**
 * Adds up the lines of each goods before checking, so splitting one goods over options or repeated
 * lines doesn't get round a limit. Grouping goes by object identity and needs the same record for
 * the same goods.
 */
function checkLimits(db: Db, buyer: User, lines: Wanted[]) {
  for (const goods of new Set(lines.map((line) => line.goods))) {
    const same = lines.filter((line) => line.goods === goods)
    const count = total(same, (line) => line.count)
    const { Unit, MinBuy, MaxBuy, UserMaxBuy } = goods
    checkTerms(db, buyer, goods)
    if (goods.IsJoinFl && !buyer.IsJoin) refuse('该商品为柚商福利商品，只限代理采购')
    if (mustSellFirst(db, buyer, goods)) refuse('未完成销售3个绿色套餐，不支持重复购买绿色套餐')
    if (count + cartCount(db, buyer, goods.Id) < MinBuy) refuse(`${MinBuy}${Unit}起购，请确定购买`)
    // A limit of 0 means none. `MaxBuy` weighs this order alone, while `UserMaxBuy` adds what
    // `boughtCount` gives: with a limit of 5 and 3 bought, 3 more make 6 and are refused.
    if (MaxBuy && count > MaxBuy) refuse(`每人限购${MaxBuy}${Unit}`)
    if (UserMaxBuy && count + boughtCount(db, buyer, goods.Id) > UserMaxBuy)
      refuse(`会员总限购${UserMaxBuy}${Unit}`)
    for (const { OptionName, choice } of same) {
      // Lines with the same option share one stock: two lines of 3 ask for 6, so a stock of 5
      // refuses them though each would fit alone.
      const asked = total(same, (line) => (line.OptionName === OptionName ? line.count : 0))
      if (asked > choice.Stock)
        refuse(`${goods.ShortTitle || goods.Title}库存不足，仅剩${choice.Stock}${Unit}`)
    }
  }
}

/** Refuses amounts that the shop's own records don't give. */
function expectAmount(what: string, sent: unknown, due: number) {
  if (fen(number(sent)) !== fen(due)) refuse(`${what}有变动，应为${due}，请重新下单`)
}

/**
 * Goods pay an agent when `NocomMission` is set, the reverse of how the name reads.
 */
const paysAgent = ({ IsNineStatrs, IsRecommend, child }: Goods) =>
  !IsNineStatrs && !IsRecommend && !!child.NocomMission

/**
 * The sharer earns the subsidy, else the buyer as a store manager, else the inviter; at the rates of the buyer's
 * level, or at their own when the buyer has none. From the first line on that pays no agent, only a sharer earns.
 */
function commissionsOf(db: Db, buyer: User, head: Fields, wanted: Wanted[], ism: number): Commission[] {
  const sharer = byId(db.users, number(head.AgentId))
  const agent = sharer ?? (buyer.IsShop && buyer.MemberLevel ? buyer : byId(db.users, buyer.AgentId))
  if (!agent) return []
  const rated = buyer.MemberLevel ? buyer : agent
  let pays = true
  const earned = wanted.map((line) => {
    // Once false, this stays false, so line order matters. If the second of three lines pays no
    // agent, the third earns nothing either, unless there is a sharer.
    pays &&= paysAgent(line.goods)
    return sharer || pays ? lineSums(db, rated, ism, text(head.Province), line).earned : 0
  })
  // When nothing is earned, no agent is named. Otherwise every line names the agent, even one that
  // earns 0.
  const AgentId1 = earned.some(Boolean) ? agent.Id : 0
  return earned.map((amount) => ({ AgentId1, Commission1: yuan(amount) }))
}

/**
 * Runs the checks on goods and limits first, since `orderGoods` already takes stock. The sent
 * amounts are compared afterwards, because the lines and parts it returns hold the sums to compare
 * with.
 */
function takeOrder(db: Db, buyer: User, head: Fields, sentLines: Fields[], ism: number): Order {
  const wanted = sentLines.map((sent) => wantedLine(db, sent))
  if (!wanted.length) refuse('请先挑选商品')
  checkLimits(db, buyer, wanted)

  const shops = records(head.MerchList)
  const deduction = fen(number(head.DeductCredit4))
  const commissions = commissionsOf(db, buyer, head, wanted, ism)
  const { order, lines, parts } = orderGoods(db, buyer, {
    address: addressIn(head),
    ism,
    wanted,
    deduction,
    commissions: wanted.map(({ goods }, index) => packageCommission(db, buyer, goods) ?? commissions[index]),
    remarkFor: (MerchId) => text(shops.find((shop) => number(shop.MerchId) === MerchId)?.Remark),
  })

  // The subsidy of the whole order is repeated on every line.
  const subsidies = [total(lines, (line) => line.subsidy), total(lines, (line) => line.plainSubsidy)]
  // Either sum passes. One subsidised wholesale piece with a margin of 10 yuan, a cost of 5 and a
  // subsidy rate of 10 gives 2 yuan with the fifth of its cost, or 1 without.
  if (!subsidies.includes(fen(number(sentLines[0]?.Commission1)))) refuse('消费补贴有变动，请重新下单')
  // `FrozenFree` works as a percentage: at 10, a member price of 90 yuan without subsidy allows 9
  // yuan.
  const allowance = total(lines, (line) => line.allowance)
  // A subsidy above the member price makes it negative.
  if (deduction < 0 || deduction > Math.max(0, allowance)) refuse('消费金抵扣金额有变动，请重新下单')
  expectAmount('商品总计', head.GoodsPrice, order.GoodsPrice)
  // A cost above the price makes the discount negative. The app's figure is then compared with 0,
  // while the order keeps the negative discount and its higher price.
  expectAmount('会员优惠', head.DiscountPrice, Math.max(0, order.DiscountPrice))
  expectAmount('应付金额', head.Price, order.Price)
  for (const shop of shops) {
    // Searches the parts from `orderGoods`, not `order.parts`, which stays empty when only one
    // shop is involved.
    const part =
      parts.find(({ MerchId }) => MerchId === number(shop.MerchId)) ?? refuse('订单中没有该店铺的商品')
    expectAmount('店铺运费', shop.DispatchPrice, part.DispatchPrice)
    expectAmount('店铺优惠', shop.DiscountPrice, Math.max(0, part.DiscountPrice))
    expectAmount('店铺礼券', shop.DeductPrice, ism === BuyMode.vouchers ? part.GoodsPrice : 0)
  }
  return order
}

/**
 * Serves goods orders and egg parcels alike. `Province` also decides the freight of a goods order,
 * so it can't be left empty.
 */
function addressIn(head: Fields) {
  const [RealName, Mobile] = [text(head.RealName), text(head.Mobile)]
  const [Province, City, Area] = [text(head.Province), text(head.City), text(head.Area)]
  if (!RealName || !Mobile) refuse('请先确定选择收货地址')
  if (!Province || !City || !Area) refuse('地址不完整，请重新选择')
  // An order has no street field: the street is part of its address.
  const Address = text(head.Street) + text(head.Address)
  return { RealName, Mobile, Province, City, Area, Address }
}

/** Takes what vouchers and consumption funds pay at once. */
function payInAdvance(db: Db, buyer: User, order: Order, Pwd: unknown) {
  const { ism, OrderSn, DeductCredit4 } = order
  // An amount of 0 books nothing. `paidFrom` notes what each balance paid towards the order.
  const take = (balance: 'MiaoShaCredit' | 'Frozen_balance', amount: number, title: string) => {
    if (!amount) return
    const held = buyer.balances[balance]
    if (held < amount) refuse(`${balance === 'MiaoShaCredit' ? '积分礼券' : '消费金'}不足，当前：${held}个`)
    book(db, buyer, balance, -amount, `${title}${OrderSn}`)
    order.paidFrom[balance] = amount
  }
  // The password comes before the first booking, so a refusal here leaves the balances as they
  // were.
  if (ism === BuyMode.sellingPoints || ism === BuyMode.vouchers) checkPayPassword(buyer, Pwd)
  take('Frozen_balance', DeductCredit4, '消费金抵扣订单')
  // Points pay the whole price, freight included, so the order is settled here and nothing stays
  // due.
  if (ism === BuyMode.sellingPoints) {
    take('MiaoShaCredit', order.Price, '兑换商品')
    return settle(db, order, buyer, PayType.sellingPoints)
  }
  // Vouchers cover the goods only; `order.Price` holds just the freight. Goods of 50 yuan with
  // freight of 8 take 500 vouchers now and leave 8 yuan to pay.
  if (ism === BuyMode.vouchers) take('MiaoShaCredit', order.GoodsPrice, '礼券提货')
  settleIfFree(db, order, buyer)
}

const balancesOf = ({ balances, payPassword }: User) => ({
  Credit_balance: balances.Credit_balance,
  Frozen_balance: balances.Frozen_balance,
  MiaoShaCredit: balances.MiaoShaCredit,
  PayPwdStatus: !!payPassword,
})

/**
 * The first endpoint only reads what the checkout page shows. The second opens the signed order,
 * makes an egg parcel or goods order from it, and then takes the advance payments.
 */
export const checkout: Topic = {
  endpoints: {
    'ShopInfo/GetFirmOrderInfo': (db, user, { IdList }) => {
      // Repeated ids give one goods, and ids without goods drop out.
      const goods = [...new Set(text(IdList).split(','))].flatMap((Id) => findGoods(db, Number(Id)) ?? [])
      const address = db.addresses.find(
        ({ UserId, Type, IsDefault }) => UserId === user.Id && Type === AddressKind.ordinary && IsDefault,
      )
      return noResult({
        FirmOrderInfo: goods.map((one) => freightRule(db, one)),
        AddressListInfo: address ?? null,
        Exchange_Rate: defaultExchangeRate,
        isapp: db.miniPay,
        ...balancesOf(user),
      })
    },

    'ShopInfo/GetBuyOrderInfo': (db, user, request) => {
      const claims = openSigned(db, request, 'OrderInfo')
      const head = record(claims.json_Order)
      const lines = records(claims.json_OrderChild)
      const ism = number(request.ism)
      const order =
        ism === eggParcel.ism
          ? orderEggParcel(db, user, head, lines, addressIn(head))
          : takeOrder(db, user, head, lines, ism)
      // Comes after the order is made, because the ledger titles carry its `OrderSn`.
      payInAdvance(db, user, order, head.Pwd)
      return { CommInfo: order.OrderSn }
    },
  },
}
