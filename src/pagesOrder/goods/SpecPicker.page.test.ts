/*
 * Drives the option picker of the goods page from opening the sheet to the cart, the checkout or
 * the login page. Tests usually put goods 7001 into the server's database before the app starts,
 * then tap and type, and read the result from the screen, the checkout's query or the database.
 * Refused, lost and odd answers are set up on the server before the tap or page opening that
 * triggers the request.
 */
import { expect, test } from 'vitest'
import { page } from 'vitest/browser'
import { newGoods, type Goods } from '~backend/goods/goodsRecords'
import { optionTexts } from '~backend/goods/goodsOptions'
import {
  arrives,
  doubleTap,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  route,
  sees,
  sent,
  server,
  tap,
  type,
  until,
  view,
} from '~test/app'
import type { Purchase } from '@/rules/purchase'

const Id = 7001

/** Opens the page of a goods that has just these fields, for a member without rights. */
const openGoods = (fields: Partial<Goods>, ism = 0, visitor = false) =>
  openApp('pagesOrder/goods/goods', {
    as: visitor ? undefined : 101,
    query: { id: Id, ism },
    before: (db) =>
      db.goods.push(
        newGoods({ Id, MerchId: 3, Title: '试验伞', ProductPrice: 49, CreateTime: '', ...fields }),
      ),
  })

/** Red is sold out in L, blue isn't made in L. */
function umbrella(): Partial<Goods> {
  // 20 in stock over four combinations makes 5 each, the limit that the test of the typed count
  // meets.
  const goods = newGoods({ Id, MerchId: 3, Title: '', ProductPrice: 49, CreateTime: '', Total: 20 })
  const texts = optionTexts(goods, [
    ['颜色', ['红', '蓝']],
    ['尺码', ['M', 'L']],
  ])
  // Rows are colours and columns are sizes: `red![1]` is red in L, `blue![0]` blue in M. Cutting
  // blue after its first column makes blue in L missing, not merely sold out.
  const [red, blue] = JSON.parse(texts.GoodsOption) as { Stock: number; ProductPrice: number }[][]
  red![1]!.Stock = 0
  blue![0]!.ProductPrice = 59
  return { ...texts, GoodsOption: JSON.stringify([red, blue!.slice(0, 1)]) }
}

const purchase = () => JSON.parse(query()!.a!) as Purchase

test('a typed count is corrected before anything is bought; the checkout gets what is on the screen', async () => {
  await openGoods(umbrella())
  await tap('立即购买')
  await tap('蓝')
  await sees('59')
  await type('数量', '999')
  // The 1 takes the second button of this name: the first opened the sheet, this one buys.
  await tap('立即购买', 1)
  await sees('规格库存不足5件')
  expect(route()).toBe('pagesOrder/goods/goods')
  // An emptied field doesn't block the purchase: the corrected count of 5 is still the one bought.
  await type('数量', '')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  expect(query()).toMatchObject({ ism: '0' })
  expect(purchase()).toMatchObject({ IdList: String(Id), BuyNumList: '5', OptionIdList: '蓝M' })
  expect(purchase().shopList[0]!.cartList[0]).toMatchObject({ Total: 5, NewProductPrice: 59 })
})

test('the chosen option and count are still chosen after a reload', async () => {
  await openGoods(umbrella())
  await tap('立即购买')
  await tap('蓝')
  await tap('增加')
  await reloadApp()
  await tap('立即购买')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  expect(purchase()).toMatchObject({ BuyNumList: '2', OptionIdList: '蓝M' })
})

// `colours` is how many rows of options the server keeps: with 1, blue is gone, so the choice
// falls back to red in M while the count of 2 stays.
test.each([
  ['stay', 2, '蓝,M', '2'],
  ['stay as far as the goods still has them', 1, '红,M', '2'],
])('after a refused order, option and count %s', async (_, colours, options, count) => {
  await openGoods(umbrella())
  await tap('立即购买')
  await tap('蓝')
  await tap('增加')
  await tap('立即购买', 1)
  await arrives('pagesCart/order/create')
  const goods = server.db.goods.find((one) => one.Id === Id)!
  const GoodsOption = JSON.stringify(JSON.parse(goods.GoodsOption).slice(0, colours))
  // The new title shows when the page has loaded the goods again; before that the picker might
  // still offer the old options.
  Object.assign(goods, { GoodsOption, Title: '大试验伞' })
  server.refuses('ShopInfo/GetBuyOrderInfo', '库存不足')
  await tap('立即支付')
  await sees('库存不足')
  await pressBack()
  await arrives('pagesOrder/goods/goods')
  await sees('大试验伞')
  await tap('立即购买')
  await sees(`已选择：${options}`)
  expect(document.querySelector<HTMLInputElement>('[aria-label="数量"]')?.value).toBe(count)
})

test('a double tap opens the picker and buys nothing', async () => {
  await openGoods({})
  await doubleTap('立即购买')
  expect(route()).toBe('pagesOrder/goods/goods')
  await tap('增加')
  await tap('加入购物车')
  await sees('成功加入购物车')
})

test('neither a sold-out option nor a missing combination can be bought', async () => {
  await openGoods(umbrella())
  await tap('立即购买')
  await tap('L')
  // Red in L has stock 0 and blue in L has no entry; both must look and act the same.
  for (const colour of ['红', '蓝']) {
    await tap(colour)
    await sees('已售罄')
    expect(view()).not.toContain('加入购物车')
    await tap('立即购买', 1)
    await sees('该规格商品无库存，请选择其他规格')
  }
  expect(route()).toBe('pagesOrder/goods/goods')
})

test('the sheet opens on the first option, also when that is sold out', async () => {
  const goods = umbrella()
  const [red, blue] = JSON.parse(goods.GoodsOption!) as { Stock: number }[][]
  // The price still starts at 49 with both red options sold out, though blue, the one left, costs
  // 59.
  red![0]!.Stock = 0
  await openGoods({ ...goods, GoodsOption: JSON.stringify([red, blue]) })
  await sees('¥49起')
  await tap('立即购买')
  await sees('已选择：红,M')
  await sees('已售罄')
})

test('goods get into the cart once, and no more than a person may have', async () => {
  await openGoods({ MaxBuy: 3 })
  const inCart = () => server.db.cart.reduce((sum, { Total }) => sum + Total, 0)
  await tap('立即购买')
  await tap('增加')
  server.refuses('ShopInfo/UpdateCartInfo', '商品正在盘点')
  await tap('加入购物车')
  await sees('商品正在盘点')

  // The first answer gets lost after the goods have got into the cart.
  const [request] = sent('ShopInfo/UpdateCartInfo')
  // Sending the refused request again by hand fills the cart with 2, and the next request from the
  // page fails. The page must report success and leave the cart at 2, not 4.
  server.call('ShopInfo/UpdateCartInfo', request!, 101)
  server.fails('ShopInfo/UpdateCartInfo')
  await tap('加入购物车')
  await sees('成功加入购物车')
  expect(inCart()).toBe(2)

  // With 2 of 3 in the cart, one more is allowed, so the count drops to 1 and the cart ends at 3.
  await tap('增加')
  await sees('每人限购1件')
  await tap('加入购物车')
  await until(() => expect(inCart()).toBe(3))
  await tap('加入购物车')
  await sees('每人限购3件，购物车已有3件')
  await tap('立即结算')
  await arrives('pagesCart/cartshop/index')
  expect(inCart()).toBe(3)

  // Back from an emptied cart they can be bought again.
  await tap('删除')
  await until(() => expect(inCart()).toBe(0))
  await pressBack()
  await arrives('pagesOrder/goods/goods')
  await gone('立即结算')
  await tap('加入购物车')
  // Going in with 2 at once shows that the limit of 1 no longer applies.
  await until(() => expect(inCart()).toBe(2))
})

test('a package of the scheme asks for agreement and referrer, who is credited', async () => {
  await openGoods({ IsJoin: 1, JoinLevel: 2 })
  await tap('立即加盟')
  await tap('立即加盟')
  await tap('同意协议')
  await gone('同意协议')
  await tap('立即加盟')
  await type('邀请人的手机号/邀请码', '800000123')
  await sees('该用户还不是消费商')
  // The message has to vanish first, or the next `sees` would match the old one.
  await gone('该用户还不是消费商')
  await tap('确定')
  await sees('该用户还不是消费商')
  // The failure hits the look-up started by typing; confirming repeats it and finds the referrer.
  server.fails('UserInfo/GetAgentUserInfo')
  await type('邀请人的手机号/邀请码', '800000105')
  await sees('网络连接失败')
  await tap('确定')
  await sees('吴代理邀请您加入消费商')
  await tap('确定')
  await arrives('pagesCart/order/create')
  expect(purchase().shareid).toBe(105)
  // The referrer is kept per merchant: 3 is the `MerchId` that `openGoods` sets.
  expect(server.db.users.find(({ Id }) => Id === 101)!.schemeAgents).toEqual({ 3: 105 })
})

// What gets bound comes from the answer, not from the input: a typed code sends the found
// `JoinId`, a typed number the found `Mobile`, which here ends in 1111 instead of 9999.
test.each([
  ['800000123', { ExtensionCode: '800000105', Mobile: '' }],
  ['13900009999', { ExtensionCode: '', Mobile: '13900001111' }],
])('typing %s binds the referrer as the look-up names them', async (typed, key) => {
  await openGoods({ IsJoin: 1, JoinLevel: 2 })
  await tap('立即加盟')
  await tap('购买协议')
  await tap('立即加盟')
  const found = { Result: true, NickName: '吴代理', JoinId: '800000105', Mobile: '13900001111' }
  server.answers('UserInfo/GetAgentUserInfo', JSON.stringify(found))
  await type('邀请人的手机号/邀请码', typed)
  await sees('吴代理邀请您加入消费商')
  await tap('确定')
  await until(() => expect(sent('UserInfo/GetJoinUserInfo')).toMatchObject([key]))
})

test('a holder of the green package cannot order a second one before selling three', async () => {
  await openApp('pagesOrder/goods/goods', {
    as: 105,
    query: { id: Id },
    before(db) {
      const green = { Id, MerchId: 3, Title: '绿色套餐', ProductPrice: 1980, IsJoin: 1, JoinLevel: 1 }
      db.goods.push(newGoods({ ...green, CreateTime: '' }))
    },
  })
  // Makes sure that the test server's answer has no `Result`, so the page has to cope without it.
  expect(server.call('ShopInfo/GetJoinShopCategory', { MerchId: 3 }, 105)).not.toHaveProperty('Result')
  await until(() => expect(sent('ShopInfo/GetJoinShopCategory')).toHaveLength(1))
  await tap('立即加盟')
  await tap('去销售')
  await arrives('pagesOrder/shopgoods/index')
})

test('a member of the scheme stays one when the server sends nothing but defaults', async () => {
  const nothing = { Result: false, Info: '', IsJoin: false, JoinLevel: 0, JoinLevelInfo: [] }
  await openApp('pagesOrder/goods/goods', {
    as: 105,
    query: { id: 1059 },
    before: () => server.answers('ShopInfo/GetJoinShopCategory', JSON.stringify(nothing)),
  })
  await tap('立即加盟')
  await tap('购买协议')
  // Buying earlier would prove little, as the empty answer has to be requested before it can do
  // harm. Reaching the checkout without being asked for a referrer shows that membership held.
  await until(() => expect(sent('ShopInfo/GetJoinShopCategory')).toHaveLength(1))
  await tap('立即加盟')
  await arrives('pagesCart/order/create')
})

test('every button of the sheet has a name for a screen reader', async () => {
  await openGoods(umbrella())
  await tap('立即购买')
  await sees('加入购物车')
  expect(page.getByRole('button', { name: /^$/ }).elements()).toEqual([])
})

test('a selling top-up is agreed to and keeps its order mode', async () => {
  await openGoods({}, 3)
  await tap('立即带货充值')
  await tap('立即购买')
  // Cancelling leaves the agreement open, so the next tap asks again.
  await tap('取消')
  await tap('立即购买')
  await tap('同意协议')
  await gone('同意协议')
  await tap('立即购买')
  await arrives('pagesCart/order/create')
  expect(query()!.ism).toBe('3')
})

test('a visitor signs in first', async () => {
  await openGoods({}, 0, true)
  await tap('立即购买')
  await arrives('pagesMember/index/login')
})
