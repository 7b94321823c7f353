// The farm's banners, each with the page that it opens.
import { henPackage } from '@/api/farm'
import { openPage } from '@/framework/navigation'
import { config } from '@/utils/config'

/**
 * `name` is the picture's file name without its ending: `hen` becomes `hen.svg` under the
 * configured folder.
 */
const banner = (name: string, Title: string, open: () => void) => ({
  Thumb: `${config.FarmBanners}${name}.svg`,
  Title,
  open,
})

/**
 * Shared by joining and service: both banners lead to the same conversation.
 */
const chat = () => openPage('pagesChat/chat/index', { user_id: config.FarmImUserId })

export const marketBanner = banner('market', '鸡蛋交易市场', () => openPage('pagesChi/market/market'))
/**
 * A copy with the same picture and title but another target; `marketBanner` itself still opens the
 * market.
 */
const buyBanner = { ...marketBanner, open: () => openPage('pagesChi/buystore/buystore') }

export const adoptionBanners = [
  buyBanner,
  banner('subscribe', '认购鸡蛋', () => openPage('pagesChi/addChi/addChi')),
  banner('hen', '认养母鸡', () => openPage('pagesOrder/goods/goods', { id: henPackage })),
]

export const liveFarmBanners = [
  buyBanner,
  banner('join', '农场入驻', chat),
  banner('service', '农场客服', chat),
]
