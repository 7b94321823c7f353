// How an order differs by what it is paid with: `ism`.
import { BuyMode } from '@/api/goods'
import { knownCode } from '@/framework/codes'

interface ModeRow {
  button: string
  /** The toast where points pay and the buyer has too few. */
  tooFew?: string
  /** Sound, toast and notification when points have paid the whole order. */
  exchanged?: { clip: string; toast: string; title: string; content: string }
}

const plain: ModeRow = { button: '立即支付' }

export const buyModes: Record<BuyMode, ModeRow> = {
  [BuyMode.ordinary]: plain,
  [BuyMode.sellingPoints]: {
    button: '立即兑换',
    tooFew: '带货积分/消费金不足',
    exchanged: {
      clip: 'cell/dhshoptx',
      toast: '带货积分兑换成功',
      title: '商品兑换成功，请注意查收',
      content: '成功兑换商品，点击查看订单发货状态，查看我的订单状态',
    },
  },
  [BuyMode.vouchers]: {
    button: '立即提货',
    tooFew: '积分礼券不足',
    exchanged: {
      clip: 'cell/tishoptz',
      toast: '商品提货成功',
      title: '商品提货成功，请注意查收',
      content: '本次商品提货成功，点击查看订单发货状态，查看我的订单状态',
    },
  },
  [BuyMode.topUp]: plain,
  [BuyMode.repurchase]: plain,
  [BuyMode.plainPrice]: plain,
  [BuyMode.purchasing]: plain,
}

/** The mode that a query names; purchasing and unknown modes make an ordinary order. */
export function readOrderMode(ism: string | undefined): BuyMode {
  const mode = knownCode(BuyMode, ism, BuyMode.ordinary)
  return mode === BuyMode.purchasing ? BuyMode.ordinary : mode
}
