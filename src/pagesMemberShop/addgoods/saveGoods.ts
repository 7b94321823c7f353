// Sends a goods. A new one is never created twice, even when the answer to its save was lost.
import { GoodsTab, type GoodsSave } from '@/api/goodsEditing'
import { useSendOnce } from '@/components/base/sendOnce'
import { postUrl, rowsOf } from '@/utils/httpClient'
import { session } from '@/utils/session'

const tabs = [GoodsTab.onSale, GoodsTab.soldOut, GoodsTab.offSale, GoodsTab.inReview]

/** The goods with this title and picture, which is a fresh upload. A list without entries may come as none. */
async function findGoods({ ShopGoods: { Title, Thumb } }: GoodsSave, before?: number[]) {
  const search = { Condition: String(Title).trim(), PageSize: 20, PageIndex: 1, MerchId: session.user.Id }
  const replies = await Promise.all(
    tabs.map((Type) => postUrl('BShopInfo/GetGoodsListInfo', { ...search, Type })),
  )
  const lists = replies.map((reply) => rowsOf(reply, ({ Data }) => Data?.GoodsListInfo))
  if (lists.includes(undefined)) return undefined
  const found = lists
    .flatMap((list) => list ?? [])
    .filter((goods) => goods.Thumb === Thumb)
    .map(({ Id }) => Id)
  const isOpen = before?.length === found.length && lists.includes(null)
  return isOpen ? null : found
}

/** `Id` 0: a new goods. The returned function has a result once it is saved; a failure shows its toast. */
export function useGoodsSaver(Id: number) {
  const once = useSendOnce({
    verb: '保存',
    loading: '正在保存',
    refused: '保存失败，请重试',
    edited: Id,
    records: findGoods,
  })
  return (write: (Id: number) => GoodsSave) =>
    once.send(write(0), (made = 0) => postUrl('BShopInfo/UpdateShopGoods', write(made)))
}
