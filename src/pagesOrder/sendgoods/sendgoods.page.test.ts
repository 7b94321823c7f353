/*
 * Drives the shipping page as merchant 3 against the test server and compares what was sent with
 * what the order in `server.db` holds afterwards. `openShipping` prepares an order and opens the
 * page, `chooseCarrier` fills the carrier, and the tests then let the server refuse, lose or fail
 * calls, or change the order behind the open page. The order objects are live records of that
 * database, so an assertion on `order` reads the server's state and not the page's. `sent` gives
 * the requests made to a path so far, which shows that nothing was shipped twice or by mistake.
 */
import { expect, test } from 'vitest'
import { openPage } from '@/framework/navigation'
import { askPermission } from '@/phone/permission'
import { openScanner } from '@/phone/scanner'
import {
  arrives,
  gone,
  openApp,
  reloadApp,
  route,
  sees,
  sent,
  server,
  tap,
  type,
  until,
  view,
} from '~test/app'
import { next } from '~test/phone'

/** An order of two goods that still wait to be shipped. */
async function openShipping() {
  // The settings page lies underneath, so arriving there later proves that the shipping page
  // closed itself.
  await openApp('pagesMember/setting/setting', { as: 3 })
  const order = server.db.orders.find(({ MerchId, lines }) => MerchId === 3 && lines.length === 2)!
  // Paid and without parcels, whatever the test data held, so that the numbers of lines and
  // parcels below are fixed.
  Object.assign(order, { Status: 1, parcels: [] })
  openPage('pagesOrder/sendgoods/sendgoods', { ordersn: order.OrderSn })
  await sees('快递公司：') // the title shows before the order is read
  return order
}

async function chooseCarrier() {
  await tap('快递公司：')
  await tap('中通快递')
}

test('the buyer fetches it or a carrier brings it: neither leaves a trace in the other', async () => {
  const order = await openShipping()
  // The index counts from 0, so 1 takes the second place where the text stands.
  await tap('确认发货', 1)
  await sees('请选择快递公司')
  await chooseCarrier()
  next(askPermission, 1)
  next(openScanner, 'ZTO1')
  await tap('扫描快递单号')
  await tap('到店自提', 1)
  // While pick-up is on, the carrier row is hidden, but `ShipmentForm` keeps the carrier and the
  // scanned number. Switching back and reloading must bring both back, because the next tap ships
  // without entering them again.
  await gone('快递公司：')
  await tap('到店自提', 1)
  await reloadApp()
  await sees('快递公司：')
  await tap('确认发货', 1)
  await arrives('pagesMember/setting/setting')
  expect(order).toMatchObject({
    Status: 2,
    parcels: [{ Express: 'ZTO', ExpressCom: '中通快递', ExpressSn: 'ZTO1', lines: [0, 1] }],
  })
  // Compared with `toEqual`, so the whole form is fixed: fields that this operation doesn't use go
  // out empty, and nothing of the pick-up that was switched on for a while may remain.
  expect(sent('ShopInfo/MerchOrderHandle')).toEqual([
    {
      Express: 'ZTO',
      Address: '',
      GoodsIdList: '',
      City: '',
      OrderSn: order.OrderSn,
      ExpressSn: 'ZTO1',
      Mobile: '',
      AliOrderSn: '',
      Province: '',
      Remark: '',
      Type: '2',
      Area: '',
      DispatchPrice: '',
      CloseReason: '',
      IsSubPackage: 0,
      RealName: '',
      ExpressCom: '中通快递',
    },
  ])
})

test('a parcel holds what was ticked, and a lost answer sends nothing more', async () => {
  const order = await openShipping()
  await chooseCarrier()
  await type('快递单号', 'ZTO1')
  await tap('分包裹发货', 1)
  await tap('确认发货', 1)
  await sees(/没有勾选商品/)
  await tap('取消')
  expect(sent('ShopInfo/MerchOrderHandle')).toEqual([])
  // Ticks both goods, then taps the first again, which unticks it. The second line alone stays in
  // the parcel.
  for (const { Title } of [...order.lines, order.lines[0]!]) await tap(Title)
  server.refuses('ShopInfo/MerchOrderHandle', '')
  await tap('确认发货', 1)
  // The goods are read once on opening and again after the refusal, and the page stays open for
  // another try.
  await until(() => expect(sent('ShopInfo/GetShopGoodsSendInfo')).toHaveLength(2))
  expect(route()).toBe('pagesOrder/sendgoods/sendgoods')

  // `loses` lets the server do the work and drops its answer. The page must find the parcel by
  // looking it up and close, instead of sending again.
  server.loses('ShopInfo/MerchOrderHandle')
  await tap('确认发货', 1)
  await arrives('pagesMember/setting/setting')
  // One refused and one lost request, no third. The single picked `Id` goes out as the number 2,
  // not as a joined string.
  expect(sent('ShopInfo/MerchOrderHandle')).toMatchObject([
    { IsSubPackage: 1, GoodsIdList: 2 },
    { IsSubPackage: 1, GoodsIdList: 2 },
  ])
  expect(order).toMatchObject({ Status: 1, parcels: [{ lines: [1] }] })

  openPage('pagesOrder/sendgoods/sendgoods', { ordersn: order.OrderSn })
  await tap('到店自提', 1)
  await tap('确认发货', 1)
  await until(() => expect(order.Status).toBe(2))
  expect(order.parcels[1]).toMatchObject({ Express: 'ZT', ExpressSn: '到店自提', lines: [0] })
})

test('who asked for another address gets no parcel at the old one unawares', async () => {
  // The last match in the database is the newest order, whose card stands first in the list. The
  // tap on the first button below therefore hits this order.
  const toShip = (db: typeof server.db) =>
    db.orders.filter(({ MerchId, Status }) => MerchId === 3 && Status === 1).at(-1)!
  await openApp('pagesOrder/sindex/index', {
    as: 3,
    query: { state: 2 },
    before(db) {
      const order = toShip(db)
      // `newAddress` marks a change that still waits for approval; the order's own `Address` stays
      // the old one until then.
      Object.assign(order, { RefundState: 0, newAddress: { ...order, Address: '湖滨路2号' } })
    },
  })
  const order = toShip(server.db)
  await tap('确定发货')
  await sees('新的收货地址正在等待审核')
  await chooseCarrier()
  await type('快递单号', 'ZTO1')
  await tap('确认发货', 1)
  await sees(/新的收货地址还在审核/)
  await tap('暂不发货')
  expect(order.parcels).toEqual([])
  // With the order unreadable, the page can't know whether the address still holds, so it sends
  // nothing.
  server.fails('ShopInfo/GetOrderDetailsByMerch')
  await tap('确认发货', 1)
  await sees('网络连接失败')
  expect(order.parcels).toEqual([])
  // The staff approves it while the page is open.
  Object.assign(order, { Address: '湖滨路2号', newAddress: null })
  // The first tap after the approval only reports the new address. The merchant has to confirm a
  // second time, having seen it, before the parcel is recorded.
  await tap('确认发货', 1)
  await sees('收货地址已经更改，请核对后再发货')
  expect(order.parcels).toEqual([])
  await tap('确认发货', 1)
  await until(() => expect(order.Status).toBe(2))
})

test('a meal goes to the address that it was ordered to; two sizes of one goods are told apart', async () => {
  const order = await openShipping()
  await tap('返回')
  const [first, second] = order.lines
  // Both lines get the same title, so option and quantity are all that tells them apart on the
  // page.
  Object.assign(first!, { OptionName: '白色M' })
  Object.assign(second!, { Title: first!.Title, OptionName: '白色L', Total: 2 })
  // The `ME` number with an empty `Province` is the case that `lacksRegion` describes: the missing
  // region must not block the shipment.
  Object.assign(order, { OrderSn: 'ME1', kind: 'catering', Province: '', City: '', Area: '' })
  openPage('pagesOrder/sendgoods/sendgoods', { ordersn: 'ME1' })
  await chooseCarrier()
  await type('快递单号', 'ZTO1')
  await tap('分包裹发货', 1)
  await tap('白色L x 2')
  await tap('确认发货', 1)
  await until(() => expect(order.parcels).toMatchObject([{ lines: [1] }]))
})

test.each([
  ['the whole order', 'whole', '订单已取消或退款，请勿发货'],
  ['a ticked line', 'split', '所选商品已经发货或退款，请重新选择'],
])('%s that was refunded meanwhile is not shipped, and the merchant reads why', async (_name, way, why) => {
  const order = await openShipping()
  await chooseCarrier()
  await type('快递单号', 'ZTO1')
  // Type 11 pays back the whole order, 10 a single goods, here the line that is ticked in the
  // split case.
  const refund = { OrderSn: order.OrderSn, Id: order.lines[0]!.GoodsId, Type: way === 'split' ? 10 : 11 }
  if (way === 'split') {
    await tap('分包裹发货', 1)
    await tap(order.lines[0]!.Title)
  }
  // Calls the server directly as user 3, past the open page, which therefore still shows the order
  // as shippable.
  server.call('ShopInfo/UpdateOrderOperateInfo', refund, 3)
  await tap('确认发货', 1)
  await sees(why)
  await arrives('pagesMember/setting/setting')
  expect(view()).not.toContain('发货成功')
  expect(order.parcels).toEqual([])
})

test('an order that was paid back meanwhile gets no waybill', async () => {
  const { OrderSn } = await openShipping()
  server.call('ShopInfo/UpdateOrderOperateInfo', { OrderSn, Type: 11 }, 3)
  await tap('我要寄快递')
  await sees('订单状态刚刚变化，请核对后再发货')
  // Waits for the first message to vanish, otherwise the next `sees` could be satisfied by the old
  // one.
  await gone('订单状态刚刚变化')
  await tap('我要寄快递')
  await sees('订单状态刚刚变化，请核对后再发货')
  expect(route()).toBe('pagesOrder/sendgoods/sendgoods')
})

test('what was shipped without any answer is found by the second try', async () => {
  const order = await openShipping()
  await chooseCarrier()
  await type('快递单号', 'ZTO1')
  // These are queued per path: the reading before the shipment succeeds, the shipment is recorded
  // but its answer is lost, and both readings that could reveal it fail.
  server.passes('ShopInfo/GetOrderDetailsByMerch')
  server.loses('ShopInfo/MerchOrderHandle')
  server.fails('ShopInfo/GetOrderDetailsByMerch')
  server.fails('ShopInfo/GetShopGoodsSendInfo')
  await tap('确认发货', 1)
  await until(() => expect(sent('ShopInfo/GetShopGoodsSendInfo')).toHaveLength(2))
  // The server has shipped, yet the page can't tell and stays open.
  expect([route(), order.Status]).toEqual(['pagesOrder/sendgoods/sendgoods', 2])
  await tap('确认发货', 1)
  await sees('发货成功')
  // Still one parcel: the second tap recognised the first shipment instead of adding another.
  expect(order.parcels).toHaveLength(1)
})
