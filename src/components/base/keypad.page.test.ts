/*
 * Types on a keyboard while an on-screen keypad is open, and checks what the pay password, amount
 * and number plate keypads have taken in.
 */
import { expect, test } from 'vitest'
import { userEvent } from 'vitest/browser'
import { askPayPassword } from '@/components/dialogs'
import { ask } from '@/framework/ask'
import { digest } from '@/rules/digest'
import { gone, openApp, sees, tap, until } from '~test/app'

test('a keyboard types the pay password, and nothing under a question', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // Not awaited, since it resolves only after the sixth digit.
  const paid = askPayPassword({ title: '余额支付', goOn: false })
  await sees('已输入0位')
  await userEvent.keyboard('1239{Backspace}4')
  await sees('已输入4位')
  void ask('要放弃支付吗？')
  await sees('要放弃支付吗？')
  // If this 9 got through to the keypad, the digest at the end would differ.
  await userEvent.keyboard('9')
  await tap('取消')
  await gone('要放弃支付吗？')
  await userEvent.keyboard('56')
  expect(await paid).toBe(digest('123456'))
})

test('it types an amount', async () => {
  await openApp('pagesMemberShop/paycode/payment', { as: 123, query: { mid: 25 } })
  await sees('金额键盘')
  const typed = () => document.querySelector('.page:not(.covered)')!.textContent
  // 70.5 loses its 5, and 25 makes it 70.25.
  await userEvent.keyboard('70.5{Backspace}25')
  await until(() => expect(typed()).toContain('70.25'))
})

test('it types the letters and digits of a number plate', async () => {
  await openApp('pagesMovecode/addCar/addCar', { as: 101 })
  await tap(/^车牌号/)
  await tap('苏')
  await sees('Q')
  // Letters match regardless of case, so b presses B.
  await userEvent.keyboard('b12x{Backspace}3')
  await sees('车牌号 苏B123')
})
