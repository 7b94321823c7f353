// Lists of articles and dramas, the import of a WeChat article, and deletion.
import {
  ArticleFilter,
  ArticleKind,
  dramaKind,
  NoticeCategory,
  recommendedDramas,
  type ContentKind,
} from '@/api/articles'
import { add, byId, timeNow } from '../core/db'
import { number, text, type Fields } from '../core/fields'
import { page, refuse, type Topic } from '../core/topic'
import { picture } from '../host/pictures'
import { byUnique, feedCategories, feedOf, listed, newestFirst, type Article } from './articleRecords'
import { agreements } from './content'

/**
 * Serves the article and drama feeds, takes in WeChat links and deletes articles. The list
 * endpoints choose articles through feedOf or a category filter, then hand them to pageOf, which
 * filters by title before paging so that TotalPage counts matches alone. An import stores an
 * article under a kind and category that feedOf accepts, which is how it turns up in those lists.
 * Deletion replaces the db.articles array.
 */
function pageOf(articles: Article[], request: Fields) {
  const found = articles.filter(({ Article_Title }) => Article_Title.includes(text(request.Condition)))
  const { rows, TotalPage } = page(found, request)
  return { PublishInfo: rows.map(listed), TotalPage }
}

const categoriesOf = (kind: number) =>
  feedCategories[kind]?.map(([Id, name]) => ({ Id, Category_Name: name, TypeName: name })) ?? null

const articleHosts = ['https://mp.weixin.qq.com', import.meta.env.VITE_WECHAT_ARTICLE_HOST]

/** The id in "<article host>/s/<id>"; `undefined` for any other link. */
function uniqueOf(link: string) {
  const [, host, unique] = /^(.+?)\/s\/([\w-]{1,64})(?:[?#]|$)/.exec(link) ?? []
  return host && articleHosts.includes(host) ? unique : undefined
}

export const feeds: Topic = {
  endpoints: {
    'ArticleInfo/GetPublishInfo': (db, _user, request) => {
      const [kind, Id] = [number(request.TypeOne), number(request.Id)]
      if (Id === NoticeCategory.contracts) {
        // Object.entries gives the keys as strings, with whole numbers in ascending order, hence
        // the conversion back to a number.
        const all = Object.entries(agreements).map(([key, Article_Title]) => ({
          Id: Number(key),
          Article_Title,
        }))
        const { rows, TotalPage } = page(all, request)
        return { PublishInfo: rows, TotalPage }
      }
      // The category filter ignores the kind, so it also reaches notices, which feedOf leaves out.
      // Both ways sort a filtered copy, and the stored order stays as it is.
      const articles =
        number(request.Type) === ArticleFilter.category
          ? db.articles.filter(({ CategoryId }) => CategoryId === Id).sort(newestFirst)
          : feedOf(db, kind)
      return { ...pageOf(articles, request), CategoryInfo: categoriesOf(kind) }
    },

    'ArticleInfo/GetCardNewsStudyInfo': (db, _user, request) =>
      pageOf(feedOf(db, ArticleKind.study), request),

    'ArticleInfo/GetPubmoviesInfo': (db, user, request) => {
      const category = number(request.CategoryId)
      // A missing category and the recommended one both mean all dramas, while 48 gives that
      // category alone.
      const all = !category || category === recommendedDramas
      const dramas = feedOf(db, dramaKind).filter(({ CategoryId }) => all || CategoryId === category)
      const watched = db.watchedDramas.filter(({ UserId }) => UserId === user.Id)
      // Watched entries stay when an article is deleted; the flatMap drops those whose article is
      // gone.
      return {
        ...pageOf(dramas, request),
        CategoryInfo: categoriesOf(dramaKind),
        MylishInfo: watched.flatMap(({ Id }) => byId(db.articles, Id) ?? []).map(listed),
      }
    },

    // The page is not fetched, so the article is named after who added it.
    'WeChatWeb/ParseWeChatArticle': (db, user, request) => {
      const kinds: ContentKind[] = [...Object.values(ArticleKind), dramaKind]
      const Type = kinds.find((kind) => kind === number(request.Type)) ?? refuse('不支持的文章类型')
      // Relies on feedCategories having a non-empty entry for each accepted kind, so a new kind
      // needs its categories there first.
      const categories = feedCategories[Type]!
      const Article_Unique =
        uniqueOf(text(request.Url)) ?? refuse('请粘贴 https://mp.weixin.qq.com/s/ 开头的公众号链接')
      if (byUnique(db, Article_Unique)) refuse('该内容已经发布过了')
      // An unknown category falls back to the kind's first one; otherwise feedOf would never list
      // the article.
      const [CategoryId, name] =
        categories.find(([Id]) => Id === number(request.CategoryId)) ?? categories[0]!
      add(db.articles, {
        Type,
        CategoryId,
        UserId: user.Id,
        Article_Unique,
        Article_Title: `${user.NickName}推荐的${Type === dramaKind ? '短剧' : '公众号文章'}`,
        Article_Content: '<p>本文转自微信公众号，版权归原作者所有。</p>',
        Resp_Img: picture('goods', name),
        Readnum: 0,
        CreateTime: timeNow(db),
      })
      return { Info: '发布成功' }
    },

    'ArticleInfo/DeleteArticleListInfo': (db, user, request) => {
      if (!user.IsAdmin) refuse('只有管理员可以删除内容')
      // Article_Unique takes precedence, and IdList counts when that name is empty or unknown.
      const article = byUnique(db, text(request.Article_Unique)) ?? byId(db.articles, number(request.IdList))
      if (!article) refuse('内容已经删除')
      db.articles = db.articles.filter((other) => other !== article)
    },
  },
}
