/*
 * Drives the merchant's goods pages in a browser as a user would, by the texts on the screen, and
 * checks both what is shown and what ends up in the test server's `server.db`. Each test opens the
 * app as a numbered user, often after changing the records in `before`. Faults are set up ahead of
 * the tap that meets them: a call can be refused, fail, lose its answer or be held back. Many
 * tests change the server's records while a form is open, so the order of the steps is part of
 * what they test.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { openPage } from '@/framework/navigation'
import { chooseFiles } from '@/phone/camera'
import { askPermission } from '@/phone/permission'
import { writeStore } from '@/framework/store'
import { config } from '@/utils/config'
import { networkLost } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { byId } from '~backend/core/db'
import { categoriesOf } from '~backend/merchant/storeGoodsRecords'
import {
  arrives,
  gone,
  openApp,
  pickedOn,
  pressBack,
  query,
  reloadApp,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { next, picture } from '~test/phone'

const storeShelf = 'pagesMember/storeshop/storeshop'
const storeForm = 'pagesMember/addstroeshop/addstroeshop'
const stored = (Title: string) => server.db.storeGoods.filter((goods) => goods.Title === Title)
/** How an option gets its price; `late`: the ratio is granted meanwhile. */
interface Priced {
  IsJoin?: boolean
  late?: boolean
  typed?: string
}
/**
 * Returns the record itself and not a copy, so assigning to its fields changes the database.
 */
const dishIn = (db: typeof server.db, name: string) => db.storeGoods.find(({ Title }) => Title === name)!

test.each([
  [storeShelf, 25, '牛肉粉丝汤', 'StoreInfo/CashierGoods'],
  ['pagesCell/qianshop/qianshop', 1, '宜兴紫砂壶', 'StoreInfo/CellGoods'],
] as const)('%s: a goods that is saved untouched stays as it was', async (shelf, as, Title, save) => {
  await openApp(shelf, { as })
  // Values that differ from the defaults of `newGoods`, so that a field lost between reading and
  // writing would show up in the comparison at the end.
  const unshown = {
    DisplayOrder: 7,
    IsHot: 1,
    Parcel: 0,
    ShopNotice: '须知',
    PackingCharges: 12.5,
    BuyLevels: '[1]',
  }
  // The copy is taken after the values are set, and later writes to the record don't reach it.
  const before = { ...Object.assign(stored(Title)[0]!, unshown, { CostPrice: 3.33 }) }
  // Refuses the first load: the form must not offer its button while it has no record, or defaults
  // could be saved over the goods.
  server.refuses('StoreInfo/GetCashierGoodsDetailsInfo', '系统繁忙')
  await tap(Title)
  await sees('系统繁忙')
  expect(view()).not.toContain('确定修改')
  await tap('重新加载')
  await sees('确定修改')
  // Without a reason, its defaults come alone.
  server.refuses('StoreInfo/GetCashierGoodsDetailsInfo', '')
  // This tap reads the latest record first. The answer holds no goods with a title, so
  // `readLatest` doesn't accept it and nothing is sent.
  await tap('确定修改')
  await sees('操作没有成功')
  await tapTwice('确定修改')
  await arrives(shelf)
  // One request in all: the failed tap sent none, and the double tap counts once.
  expect(sent(save)).toHaveLength(1)
  expect(stored(Title)).toEqual([before])
})

test('a dish that is renamed keeps the stock that guests have left meanwhile', async () => {
  await openApp(storeShelf, { as: 25, before: (db) => (dishIn(db, '牛肉粉丝汤').Total = 5) })
  await tap('牛肉粉丝汤')
  await type('请输入商品名称', '牛肉粉丝煲')
  // The form has loaded 5 and the stock falls to 3 afterwards. Only the name was typed, so saving
  // has to take the stock from the latest record instead of writing 5 back.
  dishIn(server.db, '牛肉粉丝汤').Total = 3
  await tap('确定修改')
  await arrives(storeShelf)
  expect(stored('牛肉粉丝煲')).toMatchObject([{ Total: 3 }])
})

test('a store whose ratio was granted meanwhile prices its first dish; an emptied stock is unlimited', async () => {
  await openApp(storeShelf, { as: 25, before: (db) => (byId(db.users, 25)!.max_ratio = 0) })
  // Only the server knows the new ratio at this point; the app still has 0 and must learn of it
  // when the form for a new goods opens.
  server.user(25).max_ratio = 20
  await tap('添加商品')
  await type('请输入商品零售价格', '50')
  // With a price of 50 the cost becomes 42, which leaves a fee of 8, or 16%.
  await sees('服务费支出：8')
  await pressBack()
  dishIn(server.db, '牛肉粉丝汤').Total = 0
  await tap('牛肉粉丝汤')
  await sees('已售罄')
  await type('-1为不限量供应', '')
  await sees('不限量')
  await tap('确定修改')
  await arrives(storeShelf)
  expect(dishIn(server.db, '牛肉粉丝汤').Total).toBe(-1)
})

test('a new goods with options needs their prices, and is added once although its answer is lost', async () => {
  await openApp(storeShelf, { as: 25 })
  await tap('小吃')
  await tap('添加商品')
  await type('请输入商品名称', '春卷')
  next(askPermission, 1)
  next(chooseFiles, [picture()])
  await tap('添加图片')
  await tap('商品规格：', 1)
  await tap('规 格：')
  await tap('口味')
  await tap('口味：')
  for (const flavour of ['甜', '咸']) {
    await tap('新增口味：')
    await type('请输入规格名称', flavour)
    await tap('确定')
    await sees(`${flavour}：`)
  }
  await tapTwice('保存')
  await arrives(storeForm)
  await tap('添加商品')
  // Both options exist but have no price yet, so `isFullyPriced` stops the save.
  await until(() => expect(document.querySelector('[role=alert]')?.textContent).toContain('请设置规格参数'))

  await tap('规格参数：')
  await tap('口味：甜')
  // 50 and then 10 are copied to the other option, while 12 is saved without copying. So 甜 ends at
  // 12 and 咸 at 10, which shows that a later copy overwrites an earlier one.
  await type('请输入现价', '50')
  await tap('复制参数')
  await type('请输入现价', '10')
  await tap('复制参数')
  await type('请输入现价', '12')
  await tap('保存')
  await arrives('pagesMember/addstroeshop/editGoodsOption')
  await tap('保存')
  // The goods takes the prices of its cheapest option: 10 with a cost of 8.4 leaves 1.6.
  await sees('服务费支出：1.6')
  // The goods is stored but the answer to the save is lost. The list can be read once and is then
  // lost too, so the first tap can't tell how it ended. The second tap must find the goods by its
  // picture instead of adding another.
  server.loses('StoreInfo/CashierGoods')
  server.passes('StoreInfo/GetCashierGoodsCategoryInfo')
  server.loses('StoreInfo/GetCashierGoodsCategoryInfo')
  await tap('添加商品')
  await sees(networkLost)
  await tap('添加商品')
  await arrives(storeShelf)
  await sees('春卷')
  expect(stored('春卷')).toMatchObject([{ ProductPrice: 10, CostPrice: 8.4, InCome: 1.6, Total: -1 }])
  // Each cost is 84% of its own price: 12 gives 10.08 and 10 gives 8.4.
  expect(JSON.parse(stored('春卷')[0]!.GoodsOption)).toMatchObject([
    [{ paramsId: '甜', ProductPrice: '12', CostPrice: 10.08, Stock: -1 }],
    [{ paramsId: '咸', ProductPrice: '10', CostPrice: 8.4 }],
  ])
})

// A price of 50 gives a cost of 42 once the ratio is there. The franchise member may type the
// cost, so a typed 0 counts as meant and the fee is the whole 50.
test.each([
  ['options that were priced before the ratio was granted get their cost', {}, 42],
  ['so do those whose page was opened before', { late: true }, 42],
  ['a franchise member’s typed 0 stays', { IsJoin: true, typed: '0' }, 0],
])('%s', async (_, { IsJoin = false, late = false, typed = '' }: Priced, cost) => {
  const before = (db: typeof server.db) => void Object.assign(byId(db.users, 25)!, { max_ratio: 0, IsJoin })
  await openApp(storeForm, { as: 25, before })
  // Changes the server's user and then refreshes the session, which is what the form's watcher on
  // `max_ratio` reacts to.
  const grant = () => {
    server.user(25).max_ratio = 20
    return session.refresh()
  }
  await tap('商品规格：', 1)
  for (const step of ['规 格：', '口味', '口味：', '新增口味：']) await tap(step)
  await type('请输入规格名称', '甜')
  await tap('确定')
  await tap('保存')
  await arrives(storeForm)
  await tap('规格参数：')
  await tap('口味：甜')
  await type('请输入现价', '50')
  if (typed) await type('请输入成本价', typed)
  // Here the ratio arrives while the option's page is still open; in the other cases it arrives
  // below, after the form has taken over the options.
  if (late) await grant()
  await tap('保存')
  await arrives('pagesMember/addstroeshop/editGoodsOption')
  await tap('保存')
  await arrives(storeForm)
  if (!late) await grant()
  await sees(`服务费支出：${50 - cost}`)
  await tap('规格参数：')
  await arrives('pagesMember/addstroeshop/editGoodsOption')
  // The options travel as JSON in the page's address, in rows; this takes the first option of the
  // first row.
  const [[option]] = JSON.parse(query()!.option!)
  expect(Number(option.CostPrice)).toBe(cost)
})

test('a dish that was typed before the ratio was granted has its cost when the form comes back', async () => {
  const before = (db: typeof server.db) => void (byId(db.users, 25)!.max_ratio = 0)
  await openApp(storeForm, { as: 25, before })
  await type('请输入商品零售价格', '50')
  await sees(/分账权限小于16%/)
  // The ratio is put into the stored user before the reload, so the form starts with it and sees
  // no change. The cost must come from the watcher's immediate first run.
  writeStore(config.UserInfo, { ...session.user, max_ratio: 20 })
  await reloadApp()
  await sees('服务费支出：8')
})

test("a new shop's first dish gets its category from the form, which keeps what was typed", async () => {
  await openApp(storeForm, {
    as: 25,
    // Removes the shop's categories so that the form has none to offer.
    before: (db) => (db.shopCategories = db.shopCategories.filter(({ MerchId }) => MerchId !== 25)),
  })
  await type('请输入商品名称', '春卷')
  await tap('还没有分类，去添加')
  await type('请输入分类名称', '小吃')
  await tap('确定')
  await gone('添加商品分类')
  await sees(/商品分类：\s*小吃/)
  expect(document.querySelector<HTMLInputElement>('[name="*商品名称："]')?.value).toBe('春卷')
})

test('a shop opens on all goods; a tap on a category leaves its own, and a second tap brings all back', async () => {
  await openApp('pagesMember/netshop/netshop', {
    as: 3,
    before(db) {
      // Splits the goods over two categories by title, so that choosing the first one hides 连衣裙.
      const [first, second] = categoriesOf(db, 3, 'online')
      for (const goods of db.goods)
        goods.ShopCategoryId = goods.Title.includes('每日') ? first!.Id : second!.Id
    },
  })
  await sees('每日一包')
  await sees('连衣裙')
  await tap('时令生鲜')
  await gone('连衣裙')
  await tap('时令生鲜')
  await sees('连衣裙')
})

test('a saved dish shows under its category and among all, marked while it is off sale', async () => {
  await openApp(storeShelf, { as: 25 })
  await tap('小吃')
  await tap('玉兰饼')
  await type('请输入商品名称', '玉兰大饼')
  await tap('商品上架：', 1)
  await tap('确定修改')
  await sees(/玉兰大饼\s*月售：\d+\s*已下架/)
  await tap('小吃')
  await sees('牛肉粉丝汤')
  await sees('玉兰大饼')
})

test("online options keep their opening cost, and a copy spares the supplier's stock", async () => {
  await openApp('pagesMember/netshop/netshop', { as: 3 })
  // Without a `specId` the option takes a copied stock; 蓝 gets one below and must keep its own 1.
  const cell = (content: string, specId = '') => [
    {
      params1Title: '颜色',
      params1Content: { content, url: '' },
      paramsId: content,
      specId,
      ProductPrice: 20,
      CostPrice: 10,
      Stock: 1,
    },
  ]
  const option = JSON.stringify([cell('红'), cell('蓝', 'a1'), cell('绿')])
  const costs = JSON.stringify({ 红: 10 })
  // Awaited only at the end, because it settles when the last save hands the matrix back.
  const matrix = pickedOn(
    'pagesMemberShop/addgoods/editGoodsOption',
    { option, itemnum: 1, costs },
    'goodsoption',
  )
  await tap('颜色：红')
  await type('请输入成本价', '12')
  // Stored and opening cost are both 10, so 12 is taken and 9 is refused, leaving 12 to be copied.
  await type('请输入成本价', '9')
  await sees('设置成本价不能低于初始成本')
  await type('请输入库存数量', '5')
  await tap('复制参数')
  await tap('确认更新')
  await tap('保存')
  await arrives('pagesMemberShop/addgoods/editGoodsOption')
  await tap('保存')
  expect((await matrix)?.flat().map(({ CostPrice, Stock }) => `${CostPrice} ${Stock}`)).toEqual([
    '12 5',
    '12 1',
    '12 5',
  ])
})

test('the fields show what is saved: a lone point as 0, a cost above the cap as the cap', async () => {
  await openApp('pagesCell/addcellshop/addcellshop', { as: 1 })
  await type('请输入商品零售价格', '.')
  expect(document.querySelector<HTMLInputElement>('[name*=商品价格]')?.value).toBe('0.')
  await type('请输入商品零售价格', '100')
  // 25 exceeds 20% of the price 100, so the field itself must change to 20.
  await type('请输入商品成本价格', '25')
  await sees('成本高于零售价20%')
  expect(document.querySelector<HTMLInputElement>('[name*=成本价格]')?.value).toBe('20')
})

test.each([
  ['商品库存：', '-1', '25'],
  ['商品重量：', '', '250'],
])('typing into %s, which holds "%s"', async (label, held, typed) => {
  await openApp(storeForm, { as: 25 })
  await sees(label)
  const input = document.querySelector<HTMLInputElement>(`[name="${label}"]`)!
  expect(input.value).toBe(held)
  input.focus()
  // Presses real keys at the end of the field: if the held -1 stayed, the result would be -125
  // instead of 25.
  await userEvent.keyboard(`{End}${typed}`)
  expect(input.value).toBe(typed)
})

test('a category is added once, and new goods do not go into a deleted one', async () => {
  await openApp(storeShelf, { as: 25 })
  await tap('添加分类')
  await type('请输入分类名称', '夜宵')
  server.refuses('ShopInfo/UpdateCashierGoodsCategoryInfo', '系统繁忙')
  await tap('确定')
  await sees('系统繁忙')
  // After a plain refusal the category may be sent again. This time it is stored but the answer is
  // lost, and the double tap must still leave one record.
  server.loses('ShopInfo/UpdateCashierGoodsCategoryInfo')
  await tapTwice('确定')
  await sees('分类夜宵添加成功')
  expect(server.db.shopCategories.filter(({ CateName }) => CateName === '夜宵')).toHaveLength(1)

  await tap('夜宵')
  await tap('编辑店铺')
  await tap('删除夜宵')
  server.loses('StoreInfo/DeleteCashierGoodsInfo')
  await tap('确定')
  await sees('分类夜宵删除成功')
  await gone('删除夜宵')
  await tap('删除小吃')
  await sees('其中的4个商品将没有分类')
  await tap('确定')
  await sees('未分类，顾客看不到')
  await tap('玉兰饼')
  // A goods that lost its category can still be saved, with `CategoryId` 0, whereas a new one has
  // to be given a category.
  await tap('确定修改')
  await sees('未分类，顾客看不到')
  expect(sent('StoreInfo/CashierGoods')).toMatchObject([{ Title: '玉兰饼', CategoryId: 0 }])
  await tap('添加商品')
  await sees('请选择商品分类')
})

test('a goods whose deletion was lost isn’t deleted because another category lacks it', async () => {
  await openApp(storeShelf, { as: 25 })
  await tap('小吃')
  await tap('编辑店铺')
  await tap('删除玉兰饼')
  server.fails('StoreInfo/DeleteCashierGoodsInfo')
  // Holds back the list that would show whether the goods is gone, until another category has been
  // chosen. That category doesn't contain the goods either, which must not pass for a deletion.
  const look = server.holds('StoreInfo/GetCashierGoodsCategoryInfo')
  await tap('确定')
  await tap('招牌馄饨')
  look()
  await sees('可能已经成功')
  expect(view()).not.toContain('商品删除成功')
})

test.each([
  [storeShelf, 25],
  ['pagesCell/qianshop/qianshop', 1],
] as const)(
  '%s: a bare no leads to the store management, but not again on the way back',
  async (shelf, as) => {
    await openApp('pages/index/index', { as })
    const list = 'StoreInfo/GetCashierGoodsCategoryInfo'
    // Two such answers: the first opens the store management by itself, the second meets the
    // merchant coming back and must show a message with a button, or there would be no way out of
    // the loop.
    server.answers(list, '{"Result":false}')
    server.answers(list, '{"Result":false}')
    openPage(shelf)
    await arrives('pagesMemberShop/storeguanli/index')
    await sees('门店名称')
    await pressBack()
    await sees('请先完善门店信息')
    await tap('门店管理')
    await sees('门店名称')
    await pressBack()
    await sees('添加商品')
  },
)

test("nobody changes another merchant's goods or categories", async () => {
  await openApp(storeShelf, { as: 900 })
  const dish = stored('玉兰饼')[0]!
  // Calls the server directly as user 900 while the requests name merchant 25, so the refusal has
  // to come from the server and not from a form.
  const replies = [
    server.call('StoreInfo/CashierGoods', { ...dish, CategoryId: 0, MerchId: 25 }, 900),
    server.call('StoreInfo/DeleteCashierGoodsInfo', { Id: dish.Id, Type: 2, IsCell: 0, UserId: 25 }, 900),
    server.call(
      'StoreInfo/DeleteCashierGoodsInfo',
      { Id: dish.CategoryId, Type: 1, IsCell: 0, UserId: 25 },
      900,
    ),
  ]
  for (const reply of replies)
    expect(reply).toMatchObject({ Result: false, Info: expect.stringContaining('没有权限') })
})
