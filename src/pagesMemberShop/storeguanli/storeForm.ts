// The store's settings as the form holds them: from the loaded record, through the checks, to the saved one.
import type { Takes } from '@/api'
import {
  physicalStoreCategories,
  serviceRate,
  type ChosenStoreCategory,
  type LoadedStoreInfo,
} from '@/api/onboarding'
import { streetOf, type Address } from '@/components/forms/askAddress'
import { readRecord } from '@/rules/json'
import type { Check } from '@/rules/checks'
import { round2 } from '@/rules/money'
import { typedAmount } from '@/rules/typedAmount'
import { rateChecks, shownRate, type Merchant } from './serviceRate'

/**
 * For lists that the record keeps as JSON text. A value that is no array gives an empty list, and
 * null or empty entries are dropped.
 */
function listIn<Entry>(text: string | null | undefined): Entry[] {
  const list = readRecord<Entry[]>(text)
  return Array.isArray(list) ? list.filter(Boolean) : []
}

/**
 * The form holds its switches as 1 or 0; a field that the record lacks counts as off.
 */
const flag = (on: unknown): number => (on ? 1 : 0)

/**
 * What a store without a record starts with; the fields not named here begin empty or at 0.
 */
const newStore: LoadedStoreInfo = {
  InCome: serviceRate.ordinary,
  TangFood: true,
  SelfTaking: true,
  IsOutFood: true,
  DeliveryFree: true,
}

/**
 * Turns a record into values that inputs can hold, with none left null or undefined. Amounts
 * become text, and an amount of 0 shows as an empty field. `InCome` is raised to the lowest rate
 * that this merchant may be shown. The default stands in for an undefined `store` only, not for
 * null.
 */
export function storeForm(merchant: Merchant, store = newStore) {
  return {
    Id: store.Id ?? 0,
    StoreName: store.StoreName ?? '',
    logo: store.StoreLogo ? [store.StoreLogo] : [],
    MainCategoryId: Number(store.MainCategoryId) || 0,
    categories: listIn<ChosenStoreCategory>(store.CateList),
    Address: store.Address ?? '',
    StoreProvince: store.StoreProvince ?? '',
    StoreCity: store.StoreCity ?? '',
    StoreArea: store.StoreArea ?? '',
    Lat: store.Lat ?? '',
    Lng: store.Lng ?? '',
    Tel: store.Tel ?? '',
    Sunday: store.Sunday ?? '',
    SaleStartTime: store.SaleStartTime ?? '',
    SaleCloseTime: store.SaleCloseTime ?? '',
    IsJoin: flag(store.IsJoin),
    TangFood: flag(store.TangFood),
    SelfTaking: flag(store.SelfTaking),
    IsOutFood: flag(store.IsOutFood),
    DeliveryFree: flag(store.DeliveryFree),
    ShopSales: flag(store.ShopSales),
    Delivery: String(store.Delivery || ''),
    DeliveryCost: String(store.DeliveryCost || ''),
    PerCapita: String(store.PerCapita || ''),
    InCome: shownRate(store.InCome, merchant),
    RealNname: store.RealNname ?? '',
    Mobile: store.Mobile ?? '',
    Desct: store.Desct ?? '',
    photos: listIn<string>(store.DesctImg),
  }
}
type StoreForm = ReturnType<typeof storeForm>

/** Position, region and address always change together. */
export const placedAt = (place: Address) => ({
  StoreProvince: place.province,
  StoreCity: place.city,
  StoreArea: place.district,
  Address: streetOf(place),
  Lat: place.latitude ?? '',
  Lng: place.longitude ?? '',
})

/**
 * `store` has to be the record that the form was made from: its `InCome` tells an untouched older
 * rate, which may stay, from a newly typed one, which has to reach the current minimum.
 */
export function storeChecks(form: StoreForm, merchant: Merchant, store = newStore): Check[] {
  return [
    [!form.StoreName.trim(), '请输入门店名称'],
    [!form.categories.length, '请选择分类信息'],
    [!form.Address, '请选择门店地址'],
    ...rateChecks(typedAmount(form.InCome), merchant, store.InCome),
  ]
}

/**
 * Typed amounts are saved as numbers with at most two decimals.
 */
const yuan = (text: string) => round2(typedAmount(text))

/**
 * The way back from `storeForm`. `logo`, `categories` and `photos` are taken out first, so that
 * the spread doesn't send them under the form's names. The converted fields must follow the
 * spread, or the raw texts would overwrite them. Categories go out twice: ids 3 and 8 as "3,8",
 * and the whole list as the JSON that `listIn` reads again at the next load.
 */
export const storeRecord = (
  { logo, categories, photos, ...form }: StoreForm,
  MerchId: number,
): Takes<'StoreInfo/UpdateMerchStoreInfo'> => ({
  ...form,
  MerchId,
  StoreName: form.StoreName.trim(),
  StoreLogo: logo[0] ?? '',
  CategoryId: categories.map(({ catecoryId }) => catecoryId).join(','),
  CateList: JSON.stringify(categories),
  DesctImg: JSON.stringify(photos),
  Delivery: yuan(form.Delivery),
  DeliveryCost: yuan(form.DeliveryCost),
  PerCapita: yuan(form.PerCapita),
  InCome: typedAmount(form.InCome),
  Type: physicalStoreCategories,
  BrandId: 0,
  BrandName: '',
  Order_Printer: 0,
  PrintName: '',
  TemplateName: '',
  Order_Template: 0,
  OrderType: 0,
})
