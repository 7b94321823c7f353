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
import { answerOf, isLost, postUrl, type Reply, type Settled } from '@/utils/httpClient'
import { session } from '@/utils/session'

/**
 * Without a `way` the holding is only listed. `closeAccount` offers the first `way` it finds as
 * the button that keeps the account.
 */
export interface Holding {
  /** "余额：12888.5元" */
  text: string
  /** Where it can be taken out, or followed. */
  way?: [button: string, page: Target]
}

const withdrawAt = (page: Target): Holding['way'] => ['先去提现', page]
const ordersAt = (page: Target): Holding['way'] => ['查看订单', page]

/**
 * `bsid` picks the side of the trade and `state` the tab on that side, so the two have to belong
 * together.
 */
const tradesAt = (bsid: TradeSide, state: BoughtTab | SoldTab): Holding['way'] => [
  '查看带货',
  ['pagesCell/orderlist/index', { bsid, state }],
]

/** `undefined` when a look-up got no answer. What the server doesn't tell is named, since it may be there all the same. */
export async function loadHoldings(): Promise<Holding[] | undefined> {
  const { Id: UserId, IsBusiness } = session.user
  const viewer = { Type: '1', UserId, EType: CentreCall.refresh, MerchId: defaultMerchId } as const
  const ownCards = { Condition: '', Type: CardList.cards, PageSize: 100, PageIndex: 1, UserId } as const
  // Look-ups that were answered without the figures. They are collected apart from `isComplete`,
  // because a lost answer spoils the whole result while these are only named to the user.
  const untold: Holding[] = []
  let isComplete = true

  /** An answer without one of its `balances` keeps it to itself, as a refusal does. */
  async function find<R extends Reply>(
    what: string,
    asked: Promise<Settled<R>>,
    ...balances: (keyof R)[]
  ): Promise<R | undefined> {
    const reply = await asked
    const answer = answerOf(reply)
    // `?? undefined` folds null into undefined, so a balance of null counts as untold while 0
    // counts as told. An egg count of null therefore gives "篮子里的鸡蛋：没有查到".
    if (isLost(reply)) isComplete = false
    else if (!answer || balances.some((name) => (answer[name] ?? undefined) === undefined))
      untold.push({ text: `${what}：没有查到` })
    // Returned even when a balance is missing, so the figures that did come are still listed. If
    // only `CanCashCommission` is absent, 推广收益 is named as not found and an `ApplyCommission` of
    // 12.5 still gives "已申请提现：12.5元".
    return answer
  }

  // The look-ups run side by side, and the names on the left must keep the order of the calls. The
  // last two are skipped for a user who is no business; their `undefined` doesn't count as lost,
  // and their rows drop out below.
  const [centre, selling, farm, own, earned, cards, sold, shop] = await Promise.all([
    find(
      '余额、消费金和买到的商品',
      postUrl('ShopInfo/GetShopMembercenter', viewer),
      'Credit_balance',
      'Frozen_balance',
      'ShareReward',
      'SDevote_integral',
      'Join_balance',
    ),
    find('带货商品', postUrl('StoreInfo/GetCellMembercenter', viewer)),
    find('篮子里的鸡蛋', postUrl('UserInfo/GetChiJiInfo', { UserId, EType: FarmView.home }), 'LinQuNum'),
    find('商家余额和积分礼券', merchantBalance.read(), 'Merchb_balance', 'MiaoShaCredit'),
    find(
      '推广收益',
      income.read(),
      'CanCashCommission',
      'ApplyCommission',
      'WaitRemitCommission',
      'WaitFinishCommission',
    ),
    find('会员卡余额', postUrl('ShopInfo/GetMembershipCardInfo', ownCards)),
    IsBusiness
      ? find('商家收入', takings.read(), 'CanSettleIncome', 'ApplyIncome', 'WaitIncome', 'UnFinishIncome')
      : undefined,
    IsBusiness
      ? find('买家等待发货的订单', postUrl('ShopInfo/GetOrderNumInfo', { Type: 3, UserId }))
      : undefined,
  ])
  // Checked only after all look-ups have settled, since each of them may clear the flag. A partial
  // list would let the user give up things he was not told about.
  if (!isComplete) return undefined

  // Adds the cards up into one row. A card without a balance counts as 0.
  const onCards = add(...(cards?.MembershipCardInfo ?? []).map(({ Credit_balance }) => Credit_balance || 0))
  // The order matters beyond the display: the first row with an amount and a `way` supplies the
  // dialog's button. A user with both a balance and eggs is led to the balance page, not to the
  // egg sale.
  const rows: [name: string, amount: number | undefined, unit: string, way?: Holding['way']][] = [
    ['余额', centre?.Credit_balance, '元', withdrawAt(['pagesMember/balance/index'])],
    ['推广收益', earned?.CanCashCommission, '元', withdrawAt(['pagesCommission/tixiansl/tixiansl'])],
    ['已申请提现', earned?.ApplyCommission, '元'],
    ['待审核提现', earned?.WaitRemitCommission, '元'],
    ['待结算收益', earned?.WaitFinishCommission, '元'],
    ['商家余额', own?.Merchb_balance, '元', withdrawAt(['pagesMember/sbalance/index'])],
    ['商家收入', sold?.CanSettleIncome, '元', withdrawAt(['pagesMemberShop/tixiansj/tixiansj'])],
    ['已申请收入', sold?.ApplyIncome, '元'],
    ['待打款收入', sold?.WaitIncome, '元'],
    ['待结算收入', sold?.UnFinishIncome, '元'],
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
  // Drops amounts that are undefined, zero or negative. An `UnSend` of 2 becomes "待发货订单：2笔".
  const held = rows.flatMap(([name, amount, unit, way]) =>
    amount && amount > 0 ? [{ text: `${name}：${amountText(amount)}${unit}`, way }] : [],
  )
  // The untold ones come last and have no `way`. An empty result means that every look-up answered
  // and nothing is held, and `closeAccount` then skips the list and goes straight to its final
  // question.
  return [...held, ...untold]
}
