// What the server says about a goods and its viewer.
import { markRaw } from 'vue'
import { VisitKind } from '@/api/articles'
import { readList, readRecord } from '@/rules/json'
import type { GoodsDetail } from '@/api/goods'
import { logVisit } from '@/components/articles/logVisit'
import { ruleOnPage } from '@/rules/goods/goodsOffer'
import { joinDiscount } from '@/rules/purchase'
import { answerOf, postUrl, problemText } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { Asked } from './asked'

/** The goods, or the error text to show. */
export async function loadGoods({ Id, ...asked }: Asked): Promise<GoodsDetail | string> {
  const ask = { ShareId: asked.shareid, Id }
  const reply = await (session.signedIn
    ? postUrl('ShopInfo/GetShopGoodsDetails', { UserId: session.user.Id, ...ask })
    : postUrl('Public/ShopInfo/GetShareShopGoodsDetails', ask))
  const answer = answerOf(reply)
  // Without an `Id` the server has sent nothing but defaults.
  if (!answer?.ShopGoods?.Id || !answer.ShopGoodsChild) return problemText(reply, '商品不存在或已删除')
  return {
    ...asked,
    // Read a thousand times while the page is drawn, and never changed.
    goods: markRaw(answer.ShopGoods),
    child: markRaw(answer.ShopGoodsChild),
    specs: answer.ShopGoodsSpec ?? [],
    recommended: answer.ShopRecommend ?? [],
    isFollow: !!answer.isFollow,
    CanBuy: answer.CanBuy || 0,
    CartNum: answer.CartNum || 0,
    IsJoin: !!answer.IsJoin,
    JoinLevel: answer.JoinLevel || 0,
    IsLvse: false,
    LvseNum: 0,
    JoinPrice: 0,
    freight: ruleOnPage({ goods: answer.ShopGoods, child: answer.ShopGoodsChild }),
    region: regionIn(session.user),
  }
}

/** The viewer's standing in the scheme of the goods' merchant. */
async function loadScheme(detail: GoodsDetail) {
  const { MerchId, JoinLevel } = detail.goods
  const answer = answerOf(await postUrl('ShopInfo/GetJoinShopCategory', { MerchId, UserId: session.user.Id }))
  // The merchant of a package has levels: without any, a "no" may be a default.
  if (!answer?.IsJoin && !answer?.JoinLevelInfo?.length) return
  detail.IsJoin = answer.IsJoin ?? detail.IsJoin
  detail.JoinLevel = answer.JoinLevel ?? detail.JoinLevel
  detail.IsLvse = !!answer.IsLvse
  detail.LvseNum = answer.LvseNum ?? 0
  detail.JoinPrice = answer.IsJoin ? joinDiscount(answer.JoinLevelInfo ?? [], JoinLevel) : 0
}

const regionIn = ({ Province, City, Area }: Record<'Province' | 'City' | 'Area', string>) => ({
  province: Province,
  city: City,
  town: Area,
})

/** The rule by which the checkout will charge the freight, and the address that it will propose. */
export async function loadFreight(detail: GoodsDetail) {
  const asked = { UserId: session.user.Id, IdList: detail.goods.Id, BuyNumList: 1, OptionIdList: '' }
  const answer = answerOf(await postUrl('ShopInfo/GetFirmOrderInfo', asked))
  detail.freight = answer?.FirmOrderInfo?.[0] ?? detail.freight
  if (answer?.AddressListInfo && !detail.isRegionPicked) detail.region = regionIn(answer.AddressListInfo)
}

/** The detail pictures; stray white space in the text doesn't belong to their URLs. */
export function detailPictures(Content: string | undefined): string[] {
  const text = (Content ?? '').replace(/\s/g, '')
  return readList<string>(readRecord<{ content?: string }>(text)?.content)
}

/** For a signed-in viewer: logs a referred visit (not `again` after a reload), loads freight and scheme. */
export async function startGoodsVisit(detail: GoodsDetail, again: boolean) {
  const { goods, shareid: ShareId } = detail
  const { Id } = session.user
  if (!Id) return
  if (!again && ShareId && ShareId !== Id) void logVisit({ Type: VisitKind.goods, ShareId, Id: goods.Id })
  await Promise.all([loadFreight(detail), goods.IsJoin && loadScheme(detail)])
}
