import { expect, test } from 'vitest'
import { createOrder } from '~backend/db'
import { arrives, gone, openApp, restartApp, route, sees, sent, server, tap } from '~test/app'

const buyer = 101
const friend = 104
const oid = 'SH20260501080309'

/** Opens the page on an order of 30 yuan; its buyer has 12.5 in the wallet. */
const open = (as: number, query = {}, before = () => {}) =>
  openApp('pagesCommission/pay/index', {
    as,
    query: { oid, ...query },
    before: (db) => {
      const owner = db.users.find(({ Id }) => Id === buyer)!
      owner.balances.Credit_balance = 12.5
      createOrder(db, owner, 'goods', { OrderSn: oid, Price: 30 })
      before()
    },
  })
const order = () => server.db.orders.find(({ OrderSn }) => OrderSn === oid)!
const weixin = () => sent('UserInfo/GetWeChatPayInfo')

test('a friend is asked first, then pays the order', async () => {
  await open(friend)
  await sees('林小柚请您帮忙支付')
  await tap('确认支付')
  await sees('确定要帮林小柚支付该笔订单吗？')
  await tap('取消')
  expect(weixin()).toHaveLength(0)
  await tap('确认支付')
  await tap('确定')
  await tap('支付成功')
  await arrives('pagesCart/pay/paysuccess')
  expect(order()).toMatchObject({ Status: 1, payer: friend })
  expect(weixin()).toMatchObject([{ Type: '5', OrderId: oid, dikouprice: 0, MerchId: order().MerchId }])
})

test('opened to pay the rest by WeChat it starts at once, and stays when that is done', async () => {
  await open(buyer, { paytype: 1, dkprice: 12.5 })
  await tap('支付成功')
  await tap('知道了')
  await sees('订单已支付')
  expect(route()).toBe('pagesCommission/pay/index')
  expect(order()).toMatchObject({ Status: 1, paidFrom: { Credit_balance: 12.5 } })
})

test('what another friend has paid meanwhile is not offered again', async () => {
  await open(friend)
  await sees('确认支付')
  order().Status = 1
  await restartApp('pagesCommission/pay/index', { oid })
  await sees('订单已支付')
  await gone('确认支付')
})

test('without an answer the order can be loaded again', async () => {
  await open(buyer, {}, () => server.fails('ShopInfo/GetMyOrderClickPayInfo'))
  await tap('重新加载')
  await sees('确认支付')
})
