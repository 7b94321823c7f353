// The merchant's operations that start from a card in the order list.
import { MerchantOperation } from '@/api/merchantOrders'
import { OrderStatus, type OrderHead } from '@/api/orders'
import { ask, choose, openDialog } from '@/framework/ask'
import { emit } from '@/framework/page'
import { runMerchantOperation } from '../merchantOrder'
import { reasons } from '../reasons'

/** Whatever the outcome, the order pages reload to show the server's state. */
async function handle(...step: Parameters<typeof runMerchantOperation>): Promise<boolean> {
  const changed = await runMerchantOperation(...step)
  emit('Aq', true)
  return changed
}

export async function cancelOrder({ OrderSn }: OrderHead) {
  const reason = reasons[(await choose(reasons, '取消订单')) ?? -1]
  const fields = { CloseReason: reason }
  if (reason) await handle(MerchantOperation.cancel, OrderSn, fields, '正在取消', OrderStatus.cancelled)
}

export async function cancelShipment({ OrderSn }: OrderHead) {
  if (await ask('确定要取消发货吗？', { title: '取消发货' }))
    await handle(MerchantOperation.cancelShipment, OrderSn, {}, '正在取消', OrderStatus.paid)
}

const fieldDialog = () => import('./FieldDialog.vue')

export const changeFreight = ({ OrderSn, DispatchPrice = 0 }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '修改运费',
    hint: '请输入运费',
    kind: 'amount',
    start: DispatchPrice,
    save: (freight) =>
      handle(MerchantOperation.changeFreight, OrderSn, { DispatchPrice: freight }, '正在修改'),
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
