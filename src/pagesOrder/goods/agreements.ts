// What buyers of special goods agree to: by a checkbox in the option picker, or else in a dialog before the checkout.
import { BuyMode, GoodsKind, type ShopGoods } from '@/api/goods'

export const goodsAgreements = {
  topUp: '该商品为带货福利商品，支付后赠送等值消费金，消费金不支持退款、提现及转账，介意请点取消！',
  livestock: (days: number) =>
    `该商品为认养禽畜类商品，支付后进入养殖期，需要周期${days}天，完成养殖7天内我们会给您发货，祝您和家人身体健康！`,
  vouchers: '积分礼品兑换商品，非质量问题不支持退换货服务，祝您购物愉快！',
  join: '该商品为消费商福利商品，支付后获得柚商代理权限，本商品不支持退款/退货，质量问题支持退换货，介意请点取消！',
}

export type AgreementKey = 'agreecell' | 'agreejoin'

/** The checkboxes of the option picker, each with the agreement that it accepts. */
export function agreementTicks(ism: number, goods: ShopGoods): { what: AgreementKey; text: string }[] {
  const { IsJoin, Type, HasOption, RenDay } = goods
  const join = '购买协议：本产品为消费商福利商品，付款后质量问题可以换货，不支持退款/退货服务，介意勿购买！'
  const topUp =
    '购买协议：本产品为带货专区福利商品，购买后赠送消费金，赠送的消费金不支持退款和提现，介意请勿购买！'
  const vouchers = '兑换协议：积分礼券兑换，非质量问题不支持退款/退货服务，介意勿兑换！'
  const livestock = HasOption
    ? `阅读购买协议：认养禽畜，认养需要等待周期${RenDay}天，养殖完成数量进入库存，可在线销售或提供活的和宰杀好的!`
    : `购买协议：本产品为认养禽畜商品，认养需要等待周期${RenDay}天，养殖完成7天内进行发货，售出进入养殖后不支持退款!`
  const all: [applies: unknown, what: AgreementKey, text: string][] = [
    [IsJoin, 'agreejoin', join],
    [!IsJoin && ism === BuyMode.topUp, 'agreecell', topUp],
    [ism === BuyMode.vouchers, 'agreecell', vouchers],
    [Type === GoodsKind.livestock, 'agreecell', livestock],
  ]
  return all.flatMap(([applies, what, text]) => (applies ? { what, text } : []))
}
