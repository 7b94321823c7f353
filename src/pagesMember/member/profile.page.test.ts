/*
 * Edits a member's profile field by field and compares the page with the server and with the user
 * stored on the device. Refused, lost and repeated requests are set up on the server just before
 * the tap concerned. The tests cover nickname, WeChat number, birthday and city, then the change
 * of mobile, and last the two kinds of referrer. They share no data: each opens the app anew.
 */
import { expect, test } from 'vitest'
import { SmsKind } from '@/api/signIn'
import { byId } from '~backend/core/db'
import {
  arrives,
  gone,
  openApp,
  route,
  sees,
  sent,
  server,
  storedUnder,
  tap,
  tapTwice,
  type,
} from '~test/app'

const stored = (Id = 101) => server.user(Id)

test('the profile shows what the server holds after each change; a refused nickname keeps the old one', async () => {
  await openApp('pagesMember/member/index', { as: 101 })
  await sees('linxiaoyou')
  await sees('139****0101')
  await tap('昵称')
  await arrives('pagesMember/member/changeNickName')
  await type('请输入昵称', '客服小柚')
  server.refuses('UserInfo/UpdateUserType', '昵称含有敏感词')
  await tap('保存')
  await sees('昵称含有敏感词')
  // The refused name must not slip into the stored user, which would show it again at the next
  // start.
  expect(storedUnder('UserInfo')).toMatchObject({ NickName: '林小柚' })
  await type('请输入昵称', '柚子')
  await tap('保存')
  await arrives('pagesMember/member/index')
  await sees('柚子')

  await tap('微信号')
  await type('请输入微信号码', 'youzi-1')
  await tap('确定')
  await sees('youzi-1')
  expect(stored()).toMatchObject({ NickName: '柚子', WeiXin: 'youzi-1' })
})

test('a birthday before 1970 and a city are saved; an unchanged day sends nothing', async () => {
  await openApp('pagesMember/member/index', {
    as: 101,
    // A day before 1970 has a negative timestamp, which a careless check for a positive value
    // would take for no date.
    before: (db) => (byId(db.users, 101)!.BirthDate = '1965-03-07'),
  })
  await tap('出生日期')
  await tap('确定')
  await gone('请选择生日')
  // The picker was confirmed without moving it, so there is nothing to save.
  expect(sent('UserInfo/UpdateUserType')).toEqual([])
  await tap('出生日期')
  await tap('1964')
  await new Promise((resolve) => setTimeout(resolve, 500)) // the wheel comes to rest
  await tap('确定')
  await sees('生日设置成功')
  await tap('所在城市')
  await tap('梁溪区')
  await tap('确定')
  await sees('江苏省 无锡市 梁溪区')
  // Only the year was turned: 1965-03-07 becomes 1964-03-07, with month and day kept.
  expect(stored()).toMatchObject({ BirthDate: '1964-03-07', Area: '梁溪区' })
})

test('who has no mobile binds one before a pay password', async () => {
  await openApp('pagesMember/member/index', { as: 102, query: { setpwd: 2 } })
  await sees('请先绑定手机号')
})

test('the mobile changes with code and pay password; a refusal keeps what was typed', async () => {
  await openApp('pagesMember/member/setMobile', { as: 101 })
  await sees('修改手机号码')
  // Eleven digits, so the length is right, but no mobile number starts with 12.
  await type('请输入手机号码', '12345678901')
  await tap('获取验证码')
  await sees('请先输入手机号')
  // A number with an account gets its code, too.
  await type('请输入手机号码', '13900000123')
  await tap('获取验证码')
  await sees(/\d+s后重新发送/)
  // The wait belongs to the number, not to the page: another number can have its code at once.
  await type('请输入手机号码', '13611115555')
  await tap('获取验证码')
  const link = await sees(/\d+s后重新发送/)
  // A click during the countdown sends nothing, as the two messages counted at the end show.
  link.click()
  await type('请输入手机号码', '13611116666')
  await sees('获取验证码')
  await type('请输入手机号码', '13611115555')
  await type('请输入手机验证码', '1234')
  const enterPassword = async (digits: string) => {
    await tap('支付密码')
    // The keypad must be seen empty first, or digits would be added to an earlier entry.
    await sees('已输入0位')
    for (const digit of digits) await tap(digit)
  }
  await enterPassword('000000')
  await tap('确认')
  await sees('支付密码不正确')
  // Only the pay password is entered again; number and SMS code are still in the form.
  await enterPassword('123456')
  server.loses('UserInfo/UpdateBindPhone')
  await tap('确认')
  await sees('手机更换成功')
  expect(stored().Mobile).toBe('13611115555')
  expect(storedUnder('UserInfo')).toMatchObject({ Mobile: '13611115555' })
  expect(sent('Public/UserInfo/SendMsg')).toMatchObject([
    { PhoneNumber: '13900000123', Type: SmsKind.bind },
    { PhoneNumber: '13611115555', Type: SmsKind.bind },
  ])
  expect(route()).toBe('pagesMember/member/setMobile')
})

test.each([
  ['pagesMember/member/setTuijian', '店长推荐人绑定成功', 'BAgentId', 'UserInfo/UpdateAgentIdInfo'],
  ['pagesMember/member/setMsTuijian', '带货推荐人绑定成功', 'sellingAgent', 'UserInfo/UpdateMsAgentIdInfo'],
] as const)('%s binds a referrer once, never oneself', async (page, toast, field, path) => {
  await openApp(page, { as: 102 })
  // User 102's own invitation code, 800000000 plus 102. The second attempt names the referrer by
  // mobile instead.
  await type('请输入推荐人邀请码/手机号', '800000102')
  await tap('绑定')
  await sees('推荐人不能为自己')
  await type('请输入推荐人邀请码/手机号', '13900000123')
  server.loses(path)
  await tapTwice('绑定')
  await sees(toast)
  expect(stored(102)[field]).toBe(123)
  // Two requests for three taps: the double tap may not bind twice.
  expect(sent(path)).toHaveLength(2)
  await arrives('pages/index/index')
})
