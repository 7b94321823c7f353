// What the home feed asks for. At a start the calls go out while the app is still being put together.
import type { MenuEntry } from '@/rules/entries'
import type { ShopGoodsInfo } from '@/rules/goodsRecords'
import { postUrl, type Reply } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface HomeReply extends Reply {
  SlideInfo?: MenuEntry[]
  MiniNavInfo?: MenuEntry[]
  MiniBestSellers?: MenuEntry[]
  /** An offer that the user is to be told about. */
  TuiSong?: { Title?: string; Content?: string; Thumb?: string; Session_id?: string; Page?: string }
}

const askContent = () =>
  postUrl<HomeReply>('Public/UserInfo/GetMiniShouYeInfo', {
    MerchId: 1,
    UserId: session.user.Id || undefined,
    IsApp: true,
    Type: 1,
  })

const askGoods = (PageIndex: number) =>
  postUrl<Reply & { ShopGoodsInfo?: ShopGoodsInfo[] }>('Public/ShopInfo/GetMiniIndexShopGoodsInfo', {
    PageIndex,
    PageSize: '20',
    SortId: 1,
    Type: '1',
  })

let early: { content?: ReturnType<typeof askContent>; goods?: ReturnType<typeof askGoods> } = {}

export const askHomeAhead = () => void (early = { goods: askGoods(1), content: askContent() })

export function homeContent() {
  const { content } = early
  early.content = undefined
  return content ?? askContent()
}

export function homeGoods(PageIndex: number) {
  const { goods } = early
  early.goods = undefined
  return (PageIndex === 1 && goods) || askGoods(PageIndex)
}
