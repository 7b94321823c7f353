// The settings that the phone's services need themselves; what a single call needs is an argument there.
import type { Path, Takes } from '@/api'

type ReportPath = Extract<Path, `Backstage/${string}`>
type Report = <P extends ReportPath>(
  path: P,
  data: Takes<P>,
) => Promise<{ Result?: boolean; Info?: string } | undefined>

interface PhoneSettings {
  /** Reports to the local backend what was done outside the app; carries the user's token. */
  report?: Report
  /** Shows a message until the user has read it. */
  explain?: (text: string) => Promise<unknown>
  /** The same for what only the app can do, with the way to its download. */
  offerApp?: (why: string) => Promise<unknown>
  /** See `framework/ask.ts`. */
  fetchCode?: <Code>(load: () => Promise<Code>) => Promise<Code>
  /** See `framework/cover.ts`. */
  cover?: (onBack: () => void) => () => void

  // Only a phone shell's modules read these six; the browser's need no keys.
  /** Key of the map service. */
  GAODE?: string
  /** Key of the map service's place picker. */
  LocationPickerKey?: string
  AlipayAuthAppId?: string
  WorkCorpId?: string
  WorkAgentId?: string
  WorkAuthScheme?: string

  MiniProgramOriginalId?: string
  SiblingMiniProgramOriginalId?: string
  ChatMiniProgramOriginalId?: string
  MeituanMiniProgramOriginalId?: string
  ElemeMiniProgramOriginalId?: string
  AlipayMiniProgramAppId?: string
  QQMiniProgramLink?: string
}

export const settings: PhoneSettings = {}

/** Called once by `start.ts` with the app's `config` and its way to the backend. */
export function startPhone(given: PhoneSettings): void {
  Object.assign(settings, given)
}

/** `undefined` when no answer came. */
export const report: Report = async (path, data) => settings.report?.(path, data)
