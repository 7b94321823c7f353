// The group-send assistant's daily quota, and the help entries with their voice courseware.
import type { Outcome } from './reply'

/** `Type` of `UserInfo/GetAddQunfaNum`. */
export const QuotaChange = { spend: 0, earn: 1 } as const

/** `Type` of `Public/UserInfo/GetHelplist`. */
export const HelpKind = { earnCentre: 1, clockIn: 2 } as const
export type HelpKind = (typeof HelpKind)[keyof typeof HelpKind]

export interface HelpEntry {
  Id: number
  Title: string
  /** HTML */
  Content: string | null
  /** The addresses of a picture and of the voice clip. */
  litpic: string | null
  limp3: string | null
}

interface Courseware {
  takes: { Type: string; Id: number }
  answers: Outcome
}

export interface AssistantEndpoints {
  /** `Publish`: the points left today; each recipient costs one. */
  'UserInfo/GetQunfaNum': {
    takes: { ExtensionCode: string }
    answers: Outcome & { Publish: number; Credit_balance: number }
  }
  /** Spends `Num` points, or earns some for a video: `Publish` is then the number added. */
  'UserInfo/GetAddQunfaNum': {
    takes: { ExtensionCode: string } & (
      { Type: typeof QuotaChange.spend; Num: number } | { Type: typeof QuotaChange.earn }
    )
    answers: Outcome & { Publish: number }
  }
  'Public/UserInfo/GetHelplist': { takes: { Type: string }; answers: { Helplist: HelpEntry[] | null } }
  /** Administrators only: make and remove the voice clip of an entry. */
  'ArticleInfo/CreateNewKejian': Courseware
  'ArticleInfo/DeleteNewKejian': Courseware
}
