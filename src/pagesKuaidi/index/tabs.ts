// The tabs of the parcel page; those with a `kind` show the sending form.
import { CarrierKind, ParcelTab } from '@/api/parcels'

/**
 * The Record type demands an entry for each ParcelTab, so a new tab does not compile until it is
 * described here.
 */
export const parcelTabs: Record<
  ParcelTab,
  { label: string; title: string; kind?: CarrierKind; notice?: string }
> = {
  [ParcelTab.pickup]: {
    label: '寄快递(上门)',
    title: '寄快递',
    kind: CarrierKind.express,
    notice:
      '您好，【上门取件】请主动联系订单显示的快递员电话预约取件时间。如需修改运单信息，可重新下单，并将错误运单撤销，未揽收之前的订单都可以取消，取消后，系统会自动退回您支付的渠道。【所有费用平台上支付，无需再给收件员费用，包装费除外】',
  },
  [ParcelTab.station]: {
    label: '驿站(自送)',
    title: '周边驿站',
    kind: CarrierKind.station,
    notice: '周边驿站包括：公司，个人，及驿站均可接入。只需要当地快递公司给您的账号即可接入接单寄件',
  },
  [ParcelTab.heavy]: {
    label: '寄重货',
    title: '寄重物',
    kind: CarrierKind.heavy,
    notice: '超过30KG推荐选择寄重物，价格便宜公道，方便快捷！',
  },
  [ParcelTab.waybills]: { label: '查订单', title: '查订单' },
  [ParcelTab.freight]: { label: '查运费', title: '查运费' },
}

/**
 * The order comes from ParcelTab, not from the entries above, so moving an entry there moves no
 * tab. The const assertion keeps each pair a tuple of label and tab.
 */
export const tabStrip = Object.values(ParcelTab).map((tab) => [parcelTabs[tab].label, tab] as const)
