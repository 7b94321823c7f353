// One withdrawal, from whichever source: channel, checks, pay password, application, lost answer.
import { computed, ref, watch, type Ref } from 'vue'
import {
  PayoutChannel,
  PayoutFilter,
  PayoutStatus,
  type AccountsOnFile,
  type Applicant,
} from '@/api/withdrawals'
import { alipayAccount } from '@/components/account/payoutAccount'
import { askPayPassword } from '@/components/dialogs'
import type { Load } from '@/components/base/load'
import { useSendOnce } from '@/components/base/sendOnce'
import { readBack } from '@/components/base/serverRecords'
import type { Withdrawable } from './withdrawable'
import { openPage } from '@/framework/navigation'
import { useEvent } from '@/framework/page'
import { showNone } from '@/framework/toast'
import { authorise } from '@/phone/accounts'
import { showInterstitial } from '@/phone/video'
import type { Check } from '@/rules/checks'
import { offeredChannels } from '@/rules/payout'
import { config } from '@/utils/config'
import { postUrl, type Judged } from '@/utils/httpClient'
import { session } from '@/utils/session'

export const editAccount = (n: 'ali' | 'bank') => openPage('pagesMember/member/payName', { n })

export const certify = () => openPage('pagesMember/member/certification')

/** The chosen channel; while that isn't offered, the first one that is. What the user has seen stays when more are offered. */
export function useChannel(start: PayoutChannel, offered: Readonly<Ref<PayoutChannel[]>>) {
  const chosen = ref(start)
  const shownOf = (channels: PayoutChannel[]) =>
    channels.includes(chosen.value) ? chosen.value : (channels[0] ?? chosen.value)
  watch(offered, (_, before) => (chosen.value = shownOf(before)), { flush: 'sync' })
  return computed({ get: () => shownOf(offered.value), set: (channel) => (chosen.value = channel) })
}

const { wechat, alipay, bank } = PayoutChannel

/** The open channels that can pay this user: a browser can't bind a WeChat or Alipay account. */
export const usableChannels = (...open: Parameters<typeof offeredChannels>) =>
  offeredChannels(...open).filter(
    (channel) =>
      !authorise.missing ||
      ((channel !== wechat || !!session.account.Openid) && (channel !== alipay || !!alipayAccount())),
  )

/** The checks that the channel has an account to pay into, for `passes`. */
export const accountChecks = (
  channel: PayoutChannel,
  onFile: Partial<AccountsOnFile>,
): Check<() => unknown>[] => [
  [channel === wechat && !onFile.WeiXinStatus, '请先绑定微信'],
  [channel === alipay && !onFile.AlipayStatus, '请先绑定支付宝', () => editAccount('ali')],
  [channel === bank && !onFile.BankStatus, '请先绑定银行卡', () => editAccount('bank')],
]

/** An account that the user saves meanwhile counts as on file. */
export function followAccounts(terms: Load<Partial<AccountsOnFile>>) {
  useEvent('setpayAli', () => terms.data && (terms.data.AlipayStatus = true))
  useEvent('setpayBank', () => terms.data && (terms.data.BankStatus = true))
}

interface Application {
  amount: number
  channel: PayoutChannel
  offered: PayoutChannel[]
  /** Setting the first pay password also confirms; else the user taps again. */
  goOn?: boolean
  send: (fields: { Type: PayoutChannel; Openid: string; Pwd: string }) => Promise<Judged>
  /** Runs once, when the server is known to have taken it. */
  done: () => void
}

interface Sent extends Pick<Application, 'amount' | 'channel'> {
  applicant: Applicant
}

const readRecords = ({ applicant, amount, channel }: Sent, before?: string[]) =>
  readBack(
    {
      load: (PageIndex) =>
        postUrl(
          'UserInfo/GetCommissionApplyLogInfo',
          {
            ApplyType: applicant,
            Type: PayoutFilter.all,
            UserId: session.user.Id,
            PageSize: 20,
            PageIndex,
          },
          { tested: true },
        ),
      entriesOf: (reply) => reply.CommissionApplyLogInfo,
      idOf: ({ ApplyTime, Type, Commission }) => [ApplyTime, Type, Commission].join(' '),
      // A refused one has given its money back.
      isIt: ({ Type, Commission, Status }) =>
        Type === channel && Number(Commission) === amount && Status >= PayoutStatus.applied,
    },
    before,
  )

interface Options {
  /** Reads the page's figures again, after a refusal or once a lost answer was cleared up. */
  reload: () => unknown
  /** An advertisement follows each accepted application. */
  interstitial?: boolean
}

export function useWithdrawal(source: Withdrawable, { reload, interstitial }: Options) {
  // Another phone may have changed the accounts, or certified the user, since this one stored them.
  void session.refresh()
  // One key for all sources: their applications look alike in the records.
  const once = useSendOnce({
    key: 'withdrawal',
    verb: '提现',
    loading: '正在申请提现',
    name: ({ amount }: Sent) => `${amount}元`,
    showsIn: '提现明细',
    // The payout follows after a review.
    outcomes: ['已经提交', '款项没有转出'],
    records: readRecords,
    lookAgain: reload,
  })
  let last: Application | undefined

  function finish(info?: string) {
    const announce = () => showNone(info || '提现申请已提交')
    last?.done()
    announce()
    // The advertisement covers the toast, so that is shown again after it.
    if (interstitial) void showInterstitial(config.adInterstitialSlot).then(announce)
  }

  /** True when an application had no answer: this tap then only says what became of it. */
  async function resolveDoubt(): Promise<boolean> {
    if (!once.unanswered) return false
    if (await once.findOut()) finish()
    return true
  }

  /** Call it under `noMultipleClicks`, after `resolveDoubt` and the page's own checks. */
  async function apply(application: Application) {
    const { amount, channel, offered, goOn, send } = application
    if (!offered.includes(channel)) return showNone('请选择提现方式')
    const Pwd = await askPayPassword({ title: `提现金额${amount}元`, goOn })
    if (!Pwd) return

    last = application
    const done = await once.send({ applicant: source.applicant, amount, channel }, () =>
      send({ Type: channel, Openid: session.account.Openid, Pwd }),
    )
    if (done) finish(done.reply?.Info)
  }

  /** The text of the button that sends the form. */
  const button = (text: string) => (once.unanswered ? '查询提现结果' : text)

  return { apply, resolveDoubt, button }
}
