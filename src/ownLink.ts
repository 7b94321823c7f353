// A link of the app's own scheme: the page that it opens, and who brought the user.
import { setReferrer } from '@/components/account/startSession'
import { readAddress } from './framework/address'
import { openPage } from './framework/navigation'
import type { LinkKey } from './framework/query'
import type { Route } from './framework/routes'
import { readClipboard } from './phone/device'
import { isInviteCode, referrerId } from './rules/member'
import { session } from './utils/session'

/** The pages that a `yoshop://` link can open, with the keys that it hands over. */
const linked: { [R in Route]: [route: R, keys: LinkKey<R>[]] }[Route][] = [
  ['pagesOrder/goods/goods', ['id']],
  ['pagesMember/news/index', ['newsid', 'type']],
  ['pagesKuaidi/index/index', ['type']],
  ['pagesChat/join/join', ['type', 'data']],
]

export async function openOwnLink(link: string) {
  const { query } = readAddress(link)
  for (const [route, keys] of linked) {
    if (!link.includes(route)) continue
    openPage(route, Object.fromEntries(keys.map((key) => [key, query[key]])))
    break
  }
  takeReferrer(await readClipboard())
}

/** An invitation code or a download link that the user copied names the referrer. */
function takeReferrer(copied: string) {
  const code = isInviteCode(copied.trim()) ? copied : undefined
  const sid = copied.includes('pagesCell/index/down') ? readAddress(copied).query.sid : undefined
  const referrer = referrerId(code ?? sid)
  if (referrer && referrer !== session.user.Id) setReferrer(referrer)
}
