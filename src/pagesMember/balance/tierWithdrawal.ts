// What a tap on a tier of the balance page does, from its checks to the application.
import { computed } from 'vue'
import { PayoutChannel, withdrawalBanned, type WalletTerms } from '@/api/withdrawals'
import { askPayPassword } from '@/components/dialogs'
import {
  accountChecks,
  certify,
  editAccount,
  usableChannels,
  useChannel,
  useWithdrawal,
} from '@/components/wallet/withdrawal'
import type { Load } from '@/components/base/load'
import { passes } from '@/components/base/passes'
import { readToday } from '@/components/base/today'
import { watchToEnd } from '@/components/tasks/reward'
import { wallet } from '@/components/wallet/withdrawable'
import { ask } from '@/framework/ask'
import { openPage } from '@/framework/navigation'
import { noMultipleClicks } from '@/framework/page'
import { authorise } from '@/phone/accounts'
import { watchVideo } from '@/phone/video'
import { subtract } from '@/rules/money'
import { channelNames } from '@/rules/payout'
import { postUrl } from '@/utils/httpClient'
import { showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { isDone, type Tier } from './dailyTiers'

type Terms = Partial<WalletTerms>

/**
 * The dialog may be closed without a password, so the session is asked afterwards and the toast
 * appears only if one is set.
 */
async function setPayPassword() {
  await askPayPassword({ title: '' })
  if (session.user.PayPwdStatus) showNone('支付密码设置成功')
}

/**
 * Each row is a condition that blocks, its message and, where the member can help it, the step
 * that does so. Debts and a ban have no such step and only show their message.
 */
const mayWithdraw = ({ AlipayStatus, OweMoney = 0, CashTime }: Terms) =>
  passes([
    [!session.user.CertifiCation, '请先完成实名认证', certify],
    // Where no Alipay account can be bound, a bank card will do.
    [!AlipayStatus && !authorise.missing, '请设置提现支付宝账号', () => editAccount('ali')],
    [!session.user.PayPwdStatus, '请先设置支付密码', setPayPassword],
    [OweMoney > 0, `请先还光欠款金额${OweMoney}再申请提现`],
    [CashTime === withdrawalBanned, '该账号禁止提现，请联系官方客服'],
  ])

export function useTierWithdrawal(load: Load<Terms>) {
  // Computed, so the channels follow when the terms are loaded or replaced after a withdrawal.
  const offered = computed(() => usableChannels(load.data))
  const channel = useChannel(PayoutChannel.alipay, offered)
  const withdrawal = useWithdrawal(wallet, { reload: load.reload, interstitial: true })

  // The order matters: first an earlier withdrawal in doubt, then fresh terms, the checks, the
  // member's consent, the video, and only then the application. Each step can end the tap without
  // anything being sent.
  const start = noMultipleClicks(async (tier: Tier) => {
    if (await withdrawal.resolveDoubt()) return
    // The daily flags of terms loaded yesterday would refuse a tier that is free again, so the
    // checks use today's.
    const terms = await readToday(load)
    if (!terms || !mayWithdraw(terms)) return
    // A missing figure counts as 0, which refuses rather than allows: with a limit of 0, any
    // positive amount is too high.
    const { Credit_balance: balance = 0, Withdraw = 0, WeiXinLimit = 0 } = terms
    const { MType, usedToday, startTask } = tier
    // The full withdrawal has its own page for amount and channel, so only the minimum is checked
    // here, and neither video nor task is asked for.
    if (!MType) {
      if (passes([[balance < Withdraw, `您的收益不满${Withdraw}元`]]))
        openPage('pagesMember/balance/withdraw')
      return
    }

    // A fixed amount wins over the tile's price. The price may be text from the server: "0.5"
    // gives 0.5, while "全额提现" gives NaN and so 0, which the last check refuses.
    const amount = tier.fixedAmount ?? (Number(tier.price) || 0)
    // All of it is known before the video, so nobody watches one, or does a tier's task, in vain.
    const ready = passes([
      [watchVideo.missing, watchVideo.missing ?? ''],
      [usedToday && terms[usedToday], '请明天再来'],
      [startTask && !isDone(tier, terms), '', () => startTask?.(terms)],
      [balance < amount, `您的收益不满${amount}元`],
      [amount > WeiXinLimit, `提现金额超过${WeiXinLimit}元`],
      ...accountChecks(channel.value, terms),
      [!offered.value.length, '暂无可用的提现方式'],
      [amount <= 0, '请输入提现金额'],
    ])
    // The channel is named before the member agrees, since the money goes there right after the
    // video without another question.
    const offer = `请点击确定，观看完本次广告视频，系统自动提现到${channelNames[channel.value]}中`
    if (!ready || !(await ask(offer, { title: '温馨提醒' }))) return
    if (!(await watchToEnd('中途退出，不能提现哦！'))) return

    await withdrawal.apply({
      amount,
      channel: channel.value,
      offered: offered.value,
      // The shared fields come first, so the tier's own values win if a name occurs in both.
      send: (fields) =>
        postUrl('UserInfo/UpdateMiniApplyCashLogInfo', {
          ...fields,
          UserId: session.user.Id,
          MType,
          CanCashCommission: amount,
        }),
      // Brings the page up to date without another request: from 10.5 a tier of 0.5 leaves 10, and
      // the tier counts as used. Without a `usedToday` field, spreading `undefined` adds nothing.
      done() {
        const used = usedToday && { [usedToday]: true }
        load.data = { ...load.data, ...used, Credit_balance: subtract(balance, amount) }
      },
    })
  })

  return { offered, channel, start }
}
