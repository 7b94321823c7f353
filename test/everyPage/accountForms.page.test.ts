/*
 * Hands `testForms` a table of forms, one row per page. A row pairs a route with the name of a
 * server call and the steps that lead to it, written as the page's own visible Chinese texts. An
 * optional last entry picks the user or the query. Rewording a label in a page therefore means
 * changing its row here too.
 */
import { address, payPassword, photo, region, testForms } from './forms'

/**
 * Used where the bank card is changed, together with the query `n: 'bank'`.
 */
const buyer = 101
/**
 * Binding a phone, sending identity data and naming a referrer run as this user, not the buyer.
 */
const newcomer = 102
/**
 * Without `as const` this would widen to `string[]` and lose its shape as a pair of label and
 * value.
 */
const smsCode = ['验证码', '1234'] as const

// Order matters within a row: the code is requested before `smsCode` is entered. Spreading
// '沪C12345' gives seven steps of one character each, from '沪' to '5'. The route tells rows apart,
// since `UserInfo/UpdateUserType` occurs in four of them. The name label holds two full-width
// spaces, which ordinary ones would not match.
testForms([
  [
    'pagesMember/index/login',
    'Login/UserLoginFromMobile',
    ['登录即代表同意', ['请输入手机号', '13900000101'], ['请输入密码', 'yz123456'], '立即登录'],
  ],
  [
    'pagesMember/index/bindmob',
    'Public/UserInfo/BindingPhone',
    [['请输入手机号', '13611112222'], '获取验证码', smsCode, ['推荐人', '13900000123'], '确定'],
    { as: newcomer, query: {} },
  ],
  [
    'pagesMember/member/fogetpass',
    'Public/UserInfo/ResetLoginPwd',
    [['请输入手机号码', '13900000101'], '获取验证码', smsCode, ['新的登录密码', 'neu-12345'], '确认'],
  ],
  [
    'pagesMember/member/setPwd',
    'UserInfo/UpdatePwdInfo',
    [['请输入原密码', 'yz123456'], ['请输入新密码', 'neu-12345'], ['再输入新密码', 'neu-12345'], '确认'],
  ],
  [
    'pagesMember/member/setPaypwd',
    'UserInfo/UpdatePwdInfo',
    ['原支付密码', payPassword, '新密码', payPassword, '确认密码', payPassword, '确认'],
  ],
  [
    'pagesMember/member/setMobile',
    'UserInfo/UpdateBindPhone',
    [['请输入手机号码', '13611115555'], '获取验证码', smsCode, '支付密码', payPassword, '确认'],
  ],
  [
    'pagesMember/member/certification',
    'UserInfo/AddIdentityInfo',
    [photo(), photo(), ['姓　　名', '王小满'], ['身份证号', '320211199003074525'], '我同意', '确认'],
    { as: newcomer },
  ],
  [
    'pagesMember/member/payName',
    'UserInfo/UpdateUserType',
    ['修改', ['请输入银行卡号', '6222021103012345678'], '确认'],
    { as: buyer, query: { n: 'bank' } },
  ],
  ['pagesMember/member/index', 'UserInfo/UpdateUserType', [region('所在城市')]],
  [
    'pagesMember/member/setTuijian',
    'UserInfo/UpdateAgentIdInfo',
    [['请输入推荐人', '13900000123'], '绑定'],
    { as: newcomer },
  ],
  [
    'pagesMember/address/index',
    'UserInfo/UpdateMemberAddress',
    [['请输入姓名', '李雷'], region('所在地区'), ['请输入详细地址', '文三路1号'], '保存'],
  ],
  [
    'pagesMovecode/addCar/addCar',
    'MoveCar/AddCar',
    [
      '新能源',
      ...'沪C12345',
      '确认',
      '请选择爱车类型',
      '卡车',
      ['车主姓名', '老王'],
      ['车主号码', '13800000000'],
      '生成挪车码',
    ],
  ],
  ['pagesMovecode/index/index', 'MoveCar/SendSmsInfo', ['短信通知', '发短信给车主']],
  [
    'pagesPetcode/addPet/addPet',
    'PetCode/AddPet',
    [
      ['宠物昵称', '团子'],
      '请选择宠物类型',
      '猫',
      ['宠物品种', '橘猫'],
      '请选择出生时间',
      '确定',
      '请选择到家时间',
      '确定',
      ['宠物主人', '林小柚'],
      ['联系电话', '13900000101'],
      address('请选择饲养地址'),
      '生成宠物码',
      '领取',
    ],
  ],
  [
    'pagesPetcode/reportloss/reportloss',
    'PetCode/AddlossPet',
    [
      '请选择丢失宠物名称',
      /豆豆/,
      '请选择丢失时间',
      '确定',
      address('请选择丢失地点'),
      photo(),
      ['是否悬赏:', 1],
      ['悬赏金额', '200'],
      '立即发布悬赏',
      '取消',
    ],
  ],
  ['pages/member/index', 'UserInfo/UpdateUserType', ['林小柚', ['昵称', '小柚'], '确认']],
  [
    'pages/cps/index',
    'UserInfo/UpdateUserType',
    ['设置店铺', photo('店铺头像'), ['店铺名称', '小柚的店'], '确认'],
  ],
  [
    'pagesNewDetail/index/index',
    'WeChatWeb/ParseWeChatArticle',
    ['发布文章', ['链接', 'https://mp.weixin.qq.com/s/abc'], '确定'],
  ],
])
