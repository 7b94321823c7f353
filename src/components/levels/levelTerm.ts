// The yearly fee of a level: the next year is free until what the level has earned reaches ten times the fee.
import type { UpgradeLevel } from '@/api/levels'
import { day, readTime } from '@/rules/dates'
import { times } from '@/rules/money'

/** A level or package runs out at this income. */
export const incomeMark = (price: number) => times(10, price || 0)

type FeeFigures = Pick<UpgradeLevel, 'LevelPrice' | 'LevelAddPrice' | 'Leveltime'>

/** The level has run out, and can be bought again. */
export function isFeeDue({ LevelPrice, LevelAddPrice, Leveltime }: FeeFigures, now: number): boolean {
  if (!Leveltime) return false
  const [year, ...date] = day(Leveltime).split('-')
  const anniversary = readTime([Number(year) + 1, ...date].join('-')).getTime()
  return LevelAddPrice >= incomeMark(LevelPrice) && now > anniversary
}
