// Putting a goods into the cart from its page, and knowing how many pieces are there.
import { ref } from 'vue'
import { onShow } from '@/framework/page'
import { CartChange } from '@/api/checkout'
import type { GoodsDetail } from '@/api/goods'
import { optionJson, type Option } from '@/rules/purchase'
import { postUrl, rowsOf, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** The pieces of a goods in the cart; `undefined` when the cart fails to load. */
async function countInCart(Id: number): Promise<number | undefined> {
  const reply = await postUrl('ShopInfo/GetCartInfo', { UserId: session.user.Id })
  const lines = rowsOf(reply, ({ CartInfo }) => CartInfo?.CartInfoChild)
  return lines?.reduce((sum, { GoodsId, Total }) => sum + (GoodsId === Id ? Total : 0), 0)
}

export function useCartEntry(detail: GoodsDetail) {
  const { goods } = detail
  /** Added from this page: the sheet's main button now leads to the cart. */
  const isInCart = ref(false)

  // The user may come back from a cart that has changed.
  let left = false
  onShow(async () => {
    const count = left && detail.CartNum ? await countInCart(goods.Id) : undefined
    left = true
    if (count === undefined) return
    detail.CartNum = count
    isInCart.value &&= count > 0
  })

  async function putIntoCart(option: Option, Total: number) {
    const { Id: UserId, MemberLevel } = session.user
    const added = await submit(
      'ShopInfo/UpdateCartInfo',
      {
        Type: CartChange.add,
        UserId,
        MemberLevel,
        Total,
        PUserId: 0,
        POrderSn: '',
        GoodsId: goods.Id,
        MerchId: goods.MerchId,
        GoodsType: goods.GoodsType,
        OptionId: option.paramsId,
        OptionJson: optionJson(detail, option),
        MarketPrice: option.ProductPrice,
        weight: option.weight,
        IsNewStore: goods.IsNew ? 1 : 0,
        Selected: 1,
        SelectedAdd: 1,
        NewOptionJson: '',
        NewOptionId: '',
      },
      {
        loading: '正在加入购物车',
        recover: async () => {
          const count = await countInCart(goods.Id)
          return count === undefined ? undefined : count === detail.CartNum + Total
        },
      },
    )
    if (!added) return
    showNone('成功加入购物车')
    detail.CartNum += Total
    isInCart.value = true
  }

  return { isInCart, putIntoCart }
}
