// Why a listing cannot be grabbed, as far as the last list reply tells. The server decides again.
import { mostPickedUp, type ZoneListCounts } from '@/api/sellingZones'

interface LimitReached {
  toast: string
  notice: [title: string, content: string]
  /** The unpaid orders open. */
  toOrders: boolean
}

/** The last order of a cycle is picked up, not sold again. */
export const isPickUpNext = ({ allxgnum, allbuynum }: Pick<ZoneListCounts, 'allxgnum' | 'allbuynum'>) =>
  allbuynum + 1 === allxgnum

export function limitReached(
  { xgnum, buynum, allxgnum, allbuynum }: Omit<ZoneListCounts, 'AllTotal' | 'yuyue' | 'QqKey'>,
  pieces: number,
): LimitReached | undefined {
  if (buynum >= xgnum) {
    const toast = `本场限购满${xgnum}件，请去支付`
    return { toast, notice: [toast, `本场采购数量已经满${xgnum}件，请点击去支付`], toOrders: true }
  }
  if (isPickUpNext({ allxgnum, allbuynum }) && pieces > mostPickedUp) {
    const title = `第${allxgnum}单为提货单`
    const advice = `请选择不超过${mostPickedUp}件的商品，已下的订单请先支付`
    return { toast: `${title}，${advice}`, notice: [title, advice], toOrders: false }
  }
  if (allbuynum < allxgnum) return undefined
  const full = `本轮限购${allxgnum}件`
  return {
    toast: `${full}，请去支付`,
    notice: [`${full}，请先提货`, `${full},请提货后，再来继续采购商品!`],
    toOrders: true,
  }
}
