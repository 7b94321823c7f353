// Adds or changes a category of a shelf, in a dialog over any page.
import type { CategoryDraft, StoreGoodsCategory } from '@/api/storeGoods'
import { useSendOnce } from '@/components/base/sendOnce'
import { openDialog } from '@/framework/ask'
import { showNone } from '@/framework/toast'
import type { GoodsShelf } from './goodsShelves'

const categoryDialog = () => import('./CategoryDialog.vue')

interface Editing {
  shelf: GoodsShelf
  /** Left out for a new one. */
  category?: StoreGoodsCategory
  /** The categories as the server has them now; see `readAnew`. */
  listed: () => Promise<Pick<StoreGoodsCategory, 'Id' | 'CateName'>[] | null | undefined>
  /** Runs once it is saved. */
  saved: (name: string) => unknown
}

export function editCategory({ shelf, category, listed, saved }: Editing) {
  const once = useSendOnce({
    verb: '保存分类',
    loading: '正在保存',
    edited: category?.Id,
    async records(draft: CategoryDraft) {
      const found = await listed()
      return found && found.filter(({ CateName }) => CateName === draft.CateName.trim()).map(({ Id }) => Id)
    },
  })
  async function save(draft: CategoryDraft) {
    if (!(await once.send(draft, (Id) => shelf.saveCategory({ ...draft, Id: Id ?? '' })))) return false
    showNone(`分类${draft.CateName}${category ? '修改' : '添加'}成功`)
    void saved(draft.CateName.trim())
    return true
  }
  return openDialog(categoryDialog, { category, save })
}
