// The three kinds of goods that a merchant manages in the same way: store, selling and online goods.
import type { Flag } from '@/api/goods'
import { GoodsOperation } from '@/api/goodsEditing'
import {
  CashierDeletion,
  GoodsFamily,
  type CashierList,
  type CashierGoodsLine,
  type CategoryDraft,
  type StoreGoodsCategory,
} from '@/api/storeGoods'
import type { Target } from '@/framework/query'
import { amountText, subtract } from '@/rules/money'
import { postUrl, type Judged, type Reply, type Settled } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface ShelfLine {
  Id: number
  picture: string
  Title: string
  ProductPrice: number
  sold: string
  /** Beside the price: the service fee or the cost. */
  note: string
  isOffSale: boolean
  /** Where the list holds the goods of all categories. */
  categoryId?: number
}

/** A list is `null` when the server doesn't tell it. */
interface ShelfReply extends Reply {
  categories: StoreGoodsCategory[] | null
  lines: ShelfLine[] | null
  ShopSales?: Flag
}

/** Empty until a category is chosen. */
export type CategoryId = number | ''

export interface GoodsShelf {
  /** "online": one load brings the goods of all categories. "cashier": a load for each, refused without a store. */
  kind: 'cashier' | 'online'
  load: (Type: CashierList, Id: CategoryId) => Promise<Settled<ShelfReply>>
  saveCategory: (category: CategoryDraft) => Promise<Judged>
  deleteCategory: (Id: number) => Promise<Judged>
  deleteGoods: (Id: number) => Promise<Judged>
  goodsDeleted?: string
  editor:
    | 'pagesMember/addstroeshop/addstroeshop'
    | 'pagesCell/addcellshop/addcellshop'
    | 'pagesMemberShop/addgoods/addgoods'
  /** A new goods starts in the chosen category. */
  passesCategory: boolean
  /** Customers find these goods only under their category. */
  needsCategory?: boolean
  /** The middle button; one without a target is not offered yet. */
  extra: { text: string; target?: Target; needsShopSales?: boolean }
}

/** A list may leave the state out: then nothing is said of it. */
const isOffSale = ({ Status }: { Status?: Flag | null }) => Number(Status ?? 1) === 0

const saving = { loading: '正在保存', quiet: true }
const deleting = { loading: '正在删除', quiet: true }

const remove = (Id: number, Type: CashierDeletion, IsCell?: GoodsFamily) =>
  postUrl('StoreInfo/DeleteCashierGoodsInfo', { Id, Type, UserId: session.user.Id, IsCell }, deleting)

const cashierShelf = (
  IsCell: GoodsFamily,
  note: (goods: CashierGoodsLine) => string,
  needsCategory = false,
): Omit<GoodsShelf, 'editor' | 'passesCategory' | 'extra'> => ({
  kind: 'cashier',
  needsCategory,
  async load(Type, Id) {
    const MerchId = session.user.Id
    const reply = await postUrl('StoreInfo/GetCashierGoodsCategoryInfo', { Type, MerchId, Id, IsCell })
    if (!reply || reply.failure) return reply
    const lines = reply.CashierGoodsListInfo?.map((goods) => ({
      ...goods,
      isOffSale: isOffSale(goods),
      picture: goods.image,
      sold: needsCategory && goods.CategoryId === 0 ? '未分类，顾客看不到' : `月售：${goods.Sales ?? 0}`,
      note: note(goods),
    }))
    return { ...reply, categories: reply.CashierGoodsCategoryInfo ?? null, lines: lines ?? null }
  },
  saveCategory: (category) =>
    postUrl(
      'ShopInfo/UpdateCashierGoodsCategoryInfo',
      { ...category, UserId: session.user.Id, IsCell },
      saving,
    ),
  deleteCategory: (Id) => remove(Id, CashierDeletion.category, IsCell),
  deleteGoods: (Id) => remove(Id, CashierDeletion.goods, IsCell),
  goodsDeleted: '商品删除成功',
})

export const goodsShelves: Record<'store' | 'selling' | 'online', GoodsShelf> = {
  store: {
    ...cashierShelf(GoodsFamily.store, ({ InCome }) => `分销${amountText(InCome)}`, true),
    editor: 'pagesMember/addstroeshop/addstroeshop',
    passesCategory: true,
    extra: { text: '添加团购', needsShopSales: true },
  },
  selling: {
    ...cashierShelf(GoodsFamily.selling, ({ CostPrice }) => `成本${amountText(CostPrice)}`),
    editor: 'pagesCell/addcellshop/addcellshop',
    passesCategory: false,
    extra: { text: '添加拼团', target: ['pagesCell/besell/besell'] },
  },
  online: {
    kind: 'online',
    async load() {
      const reply = await postUrl('ShopInfo/GetShopGoodsCategoryInfo', { MerchId: session.user.Id })
      if (!reply || reply.failure) return reply
      const lines = reply.ShopGoodsListInfo?.map((goods) => ({
        ...goods,
        isOffSale: isOffSale(goods),
        picture: goods.Thumb,
        sold: `销量：${goods.Sales ?? 0}`,
        note: `分销${amountText(subtract(goods.ProductPrice, goods.CostPrice))}`,
        categoryId: Number(goods.ShopCategoryId) || 0,
      }))
      return { ...reply, categories: reply.ShopGoodsCategoryListInfo ?? null, lines: lines ?? null }
    },
    saveCategory: (category) =>
      postUrl('ShopInfo/UpdateShopGoodsCategoryInfo', { ...category, UserId: session.user.Id }, saving),
    deleteCategory: (Id) => remove(Id, CashierDeletion.category),
    deleteGoods: (Id) =>
      postUrl(
        'BShopInfo/OperationGoodsListInfo',
        { ...GoodsOperation.deleteForGood, MerchId: session.user.Id, IdList: String(Id) },
        deleting,
      ),
    editor: 'pagesMemberShop/addgoods/addgoods',
    passesCategory: true,
    extra: { text: '电商选货', target: ['pagesMemberShop/myxuanhuo/myxuanhuo'] },
  },
}
