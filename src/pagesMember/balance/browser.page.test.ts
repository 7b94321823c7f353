// Withdrawing in a real platform's browser, which shows no rewarded videos and binds no accounts.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { PayoutChannel } from '@/api/withdrawals'
import { openPage } from '@/framework/navigation'
import { enterPayPassword, gone, openApp, sees, sent, server, settled, tap, type, until } from '~test/app'

// A tier needs both a video and its own task, and the missing video has to be told first. If the
// task's dialog came first, the member would work through it for a withdrawal that cannot be
// finished here.
test('a daily tier says that its video is missing before it asks for the tier’s task', async () => {
  await openApp('pagesMember/balance/index', { as: 123 })
  await tap('小程序打卡')
  await sees('激励视频需要在手机 App 中使用')
  await gone('小程序打卡任务')
})

test('a channel whose account can’t be bound here is offered only to who has it already', async () => {
  function before({ users }: typeof server.db) {
    // With both bindings empty, the bank card is the only channel left in the list. The second
    // opening passes no `before`, so the same member has the accounts again and sees both
    // channels.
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

test.each([
  ['before the tap', true],
  ['while the keypad is open', false],
])('an account that another phone has bound takes no money unasked: it comes %s', async (_, isEarly) => {
  const path = 'ShopInfo/UpdateMiniSubmitSettleInfo'
  function before({ users }: typeof server.db) {
    Object.assign(
      users.find(({ Id }) => Id === 3)!,
      { OpenId: '', MerchAlipayBind: '', MerchCash: '' },
    )
  }
  await openApp('pagesMember/setting/setting', { as: 3, before })
  // Changed on the server after the app has opened, so the app can learn of the new account only
  // from the answer that is held back on the next line.
  server.user(3).MerchAlipayBind = JSON.stringify({ alipayId: 'new@pay.cn', name: '王五' })
  const answer = server.holds('UserInfo/GetAUserInfo')
  async function hear() {
    answer()
    await settled()
  }
  openPage('pagesMember/sbalance/withdraw', { money: 600 })
  await type('请输入提现金额', '300')
  if (isEarly) await hear()
  await tap('提现请同意')
  await tap('确认提现')
  await sees('请输入支付密码')
  if (!isEarly) await hear()
  await enterPayPassword()
  await until(() => expect(sent(path)).toHaveLength(1))
  // The Alipay account became known on the way, yet the request must still carry the channel that
  // stood there before, with the full 300.
  expect(sent(path)).toMatchObject([{ Type: PayoutChannel.personal, DeductionMoney: 0, Realmoney: 300 }])
})
