/*
 * Binds outside accounts to user 101 and checks that each one needs the consent given on the
 * phone. The answer to `authorise` is queued before the tap: a code, a cancellation or a missing
 * app. After a success the session is refreshed without a new start. Accounts that are already
 * bound, or that belong to somebody else, stay as they are.
 */
import { expect, test } from 'vitest'
import { authorise } from '@/phone/accounts'
import { openLink } from '@/phone/apps'
import { byId } from '~backend/core/db'
import { session } from '@/utils/session'
import { openApp, sees, sent, server, tap, until } from '~test/app'
import { calls, next } from '~test/phone'

test('a WeChat account that is bound today serves payments and withdrawals at once', async () => {
  // Clears both WeChat ids, since the seeded user 101 would otherwise count as bound.
  const before = (db: typeof server.db) => (byId(db.users, 101)!.OpenId = byId(db.users, 101)!.Unionid = '')
  await openApp('pagesMember/mine/bangdin', { as: 101, before })
  await sees('点击绑定')
  expect(session.account.Openid).toBe('')
  next(authorise, { code: 'wx-lin' })
  await tap('微信')
  await sees('绑定成功')
  // Waits, because the session may receive the new id only after the message has appeared.
  await until(() => expect(session.account.Openid).toBe('wx-lin'))
})

const openBindings = () => openApp('pagesMember/mine/bangdin', { as: 101 })
const user = () => server.user(101)

test('an account is bound by its own consent; what is bound once stays', async () => {
  await openBindings()
  await sees('点击绑定')
  await tap('微信')
  next(authorise, 'cancelled')
  await tap('企业微信')
  await sees('取消授权')
  next(authorise, { code: 'work-lin' })
  await tap('企业微信')
  await sees('企业微信授权成功')
  expect(user().Workuserid).toBe('work-lin')
  // The second request shows that the account data is loaded again after the binding.
  await until(() => expect(sent('UserInfo/GetMiaoShaInfo')).toHaveLength(2))
  await tap('企业微信')
  await sees('已经绑定企业微信')
  // The app was asked only twice, for the cancelled and the successful attempt. The taps on bound
  // accounts, WeChat at the start and WeCom at the end, asked for nothing.
  expect(calls(authorise)).toEqual([['wxwork'], ['wxwork']])
})

test('an account of somebody else is refused; a missing app is offered', async () => {
  await openBindings()
  // Gives the account to user 104 first, so that 101 comes with a consent for one already taken.
  server.user(104).AUnionid = 'ali-104'
  next(authorise, { code: 'ali-104' })
  await tap('支付宝')
  await sees('该账号已绑定其他用户')
  expect(user().AUnionid).toBe('ali-101')
  next(authorise, 'missing')
  next(openLink, undefined)
  await tap('抖音')
  // The missing app leads to a single link for getting it.
  await until(() => expect(calls(openLink)).toHaveLength(1))
})
