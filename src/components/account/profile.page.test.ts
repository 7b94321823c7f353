/*
 * Calls the profile functions directly in a running app and compares three things: the server's
 * record, the session's copy and the toast. The session may change only after the server has
 * accepted a write.
 */
import { expect, test } from 'vitest'
import { ProfileItem } from '@/api/account'
import { askNumber } from '@/phone/accounts'
import { session } from '@/utils/session'
import { openApp, sees, sent, server } from '~test/app'
import { next } from '~test/phone'
import { ownMobile, saveProfile } from './profile'

const open = () => openApp('pagesMember/member/fogetpass', { as: 101 })
const stored = () => server.user(101)

test('a refused or lost write changes nothing and shows a toast', async () => {
  await open()
  const before = session.user.NickName
  server.refuses('UserInfo/UpdateUserType', '昵称含有敏感词')
  expect(await saveProfile(ProfileItem.nickname, '新名字')).toBe(false)
  await sees('昵称含有敏感词')
  server.fails('UserInfo/UpdateUserType')
  expect(await saveProfile(ProfileItem.nickname, '新名字')).toBe(false)
  await sees('网络连接失败')
  expect(session.user.NickName).toBe(before)
  // Each prepared failure is used up by one save, so this third one gets through.
  expect(await saveProfile(ProfileItem.nickname, '新名字')).toBe(true)
  expect(session.user.NickName).toBe('新名字')
})

test('a shop name with quotes and backslashes arrives as it is and sets nothing else', async () => {
  await open()
  // Without the escaping in `quoted`, the quote after 林记 would end the name and the rest would be
  // read as a second `ShopLogo`.
  const ShopName = `林记','ShopLogo':'x\\`
  expect(await saveProfile(ProfileItem.shop, { ShopName, ShopLogo: '/logo.png' })).toBe(true)
  expect(stored()).toMatchObject({ ShopName, ShopLogo: '/logo.png' })
  expect(session.user).toMatchObject({ ShopName, ShopLogo: '/logo.png' })
})

test('the phone gives its number, or nothing is sent', async () => {
  await open()
  next(askNumber, undefined)
  expect(await ownMobile()).toBeUndefined()
  expect(sent('UserInfo/UpdateUserType')).toEqual([])
  next(askNumber, 'mobile-13700001111')
  expect(await ownMobile()).toBe('13700001111')
  // `ownMobile` only reads the number for a form, so the account keeps its own.
  expect(session.user.Mobile).toBe('13900000101')
})
