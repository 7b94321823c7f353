// Two thousand goods for testing long lists: generated on first use, and never stored.
import { defaultMerchId } from '@/api/knownMerchants'
import { longShelf } from './categories'
import { newGoods, type Goods } from './goodsRecords'
import { picture } from '../host/pictures'

const count = 2000
const firstId = 2_000_001
const things =
  '水杯 毛巾 台灯 抱枕 雨伞 书包 拖鞋 饭盒 挂钟 花瓶 积木 耳机 围巾 帽子 香薰 茶壶 地垫 衣架 砧板 风扇'.split(
    ' ',
  )
const styles = '简约 复古 加厚 便携 大号 新款 家用 北欧'.split(' ')

/**
 * Filled by the first call and then shared, so each caller gets the same objects and a change to
 * one stays visible.
 */
let made: Goods[] | undefined

export const longShelfGoods = (): Goods[] =>
  (made ??= Array.from({ length: count }, (_, index) => goodsAt(index)))

/**
 * The id gives the position directly: 2000001 is index 0 and 2002000 is index 1999. Ids outside
 * this range do not trigger the generation.
 */
export const longShelfGoodsById = (Id: number): Goods | undefined =>
  Id >= firstId && Id < firstId + count ? longShelfGoods()[Id - firstId] : undefined

function goodsAt(index: number): Goods {
  // The name changes with every index and the style after each round of 20 names, so index 25 is
  // 复古 with 书包. Prices run from 10.9 to 199.9; index 30 costs 30.9.
  const name = things[index % things.length] ?? ''
  const style = styles[Math.floor(index / things.length) % styles.length] ?? ''
  const ProductPrice = 10 + ((index * 7) % 190) + 0.9
  return newGoods({
    Id: firstId + index,
    MerchId: defaultMerchId,
    Title: `${style}${name} 好用不贵 ${index + 1}号`,
    ShortTitle: name,
    Thumb: picture('goods', name),
    Thumburls: JSON.stringify([picture('goods', name)]),
    ProductPrice,
    CostPrice: Math.floor(ProductPrice * 0.6),
    MarketPrice: ProductPrice + 30,
    Sales: (index * 37) % 5000,
    // Always in stock.
    TotalCnf: 2,
    IsSendFree: 1,
    Pcate: 951,
    Ccate: longShelf,
    CreateTime: '2026-01-01T08:00:00',
  })
}
