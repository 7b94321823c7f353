// The interstitial advertisement of the article readers: for members, and at most every two minutes in all of them.
import { usePage } from '@/framework/page'
import { top } from '@/framework/stack'
import { readStore, writeStore } from '@/framework/store'
import { adReady, showInterstitial } from '@/phone/video'
import { interstitialIsDue } from '@/rules/articles'
import { config } from '@/utils/config'
import { session } from '@/utils/session'

const lastShown = 'WechatTime'

/** Called as the reader opens. `instead` runs where one is due but the user is no member. */
export async function offerInterstitial(instead?: () => unknown) {
  const page = usePage()
  if (!session.signedIn || !(await adReady(config.adInterstitialSlot))) return
  if (page !== top.value || !interstitialIsDue(readStore(lastShown), Date.now())) return
  if (!session.user.MemberLevel) return void instead?.()
  writeStore(lastShown, Date.now())
  await showInterstitial(config.adInterstitialSlot)
}
