// What a real platform's users do by hand in a browser, which has no map, no WiFi switch and no names for places.
import '~test/browserOnly'
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { writeClipboard } from '@/phone/device'
import { findPosition, type Place } from '@/phone/location'
import { askPermission } from '@/phone/permission'
import { globalData } from '@/utils/globalData'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  restartApp,
  route,
  sees,
  sent,
  server,
  settled,
  tap,
  type,
  until,
} from '~test/app'
import { next } from '~test/phone'

const unnamed = { name: '', address: '', province: '', city: '', district: '', street: '' }
const beijing: Place = { ...unnamed, latitude: 39.9, longitude: 116.4 }

/** The user lets the browser tell the position, or refuses it. */
function asksPosition(found: Place | undefined) {
  // 1 is what allowed() takes as granted. 0 refuses this once, unlike -1, which would lead to the
  // settings.
  next(askPermission, found ? 1 : 0)
  if (found) next(findPosition, found)
}

async function typeAddress() {
  await sees('填写地址')
  await tap('所在地区')
  await tap('北京市')
  // Province and city share this name, so the 1 picks the city's entry instead of the province
  // just tapped.
  await tap('北京市', 1)
  await tap('东城区')
  // The list of regions and the address form each have a 确定. The 1 picks the list's, and the plain
  // tap below closes the form.
  await tap('确定', 1)
  await type('街道、门牌号等', '王府井大街1号')
  await tap('确定')
  await gone('填写地址')
}

// A refused position goes out as empty strings, not as 0, which would be a real coordinate.
test.each([
  ['with the position, which goes along', beijing, { Lon: 116.4, Lat: 39.9 }],
  ['without a position', undefined, { Lon: '', Lat: '' }],
])('a same-city address is typed %s', async (_, found, position) => {
  await openApp('pagesMember/address/index', { as: 101, query: { type: 1 } })
  asksPosition(found)
  await tap('所在地区')
  await typeAddress()
  await tap('新建同城地址', 1)
  const region = { Province: '北京市', City: '北京市', Area: '东城区', Address: '王府井大街1号' }
  // toMatchObject compares the length of an array, so this also proves that just one address was
  // sent. Fields not listed here are ignored.
  await until(() => expect(sent('UserInfo/UpdateMemberAddress')).toMatchObject([{ ...region, ...position }]))
})

test('no position has a region here, so the pin opens the list of regions and leaves the chosen one', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // On iOS allowed() returns true without calling askPermission, so no answer to it is queued.
  globalData.isIOS = true
  // The form starts from the server's first address. Its region must survive the cancelled list,
  // which the saved request shows at the end.
  openPage('pagesMember/address/index', { info: JSON.stringify(server.db.addresses[0]) })
  await tap('定位')
  await sees('选择地区')
  await tap('取消')
  await tap('保存')
  await until(() =>
    expect(sent('UserInfo/UpdateMemberAddress')).toMatchObject([{ Province: '江苏省', Area: '滨湖区' }]),
  )
})

test('a store’s WiFi is joined by hand: no question about the switch, but the name and the password', async () => {
  await openApp('pagesCommission/userindex/index', { as: 101, query: { mid: 900 } })
  next(writeClipboard, true)
  await tap('点击连接商家无线WIFI')
  await sees('WiFi名称:HuPan-Guest')
  await sees('WiFi密码:hupan8888')
})

test('the city of a nameless position is asked once, and still known after a restart', async () => {
  const union = 'StoreInfo/GetMerchStoreInfo'
  asksPosition(beijing)
  await openApp('pages/category/index', { as: 101 })
  await arrives('pages/city/index')
  await tap('北京市')
  await arrives('pages/category/index')
  // Only the latest request counts, so one sent before the city was picked can't fail the check.
  await until(() => expect(sent(union).at(-1)).toMatchObject({ Lat: 39.9, StoreCity: '北京市' }))
  // After a grant the restart needs only a position queued, while the test of a refusal queues
  // another answer to askPermission.
  next(findPosition, beijing)
  await restartApp('pages/category/index')
  await sees('柚味小笼·王府井大街')
  // The position is nameless again, so staying on this page shows that the stored city was used
  // instead of a new question.
  await arrives('pages/category/index')
  expect(sent(union).at(-1)).toMatchObject({ StoreCity: '北京市' })
})

test('who names no city sees the nearest stores of any, and isn’t asked again', async () => {
  asksPosition(beijing)
  await openApp('pages/category/index', { as: 101 })
  await arrives('pages/city/index')
  await pressBack()
  await sees('选择城市')
  await sees('柚味小笼·王府井大街')
  next(findPosition, beijing)
  await restartApp('pages/category/index')
  await sees('柚味小笼·王府井大街')
  // A redirect to the city page could still be under way when the stores appear. Without this wait
  // the route might be read too early and the test pass wrongly.
  await settled()
  expect(route()).toBe('pages/category/index')
})

test('who refuses the position picks a city, and no distance is made up', async () => {
  asksPosition(undefined)
  await openApp('pages/category/index', { as: 101 })
  await tap('选择位置')
  await tap('北京市')
  await sees('北京市 附近')
  await sees('柚味小笼·王府井大街')
  await gone('距你')
  next(askPermission, 0)
  await restartApp('pages/category/index')
  await sees('现在显示北京市的店铺')
  await sees('柚味小笼·王府井大街')
  await tap('切换城市')
  await tap('上海市')
  await sees('上海市 附近')
})

test('a browser shows the start advertisement, and offers no release', async () => {
  await openApp('pages/index/index', {
    as: 101,
    // The server does hold a newer release, so the absent dialog can't be explained by there being
    // nothing to offer.
    before: (db) => Object.assign(db, { newRelease: true, splash: true }),
  })
  await arrives('pagesMember/adbanner/adbanner')
  await gone('发现新版本')
})
