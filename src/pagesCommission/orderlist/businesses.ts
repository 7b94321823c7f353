// The kinds of business that earn a commission, and the user's own part of a line.
import { UpgradeFace } from '@/api/levels'
import { MerchantType } from '@/api/merchant'
import { CommissionBusiness, type TeamOrder } from '@/api/teamOrders'
import { openPage } from '@/framework/navigation'
import { session } from '@/utils/session'

/**
 * One row ties a commission kind to its two captions and to the page that its goods lead to, so a
 * new kind needs one more entry in `businesses`.
 */
export interface Business {
  SType: CommissionBusiness
  title: string
  reward: string
  /** For a tap on a line's goods. */
  open: (line: TeamOrder) => void
}

/**
 * The same package page serves two offers, and `type` picks which one it shows. The line is not
 * needed here, and a function with fewer parameters still fits `open`.
 */
const managerPackages = () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.shop })
const schemePackages = () => openPage('pagesNewShop/vipshop/vipshop', { type: UpgradeFace.scheme })
const goodsPage = ({ GoodsId }: TeamOrder) => openPage('pagesOrder/goods/goods', { id: GoodsId })
const parcelPage = () => openPage('pagesKuaidi/index/index')
/**
 * `mtype` goes along with the merchant's id, as the two keys are read together from the store
 * page's query.
 */
const shopPage = ({ MerchId }: TeamOrder) =>
  openPage('pagesCommission/userindex/index', { mid: MerchId, mtype: MerchantType.store })

/**
 * Short names for the enum's members keep the table below to one line per kind.
 */
const { storeManager, goods, parcels, stores, packages, farm, partners } = CommissionBusiness

/**
 * The tuple type promises at least one entry, so `businesses[0]` is a `Business` without a check
 * for undefined.
 */
export const businesses: [Business, ...Business[]] = [
  { SType: storeManager, title: '店长订单', reward: '店长奖励', open: managerPackages },
  { SType: goods, title: '电商订单', reward: '电商奖励', open: goodsPage },
  { SType: parcels, title: '快递订单', reward: '快递奖励', open: parcelPage },
  { SType: stores, title: '实体订单', reward: '实体奖励', open: managerPackages },
  { SType: packages, title: '柚商订单', reward: '柚商奖励', open: shopPage },
  { SType: farm, title: '农场订单', reward: '推荐奖励', open: schemePackages },
  { SType: partners, title: 'CPS订单', reward: 'CPS奖励', open: schemePackages },
]

/** The user is the line's first-level agent, or else its second. */
export const ownPart = (line: TeamOrder) =>
  line.AgentId1 === session.user.Id
    ? { commission: line.Commission1, claimed: line.IsLingqu1, eggs: line.JiDanNum1 }
    : { commission: line.Commission2, claimed: line.IsLingqu2, eggs: line.JiDanNum2 }
