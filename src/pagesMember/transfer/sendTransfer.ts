// Sending a transfer. After a lost answer the sender's ledger shows what became of it.
import type { LedgerEntry } from '@/api/wallet'
import { useSendOnce } from '@/components/base/sendOnce'
import { readBack } from '@/components/base/serverRecords'
import { ask } from '@/framework/ask'
import { dateTime } from '@/rules/dates'
import { inviteCode } from '@/rules/inviteCode'
import { answerOf, isLost, postUrl } from '@/utils/httpClient'
import { session } from '@/utils/session'
import { loadOwnBalances } from '@/components/wallet/ownBalances'
import { ledgerTexts, loadLedger } from '../recharge/ledgers'
import type { Transfer } from './transfers'

interface Sent {
  Price: number
  PUserId: number
}

/** Under which names a ledger may speak of a member, as far as the server tells; `undefined` for a lost answer. */
async function namesOf(Id: number) {
  const member = await loadOwnBalances(String(inviteCode(Id)))
  if (isLost(member)) return undefined
  const { NickName, RealName, Mobile } = answerOf(member) ?? {}
  return [NickName, RealName, Mobile].filter((name) => !!name)
}

/** What the title of a ledger's row says of it; `undefined` where only the user can tell, since titles follow no rule. */
function isTransferTo(names: (string | undefined)[], Title: string): boolean | undefined {
  if (Title.includes('转账') && names.some((name) => name && Title.includes(name))) return true
  return /订单|提现/.test(Title) ? false : undefined
}

const idOf = ({ CreateTime, FinallyMoney }: LedgerEntry) => `${CreateTime} ${FinallyMoney}`

/** `lookAgain` runs when the page stays open, after a refusal or once a lost answer was cleared up. */
export function useTransferSender(transfer: Transfer, PUserId: number, lookAgain: () => unknown) {
  const { Type, ledger, loading, unit } = transfer

  const showsIn = ledgerTexts(ledger).title
  /** Rows of the same amount that may be the transfer, and those that the user says are not. */
  const unclear = new Map<string, LedgerEntry>()
  const denied = new Set<string>()

  async function recognise(id: string) {
    const row = unclear.get(id)
    if (!row) return true
    const { Title, Money, CreateTime } = row
    const text = `${showsIn}中有一笔新的支出：\n${Title} ${Money}${unit}\n${dateTime(CreateTime)}`
    const answer = await ask(text, { title: '是那笔没有结果的转账吗？', ok: '是这笔转账', cancel: '不是' })
    if (answer === false) denied.add(id)
    return answer
  }

  const once = useSendOnce({
    key: `transfer-${Type}`,
    verb: '转账',
    loading,
    name: ({ Price }: Sent) => `${Price}${unit}`,
    showsIn,
    async records({ Price, PUserId }, before?: string[]) {
      const names = before ? await namesOf(PUserId) : []
      if (!names) return undefined
      return readBack(
        {
          load: (PageIndex) => loadLedger(ledger, PageIndex),
          entriesOf: ({ entries }) => entries,
          idOf,
          isIt(row) {
            const isIt =
              Number(row.Money) === -Price && !denied.has(idOf(row)) && isTransferTo(names, row.Title)
            if (isIt === undefined) unclear.set(idOf(row), row)
            return isIt !== false
          },
        },
        before,
      )
    },
    recognise,
    lookAgain,
  })

  const send = (Price: number, Pwd: string) =>
    once.send({ Price, PUserId }, () =>
      postUrl('StoreInfo/GetOrderChuliInfo', { UserId: session.user.Id, Type, PUserId, Pwd, Price }),
    )

  return { once, send }
}
