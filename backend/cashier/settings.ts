// A merchant sets up the cashier.
import { tierLists, type TierList } from '@/api/cashier'
import type { User } from '../account/userRecords'
import { add, type Db } from '../core/db'
import { flag, number, records, text } from '../core/fields'
import { refuse, type Sent, type Topic } from '../core/topic'
import { cashierOf, tiersIn, type Cashier } from './cashierRecords'

type Settings = Sent<'ShopInfo/UpdateEntityCashierBasicSetInfo'>

/**
 * Must run before save, which stores the lists without checking them.
 */
function checkTiers(merchant: User, request: Settings) {
  for (const list of tierLists) {
    const steps = tiersIn(request[list])
    // Thresholds must rise strictly and start above 0: 100, 500 passes, 100, 100 does not. The
    // lookup of a rate takes the last step that the amount reaches, so it depends on this order.
    if (steps.some(({ money }, index) => money <= (steps[index - 1]?.money ?? 0))) refuse('金额必须逐档递增')
    if (steps.some(({ persent }) => persent < 0)) refuse('比例或赠送金额不正确')
  }
  // Only the distribution list is bound to the merchant's share: with a max_ratio of 6, a step of
  // 8% is refused.
  if (tiersIn(request.DistriBution).some(({ persent }) => persent > merchant.max_ratio))
    refuse(`分销金额超过分账比例${merchant.max_ratio}%`)
}

function save(db: Db, MerchId: number, request: Settings) {
  // The lists are kept as JSON text and turned into numbers by tiersIn each time they are read.
  const steps = (list: TierList) => JSON.stringify(records(request[list]))
  const fields: Omit<Cashier, 'Id'> = {
    MerchId,
    Title: text(request.Title) || refuse('请设置收银台名称'),
    MerchName: text(request.MerchName),
    ManageTel: text(request.ManageTel),
    Status: flag(request.Status),
    Isopen_Commission: flag(request.Isopen_Commission),
    IsJoin: flag(request.IsJoin),
    IsJinPin: flag(request.IsJinPin),
    IsJifenQuan: flag(request.IsJifenQuan),
    GiftAmount: Math.max(0, number(request.GiftAmount)),
    DistriBution: steps('DistriBution'),
    MemberShip: steps('MemberShip'),
    ConsumeFree: steps('ConsumeFree'),
    FrozenFree: steps('FrozenFree'),
    JoinFree: steps('JoinFree'),
  }
  // Each merchant has one cashier. An existing one is changed in place and keeps its Id, with all
  // other fields replaced by those of the request.
  const known = cashierOf(db, MerchId)
  if (known) Object.assign(known, fields)
  else add(db.cashiers, fields)
}

/**
 * Writes amounts and rates as text; tiersIn converts them on reading.
 */
const listOf = (...steps: [money: number, persent: number][]) =>
  steps.map(([money, persent]) => ({ money: String(money), persent: String(persent) }))

/**
 * Shared by two starting merchants; 900 gets IsJoin in addition.
 */
const withTiers: Settings = {
  Isopen_Commission: true,
  GiftAmount: 5,
  DistriBution: listOf([100, 5], [500, 8]),
  MemberShip: listOf([100, 10], [500, 80], [1000, 200]),
  ConsumeFree: listOf([100, 5], [300, 20]),
  FrozenFree: listOf([100, 10]),
}

/** By merchant; every other store has a plain cashier. */
const startSettings: Record<number, Settings> = { 25: withTiers, 900: { ...withTiers, IsJoin: true } }

export const settings: Topic = {
  // Needs users and stores to be in the database already.
  start(db) {
    for (const { Id, ShopName, NickName, Mobile } of db.users) {
      // Only a user whose store has an InCome other than 0 starts with a cashier.
      if (!db.stores.some(({ MerchId, InCome }) => MerchId === Id && InCome)) continue
      // Special settings come last and add to the basic ones. A merchant without an entry adds
      // nothing.
      save(db, Id, {
        Title: ShopName,
        MerchName: NickName,
        ManageTel: Mobile,
        Status: true,
        ...startSettings[Id],
      })
    }
  },

  endpoints: {
    'ShopInfo/GetEntityBasicDateInfo': (db, user) => ({
      EntityBasicDateInfo: cashierOf(db, user.Id) ?? null,
      IsMerchPay: user.IsBusiness,
      profit_sharing: user.max_ratio > 0,
      max_ratio: user.max_ratio,
    }),

    'ShopInfo/UpdateEntityCashierBasicSetInfo': (db, user, request) => {
      // Both checks come before save, so a refused request leaves the cashier as it was.
      if (!user.IsBusiness) refuse('您还不是商家，请先申请入驻')
      checkTiers(user, request)
      save(db, user.Id, request)
    },
  },
}
