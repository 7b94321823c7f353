// What the carriers charge by weight, size and distance, and the warehouses that take heavy goods.
import { CarrierKind, codeOfSuccess, type CarrierQuote, type Warehouse } from '@/api/parcels'
import { round2 } from '../core/db'
import { number, text, type Fields } from '../core/fields'
import { noResult, open, refuse, type Topic } from '../core/topic'

interface Carrier {
  name: string
  /** Begins its waybill numbers. */
  code: string
  kind: CarrierKind
  /** Yuan within a province: the first kilogram and each further one. */
  first: number
  more: number
  /**
   * Passed on to the client as `allowInsured`.
   */
  insures: boolean
  notes?: string
}

const { express, heavy } = CarrierKind
const heavyNotes = '<p>大件请提前打包。如需打木架或上楼搬运，请先与快递员确认费用。</p>'

const carriers: Carrier[] = [
  { name: '申通', code: 'STO', kind: express, first: 4.9, more: 1, insures: false },
  { name: '圆通', code: 'YT', kind: express, first: 5, more: 1.2, insures: true },
  { name: '京东', code: 'JDV', kind: express, first: 8.5, more: 1.5, insures: true },
  { name: '顺丰', code: 'SF', kind: express, first: 10, more: 2, insures: true },
  { name: '德邦', code: 'DPK', kind: heavy, first: 25, more: 0.8, insures: true, notes: heavyNotes },
  { name: '安能', code: 'ANE', kind: heavy, first: 30, more: 0.6, insures: false },
]

/** What is paid, with the platform's markup, is 55 % of the list price. */
const listPriceFactor = 1.2 / 0.55
/** Cubic centimetres that count as one kilogram. */
const volumePerKg = 8000

const logoColors = ['#f08300', '#6a2c91', '#d7261e', '#222']

/**
 * Draws a disc with the first character of the name. The index is the place among the carriers of
 * one kind, so the first heavy carrier has the same colour as the first express one. Encoding is
 * needed because a bare `#` from the colours would end the data URL and start a fragment.
 */
function logoOf(name: string, index: number): string {
  const disc = `<circle cx="20" cy="20" r="20" fill="${logoColors[index % logoColors.length]}"/>`
  const initial = `<text x="20" y="26.5" font-size="18" font-weight="bold" text-anchor="middle" fill="#fff">${name[0]}</text>`
  return `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 40">${disc}${initial}</svg>`)}`
}

/**
 * Provinces are compared as text, so both must be spelled alike to count as the same. Joining them
 * lets one test find a remote region at either end.
 */
function distanceFactor(from: string, to: string): number {
  if (from === to) return 1
  return /新疆|西藏|青海|内蒙古|海南/.test(from + to) ? 2.5 : 1.4
}

/** Whole kilograms: the weight or the volume, whichever counts for more. */
export function chargedWeight({ weight, vloumLong, vloumWidth, vloumHeight }: Fields): number {
  // A parcel of 40 × 40 × 40 cm has 64,000 cm³ and counts as 8 kg, even if it weighs 1. Part of a
  // kilogram is rounded up, and a side of 0 leaves the weight alone to decide.
  const volume = number(vloumLong) * number(vloumWidth) * number(vloumHeight)
  return Math.ceil(Math.max(number(weight), volume / volumePerKg))
}

/**
 * Prices the shipment with the carriers whose kind equals its `channelTag`; another tag gives an
 * empty list.
 */
export function quotesFor(shipment: Fields): CarrierQuote[] {
  const [from, to] = [text(shipment.senderProvince), text(shipment.receiveProvince)]
  if (!from || !to) refuse('请填写寄件和收件地区')
  // With at least 1 kg here, `chargedWeight` is at least 1 too, so the number of further kilograms
  // below cannot be negative.
  if (number(shipment.weight) < 1) refuse('包裹重量不能小于1')
  const factor = distanceFactor(from, to)
  return carriers
    .filter(({ kind }) => kind === shipment.channelTag)
    .map(({ name, code, first, more, insures, notes }, index) => {
      // Rounded before it is multiplied, so the total agrees with the price per kilogram that is
      // shown. For 2 kg at 10 and 2 yuan with factor 1.4, it is 2.8 and the total 14 + 2.8 = 16.8.
      const priceMore = round2(more * factor)
      const totalFreight = round2(first * factor + priceMore * (chargedWeight(shipment) - 1))
      // `totalFreight` is without the markup. A total of 10 gives an `originalPrice` of 21.82, of
      // which 55 % is the 12 yuan that is paid.
      return {
        channelId: code,
        channel: '',
        tagType: name,
        channelLogoUrl: logoOf(name, index),
        totalFreight,
        priceMore,
        originalPrice: round2(totalFreight * listPriceFactor),
        allowInsured: insures,
        channelExplain: notes,
      }
    })
}

// prettier-ignore
const warehouses: Warehouse[] = [
  { id: 1, sender: '无锡仓 周主管', senderMobile: '13900005101', province: '江苏省', city: '无锡市', county: '新吴区', town: '硕放街道', location: '空港物流园3号库', Lat: 31.4921, Lon: 120.4286 },
  { id: 2, sender: '义乌仓 陈主管', senderMobile: '13900005102', province: '浙江省', city: '金华市', county: '义乌市', town: '福田街道', location: '国际物流中心B区12号', Lat: 29.3402, Lon: 120.1038 },
  { id: 3, sender: '广州仓 黄主管', senderMobile: '13900005103', province: '广东省', city: '广州市', county: '白云区', location: '太和物流园8号库', Lat: 23.2935, Lon: 113.3542 },
]

/**
 * The payload is JSON text inside the reply, so the client has to parse `result` a second time.
 */
const coded = (payload: object) => noResult({ code: String(codeOfSuccess), result: JSON.stringify(payload) })

export const quotes: Topic = {
  endpoints: {
    'zadadoz/checkinsert': open((_db, _user, shipment) => coded(quotesFor(shipment))),
    'zadadoz/getadress': open(() => coded(warehouses)),
  },
}
