// The categories of the home tab, in the order of its strip. `idx` is an index into this list.
import { mallCategories } from '@/rules/goods/mallCategories'

/** The store list and the feed have no picture, which keeps them out of the category panel. */
export const categoryList = [
  { Id: -1, TypeName: '商盟', Thumb: '' },
  { Id: 0, TypeName: '首页', Thumb: '' },
  ...mallCategories,
]
