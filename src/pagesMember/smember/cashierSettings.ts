// The merchant's cashier record while it is edited.
import { computed, reactive, ref, watch } from 'vue'
import { cashierSwitches, tierLists, type CashierSwitch, type RateTier, type TierList } from '@/api/cashier'
import { useLoad } from '@/components/base/load'
import { useForm } from '@/components/forms/form'
import { ask } from '@/framework/ask'
import { useGoBack } from '@/framework/onceInFront'
import { keepValue } from '@/framework/page'
import { firstProblem } from '@/rules/checks'
import { mergeEdits } from '@/rules/mergeEdits'
import { readTiers } from '@/rules/rateTiers'
import { answerOf, isLost, isRefused, postUrl, problemText, submit } from '@/utils/httpClient'
import { longToast, showNone } from '@/framework/toast'
import { session } from '@/utils/session'
import { joinTiers, stepChecks } from './tierTexts'

function tableOf<Key extends string, Value>(keys: readonly Key[], valueOf: (key: Key) => Value) {
  return Object.fromEntries(keys.map((key) => [key, valueOf(key)])) as Record<Key, Value>
}

const overwrites = '没有读取到原来的设置。如果已经设置过收银台，提交后将以现在填写的为准'

export function useCashierSettings() {
  const { Id: MerchId, RealName, Mobile } = session.user
  const wasRefused = ref(false)
  const load = useLoad(async () => {
    const reply = await postUrl('ShopInfo/GetEntityBasicDateInfo', { MerchId })
    wasRefused.value ||= isRefused(reply)
    return reply
  })
  /** Who has no cashier yet may be refused, and must be able to set it up. Only a lost answer leaves nothing to edit. */
  const isOpen = computed(() => !!load.data || wasRefused.value)
  async function retry() {
    await load.reload()
    if (!load.data) showNone(load.problem)
  }
  const record = () => load.data?.EntityBasicDateInfo
  /** A merchant without a record has no distribution yet. */
  const maxRatio = () => (record() && load.data?.max_ratio) || 0

  const valuesOf = (stored: ReturnType<typeof record>) => ({
    Title: stored?.Title ?? '',
    GiftAmount: stored?.GiftAmount ?? 0,
    on: tableOf(cashierSwitches, (name) => !!Number(stored?.[name] ?? name === 'Status')),
    tiers: tableOf(tierLists, (list) => readTiers(stored?.[list])),
  })

  const leave = useGoBack()
  const form = useForm(valuesOf(record()), {
    async latest() {
      const reply = await postUrl('ShopInfo/GetEntityBasicDateInfo', { MerchId })
      const answer = answerOf(reply)
      const stored = answer?.EntityBasicDateInfo
      if (record() && stored) return valuesOf(stored)
      if (record() || isLost(reply)) return void showNone(problemText(reply))
      if (!stored) return answer || (await ask(overwrites, { ok: '提交' })) ? {} : undefined
      load.data = answer
      showNone('已读取到原来的设置，请核对后再提交', longToast)
    },
    checks: ({ Title, on, tiers }) => [
      [!Title.trim(), '请设置收银台名称'],
      [on.Isopen_Commission && !tiers.DistriBution.length, '请设置分销参数'],
    ],
    send: ({ Title, GiftAmount, on, tiers }) =>
      submit(
        'ShopInfo/UpdateEntityCashierBasicSetInfo',
        {
          Id: record()?.Id ?? '',
          UserId: String(MerchId),
          Title,
          MerchName: record()?.MerchName ?? RealName,
          ManageTel: record()?.ManageTel ?? Mobile,
          GiftAmount: String(Number(GiftAmount) || 0),
          Invoice: '0',
          level: '1',
          Printer_Status: '0',
          ...tableOf(cashierSwitches, (name) => (on[name] ? '1' : '0')),
          ...tableOf(tierLists, (list) => JSON.stringify(tiers[list])),
        },
        { loading: '正在保存' },
      ),
    done() {
      showNone('收银台设置成功')
      leave()
    },
  })
  const { values } = form
  /** After a refusal something may have been typed before the record came. */
  const isUnread = ref(true)
  keepValue('isUnread', isUnread)
  watch(
    () => load.data,
    () => {
      const { tiers, ...typed } = values
      const stored = valuesOf(record())
      form.fill(stored)
      if (!isUnread.value) return
      isUnread.value = !record()
      Object.assign(values, mergeEdits(typed, valuesOf(undefined), { ...values }))
      values.tiers = tableOf(tierLists, (list) => joinTiers(stored.tiers[list], tiers[list]))
    },
  )

  function turn(name: CashierSwitch, on: boolean) {
    if (name === 'Isopen_Commission' && !maxRatio()) showNone('联系客服开启分账')
    else values.on[name] = on
  }

  /** False, with a toast, when the list can't take steps yet. */
  function mayAddTo(list: TierList): boolean {
    const isClosed = list === 'DistriBution' && load.data?.IsMerchPay && !load.data.profit_sharing
    if (isClosed) showNone('请先开通分账功能')
    return !isClosed
  }

  /**
   * The threshold that a list's next step has to exceed. Removing a saved step doesn't lower it; removing one that was
   * just added does, or a mistyped threshold would keep the right one out.
   */
  const barOf = (list: TierList) =>
    Math.max(
      ...[readTiers(record()?.[list]), values.tiers[list]].map((steps) => Number(steps.at(-1)?.money) || 0),
    )

  /** False, with a toast, when the step is refused. */
  function addStep(list: TierList, step: RateTier): boolean {
    const problem = firstProblem(stepChecks(list, step, barOf(list), maxRatio()))
    showNone(problem?.[1])
    if (problem) return false
    values.tiers[list].push(step)
    return true
  }

  return reactive({ load, isOpen, retry, values, save: form.submit, turn, mayAddTo, addStep })
}
