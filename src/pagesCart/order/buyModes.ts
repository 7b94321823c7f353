// How an order differs by what it is paid with: `ism`.

interface BuyMode {
  button: string
  /** Stands behind the sums of the goods. */
  unit: string
  /** Store managers get their discount. */
  discounts?: boolean
  /** The buyer earns a subsidy, and consumption funds may pay a part. */
  subsidises?: boolean
  /** Told when points have paid the whole order. */
  exchanged?: { clip: string; toast: string; title: string; content: string; state: number }
}

const plain: BuyMode = { button: '立即支付', unit: '元' }

export const buyModes: Record<number, BuyMode> = {
  0: { ...plain, discounts: true, subsidises: true },
  1: {
    button: '立即兑换',
    unit: '元',
    exchanged: {
      clip: 'cell/dhshoptx',
      toast: '带货积分兑换成功',
      title: '商品兑换成功，请注意查收',
      content: '成功兑换商品，点击查看订单发货状态，查看我的订单状态',
      state: 1,
    },
  },
  2: {
    button: '立即提货',
    unit: '积分',
    exchanged: {
      clip: 'cell/tishoptz',
      toast: '商品提货成功',
      title: '商品提货成功，请注意查收',
      content: '本次商品提货成功，点击查看订单发货状态，查看我的订单状态',
      state: 2,
    },
  },
  3: plain,
  4: { ...plain, discounts: true },
  5: plain,
}

/** Selling points pay goods at three times their member price; vouchers pay them at ten to a yuan. */
export const bySellingPoints = 1
export const byVouchers = 2
