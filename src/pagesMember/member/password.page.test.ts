/*
 * Changes and resets the sign-in and pay passwords through the pages, then checks the result at
 * the server. A new sign-in password is proved by signing in with it, a pay password by comparing
 * its digest. Each form is first given wrong input where that matters, to show that a refusal
 * keeps the fields and that a further tap sends nothing twice.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { digest } from '@/rules/digest'
import { arrives, openApp, sees, sent, server, tap, type } from '~test/app'

/**
 * Goes to the server directly, past the app's own session. The password is sent as a digest, as
 * the server compares it.
 */
const signIn = (password: string) =>
  server.call('Login/UserLoginFromMobile', { Mobile: '13900000101', Pwd: digest(password), Type: 1 })

async function enter(digits: string) {
  // The anchors make the pattern match the key that reads exactly this digit, not a longer text
  // containing it.
  for (const digit of digits) await tap(new RegExp(`^${digit}$`))
}

test('the sign-in password changes only with the old one; a refusal keeps what was typed', async () => {
  // Opened first so that the password form has a page below it to return to.
  await openApp('pagesMember/member/fogetpass', { as: 101 })
  openPage('pagesMember/member/setPwd')
  await type('请输入原密码', 'wrong123')
  // Eight characters, but digits only: the length is fine and the mixture is not.
  await type('请输入新密码', '12345678')
  await type('请再输入新密码', '12345678')
  await tap('确认')
  await sees('密码长度6~18位，数字、字母、字符至少包含两种')
  // Four characters and 14 digits make 18, the longest length allowed.
  const longest = 'neu-12345678901234'
  await type('请输入新密码', longest)
  await type('请再输入新密码', longest)
  await tap('确认')
  await sees('原密码不正确')
  // Only the old password is typed again. The sign-in at the end proves that both new fields had
  // kept their text.
  await type('请输入原密码', 'yz123456')
  await tap('确认')
  await arrives('pagesMember/member/fogetpass')
  expect(await signIn(longest)).toMatchObject({ Result: true })
})

test('a forgotten sign-in password is set anew by SMS code', async () => {
  await openApp('pagesMember/member/fogetpass')
  // Ten digits, one short of a mobile number, so no code may be requested.
  await type('请输入手机号码', '1390000010')
  await tap('获取验证码')
  await sees('请先输入手机号')
  await type('请输入手机号码', '13900000101')
  await tap('获取验证码')
  await sees(/\d+s后重新发送/)
  await type('请输入手机验证码', '9999')
  await type('请输入新的登录密码', 'geheim')
  await tap('确认')
  await sees('验证码不正确')
  await type('请输入手机验证码', '1234')
  // Taken before the form is sent, so the same button can be clicked again after the success.
  const button = document.querySelector<HTMLElement>('[type=submit]')!
  await tap('确认')
  await sees('密码修改成功')
  // A further tap before the page has closed sends nothing.
  button.click()
  await arrives('pages/index/index')
  // The wrong code and the right one make two; the extra click must not add a third.
  expect(sent('Public/UserInfo/ResetLoginPwd')).toHaveLength(2)
  expect(await signIn('geheim')).toMatchObject({ Result: true })
})

test('a signed-in user sets a forgotten pay password anew on the keypad', async () => {
  await openApp('pagesMember/member/fogetpass', { as: 101, query: { mob: 1 } })
  // Without a mobile the keypad does not open, and the number is asked for instead.
  await tap('支付密码')
  await sees('请输入手机号码')
  await type('请输入手机号码', '13900000101')
  await tap('获取验证码')
  await type('请输入手机验证码', '1234')
  await tap('支付密码')
  await enter('654321')
  await tap('确认')
  await sees('密码修改成功')
  expect(server.user(101).payPassword).toBe(digest('654321'))
})

test('the pay password form takes its digits from the keypad', async () => {
  await openApp('pagesMember/member/setPaypwd', { as: 101 })
  for (const [field, digits] of [
    ['原支付密码', '123456'],
    ['新密码', '998877'],
    ['确认密码', '998877'],
  ]) {
    await tap(field!)
    await enter(digits!)
  }
  await tap('确认')
  await arrives('pages/index/index')
  expect(server.user(101).payPassword).toBe(digest('998877'))
})
