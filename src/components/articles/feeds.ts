// What differs between the article feeds and the drama feed.
import {
  anyCategory,
  ArticleFilter,
  ArticleKind,
  dramaKind,
  recommendedDramas,
  type ArticleCategory,
  type ContentKind,
  type PublishInfo,
} from '@/api/articles'
import type { Paged } from '@/api/reply'
import type { GradeWording } from '@/components/tasks/upgrade'
import { openPage } from '@/framework/navigation'
import { postUrl, type Reply, type Settled } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** An article, or a drama: that has only an `Article_Unique`. */
export type FeedRow = Partial<PublishInfo> & Pick<PublishInfo, 'Article_Title'>
export type FeedCategory = ArticleCategory & { TypeName?: string }
export interface FeedReply extends Reply, Partial<Paged> {
  PublishInfo?: FeedRow[] | null
  CategoryInfo?: FeedCategory[] | null
  MylishInfo?: FeedRow[] | null
}

/** A search names no category. */
export interface FeedQuery {
  category?: number
  Condition: string
}

export interface Feed {
  kind: ContentKind
  /** The strip, before and after the server has named its categories. */
  categories: (sent: FeedCategory[]) => FeedCategory[]
  /** A page of a category's list, and a page of the results of a search or of the category panel. */
  loadCategory: (category: number, PageIndex: number) => Promise<Settled<FeedReply>>
  loadResults: (query: FeedQuery, PageIndex: number) => Promise<Settled<FeedReply>>
  /** The read count of a result; the other lists show the `FinalReadnum`. */
  resultReads: 'Article_Readnum_v' | 'FinalReadnum'
  /** The `type` with which a result opens. */
  resultKind: ContentKind
  /** The day's two tasks open the gate, as membership does. */
  tasksUnlock: boolean
  /** Opens the feed anew, after an import. */
  reopen: () => void
  texts: Record<'item' | 'search' | 'importTitle', string> & Pick<GradeWording, 'paidFrom'>
}

export function articleFeed(kind: ArticleKind): Feed {
  const load = (
    Type: ArticleFilter,
    Id: number | '',
    Condition: string,
    CategoryId: number | '',
    PageIndex: number,
  ) =>
    postUrl('ArticleInfo/GetPublishInfo', {
      TypeOne: kind,
      Type,
      Id,
      PageIndex,
      PageSize: 10,
      Condition,
      CategoryId,
    })
  const filterOf = (category: number) => {
    if (category === ArticleFilter.special) return category
    return category > 0 ? ArticleFilter.category : ArticleFilter.all
  }
  return {
    kind,
    categories: (sent) => [{ Id: anyCategory, Category_Name: '全部' }, ...sent],
    loadCategory: (category, PageIndex) =>
      load(filterOf(category), category || '', '', session.user.CompanyId, PageIndex),
    loadResults: ({ category = anyCategory, Condition }, PageIndex) =>
      load(filterOf(category), category || '', Condition, '', PageIndex),
    resultReads: 'Article_Readnum_v',
    resultKind: ArticleKind.news,
    tasksUnlock: kind === ArticleKind.study,
    reopen: () => openPage('pagesNewDetail/index/index', { type: kind, idx: 1 }),
    texts: {
      item: '文章',
      search: kind === ArticleKind.news ? '输入引流文章名称' : '输入学习文章名称',
      importTitle: '输入公众号链接',
      paidFrom: '工资',
    },
  }
}

const loadDramas = ({ category = anyCategory, Condition }: FeedQuery, PageIndex: number) =>
  postUrl('ArticleInfo/GetPubmoviesInfo', {
    UserId: session.user.Id,
    PageIndex,
    PageSize: 20,
    Condition,
    CategoryId: String(category),
  })

export const dramaFeed: Feed = {
  kind: dramaKind,
  categories: (sent) => (sent.length ? sent : [{ Id: recommendedDramas, Category_Name: '推荐' }]),
  loadCategory: (category, PageIndex) => loadDramas({ category, Condition: '' }, PageIndex),
  loadResults: loadDramas,
  resultReads: 'FinalReadnum',
  resultKind: dramaKind,
  tasksUnlock: true,
  reopen: () => openPage('pagesLive/cpsmovies/cpsmovies'),
  texts: { item: '短剧', search: '输入短剧名称', importTitle: '输入公众号短剧链接', paidFrom: '收益' },
}
