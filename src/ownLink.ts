// A link of the app's own scheme: the page that it opens, and who brought the user.
import { takeSource } from '@/components/account/startSession'
import { readAddress } from './framework/address'
import { openPage } from './framework/navigation'
import type { LinkKey } from './framework/query'
import type { Route } from './framework/routes'
import { readClipboard } from './phone/device'
import { isInviteCode } from './rules/member'

/** The pages that a `yoshop://` link can open, with the keys that it hands over. */
const linked: { [R in Route]: [route: R, keys: LinkKey<R>[]] }[Route][] = [
  ['pagesOrder/goods/goods', ['id']],
  ['pagesMember/news/index', ['newsid', 'type']],
  ['pagesKuaidi/index/index', ['type']],
  ['pagesChat/join/join', ['type', 'data']],
]

/** Whoever is still asked whether the app may read the clipboard gets the page without waiting. */
const patience = 1500

export async function openOwnLink(link: string) {
  const { query } = readAddress(link)
  // The page reads who brought the user when it opens.
  await Promise.race([
    readClipboard().then(takeReferrer),
    new Promise((resolve) => setTimeout(resolve, patience)),
  ])
  for (const [route, keys] of linked) {
    if (!link.includes(route)) continue
    openPage(route, Object.fromEntries(keys.map((key) => [key, query[key]])))
    break
  }
}

/** An invitation code or a download link that the user copied names the referrer. */
function takeReferrer(copied: string) {
  const code = isInviteCode(copied.trim()) ? copied : undefined
  // Words may follow the link.
  const sid = copied.match(/pagesCell\/index\/down\S*?[?&]sid=(\d+)/)?.[1]
  takeSource({ shareid: code ?? sid })
}
