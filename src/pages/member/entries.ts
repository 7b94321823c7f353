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
import { openPage, type QueryValues } from '@/framework/navigation'
import type { Route } from '@/framework/routes'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import type { UserInfo } from '@/utils/records'
import type { MemberCentre } from './centre'

export type Target = [route: Route, query?: QueryValues]

/** `state` is the tab of the order list. */
export const orderEntries = [
  { text: '待付款', icon: WalletIcon, state: 1, count: 'UnPay' },
  { text: '待发货', icon: ParcelIcon, state: 2, count: 'UnSend' },
  { text: '待收货', icon: TruckIcon, state: 3, count: 'UnReceived' },
  { text: '待评价', icon: CommentIcon, state: 4 },
  { text: '售后', icon: RefundIcon, state: 5, count: 'Exchange' },
] satisfies { text: string; icon: Component; state: number; count?: keyof MemberCentre }[]

export const balances = [
  ['绿色积分', 'Join_balance', 'pagesMember/balance/lsjf'],
  ['创业补贴', 'ShareReward', 'pagesMember/balance/cybt'],
  ['消费补贴', 'SDevote_integral', 'pagesMember/balance/xfbt'],
  ['消费金', 'Frozen_balance', 'pagesMember/balance/xfj'],
  ['我的收益', 'Credit_balance', 'pagesMember/balance/index'],
] as const

/** "用户中心" */
export const userEntries = ({ CertifiCation, Id }: UserInfo): [string, Component, ...Target][] => [
  ['收货地址', AddressIcon, 'pagesMember/address/list'],
  ['我的收藏', StarIcon, 'pagesMember/collection/index', { type: 1 }],
  ['分享足迹', FootprintIcon, 'pagesMember/collection/index', { type: 0 }],
  ['资金明细', BillIcon, 'pagesMember/recharge/index', { type: 1 }],
  ['官方客服', ServiceIcon, 'pagesChat/chat/index', { user_id: config.ServiceImUserId }],
  ['会员卡', CardIcon, 'pagesMember/hykcenter/hykcenter'],
  ['合同协议', ContractIcon, 'pagesMember/hetongxieyi/hetongxieyi', { id: 7 }],
  CertifiCation
    ? ['提现设置', PayoutIcon, 'pagesMember/member/payName', { n: 'ali' }]
    : ['实名认证', CertifiedIcon, 'pagesMember/member/certification', { cert: false, id: Id }],
  ['个人资料', ProfileIcon, 'pagesMember/member/index', { type: 1 }],
  ['系统设置', SettingsIcon, 'pagesMember/setting/setting'],
]

export const levels = (type: number): Target => ['pagesNewShop/vipshop/vipshop', { type }]
/** Help for newcomers, and the school of those who have a shop or the offer of one. */
export function helpEntries(hasShop: boolean, IsJoin: boolean): [title: string, text: string, ...Target][] {
  const help: Target = globalData.isIpx
    ? ['pagesNewDetail/index/index', { type: 3, idx: 1 }]
    : ['pagesCart/faq/index', { type: 2 }]
  const school: Target = IsJoin ? ['pagesNewDetail/index/index', { type: 3 }] : levels(1)
  return [
    ['新手帮助', '快速教您省钱，赚钱', ...help],
    hasShop ? ['电商学院', '快速开启电商创业', ...school] : ['开店创业', '开启属于您的店铺', ...school],
  ]
}

/** The subsidy tab with its start-up centre (0) or its merchant centre (1). */
export function openCentre(type: 0 | 1) {
  globalData.type = type
  openPage('pages/cps/index')
}
