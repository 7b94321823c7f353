// The selling centre's notices, and the ways to more consumption funds.
import { BuyMode } from '@/api/goods'
import { ListKind } from '@/api/goodsLists'
import { BoughtTab, TradeSide } from '@/api/trades'
import { openPage } from '@/framework/navigation'
import { config } from '@/utils/config'
import { notify } from '@/utils/push'

const icon = config.CellNoticeIcon

export const notifyOfZones = (title: string, content: string) =>
  notify({ title, content, icon, route: 'pagesCell/besell/besell' })

const bought = (state: BoughtTab) => ({ bsid: TradeSide.bought, state })

export const openUnpaid = () => openPage('pagesCell/orderlist/index', bought(BoughtTab.due))

export const notifyOfOrders = (title: string, content: string, tab: BoughtTab = BoughtTab.due) =>
  notify({ title, content, icon, route: 'pagesCell/orderlist/index', query: bought(tab) })

export const notifyOfTopUp = (title: string, content: string, picture?: string) =>
  notify({ title, content, icon: picture, route: 'pagesMember/balance/fecharge' })

/** Goods whose purchase credits consumption funds. */
const fundsGoods = { type: ListKind.sellingTopUp, ism: BuyMode.topUp }

/** `why` is the text of a notice that leads there, too. */
export function openFundsGoods(why?: string) {
  const route = 'pagesOrder/shopgoods/index'
  if (why) notify({ title: '购买相应商品赠送等值消费金', content: why, route, query: fundsGoods })
  openPage(route, fundsGoods)
}
