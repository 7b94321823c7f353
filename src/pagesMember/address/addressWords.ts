// The words by which a pasted address is taken apart.

/** The family names that begin a Chinese name. */
export const familyName =
  '(?:欧阳|司马|上官|诸葛|东方|皇甫|尉迟|公孙|慕容|令狐|司徒|夏侯|长孙|宇文|独孤|端木|轩辕|南宫|百里|呼延|闻人|澹台|太史|钟离|申屠|赫连|拓跋|纳兰|司空|第五|[楼赵钱孙李周吴郑王冯陈褚卫蒋沈韩杨朱秦尤许何吕施张孔曹严华金魏陶姜戚谢邹喻柏窦章云苏潘葛奚范彭郎鲁韦昌马苗凤花方俞任袁柳酆鲍史唐费廉岑薛雷贺倪汤滕殷罗毕郝邬安常乐于时傅皮卞齐康伍余元卜顾孟平黄和穆萧尹姚邵湛汪祁毛禹狄米贝明臧计伏成戴谈宋茅庞熊纪舒屈项祝董梁杜阮蓝闵席季麻强贾路娄危江童颜郭梅盛林刁钟徐邱骆高夏蔡田樊胡凌霍虞万支柯昝管卢莫房裘缪干解应宗丁宣贲邓郁单杭洪包诸左石崔吉钮龚程嵇邢裴陆荣翁荀羊於惠甄曲封芮羿储靳汲邴糜松井段富巫乌焦巴牧隗山谷车侯宓蓬全郗班仰秋仲伊宫宁仇栾暴甘厉戎祖武符刘景詹束龙叶幸司韶郜黎蓟薄印宿白怀蒲邰从鄂索咸籍赖卓蔺屠蒙池乔阴胥能苍双闻莘党翟谭贡劳逄姬申扶堵冉宰郦雍璩桑桂濮牛寿通边扈燕冀郏浦尚农温别庄晏柴瞿阎充慕连茹习宦艾鱼容向古易慎戈廖庾终暨居衡步都耿满弘匡国文寇广禄阙东殴殳沃利蔚越夔隆师巩厍聂晁勾敖融冷訾辛阚那简饶空曾毋沙乜养鞠须丰巢关蒯相查后荆红游竺权逯盖益桓公肖闫仝佟冼覃麦缑笪禤邸牟亓佘苟操揭由税付代涂岳兰刑原尧辜苑展芦禚仉郄郇郤战尉呼官楚仵商哈区朴隋帅粟占练亢靖晋鹿励忻蹇迟初矫鄢苌翦邝])'

/** What other apps write before each part. Within a word it is no label: "电话大楼" is a house. */
const person = '(?:收货|收件|寄件|发件|联系|取件)人'
const who = `(?:${person}|客户|买家|顾客)`
export const labelled = {
  person: `${person}|寄给`,
  name: `${who}(?:姓名|名称)?|姓名|名字`,
  other: `(?:${who}|联系)?(?:(?:手机|电话)(?:号码|号)?|方式|号码)|(?:收货|收件|寄件|发件|邮寄|送货|联系|详细|具体|我的|${who})?地址(?:信息|是)?|住址|[Tt]el|TEL`,
  heading:
    '所在地区|所在地|地区|省市区|省份|城市|区县|街道|(?:收货|收件)信息|送货|备注|收|(?:麻烦|请)*[寄发送][到往]?|谢谢',
}

/** What is no part of a name, a mobile or an address. */
export const notPart: [RegExp, string][] = [
  [/^\s*(?:[①-⒛]|[(（]?\d{1,2}[.．、)）](?!\d))/gm, ' '], // the number in a list
  [/[\p{Extended_Pictographic}\u{FE0F}\u{200D}]/gu, ' '],
  [/(?:身份证(?:号码|号)?[\s:：]*|(^|\D))\d{6}(?:19|20)\d{2}[01]\d[0-3]\d{4}[\dXx](?!\d)/g, '$1 '],
  [/(?:邮政编码|邮编)[\s:：]*\d{6}(?!\d)/g, ' '],
]

export const title = '先生|女士|小姐|老师|师傅|阿姨|大爷|大妈|经理|医生|同学'

/** Words that begin like a name. */
export const noName = /^(?:前台|门卫|保安|丰巢|房东|管家|单元|楼[上下]|万[达科]|谢谢|麻烦)/

/** What ends like a street, a house or a room is no name. */
export const placeEnding =
  /[路街道巷弄号院栋幢座楼层室户区县镇乡村庄屯店厂厦苑园场馆站柜台部处局校寓邸湾门侧面边旁口]$/

/** Behind the address, these are a place and a note, though they begin like a name. */
export const lastWord = /^(?:公司|易碎)/
