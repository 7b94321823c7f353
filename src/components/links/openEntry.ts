// Where a tap on a banner or a menu entry of the server leads.
import { followMenu, getQuery, openPage } from '@/framework/navigation'
import type { MenuEntry } from '@/api/home'
import { config } from '@/utils/config'
import { globalData } from '@/utils/globalData'
import { session } from '@/utils/session'
import { visitMiniProgram, visitPage } from './miniProgram'
import { isWeb } from './openOffer'

/** The query that identifies the user to a partner's plugin page; `undefined` for any other page. */
function pluginQuery(page: string): string | undefined {
  const key = config.PartnerApiKey
  // Without a user id the queries carry an empty value, not the text "undefined" or "0".
  const Id = session.user.Id || ''
  const film = `?movieuid=${Id}&movieapikey=${key}&homepath=/pages/member/index&index=/pages/index/index`
  const coupons = `?apikey=${key}&uid=${Id}&index=/pages/index/index`
  const services = `?pub_id=${config.PartnerPubId}&sid=${Id}`
  // The whole Detail has to equal a key. A plugin address that already has a query finds nothing
  // here and goes on to the later branches of openEntry.
  const queries: Record<string, string> = {
    'plugin://mayi-movie/index': film,
    [config.TopUpPluginPage]: coupons,
    'plugin://mayi-ordering/all': coupons,
    [config.CityPluginPage]: `${coupons}&isswitch=1`,
    [config.LifePluginPage]: services,
    'plugin://mayi-ordering/welcome': services,
    'plugin://meishi/home': services,
    'plugin://meishi/seckill': services,
    'plugin://menpiao-plugin/home': services,
    'plugin://bdshPlugin/index': services,
  }
  return queries[page]
}

/** Where it leads. */
type Leads = Pick<MenuEntry, 'Detail' | 'Link'>

const keywords: Record<string, (entry: Leads) => unknown> = {
  pagesTihuo() {
    globalData.storeCategory = 0
    openPage('pages/category/index', {}, 'relaunch')
  },
  // isWeb shows the toast for a refused address itself, so nothing more is done here when it
  // returns false.
  webview: ({ Link }) => isWeb(Link ?? '') && openPage('pagesMemberShop/webview/webview', { url: Link }),
  WifiCode: () => visitPage('pagesWifi/index/index'),
  Movecode: () => visitPage('pagesMovecode/manager/manager'),
}

/**
 * The order matters: exact plugin pages, then exact keywords, then parts of the text, and
 * followMenu for what is left. An empty Detail does nothing.
 */
export function openEntry(entry: Leads): void {
  const Detail = entry.Detail ?? ''
  const query = pluginQuery(Detail)
  if (query) void visitMiniProgram(Detail + query)
  else if (Object.hasOwn(keywords, Detail)) keywords[Detail]!(entry)
  else if (Detail.includes('kuaidi')) {
    // Only a positive number is passed on: type 2 gives `/pagesKuaidi/index/index?type=2`, while
    // 0, a missing type or a word opens the page without a query.
    const { type } = getQuery(Detail)
    followMenu(`/pagesKuaidi/index/index${Number(type) > 0 ? `?type=${Number(type)}` : ''}`)
  } else if (Detail.includes('cps/index')) openPage('pagesCart/cps/cps')
  else if (Detail) followMenu(Detail)
}
