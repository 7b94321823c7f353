// The goods and freight templates of the shops at the start.
import { defaultMerchId } from '@/api/knownMerchants'
import { categoryWithin } from './categories'
import { timeText, type Db } from '../core/db'
import { optionTexts, type SpecKind } from './goodsOptions'
import { newGoods, type Goods } from './goodsRecords'
import { picture } from '../host/pictures'
import { fixedGoods, shelves, specials } from './startShelves'

const firstId = 1001
const hour = 3_600_000

/**
 * Dropping empty lines lets the tables hold blank lines between groups without using up an index.
 */
const rowsOf = (table: string) => table.split('\n').filter(Boolean)

export function startGoods(db: Db) {
  const start = db.now()
  // The row count bounds the ages: index 0 is 10 hours old and index 1 is 155. As 29 is prime,
  // ages repeat only if the count becomes a multiple of 29.
  const rows = rowsOf(shelves)
  // Shuffles the ages, so that "newest first" mixes the categories.
  const age = (index: number) => timeText(start - (((index * 29) % rows.length) + 2) * 5 * hour)
  // Ids follow the position of the row, so a row inserted in the middle shifts the ids of those
  // after it. This assignment replaces the array and must come before the fixed goods are pushed.
  db.goods = rows.map((row, index) => goodsIn(row, age(index), firstId + index))
  // Without a shelf id the row supplies its own. An age of 200 days puts these behind the shelf
  // goods.
  for (const row of rowsOf(fixedGoods)) db.goods.push(goodsIn(row, timeText(start - 4800 * hour)))
  db.freightTemplates = freightTemplates()
}

const views = (name: string, kind: 'goods' | 'banner') =>
  JSON.stringify([1, 2, 3].map((view) => picture(kind, name, view)))

/** A shelf row begins with its category id, a row of the fixed goods with the goods id. */
function goodsIn(row: string, CreateTime: string, shelfId?: number): Goods {
  const [head = '', name = '', Title = '', prices = '', specs = ''] = row.split(' | ')
  const [number, category = ''] = head.split(' ')
  // Only the first three words are read as numbers; the unit turns into NaN and is ignored. Any
  // fifth word means free shipping.
  const [ProductPrice, CostPrice, MarketPrice] = prices.split(' ').map(Number)
  const [, , , Unit, shipping] = prices.split(' ')
  // The leading number is the category of a shelf row but the id of a fixed one, which then has
  // category 0.
  const Id = shelfId ?? Number(number)
  const Pcate = shelfId ? Number(number) : 0
  const IsSendFree = shipping ? 1 : 0
  // `delivery` belongs in `child`, so it is taken out before the other overrides are spread.
  const { delivery, ...special } = specials[name] ?? {}
  // The overrides come last and win over the derived values. Id 1001 has no override for these two
  // and gets 1037 sales and a stock of 293.
  const goods = newGoods({
    Id,
    MerchId: defaultMerchId,
    Title,
    Unit,
    IsSendFree,
    CreateTime,
    ProductPrice: ProductPrice ?? 0,
    CostPrice,
    MarketPrice,
    SubTitle: `${name}，${Title.split(' ').at(-1)}。`,
    ShortTitle: name,
    KeyWords: `${category},${name}`,
    Thumb: picture('goods', name),
    Thumburls: views(name, 'goods'),
    Content: JSON.stringify({ content: views(name, 'banner'), title: Title.replaceAll(' ', '，') }),
    Sales: (Id * 37) % 4000,
    Total: 80 + ((Id * 13) % 400),
    ProductWeight: 500,
    ShopParam: JSON.stringify([
      { title: '产地', content: '江苏无锡' },
      { title: '品名', content: name },
    ]),
    Pcate,
    Ccate: categoryWithin(Pcate, category),
    child: { DispatchPrice: IsSendFree ? 0 : 6, ...delivery },
    ...special,
  })
  // The options are built last, from goods that already carry their overrides.
  return specs ? Object.assign(goods, optionTexts(goods, specKinds(specs))) : goods
}

/** "颜色:杏色/黑色 尺码:S/M" */
function specKinds(specs: string): [SpecKind, SpecKind?] {
  // Only the first two kinds are used; a third would be dropped.
  const [first, second] = specs.split(' ').map((kind): SpecKind => {
    const [title = '', values = ''] = kind.split(':')
    return [title, values.split('/')]
  })
  return [first!, second]
}

const near = '江苏省,浙江省,上海市,安徽省'
const far = '新疆维吾尔自治区,西藏自治区,内蒙古自治区,青海省,宁夏回族自治区,海南省'

/**
 * `DispatchId` in `specials` points to these ids, and each template has the same merchant as the
 * goods that use it. Change them together.
 */
const freightTemplates = (): Db['freightTemplates'] => [
  {
    Id: 1,
    MerchId: defaultMerchId,
    DispatchName: '标准快递',
    unit: 'piece',
    Areas: [
      { cityName: near, firstMoney: 6, addMoney: 1 },
      { cityName: far, firstMoney: 20, addMoney: 10 },
      { cityName: '全国', firstMoney: 10, addMoney: 2 },
    ],
  },
  {
    Id: 2,
    MerchId: 25,
    DispatchName: '冷链快递',
    unit: 'kilogram',
    Areas: [
      { cityName: near, firstMoney: 12, addMoney: 4 },
      { cityName: '全国', firstMoney: 25, addMoney: 8 },
    ],
  },
  {
    Id: 3,
    MerchId: 38615,
    DispatchName: '鸡蛋专送',
    unit: 'piece',
    Areas: [
      { cityName: near, firstMoney: 8, addMoney: 3 },
      { cityName: '全国', firstMoney: 15, addMoney: 6 },
    ],
  },
]
