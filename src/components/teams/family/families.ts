// The three teams, side by side: store managers (电商), brand partners (柚商) and sellers (带货).
import RankingIcon from '~icons/ri/trophy-line'
import {
  BrandList,
  ListRelation,
  ManagerList,
  Ranking,
  SellingList,
  type Myteam,
  type TeamList,
} from '@/api/teamLists'
import { openPage } from '@/framework/navigation'
import { levelName } from '@/rules/member'
import { amountText } from '@/rules/money'
import { config } from '@/utils/config'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { brandPalette } from '../brandPalette'
import { call, chatOr, copyWechat, groupTile, growthBanner, subsidyBalances } from './actions'
import type { Family } from './family'
import { identityOf, people, relationText, reportedRelation, yuan, type MemberLine } from './member'

/** Also in another member's team, "direct" means invited by the viewer. */
const invitedByViewer = ({ BAgentId }: Myteam) => BAgentId === session.user.Id

/**
 * A missing count reads 0人. The label is a parameter because the manager list calls the same
 * figure 邀请人数.
 */
const direct = ({ zhituinum }: Myteam, label = '直推人数'): MemberLine => [label, people(zhituinum)]
/**
 * Returned as an array for spreading after a team's own lines; the sellers have `sellerLines`
 * instead.
 */
const incomes = ({ sevenprice, AllPrice }: Myteam): MemberLine[] => [
  ['今日收益', yuan(sevenprice)],
  ['累计收益', yuan(AllPrice)],
]

/**
 * The only team here with `guardsTeams`, so `mayOpenTeams` depends on `IsAdmin` for it and is true
 * for the other two. It sets no palette and so keeps the theme red.
 */
export const managerTeam: Family = {
  folder: 'pagesMember',
  plainOnIos: true,
  guardsTeams: true,
  isDirect: invitedByViewer,
  contact: chatOr(copyWechat),
  overview: {
    summary: 'StoreInfo/GetShopMyteamInfo',
    statistics: 'StoreInfo/GetShopTeamtongjiInfo',
    active: 'StoreInfo/GetShopJoinTeamHuoyueInfo',
    rules: {
      title: '邀请规则',
      text: `通过邀请注册即可成为柚栈实习员工，邀请2个新的实习员工，即可成为柚栈老板

团队建立规则:
1、邀请2个新用户，升级成电商团长
2、老板每月补贴满13元，可领取消费补贴收益
3、每月补贴不满13元，无消费补贴收益

注意：APP卸载/账号未登录超过6个月所有赠送的消费/创业补贴将自动清零。请转告您的伙伴!`,
    },
    teamTile: '我的团队',
    lastTile: groupTile,
    counters: [
      ['我的直推', 'SurplusParentCount', ManagerList.direct],
      ['开店粉丝', 'TempParentCount', ManagerList.managers],
      ['电商粉丝', 'DianParentCount', ManagerList.onlineBuyers],
      ['快递粉丝', 'KuaiParentCount', ManagerList.parcelSenders],
      ['实体粉丝', 'ShiParentCount', ManagerList.storeCustomers],
    ],
    balances: subsidyBalances,
    statisticsTexts: ['电商用户统计', '成为团长人数', '加入人数'],
    // It ignores the summary, so this team has a banner whatever its size, whereas `growthBanner`
    // may return none.
    banner: () => ({
      label: '电商系统课程',
      picture: config.AcademyBanner,
      open: () => openPage('pagesMember/news/list', { condition: '电商系统' }),
    }),
    activeTitle: '活跃电商团队',
    // A boss is described by the Vip number, for example 电商团长(Vip.3) for a `RecommendLevel` of 3.
    // `identityOf` would put `LevelName` in the brackets, so it isn't used here.
    lines: (member) => [
      direct(member),
      ['电商身份', member.IsBoss ? `电商团长(Vip.${member.RecommendLevel})` : levelName(member, '实习店长')],
      ...incomes(member),
    ],
  },
  list: {
    path: 'StoreInfo/GetShopNoteamInfo',
    kinds: ManagerList,
    titles: {
      [ManagerList.team]: '我的团队',
      [ManagerList.all]: '我的团队',
      [ManagerList.bosses]: '老板总数',
      [ManagerList.direct]: '我的直推',
      [ManagerList.managers]: '开店粉丝',
      [ManagerList.parcelSenders]: '快递粉丝',
      [ManagerList.storeCustomers]: '实体粉丝',
      [ManagerList.onlineBuyers]: '电商粉丝',
      [ManagerList.partnerBuyers]: 'CPS员工',
    },
    // The kind isn't needed, since the same five counters stand above each list and switch it in
    // place. Field names don't keep their meaning between endpoints: `SurplusParentCount` is 开店粉丝
    // here but 我的直推 in the overview. Check label and field against the reply of this `path`.
    counters: () => [
      ['开店粉丝', 'SurplusParentCount', ManagerList.managers],
      ['电商粉丝', 'DianParentCount', ManagerList.onlineBuyers],
      ['快递粉丝', 'KuaiParentCount', ManagerList.parcelSenders],
      ['实体粉丝', 'ShiParentCount', ManagerList.storeCustomers],
      ['CPS粉丝', 'AllParentCount', ManagerList.partnerBuyers],
    ],
    switchesInPlace: true,
    // Without an `agent` title, a member who has `IsJoin` but not `IsBoss` is shown by level name.
    lines: (member) => [
      direct(member, '邀请人数'),
      ['电商身份', identityOf(member, { boss: '电商团长' })],
      ...incomes(member),
    ],
  },
  detail: {
    path: 'StoreInfo/GetShopMydetailInfo',
    counters: [
      ['电商总数', 'AllParentCount', ManagerList.all],
      ['团队长', 'JoineParentCount', ManagerList.bosses],
      ['直推人数', 'SurplusParentCount', ManagerList.direct],
      ['电商粉丝', 'TempParentCount', ManagerList.managers],
    ],
    // Goes by the `AgentId` of the reply and ignores the row that the detail was opened from,
    // unlike `reportedRelation`.
    relation: (_info, { AgentId }) => relationText(AgentId === session.user.Id),
    // The detail is partial, so each value must cope with a missing field; `people` turns it into
    // 0人. For 消费补贴, `MiaoShaCredit` steps in only when `SDevote_integral` is null or undefined: a
    // subsidy of 0 stays 0 and doesn't fall through.
    lines: (detail) => [
      ['邀请人数', people(detail.SurplusParentCount)],
      ['电商身份', identityOf(detail, { boss: '团队长', agent: '代理' })],
      ['电商粉丝', people(detail.TempParentCount)],
      ['累计收益', yuan(detail.AllPrice)],
      ['当日收益', yuan(detail.DayPrice)],
      ['本月收益', yuan(detail.benyuenprice)],
      ['消费补贴', amountText(detail.SDevote_integral ?? detail.MiaoShaCredit)],
      ['创业补贴', amountText(detail.ShareReward)],
    ],
  },
}

const brandTitles = { boss: '老板', agent: '代理' }

/** The kinds that the two counters of the list open, by the kind on show. */
function brandKindsAfter(kind: TeamList): [partners: BrandList, agents: BrandList] {
  // From the whole team, the counters lead to all bosses and all agents.
  if (kind === BrandList.team || kind === BrandList.all) return [BrandList.bosses, BrandList.agents]
  // Among bosses or direct members, the second counter opens the direct list instead of the
  // agents.
  if (kind === BrandList.bosses || kind === BrandList.direct) return [BrandList.bosses, BrandList.direct]
  // What remains, such as `agents`, leads to `agentsBosses` and `agents`, so going back and forth
  // between these two stays within the pair.
  return [BrandList.agentsBosses, BrandList.agents]
}

/**
 * Without `switchesInPlace`, a counter of this team's list opens a new list in place of the old
 * one. The contact falls back to a phone call, where the managers' team copies the WeChat number.
 */
export const brandTeam: Family = {
  folder: 'pagesNewShop',
  palette: brandPalette,
  isDirect: invitedByViewer,
  contact: chatOr(call),
  overview: {
    summary: 'StoreInfo/GetYozMyteamInfo',
    statistics: 'StoreInfo/GetYozTeamtongjiInfo',
    active: 'StoreInfo/GetJoinTeamHuoyueInfo',
    rules: {
      title: '柚商邀请规则',
      text: `通过zazo被邀请消费1次成为柚商代理，销售2次升级为合伙人

团队建立规则:
1、消费1单，成为柚商代理
2、销售2单，自动升级成柚商合伙人`,
    },
    teamTile: '团队管理',
    lastTile: groupTile,
    counters: [
      ['柚商总数', 'AllParentCount', BrandList.all],
      ['柚商合伙人', 'JoineParentCount', BrandList.bosses],
      ['直推人数', 'SurplusParentCount', BrandList.direct],
      ['柚商代理', 'TempParentCount', BrandList.agents],
    ],
    balances: subsidyBalances,
    statisticsTexts: ['柚商用户统计', '成为老板人数', '加入人数'],
    banner: growthBanner,
    activeTitle: '活跃消费商',
    // `IsBoss` wins over `IsJoin`: someone with both is 老板. An agent whose `LevelName` is 绿色套餐
    // reads 代理(绿色套餐), and a member with neither flag gets the plain level name.
    lines: (member) => [direct(member), ['柚商身份', identityOf(member, brandTitles)], ...incomes(member)],
  },
  list: {
    path: 'StoreInfo/GetYozNoteamInfo',
    kinds: BrandList,
    titles: {
      [BrandList.team]: '我的团队',
      [BrandList.all]: '我的团队',
      [BrandList.bosses]: '老板总数',
      [BrandList.direct]: '直推总数',
      [BrandList.agents]: '员工总数',
      [BrandList.agentsBosses]: '老板总数',
    },
    // Labels and fields stay the same for each kind; only the targets move. On the `bosses` list,
    // a tap on 柚商代理 opens `BrandList.direct`.
    counters(kind) {
      const [partners, agents] = brandKindsAfter(kind)
      return [
        ['柚商合伙人', 'AllParentCount', partners],
        ['柚商代理', 'SurplusParentCount', agents],
      ]
    },
    // The list has titles of its own: a boss is 合伙人 here, but 老板 in the overview and the detail,
    // which share `brandTitles`.
    lines: (member) => [
      direct(member),
      ['柚商身份', identityOf(member, { boss: '合伙人', agent: '柚商代理' })],
      ...incomes(member),
    ],
  },
  detail: {
    path: 'StoreInfo/GetYozMydetailInfo',
    counters: [
      ['柚商总数', 'AllParentCount', BrandList.all],
      ['柚商团长', 'JoineParentCount', BrandList.bosses],
      ['直推人数', 'SurplusParentCount', BrandList.direct],
      ['柚商员工', 'TempParentCount', BrandList.agents],
    ],
    relation: reportedRelation,
    // Incomes go through `yuan` and end in 元, while the two subsidies are bare amounts. 消费补贴 has
    // no second field to fall back on, as it has in the managers' detail.
    lines: (detail) => [
      ['直推人数', people(detail.SurplusParentCount)],
      ['柚商身份', identityOf(detail, brandTitles)],
      ['柚商员工', people(detail.TempParentCount)],
      ['累计收益', yuan(detail.AllPrice)],
      ['当日收益', yuan(detail.DayPrice)],
      ['本月收益', yuan(detail.benyuenprice)],
      ['消费补贴', amountText(detail.SDevote_integral)],
      ['创业补贴', amountText(detail.ShareReward)],
    ],
  },
}

/**
 * Shared by the overview and the list, so a change shows in both. Sellers are described by level
 * alone, without a title for leaders.
 */
const sellerLines = (member: Myteam): MemberLine[] => [
  direct(member),
  ['会员级别', levelName(member)],
  ['累计收益', yuan(member.AllPrice)],
  ['7日内收益', yuan(member.sevenprice)],
]

/**
 * The chat isn't offered here: the contact is the phone call even for a member with an `ImUid`.
 * There are no invitation rules either, and `rules` is optional for that reason.
 */
export const sellingTeam: Family = {
  folder: 'pagesCell',
  // Relies on the relation that the server puts in the row, where the other two teams compare
  // `BAgentId` with the viewer's Id.
  isDirect: ({ AgentLevel }) => AgentLevel === ListRelation.direct,
  contact: call,
  overview: {
    summary: 'StoreInfo/GetMyteamInfo',
    statistics: 'StoreInfo/GetTeamtongjiInfo',
    active: 'StoreInfo/GetTeamHuoyueInfo',
    teamTile: '团队管理',
    lastTile: ['带货排行', RankingIcon, () => openPage('pagesCell/mine/ranking', { type: Ranking.month })],
    counters: [
      ['总队友', 'AllParentCount', SellingList.all],
      ['有效队友', 'JoineParentCount', SellingList.activated],
      ['直推队友', 'SurplusParentCount', SellingList.direct],
      ['间推队友', 'TempParentCount', SellingList.indirect],
    ],
    balances: [
      ['我的消费金', 'Frozen_balance', () => openPage('pagesMember/balance/fecharge')],
      ['我的余额', 'Credit_balance', () => openPage('pagesMember/balance/recharge')],
      ['开票金额', 'AllCellPrice', () => showNone('平台近期上线，敬请关注')],
    ],
    statisticsTexts: ['团队用户统计', '信息完善人数', '激活人数'],
    banner: growthBanner,
    activeTitle: '活跃会员',
    lines: sellerLines,
  },
  list: {
    path: 'StoreInfo/GetNoteamInfo',
    kinds: SellingList,
    titles: {
      [SellingList.team]: '我的团队',
      [SellingList.all]: '总队友',
      [SellingList.activated]: '有效队友',
      [SellingList.direct]: '直推队友',
      [SellingList.indirect]: '间推队友',
    },
    // With no kind given, `counterFigures` adds no tap, so these two are for reading only; the
    // overview's counters do open lists. The counters of the detail below work the same way.
    counters: () => [
      ['总队友', 'AllParentCount'],
      ['直推队友', 'SurplusParentCount'],
    ],
    lines: sellerLines,
  },
  detail: {
    path: 'StoreInfo/GetMydetailInfo',
    counters: [
      ['注册人数', 'AllParentCount'],
      ['直推人数', 'SurplusParentCount'],
      ['激活人数', 'JoineParentCount'],
    ],
    relation: reportedRelation,
    showsMobile: true,
    // `TempParentCount` is the number of indirect members for this team, as in its overview,
    // whereas the brand team's detail shows it as 柚商员工.
    lines: (detail) => [
      ['直推人数', people(detail.SurplusParentCount)],
      ['会员级别', levelName(detail)],
      ['间推人数', people(detail.TempParentCount)],
      ['累计收益', yuan(detail.AllPrice)],
      ['当日收益', yuan(detail.DayPrice)],
      ['7日内收益', yuan(detail.sevenprice)],
      ['本月收益', yuan(detail.benyuenprice)],
      ['上月收益', yuan(detail.shangyueprice)],
      ['秒杀积分', amountText(detail.MiaoShaCredit)],
      ['补贴奖励', amountText(detail.ShareReward)],
    ],
  },
}
