// Green points for an order, taken from its card in a list by watching a video.
import { ask, openDialog } from '@/framework/ask'
import { emit, useQuery } from '@/framework/page'
import { watchVideo } from '@/phone/video'
import { amountText } from '@/rules/money'
import type { OrderHead } from '@/api/orders'
import { showNone } from '@/framework/toast'
import { claimReward, type Credited, type VideoReward } from './reward'

const pointsGained = () => import('./PointsGained.vue')

/** For an order's card: "绿色积分 +12个". Empty where no video can earn them. */
export const pointsText = (points: number) =>
  points > 0 && !watchVideo.missing ? `绿色积分 +${amountText(points)}个` : ''

/**
 * `claim(order, points)` resolves with what was credited. A user who was sent to the list for a reward
 * (`isad` 1) gets a congratulation after the first one, naming the `price` of the query.
 */
export function useOrderReward(code: VideoReward, offer = '看完广告，可以获得') {
  const { isad, price } = useQuery(
    'pagesOrder/index/index',
    'pagesOrder/sindex/index',
    'pagesNewShop/mine/order',
  )
  let sentHere = isad === '1'

  async function claim(
    order: Pick<OrderHead, 'OrderSn' | 'Islinqu'>,
    points: number,
  ): Promise<Credited | undefined> {
    const agreed = await ask(`${offer}${amountText(points)}个绿色积分`, { title: '领取绿色积分' })
    if (!agreed) return void showNone('看视频才能领取绿色积分')
    order.Islinqu = true
    const texts = sentHere ? { credited: '' } : {} // the congratulation replaces the toast
    const credited = await claimReward(code, { RewardId: order.OrderSn, texts })
    if (!credited) order.Islinqu = false
    emit('Aq', true) // the answer may have been lost: the list shows what the server has
    if (credited && sentHere) {
      sentHere = false
      await openDialog(pointsGained, { points: Number(price) || points })
    }
    return credited
  }
  return claim
}
