/*
 * Drives the code endpoints through the whole backend, with a new one for each test, so that
 * nothing carries over between tests. Calls name a user by Id, 0 being a visitor without an
 * account, and a refusal comes back as `Result` false with its text in `Info`. Within a test the
 * order of calls matters, as looking up a car, writing to its owner or binding a sticker decides
 * what later calls may do. The expected numbers build on seeded records, such as car 1 of user 101
 * and WiFi code 1 of user 900.
 */
import { expect, test } from 'vitest'
import { RewardCode } from '@/api/tasks'
import type { WifiCode } from '@/api/wifi'
import { preparePayment } from '../checkout/payments'
import { byId } from '../core/db'
import { createBackend } from '../index'

function start() {
  // `db` is the live state behind the calls, so a test can set a balance directly and see it in
  // the next answer.
  const { db, call, tokenOf } = createBackend()
  const as = (Id: number, path: string, data: object = {}) =>
    call(path, data, Id ? tokenOf(Id) : '') as Record<string, unknown>
  return { db, as, owner: byId(db.users, 101)! }
}

/**
 * The blank Id names no existing code; the test of refusals puts 1 in its place to aim at somebody
 * else's.
 */
const network = { Id: '', MerchName: '新店', address: '湖滨路1号', Ssid: 'New', PassWord: 'pw', IsWifi: 1 }

test('a paid notice package adds its messages and minutes once, and no manager level', () => {
  const { db, as, owner } = start()
  const { Temp_Data_One } = as(101, 'UserInfo/UpgradeCommission', { LevelId: 6 })
  const order = db.orders.find(({ OrderSn }) => OrderSn === Temp_Data_One)!
  expect(order.Price).toBe(9.9)
  // One payment is reported twice. Package 6 brings 50 messages and 25 minutes on top of 20 and
  // 30, so 70 and 55 prove a single booking; a second would give 120 and 80.
  const paid = { order: { prepayid: preparePayment(db, owner, order, 21, 0) } }
  as(101, 'Backstage/Paid', paid)
  as(101, 'Backstage/Paid', paid)
  expect(as(101, 'MoveCar/GetManager')).toMatchObject({ SmsSurplusCount: 70, TelSurplusCount: 55 })
  // Packages are sold through the endpoint for manager levels, so a 6 must not be taken for a
  // level.
  expect(owner.MemberLevel).toBe(0)
})

test('a stranger gets no phone number, and each text message uses up one of the owner’s', () => {
  const { as, owner } = start()
  expect(JSON.stringify(as(0, 'MoveCar/GetCarInfo', { Id: 1 }))).not.toContain('13900000101')
  // With one message left, the first text passes and the second is refused. Setting the balance
  // leaves no ledger row, so `SmsAllCount` shows just the one that was sent.
  owner.balances.SmsSurplusCount = 1
  expect(as(123, 'MoveCar/SendSmsInfo', { cid: 101 }).Result).toBe(true)
  expect(as(123, 'MoveCar/SendSmsInfo', { cid: 101 })).toMatchObject({ Info: '车主的短信已经用完' })
  expect(as(101, 'MoveCar/GetManager')).toMatchObject({ SmsSurplusCount: 0, SmsAllCount: 1 })
})

test('a car sticker is bound once, and notices through it reach its owner without Ids', () => {
  const { db, as } = start()
  const Scannum = 'car10000101'
  expect(as(101, 'MoveCar/BindScannum', { Scannum, Id: 1 }).Result).toBe(true)
  // The sticker is already used, so this is refused before a blank car would be added for 123.
  expect(as(123, 'MoveCar/BindScannum', { Scannum }).Result).toBe(false)
  // Besides giving the plate, this look-up ties car 1 to visitor 123. The two calls below send 0
  // as Ids and depend on it.
  const { carNum } = as(123, 'MoveCar/GetScaNumInfo', { scannum: Scannum })
  as(123, 'MoveCar/SendSmsInfo', { cid: 0 })
  as(123, 'MoveCar/SendMessageCar', { Id: 0, UserId: 0, CarNum: carNum })
  // The owner may name 123 as receiver because 123 has written to him just before.
  as(101, 'MoveCar/SendMessageCar', { Id: 1, UserId: 123, CarNum: carNum })
  // Nobody else is reached, whomever a link names.
  expect(as(101, 'MoveCar/SendMessageCar', { Id: 1, UserId: 104, CarNum: carNum }).Result).toBe(false)
  expect(db.carMessages.map(({ to }) => to)).toEqual([101, 101, 123])
})

test('a link names the car’s owner and no stranger; the owner answers only who has written', () => {
  const { db, as } = start()
  const [owner, visitor, stranger] = [101, 123, 104]
  as(stranger, 'MoveCar/AddCar', { carNum: '苏B99999', carName: '周', carPhone: '1', carType: '卡车' })
  const looksUp = (who: number, Cid: number) => as(who, 'MoveCar/GetCarInfo', { Id: 1, Cid }).Result
  // The third look-up does more than pass: it makes car 1 the owner's latest, without which his
  // text messages below would not be treated as replies.
  expect([looksUp(visitor, owner), looksUp(visitor, stranger), looksUp(owner, visitor)]).toEqual([
    true,
    false,
    true,
  ])
  const left = () => [owner, stranger].map((Id) => byId(db.users, Id)!.balances.SmsSurplusCount)
  // The stranger gets a message of her own so that the final count can show it was not spent.
  byId(db.users, stranger)!.balances.SmsSurplusCount = 1
  const [own = 0] = left()
  const answers = () => as(owner, 'MoveCar/SendSmsInfo', { cid: stranger }).Result
  // Nobody has written to the owner yet, so his reply is refused and costs nothing.
  expect(answers()).toBe(false)
  as(stranger, 'MoveCar/SendSmsInfo', { cid: owner })
  expect(answers()).toBe(true)
  // Both go through the owner's code, so he pays for both.
  expect(left()).toEqual([own - 2, 1])
  expect(db.carMessages.map(({ Content }) => Content)).toEqual([
    expect.stringContaining('请尽快前往挪车'),
    expect.stringContaining('正在赶过来'),
  ])
})

// User 123 owns none of these records. The forms for cars and pets must be valid, as they are
// checked before ownership and would otherwise be refused for another reason. The pattern is the
// beginning that the refusals share.
test.each([
  ['MoveCar/AddCar', { Id: 1, carNum: '苏B12345', carName: '甲', carPhone: '1', carType: '卡车' }],
  ['MoveCar/BindScannum', { Id: 1, Scannum: 'car10000101' }],
  ['PetCode/AddPet', { Id: 1, petName: '甲' }],
  ['PetCode/AddlossPet', { petId: 1 }],
  ['WiFi/AddWifi', { ...network, Id: 1 }],
  ['WiFi/ShopBindCode', { Id: 3, UserId: 900 }],
  ['WiFi/ShopUnBindCode', { Id: 1 }],
  ['WiFi/EditBanner', { Id: 1 }],
  ['WiFi/SettingInfo', { Id: 1 }],
])('%s refuses somebody else’s record', (path, data) => {
  expect(start().as(123, path, data).Info).toMatch('这不是您的')
})

test('an agent’s sticker opens the store of the merchant who filled it; once unbound, another may fill it', () => {
  const { db, as } = start()
  const sn = 'wifi10000101'
  const opens = () => as(123, 'Public/UserInfo/GetWifiUserInfo', { sn }).WifiInfo
  as(101, 'WiFi/SearchWifi', { Type: 1 })
  expect(opens()).toMatchObject([{ UserId: 0 }])
  as(25, 'WiFi/BindCode', { sn })
  // The sticker is held by merchant 25 from binding on, even before a network is filled in.
  expect(as(900, 'WiFi/BindCode', { sn }).Result).toBe(false)
  as(25, 'WiFi/AddWifi', network)
  expect(opens()).toMatchObject([{ UserId: 25, Ssid: 'New' }])
  // The agent, not the merchant, unbinds it. The password must go too, or customers would still be
  // shown the old network.
  as(101, 'WiFi/ShopUnBindCode', { Id: db.wifiCodes.find(({ Sn }) => Sn === sn)!.Id })
  expect(opens()).toMatchObject([{ UserId: 0, PassWord: '' }])
  as(900, 'WiFi/BindCode', { sn })
  as(900, 'WiFi/AddWifi', network)
  expect(opens()).toMatchObject([{ UserId: 900, Ssid: 'New' }])
})

test('each of a user’s codes opens its own network, under the name that was typed', () => {
  const { db, as } = start()
  as(101, 'WiFi/AddWifi', network)
  // The newest code comes first, so the seeded one is second.
  const [made, first] = as(101, 'WiFi/SearchWifi', { Type: 0 }).listWifi as [WifiCode, WifiCode]
  expect(first.Qrcodeimg).toBe('')
  const [, sn] = /sn=(\w+)\.svg$/.exec(decodeURIComponent(made.Qrcodeimg))!
  // A link with only the merchant's Id opens the first code; the number in the image's name is
  // needed to reach the new one.
  const byLink = as(123, 'Public/UserInfo/GetWifiShouYeInfo', { MerchId: 101 })
  expect(byLink.WifiInfo).toMatchObject([{ Id: first.Id }])
  const byNumber = as(123, 'Public/UserInfo/GetWifiUserInfo', { sn })
  expect(byNumber).toMatchObject({ BasicInfo: { Id: 101, Name: '新店' }, WifiInfo: [{ Ssid: 'New' }] })
  expect(db.wifiCodes.filter(({ UserId }) => UserId === 101)).toHaveLength(2)
})

test('a customer’s first connection of a day counts for the code, and pays who holds it', () => {
  const { db, as } = start()
  const connect = (Id: number, code: number, Type: RewardCode = RewardCode.storeWifi) => {
    // An exchange takes three calls, each fed by the one before: the key, the order made with it,
    // and that order sent back.
    const { Key } = as(Id, 'ShopInfo/GetExchangeInfo', { Type, RewardId: `${code}` })
    const { Json } = as(Id, 'ShopInfo/MiniOrderInfo', { Key, UserId: 900 })
    as(Id, 'ShopInfo/ExchangeCoin', JSON.parse(String(Json)) as object)
  }
  const seenBy = (Id: number, Type = 0) => {
    const { listWifi, ShareReward, yesterdayBill } = as(Id, 'WiFi/SearchWifi', { Type })
    const [{ YesterDay, PinkTotal }] = listWifi as [WifiCode]
    return [YesterDay, PinkTotal, ShareReward, yesterdayBill]
  }
  expect(seenBy(900)).toEqual([12, 486, 0, 0])
  // Of these four, 900 holds the code and the second 101 is a repeat, so two count: 12 + 2 today,
  // 486 + 2 in total, and 2 × 0.1 yuan. The red packet that follows is 102's second visit that day
  // and adds nothing.
  for (const Id of [900, 101, 101, 102]) connect(Id, 1)
  connect(102, 1, RewardCode.redPacket)
  expect(seenBy(900)).toEqual([14, 488, 0.2, 0])
  db.daysAhead++
  // `YesterDay` counts the current day and starts again at 0, while the 0.2 now appears as
  // yesterday's income.
  expect(seenBy(900)).toEqual([0, 488, 0.2, 0.2])
  connect(102, 1, RewardCode.redPacket)
  expect(seenBy(900)).toEqual([1, 489, 0.3, 0.2])

  // An agent's sticker pays the agent, not the merchant who filled it.
  as(25, 'WiFi/BindCode', { sn: 'wifi10000101' })
  as(25, 'WiFi/AddWifi', network)
  connect(102, db.wifiCodes.at(-1)!.Id)
  // Both see the one connection, but only agent 101 is paid; merchant 25 stays at 0.
  expect([seenBy(101, 1), seenBy(25)]).toEqual([
    [1, 1, 66.7, 0],
    [1, 1, 0, 0],
  ])
})
