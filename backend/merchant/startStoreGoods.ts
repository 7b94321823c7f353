// At the start: a menu, a corner shop's range, the selling centre's goods and the categories of the online shops.
import { GoodsFamily } from '@/api/storeGoods'
import { add, round2, type Db } from '../core/db'
import { optionTexts, type SpecKind } from '../goods/goodsOptions'
import { picture } from '../host/pictures'
import { noStoreGoods, type Shelf } from './storeGoodsRecords'

/**
 * Key order matters here: `stock` walks the categories in the order they are written, and for
 * selling goods it turns the position into a zone number.
 */
type Range = Record<
  string,
  [Title: string, price: number, description: string, specs?: [SpecKind, SpecKind?]][]
>

const flavours: SpecKind = ['口味', ['原味', '微辣', '麻辣']]

const menu: Range = {
  招牌馄饨: [
    ['荠菜鲜肉馄饨', 16, '当天现包，一碗十二只，配骨汤'],
    ['三鲜大馄饨', 22, '鲜肉、开洋、榨菜，老无锡的味道'],
    ['虾仁蟹籽馄饨', 28, '每只一颗整虾仁'],
    ['红汤拌馄饨', 18, '秘制酱汁，咸中带甜', [flavours]],
    ['鸡汤小馄饨', 12, '皮薄如纸，老母鸡吊汤'],
  ],
  面饭: [
    ['葱油拌面条', 10, '小香葱慢火熬油'],
    ['酱排骨盖饭', 26, '两块酱排骨，配时蔬'],
    ['牛肉粉丝汤', 19.8, '黄牛肉配红薯粉', [flavours, ['类型', ['加香菜', '不加香菜']]]],
  ],
  小吃: [
    ['玉兰饼', 4.5, '糯米皮鲜肉馅，现炸'],
    ['五香卤蛋', 2.5, '老卤浸足一夜'],
    ['凉拌黄瓜', 8, '蒜香爽口'],
    ['桂花糖糕', 6, '金桂花，微甜'],
  ],
  饮品: [
    ['现磨豆浆', 4, '非转基因黄豆', [['口味', ['原味', '加糖']]]],
    ['冰镇酸梅汁', 6, '乌梅、山楂熬制'],
  ],
}

const cornerShop: Range = {
  酒水饮料: [
    ['天然矿泉水', 2, '550ml'],
    ['鲜榨橙汁', 9.9, '300ml，冷藏'],
    ['原味酸奶', 6.5, '200g'],
  ],
  休闲零食: [
    ['每日坚果', 5.8, '25g 独立小包'],
    ['全麦面包', 8.8, '当日烘焙'],
  ],
  日用百货: [
    ['原木抽纸', 12.9, '三包装'],
    ['折叠晴雨伞', 29, '八骨防风', [['颜色', ['藏青', '米白']]]],
  ],
}

/** One category for each selling zone, in the zones' order. */
const sellingRange: Range = {
  茶饮滋补: [
    ['太湖翠竹绿茶', 100, '明前采摘，100g 罐装'],
    ['土蜂蜜', 100, '500g 玻璃瓶'],
  ],
  品质家居: [
    ['宜兴紫砂壶', 198, '原矿紫泥，220ml'],
    ['桑蚕丝枕巾', 198, '一对装'],
  ],
  珠宝配饰: [
    ['淡水珍珠项链', 499, '8-9mm 近圆强光'],
    ['和田玉戒指', 499, '附鉴定证书'],
  ],
}

/** By merchant: each category with the words by which it takes goods. Some goods stay without one. */
const onlineCategories: Record<number, Record<string, RegExp>> = {
  3: {
    时令生鲜: /桃|橙|梨|莓|水果|菜|虾|蟹|肉/,
    粮油零食: /坚果|米|油|茶|糕|饼|奶|酒/,
    服饰鞋包: /衣|衫|裙|裤|鞋|包/,
    居家日用: /巾|被|枕|锅|杯|灯|洗/,
  },
  38615: { 农场直供: /蛋|鸡/ },
}

function addCategory(db: Db, MerchId: number, shelf: Shelf, CateName: string) {
  // Equal sort numbers keep these categories in the order they were added, because the sort in
  // `categoriesOf` is stable.
  const category = { MerchId, shelf, CateName, Status: 1, DisplayOrder: 0, ParentId: 0, CategoryImg: '' }
  return add(db.shopCategories, category).Id
}

/** Above the ids of online goods and those that the platform keeps for itself. */
const firstGoodsId = 700_001

/**
 * Adds one merchant's range. Categories come first, because every goods row stores the id of its
 * category row.
 */
function stock(db: Db, MerchId: number, IsCell: GoodsFamily, range: Range) {
  const isSelling = IsCell === GoodsFamily.selling
  // The index becomes `CellgoryId` for selling goods, counted from one: 茶饮滋补 gets 1, 珠宝配饰 gets 3.
  // Store goods get 0. Reordering `sellingRange` would therefore move goods to another zone.
  for (const [index, [CateName, rows]] of Object.entries(range).entries()) {
    const CategoryId = addCategory(db, MerchId, IsCell, CateName)
    for (const [Title, ProductPrice, content, specs] of rows) {
      // Ids follow from the table's length, so the numbering runs on across calls: the fourteen
      // dishes of the menu take 700001 to 700014, and the corner shop starts at 700015. This holds
      // as long as nothing is removed between the calls.
      const Id = firstGoodsId + db.storeGoods.length
      // Store goods cost 84% of the price and selling goods 20%. A price of 16 gives a cost of
      // 13.44 and an `InCome` of 2.56; a selling price of 198 gives a cost of 39.6.
      const CostPrice = round2(ProductPrice * (isSelling ? 0.2 : 0.84))
      const prices = { ProductPrice, CostPrice, MarketPrice: ProductPrice, ProductWeight: 0, Total: 600 }
      // The order of the spreads counts: defaults first, then this row's values, then the option
      // fields, which win where names coincide. `Sales` is made up from the id and lies between 20
      // and 419; id 700001 gives 157.
      db.storeGoods.push({
        ...noStoreGoods,
        Id,
        MerchId,
        IsCell,
        Title,
        CategoryId,
        CellgoryId: isSelling ? index + 1 : 0,
        image: picture('goods', Title),
        Content: JSON.stringify({ addImageList: [picture('goods', Title, 2)], content }),
        ProductPrice,
        CostPrice,
        InCome: round2(ProductPrice - CostPrice),
        Sales: 20 + ((Id * 137) % 400),
        ...(specs && optionTexts(prices, specs)),
      })
    }
  }
}

/**
 * The online part reads `db.goods`, so those goods have to be in place before this runs.
 */
export function startStoreGoods(db: Db) {
  stock(db, 25, GoodsFamily.store, menu)
  stock(db, 900, GoodsFamily.store, cornerShop)
  stock(db, 1, GoodsFamily.selling, sellingRange)
  for (const [merchant, categories] of Object.entries(onlineCategories)) {
    const shop = db.goods.filter(({ MerchId }) => MerchId === Number(merchant))
    for (const [CateName, words] of Object.entries(categories)) {
      const Id = addCategory(db, Number(merchant), 'online', CateName)
      // The first matching category wins, since `||=` leaves an id that is already set. A title
      // with both 菜 and 油 goes to 时令生鲜, which is listed before 粮油零食.
      for (const goods of shop) if (words.test(goods.ShortTitle)) goods.ShopCategoryId ||= Id
    }
  }
}
