// What the popups before a purchase say of a level or a package.
import { levelBenefits } from '@/api/levelBenefits'
import { merchantLevel, SchemeLevel, type JoinLevelInfo, type UpgradeLevel } from '@/api/levels'
import { incomeMark } from '@/components/levels/levelTerm'
import { amountText } from '@/rules/money'
import type { Explanation } from './noticeText'

/**
 * Ids outside the table take the nearest entry: 0 reads entry 1, and a level above `merchantLevel`
 * reads that of `merchantLevel`. The `!` relies on an entry for each number in between.
 */
const benefitsOf = (Id: number) => levelBenefits[Math.min(Math.max(Id, 1), merchantLevel)]!

export const goodsGiven = (Id: number) => benefitsOf(Id)[2]

/** The first level stocks the shop from the ordinary supply, all others from the boutique supply. */
export const hasOrdinarySupply = (Id: number) => Id === 1

function benefitList(Id: number, right = 'Vip.1创业补贴') {
  const [direct, leader, goods] = benefitsOf(Id)
  return [
    `直推奖励：消费补贴最高${direct}元`,
    `电商团长奖励：消费补贴最高${leader}元`,
    `店主获赠${goods}件${hasOrdinarySupply(Id) ? '普通' : '精品'}供应链商品`,
    `店主获赠${right}权益`,
  ]
}

/**
 * `fee` goes in front of 费用, so pass it without that word: 店长 gives 次年的店长费用.
 */
const renewal = (price: number, fee: string) =>
  `年收益未达到${incomeMark(price)}元，次年免缴费用；达到后需缴纳次年的${fee}费用。`

const note = '技术服务费一经开通不予退还，请在付款前仔细阅读各项权益。'

/**
 * The first level, when held, is charged the platform's service fee, otherwise it is the shop's.
 * Holding also names the level itself in the renewal and adds a fifth point to the four of
 * `benefitList`.
 */
function managerOffer({ Id, LevelName, OriginalPrice }: UpgradeLevel, held: boolean): Explanation {
  const fee = held && hasOrdinarySupply(Id) ? '平台技术服务费' : '店铺技术服务费'
  return {
    lead:
      `开通${LevelName}的费用为${fee}，店铺有效期1年。分享给2位伙伴安装柚栈，即可成为电商团长。` +
      renewal(OriginalPrice, held ? LevelName : '店长'),
    list: [...benefitList(Id), ...(held ? ['寄快递、自购商品均可获赠鸡蛋'] : [])],
    note,
  }
}

const shopOffer = ({ Id, LevelName, OriginalPrice }: UpgradeLevel): Explanation => ({
  lead: `开通${LevelName}，可获得价值499元的晨溪咖啡1盒，以及1年的实体商家开店权益。${renewal(OriginalPrice, '开店')}`,
  list: benefitList(Id),
  note,
})

/**
 * Also serves held levels above `merchantLevel`, whose amounts `benefitsOf` then takes from the
 * entry of `merchantLevel`.
 */
const heldShop = ({ Id, LevelName, OriginalPrice }: UpgradeLevel): Explanation => ({
  lead: `开通${LevelName}的费用为实体店技术服务费，可获得1年的实体商家开店权益。${renewal(OriginalPrice, LevelName)}`,
  list: [...benefitList(Id, 'Vip.1初级店长'), '扫码收款可获赠鸡蛋'],
  note,
})

const boutiqueOffer = ({ LevelName }: UpgradeLevel): Explanation => ({
  lead: `欢迎参与${LevelName}消费。`,
  list: ['直推奖励：利润40%的消费补贴', '销售满5单或直推业绩满1万元，可享广告分红'],
  closing: '诚邀各位商家和团队长，与我们共建精品区。',
})

/**
 * Levels below `merchantLevel` are settled first. From there on, holding decides before the Id
 * does: `merchantLevel + 1` gives `heldShop` when held and `boutiqueOffer` when not.
 */
export function levelOffer(level: UpgradeLevel, held: boolean): Explanation {
  const heading = `${level.LevelName}优势`
  if (level.Id < merchantLevel) return { heading, ...managerOffer(level, held) }
  if (held) return { heading, ...heldShop(level) }
  return { heading, ...(level.Id === merchantLevel ? shopOffer(level) : boutiqueOffer(level)) }
}

export function packageOffer(offered: JoinLevelInfo, bought: boolean): Explanation {
  const { Id, LevelName, OriginalPrice, Commission0, Commission1, Commission2, Commission3 } = offered
  const heading = `${LevelName}优势`
  if (Id === SchemeLevel.green) {
    return {
      lead: `开通${LevelName}商品即可成为柚商代理，代理销售2人即可成为柚商团长。请确认是否购买。收益达到1000元时，系统将自动复购绿色套餐。`,
      heading,
      list: [
        `代理每销售1单，奖励${amountText(Commission1)}元`,
        '销售2单，晋升柚商团长',
        '销售3单后，永久享受绿色广告分红',
        '达到4999套餐，赠送橙星俱乐部会员卡1张',
      ],
      note: '一次购买，绿色套餐自动营销；您只需推广分享，即可共享绿色广告分红。',
    }
  }
  // Someone who has bought counts orders, anyone else people: 销售2单 against 销售2人. The points on the
  // leader's own sales count people in both cases.
  const unit = bought ? '单' : '人'
  // The commissions don't follow the order of their numbers: 1 pays each of the agent's first two
  // sales, 3 the leader's first sale, 0 the leader's later ones, and 2 goes to the leader for an
  // agent's sale.
  return {
    lead: `购买${LevelName}商品即可成为柚商代理，销售2${unit}晋升柚商团长。请确认是否购买。收益达到${incomeMark(OriginalPrice)}元时，需复购1单。`,
    heading,
    list: [
      `代理销售第1${unit}：消费补贴${amountText(Commission1)}元`,
      `代理销售第2${unit}：消费补贴${amountText(Commission1)}元`,
      `柚商团长销售第1人：奖励${amountText(Commission3)}元`,
      `柚商团长销售第2人起：每人奖励${amountText(Commission0)}元`,
      `代理每销售1单，柚商团长奖励${amountText(Commission2)}元`,
    ],
  }
}
