// Orders as the app sends them, against the shop's own sums.
import { beforeEach, expect, test } from 'vitest'
import { MerchantOperation } from '@/api/merchantOrders'
import { OrderOperation } from '@/api/orders'
import { sign } from '@/rules/signature'
import { createBackend } from '../index'
import { byId, round2 } from '../core/db'
import type { Fields } from '../core/fields'
import { promote } from '../levels/levels'
import { takingsOf } from '../wallet/earnings'

/**
 * A reply is either an answer or a refusal, so tests read `Result` and `Info` whichever came.
 */
type Answer = Fields & { Result: boolean; Info: string; CommInfo: string }

/**
 * `signed` uses these, so they must equal what the backend verifies with, or each order here would
 * fail on its signature.
 */
const secrets = { key: 'local-order-key', salt: 'local-order-salt' }
const Pwd = 'e10adc3949ba59abbe56e057f20f883e'
/**
 * Stands under each head that `signed` builds; fields of the head itself come later and win.
 */
const address = {
  RealName: '林小柚',
  Mobile: '13900000101',
  Province: '江苏省',
  City: '无锡市',
  Area: '滨湖区',
  Street: '',
  Address: '湖滨路1号',
}

/**
 * Replaced before each test, so the helpers below look up `backend` when they are called, not when
 * they are defined.
 */
let backend: ReturnType<typeof createBackend>
beforeEach(() => {
  backend = createBackend()
})

const buyer = () => byId(backend.db.users, 101)!
const goodsCalled = (name: string) => backend.db.goods.find(({ ShortTitle }) => ShortTitle === name)!
/**
 * Speaks as the buyer, account 101, unless another account is named.
 */
const call = (path: string, data: object, as = 101) => backend.call(path, data, backend.tokenOf(as)) as Answer

/**
 * An honest line at the shop's present price; `changes` come last, so a case can falsify a single
 * field, such as `ProductPrice: 1`.
 */
const line = (name: string, Total: number, changes: Fields = {}) => {
  const { Id, MerchId, ProductPrice } = goodsCalled(name)
  return {
    GoodsId: Id,
    MerchId,
    ProductPrice,
    OptionName: '',
    OptionJson: '{}',
    Total,
    Commission1: 0,
    ...changes,
  }
}

/**
 * Counts up to give each signed order a UUID of its own, so that a new order isn't taken for a
 * repeated one.
 */
let orders = 0
function signed(
  head: Fields,
  lines: Fields[],
  UUID = `00000000-0000-4000-8000-${String(++orders).padStart(12, '0')}`,
) {
  // `exp` is in seconds while the backend's clock runs in milliseconds, hence the division. The
  // test of expiry below relies on this margin: 121 seconds later the order no longer counts as
  // valid.
  const claims = {
    json_Order: JSON.stringify({ ...address, DiscountPrice: 0, DeductCredit4: 0, ...head }),
    json_OrderChild: JSON.stringify(lines),
    exp: Math.floor(backend.db.now() / 1000) + 28_920,
    jti: UUID,
  }
  // The token travels as `OrderInfo`; what else `sign` gives, such as `SHA256Value` and `UUID`,
  // goes beside it.
  const { token, ...proof } = sign(claims, UUID, secrets)
  return { ...proof, OrderInfo: token }
}
const order = (head: Fields, lines: Fields[], ism = 0) =>
  call('ShopInfo/GetBuyOrderInfo', { ...signed(head, lines), ism, ismorder: '' })
const orderCalled = (OrderSn: string) => backend.db.orders.find((one) => one.OrderSn === OrderSn)!

/** Everything that a refusal must leave alone, as text: a deep comparison of the whole shop takes seconds. */
const holdings = () => JSON.stringify(backend.db)

test('an order that adds up is taken once: stock and cart fall, the balance pays it once', () => {
  const tea = goodsCalled('明前毫茶')
  const stock = tea.Total
  call('ShopInfo/UpdateCartInfo', { Type: 1, GoodsId: tea.Id, MerchId: 3, GoodsType: 2, Total: 2 })
  // Two teas at 128 make 256, and the freight of 6 brings the price to 262. The request is kept,
  // because sending the very same one again must be refused.
  const request = { ...signed({ GoodsPrice: 256, Price: 262 }, [line('明前毫茶', 2)]), ism: 0 }
  const reply = call('ShopInfo/GetBuyOrderInfo', request)
  expect(reply).toMatchObject({ Result: true, CommInfo: expect.stringMatching(/^SH\d+/) })
  expect(tea.Total).toBe(stock - 2)
  expect(call('ShopInfo/GetCartInfo', {})).toMatchObject({ CartInfo: { CartInfoChild: [] } })

  expect(call('ShopInfo/GetBuyOrderInfo', request)).toMatchObject({
    Result: false,
    Info: '订单已提交，请勿重复下单',
  })
  expect(tea.Total).toBe(stock - 2)

  // Three attempts follow: a wrong password, the right one, and the right one again. The balance
  // must fall by 262 once, so neither the failed nor the repeated attempt may cost anything.
  const before = buyer().balances.Credit_balance
  const payment = { OrderId: reply.CommInfo, Pwd }
  expect(call('UserInfo/GetBalancePayInfo', { ...payment, Pwd: 'wrong' })).toMatchObject({
    Info: '支付密码不正确',
  })
  expect(call('UserInfo/GetBalancePayInfo', payment)).toMatchObject({ Result: true })
  expect(call('UserInfo/GetBalancePayInfo', payment)).toMatchObject({ Result: false })
  expect(buyer().balances.Credit_balance).toBe(before - 262)
  expect(call('UserInfo/GetMemberBuySuccess', { OrderId: reply.CommInfo })).toMatchObject({
    GoodsBuySuccessInfo: { Price: 262, PayType: 1 },
  })
})

test.each([
  ['UserInfo/GetBalancePayInfo', 60],
  ['UserInfo/GetFBalancePayInfo', -262],
])('%s changes the consumption funds by %i: they buy none', (path, change) => {
  // Each piece gives 30, so two bring 60 when paid from the wallet. Paid from the funds
  // themselves, the order only takes its 262 and gives nothing back.
  goodsCalled('明前毫茶').GiveFrozen = 30
  const { CommInfo: OrderId } = order({ GoodsPrice: 256, Price: 262 }, [line('明前毫茶', 2)])
  const before = buyer().balances.Frozen_balance
  call(path, { OrderId, Pwd })
  expect(round2(buyer().balances.Frozen_balance - before)).toBe(change)
})

// Each row names the broken rule, the text expected in the refusal, the head and the lines. The
// lines are functions because `goodsCalled` needs the backend, which isn't there yet when the
// table is built. A row without `ism` uses the default 0.
test.each<[what: string, info: string, head: Fields, lines: () => Fields[], ism?: number]>([
  [
    'a lowered price',
    '商品价格有变动',
    { GoodsPrice: 2, Price: 8 },
    () => [line('明前毫茶', 2, { ProductPrice: 1 })],
  ],
  [
    'a lowered total',
    '应付金额有变动，应为262',
    { GoodsPrice: 256, Price: 100 },
    () => [line('明前毫茶', 2)],
  ],
  [
    'freight left out',
    '应付金额有变动，应为262',
    { GoodsPrice: 256, Price: 256 },
    () => [line('明前毫茶', 2)],
  ],
  [
    'a discount for nobody',
    '会员优惠有变动',
    { GoodsPrice: 256, DiscountPrice: 20, Price: 242 },
    () => [line('明前毫茶', 2)],
  ],
  [
    'a deduction that the goods do not allow',
    '消费金抵扣金额有变动',
    { GoodsPrice: 256, DeductCredit4: 50, Price: 212 },
    () => [line('明前毫茶', 2)],
  ],
  [
    'an invented subsidy',
    '消费补贴有变动',
    { GoodsPrice: 256, Price: 262 },
    () => [line('明前毫茶', 2, { Commission1: 99, AgentId1: 123 })],
  ],
  ['a negative count', '购买数量不正确', { GoodsPrice: -128, Price: -122 }, () => [line('明前毫茶', -1)]],
  [
    'more than the stock',
    '库存不足',
    { GoodsPrice: 128_000, Price: 128_006 },
    () => [line('明前毫茶', 1000)],
  ],
  [
    'more than a member may buy',
    '会员总限购2双',
    { GoodsPrice: 777, Price: 783 },
    () => [line('商务皮鞋', 3, { OptionName: '41' })],
  ],
  [
    'an option that does not exist',
    '没有该规格',
    { GoodsPrice: 259, Price: 265 },
    () => [line('商务皮鞋', 1, { OptionName: '50' })],
  ],
  ['goods off the shelf', '商品已经下架', { GoodsPrice: 59, Price: 65 }, () => [line('去年款卫衣', 1)]],
  ['goods for agents only', '只限代理采购', { GoodsPrice: 468, Price: 474 }, () => [line('采购装山茶油', 1)]],
  [
    'vouchers without the pay password',
    '支付密码不正确',
    { GoodsPrice: 1180, Price: 0 },
    () => [line('阳山水蜜桃', 1)],
    2,
  ],
  [
    'more vouchers than held',
    '积分礼券不足',
    { GoodsPrice: 11_800, Price: 0, Pwd },
    () => [line('阳山水蜜桃', 10)],
    2,
  ],
])('%s is refused and changes nothing', (_what, info, head, lines, ism) => {
  const before = holdings()
  expect(order(head, lines(), ism)).toMatchObject({ Result: false, Info: expect.stringContaining(info) })
  // Comparing to a boolean keeps a failure from printing the whole shop twice.
  expect(holdings() === before, 'the records are unchanged').toBe(true)
})

test('a foreign signature, a digest of another token and an expired order are refused', () => {
  const good = signed({ GoodsPrice: 256, Price: 262 }, [line('明前毫茶', 2)])
  const other = signed({ GoodsPrice: 128, Price: 134 }, [line('明前毫茶', 1)])
  // Joins the header and signature of one order with the claims of another, so each piece is
  // genuine but the signature no longer fits. The next two cases swap the digest and the UUID in
  // the same way.
  const [header, , signature] = good.OrderInfo.split('.')
  const forged = [header, other.OrderInfo.split('.')[1], signature].join('.')
  for (const bad of [
    { ...good, OrderInfo: forged },
    { ...good, SHA256Value: other.SHA256Value },
    { ...good, UUID: other.UUID },
  ]) {
    expect(call('ShopInfo/GetBuyOrderInfo', bad)).toMatchObject({ Result: false, Info: '订单签名不正确' })
  }
  // The clock is read once and then fixed 121 seconds ahead; calling the old `now` inside the new
  // one by its property would recurse without end.
  const now = backend.db.now()
  backend.db.now = () => now + 121_000
  expect(call('ShopInfo/GetBuyOrderInfo', good)).toMatchObject({ Info: '订单已过期，请重新提交' })
})

// The line is sent with a commission of 0, so the amounts stored are the shop's own. Of the margin
// of 32, the inviter gets 6.4, a fifth, when no sharer is named; the sharer 104 gets 11.2.
test.each([
  ['the inviter', 0, { AgentId1: 123, Commission1: 6.4 }],
  ['the sharer of the link', 104, { AgentId1: 104, Commission1: 11.2 }],
  ['nobody, as the sharer has no level', 107, { AgentId1: 0, Commission1: 0 }],
])('the order of a buyer without a level earns for %s', (_who, AgentId, commission) => {
  const { CommInfo } = order({ GoodsPrice: 88, Price: 94, AgentId }, [line('每日坚果', 1)])
  expect(orderCalled(CommInfo).lines).toMatchObject([commission])
})

test('a manager gets the discount, pays part from consumption funds, and the rest from the wallet', () => {
  promote(backend.db, buyer(), 1)
  // 88 - 56 = 32 of margin: half is the discount, a fifth the subsidy; a tenth of the rest may come from the funds.
  const funds = buyer().balances.Frozen_balance
  // The rest is 88 - 16 - 6.4 = 65.6, a tenth of which is 6.56. With the freight of 6, the price
  // is 88 - 16 + 6 - 6.56 = 71.44.
  const head = { GoodsPrice: 88, DiscountPrice: 16, DeductCredit4: 6.56, Price: 71.44 }
  const reply = order(head, [line('每日坚果', 1, { Commission1: 6.4, AgentId1: 101 })])
  // Comparing the text, not just the result, shows the reason when the order is refused.
  expect(reply.Info ?? '').toBe('')
  expect(buyer().balances.Frozen_balance).toBe(funds - 6.56)
  expect(call('ShopInfo/GetMyOrderClickPayInfo', { OrderSn: reply.CommInfo })).toMatchObject({
    Status: 0,
    Amount: 71.44,
  })
})

test('vouchers fetch goods at once, and the freight of others stays to be paid', () => {
  const vouchers = buyer().balances.MiaoShaCredit
  // `GoodsPrice` counts vouchers here. The peaches cost 1180 and leave nothing to pay, so the
  // order is settled at once.
  const fetched = order({ GoodsPrice: 1180, Price: 0, Pwd }, [line('阳山水蜜桃', 1)], 2)
  expect(orderCalled(fetched.CommInfo)).toMatchObject({ Status: 1, PayType: 9 })
  // Tea of 128 costs 1280 vouchers, ten for each yuan, and its freight of 6 stays due in money.
  // Both orders together take 1180 + 1280 = 2460 vouchers.
  const due = order({ GoodsPrice: 1280, Price: 6, Pwd }, [line('明前毫茶', 1)], 2)
  expect(orderCalled(due.CommInfo)).toMatchObject({ Status: 0, Price: 6 })
  expect(buyer().balances.MiaoShaCredit).toBe(vouchers - 2460)
  // Once the shop pays the freight itself, there is nothing left to pay.
  const freight = { OrderSn: due.CommInfo, Type: MerchantOperation.changeFreight, DispatchPrice: 0 }
  expect(call('ShopInfo/MerchOrderHandle', freight, 3)).toMatchObject({ Result: true })
  expect(orderCalled(due.CommInfo)).toMatchObject({ Status: 1, Price: 0, PayType: 9 })
})

test('the worth from which freight is free counts all pieces of a line', () => {
  const tea = goodsCalled('明前毫茶')
  const template = backend.db.freightTemplates[0]!
  // One area for the whole country makes the freight 6 whatever the address, and further pieces
  // add nothing. Then `Edmoney` alone decides between the two orders below.
  template.Areas = [{ ...template.Areas[0]!, cityName: '全国', firstMoney: 6, addMoney: 0 }]
  Object.assign(tea.child, { DispatchType: 0, DispatchId: template.Id, Ednum: 0, Edmoney: 256 })
  // One tea is worth 128 and pays the freight of 6; two reach 256 exactly, which is enough to be
  // free of it. Counting the price of a single piece would charge both orders.
  expect(order({ GoodsPrice: 128, Price: 134 }, [line('明前毫茶', 1)])).toMatchObject({ Result: true })
  expect(order({ GoodsPrice: 256, Price: 256 }, [line('明前毫茶', 2)])).toMatchObject({ Result: true })
})

test('an order over two shops is paid as one and then stands as one a shop', () => {
  const lines = [line('明前毫茶', 1), line('惠山油酥', 2)]
  // Tea for 128 and two pastries at 32 make 192; each of the two shops adds a freight of 6, which
  // gives 204.
  const { CommInfo, Info } = order(
    { GoodsPrice: 192, Price: 204, MerchList: [{ MerchId: 25, Remark: '少糖', DispatchPrice: 6 }] },
    lines,
  )
  expect(Info ?? '').toBe('')
  const freight = { OrderSn: CommInfo, Type: MerchantOperation.changeFreight, DispatchPrice: 5 }
  // The order's freight is 12 while it is unpaid, 6 of it from the other shop, so shop 3 can't
  // bring the sum down to 5.
  expect(call('ShopInfo/MerchOrderHandle', freight, 3).Info).toContain('6元是其他店铺的运费')
  const count = backend.db.orders.length
  // 100 comes from the wallet, the rest from the outside payment that `Backstage/Paid` confirms.
  // Only then is the order split.
  call('UserInfo/GetWeChatPayInfo', { OrderId: CommInfo, dikouprice: 100 })
  const prepayid = backend.db.payments[0]!.id
  expect(call('Backstage/Paid', { order: { prepayid } })).toMatchObject({ Result: true })
  expect(backend.db.orders).toHaveLength(count + 1)
  // The first shop keeps the order's number and 128 + 6 = 134. The 100 from the wallet is shared
  // by price: 100 * 134 / 204 is 65.69.
  expect(orderCalled(CommInfo)).toMatchObject({
    MerchId: 3,
    Price: 134,
    paidFrom: { Credit_balance: 65.69 },
    lines: [{ Total: 1 }],
  })
  // The second shop's order is appended with 64 + 6 = 70 and the remaining 34.31, so the two
  // shares add up to 100 again. Its remark comes from `MerchList`.
  expect(backend.db.orders.at(-1)).toMatchObject({
    MerchId: 25,
    Price: 70,
    Status: 1,
    PayType: 21,
    payer: 101,
    Remark: '少糖',
    paidFrom: { Credit_balance: 34.31 },
    lines: [{ Total: 2 }],
  })

  // What the buyer reads next, and its reward, are of the whole payment.
  expect(call('UserInfo/GetMemberBuySuccess', { OrderId: CommInfo })).toMatchObject({
    GoodsBuySuccessInfo: { Price: 204 },
  })
  // Opens the reward by an order's number. The first order's number brings the coins for all 204;
  // afterwards the second order's number must show the reward as already taken, not offer another.
  const open = (RewardId: unknown) => call('ShopInfo/GetExchangeInfo', { Type: 21, RewardId })
  const { Json } = call('ShopInfo/MiniOrderInfo', { Key: open(CommInfo).Key })
  expect(call('ShopInfo/ExchangeCoin', JSON.parse(String(Json)) as object)).toMatchObject({ Coin: 204 })
  expect(open(backend.db.orders.at(-1)!.OrderSn)).toMatchObject({ EType: 1 })

  // From here on, what happens to one shop's order doesn't touch the other's.
  const carrier = { Express: 'SF', ExpressCom: '顺丰速运', ExpressSn: 'SF1400000000001' }
  // Shipping, refund and deletion follow on the first order only; the check at the end proves the
  // second still paid, without parcels and visible.
  call('ShopInfo/MerchOrderHandle', { OrderSn: CommInfo, Type: MerchantOperation.ship, ...carrier }, 3)
  expect(orderCalled(CommInfo).parcels).toHaveLength(1)
  call('ShopInfo/UpdateOrderOperateInfo', { OrderSn: CommInfo, Type: OrderOperation.refundAll }, 3)
  call('ShopInfo/UpdateOrderOperateInfo', { OrderSn: CommInfo, Type: OrderOperation.deleteForBuyer })
  expect(orderCalled(CommInfo).hiddenFrom).toEqual([101])
  expect(backend.db.orders.at(-1)).toMatchObject({ Status: 1, parcels: [], hiddenFrom: [] })
})

test('the cart joins the same option, keeps to the limits and belongs to its user', () => {
  const { Id: GoodsId, MerchId } = goodsCalled('超薄纸尿裤')
  // Type 1 adds and type 2 sets. When setting, the option's id is left empty, as the cart must
  // then find the line by `OptionJson`.
  const put = (Type: number, Total: number, OptionId: string) =>
    call('ShopInfo/UpdateCartInfo', {
      Type,
      GoodsId,
      MerchId,
      GoodsType: 2,
      Total,
      OptionId: Type === 2 ? '' : OptionId,
      OptionJson: JSON.stringify({ content1: OptionId }),
    })
  // The two additions of M join to 3, and L goes from 1 to 5. Adding 4 more of M would make 7,
  // above the limit of 6, and has to leave the 3 untouched.
  put(1, 2, 'M码')
  put(1, 1, 'L码')
  put(1, 1, 'M码')
  put(2, 5, 'L码')
  expect(put(1, 4, 'M码')).toMatchObject({ Result: false, Info: '每人限购6包' })
  expect(put(1, 1, 'XS码')).toMatchObject({ Result: false })
  const lines = () => (call('ShopInfo/GetCartInfo', {}).CartInfo as { CartInfoChild: Fields[] }).CartInfoChild
  // L comes first because its line was added later.
  expect(lines()).toMatchObject([
    { OptionId: 'L码', Total: 5 },
    { OptionId: 'M码', Total: 3 },
  ])
  const IdList = lines()
    .map(({ Id }) => Id)
    .join(',')
  // Account 102 names the buyer's own line ids and must not remove them.
  call('ShopInfo/DeleteCartInfo', { Type: 2, IdList }, 102)
  expect(lines()).toHaveLength(2)
  call('ShopInfo/DeleteCartInfo', { Type: 2, IdList })
  expect(lines()).toEqual([])
})

test('a friend may pay the order', () => {
  const { CommInfo } = order({ GoodsPrice: 128, Price: 134 }, [line('明前毫茶', 1)])
  const friend = byId(backend.db.users, 123)!
  // Of the 200, the price of 134 leaves 66. The order still belongs to 101; only `payer` names the
  // friend.
  friend.balances.Credit_balance = 200
  expect(call('ShopInfo/GetMyOrderClickPayInfo', { OrderSn: CommInfo }, 123)).toMatchObject({
    Temp_Data: '林小柚',
  })
  expect(call('UserInfo/GetBalancePayInfo', { OrderId: CommInfo, Pwd }, 123)).toMatchObject({ Result: true })
  expect(friend.balances.Credit_balance).toBe(66)
  expect(orderCalled(CommInfo)).toMatchObject({ UserId: 101, payer: 123 })
})

test('a goods brings a level once, for which its merchant pays; a refund takes both back', () => {
  const takings = () => takingsOf(backend.db, byId(backend.db.users, 3)!).total
  const before = takings()
  // The amounts are the goods at 19.9 and a freight of 6, less the discount if there is one.
  const buy = (discount = 0) => {
    const amounts = { GoodsPrice: 19.9, DiscountPrice: discount, Price: 25.9 - discount }
    const { CommInfo } = order(amounts, [line('亲肤手机壳', 1)])
    expect(call('UserInfo/GetBalancePayInfo', { OrderId: CommInfo, Pwd }).Result).toBe(true)
    return CommInfo
  }
  const OrderSn = buy()
  expect(buyer()).toMatchObject({ IsShop: true, MemberLevel: 1 })
  // The level costs the merchant 38, more than the 25.9 the order brings, so the takings fall. The
  // refund has to undo both and return to `before` exactly.
  expect(takings()).toBe(round2(before + 25.9 - 38))
  call('ShopInfo/UpdateOrderOperateInfo', { OrderSn, Type: OrderOperation.refundAll }, 3)
  expect(buyer()).toMatchObject({ IsShop: false, MemberLevel: 0 })
  expect(takings()).toBe(before)

  // Now the buyer has a level from elsewhere, and 300 days pass. Buying again must neither move
  // `AgentVipTime` nor charge the 38, so the takings grow by the plain 25.9 - 9.52.
  promote(backend.db, buyer(), 4)
  const { AgentVipTime } = buyer()
  backend.db.daysAhead += 300
  buy(9.52)
  expect(buyer().AgentVipTime).toBe(AgentVipTime)
  expect(takings()).toBe(round2(before + 25.9 - 9.52))
})

test('a package pays whoever invited its buyer what its offer promises, leaders by their sales', () => {
  const income = (Id: number) => call('UserInfo/GetMyIncomeInfo', {}, Id).TotalCommission
  const sell = (name: string, seller: number) => {
    // Puts the seller in the buyer's place for such agents before the order is made, so that the
    // seller earns from it.
    buyer().schemeAgents[3] = seller
    const price = goodsCalled(name).ProductPrice
    const { CommInfo } = order({ GoodsPrice: price, Price: price }, [line(name, 1)])
    // The balance is set to the exact price, so that any package can be paid however much the last
    // one cost.
    buyer().balances.Credit_balance = price
    call('UserInfo/GetBalancePayInfo', { OrderId: CommInfo, Pwd })
  }
  const [agent, leader] = [105, 106]
  sell('绿色茶礼套餐', agent)
  expect(income(agent)).toBe(20)
  // Both sales go to the same leader, whose income must add up to 1500 and 2000, where the agent
  // got 20 for one package.
  for (const name of ['智能厨具套餐', '名酒饮品套餐']) sell(name, leader)
  expect(income(leader)).toBe(1500 + 2000)
})
