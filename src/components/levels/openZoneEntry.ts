// Where a banner or a menu entry of a zone's feed leads.
import { PartnerOrders, type MenuEntry } from '@/api/home'
import { openEntry } from '@/components/links/openEntry'
import { followMenu } from '@/framework/navigation'
import { config } from '@/utils/config'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** The server fetches the user's earlier orders from a partner whose plugin page opens. */
const ordersToFetch = new Map<string, PartnerOrders[]>([
  ['plugin://mayi-movie/index', [PartnerOrders.cinema]],
  [config.TopUpPluginPage, [PartnerOrders.topUps, PartnerOrders.food]],
  [config.CityPluginPage, [PartnerOrders.nearby]],
  ['plugin://menpiao-plugin/home', [PartnerOrders.nearby]],
])

export function openZoneEntry(entry: Pick<MenuEntry, 'Detail' | 'Link'>) {
  const Detail = entry.Detail ?? ''
  for (const path of ordersToFetch.get(Detail) ?? []) void postUrl(path, { uid: session.user.Id })
  if (/^(plugin|webview$|kuaidi$)/.test(Detail)) openEntry(entry)
  else if (Detail) followMenu(Detail)
}
