// The one record that holds everything, and what every topic does with it: book, settle, add.
import { articleTables } from './articleRecords'
import { chatTables } from './chatRecords'
import { customerTables } from './customers'
import { dayTables } from './dayRecords'
import { goodsTables } from './goodsRecords'
import { liveTables } from './liveGoods'
import { noticeTables } from './notices'
import { orderKinds, orderTables, type Order, type OrderKind } from './orderRecords'
import { rewardTables } from './rewardRecords'
import { stickerTables } from './stickerRecords'
import { storeTables } from './storeRecords'
import { refuse, type Topic } from './topic'
import { uploadTables } from './uploads'
import { visitTables } from './visitRecords'
import { userTables, type Balances, type MemberCard, type User } from './userRecords'

/** Each topic's empty tables. */
const emptyTables = () => ({
  ...userTables(),
  ...goodsTables(),
  ...orderTables(),
  ...articleTables(),
  ...chatTables(),
  ...uploadTables(),
  ...dayTables(),
  ...noticeTables(),
  ...stickerTables(),
  ...rewardTables(),
  ...visitTables(),
  ...customerTables(),
  ...liveTables(),
  ...storeTables(),
  ...switches(),
})

/** What the buttons of /backstage switch, and where the app is served. */
const switches = () => ({
  daysAhead: 0,
  newRelease: false,
  splash: false,
  /** The home tab tells the user about an offer. */
  homeNotice: false,
  /** WeChat and Alipay payments go through the platform's mini program. */
  miniPay: false,
  /** The wholesale marketplace answers. */
  offersReady: true,
  host: typeof location === 'undefined' ? '' : `${location.origin}/`,
})

export type Db = ReturnType<typeof emptyTables> & {
  /** Milliseconds since 1970; tests may set it. */
  now: () => number
  settled: NonNullable<Topic['settled']>
}

const day = 86_400_000

export function createDb(settled: Db['settled']): Db {
  const db: Db = { ...emptyTables(), settled, now: () => Date.now() + db.daysAhead * day }
  return db
}

/** Empties all tables in place. */
export const clear = (db: Db) => Object.assign(db, emptyTables())

/** Gives the record the next `Id` of its table and puts it there. */
export function add<T extends { Id: number }>(rows: T[], row: Omit<T, 'Id'>): T {
  const Id = rows.reduce((last, { Id }) => Math.max(last, Id), 0) + 1
  const added = { ...row, Id } as T
  rows.push(added)
  return added
}

export const byId = <T extends { Id: number }>(rows: T[], Id: number): T | undefined =>
  rows.find((row) => row.Id === Id)

/** A moment as the platform writes it: "2026-05-01T08:03:09", without a zone. */
export function timeText(moment: number): string {
  const zone = new Date(moment).getTimezoneOffset() * 60_000
  return new Date(moment - zone).toISOString().slice(0, 19)
}

export const timeNow = (db: Db) => timeText(db.now())
/** "2026-05-01" */
export const today = (db: Db) => timeNow(db).slice(0, 10)

/** Whole fen. */
export const round2 = (amount: number) => Math.round(Number((amount * 100).toPrecision(15))) / 100

const ledgerKinds: Record<keyof Balances | 'Merchbalance', number> = {
  Credit_balance: 5,
  Frozen_balance: 2,
  Credit_integral: 3,
  Join_balance: 6,
  Merchbalance: 7,
  Merch_balance: 8,
  ShareReward: 12,
  SDevote_integral: 14,
  MiaoShaCredit: 19,
  SmsSurplusCount: 10,
  TelSurplusCount: 11,
}

/**
 * The only way to change a balance: writes its ledger row and refuses to go below 0.
 * `Merchbalance` is on the member card of the merchant `MerchId`; `Type` names another ledger.
 */
export function book(
  db: Db,
  user: User,
  balance: keyof Balances | 'Merchbalance',
  amount: number,
  Title: string,
  { MerchId = 0, Type = ledgerKinds[balance] } = {},
): void {
  const Money = round2(amount)
  if (!Number.isFinite(Money)) refuse('金额不正确')
  if (Money === 0) return
  const before = balance === 'Merchbalance' ? cardOf(db, user, MerchId).Merchbalance : user.balances[balance]
  const FinallyMoney = round2(before + Money)
  if (FinallyMoney < 0) refuse('余额不足')
  if (balance === 'Merchbalance') cardOf(db, user, MerchId).Merchbalance = FinallyMoney
  else user.balances[balance] = FinallyMoney
  add(db.ledger, { UserId: user.Id, Type, MerchId, Title, Money, FinallyMoney, CreateTime: timeNow(db) })
}

/** What the user has at a merchant; made when first asked for. */
export function cardOf(db: Db, { Id }: User, MerchId: number): MemberCard {
  const known = db.cards.find((card) => card.UserId === Id && card.MerchId === MerchId)
  if (known) return known
  const card: MemberCard = {
    UserId: Id,
    MerchId,
    followed: false,
    Merchbalance: 0,
    Devote_integral: 0,
    JoinLevel: 0,
    redPacketTaken: false,
    createTime: timeNow(db),
  }
  db.cards.push(card)
  return card
}

/** An order to be paid. */
export function createOrder(
  db: Db,
  buyer: User,
  kind: OrderKind,
  fields: Partial<Order> & Pick<Order, 'Price'>,
): Order {
  const CreateTime = timeNow(db)
  const order = add(db.orders, {
    OrderSn: '',
    kind,
    UserId: buyer.Id,
    MerchId: 0,
    payer: 0,
    subject: 0,
    Status: 0,
    PayType: 0,
    RefundState: 0,
    OType: 0,
    OrderType: 0,
    MemberLevel: 0,
    ism: 0,
    GoodsPrice: fields.Price,
    DispatchPrice: 0,
    DiscountPrice: 0,
    DeductCredit4: 0,
    paidFrom: {},
    RealName: '',
    Mobile: '',
    Province: '',
    City: '',
    Area: '',
    Address: '',
    Remark: '',
    RemarkSaler: '',
    CloseReason: '',
    AliOrderSn: '',
    OrderCode: '',
    CreateTime,
    PayTime: '',
    FinishTime: '',
    lines: [],
    parts: [],
    paidWith: '',
    parcels: [],
    refund: null,
    refunded: 0,
    newAddress: null,
    urged: false,
    shared: 0,
    hiddenFrom: [],
    ...fields,
  })
  order.OrderSn ||=
    orderKinds[kind].letters + CreateTime.replace(/\D/g, '') + String(order.Id).padStart(4, '0')
  return order
}

/** The one place where an order leaves state 0; the money has been taken before. */
export function settle(db: Db, order: Order, payer: User, PayType: number): void {
  if (order.Status !== 0) refuse(order.Status < 0 ? '订单已取消' : '订单已经支付，切勿重付')
  const PayTime = timeNow(db)
  const Status = orderKinds[order.kind].paid
  Object.assign(order, { Status, PayType, PayTime, payer: payer.Id, FinishTime: Status === 3 ? PayTime : '' })
  db.payments = db.payments.filter(({ OrderSn }) => OrderSn !== order.OrderSn)
  db.settled[order.kind]?.(db, order, payer)
}

const isPlain = (value: unknown): value is object =>
  Array.isArray(value) || Object.getPrototypeOf(value ?? 0) === Object.prototype

/** Notes a record with all that it holds; the function that it returns brings everything back. */
export function remember(kept: object): () => void {
  const fields = { ...kept }
  const inner = Object.values(fields).filter(isPlain).map(remember)
  return () => {
    if (Array.isArray(kept)) kept.length = 0
    else for (const key of Object.keys(kept)) if (!(key in fields)) Reflect.deleteProperty(kept, key)
    Object.assign(kept, fields)
    for (const bringBack of inner) bringBack()
  }
}
