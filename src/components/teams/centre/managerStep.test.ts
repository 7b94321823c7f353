/*
 * Checks, for each pair of member and figures, the step behind a tap and the label on the selling
 * centre's button. At a subsidy of exactly 0.1 the tap claims while the button still says 邀请好友.
 */
import { expect, test } from 'vitest'
import { managerStep, sellerButton } from './managerStep'

test.each([
  [0, 0, true, 5, 'upgrade', '开通店长'],
  [2, 3, false, 5, 'upgrade', '提升店长'],
  [2, 3, true, 0.11, 'claim', '领取补贴'],
  [2, 3, true, 0.1, 'claim', '邀请好友'],
  [2, 3, true, 0.09, 'upgrade', '邀请好友'],
  [4, 9, true, 5, 'invite', '领取补贴'],
  [4, 9, false, 0, 'invite', '邀请好友'],
  [4, 8, false, 5, 'upgrade', '邀请好友'],
])(
  'level %i, Vip.%i, clocked in %s, subsidy %f: %s, "%s"',
  (MemberLevel, RecommendLevel, IsJihuo, ShareReward, step, button) => {
    // Having a store follows from the level, so only level 0 covers the member without one.
    const user = { IsShop: MemberLevel > 0, MemberLevel, RecommendLevel }
    const figures = { IsJihuo, ShareReward }
    expect([managerStep(user, figures), sellerButton(user, figures)]).toEqual([step, button])
  },
)
