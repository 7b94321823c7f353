/*
 * Drives the refund and address forms as a buyer does, against a test server whose orders are read
 * and changed directly. The tests hold the server's own order object, so what a request did to it
 * can be checked without another look-up. Replies are held, refused, failed or lost on purpose, to
 * show what the forms send, what they say and what stays typed. Faults have to be arranged before
 * the tap that meets them.
 */
import { expect, test } from 'vitest'
import type { OrderHead } from '@/api/orders'
import { addUpload, uploads } from '@/components/forms/form'
import { openPage } from '@/framework/navigation'
import { chooseFiles } from '@/phone/camera'
import { refundRequest } from '@/rules/refund'
import {
  arrives,
  gone,
  openApp,
  reloadApp,
  sees,
  sent,
  server,
  tap,
  tapTwice,
  type,
  until,
  view,
} from '~test/app'
import { next, picture } from '~test/phone'

/**
 * A paid order of user 101 that has no refund yet. It is the server's object, not a copy, so
 * changing it changes what the server answers.
 */
const paidOrder = () =>
  server.db.orders.find(({ UserId, Status, refund }) => UserId === 101 && Status === 1 && !refund)!

/** Opens the application above a detail page, to which it returns. */
async function openRefund(changes: { Status?: number; DeductCredit2?: number } = {}) {
  await openApp('pagesOrder/index/item', { as: 101 })
  // The changes are made before the request is built, since the form reads the order from the JSON
  // in its query.
  const order = Object.assign(paidOrder(), changes)
  const a = JSON.stringify(refundRequest(order as unknown as OrderHead))
  // The form lies above the detail page, which the tests expect to see again after a successful
  // application.
  openPage('pagesOrder/index/applysq', { a })
  await arrives('pagesOrder/index/applysq')
  return order
}

test('a refund arrives with its words and pictures, also after a failed upload and a lost answer', async () => {
  const order = await openRefund()
  await tap('退款原因：')
  await tap('其他')
  await tap('确认申请')
  await sees('请输入退款原因')
  await type('请输入原因', '  等不及了 ')
  // One yuan more than was paid brings the warning while typing, before anything is confirmed.
  await type('请输入退款金额', String(order.Price + 1))
  await sees('退款金额超订单金额')
  expect(view()).toContain(`原路退回总金额： ${order.Price}元`)
  // An empty, a negative and a comma amount are all treated as no amount, and none of them reaches
  // the server.
  for (const unreadable of ['', '-100', '12,5']) {
    await type('请输入退款金额', unreadable)
    await tap('确认申请')
    await sees('请输入退款金额')
    expect(sent('ShopInfo/UpdateOrderRefundInfo')).toEqual([])
  }
  await type('请输入退款金额', '12.345')
  await tap('确认申请')
  await sees('最多两位小数')
  await type('请输入退款金额', '12.34')

  // The form waits for the uploads; a failed one shows a toast and is removed, the others stay.
  localStorage.setItem('phonePermissions', JSON.stringify({ camera: 1 }))
  // Three pictures are chosen. One upload token is held back and one refused, so two pictures are
  // left in the end.
  next(chooseFiles, [picture('a'), picture('b'), picture('c')])
  const answer = server.holds('UserInfo/GetQiNiuUploadToken')
  server.refuses('UserInfo/GetQiNiuUploadToken', '上传太频繁')
  await tap('添加图片')
  await sees('上传太频繁')
  // Confirmed while an upload is still waiting for its token.
  await tap('确认申请')
  answer()
  await gone('正在上传')
  // That early tap sends nothing, even after the uploads have ended; the user has to confirm
  // again.
  expect(sent('ShopInfo/UpdateOrderRefundInfo')).toEqual([])

  server.fails('ShopInfo/UpdateOrderRefundInfo')
  await tap('确认申请')
  await sees('网络连接失败')
  await tapTwice('确认申请')
  await sees('成功提交申请')
  await arrives('pagesOrder/index/item')
  // One request failed and one came from the double tap, so the second of the two taps sent
  // nothing.
  expect(sent('ShopInfo/UpdateOrderRefundInfo')).toHaveLength(2)
  expect(order).toMatchObject({ RefundState: 1, refund: { ApplyPrice: 12.34, Rtype: 0, Reason: '等不及了' } })
  // Imgs joins the addresses with commas; the refused picture is not among them.
  expect(order.refund?.Imgs.split(',')).toHaveLength(2)
})

test('a refund request that may have arrived is not called failed while nothing can be looked up', async () => {
  const order = await openRefund()
  // One look-up of the order gets through and the next fails. As the answer to the application is
  // lost too, the page can't tell whether it arrived.
  server.passes('ShopInfo/GetMyOrderDetailsInfo')
  server.fails('ShopInfo/GetMyOrderDetailsInfo')
  server.loses('ShopInfo/UpdateOrderRefundInfo')
  await tap('确认申请')
  await sees('申请可能已经提交。请先查看订单')
  // The server did take the application, so a message of plain failure would have been wrong.
  expect(order.RefundState).toBe(1)
})

const parcel = { Type: 2, Express: 'SF', ExpressCom: '顺丰速运', ExpressSn: 'SF1' }
// Each change happens on the server after the form was opened: the merchant ships the order, or 10
// yuan are paid back. The number is the Status expected at the end.
test.each<[string, number, (order: ReturnType<typeof paidOrder>) => void]>([
  [
    'left',
    2,
    ({ OrderSn, MerchId }) => server.call('ShopInfo/MerchOrderHandle', { ...parcel, OrderSn }, MerchId),
  ],
  ['was paid back in part', 1, (order) => (order.refunded = 10)],
])('what %s while its refund was being asked for is not asked back', async (_, Status, change) => {
  const order = await openRefund()
  change(order)
  await tap('确认申请')
  await sees('订单状态刚刚变化，请核对后再申请')
  await arrives('pagesOrder/index/item')
  expect(order).toMatchObject({ Status, RefundState: 0 })
  // The form notices the change before it sends, so the server never gets an application based on
  // the old state.
  expect(sent('ShopInfo/UpdateOrderRefundInfo')).toEqual([])
})

test('who leaves while a picture is on its way asks for no refund', async () => {
  const order = await openRefund()
  // A stand-by function until the promise below puts its own resolve here, which happens at once,
  // while the promise is made.
  let arrive = (_done: boolean) => {}
  addUpload(new Promise((resolve) => (arrive = resolve)))
  await tap('确认申请')
  await tap('返回')
  await arrives('pagesOrder/index/item')
  // The upload ends only after the form was left. The confirmation that waited for it must not go
  // on and send the application.
  arrive(true)
  await until(() => expect(uploads.size).toBe(0))
  expect(order.RefundState).toBe(0)
  expect(sent('ShopInfo/UpdateOrderRefundInfo')).toEqual([])
})

test('what an order was paid with is listed when all of it goes back', async () => {
  // The list of payments shows while the amount is the full price. Typing 1 hides it and typing
  // the price brings it back.
  const order = await openRefund({ DeductCredit2: 20 })
  await sees('我的余额：')
  await type('请输入退款金额', '1')
  await gone('我的余额：')
  await type('请输入退款金额', String(order.Price))
  await sees('我的余额：')
})

test('what was typed stays when another handling is chosen, and is there again to be changed', async () => {
  // Status 3 is a received order, for which the form offers a choice of handling.
  const order = await openRefund({ Status: 3 })
  await tap('退款原因：')
  await tap('其他')
  await type('请输入原因', '包装破了')
  await type('请输入退款金额', '12.345')
  await tap('处理方式：')
  await tap('换货')
  await gone('退款说明：')
  // An exchange pays nothing back.
  expect(view()).not.toMatch(/退款金额|最大金额|退款明细|原路退回/)
  await tap('处理方式：')
  await tap('退货退款')
  // The amount comes back as typed, even with three decimals, which the form wouldn't accept for a
  // refund.
  await sees('12.345元')
  await tap('处理方式：')
  await tap('换货')
  await sees('包装破了')
  await tap('退款原因：')
  await tap('其他')
  await type('请输入原因', '包装破了，漏了一半')
  // The answer is lost, so the page looks the order up.
  server.loses('ShopInfo/UpdateOrderRefundInfo')
  await tap('确认申请')
  await sees('成功提交申请')
  await arrives('pagesOrder/index/item')
  // The 12.345 typed for a refund is not sent with an exchange: ApplyPrice is the order's full
  // price. Rtype 2 is the exchange.
  expect(order.refund).toMatchObject({ ApplyPrice: order.Price, Rtype: 2, Reason: '包装破了，漏了一半' })
})

test('received goods are sent back for the money that is left; on their way they are not', async () => {
  await openApp('pagesMember/setting/setting', { as: 101 })
  // It needs a second line, because the first is paid back below and something has to be left to
  // ask for.
  const order = server.db.orders.find(
    ({ UserId, Status, lines }) => UserId === 101 && Status === 2 && lines[1],
  )!
  const { OrderSn, lines, Price } = order
  openPage('pagesOrder/index/item', { osn: OrderSn })
  await tap('申请退款')
  await sees('运输中，暂不支持申请')
  await tap('确认收货')
  await tap('确定')
  await sees('交易完成')
  // The merchant, user 3, handles the first line's goods alone, which lowers what the buyer can
  // still get.
  server.call('ShopInfo/UpdateOrderOperateInfo', { Type: 10, OrderSn, Id: lines[0]!.GoodsId }, 3)
  await tap('返回')

  openPage('pagesOrder/index/index', { state: 4 })
  await sees(OrderSn)
  await tap('申请退款')
  await tap('确定')
  // For an order of 100 with a first line of 30, the form would offer 70 at most.
  const left = Price - lines[0]!.Price
  await sees(`您可退款的最大金额为${left}`)
  await tap('处理方式：')
  await tap('退货退款')
  await tap('确认申请')
  await sees('成功提交申请')
  expect(order).toMatchObject({ RefundState: 1, refund: { ApplyPrice: left, Rtype: 1 } })
})

test('another address waits for the merchant; a refusal leaves what was typed', async () => {
  await openApp('pagesOrder/index/item', { as: 101 })
  const order = paidOrder()
  const { RealName, Mobile, Province, City, Area, Address, OrderSn } = order
  const a = JSON.stringify({ RealName, Mobile, Province, City, Area, Address, OrderSn })
  openPage('pagesOrder/index/editAddress', { a })
  await type('收件人姓名', '')
  await tap('确认修改')
  await sees('请输入收件人姓名')
  await type('收件人姓名', '王大柚')
  // The sign & and what follows it are part of the address. They must arrive as text and not be
  // read as another field of the request.
  await type('详细地址', '湖滨路2号&OrderSn=1')
  await tap('收货地址：')
  await tap('梁溪区')
  await tap('确定')
  // The page is loaded anew before anything was sent, and the typed name, street and district have
  // to survive it.
  await reloadApp()
  server.refuses('ShopInfo/UpdateOrderOperateInfo', '')
  await tap('确认修改')
  // Waits for the refused request, so that the next tap is a new attempt and not a double tap.
  await until(() => expect(sent('ShopInfo/UpdateOrderOperateInfo')).toHaveLength(1))
  await tap('确认修改')
  await arrives('pagesOrder/index/item')
  expect(order.newAddress).toEqual({
    RealName: '王大柚',
    Mobile,
    Province,
    City,
    Area: '梁溪区',
    Address: '湖滨路2号&OrderSn=1',
  })
})

test('a meal that was ordered without a region goes to another door without one', async () => {
  await openApp('pagesOrder/index/index', { as: 101 })
  // Turns the paid order into a meal with an empty region, which the form must not demand.
  const meal = Object.assign(paidOrder(), {
    kind: 'catering',
    OrderSn: 'ME1',
    Province: '',
    City: '',
    Area: '',
  })
  openPage('pagesOrder/index/editAddress', { a: JSON.stringify(meal) })
  await type('详细地址', '3号楼502')
  await tap('确认修改')
  await until(() => expect(meal.newAddress).toMatchObject({ Address: '3号楼502', Province: '' }))
})

test.each(['pagesOrder/index/applysq', 'pagesOrder/index/editAddress'] as const)(
  '%s opens empty without a readable record',
  async (route) => {
    // Broken JSON, a list, a plain string and nothing at all: none of them is a record with an
    // order in it.
    for (const a of ['{"OrderSn":', '[]', '"SH1"', '']) {
      await openApp(route, { as: 101, query: { a } })
      await sees('没有找到')
    }
  },
)
