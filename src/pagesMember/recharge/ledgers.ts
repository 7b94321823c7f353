// The ledger kinds with their texts, and their entries in one form.
import { LedgerKind, merchantLedgerType, type LedgerEntry } from '@/api/wallet'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'

/** `label` is shown before the balance after an entry. */
const texts: Record<number, { title: string; label?: string }> = {
  [LedgerKind.funds]: { title: '消费金明细', label: '消费金' },
  [LedgerKind.coins]: { title: '金币明细', label: '我的金币' },
  [LedgerKind.greenPoints]: { title: '绿色积分明细' },
  [LedgerKind.memberCard]: { title: '会员卡明细', label: '会员卡余额' },
  [LedgerKind.merchant]: { title: '商家余额明细', label: '商家余额' },
  [LedgerKind.noticePackages]: { title: '挪车充值记录' },
  [LedgerKind.noticeMessages]: { title: '挪车短信记录' },
  [LedgerKind.noticeCalls]: { title: '挪车通话记录' },
  [LedgerKind.startUpSubsidy]: { title: '补贴奖励明细', label: '补贴奖励' },
  [LedgerKind.sellingPoints]: { title: '带货积分明细', label: '带货积分' },
  [LedgerKind.consumptionSubsidy]: { title: '消费补贴明细', label: '补贴' },
  [LedgerKind.groupPurchases]: { title: '群购买明细' },
  [LedgerKind.vouchers]: { title: '积分礼券明细' },
}

/**
 * The defaults come first and the kind's own texts override them. Green points have a title but no
 * label, so they keep '我的余额'. Spreading `undefined` adds nothing, so an unlisted kind gets both
 * defaults.
 */
export const ledgerTexts = (kind: number) => ({ title: '余额明细', label: '我的余额', ...texts[kind] })

/** One page of a ledger. Coins and the merchant's balance come under field names of their own. */
export async function loadLedger(kind: number, PageIndex = 1) {
  const request = { UserId: session.user.Id, PageSize: 20, PageIndex }
  if (kind === LedgerKind.merchant) {
    const reply = await postUrl('ShopInfo/GetMemberBondLogInfo', { ...request, Type: merchantLedgerType })
    // A missing or failed reply goes back untouched and without `entries`, so the caller has to
    // tell it apart before reading them.
    if (!reply || reply.failure) return reply
    // Renames the merchant's fields to those of `LedgerEntry`. A reply without the list leaves
    // `entries` undefined rather than empty.
    const entries = reply.MemberBondLogInfo?.map(
      ({ Conntent, CreateTime, Price, BalancePrice }): LedgerEntry => ({
        Title: Conntent,
        CreateTime,
        Money: Price,
        FinallyMoney: BalancePrice,
      }),
    )
    return { ...reply, entries }
  }
  const reply = await postUrl('UserInfo/GetRechargeDetailsInfo', { ...request, Type: String(kind) })
  if (!reply || reply.failure) return reply
  // Coins have their own list and amounts: a `Coin` of 5 with a `FInallyCoin` of 120 becomes
  // `Money` 5 and `FinallyMoney` 120. For other kinds the result is dropped below, and
  // `RechargeDetailsInfo` is passed on as it came.
  const coins = reply.CoinLogInfo?.map(({ Title, CreateTime, Coin, FInallyCoin }): LedgerEntry => ({
    Title,
    CreateTime,
    Money: Coin,
    FinallyMoney: FInallyCoin,
  }))
  return { ...reply, entries: kind === LedgerKind.coins ? coins : reply.RechargeDetailsInfo }
}
