// Sends a goods. A new one is never created twice, even when the answer to its save was lost.
import { GoodsTab, type GoodsSave } from '@/api/goodsEditing'
import { confirmed, isLost, networkLost, postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/** The Id of the goods with this picture; 0 when there is none, `undefined` when the server can't be asked. */
async function findCreated({ Title, Thumb }: GoodsSave['ShopGoods']): Promise<number | undefined> {
  const search = { Condition: String(Title).trim(), PageSize: 20, PageIndex: 1, MerchId: session.user.Id }
  const tabs = [GoodsTab.onSale, GoodsTab.soldOut, GoodsTab.offSale, GoodsTab.inReview]
  const replies = await Promise.all(
    tabs.map((Type) => postUrl('BShopInfo/GetGoodsListInfo', { ...search, Type })),
  )
  const listed = replies.flatMap((reply) => reply?.Data?.GoodsListInfo ?? [])
  return listed.find((goods) => goods.Thumb === Thumb)?.Id ?? (replies.some(isLost) ? undefined : 0)
}

/** `Id` 0: a new goods. The returned function resolves with true once it is saved; a failure shows its toast. */
export function goodsSaver(Id: number) {
  let unanswered: GoodsSave['ShopGoods'] | undefined

  return async (write: (Id: number) => GoodsSave): Promise<boolean> => {
    if (unanswered) {
      const created = await findCreated(unanswered)
      if (created === undefined) {
        showNone(networkLost)
        return false
      }
      // What was typed since the lost answer is saved as a change of that goods.
      Id = created
    }
    const save = write(Id)
    const reply = await postUrl('BShopInfo/UpdateShopGoods', save, { loading: '正在保存', quiet: true })
    unanswered = isLost(reply) && !Id ? save.ShopGoods : undefined
    const recover = async () => !!unanswered && !!(await findCreated(unanswered))
    return !!(await confirmed(reply, { refused: '保存失败，请重试', recover }))
  }
}
