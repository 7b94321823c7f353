/*
 * Opens the zone lists as member, manager and visitor and checks both the visible cards and the
 * queries behind them.
 */
import { expect, test } from 'vitest'
import { arrives, openApp, query, sees, sent, tap, type, until, view } from '~test/app'

const path = 'Public/ShopInfo/GetShopGoodsInfo'

test('a zone sorts and searches its goods, and a card opens in the buy mode of the zone', async () => {
  await openApp('pagesOrder/shopgoods/index', { as: 101, query: { type: 21, ism: 3 } })
  await sees('带货充值专区')
  await sees('立即带货')
  for (const name of ['价格', '价格', '销量', '价格']) await tap(name)
  // The list loads with '1' before any tap. The first tap on the price gives '2', the second turns
  // it to '3', sales give '4', and returning to the price starts at '2' again.
  await until(() => expect(sent(path).map(({ SortId }) => SortId)).toEqual(['1', '2', '3', '4', '2']))

  await type('粘贴宝贝标题', '没有这样的商品')
  await tap('单列显示')
  await sees('没有找到合适的商品，换个词试试')
  await tap('清空')
  // Clearing the words drops the condition and starts at page 1, but keeps the chosen sorting.
  await until(() =>
    expect(sent(path).at(-1)).toMatchObject({
      UserId: 101,
      Type: '21',
      SortId: '2',
      Condition: '',
      PageIndex: 1,
    }),
  )
  await tap('双列显示')
  await tap(/带货价/)
  await arrives('pagesOrder/goods/goods')
  expect(query()).toMatchObject({ ism: '3' })
})

// The same manager opens the same zone twice; the `shareid` of the second visit is what makes the
// promise disappear.
test('a manager is promised a subsidy, unless the friend who brought him here gets it', async () => {
  const query = { type: 8, row: 0 }
  await openApp('pagesOrder/shopgoods/index', { as: 123, query })
  await sees(/送[\d.]+补贴/)
  await openApp('pagesOrder/shopgoods/index', { as: 123, query: { ...query, shareid: 104 }, outside: true })
  await sees(/会员价/)
  expect(view()).not.toMatch(/送[\d.]+补贴/)
})

test('a visitor sees the goods too', async () => {
  await openApp('pagesOrder/shopgoods/index', { query: { type: 8, row: 0 } })
  await sees('新人专区')
  await sees(/优惠价/)
  // The field must be absent, not merely empty.
  expect(sent(path)[0]).not.toHaveProperty('UserId')
})
