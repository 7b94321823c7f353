// Seed orders: for buyer 101 one in each state, for the default merchant enough to fill several pages.
import { BuyMode } from '@/api/goods'
import { OrderClass, OrderOrigin, OrderStatus, OrderSubtype, PayType, RefundState } from '@/api/orders'
import { RefundHandling } from '@/api/refunds'
import { platformId } from '@/api/knownMerchants'
import { byId, timeText, type Db } from '../core/db'
import { createOrder, settle } from './orderBook'
import { serviceLine } from './serviceLine'
import { optionOf } from '../goods/goodsOptions'
import { orderGoods } from '../checkout/goodsOrders'
import { ship } from './orderChanges'
import type { Order } from './orderRecords'
import { yuan } from '../checkout/orderSums'
import { cancel, receive } from './refunds'
import type { User } from '../account/userRecords'

/**
 * In milliseconds, like the clock behind `db.now`.
 */
const hour = 3_600_000

/** Goods by their short names, with an option where they have some. */
type Chosen = [name: string, count: number, option?: string][]
/**
 * Steps run in their listed order on an order that already exists, and they change that order in
 * place.
 */
type Step = (db: Db, order: Order, buyer: User) => void

const pay: Step = (db, order, buyer) => settle(db, order, buyer, PayType.wechat)
/**
 * Without a list the parcel goes out with `IsSubPackage` 0. A list, as in `send('1')` for the
 * order of 50 hours ago, sets it to 1.
 */
const send =
  (GoodsIdList = ''): Step =>
  (db, order) => {
    // Built from the order's id, so two orders do not share a number: order 12 gets
    // SF1400000000012.
    const ExpressSn = `SF14${String(order.Id).padStart(11, '0')}`
    ship(db, order, {
      Express: 'SF',
      ExpressCom: '顺丰速运',
      ExpressSn,
      GoodsIdList,
      IsSubPackage: GoodsIdList ? 1 : 0,
    })
  }
/**
 * Turns a shipped-goods order into one fetched in a store. The code is the prefix and the id
 * padded to eight digits, so order 12 gets 882600000012. The status stays as `pay` left it.
 */
const fetchByCode: Step = (_db, order) => {
  Object.assign(order, {
    OrderCode: `8826${String(order.Id).padStart(8, '0')}`,
    MemberLevel: OrderClass.atStore,
    OrderType: OrderSubtype.pickUp,
  })
}
/**
 * State and request are set together, for the full price of the order. `Status` is left alone, so
 * the order stays where `pay` put it.
 */
const askRefund: Step = (_db, order) => {
  order.RefundState = RefundState.requested
  order.refund = {
    ApplyPrice: order.Price,
    Rtype: RefundHandling.moneyOnly,
    Reason: '拍错了/订单信息错误',
    Imgs: '',
  }
}

/** Oldest first. */
const ofBuyer: [hoursAgo: number, chosen: Chosen, steps: Step[]][] = [
  [30 * 24, [['竹浆抽纸', 1]], [pay, send(), receive]],
  [20 * 24, [['手工馄饨', 2]], [pay, send(), receive]],
  [12 * 24, [['轻便休闲鞋', 1, '42']], [(db, order) => cancel(db, order, '不想要了')]],
  [
    5 * 24,
    [
      ['五常大米', 1],
      ['乳胶枕', 2],
    ],
    [pay, send()],
  ],
  [4 * 24, [['太湖三白', 1]], [pay, send()]],
  [74, [['免烫衬衫', 1, '白色L']], [pay]],
  [
    50,
    [
      ['护眼台灯', 1],
      ['保温水壶', 1, '军绿'],
    ],
    [pay, send('1')],
  ],
  [26, [['惠山油酥', 3]], [pay, fetchByCode]],
  [20, [['方头单鞋', 1, '米白37']], [pay, askRefund]],
  [9, [['酱排骨礼盒', 1]], [pay]],
  [2, [['直筒牛仔裤', 1, '浅蓝M']], []],
  [1, [['惠山油酥', 1]], []],
]

/**
 * Both lists have five entries and are read with the same index, so a customer buys the same
 * favourite each time: 105 gets the first one, six times over.
 */
const customers = [105, 106, 104, 123, 107]
const favourites = ['明前毫茶', '洗衣凝珠', '生姜洗发水', '耐打羽毛球', '全价猫粮']
const olderOrders = 30

export function startOrders(db: Db) {
  const { now } = db
  // Read once, before the clock is replaced, so that the ages of the orders count from one
  // instant.
  const start = now()
  const at = (hoursAgo: number, step: () => void) => {
    // Whatever reads the time through `db` during the step sees this past moment. It stands still,
    // so an order is placed, paid and received at the same time.
    db.now = () => start - hoursAgo * hour
    step()
  }
  // One order a day, from 90 days ago at index 0 to 61 days ago at index 29. They are thus older
  // than those of buyer 101, which begin 30 days ago.
  for (let index = 0; index < olderOrders; index++) {
    const name = favourites[index % favourites.length]!
    at((90 - index) * 24, () =>
      placeOrder(db, customers[index % customers.length]!, [[name, 1]], [pay, send(), receive]),
    )
  }
  for (const [hoursAgo, chosen, steps] of ofBuyer) at(hoursAgo, () => placeOrder(db, 101, chosen, steps))
  at(40, () => payments(db))
  // Without this the clock would stay frozen at 40 hours ago for everything that follows.
  db.now = now
  // The payments of 40 hours ago were created after the order of 1 hour ago, so the order of
  // creation is not yet that of time.
  db.orders.sort((a, b) => (a.CreateTime < b.CreateTime ? -1 : 1))
}

function placeOrder(db: Db, UserId: number, chosen: Chosen, steps: Step[]) {
  const buyer = byId(db.users, UserId)!
  const { Province, City, Area, Address, Mobile, NickName } = buyer
  const address = { RealName: buyer.RealName || NickName, Mobile, Province, City, Area, Street: '', Address }
  // The names above must equal a `ShortTitle` in `db.goods`, and the options must exist there,
  // since the `!` drops the check for a missing one.
  const wanted = chosen.map(([name, count, OptionName = '']) => {
    const goods = db.goods.find(({ ShortTitle }) => ShortTitle === name)!
    return { goods, choice: optionOf(goods, OptionName)!, OptionName, count }
  })
  const { order, lines } = orderGoods(db, buyer, { address, ism: BuyMode.ordinary, wanted })
  // Lines are matched by position, so `lines` and `order.lines` must run in the same order. The
  // buyer is entered as the agent of their own purchase; a line that earned nothing keeps its
  // values.
  lines.forEach(({ earned }, index) => {
    if (earned) Object.assign(order.lines[index]!, { AgentId1: UserId, Commission1: yuan(earned) })
  })
  for (const step of steps) step(db, order, buyer)
}

/** Orders without goods: one paid in a store, one with a partner service. */
function payments(db: Db) {
  const buyer = byId(db.users, 101)!
  const store = byId(db.users, 900)!
  // `serviceLine` spreads the fields last, so this merchant and logo replace its 0 and its drawn
  // picture.
  const line = serviceLine('到店付款', 26.5, { MerchId: 900, Thumb: store.ShopLogo })
  settle(
    db,
    createOrder(db, buyer, 'storePayment', { Price: 26.5, MerchId: 900, lines: [line] }),
    buyer,
    PayType.alipay,
  )
  // One text for both times: this order is created already received, with its payer and pay type
  // given, and so does not pass through `settle`.
  const done = timeText(db.now())
  createOrder(db, buyer, 'goods', {
    Price: 49.8,
    MerchId: platformId,
    OType: OrderOrigin.phoneTopUp,
    Status: OrderStatus.received,
    PayType: PayType.wechat,
    payer: 101,
    Remark: '话费充值50元 139****0101',
    lines: [{ ...line, MerchId: platformId, Title: '话费充值', Thumb: '', ProductPrice: 49.8, Price: 49.8 }],
    PayTime: done,
    FinishTime: done,
  })
}
