// An online goods as its editor holds it: read from the server's records, and written back to them.
import { CashOnDelivery, DispatchKind, GoodsKind, GoodsStatus, reviewPassed, type Flag } from '@/api/goods'
import {
  StockRule,
  type BuyLevel,
  type ChosenCategory,
  type GoodsSave,
  type StoredGoods,
} from '@/api/goodsEditing'
import type { GoodsParam, Typed } from '@/api/goodsSpecs'
import { dateTime } from '@/rules/dates'
import { readSpecs, writeSpecs } from '@/rules/goods/goodsOptions'
import { readList, readRecord } from '@/rules/json'

/** The fields that go out as they were loaded or typed, with the values of a new goods. `undefined` is not sent. */
const goodsValues = {
  ShopCategoryId: 0,
  Title: '',
  OfferId: '',
  SubTitle: '',
  Video: '',
  Unit: '个',
  ShortTitle: '',
  KeyWords: '',
  Type: GoodsKind.ordinary,
  OriginPlace: '',
  Sales: 0,
  GoodsSn: '',
  ProductSn: '',
  ProductWeight: 0,
  Total: 1000,
  RenDay: 0,
  TotalCnf: StockRule.whenPaid,
  FLLevel: 0,
  JFLevel: 0,
  JPLevel: undefined,
  JoinLevel: 0,
  DeliveryDay: undefined,
  FrozenFree: 0,
  DisplayOrder: 0,
  Pcate: 0,
  Ccate: 0,
  ThridCcates: 0,
  ProductPrice: 0,
  CostPrice: 0,
  MarketPrice: 0,
  GiveFrozen: 0,
  GiveMiaoSha: 0,
  MinBuy: 0,
  MaxBuy: 0,
  UserMaxBuy: 0,
}

const childValues = {
  PresellPrice: 0,
  Ednum: 0,
  Edmoney: 0,
  Edareas: undefined,
  Edareas_Code: undefined,
  DispatchPrice: 0,
  DispatchId: 0,
  Province: '',
  City: '',
  Area: '',
}

const goodsSwitches = {
  IsRecommand: false,
  IsNew: false,
  IsHot: false,
  IsSendFree: false,
  IsNodisCount: false,
  HasOption: false,
  ShowTotal: false,
  IsRecommend: false,
  IsNineStatrs: false,
  IsJoin: false,
  IsJoinFl: false,
  IsJinPin: false,
  IsJoinZero: false,
  IsVip: false,
  Invoice: false,
  Quality: false,
  CannotRefund: false,
  IsSeven: false,
  PunishMent: false,
  Status: false,
  IsstatusTime: false,
  HideCommission: false,
}

const childSwitches = { Ispresell: false, NocomMission: true, IsDisCount: false, IsTime: false }

/** A record with the keys of `table`. */
function fieldsOf<Key extends string, Value>(
  table: Record<Key, unknown>,
  valueOf: (key: NoInfer<Key>) => Value,
) {
  const keys = Object.keys(table) as Key[]
  return Object.fromEntries(keys.map((key) => [key, valueOf(key)])) as Record<Key, Value>
}

const isOn = (flag: Flag) => Number(flag) === 1

/** "2026-05-01 08:03"; null for a missing time. */
const minuteOf = (time: string | null | undefined) => dateTime(time).slice(0, 16) || null

const noRecords: StoredGoods = { ShopGoods: {}, ShopGoodsChild: null, ShopGoodsSpec: null }

/** Without records: a new goods. */
export function readGoods({ ShopGoods: goods, ShopGoodsChild, ShopGoodsSpec } = noRecords) {
  const child = ShopGoodsChild ?? {}
  const content = readRecord<{ content?: string; title?: string }>(goods.Content ?? '')
  const untouched: { CatesIdList?: string; ShopParam?: GoodsParam[] } = {}
  return {
    ...fieldsOf(goodsValues, (name): Typed | undefined => goods[name] ?? goodsValues[name]),
    ...fieldsOf(childValues, (name): Typed | undefined => child[name] ?? childValues[name]),
    ...fieldsOf(goodsSwitches, (name) => isOn(goods[name] ?? goodsSwitches[name])),
    ...fieldsOf(childSwitches, (name) => isOn(child[name] ?? childSwitches[name])),
    // These two are sent only once the merchant has changed them.
    ...untouched,
    Contenttext: content?.title ?? '',
    Contentimg: readList<string>(content?.content),
    Thumburls: readList<string>(goods.Thumburls ?? ''),
    Cates: readList<ChosenCategory>(goods.Cates ?? ''),
    BuyLevels: readList<BuyLevel>(goods.BuyLevels ?? ''),
    specs: readSpecs(ShopGoodsSpec?.length ? ShopGoodsSpec : goods.ShopGoodsSpec, goods.GoodsOption),
    /** Points vouchers are given with a purchase. */
    IsZengLQ: Number(goods.GiveMiaoSha) > 0,
    Cash: Number(goods.Cash) === CashOnDelivery.yes,
    StatustimeStart: minuteOf(goods.StatustimeStart),
    StatustimeEnd: minuteOf(goods.StatustimeEnd),
    DispatchType: Number(child.DispatchType ?? DispatchKind.fixed)
      ? DispatchKind.fixed
      : DispatchKind.template,
  }
}

export type GoodsForm = ReturnType<typeof readGoods>
export type InputField = keyof typeof goodsValues | keyof typeof childValues | 'Contenttext'
export type SwitchField = keyof typeof goodsSwitches | keyof typeof childSwitches | 'IsZengLQ' | 'Cash'

/** The fields that the form can't represent exactly: "in the bin" reads as "off sale". */
const convertedFields = (form: GoodsForm) => ({
  Thumb: form.Thumburls[0] ?? '',
  Thumburls: JSON.stringify(form.Thumburls),
  Content: JSON.stringify({ content: JSON.stringify(form.Contentimg), title: form.Contenttext }),
  GoodsOption: writeSpecs(form.specs).GoodsOption,
  Cates: JSON.stringify(form.Cates),
  BuyLevels: JSON.stringify(form.BuyLevels),
  Status: form.Status ? GoodsStatus.onSale : GoodsStatus.offSale,
  StatustimeStart: form.StatustimeStart,
  StatustimeEnd: form.StatustimeEnd,
})

/** Those that the merchant left alone go back exactly as they came. */
function keepUntouched(form: GoodsForm, stored = noRecords) {
  const [now, atStart] = [convertedFields(form), convertedFields(readGoods(stored))]
  const kept = fieldsOf(
    now,
    (name) => (now[name] === atStart[name] ? stored.ShopGoods[name] : null) ?? now[name],
  )
  return { ...kept, Status: Number(kept.Status) }
}

/**
 * Boutique goods cost `MarketPrice` on top, and only the platform sets that: what is typed as their crossed-out price is not
 * for the buyers to pay.
 */
function withOwnSurcharge(form: GoodsForm, { ShopGoods: stored }: StoredGoods): GoodsForm {
  if (!form.IsJinPin) return form
  const wasBoutique = isOn(stored.IsJinPin ?? false)
  const MarketPrice = wasBoutique ? (stored.MarketPrice ?? 0) : 0
  const options = wasBoutique ? readSpecs('', stored.GoodsOption).matrix.flat() : []
  const surchargeOf = (name: string) =>
    (options.find(({ paramsId }) => paramsId === name) ?? { MarketPrice }).MarketPrice
  const matrix = form.specs.matrix.map((row) =>
    row.map((cell) => ({ ...cell, MarketPrice: surchargeOf(cell.paramsId) })),
  )
  return { ...form, MarketPrice, specs: { ...form.specs, matrix } }
}

const counters = Object.fromEntries(Array.from({ length: 11 }, (_, index) => [`count${index + 1}`, 0]))

/** `Id` 0 makes a new goods of the user's. */
export function writeGoods(typed: GoodsForm, Id: number, UserId: number, stored?: StoredGoods): GoodsSave {
  const form = withOwnSurcharge(typed, stored ?? noRecords)
  const valueOf = (name: InputField) => form[name]
  const flagOf = (name: SwitchField) => Number(form[name])
  return {
    ShopGoods: {
      Id,
      ...fieldsOf(goodsValues, valueOf),
      ...fieldsOf(goodsSwitches, flagOf),
      ...keepUntouched(form, stored),
      ShopGoodsSpec: writeSpecs(form.specs).ShopGoodsSpec,
      ShopParam: form.ShopParam && JSON.stringify(form.ShopParam),
      CatesIdList: form.CatesIdList,
      Cash: form.Cash ? CashOnDelivery.yes : CashOnDelivery.no,
      MerchId: Id ? undefined : UserId,
      IsChecked: String(reviewPassed),
    },
    ShopGoodsChild: {
      Id,
      ...fieldsOf(childValues, valueOf),
      ...fieldsOf(childSwitches, flagOf),
      HasCommission: Number(stored?.ShopGoodsChild?.HasCommission ?? 0),
      DispatchType: form.DispatchType,
      DispatchPrice: form.DispatchPrice || 0,
    },
    ShopGoodsCloud: { ...counters, goodsId: Id },
  }
}
