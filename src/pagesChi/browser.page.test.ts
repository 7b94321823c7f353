// In a browser of a real platform only the balances pay.
import '~test/browserOnly'
import { test } from 'vitest'
import { openApp, sees, tap } from '~test/app'

test('who has too few eggs learns that before his balance is looked at', async () => {
  await openApp('pagesChi/dispatch/dispatch', { as: 107 })
  await tap('确定下单')
  await sees('拥有鸡蛋数量不够40个')
})
