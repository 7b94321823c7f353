// The entries of the merchant centre, each with its gate and the page that it opens.
import type { Component } from 'vue'
import AdminIcon from '~icons/ri/flashlight-line'
import CashierIcon from '~icons/ri/calculator-line'
import CatalogueIcon from '~icons/ri/shopping-basket-line'
import CodeIcon from '~icons/ri/qr-code-line'
import CustomersIcon from '~icons/ri/group-line'
import GoodsIcon from '~icons/ri/shopping-bag-3-line'
import GuideIcon from '~icons/ri/book-open-line'
import HotlineIcon from '~icons/ri/phone-line'
import IncomeIcon from '~icons/ri/money-cny-circle-line'
import InviteIcon from '~icons/ri/user-add-line'
import RadarIcon from '~icons/ri/radar-line'
import RewardIcon from '~icons/ri/gift-line'
import ScanIcon from '~icons/ri/qr-scan-2-line'
import ShelfIcon from '~icons/ri/layout-grid-line'
import StoreGoodsIcon from '~icons/ri/restaurant-line'
import StoreIcon from '~icons/ri/store-2-line'
import TeamIcon from '~icons/ri/team-line'
import TruckIcon from '~icons/ri/truck-line'
import { ShopCodes } from '@/api/cashier'
import { InvitationKind } from '@/api/invitations'
import { microMerchant, type ShopCounts } from '@/api/merchantCentre'
import { HelpTopic } from '@/api/parcels'
import { showMessage } from '@/components/dialogs'
import type { ShopFigures } from '@/components/merchant/shopCounts'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks } from '@/framework/page'
import { config } from '@/utils/config'
import { fz } from '@/utils/clipboard'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'

/**
 * A gate sits inside `open`: the refused entry keeps its place in the list, and a tap on it
 * answers with the reason.
 */
type Entry = [text: string, icon: Component, open: () => unknown]

/** `undefined` until the counters have arrived. */
type Shop = Partial<ShopCounts> | undefined

/**
 * False too while `shop` is undefined or has no `Type`: a merchant not yet known counts as an
 * ordinary one.
 */
const isMicro = (shop: Shop) => shop?.Type === microMerchant

/**
 * Checks nothing itself; `serviceEntries` lists it for business users only.
 */
export const openMerchantInvitation = () =>
  openPage('pagesMember/member/invite', { id: InvitationKind.merchant })

/**
 * Takes the place of collecting while `max_ratio` is missing or 0. Agreeing only copies the
 * service number and changes no permission, so the next tap lands here again until fresh counters
 * bring a ratio.
 */
async function offerFeeSharing() {
  const text = '请点确定添加客服微信，开通分账权限后方可使用收款业务！'
  if (await ask(text, { title: '开通分账权限' })) await fz(config.ServicePhone, '客服微信号复制成功')
  else showNone('客服微信号复制失败')
}

/** `microRefusal`: the toast for a micro merchant who wants to collect. */
export function collectEntries(figures: ShopFigures, microRefusal: string): Entry[] {
  /** What a merchant may do stands in the counters: a tap before they have arrived asks for them. */
  const whenKnown = (open: (shop: Partial<ShopCounts>, mid: number) => unknown) =>
    noMultipleClicks(async () => {
      // Counters that are there already are used as they stand, without a new request. A refresh
      // can end with `shop` still undefined, as after a failed load, hence the second test before
      // `open`.
      if (!figures.shop) await figures.refresh()
      if (figures.shop) open(figures.shop, session.user.Id)
      else showNone('店铺数据还没有加载出来，请稍后再试')
    })
  // The order of the tests matters. A micro merchant gets his codes even without a ratio; others
  // need the ratio first, and only then does `CStatus` choose between the codes with collection
  // and the settings page. With `max_ratio` 0 and `CStatus` set, the dialog comes, not the codes.
  const openCodes = whenKnown((shop, mid) => {
    if (isMicro(shop)) openPage('pagesMemberShop/paycode/payqrcode', { mtype: ShopCodes.shop, mid })
    else if (!shop.max_ratio) void offerFeeSharing()
    else if (shop.CStatus)
      openPage('pagesMemberShop/paycode/payqrcode', { mtype: ShopCodes.withCollection, mid })
    else openPage('pagesMember/smember/payset', { mid })
  })
  // The micro test stands first, or such a merchant without a ratio would be offered the
  // permission instead of reading `microRefusal`. `CStatus` plays no part here.
  const collect = whenKnown((shop, mid) => {
    if (isMicro(shop)) showNone(microRefusal)
    else if (!shop.max_ratio) void offerFeeSharing()
    else openPage('pagesMemberShop/paycode/gethering', { mid })
  })
  return [
    ['商家二维码', CodeIcon, openCodes],
    ['我要收款', ScanIcon, collect],
  ]
}

/**
 * Shows the same number that `offerFeeSharing` copies, but leaves the clipboard alone.
 */
const openHotline = () =>
  showMessage({ title: '开店咨询', text: `客服电话（微信同号）：${config.ServicePhone}` })

/** For members of the 柚商 scheme. */
export const serviceEntries = (): Entry[] => [
  ['商家队友', TeamIcon, () => openPage('pagesNewShop/mine/myteam')],
  ['奖励订单', RewardIcon, () => openPage('pagesCommission/tuiguangmx/tuiguangmx')],
  ['访客雷达', RadarIcon, () => openPage('pagesMember/fangkld/fangkld')],
  ['开店攻略', GuideIcon, () => openPage('pagesKuaidi/help/help', { type: HelpTopic.openingShop })],
  session.user.IsBusiness
    ? ['邀请开店', InviteIcon, openMerchantInvitation]
    : ['开店咨询', HotlineIcon, openHotline],
]

type Catalogue = 'pagesMemberShop/myxuanhuo/myxuanhuo' | 'pagesMemberShop/jingpinxuanhuo/jingpinxuanhuo'

export function toolEntries(shop: Shop, catalogue: Catalogue): Entry[] {
  // `refused` is worked out when the list is built, not on the tap. The caller has to build the
  // list anew when `shop` arrives or the session user changes; a list built with `shop` undefined
  // lets the micro gates pass.
  const unless = (refused: boolean, refusal: string, open: () => void) => () =>
    refused ? showNone(refusal) : open()
  return [
    ['电商商品', GoodsIcon, () => openPage('pagesMemberShop/shopguanli/shopguanli')],
    ['电商管理', ShelfIcon, () => openPage('pagesMember/netshop/netshop')],
    ['电商选货', CatalogueIcon, () => openPage(catalogue)],
    ['可提现收入', IncomeIcon, () => openPage('pagesMemberShop/tixiansj/tixiansj')],
    ['门店管理', StoreIcon, () => openPage('pagesMemberShop/storeguanli/index')],
    [
      '实体店铺',
      StoreGoodsIcon,
      unless(isMicro(shop), '小微商家不支持实体店铺功能', () => openPage('pagesMember/storeshop/storeshop')),
    ],
    ['顾客管理', CustomersIcon, () => openPage('pagesMember/gukeguanli/gukeguanli')],
    ['快递模板', TruckIcon, () => showNone('近期开放')],
    [
      '收银设置',
      CashierIcon,
      unless(isMicro(shop), '小微商家不支持收款功能', () => openPage('pagesMember/smember/payset')),
    ],
    [
      '抢售店铺',
      AdminIcon,
      unless(!session.user.IsAdmin, '此商铺不对外开放', () => openPage('pagesCell/qianshop/qianshop')),
    ],
  ]
}
