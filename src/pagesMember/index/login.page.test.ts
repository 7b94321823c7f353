/*
 * Walks through the ways into an account (password, SMS code, the phone's number, WeChat) and
 * checks where the user lands and what is stored. The phone's answers are queued with next ahead
 * of the step that asks for them. Tests of the password and SMS form first report WeChat as not
 * installed, while the others use the buttons for WeChat or the phone's number. Failure cases
 * check the stored Token or UserInfo as well as the screen, because a half-finished sign-in would
 * otherwise survive the next start.
 */
import { expect, test } from 'vitest'
import type { UserInfo } from '@/api/account'
import { authorise, authoriseNumber } from '@/phone/accounts'
import { isInstalled } from '@/phone/apps'
import { readClipboard } from '@/phone/device'
import { byId } from '~backend/core/db'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  restartApp,
  route,
  sees,
  sent,
  server,
  signInHere,
  storedUnder,
  tap,
  type,
  until,
} from '~test/app'
import { next } from '~test/phone'

/**
 * Opening the home page signed out is enough to be led to the login page.
 */
const openForm = async () => {
  next(isInstalled, false)
  await openApp('pages/index/index')
  await arrives('pagesMember/index/login')
  await sees('立即登录')
}

test('a password signs in, survives a restart, and the token ends with sign-out', async () => {
  await openForm()
  await type('请输入手机号', '13900000123')
  await type('请输入密码', 'wrong')
  await tap('立即登录')
  await sees('请先同意协议')
  await tap('登录即代表同意')
  await tap('立即登录')
  await sees('密码错误')
  expect(storedUnder('Token')).toBeFalsy()
  // The same once more: it may have been set on another phone meanwhile.
  const tries = sent('Login/UserLoginFromMobile').length
  await tap('立即登录')
  // The error text is still on the screen from the first try, so only the number of requests shows
  // that the second tap did something.
  await until(() => expect(sent('Login/UserLoginFromMobile')).toHaveLength(tries + 1))

  await type('请输入密码', 'yz123456')
  await tap('立即登录')
  await arrives('pages/member/index')
  await restartApp()
  expect(route()).toBe('pages/index/index')
  expect(storedUnder('UserInfo')).toMatchObject({ Id: 123 })
})

// The last two columns are the Shareid sent with the sign-in and the referrer kept afterwards, for
// a stored sharer 104. An invited user sends 0 and keeps 0. Without an inviter 104 is sent, but
// enter still clears it for a store manager, who therefore ends with 104 and 0.
test.each<[who: string, user: Partial<UserInfo>, inviter: number, referrer: number]>([
  ['a store manager', {}, 0, 0],
  ['somebody whom nobody has invited', { AgentId: 0, IsShop: false }, 104, 104],
  ['a store manager whom nobody has invited', { AgentId: 0 }, 104, 0],
])(
  '%s may get a sharer of an earlier launch as inviter, not as referrer',
  async (_who, user, inviter, referrer) => {
    next(isInstalled, false)
    await openApp('pagesMember/index/login', {
      stored: { shareid: 104 },
      before: ({ users }) => void Object.assign(byId(users, 123)!, user),
    })
    next(readClipboard, '')
    await signInHere(123)
    await until(() => expect(sent('UserInfo/GetAUserInfo')[0]).toMatchObject({ Shareid: inviter }))
    // enter settles the referrer before it opens a page, so the stored value is final once the
    // login page is left.
    await until(() => expect(route()).not.toBe('pagesMember/index/login'))
    expect(storedUnder('shareid')).toBe(referrer)
  },
)

test('a visitor reads why he is to sign in, and a step back leads to his page again', async () => {
  next(isInstalled, false)
  const goods = 'pagesOrder/goods/goods'
  await openApp(goods, { query: { id: 1016 }, outside: true })
  await tap('立即购买')
  await sees('请先登录')
  await arrives('pagesMember/index/login')
  await pressBack()
  await arrives(goods)
  // The login page opens a second time and asks the phone again, so the answer has to be queued
  // anew.
  next(isInstalled, false)
  await tap('立即购买')
  await signInHere(123)
  await arrives(goods)
  expect(query()).toMatchObject({ id: '1016' })
})

test('a number that the server can’t tell gets its code all the same', async () => {
  await openForm()
  await tap('登录即代表同意')
  await tap('短信注册登录')
  await type('请输入手机号', '13611112222')
  // This reply says neither that the number exists nor that it doesn't, and the code must be sent
  // regardless.
  server.answers('Public/UserInfo/IsMobileExistence', '{"Info":"查询繁忙"}')
  await tap('发送验证码')
  await until(() => expect(sent('Public/UserInfo/SendMsg')).toMatchObject([{ Type: 0 }]))
})

test('the fourth digit of the SMS code signs in, once; a new number gets an account', async () => {
  await openForm()
  await tap('登录即代表同意')
  await tap('短信注册登录')
  await type('请输入手机号', '13611112222')
  await tap('发送验证码')
  await sees(/\d+s后重新发送/)
  await type('请输入验证码', '9999')
  await sees('验证码失效，请重新获取')
  next(readClipboard, '')
  // No button is tapped after this: the complete code submits itself.
  await type('请输入验证码', '1234')
  await arrives('pages/member/index')
  // The count spans both entries, so the refused 9999 has added no request here.
  expect(sent('Login/UserLoginFromMobile')).toHaveLength(1)
})

test('a phone that ends the app while the user reads the message asks for no second one', async () => {
  await openApp('pages/index/index')
  await tap('登录即代表同意')
  // 'left' makes signInByNumber return true, which leads to the form for a code.
  next(authoriseNumber, 'left')
  await tap('其他登录')
  await type('请输入手机号', '13611112222')
  await tap('发送验证码')
  await sees(/\d+s后重新发送/)
  // After the reload the countdown must still run and the code already sent must still be
  // accepted, without a new request by the user.
  await reloadApp()
  await sees(/\d+s后重新发送/)
  next(readClipboard, '')
  await type('请输入验证码', '1234')
  await arrives('pages/member/index')
  expect(storedUnder('UserInfo')).toMatchObject({ Mobile: '13611112222' })
})

test('without a user record nobody is signed in', async () => {
  await openForm()
  await tap('登录即代表同意')
  await type('请输入手机号', '13900000101')
  await type('请输入密码', 'yz123456')
  // The password itself is accepted here; only the user record that has to follow it fails.
  server.fails('UserInfo/GetAUserInfo')
  await tap('立即登录')
  await sees('网络连接失败')
  expect(route()).toBe('pagesMember/index/login')
  expect(storedUnder('Token')).toBeFalsy()
  // masked closes its loading mask in a finally block, so a failed sign-in removes it too.
  await gone('登录中')
})

test('WeChat leads a new account to binding its mobile, with its name as it is', async () => {
  await openApp('pages/index/index')
  await tap('登录即代表同意')
  next(authorise, 'failed')
  await tap('微信一键登录')
  await sees('微信登录授权失败')
  next(authorise, { code: 'wx-new-7' })
  next(authoriseNumber, 'unavailable')
  await tap('微信一键登录')
  await arrives('pagesMember/index/bindmob')
  // Only non-empty values are asked for, as the identity and the name come from the server.
  expect(query()).toMatchObject({ oid: expect.stringMatching(/./), nik: expect.stringMatching(/./) })
  // Nobody has invited him: the platform stands in.
  const inviter = () => document.querySelector<HTMLInputElement>('[placeholder^=请输入推荐人]')
  await until(() => expect(inviter()?.value).toBe('800000001'))
  expect(storedUnder('Token')).toBeFalsy()
})

test('a blocked account leaves no trace in the store', async () => {
  await openApp('pages/index/index')
  next(authoriseNumber, { accessToken: 'number-108', openid: 'x' })
  await tap('其他登录')
  // signInByNumber turns to the page for blocked accounts before it calls enter, so no session is
  // ever stored.
  await sees('已经注销或者关到了小黑屋')
  expect(storedUnder('Token') || storedUnder('UserInfo')).toBeFalsy()
})

test('a link that is opened signed out leads to its page after the sign-in', async () => {
  next(isInstalled, false)
  await openApp('pagesMember/address/list', { query: { type: 1 } })
  await arrives('pagesMember/index/login')
  await tap('登录即代表同意')
  await type('请输入手机号', '13900000101')
  await type('请输入密码', 'yz123456')
  await tap('立即登录')
  // This user has an inviter and would otherwise be led to the team page; the waiting page takes
  // precedence in goOn.
  await arrives('pagesMember/address/list')
  expect(query()).toEqual({ type: '1' })
})

test('after the phone binding, completed or not, the requested page opens', async () => {
  const signIn = async () => {
    await openApp('pagesMember/address/list', { query: { type: 1 } })
    await tap('登录即代表同意')
    next(authorise, { code: 'wx-102' })
    next(authoriseNumber, { accessToken: 'number-102', openid: 'x' })
    next(readClipboard, '')
    await tap('微信一键登录')
    await arrives('pagesMember/index/bindmob')
  }
  await signIn()
  await gone('获取验证码')
  next(readClipboard, '')
  await tap('确定')
  await arrives('pagesMember/address/list')

  await signIn()
  // Leaving without a mobile still opens the waiting page, but over the home page rather than the
  // mine tab, which would ask for the mobile again. The next step back shows this.
  await tap('返回')
  await arrives('pagesMember/address/list')
  await tap('返回')
  await arrives('pages/index/index')
})

test('an error page in place of the answer leaves the button alive', async () => {
  await openForm()
  await tap('登录即代表同意')
  await type('请输入手机号', '13900000101')
  await type('请输入密码', 'yz123456')
  server.answers('Login/UserLoginFromMobile', '<h1>502</h1>')
  await tap('立即登录')
  await sees('服务器开小差了')
  await tap('立即登录')
  // No page waited for this sign-in, so goOn leads user 101 to the team of his inviter.
  await arrives('pagesMember/joinshop/index')
})

test('a newcomer who comes by a shared link signs up under its sharer, after a reload and a failed try too', async () => {
  await openApp('pages/index/index', { query: { shareid: 123 }, outside: true })
  await arrives('pagesMember/index/login')
  // The restart opens the login page without the query, so from here on the sharer can come only
  // from what was stored.
  await restartApp('pagesMember/index/login')
  const number = { accessToken: 'mobile-13611112222', openid: 'x' }
  next(authoriseNumber, number)
  server.fails('UserInfo/GetAUserInfo')
  await tap('其他登录')
  await sees('网络连接失败')

  await restartApp('pagesMember/index/login')
  next(authoriseNumber, number)
  await tap('其他登录')
  await until(() => expect(storedUnder('UserInfo')).toMatchObject({ Mobile: '13611112222', AgentId: 123 }))
})
