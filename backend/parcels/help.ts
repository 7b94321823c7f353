// The help centre's questions by topic. Each opens as an article.
import { HelpTopic } from '@/api/parcels'
import { number } from '../core/fields'
import { open, type Topic } from '../core/topic'

/**
 * In each row the first text is the question and the others are paragraphs of the answer. The
 * position of a row goes into its article's id, so new questions belong at the end of their topic;
 * inserted earlier, they would shift the ids after them.
 */
const questions: Record<number, [question: string, ...paragraphs: string[]][]> = {
  [HelpTopic.parcels]: [
    [
      '下单后快递员多久上门？',
      '支付后快递公司会分配快递员，一般在预约的时段内上门。',
      '在“查订单”中可以看到快递员的电话，着急寄出时请主动联系。',
    ],
    [
      '运费是怎么计算的？',
      '运费由首重和续重组成，不足1公斤的部分按1公斤计算。体积重量大于实际重量时，按体积重量计费。',
      '运费在平台支付，除包装费外无需再付给快递员。',
    ],
    [
      '包裹超重了怎么办？',
      '计费重量大于下单重量时，运单会出现在“查订单”的“补差价”中，点击“支付差价”即可补缴。',
      '超时未补缴，包裹可能被退回或改为到付。',
    ],
    [
      '如何修改或取消运单？',
      '揽收之前可以在“查订单”中点击“撤销运单”，已付的运费会原路退回。',
      '运单信息不能修改，填错时请撤销后重新下单。',
    ],
    [
      '贵重物品如何保价？',
      '选择快递公司后点击“保价”，填写物品的实际价值，最高20000元。保费为保价金额的0.7%，四舍五入到元。',
    ],
  ],
  [HelpTopic.scheme]: [
    ['如何成为柚商？', '在柚商专区选购任意一款套餐，支付成功后即成为柚商，等级以所购套餐为准。'],
    [
      '如何邀请伙伴加入？',
      '在柚商中心把邀请海报或链接分享给好友。好友通过您的邀请加入后，会出现在“我的团队”中。',
    ],
    [
      '佣金什么时候到账？',
      '团队订单确认收货后，佣金计入您的收益，可在收益页面查看明细并申请提现。',
      '订单退款时，对应的佣金不再结算。',
    ],
  ],
  [HelpTopic.stores]: [
    [
      '如何找到附近的门店？',
      '允许使用位置后，门店按距离排列。也可以点击顶部的地址换一个位置，或按名称搜索。',
    ],
    [
      '到店如何买单？',
      '扫描门店的收款码，或在门店页面点击买单，输入金额后支付。也可以出示付款码由商家扫码。',
    ],
    ['会员卡余额在哪里使用？', '会员卡余额只能在发卡的门店使用，支付时选择“会员卡余额”即可。'],
    ['我的门店如何入驻？', '在“我的”页面提交商家入驻申请，审核通过后即可完善门店资料、上架商品。'],
  ],
  [HelpTopic.selling]: [
    ['带货的流程是怎样的？', '在专区开放的时间内采购商品并付款，卖家确认收款后，可以委托代售或申请提货。'],
    ['付款后卖家一直没有确认怎么办？', '请先在订单中联系卖家。仍未处理时，请联系客服并提供订单号。'],
    ['如何提货？', '在已确认的订单上选择提货并填写收货地址，发货后可以在订单中查看物流。'],
  ],
  [HelpTopic.openingShop]: [
    ['开店需要准备什么？', '请准备经营者的身份证、营业执照、门店照片和用于结算的银行卡，然后提交入驻申请。'],
    [
      '如何上架商品？',
      '在商家中心进入商品管理，添加图片、名称、价格和库存后保存。有多种规格时，可以分别设置价格。',
    ],
    [
      '如何处理订单和发货？',
      '顾客付款后，订单出现在待发货中。填写快递公司和单号即可发货，也可以直接从订单寄快递。',
    ],
    ['货款如何提现？', '顾客确认收货后，货款计入商家收益。完成实名认证并绑定收款账户后即可申请提现。'],
  ],
}

/** Far above the ids of other articles. */
const idsPerTopic = 10_000

/**
 * Object keys come back as text, hence `Number(topic)`. The third question of topic 2 would get id
 * 20002, and ids stay distinct as long as a topic has fewer than 10,000 questions. The texts go
 * into the markup as they stand, so a literal `<` in one would have to be written as an entity.
 */
const articles = Object.entries(questions).flatMap(([topic, rows]) =>
  rows.map(([Article_Title, ...paragraphs], index) => ({
    topic: Number(topic),
    Id: Number(topic) * idsPerTopic + index,
    Article_Title,
    Article_Content: `<h3>${Article_Title}</h3>${paragraphs.map((one) => `<p>${one}</p>`).join('')}`,
  })),
)

/**
 * Gives undefined for an id that belongs to no question.
 */
export const helpArticle = (Id: number) => articles.find((article) => article.Id === Id)

/**
 * The list carries ids and titles without the content, which `helpArticle` finds by id. A `Type`
 * without questions gives an empty list.
 */
export const help: Topic = {
  endpoints: {
    'zadadoz/helpkuaidi': open((_db, _user, { Type }) => ({
      helptext: articles
        .filter(({ topic }) => topic === number(Type))
        .map(({ Id, Article_Title }) => ({ Id, Article_Title })),
    })),
  },
}
