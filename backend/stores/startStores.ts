// The stores at the start: a neighbourhood around the platform's home town, and chains in other cities.
import { MerchantType } from '@/api/merchant'
import { lowestRate, ReviewState } from '@/api/onboarding'
import { StoreStatus } from '@/api/stores'
import { platformId } from '@/api/knownMerchants'
import { add, byId, timeText, type Db } from '../core/db'
import { cardOf } from '../wallet/ledger'
import { picture } from '../host/pictures'
import { addPerson } from '../account/startAccounts'
import { storeCategories } from './storeCategories'
import type { Store } from './storeRecords'

/** By top category: sub-category, store name and, for a claimed store, its merchant. */
const neighbourhood: Record<number, [kind: string, name: string, MerchId?: number][]> = {
  1: [
    ['小吃快餐', '阿婆手工馄饨', 25],
    ['江浙菜', '蠡湖人家', 2001],
    ['火锅', '蜀巷老火锅', 2002],
    ['面馆', '银丝面馆'],
    ['早茶', '粤来香早茶', 2003],
    ['烧烤', '老地方炭火烧烤', 2004],
    ['海鲜', '太湖渔村', 2005],
    ['小吃快餐', '王记小笼包', 2006],
    ['中餐', '家常小院'],
    ['川菜', '川香小馆', 2007],
    ['日韩料理', '樱花亭日料'],
    ['面馆', '陇上牛肉面'],
    ['自助餐', '金悦海鲜自助'],
    ['西餐', '木屋披萨', 2008],
    ['小吃快餐', '梁溪脆鳝面'],
    ['江浙菜', '三凤里本帮菜'],
    ['火锅', '潮汕牛肉火锅'],
    ['中餐', '湖光宴会厅'],
    ['烧烤', '新疆羊肉串'],
    ['川菜', '重庆小面酸辣粉'],
    ['早茶', '玉祁豆腐花'],
    ['日韩料理', '首尔石锅拌饭'],
    ['小吃快餐', '外婆团子铺', 2009],
    ['海鲜', '江阴河豚馆'],
  ],
  3: [
    ['水果', '果满园鲜果', 2010],
    ['肉禽蛋', '澄露生态农场', 38615],
    ['蔬菜', '梁溪净菜站'],
    ['水产', '太湖活鲜行'],
  ],
  4: [
    ['奶茶', '茶小柚', 2011],
    ['蛋糕', '甜心蛋糕房', 2012],
    ['咖啡', '慢时光咖啡'],
    ['面包', '麦香烘焙'],
    ['冰品', '冰雪绵绵'],
  ],
  5: [
    ['便利店', '湖畔便利店', 900],
    ['超市', '惠民生活超市', 2013],
    ['药店', '仁心大药房'],
    ['烟酒茶', '惠泉烟酒茶行'],
    ['文具', '小书虫文具'],
  ],
  6: [
    ['足浴', '清泉足道', 2014],
    ['电影', '蠡湖影院'],
    ['KTV', '欢唱KTV'],
    ['密室', '迷雾剧本馆'],
    ['台球', '一杆台球'],
  ],
  7: [
    ['美发', '尚艺造型', 2015],
    ['美甲', '指尖美甲', 2016],
    ['美容', '花颜美容院'],
  ],
  8: [
    ['皮肤管理', '净颜皮肤管理', 2017],
    ['植发', '青丝植发'],
  ],
  9: [
    ['口腔', '微笑口腔', 2018],
    ['眼科', '明视眼科'],
    ['中医', '同安堂中医馆'],
  ],
  10: [
    ['游乐园', '小象乐园', 2019],
    ['早教', '金色摇篮早教'],
    ['手工', '泥巴手工坊'],
  ],
  11: [
    ['婚纱摄影', '湖畔婚纱摄影', 2020],
    ['婚庆', '良辰婚庆'],
  ],
  12: [
    ['舞蹈', '舞动青春舞蹈', 2021],
    ['驾校', '平安驾校'],
    ['音乐', '雅韵琴行'],
  ],
  13: [
    ['装修设计', '宜居装饰', 2022],
    ['家具', '木语家具'],
    ['建材', '锡南建材城'],
  ],
  14: [
    ['洗衣', '洁净洗衣', 2023],
    ['宠物', '汪喵宠物店'],
    ['家政', '好帮手家政'],
    ['维修', '快修手机电脑'],
  ],
  15: [
    ['健身房', '动力健身', 2024],
    ['游泳', '碧波游泳馆'],
    ['瑜伽', '静心瑜伽'],
  ],
  16: [
    ['民宿', '云水民宿', 2025],
    ['景点', '鼋头渚游船码头'],
    ['农家乐', '阳山桃园农家乐'],
  ],
  17: [
    ['鲜花', '花间集花店', 2026],
    ['绿植', '绿野园艺'],
  ],
}

/**
 * placeInTown goes round these ten names by index, so the eleventh store is back in the first
 * street.
 */
const streets = '梁溪路 隐秀路 湖滨路 建筑路 蠡溪路 青祁路 望山路 鸿桥路 大池路 渔港路'.split(' ')

/** A franchise in each of the cities: kind, name, merchant. */
const chains: [main: number, kind: string, name: string, MerchId: number][] = [
  [1, '小吃快餐', '柚味小笼', 2101],
  [4, '奶茶', '柚见鲜茶', 2102],
  [5, '便利店', '柚邻便利', 2103],
]

/**
 * Longitude stands before latitude here, unlike in Store; startStores takes the columns by
 * position.
 */
const cities: [province: string, city: string, area: string, street: string, Lng: number, Lat: number][] = [
  ['江苏省', '无锡市', '梁溪区', '中山路', 120.3013, 31.5744],
  ['江苏省', '苏州市', '姑苏区', '观前街', 120.6268, 31.3117],
  ['江苏省', '南京市', '秦淮区', '中山南路', 118.7844, 32.0416],
  ['上海市', '上海市', '黄浦区', '人民大道', 121.4737, 31.2304],
  ['浙江省', '杭州市', '上城区', '东坡路', 120.1646, 30.2547],
  ['北京市', '北京市', '东城区', '王府井大街', 116.4113, 39.9097],
  ['广东省', '广州市', '天河区', '天河路', 113.3228, 23.1324],
  ['广东省', '深圳市', '福田区', '福中三路', 114.0596, 22.5429],
  ['四川省', '成都市', '锦江区', '春熙路', 104.0776, 30.6558],
  ['湖北省', '武汉市', '江汉区', '江汉路', 114.2912, 30.5812],
  ['陕西省', '西安市', '碑林区', '东大街', 108.9402, 34.2599],
  ['重庆市', '重庆市', '渝中区', '民权路', 106.5772, 29.5576],
]

/**
 * The part of a store that depends on where it lies. Both placeInTown and the chains fill it, and
 * open spreads it into the row.
 */
type Placed = Pick<Store, 'StoreProvince' | 'StoreCity' | 'StoreArea' | 'Address' | 'Lat' | 'Lng'>

/** The further down the list, the further away, all around the middle of the town. */
function placeInTown(index: number): Placed {
  // The bearing is in radians. Each step turns by 2.4, about 137 degrees, so neighbours in the
  // list land on different sides of the town; index 10 lies 750 metres out. The two divisors below
  // are metres per degree: at this latitude a degree of longitude is shorter than one of latitude.
  const [metres, bearing] = [130 + index * 62, index * 2.4]
  return {
    StoreProvince: '江苏省',
    StoreCity: '无锡市',
    StoreArea: '滨湖区',
    Address: `${streets[index % streets.length]}${8 + ((index * 37) % 290)}号`,
    Lat: Number((31.562127 + (metres * Math.cos(bearing)) / 111_195).toFixed(6)),
    Lng: Number((120.266982 + (metres * Math.sin(bearing)) / 94_740).toFixed(6)),
  }
}

function open(db: Db, main: number, kind: string, StoreName: string, MerchId: number, place: Placed) {
  // An existing user is kept, so the branches of a chain share the one merchant made for the first
  // of them. The platform's own id means an unclaimed store, which gets no merchant.
  const merchant =
    MerchId > platformId ? (byId(db.users, MerchId) ?? newMerchant(db, MerchId, StoreName)) : undefined
  // The count of stores so far varies the rows without chance, so each start gives the same ones.
  // Among unclaimed stores, number 8 has no logo and number 10 no phone; a claimed store at 12 or
  // 25 is not trading.
  const number = db.stores.length
  // The category is matched by name and parent together: 面馆 under 1 becomes 104, and a kind
  // missing from storeCategories would become 0.
  add(db.stores, {
    ...place,
    MerchId,
    StoreName,
    StoreLogo: merchant || number % 4 ? picture('store', StoreName) : '',
    DesctImg: '[]',
    Tel: merchant?.Mobile ?? (number % 5 ? `0510-8581${String(1000 + number * 7)}` : ''),
    // Some merchants' stores are temporarily closed.
    Status: merchant && number % 13 !== 12 ? StoreStatus.open : StoreStatus.notTrading,
    IsJoin: MerchId > 2100 && MerchId < 2200,
    InCome: merchant ? lowestRate(merchant) + (number % 5) : 0,
    WifiId: 0,
    Ssid: '',
    MainCategoryId: main,
    CategoryId: storeCategories.find(({ name, parent }) => name === kind && parent === main)?.Id ?? 0,
    PoisId: `start${number}`,
    DailiId: merchant ? 0 : 123,
  })
}

/**
 * IsBusiness is needed for the store page, which shows a store's address and position just for a
 * merchant who has it.
 */
const newMerchant = (db: Db, Id: number, ShopName: string) =>
  addPerson(db, {
    Id,
    NickName: ShopName,
    ShopName,
    IsBusiness: true,
    BusinessStatus: ReviewState.opened,
    MerchType: MerchantType.store,
    max_ratio: 20,
  })

export function startStores(db: Db) {
  let index = 0
  // Interleave the categories, so that each has stores nearby.
  for (let place = 0; place < 24; place++) {
    // Whole-number keys come in ascending order and as text, hence Number(main) below. The 24
    // rounds match the longest list, the one of category 1; an entry past that would not be
    // opened.
    for (const [main, stores] of Object.entries(neighbourhood)) {
      // Past the end of a list there is neither kind nor name, and the round skips that category.
      // An entry without a merchant falls to the platform's id.
      const [kind, name, MerchId = platformId] = stores[place] ?? []
      // The index moves on just when a store is opened, so the distances grow without gaps.
      if (kind && name) open(db, Number(main), kind, name, MerchId, placeInTown(index++))
    }
  }
  for (const [StoreProvince, StoreCity, StoreArea, street, Lng, Lat] of cities) {
    // Three branches in each city, at house numbers 12, 32 and 52 of one street, each 0.0012
    // degrees further east so that they don't cover each other on the map.
    chains.forEach(([main, kind, name, MerchId], next) => {
      const Address = `${street}${12 + next * 20}号`
      const place = { StoreProvince, StoreCity, StoreArea, Address, Lng: Lng + next * 0.0012, Lat }
      // The street in the name tells the branches apart; their MerchId is the same in all the
      // cities.
      open(db, main, kind, `${name}·${street}`, MerchId, place)
    })
  }
  // Comes last, because merchants visited here may get their account only when their store is
  // opened above.
  startVisits(db)
}

/** The buyer's recently visited stores; the first ones are also followed. */
function startVisits(db: Db) {
  // User 101 has to exist before the stores start.
  const buyer = byId(db.users, 101)!
  // The position doubles as the age of the visit: 900 was visited one day ago and 2015 five days
  // ago. Followed are the first two, 900 and 25.
  for (const [days, MerchId] of [900, 25, 2011, 2002, 2015].entries()) {
    const card = cardOf(db, buyer, MerchId)
    card.followed = days < 2
    card.createTime = timeText(db.now() - (days + 1) * 86_400_000)
  }
}
