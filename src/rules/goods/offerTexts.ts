// How an offer reads.
import { amountText, yuanText } from '../money'
import type { Offer } from './offer'

/** "￥80", "1180积分礼券". */
export const priceText = ({ price, unit }: Pick<Offer, 'price' | 'unit'>): string =>
  unit === '元' ? yuanText(price) : amountText(price) + unit

/** "省20元"; nothing saved is left out. */
export const savingLabels = ({ saved }: Pick<Offer, 'saved'>): string[] =>
  saved > 0 ? [`省${amountText(saved)}元`] : []

/** "送100礼券", "送12补贴"; what comes to nothing is left out. */
export const giftLabels = ({ gifts }: Pick<Offer, 'gifts'>): string[] =>
  (
    [
      [gifts.vouchers, '礼券'],
      [gifts.funds, '消费金'],
      [gifts.subsidy, '补贴'],
      [gifts.points, '积分'],
    ] as const
  ).flatMap(([amount, what]) => (amount > 0 ? [`送${amountText(amount)}${what}`] : []))
