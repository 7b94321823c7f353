import { openDialog } from '@/framework/ask'
import type TermsDialog from './TermsDialog.vue'

const termsDialog = () => import('./TermsDialog.vue')

type Terms = Pick<
  InstanceType<typeof TermsDialog>['$props'],
  'title' | 'amount' | 'note' | 'figures' | 'agreement' | 'ok' | 'cancel'
>

/** Opens `TermsDialog`; its tick is kept from one opening to the next. */
export function useTerms() {
  let ticked = false
  return (terms: Terms) => openDialog(termsDialog, { ...terms, ticked, onTick: (now) => (ticked = now) })
}
