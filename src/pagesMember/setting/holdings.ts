// What a user would lose with the account: money, points and orders that are still under way.
import { defaultMerchId } from '@/api/knownMerchants'
import { FarmView } from '@/api/farm'
import { CentreCall } from '@/api/memberCentres'
import { OrderTab } from '@/api/orders'
import { BoughtTab, SoldTab, TradeSide } from '@/api/trades'
import { CardList } from '@/api/wallet'
import { income, merchantBalance, takings } from '@/components/wallet/withdrawable'
import type { Target } from '@/framework/query'
import { add, amountText } from '@/rules/money'
import { answerOf, isLost, postUrl, recordOf, type Reply, type ReplyOf } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface Holding {
  /** "余额：12888.5元" */
  text: string
  /** Where it can be taken out, or followed. */
  way?: [button: string, page: Target]
}

const withdrawAt = (page: Target): Holding['way'] => ['先去提现', page]
const ordersAt = (page: Target): Holding['way'] => ['查看订单', page]

const tradesAt = (bsid: TradeSide, state: BoughtTab | SoldTab): Holding['way'] => [
  '查看带货',
  ['pagesCell/orderlist/index', { bsid, state }],
]

/** What each look-up of `loadHoldings` is about. */
const topics = [
  '余额、消费金和买到的商品',
  '带货商品',
  '篮子里的鸡蛋',
  '商家余额和积分礼券',
  '推广收益',
  '会员卡余额',
  '商家收入',
  '买家等待发货的订单',
]

/** In place of what only a merchant's shop has. */
const noShop = { Result: true, CanSettleIncome: 0, UnSend: 0 }

/** A user without cards may get an answer that brings nothing. */
async function loadCards(UserId: number): Promise<ReplyOf<'ShopInfo/GetMembershipCardInfo'> | undefined> {
  const reply = await postUrl('ShopInfo/GetMembershipCardInfo', {
    Condition: '',
    Type: CardList.cards,
    PageSize: 100,
    PageIndex: 1,
    UserId,
  })
  return answerOf(reply) ? { ...reply, MembershipCardInfo: reply?.MembershipCardInfo ?? [] } : reply
}

/** `undefined` when a look-up got no answer. What the server doesn't tell is named, since it may be there all the same. */
export async function loadHoldings(): Promise<Holding[] | undefined> {
  const { Id: UserId, IsBusiness } = session.user
  const viewer = { Type: '1', UserId, EType: CentreCall.refresh, MerchId: defaultMerchId } as const
  const replies = await Promise.all([
    postUrl('ShopInfo/GetShopMembercenter', viewer),
    postUrl('StoreInfo/GetCellMembercenter', viewer),
    postUrl('UserInfo/GetChiJiInfo', { UserId, EType: FarmView.home }),
    merchantBalance.read(),
    income.read(),
    loadCards(UserId),
    IsBusiness ? takings.read() : noShop,
    IsBusiness ? postUrl('ShopInfo/GetOrderNumInfo', { Type: 3, UserId }) : noShop,
  ])
  if (replies.some(isLost)) return undefined
  const untold = topics
    .filter((_, i) => !recordOf<Reply>(replies[i]))
    .map((what) => ({ text: `${what}：没有查到` }))
  const [centre, selling, farm, own, earned, cards, sold, shop] = replies

  const onCards = add(...(cards?.MembershipCardInfo ?? []).map(({ Credit_balance }) => Credit_balance || 0))
  const rows: [name: string, amount: number | undefined, unit: string, way?: Holding['way']][] = [
    ['余额', centre?.Credit_balance, '元', withdrawAt(['pagesMember/balance/index'])],
    ['推广收益', earned?.CanCashCommission, '元', withdrawAt(['pagesCommission/tixiansl/tixiansl'])],
    ['商家余额', own?.Merchb_balance, '元', withdrawAt(['pagesMember/sbalance/index'])],
    ['商家收入', sold?.CanSettleIncome, '元', withdrawAt(['pagesMemberShop/tixiansj/tixiansj'])],
    ['会员卡余额', onCards, '元'],
    ['消费金', centre?.Frozen_balance, '元'],
    ['创业补贴', centre?.ShareReward, '元'],
    ['消费补贴', centre?.SDevote_integral, '元'],
    ['积分礼券', own?.MiaoShaCredit, '个'],
    ['绿色积分', centre?.Join_balance, '个'],
    ['篮子里的鸡蛋', farm?.LinQuNum, '枚', ['先去出售', ['pagesChi/sellstore/sellstore']]],
    ['带货在售商品', selling?.SSell, '件', tradesAt(TradeSide.sold, SoldTab.onSale)],
    ['带货交易中的货款', selling?.SJyzhong, '笔', tradesAt(TradeSide.sold, SoldTab.trading)],
    ['带货待上架商品', selling?.BSend, '件', tradesAt(TradeSide.bought, BoughtTab.toConsign)],
    ['待发货订单', centre?.UnSend, '笔', ordersAt(['pagesOrder/index/index', { state: OrderTab.toShip }])],
    [
      '待收货订单',
      centre?.UnReceived,
      '笔',
      ordersAt(['pagesOrder/index/index', { state: OrderTab.toReceive }]),
    ],
    [
      '售后中的订单',
      centre?.Exchange,
      '笔',
      ordersAt(['pagesOrder/index/index', { state: OrderTab.afterSales }]),
    ],
    ['买家等待发货的订单', shop?.UnSend, '笔', ordersAt(['pagesOrder/sindex/index'])],
  ]
  const held = rows.flatMap(([name, amount, unit, way]) =>
    amount && amount > 0 ? [{ text: `${name}：${amountText(amount)}${unit}`, way }] : [],
  )
  return [...held, ...untold]
}
