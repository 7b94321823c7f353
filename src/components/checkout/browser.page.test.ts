// Paying in a real platform's browser, which has neither WeChat Pay nor Alipay, nor a way to hand a link to WeChat.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { writeClipboard } from '@/phone/device'
import { gone, openApp, sees, sent, tap } from '~test/app'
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

test('a video that can’t be shown costs no registration', async () => {
  await openApp('pagesOrder/index/index', { as: 101 })
  await tap('领取积分')
  await sees('激励视频需要在手机 App 中使用')
  expect(sent('ShopInfo/GetExchangeInfo')).toEqual([])
})
