// What the mine tab shows row by row, and where each entry leads.
import type { Component } from 'vue'
import AddressIcon from '~icons/ri/map-pin-line'
import BillIcon from '~icons/ri/bill-line'
import CardIcon from '~icons/ri/vip-crown-2-line'
import CertifiedIcon from '~icons/ri/shield-user-line'
import CommentIcon from '~icons/ri/message-3-line'
import ContractIcon from '~icons/ri/file-text-line'
import FootprintIcon from '~icons/ri/footprint-line'
import ParcelIcon from '~icons/ri/archive-line'
import PayoutIcon from '~icons/ri/bank-card-line'
import ProfileIcon from '~icons/ri/user-settings-line'
import RefundIcon from '~icons/ri/exchange-cny-line'
import ServiceIcon from '~icons/ri/customer-service-2-line'
import SettingsIcon from '~icons/ri/settings-3-line'
import StarIcon from '~icons/ri/star-line'
import TruckIcon from '~icons/ri/truck-line'
import WalletIcon from '~icons/ri/wallet-3-line'
import { ArticleKind, NoticeCategory } from '@/api/articles'
import { HelpKind } from '@/api/assistant'
import { FavouriteList } from '@/api/favourites'
import { UpgradeFace } from '@/api/levels'
import { OrderTab } from '@/api/orders'
import { LedgerKind, type CentreRecord } from '@/api/wallet'
import { openPage } from '@/framework/navigation'
import type { Target } from '@/framework/query'
import { config } from '@/utils/config'
import { type Centre, globalData } from '@/utils/globalData'
import type { UserInfo } from '@/api/account'

/** `state` is the tab of the order list. */
export const orderEntries = [
  { text: '待付款', icon: WalletIcon, state: OrderTab.due, count: 'UnPay' },
  { text: '待发货', icon: ParcelIcon, state: OrderTab.toShip, count: 'UnSend' },
  { text: '待收货', icon: TruckIcon, state: OrderTab.toReceive, count: 'UnReceived' },
  { text: '待评价', icon: CommentIcon, state: OrderTab.toReview },
  { text: '售后', icon: RefundIcon, state: OrderTab.afterSales, count: 'Exchange' },
] satisfies { text: string; icon: Component; state: OrderTab; count?: keyof CentreRecord }[]

/**
 * Each row pairs a label with the field that holds its amount and the page that it opens. The
 * field names don't translate the labels (消费金 is `Frozen_balance`), so label, field and page have
 * to be moved together. `as const` keeps fields and pages as literal types; widened to string,
 * they could no longer be checked as keys or routes.
 */
export const balances = [
  ['绿色积分', 'Join_balance', 'pagesMember/balance/lsjf'],
  ['创业补贴', 'ShareReward', 'pagesMember/balance/cybt'],
  ['消费补贴', 'SDevote_integral', 'pagesMember/balance/xfbt'],
  ['消费金', 'Frozen_balance', 'pagesMember/balance/xfj'],
  ['我的收益', 'Credit_balance', 'pagesMember/balance/index'],
] as const

/** "用户中心" */
export const userEntries = ({ CertifiCation }: UserInfo): [string, Component, ...Target][] => [
  ['收货地址', AddressIcon, 'pagesMember/address/list'],
  ['我的收藏', StarIcon, 'pagesMember/collection/index', { type: FavouriteList.goods }],
  ['分享足迹', FootprintIcon, 'pagesMember/collection/index', { type: FavouriteList.sharedGoods }],
  ['资金明细', BillIcon, 'pagesMember/recharge/index', { type: LedgerKind.money }],
  ['官方客服', ServiceIcon, 'pagesChat/chat/index', { user_id: config.ServiceImUserId }],
  ['会员卡', CardIcon, 'pagesMember/hykcenter/hykcenter'],
  ['合同协议', ContractIcon, 'pagesMember/hetongxieyi/hetongxieyi', { id: NoticeCategory.contracts }],
  CertifiCation
    ? ['提现设置', PayoutIcon, 'pagesMember/member/payName', { n: 'ali' }]
    : ['实名认证', CertifiedIcon, 'pagesMember/member/certification'],
  ['个人资料', ProfileIcon, 'pagesMember/member/index', { type: 1 }],
  ['系统设置', SettingsIcon, 'pagesMember/setting/setting'],
]

/** Help for newcomers, then the school for users with a shop or the offer to open one. */
export function helpEntries(hasShop: boolean, IsJoin: boolean): [title: string, text: string, ...Target][] {
  // `isIOS` is read at each call, so it has to be set before the rows are built. The `Target` type
  // checks the page and its query as a pair.
  const help: Target = globalData.isIOS
    ? ['pagesNewDetail/index/index', { type: ArticleKind.school, idx: 1 }]
    : ['pagesCart/faq/index', { type: HelpKind.clockIn }]
  // `IsJoin` chooses only the page, while `hasShop` below chooses only the wording. On iOS with
  // `IsJoin` set, both rows lead to pagesNewDetail/index/index, and only the `idx: 1` of the first
  // tells them apart.
  const school: Target = IsJoin
    ? ['pagesNewDetail/index/index', { type: ArticleKind.school }]
    : ['pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop }]
  // The spread puts page and query behind the two texts, so a row for a user with a shop and
  // `IsJoin` reads ['电商学院', '快速开启电商创业', 'pagesNewDetail/index/index', { type: ArticleKind.school
  // }]. What follows the texts has the order of openPage's arguments. There are two rows in every
  // case.
  return [
    ['新手帮助', '快速教您省钱，赚钱', ...help],
    hasShop ? ['电商学院', '快速开启电商创业', ...school] : ['开店创业', '开启属于您的店铺', ...school],
  ]
}

/**
 * The page gets no query; the choice travels in `globalData.centre`. It is set before openPage(),
 * so that the page can't start with the centre chosen earlier. Nothing here clears it afterwards.
 */
export function openCentre(type: Centre) {
  globalData.centre = type
  openPage('pages/cps/index')
}
