/*
 * Drives the address list and the address form through the app against a test server, from pasting
 * a text to what is sent and stored. Requests are made to fail, to lose their answer or to wait,
 * which shows that repeated taps create no second address and that the form closes at the right
 * moment. Other tests look at the saved fields themselves: what an edit must keep, split off or
 * clear, and what keeps an address from being sent.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { findPosition } from '@/phone/location'
import { askPermission } from '@/phone/permission'
import {
  arrives,
  gone,
  openApp,
  pickedOn,
  pressBack,
  route,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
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
  // The save takes effect but its answer is lost. One lookup of the addresses is let through and
  // the next fails, so the form cannot tell whether the address exists and has to say so.
  server.loses('UserInfo/UpdateMemberAddress')
  server.passes('UserInfo/GetMemberAddress')
  server.fails('UserInfo/GetMemberAddress')
  await tapTwice('保存')
  await sees('没有收到结果')
  server.fails('UserInfo/GetMemberAddress')
  await tap('保存')
  await sees('网络连接失败')
  await tap('保存')
  await arrives('pagesMember/address/list')
  await sees('浙江省杭州市西湖区文三路90号')
  // Saving was tapped five times, two of them as a double tap, and the database still holds one
  // row.
  expect(server.db.addresses.filter(({ RealName }) => RealName === '李雷')).toHaveLength(1)
})

test('nobody steps back while the number of a new address is looked up', async () => {
  await openApp('pagesMember/address/list', { as: 101 })
  await tap('新建收件地址')
  await smartFill('李雷 13812345678 浙江省杭州市西湖区文三路90号')
  const find = server.holds('UserInfo/GetMemberAddress')
  // Counted before the tap, so that lookups made earlier do not satisfy the wait below.
  const known = sent('UserInfo/GetMemberAddress').length
  await tap('保存')
  await until(() => expect(sent('UserInfo/GetMemberAddress')).toHaveLength(known + 1))
  await pressBack()
  expect(route()).toBe('pagesMember/address/index')
  find()
  await arrives('pagesMember/address/list')
})

test('a form that is covered when its address is saved closes as soon as the user is back', async () => {
  await openApp('pagesMember/address/list', { as: 101 })
  await tap('新建收件地址')
  await smartFill('李雷 13812345678 浙江省杭州市西湖区文三路90号')
  const save = server.holds('UserInfo/UpdateMemberAddress')
  await tap('保存')
  openPage('pagesMember/setting/setting') // as a tapped notice does
  // The answer arrives while another page lies on top. The form must not navigate then, or it
  // would close the settings instead of itself; one step back later leads past it to the list.
  save()
  await sees('地址添加成功')
  expect(route()).toBe('pagesMember/setting/setting')
  await pressBack()
  await arrives('pagesMember/address/list')
})

async function editHome() {
  await openApp('pagesMember/address/list', {
    as: 101,
    // A stored position gives the edits below something to keep, as Lon 120.2 with a new name, or
    // to clear, as with a new region.
    before: (db) => Object.assign(db.addresses[0]!, { Lon: 120.2, Lat: 31.5 }),
  })
  await tap('编辑林小柚')
}

test('a deletion whose answer was lost ends in the list', async () => {
  await editHome()
  server.loses('UserInfo/DeleteMemberAddress')
  server.fails('UserInfo/GetMemberAddress')
  await tap('删除地址')
  await sees('没有收到结果')
  // The address is already gone on the server, so this second tap must end in the list and not in
  // an error.
  await tap('删除地址')
  await arrives('pagesMember/address/list')
  await gone(/柚香苑/)
})

/**
 * The fields are filled some time after the tap, and the wait looks for 李雷; a text without that
 * name would time out here.
 */
async function smartFill(text: string) {
  await type('试试粘贴', text)
  await tap('识别')
  await until(() =>
    expect([...document.querySelectorAll('input')].map(({ value }) => value)).toContain('李雷'),
  )
}

// A street stays apart from the detail as long as the detail still begins with it: 蠡湖街道湖滨路1号 is
// saved as 蠡湖街道 and 湖滨路1号. Any other detail clears the street, and another region clears the
// position too. A region typed again is cut from the front alone, so 滨湖区 in the brackets stays,
// and 无锡市民中心 is not cut after 无锡市.
test.each([
  ['another name', () => type('请输入姓名', '李雷'), { Street: '蠡湖街道', Lon: 120.2 }],
  [
    'another room',
    () => type('请输入详细地址', '蠡湖街道湖滨路1号柚香苑3幢503室'),
    { Street: '蠡湖街道', Address: '湖滨路1号柚香苑3幢503室' },
  ],
  [
    'a house named after its city',
    () => type('请输入详细地址', '无锡市民中心3号楼'),
    { Street: '', Address: '无锡市民中心3号楼' },
  ],
  ['a typed detail', () => type('请输入详细地址', '太湖街道金融一街8号'), { Street: '' }],
  [
    'a pasted detail',
    () => smartFill('李雷 13812345678 江苏省无锡市滨湖区太湖街道金融一街8号'),
    { Area: '滨湖区', Street: '' },
  ],
  [
    'another region',
    () => smartFill('李雷 13812345678 浙江省杭州市西湖区文三路90号'),
    { Street: '', Lon: '' },
  ],
  [
    'the region typed once more',
    () => type('请输入详细地址', '江苏省无锡市滨湖区金融一街8号(滨湖区政府旁)'),
    { Address: '金融一街8号(滨湖区政府旁)' },
  ],
])('what is saved of an address that is edited with %s', async (_, change, saved) => {
  await editHome()
  await change()
  await tap('保存')
  await until(() => expect(sent('UserInfo/UpdateMemberAddress')[0]).toMatchObject(saved))
})

test('of an earlier address neither the mobile nor the region stays beside a new person and detail', async () => {
  await editHome()
  await smartFill('李雷 138****1111 朝阳区工体北路8号院')
  const fields = [...document.querySelectorAll<HTMLInputElement>('.van-field__control')]
  expect(fields.map(({ value }) => value)).toEqual(['李雷', '', '', '工体北路8号院'])
  // The district alone does not settle province and city, so the field stays empty and shows it as
  // a hint.
  expect(fields[2]?.placeholder).toContain('朝阳区')
})

// Cut to 11 digits, 138123456789 would become 13812345678, which looks valid but may belong to
// somebody else.
test.each([
  ['typed', () => type('请输入联系电话', '138123456789')],
  ['pasted', () => smartFill('李雷 138123456789 浙江省杭州市西湖区文三路90号')],
])('a %s mobile of 12 digits is refused, not cut', async (_, enter) => {
  await editHome()
  await enter()
  await tap('保存')
  await sees('手机号码不正确')
  expect(sent('UserInfo/UpdateMemberAddress')).toEqual([])
})

test.each([
  ['保存', 'As'],
  ['临时保存地址', 'Address'],
] as const)('"%s" hands over the whole address', async (button, event) => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const edited = { ...server.db.addresses[0]!, Street: '蠡湖街道', Lon: 120.2, Lat: 31.5 }
  const info = JSON.stringify(edited)
  // Not awaited here: the promise resolves through the tap that follows, so waiting for it first
  // would never end.
  const handed = pickedOn('pagesMember/address/index', { new: 1, info }, event)
  await tap(button)
  const { RealName, Street, Address, Lon, Lat } = edited
  expect(await handed).toMatchObject({ RealName, Street, Address, Lon, Lat })
})

test('a same-city address needs its place on the map', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  const info = JSON.stringify({ ...server.db.addresses[0], Lon: '', Lat: '' })
  openPage('pagesMember/address/index', { type: 1, info })
  await tap('保存同城地址')
  await sees('请选择地图坐标新建同城地址')
  expect(sent('UserInfo/UpdateMemberAddress')).toEqual([])
})

test('without WeChat a same-city address is made here, at a position that the user allows', async () => {
  await openApp('pagesMember/address/list', { as: 101, query: { type: 1 } })
  await tap('新建同城收货地址')
  await arrives('pagesMember/address/index')
  next(askPermission, 0)
  await tap('定位')
  // Without the position it can be typed.
  await sees('填写地址')
  await tap('关闭')
  // Both answers are lined up before the tap, because one tap asks for the permission and then for
  // the position.
  next(askPermission, 1)
  next(findPosition, {
    latitude: 31.56,
    longitude: 120.27,
    name: '',
    address: '',
    province: '江苏省',
    city: '无锡市',
    district: '滨湖区',
    street: '太湖大道100号',
  })
  await tap('定位')
  await tap('新建同城地址', 1)
  await until(() => expect(sent('UserInfo/UpdateMemberAddress')[0]).toMatchObject({ Lon: 120.27, Type: 1 }))
})
