// Withdrawing in a real platform's browser, which shows no rewarded videos and binds no accounts.
import '~test/browserOnly'
import { test } from 'vitest'
import { gone, openApp, sees, server, tap } from '~test/app'

test('a daily tier says that its video is missing before it asks for the tier’s task', async () => {
  await openApp('pagesMember/balance/index', { as: 123 })
  await tap('小程序打卡')
  await sees('激励视频需要在手机 App 中使用')
  await gone('小程序打卡任务')
})

test('a channel whose account can’t be bound here is offered only to who has it already', async () => {
  function before({ users }: typeof server.db) {
    Object.assign(
      users.find(({ Id }) => Id === 123)!,
      { OpenId: '', MerchAlipayBind: '' },
    )
  }
  await openApp('pagesMember/balance/index', { as: 123, before })
  await tap('全额提现')
  await sees('银行卡提现')
  await tap('提现方式')
  await gone('微信提现')
  await gone('支付宝提现')
  await openApp('pagesMember/balance/withdraw', { as: 123 })
  await tap('提现方式')
  await sees('微信提现')
  await sees('支付宝提现')
})
