// All panels of the welfare zone, in their order on the sheet.
import { joiningPoints, MerchantShopGoods } from '@/api/levels'
import type { JumpItem } from '@/api/home'
import { EntryFee } from '@/api/onboarding'
import { ParcelTab } from '@/api/parcels'
import {
  comingSoon,
  followItem,
  giftLines,
  parcelGifts,
  row,
  serverRow,
  type Panel,
} from '@/components/tasks/taskSheet'
import { visitMiniProgram } from '@/components/links/miniProgram'
import { withCode } from '@/components/links/openOffer'
import { openPage } from '@/framework/navigation'
import { ownPackage } from '@/rules/tasks'
import { config } from '@/utils/config'
import { showNone } from '@/framework/toast'
import { notify } from '@/utils/push'
import { session } from '@/utils/session'
import { rewardPanels } from './rewardPanels'
import { openWorkContact, openWorkGroup, shareStorefront } from './sharing'
import type { WelfarePanel, WelfareZone } from './zone'

const withAd = (title: string, rows: Panel['rows']): Panel => ({ title, rows, ad: true })
/**
 * A panel whose rows are made from the items the server lists, one row an item, with `open`
 * receiving the item that was tapped. An empty list gives a panel without rows.
 */
const serverList = (title: string, open: (item: JumpItem) => unknown): Panel => ({
  ...withAd(title, (items) => items.map((item) => serverRow(item, open))),
  listed: true,
})

const apply = () => openPage('pagesMemberShop/join/index', { tshop: EntryFee.free })

/**
 * The handlers read session.user.Id when they are tapped, not when the panel is built.
 */
const myShop = (zone: WelfareZone) =>
  withAd('分享小店', () => [
    row('link', '小店链接', ['转发小店链接到微信'], '分享链接', () => shareStorefront(zone)),
    row('shop', '进入小店', ['点击进入您的店铺'], '进入店铺', () =>
      openPage('pagesMemberShop/index/index', { sid: session.user.Id }),
    ),
    row('manager', '小店升级', ['免费店铺100件商品,升级500件'], '小店升级', () =>
      openPage('pagesOrder/goods/goods', { id: MerchantShopGoods.android }),
    ),
    row('poster', '收款POS机', ['需要登记营业执照，才可开通收款功能'], '开通收款', apply),
  ])

/**
 * Needs the member record and does nothing if it can't be had. IsBoss is tested first, so someone
 * who isn't a boss gets the hint whatever IsBusiness says. A boss with IsBusiness goes on to
 * choose goods; one without it is sent to the application.
 */
async function pickGoods({ member }: WelfareZone) {
  if (!(await member.ready())) return
  if (!member.record.IsBoss) showNone('邀请2个新店长成为电商团长再申请开店')
  else if (member.record.IsBusiness) openPage('pagesMemberShop/myxuanhuo/myxuanhuo')
  else apply()
}

const selection = (zone: WelfareZone) =>
  withAd('小店选货', () => [
    row('settings', '小店设置', ['邀请2个店长，成为老板设置小店'], '设置店铺', zone.editShop),
    row('basket', '小店选货', ['1000万商品先选先得，选完为止'], '开始选货', () => pickGoods(zone)),
    row('boutique', '品牌代销', ['正品保证,无理由退换,zazo选货'], '近期上线', comingSoon),
  ])

/**
 * Needs nothing from the zone, so it is built once for the module, like `parcels` and `topUps`;
 * the panels that are functions depend on the user's records.
 */
const customers = withAd('我的顾客', () => [
  row('search', '浏览顾客', ['最近浏览店铺商品的顾客'], '近期上线', comingSoon),
  row('customers', '成交顾客', ['在我店铺中购买过的顾客'], '近期上线', comingSoon),
])

const officialGroup = 1
/**
 * An id that is missing or 0 counts as no group and leads to the toast instead of a page without a
 * group.
 */
const joinGroup = (id?: number) => () =>
  id ? openPage('pagesMember/addwxqun/addwxqun', { id }) : showNone('您的老板还没有建群，请添加企业官方群')

const team = (zone: WelfareZone): Panel => ({
  title: '我的团队',
  listed: true,
  // The server's contacts come first and the fixed rows follow, so these are there even when the
  // list is empty. The boss's group id is read each time the rows are made, so a member record
  // that arrives later is taken into account.
  rows: (items) => [
    ...items.map((item) => serverRow(item, followItem)),
    row(
      'team',
      '我的老板事业群',
      ['点击加入老板事业群，轻松跟团创业'],
      '加入群',
      joinGroup(zone.member.record.CAgentId),
      'team',
    ),
    row('wechat', '我的企业微信群', ['支付1元，自动开通柚栈-企业微信群'], '开通群', () =>
      openWorkGroup(zone),
    ),
    row('chat', '我的企业微信号', ['支付1元，开通柚栈-企业微信号'], '开通号', () => openWorkContact(zone)),
    row(
      'meeting',
      '加入柚栈社群培训',
      ['加入官方企业群快速学习群创业开店'],
      '加入群',
      joinGroup(officialGroup),
      'team',
    ),
  ],
})

const sendParcel = (type: ParcelTab) => () => {
  // The opened page and the notice share this one object, so a tap on the notice leads to the same
  // tab as the row. `as const` keeps the route a literal type instead of a plain string.
  const page = { route: 'pagesKuaidi/index/index', query: { type } } as const
  openPage(page.route, page.query)
  notify({
    title: '寄快递5折起，上门取件',
    content: '寄快递0投资创业，省钱又赚钱！件件有惊喜！',
    icon: '/static/center/jijian.png',
    ...page,
  })
}

const parcels = withAd('快递补贴', () => [
  row('parcel', '5折寄快递(上门取件)', parcelGifts, '去寄件', sendParcel(ParcelTab.pickup)),
  row('scooter', '同城跑腿送件(上门取件)', parcelGifts, '去寄件', sendParcel(ParcelTab.station)),
  row('box', '重物寄件(上门取件)', parcelGifts, '去寄件', sendParcel(ParcelTab.heavy)),
  row('store', '小区代理499元', [['小区/街道寄快件，每件奖励', '0.4元+']], '择小区', () =>
    showNone('近期开抢，敬请关注！'),
  ),
])

/** A page of the partner's top-up plugin. */
const topUp = (page: 'index' | 'recharge') => () => {
  // The configured address is expected to contain /recharge/. For 'index' that segment becomes
  // /index/; for 'recharge' the address stays as it is.
  const address = config.TopUpPluginPage.replace('/recharge/', `/${page}/`)
  return visitMiniProgram(
    `${address}?apikey=${config.PartnerApiKey}&uid=${session.user.Id}&index=/pages/index/index`,
  )
}

const topUps = withAd('充值补贴', () => [
  row('phone', '95折话费充值', giftLines('95+'), '去充值', topUp('index')),
  row('power', '96折电费充值', giftLines('95+'), '去充值', topUp('index')),
  row('wallet', '其他充值', giftLines('付多少送多少'), '去充值', topUp('recharge')),
])

function scheme({ tasks }: WelfareZone) {
  // These values are copied while the panel is built and not when its rows are made, so a changed
  // record shows only after `scheme` has run again. With NaN for an unknown JoinNum both `< 3` and
  // `>= 3` are false, so neither of the two rows appears; 2 shows the first, 3 the second.
  const { IsJoin, IsBoss, JoinNum = NaN } = tasks.record
  const { Price, Commission2, Commission3 } = ownPackage(tasks.record)
  const packages = () => openPage('pages/xfshop/index')
  // A condition that fails leaves `false` in the list where the row would be, so whoever goes
  // through these rows must skip such entries.
  return withAd('柚商补贴', () => [
    !IsJoin &&
      row(
        'bag',
        `加入柚商代理(绿色积分+${joiningPoints})`,
        [['购买1单', `${Price}元商品`, '成为柚商代理']],
        '去购买',
        packages,
      ),
    !IsBoss &&
      row('manager', '成为柚商团长', [['销售2单成为柚商团长，奖励', '100元/单']], '去销售', packages),
    JoinNum < 3 && row('gift', '开启免单服务', [['再销售1单，奖励', `${Commission3}元`]], '去销售', packages),
    JoinNum >= 3 &&
      row('coins', '开启退休赚钱', [['员工销售1单，奖励', `${Commission2}元/单`]], '去销售', packages),
    row(
      'team',
      '加入柚栈企业',
      [['点击加入柚栈企业，进群学习开店创业', `${Commission2}元/单`]],
      '去销售',
      packages,
    ),
  ])
}

/**
 * The Record type makes the compiler demand a panel for each WelfarePanel name, so a name added to
 * that type needs an entry here. Panels that copy from the records are only as fresh as the last
 * call.
 */
export function panels(zone: WelfareZone): Record<WelfarePanel, Panel> {
  const { claims, daily, videos } = rewardPanels(zone)
  return {
    claims,
    myShop: myShop(zone),
    selection: selection(zone),
    customers,
    activities: serverList('活动中心', followItem),
    hotGoods: serverList('爆品推荐', followItem),
    team: team(zone),
    daily,
    videos,
    parcels,
    topUps,
    scheme: scheme(zone),
    meituan: serverList('美团红包', ({ plugin }) =>
      visitMiniProgram(withCode(plugin ?? ''), config.MeituanMiniProgramOriginalId),
    ),
    eleme: serverList('饿了么', ({ plugin }) =>
      visitMiniProgram(plugin ?? '', config.ElemeMiniProgramOriginalId),
    ),
  }
}
