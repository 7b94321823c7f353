// The parts of the home menu that depend on the user: the partner tabs and the role entries.
import { PartnerOrders, type MenuEntry } from '@/api/home'
import { MerchantType } from '@/api/merchant'

interface PartnerTab {
  /** The list of offers; 0 is the server's own menu. */
  cid: number
  cname: string
  /** The partner orders to refresh when the tab is chosen. */
  orders?: PartnerOrders[]
}

interface Visitor {
  Id: number
  MemberLevel: number
}

const shopping = [PartnerOrders.shopping]

const tabs: (PartnerTab & { seenBy?: (visitor: Visitor) => boolean })[] = [
  { cid: 0, cname: '推荐' },
  {
    cid: 3,
    cname: '充值',
    orders: [PartnerOrders.topUps, PartnerOrders.cinema],
    seenBy: ({ Id, MemberLevel }) => Id > 0 && MemberLevel !== 0,
  },
  { cid: 2, cname: '车主' },
  { cid: 5, cname: '拼多多', orders: shopping },
  { cid: 21, cname: '美团', orders: shopping },
  { cid: 22, cname: '饿了么', orders: shopping },
  { cid: 19, cname: '京东', orders: shopping },
  { cid: 4, cname: '娱乐', orders: [PartnerOrders.cinema] },
  { cid: 20, cname: '天猫', orders: shopping },
  { cid: 24, cname: '唯品会', seenBy: ({ Id }) => Id > 0 },
  { cid: 1, cname: '餐饮', orders: [PartnerOrders.food] },
  { cid: 6, cname: '其他', orders: [PartnerOrders.nearby] },
]

export const partnerTabs = (visitor: Visitor): PartnerTab[] =>
  tabs.filter(({ seenBy }) => !seenBy || seenBy(visitor))

interface Worker {
  Id: number
  /** Store manager. */
  IsShop: boolean
  /** Merchant. */
  IsBusiness: boolean
  MerchType: MerchantType
  IsJoin: boolean
}

type Row = [icon: string, Title: string, Detail: string]

const parcel: Row = ['parcel', '5元寄件', '/pagesKuaidi/index/index']

const managerRows: Row[] = [
  parcel,
  ['team', '我的邀请', '/pagesMember/mine/myteams'],
  ['poster', '邀请海报', '/pagesMember/member/invite?id=1'],
  ['orders', '推广订单', '/pagesCommission/orderlist/index'],
  ['visitors', '访客雷达', '/pagesNewDetail/circle/track'],
]

const merchantRows = ({ Id, MerchType, IsJoin }: Worker): Row[] => [
  parcel,
  MerchType === MerchantType.online
    ? ['code', '收款码', `/pagesMemberShop/paycode/payqrcode?mtype=1&mid=${Id}`]
    : ['shop', '我的小店', `/pagesCommission/userindex/index?mid=${Id}&mtype=${MerchType}`],
  ['invite', '邀请开店', '/pagesMember/member/invite?id=2'],
  [
    'goods',
    '商品管理',
    `/pagesMember/${MerchType === MerchantType.store ? 'storeshop/storeshop' : 'netshop/netshop'}`,
  ],
  IsJoin
    ? ['supply', '大供应链', '/pagesMemberShop/jingpinxuanhuo/jingpinxuanhuo']
    : ['supply', '小供应链', '/pagesMemberShop/myxuanhuo/myxuanhuo'],
]

/** The entries that store managers and merchants get after the server's menu. */
export function roleEntries(user: Worker): MenuEntry[] {
  const rows = user.IsShop ? managerRows : user.IsBusiness ? merchantRows(user) : []
  return rows.map(([icon, Title, Detail]) => ({ Title, Detail, Thumb: `/static/home/${icon}.png` }))
}
