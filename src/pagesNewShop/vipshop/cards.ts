// The cards of the upgrade page: which are shown, what they say, and where their popups lead.
import { ListKind } from '@/api/goodsLists'
import {
  merchantLevel,
  MerchantShopGoods,
  SchemeLevel,
  UpgradeFace,
  type JoinLevelInfo,
  type UpgradeLevel,
  type UpgradeStanding,
} from '@/api/levels'
import type { Target } from '@/framework/query'
import { amountText } from '@/rules/money'
import type { Explanation } from './noticeText'
import { goodsGiven, hasOrdinarySupply, levelOffer, packageOffer } from './offerTexts'
import { isBought, isHeld, netIncome, totalsOf } from './standing'

/** A page to open, a level to pay for here, or a package to show in the consumer-merchant tab. */
type Road = { page: Target } | { levelId: number; price: number } | { packageId: number }

/**
 * One card with its popup, ready to draw: the texts are final, so the page needs no level rules of
 * its own.
 */
export interface UpgradeCard {
  kind: 'level' | 'package' | 'green'
  name: string
  title: string
  picture: string
  /**
   * Only the first part is required. The shop level uses it for a whole sentence, and the levels
   * above leave it empty to start with the stressed part.
   */
  line: [before: string, stressed?: string, after?: string]
  held: boolean
  button: string
  figures: [label: string, value: string][]
  /** The popup that the button opens, its own button, and what that does. */
  offer: Explanation
  confirm: string
  road: Road
}

/**
 * The time comes from the caller in milliseconds, so that all cards of one call are judged at the
 * same moment.
 */
export interface Viewing {
  face: UpgradeFace
  isIOS: boolean
  now: number
}

/**
 * Chosen together in one place, so that a button can't promise something other than what its popup
 * does.
 */
type Action = Pick<UpgradeCard, 'button' | 'confirm' | 'road'>

/**
 * Being held is tested first, so a held level leads to picking goods and is not sold again.
 * Otherwise the position relative to merchantLevel decides: levels below are paid for here, such
 * as level 2 at 29.9 with the road { levelId: 2, price: 29.9 }, levels above lead to the boutique
 * zone, and the level itself is bought as goods.
 */
function levelAction({ Id, OriginalPrice: price }: UpgradeLevel, held: boolean, isIOS: boolean): Action {
  if (held) {
    const page: Target = hasOrdinarySupply(Id)
      ? ['pagesMemberShop/myxuanhuo/myxuanhuo']
      : ['pagesMemberShop/jingpinxuanhuo/jingpinxuanhuo']
    return { button: '已开通', confirm: '现在去选货', road: { page } }
  }
  if (Id < merchantLevel) return { button: '去开通', confirm: '立即开通', road: { levelId: Id, price } }
  if (Id > merchantLevel)
    return { button: '去购买', confirm: '立即购买', road: { page: ['pagesNewShop/upgrade/jinpin'] } }
  // iOS and other devices buy different goods for the same level, and the button wording follows
  // the same split.
  const id = isIOS ? MerchantShopGoods.ios : MerchantShopGoods.android
  return {
    button: isIOS ? '去购买' : '去缴纳',
    confirm: '立即购买',
    road: { page: ['pagesOrder/goods/goods', { id, shareid: 0 }] },
  }
}

function levelLine({ Id, OriginalPrice }: UpgradeLevel, isIOS: boolean): UpgradeCard['line'] {
  if (Id < merchantLevel) return ['提供', `${goodsGiven(Id)}件`, '商品铺货到店铺中']
  if (Id > merchantLevel) return ['', '消费满5单业绩满1万', '享广告分红']
  // The iOS text names no price from the level, so a changed OriginalPrice shows only in the other
  // one.
  return [
    isIOS
      ? '购买一盒晨溪咖啡，即可开店，铺货500件'
      : `商家开店请缴纳${amountText(OriginalPrice)}元开店服务费`,
  ]
}

function levelCard(
  level: UpgradeLevel,
  index: number,
  standing: UpgradeStanding,
  viewing: Viewing,
): UpgradeCard {
  const { LevelName, OriginalPrice } = level
  // Worked out once and handed to the net income, the offer and the action, so the parts of a card
  // agree on it.
  const held = isHeld(level, standing, viewing.now)
  const isBoutique = viewing.face === UpgradeFace.boutique
  // The labels take the fifth entry for the merchant's shop, whatever its `Id`.
  const isShop = index + 1 === merchantLevel
  // The general labels; the fifth entry replaces the first and third figure's label with its own,
  // in the boutique view too.
  const [fee, income] = isBoutique ? ['精品消费/次', '精品区分红'] : ['技术服务费', '店长收益']
  return {
    kind: 'level',
    name: LevelName,
    title: isBoutique ? LevelName : `${LevelName}${amountText(OriginalPrice)}元`,
    picture: level.LevelImage,
    line: levelLine(level, viewing.isIOS),
    held,
    figures: [
      [isShop ? '开店费用' : fee, amountText(OriginalPrice)],
      [isBoutique ? '精品区业绩' : '已交服务费', amountText(level.PayNum)],
      [isShop ? '商家收益' : income, amountText(level.PayCommission)],
      ['净收益', netIncome(OriginalPrice, held, level.LevelAddPrice)],
    ],
    offer: levelOffer(level, held),
    ...levelAction(level, held, viewing.isIOS),
  }
}

/**
 * A bought package changes its wording but not its road, so its popup still leads to the same
 * package. The net income uses the totals of the standing, not the numbers of this entry: with
 * 1000 earned on the first entry, the second card also counts that 1000.
 */
function packageCard(offered: JoinLevelInfo, standing: UpgradeStanding): UpgradeCard {
  const { Id, LevelName, OriginalPrice } = offered
  const held = isBought(offered, standing)
  const isGreen = Id === SchemeLevel.green
  const price = amountText(OriginalPrice)
  return {
    kind: isGreen ? 'green' : 'package',
    name: LevelName,
    title: LevelName,
    picture: offered.LevelImage,
    line: ['获得', `${price}元商品1件`, isGreen ? '，销售3单参与分红' : '，销售3单即可免单'],
    held,
    button: held ? '已购买' : '去购买',
    figures: isGreen
      ? [
          ['绿色费用', price],
          ['绿色消费', amountText(offered.LvsePrice)],
          ['绿色分红', amountText(offered.LvseAddPrice)],
          ['复购收益', amountText(offered.PayCommission)],
        ]
      : [
          ['套餐费用', price],
          ['套餐消费', amountText(offered.ShopPrice)],
          ['套餐收益', amountText(offered.ShopAddPrice)],
          ['净收益', netIncome(OriginalPrice, held, totalsOf(standing).ShopAddPrice)],
        ],
    offer: packageOffer(offered, held),
    confirm: held ? `去销售${LevelName}` : '立即购买',
    road: isGreen
      ? { page: ['pagesOrder/shopgoods/index', { type: ListKind.greenPackages }] }
      : { packageId: Id },
  }
}

export function upgradeCards(standing: UpgradeStanding, viewing: Viewing): UpgradeCard[] {
  const { face, isIOS } = viewing
  const { AJoinLevel, BJoinLevel } = standing

  // Outside the boutique view, levels above merchantLevel are hidden, and so are those below the
  // held one: with AJoinLevel 4, levels 4 and 5 remain. The merchant level itself passes on iOS as
  // well.
  function showsLevel({ Id }: UpgradeLevel) {
    if (face === UpgradeFace.boutique) return true
    if (face === UpgradeFace.scheme) return false
    // Store-manager levels aren't sold on iOS.
    return Id === merchantLevel || (Id < merchantLevel && Id >= AJoinLevel && !isIOS)
  }
  // The green package is exempt from the comparison: with BJoinLevel 3, it is shown along with
  // packages 3 and 4.
  const showsPackage = ({ Id }: JoinLevelInfo) =>
    (face === UpgradeFace.all || face === UpgradeFace.scheme) &&
    (Id === SchemeLevel.green || Id >= BJoinLevel)

  // Levels come before packages, and a null list adds no cards. The levels are filtered inside
  // flatMap because levelCard needs the position in the full list: on iOS the fifth level may be
  // the only one shown, yet must still arrive with index 4 to get the shop's labels.
  return [
    ...(standing.LevelInfo ?? []).flatMap((level, index) =>
      showsLevel(level) ? [levelCard(level, index, standing, viewing)] : [],
    ),
    ...(standing.JoinLevelInfo ?? []).filter(showsPackage).map((offered) => packageCard(offered, standing)),
  ]
}
