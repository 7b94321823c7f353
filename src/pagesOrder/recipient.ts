// An order's recipient: read from a reply or a query, and checked before it is sent.
import type { Recipient } from '@/api/orders'
import type { Check } from '@/rules/checks'
import { isKind } from '@/rules/order'

export const recipientIn = (record?: Partial<Record<keyof Recipient, unknown>> | null): Recipient => ({
  RealName: String(record?.RealName ?? ''),
  Mobile: String(record?.Mobile ?? ''),
  Province: String(record?.Province ?? ''),
  City: String(record?.City ?? ''),
  Area: String(record?.Area ?? ''),
  Address: String(record?.Address ?? ''),
})

/** A meal goes to the address that it was ordered to, which may have no region. */
export const lacksRegion = (OrderSn: string, { Province }: Pick<Recipient, 'Province'>) =>
  isKind({ OrderSn }, 'ME') && !Province

export const recipientChecks = (
  { RealName, Mobile, Province, City, Area, Address }: Recipient,
  needsRegion = true,
): Check[] => [
  [!RealName.trim(), '请输入收件人姓名'],
  [!Mobile.trim(), '请输入收件人电话'],
  [!Address.trim(), '请输入收件人详细地址'],
  [needsRegion && (!Province || !City || !Area), '请选择收货地址'],
]
