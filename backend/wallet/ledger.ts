// Balances and their ledgers.
import { LedgerKind } from '@/api/wallet'
import type { Balances, MemberCard, User } from '../account/userRecords'
import { add, round2, timeNow, type Db } from '../core/db'
import { refuse } from '../core/topic'

const ledgerKinds: Record<keyof Balances | 'Merchbalance', LedgerKind> = {
  Credit_balance: LedgerKind.wallet,
  Frozen_balance: LedgerKind.funds,
  Credit_integral: LedgerKind.coins,
  Join_balance: LedgerKind.greenPoints,
  Merchbalance: LedgerKind.memberCard,
  Merch_balance: LedgerKind.merchant,
  ShareReward: LedgerKind.startUpSubsidy,
  SDevote_integral: LedgerKind.consumptionSubsidy,
  MiaoShaCredit: LedgerKind.vouchers,
  SmsSurplusCount: LedgerKind.noticeMessages,
  TelSurplusCount: LedgerKind.noticeCalls,
}

/**
 * The only way to change a balance: writes its ledger row and refuses to go below 0.
 * `Merchbalance` is on the member card of the merchant `MerchId`; `Type` names another ledger.
 */
export function book(
  db: Db,
  user: User,
  balance: keyof Balances | 'Merchbalance',
  amount: number,
  Title: string,
  { MerchId = 0, Type = ledgerKinds[balance] } = {},
): void {
  const Money = round2(amount)
  if (!Number.isFinite(Money)) refuse('金额不正确')
  if (Money === 0) return
  const FinallyMoney = round2(balanceOf(db, user, balance, MerchId) + Money)
  if (FinallyMoney < 0) refuse('余额不足')
  if (balance === 'Merchbalance') cardOf(db, user, MerchId).Merchbalance = FinallyMoney
  else user.balances[balance] = FinallyMoney
  add(db.ledger, {
    UserId: user.Id,
    Type,
    MerchId: balance === 'Merchbalance' ? MerchId : 0,
    Title,
    Money,
    FinallyMoney,
    CreateTime: timeNow(db),
  })
}

export const balanceOf = (db: Db, user: User, balance: keyof Balances | 'Merchbalance', MerchId: number) =>
  balance === 'Merchbalance' ? cardOf(db, user, MerchId).Merchbalance : user.balances[balance]

/** What the user has at a merchant; made when first asked for. */
export function cardOf(db: Db, { Id }: User, MerchId: number): MemberCard {
  const known = db.cards.find((card) => card.UserId === Id && card.MerchId === MerchId)
  if (known) return known
  const card: MemberCard = {
    UserId: Id,
    MerchId,
    followed: false,
    Merchbalance: 0,
    Devote_integral: 0,
    JoinLevel: 0,
    redPacketTaken: false,
    createTime: timeNow(db),
  }
  db.cards.push(card)
  return card
}
