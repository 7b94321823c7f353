// Advertisements: videos that earn a reward, and interstitials.
import { service, showView } from './standIn'

/** True once one has loaded. */
export const adReady = service('adReady', async (slot: string): Promise<boolean> => slot !== '', false)

/** Loads one, trying once more before "failed". */
export const watchVideo = service(
  'watchVideo',
  (_slot: string): Promise<'ended' | 'left' | 'failed'> =>
    showView(() => import('./sheets/RewardVideo.vue'), {}),
  'failed',
)

export const showInterstitial = service(
  'showInterstitial',
  (_slot: string): Promise<void> => showView(() => import('./sheets/Interstitial.vue'), {}),
  undefined,
)
