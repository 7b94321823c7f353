// The store categories. The app's local-life tab holds the ids of the top ones.

/** Id and name of a category, and the names of its sub-categories. */
const tree: [Id: number, name: string, below: string][] = [
  [1, '美食', '中餐 火锅 小吃快餐 面馆 烧烤 日韩料理 西餐 海鲜 早茶 自助餐 川菜 江浙菜'],
  [3, '果蔬生鲜', '水果 蔬菜 水产 肉禽蛋'],
  [4, '甜品饮品', '奶茶 咖啡 蛋糕 冰品 面包'],
  [5, '商店超市', '超市 便利店 药店 烟酒茶 文具'],
  [6, '休闲娱乐', '电影 KTV 棋牌 密室 足浴 台球'],
  [7, '丽人美发', '美发 美甲 美容 纹绣'],
  [8, '医学美容', '皮肤管理 植发'],
  [9, '医疗牙科', '口腔 眼科 中医 体检'],
  [10, '亲子乐园', '游乐园 早教 儿童摄影 手工'],
  [11, '结婚摄影', '婚纱摄影 婚庆 写真'],
  [12, '学习培训', '音乐 舞蹈 外语 驾校 书画'],
  [13, '家居装修', '建材 家具 装修设计'],
  [14, '生活服务', '家政 洗衣 维修 宠物 快印'],
  [15, '健身游泳', '健身房 游泳 瑜伽 球馆'],
  [16, '旅游景点', '景点 酒店 民宿 农家乐'],
  [17, '鲜花绿植', '鲜花 绿植'],
]

interface StoreCategory {
  Id: number
  name: string
  /** The parent category; 0 for a top one. */
  parent: number
}

export const storeCategories: StoreCategory[] = tree.flatMap(([Id, name, below]) => [
  { Id, name, parent: 0 },
  ...below.split(' ').map((name, index) => ({ Id: Id * 100 + index + 1, name, parent: Id })),
])
