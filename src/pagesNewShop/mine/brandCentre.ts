// What the 柚商 member centre shows, row by row, and where each entry leads.
import BillIcon from '~icons/ri/bill-line'
import CommentIcon from '~icons/ri/message-3-line'
import FlashIcon from '~icons/ri/flashlight-line'
import FootprintIcon from '~icons/ri/footprint-line'
import HelpIcon from '~icons/ri/question-line'
import ParcelIcon from '~icons/ri/archive-line'
import PayoutIcon from '~icons/ri/bank-card-line'
import RankingIcon from '~icons/ri/trophy-line'
import RewardIcon from '~icons/ri/gift-line'
import ServiceIcon from '~icons/ri/customer-service-2-line'
import StarIcon from '~icons/ri/star-line'
import TruckIcon from '~icons/ri/truck-line'
import WalletIcon from '~icons/ri/wallet-3-line'
import { FavouriteList } from '@/api/favourites'
import { InvitationKind } from '@/api/invitations'
import { topManagerLevel } from '@/api/levels'
import { CentreBefore, type BrandCentre } from '@/api/memberCentres'
import { OrderTab } from '@/api/orders'
import { HelpTopic } from '@/api/parcels'
import { Ranking } from '@/api/teamLists'
import { LedgerKind } from '@/api/wallet'
import {
  addressEntry,
  inviteEntry,
  levelText,
  qqGroupLink,
  type CentreContent,
  type CentreEntry,
} from '@/components/teams/centre/centre'
import { openappkefu } from '@/components/links/openappkefu'
import { openPage } from '@/framework/navigation'
import { readStore } from '@/framework/store'
import { memberLevels } from '@/rules/member'
import { wanText } from '@/rules/money'
import { config } from '@/utils/config'
import { session } from '@/utils/session'

/**
 * Used both by the invite entry among the scheme entries and by the content returned below, so the
 * two always invite to the same thing.
 */
export const invitation = InvitationKind.manager

/**
 * Returns a handler instead of opening the page, so building the rows navigates nowhere; the order
 * list opens at the given tab on a tap.
 */
const orders = (state: OrderTab) => () => openPage('pagesNewShop/mine/order', { state })

/**
 * Built once when the module loads and shared by all calls of brandCentre. Nothing here may depend
 * on the session or the figures, except inside a handler, which runs at the tap. The section that
 * holds these entries appears only when the figures have IsJoin.
 */
const schemeEntries: CentreEntry[] = [
  ['我的奖励', RewardIcon, () => openPage('pagesCommission/index/index')],
  ['销售排行', RankingIcon, () => openPage('pagesCell/mine/ranking', { type: Ranking.brand })],
  ['提现明细', PayoutIcon, () => openPage('pagesCommission/tixianmx/tixianmx')],
  ['柚商帮助', HelpIcon, () => openPage('pagesKuaidi/help/help', { type: HelpTopic.scheme })],
  inviteEntry(invitation),
]

/**
 * Also built once, but shown to everybody. The customer service settings are read inside the
 * handler, so a tap uses their values of that moment.
 */
const userEntries: CentreEntry[] = [
  addressEntry,
  ['我的收藏', StarIcon, () => openPage('pagesMember/collection/index', { type: FavouriteList.goods })],
  [
    '分享足迹',
    FootprintIcon,
    () => openPage('pagesMember/collection/index', { type: FavouriteList.sharedGoods }),
  ],
  ['资金明细', BillIcon, () => openPage('pagesMember/recharge/index', { type: LedgerKind.money })],
  ['官方客服', ServiceIcon, () => openappkefu(config.KefuCorpId, config.HelpKefuUrl)],
]

/**
 * The session's level stands in only while the figures lack one. A level of 0 in the figures is
 * kept, and leads to the offer for newcomers.
 */
function offer({
  MemberLevel = session.user.MemberLevel,
  Credit_balance,
}: Partial<BrandCentre>): CentreContent['offer'] {
  // Levels above the top manager level take that level's name, and a level without a name gives an
  // empty title.
  const title = memberLevels[Math.min(MemberLevel, topManagerLevel)] ?? ''
  // Returns before the balance text, so a user without a level never sees an income line.
  if (!MemberLevel) return { title, text: '一款完全属于您的微商城...', button: '开通店长' }
  // "--" stands for a balance that hasn't arrived. A balance of 0 is a real figure and is
  // formatted like any other, which a plain truth test would break.
  const text = `当前余额收益：${Credit_balance === undefined ? '--' : wanText(Credit_balance)}元`
  // At the top manager level or above there is nothing left to upgrade to, so the button invites
  // others instead.
  return { title, text, button: MemberLevel < topManagerLevel ? '提升店长' : '邀请店长' }
}

/**
 * Can be called with no figures to draw the page before the reply: the counts are then undefined
 * and the balance reads "--". The session is read during the call, so the content must be built
 * again after the user or the figures change. A section whose condition fails stays in the list as
 * false. A shop owner gets the balances even without IsJoin, but the 柚商中心 entries need IsJoin
 * itself.
 */
export const brandCentre = (figures: Partial<BrandCentre> = {}): CentreContent => ({
  level: levelText(figures, '普通用户'),
  grade: session.user.RecommendLevel,
  openProfile: () => openPage('pagesMember/member/index'),
  merchantMode: CentreBefore.brand,
  secondButton: ['个人中心', () => openPage('pages/member/index', {}, 'relaunch')],
  offer: offer(figures),
  invitation,
  claimedText: '领取成功,请到消费金中查看明细',
  sections: [
    {
      bright: true,
      entries: [
        ['待付款', WalletIcon, orders(OrderTab.due), figures.UnPay],
        ['待发货', ParcelIcon, orders(OrderTab.toShip), figures.UnSend],
        ['待收货', TruckIcon, orders(OrderTab.toReceive), figures.UnReceived],
        ['抢发货', FlashIcon, orders(OrderTab.afterSales), figures.MsCount],
        ['待评价', CommentIcon, orders(OrderTab.toReview)],
      ],
    },
    (session.user.IsShop || !!figures.IsJoin) && {
      balances: [
        ['绿色积分', figures.Join_balance, () => openPage('pagesMember/balance/lsjf')],
        ['创业补贴', figures.ShareReward, () => openPage('pagesMember/balance/cybt')],
        ['消费补贴', figures.SDevote_integral, () => openPage('pagesMember/balance/xfbt')],
        ['消费金', figures.Frozen_balance, () => openPage('pagesMember/balance/xfj')],
      ],
    },
    {
      links: [
        qqGroupLink(() => readStore('QqKey')),
        ['柚商团队', '管理您的柚商团队', () => openPage('pagesNewShop/mine/myteam')],
      ],
    },
    !!figures.IsJoin && { title: '柚商中心', entries: schemeEntries },
    { title: '用户中心', entries: userEntries },
  ],
})
