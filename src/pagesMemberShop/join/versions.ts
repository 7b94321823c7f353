// What the versions of a shop offer.
import { showMessage } from '@/components/dialogs'

const text = [
  '\u3000\u3000收付款系统：支持扫码收钱、扫码付钱，消费返利，消费赠送，充值赠送，储值抵扣，基金抵扣，开卡赠送等服务',
  '无货源即可开店，只需要一张身份证，千万商品任您选；',
  '有货源开店：对接实体，个体户等小团体线上收款；',
  '同时还赠送各种优惠策略，包括：快递费优惠，拼多多优惠，美团优惠，话费优惠，电费优惠等等各种优惠',
].join('\n')

export const showVersions = () => showMessage({ title: '版本说明', text, anyTap: true })
