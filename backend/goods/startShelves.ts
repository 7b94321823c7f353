// The start data of the goods, one per line:
// category | short name | title | price, cost and market price, unit, free shipping | specs
import { DispatchKind, GoodsKind, GoodsStatus } from '@/api/goods'
import { platformId } from '@/api/knownMerchants'
import type { Goods, GoodsChild } from './goodsRecords'

/** The goods of the home tab, then packages and special goods, then those that are off sale. */
export const shelves = `
119 连衣裙 | 碎花连衣裙 | 法式碎花雪纺连衣裙 收腰显瘦中长款 | 129 79 199 件 | 颜色:杏色/雾蓝/黑色 尺码:S/M/L/XL
119 衬衫 | 泡泡袖衬衫 | 方领泡泡袖棉麻衬衫 通勤百搭 | 89 55 139 件 | 尺码:S/M/L/XL
119 牛仔裤 | 直筒牛仔裤 | 高腰直筒九分牛仔裤 弹力不紧绷 | 119 72 169 件 | 颜色:浅蓝/深蓝 尺码:S/M/L/XL
119 风衣 | 双排扣风衣 | 中长款双排扣风衣 防泼水面料 | 299 189 60 件
187 单鞋 | 方头单鞋 | 软底方头粗跟单鞋 久站不累脚 | 139 86 199 双 | 颜色:黑色/米白 尺码:36/37/38/39/40
187 短靴 | 加绒短靴 | 真皮加绒切尔西短靴 防滑牛筋底 | 239 158 359 双 包邮 | 尺码:36/37/38/39/40
222 衬衫 | 免烫衬衫 | 免烫抗皱商务长袖衬衫 纯棉 | 119 68 189 件 | 颜色:白色/浅蓝 尺码:M/L/XL/2XL
222 夹克 | 立领夹克 | 春秋立领薄款夹克 男士休闲外套 | 199 126 299 件 | 尺码:M/L/XL/2XL
222 POLO衫 | 丝光棉POLO衫 | 丝光棉短袖POLO衫 凉感透气 | 89 49 129 件
276 休闲鞋 | 轻便休闲鞋 | 网面透气轻便休闲鞋 减震回弹 | 129 78 199 双 | 尺码:40/41/42/43/44
276 皮鞋 | 商务皮鞋 | 头层牛皮商务正装皮鞋 德比鞋 | 259 168 399 双 | 尺码:40/41/42/43/44
603 面膜 | 玻尿酸面膜 | 玻尿酸补水面膜 30片装 敏感肌可用 | 69 32 129 箱
603 口红 | 丝绒口红 | 丝绒哑光口红 显白不拔干 | 59 28 99 个 | 色号:豆沙红/复古红/奶茶色/蜜桃色
603 防晒 | 清爽防晒霜 | 清爽防晒霜 SPF50+ 不油腻不假白 | 79 45 119 个
311 睡衣 | 纯棉睡衣 | 纯棉长袖睡衣套装 宽松家居服 | 99 59 159 套 | 颜色:粉色/灰色 尺码:S/M/L/XL
311 袜子 | 中筒棉袜 | 精梳棉中筒袜 10双装 防臭吸汗 | 29.9 15 49 包 包邮
951 收纳 | 折叠收纳箱 | 可折叠布艺收纳箱 66升大容量 | 39.9 22 69 个
951 餐具 | 釉下彩餐具 | 手绘釉下彩餐具 16件套 | 168 99 268 套
951 雨伞 | 自动晴雨伞 | 全自动折叠晴雨伞 10骨加固防风 | 49 26 79 件 | 颜色:墨绿/藏青/酒红
951 清洁 | 平板拖把 | 免手洗平板拖把 一拖净 送4块布 | 59 36 99 件
1087 坚果 | 每日坚果 | 混合坚果30包礼盒 每日一包 | 88 56 138 箱
1087 糕点 | 惠山油酥 | 无锡老味道惠山油酥 独立小包装 | 32 20 45 袋
1087 礼盒 | 酱排骨礼盒 | 老街风味酱排骨礼盒 真空即食 | 98 68 128 箱
1087 速食 | 手工馄饨 | 阿婆手工鲜肉馄饨 速冻60只 | 36 24 48 袋
1087 茶叶 | 明前毫茶 | 明前无锡毫茶 一级绿茶100克 | 128 80 198 包
1087 粮油 | 五常大米 | 五常稻花香大米 5公斤当季新米 | 69 48 99 袋
1181 水果 | 阳山水蜜桃 | 阳山水蜜桃 12只礼盒 坏果包赔 | 118 78 168 箱 包邮
1181 蛋类 | 散养土鸡蛋 | 澄露农场散养土鸡蛋 30枚 | 45 29 60 箱 包邮
1181 水产 | 太湖三白 | 太湖三白组合 白鱼白虾银鱼 冷链到家 | 158 108 218 箱 包邮
1181 肉类 | 认养山羊 | 认养一只太湖山羊 养足后宰杀发货 | 1680 1180 0 个 包邮
1502 洗发 | 生姜洗发水 | 生姜无硅油洗发水 控油蓬松500毫升 | 49.9 25 79 个
1502 纸品 | 竹浆抽纸 | 本色竹浆抽纸 24包整箱 不漂白 | 39.9 26 59 箱
1502 洗衣 | 洗衣凝珠 | 五合一洗衣凝珠 60颗 持久留香 | 45 24 69 袋
652 双肩包 | 电脑双肩包 | 防泼水电脑双肩包 15.6寸大容量 | 149 92 229 件 | 颜色:黑色/灰色
652 拉杆箱 | 静音拉杆箱 | 铝框静音万向轮拉杆箱 | 268 178 399 件 包邮 | 尺寸:20寸/24寸/28寸
378 纸尿裤 | 超薄纸尿裤 | 云柔超薄纸尿裤 干爽透气 | 79 52 119 包 | 大小:M码/L码/XL码
378 玩具 | 木制积木 | 榉木大颗粒积木 100块 收纳桶装 | 89 49 139 套
458 手机 | 柚见手机 | 柚见手机 6.7寸护眼屏 5000毫安大电池 | 1599 1299 1999 台 包邮 | 颜色:曜石黑/湖水蓝 版本:128G/256G
458 充电器 | 快充充电器 | 65W氮化镓快充充电器 三口同充 | 99 58 159 个
482 耳机 | 降噪耳机 | 主动降噪蓝牙耳机 36小时续航 | 199 118 329 件 | 颜色:白色/黑色
482 智能手环 | 智能手环 | 心率血氧智能手环 两周续航 | 139 86 199 件
543 厨房电器 | 可视空气炸锅 | 可视空气炸锅 5升不用翻面 | 269 176 399 台 包邮
543 生活电器 | 无线吸尘器 | 手持无线吸尘器 大吸力除螨 | 399 268 599 台
543 个护电器 | 负离子吹风机 | 负离子高速吹风机 速干护发 | 189 112 299 台
697 瑜伽 | 加宽瑜伽垫 | 天然橡胶加宽瑜伽垫 防滑耐磨 | 129 76 199 件 | 颜色:浅紫/墨绿
697 球类 | 耐打羽毛球 | 鹅毛耐打羽毛球 12只装 | 79 48 109 套
743 帐篷 | 速开帐篷 | 免搭建速开帐篷 3至4人防雨 | 238 149 369 件 包邮
743 水壶 | 保温水壶 | 316不锈钢保温水壶 1.2升 | 89 52 139 件 | 颜色:军绿/银色
791 灯具 | 护眼台灯 | 全光谱护眼台灯 无极调光 | 169 102 259 台
879 四件套 | 长绒棉四件套 | 60支长绒棉四件套 亲肤裸睡 | 329 219 80 套 | 颜色:雾霾蓝/燕麦色 尺寸:1.5米/1.8米
879 枕头 | 乳胶枕 | 天然乳胶枕 护颈透气 | 99 58 169 个
999 鲜花 | 每周鲜花 | 云南直发混合鲜花 每周一束 | 39.9 25 59 件 包邮
999 宠物粮 | 全价猫粮 | 冻干双拼全价猫粮 2公斤 | 89 55 139 袋
1246 车载电器 | 车载充气泵 | 便携车载充气泵 预设胎压自动停 | 129 78 199 台
1412 童书 | 中国神话绘本 | 中国神话故事绘本 全10册 | 68 39 128 套
1569 | 云杉尤克里里 | 23寸云杉单板尤克里里 新手入门 | 199 199 0 个
1039 首饰 | 淡水珍珠项链 | 淡水珍珠项链 近圆强光 送礼盒 | 168 98 298 件

1502 洗衣 | 绿色洗护套餐 | 绿色洗护套餐 全家一年用量 开通柚商代理 | 199 98 0 套 包邮
1087 礼盒 | 团长礼盒 | 甄选食品大礼包 开通柚商团长 | 9800 4900 0 套 包邮
603 精华 | 焕颜精华套餐 | 焕颜精华护肤套餐 柚商团长复购 | 3980 1990 0 套 包邮
1502 沐浴 | 湖畔绿色套餐 | 湖畔绿色生活套餐 开通柚商代理 | 199 98 0 套 包邮
1087 饮品 | 湖畔团长套餐 | 湖畔酒水团长套餐 开通柚商团长 | 9800 4900 0 套 包邮
1087 粮油 | 采购装山茶油 | 山茶油整箱采购 6瓶 代理专享 | 468 328 0 箱
951 清洁 | 采购装抹布 | 加厚百洁布整箱采购 200片 | 199 139 0 箱
1087 饮品 | 澄露山泉水 | 澄露之水 袋装山泉水 10升 | 38 24 0 袋
603 香水 | 进口香水 | 法国进口香水 木质调50毫升 | 399 269 569 个
603 粉底 | 直邮粉底液 | 保税直邮粉底液 持妆控油 | 219 149 299 个
458 手机壳 | 亲肤手机壳 | 液态硅胶亲肤手机壳 全包防摔 | 19.9 8 39 件

119 卫衣 | 去年款卫衣 | 去年款连帽卫衣 断码清仓 | 59 35 129 件
951 收纳 | 旧款鞋架 | 旧款简易鞋架 已停产 | 29 18 49 件
482 音箱 | 蓝牙音箱 | 户外防水蓝牙音箱 新品待上架 | 129 79 199 件`

/** Goods that pages open by a fixed id; no list shows them. */
export const fixedGoods = `
47 | 挪车码贴 | 挪车码贴 扫码联系车主 保护手机号 | 9.9 5 0 件 包邮
48 | WiFi码贴 | WiFi码贴 扫码连网 店铺必备 | 9.9 5 0 件 包邮
54 | 认养母鸡套餐 | 认养一只母鸡 全年365枚鸡蛋 成为农场主 | 999 698 0 件 包邮
55 | 宠物码牌 | 宠物防丢码牌 不锈钢激光刻码 | 19.9 10 0 件 包邮
60 | 农场鸡蛋 | 农场鸡蛋发货 每箱30枚 | 0 0 0 箱
1633 | 商家升级套餐 | 商家升级套餐 开通正式商家权益 | 499 299 0 套 包邮
507968 | 商家升级礼包 | 商家升级礼包 开通正式商家权益 | 499 299 0 套 包邮`

/**
 * With the `m` flag, `^` matches at the start of every line, so only the leading number of a row
 * is taken, not the prices or the digits in a title. The list begins with 47, 48, 54 and grows by
 * itself when a row is added. The number must stand at the very start of its line: after a leading
 * space it would be missed here, and `goodsIn` would read an empty id, which becomes 0.
 */
export const fixedIds = Array.from(fixedGoods.matchAll(/^\d+/gm), ([Id]) => Number(Id))

/**
 * Both fields are needed, because `newGoods` starts from the opposite values, `IsSeven` 1 and
 * `CannotRefund` 0. Goods that set `IsSeven` alone, such as 明前毫茶, therefore keep `CannotRefund` at
 * 0. One entry uses this object directly and others spread it; `goodsIn` copies the fields into a
 * new record, so changing a record does not reach back into this constant.
 */
const noReturns = { IsSeven: 0, CannotRefund: 1 }
/**
 * `IsJoin` is what marks a package: the package searches select by it, and `isSubsidised` turns
 * false. The level is added per entry, so 团长礼盒 ends up with `IsJoin` 1, `JoinLevel` 2, `IsSeven` 0
 * and `CannotRefund` 1. The two merchant upgrades give no level and keep the default of 0.
 */
const scheme = { IsJoin: 1, ...noReturns }
/**
 * The id has to come with the type, since the default type is `fixed`. The result goes into
 * `delivery`, where further fields can join it: 折叠收纳箱 gets template 1 and `Ednum` 2. `goodsIn`
 * still fills in `DispatchPrice`, here 6 as the row has no free shipping, so the record holds a
 * fixed price beside its template. Nothing checks the id, which must be one of those in
 * `freightTemplates`.
 */
const template = (DispatchId: number) => ({ DispatchType: DispatchKind.template, DispatchId })
/**
 * These merchant ids are repeated in `freightTemplates`, where template 2 belongs to the first and
 * template 3 to the second, so a change here needs the same change there. Entries without
 * `MerchId` stay with the default merchant that `goodsIn` sets. The keys below must equal the
 * short name in the second column exactly: a key that matches no row has no effect and raises no
 * error, and its goods stays an ordinary one. A field given here also beats the value from the
 * row.
 */
const [food, farm] = [25, 38615]

/** Overrides by short name; the others are ordinary goods of the default merchant. */
export const specials: Record<string, Partial<Goods> & { delivery?: Partial<GoodsChild> }> = {
  碎花连衣裙: { IsNew: 1, GiveMiaoSha: 12 },
  直筒牛仔裤: { IsHot: 1, Sales: 23_860 },
  双排扣风衣: { IsJinPin: 1, JPLevel: 1 },
  立领夹克: { IsRecommand: 1 },
  丝光棉POLO衫: { FrozenFree: 20 },
  商务皮鞋: { UserMaxBuy: 2 },
  玻尿酸面膜: { IsHot: 1, Sales: 128_600, GiveMiaoSha: 6.9 },
  清爽防晒霜: { IsNew: 1, IsVip: 1 },
  中筒棉袜: { Sales: 56_210 },
  折叠收纳箱: { MaxBuy: 5, delivery: { ...template(1), Ednum: 2 } },
  釉下彩餐具: { IsAliGoods: true, OfferId: '648001230951' },
  自动晴雨伞: { GiveMiaoSha: 4.9 },
  平板拖把: { IsAliGoods: true, OfferId: '648001230952' },
  每日坚果: { IsHot: 1, Sales: 45_200, FrozenFree: 10, Video: '/static/local/nuts.webm' },
  惠山油酥: { MerchId: food, IsHot: 1, Sales: 18_700 },
  酱排骨礼盒: { MerchId: food, ProductWeight: 1200, delivery: template(2) },
  手工馄饨: { MerchId: food, MinBuy: 2, ProductWeight: 900, delivery: template(2) },
  明前毫茶: { IsSeven: 0 },
  五常大米: { ProductWeight: 5000, delivery: template(1) },
  阳山水蜜桃: { IsNew: 1, DeliveryDay: '24小时' },
  散养土鸡蛋: { MerchId: farm, Sales: 8999 },
  太湖三白: { MerchId: food },
  认养山羊: { MerchId: farm, Type: GoodsKind.livestock, RenDay: 180, ...noReturns },
  生姜洗发水: { IsRecommend: 1 },
  竹浆抽纸: { IsHot: 1, Sales: 99_800, UserMaxBuy: 10 },
  洗衣凝珠: { IsNineStatrs: 1 },
  静音拉杆箱: { IsRecommand: 1 },
  超薄纸尿裤: { MaxBuy: 6 },
  木制积木: { IsAliGoods: true, OfferId: '648001230378' },
  柚见手机: { UserMaxBuy: 1 },
  快充充电器: { GiveMiaoSha: 9.9 },
  降噪耳机: { IsHot: 1, Sales: 31_700 },
  智能手环: { ism: 1, GiveFrozen: 139 },
  可视空气炸锅: { IsRecommend: 1 },
  无线吸尘器: { ism: 1, GiveFrozen: 399 },
  负离子吹风机: { Total: 0 },
  速开帐篷: { IsAliGoods: true, OfferId: '648001230743' },
  护眼台灯: { delivery: { ...template(1), Edmoney: 150 } },
  长绒棉四件套: { IsJinPin: 1, JPLevel: 2 },
  乳胶枕: { delivery: template(1) },
  每周鲜花: noReturns,
  全价猫粮: { ProductWeight: 2000 },
  中国神话绘本: { Invoice: 1 },
  淡水珍珠项链: { GiveMiaoSha: 16.8 },

  绿色洗护套餐: { ...scheme, JoinLevel: 1 },
  团长礼盒: { ...scheme, JoinLevel: 2 },
  焕颜精华套餐: { ...scheme, JoinLevel: 3 },
  湖畔绿色套餐: { ...scheme, JoinLevel: 1, MerchId: 900 },
  湖畔团长套餐: { ...scheme, JoinLevel: 2, MerchId: 900 },
  采购装山茶油: { IsJoinFl: 1, FLLevel: 1 },
  采购装抹布: { IsJoinFl: 1, FLLevel: 2 },
  澄露山泉水: { MerchId: farm, Type: GoodsKind.water },
  进口香水: { Type: GoodsKind.imported },
  直邮粉底液: { Type: GoodsKind.directMail },
  亲肤手机壳: { IsJoinZero: 1, IsVip: 1, IsNodisCount: 1 },

  去年款卫衣: { Status: GoodsStatus.offSale },
  旧款鞋架: { Status: GoodsStatus.inBin },
  蓝牙音箱: { IsChecked: 0 },

  挪车码贴: { MerchId: platformId },
  WiFi码贴: { MerchId: platformId },
  宠物码牌: { MerchId: platformId },
  认养母鸡套餐: { MerchId: farm, Type: GoodsKind.livestock, RenDay: 30, ...noReturns },
  农场鸡蛋: { MerchId: farm, ProductWeight: 1800, delivery: template(3) },
  商家升级套餐: { ...scheme, MerchId: platformId },
  商家升级礼包: { ...scheme, MerchId: platformId },
}
