// Green points for an order, taken from its card in a list by watching a video.
import { ask, openDialog } from '@/framework/ask'
import { emit, useQuery } from '@/framework/page'
import { amountText } from '@/rules/money'
import type { OrderHead } from '@/rules/order'
import { showNone } from '@/utils/httpClient'
import { claimReward, type Credited, type RewardCode } from './reward'

const pointsGained = () => import('@/components/PointsGained.vue')

/**
 * `claim(order, points)` answers what was credited. Who was sent to the list for one reward (`isad` 1)
 * is congratulated on the first: to the `price` that his link names.
 */
export function useOrderReward(code: RewardCode, offer = '看完广告，可以获得') {
  const { isad, price } = useQuery<'isad' | 'price'>()
  let sentHere = isad === '1'

  async function claim(
    order: Pick<OrderHead, 'OrderSn' | 'Islinqu'>,
    points: number,
  ): Promise<Credited | undefined> {
    const agreed = await ask(`${offer}${amountText(points)}个绿色积分`, { title: '领取绿色积分' })
    if (!agreed) return void showNone('看视频才能领取绿色积分')
    order.Islinqu = true
    const texts = sentHere ? { credited: '' } : {} // the congratulation says it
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
