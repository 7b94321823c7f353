// Advertisements: videos that earn a reward, and interstitials.
import { notHere, service, showView } from './standIn'

/** True once one has loaded. */
export const adReady = service(
  'adReady',
  async (slot: string): Promise<boolean> => __LOCAL__ && slot !== '',
  false,
)

/** Loads one, trying once more before "failed". */
export const watchVideo = service(
  'watchVideo',
  __LOCAL__
    ? (_slot: string): Promise<'ended' | 'left' | 'failed'> =>
        showView(() => import('./sheets/RewardVideo.vue'), {})
    : notHere('激励视频', 'failed'),
  'failed',
)

export const showInterstitial = service(
  'showInterstitial',
  __LOCAL__
    ? (_slot: string): Promise<void> => showView(() => import('./sheets/Interstitial.vue'), {})
    : async () => {},
  undefined,
)
