// What can be done with a goods besides buying it: collect, share, ask the shop.
import { ProfileItem } from '@/api/account'
import { FollowAction } from '@/api/favourites'
import { saveProfile } from '@/components/account/profile'
import { pickRegion } from '@/components/dialogs'
import { shareAt } from '@/components/links/share'
import { ask } from '@/framework/ask'
import { openPage, signInFirst } from '@/framework/navigation'
import { noMultipleClicks } from '@/framework/page'
import { homeRoute } from '@/framework/routes'
import { visitPage } from '@/components/links/miniProgram'
import { openappkefu } from '@/components/links/openappkefu'
import type { GoodsDetail } from '@/api/goods'
import { chatMissing } from '@/phone/chat'
import { config } from '@/utils/config'
import { confirmed, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** True for a signed-in user; a visitor is redirected, or pointed to the mini program after a shared card. */
export function mayAct({ from }: GoodsDetail, redirect = signInFirst) {
  if (session.signedIn) return true
  if (from === 'friend') showNone('点击右下角前往小程序')
  else redirect()
  return false
}

const follow = ({ Id: GoodsId }: { Id: number }, Type: FollowAction) =>
  postUrl('UserInfo/FollowArticleGoodsInfo', {
    Type,
    UserId: session.user.Id,
    GoodsId,
    OpenId: '',
    Mobile: '',
    Price: '',
  })

/** Logs a share that has already happened, so a failure shows no toast. */
export const noteShare = (goods: { Id: number }) => follow(goods, FollowAction.shareGoods)

export const collectGoods = noMultipleClicks(async (detail: GoodsDetail) => {
  if (!mayAct(detail, () => openPage(homeRoute))) return
  const action = detail.isFollow ? FollowAction.uncollectGoods : FollowAction.collectGoods
  if (await confirmed(await follow(detail.goods, action))) detail.isFollow = !detail.isFollow
})

export const sharegoods = noMultipleClicks(async (detail: GoodsDetail) => {
  const { goods, ism } = detail
  if (goods.IsJoin && !detail.IsJoin) {
    const join = await ask('您还未成为消费商，请点击立即购买，该商品非消费商不支持分享！！', {
      title: '温馨提示',
    })
    return join && openPage('pagesNewShop/index/index')
  }
  const { Id: id, Title: title, Thumb: image } = goods
  const query = { id, ism, shareid: session.user.Id || undefined }
  if (!(await shareAt('card', { route: 'pagesOrder/goods/goods', query, title, image }))) return
  if (!session.signedIn || (await noteShare(goods))?.Result) showNone('分享成功')
})

/** Counts the freight to another region, which the user's profile keeps. */
export async function changeRegion(detail: GoodsDetail) {
  const chosen = await pickRegion(detail.region)
  if (!chosen) return
  detail.region = chosen
  detail.isRegionPicked = true
  if (session.signedIn) await saveProfile(ProfileItem.region, { ...chosen, address: '' })
}

/** The share builder loads the goods by itself. */
export function goShare(detail: GoodsDetail) {
  if (mayAct(detail)) openPage('pagesOrder/goods/sharegoods', { id: detail.goods.Id })
}

/** The shop's customer service, through the first channel that it has. */
export async function selectkefu(detail: GoodsDetail) {
  if (!mayAct(detail)) return
  const { ImId, open_kfurl, open_userid, ...goods } = detail.goods
  if (ImId && !chatMissing) openPage('pagesChat/chat/index', { user_id: ImId, info: JSON.stringify(goods) })
  else if (open_kfurl) await openappkefu(config.KefuCorpId, open_kfurl)
  else if (open_userid) await visitPage('pagesMember/addweixin/addweixin', { url: open_userid, own: '1' })
  else await openappkefu(config.KefuCorpId, config.KefuUrl)
}
