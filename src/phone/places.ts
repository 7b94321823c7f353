// The places that the browser's stand-in for the map service knows.
import type { Place, Point } from './geography'

interface KnownPlace extends Place {
  /**
   * Made from the coordinates in ten-thousandths of a degree: 120.267 and 31.5622 give
   * B01202670315622. Places that round to the same pair would share an id.
   */
  id: string
  /**
   * Words parted by spaces, the general one first; `placesBy` searches them too.
   */
  kind: string
  /**
   * Empty when the row has none; several numbers are parted by a semicolon.
   */
  tel: string
}

/**
 * Longitude comes before latitude. Both are plain numbers, so the compiler won't notice a swap.
 */
type Row = [name: string, kind: string, street: string, longitude: number, latitude: number, tel?: string]

/**
 * Gives all rows the same province, city and district. Where province and city are equal, the
 * address has the name once: 上海市黄浦区人民大道185号.
 */
const around = (province: string, city: string, district: string, rows: Row[]): KnownPlace[] =>
  rows.map(([name, kind, street, longitude, latitude, tel = '']) => ({
    id: `B0${Math.round(longitude * 1e4)}${Math.round(latitude * 1e4)}`,
    name,
    kind,
    tel,
    province,
    city,
    district,
    street,
    address: province === city ? city + district + street : province + city + district + street,
    longitude,
    latitude,
  }))

/**
 * Builds new objects on each call, so a caller that changes a result doesn't affect later
 * searches.
 */
const places = (): KnownPlace[] => [
  ...around('江苏省', '无锡市', '滨湖区', [
    ['湖滨小馆', '美食 中餐厅', '梁溪路28号', 120.267, 31.5622, '0510-85810001;13900000900'],
    ['老巷面馆', '美食 中餐厅 面馆', '梁溪路66号', 120.2712, 31.5641, '0510-85810002'],
    ['三味川菜', '美食 中餐厅 川菜', '隐秀路101号', 120.2635, 31.5587, '0510-85810003'],
    ['蠡园早茶', '美食 中餐厅 早茶', '湖滨路15号', 120.2748, 31.5569],
    ['青禾咖啡', '美食 咖啡厅', '湖滨路50号', 120.2729, 31.5603, '0510-85810005'],
    ['邻里生鲜超市', '购物 超市', '梁溪路80号', 120.2693, 31.5658, '0510-85810006'],
    ['康宁大药房', '生活服务 药店', '建筑路33号', 120.2608, 31.5634, '0510-85810007'],
    ['毛孩子宠物医院', '生活服务 宠物', '建筑路12号', 120.2641, 31.5669, '0510-85810008'],
    ['星光影城', '娱乐休闲 电影院', '隐秀路200号', 120.2577, 31.5601, '0510-85810009'],
    ['湖景酒店', '酒店 住宿', '环湖路8号', 120.2589, 31.5545, '0510-85810010'],
  ]),
  ...around('江苏省', '无锡市', '梁溪区', [
    ['无锡站', '交通 火车站', '车站路1号', 120.3056, 31.5892],
    ['三阳广场', '购物 商场', '中山路343号', 120.3013, 31.5744],
  ]),
  ...around('江苏省', '苏州市', '姑苏区', [['观前街', '购物 商业街', '观前街1号', 120.6268, 31.3117]]),
  ...around('江苏省', '南京市', '秦淮区', [['新街口', '购物 商场', '中山南路1号', 118.7844, 32.0416]]),
  ...around('上海市', '上海市', '黄浦区', [
    ['人民广场', '娱乐休闲 广场', '人民大道185号', 121.4737, 31.2304],
  ]),
  ...around('浙江省', '杭州市', '上城区', [['湖滨银泰', '购物 商场', '东坡路7号', 120.1646, 30.2547]]),
  ...around('北京市', '北京市', '东城区', [['王府井', '购物 商业街', '王府井大街255号', 116.4113, 39.9097]]),
  ...around('广东省', '广州市', '天河区', [['天河城', '购物 商场', '天河路208号', 113.3228, 23.1324]]),
  ...around('广东省', '深圳市', '福田区', [['市民中心', '生活服务 政务', '福中三路', 114.0596, 22.5429]]),
  ...around('四川省', '成都市', '锦江区', [['春熙路', '购物 商业街', '春熙路1号', 104.0776, 30.6558]]),
  ...around('湖北省', '武汉市', '江汉区', [['江汉路', '购物 商业街', '江汉路1号', 114.2912, 30.5812]]),
  ...around('陕西省', '西安市', '碑林区', [['钟楼', '娱乐休闲 景点', '东大街1号', 108.9402, 34.2599]]),
  ...around('重庆市', '重庆市', '渝中区', [['解放碑', '购物 商业街', '民权路1号', 106.5772, 29.5576]]),
]

/**
 * The centre when a caller gives none. 湖滨小馆 is the nearest place to it.
 */
export const home: Point = { latitude: 31.562127, longitude: 120.266982 }

/** Good enough to find the nearest: degrees of longitude shrink towards the poles. */
function squaredDistance(a: Point, b: Point): number {
  // Taken at the latitude of `a`, about 0.85 at 31.56°. `placesBy` passes the centre as `a`, so
  // one factor holds for the whole sort.
  const shrink = Math.cos((a.latitude * Math.PI) / 180)
  // Squared degrees, not metres: fit for comparing, and the order needs no root.
  return (a.latitude - b.latitude) ** 2 + ((a.longitude - b.longitude) * shrink) ** 2
}

/** The nearest first; with a keyword, those whose name, kind or address has it. */
export function placesBy(centre: Point = home, keyword = ''): KnownPlace[] {
  // A blank keyword is trimmed to an empty string, which every text includes, so all places stay.
  // Any other must occur in one piece, with the same case.
  return places()
    .filter((place) => (place.name + place.kind + place.address).includes(keyword.trim()))
    .sort((a, b) => squaredDistance(centre, a) - squaredDistance(centre, b))
}

/** The point with the address of the nearest place. */
export function placeAt(point: Point): Place {
  // Without a keyword nothing is filtered out, so there is a first entry even for a point far from
  // all places.
  const { name, address, province, city, district, street } = placesBy(point)[0]!
  return {
    latitude: point.latitude,
    longitude: point.longitude,
    name,
    address,
    province,
    city,
    district,
    street,
  }
}
