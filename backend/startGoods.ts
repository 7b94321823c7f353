// The goods that the shops sell at the start.
import { categoryWithin } from './categories'
import { timeText, type Db } from './db'
import { newGoods, type Goods, type GoodsChild } from './goodsRecords'
import { optionTexts, type SpecKind } from './goodsOptions'
import { picture } from './pictures'

/**
 * Whatever a row adds to or changes from the defaults in goodsOf. specs and delivery are no fields
 * of the goods: goodsOf takes them out and handles them apart. Use delivery for single shipping
 * values, because a child given here would replace the whole default child.
 */
type Extras = Partial<Goods> & { specs?: [SpecKind, SpecKind?]; delivery?: Partial<GoodsChild> }
/**
 * P, C and M become ProductPrice, CostPrice and MarketPrice. The compiler can't tell three numbers
 * apart, so a swapped pair goes unnoticed. The spaces in Title matter: the part after the last one
 * becomes the subtitle, and in the page content they turn into Chinese commas. The name also
 * selects the pictures and serves as short title and keyword.
 */
type Row = [category: string, name: string, Title: string, P: number, C: number, M: number, extras?: Extras]

/**
 * A spec kind is a label and one string with its options, separated by spaces. These three are
 * shared by several rows, so a change here reaches all of them.
 */
const sizes: SpecKind = ['尺码', 'S M L XL']
const shoes: SpecKind = ['尺码', '36 37 38 39 40']
/**
 * Overlaps with shoes only at size 40.
 */
const mensShoes: SpecKind = ['尺码', '40 41 42 43 44']
/**
 * Spread into a row's extras. Besides setting the field, it makes goodsOf use a DispatchPrice of 0
 * instead of 6.
 */
const free: Extras = { IsSendFree: 1 }

/** By upper category; what is left out is an ordinary goods of the default merchant. */
const shelves: Record<number, Row[]> = {
  119: [
    [
      '连衣裙',
      '碎花连衣裙',
      '法式碎花雪纺连衣裙 收腰显瘦中长款',
      129,
      79,
      199,
      { specs: [['颜色', '杏色 雾蓝 黑色'], sizes], IsNew: 1, GiveMiaoSha: 12 },
    ],
    ['衬衫', '泡泡袖衬衫', '方领泡泡袖棉麻衬衫 通勤百搭', 89, 55, 139, { specs: [sizes] }],
    [
      '牛仔裤',
      '直筒牛仔裤',
      '高腰直筒九分牛仔裤 弹力不紧绷',
      119,
      72,
      169,
      { specs: [['颜色', '浅蓝 深蓝'], sizes], IsHot: 1, Sales: 23860 },
    ],
    [
      '风衣',
      '双排扣风衣',
      '中长款双排扣风衣 防泼水面料',
      299,
      189,
      60,
      { IsJinPin: 1, JPLevel: 1, Sales: 486 },
    ],
  ],
  187: [
    [
      '单鞋',
      '方头单鞋',
      '软底方头粗跟单鞋 久站不累脚',
      139,
      86,
      199,
      { specs: [['颜色', '黑色 米白'], shoes], Unit: '双' },
    ],
    [
      '短靴',
      '加绒短靴',
      '真皮加绒切尔西短靴 防滑牛筋底',
      239,
      158,
      359,
      { specs: [shoes], Unit: '双', ...free },
    ],
  ],
  222: [
    [
      '衬衫',
      '免烫衬衫',
      '免烫抗皱商务长袖衬衫 纯棉',
      119,
      68,
      189,
      {
        specs: [
          ['颜色', '白色 浅蓝'],
          ['尺码', 'M L XL 2XL'],
        ],
      },
    ],
    [
      '夹克',
      '立领夹克',
      '春秋立领薄款夹克 男士休闲外套',
      199,
      126,
      299,
      { specs: [['尺码', 'M L XL 2XL']], IsRecommand: 1 },
    ],
    ['POLO衫', '丝光棉POLO衫', '丝光棉短袖POLO衫 凉感透气', 89, 49, 129, { FrozenFree: 20 }],
  ],
  276: [
    ['休闲鞋', '轻便休闲鞋', '网面透气轻便休闲鞋 减震回弹', 129, 78, 199, { specs: [mensShoes], Unit: '双' }],
    [
      '皮鞋',
      '商务皮鞋',
      '头层牛皮商务正装皮鞋 德比鞋',
      259,
      168,
      399,
      { specs: [mensShoes], Unit: '双', UserMaxBuy: 2 },
    ],
  ],
  603: [
    [
      '面膜',
      '玻尿酸面膜',
      '玻尿酸补水面膜 30片装 敏感肌可用',
      69,
      32,
      129,
      { IsHot: 1, Sales: 128600, Unit: '箱', GiveMiaoSha: 6.9 },
    ],
    [
      '口红',
      '丝绒口红',
      '丝绒哑光口红 显白不拔干',
      59,
      28,
      99,
      { specs: [['色号', '豆沙红 复古红 奶茶色 蜜桃色']], Unit: '个' },
    ],
    ['防晒', '清爽防晒霜', '清爽防晒霜 SPF50+ 不油腻不假白', 79, 45, 119, { IsNew: 1, Unit: '个', IsVip: 1 }],
  ],
  311: [
    [
      '睡衣',
      '纯棉睡衣',
      '纯棉长袖睡衣套装 宽松家居服',
      99,
      59,
      159,
      { specs: [['颜色', '粉色 灰色'], sizes], Unit: '套' },
    ],
    ['袜子', '中筒棉袜', '精梳棉中筒袜 10双装 防臭吸汗', 29.9, 15, 49, { Unit: '包', ...free, Sales: 56210 }],
  ],
  951: [
    [
      '收纳',
      '折叠收纳箱',
      '可折叠布艺收纳箱 66升大容量',
      39.9,
      22,
      69,
      { MaxBuy: 5, delivery: { DispatchType: 0, DispatchId: 1, Ednum: 2 } },
    ],
    [
      '餐具',
      '釉下彩餐具',
      '景德镇釉下彩餐具 16件套',
      168,
      99,
      268,
      { Unit: '套', IsAliGoods: true, OfferId: '648001230951' },
    ],
    [
      '雨伞',
      '自动晴雨伞',
      '全自动折叠晴雨伞 10骨加固防风',
      49,
      26,
      79,
      { specs: [['颜色', '墨绿 藏青 酒红']], GiveMiaoSha: 4.9 },
    ],
    [
      '清洁',
      '平板拖把',
      '免手洗平板拖把 一拖净 送4块布',
      59,
      36,
      99,
      { IsAliGoods: true, OfferId: '648001230952' },
    ],
  ],
  1087: [
    [
      '坚果',
      '每日坚果',
      '混合坚果30包礼盒 每日一包',
      88,
      56,
      138,
      { Unit: '箱', IsHot: 1, Sales: 45200, FrozenFree: 10 },
    ],
    ['糕点', '惠山油酥', '无锡老字号惠山油酥 独立小包装', 32, 20, 45, { MerchId: 25, Unit: '袋' }],
    [
      '礼盒',
      '酱排骨礼盒',
      '三凤桥风味酱排骨礼盒 真空即食',
      98,
      68,
      128,
      { MerchId: 25, Unit: '箱', delivery: { DispatchType: 0, DispatchId: 2 }, ProductWeight: 1200 },
    ],
    [
      '速食',
      '手工馄饨',
      '阿婆手工鲜肉馄饨 速冻60只',
      36,
      24,
      48,
      {
        MerchId: 25,
        Unit: '袋',
        MinBuy: 2,
        delivery: { DispatchType: 0, DispatchId: 2 },
        ProductWeight: 900,
      },
    ],
    ['茶叶', '明前毫茶', '明前无锡毫茶 一级绿茶100克', 128, 80, 198, { Unit: '包', IsSeven: 0 }],
    [
      '粮油',
      '五常大米',
      '五常稻花香大米 5公斤当季新米',
      69,
      48,
      99,
      { Unit: '袋', ProductWeight: 5000, delivery: { DispatchType: 0, DispatchId: 1 } },
    ],
  ],
  1181: [
    [
      '水果',
      '阳山水蜜桃',
      '阳山水蜜桃 12只礼盒 坏果包赔',
      118,
      78,
      168,
      { Unit: '箱', IsNew: 1, DeliveryDay: '24小时', ...free },
    ],
    [
      '蛋类',
      '散养土鸡蛋',
      '澄露农场散养土鸡蛋 30枚',
      45,
      29,
      60,
      { MerchId: 38615, Unit: '箱', ...free, Sales: 8999 },
    ],
    [
      '水产',
      '太湖三白',
      '太湖三白组合 白鱼白虾银鱼 冷链到家',
      158,
      108,
      218,
      { MerchId: 25, Unit: '箱', ...free },
    ],
    [
      '肉类',
      '认养山羊',
      '认养一只太湖山羊 养足后宰杀发货',
      1680,
      1180,
      0,
      { MerchId: 38615, Type: 5, RenDay: 180, Unit: '个', ...free },
    ],
  ],
  1502: [
    [
      '洗发',
      '生姜洗发水',
      '老姜王无硅油洗发水 控油蓬松500毫升',
      49.9,
      25,
      79,
      { IsRecommend: 1, Unit: '个' },
    ],
    [
      '纸品',
      '竹浆抽纸',
      '本色竹浆抽纸 24包整箱 不漂白',
      39.9,
      26,
      59,
      { Unit: '箱', Sales: 99800, UserMaxBuy: 10 },
    ],
    ['洗衣', '洗衣凝珠', '五合一洗衣凝珠 60颗 持久留香', 45, 24, 69, { IsNineStatrs: 1, Unit: '袋' }],
  ],
  652: [
    [
      '双肩包',
      '电脑双肩包',
      '防泼水电脑双肩包 15.6寸大容量',
      149,
      92,
      229,
      { specs: [['颜色', '黑色 灰色']] },
    ],
    [
      '拉杆箱',
      '静音拉杆箱',
      '铝框静音万向轮拉杆箱',
      268,
      178,
      399,
      { specs: [['尺寸', '20寸 24寸 28寸']], ...free, IsRecommand: 1 },
    ],
  ],
  378: [
    [
      '纸尿裤',
      '超薄纸尿裤',
      '云柔超薄纸尿裤 干爽透气',
      79,
      52,
      119,
      { specs: [['大小', 'M码 L码 XL码']], Unit: '包', MaxBuy: 6 },
    ],
    [
      '玩具',
      '木制积木',
      '榉木大颗粒积木 100块 收纳桶装',
      89,
      49,
      139,
      { Unit: '套', IsAliGoods: true, OfferId: '648001230378' },
    ],
  ],
  458: [
    [
      '手机',
      '柚见手机',
      '柚见手机 6.7寸护眼屏 5000毫安大电池',
      1599,
      1299,
      1999,
      {
        specs: [
          ['颜色', '曜石黑 湖水蓝'],
          ['版本', '128G 256G'],
        ],
        Unit: '台',
        UserMaxBuy: 1,
        ...free,
      },
    ],
    ['充电器', '快充充电器', '65W氮化镓快充充电器 三口同充', 99, 58, 159, { Unit: '个', GiveMiaoSha: 9.9 }],
  ],
  482: [
    [
      '耳机',
      '降噪耳机',
      '主动降噪蓝牙耳机 36小时续航',
      199,
      118,
      329,
      { specs: [['颜色', '白色 黑色']], IsHot: 1, Sales: 31700 },
    ],
    ['智能手环', '智能手环', '心率血氧智能手环 两周续航', 139, 86, 199, { ism: 1, GiveFrozen: 139 }],
  ],
  543: [
    [
      '厨房电器',
      '可视空气炸锅',
      '可视空气炸锅 5升不用翻面',
      269,
      176,
      399,
      { Unit: '台', ...free, IsRecommend: 1 },
    ],
    [
      '生活电器',
      '无线吸尘器',
      '手持无线吸尘器 大吸力除螨',
      399,
      268,
      599,
      { Unit: '台', ism: 1, GiveFrozen: 399 },
    ],
    ['个护电器', '负离子吹风机', '负离子高速吹风机 速干护发', 189, 112, 299, { Unit: '台', Total: 0 }],
  ],
  697: [
    ['瑜伽', '加宽瑜伽垫', '天然橡胶加宽瑜伽垫 防滑耐磨', 129, 76, 199, { specs: [['颜色', '浅紫 墨绿']] }],
    ['球类', '耐打羽毛球', '鹅毛耐打羽毛球 12只装', 79, 48, 109, { Unit: '套' }],
  ],
  743: [
    [
      '帐篷',
      '速开帐篷',
      '免搭建速开帐篷 3至4人防雨',
      238,
      149,
      369,
      { ...free, IsAliGoods: true, OfferId: '648001230743' },
    ],
    ['水壶', '保温水壶', '316不锈钢保温水壶 1.2升', 89, 52, 139, { specs: [['颜色', '军绿 银色']] }],
  ],
  791: [
    [
      '灯具',
      '护眼台灯',
      '全光谱护眼台灯 无极调光',
      169,
      102,
      259,
      { Unit: '台', delivery: { DispatchType: 0, DispatchId: 1, Edmoney: 150 } },
    ],
  ],
  879: [
    [
      '四件套',
      '长绒棉四件套',
      '60支长绒棉四件套 亲肤裸睡',
      329,
      219,
      80,
      {
        specs: [
          ['颜色', '雾霾蓝 燕麦色'],
          ['尺寸', '1.5米 1.8米'],
        ],
        Unit: '套',
        IsJinPin: 1,
        JPLevel: 2,
      },
    ],
    [
      '枕头',
      '乳胶枕',
      '天然乳胶枕 护颈透气',
      99,
      58,
      169,
      { Unit: '个', delivery: { DispatchType: 0, DispatchId: 1 } },
    ],
  ],
  999: [
    ['鲜花', '每周鲜花', '云南直发混合鲜花 每周一束', 39.9, 25, 59, { ...free, IsSeven: 0, CannotRefund: 1 }],
    ['宠物粮', '全价猫粮', '冻干双拼全价猫粮 2公斤', 89, 55, 139, { Unit: '袋', ProductWeight: 2000 }],
  ],
  1246: [['车载电器', '车载充气泵', '便携车载充气泵 预设胎压自动停', 129, 78, 199, { Unit: '台' }]],
  1412: [['童书', '中国神话绘本', '中国神话故事绘本 全10册', 68, 39, 128, { Unit: '套', Invoice: 1 }]],
  1569: [['', '云杉尤克里里', '23寸云杉单板尤克里里 新手入门', 199, 199, 0, { Unit: '个' }]],
  1039: [['首饰', '淡水珍珠项链', '淡水珍珠项链 近圆强光 送礼盒', 168, 98, 298, { GiveMiaoSha: 16.8 }]],
}

/**
 * The common part of the packages that carry a JoinLevel and of the two upgrade packages among the
 * fixed goods. Rows spread it first, so that a key they write after it wins. IsSendFree in it also
 * brings DispatchPrice down to 0.
 */
const scheme: Extras = { IsJoin: 1, IsSendFree: 1, Unit: '套', IsSeven: 0, CannotRefund: 1 }

/** Packages and zones of the shops, filed under a category of the home tab where they show up there too. */
const packages: [Pcate: number, ...Row][] = [
  [
    1502,
    '洗衣',
    '绿色洗护套餐',
    '绿色洗护套餐 全家一年用量 开通柚商代理',
    1980,
    980,
    0,
    { ...scheme, JoinLevel: 1 },
  ],
  [1087, '礼盒', '团长礼盒', '甄选食品大礼包 开通柚商团长', 9800, 4900, 0, { ...scheme, JoinLevel: 2 }],
  [603, '精华', '焕颜精华套餐', '焕颜精华护肤套餐 柚商团长复购', 3980, 1990, 0, { ...scheme, JoinLevel: 3 }],
  [
    1502,
    '沐浴',
    '湖畔绿色套餐',
    '湖畔绿色生活套餐 开通柚商代理',
    1980,
    980,
    0,
    { ...scheme, JoinLevel: 1, MerchId: 900 },
  ],
  [
    1087,
    '饮品',
    '湖畔团长套餐',
    '湖畔酒水团长套餐 开通柚商团长',
    9800,
    4900,
    0,
    { ...scheme, JoinLevel: 2, MerchId: 900 },
  ],
  [
    1087,
    '粮油',
    '采购装山茶油',
    '山茶油整箱采购 6瓶 代理专享',
    468,
    328,
    0,
    { IsJoinFl: 1, FLLevel: 1, Unit: '箱' },
  ],
  [
    951,
    '清洁',
    '采购装抹布',
    '加厚百洁布整箱采购 200片',
    199,
    139,
    0,
    { IsJoinFl: 1, FLLevel: 2, Unit: '箱' },
  ],
  [
    1087,
    '饮品',
    '澄露山泉水',
    '澄露之水 袋装山泉水 10升',
    38,
    24,
    0,
    { Type: 6, MerchId: 38615, Unit: '袋' },
  ],
  [603, '香水', '进口香水', '法国进口香水 木质调50毫升', 399, 269, 569, { Type: 1, Unit: '个' }],
  [603, '粉底', '直邮粉底液', '保税直邮粉底液 持妆控油', 219, 149, 299, { Type: 2, Unit: '个' }],
  [
    458,
    '手机壳',
    '亲肤手机壳',
    '液态硅胶亲肤手机壳 全包防摔',
    19.9,
    8,
    39,
    { IsJoinZero: 1, IsVip: 1, IsNodisCount: 1 },
  ],
]

/** Goods that other pages open by their fixed ids; no list shows them. */
const fixed: [Id: number, ...Row][] = [
  [47, '便民贴', '挪车码贴', '挪车码贴 扫码联系车主 保护手机号', 9.9, 5, 0, { MerchId: 1, ...free }],
  [48, '便民贴', 'WiFi码贴', 'WiFi码贴 扫码连网 店铺必备', 9.9, 5, 0, { MerchId: 1, ...free }],
  [
    54,
    '蛋类',
    '认养母鸡套餐',
    '认养一只母鸡 全年365枚鸡蛋 成为农场主',
    998,
    698,
    0,
    { MerchId: 38615, Type: 5, RenDay: 30, ...free },
  ],
  [55, '便民贴', '宠物码牌', '宠物防丢码牌 不锈钢激光刻码', 19.9, 10, 0, { MerchId: 1, ...free }],
  [
    60,
    '蛋类',
    '农场鸡蛋',
    '农场鸡蛋发货 每箱30枚',
    0,
    0,
    0,
    { MerchId: 38615, Unit: '箱', ProductWeight: 1800, delivery: { DispatchType: 0, DispatchId: 3 } },
  ],
  [1633, '', '商家升级套餐', '商家升级套餐 开通正式商家权益', 499, 299, 0, { ...scheme, MerchId: 1 }],
  [507968, '', '商家升级礼包', '商家升级礼包 开通正式商家权益', 499, 299, 0, { ...scheme, MerchId: 1 }],
]

/** What a merchant finds in the other tabs of the goods management. */
const putAway: [Pcate: number, ...Row][] = [
  [119, '卫衣', '去年款卫衣', '去年款连帽卫衣 断码清仓', 59, 35, 129, { Status: 0 }],
  [951, '收纳', '旧款鞋架', '旧款简易鞋架 已停产', 29, 18, 49, { Status: 4 }],
  [482, '音箱', '蓝牙音箱', '户外防水蓝牙音箱 新品待上架', 129, 79, 199, { IsChecked: 0 }],
]

/**
 * Rows are numbered upwards from here by position. The fixed goods bring their own Ids, and these
 * must not meet: a 633rd row would get 1633, which one of the fixed goods has.
 */
const firstId = 1001
/**
 * In milliseconds, the unit that db.now() is counted in here.
 */
const hour = 3_600_000

/**
 * Replaces the goods and the freight templates of the database as a whole, so anything that was in
 * these two lists before is gone. Prices, sales, stock and Ids come out the same at each run; only
 * the creation times move with the clock.
 */
export function startGoods(db: Db) {
  // Integer keys of an object are listed in ascending order, not as written: category 311 comes
  // before 603 although it stands after it above. So 119 gets Ids 1001 to 1004, 187 gets 1005 and
  // 1006, and so on, followed by the packages and then putAway. A new row shifts the Id and the
  // age of the rows behind it, so add with care where an Id is used elsewhere.
  const rows = [
    ...Object.entries(shelves).flatMap(([Pcate, shelf]) =>
      shelf.map((row) => [Number(Pcate), ...row] as const),
    ),
    ...packages,
    ...putAway,
  ]
  // Read once, so that all ages are counted from the same moment.
  const start = db.now()
  // The newest stand mixed, not category by category.
  const age = (index: number) => timeText(start - (((index * 29) % rows.length) + 2) * 5 * hour)
  // The ages are steps of five hours, scattered by the factor 29. With the 71 rows here, index 0
  // is 2 steps or 10 hours old, index 1 is 31 steps or 155 hours, index 2 is 60 steps or 300
  // hours. As 29 and 71 have no common factor, no two rows share an age, and the oldest is 72
  // steps or 15 days. A row count that is a multiple of 29 would give many rows the same time.
  db.goods = rows.map(([Pcate, ...row], index) => goodsOf(firstId + index, Pcate, row, age(index)))
  // Must follow the assignment above, which would otherwise throw these goods away. They have
  // upper category 0 and are 200 days old, which puts them behind all the numbered rows by age.
  for (const [Id, ...row] of fixed) db.goods.push(goodsOf(Id, 0, row, timeText(start - 200 * 24 * hour)))
  // Called anew for each database, so that no two of them share the template objects.
  db.freightTemplates = freightTemplates()
}

/**
 * Returns JSON text, not an array: the pictures of views 1 to 3 of one name. In Content this text
 * is placed inside another JSON text, so a reader has to parse twice to reach the pictures.
 */
const views = (name: string, kind: 'goods' | 'banner') =>
  JSON.stringify([1, 2, 3].map((view) => picture(kind, name, view)))

/**
 * Turns one row into a full goods: defaults first, then the row's extras over them, then the
 * option texts if it has specs. Nothing is random; the made-up numbers come from the Id.
 */
function goodsOf(Id: number, Pcate: number, row: Row, CreateTime: string): Goods {
  // The default {} lets a row end after its prices. What remains in extras once specs and delivery
  // are taken out holds goods fields only and can be spread as it is.
  const [category, name, Title, ProductPrice, CostPrice, MarketPrice, { specs, delivery, ...extras } = {}] =
    row
  // Sales fall between 0 and 3999 and Total between 80 and 479. Id 1009 gets 37333 % 4000 = 1333
  // sales and 80 + 13117 % 400 = 397 in stock. extras come last, so a row can replace any of this,
  // even with 0, as the hair dryer does with its Total. ProductWeight is in grams: the 5 kg bag of
  // rice has 5000. In child, delivery likewise follows the default DispatchPrice and can override
  // it.
  const goods = newGoods({
    Id,
    MerchId: 3,
    Title,
    SubTitle: `<p><b>${name}</b>，${Title.split(' ').at(-1)}。</p>`,
    ShortTitle: name,
    KeyWords: `${category},${name}`,
    Thumb: picture('goods', name),
    Thumburls: views(name, 'goods'),
    Content: JSON.stringify({ content: views(name, 'banner'), title: Title.replaceAll(' ', '，') }),
    ProductPrice,
    CostPrice,
    MarketPrice,
    Sales: (Id * 37) % 4000,
    Total: 80 + ((Id * 13) % 400),
    ProductWeight: 500,
    ShopParam: JSON.stringify([
      { title: '产地', value: '江苏无锡' },
      { title: '品名', value: name },
    ]),
    Pcate,
    Ccate: categoryWithin(Pcate, category),
    CreateTime,
    child: { DispatchPrice: extras.IsSendFree ? 0 : 6, ...delivery },
    ...extras,
  })
  // Needs a second step because optionTexts takes the finished goods as its input. Its result is
  // written over the same object, so it wins over both the defaults and the extras.
  return specs ? Object.assign(goods, optionTexts(goods, specs)) : goods
}

/**
 * Province names joined by commas without spaces, shared by all three templates. Keep the full
 * official names, in the same form as the other list.
 */
const near = '江苏省,浙江省,上海市,安徽省'
/**
 * Only template 1 has its own rate for these regions. The other two list just the near provinces
 * and the whole country.
 */
const far = '新疆维吾尔自治区,西藏自治区,内蒙古自治区,青海省,宁夏回族自治区,海南省'

/**
 * Rows point to these templates by DispatchId in their delivery, and a template's MerchId matches
 * the merchant of the goods that use it: 1 for merchant 3, 2 for 25 and 3 for 38615. Keep both in
 * step when a row changes its merchant. Template 2 counts by kilogram, and the rows that use it
 * state their ProductWeight instead of relying on the default of 500. In each template the entry
 * for the whole country stands last, after the more specific areas.
 */
const freightTemplates = (): Db['freightTemplates'] => [
  {
    ...{ Id: 1, MerchId: 3, DispatchName: '标准快递', unit: 'piece' },
    Areas: [
      { cityName: near, firstMoney: 6, addMoney: 1 },
      { cityName: far, firstMoney: 20, addMoney: 10 },
      { cityName: '全国', firstMoney: 10, addMoney: 2 },
    ],
  },
  {
    ...{ Id: 2, MerchId: 25, DispatchName: '冷链快递', unit: 'kilogram' },
    Areas: [
      { cityName: near, firstMoney: 12, addMoney: 4 },
      { cityName: '全国', firstMoney: 25, addMoney: 8 },
    ],
  },
  {
    ...{ Id: 3, MerchId: 38615, DispatchName: '鸡蛋专送', unit: 'piece' },
    Areas: [
      { cityName: near, firstMoney: 8, addMoney: 3 },
      { cityName: '全国', firstMoney: 15, addMoney: 6 },
    ],
  },
]
