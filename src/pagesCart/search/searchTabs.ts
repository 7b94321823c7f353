// What can be searched for; the place in the list is the `type` of the routes.
import type { HistoryKey } from '@/flows/searchHistory'

interface SearchTab {
  name: string
  kind: 'goods' | 'stores' | 'packages'
  /** Where the texts of its searches are kept; those for packages are not. */
  history?: HistoryKey
  /** The buy mode that it stands for; the others take their opener's. */
  ism?: number
  /** While the user types: the page's title, the field, and what stands below. */
  title: string
  hint: string
  below: string
  /** Over what was found: the field, and the end of the title "为您找到……". */
  again: string
  found: string
}

export const searchTabs: SearchTab[] = [
  {
    ...{ name: '电商商品', kind: 'goods', history: 'searchList', ism: 0 },
    ...{ title: '输入商品名称', hint: '请输入商品名称', below: '猜你喜欢' },
    ...{ again: '请输入商品名称搜索', found: '相关的商品' },
  },
  {
    ...{ name: '柚商店铺', kind: 'stores', history: 'searchstroeList' },
    ...{ title: '输入店铺名称', hint: '请输入店铺名称', below: '附近柚商商家' },
    ...{ again: '请输入加盟店名称搜索', found: '相关的加盟店' },
  },
  {
    ...{ name: '柚商商品', kind: 'packages' },
    ...{ title: '输入消费商加盟商品名称', hint: '请输入加盟的商品名称', below: '最新柚商商品' },
    ...{ again: '请输入加盟商品名称搜索', found: '相关加盟的商品' },
  },
  {
    ...{ name: '积分兑换', kind: 'goods', history: 'searchList', ism: 2 },
    ...{ title: '输入商品名称', hint: '请输入商品名称', below: '猜您喜欢兑换商品' },
    ...{ again: '请输入兑换商品名称搜索', found: '相关的商品' },
  },
]

/** For the strip. */
export const tabNames = searchTabs.map(({ name }, place) => [name, place] as const)

/** An address may say anything; then goods are searched for. */
export const placeOf = (type = '0') => (searchTabs[Number(type)] ? Number(type) : 0)
