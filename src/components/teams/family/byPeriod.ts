// Figures of a team for a period that the user chooses.
import { reactive, ref, shallowRef } from 'vue'
import { Period } from '@/api/teamLists'
import { answerOf, isBareNo, problemText, type Reply, type Settled } from '@/utils/httpClient'

/** What is shown always belongs to the chosen period: a choice clears it, and replies to older choices are dropped. */
export function useByPeriod<R extends Reply>(
  read: (period: Period) => Promise<Settled<R>>,
  /** What the server means by a "no" without a reason; none for figures. */
  nothing?: NoInfer<R>,
) {
  const period = ref<Period>(Period.today)
  const data = shallowRef<R>()
  const problem = ref('')
  let turn = 0

  async function choose(chosen: Period) {
    const mine = ++turn
    period.value = chosen
    data.value = undefined
    problem.value = ''
    const reply = await read(chosen)
    if (mine !== turn) return
    data.value = answerOf(reply) ?? (isBareNo(reply) ? nothing : undefined) ?? data.value
    if (!data.value) problem.value = problemText(reply)
  }

  /** The team's summary brings today's figures along. */
  function takeToday(figures: R) {
    if (period.value !== Period.today) return
    data.value = figures
    problem.value = ''
  }

  return reactive({ period, data, problem, choose, takeToday })
}
