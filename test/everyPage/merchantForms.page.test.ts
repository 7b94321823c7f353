/*
 * Walks through the forms a seller fills in, from registration to payouts and store settings, and
 * expects the named call to go out for each. A row gives the route, the call, the steps and, where
 * needed, what differs from the page's usual visit. testForms takes the steps strictly in order,
 * so each one relies on the sheet or field that the one before it has opened.
 */
import { TradeSide, TradeStatus } from '@/api/trades'
import { sees, server, type } from '../app'
import { address, payPassword, photo, testForms } from './forms'

/**
 * Also the account that asks for the payment code in memberCode.
 */
const buyer = 101
/**
 * The store form's usual visit is by account 25, so its row names this one.
 */
const onlineMerchant = 3
/**
 * The payment page's usual visit is as this account, so the code is asked for the same seller.
 */
const restaurant = 25

/** Without a camera the customer's code is typed. */
async function memberCode() {
  // The code is fetched while the steps run, because it comes from the running server and cannot
  // be written into the table.
  const code = server.call<{ PaymentCode: string }>('PayInfo/PayObtain', { MerchId: restaurant }, buyer)
  await type('码的内容', code.PaymentCode)
}

// photo() and address() are called here because they return the step, while memberCode and
// payPassword are handed over uncalled, being steps themselves. In a pair, a number picks among
// equal texts and a string is typed into the field.
testForms([
  [
    'pagesMemberShop/register/register',
    'ShopInfo/InsertMemberMerchInfo',
    [
      ['商户简称', '林记'],
      address('选择'),
      '同意协议',
      '下一步',
      photo('上传营业执照'), // the card's title
      ['上传营业执照', 1],
      ['营业执照名称', '无锡林记食品有限公司'],
      ['统一社会信用代码', '91320211MA1YZ00018'],
      ['社会信用代码有效期', '长期有效'],
      '下一步',
      photo('上传身份证正面'),
      photo('上传身份证反面'),
      ['姓名', '林小柚'],
      ['身份证号', '320211199003074525'],
      '下一步',
      photo('上传银行卡'),
      ['银行卡号', '6222021103012345678'],
      ['开户银行', 1],
      '招商银行',
      ['开户支行', 1],
      '招商银行杭州市中山路支行',
      '下一步',
      '请选择店铺类型',
      '实体入驻',
      '确认',
      '提交申请',
    ],
    { as: buyer, query: { id: 2 } },
  ],
  [
    'pagesMemberShop/storeguanli/index',
    'StoreInfo/UpdateMerchStoreInfo',
    [
      ['门店名称', '林记湖滨店'],
      '分类选择',
      '美食',
      '火锅',
      '川渝火锅',
      '确认',
      address('在地图上选择'),
      photo(),
      '确认提交',
    ],
    { as: onlineMerchant },
  ],
  [
    'pagesCommission/addShopStore/addShopStore',
    'StoreInfo/AddShopStore',
    [['门店名称', '林记湖滨店'], address('门店地址'), photo(), '立即添加门店', '取消'],
  ],
  [
    'pagesMemberShop/addgoods/addgoods',
    'BShopInfo/UpdateShopGoods',
    [
      ['请输入商品名称', '手作桂花蜜'],
      '平台分类',
      '食品',
      '糕点',
      '精选糕点',
      '确认',
      photo(),
      '商品价格：',
      ['请输入零售价', '45'],
      ['请输入成本价', '20'],
      '确定',
      ['统一运费', '0'],
      ['添加商品', 1],
    ],
    { query: {} },
  ],
  [
    'pagesMember/addstroeshop/addstroeshop',
    'StoreInfo/CashierGoods',
    [['请输入商品名称', '春卷'], photo(), '商品分类：', '小吃', ['请输入商品零售价格', '12'], '添加商品'],
    { query: {} },
  ],
  [
    'pagesCell/specialarea/specialarea',
    'StoreInfo/ZhuanquSet',
    [['输入初级每场每人限购次数', '5'], photo(), '确定保存'],
  ],
  [
    'pagesMember/smember/payset',
    'ShopInfo/UpdateEntityCashierBasicSetInfo',
    [['收银台名称', '小柚收银'], '确认提交'],
  ],
  ['pagesMember/smember/index', 'WeChatWeb/AddKefu', ['添加客服', ['客服名称', '小柚'], '确认']],
  [
    'pagesMemberShop/paycode/gethering',
    'StoreInfo/Receivables',
    [/^8$/, /^0$/, '扫码收款', memberCode, '确定', '继续收款'],
  ],
  [
    'pagesOrder/sindex/index',
    'ShopInfo/MerchOrderHandle',
    ['修改运费', ['请输入运费', '5'], '确定'],
    { query: { state: 1 } },
  ],
  [
    'pagesOrder/sendgoods/sendgoods',
    'ShopInfo/MerchOrderHandle',
    ['快递公司：', '中通快递', ['快递单号', 'ZTO1'], ['确认发货', 1]],
  ],
  [
    'pagesWifi/index/addwifi',
    'WiFi/AddWifi',
    [address('选择位置'), ['WiFi名称', 'LinJi-2F'], ['WiFi密码', '12345678'], '一键生成WiFi电子码'],
  ],
  ['pagesWifi/setting/setting', 'WiFi/SettingInfo', [['分享标题', '欢迎光临'], photo(), '保存设置']],
  ['pagesWifi/carousel/carousel', 'WiFi/EditBanner', [photo('点击添加轮播图'), '保 存']],
  ['pagesMemberShop/tixiansjle/tixiansjle', 'ShopInfo/UpdateSubmitSettleInfo', ['立即提现', payPassword]],
  [
    'pagesCell/mine/payset',
    'StoreInfo/GetCellSetpaybankInfo',
    [photo('支付宝收款码'), ['支付宝账号', 'lin@example.com'], '确认', payPassword],
  ],
  [
    'pagesCell/orderlist/index',
    'StoreInfo/GetOrderChuliInfo',
    ['举报', '未收到款项', '提交举报', '确定'],
    {
      as: 1,
      query: { bsid: TradeSide.sold, state: TradeStatus.paid },
      // Each trade becomes paid, so the list that the query asks for, with the same status, has
      // one to report.
      before: (db) => db.trades.forEach((trade) => (trade.Status = TradeStatus.paid)),
    },
  ],
  [
    'pagesWifi/index/list',
    'WiFi/ShopBindCode',
    ['绑定店铺', ['商家手机号码', '800000900'], '绑定', () => sees('绑定成功'), '取消'],
    { as: buyer },
  ],
  [
    'pagesMember/storeshop/storeshop',
    'ShopInfo/UpdateCashierGoodsCategoryInfo',
    ['添加分类', ['分类名称', '夜宵'], '确定'],
  ],
])
