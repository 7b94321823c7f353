// One article with the sharer's card. The endpoints of all three kinds find an article of any kind.
import { platformReferrer } from '@/api/account'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number } from '../core/fields'
import { noResult, open, type Sent, type Topic } from '../core/topic'
import { levelName } from '../levels/levels'
import { feedOf, listed } from './articleRecords'

const relatedCount = 4

/**
 * Empty parts are dropped before joining, so the dot stands only between a shop name and a level
 * name, never at an end.
 */
function memberCard({ Avatar, NickName, RealName, Mobile, WeiXin, ImUid, MemberLevel, ShopName }: User) {
  const Position = [ShopName, levelName(MemberLevel)].filter(Boolean).join(' · ')
  return { Avatar, NickName, RealName, Mobile, WeiXin, ImUid, Position, IsVip: MemberLevel > 0 }
}

/**
 * Serves signed-in and anonymous readers alike, which is why user may be undefined.
 */
function read(db: Db, user: User | undefined, request: Sent<'Public/ArticleInfo/GetNewsArticleInfo'>) {
  const article = byId(db.articles, number(request.Id))
  // A missing article gets an answer of the same shape with nulls, and nothing is counted.
  if (!article) return noResult({ ArticleInfo: null, VisitUserInfo: null, NewArticleInfo: null })
  article.Readnum++
  const { Id, Type, Article_Title, Resp_Img, Article_Content, Mp3_Content = '', level = 0 } = article
  // Without a user the comparison is with undefined, so the article shows as not followed.
  const IsFollowArticle = db.favourites.some(
    (kept) => kept.UserId === user?.Id && kept.kind === 'article' && kept.Id === Id,
  )
  // The card falls back from the sharer to the reader and then to the platform's referrer, who
  // must be in db.users for anonymous reading without a sharer.
  const sharer = byId(db.users, number(request.ShareId)) ?? user ?? byId(db.users, platformReferrer)!
  // Suggestions are of the same kind as the article, without the article itself and without those
  // that have an Article_Unique.
  const related = feedOf(db, Type).filter((other) => other !== article && !other.Article_Unique)
  return noResult({
    ArticleInfo: {
      Article_Title,
      Resp_Img,
      Article_Content,
      Mp3_Content,
      IsFollowArticle,
      Article_Visit_Commission_Level: level,
    },
    VisitUserInfo: memberCard(sharer),
    NewArticleInfo: related.slice(0, relatedCount).map(listed),
  })
}

export const reading: Topic = {
  endpoints: {
    'Public/ArticleInfo/GetNewsArticleInfo': open(read),
    'Public/ArticleInfo/GetStudyArticleInfo': open(read),
    'Public/ArticleInfo/GetBusinessSchoolArticleInfo': open(read),
  },
}
