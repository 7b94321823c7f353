// The registration keeps its progress on the device: one draft for each step and company kind.
// Signing out removes them (`utils/session.ts`).
import { reactive, watch } from 'vue'
import { readStore, writeStore } from '@/framework/store'

/** `Comproperty`: the legal form. A micro merchant has no business licence. */
export const CompanyKind = { individual: 1, enterprise: 2, micro: 3 } as const
export type CompanyKind = (typeof CompanyKind)[keyof typeof CompanyKind]

/** The kind that a query names; a micro merchant when it names none. */
export const companyKind = (text?: string): CompanyKind =>
  Object.values(CompanyKind).find((kind) => kind === Number(text)) ?? CompanyKind.micro

type Step = 'oneStepModel' | 'twoStepModel' | 'twoStepModel_c' | 'threeStepModel'

/** Province, city and district. */
export const homeRegion = ['江苏省', '无锡市', '滨湖区']

export const readDraft = <Draft>(step: Step, kind: CompanyKind) => readStore<Partial<Draft>>(step + kind)
export const writeDraft = (step: Step, kind: CompanyKind, draft: object) => writeStore(step + kind, draft)

/** Starts from the stored draft and stores every change. */
export function useDraft<Draft extends object>(step: Step, kind: CompanyKind, blank: Draft) {
  const draft = reactive({ ...blank, ...readDraft<Draft>(step, kind) })
  watch(draft, () => writeDraft(step, kind, draft))
  return draft
}
