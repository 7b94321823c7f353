// Paying in a real platform's browser, which has neither WeChat Pay nor Alipay, nor a way to hand a link to WeChat.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { writeClipboard } from '@/phone/device'
import { arrives, gone, openApp, sees, sent, server, tap, type } from '~test/app'
import type { Db } from '~backend/core/db'
import { createOrder } from '~backend/orders/orderBook'
import { goBack } from '@/framework/navigation'
import { calls, next } from '~test/phone'

test('an order offers what can pay it here, and a friend gets the link by hand', async () => {
  await openApp('pagesOrder/index/index', { as: 101 })
  await tap('去付款')
  await sees('余额支付')
  await gone('微信支付')
  await tap('找微信好友支付')
  next(writeClipboard, true)
  await tap('发送给微信好友')
  await sees('链接已复制，请到微信粘贴发送')
  expect(calls(writeClipboard)[0]![0]).toContain('#/pagesCommission/pay/index?oid=')
  await tap('余额支付')
  await tap('确认支付')
  await sees('请输入支付密码')
})

test('a top-up that nothing here can pay says so before it makes an order', async () => {
  await openApp('pagesMember/balance/recharge', { as: 101 })
  await sees('微信和支付宝支付需要在手机 App 中使用')
  await gone('确认充值')
})

const poor = (Id: number) => (db: Db) =>
  void (db.users.find((user) => user.Id === Id)!.balances.Credit_balance = 0)

test('who has too little balance learns it before there is an order, and gets the app', async () => {
  await openApp('pagesMember/smember/recharge', { as: 101, query: { mid: 900 }, before: poor(101) })
  const orders = server.db.orders.length
  await type('最低充值', '20')
  await tap('确认充值')
  await sees(/不够支付这笔订单/)
  await tap('下载 App')
  await arrives('pagesCell/index/down')
  expect(server.db.orders).toHaveLength(orders)
  goBack()
  await tap('确认充值')
  await tap('仍要下单')
  await sees('找微信好友支付')
})

test('a friend who can’t pay here learns it before he agrees', async () => {
  await openApp('pagesCommission/pay/index', {
    as: 104,
    outside: true,
    before: poor(104),
    query: ({ db }) => ({
      oid: createOrder(
        db,
        db.users.find(({ Id }) => Id === 101)!,
        'goods',
        { Price: 30 },
      ).OrderSn,
    }),
  })
  await sees(/微信和支付宝支付需要在手机 App 中使用/)
  await sees('下载 App')
  expect((await sees('余额不足')).closest('button')!.disabled).toBe(true)
})

test('eggs that are paid for come without a video', async () => {
  await openApp('pagesChi/index/index', { as: 101 })
  await tap('小鸡')
  await sees(/成功领取\d+枚鸡蛋/)
})

test('a video that can’t be shown costs no registration', async () => {
  await openApp('pagesOrder/index/index', { as: 101 })
  await tap('领取积分')
  await sees('激励视频需要在手机 App 中使用')
  expect(sent('ShopInfo/GetExchangeInfo')).toEqual([])
})
