// What the merchant does to an order from its card in the list.
import { ask, choose, openDialog } from '@/framework/ask'
import { emit } from '@/framework/page'
import type { OrderHead } from '@/rules/order'
import { MerchOrderHandle } from '../merchantOrder'
import { reasons } from '../reasons'

/** Whatever came of it, the pages that show orders read them again: they stand as the server has them. */
async function handle(...step: Parameters<typeof MerchOrderHandle>): Promise<boolean> {
  const reply = await MerchOrderHandle(...step)
  emit('Aq', true)
  return !!reply?.Result
}

export async function cancelOrder({ OrderSn }: OrderHead) {
  const reason = reasons[(await choose(reasons, '取消订单')) ?? -1]
  if (reason) await handle(1, OrderSn, { CloseReason: reason }, '正在取消')
}

export async function cancelShipment({ OrderSn }: OrderHead) {
  if (await ask('确定要取消发货吗？', { title: '取消发货' })) await handle(3, OrderSn, {}, '正在取消')
}

const fieldDialog = () => import('./FieldDialog.vue')

export const changeFreight = ({ OrderSn, DispatchPrice = 0 }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '修改运费',
    hint: '请输入运费',
    kind: 'amount',
    start: DispatchPrice,
    save: (freight) => handle(6, OrderSn, { DispatchPrice: freight }, '正在修改'),
  })

export const writeRemark = ({ OrderSn, RemarkSaler }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '订单备注',
    hint: '请输入50字以内',
    kind: 'lines',
    start: RemarkSaler ?? '',
    save: (remark) => handle(4, OrderSn, { Remark: String(remark) }, '正在保存'),
  })

/** The number travels as the remark of its own step. */
export const noteWholesaleNumber = ({ OrderSn, AliOrderSn }: OrderHead) =>
  openDialog(fieldDialog, {
    title: '阿里订单号',
    hint: '请输入阿里订单号',
    start: AliOrderSn ?? '',
    save: (number) => handle(10, OrderSn, { Remark: String(number) }, '正在保存'),
  })
