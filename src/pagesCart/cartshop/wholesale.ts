// Which goods of the cart come from the wholesale marketplace: its lines don't tell, but these bring a higher subsidy.
import { reactive } from 'vue'
import type { Flag } from '@/api/goods'
import { answerOf, postUrl } from '@/utils/httpClient'
import type { CheckoutLine } from '@/rules/purchase'

/** By the goods' `Id`. One that couldn't be read is missing, and asked for again. */
const known = reactive(new Map<number, Flag>())
const underWay = new Set<number>()

async function lookUp(Id: number) {
  if (known.has(Id) || underWay.has(Id)) return
  underWay.add(Id)
  const reply = await postUrl('Public/ShopInfo/GetShareShopGoodsDetails', { ShareId: 0, Id })
  underWay.delete(Id)
  const goods = answerOf(reply)?.ShopGoods
  if (goods?.Id) known.set(Id, goods.IsAliGoods)
}

export function lookUpWholesale(lines: CheckoutLine[]) {
  for (const { GoodsId } of lines) void lookUp(GoodsId)
}

export const withWholesale = <Line extends CheckoutLine>(line: Line): Line => ({
  ...line,
  IsAliGoods: known.get(line.GoodsId),
})

/** Marks all of the chosen lines or none: an order brings its whole subsidy, or the plain one. */
export const markWholesale = <Line extends CheckoutLine & { Selected: Flag }>(lines: Line[]): Line[] =>
  lines.every(({ Selected, GoodsId }) => !Selected || known.has(GoodsId)) ? lines.map(withWholesale) : lines
