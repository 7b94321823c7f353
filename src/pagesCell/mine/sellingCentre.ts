// What the selling member centre shows, row by row, and where each entry leads.
import BagIcon from '~icons/ri/shopping-bag-3-line'
import DoneIcon from '~icons/ri/checkbox-circle-line'
import FlashIcon from '~icons/ri/flashlight-line'
import HelpIcon from '~icons/ri/question-line'
import OnSaleIcon from '~icons/ri/store-2-line'
import PayoutIcon from '~icons/ri/bank-card-line'
import SettingsIcon from '~icons/ri/settings-3-line'
import ShelfIcon from '~icons/ri/inbox-unarchive-line'
import TradeIcon from '~icons/ri/exchange-cny-line'
import WalletIcon from '~icons/ri/wallet-3-line'
import { InvitationKind } from '@/api/invitations'
import { topManagerLevel } from '@/api/levels'
import { CentreBefore, pointsToShip, type SellingCentre } from '@/api/memberCentres'
import { OrderTab } from '@/api/orders'
import { HelpTopic } from '@/api/parcels'
import { BoughtTab, SoldTab, TradeSide } from '@/api/trades'
import { LedgerKind } from '@/api/wallet'
import { defaultMerchId } from '@/api/knownMerchants'
import {
  addressEntry,
  awaitFigures,
  inviteEntry,
  levelText,
  qqGroupLink,
  type CentreContent,
  type CentreEntry,
  type CentreLink,
} from '@/components/teams/centre/centre'
import { sellerButton } from '@/components/teams/centre/managerStep'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { memberLevels } from '@/rules/member'
import { wanText } from '@/rules/money'
import { session } from '@/utils/session'

/**
 * Every field is optional because the centre is also built without a reply, from the empty
 * default.
 */
type Figures = Partial<SellingCentre>

const invitation = InvitationKind.selling

const openProfile = () => openPage('pagesMember/member/index', { type: 1 })
const ledger = (type: LedgerKind) => () => openPage('pagesMember/recharge/index', { type })
/**
 * A missing `IsJoin` is sent as false, so the order list gets a definite value even from empty
 * figures.
 */
const openTrades = ({ IsJoin = false }: Figures, bsid: TradeSide, state: BoughtTab | SoldTab) =>
  openPage('pagesCell/orderlist/index', { bsid, is: IsJoin, state })

/**
 * Checks two conditions in turn before opening the tab. Who hasn't joined is offered the packages,
 * who has too few points is sent to the orders on sale, and only the rest reach the shipping tab.
 * Declining either question leaves the member on the centre.
 */
async function shipForPoints(figures: Figures) {
  const title = '温馨提示'
  if (!figures.IsJoin) {
    const text =
      '您还未加入消费商，请点击确定加入消费商，然后使用抢发货变现服务，带货积分可以变现啦，买完后进来抢购！'
    if (await ask(text, { title })) openPage('pagesNewShop/upgrade/list', { mid: defaultMerchId })
  } else if ((figures.Join_balance ?? 0) < pointsToShip) {
    // An absent balance counts as 0 and so ends here; a balance of exactly `pointsToShip` is
    // enough.
    const text = `您的带货积分小于${pointsToShip}个，不能抢发货，点击确定把卖方的订单兑换成带货积分！`
    if (await ask(text, { title })) openTrades(figures, TradeSide.sold, SoldTab.onSale)
  } else openTrades(figures, TradeSide.bought, BoughtTab.shipForPoints)
}

const bindReferrer: CentreLink = [
  '绑定带货推荐人',
  '绑定推荐人，打造带货达人团队！',
  () => openPage('pagesMember/member/setMsTuijian', { home: 1 }, 'replace'),
]

/**
 * These entries don't depend on the figures, so one list made at import serves each build of the
 * centre.
 */
const userEntries: CentreEntry[] = [
  addressEntry,
  ['带货帮助', HelpIcon, () => openPage('pagesKuaidi/help/help', { type: HelpTopic.selling })],
  ['充值提现', PayoutIcon, () => openPage('pagesMember/balance/index')],
  inviteEntry(invitation),
  ['系统设置', SettingsIcon, () => openPage('pagesMember/setting/setting')],
]

/**
 * Who has no shop gets the name at index 0. A shop whose level is 0, or has no name in the table,
 * gets the name of `topManagerLevel` instead, and an empty text is the last resort. The session is
 * read at each call, so the title follows the user of that moment.
 */
function rank() {
  const { IsShop, MemberLevel } = session.user
  return (
    (IsShop
      ? (MemberLevel && memberLevels[MemberLevel]) || memberLevels[topManagerLevel]
      : memberLevels[0]) ?? ''
  )
}

/** `standing` is the reply at the opening, which alone tells the level and the referrer. */
export function sellingCentre(figures: Figures = {}, standing?: Figures): CentreContent {
  // Gives a handler and opens nothing yet. The handler keeps the figures of this build, so the
  // content must be built again when newer figures arrive, or the list is opened with an old
  // `IsJoin`.
  const bought = (tab: BoughtTab) => () => openTrades(figures, TradeSide.bought, tab)
  const sold = (tab: SoldTab) => () => openTrades(figures, TradeSide.sold, tab)
  // True for a signed-in member until the opening reply is there. The reward then reads -- instead
  // of an amount, and a tap on 抢发货 waits. Without that wait, `shipForPoints` would take the
  // missing `IsJoin` for a member who hasn't joined and offer a package.
  const isPending = session.signedIn && !standing
  // The reply wins over the session, and a level of 0 in it counts, since only null or undefined
  // falls through.
  const grade = standing?.RecommendLevel ?? session.user.RecommendLevel
  // With a reply, the link needs both `IsMShop` and `AgentId` to be empty. Without one, a guest
  // gets the link and a signed-in member doesn't, so it can't appear and vanish again while the
  // reply is under way.
  const lacksReferrer = standing ? !standing.IsMShop && !standing.AgentId : !session.signedIn
  // The first section is false when the referrer is known, so whatever draws the sections has to
  // skip false ones. The counts beside the entries are passed on as they are, undefined until
  // figures come.
  return {
    level: levelText(standing, session.user.LevelName),
    grade,
    openProfile,
    merchantMode: CentreBefore.selling,
    secondButton: ['个人资料', openProfile],
    offer: {
      title: rank(),
      text: `今日补贴奖励：${isPending ? '--' : wanText(figures.ShareReward)} 元`,
      button: sellerButton(session.user, figures),
    },
    invitation,
    claimedText: '领取成功,请到个人中心查看',
    sections: [
      lacksReferrer && { links: [bindReferrer] },
      {
        title: '买方',
        bright: true,
        entries: [
          ['待支付', WalletIcon, bought(BoughtTab.due), figures.BUnPay],
          ['待上架', ShelfIcon, bought(BoughtTab.toConsign), figures.BSend],
          ['已完成', DoneIcon, bought(BoughtTab.finished), figures.BFinish],
          ['抢发货', FlashIcon, () => (isPending ? awaitFigures() : shipForPoints(figures)), figures.MsCount],
          [
            '商城订单',
            BagIcon,
            () => openPage('pagesOrder/index/index', { state: OrderTab.all }),
            figures.BShnum,
          ],
        ],
      },
      {
        title: '卖方',
        bright: true,
        entries: [
          ['出售中', OnSaleIcon, sold(SoldTab.onSale), figures.SSell],
          ['交易中', TradeIcon, sold(SoldTab.trading), figures.SJyzhong],
          ['已完成', DoneIcon, sold(SoldTab.finished), figures.SFinish],
        ],
      },
      {
        balances: [
          ['带货积分', figures.Join_balance, ledger(LedgerKind.sellingPoints)],
          ['消费金', figures.Frozen_balance, ledger(LedgerKind.funds)],
          ['我的余额', figures.Credit_balance, ledger(LedgerKind.wallet)],
        ],
      },
      {
        links: [
          qqGroupLink(() => figures.QqKey),
          ['带货团队', '管理您的带货团队', () => openPage('pagesCell/mine/myteam')],
        ],
      },
      { title: '用户中心', entries: userEntries },
    ],
  }
}
