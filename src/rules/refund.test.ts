/*
 * Checks when received goods are refused a return, and what a refund request carries.
 */
import { expect, test } from 'vitest'
import type { OrderHead } from '@/api/orders'
import { refundRequest, returnRefusal } from './refund'

/**
 * Each row overrides fields of this order. The last three keep `IsSeven` true, so their refusal
 * can only come from the order itself, which is tested before the goods.
 */
const order = { OrderSn: 'SH1', Status: 4, Price: 125, DeductCredit2: 0 } as OrderHead

test.each<[string, Partial<OrderHead>, boolean, string]>([
  ['may be sent back', {}, true, ''],
  ['may not', {}, false, '不支持七天无理由退换服务'],
  ['are a package', { IsJoin: true }, true, '该商品不支持退款服务'],
  ['are of the programme', { IsNineStatrs: true }, true, '该商品不支持退款服务'],
  ['were paid in a store', { OrderSn: 'FK1' }, true, '该商品不支持退款服务'],
])('received goods that %s', (_name, fields, IsSeven, refusal) =>
  expect(returnRefusal({ ...order, ...fields }, [{ IsSeven }])).toBe(refusal),
)

test('an order that waits for its review is asked back as a received one', () =>
  expect(refundRequest(order)).toMatchObject({ Status: 3, Price: 125, OrderType: 1, RefundType: 1 }))
