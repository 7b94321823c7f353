// The platform's goods categories. The app's home tab holds the ids of the top ones.

/** Id and name of a category, and the names of its sub-categories. */
const tree: [Id: number, name: string, below: string][] = [
  [119, '女装', '连衣裙 衬衫 T恤 牛仔裤 半身裙 针织衫 风衣 羽绒服 卫衣 休闲裤 套装'],
  [187, '女鞋', '单鞋 凉鞋 短靴'],
  [222, '男装', '衬衫 POLO衫 休闲裤 夹克 T恤 毛衣'],
  [276, '男鞋', '休闲鞋 皮鞋 运动鞋'],
  [603, '美妆', '面膜 口红 粉底 精华 防晒 香水'],
  [311, '内衣', '文胸 睡衣 袜子 保暖内衣'],
  [951, '百货', '收纳 餐具 雨伞 清洁 便民贴 全部商品'],
  [1087, '食品', '坚果 糕点 茶叶 礼盒 饮品 粮油 速食'],
  [1181, '生鲜', '水果 蔬菜 蛋类 肉类 水产 乳品'],
  [1502, '洗护', '洗发 沐浴 牙膏 纸品 洗衣'],
  [652, '箱包', '双肩包 拉杆箱 单肩包'],
  [378, '母婴', '纸尿裤 奶瓶 童装 玩具'],
  [458, '手机', '手机 手机壳 充电器'],
  [482, '数码', '耳机 键盘 音箱 智能手环'],
  [543, '家电', '厨房电器 生活电器 个护电器'],
  [697, '运动', '瑜伽 球类 跑步 骑行'],
  [743, '户外', '帐篷 水壶 登山 垂钓'],
  [791, '家装', '灯具 五金 装饰画'],
  [879, '家纺', '四件套 枕头 毛巾 被子'],
  [999, '鲜宠', '鲜花 绿植 宠物粮 宠物用品'],
  [1246, '汽车', '车载电器 清洁养护 内饰'],
  [1412, '图书', '文学 童书 生活'],
  [1569, '乐器', ''],
  [1039, '配饰', '首饰 眼镜 围巾'],
]

interface Category {
  Id: number
  TypeName: string
  /** The parent category; 0 for a top one. */
  parent: number
}

export const categories: Category[] = tree.flatMap(([Id, TypeName, below]) => [
  { Id, TypeName, parent: 0 },
  ...below
    .split(' ')
    .filter(Boolean)
    .map((name, index) => ({ Id: Id * 100 + index + 1, TypeName: name, parent: Id })),
])

/** The id of the sub-category called `name`; 0 when there is none. */
export const categoryWithin = (parent: number, name: string): number =>
  categories.find((category) => category.parent === parent && category.TypeName === name)?.Id ?? 0

/** The sub-category with two thousand generated goods, for testing long lists. */
export const longShelf = categoryWithin(951, '全部商品')
