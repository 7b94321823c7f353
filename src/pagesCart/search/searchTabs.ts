// The tabs of the search pages; a `SearchTab` is an index into this list.
import { BuyMode } from '@/api/goods'
import type { HistoryKey } from '@/components/lists/searchHistory'

interface Tab {
  name: string
  kind: 'goods' | 'stores' | 'packages'
  /** The storage key of its history; package searches have none. */
  history?: HistoryKey
  /** The tab's own buy mode; without it the opener's applies. */
  ism?: number
  /** On the search page: the title, the placeholder, and the heading of the list below. */
  title: string
  hint: string
  below: string
  /** On the results page: the placeholder, and the end of the title "为您找到……". */
  again: string
  found: string
}

export const searchTabs: Tab[] = [
  {
    name: '电商商品',
    kind: 'goods',
    history: 'searchList',
    ism: BuyMode.ordinary,
    title: '输入商品名称',
    hint: '请输入商品名称',
    below: '猜你喜欢',
    again: '请输入商品名称搜索',
    found: '相关的商品',
  },
  {
    name: '柚商店铺',
    kind: 'stores',
    history: 'searchstroeList',
    title: '输入店铺名称',
    hint: '请输入店铺名称',
    below: '附近柚商商家',
    again: '请输入加盟店名称搜索',
    found: '相关的加盟店',
  },
  {
    name: '柚商商品',
    kind: 'packages',
    title: '输入消费商加盟商品名称',
    hint: '请输入加盟的商品名称',
    below: '最新柚商商品',
    again: '请输入加盟商品名称搜索',
    found: '相关加盟的商品',
  },
  {
    name: '积分兑换',
    kind: 'goods',
    history: 'searchList',
    ism: BuyMode.vouchers,
    title: '输入商品名称',
    hint: '请输入商品名称',
    below: '猜您喜欢兑换商品',
    again: '请输入兑换商品名称搜索',
    found: '相关的商品',
  },
]

/** For the strip. */
export const tabNames = searchTabs.map(({ name }, tabIndex) => [name, tabIndex] as const)

/** An unknown `type` falls back to the goods tab. */
export const tabIndexOf = (type = '0') => (searchTabs[Number(type)] ? Number(type) : 0)
