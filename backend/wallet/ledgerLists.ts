// The ledgers as their page reads them, and the figures of the subsidy pages.
import { LedgerKind } from '@/api/wallet'
import type { User } from '../account/userRecords'
import { byId, type Db } from '../core/db'
import { number, type Fields } from '../core/fields'
import { noResult, page, type Topic } from '../core/topic'
import { monthPointsOf } from '../tasks/dayRecords'

/** Kinds that show the rows of another one. */
const sameAs: Record<number, number> = {
  [LedgerKind.money]: LedgerKind.wallet,
  [LedgerKind.sellingPoints]: LedgerKind.greenPoints,
}

/**
 * Asking for `LedgerKind.money` reads the rows of `LedgerKind.wallet`; a kind without an entry in
 * `sameAs` reads its own. The filter makes a new array, which `pageOf` may reverse without
 * disturbing the ledger.
 */
const rowsOf = (db: Db, user: User, kind: number) =>
  db.ledger.filter(({ UserId, Type }) => UserId === user.Id && Type === (sameAs[kind] ?? kind))

/**
 * An empty shop name falls back to the nickname; an unknown merchant gives an empty text.
 */
function nameOf(db: Db, MerchId: number): string {
  const { ShopName = '', NickName = '' } = byId(db.users, MerchId) ?? {}
  return ShopName || NickName
}

/**
 * Reversed before paging, so that page 1 starts with the rows booked last.
 */
const pageOf = (db: Db, user: User, kind: number, request: Fields) =>
  page(rowsOf(db, user, kind).reverse(), request)

export const ledgerLists: Topic = {
  endpoints: {
    'UserInfo/GetRechargeDetailsInfo': (db, user, request) => {
      // The kind as asked, not its alias: it also decides the shape of the reply below.
      const kind = number(request.Type)
      const { rows, TotalPage } = pageOf(db, user, kind, request)
      const entries = rows.map(({ Title, MerchId, CreateTime, Money, FinallyMoney }) => ({
        // The cards of all shops stand in one list.
        Title: MerchId ? `${nameOf(db, MerchId)} ${Title}` : Title,
        CreateTime,
        Money,
        FinallyMoney,
      }))
      if (kind !== LedgerKind.coins) return noResult({ RechargeDetailsInfo: entries, TotalPage })
      // The coin page reads other field names, so the two amounts are renamed and title and time
      // pass through.
      const CoinLogInfo = entries.map(({ Money, FinallyMoney, ...entry }) => ({
        ...entry,
        Coin: Money,
        FInallyCoin: FinallyMoney,
      }))
      return noResult({ CoinLogInfo, TotalPage })
    },

    'ShopInfo/GetMemberBondLogInfo': (db, user, request) => {
      // The kind is fixed here; a `Type` in the request has no effect.
      const { rows, TotalPage } = pageOf(db, user, LedgerKind.merchant, request)
      const MemberBondLogInfo = rows.map(({ Title, CreateTime, Money, FinallyMoney }) => ({
        Conntent: Title,
        CreateTime,
        Price: Money,
        BalancePrice: FinallyMoney,
      }))
      return noResult({ MemberBondLogInfo, TotalPage })
    },

    'UserInfo/GetAccountRechargeInfo': (db, user) => {
      const { ShareReward, SDevote_integral, Frozen_balance, Join_balance } = user.balances
      // The one figure that is no stored balance: it is worked out at each call.
      const XDevote_integral = monthPointsOf(db, user)
      return { ShareReward, SDevote_integral, XDevote_integral, Frozen_balance, Join_balance }
    },
  },
}
