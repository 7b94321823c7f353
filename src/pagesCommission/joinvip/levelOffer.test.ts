/*
 * Checks the texts of the membership line and of the upgrade button, with a fixed "now" of 1 May
 * 2026 and counts on both sides of each limit.
 */
import { expect, test } from 'vitest'
import { readTime } from '@/rules/dates'
import { buttonText, membershipLine } from './levelOffer'

test.each([
  ['2001-01-01T00:00:00', '未开通初级店长'],
  ['', '未开通初级店长'],
  ['2026-04-30T23:59:59', '会员时间过期，请提升店长权限'],
  ['2026-05-02T00:00:00', '会员到期日期:2026年05月02日'],
])('a membership until %j reads %s', (AgentVipTime, line) => {
  expect(membershipLine(AgentVipTime, readTime('2026-05-01').getTime())).toBe(line)
})

// The limits are 60 invited and 999 clock-ins. Level 4 is the top, so reaching 60 there leaves no
// button.
test.each([
  ['invite', 3, 0, '确定开通'],
  ['invite', 4, 59, '立即邀请'],
  ['invite', 4, 60, ''],
  ['checkIn', 3, 998, '点击打卡'],
  ['checkIn', 3, 999, '开通店长'],
  ['checkIn', 4, 999, '邀请伙伴'],
] as const)(
  'the way "%s" at level %d with %d gathered has the button %j',
  (mode, MemberLevel, count, text) => {
    const level = {
      LevelName: '合伙店长',
      PresentPrice: 1999,
      OriginalPrice: 999,
      DownCount: 60,
      Commission1: 80,
    }
    const standing = {
      MemberLevelInfo: [],
      MemberLevel,
      RecommendLevel: 1,
      UserNum: count,
      RecommendLevelNum: count,
      AgentVipTime: '',
      isFeeDue: false,
    }
    expect(buttonText(mode, level, standing, false)).toBe(text)
  },
)
