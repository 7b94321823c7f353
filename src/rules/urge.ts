// The buyer may urge the seller once the promised shipping time has passed.
import { readTime, type Time } from './dates'

const promises: Record<string, number> = { '48小时': 48, '72小时': 72 }

/** The promised hours, and whether they have passed since the payment. */
export function promiseOf(DeliveryDay: string | undefined, PayTime: Time, now: number) {
  const hours = promises[DeliveryDay ?? ''] ?? 24
  return { hours, over: now - readTime(PayTime).getTime() > hours * 3_600_000 }
}
