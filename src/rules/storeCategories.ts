// The store categories, in the order of the local-life tab's strip.
const names: [Id: number, TypeName: string][] = [
  [1, '美食'],
  [3, '果蔬生鲜'],
  [4, '甜品饮品'],
  [5, '商店超市'],
  [6, '休闲娱乐'],
  [7, '丽人美发'],
  [8, '医学美容'],
  [9, '医疗牙科'],
  [10, '亲子乐园'],
  [11, '结婚摄影'],
  [12, '学习培训'],
  [13, '家居装修'],
  [14, '生活服务'],
  [15, '健身游泳'],
  [16, '旅游景点'],
  [17, '鲜花绿植'],
]

export const categories = [
  { Id: -1, TypeName: '商盟', Thumb: '' },
  ...names.map(([Id, TypeName]) => ({ Id, TypeName, Thumb: `/static/local/${Id}.svg` })),
]
