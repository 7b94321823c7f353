// Which levels and packages a user holds, and what they can still earn with them.
import { SchemeLevel, type JoinLevelInfo, type UpgradeLevel, type UpgradeStanding } from '@/api/levels'
import { incomeMark, isFeeDue } from '@/components/levels/levelTerm'
import { amountText, subtract } from '@/rules/money'

/** Fills in what a reply leaves out. */
export const standingOf = (reply: Partial<UpgradeStanding>): UpgradeStanding => ({
  AJoinLevel: reply.AJoinLevel ?? 0,
  BJoinLevel: reply.BJoinLevel ?? 0,
  LevelInfo: reply.LevelInfo ?? [],
  JoinLevelInfo: reply.JoinLevelInfo ?? [],
  NPrice: reply.NPrice ?? 0,
  ZhiTuiNum: reply.ZhiTuiNum ?? 0,
  JoinZNum: reply.JoinZNum ?? 0,
  shopname: reply.shopname ?? '',
  joinname: reply.joinname ?? '',
})

export type Totals = ReturnType<typeof totalsOf>

/** Fee and income of the held level, and the sums of all packages. */
export function totalsOf({ AJoinLevel, BJoinLevel, LevelInfo, JoinLevelInfo, NPrice }: UpgradeStanding) {
  const level = LevelInfo?.find(({ Id }) => Id === AJoinLevel)
  const packages = BJoinLevel > 0 ? JoinLevelInfo?.[0] : undefined
  return {
    LevelPrice: level?.LevelPrice ?? 0,
    LevelAddPrice: level?.LevelAddPrice ?? 0,
    LvsePrice: packages?.LvsePrice ?? 0,
    LvseAddPrice: packages?.LvseAddPrice ?? 0,
    ShopPrice: packages?.ShopPrice ?? 0,
    ShopAddPrice: packages?.ShopAddPrice ?? 0,
    NPrice,
  }
}

export const isHeld = (level: UpgradeLevel, { AJoinLevel }: UpgradeStanding, now: number) =>
  AJoinLevel >= level.Id && !isFeeDue(level, now)

/** The green package can always be bought again; the others run out together. */
export function isBought({ Id }: JoinLevelInfo, standing: UpgradeStanding): boolean {
  const { ShopPrice, ShopAddPrice } = totalsOf(standing)
  return Id !== SchemeLevel.green && standing.BJoinLevel >= Id && ShopAddPrice <= incomeMark(ShopPrice)
}

/** What is left up to the income mark; "+990" for something that the user doesn't hold. */
export const netIncome = (price: number, held: boolean, earned: number) =>
  held ? amountText(Math.max(0, subtract(incomeMark(price), earned))) : `+${amountText(incomeMark(price))}`
