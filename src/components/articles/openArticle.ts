// Ways into the readers, and on to the upgrade page.
import type { ContentKind, PublishInfo } from '@/api/articles'
import { UpgradeFace } from '@/api/levels'
import { openPage } from '@/framework/navigation'

/** The platform's own articles open in the article reader, all others in the WeChat reader. */
export function openArticle(
  {
    Id,
    IsContent,
    Article_Unique,
  }: Partial<Pick<PublishInfo, 'Id' | 'IsContent'>> & { Article_Unique?: string | null },
  type: ContentKind,
) {
  if (IsContent) openPage('pagesMember/news/index', { newsid: Id, type })
  else openPage('pagesMemberShop/wechat/wechat', { unique: Article_Unique, type })
}

export const openManagerOffer = () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop })
export const openSchemeOffer = () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.scheme })
