// What paid goods bring about: stock and sales, gifts, levels, and one order for each shop.
import { BuyMode, GoodsKind } from '@/api/goods'
import { joiningPoints, MerchantShopGoods } from '@/api/levels'
import { byId, round2, timeNow, type Db } from '../core/db'
import { createOrder } from '../orders/orderBook'
import { book } from '../wallet/ledger'
import { addStock } from '../goods/goodsOptions'
import type { Goods } from '../goods/goodsRecords'
import { giveLevel } from '../levels/levels'
import type { Order, OrderLine } from '../orders/orderRecords'
import { fen, shareOut, yuan } from './orderSums'
import { openJoinLevel } from '../levels/scheme'
import { refuse, type Topic } from '../core/topic'
import { offerGift } from '../tasks/dayOffer'
import type { User } from '../account/userRecords'

/** The green points promised with a package of the 柚商 scheme: users who join with it get more. */
const packagePoints = ({ IsJoin }: User, { Id, ProductPrice }: Goods) =>
  IsJoin && Id !== MerchantShopGoods.android ? 10 * ProductPrice : joiningPoints

const tripling: number[] = [GoodsKind.raru, GoodsKind.livestock, GoodsKind.water]

function pointsOf(buyer: User, goods: Goods, line: OrderLine): number {
  if (goods.IsJoin) return packagePoints(buyer, goods) * line.Total
  // The purchasing zone's goods give them on their full price, those of the farm on what was paid.
  if (goods.IsJoinFl) return 3 * line.ProductPrice * line.Total
  return tripling.includes(goods.Type) ? 3 * line.Price : 0
}

/** Consumption funds that bring as many again would never be spent. */
const isPaidFromFunds = ({ Price, DeductCredit4, paidFrom: { Frozen_balance: funds = 0 } }: Order) =>
  funds > 0 && funds >= round2(Price + DeductCredit4)

/** What a paid line gives. Points and vouchers buy the goods alone. */
function giftsOf(db: Db, order: Order, buyer: User, goods: Goods, line: OrderLine): OrderLine['gifts'] {
  if (order.ism === BuyMode.vouchers || order.ism === BuyMode.sellingPoints) return {}
  return {
    // Wholesale goods give what they cost.
    MiaoShaCredit: goods.IsAliGoods && !goods.IsJoin ? line.Price : round2(goods.GiveMiaoSha * line.Total),
    Frozen_balance: isPaidFromFunds(order) ? 0 : round2(goods.GiveFrozen * line.Total),
    Join_balance: round2(pointsOf(buyer, goods, line)),
    SDevote_integral: offerGift(db, order, buyer, goods, line),
  }
}

/** By goods id: goods that also unlock something, such as code stickers or the farm. */
const opened: Record<number, (db: Db, buyer: User, count: number) => void> = {
  47: (db, buyer, count) => addStickers(db, buyer, 'car', count),
  48: (db, buyer, count) => addStickers(db, buyer, 'wifi', count),
  55: (db, buyer, count) => addStickers(db, buyer, 'pet', count),
  54: (db, buyer, shares) => {
    buyer.farmOwner = true
    db.subscriptions.push({ UserId: buyer.Id, shares, CreateTime: timeNow(db) })
  },
}

function addStickers(db: Db, { Id }: User, kind: 'car' | 'wifi' | 'pet', count: number) {
  for (let made = 0; made < count; made++) {
    const number = 10_000_000 + db.stickers.length * 7919 + Id
    db.stickers.push({ Scannum: `${kind}${number}`, kind, UserId: Id, used: false })
  }
}

function deliverLine(db: Db, order: Order, buyer: User, line: OrderLine) {
  const goods = byId<Goods>(db.goods, line.GoodsId)
  if (!goods) return
  if (goods.TotalCnf === 1) {
    if (goods.Total < line.Total) refuse(`${line.Title}库存不足`)
    addStock(goods, line.OptionName, -line.Total)
    line.taken = line.Total
  }
  goods.Sales += line.Total

  line.gifts = giftsOf(db, order, buyer, goods, line)
  for (const balance of ['MiaoShaCredit', 'Frozen_balance', 'Join_balance', 'SDevote_integral'] as const)
    book(db, buyer, balance, line.gifts[balance] ?? 0, `购买${line.Title}赠送`)
  if (goods.IsJoin) openJoinLevel(db, buyer, goods)
  if (goods.IsVip) giveLevel(db, buyer, line)
  opened[goods.Id]?.(db, buyer, line.Total)
}

/** An order over several shops was paid as one; now each shop has its own, and the first keeps the number. */
function splitByShop(db: Db, order: Order, buyer: User) {
  const { parts, lines, paidFrom } = order
  if (!parts.length) return
  const vouchers = order.ism === BuyMode.vouchers
  const deductions = shareOut(
    fen(order.DeductCredit4),
    parts.map(({ Price }) => fen(Price)),
  )
  const paid = Object.entries(paidFrom).map(([balance, amount]) => {
    const weights = parts.map(({ Price, GoodsPrice }, index) => {
      if (balance === 'Frozen_balance') return fen(Price)
      // What a balance paid is shared out like what was due after the deduction, or a fen could stay behind.
      return vouchers && balance === 'MiaoShaCredit' ? fen(GoodsPrice) : fen(Price) - (deductions[index] ?? 0)
    })
    return [balance, shareOut(fen(amount), weights)] as const
  })
  parts.forEach((part, index) => {
    const deduction = deductions[index] ?? 0
    const own = {
      ...part,
      Price: yuan(fen(part.Price) - deduction),
      DeductCredit4: yuan(deduction),
      paidFrom: Object.fromEntries(paid.map(([balance, shares]) => [balance, yuan(shares[index] ?? 0)])),
      lines: lines.filter(({ MerchId }) => MerchId === part.MerchId),
      parts: [],
      parcels: [],
      hiddenFrom: [],
    }
    if (index === 0) Object.assign(order, own)
    else createOrder(db, buyer, 'goods', { ...order, ...own, OrderSn: '', paidWith: order.OrderSn })
  })
}

export const soldGoods: Topic = {
  settled: {
    goods(db, order, payer) {
      const buyer = byId(db.users, order.UserId) ?? payer
      for (const line of order.lines) deliverLine(db, order, buyer, line)
      splitByShop(db, order, buyer)
    },
  },
}
