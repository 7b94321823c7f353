// What the task pages show of a user, and the daily sign-in.
import { SchemeLevel } from '@/api/levels'
import { appSignIn, clockInsEachHalfDay, type RecentPayout } from '@/api/tasks'
import { PayoutChannel, PayoutStatus } from '@/api/withdrawals'
import type { User } from '../account/userRecords'
import { byId, round2, today, type Db } from '../core/db'
import { noResult, open, refuse, type Topic } from '../core/topic'
import { levelName, membershipEnd } from '../levels/levels'
import { levelsForSale, unused } from '../levels/managerLevels'
import { joinPackages } from '../levels/scheme'
import { managers } from '../teams/families'
import { directOf } from '../teams/teamFigures'
import { incomeOf } from '../wallet/earnings'
import { book } from '../wallet/ledger'
import { dayOf, halfDay, monthPointsOf } from './dayRecords'
import { firstInvitations } from './invitationRewards'
import { feedLog, jifennum } from './rewards'

/** The digit of the second mini program's task in `MiniLingquLog`. */
const secondProgramTask = '6'

const signInPoints = 1
/** So many invited members make the leader of an online-shop team. */
const teamSize = 2
const outsideChannels: number[] = [PayoutChannel.wechat, PayoutChannel.alipay, PayoutChannel.bank]

/** The direct members of the user's store-manager team. */
const invitedBy = (db: Db, user: User) => directOf(db, user, managers.inviterOf)
/**
 * BAgentId goes first; a user with 0 there falls back to AgentId.
 */
const tutorOf = (db: Db, user: User) => byId(db.users, user.BAgentId || user.AgentId)

/** The tutor's chat group, once the user is in it. */
function tutorGroup(db: Db, user: User): string {
  const tutor = tutorOf(db, user)
  // Both conditions are needed: a group of the tutor that the user has not entered gives an empty
  // id, as does a user without a tutor.
  const group = db.chatGroups.find(
    ({ owner, members }) => owner === tutor?.ImUid && members.includes(user.ImUid),
  )
  return group?._id ?? ''
}

/** All subsidies that wait to be claimed. */
const bonusPool = (db: Db) =>
  round2(db.users.reduce((sum, { balances }) => sum + balances.ShareReward + balances.SDevote_integral, 0))

/**
 * The figures that both task replies share. `db.meeting` is spread after the amounts, so a field
 * of the same name there would replace an amount.
 */
function common(db: Db, user: User) {
  const { SDevote_integral, ShareReward, Join_balance } = user.balances
  const amounts = { XDevote_integral: monthPointsOf(db, user), SDevote_integral, ShareReward, Join_balance }
  return { ...amounts, ...db.meeting, BossGroupId: tutorGroup(db, user) }
}

/**
 * The days of this month with an app sign-in, each followed by a comma, in the order of `db.days`.
 * The month is the first seven characters of the date, and `Number` drops the leading zero:
 * 2030-05-05 becomes "5,".
 */
function signLog(db: Db, { Id }: User): string {
  const month = today(db).slice(0, 7)
  return db.days
    .filter(
      ({ UserId, date, QiandaoLog }) =>
        UserId === Id && date.startsWith(month) && QiandaoLog.includes(appSignIn),
    )
    .map(({ date }) => `${Number(date.slice(-2))},`)
    .join('')
}

/**
 * Filtering comes before the cut, so up to ten paid withdrawals through outside channels are shown
 * even when others lie between them.
 */
const recentPayouts = (db: Db): RecentPayout[] =>
  db.withdrawals
    .filter(({ Status, Type }) => Status === PayoutStatus.paid && outsideChannels.includes(Type))
    .slice(-10)
    .map(({ userId, Type, Commission }) => {
      // A withdrawal whose user is not found stays in the list, with an empty avatar and the name
      // "**". Otherwise only the first character of the nickname is shown.
      const { Avatar = '', NickName = '' } = byId(db.users, userId) ?? {}
      return { Avatar, RealName: `${NickName.slice(0, 1)}**`, Type, Price: Commission }
    })

export const tasks: Topic = {
  endpoints: {
    'UserInfo/GetTaskInfo': (db, user) => {
      const day = dayOf(db, user)
      // Counted for the current half day alone, so IsRenwu can be true in one half and false again
      // in the next.
      const ReuwuNum = day.clockIns[halfDay(db)]
      // Looked up once for three fields below: XJoinNum counts those with a shop, DsIsBoss needs
      // two members, and FriendList shows them all.
      const invited = invitedBy(db, user)
      return noResult({
        ...common(db, user),
        SignLog: signLog(db, user),
        IsSign: day.QiandaoLog.includes(appSignIn),
        QiandaoLog: day.QiandaoLog,
        LingquLog: day.LingquLog,
        MiniLingquLog: day.MiniLingquLog,
        LingQuJiSiLiaoLog: feedLog(db, user),
        ReuwuNum,
        IsRenwu: ReuwuNum >= clockInsEachHalfDay,
        MiJihuo: day.MiJihuo,
        IsMiJihuo: day.MiJihuo >= clockInsEachHalfDay,
        IsAd: 0,
        IsMyFriend: day.IsMyFriend,
        jifennum,
        Islinqu: !!day.startUpSubsidyTaken,
        IsChuanye: !!day.consumptionSubsidyTaken,
        MiaoShaCredit: user.balances.MiaoShaCredit,
        Bonus_Pool: bonusPool(db),
        RecommendLevel: user.RecommendLevel,
        RecommendLevelNum: unused(db, user, 'checkIns'),
        MemberLevel: user.MemberLevel,
        MemberLevelInfo: [{ LevelName: levelName(0), OriginalPrice: 0 }, ...levelsForSale],
        AgentVipTime: membershipEnd(user),
        XJoinNum: invited.filter(({ IsShop }) => IsShop).length,
        DsIsBoss: invited.length >= teamSize,
        FriendList: invited.map(({ ImUid, Avatar }) => ({ ImUid, Avatar })),
        IsJoin: user.IsJoin,
        IsBoss: user.IsJoin && user.JoinLevel >= SchemeLevel.leader,
        JoinNum: db.users.filter(({ AgentId, IsJoin }) => IsJoin && AgentId === user.Id).length,
        // Somebody outside the scheme is offered its first package.
        JoinLevel: Math.max(user.JoinLevel, SchemeLevel.green),
        JoinLevelInfo: joinPackages,
        QOpenId: '',
        DUnionid: user.DUnionid,
        doudkurl: 'snssdk2329://microapp?start_page=pages/cps/index?butie=1&isad=1',
        douqdurl: 'snssdk2329://microapp?start_page=pages/cps/index?butie=1&isad=3',
        bgkuang: '',
        Isyunduo: true,
        Istone: true,
        IsSheJiaohongBao: day.MiniLingquLog.includes(secondProgramTask),
        TuiSong: null,
      })
    },

    'Public/UserInfo/GetYaoQing': open((db, signedIn) => {
      // An `open` endpoint also runs for somebody who is not signed in, so the user may be absent
      // and has to be checked here.
      const user = signedIn ?? refuse('请先登录')
      // Several names mean something else here than in GetTaskInfo. JoinNum counts the invited
      // store-manager members, there the scheme members whose AgentId is the user. IsBoss asks for
      // two invited members, which is DsIsBoss there, and IsJoin is about the shop or business
      // instead of the scheme.
      const JoinNum = invitedBy(db, user).length
      const tutor = tutorOf(db, user)
      // Kept in a variable because SDevote_integral is overwritten after the spread and needs both
      // original amounts. A balance of 20 with 13 points this month is sent as 7.
      const amounts = common(db, user)
      return noResult({
        ...amounts,
        // Here without the month's points, which the pages add to it. Below 0 once a grade was paid from these.
        SDevote_integral: round2(amounts.SDevote_integral - amounts.XDevote_integral),
        IsBusiness: !!user.ShopName,
        IsJoin: user.IsShop || user.IsBusiness,
        IsShop: user.IsShop,
        IsBoss: JoinNum >= teamSize,
        JoinNum,
        IsJinPin: user.IsJinPin,
        TShopName: user.ShopName,
        ShopLogo: user.ShopLogo,
        Describe: user.Describe,
        shopname: user.IsJinPin ? '精品小店' : user.IsShop ? '正式小店' : '实习小店',
        Workuserid: user.Workuserid,
        Workstatus: Number(!!user.Workuserid),
        ImUid: tutor?.ImUid ?? '',
        CAgentId: tutor?.Id ?? 0,
        YuGuPrice: incomeOf(db, user).unsettled,
        Credit_balance: user.balances.Credit_balance,
        Frozen_balance: user.balances.Frozen_balance,
        FDevote_integral: 0,
        YaoqinDeveotePrice: firstInvitations.SDevote_integral,
        YaoqinCreditPrice: 0,
        YaoqinRewardPrice: firstInvitations.ShareReward,
        TanMu: recentPayouts(db),
      })
    }),

    'UserInfo/UpdateUserSignInfo': (db, user) => {
      const day = dayOf(db, user)
      // The digit in the day's log is the only mark of a sign-in. It is checked first and added
      // before the point is booked, so a second call on the same day is refused without paying.
      if (day.QiandaoLog.includes(appSignIn)) refuse('今天已经签到')
      // Appended, since the same string also holds the digits of other sign-ins, which the slot
      // offers look for.
      day.QiandaoLog += appSignIn
      book(db, user, 'Join_balance', signInPoints, '每日签到')
    },
  },
}
