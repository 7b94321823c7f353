// The registration keeps its progress on the device: one draft for each step and company kind. The application, as the
// last step, sends it all. Signing out removes the drafts.
import { reactive, watch } from 'vue'
import type { CompanyKind } from '@/api/onboarding'
import { readStore, writeStore } from '@/framework/store'
import { session } from '@/utils/session'
import type { Filled } from '../photoFiller'
import type { Settlement } from './settlement'

/** By step. Photos are data URLs. */
interface Drafts {
  oneStepModel: {
    Comproperty: CompanyKind
    ContactPerson: string
    ContactPhone: string
    /** The name under which the business trades. */
    ShortName: string
    Address: string
    Region: string[]
  }
  /** The business licence. */
  twoStepModel: {
    CorpbusName: string
    Creditcode: string
    CreditcodeExpire: string
    CorpbusPic: string
    filled: Filled
  }
  /** The legal person's ID card. */
  twoStepModel_c: {
    Legal: string
    Sex: number
    LegalidNo: string
    Personaddr: string
    LegalidExpire: string
    LegalidPicFront: string
    LegalidPicBack: string
    filled: Filled
  }
  threeStepModel: Settlement
}
type Step = keyof Drafts

/** Province, city and district. */
export const homeRegion = ['江苏省', '无锡市', '滨湖区']

const place = (step: Step, kind: CompanyKind) => `${step}${kind}` as const

export const readDraft = <S extends Step>(step: S, kind: CompanyKind) =>
  readStore(place(step, kind)) as Partial<Drafts[S]> | undefined

/** Starts from the stored draft and stores every change. */
export function useDraft<S extends Step>(step: S, kind: CompanyKind, blank: Drafts[S]) {
  const draft = reactive({ ...blank, ...readDraft(step, kind) }) as Drafts[S]
  const { Id } = session.user
  // Another tab may have changed the user; this one then closes, but not at once.
  watch(draft, () => session.user.Id === Id && writeStore(place(step, kind), draft))
  return draft
}
