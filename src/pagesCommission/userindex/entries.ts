// The entry menu and the zone tiles of the store page.
import { CashierEntry } from '@/api/cashier'
import { ServiceMode } from '@/api/catering'
import { BuyMode } from '@/api/goods'
import { UpgradeFace } from '@/api/levels'
import { followAccount } from '@/components/links/miniProgram'
import { openPage } from '@/framework/navigation'
import type { Target } from '@/framework/query'
import { session } from '@/utils/session'
import type { Store } from './loadStore'

/** `picture` names a file in /static/home/. */
type Entry = [text: string, picture: string, open: () => unknown]

/**
 * Takes the merchant first and gives back the tap handler, so building the menu opens nothing yet.
 */
const openCashier = (mid: number) => () =>
  openPage('pagesMemberShop/paycode/payment', { mid, ptype: CashierEntry.storePage })

/**
 * The cashier is there for any physical store. The other entries follow the store's own switches,
 * in a fixed order: with `SelfTaking` alone the menu is 收银台, then 到店自取.
 */
export function physicalEntries({ MerchId: mid, info }: Store): Entry[] {
  // One menu page serves the three ways of ordering, and `key` tells it which one was tapped.
  const menu = (key: ServiceMode) => () => openPage('pagesStore/index/index', { mid, key })
  const entries: Entry[] = [['收银台', 'code', openCashier(mid)]]
  if (info.TangFood) entries.push(['点单团购', 'meals', menu(ServiceMode.dineIn)])
  if (info.SelfTaking) entries.push(['到店自取', 'pickup', menu(ServiceMode.pickup)])
  if (info.IsOutFood) entries.push(['配送到家', 'city', menu(ServiceMode.delivery)])
  return entries
}

/**
 * Four places that stay filled: a switch swaps an entry for another and never removes it, so the
 * row keeps its length. A store with `IsJifenQuan` and without `MIsJoin` shows 礼券兑换 and 代理采购. The
 * last place depends on the viewer instead: whoever has not followed the public account is offered
 * that first, and the shop afterwards.
 */
export const onlineEntries = ({ MerchId: mid, info }: Store): Entry[] => [
  ['加入柚商', 'team', () => openPage('pages/xfshop/index')],
  info.IsJifenQuan
    ? ['礼券兑换', 'coupon', () => openPage('pagesNewShop/upgrade/jifen', { ism: BuyMode.vouchers })]
    : ['精品专区', 'goods', () => openPage('pagesNewShop/upgrade/jinpin')],
  info.MIsJoin
    ? ['我要付款', 'code', openCashier(mid)]
    : ['代理采购', 'supply', () => openPage('pagesNewShop/upgrade/caigou')],
  session.user.PubNumberSubscribe
    ? ['小店商城', 'shop', () => openPage('pagesMemberShop/index/index', { sid: mid })]
    : ['关注公众号', 'invite', followAccount],
]

/** `picture` names a file in /static/netpic/. */
export const zoneTiles: [title: string, note: string, picture: string, ...Target][] = [
  ['打卡创业专区', '满13万积分领工资', 'tuifei', 'pagesCart/cps/cps'],
  ['开店创业专区', '小店供应链商品任挑', 'share', 'pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop }],
  ['zaza专区', '消费1单10倍收益', 'duihuan', 'pagesNewShop/vipshop/vipshop', { type: UpgradeFace.scheme }],
  ['快递创业专区', '推荐奖励每单0.7元', 'qianggou', 'pagesKuaidi/index/index'],
]
