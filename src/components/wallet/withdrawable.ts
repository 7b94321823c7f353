// The four sources of a withdrawal: how each is read, and under which records its applications stand.
import { Applicant } from '@/api/withdrawals'
import { useLoad } from '@/components/base/load'
import { onShow, usePage } from '@/framework/page'
import { answerOf, notLoaded, postUrl, type Reply, type Settled } from '@/utils/httpClient'
import { session } from '@/utils/session'

export interface Withdrawable<R extends Reply = Reply> {
  read: () => Promise<Settled<R>>
  balanceIn(reply: R): number | undefined
  applicant: Applicant
}

const source = <R extends Reply>(row: Withdrawable<R>) => row

export const wallet = source({
  read: () => postUrl('UserInfo/GetApplyMiniCashInfo', { ExtensionCode: session.account.ExtensionCode }),
  balanceIn: (reply) => reply.Credit_balance,
  applicant: Applicant.member,
})

export const merchantBalance = source({
  read: () => postUrl('ShopInfo/GetMemberBondInfo', { UserId: session.user.Id }),
  balanceIn: (reply) => reply.Merchb_balance,
  applicant: Applicant.merchant,
})

export const income = source({
  read: () => postUrl('UserInfo/GetCommissionStatementInfo', { UserId: session.user.Id }),
  balanceIn: (reply) => reply.CanCashCommission,
  applicant: Applicant.member,
})

export const takings = source({
  read: () => postUrl('ShopInfo/GetMerchApplyInfo', { MerchId: session.user.Id }),
  balanceIn: (reply) => reply.CanSettleIncome,
  applicant: Applicant.merchant,
})

/** What a source holds now; `undefined` when it can't be read. */
export async function readBalance(from: Withdrawable): Promise<number | undefined> {
  const reply = answerOf(await from.read())
  return reply && (from.balanceIn(reply) ?? 0)
}

/**
 * For a page that withdraws all of a source at once: loads its terms by the amount that the opener has `handed` on. After a
 * reload, and whenever it loads again, some of that may have been withdrawn: then by what is left.
 */
export function termsOfAll<R extends Reply>(
  from: Withdrawable,
  handed: string | undefined,
  request: (amount: string) => Promise<Settled<R>>,
): () => Promise<Settled<R>> {
  let first = usePage().isReopened ? undefined : handed
  return async () => {
    const amount = first
    first = undefined
    if (amount !== undefined) return request(amount)
    const held = await from.read()
    return !held || held.failure ? held : request(String(from.balanceIn(held) ?? 0))
  }
}

type WithUserState = Reply & { PayPwdStatus?: boolean; CertifiCation?: boolean }

/** The keypad and the checks go by the stored user record, which may be older than this reply. */
export function noteUserState<R extends WithUserState>(reply: R): R {
  const { PayPwdStatus, CertifiCation } = reply
  if (typeof PayPwdStatus === 'boolean') session.patch({ PayPwdStatus })
  if (CertifiCation) session.patch({ CertifiCation })
  return reply
}

/** Loads the figures of a source; with `onReturn` again whenever the user comes back to the page. */
export function useWithdrawable<R extends WithUserState>(from: Withdrawable<R>, { onReturn = false } = {}) {
  const load = useLoad(from.read, noteUserState, notLoaded)
  if (onReturn) onShow(() => load.state !== 'loading' && load.reload())
  return load
}
