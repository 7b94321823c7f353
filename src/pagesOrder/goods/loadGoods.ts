// What the server says about a goods and its viewer.
import { readRecord } from '@/framework/page'
import {
  readList,
  type GoodsDetail,
  type RecommendedGoods,
  type ShopGoods,
  type ShopGoodsChild,
  type ShopGoodsSpec,
} from '@/rules/goodsRecords'
import { logVisit } from '@/flows/logVisit'
import { joinDiscount } from '@/rules/price'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'
import type { Asked } from './asked'

interface GoodsReply extends Reply {
  ShopGoods?: ShopGoods
  ShopGoodsChild: ShopGoodsChild
  ShopGoodsSpec?: ShopGoodsSpec[]
  ShopRecommend?: RecommendedGoods[]
  IsJoin: boolean
  JoinLevel: number
  isFollow: boolean
  CanBuy: number
  CartNum: number
}

/** The goods, or why there is none. */
export async function loadGoods({ Id, ...asked }: Asked): Promise<GoodsDetail | string> {
  const ask = { ShareId: asked.shareid, Id }
  const reply = await (session.signedIn
    ? postUrl<GoodsReply>('ShopInfo/GetShopGoodsDetails', { UserId: session.user.Id, ...ask })
    : postUrl<GoodsReply>('Public/ShopInfo/GetShareShopGoodsDetails', ask))
  if (!reply?.ShopGoods) return reply ? reply.Info || '商品不存在或已删除' : '网络不给力，商品没有加载出来'
  return {
    ...asked,
    goods: reply.ShopGoods,
    child: reply.ShopGoodsChild,
    specs: reply.ShopGoodsSpec ?? [],
    recommended: reply.ShopRecommend ?? [],
    isFollow: !!reply.isFollow,
    CanBuy: reply.CanBuy || 0,
    CartNum: reply.CartNum || 0,
    IsJoin: !!reply.IsJoin,
    JoinLevel: reply.JoinLevel || 0,
    IsLvse: false,
    LvseNum: 0,
    JoinPrice: 0,
  }
}

interface SchemeReply extends Reply {
  JoinLevelInfo?: { Level: number; Commission1: number; Commission2: number }[]
  IsJoin: boolean
  JoinLevel: number
  LvseNum: number
  IsLvse: boolean
}

/** The viewer's place in the scheme of the goods' merchant. */
async function loadScheme(detail: GoodsDetail) {
  const { MerchId, JoinLevel } = detail.goods
  const reply = await postUrl<SchemeReply>('ShopInfo/GetJoinShopCategory', {
    MerchId,
    UserId: session.user.Id,
  })
  if (!reply?.Result) return
  detail.IsJoin = reply.IsJoin
  detail.JoinLevel = reply.JoinLevel
  detail.IsLvse = reply.IsLvse
  detail.LvseNum = reply.LvseNum
  detail.JoinPrice = reply.IsJoin ? joinDiscount(reply.JoinLevelInfo ?? [], JoinLevel) : 0
}

/** The detail pictures; stray white space in the text doesn't belong to their addresses. */
export function detailPictures(Content: string | undefined): string[] {
  const text = (Content ?? '').replace(/\s/g, '')
  return readList<string>(readRecord<{ content?: string }>(text)?.content)
}

/** What a signed-in viewer's visit brings about once the goods is shown; who comes back isn't counted `again`. */
export async function startVisit(detail: GoodsDetail, again: boolean) {
  const { goods, shareid: ShareId } = detail
  const { Id } = session.user
  if (!Id) return
  if (!again && ShareId && ShareId !== Id) void logVisit({ Type: 6, ShareId, Id: goods.Id })
  if (goods.IsJoin) await loadScheme(detail)
}
