// Amounts in yuan, worked out on their decimal digits: no float ever rounds on the way.

interface Decimal {
  digits: bigint
  /** How many of the digits are decimals. */
  places: number
}

function read(x: number): Decimal {
  const amount = Number(x) // the server sends some as text
  // The shortest string form of a number is the amount that was meant: 0.1, not 0.1000000000000000055.
  const [mantissa = '0', exponent = '0'] = String(Number.isFinite(amount) ? amount : 0).split('e')
  const [whole = '0', fraction = ''] = mantissa.split('.')
  const places = fraction.length - Number(exponent)
  const digits = BigInt(whole + fraction)
  return places >= 0 ? { digits, places } : { digits: digits * 10n ** BigInt(-places), places: 0 }
}

const write = ({ digits, places }: Decimal) => Number(`${digits}e-${places}`)

const scaled = ({ digits, places }: Decimal, to: number) => digits * 10n ** BigInt(to - places)

function sum(a: Decimal, b: Decimal): Decimal {
  const places = Math.max(a.places, b.places)
  return { digits: scaled(a, places) + scaled(b, places), places }
}

export const add = (...amounts: number[]): number =>
  write(amounts.map(read).reduce(sum, { digits: 0n, places: 0 }))

export const subtract = (from: number, ...amounts: number[]): number => add(from, ...amounts.map((x) => -x))

export function times(...factors: number[]): number {
  const all = factors.map(read)
  return write({
    digits: all.reduce((product, { digits }) => product * digits, 1n),
    places: all.reduce((total, { places }) => total + places, 0),
  })
}

/** `rate` percent of an amount, not rounded yet. */
export const percentOf = (x: number, rate: number): number => times(x, rate, 0.01)

function roundTo(to: number, x: number): number {
  const { digits, places } = read(x)
  if (places <= to) return write({ digits, places })
  const unit = 10n ** BigInt(places - to)
  const half = digits < 0n ? -unit / 2n : unit / 2n
  return write({ digits: (digits + half) / unit, places: to }) || 0
}

/** To the fen, halves away from zero. */
export const round2 = (x: number): number => roundTo(2, x)

/** For what is priced in parts of a fen. */
export const round4 = (x: number): number => roundTo(4, x)

/** "12.5": to the fen, without trailing zeros. */
export const amountText = (x: number | string | undefined | null): string => String(round2(Number(x) || 0))

export const yuanSign = '￥'

/** "￥12.5" or "-￥12.5", for a price inside a text; templates have `PriceText`. */
export const yuanText = (x: number | string | undefined | null): string =>
  amountText(x).replace(/^-?/, `$&${yuanSign}`)

/** "1.23万" above 10000, else the plain amount. */
export function wanText(x: number | string | undefined | null): string {
  const amount = Number(x) || 0
  return Math.abs(amount) > 10_000 ? `${round2(times(amount, 0.0001))}万` : amountText(amount)
}
