// What differs between the four faces of the upgrade page, above the cards.
import { UpgradeFace } from '@/api/levels'
import type { Target } from '@/framework/query'
import type { Route } from '@/framework/routes'
import { add } from '@/rules/money'
import type { RuleTitle } from './ruleTexts'
import type { Totals } from './standing'

/** A tap opens the figure's page, or else the rule with its label as title. */
export type UpgradeFigure = [label: RuleTitle, value: number] | [label: string, value: number, page: Target]

/** `hint` is the toast that points to the right card. */
type JoinBlock = [title: string, line: string, action: string, hint: string]

/**
 * The figures and the join block are functions, worked out from the totals and the user passed in;
 * everything else about a face is fixed.
 */
interface Face {
  title: string
  colour: string
  rank: 'shopname' | 'joinname'
  rule: [label: string, title: RuleTitle]
  /** The link in the bar, for users with a team of `teamFrom` members. */
  team?: { label: string; size: 'ZhiTuiNum' | 'JoinZNum'; route: Route }
  figures: (totals: Totals) => UpgradeFigure[]
  join: (user: { isIOS: boolean; IsBusiness: boolean }) => JoinBlock
}

export const teamFrom = 3

/**
 * Shared by the faces `all` and `shop`. iOS is tested first, so a merchant on iOS also gets the
 * iOS text; `IsBusiness` only chooses between the other two.
 */
const openShop: Face['join'] = ({ isIOS, IsBusiness }) => {
  if (isIOS) return ['商家入驻', '购买一盒咖啡,即可开店', '开通商家', '请点击实体商家入驻去购买开通店铺']
  return IsBusiness
    ? ['电商开店', '合伙店长赠送精品供应货源', '我要开通', '请点击下方去开通合伙店长']
    : ['申请开店', '初级店长赠送100件开店货源', '开通店铺', '请点击下方去开通初级店长']
}

const serviceFigures = (totals: Totals): UpgradeFigure[] => [
  ['服务费', totals.LevelPrice],
  ['服务收益', totals.LevelAddPrice],
]
const packageFigures = (totals: Totals): UpgradeFigure[] => [
  ['套餐费用', totals.ShopPrice],
  ['套餐收益', totals.ShopAddPrice],
]

/**
 * The `Record` type demands an entry for each member of `UpgradeFace`, so a new face doesn't
 * compile until it has one here.
 */
export const faces: Record<UpgradeFace, Face> = {
  [UpgradeFace.all]: {
    title: '开店创业',
    colour: '#EE1B14',
    rank: 'joinname',
    rule: ['柚商规则', '柚商规则'],
    team: { label: '电商团队', size: 'ZhiTuiNum', route: 'pagesNewShop/mine/myteam' },
    figures: (totals) => [...serviceFigures(totals), ...packageFigures(totals)],
    join: openShop,
  },
  [UpgradeFace.shop]: {
    title: '开店创业',
    colour: '#EE1B14',
    rank: 'shopname',
    rule: ['开店规则', '开店邀请规则'],
    team: { label: '电商团队', size: 'ZhiTuiNum', route: 'pagesMember/mine/myteam' },
    // Only the sum has a page, so a tap on it opens the balance, and its label needn't be a rule
    // title. With 120 from the level and 30.5 from the packages it shows 150.5.
    figures: (totals) => [
      ...serviceFigures(totals),
      ['开店费用', totals.ShopPrice],
      ['开店收益', totals.ShopAddPrice],
      ['总收益', add(totals.LevelAddPrice, totals.ShopAddPrice), ['pagesMember/balance/index']],
    ],
    join: openShop,
  },
  [UpgradeFace.scheme]: {
    title: 'zaza',
    colour: '#3571fe',
    rank: 'joinname',
    rule: ['柚商规则', '柚商规则'],
    team: { label: '柚商团队', size: 'JoinZNum', route: 'pagesNewShop/mine/myteam' },
    // The green and package figures come from the first package and are 0 while `BJoinLevel` is 0;
    // `NPrice` is shown in either case.
    figures: (totals) => [
      ['绿色消费', totals.LvsePrice],
      ['绿色收益', totals.LvseAddPrice],
      ...packageFigures(totals),
      ['柚商积分', totals.NPrice],
    ],
    join: ({ isIOS }) =>
      isIOS
        ? ['绿色消费', '购买199商品参与绿色消费', '去购买', '点击绿色套餐-去购买']
        : ['zaza', '购买任意套餐成为柚商代理', '去购买', '请选择对应套餐-去购买即可成为柚商代理'],
  },
  [UpgradeFace.boutique]: {
    title: '精品互联',
    colour: '#0d3183',
    rank: 'joinname',
    rule: ['消费规则', '精品规则'],
    // These are the same totals as in `scheme` under other labels, so a change in `totalsOf`
    // reaches both faces. This face has no `team`.
    figures: (totals) => [
      ['精品消费', totals.LvsePrice],
      ['精品收益', totals.LvseAddPrice],
      ['精品业绩', totals.ShopPrice],
      ['精品分红', totals.ShopAddPrice],
      ['商家入驻', totals.NPrice, ['pagesMemberShop/join/index']],
    ],
    join: () => ['精品生态', '为您提供更多精品商品', '去看看', '点击精品专区-去购买'],
  },
}
