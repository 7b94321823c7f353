// What has to be ticked before money is spent in the selling centre.
import type { Ref } from 'vue'
import { ask } from '@/framework/ask'
import { showNone } from '@/framework/toast'

export interface TickedAgreement {
  /** Beside the tick. */
  text: string
  link: readonly [title: string, id: number]
  /** Without the tick. */
  toast?: string
  question: string
}

const final = '一旦支付该订单不支持退款/退货，支持换货服务！'

const consigning = (name: string): TickedAgreement => ({
  text: '上架即代表同意允许商品',
  link: ['《代售协议》', 2138],
  toast: `请先查看并同意${name}`,
  question: `请先同意${name}！${final}`,
})

export const sellingAgreements = {
  reservation: {
    text: '同意',
    link: ['《消费金预约协议》', 2155],
    question: '请先同意消费金预约协议！预约成功1小时内下单并支付，超时则扣除预约消费金！',
  },
  payment: {
    text: '我同意',
    link: ['《带货支付协议》', 2141],
    toast: '请先同意支付协议',
    question: `请先同意带货支付协议！${final}`,
  },
  consignment: consigning('代售协议'),
  split: consigning('拆单代售协议'),
} satisfies Record<string, TickedAgreement>

/** A confirmation under the selling centre's heading. */
export const remind = (text: string, buttons: { ok?: string; cancel?: string } = {}) =>
  ask(text, { title: '温馨提示', ...buttons })

/** False without the tick, also when the user sets it in the dialog that this opens: that takes another tap. */
export async function hasAgreed(
  ticked: Ref<boolean>,
  { toast, question }: TickedAgreement,
): Promise<boolean> {
  if (ticked.value) return true
  showNone(toast)
  ticked.value = !!(await remind(question, { ok: '同意', cancel: '不同意' }))
  return false
}
