// The home tab: banners, menu, best sellers and live rooms.
import { LinkKind, LiveStatus, type MenuEntry } from '@/api/home'
import type { Db } from '../core/db'
import { listed } from '../goods/goodsLists'
import { picture } from '../host/pictures'
import { noResult, open, type Topic } from '../core/topic'

/**
 * Position carries the meaning: entry destructures a row by place, and menu puts an icon name in
 * front of one. A row that sets Color has to fill Link too, if only with an empty string.
 */
type Row = [Title: string, Detail: string, Link?: string, Color?: LinkKind]

/**
 * The id is appended directly, so this has to end in `id=`.
 */
const goodsPage = '/pagesOrder/goods/goods?id='

/**
 * Each title is also the name passed to picture, so rewording a banner asks for another picture as
 * well.
 */
const banners: Row[] = [
  ['阳山水蜜桃', 'pagesItem', '10'],
  ['换季连衣裙', 'pagesItem', '2'],
  ['手工馄饨', '/pagesCart/search/searchResult?type=0&searchText=馄饨'],
  ['露营帐篷', 'pagesItem', '18'],
]

/** `icon` names a picture in `/static/home`. */
const menu = (db: Db): [icon: string, ...Row][] => [
  ['all', '全部分类', 'pagesAll'],
  ['stores', '常逛店铺', 'pagesShop'],
  ['fresh', '时令生鲜', 'pagesItem', '10'],
  ['pickup', '附近好店', 'pagesTihuo'],
  ['parcel', '寄快递', 'kuaidi?type=1'],
  ['phone', '话费充值', 'plugin-private://wx0000000000000001/pages/recharge/index'],
  ['film', '电影票', 'plugin://mayi-movie/index'],
  ['earn', '天天赚', '/pages/cps/index'],
  ['car', '挪车码', 'Movecode'],
  ['farm', '云上农场', '/pagesChi/index/index'],
  ['wifi', '门店WIFI', 'WifiCode'],
  ['ticket', '景点门票', 'plugin://menpiao-plugin/home'],
  ['meals', '特惠点餐', 'plugin://mayi-ordering/all'],
  ['city', '城市服务', 'plugin-private://wx0000000000000002/pages/city/index'],
  ['goods', '带货中心', '/pagesCell/index/index'],
  ['earn', '余额充值', '/pagesMember/balance/recharge'],
  ['supply', '推广收益', '/pagesCommission/index/index'],
  ['code', '宠物码', '/pagesPetcode/addPet/addPet'],
  ['poster', '发布寻宠', '/pagesPetcode/reportloss/reportloss'],
  ['orders', '宠物管理', '/pagesPetcode/manager/manager'],
  ['coupon', '领券中心', 'webview', `${db.host}services/offer?name=${encodeURIComponent('领券中心')}`],
  ['farm', '澄露之水', '/pagesShui/index/index'],
]

/**
 * Fixed entries that homeContent puts after the goods with the highest Sales. They use the fourth
 * place of Row to say what kind of link they are.
 */
const bestSellers: Row[] = [
  ['坚果零食节', 'gh_snacks', 'pages/sale/index?from=001', LinkKind.withCode],
  ['茶饮半价券', '', '320', LinkKind.activity],
  ['家电换新季', 'gh_devices', '321', LinkKind.programActivity],
]

/**
 * Color leaves as text. `??` replaces only a missing kind, so a kind of 0 would become '0' rather
 * than an empty string.
 */
const entry = ([Title, Detail, Link = '', Color]: Row, Thumb: string): MenuEntry => ({
  Title,
  Detail,
  Link,
  Color: String(Color ?? ''),
  Thumb,
})

function homeContent(db: Db) {
  // toSorted leaves the array from listed untouched and keeps ties in their order: with sales of
  // 5, 9 and 9, the first 9 wins. An empty list gives undefined, and the entry is then left out
  // below.
  const best = listed(db).toSorted((a, b) => b.Sales - a.Sales)[0]
  return noResult({
    SlideInfo: banners.map((row) => entry(row, picture('banner', row[0]))),
    MiniNavInfo: menu(db).map(([icon, ...row]) => entry(row, `/static/home/${icon}.png`)),
    MiniBestSellers: [
      ...(best ? [entry([best.ShortTitle, goodsPage + best.Id], picture('banner', best.ShortTitle))] : []),
      ...bestSellers.map((row) => entry(row, picture('banner', row[0]))),
    ],
    TuiSong: db.homeNotice
      ? {
          Title: '今晚八点，好物开抢',
          Content: '领券再买更划算',
          Thumb: '',
          Session_id: '100001',
          Page: '/pagesOrder/goods/goods?id=47',
        }
      : {},
  })
}

/**
 * Counted in seconds, to match start_time.
 */
const minute = 60

/** Each room sells the goods of one category. */
const rooms: [
  title: string,
  Pcate: number,
  live_status: LiveStatus,
  look_num: number,
  minutesAhead: number,
][] = [
  ['水果鲜到', 1181, LiveStatus.onAir, 3268, -40],
  ['连衣裙专场', 119, LiveStatus.onAir, 1205, -15],
  ['面膜护肤', 603, LiveStatus.announced, 0, 1500],
  ['坚果零食', 1087, LiveStatus.replay, 8611, -3000],
]

function liveRooms(db: Db) {
  // start_time is in seconds, hence the division. A room at -40 minutes began 2400 s ago; one at
  // 1500 begins 90000 s ahead, which is 25 hours.
  const now = Math.floor(db.now() / 1000)
  return noResult({
    RoomInfo: rooms.map(([title, category, live_status, look_num, minutesAhead], index) => {
      // Filtered again on each request, so the room follows the goods listed now. goodsnum counts
      // the whole match while goods holds two at most: five matches give two covers and a goodsnum
      // of 5.
      const sold = listed(db).filter(({ Pcate }) => Pcate === category)
      return {
        roomid: index + 1,
        live_status,
        look_num,
        start_time: now + minutesAhead * minute,
        feeds_img: picture('store', title),
        goods: sold.slice(0, 2).map(({ Id, Thumb }) => ({ cover_img: Thumb, url: goodsPage + Id })),
        goodsnum: sold.length,
      }
    }),
  })
}

/**
 * Both live room paths share liveRooms, so a change there reaches the two of them.
 */
export const home: Topic = {
  endpoints: {
    'Public/UserInfo/GetMiniShouYeInfo': open(homeContent),
    'Public/UserInfo/getliveinfo': open(liveRooms),
    'WeChatWeb/getliveinfo': open(liveRooms),
  },
  backstage: [
    {
      group: '开关',
      title: '首页推送',
      cases: (db) => [
        { id: 1, about: db.homeNotice ? '首页打开后推送一条通知，再点关闭' : '首页打开后不推送' },
      ],
      // void drops the new boolean, so run returns undefined and not a value that might pass for a
      // reply.
      run: (db) => void (db.homeNotice = !db.homeNotice),
    },
  ],
}
