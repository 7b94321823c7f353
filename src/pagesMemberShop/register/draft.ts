// The registration keeps its progress on the device: one draft for each step and company kind.
// Signing out removes them (`utils/session.ts`).
import { reactive, watch } from 'vue'
import type { CompanyKind } from '@/api/onboarding'
import { readStore, writeStore } from '@/framework/store'

type Step = 'oneStepModel' | 'twoStepModel' | 'twoStepModel_c' | 'threeStepModel'

/** Province, city and district. */
export const homeRegion = ['江苏省', '无锡市', '滨湖区']

export const readDraft = <Draft>(step: Step, kind: CompanyKind) => readStore<Partial<Draft>>(step + kind)

/** Starts from the stored draft and stores every change. */
export function useDraft<Draft extends object>(step: Step, kind: CompanyKind, blank: Draft) {
  const draft = reactive({ ...blank, ...readDraft<Draft>(step, kind) })
  watch(draft, () => writeStore(step + kind, draft))
  return draft
}
