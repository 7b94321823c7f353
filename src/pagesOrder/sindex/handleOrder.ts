// The merchant's operations on an order, each after a question or in a dialog.
import { MerchantOperation, type SentParcel } from '@/api/merchantOrders'
import { OrderStatus, pickUpName, type OrderHead, type OrderLine } from '@/api/orders'
import { ask, choose, openDialog } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { emit } from '@/framework/page'
import { notLoaded, submit } from '@/utils/httpClient'
import { runMerchantOperation, shownBy } from '../merchantOrder'
import { reasons } from '../reasons'
import { pickUpRecord } from '../sendgoods/shipment'

/** Whatever the outcome, the order pages show the server's state afterwards. */
async function handle(...step: Parameters<typeof runMerchantOperation>): Promise<boolean> {
  const [, OrderSn] = step
  const changed = await runMerchantOperation(...step)
  emit('Aq', changed || { unchanged: OrderSn })
  return changed
}

const isNow = (OrderSn: string, ...states: number[]) =>
  shownBy(OrderSn, ({ ShopOrder }) => states.includes(ShopOrder!.Status))

export async function cancelOrder({ OrderSn }: OrderHead) {
  const reason = reasons[(await choose(reasons, '取消订单')) ?? -1]
  const fields = { CloseReason: reason }
  const isDone = isNow(OrderSn, OrderStatus.cancelled)
  if (reason) await handle(MerchantOperation.cancel, OrderSn, fields, '正在取消', isDone)
}

/** Nothing leaves the store, so neither an address nor a carrier is asked for. */
export async function finishMeal({ OrderSn }: OrderHead) {
  const isDone = isNow(OrderSn, OrderStatus.shipped, OrderStatus.received, OrderStatus.toReview)
  if (await ask('菜品已经上齐，确定完成该订单吗？', { title: '店内用餐' }))
    await handle(MerchantOperation.ship, OrderSn, pickUpRecord, '正在提交', isDone)
}

/** Several goods may have left in several parcels, which the list doesn't know. `undefined` after a toast. */
async function parcelsOf(OrderSn: string, lines: OrderLine[]) {
  if (lines.length < 2) return 1
  const asked = { loading: '正在查询', refused: notLoaded }
  const order = await submit('ShopInfo/GetOrderDetailsByMerch', { OrderSn }, asked)
  return order && (order.MerchSendTypeListInfo?.length ?? 0)
}

export async function cancelShipment({ OrderSn, ExpressSn }: OrderHead, lines: OrderLine[]) {
  const parcels = await parcelsOf(OrderSn, lines)
  if (parcels === undefined) return
  const lost =
    parcels > 1
      ? '该订单所有包裹的快递单号都会清除。只更正其中一个包裹，请到订单详情里取消它'
      : ExpressSn === pickUpName
        ? ''
        : '快递单号会清除'
  if (await ask(`确定要取消发货吗？${lost}`, { title: '取消发货' }))
    await handle(MerchantOperation.cancelShipment, OrderSn, {}, '正在取消', isNow(OrderSn, OrderStatus.paid))
}

/** Takes one parcel of a split shipment back; its goods can leave again under the right number at once. */
export async function correctParcel(ordersn: string, { OrderSn, ExpressSn }: SentParcel) {
  const question = `确定要取消这个包裹的发货吗？单号${ExpressSn}会清除，其他包裹不变`
  if (!(await ask(question, { title: '取消发货' }))) return
  const isDone = shownBy(
    ordersn,
    ({ MerchSendTypeListInfo: parcels }) => !parcels?.some((parcel) => parcel.OrderSn === OrderSn),
  )
  if (await handle(MerchantOperation.cancelShipment, OrderSn, {}, '正在取消', isDone))
    openPage('pagesOrder/sendgoods/sendgoods', { ordersn })
}

const fieldDialog = () => import('./FieldDialog.vue')

export const changeFreight = ({ OrderSn, DispatchPrice = 0 }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '修改运费',
    hint: '请输入运费',
    kind: 'amount',
    start: DispatchPrice,
    save(freight) {
      const isDone = shownBy(OrderSn, ({ ShopOrder }) => ShopOrder?.DispatchPrice === Number(freight))
      return handle(MerchantOperation.changeFreight, OrderSn, { DispatchPrice: freight }, '正在修改', isDone)
    },
  })

export const writeRemark = ({ OrderSn, RemarkSaler }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '订单备注',
    hint: '请输入50字以内',
    kind: 'lines',
    start: RemarkSaler ?? '',
    save: (remark) => handle(MerchantOperation.remark, OrderSn, { Remark: String(remark) }, '正在保存'),
  })

/** The platform takes the number in `Remark`. */
export const noteWholesaleNumber = ({ OrderSn, AliOrderSn }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '阿里订单号',
    hint: '请输入阿里订单号',
    start: AliOrderSn ?? '',
    save: (number) =>
      handle(MerchantOperation.wholesaleNumber, OrderSn, { Remark: String(number) }, '正在保存'),
  })
