/*
 * Drives the pages for joining as a merchant, paying the yearly fee and editing a store, and
 * judges them by what is shown, stored on the device and sent. Each test opens the app as a
 * numbered user of the test server, with a query, a stored draft or a changed database where it
 * needs one. Answers of the phone and faults of the server are queued first and used up by the
 * step that follows, so the order of the lines matters. Expected arrays of requests also fix their
 * number, which is how double sending is caught.
 */
import { expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { PayType } from '@/api/orders'
import { openPage } from '@/framework/navigation'
import { chooseFiles } from '@/phone/camera'
import { uploadFile } from '@/phone/files'
import { pay } from '@/phone/payment'
import { globalData } from '@/utils/globalData'
import { session } from '@/utils/session'
import { byId } from '~backend/core/db'
import { settle } from '~backend/orders/orderBook'
import {
  arrives,
  doubleTap,
  gone,
  openApp,
  reloadApp,
  sees,
  sent,
  server,
  settled,
  storedUnder,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { calls, hold, next, picture } from '~test/phone'

const application = 'ShopInfo/InsertMemberMerchInfo'
const saveStore = 'StoreInfo/UpdateMerchStoreInfo'

const recognition = 'ocr/rest/2.0/ocr/v1/idcard'
/**
 * Three entries are what the reading of a back side accepts; the front side wants six.
 */
const back = {
  签发机关: { words: '无锡市公安局' },
  签发日期: { words: '20160501' },
  失效日期: { words: '20360501' },
}
/** The next photo is one of an ID card's back. */
const showsBack = () => server.answers(recognition, JSON.stringify({ words_result: back }))

/** Fills the first empty slot. */
async function photograph() {
  globalData.isIOS = true // no permission prompt
  // Queued before the tap, because the tap is what opens the chooser.
  next(chooseFiles, [picture()])
  await tap('添加图片')
}

test('photos fill the application, a wrong side is not uploaded, and a lost answer sends nothing twice', async () => {
  await openApp('pagesMemberShop/join/index', {
    as: 101,
    query: { tshop: 1, Comproperty: 2 },
    stored: { twoStepModel2: { photo: 'data:' } },
  })
  await type('请输入店铺名称', '林记')
  await tap('请选择店铺类型')
  // Confirms the picker's first entry, 小微商家, whose type 0 needs no licence photo.
  await tap('确认')
  // The closing picker has to be gone before the page below it is tapped.
  await gone('取消')
  // The first empty slot is for the front, so a back is refused there and must not be uploaded.
  showsBack()
  await photograph()
  await sees('请上传身份证正面图')
  expect(calls(uploadFile)).toEqual([])
  await photograph()
  await sees('删除第1张图片')
  await photograph()
  // One upload for each side; the refused photo has added none.
  await until(() => expect(calls(uploadFile)).toHaveLength(2))

  // The application arrives but its answer is lost, and the button is tapped twice as well. A
  // single request may be found below.
  server.loses(application)
  await tapTwice('提交申请')
  // The draft stays on the device until the application is known to have arrived, so a failure
  // loses nothing typed.
  expect(storedUnder('twoStepModel2')).toBeTruthy()
  await sees('送审中,请等待平台审核')
  expect(storedUnder('twoStepModel2')).toBeNull()
  expect(sent(application)).toMatchObject([
    { Type: 0, IdentityStr: '320211199003074525', IdentityEnd: '2036-05-01' },
  ])
})

test('the number on an ID card that could not be read is asked for, also after a reload', async () => {
  await openApp('pagesMemberShop/join/index', { as: 101, query: { tshop: 1 } })
  // Fails the reading of the first photo alone. The photo is kept all the same, but the form has
  // no number from it.
  server.fails(recognition)
  await photograph()
  await sees('删除第1张图片')
  await photograph()
  // Each slot counts its own photos, so both are labelled as the first.
  await until(() => expect(document.querySelectorAll('[aria-label=删除第1张图片]')).toHaveLength(2))
  await type('请输入店铺名称', '林记')
  await tap('请选择店铺类型')
  await tap('确认')
  await gone('取消')
  // The photos and the typed name must survive this, and so must the knowledge that the number is
  // lacking.
  await reloadApp()
  await tap('提交申请')
  await sees('请输入身份证号')
  expect(sent(application)).toEqual([])
  await type('请输入身份证号', '320211199003074525')
  await tap('提交申请')
  await until(() => expect(sent(application)).toMatchObject([{ IdentityStr: '320211199003074525' }]))
})

test('a new applicant whose application is refused to him finds his form', async () => {
  await openApp('pages/member/index', { as: 101 })
  // The server answers a user without an application with a refusal, which has to be read as an
  // empty form and not as a failed load.
  server.refuses('ShopInfo/GetShopEnterInfo', '没有申请记录')
  openPage('pagesMemberShop/join/index', { tshop: 1 })
  await sees('提交申请')
  expect(view()).not.toMatch(/没有加载|没有申请/)
})

test('a rejected application goes out again whole, and its fee names the typed inviter', async () => {
  await openApp('pagesMemberShop/join/index', { as: 107, query: { tshop: 0 } })
  await tap('已经驳回,请点此修改再提交')
  globalData.isIOS = true // no permission prompt
  showsBack()
  // A back side chosen for the front slot: it is refused, and the stored photo has to return, or
  // there would be no 更换 to tap again.
  next(chooseFiles, [picture()])
  await tap('更换')
  await sees('请上传身份证正面图')
  next(chooseFiles, [picture()])
  await tap('更换') // the earlier photo is back
  await until(() => expect(calls(uploadFile)).toHaveLength(1))
  await type('邀请人手机号', '13900000105')
  await tap('提交申请')
  await tapTwice('支付审核费用')
  await sees(/确认支付.*499/)
  expect(sent(application)).toMatchObject([
    {
      // With the invitation code and the time alone, anybody could work out where it lies.
      Identityimgj: expect.stringMatching(/cert\/800000107\/\d+-[\da-f-]{36}\.jpg$/),
      AccountName: '工商银行无锡滨湖支行',
      BulicenseEnd: '2041年03月08日',
    },
  ])
  // The merchant is the one found under the typed mobile, not the applicant's `AgentId`. A single
  // entry shows that the double tap made one order.
  expect(sent('VipGradeInfo/BaoJoinSelfMotion')).toMatchObject([{ SMobile: '13900000105', MerchId: 105 }])

  // Keeps the payment unanswered, as when the app is closed while the payment sheet is open.
  const answer = hold(pay, 'paid')
  await tap('确认支付')
  await until(() => expect(calls(pay)).toHaveLength(1))
  // The server already counts the order as paid, so after the reload the page must find that out
  // without the phone's answer.
  server.db.orders.at(-1)!.Status = 3
  await reloadApp()
  await arrives('pagesCart/pay/paysuccess')
  answer()
})

const failsToRead = () => server.fails(recognition)
// A photo that can't be read leaves a stored date alone, as nobody has contradicted it. Once a
// photo has told a date, that date belongs to that photo: replacing the photo with an unreadable
// one drops it, and the record falls back to the endless date.
test.each([
  ['stays as it was stored', [failsToRead], '2038-06-12'],
  ['goes if an earlier photo has told it', [showsBack, failsToRead], '2100年1月1日'],
])('an end date that the photo of an ID card doesn’t tell %s', async (_how, photos, IdentityEnd) => {
  await openApp('pagesMemberShop/join/index', { as: 107, query: { tshop: 0 } })
  await tap('已经驳回,请点此修改再提交')
  globalData.isIOS = true // no permission prompt
  for (const [index, plan] of photos.entries()) {
    plan()
    next(chooseFiles, [picture()])
    // The second 更换 belongs to the back side, the one that tells the dates.
    await tap('更换', 1)
    // Counts up with the photos, 1 and then 2, so that a photo is not replaced while the one
    // before it is still on its way.
    await until(() => expect(calls(uploadFile)).toHaveLength(index + 1))
    await gone('正在上传')
  }
  await tap('提交申请')
  await until(() => expect(sent(application)).toMatchObject([{ IdentityEnd }]))
})

test('a store is edited from what is stored; a refusal and a cancelled picker change nothing', async () => {
  await openApp('pagesMemberShop/storeguanli/index', { as: 25 })
  await tap('分类选择')
  await tap('火锅')
  await tap('川渝火锅')
  await tap('确认')
  // 五 is chosen but cancelled, so it must be missing below. The days are sent in the order of the
  // week, although 三 was confirmed before 一.
  for (const [day, button] of [
    ['三', '确认'],
    ['五', '取消'],
    ['一', '确认'],
  ] as const) {
    await tap('营业日期：')
    await tap(`星期${day}`)
    await tap(button)
  }
  server.refuses(saveStore, '门店名称重复')
  await tap('确认提交')
  await sees('门店名称重复')
  await tap('确认提交')
  await sees('保存成功')
  // The first request is the refused one; the second shows that the refusal has kept the edits.
  // Hours and fees nobody touched go out as they were stored.
  expect(sent(saveStore)[1]).toMatchObject({
    CategoryId: '103,10201',
    Sunday: '星期一,星期三',
    SaleStartTime: '06:30',
    DeliveryCost: 4,
    InCome: 16,
  })
})

test('a store that can’t be read again is not overwritten', async () => {
  await openApp('pagesMemberShop/storeguanli/index', { as: 25 })
  await type('请输入收银台名称', '新店名')
  // Saving first reads the store again. When that is refused nothing may be sent, since the record
  // could not be completed from what is stored.
  server.refuses('StoreInfo/GetStoreInfo', '系统繁忙')
  await tap('确认提交')
  await sees('系统繁忙')
  // Waits for pending work to end; without it a late request would escape the check for none.
  await settled()
  expect(sent(saveStore)).toEqual([])
  await tap('确认提交')
  await sees('保存成功')
  // The address was never typed here, so it shows that the stored fields go out along with the new
  // name.
  expect(sent(saveStore)).toMatchObject([{ StoreName: '新店名', Address: expect.stringMatching(/./) }])
})

test('a stored name that is too long to type is saved whole, and an amount is never cut', async () => {
  const StoreName = '阿婆手工馄饨（梁溪路万达广场店）'
  await openApp('pagesMemberShop/storeguanli/index', {
    as: 25,
    // Changes the database before the app opens, so the page loads these values as stored ones.
    before(db) {
      Object.assign(db.stores.find(({ MerchId }) => MerchId === 25) ?? {}, { StoreName })
      Object.assign(db.storeServices.find(({ MerchId }) => MerchId === 25) ?? {}, { SaleCloseTime: '02:00' })
    },
  })
  // A closing time earlier than the opening time is shown as one of the next day.
  await sees('次日02:00')
  // Three decimals are refused instead of being cut to 1,019.99. The currency sign and the comma
  // are no mistake: the next try is sent as the number 1019.99.
  await type('请输入多少元以上起配送,0自动', '￥1,019.999')
  await tap('确认提交')
  await sees('起送金额：请输入数字，最多两位小数')
  await type('请输入多少元以上起配送,0自动', '￥1,019.99')
  await tap('确认提交')
  await sees('保存成功')
  expect(sent(saveStore)).toMatchObject([{ StoreName, Delivery: 1019.99 }])
})

test('opening the store brings the rights that the platform has granted meanwhile', async () => {
  await openApp('pagesMemberShop/paycode/payqrcode', { as: 25 })
  // Changed after the session has loaded its user, so 27 can appear in it just by a fresh read
  // when the store opens.
  server.user(25).max_ratio = 27
  openPage('pagesMemberShop/storeguanli/index')
  await sees('服务费率：')
  expect(session.user.max_ratio).toBe(27)
})

test('a service fee is judged once its field is left, not at its first digit', async () => {
  await openApp('pagesMemberShop/storeguanli/index', {
    as: 25,
    before: (db) => Object.assign(byId(db.users, 25) ?? {}, { IsJoin: false }),
  })
  // Types key by key, because the test is about what happens between the digits. The two
  // Backspaces remove a fee of two digits, such as the stored 16.
  const retype = async (rate: string) => {
    document.querySelector<HTMLInputElement>('[name="服务费率："]')!.focus()
    await userEvent.keyboard(`{End}{Backspace}{Backspace}${rate}`)
  }
  await sees('服务费率：')
  await retype('8')
  // Leaves the field, and that is when the 8 is judged. The 2 of the later 20 is also below 16,
  // but must raise no complaint while typing.
  await tap('门店名称')
  await sees('下单服务费用16%起')
  await retype('20')
  await tap('确认提交')
  await sees('保存成功')
  expect(sent(saveStore)).toMatchObject([{ InCome: 20 }])
})

test('the tap that leaves a service fee too low saves none in its place', async () => {
  await openApp('pagesMemberShop/storeguanli/index', {
    as: 25,
    before: (db) => Object.assign(byId(db.users, 25) ?? {}, { IsJoin: false }),
  })
  await sees('服务费率：')
  document.querySelector<HTMLInputElement>('[name="服务费率："]')!.focus()
  await userEvent.keyboard('{End}{Backspace}{Backspace}8')
  // However busy the machine is, the two taps are quick.
  const clock = vi.spyOn(performance, 'now').mockReturnValue(performance.now())
  await doubleTap('确认提交')
  clock.mockRestore()
  await sees('下单服务费用16%起')
  await settled()
  // The tap that left the field has put 16 back, but must not save it: the user has not yet seen
  // that the 8 was replaced.
  expect(sent(saveStore)).toEqual([])
  // Once the toast is gone, a new tap agrees to the 16 on show, and that is sent.
  await gone('下单服务费用16%起')
  await tap('确认提交')
  await sees('保存成功')
  expect(sent(saveStore)).toMatchObject([{ InCome: 16 }])
})

test('all that the registration has asked for goes out with the application, and then leaves the device', async () => {
  // A drawn canvas gives a data URL that really decodes as a picture.
  const canvas = Object.assign(document.createElement('canvas'), { width: 40, height: 20 })
  const photo = canvas.toDataURL()
  await openApp('pagesMemberShop/join/index', {
    as: 101,
    query: { Comproperty: 1 },
    stored: {
      oneStepModel1: {
        ContactPerson: '林店长',
        ContactPhone: '13900000188',
        ShortName: '林记馄饨',
        Address: '隐秀路56号',
        Region: ['江苏省', '无锡市', '滨湖区'],
      },
      twoStepModel1: {
        CorpbusName: '滨湖区林记馄饨店',
        Creditcode: '92320211MA1YZ00101',
        CreditcodeExpire: '长期有效',
        CorpbusPic: photo,
      },
      twoStepModel_c1: {
        Legal: '林小柚',
        LegalidNo: '320211199003074525',
        LegalidExpire: '20360501',
        LegalidPicFront: photo,
        LegalidPicBack: photo,
      },
      threeStepModel1: {
        AcctType: 1,
        AcctId: '6222021103000000101',
        BankName: '招商银行',
        PayBankName: '招商银行无锡市中山路支行',
        Settlebankpic: photo,
        Acctlicensepic: photo,
        P_AcctId: '1100',
      },
    },
  })
  await tap('请选择店铺类型')
  await tap('实体入驻')
  await tap('确认')
  await gone('取消')
  // One upload comes back without a result, so the whole application has to wait.
  next(uploadFile, undefined)
  await tap('提交申请')
  await sees('图片上传失败，请重试')
  expect(sent(application)).toEqual([])
  await tap('提交申请')
  await sees('送审中,请等待平台审核')
  // Four photos and one failed try: those that had arrived are not uploaded again.
  expect(calls(uploadFile)).toHaveLength(5)
  const url = expect.stringMatching(/cert.*\.jpg$/)
  // The fields gathered by the registration's steps meet here under the application's names. An
  // end date of eight digits gets its dashes, 长期有效 becomes the endless date, and the public
  // account is added to the branch in `AccountName`.
  expect(sent(application)).toMatchObject([
    {
      UserName: '林小柚',
      Cbtel: '13900000188',
      ShopName: '林记馄饨',
      CompanyAddress: '隐秀路56号',
      Area: '滨湖区',
      IdentityStr: '320211199003074525',
      IdentityEnd: '2036-05-01',
      CompanyName: '滨湖区林记馄饨店',
      CreditCode: '92320211MA1YZ00101',
      BulicenseEnd: '2100年1月1日',
      Ctype: '1',
      BankName: '招商银行',
      AccountName: '招商银行无锡市中山路支行；对公账户：1100',
      AccountNumber: '6222021103000000101',
      Identityimgj: url,
      Identityimgb: url,
      Bulicense: url,
      OpeningPermit: url,
    },
  ])
  expect((['oneStepModel1', 'twoStepModel_c1', 'threeStepModel1'] as const).map(storedUnder)).toEqual([
    null,
    null,
    null,
  ])
})

test('the yearly fee can be paid without an inviter', async () => {
  await openApp('pagesMemberShop/join/index', {
    as: 101,
    query: { tshop: 0 },
    // Without an agent there is nobody to stand in for the inviter, so the order goes out with 0
    // as its merchant.
    before: (db) => Object.assign(byId(db.users, 101) ?? {}, { BusinessStatus: 1, AgentId: 0 }),
  })
  await tap('支付审核费用')
  await sees(/确认支付.*499/)
  expect(sent('VipGradeInfo/BaoJoinSelfMotion')).toMatchObject([{ SMobile: '', MerchId: 0 }])
})

test.each([
  [
    'the button',
    async () => {
      await tap('关闭')
      await gone(/确认支付.*499/)
      // Another user settles the order while the sheet is closed. The next tap must notice that
      // instead of offering the payment again.
      settle(server.db, server.db.orders.at(-1)!, server.user(105), PayType.balance)
      await tap('支付审核费用')
    },
  ],
  [
    'the sheet that was left open',
    () => {
      // Here the sheet is still open, and the app's return to the front is what makes it look
      // again.
      settle(server.db, server.db.orders.at(-1)!, server.user(105), PayType.balance)
      document.dispatchEvent(new Event('resume'))
    },
  ],
])('a fee that a friend has paid is called paid by %s', async (_, look) => {
  await openApp('pagesMemberShop/join/index', {
    as: 101,
    query: { tshop: 0 },
    before: (db) => Object.assign(byId(db.users, 101) ?? {}, { BusinessStatus: 1 }),
  })
  await tap('支付审核费用')
  await sees(/确认支付.*499/)
  await look()
  await sees('已经支付，切勿重付')
  await gone(/确认支付.*499/)
})

test('nobody pays for an application that has been refused meanwhile', async () => {
  await openApp('pagesMemberShop/join/index', {
    as: 101,
    query: { tshop: 0 },
    before: (db) => Object.assign(byId(db.users, 101) ?? {}, { BusinessStatus: 1 }),
  })
  await sees('支付审核费用')
  // The page still shows the pay button, so the tap has to ask for the status before it creates an
  // order.
  server.user(101).BusinessStatus = 2
  await tap('支付审核费用')
  await sees('已经驳回,请点此修改再提交')
  expect(sent('VipGradeInfo/BaoJoinSelfMotion')).toEqual([])
})

// An empty `tshop` acts like the 0 of the other tests, while 2 leads through the same application
// without a fee.
test.each([
  ['', true],
  ['2', false],
])('tshop "%s" is the fee mode; it offers the fee: %s', async (tshop, offers) => {
  await openApp('pagesMemberShop/join/index', { as: 107, query: { tshop } })
  await tap('已经驳回,请点此修改再提交')
  await sees('提交申请')
  expect(view().includes('开通费用')).toBe(offers)
  await tap('提交申请')
  await sees('请等待审核开通')
  expect(view().includes('支付审核费用')).toBe(offers)
})

test('a wrong invitation number stops nothing once its field is gone', async () => {
  await openApp('pagesMemberShop/join/index', {
    as: 107,
    query: { tshop: 0 },
    before: (db) => Object.assign(db.applications[107] ?? {}, { Type: 2 }),
  })
  await tap('已经驳回,请点此修改再提交')
  // Three digits are neither a mobile nor a code, which stops the application while the field is
  // shown.
  await type('请输入邀请人手机号', '123')
  await tap('提交申请')
  await sees('请输入正确邀请号码')
  await tap('电商入驻')
  // This kind has no field for an inviter, so the wrong number still held by the form must count
  // for nothing.
  await tap('小微商家')
  await tap('确认')
  await gone('取消')
  await tap('提交申请')
  await tap('支付审核费用')
  await sees(/确认支付.*499/)
})

test('the settlement step waits for both photos, and signing out removes its draft', async () => {
  const photo = 'data:image/jpeg;base64,AA=='
  await openApp('pagesMemberShop/register/accountinformation', {
    as: 101,
    query: { Comproperty: 1 },
    stored: { threeStepModel1: { Acctlicensepic: photo, Settlebankpic: photo, AcctId: '6222' } },
  })
  await tap('开户银行', 1)
  await tap('招商银行')
  await arrives('pagesMemberShop/register/accountinformation')
  await tap('开户支行', 1)
  await tap('招商银行无锡市中山路支行')
  await arrives('pagesMemberShop/register/accountinformation')
  // In another city the bank has other branches.
  await tap('开户省市', 1)
  // Choosing another city drops the branch, which is why the step then asks for one again.
  for (const step of ['苏州市', '姑苏区', '确定', '下一步']) await tap(step)
  await sees('请选择开户支行')
  await tap('开户支行', 1)
  await tap('招商银行苏州市中山路支行')
  await arrives('pagesMemberShop/register/accountinformation')
  await tap('下一步')
  await sees('请输入公司对公账户')
  await type('请输入公司对公账户', '1100')
  // The first try loses an upload and must stay on the page. The total of three below is two
  // photos and that one failure.
  next(uploadFile, undefined)
  await tap('下一步')
  await sees('操作失败，请重试')
  await tap('下一步')
  await arrives('pagesMemberShop/join/index')
  expect(calls(uploadFile)).toHaveLength(3)
  expect(storedUnder('threeStepModel1')).toMatchObject({ BankCode: '308', AreaCode: '姑苏区' })

  // Signing out must clear the draft and the two stored bank choices, or the next user of the
  // device would find them.
  await session.signOut()
  expect((['threeStepModel1', 'bank', 'paybank'] as const).map(storedUnder)).toEqual([null, null, null])
})
