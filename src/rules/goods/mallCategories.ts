// The top categories of the platform's goods, in the order of their strips.
const names: [Id: number, TypeName: string][] = [
  [119, '女装'],
  [187, '女鞋'],
  [222, '男装'],
  [276, '男鞋'],
  [603, '美妆'],
  [311, '内衣'],
  [951, '百货'],
  [1087, '食品'],
  [1181, '生鲜'],
  [1502, '洗护'],
  [652, '箱包'],
  [378, '母婴'],
  [458, '手机'],
  [482, '数码'],
  [543, '家电'],
  [697, '运动'],
  [743, '户外'],
  [791, '家装'],
  [879, '家纺'],
  [999, '鲜宠'],
  [1246, '汽车'],
  [1412, '图书'],
  [1569, '乐器'],
  [1039, '配饰'],
]

export const mallCategories = names.map(([Id, TypeName]) => ({
  Id,
  TypeName,
  Thumb: `/static/category/${Id}.png`,
}))
