// What the radar's two pages share: the counters, and the way to what a visitor looked at.
import { ref, shallowRef } from 'vue'
import { VisitKind, type HumanBankListInfo, type RadarCounts } from '@/api/articles'
import { ParcelTab } from '@/api/parcels'
import { openArticle } from '@/components/articles/openArticle'
import { openPage } from '@/framework/navigation'
import { answerOf, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** A team's counter shows above this size on the hub, and from this size on in the visitor list. */
export const smallTeam = 3

/** `tested`: only a reply with a true `Result` counts. */
export function useRadarCounts(tested: boolean) {
  const counts = shallowRef<Partial<RadarCounts>>({})
  const failed = ref(false)
  async function reload() {
    const request = { UserId: session.user.Id }
    const found = answerOf(await postUrl('ArticleInfo/GetWebHumanBankInfo', request, { tested }))
    failed.value = !found
    if (found) counts.value = found
  }
  return { counts, failed, reload }
}

/** Other kinds than these have no page. */
export function openVisited({ ArticleType, ArticleId, Article_Unique, IsContent }: HumanBankListInfo) {
  if (ArticleType === VisitKind.parcelPage) openPage('pagesKuaidi/index/index', { type: ParcelTab.pickup })
  else if (ArticleType === VisitKind.goods) openPage('pagesOrder/goods/goods', { id: ArticleId })
  else if (ArticleType === VisitKind.downloadPage) showNone('给用户发消息咨询下载APP好没有')
  else if (ArticleType < VisitKind.parcelPage)
    openArticle({ Id: ArticleId, Article_Unique, IsContent }, ArticleType)
}
