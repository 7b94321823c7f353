// Sending a transfer. After a lost answer the sender's ledger shows what became of it.
import { useSendOnce } from '@/components/base/sendOnce'
import { readBack } from '@/components/base/serverRecords'
import { inviteCode } from '@/rules/member'
import { postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { loadOwnBalances } from '../ownBalances'
import { ledgerTexts, loadLedger } from '../recharge/ledgers'
import type { Transfer } from './transfers'

interface Sent {
  Price: number
  PUserId: number
}

/** Under which names a ledger may speak of a member; `undefined` when nobody says. */
async function namesOf(Id: number) {
  const member = await loadOwnBalances(String(inviteCode(Id)))
  return member?.Id ? [member.NickName, member.RealName].filter((name) => !!name) : undefined
}

/** The title of a ledger's row: "转账给陈店长". One without a name may be to anybody. */
const isTransferTo = (names: (string | undefined)[], Title: string) =>
  Title.includes('转账') && (!/给./.test(Title) || names.some((name) => name && Title.includes(name)))

/** `onFoundOut` runs when the page stays open after a lost answer was cleared up. */
export function useTransferSender(transfer: Transfer, PUserId: number, onFoundOut: () => unknown) {
  const { Type, ledger, loading, unit } = transfer

  async function loadRows(PageIndex: number) {
    const reply = await loadLedger(ledger, PageIndex)
    const isRead = reply && !reply.unreadable && reply.Result !== false
    return isRead ? { rows: reply.entries ?? [], TotalPage: reply.TotalPage } : undefined
  }

  const once = useSendOnce({
    key: `transfer-${Type}`,
    verb: '转账',
    loading,
    name: ({ Price }: Sent) => `${Price}${unit}`,
    showsIn: ledgerTexts(ledger).title,
    async records({ Price, PUserId }, before?: string[]) {
      const names = before ? await namesOf(PUserId) : []
      if (!names) return undefined
      return readBack(
        {
          load: loadRows,
          idOf: ({ CreateTime, FinallyMoney }) => `${CreateTime} ${FinallyMoney}`,
          isIt: ({ Money, Title }) => Number(Money) === -Price && isTransferTo(names, Title),
        },
        before,
      )
    },
    onFoundOut,
  })

  const send = (Price: number, Pwd: string) =>
    once.send({ Price, PUserId }, () =>
      postUrl('StoreInfo/GetOrderChuliInfo', { UserId: session.user.Id, Type, PUserId, Pwd, Price }),
    )

  return { once, send }
}
