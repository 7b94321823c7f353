// A store or selling goods between the server's record and the values of its form.
import { unlimitedStock, type CashierGoods, type SentCashierGoods } from '@/api/storeGoods'
import { noSpecs, readSpecs, writeSpecs, type Specs } from '@/rules/goods/goodsOptions'
import { readRecord } from '@/rules/json'
import { dishStock } from '@/rules/typedAmount'

interface Detail {
  addImageList: string[]
  content: string
}

type Parsed = 'Content' | 'ShopGoodsSpec' | 'GoodsOption'
export type GoodsValues = Omit<SentCashierGoods, Parsed> & { detail: Detail; specs: Specs }

export const newGoods = (MerchId: number): GoodsValues => ({
  Id: 0,
  Title: '',
  image: '',
  CategoryId: 0,
  IsNew: 0,
  IsSign: 0,
  IsHot: 0,
  IsRecommand: 0,
  Parcel: 1,
  GroupStartTime: '',
  GroupEndTime: '',
  NinePrice: 0,
  ProductPrice: 0,
  CostPrice: 0,
  InCome: 0,
  Height: 0,
  Total: unlimitedStock,
  PackingCharges: 0,
  Cash: 0,
  Invoice: 0,
  Status: 1,
  GoodsSn: '',
  ProductSn: '',
  DisplayOrder: 0,
  MerchId,
  IsNineStatrs: 0,
  ShopSales: 0,
  HasOption: 0,
  MealContent: '',
  ShopNotice: '',
  IsVip: 0,
  IsJoin: 0,
  detail: { addImageList: [], content: '' },
  specs: noSpecs(),
})

/** Keeps every loaded field, also those that the form doesn't show; a `null` leaves the form's default. */
export function readStoreGoods({
  Content,
  ShopGoodsSpec,
  GoodsOption,
  ...fields
}: CashierGoods): Partial<GoodsValues> {
  const detail = readRecord<Partial<Detail>>(Content)
  const given = Object.entries(fields).filter(([, value]) => value !== null)
  return {
    // Flags may come as true or false, and go out as 1 or 0.
    ...Object.fromEntries(
      given.map(([name, value]) => [name, typeof value === 'boolean' ? Number(value) : value]),
    ),
    detail: { ...detail, addImageList: detail?.addImageList ?? [], content: detail?.content ?? '' },
    specs: readSpecs(ShopGoodsSpec, GoodsOption),
  }
}

export const writeStoreGoods = ({ detail, specs, BuyLevels, ...fields }: GoodsValues): SentCashierGoods => ({
  ...fields,
  ...writeSpecs(specs),
  Content: JSON.stringify(detail),
  BuyLevels: Array.isArray(BuyLevels) ? JSON.stringify(BuyLevels) : BuyLevels,
  Total: dishStock(fields.Total),
  CostPrice: fields.CostPrice || 0,
  Height: fields.Height || 0,
  PackingCharges: Number(fields.PackingCharges) ? fields.PackingCharges : 0,
  DisplayOrder: fields.DisplayOrder || 0,
})
