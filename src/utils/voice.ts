// Amounts read aloud from recorded clips, and the short cues of money and orders.
import { isSwitchOn } from '@/framework/store'
import { playSound } from '@/phone/sound'

/** What was credited: money, green points, start-up subsidy, consumption subsidy. */
export type CreditKind = 1 | 2 | 3 | 4

const prefixes = { 1: 'success', 2: 'lsjfdz', 3: 'cyjfdz', 4: 'xfjfdz' }
const units = ['', 'ten', 'hundred', 'thousand']

/** Up to 9999, as read inside a longer number when `inside`. */
function readGroup(group: number, inside: boolean): string[] {
  const tokens: string[] = []
  let gap = false
  for (let place = 3; place >= 0; place--) {
    const digit = Math.floor(group / 10 ** place) % 10
    if (!digit) {
      gap = tokens.length > 0 || inside
      continue
    }
    if (gap) tokens.push('0')
    gap = false
    tokens.push(String(digit))
    if (units[place]) tokens.push(units[place]!)
  }
  return tokens
}

/**
 * The words of an amount, as a cashier would say it: 105 is "one hundred zero five".
 * One that isn't known is left out.
 */
export function spokenTokens(amount: number, kind: CreditKind = 1): string[] {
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
  return [prefixes[kind], ...tokens, ...(kind === 1 ? ['yuan'] : [])]
}

let speaking = false

/** Speaks a credited amount; while another one is read, it is dropped. */
export async function speakAmount(amount: number | string, kind: CreditKind = 1): Promise<void> {
  if (speaking) return
  speaking = true
  await playSound(spokenTokens(Number(amount), kind).map((token) => `/static/sound/tts_${token}.mp3`))
  speaking = false
}

/** A cue of the app's own actions, by its path under /static/; silent when the user switched them off. */
export async function playClip(path: string): Promise<void> {
  if (isSwitchOn('iscellmp3')) await playSound(`/static/${path}.mp3`)
}
