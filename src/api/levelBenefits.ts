// What a level brings beside its rights. Apart from the levels, since the app's first file holds those.
import { merchantLevel } from './levels'

/**
 * By level `Id`: the most consumption subsidy in yuan for the inviter and for the team leader above, and the goods that the
 * shop gets.
 */
export const levelBenefits: Record<number, [direct: number, leader: number, goods: number]> = {
  1: [10, 8, 100],
  2: [30, 20, 150],
  3: [50, 30, 200],
  4: [100, 50, 300],
  [merchantLevel]: [100, 150, 500],
}
