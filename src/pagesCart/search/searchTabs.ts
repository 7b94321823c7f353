// The tabs of the search pages.
import { BuyMode } from '@/api/goods'
import { SearchTab } from '@/api/goodsLists'
import type { HistoryKey } from '@/components/lists/searchHistory'

interface Tab {
  name: string
  kind: 'goods' | 'stores' | 'packages'
  /** The storage key of its history; package searches have none. */
  history?: HistoryKey
  /** The tab's own buy mode; without it the opener's applies. */
  ism?: BuyMode
  /** On the search page: the title, the placeholder, and the heading of the list below. */
  title: string
  hint: string
  below: string
  /** On the results page: the placeholder, and the end of the title "为您找到……". */
  again: string
  found: string
}

export const searchTabs: Record<SearchTab, Tab> = {
  [SearchTab.goods]: {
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
  [SearchTab.stores]: {
    name: '柚商店铺',
    kind: 'stores',
    history: 'searchstroeList',
    title: '输入店铺名称',
    hint: '请输入店铺名称',
    below: '附近柚商商家',
    again: '请输入加盟店名称搜索',
    found: '相关的加盟店',
  },
  [SearchTab.packages]: {
    name: '柚商商品',
    kind: 'packages',
    title: '输入消费商加盟商品名称',
    hint: '请输入加盟的商品名称',
    below: '最新柚商商品',
    again: '请输入加盟商品名称搜索',
    found: '相关加盟的商品',
  },
  [SearchTab.exchange]: {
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
}

/** For the strip. */
export const tabNames = Object.values(SearchTab).map((tab) => [searchTabs[tab].name, tab] as const)
