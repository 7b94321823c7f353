// The panels for parcels, the 柚商 scheme, turning regular, and partners' offers.
import { ArticleKind } from '@/api/articles'
import { ListKind } from '@/api/goodsLists'
import { PageLinkKind, type JumpItem } from '@/api/home'
import { joiningPoints, UpgradeFace } from '@/api/levels'
import { ParcelTab } from '@/api/parcels'
import { parcelGifts, row, serverRow, type TaskLine, type Panel } from '@/components/tasks/taskSheet'
import { openJumpItem } from '@/components/links/openOffer'
import { followMenu, openPage, readLink } from '@/framework/navigation'
import { selfInfo } from '@/rules/member'
import { ownPackage } from '@/rules/tasks'
import { globalData } from '@/utils/globalData'
import { notify } from '@/utils/push'
import { session } from '@/utils/session'
import { openSchemeTeam } from './invitations'
import { boutiqueTier, buyTier, managerTier } from './shop'
import { endVisit, type SubsidyTab } from './tab'

/**
 * Calling this only makes a tap handler, and nothing opens while the rows are being built. On a
 * tap the page is opened first and the notice follows without waiting for it.
 */
const parcelPage = (type: ParcelTab) => () => {
  openPage('pagesKuaidi/index/index', { type })
  notify({
    title: '5元起寄快递，9大快递上门取件',
    content: '分享20个有效直属订单，寄快递、退换货等单单省钱！',
    icon: '/static/center/jijian.png',
    route: 'pagesNewDetail/index/index',
    query: { type: ArticleKind.school },
  })
}

/**
 * `MemberLevel` has three cases. Undefined means that the record doesn't tell yet, and the first
 * row then goes without a line instead of showing the wrong offer; 0 gives the invitation text; a
 * level above 0 gives the gift.
 */
export function parcels({ tasks }: SubsidyTab): Panel {
  const { MemberLevel } = tasks.record
  const gift = MemberLevel ? ['送草鸡蛋', '1枚'] : ['邀20名伙伴', '寄件开驿站']
  // The two parts of `gift` alternate between words and figure like the parts after them, so both
  // cases make one line of four parts.
  const first: TaskLine = [...gift, '，绿色积分', '5+']
  return {
    title: '快递创业',
    rows: () => [
      row(
        'parcel',
        '5元起寄快递(上门取件)',
        MemberLevel === undefined ? [] : [first],
        '去寄件',
        parcelPage(ParcelTab.pickup),
      ),
      row('store', '驿站寄件(自送包裹)', parcelGifts, '去寄件', parcelPage(ParcelTab.station)),
      row('box', '重物寄件(上门取件)', parcelGifts, '去寄件', parcelPage(ParcelTab.heavy)),
      row(
        'orders',
        '查看快递订单',
        ['寄过快递别忘了来这里领取绿色积分'],
        '查订单',
        parcelPage(ParcelTab.waybills),
      ),
      row(
        'wallet',
        '运费补差价',
        ['因某些原因导致运费不够，请补足后下单'],
        '去补差',
        parcelPage(ParcelTab.waybills),
        'blue',
      ),
      row(
        'search',
        '查询快递运费',
        ['寄件比价，快速查询当前寄件费用'],
        '去查询',
        parcelPage(ParcelTab.freight),
      ),
    ],
  }
}

/**
 * `IsJoin`, `IsBoss` and the count are tested separately, so several purchase rows can show
 * together. All of them lead to the same package page through `packages`.
 */
export function scheme({ tasks }: SubsidyTab): Panel {
  // Without a count, none of the rows that compare it shows.
  const { IsJoin, IsBoss, JoinNum = NaN } = tasks.record
  const { Price, Commission0, Commission1, Commission2, Commission3 } = ownPackage(tasks.record)
  const packages = () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.scheme })
  return {
    title: 'zaza',
    ad: true,
    // By count: 2 shows the reward for the first sale, 3 only the row about the agents' sales, and
    // 4 the reward for each sale together with the agents' row.
    rows: () => [
      row(
        'team',
        '柚商团队',
        [IsBoss ? '查看/管理-我的柚商团队员工' : '销售2单拥有您自己的柚商团队'],
        IsBoss ? '去查看' : '去邀请',
        () => openSchemeTeam(IsBoss),
        'team',
      ),
      !IsJoin &&
        row(
          'bag',
          `加入柚商代理(绿色积分+${joiningPoints})`,
          [['购买1单', `${Price}元商品`, '成为柚商代理']],
          '去购买',
          packages,
        ),
      !IsBoss &&
        row(
          'manager',
          '成为柚商合伙人',
          [['销售2单成为柚商合伙人，奖励', `${Commission1}元/单`]],
          '去销售',
          packages,
        ),
      JoinNum < 3 &&
        row('coins', '合伙人销售奖励', [['销售第1单，奖励', `${Commission3}元`]], '去销售', packages),
      JoinNum > 3 &&
        row(
          'coins',
          '合伙人销售奖励',
          [['合伙人每销售1单，奖励', `${Commission0}元/单`]],
          '去销售',
          packages,
        ),
      JoinNum >= 3 &&
        row('share', '合伙人的代理销售', [['代理每销售1单，奖励', `${Commission2}元/单`]], '去群发', () =>
          openPage('pagesCart/qunfa/qunfa'),
        ),
    ],
  }
}

/**
 * Being a manager takes both levels in the session's user, whereas the boutique tier is looked up
 * in the member record. On iOS `maySell` removes both paid tiers, which leaves the row for selling
 * one item.
 */
export function turnRegular(tab: SubsidyTab): Panel {
  const isManager = session.user.RecommendLevel && session.user.MemberLevel
  const maySell = !globalData.isIOS
  return {
    title: '转正为正式店主',
    rows: () => [
      row('hot', '卖出一单(新手去开单)', ['卖出一单即可点亮，店主身份'], '去开单', () =>
        openPage('pagesOrder/shopgoods/index', { type: ListKind.newcomers }),
      ),
      maySell &&
        !isManager &&
        row(
          'basket',
          '开通小店选货',
          [`注意:支付${managerTier.price}元开通，一旦开通不支持退款`],
          '去开通',
          () => buyTier(tab, managerTier),
          'blue',
        ),
      maySell &&
        !tab.member.record.IsJinPin &&
        row(
          'boutique',
          '开通精品选货',
          ['全部包邮，少货必赔，品质保障等'],
          '去开通',
          () => buyTier(tab, boutiqueTier),
          'blue',
        ),
    ],
  }
}

/**
 * Depends on the numeric order of `PageLinkKind`. Kinds below `ownTeam` go to `openJumpItem`, and
 * its awaited result is passed to `endVisit`; kinds above `page` do nothing; those from `ownTeam`
 * to `page` are followed as links.
 */
async function openOffer(tab: SubsidyTab, item: JumpItem) {
  const { BType, plugin } = item
  // An empty `plugin` is turned into undefined here, while the link branches below turn a missing
  // one into an empty string, as they need text to read.
  if (BType < PageLinkKind.ownTeam)
    return endVisit(tab, await openJumpItem({ ...item, plugin: plugin || undefined }))
  if (BType > PageLinkKind.page) return
  // False for kinds other than `ownTeam`, and falsy as well when the link can't be read, so both
  // cases fall through to `followMenu`.
  const team = BType === PageLinkKind.ownTeam && readLink(plugin ?? '')
  // The link's own query is spread first, so the signed-in user's `id` and `info` replace whatever
  // it carried under those names.
  if (team) openPage(team.route, { ...team.query, id: session.user.Id, info: selfInfo(session.user) })
  else followMenu(plugin ?? '')
}

export const partner = (tab: SubsidyTab): Panel => ({
  title: '优惠活动',
  listed: true,
  // Each handler keeps its own item, so `openOffer` decides by the kind of the row that was
  // tapped.
  rows: (items) => items.map((item) => serverRow(item, () => openOffer(tab, item))),
})
