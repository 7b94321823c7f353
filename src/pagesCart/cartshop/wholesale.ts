// Which goods of the cart come from the wholesale marketplace: its lines don't tell, but these bring a higher subsidy.
import type { Flag } from '@/api/goods'
import { answerOf, postUrl } from '@/utils/httpClient'
import type { CheckoutLine } from '@/rules/purchase'

const known = new Map<number, Flag>()

async function lookUp(Id: number) {
  const reply = await postUrl('Public/ShopInfo/GetShareShopGoodsDetails', { ShareId: 0, Id })
  const goods = answerOf(reply)?.ShopGoods
  if (goods?.Id) known.set(Id, goods.IsAliGoods)
}

/** Marks all of the lines or none: an order brings its whole subsidy, or the plain one. */
export async function markWholesale(lines: CheckoutLine[]) {
  const ids = new Set(lines.map(({ GoodsId }) => GoodsId))
  await Promise.all([...ids].filter((Id) => !known.has(Id)).map(lookUp))
  if ([...ids].every((Id) => known.has(Id)))
    for (const line of lines) line.IsAliGoods = known.get(line.GoodsId)
}
