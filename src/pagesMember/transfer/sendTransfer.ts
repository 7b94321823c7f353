// Sending a transfer. After a lost answer the ledger and the balance show what became of it.
import { useSendOnce } from '@/components/base/sendOnce'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { loadOwnBalances } from '../ownBalances'
import { loadLedger } from '../recharge/ledgers'
import type { Transfer } from './transfers'

/** `onFoundOut` runs when the page stays open after a lost answer was cleared up. */
export function useTransferSender(transfer: Transfer, PUserId: number, onFoundOut: () => unknown) {
  const { Type, ledger, loading, unit, field } = transfer

  const once = useSendOnce({
    key: `transfer-${Type}`,
    verb: '转账',
    loading,
    name: (Price: number) => `${Price}${unit}`,
    spent: (Price) => Price,
    async records(Price) {
      const [own, book] = await Promise.all([loadOwnBalances(session.user.Mobile), loadLedger(ledger)])
      const entries = book?.entries ?? (book?.Result ? [] : undefined)
      const alike = entries?.filter(({ Money }) => Number(Money) === -Price)
      return {
        ids: alike?.map(({ CreateTime, FinallyMoney }) => `${CreateTime} ${FinallyMoney}`),
        balance: own?.[field],
      }
    },
    onFoundOut,
  })

  const send = (Price: number, Pwd: string) =>
    once.send(Price, () =>
      postUrl('StoreInfo/GetOrderChuliInfo', { UserId: session.user.Id, Type, PUserId, Pwd, Price }),
    )

  return { once, send }
}
