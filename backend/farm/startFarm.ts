// The farm at the start: 101 has collected for four months and traded a little; others offer eggs.
import { EggMove, farmMerchant } from '@/api/farm'
import { GoodsKind } from '@/api/goods'
import { byId, timeText, type Db } from '../core/db'
import { newGoods, type Goods } from '../goods/goodsRecords'
import { addRecord, type EggRecord } from './eggRecords'
import { orderEggs } from './market'

const day = 86_400_000
const daysCollected = 120
/**
 * The goods take consecutive numbers from here on, 61 to 66 for the six below, which must stay
 * free elsewhere.
 */
const firstGoodsId = 61

const adoption: Partial<Goods> = { Type: GoodsKind.livestock, RenDay: 180, IsSeven: 0, CannotRefund: 1 }

/**
 * The last entry is spread over the defaults in startFarm, so it can replace them, as the pig does
 * with its Unit.
 */
const livestock: [picture: string, Title: string, price: number, cost: number, Partial<Goods>][] = [
  ['rooster', '林下散养土公鸡 足龄300天 现杀冷链', 128, 88, { IsHot: 1 }],
  ['silkie', '山林乌骨鸡 炖汤滋补 约3斤', 108, 76, { IsNew: 1 }],
  ['duck', '太湖麻鸭 湖边放养 约4斤', 89, 62, {}],
  ['goose', '认养一只大白鹅 养足半年送到家', 298, 210, adoption],
  ['pig', '认养一头二花脸猪 分割后冷链到家', 3680, 2900, { ...adoption, IsHot: 1, Unit: '头' }],
  ['waterBag', '澄露之水 家庭装 5升×4袋', 68, 44, { Type: GoodsKind.water, Unit: '箱' }],
]

const offers: [UserId: number, Title: string, eggs: number, price: number][] = [
  [104, '散养土鸡蛋', 260, 0.58],
  [105, '林下初生蛋', 80, 0.62],
  [106, '散养土鸡蛋', 1200, 0.65],
  [farmMerchant, '农场直供蛋', 5000, 0.68],
  [104, '乌鸡绿壳蛋', 150, 0.885],
  [106, '五谷草鸡蛋', 360, 1.05],
]

export function startFarm(db: Db) {
  const ago = (days: number) => timeText(db.now() - days * day)
  const user = (Id: number) => byId(db.users, Id)!
  // What is in more comes last and wins. Setting CreateTime here also dates the LogNo that
  // addRecord derives from it.
  const note = (
    Id: number,
    days: number,
    Type: number,
    Title: string,
    eggs: number,
    more?: Partial<EggRecord>,
  ) => addRecord(db, user(Id), { Type, Title, eggs, CreateTime: ago(days), ...more })

  // The index spreads the figures so that sorting shows a difference: stock rises from 60 by 17,
  // sales fall from 420 by 53, and later entries are newer.
  livestock.forEach(([name, Title, ProductPrice, CostPrice, more], index) => {
    const Thumb = `/static/farm/${name}.svg`
    db.goods.push(
      newGoods({
        Id: firstGoodsId + index,
        MerchId: farmMerchant,
        Title,
        ShortTitle: Title.split(' ')[0],
        Thumb,
        Thumburls: JSON.stringify([Thumb]),
        ProductPrice,
        CostPrice,
        Unit: '只',
        IsSendFree: 1,
        Total: 60 + index * 17,
        Sales: 420 - index * 53,
        CreateTime: ago(200 - index),
        ...more,
      }),
    )
  })

  db.subscriptions.push({ UserId: 101, shares: 1, CreateTime: ago(daysCollected) })
  // Runs from the oldest day to yesterday. Records are thus added in order of time, as the lists
  // expect, and today's egg is still to be collected.
  for (let days = daysCollected; days > 0; days--) {
    note(101, days, EggMove.collected, '每日领取', 1)
    // Has no order behind it, so statusOf takes it as paid and its 40 eggs stay out of the basket.
    if (days === 30) note(101, days, EggMove.sent, '鸡蛋打包发货', 40)
    if (days === 9) note(101, days, EggMove.bought, '购买鸡蛋', 50, { price: 0.7, cancelled: true })
    if (days === 7) note(101, days, EggMove.sold, '散养土鸡蛋', 20, { price: 1.2, cancelled: true })
    if (days === 4) note(101, days, EggMove.bought, '购买鸡蛋', 100, { price: 0.6 })
  }
  // With this sale 101 is left with 120 - 40 + 100 - 60 = 120 eggs; the two cancelled trades
  // change nothing.
  const sale = note(101, 1, EggMove.sold, '散养土鸡蛋', 60, { price: 0.8 })
  // Needs the sale's number, so it comes after it. It leaves 40 of the 60 on offer, and no money
  // is booked for it.
  note(105, 1, EggMove.bought, '购买鸡蛋', 20, { price: sale.price, offer: sale.LogNo })

  for (const [Id, Title, eggs, price] of offers) {
    // The eggs are laid before they are offered, so that the sale does not push the seller's
    // basket below zero.
    note(Id, 1, EggMove.laid, '母鸡产蛋', eggs)
    note(Id, 1, EggMove.sold, Title, eggs, { price })
  }
  // An unpaid purchase bars further ones, so it is not 101's.
  orderEggs(db, user(123), 100, 0.65)
}
