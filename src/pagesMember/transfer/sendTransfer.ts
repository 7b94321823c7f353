// Sending a transfer. After a lost answer the ledger shows what became of it.
import { reactive, toRef } from 'vue'
import type { LedgerEntry } from '@/api/wallet'
import { useSendOnce } from '@/components/wallet/sendOnce'
import { showLoading, showNone } from '@/framework/toast'
import { postUrl, problemText } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { loadLedger } from '../recharge/ledgers'
import type { Transfer } from './transfers'

/** A transfer without an answer, and the newest ledger entry before it. */
interface Unanswered {
  Price: number
  last?: LedgerEntry
}

/** Transfers are alike in the ledger but for their time and the balance after them. */
const isSame = (a: LedgerEntry, b?: LedgerEntry) =>
  a.CreateTime === b?.CreateTime && a.Money === b.Money && a.FinallyMoney === b.FinallyMoney

function isListed(entries: LedgerEntry[], { Price, last }: Unanswered): boolean {
  const first = entries.find((entry) => isSame(entry, last) || Number(entry.Money) === -Price)
  return !!first && !isSame(first, last)
}

/** `onFoundOut` runs when the page stays open after a lost answer was cleared up. */
export function useTransferSender(transfer: Transfer, PUserId: number, onFoundOut: () => unknown) {
  const { Type, ledger, loading, unit } = transfer

  async function readLedger() {
    const reply = await loadLedger(ledger)
    return { reply, entries: reply?.entries ?? (reply?.Result ? [] : undefined) }
  }

  const once = useSendOnce<Unanswered>({
    key: `unansweredTransfer-${session.user.Id}-${Type}`,
    verb: '转账',
    amountOf: ({ Price }) => `${Price}${unit}`,
    async isBooked(sent) {
      const { entries } = await readLedger()
      return entries && isListed(entries, sent)
    },
    onFoundOut,
  })

  /** True when it was booked; otherwise a toast says why not. */
  async function send(Price: number, Pwd: string): Promise<boolean> {
    const close = showLoading(loading)
    const before = await readLedger()
    close()
    if (!before.entries) {
      showNone(problemText(before.reply, '转账没有成功，请重试'))
      return false
    }
    const request = { UserId: session.user.Id, Type, PUserId, Pwd, Price }
    const post = () => postUrl('StoreInfo/GetOrderChuliInfo', request, { loading, quiet: true })
    return !!(await once.send({ Price, last: before.entries[0] }, post))
  }

  return reactive({ unanswered: toRef(once, 'unanswered'), send, findOut: once.findOut })
}
