/*
 * Drives the pay password keypad as a user would. `open` has to come first, as it brings up a page
 * and seeds user 101; the test then calls the dialog itself, taps digits and awaits its promise
 * only afterwards, since that settles through those taps. Passwords are held and returned as
 * digests, so results are compared with `digest(...)`.
 */
import { expect, test } from 'vitest'
import { digest } from '@/rules/digest'
import { session } from '@/utils/session'
import { gone, openApp, pressBack, sees, sent, server, tap, until } from '~test/app'
import { askPayPassword, changePayPassword } from '@/components/dialogs'

const open = (payPassword: string) =>
  openApp('pagesMember/member/fogetpass', {
    as: 101,
    before: (db) => (db.users.find(({ Id }) => Id === 101)!.payPassword = payPassword && digest(payPassword)),
  })

const stored = () => server.user(101).payPassword

/**
 * Each prompt takes six digits, so a longer string runs through several: '112233112233' fills the
 * new password and its repetition.
 */
async function enter(digits: string) {
  for (const digit of digits) await tap(digit)
}

/** A payment that only the stored password opens. */
const pay = (goOn: boolean) =>
  askPayPassword({
    title: '余额支付',
    amount: 12.5,
    goOn,
    // `undefined` accepts the password; a text is shown as the error and leaves the keypad open.
    check: async (pass) => (pass === stored() ? undefined : '支付密码错误'),
  })

test('a wrong pay password shows a toast, and the next try pays', async () => {
  await open('123456')
  const paid = pay(false)
  await sees('12.5')
  await enter('123457')
  await sees('支付密码错误')
  await enter('1234')
  // Deletes the 4 of 1234, so that 123 and 456 make up the right password.
  await tap('删除')
  await enter('456')
  expect(await paid).toBe(digest('123456'))
  await gone('余额支付')
})

test('who has no pay password sets one, which confirms only where it should', async () => {
  await open('')
  const first = pay(false)
  await enter('112233')
  await sees('请再输入一次')
  await enter('112234')
  await sees('密码输入不一致')
  expect(await first).toBeUndefined()
  expect(sent('UserInfo/UpdatePwdInfo')).toEqual([])

  const second = pay(true)
  server.fails('UserInfo/UpdatePwdInfo')
  await enter('112233112233')
  await sees('网络连接失败')
  // Unlike the failed call before, this one takes effect on the server and only its answer is
  // missing, yet the dialog must resolve.
  server.loses('UserInfo/UpdatePwdInfo')
  await enter('112233112233')
  expect(await second).toBe(digest('112233'))
  expect(stored()).toBe(digest('112233'))
  expect(session.user.PayPwdStatus).toBe(true)
})

test('who has set the first one on another phone is not told of a wrong old one', async () => {
  await open('')
  const paid = pay(true)
  // Set after the dialog has opened, so the session still believes that there is none.
  server.user(101).payPassword = digest('445566')
  await enter('112233112233')
  await sees('支付密码已经设置过')
  expect(await paid).toBeUndefined()
  expect(session.user.PayPwdStatus).toBe(true)
})

test('a payment under way when the user goes back still counts', async () => {
  await open('123456')
  // Replaced once `check` runs, which lets the test end the payment after the keypad has gone.
  let finish = (_: undefined) => {}
  const paid = askPayPassword({ title: '余额支付', check: () => new Promise((done) => (finish = done)) })
  await enter('123456')
  await sees('正在验证')
  await pressBack()
  await gone('正在验证')
  finish(undefined)
  expect(await paid).toBe(digest('123456'))
})

test('changing the pay password needs the old one', async () => {
  await open('123456')
  const wrong = changePayPassword()
  // Three prompts in a row: the old password, the new one and its repetition.
  await enter('000000222333222333')
  expect(await wrong).toBe(false)
  await sees('原密码不正确')
  const right = changePayPassword()
  await enter('123456222333222333')
  expect(await right).toBe(true)
  await until(() => expect(stored()).toBe(digest('222333')))
})
