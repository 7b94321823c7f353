import { expect, test } from 'vitest'
import { pickAddress } from '@/flows/addressBook'
import { findPosition } from '@/phone/location'
import { askPermission } from '@/phone/permission'
import { openMiniProgram } from '@/phone/weixin'
import { arrives, openApp, route, sees, sent, server, tap, tapTwice, type, until } from '~test/app'
import { next } from '~test/phone'

test('a pasted text becomes an address that is saved once', async () => {
  await openApp('pagesMember/address/list', { as: 101 })
  await tap('新建收件地址')
  await type('试试粘贴', '李雷 13812345678 浙江省杭州市西湖区文三路90号')
  await tap('识别')
  await until(() =>
    expect([...document.querySelectorAll('input')].map(({ value }) => value)).toContain('李雷'),
  )
  server.fails('UserInfo/UpdateMemberAddress')
  await tap('保存')
  await sees('网络连接失败')
  server.loses('UserInfo/UpdateMemberAddress')
  await tapTwice('保存')
  await arrives('pagesMember/address/list')
  await sees('浙江省杭州市西湖区文三路90号')
  expect(server.db.addresses.filter(({ RealName }) => RealName === '李雷')).toHaveLength(1)
})

test('an edited address keeps its street until it moves to another region', async () => {
  await openApp('pagesMember/address/index', {
    as: 101,
    query: {
      info: JSON.stringify({
        ...{ Id: 0, RealName: '林小柚', Mobile: '13900000101', Province: '江苏省', City: '无锡市' },
        ...{ Area: '滨湖区', Street: '蠡湖街道', Address: '湖滨路1号', Lon: 120.2, Lat: 31.5 },
      }),
    },
  })
  await tap('保存')
  await until(() =>
    expect(sent('UserInfo/UpdateMemberAddress')[0]).toMatchObject({ Street: '蠡湖街道', Lon: 120.2 }),
  )
})

test('a page that asks for an address gets the chosen one, and nothing when the user turns back', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const first = pickAddress()
  await arrives('pagesMember/address/list')
  history.back()
  expect(await first).toBeUndefined()

  const second = pickAddress()
  await tap(/滨湖区/)
  expect(await second).toMatchObject({ Province: '江苏省', Id: expect.any(Number) })
  expect(route()).toBe('pagesMember/setting/setting')
})

test('without WeChat a same-city address is made here, at a position that the user allows', async () => {
  await openApp('pagesMember/address/list', { as: 101, query: { type: 1 } })
  next(openMiniProgram, 'missing')
  await tap('新建同城收货地址')
  await arrives('pagesMember/address/index')
  next(askPermission, 0)
  await tap('定位')
  await sees('授权未通过')
  next(askPermission, 1)
  next(findPosition, {
    ...{ latitude: 31.56, longitude: 120.27, name: '', address: '' },
    ...{ province: '江苏省', city: '无锡市', district: '滨湖区', street: '太湖大道100号' },
  })
  await tap('定位')
  await tap('新建同城地址', 1)
  await until(() => expect(sent('UserInfo/UpdateMemberAddress')[0]).toMatchObject({ Lon: 120.27, Type: 1 }))
})
