/*
 * Checks that the withdrawal page works out the arriving sum anew when the channel changes, and
 * that the wallet is credited.
 */
import { expect, test } from 'vitest'
import { enterPayPassword, openApp, sees, server, tap, until } from '~test/app'

test('the amount that is said to arrive follows the channel, and reaches the wallet', async () => {
  await openApp('pagesCommission/tixianle/tixianle', { as: 123, query: { CanCashCommission: 50 } })
  const before = server.user(123).balances.Credit_balance
  await tap('提现到银行卡')
  // Of 50, the bank card channel delivers 48.5, which is 1.5 less; the wallet gets the full 50.
  await sees('本次提现实际到账金额￥48.5')
  await tap('提现到可用余额')
  await sees('本次提现实际到账金额￥50')
  await tap('立即提现')
  await enterPayPassword()
  await until(() => expect(server.user(123).balances.Credit_balance).toBeCloseTo(before + 50))
})
