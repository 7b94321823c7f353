// A merchant's codes, and the poster of one.
import { MerchantType } from '@/api/merchant'
import { payLine, payMarks } from '@/components/cashier/payPoster'
import { drawPoster, drawQr, type Step } from '@/components/device/poster'
import { webLink } from '@/components/links/share'
import { session } from '@/utils/session'

export interface CollectCode {
  label: string
  /** The page's title while the code is shown. */
  title: string
  headline: string
  caption: string
  /** The large line. */
  call: string
  link: string
}

/**
 * Puts an ideographic space between the characters, so 扫我付款 becomes seven characters. Spreading
 * the string splits it by code point, which keeps a surrogate pair whole.
 */
const spaced = (text: string) => [...text].join('\u3000')

/**
 * The pay code, when wanted, goes before the three shop codes. `mid` travels as `sid` in the link
 * of the 电商码 and as `mid` in the others; the links of the 实体码 and the 柚商码 differ by `mtype` alone.
 */
export function collectCodes(mid: number, withPayCode: boolean): CollectCode[] {
  const { ShopName } = session.user
  const payCode = {
    label: '收款码',
    title: '商家收款码',
    headline: '欢迎您使用柚栈收款码赚钱',
    caption: `${ShopName}的收款码`,
    call: spaced('扫我付款'),
    link: webLink('pagesMemberShop/paycode/payment', { mid }),
  }
  const shopCodes = [
    {
      label: '电商码',
      title: '电商店铺码',
      headline: '欢迎您使用柚栈电商码赚钱',
      caption: `${ShopName}的店铺`,
      link: webLink('pagesMemberShop/index/index', { sid: mid }),
    },
    {
      label: '实体码',
      title: '实体店铺码',
      headline: '欢迎您使用柚栈实体码赚钱',
      caption: `${ShopName}的实体店铺`,
      link: webLink('pagesCommission/userindex/index', { mid, mtype: MerchantType.store }),
    },
    {
      label: '柚商码',
      title: withPayCode ? 'dive码' : '柚商店铺码',
      headline: '欢迎您使用柚栈消费商系统',
      caption: `${ShopName}的柚商店`,
      link: webLink('pagesCommission/userindex/index', { mid }),
    },
  ].map((code) => ({ ...code, call: spaced('扫我进店') }))
  return withPayCode ? [payCode, ...shopCodes] : shopCodes
}

/**
 * Read at each call, not once on import, so it follows the session's user. An empty logo falls
 * back to the static picture.
 */
export const shopLogo = () => session.user.ShopLogo || '/static/logo.png'

export const subsidyLine = '消费领取消费金等补贴'

const [pink, white, black] = ['#EE3476', '#fff', '#000']
/**
 * Left edges of the pay marks, matched by index. `payMarks` must not hold more pictures than this
 * has entries: the `!` below would hide an undefined `x`.
 */
const logoLefts = [170, 325, 470]

/** A centred line whose middle is at `middle`. */
function line(text: string, middle: number, size: number, color: string, width = 720): Step {
  // 375 is half the poster's width. `y` lies 0.36 of the size below the middle: size 36 around 100
  // gives 112.96.
  return { text, x: 375, y: middle + size * 0.36, size, color, width, centred: true }
}

export async function drawCodePoster({ headline, caption, call, link }: CollectCode) {
  const code = await drawQr(link, { size: 425, logo: shopLogo() })
  // The pink ground spans the whole poster and so has to come first, as each white panel comes
  // before what lies on it. Panel and QR code share one centre: 155 + 440 / 2 and 162.5 + 425 / 2
  // are both 375.
  const steps: Step[] = [
    { fill: pink, x: 0, y: 0, width: 750, height: 1200 },
    line(headline, 100, 36, white),
    line('支持微信/支付宝/信用卡', 160, 28, white),
    { fill: white, x: 155, y: 220, width: 440, height: 520 },
    { picture: code, x: 162.5, y: 235, width: 425, height: 425 },
    line(caption, 680, 28, black, 425),
    line(call, 830, 64, white),
    { fill: white, x: 4, y: 944, width: 742, height: 250 },
    ...payMarks.map((picture, index) => ({ picture, x: logoLefts[index]!, y: 960, width: 120, height: 120 })),
    line(payLine, 1135, 28, black),
    line(subsidyLine, 1170, 24, pink),
  ]
  return drawPoster(750, 1200, steps, { fineness: 1, quality: 1 })
}
