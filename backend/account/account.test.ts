/*
 * Runs the account endpoints the way a client does: a path, some data and a token go into
 * backend.call, and the reply is checked. A new backend stands ready before each test, so changes
 * to users, codes and addresses don't pass from one test to the next. The small helpers sign in,
 * ask for codes and read the profile back. Where a state is hard to reach by calls, a test writes
 * to backend.db directly, for instance to move the clock. Text codes must be asked for before they
 * are used, which askCode does in two calls.
 */
import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'
import { beforeEach, expect, test } from 'vitest'
import { createBackend, type Backend } from '../index'

/**
 * Gathers the fields of many different replies. call merely asserts this type, so a field that a
 * reply doesn't have is undefined at run time.
 */
interface Answer {
  Result: boolean
  Info: string
  Key: string
  Token: string
  Id: number
  TipsCode: string
  UserInfo: { Id: number; Mobile: string; AgentId: number; NickName: string }[]
  MemberAddressInfo: { Id: number; IsDefault: number }[]
  TotalPage: number
}

/**
 * Not a constant, because beforeEach replaces it and the restart test swaps it halfway.
 */
let backend: Backend
beforeEach(() => {
  backend = createBackend()
})

/**
 * Passwords travel as the MD5 of their UTF-8 bytes, in 32 lowercase hex digits, the form isDigest
 * accepts.
 */
const digest = (typed: string) => bytesToHex(md5(utf8ToBytes(typed)))
const call = (path: string, data: object = {}, token = '') => backend.call(path, data, token) as Answer
/**
 * Acts as a user without signing in. The token is made at the call, so it comes from the backend
 * in use at that moment.
 */
const as =
  (Id: number) =>
  (path: string, data: object = {}) =>
    call(path, data, backend.tokenOf(Id))
/**
 * Reads the profile through the endpoint, so it shows what a client would see. The token has to be
 * valid, as a refused call brings no list to take the first item from.
 */
const userOf = (Token: string) => call('UserInfo/GetAUserInfo', {}, Token).UserInfo[0]!

/**
 * SendMsg refuses a request without the Key that belongs to the mobile, so the first call is there
 * to fetch it.
 */
function askCode(mobile: string, Type = 6) {
  const { Key } = call('Public/UserInfo/IsMobileExistence', { Mobile: mobile })
  return call('Public/UserInfo/SendMsg', { PhoneNumber: mobile, Type, Key })
}

const byPassword = (Mobile: string, Pwd = 'yz123456') =>
  call('Login/UserLoginFromMobile', { Mobile, Pwd: digest(Pwd), Code: '', Type: 1 })
/**
 * Type 2 signs in by code; the password field is filled with the digest of an empty text and isn't
 * looked at.
 */
const byCode = (Mobile: string, Code = '1234') =>
  call('Login/UserLoginFromMobile', { Mobile, Pwd: digest(''), Code, Type: 2 })

test('a password opens its own account only', () => {
  expect(userOf(byPassword('13900000101').Token).Id).toBe(101)
  expect(byPassword('13900000101', 'wrong')).toMatchObject({ Result: false, Info: '密码错误，请重新输入' })
  expect(byPassword('13811112222').Info).toBe('手机号不存在！')
  // The newcomer has no password, and "no password" must not fit that.
  backend.db.users.find(({ Id }) => Id === 102)!.Mobile = '13900000102'
  // Sends the digest of an empty text, which must not open an account that has no password.
  expect(byPassword('13900000102', '').Result).toBe(false)
  expect(byPassword('13900000108').Result).toBe(false)
})

test('a code serves once, for half an hour, and makes an account for a new mobile', () => {
  const mobile = '13811112222'
  // Nobody has asked for a code yet, so even the right digits fail.
  expect(byCode(mobile).Result).toBe(false)
  // The Key is left out, which is reason enough for a refusal.
  expect(call('Public/UserInfo/SendMsg', { PhoneNumber: mobile, Type: 2 }).Result).toBe(false)
  askCode(mobile)
  // A number serves as well as text for Code. Checking doesn't use the code up: the sign-in below
  // still succeeds with it.
  expect(call('Public/UserInfo/IsVerifCodeCorrect', { Mobile: mobile, Code: 1234 }).Info).toBe('1')
  const { Id, Token } = byCode(mobile)
  expect(userOf(Token)).toMatchObject({ Id, Mobile: mobile, AgentId: 0 })
  // The sign-in above spent the code, so the same digits fail now.
  expect(byCode(mobile).Result).toBe(false)

  askCode(mobile)
  const sent = backend.db.now()
  // Moves the backend's clock 31 × 60,000 ms ahead, one minute past the half hour, so the test
  // needn't wait.
  backend.db.now = () => sent + 31 * 60_000
  expect(byCode(mobile).Result).toBe(false)
})

test('an unknown WeChat account gets its mobile and inviter, then signs in', () => {
  // This call is what makes the open id an authorised one; both later steps depend on it.
  const { openid, unionid } = call('Login/GetAppOpenid', { Code: 'wx-new' }) as unknown as Record<
    string,
    string
  >
  const weixin = { OpenId: openid, Unionid: unionid, NickName: '新朋友' }
  // Not a refusal: Result is true, and TipsCode '1' tells the app to go on to binding a mobile.
  expect(call('Login/UserLoginFromWechat', weixin)).toMatchObject({ Result: true, TipsCode: '1' })

  const binding = { Type: '0', PhoneNumber: '13811112222', Code: '1234', AgentId: 123, ...weixin }
  askCode('13811112222', 1)
  // Without WeChat's consent the open id is only a text that anybody can send.
  expect(call('Public/UserInfo/BindingPhone', { ...binding, OpenId: 'wx-other' }).Result).toBe(false)
  // Uses the same code as the refused call above, without asking for another: a refusal must undo
  // the use of the code too.
  expect(call('Public/UserInfo/BindingPhone', binding).Result).toBe(true)
  const { Token } = call('Login/UserLoginFromWechat', weixin)
  expect(userOf(Token)).toMatchObject({ Mobile: '13811112222', AgentId: 123, NickName: '新朋友' })
})

test('an inviter replaces the platform’s stand-in, and no other inviter', () => {
  const user = backend.db.users.find(({ Id }) => Id === 102)!
  // An AgentId of 1 counts as having no inviter, so 123 takes its place; 104 then comes too late.
  user.AgentId = 1
  as(102)('UserInfo/GetAUserInfo', { Shareid: 123 })
  as(102)('UserInfo/GetAUserInfo', { Shareid: 104 })
  expect(user.AgentId).toBe(123)
})

test('one account a mobile, and nobody invites himself', () => {
  const bind = (PhoneNumber: string, AgentId: number) => {
    // Each attempt gets a code of its own, so that a refusal can't be due to the code.
    askCode(PhoneNumber, 1)
    return as(102)('Public/UserInfo/BindingPhone', { Type: '0', PhoneNumber, Code: '1234', AgentId })
  }
  expect(bind('13900000101', 123).Result).toBe(false)
  expect(bind('13811112222', 102)).toMatchObject({ Result: false, Info: '推荐人不能为自己' })
  // The refusal came after the mobile was written: it is gone again.
  expect(userOf(backend.tokenOf(102)).Mobile).toBe('')
  expect(bind('13811112222', 123).Result).toBe(true)
})

test('tokens outlive a restart, not the sign-out', () => {
  const { Token } = byPassword('13900000101')
  // Stands for a restart: the token was made by the former backend and must be accepted by the new
  // one.
  backend = createBackend()
  expect(userOf(Token).Id).toBe(101)
  // The user's Id can be read in the token, but changing it from 101 to 104 must make the token
  // worthless.
  expect(call('UserInfo/GetAUserInfo', {}, Token.replace('101', '104')).Info).toBe('请先登录')
  expect(call('UserInfo/GetLoginOut', {}, Token).Result).toBe(true)
  expect(call('UserInfo/GetLoginOut', {}, Token).Result).toBe(true)
  expect(call('UserInfo/GetAUserInfo', {}, Token).Result).toBe(false)
})

test('changing a password takes the old one', () => {
  const change = (Type: number, Pwd: string, OldPwd = '') =>
    as(101)('UserInfo/UpdatePwdInfo', { Type, Pwd: digest(Pwd), OldPwd: digest(OldPwd) }).Result
  // Type 1 means setting, yet the account already has a password, so it is refused without the old
  // one.
  expect(change(1, 'new12345')).toBe(false)
  expect(change(2, 'new12345', 'yz123456')).toBe(true)
  expect(change(3, '654321')).toBe(false)
  expect(byPassword('13900000101', 'new12345').Result).toBe(true)

  const reset = { Mobile: '13900000101', Code: '1234', Type: 0, Pwd: digest('again123') }
  // No code has been asked for, so the reset fails; the same request passes once askCode has run.
  expect(call('Public/UserInfo/ResetLoginPwd', reset).Result).toBe(false)
  askCode('13900000101', 3)
  expect(call('Public/UserInfo/ResetLoginPwd', reset).Result).toBe(true)
  expect(byPassword('13900000101', 'again123').Result).toBe(true)
})

/**
 * Kept as text, because the profile must give back exactly the string that was sent.
 */
const account = JSON.stringify({ alipayId: 'a@b.cn', name: '林小柚' })

// A row holds a name, the acting user, the request and the outcome: an object lists fields the
// profile must show afterwards, a string is the text of the expected refusal.
test.each([
  ['nickname', 101, { Type: 2, Value: '柚子' }, { NickName: '柚子' }],
  ['empty nickname', 101, { Type: 2, Value: '' }, '请输入昵称'],
  [
    'region',
    101,
    { Type: 9, Value: '{"province":"浙江省","city":"杭州市","town":"西湖区"}' },
    { Area: '西湖区' },
  ],
  [
    'mobile of another',
    102,
    { Type: 3, Value: "{'Code':'mobile-13900000101','Type':'1'}" },
    '该手机号已注册，请更换手机号',
  ],
  [
    'mobile from the phone',
    102,
    { Type: 3, Value: "{'Code':'mobile-13811112222','Type':'1'}" },
    { Mobile: '13811112222' },
  ],
  ['payout account', 101, { Type: 7, Value: account }, { MerchAlipayBind: account }],
  ['payout account, not certified', 104, { Type: 7, Value: account }, '请先完成实名认证'],
  ['store manager', 101, { Type: 13, AgentId: '104' }, { IsShop: true, BAgentId: 104, AgentId: 123 }],
  ['own store manager', 101, { Type: 13, AgentId: 101 }, '推荐人不能为自己'],
  [
    'shop name with quotes',
    123,
    { Type: 17, Value: String.raw`{'ShopName':'Lin\'s','ShopLogo':'/a\\b.png'}` },
    { ShopName: "Lin's", ShopLogo: String.raw`/a\b.png` },
  ],
  ['privacy', 101, { Type: 25, Value: 1 }, { Privacy: true }],
])('profile write: %s', (_name, Id, request, expected) => {
  // Taken before the request, to prove below that a refusal leaves the whole profile unchanged.
  const before = userOf(backend.tokenOf(Id))
  const reply = as(Id)('UserInfo/UpdateUserType', request)
  if (typeof expected !== 'string') expect(userOf(backend.tokenOf(Id))).toMatchObject(expected)
  else {
    expect(reply).toMatchObject({ Result: false, Info: expected })
    expect(userOf(backend.tokenOf(Id))).toEqual(before)
  }
})

test('an address book of its owner with one default', () => {
  const own = as(101)
  const place = { Province: '江苏省', City: '无锡市', Area: '滨湖区', Address: '湖滨路9号', Type: 0 }
  const person = { RealName: '王五', Mobile: '13811112222', ...place }
  // An empty Id asks for a new address; a number would change an existing one.
  expect(own('UserInfo/UpdateMemberAddress', { ...person, Id: '', IsDefault: true }).Result).toBe(true)
  const { MemberAddressInfo, TotalPage } = own('UserInfo/GetMemberAddress', {
    Type: 0,
    PageIndex: 1,
    PageSize: 2,
  })
  // The new default comes first, and the 0 after it shows that the former default has lost its
  // mark.
  expect(MemberAddressInfo.map(({ IsDefault }) => IsDefault)).toEqual([1, 0])
  expect(TotalPage).toBe(2)

  const { Id } = MemberAddressInfo[0]!
  // Another user's Id for the address must not be enough to change or delete it.
  expect(as(104)('UserInfo/UpdateMemberAddress', { ...person, Id }).Result).toBe(false)
  expect(as(104)('UserInfo/DeleteMemberAddress', { Id }).Result).toBe(false)
  expect(own('UserInfo/DeleteMemberAddress', { Id }).Result).toBe(true)
})

test('every account that starts certified has an identity to show', () => {
  // Goes through the starting data itself, so a certified account added there later is covered as
  // well.
  for (const { Id, RealName } of backend.db.users.filter(({ CertifiCation }) => CertifiCation))
    expect(as(Id)('UserInfo/GetRealNameListInfo')).toMatchObject({
      RealNameListInfo: [{ ReanName: RealName }],
    })
})
