// Putting a goods into the cart from its page, and knowing how many pieces are there.
import { ref } from 'vue'
import { onShow } from '@/framework/page'
import { CartChange, type CartLine } from '@/api/checkout'
import type { GoodsDetail } from '@/api/goods'
import { optionJson, type Option } from '@/rules/purchase'
import { answerOf, postUrl, submit } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/**
 * Asks for the cart of the current user anew on every call, both when the page is shown again and
 * when an unclear add has to be settled.
 */
const readCart = async () => answerOf(await postUrl('ShopInfo/GetCartInfo', { UserId: session.user.Id }))

/**
 * Adds up all cart lines of the goods, whatever their option: lines of 2 and 3 pieces give 5, and
 * no line gives 0.
 */
const piecesOf = (Id: number, lines: CartLine[]) =>
  lines.reduce((sum, { GoodsId, Total }) => sum + (GoodsId === Id ? Total : 0), 0)

export function useCartEntry(detail: GoodsDetail) {
  const { goods } = detail
  /** Added from this page: the sheet's main button now leads to the cart. */
  const isInCart = ref(false)

  // The user may come back from a cart that has changed.
  let left = false
  onShow(async () => {
    // The first showing only sets `left`; later ones ask for the cart, unless the known count is
    // 0.
    const cart = left && detail.CartNum ? await readCart() : undefined
    left = true
    // Without a cart the old count and flag stay; an answered cart without lines counts as 0
    // instead.
    if (!cart) return
    detail.CartNum = piecesOf(goods.Id, cart.CartInfo?.CartInfoChild ?? [])
    // This can only clear the flag, so pieces that were in the cart earlier don't turn the main
    // button into a way there.
    isInCart.value &&= detail.CartNum > 0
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
        tested: true,
        // Tells from the cart whether the add took effect: with 2 pieces known and 3 added, only a
        // total of 5 means yes. An unreadable cart gives `undefined`, neither yes nor no. The
        // comparison needs `CartNum` still without the new pieces, so it is raised only after
        // `submit`.
        recover: async () => {
          const lines = (await readCart())?.CartInfo?.CartInfoChild
          return lines ? piecesOf(goods.Id, lines) === detail.CartNum + Total : undefined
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
