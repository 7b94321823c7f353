/*
 * Walks through the forms with which customers order, pay, send parcels, top up and withdraw, and
 * expects the named call to go out for each. Rows that end in the shared `pay` steps choose the
 * wallet, confirm and key in the password; those with payPassword alone go straight to the
 * password. A route may stand in more than one row, as the parcel page does for placing an order
 * and for asking a price, since each row checks a single call.
 */
import { address, pay, payPassword, photo, region, testForms } from './forms'

/**
 * The same account as the buyer of the usual visits, named where a row spells out its visit.
 */
const buyer = 101

// The restaurant row empties the address list first, so its steps have to create an address before
// they can pick it by its street. Spreading `pay` puts its three steps in line, since a nested
// array would be read as one pair.
testForms([
  ['pagesCart/order/create', 'ShopInfo/GetBuyOrderInfo', [['选填', '请用纸盒装'], '立即支付', ...pay]],
  [
    'pagesStore/index/index',
    'StoreInfo/CreateStoreBuyLogInfo',
    [
      '添加三鲜大馄饨',
      '外送',
      '去结算',
      '选择配送地址',
      '新建同城收货地址',
      address('所在地区'),
      ['新建同城地址', 1],
      /文三路1号/,
      '立即支付',
      ...pay,
    ],
    { as: buyer, query: { mid: 25 }, before: (db) => void db.addresses.splice(0) },
  ],
  ['pagesMemberShop/paycode/payment', 'StoreInfo/Payment', [/^1$/, /^0$/, /^0$/, /^付款$/, ...pay]],
  [
    'pagesOrder/index/applysq',
    'ShopInfo/UpdateOrderRefundInfo',
    ['退款原因：', '其他', ['请输入原因', '买错了'], photo(), '确认申请'],
  ],
  [
    'pagesOrder/index/editAddress',
    'ShopInfo/UpdateOrderOperateInfo',
    [region('收货地址：'), ['详细地址', '文三路1号'], '确认修改'],
  ],
  [
    'pagesKuaidi/index/index',
    'zadadoz/insertorder',
    [
      '寄件信息',
      region('所在地区'),
      ['请输入详细地址', '文三路1号'],
      '临时保存地址',
      '收件信息',
      region('所在地区'),
      ['请输入详细地址', '文三路2号'],
      '临时保存地址',
      '物品信息',
      '文件',
      ['请输入', '1'],
      '确定',
      '快递公司',
      '顺丰',
      '立即下单',
      ...pay,
    ],
  ],
  ['pagesKuaidi/find/tuidan', 'zadadoz/chexiaokddan', ['不寄了', '确定取消']],
  [
    'pagesMember/balance/withdraw',
    'UserInfo/UpdateMiniApplyCashLogInfo',
    ['提现请同意', ['提现金额', '300'], '确认提现', payPassword],
    { as: 123 },
  ],
  [
    'pagesMember/smember/frecharge',
    'StoreInfo/GetOrderChuliInfo',
    [['最低5元', '50'], '确认转账', payPassword],
  ],
  [
    'pagesMember/balance/fecharge',
    'UserInfo/UpdateFRechargeInfo',
    [['最低充值', '100'], '确认充值', '同意协议', '确认充值', payPassword],
  ],
  [
    'pagesMember/smember/recharge',
    'UserInfo/StoreMerberRechargeInfo',
    [['最低充值', '50'], '确认充值', ...pay],
  ],
  ['pagesMember/sbalance/jifencharge', 'UserInfo/StoreLiQuanInfo', ['礼券充值', '确定', ...pay]],
  [
    'pagesChi/addChi/addChi',
    'UserInfo/GetJoinNongInfo',
    [['输入订购数量', '2'], '已阅读并同意', '支付400元完成订购', '确定', ...pay],
  ],
  ['pagesChi/dispatch/dispatch', 'ShopInfo/GetBuyOrderInfo', ['礼盒包装', '确定下单', ...pay]],
  [
    'pagesChi/sellstore/sellstore',
    'UserInfo/GetSellJidanInfo',
    [['输入售卖数量', '30'], '已阅读并同意', '提交出售', '确定'],
  ],
  [
    'pagesChi/buystore/buystore',
    'UserInfo/GetBuyJidanInfo',
    [['输入购买数量', '60'], '已阅读并同意', '提交购买', ...pay],
  ],
  [
    'pagesKuaidi/index/index',
    'zadadoz/checkinsert',
    ['查运费', region('寄件地区'), region('收件地区'), '查快递'],
  ],
  [
    'pagesCell/orderlist/index',
    'StoreInfo/GetOrderChuliInfo',
    ['立即提货', '添加收货地址', '梁溪路28号', '确认提货'],
    { as: buyer, query: { bsid: 0, state: 1 } },
  ],
])
