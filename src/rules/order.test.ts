/*
 * Checks what an order shows to its buyer, merchant or team: its lines, state, buttons, icons and
 * piece prices. The two builders supply an ordinary paid order and line, and each case overrides
 * only the fields that its rule reads. Expected button lists are exact and ordered, so adding or
 * moving an entry in the button tables changes them.
 */
import { expect, test } from 'vitest'
import type { OrderHead, OrderLine } from '@/api/orders'
import { joinOrders, piecePrice, stateText } from './order'
import { actions, headActions } from './orderActions'

/**
 * The default is a paid goods order with a chat partner, so a chat button appears in each list
 * unless a case empties ImUid. The cast lets fields be left out; those are undefined when the
 * rules read them.
 */
const head = (fields: Partial<OrderHead>) =>
  ({
    OrderSn: 'SH1',
    Status: 1,
    OType: 0,
    OrderType: 0,
    MemberLevel: 0,
    PayType: 21,
    ism: 0,
    Price: 10,
    RefundState: 0,
    Islinqu: false,
    IsJoin: false,
    IsNineStatrs: false,
    OrderCode: '',
    ImUid: 'im3',
    ...fields,
  }) as OrderHead
const line = (fields: Partial<OrderLine> = {}) =>
  ({ OrderSn: 'SH1', GoodsId: 7, IsSeven: true, ...fields }) as OrderLine

// Lines of B stand on both sides of A's line and still end up together. D has no lines and gets an
// empty list, while the line of C, which has no head, is dropped.
test('an order gets its own lines, in the order of the reply', () => {
  const lines = [
    line({ OrderSn: 'B' }),
    line({ OrderSn: 'A' }),
    line({ OrderSn: 'B', GoodsId: 8 }),
    line({ OrderSn: 'C' }),
  ]
  const heads = ['B', 'A', 'D'].map((OrderSn) => head({ OrderSn }))
  const joined = joinOrders(heads, lines).map(({ ChildInfo }) => ChildInfo.map(({ GoodsId }) => GoodsId))
  expect(joined).toEqual([[7, 8], [7], []])
})

// A store order waits to be consumed only from the pickup subtype on, so OrderType 1 still reads
// as waiting for shipment. At status 4 with MemberLevel 6, only the ordinary subtype 0 reads as
// finished. An unknown status gives an empty text.
test.each([
  [{ Status: 1, MemberLevel: 7, OrderType: 2 }, '待消费'],
  [{ Status: 1, MemberLevel: 7, OrderType: 1 }, '待发货'],
  [{ Status: 4, MemberLevel: 6 }, '已完成'],
  [{ Status: 4, MemberLevel: 6, OrderType: 1 }, '待评价'],
  [{ Status: 2, OType: 2 }, '充值中'],
  [{ Status: 9 }, ''],
])('%o reads "%s"', (fields, text) => expect(stateText(head(fields))).toBe(text))

/**
 * Paid and without a chat, so what remains in the list comes from the refund and code rules.
 */
const refundable = { Status: 1, ImUid: '' }
// Points can be claimed above status 3, while buying again needs exactly 3 or a cancelled order;
// that is why the received row has the first button and the claimed row the second.
test.each<[string, Partial<OrderHead>, string[]]>([
  ['due', { Status: 0 }, ['联系商家', '取消订单', '去付款']],
  ['shipped', { Status: 2 }, ['联系商家', '查看物流', '确认收货', '申请退款']],
  ['received', { Status: 4 }, ['领取积分', '联系商家', '查看物流', '申请退款']],
  ['claimed', { Status: 3, Islinqu: true }, ['联系商家', '再次购买', '再次购买', '查看物流', '申请退款']],
  ['cancelled', { Status: -1 }, ['联系商家', '重新购买', '重新购买']],
  ['paid in a store', { Status: 4, OrderSn: 'FK1' }, ['领取积分', '联系商家']],
  ['a level', { Status: 3, OrderSn: 'HY1', Islinqu: true }, ['联系商家']],
  ['a meal', { Status: -1, OrderSn: 'ME1' }, ['联系商家']],
  [
    'a meal that was brought',
    { Status: 3, OrderSn: 'ME1', OrderType: 1, Islinqu: true },
    ['联系商家', '查看物流'],
  ],
  ['a meal at the table', { Status: 3, OrderSn: 'ME1', OrderType: 3, Islinqu: true }, ['联系商家']],
  ['eggs from the farm', { Status: -1, OrderSn: 'NC1' }, ['联系商家']],
  ['with a partner', { Status: 0, OType: 2, ImUid: '' }, []],
  ['with a code', { ...refundable, OrderCode: '88' }, ['查看券码', '申请退款']],
  ['in refund', { ...refundable, RefundState: 1 }, ['查看进度']],
  ['paid back', { ...refundable, RefundState: 2 }, []],
  [
    'paid back after its receipt',
    { Status: 3, Islinqu: true, RefundState: 2, ImUid: '' },
    ['再次购买', '再次购买'],
  ],
  ['of a package', { ...refundable, IsJoin: true }, []],
  ['of flash-sale points', { ...refundable, PayType: 8 }, []],
  ['for vouchers', { ...refundable, ism: 2 }, []],
])('the buyer of an order that is %s', (_name, fields, texts) => {
  // The middle line has no page, so three lines give two buttons for buying again.
  const order = { InfoMain: head(fields), ChildInfo: [line(), line({ GoodsId: 0 }), line()] }
  expect(actions(order, 'buyer').map(({ text }) => text)).toEqual(texts)
})

// Only the first line's IsSeven is read: true then false offers the refund, and false then true
// doesn't.
test('goods that can’t be returned decide whether an order of the programme is refunded', () => {
  const order = (IsSeven: boolean) => ({
    InfoMain: head({ ...refundable, IsNineStatrs: true }),
    ChildInfo: [line({ IsSeven }), line({ IsSeven: !IsSeven })],
  })
  expect(actions(order(true), 'buyer')).toHaveLength(1)
  expect(actions(order(false), 'buyer')).toHaveLength(0)
})

// Unlike the buyer, the merchant claims at exactly status 3. A requested refund adds the dispute
// button without removing the shipping one. The administrator flag adds buttons only for goods
// orders, so the top-up gains none.
test.each<[string, Partial<OrderHead>, boolean, string[]]>([
  ['due', { Status: 0 }, false, ['联系买家', '查看运费', '修改运费', '取消订单', '备注']],
  ['due, a level', { Status: 0, OrderSn: 'HY1' }, false, ['联系买家', '取消订单', '备注']],
  ['paid', { Status: 1, RefundState: 1 }, false, ['联系买家', '确定发货', '维权处理', '备注']],
  ['shipped', { Status: 2 }, false, ['联系买家', '取消发货', '查看物流', '备注']],
  [
    'shipped, to the administrator',
    { Status: 2, IsAliGoods: true },
    true,
    ['联系买家', '取消发货', '查看物流', '确定收货', '备注', '代发订单号'],
  ],
  [
    'a meal at the table',
    { Status: 3, OrderSn: 'ME1', OrderType: 3 },
    false,
    ['联系买家', '领取积分', '备注'],
  ],
  ['a top-up', { Status: 3, OType: 2 }, true, ['联系买家', '领取积分', '备注']],
])('the merchant of an order that is %s', (_name, fields, isAdmin, texts) => {
  const order = { InfoMain: head(fields), ChildInfo: [line()] }
  expect(actions(order, 'merchant', isAdmin).map(({ text }) => text)).toEqual(texts)
})

// Deleting a received order needs Islinqu, so the buyer's two icons take turns. The team may
// delete cancelled orders only, and an order fetched with vouchers has no icons for the buyer.
test('an order is deleted once nothing is left to claim', () => {
  const icons = (fields: Partial<OrderHead>, viewer: 'buyer' | 'team') =>
    headActions({ InfoMain: head(fields), ChildInfo: [] }, viewer).map(({ does }) => does)
  expect(icons({ Status: 4 }, 'buyer')).toEqual(['claim'])
  expect(icons({ Status: 3, Islinqu: true }, 'buyer')).toEqual(['delete'])
  expect(icons({ Status: 3, Islinqu: true }, 'team')).toEqual([])
  expect(icons({ Status: -1, ism: 2 }, 'buyer')).toEqual([])
})

// In the first row the buyer reads 3 × 1.115 = 3.345, rounded to 3.35, and the merchant 2 × 9 =
// 18. Mode 2 is decided before the way of payment and ignores the viewer.
test.each([
  [8, 1, '3.35积分礼券', '18积分礼券', '9元'],
  [9, 2, '90积分礼券', '90积分礼券', '90积分礼券'],
  [21, 0, '9元', '9元', '9元'],
])(
  'a piece paid in way %i, mode %i, cost %s; the merchant reads %s in the list, %s on the order',
  (PayType, ism, ...texts) => {
    const order = { PayType, ism }
    const line = { ProductPrice: 9, MemberPrice: 1.115 }
    // The last call leaves out MemberPrice, as the order page does, so points fall back to the
    // price in money.
    const prices = [
      piecePrice(order, line),
      piecePrice(order, line, 'merchant'),
      piecePrice(order, { ProductPrice: 9 }),
    ]
    expect(prices.map(({ amount, unit }) => amount + unit)).toEqual(texts)
  },
)
