import { expect, test } from 'vitest'
import { isInstalled } from '@/phone/apps'
import { restartApp } from '@/phone/device'
import { arrives, openApp, route, sees, storedUnder, tap, type, until } from '~test/app'
import { calls, next } from '~test/phone'
import { config } from './config'
import { session } from './session'

test('a session that the server has ended is begun anew, and leads back to the page', async () => {
  next(isInstalled, false)
  await openApp('pagesMember/address/list', { as: 101, stored: { [config.Token]: '101.ended' } })
  await sees('登录已失效，请重新登录')
  await arrives('pagesMember/index/login')
  expect(storedUnder('Token')).toBeFalsy()

  await tap('登录及代表同意')
  await type('请输入手机号', '13900000101')
  await type('请输入密码', 'yz123456')
  await tap('立即登录')
  await arrives('pagesMember/address/list')
})

test('a shared page opens for who was signed in once', async () => {
  await openApp('pagesOrder/goods/goods', {
    as: 101,
    query: { id: 1004, shareid: 123 },
    stored: { [config.Token]: '101.ended' },
  })
  await sees('中长款双排扣风衣')
  await until(() => expect(storedUnder('Token')).toBeFalsy())
  expect(route()).toBe('pagesOrder/goods/goods')
})

test('what another tab changes in the user holds here; another user starts the app anew', async () => {
  await openApp('pagesMember/member/index', { as: 101 })
  const fromOtherTab = (fields: object) => {
    const user = { ...(storedUnder('UserInfo') as object), ...fields }
    localStorage.setItem(config.UserInfo, JSON.stringify(user))
    dispatchEvent(new StorageEvent('storage', { key: config.UserInfo }))
  }
  next(restartApp, undefined)
  fromOtherTab({ NickName: '小林' })
  expect(session.user.NickName).toBe('小林')
  expect(calls(restartApp)).toHaveLength(0)
  fromOtherTab({ Id: 123 })
  await until(() => expect(calls(restartApp)).toHaveLength(1))
})
