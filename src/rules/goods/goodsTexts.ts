// What a goods record says beyond its prices.

/** "9999", "1万+", "10万+". */
export const soldText = (Sales: number): string =>
  Sales < 10_000 ? String(Sales) : `${Math.min(10, Math.floor(Sales / 10_000))}万+`

/** "库存5　已售12件"; a missing number counts as 0. */
export const stockText = (
  { Total, Sales, Unit }: { Total: number; Sales: number; Unit: string | null },
  count: (Sales: number) => string = soldText,
): string => `库存${Total || 0}　已售${count(Sales || 0)}${Unit ?? ''}`
