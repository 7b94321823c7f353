// What buyer, merchant and platform do to an order: cancel, ship, receive, refund.
import { book, byId, round2, timeNow, type Db } from './db'
import { number, text, type Fields } from './fields'
import { findGoods } from './goods'
import { addStock } from './goodsOptions'
import type { Order, OrderLine, Recipient } from './orderRecords'
import { fen, shareOut, total, yuan } from './orderSums'
import { commissionOf, merchantShare } from './orderViews'
import { isMerchant } from './orders'
import { orderOf } from './payments'
import { refuse, type Topic } from './topic'
import type { Balances, User } from './userRecords'

/**
 * An order whose buyer no longer exists can't be processed; the refusal stops the operation that
 * asked.
 */
const buyerOf = (db: Db, { UserId }: Order): User => byId(db.users, UserId) ?? refuse('用户不存在')

/** Takes back what the user still has of something he was given. */
function takeBack(db: Db, user: User, balance: keyof Balances, amount: number, title: string) {
  // The amount is capped at the current balance: of a gift of 30, with 12 left, 12 is taken and
  // the remainder is let go.
  book(db, user, balance, -Math.min(amount, user.balances[balance]), title)
}

/**
 * Undoes what one line did to stock, sales and gifts. `taken` and the gifts are set to zero
 * afterwards, so a repeated call would give back neither twice.
 */
function returnGoods(db: Db, order: Order, line: OrderLine) {
  const goods = byId(db.goods, line.GoodsId)
  // Stock comes back by `taken`, the quantity really removed, and to the option that was bought.
  // Goods deleted in the meantime are skipped, but the gifts are still taken back.
  if (goods && line.taken) addStock(goods, line.OptionName, line.taken)
  // Without a `PayTime` the sales figure isn't touched; otherwise it falls by the line's count,
  // with zero as the floor.
  if (goods && order.PayTime) goods.Sales = Math.max(0, goods.Sales - line.Total)
  line.taken = 0
  const buyer = buyerOf(db, order)
  for (const balance of ['MiaoShaCredit', 'Frozen_balance'] as const) {
    takeBack(db, buyer, balance, line.gifts[balance], `订单${order.OrderSn}退回赠送`)
    line.gifts[balance] = 0
  }
}

/** What vouchers and consumption funds gave when the order was made. */
const paidInAdvance = ({ paidFrom, DeductCredit4 }: Order) => ({
  Frozen_balance: DeductCredit4,
  MiaoShaCredit: paidFrom.MiaoShaCredit ?? 0,
})

/**
 * Gives the buyer the advance in full and keeps no record of it, so it may run once per order.
 * `cancel` and `refundAll` ensure that by setting `Status` to -1, which their own first checks
 * then refuse.
 */
function returnAdvance(db: Db, order: Order) {
  for (const [balance, amount] of Object.entries(paidInAdvance(order))) {
    book(
      db,
      buyerOf(db, order),
      balance as 'Frozen_balance' | 'MiaoShaCredit',
      amount,
      `订单${order.OrderSn}退回`,
    )
  }
}

/** Pays money back to the balances that it came from; the rest came from WeChat or Alipay and returns there. */
function payBack(db: Db, order: Order, amount: number) {
  // Someone other than the buyer may have paid, and the money goes back to him. The buyer steps in
  // when no such user is found.
  const payer = byId(db.users, order.payer) ?? buyerOf(db, order)
  const advance = paidInAdvance(order)
  // The advance is subtracted from each balance because `returnAdvance` pays it back separately;
  // counting it here too would refund it twice. The sums are in fen, to avoid rounding errors in
  // the split.
  const sources = (Object.entries(order.paidFrom) as [keyof Balances | 'Merchbalance', number][]).map(
    ([balance, given]) =>
      [balance, fen(given) - fen(balance in advance ? advance[balance as keyof typeof advance] : 0)] as const,
  )
  // What the balances don't cover was paid from outside. For a price of 100 with 30 from a
  // balance, that is 10000 - 3000 = 7000 fen.
  const outside = moneyIn(order) - total(sources, ([, given]) => given)
  // The outside part goes last, so the indexes of the other shares match `sources`. Its share is
  // not booked to any balance.
  const shares = shareOut(fen(amount), [...sources.map(([, given]) => given), outside])
  sources.forEach(([balance], index) => {
    // `Merchbalance` belongs to one merchant, so the booking has to name him; the others take 0.
    const MerchId = balance === 'Merchbalance' ? order.MerchId : 0
    book(db, payer, balance, yuan(shares[index] ?? 0), `订单${order.OrderSn}退款`, { MerchId })
  })
  // Counts the whole amount, including the outside share, since later refunds are limited by what
  // is left of the price.
  order.refunded = round2(order.refunded + amount)
}

/**
 * Such an order counts as paid with no money at all, so `moneyIn` is 0 and a refund returns only
 * goods and advance.
 */
const byVouchers = ({ PayType }: Order) => PayType === 8

/** Fen that were paid in money. */
const moneyIn = (order: Order) => (byVouchers(order) ? 0 : fen(order.Price))

export function cancel(db: Db, order: Order, CloseReason: string) {
  // Only an unpaid order can be cancelled; a paid one has to go through a refund.
  if (order.Status !== 0) refuse('订单状态已变化，不能取消')
  for (const line of order.lines) returnGoods(db, order, line)
  returnAdvance(db, order)
  // Payments under way are dropped with the order, so that none of them is left for a closed one.
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== order.OrderSn)
  Object.assign(order, { Status: -1, CloseReason, FinishTime: timeNow(db) })
}

/** Everything goes back to where it came from, and the order is closed. */
export function refundAll(db: Db, order: Order) {
  // Leaves out unpaid orders (0) and closed ones (-1), which also stops a second full refund.
  if (order.Status < 1) refuse('订单不能退款')
  // The merchant received his share through `OrderProfit`, so it is booked back in full, without
  // the cap that `takeBack` applies.
  if (order.shared) {
    const merchant = byId(db.users, order.MerchId)
    if (merchant) book(db, merchant, 'Merch_balance', -merchantShare(order), `订单${order.OrderSn}退款`)
  }
  // Has to come before `Status` is overwritten below: commission was paid only if the order had
  // been received.
  if (order.Status === 3) returnCommission(db, order)
  // Only the rest is paid: with a price of 100 and 30 already refunded, 70 goes back. The floor at
  // zero covers orders paid by voucher.
  payBack(db, order, yuan(Math.max(0, moneyIn(order) - fen(order.refunded))))
  returnAdvance(db, order)
  // Lines refunded one by one were returned to stock by `refundLine` already.
  for (const line of order.lines) if (!line.refunded) returnGoods(db, order, line)
  Object.assign(order, { Status: -1, RefundState: 2, FinishTime: timeNow(db) })
}

/** One line's money goes to the buyer's wallet. */
function refundLine(db: Db, order: Order, GoodsId: number) {
  if (order.Status < 1) refuse('订单不能退款')
  if (order.ism === 1 || order.ism === 2) refuse('该订单由礼券支付，请整单退款')
  // Takes the first line of these goods that is still open. If the same goods were ordered with
  // two options, a second call reaches the second line.
  const line = order.lines.find((one) => one.GoodsId === GoodsId && !one.refunded) ?? refuse('该商品已经退款')
  // The last open line closes the order, so the full refund takes over; it also returns the
  // freight and the advance, which single lines leave out.
  if (order.lines.filter(({ refunded }) => !refunded).length === 1) return refundAll(db, order)
  // Freight is kept back. With a price of 110 and freight of 10, 10000 fen are shared out among
  // the lines.
  const goodsMoney = Math.max(0, moneyIn(order) - fen(order.DispatchPrice))
  // Lines already refunded keep their weight, so the part of each line is the same in whatever
  // order they are refunded.
  const weights = order.lines.map(({ Price }) => fen(Price))
  const amount = yuan(shareOut(goodsMoney, weights)[order.lines.indexOf(line)] ?? 0)
  book(db, buyerOf(db, order), 'Credit_balance', amount, `${line.Title}退款`)
  order.refunded = round2(order.refunded + amount)
  returnGoods(db, order, line)
  line.refunded = true
}

/** The buyer's own commission comes as subsidy; another agent's counts as his income. */
const ownCommission = (order: Order) => (order.lines[0]?.AgentId1 === order.UserId ? commissionOf(order) : 0)

/**
 * Takes the amount that `receive` gave, as far as the buyer still has it.
 */
const returnCommission = (db: Db, order: Order) =>
  takeBack(db, buyerOf(db, order), 'SDevote_integral', ownCommission(order), `订单${order.OrderSn}退回补贴`)

/**
 * Doesn't check the status itself; callers do. Confirming receipt requires a shipped order (2),
 * while scanning a code takes a paid one (1) straight to received.
 */
export function receive(db: Db, order: Order) {
  Object.assign(order, { Status: 3, FinishTime: timeNow(db) })
  book(db, buyerOf(db, order), 'SDevote_integral', ownCommission(order), `订单${order.OrderSn}消费补贴`)
}

/**
 * All six fields are required, which is what makes the cast to `Recipient` hold.
 */
const recipientIn = (request: Fields): Recipient => {
  const given = ['RealName', 'Mobile', 'Province', 'City', 'Area', 'Address'].map((name) => [
    name,
    text(request[name]),
  ])
  if (given.some(([, value]) => !value)) refuse('请完整填写收货地址')
  return Object.fromEntries(given) as Recipient
}

const needs = (allowed: boolean, info = '您没有权限处理该订单') => allowed || refuse(info)

/** `UpdateOrderOperateInfo` by `Type`. */
const operations: Record<number, (db: Db, user: User, order: Order, request: Fields) => void> = {
  1: (db, user, order, request) => {
    needs(order.UserId === user.Id || isMerchant(user, order))
    cancel(db, order, text(request.CloseReason))
  },
  // Buyer and merchant may both confirm, but only after the last parcel has been sent, as `ship`
  // sets 2 no sooner.
  2: (db, user, order) => {
    needs(order.UserId === user.Id || isMerchant(user, order))
    if (order.Status !== 2) refuse('订单尚未发货')
    receive(db, order)
  },
  5: hide,
  6: hide,
  // Only records the wish. The address on the order changes when the platform agrees to it
  // backstage.
  8: (_db, user, order, request) => {
    needs(order.UserId === user.Id || isMerchant(user, order))
    if (order.Status !== 0 && order.Status !== 1) refuse('订单已经发货，不能修改地址')
    order.newAddress = recipientIn(request)
  },
  // `Id` is the id of the goods here, not the position of the line.
  10: (db, user, order, request) => {
    mayRefund(db, user, order)
    refundLine(db, order, number(request.Id))
  },
  11: (db, user, order) => {
    mayRefund(db, user, order)
    refundAll(db, order)
  },
}

/**
 * Must stay a function declaration: `operations` refers to it while the module loads, before this
 * point. Closed (-1) and received (3) orders can be hidden; the order stays in the table and only
 * notes who hid it.
 */
function hide(_db: Db, user: User, order: Order) {
  if (order.Status >= 0 && order.Status < 3) refuse('订单尚未完成，不能删除')
  order.hiddenFrom.push(user.Id)
}

/** Level packages stay; wholesale goods are refunded by the platform. */
function mayRefund(db: Db, user: User, order: Order) {
  needs(isMerchant(user, order))
  // Goods that no longer exist come out as undefined and count as ordinary, so their orders remain
  // refundable.
  const goods = order.lines.map(({ GoodsId }) => findGoods(db, GoodsId))
  if (goods.some((one) => one?.IsJoin)) refuse('该商品不支持退款')
  if (goods.some((one) => one?.IsAliGoods) && !user.IsAdmin) refuse('供应链商品由平台退款')
}

export function ship(db: Db, order: Order, request: Fields) {
  if (order.Status !== 1) refuse('订单状态已变化，不能发货')
  // An open refund request has to be decided first; otherwise goods could leave while the money is
  // on its way back.
  if (order.RefundState === 1) refuse('买家已申请退款，请先处理')
  const [Express, ExpressCom, ExpressSn] = [
    text(request.Express),
    text(request.ExpressCom),
    text(request.ExpressSn),
  ]
  if (!ExpressCom || !ExpressSn) refuse('请填写快递公司和单号')
  // Parcels store positions in `order.lines`, so those lines must not be reordered or removed.
  const sent = order.parcels.flatMap(({ lines }) => lines)
  // What is left to send: neither refunded nor in an earlier parcel.
  const toSend = order.lines.flatMap((line, index) => (line.refunded || sent.includes(index) ? [] : index))
  // Despite its name, the list holds line positions counted from one: "1,3" means indexes 0 and 2.
  // Empty or unreadable entries and lines already sent drop out in the filter.
  const picked = text(request.GoodsIdList)
    .split(',')
    .map((Id) => Number(Id) - 1)
    .filter((index) => toSend.includes(index))
  // Without a usable selection the parcel takes everything that is left.
  const lines = number(request.IsSubPackage) === 1 && picked.length ? picked : toSend
  const steps = [{ acceptTime: timeNow(db), remark: `【${ExpressCom}】商家已发货` }]
  order.parcels.push({ Express, ExpressCom, ExpressSn, lines, steps })
  // The order counts as shipped once nothing remains. Of three lines, a parcel with "1,3" leaves
  // it at 1; the next, with the middle line, moves it to 2.
  if (lines.length === toSend.length) order.Status = 2
}

/** The merchant's `MerchOrderHandle` by `Type`. */
const merchantSteps: Record<number, (db: Db, order: Order, request: Fields) => void> = {
  1: (db, order, request) => cancel(db, order, text(request.CloseReason)),
  2: ship,
  // Undoes the shipping. The parcels must be emptied too, or `ship` would find their lines already
  // sent.
  3: (_db, order, request) => {
    if (order.Status !== 2) refuse('订单尚未发货')
    Object.assign(order, { Status: 1, parcels: [], CloseReason: text(request.CloseReason) })
  },
  // Keeps the first 50 characters. `void` stops the assigned text from becoming the result.
  4: (_db, order, request) => void (order.RemarkSaler = text(request.Remark).slice(0, 50)),
  6: reprice,
  10: (_db, order, request) => void (order.AliOrderSn = text(request.Remark).slice(0, 50)),
}

/** Changes the freight of an unpaid order; payments under way are of the old amount. */
function reprice(db: Db, order: Order, request: Fields) {
  // A paid order is refused, because its price has already been settled.
  if (order.Status !== 0) refuse('订单已经支付，不能修改运费')
  const freight = number(request.DispatchPrice)
  if (freight < 0) refuse('运费不正确')
  // The difference is applied rather than the new value: from freight 10 to 4 it is -6, and a
  // price of 110 becomes 104.
  const change = round2(freight - order.DispatchPrice)
  // If the order has parts, the first one bears the same change, so that its sums stay in step
  // with the whole.
  const [own] = order.parts
  for (const one of own ? [order, own] : [order]) {
    one.DispatchPrice = round2(one.DispatchPrice + change)
    one.Price = round2(one.Price + change)
  }
  if (order.Price < 0 || (own && own.DispatchPrice < 0)) refuse('运费不正确')
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== order.OrderSn)
}

export const orderChanges: Topic = {
  endpoints: {
    'ShopInfo/UpdateOrderOperateInfo': (db, user, request) => {
      const operate = operations[number(request.Type)] ?? refuse('不支持的操作')
      operate(db, user, orderOf(db, request.OrderSn), request)
    },

    'ShopInfo/MerchOrderHandle': (db, user, request) => {
      const order = orderOf(db, request.OrderSn)
      // Checked once for all steps, which is why the entries of `merchantSteps` carry no check of
      // their own.
      needs(isMerchant(user, order))
      const step = merchantSteps[number(request.Type)] ?? refuse('不支持的操作')
      step(db, order, request)
    },

    'ShopInfo/UpdateOrderRefundInfo': (db, user, request) => {
      const order = orderOf(db, request.OrderSn)
      needs(order.UserId === user.Id)
      if (order.Status < 1) refuse('订单尚未支付')
      // One request at a time. After a refusal or a partial refund the state is no longer 1, and
      // the buyer may ask again.
      if (order.RefundState === 1) refuse('您已经申请退款，请等待处理')
      if (order.ism || order.lines.some(({ GoodsId }) => findGoods(db, GoodsId)?.IsJoin))
        refuse('该商品不支持退款')
      const ApplyPrice = number(request.ApplyPrice)
      // At most what is left: with a price of 100 and 30 refunded, 70. Zero is accepted.
      if (ApplyPrice < 0 || ApplyPrice > round2(order.Price - order.refunded)) refuse('退款金额超订单金额')
      if (!text(request.Reason)) refuse('请输入退款原因')
      // No money moves yet. The request waits for the platform, and until then `ship` refuses the
      // order.
      order.refund = {
        ApplyPrice,
        Rtype: number(request.Rtype),
        Reason: text(request.Reason),
        Imgs: text(request.Imgs),
      }
      order.RefundState = 1
    },

    'ShopInfo/UrgentDeliveryInfo': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      needs(order.UserId === user.Id)
      if (order.Status !== 1) refuse('订单不在待发货状态')
      order.urged = true
    },

    /** The merchant scans an order's code: what was ordered is handed over. */
    'ShopInfo/GetMyCodeInfo': (db, user, { OrderCode }) => {
      const code = text(OrderCode)
      // The test for an empty code is needed because orders without a code would otherwise match
      // an empty request.
      const order = db.orders.find((one) => code && one.OrderCode === code) ?? refuse('券码不存在')
      needs(isMerchant(user, order), '该券码不属于您的店铺')
      // Only a paid order can be handed over, and it becomes received right away, so the same code
      // can't be used twice.
      if (order.Status !== 1) refuse(order.Status === 3 ? '该券码已经核销' : '订单状态不正确')
      receive(db, order)
      return { Temp_Data: order.OrderSn }
    },

    /** The merchant's share at once, before he applies for it. */
    'Profitsharing/OrderProfit': (db, user, { OrderSn }) => {
      const order = orderOf(db, OrderSn)
      // Answers 0 instead of refusing when there is nothing to share. `shared` makes a second call
      // harmless and tells `refundAll` to take the share back.
      if (!isMerchant(user, order) || order.Status !== 3 || order.shared) return 0
      const merchant = byId(db.users, order.MerchId)
      if (!merchant) return 0
      book(db, merchant, 'Merch_balance', merchantShare(order), `订单${order.OrderSn}分账`)
      order.shared = true
      return 1
    },
  },

  backstage: [
    {
      group: '平台',
      title: '同意退款',
      // The wrapper is needed: `askedRefunds` is a constant defined further down and can't be read
      // yet while this object is built.
      cases: (db) => askedRefunds(db),
      run: (db, id) => approveRefund(db, orderOf(db, id)),
    },
    {
      group: '平台',
      title: '拒绝退款',
      cases: (db) => askedRefunds(db),
      // Clears the request completely, so the order can be shipped and the buyer can ask again.
      run: (db, id) => void Object.assign(orderOf(db, id), { RefundState: 0, refund: null }),
    },
    {
      group: '平台',
      title: '同意改地址',
      cases: (db) => askedAddresses(db),
      run: (db, id) => {
        const order = orderOf(db, id)
        // Copies the six address fields over the order's own, then ends the request.
        Object.assign(order, order.newAddress, { newAddress: null })
      },
    },
    {
      group: '平台',
      title: '拒绝改地址',
      cases: (db) => askedAddresses(db),
      run: (db, id) => void (orderOf(db, id).newAddress = null),
    },
    {
      group: '商家、快递员',
      title: '发货',
      // Orders with a code are left out, as they are handed over by scanning it, and so are those
      // with an open refund request.
      cases: (db) =>
        db.orders
          .filter(
            ({ kind, Status, RefundState, OrderCode }) =>
              kind === 'goods' && Status === 1 && RefundState !== 1 && !OrderCode,
          )
          .map(about),
      // The tracking number is made from the current time, and everything still unsent goes into
      // one parcel.
      run: (db, id) =>
        ship(db, orderOf(db, id), {
          Express: 'SF',
          ExpressCom: '顺丰速运',
          ExpressSn: `SF${db.now()}`,
          IsSubPackage: 0,
        }),
    },
    {
      group: '商家、快递员',
      title: '运送包裹',
      cases: (db) => db.orders.filter((order) => order.Status === 2 && nextStep(order)).map(about),
      run: (db, id) => {
        const order = orderOf(db, id)
        const remark = nextStep(order) ?? refuse('包裹已经签收')
        // All parcels get the same step, chosen by the progress of the first.
        for (const { steps } of order.parcels) steps.push({ acceptTime: timeNow(db), remark })
      },
    },
  ],
}

const about = ({ OrderSn, lines, urged }: Order) => ({
  id: OrderSn,
  about: `${OrderSn} ${lines[0]?.Title ?? ''}${urged ? '（买家催发货）' : ''}`,
})

const askedRefunds = (db: Db) =>
  db.orders
    .filter(({ RefundState }) => RefundState === 1)
    .map(({ OrderSn, refund }) => ({
      id: OrderSn,
      about: `${OrderSn} ${refund?.Reason} ￥${refund?.ApplyPrice}`,
    }))

const askedAddresses = (db: Db) =>
  db.orders.flatMap(({ OrderSn, newAddress }) =>
    newAddress ? { id: OrderSn, about: `${OrderSn} ${Object.values(newAddress).join(' ')}` } : [],
  )

/** An exchange sends the order out again; a part of the money leaves it as it stands. */
function approveRefund(db: Db, order: Order) {
  // Type 2 is an exchange: the order returns to paid with no parcels, so every line not refunded
  // can be shipped again, and no money is booked.
  const refund = order.refund ?? refuse('没有退款申请')
  if (refund.Rtype === 2) Object.assign(order, { Status: 1, RefundState: 0, parcels: [], refund: null })
  else if (refund.ApplyPrice >= round2(order.Price - order.refunded)) refundAll(db, order)
  else {
    // Reached when less than the rest is asked for. With 70 left, a request for 70 closes the
    // order through `refundAll`, while one for 20 pays 20 and leaves `Status` and goods untouched.
    payBack(db, order, refund.ApplyPrice)
    order.RefundState = 2
  }
}

const journey = ['快件已到达【无锡转运中心】', '快件正在派送，请保持电话畅通', '快件已签收，感谢使用']
/**
 * `ship` writes the first step itself, hence the minus one: one step leads to the first entry of
 * `journey`, three to the last. With four steps, or without a parcel, the index falls outside and
 * the result is undefined, which ends the journey.
 */
const nextStep = ({ parcels }: Order): string | undefined => journey[(parcels[0]?.steps.length ?? 0) - 1]
