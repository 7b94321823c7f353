// Every move of eggs is a record. Baskets and offers are worked out from these, so they always add up.
import { EggMove, EggStatus, eggParcel, farmMerchant } from '@/api/farm'
import { OrderStatus } from '@/api/orders'
import type { User } from '../account/userRecords'
import { add, byId, timeNow, type Db } from '../core/db'
import { number } from '../core/fields'
import { refuse } from '../core/topic'
import type { Order, OrderLine } from '../orders/orderRecords'
import { serviceLine } from '../orders/serviceLine'

export interface EggRecord {
  Id: number
  /** For a purchase, a parcel or a gift, the number of its order. */
  LogNo: string
  UserId: number
  /** An `EggMove`. */
  Type: number
  Title: string
  eggs: number
  /** Yuan per egg. */
  price: number
  CreateTime: string
  /** Of a purchase: the `LogNo` of its offer; empty when the farm delivers. */
  offer: string
  /** Records with an order follow that order instead, but for gifts. */
  cancelled: boolean
  deleted: boolean
}

interface Subscription {
  UserId: number
  shares: number
  CreateTime: string
}

export const eggTables = () => ({
  eggRecords: [] as EggRecord[],
  /** The paid ones. */
  subscriptions: [] as Subscription[],
})

type NewRecord = Partial<EggRecord> & Pick<EggRecord, 'Type' | 'Title' | 'eggs'>

export function addRecord(db: Db, { Id }: User, fields: NewRecord): EggRecord {
  const blank = { LogNo: '', price: 0, offer: '', cancelled: false, deleted: false }
  const record = add(db.eggRecords, { ...blank, UserId: Id, CreateTime: timeNow(db), ...fields })
  record.LogNo ||= `DL${record.CreateTime.replace(/\D/g, '')}${String(record.Id).padStart(4, '0')}`
  return record
}

/** Clocking in wins a farm owner one egg in ten days: on the first, the eleventh and so on. */
export function drawEgg(db: Db, user: User) {
  const days = db.days.filter(({ UserId, clockIns }) => UserId === user.Id && clockIns.some(Boolean))
  if (days.length % 10 === 1) addRecord(db, user, { Type: EggMove.gift, Title: '打卡中奖', eggs: 1 })
}

export const recordsOf = (db: Db, { Id }: User, ...kinds: number[]) =>
  db.eggRecords.filter(({ UserId, Type }) => UserId === Id && (!kinds.length || kinds.includes(Type)))

export const orderFor = (db: Db, { LogNo }: EggRecord) => db.orders.find(({ OrderSn }) => OrderSn === LogNo)

export const sum = <Row>(rows: Row[], of: (row: Row) => number) => rows.reduce((all, row) => all + of(row), 0)
export const eggsIn = (records: EggRecord[]) => sum(records, ({ eggs }) => eggs)

export function statusOf(db: Db, record: EggRecord): number {
  if (record.cancelled) return EggStatus.cancelled
  if (record.Type === EggMove.sold) return soldOf(db, record) < record.eggs ? EggStatus.open : EggStatus.done
  if (record.Type === EggMove.gift) return EggStatus.done
  const Status = orderFor(db, record)?.Status ?? OrderStatus.paid
  if (Status === OrderStatus.due) return EggStatus.open
  if (Status > OrderStatus.due) return EggStatus.done
  return record.Type === EggMove.sent ? EggStatus.returned : EggStatus.cancelled
}

export const withStatus = (db: Db, records: EggRecord[], ...statuses: number[]) =>
  records.filter((record) => statuses.includes(statusOf(db, record)))

export const purchasesFrom = (db: Db, sale: EggRecord) =>
  db.eggRecords.filter(({ offer }) => offer === sale.LogNo)

/** Eggs of a sale that are paid for. */
export const soldOf = (db: Db, sale: EggRecord): number =>
  eggsIn(withStatus(db, purchasesFrom(db, sale), EggStatus.done))

/** Eggs of a sale that can still be bought: an unpaid purchase holds its eggs. */
export const onOffer = (db: Db, sale: EggRecord) =>
  sale.cancelled
    ? 0
    : sale.eggs - eggsIn(withStatus(db, purchasesFrom(db, sale), EggStatus.open, EggStatus.done))

function changeBy(db: Db, record: EggRecord): number {
  const { Type, eggs } = record
  if (Type === EggMove.sold) return record.cancelled ? -soldOf(db, record) : -eggs
  if (Type === EggMove.sent) return statusOf(db, record) === EggStatus.returned ? 0 : -eggs
  return statusOf(db, record) === EggStatus.done ? eggs : 0
}

export const basketOf = (db: Db, user: User) => sum(recordsOf(db, user), (record) => changeBy(db, record))

/**
 * Takes back the egg that came with an order once all of it is closed, also what became other shops' orders. An egg that
 * has left the basket stays given.
 */
export function returnGift(db: Db, { OrderSn, paidWith }: Order) {
  const LogNo = paidWith || OrderSn
  const together = db.orders.filter((order) => order.OrderSn === LogNo || order.paidWith === LogNo)
  const gift = db.eggRecords.find((record) => record.LogNo === LogNo && record.Type === EggMove.gift)
  const owner = gift && byId(db.users, gift.UserId)
  if (!owner || together.some(({ Status }) => Status !== OrderStatus.cancelled)) return
  if (basketOf(db, owner) >= gift.eggs) Object.assign(gift, { cancelled: true, deleted: true })
}

export function countIn(sent: unknown): number {
  const count = number(sent)
  return Number.isInteger(count) && count > 0 ? count : refuse('数量必须是大于0的整数')
}

/** The one line that order lists show for a farm order. */
export const eggLine = (db: Db, Title: string, Total: number, price: number): OrderLine =>
  serviceLine(Title, price, {
    GoodsId: eggParcel.GoodsId,
    MerchId: farmMerchant,
    Thumb: byId(db.goods, eggParcel.GoodsId)?.Thumb ?? '',
    Total,
    Price: Total * price,
  })
