// Who gets an order: read from a record of the server or of a link, and checked before it is sent.
import type { Recipient } from '@/api/orders'
import type { Check } from '@/rules/checks'

const fields = ['RealName', 'Mobile', 'Province', 'City', 'Area', 'Address'] as const

export const recipientIn = (record?: Partial<Record<keyof Recipient, unknown>> | null) =>
  Object.fromEntries(fields.map((name) => [name, String(record?.[name] ?? '')])) as Recipient

export const recipientChecks = ({ RealName, Mobile, Province, City, Area, Address }: Recipient): Check[] => [
  [!RealName.trim(), '请输入收件人姓名'],
  [!Mobile.trim(), '请输入收件人电话'],
  [!Address.trim(), '请输入收件人详细地址'],
  [!Province || !City || !Area, '请选择收货地址'],
]
