// The region that a text begins with, in full or as people shorten it: "浙江杭州余杭", "恩施州", "昆山市".
import type { Province } from '@/components/forms/regions'

interface Place {
  name: string
  cityList?: Place[]
  areaList?: Place[]
}

interface Reading {
  /** Province, city and district, also those that the text leaves out. */
  path: string[]
  /** How many of them stand in the text, and whether one does in full. */
  named: number
  inFull: boolean
  rest: string
}

const people =
  '(?:(?:土家|布依|朝鲜|哈尼|景颇|傈僳|仫佬|毛南|撒拉|东乡|保安|裕固|纳西|拉祜|独龙|普米|仡佬|鄂温克|鄂伦春|达斡尔|布朗|蒙古|[各壮回藏满苗侗瑶彝黎畲傣白土水佤怒羌])族|蒙古|哈萨克|柯尔克孜|塔吉克|锡伯)'
const kind = RegExp(
  `${people}*自治[州县旗]$|(?:壮族|回族|维吾尔)?自治区$|特别行政区$|(?:回族|达斡尔族|新|地)区$|[省市区县州盟旗]$`,
)

/** Before these a name is part of another one: "南京路", "北京大学"; "无锡市民中心", "鼓楼区政府". */
const afterShort =
  /^(?:[东南西北中]{0,2}[路街道巷门站村镇乡桥湖山寺宫塔城港]|群?岛|[省市区县州]|大[道街学桥厦]|学院|[中小]学|人民|医院|公[园寓司]|广场|机场|火车|高铁|银行|酒店|宾馆|饭店|体育|风景|花园|新[村城]|小区|工业|开发)/
const afterFull = /^(?:民(?:中心|广场|文化|公园|之家|活动|服务)|政(?:[府协]|务(?!区))|场(?!中路)|委)/

/** Each way in which the text may begin with this name. */
function cuts(text: string, name: string) {
  if (!text.startsWith(name.slice(0, 2))) return []
  const short = name.replace(kind, '')
  // "济南市中山路" isn't in 市中区.
  const forms = short.length < 2 || name.startsWith('市') ? [name] : [name, short + name.at(-1), short]
  return [...new Set(forms)]
    .filter((form) => text.startsWith(form))
    .map((form) => {
      const rest = text.slice(form.length)
      const inFull = form !== short || form === name
      return { rest, inFull, endsHere: !(inFull ? afterFull : afterShort).test(rest) }
    })
}

/** Every way to read the start of the text as one of the places or as something in them. */
function readingsOf(text: string, places: Place[], above: Omit<Reading, 'rest'>): Reading[] {
  return places.flatMap(({ name, cityList, areaList }) => {
    const below = cityList ?? areaList ?? []
    const path = [...above.path, name]
    const leftOut = readingsOf(text, below, { ...above, path })
    // "青岛市南区" is 青岛 and 市南区.
    const found = cuts(text, name).flatMap(({ rest, inFull, endsHere }) => {
      const here = { path, named: above.named + 1, inFull: above.inFull || inFull }
      const goesOn = readingsOf(rest.replace(/^[\s,，、;；/|-]+/, ''), below, here)
      // 上海市 is both province and city.
      const isPlace = endsHere && !below.some((place) => place.name === name)
      return [...goesOn, ...(isPlace ? [{ ...here, rest }] : [])]
    })
    return [...leftOut, ...found]
  })
}

/** A district alone counts only in full, a township never: many aren't in the list. */
const isClear = ({ path, named, inFull }: Reading) =>
  path.length < 3 || named > 1 || (inFull && /[市区县旗]$/.test(path[2] ?? ''))

/** "新疆生产建设兵团第八师石河子市": division and city are one. */
const division = /^(新疆)生产建设兵团(?:第?[一二三四五六七八九十\d]+师)?(?=[^\s\d]{2,4}市)/

export function regionAt(text: string, provinces: Province[]) {
  const start = text.replace(/^中国/, '').replace(division, '$1')
  const readings = readingsOf(start, provinces, { path: [], named: 0, inFull: false })
  const clear = readings.filter(isClear)
  const shortest = Math.min(...clear.map(({ rest }) => rest.length))
  const [first, ...others] = clear.filter(({ rest }) => rest.length === shortest)
  if (!first) return undefined
  const { path, named, inFull, rest } = first
  // Several cities have a 朝阳区: only what all readings agree on is known.
  const agreed = (level: number) =>
    others.every((other) => other.path[level] === path[level]) ? (path[level] ?? '') : ''
  const City = agreed(1)
  // Suzhou has a district twice, as 工业园区 and as 苏州工业园区.
  const isTwice = City && others.every((other) => other.path.length === 3)
  const Area = isTwice ? (path[2] ?? '') : agreed(2)
  return { Province: agreed(0), City, Area, rest, isSure: inFull || named > 1, isWhole: inFull && named > 1 }
}
