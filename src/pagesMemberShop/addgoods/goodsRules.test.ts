/*
 * Checks the editor's rules on plain form objects first, then the way of a goods from the server's
 * records into the form and back. The tables lay a few fields over a form that passes and name the
 * message expected first, or none. Later tests look at what `writeGoods` sends, passing it through
 * JSON where undefined fields must drop out as they would in a request. The last two call a
 * backend created within the test, so they also cover who may change what.
 */
import { expect, test } from 'vitest'
import { createBackend } from '~backend/index'
import type { StoredGoods } from '@/api/goodsEditing'
import { firstProblem } from '@/rules/checks'
import { readGoods, writeGoods, type GoodsForm } from './goodsForm'
import { asPackage, lowestCost, priceChecks, saveChecks, type TypedPrices } from './goodsRules'

/**
 * Has no price or stock of its own; a test adds what it needs. `paramsId` is the name by which
 * stored and typed options are matched.
 */
const cell = { params1Title: '颜色', params1Content: { content: '红', url: '' }, paramsId: '红' }
/**
 * Puts the cells into one row. Called without cells it gives an empty row, which counts as options
 * not yet set.
 */
const withCells = (...cells: GoodsForm['specs']['matrix'][number]) => ({
  HasOption: true,
  specs: { kinds: [], values: [], matrix: [cells] },
})
/**
 * The least that passes every check; the stock of 1000 comes from the defaults. The first table
 * entry, which changes nothing, proves this, so another entry fails only through its own fields.
 */
const sound = { ...readGoods(), Title: '茶', Thumburls: ['a.jpg'], ProductPrice: '100', CostPrice: '50' }

// Several entries sit right at a limit. 300 is over 3 × 99 = 297 and is refused, while 2.1 against
// 0.7 passes; plain floating point makes 0.7 × 3 slightly less than 2.1 and would refuse it. An
// entry with two problems, such as a blank title without pictures, also fixes the order of the
// checks.
test.each<[Partial<GoodsForm>, string?]>([
  [{}],
  [{ Title: ' ', Thumburls: [] }, '请输入商品名称'],
  [{ Thumburls: [] }, '请上传主图图片'],
  [withCells(), '请设置规格参数'],
  [withCells({ ...cell, ProductPrice: '9' }, cell), '请设置规格参数'],
  [{ IsJoin: true, ProductPrice: 300, CostPrice: 99 }, '加盟选购商品不能超过2.5折'],
  [{ IsJoin: true, ProductPrice: '2.1', CostPrice: '0.7' }],
  [{ IsJoinFl: true, CostPrice: 20 }, '采购价不得超过2折'],
  [{ IsJoinFl: true, CostPrice: '20.01' }],
  [{ IsJinPin: true }, '请选择精品专区分类'],
  [{ IsNineStatrs: true, ProductPrice: 199, CostPrice: 100 }, '九星新零售商品价格请设置成100元以上'],
  [{ IsNineStatrs: true, ProductPrice: '128.14', CostPrice: '28.14' }],
  [{ IsstatusTime: true, StatustimeStart: '2026-05-01 08:00' }, '请设置上架时间'],
  [{ IsJoin: true, ProductPrice: '' }, '请先设置零售价格'],
  [{ Type: 5 }, '请输入认养天数'],
  [{ ProductPrice: 0, CostPrice: 0 }, '请设置商品价格'],
  [{ IsZengLQ: true, GiveMiaoSha: '29' }],
  [{ IsZengLQ: true, GiveMiaoSha: '30' }, '赠送礼券数量不得超过30%'],
  [{ IsZengLQ: true }, '请设置赠送礼券数量'],
  [{ CostPrice: '100.01' }, '成本价不能大于零售价'],
  [withCells({ ...cell, ProductPrice: '9', CostPrice: '9.5' }), '成本价不能大于零售价'],
  [withCells({ ...cell, ProductPrice: '9', CostPrice: '5' }), '请设置红库存数量'],
  [{ Total: '' }, '请输入库存数量'],
  [{ Total: 0 }],
  [{ MinBuy: 10, MaxBuy: 9 }, '单次最少购不能大于单次最多购'],
  [{ MinBuy: 10, UserMaxBuy: 9 }, '单次最少购不能大于会员总限购'],
  [{ MinBuy: 10, MaxBuy: 0 }],
  [{ DispatchType: 0 }, '请选择运费模板'],
  [{ DispatchPrice: '15.5', Ednum: '3' }],
  [{ DispatchPrice: '' }],
  [
    { IsstatusTime: true, StatustimeStart: '2026-05-02 08:00', StatustimeEnd: '2026-05-01 09:00' },
    '结束时间必须晚于开始时间',
  ],
])('saving %j: %s', (fields, problem = undefined) => {
  // Only the purchasing picker counts as filled. So the `IsJoinFl` entries get as far as their
  // price rule, while boutique goods and freight by template stop at the missing choice.
  const checks = saveChecks({ ...sound, ...fields }, { purchasing: true, boutique: false, template: false })
  expect(firstProblem(checks)?.[1]).toBe(problem)
})

test.each<[Partial<TypedPrices>, string?]>([
  [{ ProductPrice: '15' }],
  [{ ProductPrice: 0 }, '请输入商品零售原价'],
  [{ ProductPrice: '.' }, '请输入正确的金额'],
  [{ CostPrice: '9' }, '设置的成本价低于初始成本'],
  [{ CostPrice: '21' }, '成本价不能大于零售价'],
])('the price dialog with %j: %s', (typed, problem = undefined) => {
  // The typed fields replace these, with 12 as the lowest cost: 9 is below it, 21 is above the
  // price of 20, and a price of 15 still covers the cost.
  const current = { ProductPrice: 20, MarketPrice: 0, CostPrice: 12 }
  expect(firstProblem(priceChecks({ ...current, ...typed }, 12))?.[1]).toBe(problem)
})

test('a stored cost can be lowered only where it was a mistake', () => {
  const storedAt = (CostPrice: number) =>
    lowestCost({ ShopGoods: { ProductPrice: 30, CostPrice }, ShopGoodsChild: null, ShopGoodsSpec: null })
  // 105 is over the price of 30, so it counts as a mistake and sets no lower limit; neither does a
  // goods that isn't stored yet.
  expect([storedAt(20), storedAt(105), lowestCost()]).toEqual([20, 0, 0])
})

test('a package sets price and cost; with options, those of every cell', () => {
  const chosen = { Level: 2, LevelName: '', Price: 299, Commission1: 60, Commission2: 30, Commission3: 120 }
  expect(asPackage(sound, chosen)).toEqual({ JoinLevel: 2, ProductPrice: 299, CostPrice: 147 })
  expect(asPackage({ ...sound, ...withCells(cell) }, chosen)).toMatchObject({
    CostPrice: 177,
    specs: { matrix: [[{ ProductPrice: 299, CostPrice: 147 }]] },
  })
})

test('a new goods sends its merchant, and nothing that was never set', () => {
  // `Id` 0 makes it a new goods, so user 3 is sent as `MerchId`.
  const { ShopGoods, ShopGoodsChild } = JSON.parse(JSON.stringify(writeGoods(sound, 0, 3)))
  expect(ShopGoods).toMatchObject({
    MerchId: 3,
    Thumb: 'a.jpg',
    Cash: 2,
    IsChecked: '1',
    StatustimeEnd: null,
  })
  // Guards the set of fields sent: one that gains or loses a default changes this number.
  expect(Object.keys(ShopGoods)).toHaveLength(68)
  expect(ShopGoodsChild).toMatchObject({ NocomMission: 1, DispatchType: 1 })
})

// The columns are the stored `IsJinPin`, the surcharge expected for the goods, and the one
// expected for its red option.
test.each([
  [0, 0, 0],
  [1, 30, 25],
])('boutique goods (before: %i) cost nothing more for a typed crossed-out price', (IsJinPin, own, ofRed) => {
  const stored = [{ ...cell, params1Content: '', ProductPrice: 100, MarketPrice: 25 }]
  const ShopGoods = { IsJinPin, MarketPrice: 30, GoodsOption: JSON.stringify([stored]) }
  // 399 is typed everywhere. The red option has a stored counterpart, the blue one doesn't.
  const form = {
    ...sound,
    ...withCells({ ...cell, MarketPrice: '399' }, { ...cell, paramsId: '蓝', MarketPrice: '399' }),
    MarketPrice: '399',
  }
  const written = (isBoutique: boolean) => {
    const records = { ShopGoods, ShopGoodsChild: null, ShopGoodsSpec: null }
    const { MarketPrice, GoodsOption } = writeGoods(
      { ...form, IsJinPin: isBoutique },
      7,
      3,
      records,
    ).ShopGoods
    const options = JSON.parse(String(GoodsOption)).flat() as { MarketPrice: unknown }[]
    return [MarketPrice, ...options.map((option) => option.MarketPrice)]
  }
  // In the order goods, red, blue. For goods that were boutique before, red keeps its stored 25
  // and blue falls back to the goods' 30; for the others all three are 0.
  expect(written(true)).toEqual([own, ofRed, own])
  expect(written(false)).toEqual(['399', '399', '399'])
})

test('a picture is deleted by its owner or an administrator; one that is gone can still leave its goods', () => {
  const backend = createBackend()
  backend.db.uploads['yobshop/a.jpg'] = { UserId: 3, file: new Blob() }
  const request = { Url: '/pictures/uploads/yobshop/a.jpg' }
  // The order matters: 900 is a stranger and fails, 1 is the administrator and deletes the
  // picture, so owner 3 then asks for one that is already gone and must still succeed.
  const replies = [900, 1, 3].map((Id) =>
    backend.call('UserInfo/DeleteQiniuImgInfo', request, backend.tokenOf(Id)),
  )
  expect(replies).toMatchObject([{ Result: false }, { Result: true }, { Result: true }])
  expect(backend.db.uploads).toEqual({})
})

test('no goods changes by being loaded and saved; only its merchant or an administrator may do either', () => {
  const backend = createBackend()
  const [admin, stranger] = [backend.tokenOf(1), backend.tokenOf(900)]
  // Values that the form can't hold exactly: a description that isn't JSON and a time with
  // seconds. They survive only because `writeGoods` sends back untouched fields as stored.
  Object.assign(backend.db.goods[0]!, {
    Content: '<p>旧版详情</p>',
    StatustimeStart: '2026-05-01T08:00:30',
    BuyLevels: '[{"id":2,"levelName":"中级店长","ischeck":true}]',
  })
  // Kept as text, so that it can't change along with the records.
  const before = JSON.stringify(backend.db.goods)
  for (const { Id, MerchId } of backend.db.goods) {
    const { Data } = backend.call('BShopInfo/GetGoodsInfo', { Id }, admin) as { Data: StoredGoods }
    // The administrator's 1 is passed as the user, yet with a nonzero `Id` no `MerchId` is sent,
    // so the goods stay with their merchant.
    const save = JSON.parse(JSON.stringify(writeGoods(readGoods(Data), Id, 1, Data)))
    const reply = backend.call('BShopInfo/UpdateShopGoods', save, admin)
    expect(reply, `goods ${Id}`).toMatchObject({ Result: true })
    // A sample is enough for the refusal; goods of 900 are skipped, since that user may save them.
    if (Id % 20 === 0 && MerchId !== 900)
      expect(backend.call('BShopInfo/UpdateShopGoods', save, stranger)).toMatchObject({ Result: false })
  }
  expect(backend.db.goods).toEqual(JSON.parse(before))
})
