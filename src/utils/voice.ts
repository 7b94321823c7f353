// Amounts read aloud from recorded clips, and the short cues of money and orders.
import { isSwitchOn } from '@/framework/store'
import { playSound } from '@/phone/sound'

/** What was credited. */
export const CreditKind = { money: 1, greenPoints: 2, startUpSubsidy: 3, consumptionSubsidy: 4 } as const
export type CreditKind = (typeof CreditKind)[keyof typeof CreditKind]

const prefixes = {
  [CreditKind.money]: 'success',
  [CreditKind.greenPoints]: 'lsjfdz',
  [CreditKind.startUpSubsidy]: 'cyjfdz',
  [CreditKind.consumptionSubsidy]: 'xfjfdz',
}
const units = ['', 'ten', 'hundred', 'thousand']

/** Reads up to four digits; `inside` a longer number, leading zeros are spoken as one "zero". */
function readGroup(group: number, inside: boolean): string[] {
  const tokens: string[] = []
  let gap = false
  for (let power = 3; power >= 0; power--) {
    const digit = Math.floor(group / 10 ** power) % 10
    if (!digit) {
      gap = tokens.length > 0 || inside
      continue
    }
    if (gap) tokens.push('0')
    gap = false
    tokens.push(String(digit))
    if (units[power]) tokens.push(units[power]!)
  }
  return tokens
}

/**
 * The words of an amount, as a cashier would say it: 105 is "one hundred zero five".
 * For `NaN` only the prefix is spoken.
 */
export function spokenTokens(amount: number, kind: CreditKind = CreditKind.money): string[] {
  if (Number.isNaN(amount)) return [prefixes[kind]]
  const text = Math.max(0, amount).toFixed(2)
  const [whole = '0', fraction = ''] = text.split('.')
  const high = Math.floor(Number(whole) / 10_000)
  const low = Number(whole) % 10_000
  const tokens = [
    ...(high ? [...readGroup(high % 10_000, false), 'ten_thousand'] : []),
    ...readGroup(low, high > 0),
  ]
  if (!tokens.length) tokens.push('0')
  // Ten to nineteen begin with "ten", not "one ten".
  if (tokens[0] === '1' && tokens[1] === 'ten') tokens.shift()
  const rest = fraction.replace(/0+$/, '')
  if (rest) tokens.push('dot', ...rest)
  return [prefixes[kind], ...tokens, ...(kind === CreditKind.money ? ['yuan'] : [])]
}

let speaking = false

/** Speaks a credited amount; while another one is read, it is dropped. */
export async function speakAmount(
  amount: number | string,
  kind: CreditKind = CreditKind.money,
): Promise<void> {
  if (speaking) return
  speaking = true
  await playSound(spokenTokens(Number(amount), kind).map((token) => `/static/sound/tts_${token}.mp3`))
  speaking = false
}

/** A cue of the app's own actions, by its path under /static/; silent when the user switched them off. */
export async function playClip(path: string): Promise<void> {
  if (isSwitchOn('iscellmp3')) await playSound(`/static/${path}.mp3`)
}
