// The settings that the phone's services need themselves; what a single call needs is an argument there.
export interface PhoneSettings {
  /** Tells the backend what was done outside the app; carries the user's token. */
  report?: (path: string, data: Record<string, unknown>) => Promise<unknown>
  /** Key of the map service. */
  GAODE?: string
  /** Key of the map service's place picker. */
  LocationPickerKey?: string
  AlipayAuthAppId?: string
  WorkCorpId?: string
  WorkAgentId?: string
  WorkAuthScheme?: string
  /** The app's id on the chat service. */
  ChatAppId?: string
  MiniProgramOriginalId?: string
  SiblingMiniProgramOriginalId?: string
  ChatMiniProgramOriginalId?: string
  MeituanMiniProgramOriginalId?: string
  ElemeMiniProgramOriginalId?: string
  AlipayMiniProgramAppId?: string
  QQMiniProgramLink?: string
}

export const settings: PhoneSettings = {}

/** Called once by `main.ts` with the app's `config` and its way to the backend. */
export function startPhone(given: PhoneSettings): void {
  Object.assign(settings, given)
}

/** What the backend answers; `undefined` without one. */
export async function report<Answer>(
  path: string,
  data: Record<string, unknown>,
): Promise<Answer | undefined> {
  return (await settings.report?.(`Backstage/${path}`, data)) as Answer | undefined
}
