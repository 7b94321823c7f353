// The reasons for cancelling an order or asking for a refund.
export const ownWords = '其他'
export const reasons = ['不想要了', '卖家缺货', '拍错了/订单信息错误', ownWords]
