/*
 * Follows the mine tab through its balances and order counts, the questions put to an incomplete
 * account, and the editing of name and picture. Replies are lost, refused or held on `server` for
 * the step that follows, and the outcome is read from the screen and, where something is saved,
 * from the server's own records. That shows whether a failure has left the old data in place.
 */
import { expect, test } from 'vitest'
import { authoriseNumber } from '@/phone/accounts'
import { chooseFiles } from '@/phone/camera'
import { readClipboard } from '@/phone/device'
import { askPermission, openSettings } from '@/phone/permission'
import { noticeSwitch } from '@/utils/push'
import { byId } from '~backend/core/db'
import { boughtBy } from '~backend/orders/orders'
import {
  arrives,
  gone,
  openApp,
  query,
  route,
  sees,
  sent,
  server,
  settled,
  storedUnder,
  tap,
  type,
  until,
} from '~test/app'
import { calls, next, picture } from '~test/phone'

test('balances and order counts are the server’s; a lost answer shows none, then the last ones', async () => {
  await openApp('pages/index/index', {
    as: 123,
    before(db) {
      const { balances } = byId(db.users, 123)!
      // These amounts lie on both sides of 10,000: 25,000 is shown as 2.5万, while 9999.99 stays as
      // it is and must not be rounded up.
      Object.assign(balances, { Credit_balance: 25_000, ShareReward: 9999.99, Frozen_balance: 12.5 })
    },
  })
  server.fails('ShopInfo/GetShopMembercenter')
  await tap('我的')
  await tap('余额没有加载出来，点击重试')
  for (const amount of ['2.5万', '9999.99', '12.5']) await sees(amount)

  await tap('首页')
  server.fails('ShopInfo/GetShopMembercenter')
  await tap('我的')
  // Three requests: the lost one, its retry and the one of this visit, lost as well. Only after
  // the third does 9999.99 prove that the last answer has been kept.
  await until(() => expect(sent('ShopInfo/GetShopMembercenter')).toHaveLength(3))
  await sees('9999.99')
})

test('a buyer sees the order counts, and goods at the buyer’s price', async () => {
  await openApp('pages/member/index', { as: 101 })
  // The expected number comes from the server's own orders, so the test holds when the sample data
  // changes.
  const due = boughtBy(server.db, server.user(101)).filter(({ Status }) => Status === 0)
  await sees(`${due.length} 待付款`)
  await sees('提现设置')
  await sees('优惠价￥')
  expect(sent('Public/ShopInfo/GetShopGoodsInfo')[0]).toMatchObject({ Type: 8, PageIndex: 1 })
})

test('a newcomer is asked for mobile, name and inviter in turn: never the user, never a late answer', async () => {
  next(authoriseNumber, 'unavailable')
  next(readClipboard, '')
  await openApp('pages/member/index', {
    as: 102,
    before: (db) => (byId(db.users, 102)!.NickName = ''),
  })
  await arrives('pagesMember/index/bindmob')
  expect(query()).toMatchObject({ shareid: '1' })
  await tap('返回')

  await type('请输入昵称', '满满')
  await tap('确认')
  await sees('请绑定您的手机号')
  expect(server.user(102).NickName).toBe('满满')
  await tap('取消')

  // The invite code of user 102 himself; 800000123 further down is that of user 123.
  await type('邀请人的手机号/邀请码', '800000102')
  await sees('推荐人不能为自己')
  await tap('确定')
  await sees('请输入正确的邀请人手机号/邀请码')
  // Holds the answer for 13900000104 while the next search is typed and answered. Once released,
  // it comes too late and must not replace 陈店长, or the user would join the wrong team.
  const answerLate = server.holds('UserInfo/GetZzUserInfo')
  await type('邀请人的手机号/邀请码', '13900000104')
  await type('邀请人的手机号/邀请码', '800000123')
  await sees('陈店长邀请您加入他的团队')
  answerLate()
  await settled()
  server.refuses('UserInfo/UpdateUserType', '')
  await tap('确定')
  await sees('店长申请失败')
  // The change is carried out but its reply is lost. `joinTeam()` then finds `IsShop` and
  // `BAgentId` 123 in the account and reports success all the same.
  server.loses('UserInfo/UpdateUserType')
  await tap('确定')
  await sees('成为实习店长')
  expect(server.user(102)).toMatchObject({ IsShop: true, BAgentId: 123 })
})

test('a missing picture is asked for once, not at every visit', async () => {
  await openApp('pages/member/index', { as: 101, before: (db) => (byId(db.users, 101)!.Avatar = '') })
  await tap('取消')
  await tap('首页')
  await arrives('pages/index/index')
  await tap('我的')
  // The second read of the account belongs to the second visit. Without this wait and the pause
  // after it, the dialog could be missing merely because it had not opened yet.
  await until(() => expect(sent('UserInfo/GetAUserInfo')).toHaveLength(2))
  await new Promise((resolve) => setTimeout(resolve, 500))
  await gone('设置你的昵称、头像')
})

test('a refused nickname and a lost picture leave the old ones', async () => {
  await openApp('pages/member/index', { as: 101 })
  const before = server.user(101).Avatar
  await tap('林小柚')
  await type('请输入昵称', '')
  await tap('确认')
  await sees('请输入昵称')
  await type('请输入昵称', '客服')
  server.refuses('UserInfo/UpdateUserType', '昵称含有敏感词')
  await tap('确认')
  await sees('昵称含有敏感词')
  expect(storedUnder('UserInfo')).toMatchObject({ NickName: '林小柚' })

  next(askPermission, 1)
  next(chooseFiles, [picture()])
  // Fails the upload before any picture is stored. The form has to fall back to the old address,
  // which the confirmation below then leaves unchanged while the new name is saved.
  server.fails('UserInfo/GetQiNiuUploadToken')
  await tap('头像')
  await sees('图片上传失败')
  expect(document.querySelector<HTMLImageElement>('form .user-avatar')?.src).toContain(before)

  await tap('确认')
  await gone('设置你的昵称、头像')
  expect(server.user(101)).toMatchObject({ NickName: '客服', Avatar: before })
  expect(route()).toBe('pages/member/index')
})

test('name and inviter are asked for also when the balances are refused', async () => {
  await openApp('pages/index/index', {
    as: 101,
    // `BAgentId` 0 means that no inviter is set, though `AgentId` still names one. `joinTeam()`
    // fills in his code, so 陈店长 is found without any typing.
    before: (db) => Object.assign(byId(db.users, 101)!, { NickName: '', BAgentId: 0 }),
  })
  server.refuses('ShopInfo/GetShopMembercenter', '系统繁忙')
  await tap('我的')
  await sees('设置你的昵称、头像')
  await tap('取消')
  await sees('陈店长邀请您加入他的团队') // the account has him already
})

test('the notices bar opens the system’s settings, also when only the app’s own switch was off', async () => {
  await openApp('pages/index/index', { as: 101 })
  await until(() => expect(sent('Login/UserLoginCid')).toHaveLength(1))
  noticeSwitch.off()
  await tap('我的')
  next(openSettings, undefined)
  await tap('点击设置消息通知')
  await until(() => expect(calls(openSettings)).toEqual([['notices']]))
})
