/*
 * Plays the goods editor, its option pages, the shop's list and the supply catalogue through the
 * whole app, then checks both the requests sent and the rows in the test server's database. Each
 * test opens the app afresh, some with a `before` that alters the data first. Server failures and
 * the phone's answers are queued ahead of the tap that uses them, so moving such a line below its
 * tap changes the test. Several tests change a row directly while the editor is open, which stands
 * for a sale or an edit made elsewhere.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { createBackend } from '~backend/index'
import { byId } from '~backend/core/db'
import { openPage } from '@/framework/navigation'
import { chooseFiles } from '@/phone/camera'
import { askPermission } from '@/phone/permission'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  reloadApp,
  sees,
  sent,
  server,
  settled,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { next, picture } from '~test/phone'

const editor = 'pagesMemberShop/addgoods/addgoods'
/**
 * Creating and changing a goods both go through this request, so `sent(save)` counts either.
 */
const save = 'BShopInfo/UpdateShopGoods'
/**
 * Comes from a backend of its own, made as the module loads, so it only serves for the id and the
 * titles. The row that a test changes is looked up in `server.db` by this id.
 */
const dress = createBackend().db.goods.find(({ ShortTitle }) => ShortTitle === '碎花连衣裙')!

test('a new goods is created once, although the answer is lost, and can be bought by its spec', async () => {
  await openApp(editor, { as: 3 })
  const count = server.db.goods.length
  await type('请输入商品名称', '手作桂花蜜')
  await tap('平台分类')
  // After a wrong tap the other categories are still there.
  for (const step of ['女鞋', '食品', '糕点', '精选糕点', '确认']) await tap(step)
  // The permission is asked for before the files are chosen, and each prepared answer serves one
  // call: the video in a later test needs a pair of its own.
  next(askPermission, 1)
  next(chooseFiles, [picture()])
  await tap('添加图片')
  await sees('删除第1张图片')
  // Without a price the switch only brings the toast. It is tapped again further down, once price
  // and options are set, and then the goods ends with `Status` 1.
  await tap('切换商品上架')
  await sees('请设置商品价格')
  await tap('商品价格：')
  await type('请输入零售价', '45')
  await type('请输入成本价', '20')
  await tap('确定')
  await tap('切换多 规 格')
  await sees('请到多规格设置库存')
  for (const step of [/^规 格：$/, '容量', '请编辑', '新增容量']) await tap(step)
  await type('请输入规格名称', '500克')
  for (const step of ['确定', '保存', '规格参数：', '未设置']) await tap(step)
  await type('请输入库存数量', '8')
  await type('请输入现价', '39.9')
  await type('请输入成本价', '20')
  await tap('保存')
  await arrives('pagesMemberShop/addgoods/editGoodsOption')
  await tap('保存')
  await tap('切换商品上架')
  // The server carries the save out and only its answer gets lost. The double tap must still lead
  // to one request and one new row.
  server.loses(save)
  await tapTwice('添加商品', 1)
  await until(() => expect(server.db.goods).toHaveLength(count + 1))
  await gone('商品名称')
  expect(sent(save)).toHaveLength(1)
  const made = server.db.goods.at(-1)!
  // Price and stock come from the option, 39.9 and 8, and not from the 45 typed for the goods as a
  // whole.
  expect(made).toMatchObject({
    MerchId: 3,
    ProductPrice: 39.9,
    Total: 8,
    Pcate: 1087,
    Status: 1,
    DeliveryDay: '24小时',
  })

  openPage('pagesOrder/goods/goods', { id: made.Id })
  await tap('立即购买')
  await tap('500克')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  await sees('手作桂花蜜')
  await sees('500克')
  await sees('39.9')
})

test('nothing can be saved before the goods has loaded; saved untouched, it stays as it was', async () => {
  await openApp('pagesMemberShop/shopguanli/shopguanli', { as: 3 })
  server.fails('BShopInfo/GetGoodsInfo')
  await tap(dress.Title)
  await sees('网络连接失败')
  expect(view()).not.toContain('商品名称')
  await tap(/重试$|重新加载/, 1)
  await sees('商品名称')
  // Kept as text, since the row itself may be changed in place; an object held here would change
  // along and the comparison would prove nothing.
  const before = JSON.stringify(byId(server.db.goods, dress.Id))
  // Without a reason, its defaults come alone.
  server.refuses('BShopInfo/GetGoodsInfo', '')
  await tap('确定修改', 1)
  await sees('操作没有成功')
  server.refuses(save, '商品正在参加活动')
  await tap('确定修改', 1)
  await sees('商品正在参加活动')
  await tap('确定修改', 1)
  await arrives('pagesMemberShop/shopguanli/shopguanli')
  // The refused save and its repeat carry the same content: a refusal must not alter what the form
  // holds.
  expect(sent(save)[1]).toEqual(sent(save)[0])
  expect(JSON.stringify(byId(server.db.goods, dress.Id))).toBe(before)
})

test('a save leaves what was sold and changed elsewhere meanwhile, and the list shows its outcome', async () => {
  await openApp('pagesMemberShop/shopguanli/shopguanli', { as: 3 })
  await tap(dress.Title)
  await type('请输入商品名称', '碎花长裙')
  const goods = byId(server.db.goods, dress.Id)!
  const matrix = JSON.parse(goods.GoodsOption)
  // The form was loaded before this, so it still holds the old stock. Saving the new title must
  // bring back neither that stock nor the old keywords.
  matrix[0][0].Stock = 2
  Object.assign(goods, { GoodsOption: JSON.stringify(matrix), KeyWords: '新款' })
  await tap('确定修改', 1)
  await sees('碎花长裙')
  expect(goods).toMatchObject({ Title: '碎花长裙', KeyWords: '新款' })
  expect(JSON.parse(goods.GoodsOption)).toEqual(matrix)
})

test('what is typed after a lost answer changes the goods that was created; its video goes along', async () => {
  await openApp(editor, { as: 3 })
  const count = server.db.goods.length
  await type('请输入商品名称', '手作桂花蜜')
  next(askPermission, 1)
  next(chooseFiles, [picture()])
  await tap('添加图片')
  await sees('删除第1张图片')
  next(askPermission, 1)
  next(chooseFiles, [new File(['film'], 'film.mp4', { type: 'video/mp4' })])
  await tap('首图视频：')
  await sees('播放视频')
  await tap('商品价格：')
  await type('请输入零售价', '45')
  await type('请输入成本价', '20')
  await tap('确定')
  await tap('切换商品上架')
  await type('统一运费', '12')
  server.loses(save)
  // One call for each list, before the sending and after it.
  for (let list = 0; list < 4; list++) server.passes('BShopInfo/GetGoodsListInfo')
  server.fails('BShopInfo/GetGoodsListInfo')
  await tap('添加商品', 1)
  await sees('网络连接失败')
  await type('商品库存', '7')
  await tap('添加商品', 1)
  await gone('商品名称')
  // The array has to match in length too, so exactly one goods was added, and it carries the stock
  // of 7 typed after the lost answer.
  expect(server.db.goods.slice(count)).toMatchObject([{ Total: 7, Video: expect.stringMatching(/\.mp4$/) }])
})

test('new option prices and all that was typed outlast a reload of each page on the way, and undo no sale', async () => {
  await openApp(editor, { as: 3, query: { id: dress.Id } })
  await type('请输入商品名称', '碎花长裙')
  await tap('规格参数：')
  await tap('已设置')
  await reloadApp() // with the option's form open
  await type('请输入现价', '99')
  await type('请输入原价', '169')
  await type('请输入成本价', '80')
  await reloadApp()
  await tap('保存')
  await arrives('pagesMemberShop/addgoods/editGoodsOption')
  await reloadApp()
  await tap('保存')
  await arrives(editor)
  const saved = byId(server.db.goods, dress.Id)!
  const matrix = JSON.parse(saved.GoodsOption)
  // A sale of an option that the user didn't edit. Its whole entry must survive the save, while
  // the edited option gets its price of 99.
  matrix[0][1].Stock = 2
  saved.GoodsOption = JSON.stringify(matrix)
  await reloadApp()
  await tap('确定修改', 1)
  await until(() => expect(sent(save)).toHaveLength(1))
  expect(JSON.parse(saved.GoodsOption)[0][1]).toEqual(matrix[0][1])
  expect(saved.Title).toBe('碎花长裙')
  expect(saved.GoodsOption).toContain('"ProductPrice":"99"')
  // The option's three prices also become those of the goods.
  expect(saved).toMatchObject({ ProductPrice: 99, MarketPrice: 169, CostPrice: 80 })
})

test('a goods that is no package any more needs a price of its own', async () => {
  await openApp(editor, { as: 3, before: (db) => (byId(db.users, 3)!.IsJoin = true) })
  for (const step of ['切换加盟商品', '开通套餐', '绿色套餐']) await tap(step)
  await gone('请选择开通等级')
  await tap('切换加盟商品')
  await sees('请设置商品价格')
  // Waits for the toast to go, else the last check of this test could find this old one.
  await gone('请设置商品价格')
  await tap('商品价格：')
  await type('请输入零售价', '999')
  await tap('确定')
  await gone('请输入商品价格')
  await tap('切换加盟商品')
  await sees('开通套餐')
  await tap('切换加盟商品')
  await gone('开通套餐')
  // With 999 typed as its own price, the goods leaves the zone without the toast.
  expect(view()).not.toContain('请设置商品价格')
})

// Both goods start with funds of 5. With `IsJoinFl` 1 the zone is switched off and 0 is left; with
// 0 nothing is tapped and the 5 stays.
test.each([
  ['are gone once its zone is turned off', 1, 0],
  ['stay where it never was in the zone', 0, 5],
])('the consumption funds that a goods gives %s', async (_, IsJoinFl, left) => {
  const before = (db: typeof server.db) => {
    byId(db.users, 3)!.IsJoin = true
    Object.assign(byId(db.goods, dress.Id)!, { IsJoinFl, GiveFrozen: 5 })
  }
  await openApp(editor, { as: 3, query: { id: dress.Id }, before })
  if (IsJoinFl) await tap('切换加盟采购')
  await tap('确定修改', 1)
  await until(() => expect(sent(save)).toHaveLength(1))
  expect(byId(server.db.goods, dress.Id)).toMatchObject({ IsJoinFl: 0, GiveFrozen: left })
})

test("the supply catalogue waits for a list that is not ready, and imports an offer once into the user's shop", async () => {
  await openApp('pagesMember/netshop/netshop', { as: 123, before: (db) => (db.offersReady = false) })
  ;(await sees('电商选货')).click() // not by `tap`: it asks each second, and leaves out what stays not ready
  await sees('正在加载中，请稍等')
  // Another page covers the catalogue while the list becomes ready, so the catalogue has to pick
  // it up after the way back.
  openPage('pagesMember/setting/setting')
  await settled()
  server.db.offersReady = true
  await pressBack()
  await tapTwice('一键添加商品到店')
  await tap('确定')
  await sees('更新此款商品信息')
  // One element means one import, in spite of the double tap.
  expect(sent('AliCallBack/ProductInfo')).toMatchObject([{ MerchId: 123, Pcate: '119' }])
  expect(sent('AliCallBack/GetAliIndexShopGoodsInfo').length).toBeLessThan(6)
  await pressBack()
  await tap(/针织开衫/)
  await sees('顾客不付运费')
  await tap('切换商品上架')
  await tap('确定修改', 1)
  await sees('商品已保存到仓库中')
  await sees('已下架')
})

test('what is typed is saved whole, and a digit typed into a field of 0 replaces that', async () => {
  await openApp('pagesMemberShop/shopguanli/shopguanli', {
    as: 3,
    before: (db) => (byId(db.goods, dress.Id)!.MaxBuy = 5),
  })
  await tap(dress.Title)
  await tap('商品限购：')
  await type('请输入最少购买数量', '2')
  // The emptied field doesn't clear the limit: the save below still carries the stored `MaxBuy` of
  // 5.
  await type('请输入最多购买数量', '')
  await tap('确定')
  await tap('消费金抵扣：')
  // The cursor goes before the 0 that stands there. Plain insertion would give 030, but 3 is
  // expected.
  await userEvent.keyboard('{Home}03')
  await type('统一运费', '1299.5')
  await type('出售数量', '1.5')
  await sees('请输入整数')
  // This tap is refused with the field's name and sends nothing, as the single save at the end
  // shows.
  await tap('确定修改', 1)
  await sees('出售数量：请输入整数')
  await type('出售数量', '15')
  await tap('确定修改', 1)
  await until(() =>
    expect(sent(save)).toMatchObject([
      {
        ShopGoods: { FrozenFree: '3', Sales: '15', MinBuy: 2, MaxBuy: 5 },
        ShopGoodsChild: { DispatchPrice: '1299.5' },
      },
    ]),
  )
})
