// Every page of the app: its address, its window, who may open it, and its query keys.

interface PageWindow {
  /** What the title bar starts with; absent: the app's name. */
  title?: string
  /** The page draws its own header under the status bar. */
  ownHeader?: boolean
  /** Colour of the title bar; absent: the theme red. */
  bar?: string
  /** One of the five pages of the tab bar. */
  tab?: boolean
  /** Opens without sign-in. */
  guest?: boolean
  /** Query keys that any link may carry. The launch keys of `query.ts` need no mention. */
  keys?: readonly string[]
  /**
   * Query keys that only the app's own pages may set: a record, an identity to act as, an amount, a switch that
   * moves money or claims a reward, words or a web address that the page shows. A link from outside loses them.
   */
  ownKeys?: readonly string[]
}

// One line a route, however long.
// prettier-ignore
const table = {
  'pages/index/index': { title: '', ownHeader: true, tab: true, guest: true, keys: ['idx', 'actid', 'plunid'] }, // home tab
  'pages/member/index': { title: '', ownHeader: true, tab: true }, // mine tab
  'pages/xfshop/index': { title: 'zazo', tab: true },
  'pages/category/index': { ownHeader: true, tab: true, guest: true }, // local-life tab
  'pages/city/index': { title: '', ownHeader: true, guest: true, ownKeys: ['name', 'stores'] }, // city list
  'pages/cps/index': { title: '', ownHeader: true, tab: true, keys: ['butie', 'type', 'dian', 'shop', 'isad'], ownKeys: ['tuan'] }, // subsidy tab
  'pages/subNVue/reward': { title: '看视频领奖励' }, // floating reward button, native view

  'pagesCart/cps/cps': { title: '', ownHeader: true }, // earn centre
  'pagesCart/faq/index': { title: '', ownHeader: true, keys: ['type'] }, // rules list
  'pagesCart/order/create': { title: '确认订单', ownKeys: ['a', 'ism', 'ismorder'] },
  'pagesCart/cartshop/index': { title: '购物车' },
  'pagesCart/search/index': { title: '搜索商品', guest: true, keys: ['type', 'ism', 'shucai', 'im'] },
  'pagesCart/search/searchResult': { title: '猜您喜欢', guest: true, keys: ['searchText', 'type', 'ism', 'shucai'], ownKeys: ['open'] },
  'pagesCart/pay/paysuccess': { title: '支付成功', keys: ['oid'] },
  'pagesCart/adpage/adpage': { title: '', ownHeader: true }, // feed-video advertisement page, native view
  'pagesCart/subNVue/reward': { title: '视频倒计时' }, // count-down over advertisement content, native view
  'pagesCart/coupon/meituan': { title: '', ownHeader: true }, // partner food-coupon page
  'pagesCart/coupon/ele': { title: '外卖红包' }, // second partner food-coupon page
  'pagesCart/qunfa/qunfa': { title: '', ownHeader: true }, // group-send assistant

  'pagesNewDetail/index/index': { title: '养生资讯', ownHeader: true, guest: true, keys: ['type', 'idx', 'im', 'isad'] },
  'pagesNewDetail/shoplist/index': { title: '新零售商家' },
  'pagesNewDetail/circle/circle': { ownHeader: true }, // visitor radar circle
  'pagesNewDetail/circle/track': { title: '今天看我', ownHeader: true, keys: ['id'] },

  'pagesCommission/joinvip/index': { title: '开通店长' },
  'pagesCommission/index/index': { title: '我的收益' },
  'pagesCommission/tixiansl/tixiansl': { title: '收益结算' },
  'pagesCommission/tixianle/tixianle': { title: '申请提现', ownKeys: ['CanCashCommission'] },
  'pagesCommission/tixianmx/tixianmx': { title: '提现明细' },
  'pagesCommission/tuiguangmx/tuiguangmx': { title: '推广的订单' },
  'pagesCommission/orderlist/index': { title: '推广明细', ownHeader: true, keys: ['bsid'] },
  'pagesCommission/kehuzuizong/kehuzuizong': { title: '' }, // empty page
  'pagesCommission/userindex/index': { title: '', ownHeader: true, keys: ['mid', 'mtype', 'wid', 'sn'] }, // shop page of a merchant
  'pagesCommission/pay/index': { title: '微信支付', keys: ['oid', 'type', 'dkprice'], ownKeys: ['paytype', 'own'] },
  'pagesCommission/addShopStore/addShopStore': { title: '添加门店', keys: ['kw'], ownKeys: ['info'] },
  'pagesCommission/gaodepoi/gaodepoi': { title: '周边门店', keys: ['kw', 'latitude', 'longitude', 'idx', 'cateid'] },
  'pagesCommission/fulizhuanqu/fulizhuanqu': { title: '福利专区', keys: ['isad'] },

  'pagesOrder/index/index': { title: '我的订单', ownHeader: true, keys: ['state', 'isad'], ownKeys: ['price', 'unsure'] },
  'pagesOrder/sindex/index': { title: '订单列表', keys: ['state', 'isad'], ownKeys: ['price'] },
  'pagesOrder/sindex/item': { title: '订单详情', ownHeader: true, keys: ['osn'] },
  'pagesOrder/goods/sharegoods': { title: '创建分享', keys: ['id', 'g'] },
  'pagesOrder/goods/index': { title: '我的订单' },
  'pagesOrder/goods/goods': { title: '', ownHeader: true, bar: '#EE1B14', guest: true, keys: ['id', 'ism', 'ismorder', 'from'] }, // goods page
  'pagesOrder/index/item': { title: '订单详情', ownHeader: true, keys: ['osn', 'team'] },
  'pagesOrder/index/applysq': { title: '申请退款', ownKeys: ['a'] },
  'pagesOrder/index/applyjd': { title: '退款进度', ownKeys: ['a'] },
  'pagesOrder/index/editAddress': { title: '更改收货地址', ownKeys: ['a'] },
  'pagesOrder/shopgoods/index': { title: '商品列表', guest: true, keys: ['type', 'cid', 'searchText', 'row', 'ism'] },
  'pagesOrder/shopping/index': { title: '附近门店', guest: true },
  'pagesOrder/sendgoods/sendgoods': { title: '确认发货', keys: ['ordersn'] },
  'pagesOrder/index/applycode': { title: '', ownHeader: true, keys: ['osn'] }, // an order's voucher code
  'pagesOrder/gukechaxun/gukechaxun': { title: '浏览顾客', keys: ['type'] },
  'pagesOrder/kuaichong/kuaichong': { title: '', ownHeader: true }, // phone, power and fuel-card top-up page

  'pagesShui/index/index': { title: '澄露之水', ownHeader: true, bar: '#20966b' },

  'pagesChi/index/index': { title: 'raru', ownHeader: true, bar: '#20966b' },
  'pagesChi/addChi/addChi': { title: '认购鸡蛋', ownHeader: true, bar: '#20966b' },
  'pagesChi/dingorder/dingorder': { title: '鸡蛋篮子', bar: '#20966b' },
  'pagesChi/dispatch/dispatch': { title: '打包发货', bar: '#20966b' },
  'pagesChi/sellstore/sellstore': { title: '售卖鸡蛋', bar: '#20966b' },
  'pagesChi/market/market': { title: '鸡蛋市场', ownHeader: true, bar: '#20966b' },
  'pagesChi/buystore/buystore': { title: '购买鸡蛋', bar: '#20966b' },
  'pagesChi/yozfarm/yozfarm': { title: 'raru', ownHeader: true, bar: '#20966b' },
  'pagesChi/orderlist/orderlist': { title: '我的订单', ownHeader: true, bar: '#20966b', keys: ['type'] },
  'pagesChi/renyang/renyang': { title: '农场认养', ownHeader: true, bar: '#20966b' },
  'pagesChi/renyanglist/renyanglist': { title: '禽畜认养', ownHeader: true, bar: '#20966b', keys: ['type'] },

  'pagesMemberShop/index/index': { title: '', ownHeader: true, guest: true, keys: ['sid', 'from', 'im', 'searchText'] }, // storefront
  'pagesMemberShop/register/register': { title: '基本信息', keys: ['id'] },
  'pagesMemberShop/join/index': { title: '申请商家', keys: ['tshop', 'index', 'Comproperty'] },
  'pagesMemberShop/register/businesslicense': { title: '证照信息', keys: ['Comproperty'] },
  'pagesMemberShop/register/nobusinesslicense': { title: '证照信息', keys: ['Comproperty'] },
  'pagesMemberShop/register/accountinformation': { title: '结算信息', keys: ['Comproperty'] },
  'pagesMemberShop/register/bankLists': { title: '银行列表', ownKeys: ['sourceKey'] },
  'pagesMemberShop/register/PayingBank': { title: '开户支行', keys: ['province', 'city', 'bankName'], ownKeys: ['sourceKey'] },
  'pagesMemberShop/paycode/index': { title: '会员码', keys: ['mid'] },
  'pagesMemberShop/paycode/payment': { title: '收银台', keys: ['mid', 'ptype'] },
  'pagesMemberShop/paycode/payqrcode': { title: '商家收款码', keys: ['mtype'], ownKeys: ['mid'] },
  'pagesMemberShop/paycode/gethering': { title: '我要收款', ownKeys: ['mid'] },
  'pagesMemberShop/shopduiyou/shopduiyou': { title: '商家队友' },
  'pagesMemberShop/myxuanhuo/myxuanhuo': { title: '在线选货', bar: '#EE1B14' },
  'pagesMemberShop/webview/webview': { title: '网页', guest: true, keys: ['id'], ownKeys: ['url'] }, // web page reader
  'pagesMemberShop/wechat/wechat': { title: '', ownHeader: true, guest: true, keys: ['id', 'unique', 'type'], ownKeys: ['url', 'title', 'img'] }, // article and web reader with the share bar
  'pagesMemberShop/wechat/nowechat': { title: '', ownHeader: true, guest: true, keys: ['id', 'unique', 'type'], ownKeys: ['url', 'title', 'img'] }, // second article reader with the share bar
  'pagesMemberShop/addgoods/addgoods': { title: '', keys: ['id', 'cateid'] }, // online-shop goods editor
  'pagesMemberShop/shopguanli/shopguanli': { title: '商品管理' },
  'pagesMemberShop/addgoods/editShopParam': { title: '商品参数', ownKeys: ['param'] },
  'pagesMemberShop/shopcate/index': { title: '商家分类', guest: true, keys: ['idx', 'login', 'isshop'] }, // store categories over the mall's goods
  'pagesMemberShop/shopcate/shopcate': { title: '商家列表' },
  'pagesMemberShop/addgoods/editGoodsSpec': { title: '添加规格', ownKeys: ['tle', 'num', 'spec', 'option', 'itemnum'] },
  'pagesMemberShop/addgoods/editGoodsOption': { title: '规格列表', ownKeys: ['option', 'itemnum', 'max_ratio', 'costCap', 'costs'] },
  'pagesMemberShop/addgoods/setGoodsOption': { title: '参数设置', ownKeys: ['option', 'itemnum', 'max_ratio', 'costCap', 'costs'] },
  'pagesMemberShop/storeguanli/index': { title: '门店管理' },
  'pagesMemberShop/tixiansj/tixiansj': { title: '申请提现' },
  'pagesMemberShop/tixiansjle/tixiansjle': { title: '收入提现', ownKeys: ['CanSettleIncome'] },
  'pagesMemberShop/tixianmx/tixianmx': { title: '商家提现明细' },
  'pagesMemberShop/jingpinxuanhuo/jingpinxuanhuo': { title: '在线精品选货', bar: '#EE1B14' },

  'pagesCell/index/index': { title: 'viruri', keys: ['mid'] },
  'pagesCell/besell/besell': { title: '带货专区', keys: ['mid'] },
  'pagesCell/mine/mine': { title: '', ownHeader: true, guest: true }, // selling member centre
  'pagesCell/qianshop/qianshop': { title: '抢售管理' },
  'pagesCell/addcellshop/addcellshop': { title: '添加商品', keys: ['id', 'cateid'] },
  'pagesCell/specialarea/specialarea': { title: '专区配置' },
  'pagesCell/besell/list': { title: '商品列表', keys: ['yyt', 'yuyue', 'mid', 'type', 'stime', 'etime'], ownKeys: ['title'] },
  'pagesCell/orderlist/item': { title: '', ownHeader: true, keys: ['type'], ownKeys: ['o', 't'] }, // selling order detail
  'pagesCell/orderlist/index': { title: '订单管理', keys: ['bsid', 'state', 'is', 'isad'] },
  'pagesCell/paysucess/index': { title: '提交成功' },
  'pagesCell/mine/paylist': { title: '设置收款码' },
  'pagesCell/mine/payset': { title: '', keys: ['type'] }, // receiving-account settings of the selling centre
  'pagesCell/join/join': { title: '', ownHeader: true }, // selling-partner welcome page
  'pagesCell/index/down': { title: '下载|柚栈系统', guest: true },
  'pagesCell/mine/myteam': { title: '我的带货团队' },
  'pagesCell/mine/noteam': { title: '团队管理', keys: ['type'], ownKeys: ['id', 'info'] },
  'pagesCell/mine/mydetail': { title: '个人详情', ownKeys: ['info'] },
  'pagesCell/mine/ranking': { title: '带货龙虎榜', keys: ['type'] },
  'pagesCell/orderlist/report': { title: '填写举报信息', ownKeys: ['info'] },
  'pagesCell/kaohelog/kaohelog': { title: '绩效考核明细' },
  'pagesCell/qianlist/qianlist': { title: '抢购列表' }, // empty page
  'pagesCell/mycode/mycode': { title: '', keys: ['type'], ownKeys: ['mid'] }, // my QR codes

  'pagesLive/index/index': { title: '直播间', guest: true }, // live-room list
  'pagesLive/cpsmovies/cpsmovies': { title: '', ownHeader: true, guest: true, keys: ['isad'] }, // short-drama feed

  'pagesKuaidi/index/index': { title: '橙运快递', ownHeader: true, guest: true, keys: ['type', 'isad'], ownKeys: ['jkd', 'RealName', 'Mobile', 'Area', 'Address', 'Province', 'City', 'OrderSn'] },
  'pagesKuaidi/find/find': { title: '查快递' },
  'pagesKuaidi/find/item': { title: '运单详情', keys: ['id', 'waybill', 'shopbill'] },
  'pagesKuaidi/find/getaddress': { title: '收件人地址簿', guest: true },
  'pagesKuaidi/find/tuidan': { title: '取消发货', ownKeys: ['k'] },
  'pagesKuaidi/tickets/tickets': { title: '快递工单' }, // empty page
  'pagesKuaidi/help/help': { title: '帮助中心', guest: true, keys: ['type'] },
  'pagesKuaidi/refund/refund': { title: '超重补差' },

  'pagesWifi/index/index': { title: 'WIFI助手', guest: true },
  'pagesWifi/index/addwifi': { title: '新建WIFI', keys: ['sn'], ownKeys: ['info'] },
  'pagesWifi/index/list': { title: '我的WIFI', keys: ['id', 'type'] },
  'pagesWifi/index/manager': { title: 'WIFI管理', ownKeys: ['info'] },
  'pagesWifi/index/setwifima': { title: 'Wifi主页设置', ownKeys: ['info'] },
  'pagesWifi/carousel/carousel': { title: '上传轮播图', ownKeys: ['info'] },
  'pagesWifi/setting/setting': { title: 'WIFI设置', ownKeys: ['info'] },

  'pagesMovecode/manager/manager': { title: '挪车管理' },
  'pagesMovecode/codelist/codelist': { title: '电子挪车码列表' },
  'pagesMovecode/getCarNum/getCarNum': { title: '', ownHeader: true }, // car-code claim
  'pagesMovecode/addCar/addCar': { title: '挪车电子码', ownKeys: ['info'] },
  'pagesMovecode/index/index': { title: '联系车主', guest: true, keys: ['id', 'cid', 'callid', 'scannum'] },
  'pagesMovecode/savePoster/savePoster': { title: '保存挪车海报', ownKeys: ['info'] },
  'pagesMovecode/recharge/recharge': { title: '通知套餐' },

  'pagesPetcode/manager/manager': { title: '宠物管理' },
  'pagesPetcode/codelist/codelist': { title: '宠物码列表' },
  'pagesPetcode/getCarNum/getCarNum': { title: '', ownHeader: true }, // pet-code claim
  'pagesPetcode/addPet/addPet': { title: '添加宠物码', ownKeys: ['info'] },
  'pagesPetcode/index/index': { title: '联系宠物主', guest: true, keys: ['id', 'cid', 'callid', 'scannum'] },
  'pagesPetcode/savePoster/savePoster': { title: '保存宠物海报', ownKeys: ['info'] },
  'pagesPetcode/recharge/recharge': { title: '通知套餐' },
  'pagesPetcode/reportloss/reportloss': { title: '发布寻宠' },

  'pagesChat/list/index': { title: '客户' },
  'pagesChat/join/join': { title: '', bar: '#EE3476', keys: ['type', 'data'] }, // join-group and add-friend landing page
  'pagesChat/conversations/index': { title: '消息', ownHeader: true },
  'pagesChat/chat/index': { title: '', keys: ['user_id', 'conversation_id'], ownKeys: ['info'] },
  'pagesChat/contacts/index': { title: '通讯录', keys: ['im'] },
  'pagesChat/groups/index': { title: '我的群聊', keys: ['im'] },
  'pagesChat/newGroup/index': { title: '创建群聊' },
  'pagesChat/find/index': { title: '添加好友和群' },

  'pagesNewShop/index/index': { title: '柚商大礼包', bar: '#2c59fe', keys: ['mid'] },
  'pagesNewShop/mine/index': { title: '', ownHeader: true, bar: '#2c59fe', keys: ['mid'] }, // brand member centre
  'pagesNewShop/mine/order': { title: '订单管理', bar: '#2c59fe', keys: ['state', 'isad'], ownKeys: ['price'] },
  'pagesNewShop/upgrade/list': { title: 'zazo', bar: '#2c59fe', keys: ['mid'] },
  'pagesNewShop/mine/myteam': { title: '我的柚商团队', bar: '#2c59fe' },
  'pagesNewShop/mine/mydetail': { title: '我的详情', bar: '#2c59fe', ownKeys: ['info'] },
  'pagesNewShop/mine/noteam': { title: '团队管理', bar: '#2c59fe', keys: ['type', 'im'], ownKeys: ['id', 'info'] },
  'pagesNewShop/upgrade/fugou': { title: '复购专区', bar: '#2c59fe', keys: ['mid', 'ism'] },
  'pagesNewShop/upgrade/jifen': { title: '积分兑换专区', ownHeader: true, bar: '#2c59fe', guest: true, keys: ['ism'] },
  'pagesNewShop/upgrade/fuli': { title: '', ownHeader: true }, // welfare zone of the packages
  'pagesNewShop/upgrade/caigou': { title: '', ownHeader: true }, // purchasing zone
  'pagesNewShop/vipshop/vipshop': { title: '创业链动', ownHeader: true, bar: '#3571fe', keys: ['type'] },
  'pagesNewShop/upgrade/jinpin': { title: '精品互联商城', ownHeader: true, bar: '#3571fe' },

  'pagesStore/index/index': { title: '', keys: ['mid', 'key'] }, // catering store menu
  'pagesStore/preview/preview': { title: '', ownHeader: true, keys: ['mid', 'key'], ownKeys: ['arr', 'info'] }, // catering order preview
  'pagesStore/search/search': { title: '查询店铺', guest: true, keys: ['type', 'searchText'] },
  'pagesStore/search/searchResult': { title: '搜索店铺列表', guest: true, keys: ['searchText', 'type', 'shucai'] },

  'pagesMember/address/list': { title: '地址管理', keys: ['add', 'type', 'sj'] },
  'pagesMember/playvideo/playvideo': { title: '商品视频', bar: '#000', guest: true, keys: ['id'], ownKeys: ['vid'] }, // video player
  'pagesMember/loadava/loadava': { title: '', ownHeader: true, guest: true }, // empty page, to which other sites may lead back
  'pagesMember/adbanner/adbanner': { title: '', ownHeader: true, guest: true }, // splash advertisement page
  'pagesMember/black/index': { title: '', ownHeader: true, guest: true }, // closed-or-blocked account notice
  'pagesMember/member/invite': { title: '邀请好友一起赚', keys: ['id', 'mod', 'unionid'] },
  'pagesMember/address/index': { title: '', keys: ['type', 'sj', 'new'], ownKeys: ['info'] }, // address editor
  'pagesMember/collection/index': { title: '我的收藏', keys: ['type'] },
  'pagesMember/recharge/index': { title: '余额明细', keys: ['type'] },
  'pagesMember/recharge/applylog': { title: '提现明细', keys: ['type'] },
  'pagesMember/balance/index': { title: '我的余额' },
  'pagesMember/balance/withdraw': { title: '余额提现' },
  'pagesMember/balance/recharge': { title: '余额充值' },
  'pagesMember/balance/fecharge': { title: '消费金充值' },
  'pagesMember/sbalance/index': { title: '商家余额提现' },
  'pagesMember/sbalance/withdraw': { title: '商家余额提现', ownKeys: ['money', 'price'] },
  'pagesMember/sbalance/recharge': { title: '余额充值' },
  'pagesMember/index/index': { title: '商家中心', ownHeader: true, keys: ['type'] },
  'pagesMember/member/index': { title: '', ownHeader: true, keys: ['type', 'setpwd'] }, // personal centre
  'pagesMember/smember/index': { title: '商家资料' },
  'pagesMember/smember/payset': { title: '收银台设置', keys: ['mid'] },
  'pagesMember/smember/recharge': { title: '商家余额充值', keys: ['mid'] },
  'pagesMember/member/changeNickName': { title: '修改昵称', ownKeys: ['name'] },
  'pagesMember/member/setPwd': { title: '设置登录密码' },
  'pagesMember/member/setPaypwd': { title: '设置支付密码' },
  'pagesMember/member/setWeiXin': { title: '设置微信号码', ownKeys: ['name'] },
  'pagesMember/member/certification': { title: '实名认证' },
  'pagesMember/member/payName': { title: '提现账户信息', keys: ['n'] },
  'pagesMember/member/MyTutor': { title: '我的导师', keys: ['type'] },
  'pagesMember/joinshop/index': { title: '', ownHeader: true }, // join a shop manager
  'pagesMember/index/pubsubscribe': { title: '关注公众号', guest: true },
  'pagesMember/cakanduiyou/cakanduiyou': { title: '我的队友' },
  'pagesMember/member/agreement': { title: '文章', guest: true, keys: ['id'] },
  'pagesMember/index/login': { ownHeader: true, guest: true }, // sign-in page
  'pagesMember/gukeguanli/gukeguanli': { title: '顾客管理' },
  'pagesMember/storeshop/storeshop': { title: '实体商品管理' },
  'pagesMember/addstroeshop/addstroeshop': { title: '实体商品', keys: ['id', 'cateid'] },
  'pagesMember/addstroeshop/editGoodsOption': { title: '规格列表', ownKeys: ['option', 'itemnum', 'max_ratio', 'costCap', 'costs'] },
  'pagesMember/addstroeshop/editGoodsSpec': { title: '添加规格', ownKeys: ['tle', 'num', 'spec', 'option', 'itemnum'] },
  'pagesMember/addstroeshop/editShopParam': { title: '商品参数', ownKeys: ['param'] },
  'pagesMember/addstroeshop/setGoodsOption': { title: '参数设置', ownKeys: ['option', 'itemnum', 'max_ratio', 'costCap', 'costs'] },
  'pagesMember/hykcenter/hykcenter': { title: '商家会员卡中心' },
  'pagesMember/netshop/netshop': { title: '电商商品管理' },
  'pagesMember/smember/urecharge': { title: '活动充值', ownKeys: ['info', 'yue'] },
  'pagesMember/setting/setting': { title: '设置', keys: ['gengxin'] },
  'pagesMember/hetongxieyi/hetongxieyi': { title: '合同与协议', keys: ['id'] },
  'pagesMember/index/bindmob': { title: '绑定手机', guest: true, ownKeys: ['id', 'uid', 'oid', 'ava', 'nik'] },
  'pagesMember/member/fogetpass': { title: '找回密码', guest: true, keys: ['mob'] },
  'pagesMember/member/setMobile': { title: '修改手机', keys: ['down'] },
  'pagesMember/member/setTuijian': { title: '添加店长推荐人' },
  'pagesMember/member/setMsTuijian': { title: '添加带货推荐人', keys: ['home'] },
  'pagesMember/smember/frecharge': { title: '消费金代充', ownKeys: ['info', 'yue'] },
  'pagesMember/smember/yrecharge': { title: '余额代充', ownKeys: ['info', 'yue'] },
  'pagesMember/member/bankinfo': { title: '开户行选择' },
  'pagesMember/mine/myteam': { title: '我的电商团队' },
  'pagesMember/mine/myteams': { title: '我的导师' },
  'pagesMember/mine/mydetail': { title: '我的详情', ownKeys: ['info'] },
  'pagesMember/mine/noteam': { title: '电商团队管理', keys: ['type', 'im'], ownKeys: ['id', 'info'] },
  'pagesMember/news/index': { title: '', ownHeader: true, guest: true, keys: ['newsid', 'type', 'from'] }, // article reader
  'pagesMember/news/list': { title: 'vuvu', keys: ['condition', 'type'] },
  'pagesMember/news/news': { title: '文章' }, // empty page
  'pagesMember/fangkld/fangkld': { title: '访客雷达' },
  'pagesMember/balance/lsjf': { title: '绿色积分' },
  'pagesMember/balance/cybt': { title: '创业补贴' },
  'pagesMember/balance/xfbt': { title: '消费补贴' },
  'pagesMember/balance/xfj': { title: '消费金' },
  'pagesMember/mine/bangdin': { title: '账号绑定管理' },
  'pagesMember/addweixin/addweixin': {
    title: '添加好友微信号',
    guest: true,
    keys: ['url', 'id'],
    ownKeys: ['own'],
  },
  'pagesMember/addwxqun/addwxqun': { title: '添加福利微信群', guest: true, keys: ['id', 'qtype', 'url'] },
  'pagesMember/addqiyeweixin/addqiyeweixin': { title: '', guest: true, keys: ['id', 'url'] }, // create a WeChat Work account
  'pagesMember/wuliuchaxun/wuliuchaxun': { title: '物流查询', keys: ['sn'] },
  'pagesMember/member/setdingyue': { title: '消息订阅' },
  'pagesMember/sbalance/jifencharge': { title: '积分礼券管理' },
} as const satisfies Record<string, PageWindow>

/**
 * `satisfies` checks each line against `PageWindow` without widening it, and `as const` keeps the
 * literals, so this type still knows which keys each route names. For 'pagesCart/pay/paysuccess'
 * the type of `keys` is `readonly ['oid']`; annotating `table` as a `Record<string, PageWindow>`
 * would turn that into a list of arbitrary strings and make every string a valid route. A line
 * without `keys` or `ownKeys`, such as 'pagesCart/cartshop/index', has no such property in this
 * type at all, so a type that reads the key lists from here must first test whether the property
 * exists.
 */
export type RouteTable = typeof table
/**
 * The union of all addresses in the table. A new page becomes a valid route by its line there and
 * needs no second declaration; a removed or renamed one makes the compiler point at each place
 * that still names it as a `Route`. That check covers only text known at compile time: an address
 * read from the browser is a plain string and must go through `isRoute` first. The arrays inside
 * `preloads` are plain strings too, because they also hold package names such as 'pagesCart', so a
 * renamed page has to be searched for there by hand.
 */
export type Route = keyof RouteTable
/**
 * The same object as `table`, not a copy, seen through the wider type. Code that holds some
 * `Route` can read `routes[route].guest` here, whereas on `table` the compiler would reject it,
 * since many lines lack that property. An absent flag reads as `undefined` and counts as no, which
 * is why `isTab` and `mayOpen` put `!!` before it. A page is therefore closed to visitors unless
 * its line says `guest: true`; forgetting the flag asks for a sign-in too often, never too seldom.
 */
export const routes: Record<Route, PageWindow> = table

/**
 * `Object.hasOwn` rather than `in`, because the text may come straight from the address bar:
 * `'toString' in table` is true through the prototype, and `routes['toString']` would then yield a
 * function instead of a window. The match is exact, so 'pagesCart' alone, '/pages/index/index'
 * with a leading slash and the empty string are all false. In `stack.ts`, `addressed` relies on
 * this: an unknown path shows a notice and falls back to `homeRoute`, while an empty one falls
 * back without the notice.
 */
export const isRoute = (text: string): text is Route => Object.hasOwn(table, text)
/**
 * More than the look of the page hangs on this flag. The stack keeps one living page for each tab
 * route and puts it at depth 0, so it comes back as it was left, while any other route gets a new
 * page each time. `replace` on a tab opens the new page above it instead of taking its place,
 * `holdBack` drops a tab rather than let it wait for a sign-in, and `mayOpenByAddress` ignores the
 * `guest` flag of a tab. Setting or clearing `tab` in the table changes all of these at once.
 */
export const isTab = (route: Route) => !!routes[route].tab

/**
 * Where the app lands when nothing better is known: for an empty or unknown address, under a page
 * that a link opened, and when a step back finds nothing below a page that is no tab. It must stay
 * a route with `tab: true`. `startStack` and `back` open it through the store of tabs without
 * asking `isTab`; a route without the flag would be listed twice in `alive`, once as a tab and
 * once as a stacked page, and `back` would restart it over and over instead of stopping there.
 */
export const homeRoute = 'pages/index/index'
/**
 * It must keep `guest: true` and must not become a tab. `addressed` sends a signed-out user here
 * whenever `mayOpenByAddress` refuses a route; if it refused this one as well, a reload of the
 * sign-in page would hold that page back as the one that waits for the sign-in, in place of the
 * page the user wanted. It is opened with an empty query, so nothing about the wanted page travels
 * in its address: that page waits in `signInGuard.ts`. At the start of the app it stands at the
 * bottom of the stack, with no home tab under it.
 */
export const signInRoute = 'pagesMember/index/login'

/**
 * The order here is independent of `icon`: the third entry has icon 4 and the fourth icon 3, so an
 * icon can't be worked out from the position, and moving an entry must take its number along. The
 * compiler checks that each `route` exists, but not that its line in the table has `tab: true`.
 * Both places have to change together when a tab is added or removed: `switchTab` stores whatever
 * route it is given as a tab, while the rest of the stack goes by the flag.
 */
export const tabBar = [
  { text: '首页', route: 'pages/index/index', icon: 1 },
  { text: '本地生活', route: 'pages/category/index', icon: 2 },
  { text: '天天领补贴', route: 'pages/cps/index', icon: 4 },
  { text: '消费商', route: 'pages/xfshop/index', icon: 3 },
  { text: '我的', route: 'pages/member/index', icon: 5 },
] as const satisfies { text: string; route: Route; icon: number }[]

/** Pages and packages that are fetched in the background while a page is open. */
export const preloads: Partial<Record<Route, string[]>> = {
  'pages/index/index': ['pagesOrder/goods/goods', 'pagesCommission'],
  'pagesOrder/goods/goods': ['pagesCart'],
  'pagesCart/search/index': ['pagesCart/search/searchResult', 'pagesOrder/goods/goods'],
}
