/*
 * Checks which partner tabs and role entries each kind of user gets. Names are joined into one
 * string, so a wrong order fails as well as a missing entry; ids, links and icons are not
 * compared.
 */
import { expect, test } from 'vitest'
import { MerchantType } from '@/api/merchant'
import { partnerTabs, roleEntries } from './homeMenu'

test.each([
  ['a visitor', { Id: 0, MemberLevel: 0 }, '推荐 车主 拼多多 美团 饿了么 京东 娱乐 天猫 餐饮 其他'],
  ['a member', { Id: 1, MemberLevel: 0 }, '推荐 车主 拼多多 美团 饿了么 京东 娱乐 天猫 唯品会 餐饮 其他'],
  [
    'a manager',
    { Id: 1, MemberLevel: 2 },
    '推荐 充值 车主 拼多多 美团 饿了么 京东 娱乐 天猫 唯品会 餐饮 其他',
  ],
])('the tabs of %s', (_name, visitor, names) => {
  expect(
    partnerTabs(visitor)
      .map(({ cname }) => cname)
      .join(' '),
  ).toBe(names)
})

/**
 * With no role set the list is empty and joins to ''. Each row switches on only what it needs.
 */
const nobody = { Id: 7, IsShop: false, IsBusiness: false, MerchType: MerchantType.none, IsJoin: false }

// The first filled row has both roles: `IsShop` is asked first, so the merchant entries don't
// appear.
test.each([
  [{}, ''],
  [{ IsShop: true, IsBusiness: true }, '5元寄件 我的邀请 邀请海报 推广订单 访客雷达'],
  [
    { IsBusiness: true, MerchType: MerchantType.online, IsJoin: true },
    '5元寄件 收款码 邀请开店 商品管理 大供应链',
  ],
  [{ IsBusiness: true, MerchType: MerchantType.store }, '5元寄件 我的小店 邀请开店 商品管理 小供应链'],
])('the daily entries of %o', (who, names) => {
  expect(
    roleEntries({ ...nobody, ...who })
      .map(({ Title }) => Title)
      .join(' '),
  ).toBe(names)
})
