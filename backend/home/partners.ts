// Partners' offers: the lists of the tabs and panels, the targets of activities, and the order refreshes.
import { LinkKind, PageLinkKind, PartnerOrders, TaskList, teamContactsCid, type JumpItem } from '@/api/home'
import type { Db } from '../core/db'
import { number, text } from '../core/fields'
import { picture } from '../host/pictures'
import { noResult, open, type Topic } from '../core/topic'

/** The names of the offers, by `cid`. */
const lists: Record<number, string> = {
  1: '炸鸡汉堡7折 咖啡第二杯半价 奶茶天天券 火锅代金券',
  2: '打车立减券 加油直降 代驾新客券 洗车九块九 停车优惠',
  3: '话费九五折 电费充值 加油卡充值',
  4: '电影票特惠 演出门票 视频会员周卡',
  5: '百亿补贴 限时秒杀 果园水果 品牌特卖 九块九包邮 充值中心',
  6: '景点门票 周边民宿 火车票 温泉乐园',
  14: '我的小店',
  16: '柚商加盟',
  19: '京选好物 家电补贴 超市满减 生鲜到家 数码新品',
  20: '天猫超市 国际直邮 品牌闪购 聚划算 淘宝秒杀 喵币红包 旗舰店券 新品首发 服饰满减 美妆节 食品馆 家装节',
  21: '外卖大额券 酒店立减 美食团购 鲜花绿植',
  22: '天天领红包 会员红包 果蔬满减',
  24: '品牌特卖 快抢专场 美妆半价',
}

/** Lists whose `plugin` is a page: of the app, or of a food-delivery partner's mini program. */
const pageLists: Record<number, [name: string, line: string, button: string, plugin: string][]> = {
  [TaskList.meituan]: [
    ['外卖红包', '每天可领，最高省18元', '领红包', 'pages/coupon/index?sid=001'],
    ['买菜红包', '新鲜到家，满39减10', '领红包', 'pages/market/index?sid=001'],
  ],
  [TaskList.eleme]: [
    ['午餐红包', '工作日午餐天天有券', '领红包', 'pages/lunch/index'],
    ['超市红包', '日用百货，半小时送达', '领红包', 'pages/market/index'],
  ],
  [TaskList.activities]: [
    ['签到有礼', '每天签到打卡，积分变补贴', '去参加', '/pagesCart/cps/cps'],
    ['邀友得奖', '邀请好友开店，您就有奖励', '去参加', '/pagesMember/member/invite?id=1'],
    ['周年庆典', '好礼正在筹备中', '看一看', ''],
  ],
  [TaskList.hotGoods]: [
    ['爆款零食', '回购最多，新手开单首选', '去看看', '/pagesOrder/shopgoods/index?type=24&cid=1087'],
    ['爆款日用', '店长专享价，分享就有佣金', '去看看', '/pagesOrder/shopgoods/index?type=24&cid=1502'],
  ],
  [teamContactsCid]: [['我的电商团队', '查看伙伴和团队业绩', '去查看', '/pagesMember/mine/myteam']],
  [TaskList.customers]: [
    ['浏览顾客', '最近浏览店铺商品的顾客', '去查看', '/pagesOrder/gukechaxun/gukechaxun?type=1'],
    ['成交顾客', '在我店铺中购买过的顾客', '去查看', '/pagesMember/gukeguanli/gukeguanli'],
  ],
  [TaskList.selection]: [['精品选货', '全线包邮，少货必赔，品质保障', '去选货', '']],
  [TaskList.stores]: [
    ['实体店入驻', '免费入驻，聚合收款加会员营销', '去入驻', '/pagesMemberShop/join/index?tshop=1'],
    ['附近好店', '看看身边的商家怎么做', '去逛逛', '/pages/category/index'],
  ],
}

/**
 * Gives undefined for a cid without a page list, which lets the caller fall back to offers with
 * `??`. The slash at the end of the tested prefix matters: `/pages/category/index` counts as a
 * tab, while `/pagesMember/mine/myteam`, `pages/lunch/index` and an empty plugin count as a page.
 */
const pageOffers = (cid: number): JumpItem[] | undefined =>
  pageLists[cid]?.map(([act_name, act_wenan, act_desc, plugin]) => ({
    act_name,
    act_logo: picture('sign', act_name),
    act_wenan,
    act_desc,
    plugin,
    BType: plugin.startsWith('/pages/') ? PageLinkKind.tab : PageLinkKind.page,
  }))

/** The offers of a list cycle through these links. */
const links: ((db: Db, name: string) => Omit<JumpItem, 'act_name' | 'act_logo'>)[] = [
  () => ({ BType: LinkKind.activity, actid: '301' }),
  (db, name) => ({
    BType: LinkKind.webPage,
    weburl: `${db.host}services/offer?name=${encodeURIComponent(name)}&uid=`,
  }),
  () => ({ BType: LinkKind.programActivity, actid: '303', wxghid: 'gh_partner' }),
  () => ({ BType: LinkKind.program, wxghid: 'gh_partner', wxpath: 'pages/offer/index?uid=' }),
  () => ({ BType: LinkKind.webActivity, actid: '306' }),
  () => ({ BType: LinkKind.withCode, wxghid: 'gh_partner', plugin: 'pages/sale/index?code=001' }),
  () => ({ BType: LinkKind.plugin, plugin: 'plugin-private://wx0000000000000004/pages/index/index?uid=' }),
]

/**
 * A space separates the names in lists, so no name may contain one; an unknown cid gives an empty
 * list. The link is chosen by cid plus position, modulo the seven links, so that lists start at
 * different kinds: for cid 5 the first name takes link 5, the second link 6 and the third 7 % 7 =
 * 0. The remainder stays within the array, which is why the `!` holds.
 */
const offers = (db: Db, cid: number): JumpItem[] =>
  (lists[cid]?.split(' ') ?? []).map((name, index) => ({
    act_name: name,
    act_logo: picture('sign', name),
    act_wenan: `${name}，天天可领`,
    act_desc: '立即领取',
    ...links[(cid + index) % links.length]!(db, name),
  }))

/** The local backend has no partner to fetch from: its partner orders are in the start data. */
const refreshOrders = () => ({})

/**
 * The category endpoint serves every list through one cid, and the order refreshes share a single
 * handler that answers an empty object.
 */
export const partners: Topic = {
  endpoints: {
    'Public/UserInfo/GetCatListInfo': open((db, _user, request) => {
      // A cid found in neither table ends as an empty CatInfo, not as a refusal.
      const cid = number(request.cid)
      // Sent as empty strings so that the fields exist in the reply; only the list of team
      // contacts carries them.
      const codes = { WorkQrcode: '', WorkQunQrcode: '', cWorkQrcode: '', cWorkQunQrcode: '' }
      // The page list wins when both tables know a cid, because offers is asked only after
      // pageOffers gives undefined. The spread of an empty object adds no field for the other
      // lists.
      return noResult({
        CatInfo: pageOffers(cid) ?? offers(db, cid),
        ...(cid === teamContactsCid ? { Workuserid: 'tutor', cWorkuserid: 'service', ...codes } : {}),
      })
    }),

    'Rovozoz/haojingkelianjie': open((db, _user, request) => {
      // The same activity id goes into the mini program's path and into the web link, so both lead
      // to one activity.
      const activity = text(request.actid)
      return noResult({
        we_app_info: {
          app_id: 'wx0000000000000009',
          path: `pages/activity/index?id=${activity}&extend_id=${text(request.extend_id)}`,
          wxghid: 'gh_partner',
        },
        url: `${db.host}services/offer?name=${encodeURIComponent('领券中心')}&activity=${activity}`,
      })
    }),

    [PartnerOrders.topUps]: refreshOrders,
    [PartnerOrders.cinema]: refreshOrders,
    [PartnerOrders.food]: refreshOrders,
    [PartnerOrders.nearby]: refreshOrders,
    [PartnerOrders.shopping]: refreshOrders,
  },
}

/**
 * Removes the five characters that mean something in HTML instead of encoding them, so `A&B` is
 * shown as `AB`. Text and title need no further escaping after this.
 */
const safe = (name: string) => name.replace(/[&<>"']/g, '')

/** A partner's web page. */
export const offerPage = (name: string) =>
  new Response(
    `<!doctype html><html lang="zh-Hans"><meta charset="utf-8"><meta name="viewport" content="width=device-width">
<title>${safe(name)}</title><body style="margin:0;font:16px system-ui;text-align:center;background:#fff4ec;color:#333">
<img src="${picture('banner', name)}" alt="" style="width:100%"><h1 style="font-size:22px">${safe(name)}</h1>
<p>优惠已经放进您的卡包，下单时自动使用。</p></body></html>`,
    { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
  )
