// The article reader's rules: what its link names, its HTML, and what it shows of a member's contact.
import type { UserInfo } from '@/api/account'
import { ArticleKind, type VisitUserInfo } from '@/api/articles'
import { topGrade } from '@/api/tasks'
import { knownCode } from '@/framework/codes'
import { maskedMobile } from '@/rules/member'
import { referrerId } from '@/rules/inviteCode'

type Keys = Partial<Record<'newsid' | 'type' | 'shareid' | 'scene', string>>

/** `scene` is "article_sharer_kind" and replaces the other keys. `sharer` is 0 when the link names none. */
export function readArticleLink({ newsid = '', type, shareid, scene }: Keys, appReferrer: number) {
  if (!scene) {
    const sharer = referrerId(shareid)
    return {
      newsid,
      kind: knownCode(ArticleKind, type, ArticleKind.school),
      sharer,
      referrer: shareid ? sharer : appReferrer,
    }
  }
  const [id = '', by, named] = scene.split('_')
  const kind = named ? knownCode(ArticleKind, named, ArticleKind.school) : ArticleKind.news
  return { newsid: id, kind, sharer: referrerId(by), referrer: referrerId(by) }
}

/** Imported pages load their pictures lazily and link away: the pictures show at once, the links do nothing. */
export function cleanArticle(html: string): string {
  const body = /<body[^>]*>(.+?)<\/body>/is.exec(html)?.[1] ?? html
  return body.replace(/<[a-z][^>]*>/gi, (tag) =>
    tag
      .replace(/\sdata-src=/gi, ' src=')
      .replace(/\shref=/gi, ' data-href=')
      .replace(/([\s;"'])width:\s*(?:auto|[\d.]+px)\s*!important;?/g, '$1')
      .replace(/;width:\s*[\d.]+px;/g, ';width: 100%;'),
  )
}

export type Channel = 'phone' | 'wechat'

const forLife = '访客咨询功能一次开通，终身免费！'

/** The texts of a contact dialog, and the real contact (empty when there is none). `unlocked`: by the day's tasks. */
export function contactOf(
  channel: Channel,
  card: Partial<VisitUserInfo>,
  kind: ArticleKind,
  unlocked: boolean,
) {
  const [mobile, weiXin] = [card.Mobile ?? '', card.WeiXin ?? '']
  const open = unlocked || !!card.IsVip
  const locked = (hint: string) => (kind === ArticleKind.news ? forLife : `开通初级店长后，访客可直接${hint}`)
  if (channel === 'phone') {
    return {
      value: mobile,
      text: (open ? mobile : maskedMobile(mobile)) || '暂未登记手机号',
      hint: open ? '点击拨打电话进行线上咨询' : locked('呼叫您'),
      action: open ? '拨打电话' : '去开通初级店长',
    }
  }
  const masked = weiXin ? `${weiXin.slice(0, 3)}****` : maskedMobile(mobile)
  return {
    value: weiXin || mobile,
    text: (open ? weiXin || mobile : masked) || '暂未登记微信号',
    hint: card.IsVip ? '点击复制微信添加好友进行咨询' : locked('添加您微信'),
    action: open ? '复制微信' : '去开通初级店长',
  }
}

const leastLevel: Record<Channel, number> = { phone: 1, wechat: 3 }

/** Whether the reader's own levels let them call or copy. */
export const mayContact = (channel: Channel, reader: Pick<UserInfo, 'RecommendLevel' | 'MemberLevel'>) =>
  reader.RecommendLevel === topGrade && reader.MemberLevel >= leastLevel[channel]
