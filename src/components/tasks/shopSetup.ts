// Naming the user's shop, which makes the user a merchant.
import { reactive } from 'vue'
import type { MemberState } from './taskRecord'
import { openDialog } from '@/framework/ask'
import { noMultipleClicks } from '@/framework/page'

export interface ShopDraft {
  ShopName: string
  ShopLogo: string
  /** Asked for only where the draft has it. */
  Describe?: string
}

const shopDialog = () => import('./ShopDialog.vue')

interface ShopSetup {
  /** Also asks for a description. */
  described?: boolean
  onSaved: () => void
  onCancel: () => void
}

/** Returns the opener of the dialog. What was typed survives a cancel. */
export function useShopSetup(member: MemberState, { described, onSaved, onCancel }: ShopSetup) {
  const draft = reactive<ShopDraft>({ ShopName: '', ShopLogo: '' })
  const change = (fields: Partial<ShopDraft>) => void Object.assign(draft, fields)

  return noMultipleClicks(async () => {
    const { TShopName, ShopLogo, Describe } = member.record
    draft.ShopName ||= TShopName ?? ''
    draft.ShopLogo ||= ShopLogo ?? ''
    if (described) draft.Describe ||= Describe ?? ''
    if (!(await openDialog(shopDialog, { draft, onChange: change }))) return onCancel()
    member.patch({ ...draft, TShopName: draft.ShopName, IsBusiness: true })
    void member.reload()
    onSaved()
  })
}
