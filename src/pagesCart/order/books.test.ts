// What is promised on the way to a purchase, against the books after payment, receipt and video: every goods of the
// shops, for five kinds of viewers, in every buy mode.
import { expect, test } from 'vitest'
import { createBackend } from '~backend/index'
import { userRecord } from '~backend/account/users'
import { byId, type Db } from '~backend/core/db'
import { card, isOnSale } from '~backend/goods/goodsLists'
import type { Answers } from '@/api'
import { BuyMode, type GoodsDetail } from '@/api/goods'
import { eggParcel } from '@/api/farm'
import { MerchantOperation } from '@/api/merchantOrders'
import { OrderOperation } from '@/api/orders'
import { RewardCode } from '@/api/tasks'
import { LedgerKind } from '@/api/wallet'
import { amountDue, billOf } from '@/rules/bill'
import type { FreightRule } from '@/rules/freight'
import { add, times } from '@/rules/money'
import { nobody } from '@/rules/nobody'
import { goodsLink, linkedPrice } from '@/rules/goods/goodsLink'
import { onPage } from '@/rules/goods/goodsOffer'
import { offerOf, type Offer, type Buyer } from '@/rules/goods/offer'
import { piecePrice } from '@/rules/order'
import { goodsPurchase, readOptions, type Purchase } from '@/rules/purchase'
import { reservedFor } from '@/rules/goods/saleTerms'
import { address, Pwd, sendOrder, type Backend } from './purchases.fixture'

/** The balances that a purchase moves. */
const kinds = {
  money: LedgerKind.wallet,
  vouchers: LedgerKind.vouchers,
  funds: LedgerKind.funds,
  points: LedgerKind.greenPoints,
  subsidy: LedgerKind.consumptionSubsidy,
}
/**
 * Changes of the balances, negative for what is spent, under the same keys as `kinds`.
 */
type Moved = Record<keyof typeof kinds, number>

/**
 * Turns an offer into the ledger sums it should lead to. With selling points the whole amount due
 * comes off the voucher balance. With vouchers the price does, while the freight is paid in money:
 * a price of 1000 with freight 6 gives -6 money and -1000 vouchers, before gifts. Modes without an
 * entry pay the amount due in money.
 */
function promised({ price, due, freight = 0, gifts }: Offer, ism: BuyMode): Moved {
  const { vouchers, funds, points, videoPoints = 0, subsidy } = gifts
  const spent: Partial<Record<BuyMode, [money: number, vouchers: number]>> = {
    [BuyMode.sellingPoints]: [0, due],
    [BuyMode.vouchers]: [freight, price],
  }
  const [money, points0] = spent[ism] ?? [due, 0]
  // `0 - money` and not `-money`: the latter gives -0 when no money is spent, which `toEqual`
  // tells apart from 0. The video's points are added because `buy` claims them too.
  return { money: 0 - money, vouchers: vouchers - points0, funds, points: add(points, videoPoints), subsidy }
}

/** Leaves one goods and the people around it: with the whole shop, thousands of calls would take minutes. */
function keepOnly(db: Db, goods: Db['goods'][number], users: Db['users']) {
  // Puts new arrays in place of the old ones instead of emptying them. The test still holds the
  // old `users` and goods, and picks from them for the next round.
  for (const [name, rows] of Object.entries(db))
    if (Array.isArray(rows) && name !== 'freightTemplates') Object.assign(db, { [name]: [] })
  Object.assign(db, { goods: [goods], users })
}

/** Orders, pays, receives and claims the video's points; what that moved on the buyer's balances. */
function buy(backend: Backend, buyerId: number, purchase: Purchase, ism: BuyMode): Moved {
  const { db, call, tokenOf } = backend
  // Calls the server as the given user. A reply without `Result` counts as success; a false one
  // throws, naming goods, mode and path, since a bare mismatch of sums would not tell which step
  // failed.
  function act(as: number, path: string, data: object) {
    const reply = call(path, data, tokenOf(as)) as Record<string, string>
    if (reply.Result === undefined || reply.Result) return reply
    throw new Error(`${purchase.shopList[0]?.cartList[0]?.Title}, mode ${ism}, ${path}: ${reply.Info}`)
  }
  const { CommInfo: OrderSn = '', Info } = sendOrder(backend, purchase, ism, buyerId)
  const order = db.orders.find((one) => one.OrderSn === OrderSn)
  if (!order) throw new Error(`${purchase.shopList[0]?.cartList[0]?.Title}, mode ${ism}: ${Info}`)
  // An order that has its `Status` on being placed needs no payment from the balance, as when
  // points have covered it.
  if (!order.Status) act(buyerId, 'UserInfo/GetBalancePayInfo', { OrderId: OrderSn, Pwd })
  // The steps depend on each other: the merchant ships before the buyer can receive, and the
  // reward is claimed for the received order.
  const parcel = { ExpressCom: '顺丰速运', ExpressSn: 'SF1', Type: MerchantOperation.ship, OrderSn }
  act(order.MerchId, 'ShopInfo/MerchOrderHandle', parcel)
  act(buyerId, 'ShopInfo/UpdateOrderOperateInfo', { Type: OrderOperation.receive, OrderSn })
  // The claim takes three calls: the first gives a key, the second exchanges it for a JSON text,
  // and the third sends that text's content back as the claim.
  const { Key } = act(buyerId, 'ShopInfo/GetExchangeInfo', { Type: RewardCode.order, RewardId: OrderSn })
  const { Json = '' } = act(buyerId, 'ShopInfo/MiniOrderInfo', { Key })
  act(buyerId, 'ShopInfo/ExchangeCoin', JSON.parse(Json) as object)

  // Sums whatever the ledger holds for the buyer, so the caller must empty it before each
  // purchase.
  const rows = db.ledger.filter(({ UserId }) => UserId === buyerId)
  const moved = (kind: LedgerKind) =>
    add(...rows.filter(({ Type }) => Type === kind).map(({ Money }) => Money))
  return {
    money: moved(kinds.money),
    vouchers: moved(kinds.vouchers),
    funds: moved(kinds.funds),
    points: moved(kinds.points),
    subsidy: moved(kinds.subsidy),
  }
}

/** What the order's own page names for all pieces, before any discount. */
function onOrder({ db, call, tokenOf }: Backend, buyerId: number): number {
  // Takes the first order, which is the right one because the test clears the orders before each
  // purchase.
  const { OrderSn } = db.orders[0]!
  const reply = call('ShopInfo/GetMyOrderDetailsInfo', { OrderSn }, tokenOf(buyerId))
  const { TotalOrderInfo, OrderGoodsInfo } = reply as Answers<'ShopInfo/GetMyOrderDetailsInfo'>
  return add(
    ...(OrderGoodsInfo ?? []).map((line) => times(piecePrice(TotalOrderInfo, line).amount, line.Total)),
  )
}

test.each([
  ['a buyer', 101],
  ['a store manager without a level', 900],
  ['a store manager of the first level', 123],
  ['a partner manager', 104],
  ['an agent of the 柚商 scheme', 105],
])('%s pays and gets what lists, goods pages and checkout say', (_who, Id) => {
  const backend = createBackend()
  const { db, call, tokenOf } = backend
  const { users } = db
  const user = byId(users, Id)!
  // An agent who holds no package yet may buy each of them.
  Object.assign(user, { JoinLevel: 0 })
  // Balances large enough that no purchase fails for lack of means. They are set before the
  // snapshot below, so restoring it fills them up again.
  Object.assign(user.balances, { Credit_balance: 1e7, MiaoShaCredit: 1e7 })
  const atStart = structuredClone({ ...user })
  const offered = db.goods.filter((one) => isOnSale(one) && one.Id !== eggParcel.GoodsId)
  // Guards the loop: if the filter let too few goods through, the test would pass without having
  // checked much.
  expect(offered.length).toBeGreaterThan(70)

  for (const goods of offered) {
    keepOnly(
      db,
      goods,
      users.filter((one) => [Id, user.AgentId, goods.MerchId].includes(one.Id)),
    )
    // Lifts the purchase limits and fills the stock, as the same goods are bought once per mode.
    Object.assign(goods, { MaxBuy: 0, UserMaxBuy: 0, Total: 1000 })
    const read = <R>(path: string, data: object) => call(path, data, tokenOf(Id)) as R
    const reply = read<Record<string, unknown>>('ShopInfo/GetShopGoodsDetails', { Id: goods.Id })
    const { ShopGoods, ShopGoodsChild: child, ShopGoodsSpec: specs } = reply
    const detail = { goods: ShopGoods, child, specs, shareid: 0 } as GoodsDetail
    const option = readOptions(detail.goods).at(-1)!
    // One piece for an even `Id`, two for an odd one, or `MinBuy` where that is more: `Id` 7 with
    // a minimum of 3 gives 3. So both single pieces and multiples occur.
    const count = Math.max(goods.MinBuy, 1 + (goods.Id % 2))
    const purchase = goodsPurchase(detail, option, count, Id)
    const { FirmOrderInfo: rules } = read<{ FirmOrderInfo: [FreightRule] }>(
      'ShopInfo/GetFirmOrderInfo',
      purchase,
    )
    const { Province } = address
    const parcel = { rule: rules[0], grams: option.weight, Province }

    // `atStart` is cloned for each mode. Assigned directly, its nested balances would be shared
    // with `user`, and the first purchase would change the snapshot.
    for (const ism of Object.values(BuyMode)) {
      // A package changes its buyer.
      Object.assign(user, structuredClone(atStart))
      // Emptied in place, so that the sums and `orders[0]` concern this mode's purchase alone.
      for (const rows of [db.orders, db.ledger, db.cards, db.claims]) rows.length = 0
      const viewer: Buyer = userRecord(db, user)
      // Orders know no purchasing mode: it is placed as an ordinary one, while the page's offer is
      // still worked out for purchasing.
      const orderMode = ism === BuyMode.purchasing ? BuyMode.ordinary : ism
      const what = `${goods.ShortTitle}, mode ${ism}`

      // Goods reserved for others skip the purchase, but their list and page are still compared
      // below.
      if (!reservedFor(goods, viewer)) {
        const page = offerOf(onPage(detail, option), viewer, { ism, count, parcel })
        const bill = billOf(purchase, { ism: orderMode, buyer: viewer, rules, Province })
        expect([amountDue(bill, orderMode, 0), bill.ownSubsidy], what).toEqual([page.due, page.gifts.subsidy])
        // The purchasing zone promises fewer points for a package than its ordinary order brings.
        const booked = goods.IsJoin
          ? offerOf(onPage(detail, option), viewer, { ism: orderMode, count, parcel })
          : page
        expect(booked.gifts.points, what).toBeGreaterThanOrEqual(page.gifts.points)
        expect(buy(backend, Id, purchase, orderMode), what).toEqual(promised(booked, ism))
        // Within 0.05, as a rounded piece price times the count can miss the full price by some
        // fen.
        expect(onOrder(backend, Id), what).toBeCloseTo(page.full, 1)
      }

      // A list knows less of a goods. It may be silent about its points, but promises nothing else.
      const list = offerOf(card(goods), viewer, { ism })
      const one = offerOf(onPage(detail), viewer, { ism })
      // Zero when the list names no points, otherwise the page's figure: a list that does name
      // points has to name the right ones.
      const points = list.gifts.points && one.gifts.points
      expect(list, what).toEqual({ ...one, gifts: { ...one.gifts, points } })
      if (ism === BuyMode.ordinary) {
        expect(linkedPrice(goodsLink(card(goods), Id), viewer), what).toBe(one.price)
      }
      // A shared picture names what a friend without a level pays.
      if (!user.IsShop) expect(offerOf(onPage(detail), nobody, { ism }).price, what).toBe(one.price)
    }
  }
})
