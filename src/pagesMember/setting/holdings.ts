// What a user would lose with the account: money, points and orders that are still under way.
import { defaultMerchId } from '@/api/knownMerchants'
import { OrderTab } from '@/api/orders'
import { CardList } from '@/api/wallet'
import { income, merchantBalance, takings } from '@/components/wallet/withdrawable'
import type { Target } from '@/framework/query'
import { add, amountText } from '@/rules/money'
import { isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface Holding {
  /** "余额：12888.5元" */
  text: string
  /** Where it can be taken out, or followed. */
  way?: [button: string, page: Target]
}

const withdrawAt = (page: Target): Holding['way'] => ['先去提现', page]
const ordersAt = (page: Target): Holding['way'] => ['查看订单', page]

/** `undefined` when the server can't be asked. */
export async function loadHoldings(): Promise<Holding[] | undefined> {
  const { Id: UserId, IsBusiness } = session.user
  const [centre, own, earned, cards, sold, shop] = await Promise.all([
    postUrl('ShopInfo/GetShopMembercenter', { Type: '1', UserId, EType: 2, MerchId: defaultMerchId }),
    merchantBalance.read(),
    income.read(),
    postUrl('ShopInfo/GetMembershipCardInfo', {
      Condition: '',
      Type: CardList.cards,
      PageSize: 100,
      PageIndex: 1,
      UserId,
    }),
    IsBusiness ? takings.read() : { Result: true, CanSettleIncome: 0 },
    IsBusiness ? postUrl('ShopInfo/GetOrderNumInfo', { Type: 3, UserId }) : { Result: true, UnSend: 0 },
  ])
  if (!centre?.Result || [own, earned, cards, sold, shop].some(isLost)) return undefined

  const onCards = add(...(cards?.MembershipCardInfo ?? []).map(({ Credit_balance }) => Credit_balance || 0))
  const rows: [name: string, amount: number | undefined, unit: string, way?: Holding['way']][] = [
    ['余额', centre.Credit_balance, '元', withdrawAt(['pagesMember/balance/index'])],
    ['推广收益', earned?.CanCashCommission, '元', withdrawAt(['pagesCommission/tixiansl/tixiansl'])],
    ['商家余额', own?.Merchb_balance, '元', withdrawAt(['pagesMember/sbalance/index'])],
    ['商家收入', sold?.CanSettleIncome, '元', withdrawAt(['pagesMemberShop/tixiansj/tixiansj'])],
    ['会员卡余额', onCards, '元'],
    ['消费金', centre.Frozen_balance, '元'],
    ['创业补贴', centre.ShareReward, '元'],
    ['消费补贴', centre.SDevote_integral, '元'],
    ['积分礼券', own?.MiaoShaCredit, '个'],
    ['绿色积分', centre.Join_balance, '个'],
    ['待发货订单', centre.UnSend, '笔', ordersAt(['pagesOrder/index/index', { state: OrderTab.toShip }])],
    [
      '待收货订单',
      centre.UnReceived,
      '笔',
      ordersAt(['pagesOrder/index/index', { state: OrderTab.toReceive }]),
    ],
    [
      '售后中的订单',
      centre.Exchange,
      '笔',
      ordersAt(['pagesOrder/index/index', { state: OrderTab.afterSales }]),
    ],
    ['买家等待发货的订单', shop?.UnSend, '笔', ordersAt(['pagesOrder/sindex/index'])],
  ]
  return rows.flatMap(([name, amount, unit, way]) =>
    amount && amount > 0 ? [{ text: `${name}：${amountText(amount)}${unit}`, way }] : [],
  )
}
