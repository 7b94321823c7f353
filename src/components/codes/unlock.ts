// The rewarded video before a code is made or an owner is notified.
import { watchVideoFirst } from '@/components/tasks/reward'
import { openDialog } from '@/framework/ask'
import { watchVideo } from '@/phone/video'

export interface UnlockOffer {
  /** What the video unlocks. */
  line: string
  button: string
  name?: string
  logo?: string
  /** Runs while the dialog stays up; true closes it. Without it, the button closes the dialog. */
  act?: () => Promise<boolean>
}

const unlockDialog = () => import('./UnlockDialog.vue')

export const offerUnlock = (offer: UnlockOffer) => openDialog(unlockDialog, offer)

/**
 * For a form: true when the video was watched to its end or none can be shown; `left` is the toast for leaving it
 * early.
 */
export const unlock = async (offer: UnlockOffer, left: string): Promise<boolean> =>
  !!watchVideo.missing || (!!(await offerUnlock(offer)) && (await watchVideoFirst({ left })))
