/*
 * Runs the binding of a mobile to an account through the page, from the number or SMS code to the
 * inviter and the stored user. The phone's answers are queued with next before the page that asks
 * for them opens, and the server's special answers just before the tap that they are meant for.
 * The results are read from the requests sent and from the server's user, since a success text
 * alone would not show under whom the user was bound.
 */
import { expect, test } from 'vitest'
import { authorise, authoriseNumber } from '@/phone/accounts'
import { readClipboard } from '@/phone/device'
import { arrives, gone, openApp, sees, sent, server, storedUnder, tap, type } from '~test/app'
import { next } from '~test/phone'

const newcomer = () => server.user(102)

async function openBinding(query: Record<string, string | number> = {}, copied = '') {
  next(readClipboard, copied)
  await openApp('pagesMember/index/bindmob', { as: 102, query, outside: true })
}

/**
 * Waits for the countdown before typing, because it shows that the request for the code has gone
 * through.
 */
async function typeCode(mobile: string) {
  await type('请输入手机号', mobile)
  await tap('获取验证码')
  await sees(/\d+s后重新发送/)
  await type('4位验证码', '1234')
}

test('the code binds the mobile under the person whose mobile was typed, once', async () => {
  next(authoriseNumber, 'unavailable')
  await openBinding()
  await type('请输入手机号', '13900000101')
  await sees('该手机号已注册绑定微信')
  await typeCode('13611112222')
  await tap('确定')
  await sees('请输入推荐人邀请码/手机号')

  await type('请输入推荐人邀请码/手机号', '13900000123')
  // The lookup of the inviter is held open so that the second tap falls while the first still
  // waits for it.
  const answer = server.holds('UserInfo/GetZzUserInfo')
  await tap('确定')
  await tap('确定')
  answer()
  await sees('手机绑定成功')
  // toMatchObject also compares the length of the array, so a second binding request would fail
  // here.
  expect(sent('Public/UserInfo/BindingPhone')).toMatchObject([{ Type: '0', AgentId: 123 }])
  expect(newcomer()).toMatchObject({ Mobile: '13611112222', AgentId: 123 })
  expect(storedUnder('UserInfo')).toMatchObject({ Mobile: '13611112222' })
  await arrives('pages/index/index')
})

test('users can’t name themselves as inviter', async () => {
  next(authoriseNumber, { accessToken: 'number-102', openid: 'x' })
  await openBinding({ shareid: 102 })
  await gone('获取验证码')
  // Invitation codes are the Id added to 800000000, so this one is user 102 himself, and 800777777
  // below belongs to nobody.
  await type('请输入推荐人邀请码/手机号', '800000102')
  await tap('确定')
  await sees('推荐人不能为自己')
  await type('请输入推荐人邀请码/手机号', '800777777')
  await tap('确定')
  await sees('请输入正确的手机号/邀请码')
  // The field still holds the refused 800777777. useInviter forgets a refused search, so the next
  // tap asks the server again and meets this error page.
  server.answers('UserInfo/GetZzUserInfo', '<h1>502</h1>')
  await tap('确定')
  await sees('服务器开小差了')
  expect(sent('Public/UserInfo/BindingPhone')).toEqual([])
  await type('请输入推荐人邀请码/手机号', '800000104')
  server.loses('Public/UserInfo/BindingPhone')
  await tap('确定')
  await sees('手机绑定成功')
  // The answer to the binding was lost, so the server's own record has to show that it took place.
  expect(newcomer()).toMatchObject({ Mobile: '13900000102', AgentId: 104 })
})

test('a refused number of the phone leads to the code; a copied invitation counts; a lost answer is looked up', async () => {
  next(authoriseNumber, { accessToken: 'number-101', openid: 'x' })
  await openBinding({ shareid: 1 }, ' 800000123 ')
  await gone('获取验证码')
  await tap('确定')
  await sees('该手机号已注册，请更换手机号')
  await typeCode('13611113333')
  await new Promise((resolve) => setTimeout(resolve, 3000)) // a second binding within 3 seconds is ignored
  server.loses('Public/UserInfo/BindingPhone')
  await tap('确定')
  await sees('手机绑定成功')
  expect(newcomer()).toMatchObject({ Mobile: '13611113333', AgentId: 123 })
})

test('a new WeChat account gets its mobile here, under the sharer of the link that it came by', async () => {
  // The sharer comes as an invitation code here and must end up as the plain Id 123 in the new
  // account.
  await openApp('pages/index/index', { query: { shareid: 800000123 }, outside: true })
  await tap('登录即代表同意')
  next(authorise, { code: 'wx-new-7' })
  next(authoriseNumber, 'unavailable')
  next(readClipboard, '')
  // The & in the name would cut it short if the name travelled to the binding page in an unescaped
  // query.
  const profile = { Result: true, openid: 'wx-new-7', unionid: 'union-7', nickname: '小&满', headimgurl: '' }
  server.db.authorised.push(profile.openid)
  server.answers('Login/GetAppOpenid', JSON.stringify(profile))
  await tap('微信一键登录')
  await arrives('pagesMember/index/bindmob')
  await typeCode('13611114444')
  await tap('确定')
  await sees('手机绑定成功')
  expect(server.db.users.at(-1)).toMatchObject({
    Mobile: '13611114444',
    OpenId: 'wx-new-7',
    NickName: '小&满',
    AgentId: 123,
  })
})

/**
 * Uses the same query fields in which signInByWeixin hands a WeChat identity to the binding page.
 */
const stranger = { oid: 'wx-stranger', uid: 'union-stranger', nik: '陌生人' }

test('a link can’t name the WeChat account: a visitor signs in first', async () => {
  await openApp('pagesMember/index/bindmob', { query: stranger, outside: true })
  await arrives('pagesMember/index/login')
})

test('a link can’t name the WeChat account: a signed-in user binds their own', async () => {
  next(authoriseNumber, { accessToken: 'number-102', openid: 'x' })
  await openBinding(stranger)
  await gone('获取验证码')
  await tap('确定')
  await sees('手机绑定成功')
  // The identity sent is that of user 102; nothing of the link's query may show up in it.
  expect(sent('Public/UserInfo/BindingPhone')).toMatchObject([
    { OpenId: 'wx-102', Unionid: 'union-wx-102', NickName: '小满' },
  ])
})
