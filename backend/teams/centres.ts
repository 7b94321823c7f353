// A member's own standing: the two member centres, the tutor, the rankings and the performance log.
import { CentreCall } from '@/api/memberCentres'
import { Ranking } from '@/api/teamLists'
import { LedgerKind } from '@/api/wallet'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, page, type Topic } from '../core/topic'
import { joinLevelAt, joinPackages } from '../levels/scheme'
import { boughtBy } from '../orders/orders'
import { boughtByTeam } from '../orders/teamOrders'
import { countByState } from '../orders/orderViews'
import { homeZones, isMember, tradeProfits, zonesOf } from '../selling/standing'
import { tradeCounts } from '../selling/tradeLists'
import { mayClaimSubsidy } from '../tasks/dayRecords'
import { todaysPart } from '../tasks/subsidies'
import { sumOf } from '../wallet/payoutRecords'
import { brand, leadsScheme, managers } from './families'
import { directOf, incomesOf } from './teamFigures'

/**
 * Both member centres start from these figures and spread them first, so a field they set later
 * with the same name wins.
 */
function figuresOf(db: Db, user: User) {
  const { Credit_balance, Join_balance, Frozen_balance, ShareReward } = user.balances
  const IsJihuo = mayClaimSubsidy(db, user)
  return { Credit_balance, Join_balance, Frozen_balance, ShareReward, IsJihuo, IsBoss: leadsScheme(user) }
}

/**
 * The level depends on the MerchId of the request, not just on the user; a level without a package
 * gives an empty name.
 */
const packageOf = (db: Db, user: User, MerchId: unknown) =>
  joinPackages.find(({ Level }) => Level === joinLevelAt(db, user, number(MerchId)))?.LevelName ?? ''

const invited = (db: Db, user: User) => directOf(db, user, managers.inviterOf).length
const invitedAgents = (db: Db, user: User) =>
  directOf(db, user, brand.inviterOf).filter(({ IsJoin }) => IsJoin).length

/**
 * Maps the requested ranking to the figure it sorts by. A type without an entry gives everybody 0,
 * which ends in an empty list and not in an error.
 */
const rankedBy: Partial<Record<number, (db: Db, user: User) => number>> = {
  [Ranking.managers]: invited,
  [Ranking.brand]: invitedAgents,
  [Ranking.month]: (db, user) => incomesOf(db, user).benyuenprice,
  [Ranking.total]: (db, user) => incomesOf(db, user).AllPrice,
  [Ranking.selling]: (db, user) => sumOf(tradeProfits(db, user), ({ amount }) => amount),
}

export const centres: Topic = {
  endpoints: {
    // Its order counts are those of the team's order list, which its shortcuts open.
    'ShopInfo/GetMiniMembercenter': (db, user, { MerchId }) => {
      // Exchange is taken out of the counts because the reply calls it MsCount; the other counts
      // keep their names.
      const { Exchange, ...counts } = countByState(boughtByTeam(db, user))
      return {
        ...figuresOf(db, user),
        ...counts,
        MsCount: Exchange,
        SDevote_integral: user.balances.SDevote_integral,
        IsJoin: user.IsJoin,
        MemberLevel: user.MemberLevel,
        LevelName: packageOf(db, user, MerchId),
      }
    },

    'StoreInfo/GetCellMembercenter': (db, user, { EType, MerchId }) => {
      const { UnPay, UnSend, UnReceived } = countByState(boughtBy(db, user))
      const figures = {
        ...figuresOf(db, user),
        ShareReward: todaysPart(db, user),
        ...tradeCounts(db, user),
        BShnum: UnPay + UnSend + UnReceived,
        IsJoin: isMember(db, user),
        QqKey: homeZones(db, user).QqKey,
      }
      // The further fields go out only with the opening call; other calls get the figures alone.
      // ShareReward in these is what can be claimed today, not the whole balance: 188.88 at grade
      // 2 shows as 20, and as 0 after the claim.
      if (number(EType) !== CentreCall.opening) return figures
      return {
        ...figures,
        RecommendLevel: user.RecommendLevel,
        IsMShop: !!zonesOf(db, user.Id),
        AgentId: user.sellingAgent,
        LevelName: packageOf(db, user, MerchId),
      }
    },

    'UserInfo/GetTuanDuiInfo': (db, user) => {
      const { MeetId, Meetinglink } = db.meeting
      // Put together before the tutor is looked up, because a user without one still gets these
      // fields, with BAgentInfo null.
      const own = { MeetId, Meetinglink, ZhiTuiNum: invited(db, user), JoinZNum: invitedAgents(db, user) }
      const tutor = byId(db.users, managers.inviterOf(user))
      if (!tutor) return { ...own, BAgentInfo: null }
      // The fields are picked one by one, as spreading `tutor` would send the whole user record,
      // its payPassword included.
      const { Avatar, NickName, MemberLevel, JoinLevel, ImUid, WeiXin, Mobile } = tutor
      return { ...own, BAgentInfo: { Avatar, NickName, MemberLevel, JoinLevel, ImUid, WeiXin, Mobile } }
    },

    'UserInfo/GetCoinRankInfo': (db, _user, request) => {
      const figureOf = rankedBy[number(request.Type)]
      // Places are numbered after sorting and before paging, so the second page continues the
      // count of the first. Figures of 5, 0, 9 and 5 become 9, 5, 5 with places 1, 2, 3: the 0
      // drops out, and equal figures keep the order of `db.users` but get different places.
      const ranked = db.users
        .filter(({ IsAdmin, IsBlack }) => !IsAdmin && !IsBlack)
        .map((user) => {
          const { Avatar, RealName, NickName } = user
          return { Avatar, RealName, NickName, Credit_integral: figureOf?.(db, user) ?? 0 }
        })
        .filter(({ Credit_integral }) => Credit_integral > 0)
        .sort((a, b) => b.Credit_integral - a.Credit_integral)
        .map((place, index) => ({ ...place, RowNumber: index + 1 }))
      const { rows, TotalPage } = page(ranked, request)
      return { TotalPage, CoinRankInfo: rows }
    },

    'StoreInfo/GetKaoHeLogInfo': (db, user, request) => {
      const entries = db.ledger.filter(
        ({ UserId, Type }) => UserId === user.Id && Type === LedgerKind.vouchers,
      )
      // `reverse` works in place, which is harmless to the ledger because `filter` has made a new
      // array. It must come before paging, so that the first page holds the entries from the
      // ledger's end.
      const { rows, TotalPage } = page(entries.reverse(), request)
      return noResult({
        TotalPage,
        MyKaoheLog: rows.map(({ Title, CreateTime, Money, FinallyMoney }) => ({
          Title,
          CreateTime,
          Money,
          FinallyMoney,
        })),
      })
    },
  },
}
