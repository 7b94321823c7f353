/*
 * Runs a waybill through its life against a whole backend: ordering with a signed form, paying
 * from the wallet, collection, delivery, cancelling and paying for excess weight. Requests go
 * through `call`, as a client's would, while the courier's part is played by calling `collect`,
 * `collectOverweight` and `deliver` directly on the tables. Most tests start from `order` or
 * `paidWaybill` and then compare balances, eggs or statuses before and after. Each test gets a new
 * backend, so nothing it changes reaches the next.
 */
import { beforeEach, expect, test } from 'vitest'
import { OrderStatus } from '@/api/orders'
import type { WaybillDetail } from '@/api/parcels'
import { digest } from '@/rules/digest'
import { sign } from '@/rules/signature'
import { byId } from '../core/db'
import type { Fields } from '../core/fields'
import { basketOf } from '../farm/eggRecords'
import { createBackend } from '../index'
import { collect, collectOverweight, deliver } from './couriers'

/**
 * Both are seeded users. The second gets the discount for a first order, which the first no longer
 * does.
 */
const [buyer, firstTimer] = [101, 123]
let backend: ReturnType<typeof createBackend>
// `void` keeps the hook from returning the backend, as Vitest would look at a returned value.
beforeEach(() => void (backend = createBackend()))

const call = (path: string, data: object, as = buyer) =>
  backend.call(path, data, backend.tokenOf(as)) as Fields
/**
 * A function, so that every use reads the balance as it is at that moment.
 */
const wallet = () => byId(backend.db.users, buyer)!.balances.Credit_balance

/** The carrier charges 10 yuan for it. */
const parcel = {
  channelTag: '智能',
  channelId: 'SF',
  itemName: '文件',
  weight: 1,
  packageCount: 1,
  Price: 12,
  sender: '张三',
  senderMobile: '13800000001',
  senderProvince: '江苏省',
  senderCity: '无锡市',
  senderAddress: '梁溪路1号',
  receiver: '李四',
  receiverMobile: '13800000002',
  receiveProvince: '江苏省',
  receiveCity: '南京市',
  receiveAddress: '中山路2号',
}

/**
 * The changes are laid over the parcel before signing, so a changed order still carries a matching
 * signature; just a different `key` breaks it. The signed token travels as `OrderInfo`, the rest
 * of the proof beside it. On success `Json` holds the order number to pay.
 */
function order(changes = {}, as = buyer, key = 'local-order-key') {
  const { token, ...proof } = sign({ ...parcel, ...changes }, crypto.randomUUID(), {
    key,
    salt: 'local-order-salt',
  })
  return call('zadadoz/insertorder', { ...proof, OrderInfo: token }, as)
}

/**
 * Orders and pays the standard parcel for 12 yuan as the buyer. The new waybill is the last in the
 * table.
 */
function paidWaybill() {
  call('UserInfo/GetBalancePayInfo', { OrderId: order().Json, Pwd: digest('123456') })
  return backend.db.waybills.at(-1)!
}

test.each([
  ['its merchant', buyer, OrderStatus.shipped],
  ['anybody else', 3, OrderStatus.paid],
])('the collected parcel of %s for a shop order', (_sender, MerchId, Status) => {
  // It has to be paid and without a refund, because `shipShopOrder` leaves other orders alone and
  // the first case would then fail.
  const sold = backend.db.orders.find(
    (one) => one.kind === 'goods' && one.Status === OrderStatus.paid && !one.RefundState,
  )!
  sold.MerchId = MerchId
  call('UserInfo/GetBalancePayInfo', {
    OrderId: order({ SOrderSn: sold.OrderSn }).Json,
    Pwd: digest('123456'),
  })
  // Hides the form data of the same name for the rest of this test.
  const parcel = backend.db.waybills.at(-1)!
  collect(backend.db, parcel)
  expect(sold.Status).toBe(Status)
  deliver(backend.db, parcel)
  const steps = ['已发货', '已揽收', '已签收'].map((step) => ({ remark: expect.stringContaining(step) }))
  // `toMatchObject` also compares the length of arrays, so the parcel must have just these three
  // steps, and an order of another merchant no parcel at all.
  expect(sold.parcels).toMatchObject(MerchId === buyer ? [{ ExpressSn: parcel.waybill, steps }] : [])
})

// The price stays at 12 where weight, size or province change, so it no longer fits: the bulky
// parcel, for one, counts as 8 kg. The negative premium comes with a price of 1, which is what 12
// − 11 would give if it were accepted.
test.each([
  ['a second first-order discount', { Price: 10.4 }],
  ['a heavier parcel', { weight: 20 }],
  ['a bulkier parcel', { vloumLong: 40, vloumWidth: 40, vloumHeight: 40 }],
  ['another province', { receiveProvince: '广东省' }],
  ['a negative premium', { insured: -11, Price: 1 }],
  ['a missing recipient', { receiver: '' }],
  ['a slot that has passed', { pickupStopTime: '2020-01-01 11:00:00' }],
])('refuses %s', (_what, changes) => {
  expect(order(changes).Result).toBe(false)
})

// The same parcel costs 12 yuan, or 10.4 for a first order. The last call has a right price and
// fails on the key alone.
test('takes the right price under the right key, with the discount for a first order', () => {
  expect(order().Json).toContain('KD')
  expect(order({ Price: 10.4 }, firstTimer).Result).toBe(true)
  expect(order({}, buyer, 'another-key').Info).toBe('订单签名不正确')
})

test('a cancelled waybill is paid back once, to its owner only and before it is collected', () => {
  const before = wallet()
  const { Id } = paidWaybill()
  expect(wallet()).toBeCloseTo(before - 12)
  expect(call('zadadoz/chakanorder', { Id }, firstTimer).Result).toBe(false)
  // The stranger has to try first: after the owner's cancellation a refusal would prove nothing
  // about ownership. The owner's second try shows that the money comes back once.
  const results = [firstTimer, buyer, buyer].map((as) => call('zadadoz/chexiaokddan', { Id }, as).Result)
  expect(results).toEqual([false, true, false])
  expect(wallet()).toBe(before)

  // Needs a second waybill, as the first is already cancelled.
  const collected = paidWaybill()
  collect(backend.db, collected)
  expect(call('zadadoz/chexiaokddan', { Id: collected.Id }).Info).toBe('快递已揽收，不能取消')
})

test('a paid difference counts among what was paid, and no longer as due', () => {
  const waybill = paidWaybill()
  collectOverweight(backend.db, waybill)
  // Asks again at each call, since the reply is worked out from the state of the difference order.
  const detail = () =>
    (call('zadadoz/chakanorder', { Id: waybill.Id }) as { Kuaidiorder: WaybillDetail[] }).Kuaidiorder[0]
  // Taken before the payment, to compare with the reply after it.
  const { diffPrice } = waybill
  expect(detail()).toMatchObject({ diffStatus: 1, changeBillFreight: diffPrice, DeductCredit: 0 })
  call('UserInfo/GetBalancePayInfo', { OrderId: waybill.diffOrderSn, Pwd: digest('123456') })
  expect(detail()).toMatchObject({ diffStatus: 0, changeBillFreight: 0, DeductCredit: diffPrice })
})

// The columns after the user are price, member benefit, subsidy in total and eggs. The manager's
// benefit of 0.1 is below the minimum, so collection brings 0.5.
test.each([
  ['a parcel', buyer, 12, 0.7, 0.7, 0],
  ['a manager’s first parcel', firstTimer, 10.4, 0.1, 0.5, 1],
])(
  '%s earns what the list and the task sheets name, once it is collected',
  (_what, as, Price, VipPrice, subsidy, eggs) => {
    const user = byId(backend.db.users, as)!
    // Makes sure that either user can pay from the wallet.
    user.balances.Credit_balance = 100
    const earned = () => [user.balances.SDevote_integral, basketOf(backend.db, user)] as const
    const before = earned()
    call('UserInfo/GetBalancePayInfo', { OrderId: order({ Price }, as).Json, Pwd: digest('123456') }, as)
    const { KuaidiInfo } = call('zadadoz/searchorder', { Type: 2, Condition: parcel.receiverMobile }, as)
    expect(KuaidiInfo).toMatchObject([{ VipPrice }])
    // Payment alone credits nothing, though the list already names the benefit.
    expect(earned()).toEqual(before)
    collect(backend.db, backend.db.waybills.at(-1)!)
    // The subsidy is a sum of fractions and so compared approximately; eggs are whole and compared
    // exactly.
    expect(earned()).toEqual([expect.closeTo(before[0] + subsidy), before[1] + eggs])
  },
)

test('who has won twenty senders gets the eggs that the form names, once the parcel is collected', () => {
  const user = byId(backend.db.users, buyer)!
  const before = basketOf(backend.db, user)
  const first = paidWaybill()
  collect(backend.db, first)
  expect(basketOf(backend.db, user)).toBe(before)
  // Twenty copies of the collected waybill that name the buyer as referrer. They are added before
  // the next order, as its eggs are fixed on the waybill and credited at collection.
  backend.db.waybills.push(...Array.from({ length: 20 }, () => ({ ...first, referrer: buyer })))
  const next = paidWaybill()
  expect(basketOf(backend.db, user)).toBe(before)
  collect(backend.db, next)
  expect(basketOf(backend.db, user)).toBe(before + 1)
})
