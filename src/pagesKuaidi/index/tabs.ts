// The tabs of the parcel page; those with a `kind` show the sending form.
import { CarrierKind } from '@/api/parcels'

export const Tab = { pickup: 1, station: 2, heavy: 3, waybills: 4, freight: 5 } as const
export type Tab = (typeof Tab)[keyof typeof Tab]

export const tabs: Record<Tab, { label: string; title: string; kind?: CarrierKind; notice?: string }> = {
  [Tab.pickup]: {
    label: '寄快递(上门)',
    title: '寄快递',
    kind: CarrierKind.express,
    notice:
      '您好，【上门取件】请主动联系订单显示的快递员电话预约取件时间。如需修改运单信息，可重新下单，并将错误运单撤消，未揽收之前的订单都可以取消，取消后，系统会自动退回您支付的渠道。【所有费用平台上支付，无需再给收件员费用，包装费除外】',
  },
  [Tab.station]: {
    label: '驿站(自送)',
    title: '周边驿站',
    kind: CarrierKind.station,
    notice: '周边驿站包括：公司，个人，及驿站均可接入。只需要当地快递公司给您的账号即可接入接单寄件',
  },
  [Tab.heavy]: {
    label: '寄重货',
    title: '寄重物',
    kind: CarrierKind.heavy,
    notice: '超过30KG推荐选择寄重物，价格便宜公道，方便快捷！',
  },
  [Tab.waybills]: { label: '查订单', title: '查订单' },
  [Tab.freight]: { label: '查运费', title: '查运费' },
}

export const tabStrip = Object.values(Tab).map((tab) => [tabs[tab].label, tab] as const)
