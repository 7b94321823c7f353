// Selling and buying eggs between users, and the egg orders.
import {
  EggMove,
  EggOperation,
  eggPrice,
  EggStatus,
  EggTab,
  eggTrade,
  farmMerchant,
  mostEggsPerPurchase,
  purchaseDue,
} from '@/api/farm'
import { PayType } from '@/api/orders'
import type { User } from '../account/userRecords'
import { byId, round2, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { noResult, page, refuse, type Topic } from '../core/topic'
import { createOrder, settle } from '../orders/orderBook'
import { cancel } from '../orders/refunds'
import { book } from '../wallet/ledger'
import {
  addRecord,
  basketOf,
  countIn,
  onOffer,
  orderFor,
  purchasesFrom,
  recordsOf,
  soldOf,
  statusOf,
  withStatus,
  type EggRecord,
} from './eggRecords'

/**
 * An empty number finds nothing, as addRecord gives every record one.
 */
const byNumber = (db: Db, LogNo: unknown) => db.eggRecords.find((record) => record.LogNo === text(LogNo))

/**
 * Worked out anew at each call, so a sale drops out while unpaid purchases hold all its eggs and
 * comes back when one is cancelled.
 */
const offers = (db: Db) => db.eggRecords.filter((sale) => sale.Type === EggMove.sold && onOffer(db, sale) > 0)

function priceIn(sent: unknown): number {
  const price = number(sent)
  const { lowest, highest } = eggPrice
  if (price < lowest || price > highest) refuse(`价格须在${lowest}元到${highest}元之间`)
  // Sales and purchases both pass through here, so checkOffer can compare their prices exactly:
  // 0.6554 becomes 0.655 on either side.
  return Number(price.toFixed(3))
}

/** The purchase holds its eggs until it is paid or cancelled. */
export function orderEggs(db: Db, buyer: User, eggs: number, price: number, offer = '') {
  // The order comes first because the record takes its number, and from then on its status. Only
  // the total is rounded to cents, not the price per egg.
  const order = createOrder(db, buyer, 'eggs', { Price: round2(eggs * price) })
  addRecord(db, buyer, { LogNo: order.OrderSn, Type: EggMove.bought, Title: '购买鸡蛋', eggs, price, offer })
  return order
}

function checkOffer(db: Db, buyer: User, LogNo: string, eggs: number, price: number) {
  const sale = offers(db).find((one) => one.LogNo === LogNo) ?? refuse('这批鸡蛋已经售完或下架')
  if (sale.UserId === buyer.Id) refuse('不能购买自己出售的鸡蛋')
  // Counts what unpaid purchases hold: of 50 eggs with 31 held, 19 can be bought.
  if (eggs > onOffer(db, sale)) refuse(`最多只能购买${onOffer(db, sale)}枚`)
  if (price !== sale.price) refuse('价格有变动，请刷新后再买')
}

function cancelPurchase(db: Db, purchase: EggRecord, reason: string) {
  // The record itself stays as it is; statusOf reports it as cancelled once its order is.
  cancel(db, orderFor(db, purchase) ?? refuse('订单不存在'), reason)
}

/** Unpaid purchases from it end as well, so that all unsold eggs return. */
function cancelSale(db: Db, sale: EggRecord) {
  // Comes before the sale is marked: a purchase left open could still be paid after its eggs had
  // gone back to the seller's basket.
  for (const held of withStatus(db, purchasesFrom(db, sale), EggStatus.open))
    cancelPurchase(db, held, '卖家取消出售')
  // From now on the basket is charged only for the eggs sold. With 31 of 50 paid for, 19 return.
  sale.cancelled = true
}

/**
 * Only takes the record out of the user's lists. The basket ignores the mark, so a hidden sale
 * still accounts for the eggs it sold.
 */
const hide = (_db: Db, record: EggRecord) => void (record.deleted = true)

/** The kind and status that a record must have, and what is done to it. */
const operations: Record<number, [Type: number, Status: number, run: typeof cancelPurchase]> = {
  [EggOperation.cancelPurchase]: [EggMove.bought, EggStatus.open, cancelPurchase],
  [EggOperation.cancelSale]: [EggMove.sold, EggStatus.open, cancelSale],
  [EggOperation.deletePurchase]: [EggMove.bought, EggStatus.cancelled, hide],
  [EggOperation.deleteSale]: [EggMove.sold, EggStatus.cancelled, hide],
}

const movesByTab: Record<number, number[]> = {
  [EggTab.bought]: [EggMove.bought],
  [EggTab.sold]: [EggMove.sold],
  [EggTab.collected]: [EggMove.collected, EggMove.gift, EggMove.laid],
  [EggTab.sent]: [EggMove.sent],
}

export const market: Topic = {
  endpoints: {
    'UserInfo/GetSellJidanListInfo': (db, _user, request) => {
      // Cheapest first; sales at the same price keep the order in which they were recorded.
      const { rows, TotalPage } = page(
        offers(db).sort((a, b) => a.price - b.price),
        request,
      )
      // Price is yuan per egg here, while FinallyMoney is a number of eggs.
      const marketList = rows.map((sale) => ({
        LogNo: sale.LogNo,
        Title: sale.Title,
        Price: sale.price,
        FinallyMoney: onOffer(db, sale),
        Type: eggTrade,
      }))
      return noResult({ marketList, TotalPage })
    },

    'UserInfo/GetSellJidanInfo': (db, user, { Num, Price }) => {
      const eggs = countIn(Num)
      // Eggs already on sale have left the basket, so the same eggs cannot be offered twice.
      if (eggs > basketOf(db, user)) refuse('售卖鸡蛋数量不足')
      // The price is checked while the arguments are built, so a refused one leaves no record
      // behind.
      addRecord(db, user, { Type: EggMove.sold, Title: '散养土鸡蛋', eggs, price: priceIn(Price) })
      return { Info: '鸡蛋已挂到市场出售' }
    },

    'UserInfo/GetBuyJidanInfo': (db, user, { Num, Price, OrderSn }) => {
      const [eggs, price, offer] = [countIn(Num), priceIn(Price), text(OrderSn)]
      if (eggs > mostEggsPerPurchase) refuse(`购买鸡蛋总数不得超过${mostEggsPerPurchase}枚`)
      // One unpaid purchase at a time, which limits how many eggs a buyer can hold without paying.
      if (withStatus(db, recordsOf(db, user, EggMove.bought), EggStatus.open).length)
        refuse('您有一笔鸡蛋订单尚未付款，请先支付或取消', { Code: purchaseDue })
      // Without an offer the farm delivers, and there is no sale whose stock or price could be
      // compared.
      if (offer) checkOffer(db, user, offer, eggs, price)
      return { Temp_Data_One: orderEggs(db, user, eggs, price, offer).OrderSn }
    },

    'UserInfo/GetJidanOrderlistInfo': (db, user, request) => {
      const moves = movesByTab[number(request.Type)] ?? refuse('不支持的订单类型')
      const own = recordsOf(db, user, ...moves).filter(({ deleted }) => !deleted)
      // The filtered list is a copy, so reversing it to show the newest first leaves the table in
      // order.
      const { rows, TotalPage } = page(own.reverse(), request)
      // Money is the number of eggs and FinallyMoney those not yet sold; for anything but a sale
      // the two are equal.
      const marketList = rows.map((record) => ({
        LogNo: record.LogNo,
        Status: statusOf(db, record),
        Type: record.Type,
        Title: record.Title,
        CreateTime: record.CreateTime,
        Money: record.eggs,
        FinallyMoney: record.eggs - soldOf(db, record),
        RecommendPrice: record.price,
      }))
      return noResult({ marketList, TotalPage })
    },

    'ShopInfo/UpdateJdOrderInfo': (db, user, request) => {
      const [Type, Status, run] = operations[number(request.Type)] ?? refuse('不支持的操作')
      const record = byNumber(db, request.OrderSn)
      // Someone else's record gets the same answer as one that does not exist.
      if (record?.UserId !== user.Id || record.Type !== Type) refuse('订单不存在')
      // The status is worked out now, so a sale that sold out in the meantime is done and can no
      // longer be cancelled.
      if (statusOf(db, record) !== Status) refuse('订单状态已变化，请刷新后再试')
      run(db, record, text(request.CloseReason))
    },
  },

  settled: {
    eggs(db, { OrderSn, Price }) {
      // Goes from the order to its purchase, and from there to the sale. A purchase without an
      // offer finds no sale, and the farm is paid.
      const sale = byNumber(db, byNumber(db, OrderSn)?.offer)
      const seller = byId(db.users, sale?.UserId ?? farmMerchant) ?? refuse('卖家不存在')
      // Only money moves here. The eggs change hands by themselves, since the purchase counts as
      // done once its order is paid.
      book(db, seller, 'Credit_balance', Price, `出售鸡蛋${OrderSn}`)
    },
  },

  backstage: [
    {
      group: '其他用户',
      title: '买下出售中的鸡蛋',
      cases: (db) =>
        offers(db).map((sale) => ({
          id: sale.LogNo,
          about: `${byId(db.users, sale.UserId)?.NickName}：${onOffer(db, sale)}枚，每枚${sale.price}元`,
        })),
      run(db, id) {
        // Looked up again, because the sale may have ended since the cases were listed.
        const sale = offers(db).find(({ LogNo }) => LogNo === id) ?? refuse('这批鸡蛋已经售完或下架')
        const buyer = db.users.find(({ Id }) => Id !== sale.UserId)!
        // Buys all that is left in one order, directly and without the limit that the endpoint
        // sets per purchase.
        settle(db, orderEggs(db, buyer, onOffer(db, sale), sale.price, id), buyer, PayType.wechat)
      },
    },
  ],
}
