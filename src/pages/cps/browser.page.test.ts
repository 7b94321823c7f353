// The subsidy tab in a real platform's browser, which opens no mini programs.
import '~test/browserOnly'
import { test } from 'vitest'
import { arrives, openApp, sees, tap } from '~test/app'

test('the boutique tier is paid in the app where there is no mini program', async () => {
  await openApp('pages/cps/index', { as: 101, before: (db) => void (db.miniPay = true) })
  await tap('立即转正')
  await tap('去开通', 1)
  await tap('确定开通')
  await arrives('pagesCommission/pay/index')
  await sees('余额支付')
})
