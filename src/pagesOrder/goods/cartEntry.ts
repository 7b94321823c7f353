// Putting a goods into the cart from its page, and knowing how many pieces are there.
import { ref } from 'vue'
import { onShow } from '@/framework/page'
import type { GoodsDetail } from '@/rules/goodsRecords'
import { optionJson, type Option } from '@/rules/purchase'
import { isLost, postUrl, showNone, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

type CartReply = Reply & { CartInfo?: { CartInfoChild?: { GoodsId: number; Total: number }[] } }

/** The pieces of a goods in the cart; nothing without an answer. */
async function countInCart(Id: number): Promise<number | undefined> {
  const reply = await postUrl<CartReply>('ShopInfo/GetCartInfo', { UserId: session.user.Id })
  if (!reply?.Result) return undefined
  const lines = reply.CartInfo?.CartInfoChild ?? []
  return lines.reduce((sum, { GoodsId, Total }) => sum + (GoodsId === Id ? Total : 0), 0)
}

export function useCartEntry(detail: GoodsDetail) {
  const { goods } = detail
  /** Put there from this page: its main button leads to the cart from now on. */
  const isjiesuan = ref(false)

  // The user may come back from a cart that has changed.
  let left = false
  onShow(async () => {
    const count = left && detail.CartNum ? await countInCart(goods.Id) : undefined
    left = true
    if (count === undefined) return
    detail.CartNum = count
    isjiesuan.value &&= count > 0
  })

  async function putIntoCart(option: Option, Total: number) {
    const { Id: UserId, MemberLevel } = session.user
    const reply = await postUrl(
      'ShopInfo/UpdateCartInfo',
      {
        ...{ Type: 1, UserId, MemberLevel, Total, PUserId: 0, POrderSn: '' },
        ...{ GoodsId: goods.Id, MerchId: goods.MerchId, GoodsType: goods.GoodsType },
        ...{ OptionId: option.paramsId, OptionJson: optionJson(detail, option) },
        ...{ MarketPrice: option.ProductPrice, weight: option.weight, IsNewStore: goods.IsNew ? 1 : 0 },
        ...{ Selected: 1, SelectedAdd: 1, NewOptionJson: '', NewOptionId: '' },
      },
      { loading: '正在加入购物车' },
    )
    // After a lost answer only the cart itself tells whether the goods got there.
    const added = isLost(reply) ? (await countInCart(goods.Id)) === detail.CartNum + Total : reply.Result
    if (!added) return showNone(reply && (reply.Info || '没有加入购物车，请重试'))
    showNone('成功加入购物车')
    detail.CartNum += Total
    isjiesuan.value = true
  }

  return { isjiesuan, putIntoCart }
}
