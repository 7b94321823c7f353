/*
 * Drives the car, pet and WiFi code pages by their visible texts, against a scripted phone and a
 * test server with a small database. A test opens a route as some user, queues the phone's answers
 * with `next`, taps and types, and then checks the requests in `sent`, the phone's `calls` or the
 * rows in `server.db`. Answers must be queued before the step that uses them, and a wait such as
 * `sees` or `until` must come before a check of later work. Where answers are lost, refused or
 * held, the number of requests shows whether something went out twice.
 */
import { describe, expect, test } from 'vitest'
import { askNumber } from '@/phone/accounts'
import { chooseFiles, writeToAlbum } from '@/phone/camera'
import { findPosition } from '@/phone/location'
import { askPermission } from '@/phone/permission'
import { findPrinter, printSticker } from '@/phone/printer'
import { openScanner, readCode } from '@/phone/scanner'
import { watchVideo } from '@/phone/video'
import { goBack, openPage } from '@/framework/navigation'
import { globalData } from '@/utils/globalData'
import { networkLost } from '@/utils/httpClient'
import {
  arrives,
  gone,
  openApp,
  pressBack,
  query,
  reloadApp,
  sees,
  sent,
  server,
  settled,
  tap,
  tapTwice,
  type,
  until,
} from '~test/app'
import { calls, next, picture as photo } from '~test/phone'

const contact = 'pagesMovecode/index/index'
/**
 * Anchored at the end, so `shareid=1010` or a further parameter would not match. What stands
 * before the `#` is left open.
 */
const carLink = /#\/pagesMovecode\/index\/index\?id=1&shareid=101$/
const place = {
  name: '蠡湖公园',
  address: '环湖路1号',
  province: '',
  city: '',
  district: '',
  street: '',
  latitude: 31,
  longitude: 120,
}

/**
 * Fetches an image of the app itself, so that the upload gets real PNG bytes.
 */
const picture = async () =>
  new File([await (await fetch('/static/logo.png')).blob()], 'a.png', { type: 'image/png' })

/** The page has a button of the same text, which the dialog covers: tapped too early, that one never reacts. */
async function tapInDialog(question: string, button: string) {
  await sees(question)
  await tap(button)
}

/**
 * The deletion is sent without a tap on 保 存, so callers can wait for `WiFi/EditBanner` right after
 * this.
 */
async function deleteFirstBanner() {
  await tap('删除第1张')
  await tapInDialog('是否永久删除', '删除')
}

describe('posters and stickers', () => {
  // A row holds the page, the user, the taps in their order and the link that the saved picture
  // must contain. For user 900 the poster leads to the store by `mid`, while the picture under
  // 实物码(代理) carries its own `sn`.
  test.each([
    ['pagesMovecode/codelist/codelist', 101, ['保存挪车码'], carLink],
    ['pagesMovecode/codelist/codelist', 101, ['保存海报', '保存图片', '挪车码海报 - 宣传'], carLink],
    ['pagesWifi/index/list', 900, ['管理', '保存图片', 'WIFI海报 - 宣传'], /userindex\/index\?mid=900$/],
    [
      'pagesWifi/index/list',
      900,
      ['实物码(代理)', '管理', '保存图片', 'WIFI码 - 保存'],
      /\?sn=wifi10000900$/,
    ],
  ] as const)('%s as %i, %j: the saved code can be read', async (page, as, taps, link) => {
    await openApp(page, { as })
    next(askPermission, 1)
    next(writeToAlbum, true)
    for (const text of taps) await tap(text)
    await sees('保存成功')
    // The picture that reached the album is decoded again, so this covers the drawing and not just
    // the text that went into it.
    expect(await readCode(calls(writeToAlbum)[0]![0])).toMatch(link)
  })

  test('a pet poster is drawn from the picture that its record names', async () => {
    const { drawCode } = await import('./codeRecord')
    // The record has no `link`, so its picture is the one place where 豆豆 can come from. Reading
    // that text back from the poster proves that the picture was used.
    const info = JSON.stringify({ Id: 1, Qcodeimg: URL.createObjectURL(await drawCode('豆豆')) })
    await openApp('pagesPetcode/savePoster/savePoster', { as: 101, query: { info } })
    next(askPermission, 1)
    next(writeToAlbum, true)
    await tap('保存图片')
    await tap('挪车码海报 - 宣传')
    await sees('保存成功')
    expect(await readCode(calls(writeToAlbum)[0]![0])).toBe('豆豆')
  })

  test('printing needs a printer, and stops at the first copy that fails', async () => {
    await openApp('pagesWifi/index/list', { as: 900 })
    next(findPrinter, 'missing')
    await tap('打印')
    await sees('没有搜到打印机')
    next(findPrinter, 'ready')
    next(printSticker, true)
    // Three copies are ordered below, but the second answer is a failure. Going on to the third
    // copy would show as a third call.
    next(printSticker, false)
    await tap('打印')
    await type('打印数量', '3')
    await tap('确认')
    await sees('第2张打印失败')
    expect(calls(printSticker)).toHaveLength(2)
    const [picture, label] = calls(printSticker)[0]!
    expect(await readCode(picture)).toMatch(/mid=900$/)
    expect(label).toMatchObject({ width: 72, height: 110, greyThreshold: 192 })
  })
})

describe('car codes', () => {
  test('a first code is saved after a whole video, or when none can be shown', async () => {
    await openApp('pagesMovecode/addCar/addCar', { as: 123 })
    await tap('生成挪车码')
    await sees('请输入正确的车牌号')
    await tap('新能源')
    // Spreading the plate gives seven taps, one for each key: 沪, C, 1, 2, 3, 4, 5. The next three
    // confirm it and pick the type of car.
    for (const key of [...'沪C12345', '确认', '请选择爱车类型', '卡车']) await tap(key)
    await type('车主简称', '老王')
    // Three digits, where `phoneCheck` asks for seven at least.
    await type('车主联系方式', '110')
    await tap('生成挪车码')
    await sees('电话号码不正确')
    await type('车主联系方式', '13800000000')
    for (const outcome of ['left', 'failed'] as const) {
      // Checked at the start of both rounds: the second time it proves that the video left early
      // saved nothing. After `failed` the loop ends and the save goes through.
      expect(sent('MoveCar/AddCar')).toEqual([])
      next(watchVideo, outcome)
      await tap('生成挪车码')
      await tapInDialog('请先观看', '生成挪车码')
      if (outcome === 'left') await sees('中途退出，无法生成挪车码！')
    }
    await arrives('pagesMovecode/codelist/codelist')
    await sees('沪C12345')
  })

  test('a refused save takes the dialog and a new video', async () => {
    const car = { carNum: '沪C12345', carName: '老王', carPhone: '13800000000', carType: '卡车' }
    await openApp('pagesMovecode/addCar/addCar', { as: 101, query: { info: JSON.stringify(car) } })
    server.refuses('MoveCar/AddCar', '系统繁忙')
    // The first round meets the refusal, the second one succeeds. Each queues its own video and
    // answers the dialog again, hence the two calls below.
    for (const outcome of ['系统繁忙', '沪C12345']) {
      next(watchVideo, 'ended')
      await tap('生成挪车码')
      await tapInDialog('请先观看', '生成挪车码')
      await sees(outcome)
    }
    expect(calls(watchVideo)).toHaveLength(2)
  })

  test('a code whose answer was lost is not refused as a second one at the next try', async () => {
    const car = { carNum: '沪C12345', carName: '老王', carPhone: '13800000000', carType: '卡车' }
    await openApp('pagesMovecode/addCar/addCar', { as: 101, query: { info: JSON.stringify(car) } })
    server.loses('MoveCar/AddCar')
    // The list can be read once, before the save, and fails once, after the lost answer. The page
    // then can't tell whether the code was made, and says that the network was lost.
    server.passes('MoveCar/GetCarCodeList')
    server.fails('MoveCar/GetCarCodeList')
    next(watchVideo, 'ended')
    await tap('生成挪车码')
    await tapInDialog('请先观看', '生成挪车码')
    await sees(networkLost)
    // No video is queued and no dialog answered this time: the list can be read again and has the
    // car, so the page goes on without a second `AddCar`.
    await tap('生成挪车码')
    await arrives('pagesMovecode/codelist/codelist')
    expect(sent('MoveCar/AddCar')).toHaveLength(1)
  })

  test('a visitor without a phone binds one, and one text message goes to the car’s owner', async () => {
    // Queued before the page opens, because the page asks for permission while it loads.
    next(askPermission, 0)
    await openApp(contact, { as: 102, query: { id: 1, shareid: 101 }, outside: true })
    await sees('苏B8K526')
    await tap('电话通知')
    await sees('暂不支持电话通知，请使用短信通知')
    next(askNumber, 'mobile-13700001111')
    await tap('短信通知')
    next(watchVideo, 'ended')
    await tapTwice('发短信给车主')
    await sees('短信发送成功')
    // `toMatchObject` also compares the length of an array, so a second request from the double
    // tap would fail here.
    expect(sent('MoveCar/SendSmsInfo')).toMatchObject([{ cid: '101', uid: 102 }])
    expect(server.db.carMessages).toMatchObject([{ from: 102, to: 101 }])
  })

  // Car 1 belongs to user 101, so the 104 in the second link names the wrong owner. Both links
  // must end like a code that doesn't exist.
  test.each([
    ['a code without a car', { id: 99, shareid: 101 }],
    ['a stranger, whom the link names as the owner', { id: 1, shareid: 104 }],
  ])('no text message goes out for %s', async (_whom, query) => {
    await openApp(contact, { as: 123, query, outside: true })
    await sees('挪车码不存在')
    await tap('短信通知')
    // Gives a late reaction to the tap time to show. Without this wait the next check could pass
    // too early.
    await settled()
    await gone('发短信给车主')
  })

  test('a poster needs a plate', async () => {
    await openApp('pagesMovecode/codelist/codelist', {
      as: 101,
      // The plate is emptied in the database before the page opens, so the list itself loads a car
      // without one.
      before: ({ cars }) => void Object.assign(cars[0]!, { carNum: '' }),
    })
    await tap('保存海报')
    await tap('去填写')
    await arrives('pagesMovecode/addCar/addCar')
  })

  test('after its video a WeChat notice waits for the position', async () => {
    next(askPermission, 1)
    next(findPosition, undefined)
    await openApp(contact, { as: 123, query: { id: 1, cid: 101 }, outside: true })
    // The page looks for the position once while it opens. Waiting for that call makes sure that
    // it has used up the first two answers, and that those queued later are left for the tap.
    await until(() => expect(calls(findPosition)).toHaveLength(1))
    await tap('微信通知车主')
    next(watchVideo, 'ended')
    next(askPermission, 1)
    next(findPosition, undefined)
    await tapInDialog('请先观看', '微信通知车主')
    await sees('微信通知需开启定位地址！')
    expect(sent('MoveCar/SendMessageCar')).toEqual([])
    // No further video is queued: the one already watched still counts, since no notice has gone
    // out yet.
    next(askPermission, 1)
    // The point is enough: a browser knows no names of places.
    next(findPosition, { ...place, name: '', address: '' })
    // The page was loaded before this change, and its notice must reach the owner all the same.
    server.db.cars[0]!.carNum = '苏B99999' // The owner corrects the plate.
    await tapInDialog('请先观看', '微信通知车主')
    await sees('微信通知成功')
    expect(calls(watchVideo)).toHaveLength(1)
    // The Ids travel as text here, while the stored message below has its receiver as a number.
    expect(sent('MoveCar/SendMessageCar')).toMatchObject([{ Cid: '101', UserId: '101' }])
    expect(server.db.carMessages).toMatchObject([
      { to: 101, Content: expect.stringMatching(/^您的爱车阻挡了交通/) },
    ])
  })

  test('a notice without an answer goes out again only after another video', async () => {
    next(askPermission, 1)
    next(findPosition, place)
    await openApp(contact, { as: 123, query: { id: 1, cid: 101 }, outside: true })
    await until(() => expect(calls(findPosition)).toHaveLength(1))
    await tap('微信通知车主')
    next(watchVideo, 'ended')
    // The owner may have got this notice, so the video that was watched for it is used up.
    server.loses('MoveCar/SendMessageCar')
    await tapInDialog('请先观看', '微信通知车主')
    await sees('消息可能已经发出')
    // This video is left early. If the first one still counted, none would be shown now and a
    // second notice would go out.
    next(watchVideo, 'left')
    await tapInDialog('请先观看', '微信通知车主')
    await sees('中途退出，无法通知车主！')
    expect(sent('MoveCar/SendMessageCar')).toHaveLength(1)
  })

  test('a double tap orders the chosen package once', async () => {
    await openApp('pagesMovecode/recharge/recharge', { as: 101 })
    await tap('19.9元')
    await tapTwice('立即充值')
    await arrives('pagesCommission/pay/index')
    // Coming back without paying goes on with the same order.
    openPage('pagesMovecode/recharge/recharge', {}, 'replace')
    await tap('19.9元')
    await tap('立即充值')
    await arrives('pagesCommission/pay/index')
    // The button was tapped three times over two visits, and the full list of requests still has
    // one order.
    expect(sent('UserInfo/UpgradeCommission')).toEqual([{ UserId: 101, LevelId: 7 }])
  })
})

test('the limit of pet codes is told before the form is filled', async () => {
  await openApp('pagesPetcode/addPet/addPet', {
    as: 101,
    // A copy of the first pet under another Id gives the user one more, which reaches the limit.
    // Nothing is typed before the tap below leads to the shop.
    before: ({ pets }) => void pets.push({ ...pets[0]!, Id: 9001 }),
  })
  await tap('购买实物码')
  await arrives('pagesOrder/goods/goods')
})

test('editing a pet keeps what was not changed, and waits for a running upload', async () => {
  // The record below is copied from the data of this first visit. The second visit gets it as
  // `info` and edits it.
  await openApp('pagesPetcode/addPet/addPet', { as: 101 })
  const pet = {
    ...server.db.pets[0]!,
    dogCredNo: 'D1',
    imgs: '[{"iurl":"/static/logo.png"}]',
    isImmune: 1,
    immuneNo: 'M1',
  }
  await openApp('pagesPetcode/addPet/addPet', { as: 101, query: { info: JSON.stringify(pet) } })
  next(askPermission, 1)
  next(chooseFiles, [await picture()])
  // The upload stays unanswered until `uploaded()` is called, so both taps on 保 存 fall into the
  // time when it is running.
  const uploaded = server.holds('upload')
  await tap('添加图片')
  await sees('正在上传')
  await tapTwice('保 存')
  uploaded()
  await sees('宠物码生成成功')
  // One request in spite of two taps, and its fields are those of the record except `imgs`. There
  // the pattern wants the old logo.png first and then the new file below pet/800000101/.
  expect(sent('PetCode/AddPet')).toEqual([
    { ...pet, imgs: expect.stringMatching(/logo\.png.+pet\/800000101/) },
  ])
})

/**
 * Fills in what differs from pet to pet. Owner and photo are left to the caller, so a second use
 * shows what the form has kept.
 */
async function describePet(name: string) {
  await type('宠物昵称', name)
  await type('宠物品种', '橘猫')
  for (const [field, choice] of [
    ['请选择宠物类型', '猫猫'],
    ['请选择出生时间', '确定'],
    ['请选择到家时间', '确定'],
  ] as const) {
    await tap(field)
    await tap(choice)
    // The prompt goes once a value is chosen. Both date fields are confirmed with 确定, so without
    // this wait the second tap could hit the picker of the first.
    await gone(field)
  }
}

test('the next pet has the same owner and a code of its own, also after a lost answer and a reload', async () => {
  const addPet = 'PetCode/AddPet'
  const info = JSON.stringify({ phone: '13900000101', address: '文三路1号' })
  // The user starts without pets, so the two rows compared later are exactly those made here.
  const before = (db: typeof server.db) => void (db.pets = [])
  await openApp('pagesPetcode/addPet/addPet', { as: 101, query: { info }, before })
  await describePet('团子')
  await type('宠物主人', '林小柚')
  next(askPermission, 1)
  next(chooseFiles, [photo()])
  await tap('选择宠物照片')
  const photos = () => document.querySelectorAll('.pet-card img').length
  await until(() => expect(photos()).toBe(1))
  server.passes(addPet) // the pets before
  server.loses(addPet)
  server.fails(addPet) // the pets after
  await tap('生成宠物码')
  await sees(networkLost)
  // The breed changes while the outcome of the first try is unknown. The next save must correct
  // the pet that was already made: the database ends with one 团子, as 狸花猫, and not with two.
  await type('宠物品种', '狸花猫')
  await tap('生成宠物码')
  await tap('领取')
  await arrives('pagesPetcode/codelist/codelist')
  await pressBack()
  await arrives('pagesPetcode/addPet/addPet')
  // Back on the form the photo is gone, so it can't end up with the next pet. The owner isn't
  // typed again, yet 年糕 is saved with 林小柚.
  expect(photos()).toBe(0)
  await describePet('年糕')
  await tap('生成宠物码')
  await sees('宠物码生成成功')
  expect(server.db.pets).toMatchObject([
    { petName: '团子', petVar: '狸花猫' },
    { petName: '年糕', petVar: '橘猫', petMaster: '林小柚' },
  ])
  await reloadApp()
  // The placeholder stands in the selector without quotes, which works as long as it has no spaces
  // or punctuation.
  const valueOf = (field: string) => document.querySelector<HTMLInputElement>(`[placeholder=${field}]`)?.value
  expect([valueOf('请输入昵称'), valueOf('请输入你的姓名')]).toEqual(['', '林小柚'])
})

test('an unbound sticker is bound to the car that its finder names', async () => {
  const link = { scannum: 'car10000101' }
  await openApp('pagesMovecode/index/index', { as: 101, query: link, outside: true })
  await sees('该实物码还没有绑定车辆')
  expect(sent('MoveCar/BindScannum')).toEqual([])
  await tap('绑定我的车')
  await sees('这张实物码贴在哪辆车上？')
  // Neither opening the link nor the question about the car may bind anything. The request waits
  // for the choice of a car.
  expect(sent('MoveCar/BindScannum')).toEqual([])
  await tap('苏B8K526')
  await arrives('pagesMovecode/codelist/codelist')
  // Still one car: the sticker went to the existing record, where an Id of 0 would have made a new
  // one.
  expect(server.db.cars).toHaveLength(1)
  await openApp('pagesMovecode/index/index', {
    as: 123,
    query: link,
    outside: true,
    before({ stickers, cars }) {
      // Now the sticker belongs to car 1, whose plate is empty. A stranger is told so and isn't
      // offered the binding, but his message still reaches the owner.
      Object.assign(stickers[0]!, { used: true, carId: 1 })
      Object.assign(cars[0]!, { carNum: '' })
    },
  })
  await sees('车主还没有填写车辆信息')
  await gone('绑定我的车')
  await tap('短信通知')
  next(watchVideo, 'ended')
  await tap('发短信给车主')
  await sees('短信发送成功')
  expect(server.db.carMessages).toMatchObject([{ from: 123, to: 101 }])
})

test('a sticker whose code no camera reads is bound by its printed number', async () => {
  await openApp('pagesMovecode/codelist/codelist', { as: 101 })
  next(askPermission, 1)
  // `scanSticker` trims the spaces, and what is left counts as a serial number, so it is sent as
  // it stands and not read as a link.
  next(openScanner, ' car10000101 ')
  await sees('苏B8K526')
  await tap('绑定')
  await sees('绑定车牌码')
  await tap('绑定')
  // The car is known from the list, so `useStickerBinding` skips `chooseCar` and Id 1 goes out
  // without a question.
  await until(() => expect(sent('MoveCar/BindScannum')).toMatchObject([{ Scannum: 'car10000101', Id: 1 }]))
})

describe('WiFi codes', () => {
  test('a sticker’s link binds nothing before a tap', async () => {
    await openApp('pagesWifi/index/addwifi', { as: 25, query: { sn: 'wifi10000101' }, outside: true })
    await sees('绑定实物码')
    expect(sent('WiFi/BindCode')).toEqual([])
    next(askPermission, 0)
    await tap('绑定')
    await sees('绑定成功，请添加WIFI信息')
  })

  test('an edit keeps the store’s place, its switch, and a password that was changed meanwhile', async () => {
    // The test never touches these three values. They must come back in the request just as `info`
    // had them.
    const unshown = { Longitude: '100', Latitude: '20', IsWifi: 0 }
    await openApp('pagesWifi/index/addwifi', {
      as: 101,
      query: ({ db }) => ({ info: JSON.stringify(Object.assign(db.wifiCodes[2]!, unshown)) }),
    })
    // Changed in the database alone, after `info` was handed over with the old password. For the
    // request to carry the new one, the page has to read the code again before it saves.
    server.db.wifiCodes[2]!.PassWord = 'changed2026'
    await type('请输入店铺名称', '小店')
    next(watchVideo, 'ended')
    await tap('保 存')
    await tap('更新WIFI码')
    await arrives('pagesWifi/index/list')
    expect(sent('WiFi/AddWifi')).toMatchObject([
      { ...unshown, Id: 3, MerchName: '小店', PassWord: 'changed2026' },
    ])
  })

  test('a password corrected after a lost answer reaches the code that was made', async () => {
    next(askPermission, 0)
    await openApp('pagesWifi/index/addwifi', { as: 25 })
    await type('请输入WiFi绑定的详细地址', '湖滨路1号')
    await type('请输入WiFi名称', 'APo-2F')
    await type('请输入WiFi密码', '12345678')
    // The list can't be reached either: the next tap only asks it.
    server.passes('WiFi/SearchWifi')
    server.fails('WiFi/SearchWifi')
    server.loses('WiFi/AddWifi')
    next(watchVideo, 'ended')
    await tap('一键生成WiFi电子码')
    await tap('生成WIFI码')
    await sees(networkLost)
    // The list has been asked twice, before the save and after the lost answer. This refusal
    // spoils the third reading as well, so the page still can't know of the code and must not send
    // `AddWifi` again.
    server.refuses('WiFi/SearchWifi', '系统繁忙')
    await type('请输入WiFi密码', '87654321')
    await tap('一键生成WiFi电子码')
    await until(() => expect(sent('WiFi/SearchWifi')).toHaveLength(3))
    await gone('正在查询')
    expect(sent('WiFi/AddWifi')).toHaveLength(1)
    // The list answers at last, the code is found, and the corrected password goes to it. A second
    // row with the same `Ssid` would fail the check below.
    await tap('一键生成WiFi电子码')
    await sees('WiFi名称: APo-2F')
    expect(server.db.wifiCodes.filter(({ Ssid }) => Ssid === 'APo-2F')).toMatchObject([
      { PassWord: '87654321' },
    ])
  })

  test('a code goes only to the merchant whose number is in the field, and can be bound anew', async () => {
    await openApp('pagesWifi/index/list', { as: 101 })
    await tap('绑定店铺')
    const answer = server.holds('UserInfo/GetUserWifiInfo')
    await type('商家手机号码', '800000025')
    await until(() => expect(sent('UserInfo/GetUserWifiInfo')).toHaveLength(1))
    // Eight digits where the merchant's number has nine. The held answer belongs to the number
    // typed before, so it arrives too late, and the tap on 绑定 must not bind to that merchant.
    await type('商家手机号码', '80000090')
    answer()
    await tap('绑定')
    // The spaces don't count: this finds user 900. The answer to the binding is lost, yet one
    // request is enough for the page to report success.
    await type('商家手机号码', '800 000 900')
    server.loses('WiFi/ShopBindCode')
    await tap('绑定')
    await sees('绑定成功')
    expect(sent('WiFi/ShopBindCode')).toEqual([{ Id: 3, UserId: 900 }])
    await tap('取消')
    await tap('解绑')
    server.loses('WiFi/ShopUnBindCode')
    // Holding the search keeps the outcome of the unbinding open while another tab is opened. The
    // success must still be told, and the code must then be free to bind again.
    const find = server.holds('WiFi/SearchWifi')
    await tap('解绑')
    await tap('实物码(代理)')
    find()
    await sees('解绑成功')
    await tap('我的WIFI码')
    await tap('绑定店铺')
    await sees('请输入商家手机号码')
  })

  test('cancelling while the merchant is looked up binds nothing', async () => {
    await openApp('pagesWifi/index/list', { as: 101 })
    await tap('绑定店铺')
    const answer = server.holds('UserInfo/GetUserWifiInfo')
    await type('商家手机号码', '800000900')
    await tap('绑定')
    // The merchant's answer is still held when 绑定 is tapped, and comes only after 取消. The binding
    // that was waiting for it must be dropped.
    await tap('取消')
    answer()
    await settled()
    expect(sent('WiFi/ShopBindCode')).toEqual([])
  })

  test('of several first banners, the one in view is the one whose link is set', async () => {
    await openApp('pagesWifi/carousel/carousel', {
      as: 101,
      query: ({ db }) => ({ info: JSON.stringify({ ...db.wifiCodes[2]!, Banners: '' }) }),
    })
    globalData.isIOS = true // no permission prompt
    next(chooseFiles, [photo(), photo(), photo()])
    await tap('点击添加轮播图')
    const last = await sees('第3张轮播图')
    // Waits until the left edge of the third banner is in the left half of the window: below 200
    // in one 400 wide. Before that another banner could be in view, and the switch would set its
    // link.
    await until(() => expect(Math.round(last.getBoundingClientRect().left)).toBeLessThan(innerWidth / 2))
    await tap('是否开启点击交互', 1)
    await tap('保 存')
    await sees('更新成功')
    const saved: unknown = JSON.parse(server.db.wifiCodes[2]!.Banners!)
    expect(saved).toMatchObject([{ islink: false }, { islink: false }, { islink: true }])
  })

  test('the last banner’s removal can be saved after the network was lost', async () => {
    await openApp('pagesWifi/carousel/carousel', {
      as: 900,
      query({ db }) {
        const code = db.wifiCodes[0]!
        // Without its first banner the code has one left, so deleting the first one now deletes
        // the last.
        const Banners = JSON.stringify(JSON.parse(code.Banners!).slice(1))
        return { info: JSON.stringify({ ...code, Banners }) }
      },
    })
    server.fails('WiFi/EditBanner')
    await deleteFirstBanner()
    // The save that follows the deletion fails. The button may be tapped only after that attempt,
    // and must then save although no banner is left.
    await until(() => expect(sent('WiFi/EditBanner')).toHaveLength(1))
    await tap('保 存')
    await sees('更新成功')
    // No banners are stored as an empty text, not as `[]`.
    expect(server.db.wifiCodes.find(({ Id }) => Id === 1)!.Banners).toBe('')
  })

  test('a deleted banner leaves the store page at once, and the menu hands on what was saved', async () => {
    await openApp('pagesWifi/index/list', { as: 900 })
    for (const text of ['管理', '码上设置', '轮播图']) await tap(text)
    await deleteFirstBanner()
    await until(() => expect(sent('WiFi/EditBanner')).toHaveLength(1))
    await gone('正在保存')
    // Asks the server for the data of the store page directly, to see what the deletion has left
    // there.
    const { WifiInfo } = server.call<{ WifiInfo: { Banners: string }[] }>(
      'Public/UserInfo/GetWifiShouYeInfo',
      { MerchId: 900 },
    )
    expect(JSON.parse(WifiInfo[0]!.Banners)).toMatchObject([{ islink: false }])
    goBack()
    await arrives('pagesWifi/index/setwifima')
    await tap('轮播图')
    await arrives('pagesWifi/carousel/carousel')
    // The menu was opened with the old banners in its record. What it hands on now must be what
    // the server has, which `useCodeRecord` gets from the `wifiSaved` event.
    expect(JSON.parse(query()!.info!).Banners).toBe(WifiInfo[0]!.Banners)
  })

  test('the menu has the saved settings also after a reload', async () => {
    await openApp('pagesWifi/index/list', { as: 900 })
    for (const text of ['管理', '码上设置', 'WiFi参数设置']) await tap(text)
    await type('请输入小程序分享标题', '欢迎光临')
    await tap('保存设置')
    await sees('更新成功')
    // The history entry of the menu still holds the record from before the save. After the reload
    // the title can come only from the stored settings.
    await reloadApp()
    await pressBack()
    await arrives('pagesWifi/index/setwifima')
    await tap('WiFi参数设置')
    // Saves without typing anything. A form filled from the old record would put the old title
    // back, which the last line would notice.
    await tap('保存设置')
    await until(() => expect(sent('WiFi/SettingInfo')).toHaveLength(2))
    expect(server.db.wifiCodes.find(({ Id }) => Id === 1)!.ShareTitle).toBe('欢迎光临')
  })

  test('a car’s record never reaches the WiFi editors', async () => {
    await openApp('pagesMovecode/codelist/codelist', { as: 101 })
    // Ids are counted apart for each kind, so this car could be taken for the WiFi code of the
    // same Id. `isWifiCode` turns it away by its `carNum`, and the user ends at the list.
    for (const text of ['保存海报', '码上设置', 'WiFi参数设置']) await tap(text)
    await arrives('pagesWifi/index/list')
  })

  test('neither does a pet’s', async () => {
    // There is no `carNum` here, so `petName` alone has to tell that this is no WiFi code.
    const info = JSON.stringify({ Id: 1, petName: '豆豆' })
    await openApp('pagesPetcode/savePoster/savePoster', { as: 900, query: { info } })
    for (const text of ['码上设置', 'WiFi参数设置']) await tap(text)
    await arrives('pagesWifi/index/list')
  })
})
