// The visitor radar: who opened what the user shared, worked out from the visit log.
import { ArticleKind, RadarList, VisitKind, type HumanBankListInfo } from '@/api/articles'
import type { User } from '../account/userRecords'
import { add, byId, timeNow, timeText, today, type Db } from '../core/db'
import { number, text } from '../core/fields'
import { page, refuse, type Topic } from '../core/topic'
import { managers } from '../teams/families'
import { directOf } from '../teams/teamFigures'
import { feedOf, newestFirst } from './articleRecords'
import type { Visit } from './visitRecords'
import { cardOf } from './visits'

/**
 * Kinds of page that have no article or goods behind them. In visitorRow a title from here wins
 * over the card's title.
 */
const pageTitles: Record<number, string> = {
  [VisitKind.parcelPage]: '橙运快递寄件',
  [VisitKind.downloadPage]: '下载柚栈APP',
}

/**
 * The defaults let a visit keep its row when its visitor is not among the users. Title and link
 * fields are filled in the same way, so a deleted article still shows up in the list.
 */
function visitorRow(db: Db, { UserId, Type, contentId, CreateTime }: Visit): HumanBankListInfo {
  const { Avatar = '', NickName = '', RealName = '', Mobile = '', ImUid = '' } = byId(db.users, UserId) ?? {}
  // contentId is an article's Id only for kinds up to importedArticle. For another kind the same
  // number could match an unrelated article.
  const article = Type <= VisitKind.importedArticle ? byId(db.articles, contentId) : undefined
  return {
    UserId,
    Avatar,
    NickName,
    RealName,
    Mobile,
    ImUid,
    CreateTime,
    Article_Title: pageTitles[Type] ?? cardOf(db, Type, contentId)?.Article_Title ?? '内容已删除',
    VisitCount: 0,
    ArticleType: Type,
    ArticleId: contentId,
    Article_Unique: article?.Article_Unique ?? '',
    IsContent: !article?.Article_Unique,
  }
}

/** One row for each visitor and page, the latest visit first. */
function visitorsOf(db: Db, sharer: User): HumanBankListInfo[] {
  // Visits are walked newest first, so each row keeps the time of its latest visit and the Map's
  // insertion order becomes the order of the list. The filter makes a new array, so the sort
  // leaves db.visits as it is.
  const rows = new Map<string, HumanBankListInfo>()
  for (const visit of db.visits.filter(({ ShareId }) => ShareId === sharer.Id).sort(newestFirst)) {
    // The kind belongs to the key because an article and a goods can have the same number.
    const key = [visit.UserId, visit.Type, visit.contentId].join()
    const row = rows.get(key)
    // A single visit leaves VisitCount at 0. The second makes it (0 || 1) + 1 = 2, the third 3.
    if (row) row.VisitCount = (row.VisitCount || 1) + 1
    else rows.set(key, visitorRow(db, visit))
  }
  return [...rows.values()]
}

/**
 * A row carries its latest visit, so it counts for today even when the visitor first came on an
 * earlier day.
 */
const ofToday = (db: Db, rows: HumanBankListInfo[]) =>
  rows.filter(({ CreateTime }) => CreateTime.startsWith(today(db)))

const teamOf = (db: Db, user: User) => directOf(db, user, managers.inviterOf)

/** Visits of the last days to what two store managers and the buyer shared. */
function startVisits(db: Db) {
  const visitors = [101, 107, 105, 102, 106, 25, 900]
  // Up to nine pages: six articles taken at every fourth place, one goods, the download page and
  // one imported article.
  const pages = [
    ...db.articles
      .filter((_, index) => index % 4 === 0)
      .slice(0, 6)
      .map(({ Type, Id }) => ({ Type, contentId: Id })),
    { Type: VisitKind.goods, contentId: 47 },
    { Type: VisitKind.downloadPage, contentId: 0 },
    ...feedOf(db, VisitKind.importedArticle)
      .slice(0, 1)
      .map(({ Type, Id }) => ({ Type, contentId: Id })),
  ]
  const hour = 3_600_000
  for (const [ShareId, count] of [
    [123, 26],
    [104, 5],
    [101, 4],
  ] as const) {
    // Nobody visits their own share: 101 is left with six visitors, while 123 and 104 have all
    // seven.
    const others = visitors.filter((Id) => Id !== ShareId)
    for (let n = 0; n < count; n++) {
      // Both lists are walked in step and start again at their ends. With seven visitors and nine
      // pages a pair would come back only after 63 steps, so the 26 visits for 123 all differ.
      const visit = { ShareId, UserId: others[n % others.length]!, ...pages[n % pages.length]! }
      // The age grows with the square of n: about 14 minutes for n = 1, 23 hours for n = 10 and
      // almost six days for n = 25.
      const time = db.now() - n * n * 0.23 * hour
      add(db.visits, { ...visit, CreateTime: timeText(time) })
      // Every fourth visit, from n = 1 on, gets an earlier one to the same page, so that its row
      // shows a count of two.
      if (n % 4 === 1) add(db.visits, { ...visit, CreateTime: timeText(time - 30 * hour) })
    }
  }
}

export const radar: Topic = {
  start: startVisits,
  endpoints: {
    'ArticleInfo/GetWebHumanBankInfo': (db, user) => {
      // The counts are of rows, so one visitor who opened three pages counts three times, and
      // repeated visits to one page count once.
      const visitors = visitorsOf(db, user)
      // The user is left out even if their own AgentId points to themselves. TrainCount is the
      // part of this circle that has joined.
      const circle = db.users.filter((other) => other !== user && other.AgentId === user.Id)
      return {
        TodayLookCount: ofToday(db, visitors).length,
        LookMeCount: visitors.length,
        TeamCount: teamOf(db, user).length,
        TrainCount: circle.filter(({ IsJoin }) => IsJoin).length,
        FormalCount: circle.length,
        ConsultationCount: 0,
      }
    },

    'ArticleInfo/GetHumanBankListInfo': (db, user, request) => {
      const Type = number(request.Type)
      // One matching name is enough. An empty condition keeps each row that has a name at all.
      const isNamed = ({ NickName, RealName }: Pick<HumanBankListInfo, 'NickName' | 'RealName'>) =>
        [NickName, RealName].some((name) => name?.includes(text(request.Condition)))
      if (Type === RadarList.team) {
        // Names are filtered before the page is cut, so TotalPage counts only the matches.
        const { rows, TotalPage } = page(teamOf(db, user).filter(isNamed), request)
        const TeamUserInfo = rows.map(({ Avatar, NickName, RealName, createTime }) => ({
          Avatar,
          NickName,
          RealName,
          CreateTime: createTime,
        }))
        return { TeamUserInfo, TotalPage }
      }
      const visitors = visitorsOf(db, user).filter(isNamed)
      // Any Type other than team or today gives the whole visitor list.
      const { rows, TotalPage } = page(Type === RadarList.today ? ofToday(db, visitors) : visitors, request)
      return { HumanBankListInfo: rows, TotalPage }
    },
  },
  backstage: [
    {
      group: '其他用户',
      title: '阅读分享的文章',
      cases: (db) =>
        db.users
          .filter(({ lastSignIn }) => lastSignIn)
          .map(({ Id, NickName }) => ({ id: Id, about: `${NickName}的分享` })),
      // Writes straight to the visit log, so neither the read count nor the watched dramas change.
      // The visitor is the last user in the table who is neither the sharer nor marked IsBlack.
      run(db, id) {
        const ShareId = Number(id)
        const visitor =
          db.users.findLast(({ Id, IsBlack }) => Id !== ShareId && !IsBlack) ?? refuse('没有其他用户')
        const { Id, Type } = feedOf(db, ArticleKind.news)[0] ?? refuse('没有文章')
        add(db.visits, { UserId: visitor.Id, ShareId, Type, contentId: Id, CreateTime: timeNow(db) })
      },
    },
  ],
}
