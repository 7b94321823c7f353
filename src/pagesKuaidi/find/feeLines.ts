// The goods and fees of a waybill, two items to a line.
import { Difference, WaybillStatus, type WaybillDetail } from '@/api/parcels'
import { add, yuanText } from '@/rules/money'

/**
 * `urgent` is set on the difference still to be paid and left out elsewhere.
 */
interface Item {
  label: string
  value: string
  urgent?: boolean
}

/**
 * Every falsy value becomes '-', so a weight of 0 reads like one that is missing.
 */
const item = (label: string, value: string | number | undefined): Item => ({
  label,
  value: String(value || '-'),
})

/**
 * Missing amounts count as 0. A sum of 0 or less passes '' on to `item`, which shows '-'.
 */
function money(label: string, ...amounts: (number | undefined)[]): Item {
  const sum = add(...amounts.map((amount) => amount ?? 0))
  return item(label, sum > 0 ? yuanText(sum) : '')
}

export function feeLines(waybill: Partial<WaybillDetail>): Item[][] {
  const { Price, DeductCredit, freightInsured, freightHaocai, changeBillFreight, insured, VipPrice } = waybill
  const size = [waybill.vloumLong, waybill.vloumWidth, waybill.vloumHeight]
  // One known side is enough; the others are then written as 0, so 30, nothing and 10 give
  // '30*0*10'.
  const hasSize = size.some((length) => length !== undefined && length !== null)
  // Without a status the waybill counts as unpaid, which hides both the paid and the final
  // freight.
  const isPaid = (waybill.Status ?? WaybillStatus.due) > WaybillStatus.due
  const lines: (Item | false)[][] = [
    [item('托寄物：', waybill.itemName), item('包裹数：', waybill.packageCount)],
    [
      item('下单重量（KG）：', waybill.weight),
      item('下单体积（M3）：', hasSize ? size.map((length) => length ?? 0).join('*') : ''),
    ],
    [item('站点重量（KG）：', waybill.realWeight), item('站点体积（M3）：', waybill.volume)],
    [money('运单运费:', Price), !!VipPrice && money('消费补贴：', VipPrice)],
    [
      !!freightInsured && !!insured && money('保价金额:', insured),
      !!freightInsured && money('保价费:', freightInsured),
    ],
    [item('最终重量(计费)(KG）：', waybill.calWeight)],
    [
      isPaid && money('已付运费:', Price, DeductCredit),
      !!freightHaocai && money('包装费用：', freightHaocai),
    ],
    [
      isPaid && money('最终运费:', freightInsured, freightHaocai, changeBillFreight, Price, DeductCredit),
      waybill.diffStatus === Difference.due && {
        label: '需补运费：',
        value: `${yuanText(waybill.diffPrice)}元`,
        urgent: true,
      },
    ],
  ]
  // Hidden items go first, since only then is it clear which lines are empty: without
  // `freightInsured` the whole insurance line disappears, while a line with one item left stays.
  return lines.map((line) => line.filter((one) => one !== false)).filter((line) => line.length)
}
